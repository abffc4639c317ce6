#include "engine/drawing/screen.h"
#include "engine/ui/button.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/log.h"
#include "framework/signals/awaitable_callback.h"
#include "framework/time/each_second.h"
#include "game/scenes/black_overlay.h"
#include "game/scenes/block_gui.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/loading_overlay.h"
#include "game/scenes/messages/message_pop_ups.h"
#include "game/scenes/mini_route_runner.h"
#include "game/scenes/pop_up_background.h"
#include "game/scenes/pop_up_holder.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/candy_button.h"

#include <gmock/gmock.h>

#include <algorithm>
#include <map>
#include <stdexcept>

using namespace game;
using testing::ElementsAre;

namespace {

class WantedPopUp final : public PopUp {};
class OtherPopUp final : public PopUp {};

class PopUpTest : public SceneTest {
public:
    PopUpTest() {
        registerComponents<WantedPopUp, OtherPopUp>();
        write("Wanted", R"({ "UiRoot": {}, "Panel": {}, "WantedPopUp": {} })");
        write("Other", R"({ "Panel": {}, "OtherPopUp": {} })");
        write("Broken", R"({ "Panel": {}, "NoSuchComponent": {} })");
    }

    void open(const std::string& layout) {
        PopUp::openPopUp<WantedPopUp>(
            scene(), layout, [this](WantedPopUp&) { ++opened; }, [this] { ++unanswered; });
    }

