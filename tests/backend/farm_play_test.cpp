// Somebody farms with a finger alone, is killed in the middle of it, and nothing counts twice.
#include "backend/played_game.h"
#include "game/farm/growth/farm_level_manager.h"
#include "game/farm/rules.h"
#include "game/hub/play_button.h"

namespace backend {
namespace {

class FarmPlayTest : public PlayedGame {
public:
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
            return !dynamic_cast<const PlayButton*>(&button) && button.object().name() != "tasks";
        };
    }
    bool has(int product) { return record().builder.barn.getProductQuantity(product) > 0; }
};

TEST_F(FarmPlayTest, AFingerLeadsToTheFirstWheat) {
    beginAnew(1);
    ASSERT_TRUE(playUntil([] { return FarmLevelManager::Instance().isBuilderUnlocked(); }));
    ASSERT_TRUE(farmUntil([&] { return has(BarnProductId::Wheat); }));
    killAndGoOn();
}

} // namespace
} // namespace backend
