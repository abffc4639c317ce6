#pragma once

#include "engine/frame/task.h"
#include "engine/objects/component.h"
#include "engine/sound/sound_clip.h"
#include "framework/signals/signals.h"
#include "game/fwd.h"

#include <memory>
#include <optional>

namespace game {

class BoosterPanel;
class CandyLabel;
class GirlEndLevel;
class ScoreAims;

// What stands beside the board: the level's number, the moves that are left, and the aims. When the
// level is won, it makes room for the score.
class ScorePanel final : public Component {
public:
    static void describe(ComponentClass& c);

    void init(std::shared_ptr<GameStatus> status, int displayedLevelId);

    // Raised by the level after everything that a move has set going.
    SignalVoid signalOnMoveEnd;

    Ref<ScoreAims> aims;
    Ref<BoosterPanel> boosterPanel;
    Ref<Label> labelScore;
    Ref<GirlEndLevel> girlEndLevel;
    Ref<GirlEndLevel> grandpaEndLevel;
    std::shared_ptr<const SoundClip> soundBossNoDamage;
    std::shared_ptr<const SoundClip> soundBossDamage;
    std::shared_ptr<const SoundClip> soundBossFullDamage;

    void addAdditionalMovesLabel(); // a booster has brought five more
    void hideBoosterPlusIcon();

    // Somebody fills a jar, and the score appears above it as coins.
    void showLevelEndCoins(int depth, GirlEndLevel& animation);

private:
    void updateMoves();
    void showMoves(int moves);
    Task<> welcomeMoves();
    void updateScore();
    void showScore();

    Ref<Label> labelLevelId_;
    Ref<Label> labelMoves_;
    Ref<CandyLabel> movesCaption_;
    Ref<SpriteWidget> arrivingMoves_;
    Ref<Widget> plus5_;
    Ref<SpriteWidget> coinsSprite_;
    Ref<Panel> backPanel_;
    Ref<SpriteWidget> boosterPlusIcon_;
    Ref<Widget> duringPlay_; // all that makes room
    std::shared_ptr<const SoundClip> basicScoreAdded_;
    std::shared_ptr<GameStatus> game_status_;
    std::optional<int> shownMoves_;
    bool areMovesArriving_ = false;
};

} // namespace game
