#include "game/scenes/widgets/widget_size_fit_grid.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/grid.h"

namespace game {

void WidgetSizeFitGrid::describe(ComponentClass& c) {
    c.required("grid", &WidgetSizeFitGrid::_grid);
    c.optional("notifyTableOnResize", &WidgetSizeFitGrid::notifyTableOnResize);
    c.optional("paddingTop", &WidgetSizeFitGrid::paddingTop);
    c.optional("paddingBottom", &WidgetSizeFitGrid::paddingBottom);
    c.optional("paddingLeft", &WidgetSizeFitGrid::paddingLeft);
    c.optional("paddingRight", &WidgetSizeFitGrid::paddingRight);
}

void WidgetSizeFitGrid::onWake() {
    if (_grid) {
        _grid->repositioned.AddListener(bind(this, &WidgetSizeFitGrid::onGridChanged));
    }
}

void WidgetSizeFitGrid::onGridChanged() {
    Object& grid = _grid->object();
    auto rows = static_cast<float>(grid.children().size());
    Widget& widget = *object().find<Widget>();
    widget.setSize(static_cast<int>(_grid->cellWidth) + paddingLeft + paddingRight,
                   static_cast<int>(_grid->cellHeight * rows) + paddingTop + paddingBottom);
    grid.setLocalPosition({static_cast<float>(paddingLeft - paddingRight) * 0.5f,
                           static_cast<float>(paddingBottom - paddingTop) * 0.5f,
                           grid.localPosition().z});
    for (const Ref<TableLayout>& table : notifyTableOnResize) {
        if (table) {
            table->reposition();
        }
    }
    widget.updateAnchors();
}

} // namespace game
