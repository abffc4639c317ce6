// Somebody farms with a finger alone, is killed in the middle of it, and nothing counts twice.
#include "backend/played_game.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/rules.h"

namespace backend {
namespace {

class FarmPlayTest : public PlayedGame {
public:
    static constexpr int Egg = 12;

    // He does nothing else, and looks after something different while all of it needs its time.
    bool farmUntil(const std::function<bool()>& isReached) {
        for (int looks = 0; looks < 400; ++looks) {
            farm();
            int presses = memory->presses;
            playOn(5);
            if (isReached()) {
                return true;
            }
            if (memory->presses == presses) {
                clock.pass(120);
            }
        }
        writePng(pictureOfScreen(), "build/stuck.png");
        ADD_FAILURE() << fmt::format("{}", fmt::join(memory->diary, "\n"));
        return false;
    }
    void farm() {
        player->isFarmer = true;
        player->mayPress = [](const GGButton& button) {
            const Object* part = &button.object();
            while (part && part->name() != "display" && part->name() != "rightPanel") {
                part = part->parent();
            }
            return !part; // the hub's own lead elsewhere
        };
    }
    bool has(int product) { return record().builder.barn.getProductQuantity(product) > 0; }
};

TEST_F(FarmPlayTest, AFingerLeadsFromTheFirstWheatToTheFirstEgg) {
    beginAnew(1);
    ASSERT_TRUE(playUntil([] { return FarmLevelManager::Instance().isBuilderUnlocked(); }));
    ASSERT_TRUE(farmUntil([&] { return has(BarnProductId::Wheat); }));
    killAndGoOn();

    ASSERT_EQ(
        server.changePlayer(record().playerId,
                            R"({"level": 70, "day": 11, "experience": 900, "crystals": 300})"),
        "");
    endGame();
    begin();
    ASSERT_TRUE(farmUntil([&] { return has(Egg); }));
    killAndGoOn();
    for (const char* deed : {"pulls Cow feed to an animal", "chooses what to sell",
                             "sends an order", "enlarges the barn"}) {
        EXPECT_TRUE(farmUntil([&] { return memory->tried.contains(deed); })) << deed;
    }
    killAndGoOn();
}

} // namespace
} // namespace backend
