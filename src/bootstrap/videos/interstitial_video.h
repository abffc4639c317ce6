#pragma once

#include "bootstrap/videos/video_viewer_base.h"
#include "framework/values/singleton.h"

#include <cstdint>
#include <memory>
#include <utility>

// Videos that come between two screens. They work as the rewarded ones do, but nobody has asked for them:
// so they keep their distance from each other, from rewarded videos, and from the moment in which the
// player came or returned. Where one may come, the game asks, and goes on in any case:
//
//     Task<bool> showing = InterstitialVideoViewer<>::Instance().showVideoRouteAsync(
//         InterstitialVideoAnalyticsParameters<>::create(Placement::LevelEnd));
//     co_await showing;

namespace bootstrap {

class IInterstitialVideoViewer {
public:
    virtual ~IInterstitialVideoViewer() = default;
    // When the last one ended, or the player returned to the game.
    virtual BehaviorSubject<BackendTime>& lastVideoTime() = 0;
};

class IInterstitialVideoManager {
public:
    virtual ~IInterstitialVideoManager() = default;
    virtual IBehaviorSubjectReadonly<bool>& videoAvailability() = 0;
    // Whether there is one and it may come now. The log tells what it is too early for.
    virtual bool isReadyToShow() = 0;
    virtual IInterstitialVideoViewer& viewer() = 0;
    virtual std::int32_t getWatchedVideosQuantity() const = 0;
};

template <class T = void> class InterstitialVideoManager;
template <class T = NoVideoExtra> class InterstitialVideoViewer;

// None before the game's `init`.
template <> class InterstitialVideoManager<void> {
public:
    static IInterstitialVideoManager* Instance();
    static IInterstitialVideoViewer* Viewer();
};

class InterstitialVideoManagerBase : public IInterstitialVideoManager, public VideoManagerBase {
public:
    static constexpr const char* KEY_WATCHED = "interstitialImpressions";

    InterstitialVideoManagerBase();

    void init(const SkelderGameApiPtr& gameApi,
              std::shared_ptr<const IInterstitialVideoRules> newConfig);
    bool isInterstitialAllowedForPlayer() const { return isAllowedForPlayer(); }
    void updateInterstitialVideoStatus() { refreshAvailability(); }
    IBehaviorSubjectReadonly<bool>& wasInterstitialShownInSession() { return wasShownInSession_; }

    IBehaviorSubjectReadonly<bool>& videoAvailability() override { return isVideoAvailable_; }
    bool isReadyToShow() override;
    std::int32_t getWatchedVideosQuantity() const override { return countImpressions(); }

private:
    void wantVideos(bool areWanted) override;
    bool isUnwanted() const override;

    std::shared_ptr<const IInterstitialVideoRules> config_;
    BackendTime startTime_;
};

class InterstitialVideoViewerBase : public IInterstitialVideoViewer, public VideoViewerBase {
public:
    explicit InterstitialVideoViewerBase(InterstitialVideoManagerBase& manager)
        : VideoViewerBase(manager), manager_(manager) {}
    void init(SkelderGameApiPtr newApi);

    BehaviorSubject<BackendTime>& lastVideoTime() override { return lastVideoTime_; }
    Subject<> onVideoFinished;

protected:
    Task<bool> showRoute(const std::shared_ptr<VideoAnalyticsParameters>& figures, Log log);

private:
    void tellFinished() override { onVideoFinished.emit(); }
    void onGameResume();

    InterstitialVideoManagerBase& manager_;
};

template <class T>
class InterstitialVideoManager final : public InterstitialVideoManagerBase,
                                       public Singleton<InterstitialVideoManager<T>> {
public:
    using Singleton<InterstitialVideoManager<T>>::Instance;
    using Config = std::shared_ptr<const IInterstitialVideoConfig<T>>;

    static LoadingTaskV2Ptr getLoadingTask(SkelderGameApiPtr gameApi, Config videoConfig) {
        auto init = [gameApi, videoConfig] {
            Instance().init(gameApi, videoConfig);
            InterstitialVideoViewer<T>::Instance().init(gameApi, videoConfig);
        };
        return LoadingTaskV2::create(
            "InterstitialVideoManager.loading",
            {LoadingTaskV2::create("init", init), preloadVideoTask(videoConfig->manualInit())});
    }
    // Also for the way to a new scene: the network looks for a video again if it had none.
    static LoadingTaskV2Ptr preloadVideoTask(bool manualInit = false) {
        return Instance().preloading(manualInit);
    }

    IInterstitialVideoViewer& viewer() override { return InterstitialVideoViewer<T>::Instance(); }
};

template <class T>
class InterstitialVideoViewer final : public InterstitialVideoViewerBase,
                                      public Singleton<InterstitialVideoViewer<T>> {
public:
    using Config = std::shared_ptr<const IInterstitialVideoConfig<T>>;
    using Parameters = InterstitialVideoAnalyticsParameters<T>;

    InterstitialVideoViewer()
        : InterstitialVideoViewerBase(InterstitialVideoManager<T>::Instance()) {}
    void init(SkelderGameApiPtr newApi, Config videoConfig) {
        config_ = std::move(videoConfig);
        InterstitialVideoViewerBase::init(std::move(newApi));
    }

    // Answers whether one was shown to its end: at once false if there is none, or it is too early.
    Task<bool> showVideoRouteAsync(Parameters parameters) {
        auto figures = std::make_shared<Parameters>(std::move(parameters));
        return showRoute(figures, [config = config_, figures](VideoAdAnalyticsEvent event) {
            std::shared_ptr<IInterstitialVideoAnalyticsAccessor<T>> accessor =
                config->analyticsAccessor();
            if (auto analytics = accessor ? accessor->videoAnalytics() : nullptr) {
                analytics->logInterstitialVideo(event, *figures);
            }
        });
    }

private:
    Config config_;
};

} // namespace bootstrap
