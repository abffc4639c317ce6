#pragma once

#include "engine/ui/rectangle.h"

namespace engine {

// The ground on which every user interface stands: as high as it says, as wide as the window makes
// it. Its camera must see just that height.
class UiRoot : public Rectangle {
public:
    static void describe(ComponentClass& c);

    int activeHeight = 1080;

    Box box() const override;
    // Units of the interface for a pixel of the screen.
    float pixelSize() const;
    // The part of the screen without notches, in units.
    Vec2 safeAreaSize() const;

private:
    void onEnable() override;
    void onDisable() override;
};

enum class Clipping {
    None,
    Inside,  // only what lies in the region is seen and can be touched
    Outside, // only what lies around it: a window in a dark cover
};

// Draws the widgets below it (up to the next panel) together: all of a panel with a lower depth is
// drawn before, wherever the panels are in the tree.
class Panel : public AnchoredRectangle {
public:
    static void describe(ComponentClass& c);

    int depth() const { return depth_; }
    void setDepth(int depth) { depth_ = depth; }
    float alpha() const override { return alpha_; }
    void setAlpha(float alpha) override { alpha_ = alpha; }

    Clipping clipping() const { return clipping_; }
    void setClipping(Clipping clipping) { clipping_ = clipping; }
    // The region, and how far it has been shifted: a scrolled panel moves one way, its region the
    // other.
    const Box& clipRegion() const { return region_; }
    void setClipRegion(const Box& region) { region_ = region; }
    void setClipRegion(Vec2 centre, Vec2 size) { region_ = Box::around(centre, size); }
    Vec2 clipOffset() const { return offset_; }
    void setClipOffset(Vec2 offset) { offset_ = offset; }

    // The region where it is now; the whole root for a panel that has none.
    Box box() const override;

private:
    void place(const Box& box) override;

    int depth_ = 0;
    float alpha_ = 1;
    Clipping clipping_ = Clipping::None;
    Box region_;
    Vec2 offset_;
};

} // namespace engine
