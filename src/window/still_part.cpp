#include "window/still_part.h"

#include "window/brush.h"

#include <SDL2/SDL.h>

#include <algorithm>
#include <cmath>

namespace engine {

void StillPart::follow(const DrawList& list, Vec2 size, bool isNew) {
    const Affine2& now = list.still().place;
    isNew |= target_.fit(renderer_, size);
    bool isSameSize = now.x == place_.x && now.y == place_.y;
    bool isZooming = !isNew && !isSameSize && (now.x != seen_.x || now.y != seen_.y);
    seen_ = now;
    if (isZooming) {
        Vec2 grown{now.x.x / place_.x.x, now.y.y / place_.y.y};
        isStretched_ = grown.x > 0.7f && grown.x < 1.6f && std::abs(grown.x - grown.y) < 0.001f;
        if (isStretched_) {
            return;
        }
    }
    Vec2 moved = now.origin - place_.origin;
    bool isKept = !isNew && isSameSize && std::abs(moved.x) < size.x &&
                  std::abs(moved.y) < size.y && moved.x == std::round(moved.x) &&
                  moved.y == std::round(moved.y);
    isStretched_ = false;
    place_ = now;
    // Drawn where it is seen, each pixel is rounded as in a picture that is drawn as a whole.
    moved_ = isKept ? moved_ + moved : Vec2();
    if (!isKept) {
        drawAnew(list, target_.whole());
        return;
    }
    int x = static_cast<int>(moved.x);
    int y = static_cast<int>(moved.y);
    Area all = target_.whole();
    drawAnew(list, {0, 0, x, all.bottom});
    drawAnew(list, {all.right + std::min(x, 0), 0, all.right, all.bottom});
    drawAnew(list, {0, 0, all.right, y});
    drawAnew(list, {0, all.bottom + std::min(y, 0), all.right, all.bottom});
}

void StillPart::drawAnew(const DrawList& list, const Area& part) {
    if (part.left >= part.right || part.top >= part.bottom) {
        return;
    }
    SDL_SetRenderTarget(renderer_, target_.texture);
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    target_.eachPiece(part, moved_, [&](const Area& piece, int x, int y) {
        SDL_Rect place = toSdl(piece, x, y);
        SDL_RenderSetClipRect(renderer_, &place);
        SDL_RenderFillRect(renderer_, &place);
        brush_.draw(list, 0, list.still().endCall, piece,
                    {static_cast<float>(x), static_cast<float>(y)});
    });
    SDL_RenderSetClipRect(renderer_, nullptr);
}

void StillPart::draw(const DrawList& list, const Area& part, int movedX, int movedY) const {
    if (isStretched_) {
        drawStretched(list, part);
        return;
    }
    SDL_SetTextureScaleMode(target_.texture, SDL_ScaleModeNearest);
    target_.eachPiece(part, moved_, [&](const Area& piece, int x, int y) {
        SDL_Rect from = toSdl(piece, x, y);
        SDL_Rect to = toSdl(piece, movedX, movedY);
        SDL_RenderCopy(renderer_, target_.texture, &from, &to);
    });
}

void StillPart::drawStretched(const DrawList& list, const Area& part) const {
    float grown = seen_.x.x / place_.x.x;
    auto toView = [&](Vec2 then) { return (then - place_.origin) * grown + seen_.origin; };
    Vec2 from = toView({1, 1});
    Vec2 to = toView(target_.size - Vec2{1, 1});
    // What it doesn't cover, with a pixel more for the smoothing at its rim.
    Area inner{std::clamp(static_cast<int>(std::ceil(from.x)) + 1, part.left, part.right),
               std::clamp(static_cast<int>(std::ceil(from.y)) + 1, part.top, part.bottom),
               std::clamp(static_cast<int>(to.x) - 1, part.left, part.right),
               std::clamp(static_cast<int>(to.y) - 1, part.top, part.bottom)};
    SDL_Rect before;
    SDL_RenderGetClipRect(renderer_, &before);
    auto clip = [&](const Area& area) {
        SDL_Rect place = toSdl(area);
        SDL_RenderSetClipRect(renderer_, &place);
        return place.w > 0 && place.h > 0;
    };
    SDL_SetRenderDrawColor(renderer_, 0, 0, 0, 255);
    for (const Area& rim : {Area{part.left, part.top, part.right, inner.top},
                            Area{part.left, inner.bottom, part.right, part.bottom},
                            Area{part.left, inner.top, inner.left, inner.bottom},
                            Area{inner.right, inner.top, part.right, inner.bottom}}) {
        if (clip(rim)) {
            SDL_RenderFillRect(renderer_, nullptr);
            brush_.draw(list, 0, list.still().endCall, rim);
        }
    }
    if (clip(inner)) {
        SDL_SetTextureScaleMode(target_.texture, SDL_ScaleModeLinear);
        target_.eachPiece(target_.whole(), moved_, [&](const Area& piece, int x, int y) {
            Vec2 first{static_cast<float>(piece.left), static_cast<float>(piece.top)};
            Vec2 last{static_cast<float>(piece.right), static_cast<float>(piece.bottom)};
            Vec2 moved{static_cast<float>(x), static_cast<float>(y)};
            // Beyond the rim of a piece lies another end of the picture.
            auto corner = [&](float right, float bottom) {
                Vec2 place{right > 0 ? last.x : first.x, bottom > 0 ? last.y : first.y};
                Vec2 inTexture = place + moved + Vec2{0.5f - right, 0.5f - bottom};
                Vec2 shown = toView(place);
                return SDL_Vertex{{shown.x, shown.y},
                                  {255, 255, 255, 255},
                                  {inTexture.x / target_.size.x, inTexture.y / target_.size.y}};
            };
            SDL_Vertex corners[] = {corner(0, 0), corner(1, 0), corner(1, 1), corner(0, 1)};
            int triangles[] = {0, 1, 2, 0, 2, 3};
            SDL_RenderGeometry(renderer_, target_.texture, corners, 4, triangles, 6);
        });
    }
    SDL_RenderSetClipRect(renderer_, &before);
}

} // namespace engine