    int opened = 0;
    int unanswered = 0;
};

TEST_F(PopUpTest, WhateverBecomesOfARequestItsCallerHearsOfItOnceAndTheNextPopUpOpens) {
    struct Case {
        const char* what;
        std::function<void()> request;
        int opened;
        int unanswered;
    };
    const Case cases[] = {
        {"the right class", [&] { open("Wanted"); }, 1, 0},
        {"another class", [&] { open("Other"); }, 0, 1},
        {"no such file", [&] { open("Missing"); }, 0, 1},
        {"a broken layout", [&] { open("Broken"); }, 0, 1},
        {"three in one frame, one of them broken",
         [&] {
             for (const char* layout : {"Wanted", "Broken", "Wanted"}) {
                 open(layout);
             }
         },
         2, 1},
        {"the scene is replaced before it arrives",
         [&] {
             open("Wanted");
             scene().object().destroy();
         },
         0, 1},
    };
    for (const Case& tried : cases) {
        SCOPED_TRACE(tried.what);
        LogCapture expected;
        opened = unanswered = 0;
        tried.request();
        EXPECT_EQ(unanswered, 0) << "not within the call";
        arrive();
        EXPECT_EQ(opened, tried.opened);
        EXPECT_EQ(unanswered, tried.unanswered);

        open("Wanted");
        arrive();
        EXPECT_EQ(opened, tried.opened + 1);
    }
}

TEST_F(PopUpTest, LiesAboveAllThatOpenedBeforeIt) {
    EXPECT_EQ(scene().myDepth(), 15);
    open("Wanted");
    EXPECT_EQ(shown<WantedPopUp>().myDepth(), 20);
    EXPECT_EQ(shown<WantedPopUp>().object().find<Panel>()->depth(), 20);
    EXPECT_EQ(GameScene::TopDepth(), 120);
    EXPECT_EQ(GameScene::TopMostDepth(), 1020);
}

TEST_F(PopUpTest, HoweverItClosesItsCallerGetsExactlyOneAnswer) {
    struct Case {
        const char* what;
        std::function<void(MessagePopUp&)> act;
        std::vector<std::string> heard;
    };
    auto button = [&](MessagePopUp& popUp, const char* name) {
        click(*popUp.object().findChild(std::string("holder/") + name));
    };
    const Case cases[] = {
        {"its button", [&](auto& popUp) { button(popUp, "content/continue"); }, {"button"}},
        {"its button twice",
         [&](auto& popUp) {
             button(popUp, "content/continue");
             button(popUp, "content/continue");
         },
         {"button"}},
        {"the cross", [&](auto& popUp) { button(popUp, "background/close"); }, {"closed"}},
        {"a click beside it",
         [&](auto&) {
             click(Vec2{50, 50});
         },
         {"closed"}},
        {"the cross while it is still coming",
         [&](auto& popUp) { popUp.popUpBackground->signalOnClose.Invoke(); },
         {"closed"}},
        {"another scene", [&](auto&) { change("Ground"); }, {"closed"}},
    };
    for (const Case& tried : cases) {
        SCOPED_TRACE(tried.what);
        std::vector<std::string> heard;
        MessagePopUp::createPopUp(scene(), "InWorkPopUp",
                                  {.onClose = [&] { heard.push_back("closed"); },
                                   .onButtonClick = [&] { heard.push_back("button"); }});
        tried.act(shown<MessagePopUp>());
        arrive();
        EXPECT_EQ(heard, tried.heard);
        EXPECT_FALSE(find<MessagePopUp>()) << "it has gone";
    }
}

TEST_F(PopUpTest, TellsOfThePlayersWishAndThenOfItsEnd) {
    std::vector<std::string> heard;
    auto listen = [&](WantedPopUp& popUp) {
        popUp.signalOnClose.AddListener([&] { heard.push_back("close"); });
        popUp.signalOnHide.AddListener([&] { heard.push_back("hide"); });
    };
    PopUp::openPopUp<WantedPopUp>(scene(), "Wanted", listen);
    shown<WantedPopUp>().hideInitiated();
    EXPECT_THAT(heard, ElementsAre("close", "hide"));

    heard.clear();
    PopUp::openPopUp<WantedPopUp>(scene(), "Wanted", listen);
    shown<WantedPopUp>().hide();
    EXPECT_THAT(heard, ElementsAre("hide"));
}

TEST_F(PopUpTest, TellsOfItsEndAlsoOverAnotherWhoseDarkStays) {
    InWorkPopUp::create(scene());
    write("Wanted", R"({ "template": "PopUpGround", "WantedPopUp": {} })");
    open("Wanted");
    Ref<WantedPopUp> popUp = &shown<WantedPopUp>();
    int ends = 0;
    popUp->signalOnHide.AddListener([&] { ++ends; });
    popUp->hide();
    arrive();
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(popUp);
}

TEST_F(PopUpTest, GoesWithItsSceneAlsoWhileItStillCloses) {
    InWorkPopUp::create(scene());
    Ref<MessagePopUp> popUp = &shown<MessagePopUp>();
    Ref<GameScene> old = &scene();
    LoadingTaskExecutor::execute(
        GameScene::getOpenSceneLoadingTask<Ground>("Ground", [&](Ground&) { popUp->hide(); }));
    ASSERT_TRUE(waitFor(2, [&] { return !old; }));
    EXPECT_FALSE(popUp) << "its listeners may speak of the scene";
}

TEST_F(PopUpTest, OfTwoThatShowTheSameCounterOnlyTheUpperOneDoes) {
    write("Wanted", R"({ "UiRoot": {}, "Panel": {}, "WantedPopUp": {},
                         "children": [{ "name": "balance", "template": "CrystalsCounter" }] })");
    std::vector<const Widget*> counters;
    Ref<PopUp> top;
    for (int i = 0; i < 2; ++i) {
        PopUp::openPopUp<WantedPopUp>(scene(), "Wanted", [&](WantedPopUp& popUp) {
            top = &popUp;
            counters.push_back(popUp.object().findChild("balance")->find<Widget>());
        });
        arrive();
    }
    EXPECT_EQ(counters.at(0)->alpha(), 0);
    EXPECT_EQ(counters.at(1)->alpha(), 1);
    top->hide();
    arrive();
    EXPECT_EQ(counters.at(0)->alpha(), 1);
}

