#pragma once

#include "bootstrap/time/backend_time.h"
#include "bootstrap/videos/video_analytics.h"
#include "bootstrap/videos/video_manager_base.h"

#include <memory>

namespace bootstrap {

// What both viewers do: a video runs from its start to its end, covers the scene meanwhile and counts
// once. Whatever fails on the game's side is logged, and holds up nothing.
class VideoViewerBase {
public:
    // Hands a video's figures, with the game's own, to the analytics.
    using Log = Delegate<VideoAdAnalyticsEvent>;

    explicit VideoViewerBase(VideoManagerBase& manager) : manager_(manager) {}
    virtual ~VideoViewerBase() = default;
    VideoViewerBase(const VideoViewerBase&) = delete;
    VideoViewerBase& operator=(const VideoViewerBase&) = delete;

    // From its start until everybody has heard of its end.
    IBehaviorSubjectReadonly<bool>& isVideoActive() { return isVideoActive_; }

protected:
    void show(const std::shared_ptr<VideoAnalyticsParameters>& figures, Log log,
              CallbackSuccess callback);

    SkelderGameApiPtr api_; // none before `init`
    BehaviorSubject<BackendTime> lastVideoTime_{BackendTime::Unknown()};

private:
    virtual void tellFinished() = 0;

    VideoManagerBase& manager_;
    BehaviorSubject<bool> isVideoActive_{false};
};

} // namespace bootstrap
