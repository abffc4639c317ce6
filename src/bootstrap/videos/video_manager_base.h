#pragma once

#include "bootstrap/videos/video_config.h"
#include "engine/frame/task.h"
#include "framework/loading/loading_task_v2.h"
#include "framework/signals/subjects.h"

#include <cstdint>
#include <memory>

namespace bootstrap {

// What tells one kind of videos from the other.
struct VideoKind {
    const char* counter;     // of this player's videos, in SkelderAnalytics
    const char* preloadList; // what its loading steps are called
    const char* preloadUpdate;
    LoadingTaskV2Ptr (*loadingTask)();
    // The network's answers.
    bool (*canShow)();
    void (*load)();
    void (*show)(CallbackSuccess finished, CallbackVoid clicked);
};

// What the managers of rewarded videos and of interstitials have in common: they know whether one could
// be offered now, and how many the player has seen. As long as the game's context lasts, they ask the
// network every second while it has none, and every ten while it has one.
class VideoManagerBase {
public:
    explicit VideoManagerBase(const VideoKind& kind) : kind_(kind) {}
    virtual ~VideoManagerBase() { watching_.end(); }
    VideoManagerBase(const VideoManagerBase&) = delete;
    VideoManagerBase& operator=(const VideoManagerBase&) = delete;

    const VideoKind& kind() const { return kind_; }
    // Whether this player may see any. A yes stays.
    IBehaviorSubjectReadonly<bool>& isVideoEnabled() { return isVideoEnabled_; }

    // Nothing before the game's `init`.
    void refreshAvailability();
    void setFillRate(bool fillRate);
    void refresh() { setFillRate(kind_.canShow()); }
    void checkVideoAvailability() { refresh(); }
    // Of this player, also in earlier runs of the game.
    std::int32_t countImpressions() const;
    void saveImpression();

protected:
    void start(ISubjectContext& context, std::shared_ptr<const IVideoConfig> config);
    bool isAllowedForPlayer() const { return config_ && config_->canShowVideoForPlayer(); }
    LoadingTaskV2Ptr preloading(bool manualInit);

    BehaviorSubject<bool> isVideoAvailable_{false};
    BehaviorSubject<bool> wasShownInSession_{false};

private:
    // Lets the network fetch any, or not.
    virtual void wantVideos(bool areWanted) = 0;
    // While nobody wants any it is enough to look every ten seconds.
    virtual bool isUnwanted() const { return false; }
    Task<> watch(Cancellation end);

    const VideoKind& kind_;
    std::shared_ptr<const IVideoConfig> config_; // none before `start`
    BehaviorSubject<bool> isVideoEnabled_{false};
    Task<> watching_;
};

} // namespace bootstrap
