#pragma once

#include "engine/ui/rectangle.h"
#include "engine/values/colour.h"

namespace engine {

class Painter;

// The point of a widget that lies at its object's place.
enum class Pivot { TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight };
// As shares of width and height from the lower left corner.
Vec2 shareOf(Pivot pivot);

// What a panel shows. By itself a widget is invisible, yet it has a size and makes everything below
// it transparent.
class Widget : public AnchoredRectangle {
public:
    static void describe(ComponentClass& c);

    int width() const { return width_; }
    int height() const { return height_; }
    void setWidth(int width) { setSize(width, height_); }
    void setHeight(int height) { setSize(width_, height); }
    void setSize(int width, int height);
    Pivot pivot() const { return pivot_; }
    void setPivot(Pivot pivot);

    // Within its panel, higher depths are drawn over lower ones. Among equals, children are drawn
    // over their parents, and later siblings over earlier ones.
    int depth() const { return depth_; }
    void setDepth(int depth) { depth_ = depth; }

    Colour colour() const { return colour_; }
    void setColour(Colour colour) { colour_ = colour; }
    float alpha() const override { return colour_.a; }
    void setAlpha(float alpha) override { colour_.a = alpha; }
    // Laid over the colour of this widget alone, by a button for its state.
    Colour shade() const { return shade_; }
    void setShade(Colour shade) { shade_ = shade; }

    Box box() const override;

    // The part of the widget in which it draws itself, as shares of its size.
    void setDrawRegion(const Box& region) { drawRegion_ = region; }

    // The painter already knows the alpha of this widget and of all above it.
    virtual void draw(Painter&) const {}

protected:
    void place(const Box& box) override;
    Box drawBox() const;
    // For drawing: without the alpha that the painter knows.
    Colour tint() const { return colour_.withAlpha(1) * shade_; }

    // Its size or pivot is another now.
    virtual void shapeChanged() {}

private:
    int width_ = 100;
    int height_ = 100;
    int depth_ = 0;
    Pivot pivot_ = Pivot::Center;
    Colour colour_;
    Colour shade_;
    Box drawRegion_{0, 0, 1, 1};
};

// The smallest box around what is seen of all widgets below an object (and on it), in the space of
// another: of a list inside, its window counts. Empty without widgets.
Box boundsOf(const Object& top, const Object& space);

} // namespace engine
