#pragma once

#include "engine/drawing/sprite.h"
#include "engine/scenes/template.h"
#include "engine/sound/sound_clip.h"
#include "framework/tweens/tween_manager.h"
#include "game/board_view/aim_panel_protocol.h"
#include "game/board_view/animation_extension.h"
#include "game/board_view/board_hints.h"
#include "game/board_view/piece_sprites.h"
#include "game/board_view/score_color.h"
#include "game/board_view/state_router.h"
#include "game/board_view/table_renderer.h"
#include "match3/board/host/animation_interface.h"

#include <functional>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace engine {
class Panel;
}

namespace game {

class TasksQueue;

// The board on screen.
//
// The rules compute a move in one call and hand over its records, each with a start time. The queue
// plays them, the router hands each to the extensions that show its kind, and these move sprites.
// The view itself knows no piece and no feature: it keeps the sprites, says where things are, and
// passes questions on to the extensions.
//
// Positions are those of the zones, whose origin is the lower left corner of the board as it is
// drawn. Where pieces fall another way than down, cells are turned.
class BasicAnimation final : public AnimationInterface {
public:
    static void describe(ComponentClass& c);

    static constexpr int MAX_CELLS = 9; // of a side, for which the board area has room

    // What lies over what within a zone.
    struct ZOrder {
        static constexpr int BottomLayer = 200;
        static constexpr int FruitLayerBelow = 250;
        static constexpr int FruitLayer = 300;
        static constexpr int TopLayer = 400;
        static constexpr int FlyLayer = 500;
        static constexpr int BelowEffectsLayer = 540;
        static constexpr int EffectsLayer = 550;
        static constexpr int ScoreLayer = 600;
        static constexpr int TextLayer = 650;
    };

    // From the layout.
    Ref<UTweenManager> tween;
    Ref<UTweenable> table; // holds all that follows
    Ref<Widget> underZone;
    Ref<Widget> fruitZone;
    Ref<Widget> scoreZone;
    Ref<Widget> tableWrap; // the area that the board may take
    Ref<TableRenderer> tableRenderer;
    Template prefabTableSprite;
    Ref<Panel> fruitPanel;
    Ref<Panel> scorePanel; // the part of the screen in which coins fly
    Ref<Widget> movesLabel;
    Ref<Widget> beamsPos;
    Ref<Widget> scorePos;
    Ref<AimPanelProtocol> aimPanel;
    ScoreColor ColorDefault;
    std::shared_ptr<const Sprite> ClickPoint;
    std::shared_ptr<const Sprite> TutorialSwipe;
    std::shared_ptr<const SoundClip> soundSwipeHint;
    std::shared_ptr<const SoundClip> soundTableHide;
    std::shared_ptr<const SoundClip> soundBoosterBomb;
    std::shared_ptr<const SoundClip> soundBoosterStripe;

    // The level's.
    Algorithm* algorithm = nullptr; // the game, for whoever has only the board
    std::string debug_info_levelId; // for the log
    std::shared_ptr<GameStatus> game_status;
    std::function<bool()> isPlayerBusy; // with something else than his next move: hints wait
    Table* table_info = nullptr;
    LevelInfo* level_info = nullptr;

    bool animation_running = false;
    Size content_size; // the board area's, and once the board is there its own
    int cell_size = 0;
    int fruit_width = 0;
    static constexpr float fruits_scale = 0.95f; // of a piece in its cell

    void setContentSize(Size size) override { content_size = size; }
    void registerExtensions(const Effects& effects) override;
    void setTable(Table& table, LevelInfo& level) override;
    void setAnimationEndCallback(CallbackVoid callback) override;
    void setGameStatus(std::shared_ptr<GameStatus> status) override;
    void init() override;
    void addStateChange(const Shared<StateChange>& change) override;
    void startAnimation() override;
    void setHintInfo(const GameMove* info) override { hints.setHintInfo(info); }
    void showHint() override { showHint(false); }
    // For tutorials it comes at once, more often, and without a sound.
    void showHint(bool express) { hints.showHint(express); }
    void removeHintArrow() { hints.removeHintArrow(); }
    void showTableDirectionAnimation() override { hints.showTableDirectionAnimation(); }
    void showDirectionAnimation() { hints.showDirectionAnimation(); }
    Point getTouchPoint(Vec2 position) override;
    void setClickPoint(PointPtr point) override;
    // A piece under a finger is a little larger than the others.
    void liftPiece(Point p, bool isLifted);

    // The rest of what is being played is shown as fast as can be.
    void hurry();

