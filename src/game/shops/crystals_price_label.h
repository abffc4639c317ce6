#pragma once

#include "engine/objects/component.h"
#include "engine/values/vector.h"
#include "game/fwd.h"

#include <optional>
#include <string>

namespace game {

// A price in crystals, with the crystal right beside the number, however long that is.
class CrystalsPriceLabel final : public Component {
public:
    static void describe(ComponentClass& c);

    void setPrice(int price);
    void setText(std::string text); // in place of a price, such as "Free"

private:
    void onStart() override { alignCrystalIcon(); }
    void alignCrystalIcon();

    Ref<SpriteWidget> iconCrystal_; // below the label in the tree
    Ref<Label> labelCrystal_;
    std::optional<int> lastPrice_;
    std::optional<Vec2> iconPlace_; // both as the layout has them
    Vec2 labelPlace_;
};

} // namespace game
