#include "example/services.h"

#include "bootstrap/host/skelder_loading.h"
#include "bootstrap/remote_config/remote_config_manager.h"
#include "bootstrap/time/backend_time_manager.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/services/web.h"
#include "example/basket.h"

namespace example {

using namespace bootstrap;

namespace {

// The server says what time it is, and which settings it has changed.
Task<> askServer() {
    Task<WebAnswer> asking =
        platform().web->send({.url = "https://garden.example/start", .timeout = 5});
    WebAnswer answer = co_await asking;
    JSONObject json(answer.body); // empty without a network
    std::optional<JSONObject> settings = json.getObject("settings");
    if (settings && json.hasKey("time")) {
        BackendTimeManager::Instance()->setBackendTime(json.getLong("time"));
        KeyValue::writeString("settings", settings->ToString());
    }
}

// They also count without a network, and before the first answer those that the game came with.
JSONObject lastSettings() {
    return JSONObject(
        KeyValue::readString("settings", *platform().resources->readText("settings")));
}

class TestRunner final : public IRemoteAbTestRunner {
    // Who has none left isn't new.
    bool isNewPlayer() override { return KeyValue::readInt("vegetables", -1) < 0; }
};

} // namespace

LoadingTaskV2Ptr loadServices(const SkelderGameApiPtr& api) {
    return LoadingTaskV2::create(
        "services",
        {SkelderLoading::getTimeLoadingTask({api}, askServer),
         SkelderLoading::getRemoteConfigLoadingTask(lastSettings, std::make_shared<TestRunner>()),
         SkelderLoading::getLoadingTask({api}),
         SkelderLoading::getRewardedVideoLoadingTask(
             {api}, std::make_shared<RewardedVideoBasicConfig<>>())});
}

} // namespace example
