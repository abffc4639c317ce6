#pragma once

#include "bootstrap/videos/video_viewer_base.h"
#include "framework/loading/loading_task_runner.h"
#include "framework/signals/signals.h"
#include "framework/values/singleton.h"

#include <cstdint>
#include <memory>
#include <utility>

// Videos that a player watches for a reward. A game decides about them in a config, loads them after its
// login, and shows one where it offers something:
//
//     loading->addTask(SkelderLoading::getRewardedVideoLoadingTask(
//         {api}, std::make_shared<RewardedVideoBasicConfig<>>()));
//     …
//     RewardedVideoViewer<>::Instance().showVideoRoute(
//         SkelderAnalyticsReferrer::create(Placement::DailyGift, "carrots", 5),
//         [scene = Ref<GiftScene>(this)](bool isWatched) { … }); // it may have gone by then
//
// A game that adds something of its own to the analytics of each video names its type in all of these:
// `RewardedVideoViewer<Extra>`. Whoever only asks whether there is one, such as the RewardedVideoButton,
// needn't know: `RewardedVideoManager<>` is the one that the game has chosen.

namespace bootstrap {

class IRewardedVideoViewer {
public:
    virtual ~IRewardedVideoViewer() = default;
    virtual void showNoVideoFillRateToast() = 0;
    // When one was last watched to its end since the game was started.
    virtual BehaviorSubject<BackendTime>& lastVideoTime() = 0;
};

class IRewardedVideoManager {
public:
    virtual ~IRewardedVideoManager() = default;
    // Whether one can be offered. It may be some seconds old; `isReadyToShow` asks now.
    virtual IBehaviorSubjectReadonly<bool>& videoAvailability() = 0;
    virtual bool isReadyToShow() = 0;
    virtual IRewardedVideoViewer& viewer() = 0;
    virtual std::int32_t getWatchedVideosQuantity() const = 0;
};

template <class T = void> class RewardedVideoManager;
template <class T = NoVideoExtra> class RewardedVideoViewer;

// None before the game's `init`.
template <> class RewardedVideoManager<void> {
public:
    static IRewardedVideoManager* Instance();
    static IRewardedVideoViewer* Viewer();
};

class RewardedVideoManagerBase : public IRewardedVideoManager, public VideoManagerBase {
public:
    static constexpr const char* KEY_WATCHED = "rewardedImpressions";

    RewardedVideoManagerBase();

    void init(const SkelderGameApiPtr& gameApi, std::shared_ptr<const IRewardedVideoRules> config);
    bool isRewardedAllowedForPlayer() const { return isAllowedForPlayer(); }
    void updateRewardedVideoStatus() { refreshAvailability(); }
    IBehaviorSubjectReadonly<bool>& wasRewardedShownInSession() { return wasShownInSession_; }

    IBehaviorSubjectReadonly<bool>& videoAvailability() override { return isVideoAvailable_; }
    bool isReadyToShow() override;
    std::int32_t getWatchedVideosQuantity() const override { return countImpressions(); }

protected:
    static LoadingTaskV2Ptr loading(CallbackVoid init, LoadingTaskV2Ptr preloading,
                                    std::shared_ptr<const IRewardedVideoRules> config);

private:
    void wantVideos(bool areWanted) override;
};

class RewardedVideoViewerBase : public IRewardedVideoViewer, public VideoViewerBase {
public:
    static constexpr int SECONDS_DELAY_FOR_RV = 30;

    explicit RewardedVideoViewerBase(RewardedVideoManagerBase& manager)
        : VideoViewerBase(manager), manager_(manager) {}
    void init(SkelderGameApiPtr newApi, std::shared_ptr<const IRewardedVideoRules> config);

    void showNoVideoFillRateToast() override;
    BehaviorSubject<BackendTime>& lastVideoTime() override { return lastVideoTime_; }
    SignalVoid onVideoFinished;

