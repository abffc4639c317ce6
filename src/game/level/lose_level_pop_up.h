#pragma once

#include "engine/frame/task.h"
#include "game/scenes/pop_up.h"
#include "game/scenes/widgets/state_layout.h"

#include <memory>
#include <vector>

namespace game {

// A level is lost. Shows what is still missing, and offers to go on with more moves. It stays open
// until whoever opened it has seen to what the player chose.
class LoseLevelPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    enum class Choice { GiveUp, PlayOn, TakeGift, WatchVideo };
    struct Params {
        std::shared_ptr<const GameStatus> game_status;
        int price = 0;                  // of five more moves, in coins
        bool noAdditionalMoves = false; // the board is dead, so more moves would be no help
        bool isGift = false;            // the first time they cost nothing, and he is shown how
        bool watchVideo = false;        // for a few moves
    };
    // `opened` gets nothing if the player never sees it.
    static void createPopUp(GameScene& parent, const Params& params,
                            GenericCallback<Ref<LoseLevelPopUp>> opened);
    // Once for each choice: the buttons mean nothing until somebody asks, or asks again because what
    // was chosen has failed.
    void ask(GenericCallback<Choice> choice);

private:
    enum class Mode { Standart, Close, Tutorial, WatchVideo };
    enum class AimMode { AimsOne, AimsTwo, AimsThree };

    void onStart() override;
    void onPopUpFullyVisible() override;
    Task<> countDown();
    void init(const Params& params);
    void showOpenAims(const GameStatus& status);
    void choose(Choice choice);
    void giveUp();
    void buyCoins();

    StateLayoutOf<Mode> stateLayout_;
    StateLayoutOf<AimMode> aimsStateLayout_;
    std::vector<Ref<SpriteWidget>> aimIcons_;
    std::vector<Ref<Label>> aimAmounts_;
    Ref<CandyButton> buttonPlayOn_;
    Ref<CandyButton> buttonPlayOnFree_;
    Ref<CandyButton> buttonWatchVideo_;
    bool isGift_ = false;
    GenericCallback<Choice> choice_; // empty while a choice is seen to
};

} // namespace game
