#pragma once

#include "engine/frame/task.h"
#include "engine/scenes/template.h"
#include "engine/sound/sound_clip.h"
#include "game/scenes/game_scene.h"

#include <memory>
#include <vector>

namespace engine {
class Animator;
class ScrollView;
} // namespace engine

namespace game {

class BackwardTimer;
class BonusLevelButton;

// The path of prizes, on which grandpa walks to the fair. Whenever it is shown it first tells what has
// happened since: he walks on, and a gift that is due opens.
class BonusCollectionScene final : public GameScene {
public:
    static void describe(ComponentClass& c);

    struct Params {
        bool openNextScene = false; // the next level is offered by itself
    };
    static void openScene(Params params); // behind the loading screen

private:
    void onStartBeforeVisible() override;
    void onStartFullyVisible() override;
    void onUpdate() override;
    void onBack() override { goHome(); }

    void showLevels();
    void showAt(int passed); // grandpa, behind so many levels, in the middle of the screen
    void scrollToGrandpa();
    Vec2 placeAt(int passed) const;
    Vec2 scrolledTo(Vec2 place) const;

    Task<> tellNews();
    Task<> walkOn();
    Task<> openGift();
    void onPlayClick();
    void openNextLevel();
    void onTimeUp();
    void tellOfTheEnd(); // and go home
    void goHome();

    void onPrizeClick(std::size_t index);
    void keepGiftInfoInWindow();
    void hideGiftInfo();
    void onCoinsClick();
    void onLivesClick();
    void onRulesClick();
    Task<> showRules();

    Params params_;
    bool isLeaving_ = false;
    bool isTelling_ = true;
    Vec2 fittedTo_;
    Ref<ScrollView> path_;
    std::vector<Ref<BonusLevelButton>> levelButtons_;
    std::vector<Ref<GGButton>> prizes_;
    Template giftInfo_;
    Ref<Object> shownGiftInfo_;
    Ref<UTweenable> grandpa_;
    Ref<Animator> grandpaFigure_;
    Ref<BackwardTimer> backwardTimer_;
    Ref<CandyButton> playButton_;
    Ref<UTweenManager> tween_;
    std::shared_ptr<const SoundClip> music_;
};

} // namespace game
