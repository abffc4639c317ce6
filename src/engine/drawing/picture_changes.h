#pragma once

#include "engine/drawing/draw_list.h"
#include "engine/drawing/texture.h"

#include <array>
#include <cstdint>
#include <vector>

namespace engine {

// Finds what of a picture looks other than in the frame before, for whoever pays for each pixel.
//
// A frame is a list of triangles from back to front, and a pixel shows those that cover it. Triangles that
// stand in both frames, in the same order, have changed nothing; wherever another one is or was, the
// picture must be painted anew. The still part counts as one large triangle. Places are reckoned in
// tiles, which then make up few rectangles.
//
// When the view moves, so does all that stands in it. Triangles are therefore compared by where they are
// beside the still part, and whoever keeps the picture moves it first: then only what comes into view is
// new, and what keeps its place on the screen, such as buttons.
class PictureChanges {
public:
    // In pixels. They don't overlap; where most has changed, there is one that covers everything.
    const std::vector<PixelArea>& find(const DrawList& list, Vec2 size);
    bool isWhole() const { return share_ > 0.7f; }
    // By how many pixels the picture goes before they are painted.
    Vec2 moved() const { return moved_; }
    // How much of the picture that was, from 0 to 1.
    float share() const { return share_; }
    // Whether the still part itself shows something else, not only at another place.
    bool hasNewStillPart() const { return hasNewStillPart_; }
    // Whatever was painted is lost.
    void forget() { isForgotten_ = true; }

private:
    static constexpr int tile = 64;

    struct Drawn {
        std::uint64_t look;
        PixelArea place;
        std::array<Vec2, 3> corners{}; // beside the still part, as they were painted
    };

    void followView(const DrawList& list);
    void readTriangles(const DrawList& list);
    std::uint64_t lookOfStillPart(const DrawList& list);
    static bool isKept(Drawn& now, const Drawn& before);
    void markMoved();
    void markDifferences();
    void markNow(const Drawn& drawn) { mark(drawn.place); }
    void markBefore(const Drawn& drawn);
    void mark(const PixelArea& place);
    void joinTiles();

    std::vector<Drawn> now_;
    std::vector<Drawn> before_;
    std::vector<std::uint64_t> looksNow_; // sorted, while they are compared
    std::vector<std::uint64_t> looksBefore_;

    std::uint64_t stillVersion_ = 0;
    std::uint64_t stillPixels_ = 0;
    std::uint64_t textureChanges_ = 0;
    bool hasNewStillPart_ = false;
    Affine2 view_; // where the still part is
    Vec2 moved_;

    bool isForgotten_ = true;
    Vec2 size_;
    int columns_ = 0;
    int rows_ = 0;
    std::vector<char> marked_;
    int markedCount_ = 0;
    std::vector<PixelArea> changes_;
    float share_ = 0;
};

} // namespace engine
