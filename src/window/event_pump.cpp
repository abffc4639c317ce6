#include "window/event_pump.h"

#include "engine/drawing/screen.h"
#include "engine/engine_loop.h"
#include "engine/input/input.h"
#include "window/canvas.h"

#include <SDL2/SDL.h>

#include <utility>

namespace engine {

namespace {

Vec2 fromShares(float x, float y) { return {x * screen().size.x, (1 - y) * screen().size.y}; }

} // namespace

bool EventPump::pump() {
    SDL_Event event;
    bool goesOn = true;
    while (SDL_PollEvent(&event)) {
        goesOn &= event.type != SDL_QUIT;
        take(event);
    }
    // Windows come and go several times while they are set up, so only the outcome counts.
    pause((SDL_GetWindowFlags(canvas_.window()) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)) != 0);
    return goesOn;
}

void EventPump::pause(bool paused) {
    if (paused != paused_) {
        paused_ = paused;
        pauseApplication(paused);
    }
}

// From the window's points, which count down from its upper left corner.
Vec2 EventPump::toPixels(int x, int y) const {
    int width = 1;
    int height = 1;
    SDL_GetWindowSize(canvas_.window(), &width, &height);
    return fromShares(static_cast<float>(x) / static_cast<float>(width),
                      static_cast<float>(y) / static_cast<float>(height));
}

void EventPump::take(const SDL_Event& event) {
    switch (event.type) {
    case SDL_WINDOWEVENT:
        takeWindowEvent(event.window);
        break;
    case SDL_RENDER_TARGETS_RESET:
    case SDL_RENDER_DEVICE_RESET:
        canvas_.forgetTextures();
        break;
    case SDL_MOUSEMOTION:
        input().moveMouse(toPixels(event.motion.x, event.motion.y));
        break;
    case SDL_MOUSEBUTTONDOWN:
    case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) {
            input().pressMouse(event.type == SDL_MOUSEBUTTONDOWN,
                               toPixels(event.button.x, event.button.y));
        }
        break;
    case SDL_MOUSEWHEEL:
        input().turnWheel(event.wheel.preciseY);
        break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
        input().touch(static_cast<int>(event.tfinger.fingerId & 0xffff),
                      event.type == SDL_FINGERDOWN     ? TouchPhase::Began
                      : event.type == SDL_FINGERMOTION ? TouchPhase::Moved
                                                       : TouchPhase::Ended,
                      fromShares(event.tfinger.x, event.tfinger.y));
        break;
    case SDL_TEXTINPUT:
        input().type(event.text.text);
        break;
    case SDL_KEYDOWN:
    case SDL_KEYUP: {
        bool down = event.type == SDL_KEYDOWN;
        SDL_Keycode key = event.key.keysym.sym;
        if (key == SDLK_ESCAPE || key == SDLK_AC_BACK) {
            input().pressBack(down);
        }
        constexpr std::pair<SDL_Keycode, EditKey> edits[] = {
            {SDLK_BACKSPACE, EditKey::Backspace}, {SDLK_DELETE, EditKey::Delete},
            {SDLK_LEFT, EditKey::Left},           {SDLK_RIGHT, EditKey::Right},
            {SDLK_HOME, EditKey::Home},           {SDLK_END, EditKey::End},
            {SDLK_RETURN, EditKey::Enter},        {SDLK_KP_ENTER, EditKey::Enter}};
        for (const auto& [sdlKey, edit] : edits) {
            if (down && key == sdlKey) {
                input().edit(edit);
            }
        }
        break;
    }
    default:
        break;
    }
}

void EventPump::takeWindowEvent(const SDL_WindowEvent& event) {
    switch (event.event) {
    case SDL_WINDOWEVENT_SIZE_CHANGED:
        screen().resize(canvas_.size());
        canvas_.showAgain();
        break;
    case SDL_WINDOWEVENT_EXPOSED:
        canvas_.showAgain();
        break;
    case SDL_WINDOWEVENT_FOCUS_GAINED:
        focusApplication(true);
        break;
    case SDL_WINDOWEVENT_FOCUS_LOST:
        focusApplication(false);
        break;
    default:
        break;
    }
}

} // namespace engine
