#pragma once

#include "engine/drawing/draw_list.h"
#include "engine/drawing/texture.h"

#include <cstdint>
#include <vector>

namespace engine {

// Finds what of a picture looks other than in the frame before, for whoever pays for each pixel.
//
// A frame is a list of triangles from back to front, and a pixel shows those that cover it. Triangles that
// stand in both frames, in the same order, have changed nothing; wherever another one is or was, the
// picture must be painted anew. The still part counts as one large triangle. Places are reckoned in
// tiles, which then make up few rectangles.
class PictureChanges {
public:
    using Area = Texture::Area;

    // In pixels. They don't overlap; where most has changed, there is one that covers everything.
    const std::vector<Area>& find(const DrawList& list, Vec2 size);
    // How much of the picture that was, from 0 to 1.
    float share() const { return share_; }
    // Whether the still part itself shows something else, not only at another place.
    bool hasNewStillPart() const { return hasNewStillPart_; }
    // Whatever was painted is lost.
    void forget() { isForgotten_ = true; }

private:
    static constexpr int tile = 64;

    struct Tiles { // the first and the last of each row and column
        std::int16_t left, top, right, bottom;
    };
    struct Drawn {
        std::uint64_t look;
        Tiles place;
    };

    void readTriangles(const DrawList& list);
    std::uint64_t lookOfStillPart(const DrawList& list);
    void markDifferences();
    void mark(const Tiles& place);
    void joinTiles();

    std::vector<Drawn> now_;
    std::vector<Drawn> before_;
    std::vector<std::uint64_t> looksNow_; // sorted, while they are compared
    std::vector<std::uint64_t> looksBefore_;

    std::uint64_t stillVersion_ = 0;
    std::uint64_t stillPixels_ = 0;
    std::uint64_t textureChanges_ = 0;
    bool hasNewStillPart_ = false;

    bool isForgotten_ = true;
    Vec2 size_;
    int columns_ = 0;
    int rows_ = 0;
    std::vector<char> marked_;
    int markedCount_ = 0;
    std::vector<Area> changes_;
    float share_ = 0;
};

} // namespace engine
