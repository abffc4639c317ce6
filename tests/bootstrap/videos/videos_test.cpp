/*
 * Plays rewarded and interstitial videos against a scripted network and a scripted game, and
 * checks what the player is answered, what the analytics hear and when a video may be offered at
 * all. `load` runs the loading steps that set the services up; `offer` then shows a video, and
 * `network->finish` ends it and so brings the answer. Time moves by `clock.pass` or by `play`,
 * since availability, waiting and the distance between videos all depend on it. The managers are
 * reached through static functions, so a test that loads again replaces the service under the same
 * access.
 */
#include "bootstrap/host/game_pause_resume.h"
#include "bootstrap/host/scripted_game.h"
#include "bootstrap/host/skelder_loading.h"
#include "bootstrap/videos/rewarded_video_button.h"
#include "engine/ui/button.h"
#include "framework/loading/loading_task_runner.h"
#include "support/engine_test.h"
#include "support/scripted_videos.h"

#include <gmock/gmock.h>

#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace bootstrap {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

enum class Placement { Gift, Shop };

// Writes down the events, with what the game has added to them.
struct Diary final : IRewardedVideoAnalyticsAccessor<int>,
                     IRewardedVideoAnalytics<int>,
                     std::enable_shared_from_this<Diary> {
    std::vector<std::string> events;
    RewardedVideoAnalyticsParameters<int> last;

    std::shared_ptr<IRewardedVideoAnalytics<int>> videoAnalytics() override {
        // Works only while a shared_ptr owns the diary, as the fixture's does; otherwise
        // `shared_from_this` throws.
        return shared_from_this();
    }
    void logRewardedVideo(VideoAdAnalyticsEvent event,
                          const RewardedVideoAnalyticsParameters<int>& parameters) override {
        events.emplace_back(enumName(event));
        last = parameters;
    }
};

struct Config final : RewardedVideoBasicConfig<int> {
    bool isAllowed = true;
    // The game's own veto, which the tests switch while the service is running.
    bool canShowVideoForPlayer() const override { return isAllowed; }
};

class BootstrapVideosTest : public EngineTest {
public:
    using Manager = RewardedVideoManager<int>;
    using Viewer = RewardedVideoViewer<int>;

    BootstrapVideosTest() {
        // The network has to be known before the loading steps run, as they ask it for videos.
        RewardedAds::setProvider(network);
        config->setAnalyticsAccessor(diary);
    }
    void load(LoadingTaskV2Ptr steps) {
        LoadingTaskRunner::run(std::move(steps));
        settle();
    }
    void load() {
        // The general steps come first, then those for rewarded videos. Tests may call this
        // repeatedly, which stands for a new login.
        load(SkelderLoading::getLoadingTask({game}));
        load(SkelderLoading::getRewardedVideoLoadingTask<int>({game}, config));
    }
    void offer() {
        Viewer::Instance().showVideoRoute(
            RewardedVideoAnalyticsParameters<int>::create(Placement::Gift, "carrots", 5, 42),
            [this](bool isWatched) { answer = isWatched; });
    }

    std::shared_ptr<ScriptedGame> game = std::make_shared<ScriptedGame>();
    std::shared_ptr<ScriptedVideos> network = std::make_shared<ScriptedVideos>();
    std::shared_ptr<Diary> diary = std::make_shared<Diary>();
    std::shared_ptr<Config> config = std::make_shared<Config>();
    // Empty until the callback comes, so a missing answer can be told from a refusal.
    std::optional<bool> answer;
};

