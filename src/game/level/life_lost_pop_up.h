#pragma once

#include "engine/frame/task.h"
#include "game/scenes/mini_route.h"
#include "game/scenes/pop_up.h"
#include "game/scenes/widgets/state_layout.h"

#include <optional>
#include <vector>

namespace game {

// Takes leave of a level that wasn't won: a heart breaks, and the lives that are left stay to be read.
// It goes by itself.
class LifeLostPopUp final : public PopUp {
public:
    static void describe(ComponentClass& c);

    enum class Mode { OutOfMoves, NoMovePossible, SeeYou, Unfinished };
    struct Params {
        Mode mode;
        std::optional<int> livesLeft; // nothing when none was lost
    };
    // Until it has gone.
    static Task<> show(GameScene& parent, Params params);
    // Tells where the life has gone of a level that ended with the game.
    static void miniRoute(GameScene& scene, MiniRouteParams& args, CallbackVoid callback);

    void init(const Params& params);

private:
    void onStart() override;
    Task<> closeSoon();

    StateLayoutOf<Mode> modeLayout_;
    Ref<ClipWidget> heart_;
    Ref<ClipWidget> wavingChick_;
    Ref<Object> loss_;
    std::vector<Ref<SpriteWidget>> hearts_;
    std::shared_ptr<const Sprite> brokenHeart_;
};

} // namespace game
