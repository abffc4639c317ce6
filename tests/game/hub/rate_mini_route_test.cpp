#include "game/hub/rate_mini_route.h"

#include "engine/services/device.h"
#include "engine/services/phone.h"
#include "framework/native/vantor_native.h"
#include "framework/storage/key_value.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/messages/message_pop_up.h"
#include "game/scenes/messages/message_pop_ups.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/candy_button.h"

namespace game {
namespace {

class RateMiniRouteTest : public SceneTest {};

TEST_F(RateMiniRouteTest, AsksAfterWinsAndNotTooOften) {
    KeyValue::setPrefix("tillowmere");
    struct Case {
        const char* name;
        int nextLevel;
        int launch;
        int shown; // the launch of the last question, 0 for none
        bool isRated;
        bool isDue;
    };
    for (const Case& c : {
             Case{"too early in the game", 10, 30, 0, false, false},
             Case{"never asked", 11, 30, 0, false, true},
             Case{"10 launches ago", 11, 35, 25, false, true},
             Case{"9 launches ago", 11, 35, 26, false, false},
             Case{"has rated", 11, 35, 25, true, false},
             Case{"an old player, 49 launches ago", 11, 120, 71, false, false},
             Case{"an old player, 50 launches ago", 11, 120, 70, true, true},
         }) {
        SCOPED_TRACE(c.name);
        Player& player = Api::Instance().playerBypassingActions();
        player.level.assign(static_cast<std::size_t>(c.nextLevel - 1), 1);
        player.launch = c.launch;
        KeyValue::writeInt("rate.shown", c.shown);
        KeyValue::writeInt("rate.liked", c.isRated);
        MiniRouteParams args;
        EXPECT_FALSE(RateMiniRoute::isTimeToShow(args)); // lost, or only looking around
        args.hasJustWonLevel = true;
        EXPECT_EQ(RateMiniRoute::isTimeToShow(args), c.isDue);
    }
}

TEST_F(RateMiniRouteTest, TheStoresOwnPromptComesBeforeOurs) {
    struct PlugIn final : JavaBridge {
        bool hasClass(const std::string&) override { return true; }
        bool hasMethod(const std::string&, const std::string&, const std::string&) override {
            return true;
        }
        bool callBool(const std::string&, const std::string&) override { return true; }
        void callVoid(const std::string&, const std::string&, const std::string&) override {}
    };
    auto phone = std::make_shared<ScriptedDevice>();
    platform().device = phone;
    platform().java = std::make_shared<PlugIn>();
    int ends = 0;
    VantorNative::androidNativeReviewsEnabled() = true;
    RateMiniRoute::startRateRoute(scene(), [&] { ++ends; });
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(find<MessagePopUp>());

    VantorNative::androidNativeReviewsEnabled() = false;
    RateMiniRoute::startRateRoute(scene(), [&] { ++ends; });
    click(shown<MessagePopUp>().object().findInChildren<CandyButton>()->object());
    arrive();
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(phone->opened, std::vector<std::string>{"market://details?id=tillow.mere"});
    EXPECT_TRUE(RateMiniRoute::isRated());
}

} // namespace
} // namespace game
