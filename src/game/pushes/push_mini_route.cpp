#include "game/pushes/push_mini_route.h"

#include "game/player/game_story.h"
#include "game/player/level_manager.h"
#include "game/pushes/push_permission_route.h"
#include "game/scenes/mini_route.h"

namespace game {

void PushMiniRoute::miniRoute(GameScene& /*scene*/, MiniRouteParams& args, CallbackVoid callback) {
    if (!args.freshStart &&
        LevelManager::Instance().playerNextLevel() > GameStory::AskPushPermissions) {
        PushPermissionRoute::checkPushPermissions();
    }
    callback();
}

} // namespace game
