#include "window/canvas.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/screen.h"

#include <SDL2/SDL.h>

#include <stdexcept>
#include <string_view>

namespace engine {

namespace {

[[noreturn]] void fail(const std::string& what) {
    throw std::runtime_error(what + ": " + SDL_GetError());
}

// Where there is no graphics card, the system's OpenGL draws with the processor, and says so.
bool drawsWithProcessor() {
    constexpr unsigned int nameOfRenderer = 0x1F01;
    using NameOf = const char* (*)(unsigned int);
    auto nameOf = reinterpret_cast<NameOf>(SDL_GL_GetProcAddress("glGetString"));
    const char* name = nameOf ? nameOf(nameOfRenderer) : nullptr;
    std::string_view found = name ? name : "";
    return found.find("llvmpipe") != found.npos || found.find("softpipe") != found.npos;
}

} // namespace

void Canvas::Close::operator()(SDL_Window* window) const { SDL_DestroyWindow(window); }
void Canvas::Close::operator()(SDL_Renderer* renderer) const { SDL_DestroyRenderer(renderer); }

Canvas::Canvas(const std::string& title, int width, int height, bool hidden) {
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    Uint32 flags = hidden ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI;
    window_.reset(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                   width, height, flags));
    if (!window_) {
        fail("No window");
    }
    renderer_.reset(SDL_CreateRenderer(window_.get(), -1, hidden ? 0 : SDL_RENDERER_PRESENTVSYNC));
    SDL_RendererInfo info{};
    if (!renderer_ || SDL_GetRendererInfo(renderer_.get(), &info) != 0) {
        fail("Nothing to draw with");
    }
    canDrawGame_ = (info.flags & SDL_RENDERER_SOFTWARE) == 0;
    hasCard_ = canDrawGame_ && !drawsWithProcessor();
    copies_.emplace(renderer_.get());
    brush_.emplace(renderer_.get(), *copies_);
    still_.emplace(renderer_.get(), *brush_);
}

Vec2 Canvas::size() const {
    int width = 0;
    int height = 0;
    SDL_GetRendererOutputSize(renderer_.get(), &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void Canvas::draw(const DrawList& list) {
    copies_->beginFrame();
    if (!hasCard_) {
        drawChanges(list);
    } else {
        isShown_ = false;
        if (screen().isHalved) {
            changes_.forget();
            view_ = {};
            picture_.fit(renderer_.get(), screen().size);
            SDL_SetRenderTarget(renderer_.get(), picture_.texture);
        }
        SDL_SetRenderDrawColor(renderer_.get(), 0, 0, 0, 255);
        SDL_RenderClear(renderer_.get());
        brush_->drawAll(list, size());
        if (screen().isHalved) {
            SDL_SetRenderTarget(renderer_.get(), nullptr);
            copyPicture();
        }
    }
    copies_->endFrame();
}

void Canvas::drawChanges(const DrawList& list) {
    for (const DrawList::Call& call : list.calls()) {
        copies_->of(*call.texture); // takes what has come into it, also where nothing is painted
    }
    Vec2 size = screen().size;
    if (picture_.fit(renderer_.get(), size) || still_->isStretched()) {
        changes_.forget();
    }
    const std::vector<Texture::Area>& changes = changes_.find(list, size, !screen().isHalved);
    if (changes.empty()) {
        return;
    }
    isShown_ = false;
    view_ = changes_.isWhole() ? Vec2() : view_ + changes_.moved();
    bool hasStill = list.still().endCall > 0;
    if (hasStill) {
        still_->follow(list, size, changes_.hasNewStillPart());
    }
    SDL_SetRenderTarget(renderer_.get(), picture_.texture);
    for (const Texture::Area& part : changes) {
        picture_.eachPiece(part, view_, [&](const Texture::Area& piece, int x, int y) {
            SDL_Rect place = toSdl(piece, x, y);
            SDL_RenderSetClipRect(renderer_.get(), &place);
            if (hasStill) {
                still_->draw(list, piece, x, y);
            } else {
                SDL_SetRenderDrawColor(renderer_.get(), 0, 0, 0, 255);
                SDL_RenderFillRect(renderer_.get(), &place);
            }
            brush_->draw(list, list.still().endCall, list.calls().size(), piece,
                         {static_cast<float>(x), static_cast<float>(y)});
        });
    }
    SDL_RenderSetClipRect(renderer_.get(), nullptr);
    SDL_SetRenderTarget(renderer_.get(), nullptr);
}

void Canvas::copyPicture() {
    SDL_SetTextureScaleMode(picture_.texture,
                            screen().isHalved ? SDL_ScaleModeLinear : SDL_ScaleModeNearest);
    if (view_ == Vec2()) {
        SDL_RenderCopy(renderer_.get(), picture_.texture, nullptr, nullptr);
        return;
    }
    picture_.eachPiece(picture_.whole(), view_, [&](const Texture::Area& piece, int x, int y) {
        SDL_Rect from = toSdl(piece, x, y);
        SDL_Rect to = toSdl(piece);
        SDL_RenderCopy(renderer_.get(), picture_.texture, &from, &to);
    });
}

void Canvas::show() {
    if (std::exchange(isShown_, true)) {
        return;
    }
    if (!hasCard_) {
        copyPicture();
    }
    SDL_RenderPresent(renderer_.get());
}

Image Canvas::read() {
    if (!hasCard_) {
        copyPicture();
    }
    Vec2 pixels = size();
    Image image(static_cast<int>(pixels.x), static_cast<int>(pixels.y));
    if (SDL_RenderReadPixels(renderer_.get(), nullptr, SDL_PIXELFORMAT_RGBA32, image.pixels.data(),
                             image.width * 4) != 0) {
        fail("The picture can't be read back");
    }
    return image;
}

void Canvas::forgetTextures() {
    copies_->forget();
    still_->forget();
    picture_.free();
    isShown_ = false;
}

} // namespace engine
