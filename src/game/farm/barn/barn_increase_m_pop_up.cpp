#include "game/farm/barn/barn_increase_m_pop_up.h"

#include "engine/objects/field_kinds.h"
#include "framework/texts/translation.h"
#include "game/farm/barn/barn_increase_item.h"
#include "game/scenes/widgets/candy_button.h"

#include <algorithm>
#include <string>

namespace game {

void BarnIncreaseMPopUp::describe(ComponentClass& c) {
    PopUp::describe(c);
    c.required("upgrateButton", &BarnIncreaseMPopUp::upgrateButton_);
    c.required("rows", &BarnIncreaseMPopUp::rows_);
}

void BarnIncreaseMPopUp::onStart() {
    setTitle(Translation::_("Increase barn to {count}",
                            {{"count", std::to_string(upgradeInfo_.storage)}}));
    std::size_t shown = std::min(rows_.size(), upgradeInfo_.tools.size());
    for (std::size_t i = 0; i < shown; ++i) {
        rows_[i]->createIncreaseBarnItem(upgradeInfo_.tools[i]);
        rows_[i]->signalOnBuyClick.AddListener(
            [this](const BarnProductPurchase& tool) { answer({.tool = tool}); });
    }
    upgrateButton_->signalOnClick.AddListener([this] { answer({.isUpgrade = true}); });
}

} // namespace game
