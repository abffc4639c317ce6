#pragma once

#include "engine/drawing/texture.h"

#include <cstdint>
#include <memory>
#include <unordered_map>
#include <vector>

struct SDL_Renderer;
struct SDL_Texture;

namespace engine {

// What the graphics card has of our textures.
class TextureCopies {
public:
    struct Surface {
        void make(SDL_Renderer* renderer, int columns, int rows);
        // As far as it is filled.
        void take(const Texture& from, const PixelArea& area);
        void free();
        std::size_t memory() const { return std::size_t(width) * std::size_t(height) * 4; }

        SDL_Texture* texture = nullptr;
        int width = 0;
        int height = 0; // of the part that holds something
        int filled = 0; // rows from the top
    };

    explicit TextureCopies(SDL_Renderer* renderer) : renderer_(renderer) {}

    // Makes room for so many textures of that size: later it would hold up a frame.
    void reserve(int width, int height, std::size_t count);
    // Between two frames: what nobody needs any more goes.
    void beginFrame();
    void endFrame();
    const Surface& of(const Texture& texture);
    std::size_t memory() const;
    void forget(); // the graphics card has lost everything

private:
    struct Copy {
        void free() {
            shown.free();
            larger.free();
        }

        Surface shown{};
        Surface larger{}; // soon takes its place
        bool grows = false;
        int lastFrame = 0;
        std::weak_ptr<const void> original{};
    };
    void putAside(Surface& surface);
    void freeForgotten();

    SDL_Renderer* renderer_;
    std::unordered_map<std::uint64_t, Copy> copies_;
    std::vector<Surface> spares_;
    std::size_t mostSpares_ = 0;
    std::size_t spareMemory_ = 0; // of each
    int frame_ = 0;
};

} // namespace engine
