#include "game/hub/ensure_terms_of_service_route.h"

#include "engine/values/process_value.h"
#include "framework/loading/loading_task.h"
#include "framework/loading/players_turn.h"
#include "framework/storage/key_value.h"
#include "framework/time/each_second.h"
#include "framework/time/time_utils.h"
#include "game/hub/terms_of_service_pop_up.h"
#include "game/scenes/game_scene.h"

#include <fmt/format.h>

#include <optional>
#include <utility>

namespace game {

namespace {

constexpr const char* termsKey = "terms.privacy.consent";
ProcessValue<SignalVoid> termsApproved;

// 07/14/2021 16:05:09
std::string watchText(std::int64_t now) {
    std::string text = TimeUtilsMS::getDateAndTimeString(now); // 2021-07-14 16:05:09
    return fmt::format("{}/{}/{}{}", text.substr(5, 2), text.substr(8, 2), text.substr(0, 4),
                       text.substr(10));
}

Task<> askUntilAccepted(CallbackVoid callback) {
    std::optional<PlayersTurn> reading(std::in_place);
    while (!EnsureTermsOfServiceRoute::hasConsent()) {
        if (GameScene* scene = GameScene::activeScene()) {
            Task<bool> asking = TermsOfServicePopUp::createPopUp(*scene);
            if (co_await asking) {
                EnsureTermsOfServiceRoute::saveConsent();
            }
        } else {
            co_await nextFrame();
        }
    }
    reading.reset();
    callback();
}

} // namespace

LoadingTaskPtr EnsureTermsOfServiceRoute::showConsentLoadingTask() {
    return LoadingTaskSimple::create([](CallbackVoid done) { startRoute(std::move(done)); });
}

void EnsureTermsOfServiceRoute::startRoute(CallbackVoid callback) {
    EachSecond::startCoroutine(askUntilAccepted(std::move(callback)));
}

bool EnsureTermsOfServiceRoute::hasConsent() { return !KeyValue::readString(termsKey).empty(); }

void EnsureTermsOfServiceRoute::saveConsent() {
    KeyValue::writeString(termsKey, watchText(TimeUtilsMS::Now()));
    termsApproved->Invoke();
}

SignalVoid& EnsureTermsOfServiceRoute::signalOnTermsApproved() { return *termsApproved; }

} // namespace game