    // Covers the scene until there is another video, but for so many seconds at most as the config says.
    Task<> waitUntilFillRateInteractive(CallbackVoid callback);

protected:
    using Figures = std::shared_ptr<RewardedVideoFigures>;
    void showRoute(const Figures& figures, Log log, CallbackSuccess callback);
    void showAndLoadNext(const Figures& figures, Log log, CallbackSuccess callback);
    Task<bool> showAndWait(const Figures& figures, Log log);

private:
    void tellFinished() override { onVideoFinished.Invoke(); }

    RewardedVideoManagerBase& manager_;
    std::shared_ptr<const IRewardedVideoRules> config_;
};

template <class T>
class RewardedVideoManager final : public RewardedVideoManagerBase,
                                   public Singleton<RewardedVideoManager<T>> {
public:
    using Singleton<RewardedVideoManager<T>>::Instance;
    using Config = std::shared_ptr<const IRewardedVideoConfig<T>>;

    static LoadingTaskV2Ptr getLoadingTaskV2(SkelderGameApiPtr gameApi, Config videoConfig) {
        auto init = [gameApi, videoConfig] {
            Instance().init(gameApi, videoConfig);
            RewardedVideoViewer<T>::Instance().init(gameApi, videoConfig);
        };
        return loading(init, preloadVideoTaskV2(videoConfig->manualInit()), videoConfig);
    }
    static LoadingTaskPtr getLoadingTask(SkelderGameApiPtr gameApi, Config videoConfig) {
        return LoadingTasksExtensions::toV1(
            getLoadingTaskV2(std::move(gameApi), std::move(videoConfig)));
    }
    // Also for the way to a new scene: the network looks for a video again if it had none.
    static LoadingTaskV2Ptr preloadVideoTaskV2(bool manualInit = false) {
        return Instance().preloading(manualInit);
    }
    static LoadingTaskPtr preloadVideoTask(bool manualInit = false) {
        return LoadingTasksExtensions::toV1(preloadVideoTaskV2(manualInit));
    }

    IRewardedVideoViewer& viewer() override { return RewardedVideoViewer<T>::Instance(); }
};

template <class T>
class RewardedVideoViewer final : public RewardedVideoViewerBase,
                                  public Singleton<RewardedVideoViewer<T>> {
public:
    using Config = std::shared_ptr<const IRewardedVideoConfig<T>>;
    using Parameters = RewardedVideoAnalyticsParameters<T>;

    RewardedVideoViewer() : RewardedVideoViewerBase(RewardedVideoManager<T>::Instance()) {}
    void init(SkelderGameApiPtr newApi, Config rewardedVideoConfig) {
        config_ = rewardedVideoConfig;
        RewardedVideoViewerBase::init(std::move(newApi), std::move(rewardedVideoConfig));
    }

    // The callback gets whether the video was watched to its end: at once false, with a word to the
    // player, where there is none.
    void showVideoRoute(Parameters parameters, CallbackSuccess callback) {
        auto figures = std::make_shared<Parameters>(std::move(parameters));
        showRoute(figures, logOf(figures), std::move(callback));
    }
    // For offers that come back at once: it also waits for the next video. One that failed counts as
    // watched if the player has spent half a minute on it.
    void showVideoAndLoadNextRoute(Parameters referrer, CallbackSuccess callback) {
        auto figures = std::make_shared<Parameters>(std::move(referrer));
        showAndLoadNext(figures, logOf(figures), std::move(callback));
    }
    // Waits for the next video too.
    Task<bool> showVideoAsync(Parameters referrer) {
        auto figures = std::make_shared<Parameters>(std::move(referrer));
        return showAndWait(figures, logOf(figures));
    }

private:
    Log logOf(std::shared_ptr<Parameters> figures) const {
        return [config = config_, figures](VideoAdAnalyticsEvent event) {
            std::shared_ptr<IRewardedVideoAnalyticsAccessor<T>> accessor =
                config->analyticsAccessor();
            if (auto analytics = accessor ? accessor->videoAnalytics() : nullptr) {
                analytics->logRewardedVideo(event, *figures);
            }
        };
    }

    Config config_;
};

} // namespace bootstrap
