/*
 * Passes each statistics call on to all registered providers, in the order they were added.
 * Providers, the user data and two flags live in one process-wide hub. User data set before `init`
 * is held there and handed out by `init`; later data goes out at once. Events pass through
 * `report`, which drops them while `doNotReport` is set, whereas user data goes straight to
 * `tellAll`.
 */
#include "game/analytics/statistics2.h"

#include "engine/values/log.h"
#include "engine/values/process_value.h"

#include <utility>
#include <vector>

namespace game {

namespace {

struct Hub {
    std::vector<std::shared_ptr<IStatisticsProvider>> providers;
    std::optional<StatisticsUserData> user;
    bool isInitialised = false;
    bool doNotReport = false;
};
ProcessValue<Hub> hub;

// The arguments are passed on as lvalues and never moved, because the next provider needs them
// too. `Args` and `Given` are deduced apart, so a plain std::string can serve a `const
// std::string&` parameter. A provider must not add another one during a call, as that could
// invalidate this loop.
template <class... Args, class... Given>
void tellAll(void (IStatisticsProvider::*what)(Args...), Given&&... given) {
    for (const std::shared_ptr<IStatisticsProvider>& provider : hub->providers) {
        attempt([&] { ((*provider).*what)(given...); });
    }
}

template <class... Args, class... Given>
void report(void (IStatisticsProvider::*what)(Args...), Given&&... given) {
    if (!hub->doNotReport) {
        tellAll(what, given...);
    }
}

} // namespace

// A new provider is not told of user data that has already gone out, so add providers before
// `init`.
void Statistics2::addProvider(std::shared_ptr<IStatisticsProvider> provider) {
    hub->providers.push_back(std::move(provider));
}

void Statistics2::init() {
    // The flag is set even when there is no user yet, so a later `setPlayerContext` reaches the
    // providers directly. A second call does nothing.
    if (!std::exchange(hub->isInitialised, true) && hub->user) {
        tellAll(&IStatisticsProvider::setUserData, *hub->user);
    }
}

void Statistics2::setPlayerContext(StatisticsUserData data) {
    if (hub->isInitialised) {
        setUserData(std::move(data));
    } else {
        // Only the newest data is kept: of two calls before `init`, providers see the second.
        hub->user = std::move(data);
    }
}

void Statistics2::setUserData(StatisticsUserData data) {
    hub->user = std::move(data);
    tellAll(&IStatisticsProvider::setUserData, *hub->user);
}

// Points into the hub, so what it shows changes with the next user data or level-up; copy what has
// to last.
const StatisticsUserData* Statistics2::userData() { return hub->user ? &*hub->user : nullptr; }

int Statistics2::currentLevel() { return hub->user ? hub->user->level : 0; }

// Returns a reference, so callers switch reporting off and on by assigning to it.
bool& Statistics2::doNotReport() { return hub->doNotReport; }

void Statistics2::logLevelUp(int newLevel) {
    // The level only rises: at level 7, a call with 8 is told, while 7 or 5 is ignored. While
    // reporting is off, the stored level stays as it is too.
    if (!hub->doNotReport && hub->user && hub->user->level < newLevel) {
        // Set before the providers are told, so one that asks for `currentLevel()` in its handler
        // gets the new level.
        hub->user->level = newLevel;
        tellAll(&IStatisticsProvider::logLevelUp, newLevel);
    }
}

// The same `parameters` pointer goes to each provider in turn, so what one changes in it the next
// one sees. This holds for the other calls that take it as well.
void Statistics2::logRealMoneyPaymentCancel(const RealMoneyPayment& payment,
                                            StatisticsParameters* parameters) {
    report(&IStatisticsProvider::logRealMoneyPaymentCancel, payment, parameters);
}

void Statistics2::logRealMoneyPaymentInitiated(const RealMoneyPayment& payment,
                                               StatisticsParameters* parameters) {
    report(&IStatisticsProvider::logRealMoneyPaymentInitiated, payment, parameters);
}

void Statistics2::logRealMoneyPayment(const RealMoneyPayment& payment,
                                      StatisticsParameters* parameters) {
    report(&IStatisticsProvider::logRealMoneyPayment, payment, parameters);
}

void Statistics2::logInnerMoneyPayment(const InnerMoneyPayment& payment,
                                       StatisticsParameters* parameters) {
    report(&IStatisticsProvider::logInnerMoneyPayment, payment, parameters);
}

void Statistics2::logFlowPoint(const std::string& category, const std::string& name) {
    report(&IStatisticsProvider::logFlowPoint, category, name);
}

void Statistics2::logLevelWin(int level, StatisticsParameters* parameters) {
    report(&IStatisticsProvider::logLevelWin, level, parameters);
}

void Statistics2::logLevelLose(int level, StatisticsParameters* parameters) {
    report(&IStatisticsProvider::logLevelLose, level, parameters);
}

void Statistics2::logFirstSessionStep(int id, const std::string& name, std::int64_t duration) {
    report(&IStatisticsProvider::logFirstSessionStep, id, name, duration);
}

void Statistics2::logEvent(const std::string& name, StatisticsParameters* parameters) {
    report(&IStatisticsProvider::logEvent, name, parameters);
}

void Statistics2::logFirstSessionFinish(FirstSessionFinishReason reason, int lastId,
                                        const std::string& lastName) {
    report(&IStatisticsProvider::logFirstSessionFinish, reason, lastId, lastName);
}

void Statistics2::logServiceEvent(const std::string& type) {
    report(&IStatisticsProvider::logServiceEvent, type);
}

void Statistics2::logAhaMoment() { report(&IStatisticsProvider::logAhaMoment); }

void Statistics2::setCustomValue(const std::string& key, const StatisticsParameters::Value& value) {
    report(&IStatisticsProvider::setCustomValue, key, value);
}

} // namespace game
