#pragma once

#include "engine/objects/component.h"
#include "game/fwd.h"

#include <vector>

namespace game {

// Makes the widget beside it as large as a grid of one column, whenever the grid is arranged.
class WidgetSizeFitGrid final : public Component {
public:
    static void describe(ComponentClass& c);

    Ref<Grid> _grid;
    std::vector<Ref<TableLayout>> notifyTableOnResize;
    int paddingTop = 0;
    int paddingBottom = 0;
    int paddingLeft = 0;
    int paddingRight = 0;

private:
    void onWake() override;
    void onGridChanged();
};

} // namespace game
