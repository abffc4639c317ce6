#include "game/social/friend_visit_scene.h"

#include "engine/objects/field_kinds.h"
#include "framework/device/sound_manager.h"
#include "framework/loading/loading_task_list.h"
#include "framework/texts/translation.h"
#include "game/analytics/analytics_manager.h"
#include "game/farm/map/world_renderer.h"
#include "game/hub/choose_level_scene.h"
#include "game/player/api.h"
#include "game/player/player.h"
#include "game/scenes/loading_scene.h"
#include "game/scenes/widgets/candy_label.h"
#include "game/scenes/widgets/gg_button.h"
#include "game/social/friends_manager.h"
#include "game/social/player_avatar_viewer.h"

#include <algorithm>

namespace game {

namespace {

// Neighbours agree at once.
std::string answerOf(const PlayerShort& invited) {
    const std::vector<std::string>& friends = Api::Instance().currentPlayer().friends;
    return std::ranges::count(friends, invited.playerId) == 0
               ? Translation::_("Your invitation has been sent")
               : Translation::_("{name} is your friend now!", {{"name", invited.friendName()}});
}

} // namespace

void FriendVisitScene::describe(ComponentClass& c) {
    c.optional("Sound_Background", &FriendVisitScene::backgroundSound_);
    c.required("backButton", &FriendVisitScene::backButton_);
    c.required("friendName", &FriendVisitScene::friendName_);
    c.required("friendAvatar", &FriendVisitScene::friendAvatar_);
    c.required("worldRenderer", &FriendVisitScene::worldRenderer_);
    c.required("addFriendLayout", &FriendVisitScene::addFriendLayout_);
    c.required("buttonAddFriend", &FriendVisitScene::buttonAddFriend_);
    c.required("buttonAddFriendOverflow", &FriendVisitScene::buttonAddFriendOverflow_);
    c.required("buttonDeleteFriend", &FriendVisitScene::buttonDeleteFriend_);
}

void FriendVisitScene::openVisitFriend(Params args) {
    LoadingScene::executeLoadingTaskInteractive(getLoadingTask(std::move(args)));
}

LoadingTaskPtr FriendVisitScene::getLoadingTask(Params args,
                                                Callback<FriendVisitScene> sceneCallback) {
    return getOpenSceneLoadingTask<FriendVisitScene>(
        "FriendVisitScene", [args = std::move(args),
                             sceneCallback = std::move(sceneCallback)](FriendVisitScene& scene) {
            scene.init(args);
            if (sceneCallback) {
                sceneCallback(scene);
            }
        });
}

void FriendVisitScene::init(Params args) {
    params_ = std::move(args);
    addFriendLayout_.setState(initFriendState());
    AnalyticsManager::Instance().logSocialEvent(SocialAnalyticsEvents::VisitFriendFarm);
}

FriendVisitScene::FriendsLayout FriendVisitScene::initFriendState() const {
    FriendsManager& friends = FriendsManager::Instance();
    if (friends.canDeleteFriend(params_.player)) {
        return FriendsLayout::DeleteFriend;
    }
    if (friends.canAddFriend(params_.player)) {
        return FriendsLayout::AddFriend;
    }
    return friends.canAddFriendIfHasSlots(params_.player) ? FriendsLayout::AddFriendOverflow
                                                          : FriendsLayout::NoAction;
}

LoadingTaskPtr FriendVisitScene::getBeforeStartLoadingTask() {
    signalOnPopUpOpened.AddListener(bind(worldRenderer_.get(), &WorldRenderer::onWindowOpened));
    buttonAddFriend_->signalOnClick.AddListener(bind(this, &FriendVisitScene::onAddFriend));
    buttonAddFriendOverflow_->signalOnClick.AddListener(
        bind(this, &FriendVisitScene::onAddFriendOverflow));
    buttonDeleteFriend_->signalOnClick.AddListener(bind(this, &FriendVisitScene::onDeleteFriend));

    auto list = std::make_shared<LoadingTaskList>();
    list->addTask(worldRenderer_->getDrawAllWorldLoadingTask(
                      std::make_unique<FriendWorldStateInfo>(params_.player)),
                  90);
    list->addTask(LoadingTaskSimple::createSync([this] { initButtons(); }), 10);
    return list;
}

void FriendVisitScene::initButtons() {
    backButton_->signalOnClick.AddListener(bind(this, &FriendVisitScene::onBackClick));
    friendName_->setText(params_.player.friendName());
    friendAvatar_->changeAvatar(params_.player);
}

void FriendVisitScene::onStartFullyVisible() {
    if (backgroundSound_) {
        SoundManager::playBackgroundMusic(backgroundSound_);
    }
}

CallbackSuccess FriendVisitScene::telling(std::function<std::string()> success,
                                          FriendsLayout before) {
    addFriendLayout_.setState(FriendsLayout::NoAction);
    return
        [scene = Ref<FriendVisitScene>(this), success = std::move(success), before](bool isDone) {
            if (scene) {
                scene->showToast(isDone ? success()
                                        : Translation::_("That didn't arrive. Please try again."));
                scene->addFriendLayout_.setState(isDone ? FriendsLayout::NoAction : before);
            }
        };
}

void FriendVisitScene::onAddFriend() {
    FriendsManager::Instance().sendFriendRequest(
        params_.player,
        telling([host = params_.player] { return answerOf(host); }, FriendsLayout::AddFriend));
}

void FriendVisitScene::onAddFriendOverflow() {
    showToast(Translation::_("You have reached maximum friends limit"));
}

void FriendVisitScene::onDeleteFriend() {
    FriendsManager::Instance().deleteFriend(
        params_.player, telling([] { return Translation::_("You are not friends any more"); },
                                FriendsLayout::DeleteFriend));
}

void FriendVisitScene::onBackClick() {
    ChooseLevelScene::Params params;
    params.openFriendsPopUp = true;
    LoadingScene::executeLoadingTaskInteractive(ChooseLevelScene::getLoadingTask(params));
}

} // namespace game