TEST_F(BootstrapVideosTest, AVideoCoversTheSceneCountsOnceAndTellsTheAnalytics) {
    load();
    offer();
    // The game is kept waiting while the video covers it, and `waits` must be back at 0 once the
    // answer is there.
    EXPECT_EQ(game->waits, 1);
    EXPECT_TRUE(Viewer::Instance().isVideoActive().value());
    network->clicked();
    network->finish(true);
    EXPECT_EQ(answer, true);
    EXPECT_EQ(game->waits, 0);
    EXPECT_FALSE(Viewer::Instance().isVideoActive().value());
    EXPECT_THAT(diary->events, ElementsAre("Start", "Click", "Finish"));
    // The referrer is the name of the enum value given in `offer`.
    EXPECT_EQ(diary->last.referrer.referrer, "Gift");
    EXPECT_EQ(diary->last.productQuantity, 5);
    EXPECT_EQ(diary->last.extra, 42);
    // This total counts videos that ended either way: it goes on to 2 after the cancelled one
    // below, while the manager's quantity stays at 1.
    EXPECT_EQ(diary->last.totalWatchedVideos, 1);
    EXPECT_EQ(RewardedVideoManager<>::Instance()->getWatchedVideosQuantity(), 1);
    EXPECT_EQ(RewardedVideoManager<>::Viewer()->lastVideoTime().value(), BackendTime::Now());

    offer();
    network->finish(false);
    EXPECT_EQ(answer, false);
    EXPECT_EQ(diary->events.back(), "Cancel");
    EXPECT_EQ(diary->last.totalWatchedVideos, 2);
    EXPECT_EQ(RewardedVideoManager<>::Instance()->getWatchedVideosQuantity(), 1);
}

TEST_F(BootstrapVideosTest, SaysSoWhereThereIsNone) {
    // Without a type argument the access gives a pointer, which is null until the service is
    // loaded. The typed viewer can be used even then and answers false at once.
    EXPECT_EQ(RewardedVideoManager<>::Viewer(), nullptr);
    LogCapture log;
    offer();
    EXPECT_EQ(answer, false);
    EXPECT_TRUE(log.has("RewardedVideo not enabled"));

    network->areThere = false;
    load();
    // The refusal from before loading would otherwise pass for the new one.
    answer.reset();
    offer();
    EXPECT_EQ(answer, false);
    EXPECT_THAT(game->toasts,
                ElementsAre("The video is not available now. Please try again later"));
    EXPECT_THAT(diary->events, IsEmpty());
}

TEST_F(BootstrapVideosTest, AFailureOfTheGameLeavesNoVideoRunning) {
    load();
    LogCapture log;
    // Both the listener and the reward throw. Each failure must be logged without keeping the
    // other from being called or the video from being marked as over. `AddOnce` leaves the second
    // video undisturbed.
    Viewer::Instance().onVideoFinished.AddOnce([] { throw std::runtime_error("listener"); });
    Viewer::Instance().showVideoRoute({}, [](bool) { throw std::runtime_error("reward"); });
    network->finish(true);
    EXPECT_TRUE(log.has("reward"));
    EXPECT_TRUE(log.has("listener"));
    EXPECT_FALSE(Viewer::Instance().isVideoActive().value());
    offer();
    network->finish(true);
    EXPECT_EQ(answer, true);
}

TEST_F(BootstrapVideosTest, OneLoopFollowsTheNetworkUntilTheGameLetsThePlayerGo) {
    // Taken before anything is loaded: the subject must outlive both loads and go on telling the
    // state of the current service.
    IBehaviorSubjectReadonly<bool>& isThere = Manager::Instance().videoAvailability();
    network->areThere = false;
    load();
    load(); // once more, as after a second login
    EXPECT_FALSE(isThere.value());
    int loads = network->loads;
    // One further request is due in this time. A loop left over from the first load would add a
    // second.
    play(35);
    EXPECT_EQ(network->loads, loads + 1); // by one loop
    network->areThere = true;
    play(1.1f);
    EXPECT_TRUE(isThere.value());

    // The end of the game's lifetime ends the loop, so the value stays true although the network
    // has nothing left.
    game->lifetime.unsubscribeAll();
    network->areThere = false;
    play(30);
    EXPECT_TRUE(isThere.value()); // nobody looks any more
}

