// Somebody farms with a finger alone, is killed in the middle of it, and nothing counts twice.
#include "backend/played_game.h"
#include "game/farm/growth/farm_level_manager.h"

namespace backend {
namespace {

class FarmPlayTest : public PlayedGame {
public:
    static std::int64_t harvested() { return record().builder.barn.getBarnTotalQuantity(); }
    static bool isAllPlanted() {
        const std::vector<PlayerField>& fields = record().builder.fields;
        return std::ranges::count_if(fields, [](const PlayerField& f) { return f.product; }) >= 3;
    }
};

TEST_F(FarmPlayTest, FieldsArePlantedAndHarvestedFromTheFirstEveningOn) {
    beginAnew(1);
    ASSERT_TRUE(playUntil([] { return FarmLevelManager::Instance().isBuilderUnlocked(); }));
    player->isFarmer = true;
    ASSERT_TRUE(playUntil(isAllPlanted));
    killAndGoOn();
    player->isFarmer = true;
    std::int64_t before = harvested();
    clock.pass(300);
    ASSERT_TRUE(playUntil([&] { return harvested() >= before + 3; }));
    killAndGoOn();
}

} // namespace
} // namespace backend
