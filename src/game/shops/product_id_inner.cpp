/*
 * Builds the products that are paid for with coins: each call makes a new InnerProduct from a
 * fixed id, with its price looked up in the price list at that moment. Booster packs take a longer
 * way: their ids are put together from the table of boosters, checked against the price list, and
 * filled with the quantity from the gift and with the texts for the confirmation. Those texts
 * leave here as translation keys, while BoosterInfo carries texts that are already translated.
 */
#include "game/shops/product_id_inner.h"

#include "framework/texts/translation.h"
#include "game/shops/pricelist_manager.h"

#include <fmt/format.h>

#include <array>

namespace game {

namespace {

// The texts here are in English and serve as keys for the translation, so changing one also
// changes the key that is looked up.
struct BoosterTexts {
    std::string_view priceName; // in the price list, before "_x3"
    PaymentConfirmationInfo::Icon icon;
    std::string_view title;
    std::string_view description;
    std::string_view usageDescription;
};

// In the order of the boosters' numbers.
constexpr std::array<BoosterTexts, 5> boosters{{
    {"bomb", PaymentConfirmationInfo::Icon::Booster_Bomb, "Shovel",
     "The Shovel can destroy any content of the cell.",
     "You should choose the cell, which you want to destroy."},
    {"stripes", PaymentConfirmationInfo::Icon::Booster_Stripes, "Tractor",
     "The Tractor will help remove one column and one row of vegetables.",
     "You can click anywhere to clear the row and the column."},
    {"start_moves5", PaymentConfirmationInfo::Icon::Booster_Start_Moves5, "Additional moves",
     "When activated you will have 5 additional moves on the level.", ""},
    {"start_bomb", PaymentConfirmationInfo::Icon::Booster_Start_BombStripe, "Vegetables Duet",
     "When activated you will have two special vegetables on the table.", ""},
    {"start_super", PaymentConfirmationInfo::Icon::Booster_Start_Super, "Magic Vegetable",
     "When activated you will have one Magic Vegetable on the table", ""},
}};

const BoosterTexts& textsOf(Booster booster) {
    // The booster's number is the index, so the rows must keep the order of the enum. A booster
    // without a row makes at() throw instead of reading past the table.
    return boosters.at(static_cast<std::size_t>(booster));
}

// An empty text stays empty and is never looked up; the boosters that start with a level have no
// usage description.
std::string translated(std::string_view text) { return text.empty() ? "" : Translation::_(text); }

InnerProduct product(std::string_view id, PaymentCategory category) {
    InnerProduct made;
    made.serverId = id;
    made.category = category;
    // Read anew on each call, so a product that is kept for long may hold an old price. The
    // confirmation and the gift's contents aren't filled in here; callers add what they need.
    made.coinsPrice = PricelistManager::Instance().getPriceById(id, PricelistManager::Type::Inner);
    return made;
}

} // namespace

PaymentConfirmationInfo BoosterInfo::createConfirmation(int quantity) const {
    const BoosterTexts& texts = textsOf(booster);
    // Takes the title from the table and not the translated member, because the whole label is a
    // key that PurchasePopUp translates. The doubled braces leave a placeholder: the Shovel gives
    // "+{added_count} Shovel", which the pop-up fills in as "+3 Shovel" for a quantity of 3.
    std::string label = fmt::format("+{{added_count}} {}", texts.title);
    return {.icon = texts.icon, .quantity = quantity, .successLabel = label, .failLabel = label};
}

BoosterInfo ProductId_Inner::getBoosterInfo(Booster booster) {
    const BoosterTexts& texts = textsOf(booster);
    return {booster, translated(texts.title), translated(texts.description),
            translated(texts.usageDescription)};
}

std::vector<InnerProduct> ProductId_Inner::getBoosterPurhcases(Booster booster) {
    std::vector<InnerProduct> packs;
    for (int size : {1, 3, 9, 18}) {
        // For the bomb and size 3 this is "bomb_x3". The size only serves to form the id.
        std::string id = fmt::format("{}_x{}", textsOf(booster).priceName, size);
        // Must come before the price and the gift are asked for, so that a size which isn't sold
        // makes no pack.
        if (!PricelistManager::Instance().pricelist().getInnterPurchaseById(id)) {
            continue;
        }
        InnerProduct pack = product(id, PaymentCategory::Boosters);
        BonusGift gift =
            PricelistManager::Instance().getGiftById(id, PricelistManager::Type::Inner);
        // What the player gets is decided by the price list and not by the size in the id: the
        // last booster entry of the gift counts, and a gift without boosters gives 0.
        int quantity = gift.boosters.empty() ? 0 : (gift.boosters.end() - 1)->second;
        pack.addBoosterQuantity(booster, quantity);
        pack.confirmationInfo = getBoosterInfo(booster).createConfirmation(quantity);
        packs.push_back(std::move(pack));
    }
    return packs;
}

InnerProduct ProductId_Inner::RefillLivesSmall() {
    return product("refill_lives_small", PaymentCategory::Lives);
}
InnerProduct ProductId_Inner::RefillLivesFull() {
    return product("refill_lives", PaymentCategory::Lives);
}
InnerProduct ProductId_Inner::AdditionalMoves() {
    return product("additional_moves", PaymentCategory::Moves);
}
InnerProduct ProductId_Inner::AdditionalMoves2() {
    return product("additional_moves_2", PaymentCategory::Moves);
}
InnerProduct ProductId_Inner::AdditionalMoves3() {
    return product("additional_moves_3", PaymentCategory::Moves);
}
InnerProduct ProductId_Inner::AdditionalMoves4() {
    return product("additional_moves_4", PaymentCategory::Moves);
}
InnerProduct ProductId_Inner::AdditionalMovesDiscount() {
    return product("additional_moves_discount", PaymentCategory::Moves_Discount);
}
InnerProduct ProductId_Inner::AdditionalMovesNoLivesDiscount() {
    constexpr std::string_view id = "additional_moves_no_lives_discount";
    InnerProduct made = product(id, PaymentCategory::Moves_Discount);
    // product() fills in only the id, the category and the price, so the time of unlimited lives
    // has to be fetched from the gift of the same id.
    made.unlimitedLivesTime = PricelistManager::Instance()
                                  .getGiftById(id, PricelistManager::Type::Inner)
                                  .unlimitedLivesTime;
    return made;
}

} // namespace game
