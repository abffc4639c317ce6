#pragma once

#include "engine/values/claims.h"
#include "engine/values/ref.h"
#include "game/fwd.h"

#include <vector>

namespace game {

// Keeps the player from touching a screen, or all of it but one thing, for as long as this lives.
class BlockGUI {
public:
    // Buttons show that they can't be pressed, unless it is for a moment only.
    enum class Buttons { LookDisabled, LookAsBefore };
    explicit BlockGUI(const Object& root, Buttons look = Buttons::LookDisabled);
    ~BlockGUI() { unblockGUI(); }
    BlockGUI(const BlockGUI&) = delete;
    BlockGUI& operator=(const BlockGUI&) = delete;

    void blockLayer(const Object& root);
    // What is below it can be touched again.
    void ignoreLayer(const Object& root);
    void unblockGUI();
    // For what lies below all widgets: the farm's map stands still meanwhile.
    static bool isScreenBlocked();

private:
    void setTouchable(BoxCollider& collider, bool touchable) const;

    Buttons look_;
    std::vector<Ref<BoxCollider>> colliders_; // those that it has switched off
    Claim screen_;
};

} // namespace game
