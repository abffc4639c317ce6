/*
 * Holds the server's package and lays over it the variants that the player was drawn for. The
 * getters look up a line by id, key and type, and fall back when it is missing or not set.
 * `initAbTests` needs `setRemoteConfig` before it: it reads earlier draws, forgets finished tests,
 * draws for new ones and writes the variants' values into the package itself, so the getters
 * needn't know of tests. A later package comes without those values, and `keepTests` puts them in
 * again.
 */
#include "bootstrap/remote_config/remote_config_manager.h"

#include "engine/values/process_value.h"
#include "engine/values/random.h"
#include "framework/storage/secured_key_value.h"
#include "framework/values/random.h"

#include <algorithm>
#include <utility>

namespace bootstrap {

namespace {

// One level for the whole process, Error until `setLogLevel` changes it.
ProcessValue<LogLevel> missingKeyLevel{[] { return LogLevel::Error; }};

// What the player was drawn for, as it is kept.
struct ActiveTestHolder final : JSONSupport {
    // Variant ids by test id, with "skip" for a test that left the player out.
    OrderedMap<std::string, std::string> activeTests;
    // The number drawn for each rollout, by test id.
    OrderedMap<std::string, std::int32_t> activeRollouts;

    JSONObject toJSON() const override {
        JSONObject json;
        // These names are in the players' storage. Under others the earlier draws wouldn't be
        // found, and everybody would be drawn anew.
        json.set("at", JSONArray::toArrayDictionary(activeTests));
        json.set("ar", JSONArray::toArrayDictionary(activeRollouts));
        return json;
    }
    void fromJSON(const JSONObject& json) override {
        for (auto& [testId, variantId] :
             JSONArray::readDictionaryFromStrings(json.getArray("at"))) {
            activeTests.set(testId, variantId.value_or(""));
        }
        activeRollouts = JSONArray::readDictionaryFromStringsInts(json.getArray("ar"));
    }
};

int drawPercent() { return globalRandom().below(100); }

} // namespace

void RemoteConfigManager::setRemoteConfig(RemoteConfigPackage newConfig) {
    remoteConfig_ = std::move(newConfig);
    // Once tests have begun, the player must keep his variants' values under the new package too.
    if (isAbTestsActive()) {
        keepTests();
    }
}

std::optional<RemoteConfigLine> RemoteConfigManager::getLine(std::string_view id,
                                                             std::string_view key) {
    if (!remoteConfig_) {
        return std::nullopt;
    }
    const auto& lines = remoteConfig_->getOrCreate(id).configLines;
    auto line = lines.find(key);
    // A copy, which stays good when another package replaces this one.
    return line == lines.end() ? std::nullopt : std::optional(line->second);
}

std::optional<RemoteConfigLine> RemoteConfigManager::getLineOfType(std::string_view id,
                                                                   std::string_view key,
                                                                   RemoteConfigDataType type) {
    std::optional<RemoteConfigLine> line = getLine(id, key);
    // A line of another type counts as missing: `getFloat` doesn't find an Integer.
    return line && line->dataType == type ? line : std::nullopt;
}

std::optional<RemoteConfigLine> RemoteConfigManager::getLineOrLog(std::string_view id,
                                                                  std::string_view key,
                                                                  RemoteConfigDataType type) {
    std::optional<RemoteConfigLine> line = getLineOfType(id, key, type);
    // A line that says 0 or has an empty text is there, so it gives the default without a log.
    if (!line) {
        logMissingKey(id, key);
    }
    return line;
}

std::int32_t RemoteConfigManager::getInt(std::string_view id, std::string_view key,
                                         std::int32_t defaultValue) {
    auto line = getLineOrLog(id, key, RemoteConfigDataType::Integer);
    // With a default of 20, a line of 0 gives 20, while 5 and -5 come back as they are.
    return line && line->intValue != 0 ? line->intValue : defaultValue;
}

float RemoteConfigManager::getFloat(std::string_view id, std::string_view key, float defaultValue) {
    auto line = getLineOrLog(id, key, RemoteConfigDataType::Float);
    // Whether a float is set is judged by `intValue` too, not by `floatValue`.
    return line && line->intValue != 0 ? line->floatValue() : defaultValue;
}

std::string RemoteConfigManager::getString(std::string_view id, std::string_view key,
                                           std::string defaultValue) {
    auto line = getLineOrLog(id, key, RemoteConfigDataType::String);
    return line && !line->stringValue.empty() ? line->stringValue : defaultValue;
}

bool RemoteConfigManager::getBool(std::string_view id, std::string_view key) {
    auto line = getLineOrLog(id, key, RemoteConfigDataType::Integer);
    // There is no default here: a missing line, 0 and negative numbers are all false.
    return line && line->intValue > 0;
}

LocalTime RemoteConfigManager::getTime(std::string_view id, std::string_view key,
                                       LocalTime defaultValue) {
    auto line = getLineOrLog(id, key, RemoteConfigDataType::DeviceDate);
    // An empty text means "not set" and never reaches `dateValue`.
    return line && !line->stringValue.empty() ? line->dateValue() : defaultValue;
}

bool RemoteConfigManager::hasInt(std::string_view id, std::string_view key) {
    // Goes round `getLineOrLog`, as asking whether a number is there is no error.
    auto line = getLineOfType(id, key, RemoteConfigDataType::Integer);
    return line && line->intValue != 0;
}

// Copies the entries as they stand, with the variants' values already in them.
std::vector<RemoteConfigEntry> RemoteConfigManager::getRemoteConfigEntries() const {
    std::vector<RemoteConfigEntry> all;
    if (remoteConfig_) {
        for (const auto& [id, entry] : remoteConfig_->entries) {
            all.push_back(entry);
        }
    }
    return all;
}

void RemoteConfigManager::logMissingKey(std::string_view id, std::string_view key) {
    log(logLevel(), "[Remote config] Missing " + std::string(id) + "/" + std::string(key));
}

LogLevel RemoteConfigManager::logLevel() { return *missingKeyLevel; }
void RemoteConfigManager::setLogLevel(LogLevel level) { *missingKeyLevel = level; }

Task<> RemoteConfigManager::initAbTests(std::shared_ptr<IRemoteAbTestRunner> runner) {
    if (!remoteConfig_) {
        // `testRunner_` is still unset here, so a later call can begin once there is a package.
        logError("[Remote config] Tests need setRemoteConfig before them");
        co_return;
    }
    if (testRunner_) {
        co_return;
    }
    // Set before the wait, so that a second call during the reading returns above instead of
    // drawing as well.
    testRunner_ = std::move(runner);
    auto reading = SecuredKeyValue::readAsync<ActiveTestHolder>(STORAGE_KEY);
    if (std::optional<ActiveTestHolder>& stored = co_await reading) {
        activeTests_ = std::move(stored->activeTests);
        activeRollouts_ = std::move(stored->activeRollouts);
    }
    bool isNew = testRunner_->isNewPlayer();
    // Forgets the draws of finished tests first, so that storage doesn't gather them.
    for (const std::string& testId : remoteConfig_->finishedTests) {
        stopTest(testId);
    }
    for (const RemoteAbTest& test : remoteConfig_->activeTests) {
        // Staged rollouts get no variant drawn here, because `canStartTest` refuses them. The loop
        // below takes them.
        if (!isTestActive(test.testId) && canStartTest(test, isNew)) {
            startTest(test);
        }
        // Holds for a test drawn just now as well as for an earlier one, so a new test reports its
        // start and then its continuing. "skip" is reported too.
        if (OptionalText variantId = getTestVariant(test.testId)) {
            logInfo("[Remote config] Test " + test.testId + ": " + *variantId);
            applyVariant(test.getVariant(*variantId));
            testRunner_->onTestContinue(test, *variantId);
        }
    }
    for (const RemoteAbTest& test : remoteConfig_->activeTests) {
        if (test.audience == AbTestAudience::StagedRollout) {
            startRollout(test);
        }
    }
}

std::vector<std::string> RemoteConfigManager::getActiveTests() const {
    std::vector<std::string> ids;
    for (const auto& [testId, variantId] : activeTests_) {
        ids.push_back(testId);
    }
    return ids;
}

// None means never drawn, while "skip" means drawn and left out.
OptionalText RemoteConfigManager::getTestVariant(std::string_view testId) const {
    auto found = activeTests_.find(testId);
    return found == activeTests_.end() ? std::nullopt : OptionalText(found->second);
}

std::optional<RemoteAbTestVariant>
RemoteConfigManager::getTestVariantInfo(std::string_view testId) const {
    OptionalText variantId = getTestVariant(testId);
    if (!variantId || !remoteConfig_) {
        return std::nullopt;
    }
    // The player's draw may be older than the package, so the test or its variant may not be
    // listed any more. Both cases give none.
    auto test = std::ranges::find(remoteConfig_->activeTests, testId, &RemoteAbTest::testId);
    const RemoteAbTestVariant* variant =
        test == remoteConfig_->activeTests.end() ? nullptr : test->getVariant(*variantId);
    return variant ? std::optional(*variant) : std::nullopt;
}

bool RemoteConfigManager::canStartTest(const RemoteAbTest& test, bool isNewPlayer) {
    // `startTest` picks one of the variants at random, so an empty list must not get there.
    if (test.maxAudience == 0 || test.variants.empty()) {
        return false;
    }
    return test.audience == AbTestAudience::AllPlayers ||
           (test.audience == AbTestAudience::NewPlayersOnly && isNewPlayer);
}

std::string RemoteConfigManager::startTest(const RemoteAbTest& testInfo) {
    if (OptionalText variantId = getTestVariant(testInfo.testId)) {
        return *variantId;
    }
    // Two draws: whether the player takes part, then which variant he gets. "skip" is kept like a
    // variant, so that the next start finds it and doesn't draw him again.
    std::string variantId = drawPercent() <= testInfo.maxAudience
                                ? URandom::getArrayRandomElement(testInfo.variants).variantId
                                : "skip";
    activeTests_.set(testInfo.testId, variantId);
    saveActiveTests();
    testRunner_->onNewTestStart(testInfo, variantId);
    return variantId;
}

void RemoteConfigManager::startRollout(const RemoteAbTest& test) {
    // The draw decides whether the player gets the variant, not which one, so there has to be
    // exactly one.
    if (test.variants.size() != 1) {
        return;
    }
    // Drawn once and kept, so that the player has the same number at every start. `keepTests`
    // comes here with the number already there.
    if (!activeRollouts_.contains(test.testId)) {
        activeRollouts_.set(test.testId, drawPercent());
        saveActiveTests();
    }
    stagedRollouts_.push_back({test, activeRollouts_.at(test.testId)});
    if (stagedRollouts_.back().isActive()) {
        applyVariant(&test.variants.front());
    }
}

void RemoteConfigManager::keepTests() {
    // `startRollout` appends, so the rollouts would be listed twice after a second package without
    // this.
    stagedRollouts_.clear();
    for (const RemoteAbTest& test : remoteConfig_->activeTests) {
        // Takes up only what was drawn before. A test that is new in this package gets no draw
        // here.
        if (OptionalText variantId = getTestVariant(test.testId)) {
            applyVariant(test.getVariant(*variantId));
        }
        if (activeRollouts_.contains(test.testId)) {
            startRollout(test);
        }
    }
}

// The values that the variant put into the package stay there until another package comes.
void RemoteConfigManager::stopTest(std::string_view testId) {
    bool wasDrawn = activeTests_.erase(testId);
    // The rollout is erased on the left of `||`, so it happens in any case. The other way round,
    // it would be left out whenever a variant was erased.
    if (activeRollouts_.erase(testId) || wasDrawn) {
        saveActiveTests();
    }
}

void RemoteConfigManager::applyVariant(const RemoteAbTestVariant* variantInfo) {
    // Null when the package has no variant of that id, and then its own values stand.
    if (variantInfo) {
        for (const RemoteConfigEntry& entry : variantInfo->entries) {
            remoteConfig_->getOrCreate(entry.id).overrideWith(entry);
        }
    }
}

// Both maps go into one record under one key, so a change to either writes both.
void RemoteConfigManager::saveActiveTests() const {
    ActiveTestHolder holder;
    holder.activeTests = activeTests_;
    holder.activeRollouts = activeRollouts_;
    SecuredKeyValue::writeAsyncLater(STORAGE_KEY, holder);
}

} // namespace bootstrap
