#include "game/level/bonus_collection_level_info_extra.h"
#include "game/level/level_pop_up.h"
#include "game/level/lose_level_pop_up.h"
#include "game/player/level_manager.h"
#include "game/scenes/scene_test.h"
#include "game/scenes/widgets/candy_button.h"
#include "match3/board/core/game_status.h"
#include "match3/features/match3_config.h"

#include <map>

namespace game {
namespace {

class BonusCollectionLevelTest : public SceneTest {
public:
    BonusCollectionLevelTest() { Match3Config::init(); }
    static std::shared_ptr<LevelDescriptor> level(int number) {
        return std::make_shared<BonusCollectionLevelInfoExtra>(
            number, LevelManager::Instance().getLevelById(39)); // a hard one on the map
    }
};

TEST_F(BonusCollectionLevelTest, ShowsItsPlaceInTheEvent) {
    for (auto [number, title] :
         std::map<int, std::string>{{8, "Level 8/8"}, {9, "Level 1/8"}, {-3, "Level 1/8"}}) {
        EXPECT_EQ(level(number)->getLevelPopUpTitle(), title);
    }
    EXPECT_FALSE(level(8)->isHard());
}

TEST_F(BonusCollectionLevelTest, ShowsTheRemainingLivesBeforeItIsGivenUp) {
    auto status = std::make_shared<GameStatus>();
    status->setLevelInfo(*level(3)->levelInfo());
    std::vector<LoseLevelPopUp::Choice> choices;
    LoseLevelPopUp::createPopUp(
        scene(), {.level = level(3), .game_status = status}, [&](const Ref<LoseLevelPopUp>& popUp) {
            popUp->ask([&](LoseLevelPopUp::Choice choice) { choices.push_back(choice); });
        });
    LoseLevelPopUp& popUp = shown<LoseLevelPopUp>();
    auto press = [&] {
        for (CandyButton* button : popUp.object().findAllInChildren<CandyButton>()) {
            if (button->object().name() == "giveUp") {
                click(button->object());
                break;
            }
        }
    };
    press();
    EXPECT_TRUE(choices.empty());
    press();
    EXPECT_EQ(choices, std::vector{LoseLevelPopUp::Choice::GiveUp});
}

} // namespace
} // namespace game
