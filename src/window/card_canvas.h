#pragma once

#include "engine/drawing/joined_calls.h"
#include "window/canvas.h"
#include "window/texture_copies.h"

#include <vector>

struct SDL_Texture;

namespace engine {

// Lets a graphics card draw each frame as a whole.
class CardCanvas final : public Canvas {
public:
    // Also without one there may be an OpenGL, which draws with the processor.
    static bool isCard(SDL_Renderer& renderer);

    CardCanvas(Window window, Renderer renderer);

    Vec2 size() const override;
    void draw(const DrawList& list) override;
    void show() override;
    void showAgain() override {}
    Image read() override;
    void reserve(int width, int height, std::size_t count) override {
        copies_.reserve(width, height, count);
    }
    void forgetTextures() override;
    // What the copies of textures take, in bytes.
    std::size_t textureMemory() const { return copies_.memory(); }

private:
    void fitHalved(Vec2 size);
    void drawCalls(const DrawList& list);

    Renderer renderer_;
    TextureCopies copies_;
    JoinedCalls joined_;
    std::vector<Vec2> places_; // in the copies, of the corners that are drawn

    struct Free {
        void operator()(SDL_Texture* texture) const;
    };
    std::unique_ptr<SDL_Texture, Free> halved_; // what is drawn into, and then stretched
    Vec2 halvedSize_;
};

} // namespace engine
