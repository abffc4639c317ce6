/*
 * Names the steps of farm, piggy bank, social and bonus collection events, which AnalyticsManager
 * sends as the "name" or "subaction" parameter.
 */
#pragma once

// What players do, by the names that analytics get.
namespace game {

// logBuilderEvent limits each of these kinds separately, so a Field_Gather doesn't hold back a
// Barn_Sell that follows it.
enum class BuilderAnalyticsEvents {
    Field_StartGrowing,
    Field_Gather,
    Field_SpeedUpGrowing,
    Orders_Deliver,
    Orders_RemoveOrder,
    Orders_RemoveOrderSpeedUp,
    Barn_Sell,
    Barn_IncreaseCapacity,
    Factory_StartProducing,
    Factory_SpeedUp,
    Factory_Collect,
    Factory_ExtendBox,
    Factory_ExtendShelf,
    AnimalHouse_StartProducing,
    AnimalHouse_Collect,
    AnimalHouse_SpeedUp,
    AnimalHouse_Extend,
    General_BuyMissingProduct
};

enum class PiggyBankAnalyticsEvents {
    EventStart,
    EnoughCoinsReached,
    BecameFullBank,
    BuyOutPressed,
    BuyOutSuccess
};

enum class SocialAnalyticsEvents { VisitFriendFarm, SendFriendRequest, AcceptFriendRequest };

enum class BonusCollectionAnalyticsEvents { StartEvent, GetGift1, GetGift2, GetGift3, Refill };

} // namespace game
