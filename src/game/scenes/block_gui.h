#pragma once

#include "engine/values/ref.h"
#include "game/fwd.h"

#include <vector>

namespace game {

// Keeps the player from touching a screen, or all of it but one thing, for as long as this lives.
class BlockGUI {
public:
    explicit BlockGUI(const Object& root) { blockLayer(root); }
    ~BlockGUI() { unblockGUI(); }
    BlockGUI(const BlockGUI&) = delete;
    BlockGUI& operator=(const BlockGUI&) = delete;

    void blockLayer(const Object& root);
    // What is below it can be touched again.
    void ignoreLayer(const Object& root);
    void unblockGUI();

private:
    std::vector<Ref<BoxCollider>> colliders_; // those that it has switched off
};

} // namespace game
