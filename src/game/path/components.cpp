/*
 * Registers the component types of the path together, so that objects described in data can have
 * them; a new component of this folder has to be added to the list, and its describe names the
 * fields it needs.
 */
#include "game/components.h"

#include "engine/objects/component_class.h"
#include "game/path/bonus_collection_lives_pop_up.h"
#include "game/path/bonus_collection_scene.h"
#include "game/path/bonus_event_lives_autoupdate.h"
#include "game/path/bonus_event_sticker.h"
#include "game/path/bonus_level_button.h"
#include "game/path/bonus_level_info_pop_up.h"
#include "game/path/open_gift_pop_up.h"

namespace game {

void registerPathComponents() {
    registerComponents<BonusCollectionLivesPopUp, BonusCollectionScene, BonusEventLivesAutoupdate,
                       BonusEventSticker, BonusLevelButton, BonusLevelInfoPopUp, OpenGiftPopUp>();
}

} // namespace game
