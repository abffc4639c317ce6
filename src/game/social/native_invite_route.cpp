#include "game/social/native_invite_route.h"

#include "engine/frame/clock.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/values/enum_names.h"
#include "framework/texts/translation.h"
#include "game/analytics/statistics2_appsflyer.h"
#include "game/player/game_config.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/loading_overlay.h"

#include <string>

namespace game {

namespace {

constexpr double LongestWait = 8; // seconds

// The player's own link, or else the one for all.
Task<std::string> createInviteLink(AnalyticsManager::InviteReferrer referrer) {
    TaskSource<OptionalText> source;
    Statistics2_AppsFlyer::getInviteLink(GameConfig::NativeInviteChannel,
                                         std::string(enumName(referrer)),
                                         [source](bool success, const OptionalText& url) {
                                             source.complete(success ? url : std::nullopt);
                                         });
    Task<OptionalText> asking = source.task();
    for (double end = gameClock().realTime() + LongestWait;
         asking.isRunning() && gameClock().realTime() < end;) {
        co_await nextFrame();
    }
    std::string link = asking.isDone() ? asking.result().value_or("") : "";
    co_return link.empty() ? GameConfig::NativeInviteUrl() : link;
}

Task<> invite(AnalyticsManager::InviteReferrer referrer, CallbackVoid callback) {
    LoadingOverlay::Cover waiting(GameScene::activeScene());
    Task<std::string> linking = createInviteLink(referrer);
    std::string link = co_await linking;
    waiting.end();
    callback();
    AnalyticsManager::Instance().logInviteFriendsAction(referrer);
    platform().shareSheet->shareText(Translation::_(GameConfig::NativeInviteText) + "\n" + link,
                                     Translation::_("Select sharing app"));
}

} // namespace

bool NativeInviteRoute::isAvailable() { return platform().shareSheet->isAvailable(); }

void NativeInviteRoute::start(AnalyticsManager::InviteReferrer referrer, CallbackVoid callback) {
    invite(referrer, std::move(callback));
}

} // namespace game
