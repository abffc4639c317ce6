#pragma once

#include "game/scenes/question.h"

#include <optional>

namespace game {

// Asks whether the player really leaves his level, and names what it costs him.
class LeaveLevelPopUp final : public Question<LeaveLevelPopUp, bool> {
public:
    static void describe(ComponentClass& c);

    // How many lives he would have then; nothing when it costs none. Without any, a path of prizes begins
    // anew.
    void init(std::optional<int> livesLeft, bool isOnPath);

private:
    void onStart() override;
    void leave() { answer(true); }

    Ref<Label> price_;
    Ref<Object> lostLife_;
};

} // namespace game
