/*
 * Keeps the count of lives and the time of the next one, in memory and in the device's storage.
 * The tick of each second leads to updateTimeToNext, which ends unlimited lives that have run out,
 * adds the lives that are due and withdraws reminders that are no longer needed. The end of
 * unlimited lives is derived from the player's record whenever that changes. The setters for the
 * count and the remaining time signal changes, and the counters on screen follow these.
 */
#include "game/lives/life_manager.h"

#include "framework/storage/key_value.h"
#include "framework/time/each_second.h"
#include "framework/time/time_utils.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/pushes/push_notifications_manager.h"
#include "game/shops/pending_action_utils.h"
#include "game/shops/product_id_inner.h"

#include <algorithm>

namespace game {

namespace {

constexpr const char* STORAGE_LIVES_KEY = "live_q";
constexpr const char* STORAGE_TIME_TO_ADD_LIFE = "live_add";
constexpr const char* STORAGE_LIFE_AT_STAKE = "live_at_stake";
constexpr const char* STORAGE_UNLIM_LIVES_SENT = "unlimLivesSent"; // a reminder is planned

constexpr std::int64_t remindBeforeEnd = TimeUtilsMS::hours(1);
constexpr std::int64_t remindAfterLastLife = 7'500'000; // the other four, and five minutes

} // namespace

// The listeners refer to the instance, so they have to go before it does.
void LifeManager::relogin() {
    EachSecond& driver = EachSecond::Instance();
    driver.signalEachSecond.RemoveListener(
        bind(std::ref(Instance()), &LifeManager::updateTimeToNext));
    driver.signalOnResume.RemoveListener(bind(std::ref(Instance()), &LifeManager::onAppResume));
    removeInstance();
}

void LifeManager::init() {
    // A device without a stored count starts with full lives.
    lifeQuantity_ = KeyValue::readInt(STORAGE_LIVES_KEY, fullLivesCount);
    timeToAddLife_ = KeyValue::readLong(STORAGE_TIME_TO_ADD_LIFE);
    Api::Instance().signalPlayerUpdated.AddListener(
        [](const Player& player) { Instance().onPlayerUpdated(player); });
    // Has to come before the first updateTimeToNext. A stored count of -20 with no end known yet
    // would look like unlimited lives that are over, and be replaced by five.
    onPlayerUpdated(Api::Instance().currentPlayer());
    EachSecond& driver = EachSecond::Instance();
    driver.signalEachSecond.AddListener(bind(std::ref(*this), &LifeManager::updateTimeToNext));
    driver.signalOnResume.AddListener(bind(std::ref(*this), &LifeManager::onAppResume));
    updateTimeToNext();
}

void LifeManager::onPlayerUpdated(const Player& player) {
    // What begins in the future comes from a wrong clock.
    unlimitedLivesEnd_ = player.unlimitedLifesStartTime > TimeUtilsMS::Now()
                             ? 0
                             : LivesPendingActionsUtils::endOfUnlimitedLives(player);
    planUnlimitedLivesReminder();
}

std::int64_t LifeManager::unlimitedLivesLeft() const {
    return std::max<std::int64_t>(unlimitedLivesEnd_ - TimeUtilsMS::Now(), 0);
}

void LifeManager::updateTimeToNext() {
    // A negative count is the mark of unlimited lives. It outlives their time until this turns it
    // into five.
    if (lifeQuantity_ < 0 && unlimitedLivesLeft() == 0) {
        makeLivesFull();
        KeyValue::flush(); // the disk may only know how many there were before
    }
    // After a long absence several are due.
    while (isTimeToAddLife()) {
        // The next time follows from the previous one, not from now, so minutes already waited
        // aren't lost. With 2 lives and one due 40 minutes ago, the third comes now, the fourth
        // was due 10 minutes ago and comes as well, and the next is due in 20 minutes.
        setLifeQuantity(lifeQuantity_ + 1);
        setTimeToAddLife(isFullLife() ? 0 : timeToAddLife_ + AddLifeEvery);
    }
    cancelFullLivesReminder();
}

// More than a question: it also sets the unlimited mark while that time lasts, and brings the
// remaining time up to date. The loop ends when it finds the lives full or the next one still
// ahead.
bool LifeManager::isTimeToAddLife() {
    cancelUnlimitedLivesReminder();
    if (std::int64_t left = unlimitedLivesLeft(); left > 0) {
        setLifeQuantity(UNLIM_QUANTITY);
        setTimeToNext(left);
        return false;
    }
    if (isFullLife()) {
        return false;
    }
    std::int64_t now = TimeUtilsMS::Now();
    // Otherwise the player would wait for as long as the clock was moved; now it is half an hour
    // at most.
    if (timeToAddLife_ > now + AddLifeEvery) { // the clock was set back
        setTimeToAddLife(now + AddLifeEvery);
    }
    setTimeToNext(std::max<std::int64_t>(timeToAddLife_ - now, 0));
    return timeToAddLife_ < now;
}

bool LifeManager::lacksLives() {
    updateTimeToNext();
    return !isUnlimitedLives() && !isFullLife();
}

bool LifeManager::useLife() {
    if (isUnlimitedLives()) {
        return true;
    }
    if (lifeQuantity_ < 1) {
        return false;
    }
    setLifeQuantity(lifeQuantity_ - 1);
    KeyValue::writeBool(STORAGE_LIFE_AT_STAKE, true);
    // 0 means that no wait is running. Going from 5 to 4 starts one, while a further loss leaves
    // the running wait as it is.
    if (timeToAddLife_ == 0) {
        setTimeToAddLife(TimeUtilsMS::Now() + AddLifeEvery);
    }
    if (lifeQuantity_ == 0) {
        isFullLivesNotificationCanceled_ = false;
        // With 10 minutes to the next life the reminder comes in 135: those 10 and the 125 of the
        // constant.
        PushNotificationsManager::scheduleFullLivesNotification(
            {.interval = timeToNext_ + remindAfterLastLife});
    }
    return true;
}

bool LifeManager::isLifeAtStake() const {
    return KeyValue::readBool(STORAGE_LIFE_AT_STAKE) && !isUnlimitedLives();
}

void LifeManager::endLevel() { KeyValue::writeBool(STORAGE_LIFE_AT_STAKE, false); }

// The mark is read before endLevel clears it, which is why a second call returns false. Lives that
// have filled up in the meantime hide the loss as well.
bool LifeManager::hasLostLifeUnseen() {
    bool isLost = isLifeAtStake();
    endLevel();
    return isLost && !isFullLife();
}

void LifeManager::returnLife() {
    if (isUnlimitedLives() || isFullLife()) {
        return;
    }
    setLifeQuantity(lifeQuantity_ + 1);
    // Back at five there is nothing to wait for, so the running time is cleared too. Below that it
    // runs on untouched.
    if (isFullLife()) {
        makeLivesFull();
    }
}

void LifeManager::makeLivesFull() {
    setLifeQuantity(fullLivesCount);
    setTimeToAddLife(0);
    setTimeToNext(0);
}

InnerProduct LifeManager::refillLivesProduct() const {
    return lifeQuantity_ > 1 ? ProductId_Inner::RefillLivesSmall()
                             : ProductId_Inner::RefillLivesFull();
}

void LifeManager::onAppResume() {
    // Sends the current values even if they are unchanged, since the setters stay silent then and
    // the labels would get nothing.
    EachSecond::onNextFrame([] {
        LifeManager& lives = Instance();
        lives.signalOnLifeQuantityChanged.Invoke(lives.lifeQuantity_);
        lives.signalOnTimeToNextChanged.Invoke(lives.timeToNext_);
    });
}

void LifeManager::setLifeQuantity(int quantity) {
    // Called with the same number on each tick of unlimited lives; the check saves writing and
    // signalling it again.
    if (lifeQuantity_ != quantity) {
        lifeQuantity_ = quantity;
        KeyValue::writeInt(STORAGE_LIVES_KEY, quantity);
        signalOnLifeQuantityChanged.Invoke(quantity);
    }
}

void LifeManager::setTimeToNext(std::int64_t time) {
    if (timeToNext_ != time) {
        timeToNext_ = time;
        signalOnTimeToNextChanged.Invoke(time);
    }
}

void LifeManager::setTimeToAddLife(std::int64_t time) {
    timeToAddLife_ = time;
    KeyValue::writeLong(STORAGE_TIME_TO_ADD_LIFE, time);
}

// --- Reminders ---

void LifeManager::planUnlimitedLivesReminder() {
    std::int64_t left = unlimitedLivesLeft();
    // With 3 hours left the reminder is set for 2 hours from now. The stored mark keeps a later
    // update of the player, or another start of the game, from planning a second one.
    if (left >= remindBeforeEnd && !KeyValue::readBool(STORAGE_UNLIM_LIVES_SENT)) {
        KeyValue::writeBool(STORAGE_UNLIM_LIVES_SENT, true);
        PushNotificationsManager::scheduleUnlimitedLivesNotification(
            {.interval = left - remindBeforeEnd});
    }
}

void LifeManager::cancelUnlimitedLivesReminder() {
    std::int64_t left = unlimitedLivesLeft();
    // The player is here during the last hour, so he needs no reminder. Clearing the mark lets the
    // next unlimited lives plan theirs.
    if (left > 0 && left < remindBeforeEnd && KeyValue::readBool(STORAGE_UNLIM_LIVES_SENT)) {
        KeyValue::writeBool(STORAGE_UNLIM_LIVES_SENT, false);
        PushNotificationsManager::cancelNotification("unlimLives");
    }
}

void LifeManager::cancelFullLivesReminder() {
    // The flag keeps this from cancelling on each tick. It isn't stored, so a new start cancels
    // once more if a level can be started; useLife lowers it when the last life goes.
    if (canStartLevel() && !isFullLivesNotificationCanceled_) {
        isFullLivesNotificationCanceled_ = true;
        PushNotificationsManager::cancelNotification("lives");
    }
}

} // namespace game
