#pragma once

#include "bootstrap/remote_config/remote_config_package.h"
#include "engine/frame/task.h"
#include "engine/values/log.h"
#include "engine/values/ordered_map.h"
#include "engine/values/text.h"
#include "framework/values/singleton.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Where the values of RemoteConfig come from. A game hands over what its server sent, and then lets the
// tests begin:
//
//     RemoteConfigManager& config = RemoteConfigManager::Instance();
//     config.setRemoteConfig(JSONObject::read<RemoteConfigPackage>(JSONObject(text)));
//     Task<> starting = config.initAbTests(std::make_shared<MyTestRunner>());
//     co_await starting;
//
// Each player is drawn for a test once, and keeps his variant until the package lists that test as
// finished. A staged rollout gives its only variant to a share of the players that grows from package to
// package; whoever had it keeps it.

namespace bootstrap {

// What a test needs from the game. Analytics hear from it who sees what.
class IRemoteAbTestRunner {
public:
    virtual ~IRemoteAbTestRunner() = default;
    virtual bool isNewPlayer() = 0;
    // The player was drawn: for a variant, or for "skip", which changes nothing.
    virtual void onNewTestStart(const RemoteAbTest& /*test*/, const std::string& /*variantId*/) {}
    // At each start of the game, also the first.
    virtual void onTestContinue(const RemoteAbTest& /*test*/, const std::string& /*variantId*/) {}
};

struct StagedRolloutStatus {
    RemoteAbTest test;
    std::int32_t rolloutSegment = 0; // the player's draw, from 0 to 99

    const RemoteAbTestVariant& variant() const { return test.variants.front(); }
    bool isActive() const { return test.maxAudience >= rolloutSegment; }
};

class RemoteConfigManager final : public Singleton<RemoteConfigManager> {
public:
    static constexpr const char* STORAGE_KEY = "remote.ab-tests";

    // Before `initAbTests`. A later one, as after another login, is changed by the tests in which the player
    // is already; he is drawn for others at the next start.
    void setRemoteConfig(RemoteConfigPackage newConfig);

    // Nothing for what the package doesn't know. An entry that was asked for is listed from then on.
    std::optional<RemoteConfigLine> getLine(std::string_view id, std::string_view key);
    std::optional<RemoteConfigLine> getLineOfType(std::string_view id, std::string_view key,
                                                  RemoteConfigDataType type);
    std::int32_t getInt(std::string_view id, std::string_view key, std::int32_t defaultValue);
    float getFloat(std::string_view id, std::string_view key, float defaultValue);
    std::string getString(std::string_view id, std::string_view key, std::string defaultValue);
    bool getBool(std::string_view id, std::string_view key);
    LocalTime getTime(std::string_view id, std::string_view key, LocalTime defaultValue);
    bool hasInt(std::string_view id, std::string_view key);
    std::vector<RemoteConfigEntry> getRemoteConfigEntries() const;

    static void logMissingKey(std::string_view id, std::string_view key);
    static LogLevel logLevel(); // of what is missing
    static void setLogLevel(LogLevel level);

    // Once in the life of the process; further calls do nothing.
    Task<> initAbTests(std::shared_ptr<IRemoteAbTestRunner> runner);
    bool isAbTestsActive() const { return testRunner_ != nullptr; }

    // The tests for which the player was drawn, "skip" included.
    std::vector<std::string> getActiveTests() const;
    bool isTestActive(std::string_view testId) const { return activeTests_.contains(testId); }
    OptionalText getTestVariant(std::string_view testId) const;
    std::optional<RemoteAbTestVariant> getTestVariantInfo(std::string_view testId) const;
    const std::vector<StagedRolloutStatus>& stagedRollouts() const { return stagedRollouts_; }

    // Forgets what the player was drawn for. The changes stay until the game starts anew.
    void stopTest(std::string_view testId);

private:
    static bool canStartTest(const RemoteAbTest& test, bool isNewPlayer);
    std::string startTest(const RemoteAbTest& testInfo);
    void startRollout(const RemoteAbTest& test);
    void keepTests();
    void applyVariant(const RemoteAbTestVariant* variantInfo);
    void saveActiveTests() const;
    std::optional<RemoteConfigLine> getLineOrLog(std::string_view id, std::string_view key,
                                                 RemoteConfigDataType type);

    std::optional<RemoteConfigPackage> remoteConfig_;
    std::shared_ptr<IRemoteAbTestRunner> testRunner_;
    OrderedMap<std::string, std::string> activeTests_;
    OrderedMap<std::string, std::int32_t> activeRollouts_;
    std::vector<StagedRolloutStatus> stagedRollouts_;
};

} // namespace bootstrap