    // Stops what moves the board as a whole, and calls back at once.
    void fadeInAndDestroyBasicAnimation(const CallbackVoid& callback);

    PieceSprites pieces;
    TableSprite* getTableSpriteByPoint(Point p) const; // of the piece that the board has there
    TableSprite* getTableSpriteSeenAt(Point p) const;  // of the one that has come there by now

    // New sprites. Nothing comes of nothing.
    TableSprite* createSpriteOptimised(std::shared_ptr<const FeatureSprite> shown, DrawZone zone,
                                       int zindex);
    TableSprite* createForTable(std::shared_ptr<const FeatureSprite> shown, int zindex,
                                DrawZone zone); // as large as a cell
    TableSprite* createFruitTexture(std::shared_ptr<const FeatureSprite> shown, Point p,
                                    const Shared<Fruit>& fruit, int zindex, DrawZone zone);
    TableSprite* createFruit(const Shared<Fruit>& fruit, Point p, DrawZone zone);

    // How a clip is played at a place: so many times, and then its sprite is gone.
    struct ClipShow {
        int depth = ZOrder::EffectsLayer;
        float cells = 1; // its size
        float rotation = 0;
        Vec2 stretch{1, 1};
        float speed = 1;
        int times = 1;
        Colour colour;
    };
    // A clip that can't be played ends at once. Effects over the pieces may reach out of the board.
    TableSprite& playClip(const SkeletalClip& clip, Vec2 position) {
        return playClip(clip, position, ClipShow());
    }
    TableSprite& playClip(const SkeletalClip& clip, Vec2 position, const ClipShow& how,
                          CallbackVoid ended = {});

    // A picture that grows under the pieces and fades away.
    struct Flash {
        float cells = 1; // at its end
        float seconds = 0.3f;
        Colour colour;
        DrawZone zone = DrawZone::FruitZone;
    };
    void showFlash(std::shared_ptr<const Sprite> picture, Vec2 position, const Flash& how);

    void placeTextureOnTable(TableSprite& sprite, Vec2 p) {
        placeTextureOnTable(sprite, cell_size, p);
    }
    void placeTextureOnTable(TableSprite& sprite, int width, Vec2 p);
    FruitCell& getFruitCell(Point p) { return fruit_cells[p]; }
    // Gives a piece the size that it has in that cell.
    void fitIntoCell(TableSprite& fruit, Point p);

    // How ordinary pieces come and go.
    void fadeIn(TableSprite& sprite);
    void fadeOut(TableSprite& sprite);

    // What is strong shakes the board, and light is seen better on darker ground.
    void shake(float units);
    void darkenGround(float seconds);

    // Where things are.
    Vec2 pointToPoint(Vec2 cell) const; // the middle of a cell
    Vec2 getTableCentre() const;
    Vec3 tablePointToRealWorldSpace(Vec2 cell) const;
    Vec2 worldToZone(Vec3 position) const;
    Widget& getZone(DrawZone zone) const;

    const ScoreColor& getFruitColor(const Fruit* fruit) const;
    std::shared_ptr<const SoundClip> getCreateFruitSound(const Fruit* fruit) const;
    std::shared_ptr<const SoundClip> getDetonateFruitSound(const Fruit* fruit) const;
    const Debris* getDetonateFruitAnimation(const Fruit* fruit) const;

    // Prepares the clips that levels show, as a step of loading.
    static LoadingTaskPtr loadAnimations();

    // What is shown wrongly, one line for each fault. When a move has just ended, pieces may still
    // bounce, and what has gone may fade; half a second later everything is at rest.
    std::vector<std::string> findFaults(bool isAtRest) const;

private:
    void onUpdate() override;
    void onDisable() override;
    void setPace(int pace);
    void lightenGround();
    void changeGround(const UTweenActionPtr& change);
    void layOut();
    void createFruitCell(const Cell& cell, Point p);
    void mendPieces();
    template <class Answer>
    Answer firstAnswer(const Fruit* fruit,
                       Answer (AnimationExtension::*ask)(const Fruit&) const) const;

    BoardHints hints{*this};
    std::shared_ptr<TasksQueue> task_queue;
    StateRouter stateRouter;
    Effects effects_; // that the game needs
    std::vector<std::shared_ptr<AnimationExtension>> extensions;
    std::unordered_map<Point, FruitCell> fruit_cells;
    Ref<TableSprite> click_point;
    float secondsOfMove_ = 0; // that the player has waited
    double secondsShown_ = 0; // which pass faster in a long move, as its effects do
    double darkUntil_ = 0;    // the ground, if it is; in seconds shown
};

} // namespace game
