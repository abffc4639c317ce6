/*
 * Places pictures in shared textures and tells where they ended up. A picture goes onto the last
 * page at the lowest spot its skyline offers, onto a new page if there is none, or into its own
 * texture if it is large. Between frames the shared atlas is checked against a limit of pages, and
 * is either emptied for repacking or allowed to grow.
 */
#include "engine/drawing/atlas.h"

#include "engine/drawing/font.h"
#include "engine/drawing/sprite_library.h"
#include "engine/frame/clock.h"
#include "engine/values/log.h"
#include "engine/values/ordered_map.h"
#include "engine/values/process_value.h"

#include <algorithm>
#include <utility>

namespace engine {

namespace {

constexpr int gap = 1; // around each picture, filled with its own outermost pixels

ProcessValue<OrderedMap<std::string, std::unique_ptr<Atlas>>> atlases;

struct Limit {
    std::size_t pages = 2;
    std::int64_t nextFrame = 0;
};
ProcessValue<Limit> commonLimit;

// The region starts at the picture's far edge in y and has a negative height. In a texture 64
// high, a picture at y 1 with height 62 starts at 63/64 and extends by -62/64.
Region regionOf(const Texture& texture, int x, int y, int width, int height) {
    Vec2 all{static_cast<float>(texture.width()), static_cast<float>(texture.height())};
    return {&texture,
            {static_cast<float>(x) / all.x, static_cast<float>(y + height) / all.y},
            {static_cast<float>(width) / all.x, -static_cast<float>(height) / all.y}};
}

} // namespace

Atlas& atlas(const std::string& name) {
    std::unique_ptr<Atlas>& found = (*atlases)[name];
    if (!found) {
        // One texture must hold all pictures of a named atlas, which may be merged into one mesh.
        found = std::make_unique<Atlas>(atlasPageSize, !name.empty());
    }
    return *found;
}

void keepAtlasSmall() {
    Limit& limit = *commonLimit;
    if (atlas().pages().size() <= limit.pages) {
        return;
    }
    std::int64_t frame = gameClock().frameNumber();
    // Full again within 600 frames of the last repacking means that repacking doesn't help. After
    // one at frame 1000, overflowing at 1200 raises the limit from 2 to 3.
    if (frame < limit.nextFrame) {
        ++limit.pages; // so much is needed at a time
        return;
    }
    limit.nextFrame = frame + 600;
    // Replaced in place, so references to the atlas still hold. The old pages live in `before`
    // until both calls below have returned.
    Atlas before = std::exchange(atlas(), Atlas(atlasPageSize));
    unpackSprites();
    fonts::packAnew();
}

Atlas::Placed Atlas::alone(const Image& image) {
    auto own = std::make_shared<Texture>(image.width + 2 * gap, image.height + 2 * gap);
    own->put(image, gap, gap, gap);
    return {own, regionOf(*own, gap, gap, image.width, image.height)};
}

Atlas::Placed Atlas::add(const Image& image) {
    int width = image.width + 2 * gap;
    int height = image.height + 2 * gap;
    // For pages of 4096 this means more than 2046 pixels either way, gaps not counted. What passes
    // is sure to fit on an empty page, so the second findPlace() below needs no check.
    if (width > pageSize_ / 2 || height > pageSize_ / 2) {
        return alone(image);
    }
    int x = 0;
    int y = 0;
    if (pages_.empty() || !findPlace(width, height, x, y)) {
        if (!pages_.empty() && mustBeOne_) {
            logError(
                "An atlas is full: what is merged into one mesh won't find all of its pictures");
        }
        pages_.push_back(std::make_shared<Texture>(pageSize_, pageSize_));
        skyline_ = {{0, 0, pageSize_}};
        findPlace(width, height, x, y);
    }
    Texture& page = *pages_.back();
    page.put(image, x + gap, y + gap, gap);
    return {pages_.back(), regionOf(page, x + gap, y + gap, image.width, image.height)};
}

// The lowest place on the skyline that is wide enough; the skyline rises there.
bool Atlas::findPlace(int width, int height, int& x, int& y) {
    std::size_t best = skyline_.size();
    // One more than the highest top that still fits, so that the comparison below also refuses
    // places that would leave the page.
    int bestTop = pageSize_ - height + 1;
    for (std::size_t i = 0; i < skyline_.size() && skyline_[i].x + width <= pageSize_; ++i) {
        int top = 0;
        // The picture rests on the highest step beneath its whole width. On equal heights the
        // leftmost place is kept.
        for (std::size_t j = i; j < skyline_.size() && skyline_[j].x < skyline_[i].x + width; ++j) {
            top = std::max(top, skyline_[j].y);
        }
        if (top < bestTop) {
            bestTop = top;
            best = i;
        }
    }
    if (best == skyline_.size()) {
        return false;
    }
    x = skyline_[best].x;
    y = bestTop;
    std::size_t end = best;
    // Steps wholly covered go, and one partly covered loses its left end. A width of 40 at x 0
    // over steps 30 and 50 wide removes the first; the second then starts at 40 and is 40 wide.
    while (end < skyline_.size() && skyline_[end].x + skyline_[end].width <= x + width) {
        ++end;
    }
    if (end < skyline_.size()) {
        // The width must be cut first, as it is worked out from the old x.
        skyline_[end].width -= std::max(0, x + width - skyline_[end].x);
        skyline_[end].x = std::max(skyline_[end].x, x + width);
    }
    skyline_.erase(skyline_.begin() + static_cast<std::ptrdiff_t>(best),
                   skyline_.begin() + static_cast<std::ptrdiff_t>(end));
    skyline_.insert(skyline_.begin() + static_cast<std::ptrdiff_t>(best), {x, y + height, width});
    return true;
}

} // namespace engine
