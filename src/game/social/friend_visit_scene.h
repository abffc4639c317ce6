#pragma once

#include "engine/sound/sound_clip.h"
#include "game/player/player_short.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/widgets/state_layout.h"

#include <functional>
#include <memory>
#include <string>

namespace game {

class PlayerAvatarViewer;
class WorldRenderer;

// Somebody else's farm, as he has it now. The visitor looks around, and may offer his friendship.
class FriendVisitScene final : public GameScene {
public:
    static void describe(ComponentClass& c);

    struct Params {
        PlayerShort player; // a copy: the lists of friends are read anew meanwhile
    };
    static void openVisitFriend(Params args); // behind the loading screen
    static LoadingTaskPtr getLoadingTask(Params args,
                                         Callback<FriendVisitScene> sceneCallback = {});

    enum class FriendsLayout { NoAction, AddFriend, DeleteFriend, AddFriendOverflow };

private:
    LoadingTaskPtr getBeforeStartLoadingTask() override;
    void onStartFullyVisible() override;
    void onBack() override { onBackClick(); }

    void init(Params args);
    void initButtons();
    FriendsLayout initFriendState() const;

    // Answers a press when the server has. What didn't arrive can be tried again.
    CallbackSuccess telling(std::function<std::string()> success, FriendsLayout before);
    void onAddFriend();
    void onAddFriendOverflow();
    void onDeleteFriend();
    void onBackClick();

    Params params_;
    std::shared_ptr<const SoundClip> backgroundSound_;
    Ref<GGButton> backButton_;
    Ref<CandyLabel> friendName_;
    Ref<PlayerAvatarViewer> friendAvatar_;
    Ref<WorldRenderer> worldRenderer_;
    StateLayoutOf<FriendsLayout> addFriendLayout_;
    Ref<GGButton> buttonAddFriend_;
    Ref<GGButton> buttonAddFriendOverflow_;
    Ref<GGButton> buttonDeleteFriend_;
};

} // namespace game
