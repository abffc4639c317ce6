#include "game/social/counter_requests.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

void CounterRequests::describe(ComponentClass& c) {
    c.required("counterParent", &CounterRequests::counterParent_);
    c.required("counterLabel", &CounterRequests::counterLabel_);
}

void CounterRequests::onEnable() {
    Api::Instance().signalPlayerUpdated.AddListener(bind(this, &CounterRequests::showCount));
    showCount(Api::Instance().currentPlayer());
}

void CounterRequests::onDisable() {
    Api::Instance().signalPlayerUpdated.RemoveListener(bind(this, &CounterRequests::showCount));
}

void CounterRequests::showCount(const Player& player) {
    counterParent_->setActive(!player.requests.empty());
    counterLabel_->setText(std::to_string(player.requests.size()));
}

} // namespace game
