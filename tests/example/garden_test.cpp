/*
 * Plays the whole garden through its buttons and reads the results from its labels. The fixture
 * holds what outlives a process, namely the files, the web and the clock, and start builds the
 * rest anew around them, so a test can close the game, let days pass and look at what was kept.
 * The web answers with a time that does not follow the device's date, and isOnline cuts it off.
 * Sums are carried from step to step, so a wrong amount early in a test upsets what comes after
 * it.
 */
#include "bootstrap/remote_config/remote_config_manager.h"
#include "bootstrap/videos/rewarded_video.h"
#include "engine/drawing/camera.h"
#include "engine/input/input.h"
#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/services/preferences.h"
#include "engine/services/resources.h"
#include "engine/services/web.h"
#include "engine/ui/label.h"
#include "example/basket.h"
#include "example/bed.h"
#include "example/garden_scene.h"
#include "support/engine_test.h"
#include "support/scripted_videos.h"

#include <gmock/gmock.h>

namespace example {
namespace {

// In milliseconds, as the server tells the time: 24 * 60 * 60 * 1000.
constexpr std::int64_t day = 86'400'000;

// Somebody plays with nothing but presses. His server knows what time it is, whatever his own clock says.
class GardenTest : public EngineTest {
public:
    // With wasKilled the game gets no pause before it ends, so whatever it would save only then is
    // lost.
    void start(bool wasKilled = false) {
        if (!wasKilled) {
            pauseApplication(true); // the player has closed the window
        }
        engine::resetProcess();
        // Read anew from the same files, which are the memory of the player's device.
        platform().preferences = std::make_shared<Preferences>(files, "preferences");
        platform().web = web;
        videos = std::make_shared<ScriptedVideos>();
        // A copy: a later change of isOnline does not reach the videos, so a test that goes online
        // midway has to set both.
        videos->areThere = isOnline;
        RewardedAds::setProvider(videos);
        web->answer = [this](const WebRequest&) -> WebAnswer {
            if (!isOnline) {
                return {.outcome = WebAnswer::Outcome::ConnectionError};
            }
            JSONObject answer;
            // realTime counts seconds, hence the 1000. Moving the device's date with
            // setDeviceClock is not meant to move this sum.
            answer.set("time", serverTime + static_cast<std::int64_t>(clock.realTime() * 1000));
            answer.set("settings", JSONObject(*platform().resources->readText("settings")));
            return {.body = answer.ToString()};
        };
        GardenScene::open();
        play(5); // the greeting
    }

    // As when the player comes back after so many days.
    void startAfter(int days) {
        clock.pass(days * 86400.0);
        start();
    }
    void setDeviceClock(int daysAhead) {
        clock.setUtcMilliseconds(clock.utcMilliseconds() + daysAhead * day);
    }

    // Needs an open garden and a path that exists, since neither is checked here.
    static Object& find(const std::string& path) {
        return *Object::findAnywhere<GardenScene>()->object().findChild(path);
    }
    // Where the player sees it: whatever lies above gets the press.
    void press(const Object& thing) {
        Vec2 place = Camera::ofLayer(thing.layer())->worldToScreen(thing.worldPosition());
        // A step after either phase lets the game see the press and the release in different
        // frames.
        for (TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended}) {
            engine::input().touch(0, phase, place);
            step();
        }
    }
    void press(const std::string& path) { press(find(path)); }
    void pressAllBeds() {
        for (Bed* bed : find("beds").findAllInChildren<Bed>()) {
            press(bed->object());
        }
    }

    static int vegetables() { return std::stoi(find("counter/amount").find<Label>()->text()); }
    static int price() { return std::stoi(find("shed/spade/buy/text").find<Label>()->text()); }
    static bool isGiftThere() { return find("gift").isActive(); }
    static std::string lastWords() { return find("bubble/words").find<Label>()->text(); }

