#pragma once

#include "game/scenes/widgets/state_layout.h"

#include <vector>

namespace game {

// A level on the path of prizes.
class BonusLevelButton final : public Component {
public:
    enum class BonusLevelState { Active = 1, Closed, Done };

    static void describe(ComponentClass& c);
    void init(BonusLevelState state, int level);

    Ref<GGButton> button;
    Ref<Object> heroPosition;

private:
    StateLayoutOf<BonusLevelState> bonusLevelStateLayout_;
    std::vector<Ref<Label>> numbers_; // one in each look
};

} // namespace game
