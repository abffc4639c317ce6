#pragma once

#include "../allocations.h"
#include "engine/drawing/camera.h"
#include "engine/drawing/draw_list.h"
#include "engine/drawing/screen.h"
#include "engine/drawing/sprite_library.h"
#include "engine/engine_loop.h"
#include "engine/frame/clock.h"
#include "engine/frame/thread_pool.h"
#include "engine/scenes/template.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/picture.h"
#include "engine/ui/widget.h"
#include "engine/values/log.h"
#include "engine/values/random.h"
#include "game/board_view/basic_animation.h"
#include "game/components.h"
#include "game/devtools/solver/find_level.h"
#include "match3/board/core/shuffle_match3_core.h"
#include "match3/features/match3_config.h"

#include <algorithm>
#include <ctime>
#include <functional>

namespace game {

// Milliseconds that this thread has worked; others on the machine don't count.
inline double workDone() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

// A level that plays itself with its pictures, on a screen that shows 60 of them a second. When it
// ends it begins anew.
class PlayedLevel {
public:
    explicit PlayedLevel(int number, Vec2 size = {1920, 1080}) : number_(number) {
        Match3Config::init();
        registerAllComponents();
        screen().resize(size);
        prepareSpritesAhead();
        seedGlobalRandom(1);
        open();
    }
    ~PlayedLevel() { resetProcess(); }

    void move() {
        if (game_->gameRunner.isGameEnd() || game_->findMoves.moves.empty()) {
            if (game_->gameRunner.isWin()) {
                act([this] { game_->gameRunner.addBonusScore(); });
            }
            root_->destroy();
            open();
        }
        act([this] {
            GameMove move = game_->findMoves.moves.front();
            game_->swipe.swipe(move.swipe, move.to);
        });
    }
    int allocationsOfIdleFrame() {
        for (int i = 0; i < 60; ++i) {
            frame();
        }
        int before = allocationCount();
        frame();
        return allocationCount() - before;
    }

    std::function<void(const DrawList&)> shown = [](auto&&) {}; // called with each frame
    double worstFrame = 0;
    std::size_t drawCalls = 0;
    std::size_t vertices = 0;
    int frames = 0;

private:
    void open() {
        root_ = &Object::create("screen");
        root_->add<UiRoot>();
        root_->add<Panel>();
        Object::create("camera", root_.get()).add<Camera>().orthographicSize = 540;
        Object& corner = Object::create("score", root_.get());
        corner.setLocalPosition({700, 400, 0});
        Label& goal = Template::named("TextBig").create<Label>(&corner);
        goal.setText("20");
        view_ = &Template::named("Board").create<BasicAnimation>(root_.get());
        view_->scorePos = view_->beamsPos = view_->movesLabel = &goal;
        game_ = ShuffleMatch3Core::createGame(*findShippedLevel(number_));
        view_->setContentSize({view_->tableWrap->width(), view_->tableWrap->height()});
        game_->gameRunner.setAnimation(view_.get());
        game_->startGame();
        game_->gameRunner.startGame();
        while (view_->animation_running) {
            frame();
        }
    }
    // The rules answer in the frame in which the player acts.
    template <class Action> void act(Action action) {
        double start = workDone();
        action();
        do {
            frame();
            worstFrame = std::max(worstFrame, workDone() - start);
            drawCalls = std::max(drawCalls, picture_.calls().size());
            vertices = std::max(vertices, picture_.vertices().size());
            ++frames;
            waitForPictures();
            start = workDone();
        } while (view_->animation_running);
    }
    void frame() {
        clock_.pass(1.0f / 60);
        runFrame(1.0f / 60);
        drawPicture(picture_);
        shown(picture_);
    }
    void waitForPictures() {
        while (isPoolBusy()) {
            waitForPool();
            deliverFromOtherThreads();
            drawPicture(picture_);
        }
    }

    LogCapture quiet_;
    ScriptedClock clock_;
    ClockScope scope_{clock_};
    int number_;
    std::shared_ptr<ShuffleMatch3Core> game_;
    Ref<Object> root_;
    Ref<BasicAnimation> view_;
    DrawList picture_;
};

} // namespace game
