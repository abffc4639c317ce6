/*
 * Shows one video through the manager's kind and sees to everything around it: the scene is
 * covered, time checks pause, and the video's events are reported. Two callbacks do the rest, one
 * for the end of the video and one for a press on it.
 */
#include "bootstrap/videos/video_viewer_base.h"

#include "bootstrap/host/game_api.h"
#include "bootstrap/time/backend_time_manager.h"
#include "engine/values/log.h"

#include <utility>

namespace bootstrap {

void VideoViewerBase::show(const std::shared_ptr<VideoAnalyticsParameters>& figures, Log log,
                           CallbackSuccess callback) {
    auto report = [log = std::move(log)](VideoAdAnalyticsEvent event) {
        attempt([&] { log(event); });
    };
    // A press on the video and its end count as one.
    auto countOnce = [this, isCounted = std::make_shared<bool>(false)] {
        // The flag is shared because each callback holds its own copy of this lambda. A press
        // followed by a cancel still counts.
        if (!std::exchange(*isCounted, true)) {
            manager_.saveImpression();
        }
    };

    CallbackVoid uncover = coverScene(api_);
    // This video is saved only later, so after 4 impressions it is reported as the 5th.
    figures->totalWatchedVideos = manager_.countImpressions() + 1;
    report(VideoAdAnalyticsEvent::Start);
    isVideoActive_.setValue(true);
    BackendTimeManager::pauseTimeChecks();
    manager_.kind().show(
        [=, this](bool isWatched) {
            uncover();
            BackendTimeManager::resumeTimeChecks();
            if (isWatched) {
                lastVideoTime_.setValue(BackendTime::Now());
                report(VideoAdAnalyticsEvent::Finish);
                countOnce();
            } else {
                report(VideoAdAnalyticsEvent::Cancel);
            }
            attempt([&] { callback(isWatched); });
            manager_.kind().load();
            manager_.checkVideoAvailability();
            attempt([&] { tellFinished(); });
            // Cleared last, so that the video still counts as active while `callback` and
            // `tellFinished` run.
            isVideoActive_.setValue(false);
        },
        [=] {
            report(VideoAdAnalyticsEvent::Click);
            countOnce();
        });
}

} // namespace bootstrap
