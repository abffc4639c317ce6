#include "match3/board/host/feature_manager.h"

#include <gtest/gtest.h>

// Features are registered once for the process, before any test: their ids
// depend on the order.

namespace match3 {
namespace {

class Registration : public testing::Environment {
  void SetUp() override { TaskTypesConfig::registerTaskTypes(); }
};

testing::Environment *const registration =
    testing::AddGlobalTestEnvironment(new Registration);

} // namespace
} // namespace match3
