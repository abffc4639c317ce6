#include "engine/engine_loop.h"
#include "engine/services/phone.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "game/analytics/statistics2.h"
#include "game/analytics/statistics2_facebook.h"
#include "game/analytics/statistics_providers.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

struct PlugIn final : JavaBridge {
    bool hasClass(const std::string&) override { return true; }
    bool hasMethod(const std::string&, const std::string&, const std::string&) override {
        return true;
    }
    void callVoid(const std::string&, const std::string&, const std::string& parcel) override {
        benchmark::DoNotOptimize(parcel.data());
    }
};
struct Network final : SocialSdk {
    bool isInitialised() override { return true; }
};

// Levels and tutorials report while the board moves.
void anEventToAllProviders(benchmark::State& state) {
    resetProcess();
    platform().java = std::make_shared<PlugIn>();
    platform().social = std::make_shared<Network>();
    platform().resources->replace("settings.json", R"({ "facebookAppId": "f",
        "devToDevAppId": "d", "devToDevKey": "secret", "appsFlyerKey": "a",
        "kochavaToken": "k", "kochavaEvents": ["Open Level"], "appMetricaKey": "m" })");
    Statistics2_Facebook::onSdkReady();
    initStatistics();
    Statistics2::setPlayerContext({"player", 3, 12});
    for (auto _ : state) {
        StatisticsParameters parameters{
            {"loses", 3}, {"levelBoosters", 1}, {"startingBoosters", 0}, {"coinsSpent", 900}};
        Statistics2::logEvent("Open Level", &parameters);
    }
    resetProcess();
}
BENCHMARK(anEventToAllProviders)->Unit(benchmark::kMicrosecond);

} // namespace
