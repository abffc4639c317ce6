#include "game/social/social_ensure_profiles_merged_route.h"

#include "framework/loading/loading_task.h"
#include "framework/storage/key_value.h"
#include "game/hub/api_auth.h"
#include "game/player/api.h"
#include "game/player/api_pending_actions.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/loading_overlay.h"
#include "game/social/merge_profiles_pop_up.h"
#include "game/social/social_auth_data.h"

namespace game {

namespace {

constexpr const char* MERGED_PROFILE_KEY = "merged.profile"; // the account's id

using Answer = std::optional<MergeProfileResult>; // nothing when the server gave none

// Asks the server while the player waits.
template <class Request> Task<Answer> ask(Request request) {
    TaskSource<Answer> source;
    auto waiting = std::make_shared<LoadingOverlay::Cover>(GameScene::activeScene());
    request([source, waiting](bool success, const MergeProfileResult* result) {
        waiting->end();
        source.complete(success && result ? Answer(*result) : std::nullopt);
    });
    return source.task();
}

Task<std::optional<MergeProfileDiff>> choose(const MergeProfileResult& players) {
    GameScene* scene = GameScene::activeScene();
    if (!scene || !players.currentPlayer || !players.previousPlayer) {
        TaskSource<std::optional<MergeProfileDiff>> nobody;
        nobody.complete(std::nullopt);
        return nobody.task();
    }
    return MergeProfilesPopUp::createPopUp(*scene, players);
}

void setMergedProfileId(const std::string& id) {
    KeyValue::writeString(MERGED_PROFILE_KEY, id);
    KeyValue::flush();
}

} // namespace

Task<SocialEnsureProfilesMergedRoute::Result>
SocialEnsureProfilesMergedRoute::startRoute(std::optional<SocialAuthData> social) {
    if (isProfileMerged(social)) {
        co_return Result();
    }
    Task<Answer> merging = ask([&](Api::CallbackMergeProfileResult callback) {
        Api::Instance().softProfileMerge(social, std::move(callback));
    });
    Answer answer = co_await merging;
    if (!answer) {
        co_return Result();
    }
    bool isSomebodyElse = false;
    if (!answer->merge) {
        Task<std::optional<MergeProfileDiff>> choosing = choose(*answer);
        std::optional<MergeProfileDiff> chosen = co_await choosing;
        if (!chosen) {
            co_return Result();
        }
        Task<Answer> deciding = ask([&](Api::CallbackMergeProfileResult callback) {
            Api::Instance().hardProfileMerge(social, *chosen, std::move(callback));
        });
        const Answer& decided = co_await deciding;
        if (!decided || !decided->merge) {
            co_return Result();
        }
        isSomebodyElse = decided->mergedPlayerId != answer->currentPlayer->playerId;
    }
    setMergedProfileId(social->userId.value_or(""));
    if (isSomebodyElse) {
        ApiPendingActions::Instance().forgetActions(); // they were the other player's
        co_return Result{.isReloginRequired = true};
    }
    LoadingOverlay::Cover waiting(GameScene::activeScene());
    Task<bool> refreshing =
        ApiPendingActions::Instance().updatePlayerFromBackend(Api::LONG_TIMEOUT);
    co_await refreshing;
    co_return Result();
}

LoadingTaskPtr SocialEnsureProfilesMergedRoute::getSocialEnsureProfileMergedLoadingTask() {
    return LoadingTaskCoroutineSimple::create([]() -> Task<> {
        Task<Result> merging = startRoute(ApiAuth::fbData());
        co_await merging;
    });
}

bool SocialEnsureProfilesMergedRoute::isProfileMerged(const std::optional<SocialAuthData>& social) {
    return !social || KeyValue::readString(MERGED_PROFILE_KEY) == social->userId;
}

void SocialEnsureProfilesMergedRoute::onLogIn() { setMergedProfileId(""); }
void SocialEnsureProfilesMergedRoute::onLogOut() { setMergedProfileId(""); }

} // namespace game