TEST_F(PopUpTest, ABlockedScreenAnswersOnlyWhereItIsAllowed) {
    open("Wanted");
    Object& screen = shown<WantedPopUp>().object();
    int clicks = 0;
    auto addButton = [&](Vec2 place) -> Object& {
        Object& object = add<SpriteWidget>(screen, place).object();
        object.add<BoxCollider>();
        object.add<Button>();
        object.add<GGButton>().signalOnClick.AddListener([&] { ++clicks; });
        return object;
    };
    const Object& left = addButton({-300, 0});
    const Object& right = addButton({300, 0});
    {
        BlockGUI block(screen);
        block.ignoreLayer(right);
        click(left);
        EXPECT_EQ(clicks, 0);
        click(right);
        EXPECT_EQ(clicks, 1);
    }
    click(left);
    EXPECT_EQ(clicks, 2);
}

TEST_F(PopUpTest, RemembersTheLaunchInWhichItAskedForStars) {
    EXPECT_EQ(RateGamePopUp::getLastShownLaunch(), 0);
    RateGamePopUp::markShown();
    EXPECT_EQ(RateGamePopUp::getLastShownLaunch(), 1) << "never 0, also for a new player";
    EXPECT_FALSE(RateGamePopUp::isRated());
    RateGamePopUp::markRated();
    EXPECT_TRUE(RateGamePopUp::isRated());
}

TEST_F(PopUpTest, TheBackKeyClosesTheOneOnTopUnlessItNeedsAnAnswer) {
    EXPECT_FALSE(scene().goBack());
    open("Wanted");
    Ref<WantedPopUp> below = &shown<WantedPopUp>();
    InWorkPopUp::create(scene());
    Ref<MessagePopUp> above = &shown<MessagePopUp>();
    EXPECT_TRUE(scene().goBack());
    arrive();
    EXPECT_FALSE(above);
    ASSERT_TRUE(below);
    below->hideOnBlackOverlayClick = false;
    EXPECT_TRUE(scene().goBack());
    arrive();
    EXPECT_TRUE(below);
}

TEST_F(PopUpTest, ItFliesInFromTheLeftAndOutToTheRight) {
    InWorkPopUp::create(scene());
    settle();
    Ref<MessagePopUp> popUp = Object::findAnywhere<MessagePopUp>();
    Ref<Object> frame = &popUp->object().findInChildren<PopUpHolder>(Search::All)->object();
    auto x = [&] { return frame->localPosition().x; };
    float width = scene().object().find<Panel>()->box().width();
    EXPECT_LT(x(), -width / 2);
    play(0.7f);
    EXPECT_NE(x(), 0);
    play(0.15f);
    EXPECT_EQ(x(), 0);
    popUp->hide();
    play(0.15f);
    EXPECT_GT(x(), width / 2);
    play(0.3f);
    EXPECT_FALSE(popUp);
}

TEST_F(PopUpTest, TheSceneStaysDarkUntilWhatFollowsHasCome) {
    auto brightest = [&](int frames) {
        float most = 0;
        for (int frame = 0; frame < frames; ++frame) {
            step();
            float light = 1;
            for (Object* root : Object::roots()) {
                for (BlackOverlay* veil : root->findAllInChildren<BlackOverlay>()) {
                    light *= 1 - veil->object().find<Widget>()->alpha();
                }
            }
            most = std::max(most, light);
        }
        return most;
    };
    MessagePopUp::createPopUp(scene(), "ResetProgressConfirmationPopUp", {.onYes = [this] {
                                  EachSecond::waitSeconds(0.05f,
                                                          [this] { InWorkPopUp::create(scene()); });
                              }});
    Ref<MessagePopUp> asking = &shown<MessagePopUp>();
    click(*asking->object().findChild("holder/content/yes"));
    EXPECT_LT(brightest(30), 0.55f) << "after an answer";
    arrive();
    EXPECT_FALSE(asking);

    shown<MessagePopUp>().hide();
    {
        LoadingOverlay::Cover waiting(&scene());
        play(1);
    }
    InWorkPopUp::create(scene());
    EXPECT_LT(brightest(30), 0.55f) << "after a wait";
    arrive();
    EXPECT_FALSE(scene().loading->object().isActive());
    shown<MessagePopUp>().hide();
    arrive();
    EXPECT_EQ(brightest(1), 1);
}

class Bell final : public Component, public TouchReceiver {
public:
    std::function<void()> ring;

private:
    void onClick() override { ring(); }
};

