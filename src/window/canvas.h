#pragma once

#include "engine/drawing/image.h"
#include "engine/drawing/texture.h"
#include "engine/values/vector.h"

#include <cstdint>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Window;

namespace engine {

class DrawList;

// A window, and the copies of our textures that the graphics card has.
class Canvas {
public:
    Canvas(const std::string& title, int width, int height, bool hidden);
    ~Canvas();
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    SDL_Window* window() const { return window_; }
    Vec2 size() const; // in pixels
    // Makes room for so many textures of that size: later it would hold up a frame.
    void reserve(int width, int height, std::size_t count);
    // The list counts in pixels of the screen, which may be fewer: then they are stretched.
    void draw(const DrawList& list);
    void show();
    Image read() const;
    // What the copies take, in bytes.
    std::size_t textureMemory() const;
    // The graphics card has lost everything.
    void forgetTextures();

private:
    struct Surface {
        void make(SDL_Renderer* renderer, int columns, int rows);
        // As far as it is filled.
        void take(const Texture& from, const Texture::Area& area);
        void free();
        std::size_t memory() const { return std::size_t(width) * std::size_t(height) * 4; }

        SDL_Texture* texture = nullptr;
        int width = 0;
        int height = 0; // of the part that holds something
        int filled = 0; // rows from the top
    };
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
    const Copy& copyOf(const Texture& texture);
    void putAside(Surface& surface);
    void freeForgotten();
    SDL_Texture* halvedTarget();
    void drawCalls(const DrawList& list);

    SDL_Window* window_ = nullptr;
    SDL_Renderer* renderer_ = nullptr;
    std::unordered_map<std::uint64_t, Copy> copies_;
    std::vector<Surface> spares_;
    std::size_t mostSpares_ = 0;
    std::size_t spareMemory_ = 0; // of each
    SDL_Texture* halved_ = nullptr;
    std::vector<Vec2> places_; // in the copies, of the corners that are drawn
    int frame_ = 0;
};

} // namespace engine
