#include "game/scenes/scene_layer.h"

#include "engine/ui/panel.h"
#include "game/scenes/game_scene.h"

#include <utility>

namespace game {

void ISceneLayer::takeNextDepth() {
    myDepth_ = GameScene::NextDepth();
    movePanelsTo(myDepth_);
}

void ISceneLayer::movePanelsTo(int depth) {
    int distance = depth - std::exchange(panelDepth_, depth);
    for (Panel* panel : object().findAllInChildren<Panel>(Search::All)) {
        panel->setDepth(panel->depth() + distance);
    }
}

PendingLayer::Ticket PendingLayer::reserve(Request request) {
    if (expected_) {
        return nullptr;
    }
    expected_ = std::make_shared<const Request>(std::move(request));
    return expected_;
}

bool PendingLayer::arrive(const ISceneLayer& layer) {
    if (!expected_ || (expected_->type && expected_->type != &layer.componentClass())) {
        return false;
    }
    expected_ = nullptr;
    return true;
}

bool PendingLayer::giveUp(const Ticket& ticket) {
    if (expected_ != ticket) {
        return false;
    }
    expected_ = nullptr;
    return true;
}

} // namespace game
