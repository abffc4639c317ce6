#include "game/farm/map/building_ui_panel.h"

#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/panel.h"
#include "framework/tweens/tween_manager.h"

#include <cmath>

namespace game {

void BuildingUIPanel::describe(ComponentClass& c) {
    c.required("clicksInterseptor", &BuildingUIPanel::clicksInterseptor);
    c.required("tween", &BuildingUIPanel::tween);
}

// It lies on the map, but belongs to the interface, whose camera draws what has no layer. The layout can't
// say so: a copy without a layer takes that of its parent.
void BuildingUIPanel::onWake() {
    object().setLayer(0);
    clicksInterseptor->setLayer(0);
    setClickInterseptionEnabled(false);
}

Claim BuildingUIPanel::lockClickInterseptor() {
    ++clickInterseptorLock_;
    setClickInterseptionEnabled(true);
    return Claim(this, [panel = Ref<BuildingUIPanel>(this)](const void*) {
        if (panel) {
            panel->unlockClickInterseptor();
        }
    });
}

void BuildingUIPanel::unlockClickInterseptor() {
    setClickInterseptionEnabled(--clickInterseptorLock_ > 0);
}

void BuildingUIPanel::setClickInterseptionEnabled(bool isEnabled) {
    if (clicksInterseptor) { // or the map is going
        clicksInterseptor->setActive(isEnabled);
    }
}

Vec2 BuildingUIPanel::getScreenSize() const {
    auto height = static_cast<float>(object().findInParents<UiRoot>()->activeHeight);
    Vec2 safe = screen().safeArea.size();
    return {std::ceil(safe.x * height / safe.y), height};
}

int BuildingUIPanel::depth() const { return object().find<Panel>()->depth(); }

void BuildingUIPanel::setDepth(int depth) { object().find<Panel>()->setDepth(depth); }

} // namespace game
