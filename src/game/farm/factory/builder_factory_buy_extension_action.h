/*
 * Applies the purchase of a factory extension to a player: it raises the counter of the chosen
 * kind by one and then subtracts the crystals. If the factory or the kind isn't known, the player
 * stays unchanged.
 */
#pragma once

#include "game/farm/factory/factory_extension_type.h"
#include "game/player/amounts.h"
#include "game/player/pending_action.h"
#include "game/player/player.h"
#include "game/shops/pending_action_utils.h"

namespace game {

// The player bought one more box or shelf.
struct BuilderFactoryBuyExtension : PendingAction {
    int factoryId = 0;
    // Kept as a plain number in the action's data and turned into the enum only in change().
    int extensionType = 0; // a FactoryExtensionType
    int crystals = 0;

    BuilderFactoryBuyExtension() : PendingAction({.type = 26, .shouldBeRepeated = true}) {}

private:
    void describe(JsonFields& data) override {
        data("factory", factoryId);
        data("extensionType", extensionType);
        data("crystals", crystals);
    }
    void change(Player& player) const override {
        PlayerFactory* factory = player.builder.getFactory(factoryId);
        if (!factory) {
            return;
        }
        // An enum class has int beneath it by default, so the cast keeps a number such as 2, which
        // then reaches the default case.
        switch (static_cast<FactoryExtensionType>(extensionType)) {
        case FactoryExtensionType::ExtendBoxes:
            factory->boxUpgrades = increased(factory->boxUpgrades, 1);
            break;
        case FactoryExtensionType::ExtendShelves:
            factory->shelfUpgrades = increased(factory->shelfUpgrades, 1);
            break;
        default: // a kind that only other versions know
            // With a break instead of this return, the crystals would be taken although nothing
            // was enlarged.
            return;
        }
        CrystalsPendingActionsUtils::subtractCrystals(player, crystals);
    }
};

} // namespace game
