#include "game/hub/choose_level_scene.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

void ChooseLevelScene::describe(ComponentClass& c) {
    GameScene::describe(c);
    c.required("playerName", &ChooseLevelScene::playerName_);
}

LoadingTaskPtr ChooseLevelScene::getLoadingTask() {
    return getOpenSceneLoadingTask<ChooseLevelScene>("ChooseLevelScene");
}

void ChooseLevelScene::onStartBeforeVisible() {
    const Player& player = Api::Instance().currentPlayer();
    playerName_->setText(player.nickname.empty() ? player.name() : player.nickname);
}

} // namespace game
