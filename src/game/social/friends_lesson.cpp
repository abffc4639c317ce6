#include "game/social/friends_lesson.h"

#include "framework/signals/awaitable_callback.h"
#include "framework/texts/translation.h"
#include "game/farm/story/task_scenes.h"
#include "game/hub/choose_level_scene.h"
#include "game/player/api_online.h"
#include "game/scenes/block_gui.h"
#include "game/scenes/tutorial/lesson_step.h"
#include "game/social/farm_friends_button.h"
#include "game/social/farm_friends_pop_up.h"
#include "game/social/friends_manager.h"

namespace game {

namespace {

constexpr const char* Scene = "special-visitfriends-tutorial";

Task<bool> leadToFriends(ChooseLevelScene& hub) {
    const auto* button = hub.object().findInChildren<FarmFriendsButton>();
    if (!button) {
        co_return false;
    }
    BlockGUI allBut(hub.object());
    allBut.ignoreLayer(button->object());
    Task<> opening = nextRaise(hub.signalOnPopUpOpened);
    Task<bool> leading = teach(hub, {.text = Translation::_("Tap this icon to check your friends."),
                                     .target = [button] { return &button->object(); },
                                     .isDone = [opening] { return opening.isDone(); }});
    co_return co_await leading;
}

} // namespace

Task<bool> showFriends(ChooseLevelScene& hub) {
    FriendsManager& friends = FriendsManager::Instance();
    if (!ApiOnline::isOnline() || !friends.areFriendsLoaded() || !friends.getRandomFriend()) {
        co_return false;
    }
    AwaitableCallback<bool> told;
    startCustomTaskAnimation(Scene, told);
    co_await told;

    Task<bool> leading = leadToFriends(hub);
    Ref<FarmFriendsPopUp> popUp =
        co_await leading ? Object::findAnywhere<FarmFriendsPopUp>() : nullptr;
    if (!popUp) {
        co_return false;
    }
    popUp->openFriendsTab(); // letters may wait as well
    auto visit = [popUp]() -> const Object* {
        const Object* known = popUp ? findButton(*popUp, "visit") : nullptr;
        return known || !popUp ? known : findButton(*popUp, "visitStranger");
    };
    Task<bool> doing = teachIn(hub, *popUp, {.target = visit, .isDone = [popUp] {
                                                 return popUp && popUp->isOneFriendClicked();
                                             }});
    bool isDone = co_await doing;
    if (popUp) {
        popUp->hideInitiated();
    }
    co_return isDone;
}

} // namespace game
