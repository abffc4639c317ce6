#pragma once

#include "bootstrap/host/game_api.h"
#include "bootstrap/videos/interstitial_video.h"
#include "bootstrap/videos/rewarded_video.h"

#include <functional>
#include <memory>
#include <type_traits>
#include <utility>

namespace bootstrap {

class IRemoteAbTestRunner;

// What the services of this library get from the game.
struct SkelderFeatures {
    SkelderGameApiPtr api;
};

// The steps by which a game loads them, after its login:
//
//     loading->addTask(SkelderLoading::getLoadingTask({api}));
struct SkelderLoading {
    // The player's counters, which everything else relies on.
    static LoadingTaskV2Ptr getLoadingTask(SkelderFeatures features);
    // The server's time. See BackendTimeManager::start.
    static LoadingTaskV2Ptr getTimeLoadingTask(SkelderFeatures features,
                                               std::function<Task<>()> askServer);
    // What the server has changed for this player, and the tests that he is in. The package is asked for
    // when its turn comes; without one, the game's own values serve.
    static LoadingTaskV2Ptr getRemoteConfigLoadingTask(std::function<JSONObject()> package,
                                                       std::shared_ptr<IRemoteAbTestRunner> runner);
    // If the game shows any. `T` is what it adds to the analytics of each video.
    template <class T = NoVideoExtra>
    static LoadingTaskV2Ptr getRewardedVideoLoadingTask(
        SkelderFeatures features,
        std::type_identity_t<std::shared_ptr<const IRewardedVideoConfig<T>>> config) {
        return RewardedVideoManager<T>::getLoadingTaskV2(std::move(features.api),
                                                         std::move(config));
    }
    template <class T = NoVideoExtra>
    static LoadingTaskV2Ptr getInterstitialVideoLoadingTask(
        SkelderFeatures features,
        std::type_identity_t<std::shared_ptr<const IInterstitialVideoConfig<T>>> config) {
        return InterstitialVideoManager<T>::getLoadingTask(std::move(features.api),
                                                           std::move(config));
    }
};

} // namespace bootstrap
