#include "match3/features/match3_config.h"

#include <gtest/gtest.h>

// Features are registered once for the process, before any test: their ids
// depend on the order.

namespace match3 {
namespace {

class Registration : public testing::Environment {
    void SetUp() override { Match3Config::init(); }
};

testing::Environment* const registration = testing::AddGlobalTestEnvironment(new Registration);

} // namespace
} // namespace match3
