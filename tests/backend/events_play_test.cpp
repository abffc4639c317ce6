// Somebody plays for the events with a finger alone: nothing on the way may hold him up.
#include "backend/played_game.h"
#include "game/hub/play_button.h"
#include "game/nest/grow_up_event_manager.h"
#include "game/path/bonus_collection_manager.h"

namespace backend {
namespace {

class EventsPlayTest : public PlayedGame {
protected:
    void beginOnLevel35() {
        clock.setUtcMilliseconds(1'700'200'000'000); // a Friday
        beginAnew(3); // somebody who never loses all lives of the event, and so needn't wait
        ASSERT_EQ(server.changePlayer(record().playerId, R"({"level":34,"day":4})"), "");
        endGame();
        begin();
    }
};

TEST_F(EventsPlayTest, AFingerLeadsGrandpaToTheFair) {
    beginOnLevel35();
    player->wishes = {"ChooseLevelScene/events/path"};
    player->mayPress = [](const GGButton& button) {
        return !dynamic_cast<const PlayButton*>(&button) && button.object().name() != "home";
    };
    EXPECT_TRUE(playUntil([] { return record().bonusCollection.gifts == 3; }));
    EXPECT_FALSE(BonusCollectionManager::Instance().isEventActive());
}

TEST_F(EventsPlayTest, AFingerRaisesTheOwl) {
    beginOnLevel35();
    EXPECT_TRUE(playUntil([] { return record().growUpEventGiftLevel == 34 + 12; }));
    EXPECT_FALSE(GrowUpEventManager::Instance().isGrowUpEventNow());
}

} // namespace
} // namespace backend
