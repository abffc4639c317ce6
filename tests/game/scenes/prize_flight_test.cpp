/*
 * Sends prizes from a field, a pop-up and a gift to their homes in a small farm scene, and looks
 * at them on the way and after landing. The fixture writes its own layout, in which each home
 * names the kinds it keeps, and the tests then play time in slices around the expected landing.
 * Sprites below the flight's object tell how many prizes are still travelling.
 */
#include "game/scenes/prize_flight.h"

#include "engine/drawing/screen.h"
#include "engine/drawing/sprite.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "game/farm/growth/experience_fly_animation.h"
#include "game/path/open_gift_pop_up.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/messages/message_pop_ups.h"
#include "game/scenes/scene_test.h"
#include "game/shops/crystals_manager.h"
#include "support/sound_log.h"

using namespace game;

namespace {

class PrizeFlightTest : public SceneTest {
public:
    PrizeFlightTest() {
        write("Farm", R"({
            "template": "SceneGround", "Ground": {},
            "children": [
                { "name": "field" },
                { "name": "coins", "PrizeHome": { "keeps": ["Coins"] } },
                {
                    "name": "avatar", "position": [0, 450], "PrizeHome": { "keeps": ["Experience", "Products"] },
                    "UprightPlace": { "scale": 0.8 }
                },
                {
                    "name": "crystals", "position": [0, 450], "PrizeHome": { "keeps": ["Crystals"] },
                    "CrystalsQuantityAutoupdate": { "crystalsLabel": "amount" },
                    "children": [{ "name": "amount", "Label": {} }]
                }
            ]
        })");
        // The layout must be written first, because the scene is opened by its name.
        change("Farm");
    }
    Object& field() { return *scene().object().findChild("field"); }
    // A prize counts for as long as its sprite exists, so zero also means that landed ones have
    // been removed.
    std::size_t inTheAir() {
        return PrizeFlight::over(scene()).object().findAllInChildren<SpriteWidget>().size();
    }
};

TEST_F(PrizeFlightTest, WhatTheFarmYieldsArrivesAtItsCounters) {
    auto wheat = std::make_shared<Sprite>("wheat", Image(4, 4));
    struct Case {
        const char* name;
        int experience;
        int crystals;
        ExperienceFlyAnimation::Icon product;
        // One sprite flies per kind, not per unit: 12 experience, 3 crystals and wheat make 3.
        std::size_t objects;
        float seconds; // half a second for the way
    };
    SoundLog sound;
    const Case cases[] = {
        {"nothing", 0, 0, nullptr, 0, 0},
        {"crystals alone", 0, 3, nullptr, 1, 0.7f},
        {"all of it", 12, 3, wheat, 3, 1.3f},
    };
    for (const Case& one : cases) {
        bool arrived = false;
        ExperienceFlyAnimation::fly(field(), one.experience, one.crystals, one.product,
                                    [&] { arrived = true; });
        EXPECT_EQ(inTheAir(), one.objects) << one.name;
        if (one.seconds > 0) {
            // Brackets the landing: for 1.3 seconds it looks at 1.2, when the callback must not
            // have come, and at 1.4, when it must. With nothing to fly there is no earlier look,
            // but the callback is still due.
            play(one.seconds - 0.1f);
            EXPECT_FALSE(arrived) << one.name;
        }
        play(0.2f);
        EXPECT_TRUE(arrived) << one.name;
        EXPECT_EQ(inTheAir(), 0) << one.name;
        std::vector<std::string> heard = sound.take();
        EXPECT_EQ(std::ranges::count(heard, "start product"), one.product ? 1 : 0) << one.name;
    }
}

TEST_F(PrizeFlightTest, ItsHomeIsAsLargeAsBeforeAlsoInAWindowThatIsTurnedMeanwhile) {
    const Object& avatar = *scene().object().findChild("avatar");
    for (auto [window, size] : {std::pair(Vec2{720, 1280}, 0.8f), {Vec2{1920, 1080}, 1.0f}}) {
        Vec3 before = avatar.localScale();
        ExperienceFlyAnimation::fly(field(), 12, 0, nullptr);
        // Catches the home while its scale differs from the resting one, so that the resize falls
        // in the middle of that change. A scale remembered from the old window would then be put
        // back wrongly.
        ASSERT_TRUE(waitFor(3, [&] { return avatar.localScale() != before; }));
        screen().resize(window);
        play(1);
        EXPECT_EQ(avatar.localScale().x, size);
        // A second flight without a resize shows that the new resting scale holds.
        ExperienceFlyAnimation::fly(field(), 12, 0, nullptr);
        play(2);
        EXPECT_EQ(avatar.localScale().x, size);
    }
}

TEST_F(PrizeFlightTest, APrizeLandsWhenItsPopUpHasGoneAndOnlyThenItCounts) {
    CrystalsManager::Instance().init();
    const Label& counter = *scene().object().findChild("crystals/amount")->find<Label>();
    std::string before = counter.text();
    InWorkPopUp::create(scene(), [] {});
    PopUp& popUp = shown<PopUp>();
    // No home in the layout keeps Boosters, so only the crystals take off.
    PrizeFlight::over(scene()).fly(
        popUp.object(),
        {{PrizeKind::Crystals, nullptr, "x5"}, {PrizeKind::Boosters, nullptr, "has no home here"}});
    EXPECT_EQ(inTheAir(), 1);
    Player& player = Api::Instance().playerBypassingActions();
    // The player already owns the crystals while their prize is under way, yet the counter must
    // keep its old text until the landing.
    player.crystals += 5;
    Api::Instance().signalPlayerUpdated.Invoke(player);
    popUp.object().destroy();
    // Time is measured from the end of the pop-up: nothing has changed after 0.5 seconds, and the
    // new amount stands there after 0.9.
    play(0.5f);
    EXPECT_EQ(counter.text(), before);
    play(0.4f);
    EXPECT_EQ(counter.text(), std::to_string(player.crystals));
}

TEST_F(PrizeFlightTest, WhoeverGoesOnBeforeAGiftIsOpenStillSeesWhatWasInIt) {
    BonusGift gift;
    gift.coins = 100;
    Task<bool> opening =
        OpenGiftPopUp::createPopUp(scene(), OpenGiftPopUp::GiftTypeStates::Small, gift);
    // Closes the pop-up before the gift was opened; the coins must fly all the same.
    shown<OpenGiftPopUp>().hideInitiated();
    EXPECT_EQ(inTheAir(), 1);
}

} // namespace
