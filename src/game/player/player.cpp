#include "game/player/player.h"

#include "framework/json/json_extensions.h"

namespace game {

void Player::convertToLocalTime(std::int64_t serverTime, std::int64_t localTime) {
    if (isLocalTime) {
        return;
    }
    isLocalTime = true;
    for (CompletedTask& task : completedTasks) {
        task.convertToLocalTime(serverTime, localTime);
    }
    for (std::int64_t* time : {&unlimitedLifesStartTime, &piggyStart, &growUpEventStart, &created,
                               &previousLaunch, &lastRewardedVideoWatch}) {
        *time = convertTime(*time, serverTime, localTime);
    }
    multipleRewarded.convertToLocalTime(serverTime, localTime);
    builder.convertToLocalTime(serverTime, localTime);
    bonusCollection.convertToLocalTime(serverTime, localTime);
}

void Player::fromJSON(const JSONObject& json) {
    PlayerShort::fromJSON(json);
    launch = json.getInt("launch");
    coins = json.getInt("coins");
    crystals = json.getInt("crystals");
    experience = json.getInt("experience");
    level = JsonExtensions::readArrayInt(json, "level");
    isLocalTime = json.getBool("localTime");
    boosters = JsonExtensions::readArrayInt(json, "booster");
    pendingPayments = JsonExtensions::readArray<PendingPayment>(json, "pendingPayments");
    std::erase_if(pendingPayments,
                  [](const PendingPayment& payment) { return payment.paymentId.empty(); });
    paymentHistory = JsonExtensions::readArrayInt(json, "paymentHistory");
    paidDecor = JsonExtensions::readArrayInt(json, "decor");
    newPaidDecor = TaskPaidDecorItem::readList(json.getArray("newDecor"));
    lastPaymentDate = json.getLong("lastPayment");
    unlimitedLifesStartTime = json.getLong("ulives_st");
    unlimitedLifesDuration = json.getLong("ulives");
    lastUpdateTime = json.getLong("serverNow");
    answers = json.getLong("answers");
    created = json.getLong("created");
    previousLaunch = json.getLong("prev_launch");
    finishedDay = json.getInt("day");
    allowRewardedVideo = json.getBool("allowRewardedVideo");
    lastRewardedVideoWatch = json.getLong("lastRewardedVideoWatch");
    rewardedVideoEvery = json.getLong("rewardedVideoEvery");
    isDailyBonus = json.getBool("isDailyBonus");
    dbonSpins = json.getInt("dbon_spins");
    requests = JsonExtensions::readArray<RequestInfo>(json, "requests");
    friends.clear();
    for (const OptionalText& id : JsonExtensions::readArrayString(json, "friends")) {
        friends.push_back(id.value_or(""));
    }
    piggyStart = json.getLong("piggyStart");
    piggyCoins = json.getInt("piggyCoins");
    piggyFinished = json.getBool("piggyFinished");
    piggyPass = json.getInt("piggyPass");
    growUpEventLevel = json.getInt("growUpEventLevel");
    growUpEventStart = json.getLong("growUpEventStart");
    growUpEventGiftLevel = json.getInt("growUpEventGiftLevel");
    bonusCollection = JsonExtensions::readKey<PlayerBonusCollection>(json, "bonusCollection");
    multipleRewarded = JsonExtensions::readKey<PlayerMultipleRewarded>(json, "multipleRewarded");
}

JSONObject Player::toJSON() const {
    JSONObject json = PlayerShort::toJSON();
    json.set("launch", launch);
    json.set("coins", coins);
    json.set("crystals", crystals);
    json.set("experience", experience);
    json.set("level", JSONArray::toArray(level));
    json.set("localTime", isLocalTime);
    json.set("booster", JSONArray::toArray(boosters));
    json.set("pendingPayments", pendingPayments);
    json.set("paymentHistory", JSONArray::toArray(paymentHistory));
    json.set("decor", JSONArray::toArray(paidDecor));
    json.set("newDecor", TaskPaidDecorItem::writeList(newPaidDecor));
    json.set("lastPayment", lastPaymentDate);
    json.set("ulives_st", unlimitedLifesStartTime);
    json.set("ulives", unlimitedLifesDuration);
    json.set("serverNow", lastUpdateTime);
    json.set("answers", answers);
    json.set("created", created);
    json.set("prev_launch", previousLaunch);
    json.set("day", finishedDay);
    json.set("allowRewardedVideo", allowRewardedVideo);
    json.set("lastRewardedVideoWatch", lastRewardedVideoWatch);
    json.set("rewardedVideoEvery", rewardedVideoEvery);
    json.set("isDailyBonus", isDailyBonus);
    json.set("dbon_spins", dbonSpins);
    json.set("friends", JSONArray::toArray(friends));
    json.set("piggyStart", piggyStart);
    json.set("piggyCoins", piggyCoins);
    json.set("piggyFinished", piggyFinished);
    json.set("piggyPass", piggyPass);
    json.set("growUpEventLevel", growUpEventLevel);
    json.set("growUpEventStart", growUpEventStart);
    json.set("growUpEventGiftLevel", growUpEventGiftLevel);
    json.set("bonusCollection", bonusCollection);
    json.set("multipleRewarded", multipleRewarded);
    return json;
}

} // namespace game
