#include "engine/values/random.h"
#include "match3/features/match3_config.h"

#include <gtest/gtest.h>

namespace match3 {
namespace {

class Setup : public testing::EmptyTestEventListener {
    // Features are registered once for the process, before any test: their ids depend on the order.
    void OnTestProgramStart(const testing::UnitTest&) override { Match3Config::init(); }

    // The same chance for each test, whichever ran before it.
    void OnTestStart(const testing::TestInfo&) override { engine::seedGlobalRandom(1); }
};

const bool isSetUp = (testing::UnitTest::GetInstance()->listeners().Append(new Setup), true);

} // namespace
} // namespace match3
