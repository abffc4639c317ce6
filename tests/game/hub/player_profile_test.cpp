#include "engine/drawing/image_file.h"
#include "engine/drawing/sprite.h"
#include "engine/scenes/template.h"
#include "engine/services/files.h"
#include "engine/services/platform.h"
#include "engine/services/web.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "engine/ui/text_input.h"
#include "framework/storage/key_value.h"
#include "game/hub/player_avatar_pop_up.h"
#include "game/hub/player_profile_pop_up.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/web_sprite.h"

#include <gmock/gmock.h>

#include <filesystem>

namespace game {
namespace {

using testing::HasSubstr;

class PlayerProfileTest : public SceneTest {
public:
    PlayerProfileTest() {
        KeyValue::setPrefix("tillowmere");
        Template::named("GlobalIconStorage").create();
        PopUp::openPopUp<PlayerProfilePopUp>(scene(), "PlayerProfilePopUp");
        arrive();
    }
    std::string texts() {
        std::string all;
        for (Label* label : shown<PlayerProfilePopUp>().object().findAllInChildren<Label>()) {
            all += label->text() + "\n";
        }
        return all;
    }
    template <class T> void press(const std::string& name) {
        for (GGButton* button : shown<T>().object().template findAllInChildren<GGButton>()) {
            if (button->object().name() == name) {
                click(button->object());
                break;
            }
        }
        arrive();
    }
};

TEST_F(PlayerProfileTest, ShowsANewNameAsSoonAsItIsGiven) {
    EXPECT_THAT(texts(), HasSubstr("\nFriend\n")) << "who has none yet";
    press<PlayerProfilePopUp>("farm");
    shown<ChangePlayerNamePopUp>().object().findInChildren<TextInput>()->setValue("Windy Hill");
    press<ChangePlayerNamePopUp>("save");
    EXPECT_EQ(Api::Instance().currentPlayer().farmName, "Windy Hill");
    EXPECT_THAT(texts(), HasSubstr("Windy Hill"));
}

TEST_F(PlayerProfileTest, TheChosenPictureIsKept) {
    press<PlayerProfilePopUp>("avatar");
    EXPECT_FALSE(find<PlayerProfilePopUp>());
    press<PlayerAvatarPopUp>("avatar3");
    EXPECT_FALSE(find<PlayerAvatarPopUp>());
    EXPECT_EQ(Api::Instance().currentPlayer().avatar, 3);
}

TEST_F(PlayerProfileTest, APhotoStaysWhateverElseChanges) {
    auto web = std::make_shared<ScriptedWeb>();
    web->answer = [](const WebRequest&) {
        std::string path = testing::TempDir() + "player_profile_test.png";
        writePng(Image(3, 1), path);
        std::string file = DiskFiles().read(path).value();
        std::filesystem::remove(path);
        return WebAnswer{.body = file};
    };
    platform().web = web;
    auto widthOfPicture = [this] {
        arrive();
        auto* picture = shown<PlayerProfilePopUp>().object().findInChildren<WebSprite>();
        return picture->object().find<SpriteWidget>()->sprite()->width();
    };
    Player& player = Api::Instance().playerBypassingActions();
    player.avatar = 0;
    player.photo = "https://network.test/me";
    Api::Instance().notifyPlayerUpdated();
    EXPECT_EQ(widthOfPicture(), 3);
    player.coins += 10;
    Api::Instance().notifyPlayerUpdated();
    EXPECT_EQ(widthOfPicture(), 3);
    player.avatar = 2;
    Api::Instance().notifyPlayerUpdated();
    EXPECT_NE(widthOfPicture(), 3);
}

} // namespace
} // namespace game
