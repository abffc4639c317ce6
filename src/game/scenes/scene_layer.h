#pragma once

#include "engine/objects/component.h"
#include "engine/objects/component_class.h"
#include "framework/signals/callbacks.h"
#include "game/scenes/fwd.h"

#include <concepts>
#include <memory>

namespace game {

// The root of a scene or pop-up: one layer of what the player sees.
class ISceneLayer : public Component {
public:
    // Each layer lies above all that woke before it. Layouts give the depths of its panels, from 0 to
    // 4, relative to this one.
    int myDepth() const { return myDepth_; }

protected:
    void takeNextDepth();
    // Moves all panels of the layer, without a change of `myDepth`.
    void movePanelsTo(int depth);

private:
    int myDepth_ = 20;
    int panelDepth_ = 0;
};

// The scene, or the pop-up, that is on its way from its layout to the screen: there is one of each. A
// root that wakes is accepted only if it is of exactly the class that is expected there.
class PendingLayer {
public:
    struct Request {
        const ComponentClass* type; // nullptr for any
        Delegate<ISceneLayer&> opened;
        Ref<GameScene> parent; // of a pop-up
        CallbackVoid unanswered;
        bool isAskedFor = true; // by the player
    };
    using Ticket = std::shared_ptr<const Request>;

    // To ask for the base itself means: whatever root the layout has.
    template <class T, class Base> static const ComponentClass* expectedClass() {
        return std::same_as<T, Base> ? nullptr : &ComponentClass::of<T>();
    }

    // Nothing while another one is on its way.
    Ticket reserve(Request request);
    const Ticket& expected() const { return expected_; }
    // For the root that has woken: whether it is the one. The place is free then.
    bool arrive(const ISceneLayer& layer);
    // For whoever loaded it, at the end of the load: frees the place if the root hasn't arrived, and
    // answers whether that was so.
    bool giveUp(const Ticket& ticket);

private:
    Ticket expected_;
};

} // namespace game
