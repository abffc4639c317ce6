/*
 * Shows hub buttons while their end lies in the future, and fits those into the column. While
 * enabled, HubButtons listens to the tick of each second and to changes of the player; a refresh
 * lets the buttons switch themselves on or off, and then scales and lays out the grid. A click
 * does what GGButton does before it opens the subject in the scene above.
 */
#include "game/scenes/widgets/hub_button.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/grid.h"
#include "framework/time/each_second.h"
#include "framework/time/time_utils.h"
#include "game/player/api.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/widgets/backward_timer.h"

#include <algorithm>
#include <utility>

namespace game {

void HubButton::onClick() {
    GGButton::onClick();
    open(*object().findInParents<GameScene>());
}

void HubButton::refresh() {
    std::int64_t end = availableUntil();
    bool isThere = end > TimeUtilsMS::Now();
    object().setActive(isThere);
    if (!isThere) {
        return;
    }
    object().findChild("attention")->setActive(hasNews());
    // Only a changed end gets past this, so the countdown isn't started again each second. While
    // the button is away the old end is kept, and the same end coming back isn't new.
    if (std::exchange(shownUntil_, end) != end) {
        onNewEnd();
        object().findChild("time")->setActive(end != Always);
        object().findInChildren<BackwardTimer>(Search::All)->startTimer(end);
    }
}

void HubButtons::describe(ComponentClass& c) {
    c.needs<Grid>();
    c.optional("room", &HubButtons::room);
}

void HubButtons::onEnable() {
    EachSecond::Instance().signalEachSecond.AddListener(bind(this, &HubButtons::refresh));
    Api::Instance().signalPlayerUpdated.AddListener(bind(this, &HubButtons::onPlayerUpdated));
    refresh();
}

void HubButtons::onDisable() {
    EachSecond::Instance().signalEachSecond.RemoveListener(bind(this, &HubButtons::refresh));
    Api::Instance().signalPlayerUpdated.RemoveListener(bind(this, &HubButtons::onPlayerUpdated));
}

void HubButtons::refresh() {
    // Buttons switch themselves off in their refresh, so the search has to reach inactive ones
    // too, or none would come back. The count below needs their new state.
    for (HubButton* button : object().findAllInChildren<HubButton>(Search::All)) {
        button->refresh();
    }
    Grid& grid = *object().find<Grid>();
    auto shown = static_cast<float>(grid.shownChildren().size());
    // With room for 4 and 5 shown the scale is 0.8. The max avoids a division by zero in an empty
    // column.
    float scale = std::min(1.0f, static_cast<float>(room) / std::max(shown, 1.0f));
    object().setLocalScale({scale, scale, 1});
    grid.reposition();
}

} // namespace game
