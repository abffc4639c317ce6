/*
 * Turns a stream of input events into one steady picture per frame. The methods that report events
 * only append to waiting_; beginFrame() clears what was true for a single frame and then lets
 * take() apply events in their order. An event that would hide a change not yet shown is refused
 * and stays at the front, and those behind it wait as well. So a press and release that arrive
 * together show as down in one frame and up in the next.
 */
#include "engine/input/input.h"

#include "engine/frame/clock.h"
#include "engine/values/process_value.h"

#include <algorithm>

namespace engine {

namespace {

ProcessValue<Input> theInput;

void rest(KeyState& key) { key.down = key.up = false; }

// A key shows one change a frame; the next one waits.
bool change(KeyState& key, bool pressed) {
    // True means that the event is used up, also when it changes nothing, as with the repeated
    // press of a held key.
    if (pressed == key.held) {
        return true;
    }
    if (key.down || key.up) {
        return false;
    }
    key.held = key.down = pressed;
    key.up = !pressed;
    return true;
}

bool isOver(TouchPhase phase) {
    return phase == TouchPhase::Ended || phase == TouchPhase::Cancelled;
}

} // namespace

Input& input() { return *theInput; }

void Input::touch(int finger, TouchPhase phase, Vec2 position) {
    waiting_.push_back({.kind = Event::Kind::Touch, .touch = {finger, phase, position}});
}

void Input::moveMouse(Vec2 position) {
    waiting_.push_back({.kind = Event::Kind::MouseMove, .touch = {.position = position}});
}

void Input::pressMouse(bool pressed, Vec2 position) {
    waiting_.push_back(
        {.kind = Event::Kind::MouseButton, .touch = {.position = position}, .pressed = pressed});
}

void Input::turnWheel(float notches) {
    waiting_.push_back({.kind = Event::Kind::Wheel, .amount = notches});
}

void Input::pressBack(bool pressed) {
    waiting_.push_back({.kind = Event::Kind::Back, .pressed = pressed});
}

void Input::type(const std::string& text) {
    waiting_.push_back({.kind = Event::Kind::Text, .text = text});
}

void Input::edit(EditKey key) { waiting_.push_back({.kind = Event::Kind::Edit, .key = key}); }

void Input::cancelPresses() {
    for (const Touch& pressed : touches_) {
        // This only queues the cancellation, so touches_ doesn't change under the loop.
        touch(pressed.finger, TouchPhase::Cancelled, pressed.position);
    }
    pressMouse(false, mouse_);
    pressBack(false);
}

void Input::beginFrame() {
    // Ended touches were visible for one frame and go before the check below, so they don't count
    // as use again.
    std::erase_if(touches_, [](const Touch& touch) { return isOver(touch.phase); });
    if (!waiting_.empty() || !touches_.empty() || button_.held) {
        lastUsed_ = gameClock().realTime();
    }
    for (Touch& touch : touches_) {
        touch.phase = TouchPhase::Stationary;
    }
    rest(button_);
    rest(back_);
    wheel_ = 0;
    text_.clear();
    edits_.clear();
    while (!waiting_.empty() && take(waiting_.front())) {
        waiting_.pop_front();
    }
}

// Answers false when the event must wait for the next frame.
bool Input::take(const Event& event) {
    switch (event.kind) {
    case Event::Kind::Touch: {
        const Touch& next = event.touch;
        auto known = std::find_if(touches_.begin(), touches_.end(),
                                  [&](const Touch& touch) { return touch.finger == next.finger; });
        if (known == touches_.end()) {
            if (next.phase == TouchPhase::Began) {
                touches_.push_back(next);
            }
            return true;
        }
        // A finger that began in this frame keeps its starting point until the next. One that is
        // over must leave touches_ first, or a new touch with the same number would overwrite its
        // end.
        if (isOver(known->phase) || known->phase == TouchPhase::Began) {
            return false;
        }
        *known = next;
        return true;
    }
    case Event::Kind::MouseMove:
        // Moving now would shift the position at which the press or release is seen.
        if (button_.down || button_.up) {
            return false;
        }
        mouse_ = event.touch.position;
        return true;
    case Event::Kind::MouseButton:
        if (!change(button_, event.pressed)) {
            return false;
        }
        mouse_ = event.touch.position;
        return true;
    case Event::Kind::Wheel:
        wheel_ += event.amount;
        return true;
    case Event::Kind::Back:
        return change(back_, event.pressed);
    // Letters come before keys, or in another frame.
    case Event::Kind::Text:
        // Typing a, Backspace, b gives a and Backspace in one frame and b in the next, so a reader
        // who applies text before keys keeps the order.
        if (!edits_.empty()) {
            return false;
        }
        text_ += event.text;
        return true;
    case Event::Kind::Edit:
        edits_.push_back(event.key);
        return true;
    }
    return true;
}

} // namespace engine
