#pragma once

#include "engine/frame/task.h"
#include "game/sales/discount_manager.h"
#include "game/scenes/pop_up.h"
#include "game/scenes/widgets/state_layout.h"

#include <memory>
#include <optional>
#include <vector>

namespace game {

class LevelDescriptor;

// A level is lost. Shows what is still missing, and offers to go on with more moves. It stays open
// until whoever opened it has seen to what the player chose.
class LoseLevelPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    enum class Choice { GiveUp, PlayOn, TakeGift, WatchVideo };
    struct Params {
        std::shared_ptr<const LevelDescriptor> level;
        std::shared_ptr<const GameStatus> game_status;
        int price = 0; // of five more moves, in coins
        std::optional<Discount> discount;
        std::optional<FruitsOffer> fruitsOffer; // comes with them
        bool noAdditionalMoves = false;         // the board is dead, so more moves would be no help
        bool isGift = false;     // the first time they cost nothing, and he is shown how
        bool watchVideo = false; // for a few moves
    };
    // `opened` gets nothing if the player never sees it.
    static void createPopUp(GameScene& parent, const Params& params,
                            GenericCallback<Ref<LoseLevelPopUp>> opened);
    // Once for each choice: the buttons mean nothing until somebody asks, or asks again because what
    // was chosen has failed.
    void ask(GenericCallback<Choice> choice);

    // For the levels of the bonus event, which have lives of their own.
    void showBonusCollection();
    void showBonusCollectionRemainingLives();

private:
    enum class Mode {
        Standart,
        UnlimitedLives,
        CoinsDiscount,
        Close,
        Tutorial,
        BonusCollection,
        BonusCollectionRemainingLives,
        WatchVideo,
    };
    enum class AimMode { AimsOne, AimsTwo, AimsThree };
    enum class SpecFruitsForAdditionaMoves {
        AdditionalFruitZero,
        AdditionalFruitOne,
        AdditionalFruitTwo,
    };
    enum class LivesBonusCollectionMode { Active, Deactive };

    void onStart() override;
    void onPopUpFullyVisible() override;
    void onClickBeside() override;
    Task<> countDown();
    void init(const Params& params);
    static Mode modeFor(const Params& params);
    void showOfferedPieces(const std::optional<FruitsOffer>& offer);
    void showOpenAims(const GameStatus& status);
    void choose(Choice choice);
    void giveUp();
    void buyCoins();

    StateLayoutOf<Mode> stateLayout_;
    StateLayoutOf<AimMode> aimsStateLayout_;
    StateLayoutOf<SpecFruitsForAdditionaMoves> specFruitsForAddMovesLayout_;
    std::vector<StateLayoutOf<LivesBonusCollectionMode>> plates_; // a life each
    std::vector<Ref<SpriteWidget>> bonusSpecialFruits_;
    std::shared_ptr<const Sprite> offerIconSuperFruit_;
    std::shared_ptr<const Sprite> offerIconBomb_;
    std::shared_ptr<const Sprite> offerIconLine_;
    Ref<Object> specialOffer_;
    Ref<Label> uLivesLabel_;
    std::vector<Ref<SpriteWidget>> aimIcons_;
    std::vector<Ref<Label>> aimAmounts_;
    Ref<Object> secondsLeft_;
    Ref<Label> secondsLabel_;
    Ref<GGButton> closePopUpButton_;
    Ref<CandyButton> buttonPlayOn_;
    Ref<CandyButton> buttonPlayOnFree_;
    Ref<CandyButton> buttonWatchVideo_;
    std::shared_ptr<const LevelDescriptor> level_;
    int closePresses_ = 0;
    bool isGift_ = false;
    bool asksTwice_ = false;         // before it lets him give up
    GenericCallback<Choice> choice_; // empty while a choice is seen to
};

} // namespace game
