#include "programs/play/show_level.h"

#include "engine/drawing/camera.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite_widget.h"
#include "engine/values/enum_names.h"
#include "engine/values/random.h"
#include "game/assets/resource_holder.h"
#include "game/board_view/basic_animation.h"
#include "game/board_view/mouse_input.h"
#include "game/components.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/match3_config.h"
#include "programs/play/find_level.h"

#include <fmt/format.h>

#include <cstdio>
#include <stdexcept>

using namespace game;

namespace {

// The level, its background and its numbers.
class ShownLevel {
public:
    ShownLevel(const ILevelInfoExtra& level, std::string action)
        : game(ShuffleMatch3Core::createGame(level)), action_(std::move(action)) {
        Object& ground = Object::create("ground");
        ground.add<UiRoot>();
        ground.add<Panel>();
        Object::create("camera", &ground).add<Camera>().orthographicSize = 540;
        auto& scenery = Object::create("scenery", &ground).add<SpriteWidget>();
        scenery.setSprite(groundOf(level));
        scenery.setSize(2400, 1080);

        view = &Template::named("Board").create<BasicAnimation>(&ground);
        view->scorePos = &addNumber(ground, {760, 440}, score_);
        view->beamsPos = &addNumber(ground, {-760, 440}, moves_);
        view->movesLabel = view->beamsPos;
        game->game_status->signalScoreChanged.AddListener([this] { showNumbers(); });
        game->game_status->signalMovesChanged.AddListener([this] { showNumbers(); });

        game->signalWin.AddListener([this] { game->gameRunner.addBonusScore(); });

        view->setContentSize({view->tableWrap->width(), view->tableWrap->height()});
        game->gameRunner.setAnimation(view.get());
        auto* input = view->object().findInChildren<MouseInput>();
        game->algorithm->setUserInput(input);
        game->startGame();
        showNumbers();
        view->signalAnimationFinished.AddOnce([this, input] {
            input->startTrackingTouch();
            // Not before the game has decided how it goes on.
            view->tween->delayTime(0, [this] { act(); });
        });
        game->gameRunner.startGame();
    }
    bool isActing() const { return isActing_ && view->animation_running; }

private:
    static std::shared_ptr<const Sprite> groundOf(const ILevelInfoExtra& level) {
        std::string file = level.levelInfo()->background.value_or("");
        auto picture = std::make_shared<ResourceHolder>();
        picture->addFile(file);
        picture->loadSync();
        return picture->getTexture(file);
    }
    Label& addNumber(Object& ground, Vec2 place, Ref<Label>& label) {
        Object& object = Object::create("number", &ground);
        object.setLocalPosition({place, 0});
        label = &object.add<Label>();
        label->setSize(320, 120);
        label->setFontSize(80);
        label->setOutline(6);
        return *label;
    }
    void showNumbers() {
        score_->setText(std::to_string(game->game_status->score()));
        moves_->setText(std::to_string(game->game_status->moves()));
    }
    void act() {
        if (action_.empty()) {
            return;
        }
        isActing_ = true;
        Point a;
        Point b;
        char booster[16] = "";
        if (std::sscanf(action_.c_str(), "%d,%d %d,%d", &a.x, &a.y, &b.x, &b.y) == 4) {
            game->swipe.swipe(a, b);
        } else if (std::sscanf(action_.c_str(), "%15[A-Za-z] %d,%d", booster, &a.x, &a.y) == 3) {
            game->boosters.useBooster(enumValue<Booster>(booster).value());
            game->input.click(a);
        } else if (!game->findMoves.moves.empty()) {
            GameMove best = game->findMoves.moves.front();
            game->swipe.swipe(best.swipe, best.to);
        }
    }

    std::shared_ptr<ShuffleMatch3Core> game;
    Ref<BasicAnimation> view;
    std::string action_;
    bool isActing_ = false;
    Ref<Label> score_;
    Ref<Label> moves_;
};

} // namespace

int showLevel(ShowOptions options) {
    std::unique_ptr<ShownLevel> shown;
    options.window.title = options.level;
    options.window.isFilming = [&] { return shown->isActing(); };
    return runInWindow(options.window, [&] {
        Match3Config::init();
        registerAllComponents();
        auto level = findLevel(options.level);
        seedGlobalRandom(static_cast<std::uint64_t>(options.seed));
        shown = std::make_unique<ShownLevel>(*level, options.action);
    });
}
