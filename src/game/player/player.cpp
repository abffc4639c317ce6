#include "game/player/player.h"

#include "framework/json/json_extensions.h"

#include <algorithm>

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

std::int64_t Player::convertTime(std::int64_t time, std::int64_t serverTime,
                                 std::int64_t localTime) {
    auto sane = [](std::int64_t said) { return std::clamp(said, -EndOfTime, EndOfTime); };
    return time == 0 ? 0 : sane(time) + localTime - sane(serverTime);
}

void Player::describe(JsonFields& fields) {
    fields("launch", launch);
    fields("coins", coins);
    fields("crystals", crystals);
    fields("experience", experience);
    fields("level", level);
    fields("localTime", isLocalTime);
    fields("booster", boosters);
    fields("pendingPayments", pendingPayments);
    fields("paymentHistory", paymentHistory);
    fields("decor", paidDecor);
    fields("lastPayment", lastPaymentDate);
    fields("ulives_st", unlimitedLifesStartTime);
    fields("ulives", unlimitedLifesDuration);
    fields("serverNow", lastUpdateTime);
    fields("answers", answers);
    fields("created", created);
    fields("prev_launch", previousLaunch);
    fields("day", finishedDay);
    fields("allowRewardedVideo", allowRewardedVideo);
    fields("lastRewardedVideoWatch", lastRewardedVideoWatch);
    fields("rewardedVideoEvery", rewardedVideoEvery);
    fields("isDailyBonus", isDailyBonus);
    fields("dbon_spins", dbonSpins);
    fields("friends", friends);
    fields("piggyStart", piggyStart);
    fields("piggyCoins", piggyCoins);
    fields("piggyFinished", piggyFinished);
    fields("piggyPass", piggyPass);
    fields("growUpEventLevel", growUpEventLevel);
    fields("growUpEventStart", growUpEventStart);
    fields("growUpEventGiftLevel", growUpEventGiftLevel);
    fields("bonusCollection", bonusCollection);
    fields("multipleRewarded", multipleRewarded);
}

void Player::fromJSON(const JSONObject& json) {
    PlayerShort::fromJSON(json);
    JsonFields fields = JsonFields::reading(json);
    describe(fields);
    for (std::int64_t* said :
         {&lastPaymentDate, &unlimitedLifesStartTime, &unlimitedLifesDuration, &lastUpdateTime,
          &answers, &created, &previousLaunch, &lastRewardedVideoWatch, &rewardedVideoEvery,
          &piggyStart, &growUpEventStart}) {
        *said = std::clamp(*said, -EndOfTime, EndOfTime); // so that no sum runs over
    }
    for (int* said : {&launch, &piggyPass, &growUpEventLevel, &growUpEventGiftLevel}) {
        *said = std::max(*said, 0); // nor any difference
    }
    std::erase_if(pendingPayments,
                  [](const PendingPayment& payment) { return payment.paymentId.empty(); });
    newPaidDecor = TaskPaidDecorItem::readList(json.getArray("newDecor"));
    requests = JsonExtensions::readArray<RequestInfo>(json, "requests");
}

JSONObject Player::toJSON() const {
    JsonFields fields = JsonFields::writing(PlayerShort::toJSON());
    const_cast<Player*>(this)->describe(fields); // which changes nothing when it writes
    JSONObject json = fields.json();
    json.set("newDecor", TaskPaidDecorItem::writeList(newPaidDecor));
    return json;
}

} // namespace game
