#pragma once

#include "engine/values/ref.h"
#include "game/fwd.h"

#include <functional>
#include <vector>

namespace game {

class IsoInput;
class IsoTransform;

// Keeps the player from touching a screen, or all of it but one thing, for as long as this lives. The
// farm's map, if there is one below, stands still meanwhile.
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

private:
    void setTouchable(BoxCollider& collider, bool touchable) const;
    void blockMap();
    void unblockMap();

    Buttons look_;
    std::vector<Ref<BoxCollider>> colliders_; // those that it has switched off
    Ref<IsoInput> map_;
    // What the player could do there.
    bool ignoredDrag_ = false;
    bool ignoredZoom_ = false;
    std::function<bool(IsoTransform&)> allowedClick_;
};

} // namespace game
