#include "game/social/social_ensure_profiles_merged_route.h"

#include "engine/values/process_value.h"
#include "framework/loading/loading_task.h"
#include "framework/storage/key_value.h"
#include "game/hub/api_auth.h"
#include "game/player/api.h"
#include "game/social/merge_profile_result.h"

namespace game {

namespace {

constexpr const char* MERGED_PROFILE_KEY = "merged.profile"; // the account's id

// The server can't tell which of the two players to keep. Nobody can choose yet, so each start asks
// again.
ProcessValue<bool> mustChoose;

void setMerged(const SocialAuthData& social) {
    if (social.userId && !social.userId->empty()) {
        KeyValue::writeString(MERGED_PROFILE_KEY, *social.userId);
    }
}

} // namespace

bool SocialEnsureProfilesMergedRoute::isProfileMerged(const std::optional<SocialAuthData>& social) {
    return !social || KeyValue::readString(MERGED_PROFILE_KEY) == social->userId;
}

LoadingTaskPtr SocialEnsureProfilesMergedRoute::getSocialEnsureProfileMergedLoadingTask() {
    return LoadingTaskSimple::create([](CallbackVoid done) {
        std::optional<SocialAuthData> social = ApiAuth::fbData();
        if (isProfileMerged(social)) {
            done();
            return;
        }
        Api::Instance().softProfileMerge(
            social,
            [social, done = std::move(done)](bool success, const MergeProfileResult* result) {
                *mustChoose = success && !result->merge;
                if (success && result->merge) {
                    setMerged(*social);
                }
                done();
            });
    });
}

void SocialEnsureProfilesMergedRoute::onSuccessAuth(const std::optional<SocialAuthData>& social) {
    if (social && !*mustChoose) {
        setMerged(*social);
    }
}

} // namespace game
