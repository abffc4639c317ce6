#pragma once

#include "engine/values/vector.h"

#include <deque>
#include <string>
#include <vector>

namespace engine {

enum class TouchPhase { Began, Moved, Stationary, Ended, Cancelled };

// Positions are pixels from the window's lower left corner.
struct Touch {
    int finger = 0;
    TouchPhase phase = TouchPhase::Began;
    Vec2 position;
};

// A button or key: it went down in this frame, is held, or came up in this frame.
struct KeyState {
    bool down = false;
    bool held = false;
    bool up = false;
};

enum class EditKey { Backspace, Delete, Left, Right, Home, End, Enter };

// What the player does, as one picture that is the same for everybody within a frame.
class Input {
public:
    const std::vector<Touch>& touches() const { return touches_; }
    Vec2 mousePosition() const { return mouse_; }
    const KeyState& mouseButton() const { return button_; }
    float wheel() const { return wheel_; } // notches; away from the player is positive
    // The back key of a phone, Escape on a keyboard.
    const KeyState& backKey() const { return back_; }

    // Typing, for text fields.
    const std::string& typedText() const { return text_; }
    const std::vector<EditKey>& editKeys() const { return edits_; }
    // When the player last did anything, in the clock's real time. Whoever holds a finger still is doing
    // something.
    double lastUsed() const { return lastUsed_; }

    // Where events come in: from the window, or from a test. They take effect with the next frame.
    // Whatever comes, moves on and goes between two frames is seen to do the one after the other, each
    // where it happened: what counts of a quick swipe is where it began.
    void touch(int finger, TouchPhase phase, Vec2 position);
    void moveMouse(Vec2 position);
    void pressMouse(bool pressed, Vec2 position);
    void turnWheel(float notches);
    void pressBack(bool pressed);
    void type(const std::string& text);
    void edit(EditKey key);
    // The player has left: releases may never come.
    void cancelPresses();

    // The engine loop's side.
    void beginFrame();

private:
    struct Event {
        enum class Kind { Touch, MouseMove, MouseButton, Wheel, Back, Text, Edit } kind;
        Touch touch{};
        bool pressed = false;
        float amount = 0;
        std::string text{};
        EditKey key{};
    };
    bool take(const Event& event);

    std::deque<Event> waiting_;
    std::vector<Touch> touches_;
    Vec2 mouse_;
    KeyState button_;
    KeyState back_;
    float wheel_ = 0;
    std::string text_;
    std::vector<EditKey> edits_;
    double lastUsed_ = 0;
};

Input& input();

} // namespace engine
