#include "engine/scenes/template.h"
#include "engine/ui/label.h"
#include "engine/ui/ui_tree.h"
#include "framework/device/sound_manager.h"
#include "framework/texts/translation.h"
#include "game/hub/language_setting_pop_up.h"
#include "game/hub/right_panel.h"
#include "game/level/settings_panel.h"
#include "game/player/api.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/gg_button.h"

using namespace game;

namespace {

class SettingsTest : public SceneTest {
public:
    template <class T> T& add(const char* layout) {
        return Template::named(layout).create<T>(&scene().object());
    }
};

TEST_F(SettingsTest, ThePanelAtTheSideShowsWhatWasPressed) {
    Api::Instance().promoGames().getAllPromos().push_back(std::make_shared<PromoGame>());
    auto& panel = add<RightPanel>("RightPanel");
    int opened = 0;
    panel.signalOnOpened.AddListener([&] { ++opened; });
    const Object& slider = *panel.object().findChild("slider");
    auto press = [&](const char* button) {
        click(*slider.findChild(button));
        play(0.5f);
    };
    auto shows = [&](const char* content) {
        return slider.findChild(std::string("background/") + content)->isActiveInTree();
    };
    step();
    press("gear");
    EXPECT_TRUE(shows("settings"));
    press("promo");
    EXPECT_TRUE(shows("games"));
    EXPECT_FALSE(shows("settings"));
    EXPECT_EQ(opened, 1) << "it only changed what it shows";
    const Object* game = slider.findChild("background/games/grid/PromoTile");
    EXPECT_EQ(touchedObject(pixelOf(*game)), game) << "it lies behind the panel";
    press("promo");
    EXPECT_FALSE(shows("games"));
    press("gear");
    EXPECT_TRUE(panel.goBack());
    play(0.5f);
    EXPECT_FALSE(shows("settings"));
    EXPECT_FALSE(panel.goBack()) << "the next one is for the hub";
    press("gear");
    click(Vec2{100, 500});
    play(0.5f);
    EXPECT_FALSE(shows("settings")) << "a press beside it closes it";
    EXPECT_EQ(opened, 3);
    EXPECT_FALSE(touchedObject({100, 500})) << "what lies behind it can be pressed again";
}

TEST_F(SettingsTest, ThePanelAtTheSideStaysOpenInAWindowOfAnotherSize) {
    auto& panel = add<RightPanel>("RightPanel");
    const Object& gear = *panel.object().findChild("slider/gear");
    const Object& settings = *panel.object().findChild("slider/background/settings");
    step();
    click(gear);
    play(0.5f);
    float fromEdge = screen().size.x - pixelOf(settings).x;
    screen().resize({1440, 1080});
    play(0.5f);
    EXPECT_TRUE(settings.isActiveInTree());
    EXPECT_NEAR(screen().size.x - pixelOf(settings).x, fromEdge, 1);
    click(gear);
    play(0.5f);
    EXPECT_FALSE(settings.isActiveInTree());
    EXPECT_FALSE(touchedObject({100, 500})) << "nothing unseen lies over the hub";
}

TEST_F(SettingsTest, TheCogwheelStaysAtTheEdgeOfAWindowThatIsTurnedWhileThePanelCloses) {
    auto& panel = add<RightPanel>("RightPanel");
    const Object& gear = *panel.object().findChild("slider/gear");
    step();
    float fromEdge = screen().size.x - pixelOf(gear).x;
    click(gear);
    play(0.5f);
    click(gear);
    play(0.1f);
    screen().resize({1440, 1080});
    play(0.5f);
    EXPECT_NEAR(screen().size.x - pixelOf(gear).x, fromEdge, 1);
    EXPECT_FALSE(touchedObject({100, 500})) << "nothing unseen lies over the hub";
}

TEST_F(SettingsTest, WithoutOtherGamesThereIsNoWayToTheirList) {
    auto& panel = add<RightPanel>("RightPanel");
    step();
    EXPECT_FALSE(panel.object().findChild("slider/promo")->isActive());
}

TEST_F(SettingsTest, ABusyLevelKeepsItsBoxClosed) {
    auto& panel = add<SettingsPanel>("SettingsPanel");
    const auto& cog = *panel.object().findChild("cog")->find<GGButton>();
    step();
    panel.blockPanel();
    panel.blockPanel();
    panel.unBlockPanel();
    EXPECT_FALSE(cog.isEnabled());
    panel.unBlockPanel();
    panel.unBlockPanel();
    EXPECT_TRUE(cog.isEnabled());

    click(cog.object());
    play(1);
    EXPECT_TRUE(SoundManager::isMusicOn());
    click(*panel.object().findChild("box/music"));
    EXPECT_FALSE(SoundManager::isMusicOn());
    bool leaves = false;
    panel.signalLeaveLevelClick.AddListener([&] { leaves = true; });
    click(*panel.object().findChild("box/quit"));
    EXPECT_TRUE(leaves);
}

TEST_F(SettingsTest, TheBoxTakesTheCogsPlace) {
    auto& panel = add<SettingsPanel>("SettingsPanel");
    const Object& box = *panel.object().findChild("box");
    step();
    click(*panel.object().findChild("cog"));
    play(0.28f);
    EXPECT_EQ(box.localScale().x, 0);
    play(0.45f);
    EXPECT_EQ(box.localScale().x, 1);
    EXPECT_EQ(panel.object().findChild("cog")->localScale().x, 0);
}

TEST_F(SettingsTest, AMoveClosesTheBoxWhileItOpens) {
    auto& panel = add<SettingsPanel>("SettingsPanel");
    step();
    click(*panel.object().findChild("cog"));
    play(0.1f);
    panel.hideSettingsPanel();
    play(2);
    EXPECT_EQ(panel.object().findChild("box")->localScale().x, 0);
    EXPECT_EQ(panel.object().findChild("cog")->localScale().x, 1);
}

TEST_F(SettingsTest, ANewLanguageOpensTheHubAnew) {
    Translation::Instance().setSupportedLanguages({"en", "de"});
    Translation::Instance().init();
    PopUp::openPopUp<LanguageSettingPopUp>(scene(), "LanguageSettingPopUp");
    for (OneLanguageButton* button :
         shown<LanguageSettingPopUp>().object().findAllInChildren<OneLanguageButton>()) {
        if (button->object().findChild("language")->find<Label>()->text() == "Deutsch") {
            click(button->object());
            break;
        }
    }
    arrive();
    arrive();
    EXPECT_EQ(Translation::language(), "de");
    EXPECT_EQ(scene().object().name(), "ChooseLevelScene");
}

} // namespace