TEST_F(BootstrapVideosTest, APlayerWhoMayNotSeeAnyIsOfferedNone) {
    config->isAllowed = false;
    // Neither policy makes a video available to a player who may not see one. They differ in
    // whether the ads are started anyway, which only AlwaysPreloadAsync does.
    for (auto policy :
         {VideoAdPreloadPolicy::OnlyPreloadIfCanShow, VideoAdPreloadPolicy::AlwaysPreloadAsync}) {
        config->setPreloadPolicy(policy);
        load();
        EXPECT_FALSE(Manager::Instance().videoAvailability().value());
        EXPECT_EQ(RewardedAds::isRewardedVideoEnabled(),
                  policy == VideoAdPreloadPolicy::AlwaysPreloadAsync);
    }
    // No new load follows: the running service has to ask the config again and start the ads
    // itself if they are still off.
    config->isAllowed = true;
    play(10);
    EXPECT_TRUE(Manager::Instance().videoAvailability().value());
}

TEST_F(BootstrapVideosTest, AFailedVideoCountsAsWatchedAfterHalfAMinute) {
    // The limit is inclusive: 30.0 seconds count and 29.9 don't. The analytics get whole seconds,
    // cut and not rounded, so 29.9 is told as 29.
    for (auto [length, isCounted] : {std::pair(29.9, false), {30.0, true}}) {
        load();
        answer.reset();
        Viewer::Instance().showVideoAndLoadNextRoute({}, [this](bool counts) { answer = counts; });
        clock.pass(length);
        network->finish(false);
        step(0);
        EXPECT_EQ(answer, isCounted) << length;
        EXPECT_EQ(diary->events.back(), "ImpressionInfo");
        EXPECT_EQ(diary->last.timeHasPassedSeconds, static_cast<int>(length));
        // The analytics hear of the failure even where the player is answered true.
        EXPECT_FALSE(diary->last.isSuccess);
        EXPECT_TRUE(diary->last.fillRate);
        EXPECT_EQ(game->waits, 0);
    }
}

TEST_F(BootstrapVideosTest, TheNextVideoIsWaitedForAsLongAsTheConfigSays) {
    load();
    Task<bool> showing = Viewer::Instance().showVideoAsync({});
    // Emptied before the video ends, so that no next one can be loaded and the whole waiting time
    // is used up.
    network->areThere = false;
    network->finish(true);
    // After 6 seconds the task still waits and the game with it; after 7.1 it has given up. The
    // result is that of the video watched, so it is true although no next one came.
    play(6);
    EXPECT_FALSE(showing.isDone());
    EXPECT_EQ(game->waits, 1);
    play(1.1f);
    EXPECT_TRUE(showing.result());
    EXPECT_EQ(game->waits, 0);
}

TEST_F(BootstrapVideosTest, ItsButtonIsDimWhereThereIsNoneAndSaysWhy) {
    network->areThere = false;
    Object& place = Object::create("button");
    place.add<SpriteWidget>();
    Button& look = place.add<Button>();
    SignalVoid& press = place.add<SkelderButton>().signalOnClick();
    auto& button = place.add<RewardedVideoButton>();
    int offers = 0;
    button.signalOnClick.AddListener([&] { ++offers; });
    play(1);
    EXPECT_EQ(look.normal.shade.a, 0.7f); // before there is a service
    load();
    // A press without a video brings the toast and no offer; the count of 1 further down proves
    // that this press wasn't passed on.
    press.Invoke();
    EXPECT_EQ(game->toasts.size(), 1u);

    network->areThere = true;
    play(1.1f);
    EXPECT_EQ(look.normal.shade.a, 1);
    press.Invoke();
    EXPECT_EQ(offers, 1);

    // Switched off by the game, the button is dim and silent even though a video is there.
    button.isEnabled.setValue(false);
    EXPECT_EQ(look.normal.shade.a, 0.7f);
    press.Invoke();
    EXPECT_EQ(offers, 1);
}

// Seconds since each of them, or never.
struct Interval {
    const char* name;
    // Long enough after the start that the rule about it doesn't disturb the cases which test
    // another one.
    float start = 1000;
    std::optional<float> interstitial = {};
    std::optional<float> rewarded = {};
    std::optional<float> resume = {};
    bool mayCome = false;
    // Looked for in the log only where `mayCome` is false.
    const char* reason = "";
};

