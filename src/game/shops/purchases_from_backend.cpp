/*
 * Reads the price list from JSON, writes it back and answers lookups by id. The coin purchases and
 * the money purchases are two separate maps that go through the same helpers, so an id may stand
 * in both. Reading replaces both maps, while addMissingElementsFrom() only fills gaps.
 */
#include "game/shops/purchases_from_backend.h"

#include "engine/values/log.h"

namespace game {

namespace {

using Entries = OrderedMap<std::string, Purchase>;

Entries readEntries(const std::optional<JSONArray>& array) {
    Entries entries;
    for (Purchase& entry : JSONArray::read<Purchase>(array)) {
        // The id is the key of the map, so it can't be empty. Of two entries with the same id the
        // first is kept; the other is logged and dropped, and reading goes on.
        if (entry.id.empty() || entries.contains(entry.id)) {
            logError("wrong purchase: " + entry.id);
        } else {
            // Copied first, because the move in the next line may empty entry.id while it is still
            // needed as the key.
            std::string id = entry.id;
            entries.set(id, std::move(entry));
        }
    }
    return entries;
}

JSONArray writeEntries(const Entries& entries) {
    JSONArray array;
    for (const auto& [id, entry] : entries) {
        array.Add(entry);
    }
    return array;
}

// The pointer leads into the map, so it mustn't be kept once the list is read anew or destroyed.
const Purchase* find(const Entries& entries, std::string_view id) {
    auto found = entries.find(id);
    return found == entries.end() ? nullptr : &found->second;
}

void addMissing(Entries& entries, const Entries& source) {
    for (const auto& [id, entry] : source) {
        // Entries that are already there win: if "bomb_x3" costs 10 here and 12 in the source, it
        // stays at 10.
        if (!entries.contains(id)) {
            entries.set(id, entry);
        }
    }
}

} // namespace

void Purchase::fromJSON(const JSONObject& json) {
    id = json.getText("id");
    price = json.getInt("price");
    gift = JSONObject::read<BonusGift>(json.getObject("benefit"));
}

JSONObject Purchase::toJSON() const {
    JSONObject json;
    json.set("id", id);
    // A price of 0 is left out of the JSON.
    if (price > 0) {
        json.set("price", price);
    }
    json.set("benefit", gift);
    return json;
}

const Purchase* PurchasesFromBackend::getInnterPurchaseById(std::string_view id) const {
    return find(innerPurchases, id);
}

const Purchase* PurchasesFromBackend::getPaymentPurchaseById(std::string_view id) const {
    return find(paymentsPurchases, id);
}

void PurchasesFromBackend::addMissingElementsFrom(const PurchasesFromBackend& source) {
    addMissing(innerPurchases, source.innerPurchases);
    addMissing(paymentsPurchases, source.paymentsPurchases);
}

void PurchasesFromBackend::fromJSON(const JSONObject& json) {
    innerPurchases = readEntries(json.getArray("inner"));
    paymentsPurchases = readEntries(json.getArray("payments"));
}

JSONObject PurchasesFromBackend::toJSON() const {
    JSONObject json;
    json.set("inner", writeEntries(innerPurchases));
    json.set("payments", writeEntries(paymentsPurchases));
    return json;
}

} // namespace game
