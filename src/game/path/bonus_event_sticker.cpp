/*
 * Decides until when the button to the path is offered and what a press does. A press compares the
 * current event's number with the one stored on the device: if they match, the scene opens at
 * once, otherwise the pop-up asks first, and a yes leads through setOut as well.
 */
#include "game/path/bonus_event_sticker.h"

#include "framework/storage/key_value.h"
#include "game/path/bonus_collection_manager.h"
#include "game/path/bonus_collection_scene.h"
#include "game/path/bonus_level_info_pop_up.h"

namespace game {

namespace {

constexpr const char* STORAGE_SHOWN = "bonuscollection.shown"; // the event that the player knows

void setOut() {
    // Written only when the player sets out, so whoever turns the pop-up down is asked again at
    // the next press. A new event has another number and is introduced anew.
    KeyValue::writeInt(STORAGE_SHOWN, BonusCollectionManager::getBonusCollection().eventId);
    BonusCollectionScene::openScene({});
}

} // namespace

std::int64_t BonusEventSticker::availableUntil() const {
    const BonusCollectionManager& path = BonusCollectionManager::Instance();
    return path.isEventActive() ? path.getEndTime() : Never;
}

void BonusEventSticker::open(GameScene& hub) {
    if (KeyValue::readInt(STORAGE_SHOWN) == BonusCollectionManager::getBonusCollection().eventId) {
        setOut();
    } else {
        introduce(hub);
    }
}

Task<> BonusEventSticker::introduce(GameScene& hub) {
    Task<bool> asking = BonusLevelInfoPopUp::createPopUp(hub);
    if (co_await asking) {
        setOut();
    }
}

} // namespace game