TEST_F(BootstrapVideosTest, InterstitialsKeepTheirDistance) {
    using Interstitials = InterstitialVideoManager<int>;
    network->areInterstitialsThere = true;
    load();
    auto rules = std::make_shared<InterstitialVideoBasicConfig<int>>();

    // The cases stand on both sides of each limit: 59 and 60 seconds since the start, 44 and 45
    // since an interstitial, 119 and 120 since a rewarded video. Returning to the game counts like
    // an interstitial, with the same 45 seconds and the same reason.
    const Interval intervals[] = {
        {.name = "first one", .start = 60, .mayCome = true},
        {.name = "just begun", .start = 59, .reason = "(60s) since start"},
        {.name = "two in a row", .interstitial = 44, .reason = "(45s) since last interstitial"},
        {.name = "the next", .interstitial = 45, .mayCome = true},
        {.name = "after a rewarded one",
         .rewarded = 119,
         .reason = "(120s) since last rewarded video"},
        {.name = "long after a rewarded one", .rewarded = 120, .mayCome = true},
        {.name = "just returned", .resume = 10, .reason = "(45s) since last interstitial"},
        {.name = "returned a while ago", .resume = 45, .mayCome = true},
    };
    for (const Interval& since : intervals) {
        SCOPED_TRACE(since.name);
        // Loaded anew for each case, which sets the time since the start back to zero. Otherwise
        // the 59 seconds of the second case would be added to the 60 of the first.
        load(SkelderLoading::getInterstitialVideoLoadingTask<int>({game}, rules));
        clock.pass(since.start);
        auto ago = [](std::optional<float> seconds) {
            // The backend's time is in milliseconds: 45 seconds ago is now minus 45000.
            return seconds ? BackendTime::Now() - static_cast<std::int64_t>(*seconds * 1000)
                           : BackendTime::Unknown();
        };
        // Set after the clock has moved, since `ago` reckons from the present moment.
        InterstitialVideoManager<>::Viewer()->lastVideoTime().setValue(ago(since.interstitial));
        RewardedVideoManager<>::Viewer()->lastVideoTime().setValue(ago(since.rewarded));
        if (since.resume) {
            GamePauseResume::onGameResume().emit();
            clock.pass(*since.resume);
        }
        LogCapture log;
        EXPECT_EQ(Interstitials::Instance().isReadyToShow(), since.mayCome);
        EXPECT_TRUE(since.mayCome || log.has(since.reason));
    }
}

TEST_F(BootstrapVideosTest, AnInterstitialAnswersWhetherItRanToItsEnd) {
    network->areInterstitialsThere = true;
    load();
    load(SkelderLoading::getInterstitialVideoLoadingTask<int>(
        {game}, std::make_shared<InterstitialVideoBasicConfig<int>>()));
    auto& viewer = InterstitialVideoViewer<int>::Instance();
    // No time has passed since loading, so the rule of 60 seconds refuses it and the task is done
    // at once.
    Task<bool> tooEarly = viewer.showVideoRouteAsync({});
    EXPECT_FALSE(tooEarly.result());
    EXPECT_THAT(game->toasts, IsEmpty()); // nobody has asked for it

    clock.pass(60);
    Task<bool> showing = viewer.showVideoRouteAsync({});
    EXPECT_TRUE(viewer.isVideoActive().value());
    network->finish(true);
    EXPECT_TRUE(showing.result());
    EXPECT_EQ(InterstitialVideoManager<>::Instance()->getWatchedVideosQuantity(), 1);
    EXPECT_EQ(RewardedVideoManager<>::Instance()->getWatchedVideosQuantity(), 0);
    // The video just shown starts the distance to the next one.
    EXPECT_FALSE(InterstitialVideoManager<>::Instance()->isReadyToShow());
}

} // namespace
} // namespace bootstrap