// Asks for a yes or no, and is touched while it still flies. Where its buttons will be is known by heart.
class FlyingPopUpTest : public PopUpTest {
public:
    FlyingPopUpTest() {
        Object& corner = add(scene().object(), {-900, -500}).object();
        corner.add<BoxCollider>();
        bell = &corner.add<Bell>();
        bell->ring = [this] { create(); };
        ask();
        arrive();
        for (const char* name : {"yes", "no", "close"}) {
            places[name] = pixelOf(button(name));
        }
        popUp->hide();
        arrive();
    }
    void ask() {
        heard = "";
        if (comesByItself) {
            create();
        } else {
            click(bell->object());
        }
        settle();
        popUp = Object::findAnywhere<MessagePopUp>();
    }
    void create() {
        auto hear = [this](const char* what) { return [this, what] { heard += what; }; };
        MessagePopUp::createPopUp(
            scene(), "ResetProgressConfirmationPopUp",
            {.onClose = hear("close"), .onYes = hear("yes"), .onNo = hear("no")});
    }
    const Object& button(const std::string& name) const {
        for (const GGButton* button : popUp->object().findAllInChildren<GGButton>()) {
            if (button->object().name() == name) {
                return button->object();
            }
        }
        throw std::logic_error(name);
    }
    // As long as a finger rests there, it flies on.
    void tap(Vec2 pixel) {
        press(pixel);
        play(0.08f);
        release(pixel);
    }
    // A new one each time, so many seconds after it has come.
    std::string answerTo(float seconds, const std::function<Vec2()>& pixel) {
        ask();
        play(seconds);
        Vec2 touched = pixel();
        if (touched.x > 0 && touched.x < screen().size.x) {
            tap(touched);
        } else {
            heard = "out of sight";
        }
        std::string answer = heard;
        if (popUp && !popUp->hideStarted()) {
            popUp->hide();
        }
        arrive();
        return answer;
    }

    Ref<Bell> bell;
    bool comesByItself = false;
    Ref<MessagePopUp> popUp;
    std::string heard;
    std::map<std::string, Vec2> places;
};

TEST_F(FlyingPopUpTest, AButtonAnswersWhereverItIsSeen) {
    for (float seconds = 0.1f; seconds < 0.9f; seconds += 0.05f) {
        for (const char* name : {"yes", "no", "close"}) {
            std::string answer = answerTo(seconds, [&] { return pixelOf(button(name)); });
            EXPECT_TRUE(answer == name || answer == "out of sight")
                << name << " after " << seconds << " s: " << answer;
        }
    }
}

TEST_F(FlyingPopUpTest, WhoeverPressesWhereAButtonWillBeNeverHitsAnother) {
    for (float seconds = 0; seconds < 0.9f; seconds += 0.05f) {
        for (const auto& [name, place] : places) {
            std::string answer = answerTo(seconds, [&] { return place; });
            bool hasBeenThere = seconds > 0.3f;
            EXPECT_TRUE(answer == name || (answer.empty() && !hasBeenThere))
                << name << " after " << seconds << " s: " << answer;
        }
    }
}

// Nobody can have meant it, but many a finger is still busy with what lay there before.
TEST_F(FlyingPopUpTest, WhatComesByItselfAnswersOnceItHasArrived) {
    comesByItself = true;
    for (float seconds = 0; seconds < 0.75f; seconds += 0.05f) {
        for (const auto& [name, place] : places) {
            EXPECT_EQ(answerTo(seconds, [&] { return place; }), "")
                << name << " after " << seconds << " s";
        }
    }
    EXPECT_EQ(answerTo(0.9f, [&] { return places["yes"]; }), "yes");
}

