#include "game/hub/trouble_mini_route.h"

#include "engine/values/process_value.h"
#include "framework/storage/key_value.h"
#include "framework/texts/translation.h"
#include "game/player/api_online.h"
#include "game/player/game_config.h"
#include "game/scenes/messages/message_pop_up.h"

#include <set>
#include <string_view>
#include <utility>

namespace game {

namespace {

ProcessValue<std::set<std::string_view>> told;

const char* trouble() {
    if (!KeyValue::flush()) {
        return "Your progress can't be saved. Is there still room on the disk?";
    }
    if (GameConfig::hasOwnServer() && !ApiOnline::isOnline()) {
        return "The farm's server doesn't answer. Your progress stays on this device.";
    }
    return nullptr;
}

} // namespace

void TroubleMiniRoute::miniRoute(GameScene& scene, MiniRouteParams&, CallbackVoid callback) {
    const char* message = trouble();
    if (!message || !told->insert(message).second) {
        callback();
        return;
    }
    MessagePopUp::createPopUp(
        scene, "TroublePopUp",
        {.message = Translation::_(message), .onClose = callback, .onButtonClick = callback});
}

} // namespace game
