/*
 * Builds the names of sprites and clips out of product names and looks them up. Icons and crops
 * pass through fileName(), while animals come from a small table that leads from the product to
 * the animal. No result is kept here, so each call searches by name again.
 */
#include "game/farm/builder_config.h"

#include "engine/drawing/sprite_library.h"
#include "game/farm/fields/field_state.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/rules_manager.h"

#include <fmt/format.h>

#include <algorithm>
#include <cctype>
#include <string_view>

namespace game {

namespace {

std::string fileName(std::string name) {
    // The letter is taken as unsigned char because std::tolower is undefined for the negative
    // values that a plain char can have.
    std::ranges::transform(name, name.begin(), [](unsigned char letter) {
        return letter == ' ' ? '_' : static_cast<char>(std::tolower(letter));
    });
    return name;
}

// Compares the exact name, so "Milk" gives shed_cow but "milk" gives nothing. The empty result
// tells animal() to return an Animal without pictures.
std::string_view animalThatGives(std::string_view product) {
    return product == "Milk" ? "shed_cow" : product == "Egg" ? "shed_hen" : "";
}

} // namespace

BuilderConfig::Picture BuilderConfig::icon(const BarnProduct& product) {
    return findSprite("products/" + fileName(product.idName));
}

BuilderConfig::Picture BarnProduct::getIcon(int productId) {
    const BarnProduct* product = rules().getProductInfo(productId);
    return product ? BuilderConfig::icon(*product) : nullptr;
}

// An item that carries no product is shown as a field, so the pointer is tested before it is
// followed.
BuilderConfig::Picture BuilderConfig::icon(const FarmLevelUnlockedItem& item) {
    return item.product ? icon(*item.product) : findSprite("products/field");
}

BuilderConfig::Picture BuilderConfig::growStageSprite(const BarnProduct& crop,
                                                      FieldGrowingPhase phase) {
    // Phases other than Medium and Finished share stage 1, so a phase added to the enum shows the
    // first picture until it gets a case here.
    int stage = phase == FieldGrowingPhase::Finished ? 3
                : phase == FieldGrowingPhase::Medium ? 2
                                                     : 1;
    return findSprite(fmt::format("map/crop_{}_{}", fileName(crop.idName), stage));
}

BuilderConfig::Picture BuilderConfig::fieldOutline() { return findSprite("map/field_outline"); }

BuilderConfig::Animal BuilderConfig::animal(const BarnProduct& product) {
    std::string_view name = animalThatGives(product.idName);
    if (name.empty()) {
        return {};
    }
    // For "Milk", still("hungry") looks for farm/shed_cow_hungry and the clip below for
    // shed_cow:hungry.
    auto still = [name](std::string_view state) {
        return findSprite(fmt::format("farm/{}_{}", name, state));
    };
    auto clip = [name](std::string_view state) {
        return findClip(fmt::format("{}:{}", name, state));
    };
    // The order must match the fields of Animal. The pictures all have one type, so two swapped
    // entries would still compile.
    return {still("hungry"), still("eating"), still("ready"), still("buy"),
            clip("hungry"),  clip("eating"),  clip("ready")};
}

} // namespace game
