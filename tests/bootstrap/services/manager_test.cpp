/*
 * Checks that relogin() drops the current instance of a Manager, so that Instance() makes a new
 * one while a holder of the old one can tell that it no longer counts.
 */
#include "bootstrap/services/manager.h"

#include "support/engine_test.h"

namespace bootstrap {
namespace {

class Harvest final : public Manager<Harvest> {
public:
    void init() override {}
    void onRelogin() override { ++relogins; }
    bool counts() const { return isInstanceActive(); }

    int relogins = 0;
};

class ManagerTest : public EngineTest {};

TEST_F(ManagerTest, ALoginDropsTheServiceAndWhoStillUsesItCanTell) {
    // Without an instance there is nobody to tell, and none is made for it.
    Harvest::relogin();
    EXPECT_EQ(Harvest::instance(), nullptr);

    std::shared_ptr<Harvest> old = Harvest::Instance().shared_from_this();
    EXPECT_EQ(&Harvest::Instance(), old.get());
    EXPECT_TRUE(old->counts());

    Harvest::relogin();
    EXPECT_EQ(old->relogins, 1);
    EXPECT_NE(Harvest::Instance().instanceId(), old->instanceId());
    EXPECT_FALSE(old->counts());
}

} // namespace
} // namespace bootstrap
