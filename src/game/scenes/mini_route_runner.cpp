#include "game/scenes/mini_route_runner.h"

#include "engine/ui/touch.h"
#include "framework/time/each_second.h"
#include "game/scenes/game_scene.h"

#include <functional>
#include <memory>
#include <utility>

namespace game {

namespace {

class Run : public std::enable_shared_from_this<Run> {
public:
    using Step = std::function<void(GameScene&, CallbackVoid)>;

    Run(GameScene& scene, std::vector<Step> steps, CallbackVoid callback)
        : scene_(&scene), steps_(std::move(steps)), callback_(std::move(callback)) {}

    void next() {
        if (!scene_) {
            return;
        }
        // What he has pressed in a pop-up opens in the frame after that has gone, and what follows here isn't
        // what he has pressed for.
        bool wasBusy = std::exchange(isBusy_, scene_->isBusy() || !uiTouches().isEnabled() ||
                                                  uiTouches().clicked());
        if (isBusy_ || wasBusy) {
            EachSecond::onNextFrame([self = shared_from_this()] { self->next(); });
            return;
        }
        if (next_ == steps_.size()) {
            if (callback_) {
                callback_();
            }
            return;
        }
        std::size_t step = next_++;
        steps_[step](*scene_, [self = shared_from_this(), step] {
            // The step's second call, or one that comes when others run already.
            if (self->done_ == step) {
                ++self->done_;
                self->next();
            }
        });
    }

private:
    Ref<GameScene> scene_;
    std::vector<Step> steps_;
    CallbackVoid callback_;
    std::size_t next_ = 0;
    std::size_t done_ = 0;
    bool isBusy_ = false;
};

} // namespace

void MiniRouteRunner::startMiniRoute(GameScene& scene, MiniRouteParams args,
                                     std::vector<MiniRoute> list, CallbackVoid callback) {
    auto shared = std::make_shared<MiniRouteParams>(args);
    std::vector<Run::Step> steps;
    for (MiniRoute& route : list) {
        steps.push_back([route = std::move(route), shared](GameScene& on, CallbackVoid done) {
            route(on, *shared, std::move(done));
        });
    }
    std::make_shared<Run>(scene, std::move(steps), std::move(callback))->next();
}

void MiniRouteRunner::startRoutes(GameScene& scene, std::vector<Route> list,
                                  CallbackVoid callback) {
    std::vector<Run::Step> steps(std::make_move_iterator(list.begin()),
                                 std::make_move_iterator(list.end()));
    std::make_shared<Run>(scene, std::move(steps), std::move(callback))->next();
}

} // namespace game
