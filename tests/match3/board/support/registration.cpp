#include "match3/features/match3_config.h"

#include <gtest/gtest.h>

namespace match3 {
namespace {

// Features are registered once for the process, before any test: their ids depend on the order.
class Registration : public testing::EmptyTestEventListener {
    void OnTestProgramStart(const testing::UnitTest&) override { Match3Config::init(); }
};

const bool isRegistered =
    (testing::UnitTest::GetInstance()->listeners().Append(new Registration), true);

} // namespace
} // namespace match3
