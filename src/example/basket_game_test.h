#pragma once

#include "engine/ui/developer_gui.h"
#include "example/basket.h"
#include "framework/devtools/game_test_widget.h"

#include <string>

namespace example {

// Lets a tester buy what he wants to see.
struct BasketGameTest final : framework::UGameTestWidget {
    std::string getName() const override { return "Basket"; }
    void drawWidget(engine::DeveloperGui& gui) override {
        if (gui.button("Add 100 vegetables")) {
            Basket::add("vegetables", 100);
        }
    }
};

} // namespace example