// Who is short of coins is led to the next pop-up by his answer. But what a flow shows after one that he has
// closed is none of his doing.
TEST_F(FlyingPopUpTest, AfterAnAnswerAnswersAtOnceWhatItWasMeantFor) {
    auto answerToTheNext = [this] {
        arrive();
        heard = "";
        click(places["yes"]);
        play(0.5f); // after which it is no double press
        tap(places["yes"]);
        std::string answer = heard;
        arrive();
        return answer;
    };
    AwaitableCallback<> answered;
    MessagePopUp::createPopUp(scene(), "ResetProgressConfirmationPopUp", {.onYes = answered});
    AwaitableCallbackExtensions::Callback(answered.Wait(), [this] { create(); });
    EXPECT_EQ(answerToTheNext(), "yes");

    Route first = [](GameScene& scene, CallbackVoid done) {
        MessagePopUp::createPopUp(scene, "ResetProgressConfirmationPopUp", {.onYes = done});
    };
    MiniRouteRunner::startRoutes(scene(), {first}, [this] { create(); });
    EXPECT_EQ(answerToTheNext(), "");
}

TEST_F(FlyingPopUpTest, WhatLeavesAnswersNoMore) {
    ask();
    arrive();
    press(places["yes"]);
    popUp->hide();
    play(0.05f);
    release(places["yes"]);
    EXPECT_EQ(heard, "");
}

TEST_F(PopUpTest, IsNotClosedByAPressOnWhatHangsOverItsEdge) {
    write("Wanted", R"({
        "template": "PopUpWithChick", "WantedPopUp": {},
        "inside": { "holder": { "children": [{ "name": "has", "position": [-330, 418], "template": "Counter" }] } }
    })");
    open("Wanted");
    for (const char* part : {"holder/background/chick", "holder/has"}) {
        ASSERT_TRUE(find<WantedPopUp>());
        click(pixelOf(*shown<WantedPopUp>().object().findChild(part)));
        EXPECT_TRUE(find<WantedPopUp>()) << part;
    }
}

TEST_F(PopUpTest, ADoubleClickOnWhatOpensItDoesNotCloseItAgain) {
    InWorkPopUp::create(scene());
    settle();
    play(0.1f);
    click(Vec2{20, 20});
    play(0.6f);
    press(Vec2{20, 20});
    play(0.2f);
    release(Vec2{20, 20});
    EXPECT_TRUE(find<MessagePopUp>()) << "the finger went down before it had arrived";
    click(Vec2{20, 20});
    EXPECT_FALSE(find<MessagePopUp>());
}

TEST_F(PopUpTest, FitsTheWindowWhateverBecomesOfIt) {
    InWorkPopUp::create(scene());
    auto& holder = *shown<MessagePopUp>().object().findInChildren<PopUpHolder>(Search::All);
    float fullSize = holder.object().localScale().x;
    Vec2 window = screen().size;
    auto width = [&] {
        step();
        return static_cast<float>(holder.object().find<Widget>()->width()) *
               holder.object().localScale().x;
    };
    screen().resize({window.x / 3, window.y});
    EXPECT_LT(width(), holder.object().findInParents<UiRoot>()->box().width());
    screen().resize(window);
    width();
    EXPECT_EQ(holder.object().localScale().x, fullSize);
}

TEST_F(PopUpTest, FitsAWindowThatIsTurnedWhileItComes) {
    InWorkPopUp::create(scene());
    ASSERT_TRUE(waitFor(2, [] { return Object::findAnywhere<PopUpHolder>(); }));
    step();
    screen().resize({screen().size.x / 3, screen().size.y});
    step();
    EXPECT_LT(Object::findAnywhere<PopUpHolder>()->object().localScale().x, 1);
}

TEST_F(PopUpTest, DoesNotComeBackWhenTheWindowIsTurnedWhileItLeaves) {
    write("Wanted", R"({
        "template": "PopUpSmall", "WantedPopUp": {},
        "inside": { "holder": { "UprightPlace": { "position": [0, 0] } } }
    })");
    open("Wanted");
    auto& popUp = shown<WantedPopUp>();
    const Object& holder = popUp.object().findInChildren<PopUpHolder>()->object();
    popUp.hide();
    play(0.1f);
    float way = holder.localPosition().x;
    screen().resize({screen().size.y, screen().size.x});
    step();
    EXPECT_GT(holder.localPosition().x, way);
}

} // namespace
