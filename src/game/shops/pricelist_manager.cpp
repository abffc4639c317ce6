/*
 * Holds the shipped price list, which stays as it was read, and the one in use, which puts the
 * server's entries first and fills the gaps from the shipped one. Lookups therefore need to ask
 * pricelist_ alone. A server list is saved together with the game version and taken up again at
 * the next start if the version still matches.
 */
#include "game/shops/pricelist_manager.h"

#include "engine/services/platform.h"
#include "engine/values/log.h"
#include "framework/json/json_resource.h"
#include "framework/storage/key_value.h"
#include "framework/storage/secured_key_value.h"
#include "game/player/game_config.h"

namespace game {

namespace {

constexpr const char* STORAGE_VERSION_GAME_FOR_PRICELIST = "versionGameForPricelist";
constexpr const char* STORAGE_PRICELIST = "pricelist";

// Versions alike in their first eight characters count as one and share a saved list.
std::string gameVersion() { return platform().version.substr(0, 8); }

PurchasesFromBackend shippedPricelist() {
    try {
        return JsonResource::readResourceFromFile<PurchasesFromBackend>("prices");
    } catch (const std::exception& failure) {
        logFailure(failure); // nothing is for sale then
        return {};
    }
}

} // namespace

PricelistManager::PricelistManager() : originalPriceList_(shippedPricelist()) {
    if (KeyValue::readString(GameConfig::keyOfServer(STORAGE_VERSION_GAME_FOR_PRICELIST)) ==
        gameVersion()) {
        pricelist_ = *SecuredKeyValue::read<PurchasesFromBackend>(
            GameConfig::keyOfServer(STORAGE_PRICELIST), PurchasesFromBackend());
    }
    pricelist_.addMissingElementsFrom(originalPriceList_);
}

void PricelistManager::saveNewPricelistFromBackend(PurchasesFromBackend newPricelist) {
    KeyValue::writeString(GameConfig::keyOfServer(STORAGE_VERSION_GAME_FOR_PRICELIST),
                          gameVersion());
    // Saved before it is moved from and before the shipped entries join it, so the stored copy
    // holds just what the server sent.
    SecuredKeyValue::write(GameConfig::keyOfServer(STORAGE_PRICELIST), newPricelist);
    pricelist_ = std::move(newPricelist);
    pricelist_.addMissingElementsFrom(originalPriceList_);
}

// The result points into pricelist_, so don't keep it across saveNewPricelistFromBackend.
const Purchase* PricelistManager::find(std::string_view id, Type type) const {
    return type == Type::Inner ? pricelist_.getInnterPurchaseById(id)
                               : pricelist_.getPaymentPurchaseById(id);
}

int PricelistManager::getPriceById(std::string_view id, Type type) const {
    const Purchase* entry = find(id, type);
    return entry ? entry->price : 0;
}

BonusGift PricelistManager::getGiftById(std::string_view id, Type type) const {
    const Purchase* entry = find(id, type);
    return entry ? entry->gift : BonusGift();
}

} // namespace game
