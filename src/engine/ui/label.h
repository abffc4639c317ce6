#pragma once

#include "engine/drawing/text_layout.h"
#include "engine/ui/widget.h"

#include <string>
#include <vector>

namespace engine {

// Automatic: the text stands on the side where the label's pivot is. So it always does in height.
enum class Alignment { Automatic, Left, Center, Right };

// What happens when a text is larger than its label.
enum class Overflow {
    Shrink,       // the font becomes smaller until all of it fits
    Clamp,        // what doesn't fit is left out
    ResizeHeight, // the label becomes as high as the text
    ResizeFreely, // the label becomes as large as the text, which breaks only at line ends
};

// A text. It breaks into lines at the label's width.
class Label : public Widget {
public:
    static void describe(ComponentClass& c);

    const std::string& text() const { return text_; }
    void setText(std::string text) { change(text_, std::move(text)); }

    int fontSize() const { return fontSize_; }
    void setFontSize(int size) { change(fontSize_, size); }
    FontFace face() const { return face_; }
    void setFace(FontFace face) { change(face_, face); }
    Overflow overflow() const { return overflow_; }
    void setOverflow(Overflow overflow) { change(overflow_, overflow); }
    Alignment alignment() const { return alignment_; }
    void setAlignment(Alignment alignment) { change(alignment_, alignment); }
    // 0 for any number.
    int maxLines() const { return maxLines_; }
    void setMaxLines(int lines) { change(maxLines_, lines); }
    int letterSpacing() const { return letterSpacing_; }
    void setLetterSpacing(int units) { change(letterSpacing_, units); }
    int lineSpacing() const { return lineSpacing_; }
    void setLineSpacing(int units) { change(lineSpacing_, units); }
    bool markup() const { return markup_; }
    void setMarkup(bool markup) { change(markup_, markup); }

    // A line around each letter, this many units thick.
    int outline() const { return outline_; }
    void setOutline(int units) { outline_ = units; }
    Colour outlineColour() const { return outlineColour_; }
    void setOutlineColour(Colour colour) { outlineColour_ = colour; }

    // The size of the text as it is shown, without what was left out.
    Vec2 printedSize() const;
    // The font size that it is shown in: the label's own, unless it had to shrink.
    int printedFontSize() const;
    // Keeps the present printed font size, whatever text comes, until it is given free again.
    void freezeFontSize(bool frozen);

    // Where a letter begins, halfway up its line; behind the last one for a larger number.
    Vec2 placeOfLetter(std::size_t index) const;

    void draw(Painter& painter) const override;

private:
    // The letters as pixels of one size. Looking them up costs more than drawing them.
    struct Glyphs {
        std::vector<const fonts::Glyph*> letters;
        int pixels = 0;
        int outline = 0;
    };

    template <class T> void change(T& value, T to) {
        if (value != to) {
            value = std::move(to);
            rearrange();
        }
    }
    void shapeChanged() override { rearrange(); }
    void rearrange();
    void arrange() const;
    bool arrange(int size) const;
    TextAlign textAlign() const;
    Vec2 firstPen() const;
    void drawLetters(Painter& painter, Glyphs& glyphs, int outline) const;

    std::string text_;
    int fontSize_ = 30;
    FontFace face_ = FontFace::Bold;
    Overflow overflow_ = Overflow::Shrink;
    Alignment alignment_ = Alignment::Automatic;
    int maxLines_ = 0;
    int letterSpacing_ = 0;
    int lineSpacing_ = 0;
    bool markup_ = true;
    int outline_ = 0;
    Colour outlineColour_{0, 0, 0, 1};
    int frozenSize_ = 0;

    // The text in its lines, made when somebody first needs it.
    mutable TextLayout layout_;
    mutable int printedFontSize_ = 0;
    mutable bool arranged_ = false;
    mutable Glyphs fill_;
    mutable Glyphs around_;
};

} // namespace engine