    std::shared_ptr<MemoryFiles> files = std::make_shared<MemoryFiles>();
    std::shared_ptr<ScriptedWeb> web = std::make_shared<ScriptedWeb>();
    std::shared_ptr<ScriptedVideos> videos;
    // The middle of a day, twelve hours from either end, so the minutes that a test plays do not
    // run into the next day.
    std::int64_t serverTime = 20'000 * day + day / 2;
    bool isOnline = true;
};

TEST_F(GardenTest, ThreeDaysAddUp) {
    start();
    ASSERT_TRUE(isGiftThere());
    pressAllBeds(); // below the message
    press("gift/take");
    play(2);
    // The gift alone. The presses on the beds before it must have been stopped by the message.
    EXPECT_EQ(vegetables(), 10);

    pressAllBeds();
    pressAllBeds(); // nothing has grown yet
    press("shedButton");
    EXPECT_TRUE(find("beds").isActive()) << "while something flies, the garden stays";
    play(2);
    // Six beds gave one each: 10 + 6. The second round of presses added nothing.
    EXPECT_EQ(vegetables(), 16);

    // The press before came while vegetables were flying and was not followed, so the shed is
    // opened only now.
    press("shedButton");
    int firstPrice = price();
    press("shed/spade/buy");
    EXPECT_EQ(vegetables(), 16 - firstPrice);
    EXPECT_EQ(price(), 2 * firstPrice);
    press("shed/spade/buy");
    // The second spade costs more than is left, so nothing is taken. At a first price of 10, 6 are
    // left and 20 are asked.
    EXPECT_EQ(vegetables(), 16 - firstPrice);
    EXPECT_THAT(lastWords(), testing::HasSubstr("more carrots"));
    press("bedsButton");
    play(4);
    pressAllBeds();
    play(2);
    int expected = 16 - firstPrice + 12;
    EXPECT_EQ(vegetables(), expected) << "a better spade pulls out two";

    press("video");
    play(10);
    pressAllBeds(); // behind the video
    videos->clicked();
    videos->finish(true);
    play(2);
    // EXPECT_EQ evaluates its arguments once, so expected grows by 30 exactly once and is right
    // for the steps below.
    EXPECT_EQ(vegetables(), expected += 30);

    // The shifts add up: the device is first a day ahead, then a day behind.
    for (int days : {1, -2}) { // on the same day, whatever the device says
        setDeviceClock(days);
        start();
        EXPECT_FALSE(isGiftThere());
        EXPECT_EQ(vegetables(), expected);
    }

    isOnline = false;
    startAfter(1);
    EXPECT_FALSE(isGiftThere()) << "who knows what day it is?";
    press("video");
    EXPECT_THAT(lastWords(), testing::HasSubstr("video is not available"));
    press("shedButton");
    EXPECT_EQ(price(), 2 * firstPrice) << "a test goes on without the server";
    press("bedsButton");
    // The videos have their own flag, which start had set to false.
    isOnline = videos->areThere = true;
    play(10);
    ASSERT_TRUE(isGiftThere());
    press("gift/take");
    play(2);
    press("video");
    videos->finish(false);
    play(2);
    // Only the gift's 10: a video that was broken off pays nothing.
    EXPECT_EQ(vegetables(), expected += 10);

    startAfter(1);
    press("gift/take");
    play(2);
    press("video");
    play(200); // it never ends
    pressAllBeds();
    play(2);
    // The gift and a harvest, but nothing for the video. That the beds answer at all shows that
    // the game no longer waits for it.
    EXPECT_EQ(vegetables(), expected += 10 + 12);

    // Of the videos asked for above, one was unavailable, one broken off and one never ended. The
    // count has also survived the restarts.
    EXPECT_EQ(RewardedVideoManager<>::Instance()->getWatchedVideosQuantity(), 1);
    auto variant = RemoteConfigManager::Instance().getTestVariant("spade_price");
    EXPECT_EQ(variant, firstPrice == 10 ? "as_before" : "dearer");
}

TEST_F(GardenTest, TheDaysGiftIsOneWhateverHappensToTheClock) {
    LogCapture log;
    start();
    ASSERT_TRUE(isGiftThere());
    // The device's date is set back while the game is paused, so the gift is taken at a moment
    // when that date is wrong. Neither the server's next answer nor a jump two days ahead may
    // bring a second gift.
    pauseApplication(true);
    clock.pass(600);
    setDeviceClock(-1);
    pauseApplication(false);
    press("gift/take"); // before the server has told the time again
    play(20);
    EXPECT_FALSE(isGiftThere());
    setDeviceClock(2);
    play(20);
    EXPECT_FALSE(isGiftThere());
}

TEST_F(GardenTest, AVideoPaysAlsoWhoHasLeftTheGarden) {
    LogCapture log;
    start();
    press("gift/take");
    play(2);
    press("video");
    // The garden that asked for the video is gone before the video ends, and another one is open.
    // The reward must not depend on the old one: 10 from the gift and 30 from the video make 40.
    Object::findAnywhere<GardenScene>()->object().destroy();
    GardenScene::open();
    play(1);
    videos->finish(true);
    EXPECT_EQ(Basket::count("vegetables"), 40);
}

TEST_F(GardenTest, WhoeverHasSpentAllIsNotNew) {
    start();
    press("gift/take");
    // Takes away exactly the gift, so the basket is as empty as a new player's.
    Basket::add("vegetables", -10);
    // Settings as an earlier session might have stored them. The next start is offline, so the
    // server cannot replace them.
    KeyValue::writeString("settings", R"({"activeTests": [{"testId": "welcome", "audience": 1,
        "maxAudience": 100, "variants": [{"variantId": "warm"}]}]})");
    isOnline = false;
    start();
    EXPECT_FALSE(RemoteConfigManager::Instance().isTestActive("welcome"));
}

TEST_F(GardenTest, WhoWasNeverOnlineCanPlayAndLosesNothingInACrash) {
    isOnline = false;
    start();
    for (int expected : {6, 12, 18}) {
        pressAllBeds();
        play(4);
        EXPECT_EQ(vegetables(), expected);
    }
    press("shedButton");
    // The price has to be read before the purchase, which raises it.
    int left = 18 - price();
    press("shed/spade/buy");
    press("bedsButton");
    pressAllBeds();
    play(2);
    EXPECT_EQ(vegetables(), left + 12);

    // Without the pause, the harvest is there again only if it was saved as it was gathered.
    start(true);
    EXPECT_EQ(vegetables(), left + 12);
}

} // namespace
} // namespace example
