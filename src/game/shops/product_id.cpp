/*
 * Looks up ids by linear search in the constant tables of ProductId; a hit is a pointer into the
 * table itself, so it stays valid and nobody frees it.
 */
#include "game/shops/product_id.h"

#include <algorithm>

namespace game {

namespace {

template <class List> auto* findById(const List& list, std::string_view id) {
    auto found = std::ranges::find(list, id, &List::value_type::id);
    return found == list.end() ? nullptr : &*found;
}

} // namespace

const ProductId::CoinsPack* ProductId::coinsPackById(std::string_view id) {
    return findById(InApps_CoinsPacks, id);
}

const ProductId::SalePurchaseInfo* ProductId::checkInfoById(std::string_view id) {
    // The higher list is asked first, the average one only after a miss; weekendInfos isn't
    // searched, so "weekend_sale" gives null.
    const SalePurchaseInfo* info = findById(higherCheckInfos, id);
    return info ? info : findById(averageCheckInfos, id);
}

} // namespace game
