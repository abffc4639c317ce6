#include "game/level/bonus_collection_level_info_extra.h"

#include "framework/storage/key_value.h"
#include "framework/time/time_utils.h"
#include "game/level/level_pop_up.h"
#include "game/level/lose_level_pop_up.h"
#include "game/lives/life_manager.h"
#include "game/player/api.h"
#include "game/player/level_manager.h"
#include "game/player/player.h"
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
    void lose(LoseLevelPopUp::Params params) {
        auto status = std::make_shared<GameStatus>();
        status->setLevelInfo(*level(3)->levelInfo());
        params.level = level(3);
        params.game_status = status;
        LoseLevelPopUp::createPopUp(scene(), params, [this](const Ref<LoseLevelPopUp>& popUp) {
            popUp->ask([this](LoseLevelPopUp::Choice choice) { choices.push_back(choice); });
        });
    }
    void giveUp() {
        for (CandyButton* button :
             shown<LoseLevelPopUp>().object().findAllInChildren<CandyButton>()) {
            if (button->object().name() == "giveUp") {
                click(button->object());
                break;
            }
        }
    }

    std::vector<LoseLevelPopUp::Choice> choices;
};

TEST_F(BonusCollectionLevelTest, ShowsItsPlaceInTheEvent) {
    for (auto [number, title] :
         std::map<int, std::string>{{8, "Level 8/8"}, {9, "Level 1/8"}, {-3, "Level 1/8"}}) {
        EXPECT_EQ(level(number)->getLevelPopUpTitle(), title);
    }
    EXPECT_FALSE(level(8)->isHard());
}

TEST_F(BonusCollectionLevelTest, UnlimitedLivesDoNotCountThere) {
    KeyValue::setPrefix("tillowmere");
    Player& player = Api::Instance().playerBypassingActions();
    player.unlimitedLifesStartTime = TimeUtilsMS::Now();
    player.unlimitedLifesDuration = TimeUtilsMS::hours(1);
    LifeManager::Instance().init();
    ASSERT_TRUE(LifeManager::Instance().isUnlimitedLives());
    LevelPopUp::createPopUp(scene(), LevelPopUp::Params{.level = level(1)});
    const Object& buttons = *shown<LevelPopUp>().object().findChild("holder/content/buttons");
    EXPECT_FALSE(buttons.findChild("unlimitedLives")->isActive());
    EXPECT_TRUE(buttons.findChild("pathLives")->isActive());
}

TEST_F(BonusCollectionLevelTest, ShowsTheRemainingLivesBeforeItIsGivenUp) {
    lose({});
    giveUp();
    EXPECT_TRUE(choices.empty());
    giveUp();
    EXPECT_EQ(choices, std::vector{LoseLevelPopUp::Choice::GiveUp});
}

TEST_F(BonusCollectionLevelTest, SellsNoMovesForADeadBoard) {
    lose({.noAdditionalMoves = true});
    giveUp();
    EXPECT_EQ(choices, std::vector{LoseLevelPopUp::Choice::GiveUp});
}

} // namespace
} // namespace game
