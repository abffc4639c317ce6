#pragma once

#include "engine/drawing/draw_list.h"
#include "engine/drawing/texture.h"
#include "window/render_target.h"

namespace engine {

class Brush;

// The still part of the picture as it was drawn last: the ground of the farm, which has many layers and so
// costs most of a frame.
//
// A view that moves takes it along. It lies in a texture that wraps around, so that nothing of it is ever
// copied to another place, and only what comes into view is drawn. While a view zooms, what is there gets
// stretched, and is drawn sharply again when the zoom has come to rest.
class StillPart {
public:
    StillPart(SDL_Renderer* renderer, Brush& brush) : renderer_(renderer), brush_(brush) {}
    ~StillPart() { target_.free(); }
    StillPart(const StillPart&) = delete;
    StillPart& operator=(const StillPart&) = delete;

    // Brings it up to date. `isNew` says that it shows something else than before.
    void follow(const DrawList& list, Vec2 size, bool isNew);
    // Whether the next frame would show it sharper, although nothing has changed.
    bool isStretched() const { return isStretched_; }
    // Into the renderer's target, so much further right and down. Stretched, it stays where it is.
    void draw(const DrawList& list, const Texture::Area& part, int movedX, int movedY) const;
    void forget() { target_.free(); }

private:
    using Area = Texture::Area;

    void drawAnew(const DrawList& list, const Area& part);
    void drawStretched(const DrawList& list, const Area& part) const;

    SDL_Renderer* renderer_;
    Brush& brush_;
    RenderTarget target_;
    Affine2 place_; // where it was when it was drawn
    Affine2 seen_;  // and where it is seen now
    Vec2 moved_;    // how far it has gone in its texture since all of it was drawn
    bool isStretched_ = false;
};

} // namespace engine
