/*
 * Holds the product ids as compile-time constants, together with tables that tie some of them to
 * names, icons, prices and discounts. The sale tables refer to other products by id, either
 * through a constant declared above them or through the id of another row. The two lookup
 * functions return pointers into these tables, or null, so callers have to check before they read
 * a row.
 */
#pragma once

#include <array>
#include <span>
#include <string_view>

namespace game {

// The ids of everything that is sold for real money. They stand in the price list and in the store.
struct ProductId {
    // The string is the id; the number in the constant's name needn't match it, as InApp_Coins5 is
    // "coins_55". Code should use the constant, since an id built from the name's number would
    // find nothing.
    static constexpr std::string_view InApp_Coins1 = "coins_10";
    static constexpr std::string_view InApp_Coins2 = "coins_20";
    static constexpr std::string_view InApp_Coins5 = "coins_55";
    static constexpr std::string_view InApp_Coins10 = "coins_110";
    static constexpr std::string_view InApp_Coins20 = "coins_250";
    static constexpr std::string_view InApp_Coins40 = "coins_510";
    static constexpr std::string_view InApp_Coins100 = "coins_1300";
    // The element type and the size are deduced from the list, so a new id joins the array only
    // when it is added here as well as above.
    static constexpr std::array InApps_Coins{
        InApp_Coins1,  InApp_Coins2,  InApp_Coins5,   InApp_Coins10,
        InApp_Coins20, InApp_Coins40, InApp_Coins100,
    };

    static constexpr std::string_view InApp_Crystals1 = "crystals_1";
    static constexpr std::string_view InApp_Crystals2 = "crystals_2";
    static constexpr std::string_view InApp_Crystals5 = "crystals_5";
    static constexpr std::string_view InApp_Crystals10 = "crystals_10";
    static constexpr std::string_view InApp_Crystals20 = "crystals_20";
    static constexpr std::string_view InApp_Crystals40 = "crystals_40";
    static constexpr std::string_view InApp_Crystals100 = "crystals_100";
    static constexpr std::array InApps_Crystals{
        InApp_Crystals1,  InApp_Crystals2,  InApp_Crystals5,   InApp_Crystals10,
        InApp_Crystals20, InApp_Crystals40, InApp_Crystals100,
    };

    static constexpr std::string_view InApp_StarterPack = "starter_pack_6";
    static constexpr std::string_view InApp_SalePack = "sale_pack";
    static constexpr std::string_view InApp_PromoSale = "promo_sale";
    static constexpr std::string_view InApp_PiggyBank = "piggy_bank";

    // Coins and boosters together.
    struct CoinsPack {
        std::string_view id;
        std::string_view name; // translated where it is shown
        std::string_view iconId;
    };
    // The size is written out: one row too many doesn't compile, while a size larger than the
    // number of rows leaves rows with an empty id at the end. The outer braces are for std::array,
    // the inner ones for the array within it.
    static constexpr std::array<CoinsPack, 6> InApps_CoinsPacks{{
        {"coinspack_2", "Farm Pack", "coins-pack1"},
        {"coinspack_7", "Village Pack", "coins-pack2"},
        {"coinspack_16", "Animals Pack", "coins-pack3"},
        {"coinspack_32", "Super Farm Pack", "coins-pack4"},
        {"coinspack_55", "Champion Pack", "coins-pack5"},
        {"coinspack_100", "VIP Pack", "coins-pack6"},
    }};
    static const CoinsPack* coinsPackById(std::string_view id); // null for everything else

    // Offers by what the player has paid before.
    struct SalePurchaseInfo {
        std::string_view id;
        int price;                   // in whole dollars
        // An id rather than a sum: it may name a product from the lists above or another row of
        // the same table.
        std::string_view oldPriceId; // whose price is shown as the old one
        int discount;                // in percent, as it is shown
    };
    static constexpr std::array<SalePurchaseInfo, 5> higherCheckInfos{{
        {"hc_sale_4", 4, InApp_Coins5, 20},
        {"hc_sale_8", 8, InApp_Coins10, 20},
        {"hc_sale_16", 16, InApp_Coins20, 20},
        {"hc_sale_30", 30, InApp_Coins40, 20},
        {"hc_sale_70", 70, InApp_Coins100, 20},
    }};
    // Some rows take the next dearer offer as their old price, so prices and discounts hang
    // together. "ac_sale_9" refers to "ac_sale_13": 30 percent off 13 is 9.1, which is sold at 9.
    // Whoever changes a price should check the row that refers to it, too.
    static constexpr std::array<SalePurchaseInfo, 8> averageCheckInfos{{
        {"ac_sale_2", 2, "ac_sale_3", 30},
        {"ac_sale_3", 3, "ac_sale_4", 30},
        {"ac_sale_4", 4, InApp_Coins5, 20},
        {"ac_sale_7", 7, InApp_Coins10, 30},
        {"ac_sale_9", 9, "ac_sale_13", 30},
        {"ac_sale_13", 13, "ac_sale_19", 30},
        {"ac_sale_19", 19, "ac_sale_27", 30},
        {"ac_sale_27", 27, InApp_Coins40, 30},
    }};
    // These rows show no discount, and checkInfoById() doesn't find them.
    static constexpr std::array<SalePurchaseInfo, 6> weekendInfos{{
        {"weekend_sale", 2, "", 0},
        {"weekend_sale_2", 5, "", 0},
        {"weekend_sale_3", 10, "", 0},
        {"weekend_sale_4", 20, "", 0},
        {"weekend_sale_5", 40, "", 0},
        {"weekend_sale_6", 100, "", 0},
    }};
    // Of the first two lists; null for everything else.
    static const SalePurchaseInfo* checkInfoById(std::string_view id);
};

} // namespace game
