#include "engine/values/log.h"
#include "game/player/api.h"
#include "game/social/merge_profile_result.h"
#include "game/social/social_auth_data.h"

namespace game {

void Api::softProfileMerge(const std::optional<SocialAuthData>& social,
                           CallbackMergeProfileResult callback) {
    makeMergeRequest("/auth-soft-merge/", getAuthRequestData(social), std::move(callback));
}

void Api::hardProfileMerge(const std::optional<SocialAuthData>& social,
                           const MergeProfileDiff& preferred, CallbackMergeProfileResult callback) {
    JSONObject body = getAuthRequestData(social);
    body.set("preferId", preferred.playerId);
    makeMergeRequest("/auth-hard-merge/", body, std::move(callback));
}

void Api::makeMergeRequest(const std::string& url, const JSONObject& body,
                           CallbackMergeProfileResult callback) {
    apiRequest(
        LONG_TIMEOUT, url, body,
        [callback = std::move(callback)](bool success, const JSONType& result, ApiRequestStatus) {
            std::optional<MergeProfileResult> merged;
            attempt([&] {
                if (success) {
                    merged = JSONObject::read<MergeProfileResult>(result.toObject());
                }
            });
            callback(merged.has_value(), merged ? &*merged : nullptr);
        },
        {});
}

} // namespace game
