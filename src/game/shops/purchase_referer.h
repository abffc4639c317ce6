#pragma once

#include <string>

namespace game {

// Where a spending or a purchase began. Analytics get these names.
enum class RefererCategory {
    Unknown,
    AdditionalMovesPopUp,
    LivesPopUp,
    LevelScene,
    StartLevelPopUp,
    RestoredPurchase,
    StarterPackPopUp,
    WeekendSalePopUp,
    ChooseLevelScene,
    MapTasks,
    BuilderField,
    BuilderFactory,
    BuilderAnimalHouse,
    BuilderBarn,
    BuilderOrders,
    PiggyEventPopUp,
    BonusCollectionScene
};

struct PurchaseReferer {
    RefererCategory referer = RefererCategory::Unknown;
    std::string refererId; // narrows the place; may be empty
};

// Analytics get these names too.
enum class PaymentCurrency { Coins, Crystals };

} // namespace game
