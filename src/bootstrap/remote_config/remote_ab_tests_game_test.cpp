/*
 * Draws the state of the A/B tests for a tester: the tests held, the values of a picked one, the
 * remote config and the rollouts. All of it is asked from RemoteConfigManager at each drawing; the
 * widget itself remembers only the picked test and the toggle.
 */
#include "bootstrap/remote_config/remote_ab_tests_game_test.h"

#include "bootstrap/remote_config/remote_config_manager.h"
#include "engine/ui/developer_gui.h"

#include <fmt/format.h>

namespace bootstrap {

namespace {

void drawEntries(DeveloperGui& gui, const std::vector<RemoteConfigEntry>& entries) {
    bool isEmpty = true;
    for (const RemoteConfigEntry& entry : entries) {
        for (const auto& [key, line] : entry.configLines) {
            gui.label(fmt::format("{}/{}: {}", entry.id, key, line.ToString()));
            isEmpty = false;
        }
    }
    // Also the answer for entries that are there but have no lines.
    if (isEmpty) {
        gui.label("<Nothing>");
    }
}

} // namespace

bool RemoteAbTestsGameTest::isActive() const {
    return RemoteConfigManager::Instance().isAbTestsActive();
}

void RemoteAbTestsGameTest::drawWidget(DeveloperGui& gui) {
    RemoteConfigManager& manager = RemoteConfigManager::Instance();
    std::vector<std::string> tests = manager.getActiveTests();
    gui.header("Active Tests");
    for (const std::string& testId : tests) {
        // Players left out of a test are listed too, with "skip".
        gui.label(fmt::format("- {}: {}", testId, manager.getTestVariant(testId).value_or("")));
    }
    if (!tests.empty()) {
        gui.header("Test info");
        gui.dropdownFormatted("Test", testToStop_, tests,
                              [this](const std::string& picked) { testToStop_ = picked; });
    }
    // Doesn't depend on the list above, so a picked test stays here until it is stopped.
    if (!testToStop_.empty()) {
        bool isStopped = gui.button("Stop " + testToStop_);
        gui.header("Config");
        if (auto variant = manager.getTestVariantInfo(testToStop_)) {
            drawEntries(gui, variant->entries);
        } else {
            gui.label("<Missing>");
        }
        // The click is acted on after the variant was drawn, so this drawing still shows its
        // values. Clearing the name closes the section at the next one.
        if (isStopped) {
            manager.stopTest(testToStop_);
            testToStop_.clear();
        }
    }
    gui.header("Remote config");
    showRemoteConfig_ = gui.toggle("Show Config", showRemoteConfig_);
    if (showRemoteConfig_) {
        drawEntries(gui, manager.getRemoteConfigEntries());
    }
    gui.header("Active Rollouts");
    for (const StagedRolloutStatus& rollout : manager.stagedRollouts()) {
        // Reads like "stage 12 / 30": the number drawn for the player, then the test's audience.
        gui.label(fmt::format("- [{}] {} stage {} / {}", rollout.isActive() ? "True" : "False",
                              rollout.test.testId, rollout.rolloutSegment,
                              rollout.test.maxAudience));
    }
}

} // namespace bootstrap
