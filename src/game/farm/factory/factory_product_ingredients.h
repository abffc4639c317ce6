#pragma once

#include "engine/objects/component.h"
#include "game/farm/fwd.h"

#include <vector>

namespace game {

// What a product of the factory needs, how long it takes, and how many the barn holds.
class FactoryProductIngredients final : public Component {
public:
    static void describe(ComponentClass& c);

    struct IngredientItem {
        static void describe(FieldList& f);

        Ref<SpriteWidget> icon;
        Ref<Label> quantity;
    };

    void setProduct(const BarnProduct& product);

private:
    std::vector<IngredientItem> ingredientsItems_;
    Ref<Grid> ingredientsGrid_;
    Ref<Label> productTitleLabel_;
    Ref<Label> timerLabel_;
    Ref<Label> countLabel_;
};

} // namespace game
