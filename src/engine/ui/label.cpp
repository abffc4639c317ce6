/*
 * Breaks a text into lines, finds the font size at which it is shown, and draws it letter by
 * letter. Setters that go through change() only mark the arrangement as outdated; whatever needs
 * it calls arrange() first, which does the work once. The two resizing overflows are the
 * exception: they arrange at once, because the label's size follows from the text. Lines and pens
 * are in the label's units, while the glyphs are looked up for the pixel size at which the painter
 * shows them.
 */
#include "engine/ui/label.h"

#include "engine/drawing/painter.h"
#include "engine/objects/field_kinds.h"

#include <algorithm>
#include <cmath>

namespace engine {

void Label::describe(ComponentClass& c) {
    Widget::describe(c);
    c.optional("text", &Label::text, &Label::setText);
    c.optional("fontSize", &Label::fontSize, &Label::setFontSize);
    c.optional("face", &Label::face, &Label::setFace);
    c.optional("alignment", &Label::alignment, &Label::setAlignment);
    c.optional("overflow", &Label::overflow, &Label::setOverflow);
    c.optional("maxLines", &Label::maxLines, &Label::setMaxLines);
    c.optional("letterSpacing", &Label::letterSpacing, &Label::setLetterSpacing);
    c.optional("lineSpacing", &Label::lineSpacing, &Label::setLineSpacing);
    c.optional("markup", &Label::markup, &Label::setMarkup);
    c.optional("outline", &Label::outline, &Label::setOutline);
    c.optional("outlineColour", &Label::outlineColour, &Label::setOutlineColour);
}

void Label::rearrange() {
    arranged_ = false;
    if (overflow_ == Overflow::ResizeHeight || overflow_ == Overflow::ResizeFreely) {
        arrange();
        Vec2 size = layout_.size();
        // Rounded up, as sizes are whole units and a text 20.3 high wouldn't have room in 20.
        setSize(overflow_ == Overflow::ResizeFreely ? static_cast<int>(std::ceil(size.x)) : width(),
                static_cast<int>(std::ceil(size.y)));
    }
}

TextAlign Label::textAlign() const {
    if (alignment_ != Alignment::Automatic) {
        // Needs both enums to keep the same order, with Automatic as the one additional value in
        // front.
        return static_cast<TextAlign>(static_cast<int>(alignment_) - 1);
    }
    float side = shareOf(pivot()).x;
    return side == 0 ? TextAlign::Left : side == 1 ? TextAlign::Right : TextAlign::Center;
}

// Answers whether all of the text is there and has room.
bool Label::arrange(int size) const {
    printedFontSize_ = size;
    TextStyle style{face_,
                    static_cast<float>(size),
                    static_cast<float>(letterSpacing_),
                    static_cast<float>(lineSpacing_),
                    textAlign(),
                    markup_};
    int lines = maxLines_;
    if (overflow_ == Overflow::Clamp) {
        // n lines need n sizes and n - 1 spacings, hence the spacing added to the height: 100 high
        // with size 30 and spacing 5 gives 105 / 35 = 3 lines. At least one, because 0 would mean
        // any number.
        int fitting = std::max(1, (height() + lineSpacing_) / std::max(1, size + lineSpacing_));
        lines = lines ? std::min(lines, fitting) : fitting;
    }
    layout_.arrange(text_, style,
                    overflow_ == Overflow::ResizeFreely ? 0.0f : static_cast<float>(width()),
                    lines);
    return layout_.isWhole() && layout_.size().y <= static_cast<float>(height());
}

void Label::arrange() const {
    if (arranged_) {
        return;
    }
    arranged_ = true;
    // The glyphs belong to the old letters. drawLetters() compares only their number, so it
    // wouldn't notice a new text of the same length.
    fill_.letters.clear();
    around_.letters.clear();
    // Only Shrink goes on to look for a smaller size, and not while the size is frozen.
    if (arrange(frozenSize_ ? frozenSize_ : fontSize_) || overflow_ != Overflow::Shrink ||
        frozenSize_) {
        return;
    }
    // Halves the range between a size that fits and one that doesn't. If 20 is the largest that
    // fits below 30, it tries 15, 22, 18, 20 and 21. Size 1 is taken without a test, even if the
    // text has no room in it.
    int fits = 1;
    for (int tooLarge = fontSize_; tooLarge - fits > 1;) {
        int middle = (fits + tooLarge) / 2;
        (arrange(middle) ? fits : tooLarge) = middle;
    }
    // The last size tried may have been too large, so the layout is made once more for the one
    // found.
    arrange(fits);
}

Vec2 Label::printedSize() const {
    arrange();
    return layout_.size();
}

int Label::printedFontSize() const {
    arrange();
    return printedFontSize_;
}

// 0 stands for not frozen. The printed size is asked for first, which arranges the text if need
// be, so that a size already shrunk is the one kept.
void Label::freezeFontSize(bool frozen) { change(frozenSize_, frozen ? printedFontSize() : 0); }

// What the pens of the letters count from.
Vec2 Label::firstPen() const {
    Box area = box();
    float side = static_cast<float>(textAlign()) / 2;
    // The upper edge of the text: in a box from 0 to 100, a text 40 high has it at 40, 70 or 100
    // for a pivot at the bottom, in the middle or at the top.
    return {area.at({side, 0}).x,
            std::lerp(area.bottom + layout_.size().y, area.top, shareOf(pivot()).y)};
}

Vec2 Label::placeOfLetter(std::size_t index) const {
    arrange();
    const std::vector<TextLayout::Letter>& letters = layout_.letters();
    float middle = static_cast<float>(printedFontSize_) * (0.5f - fonts::baseline(face_));
    if (letters.empty()) {
        Box area = box();
        return area.at({static_cast<float>(textAlign()) / 2, shareOf(pivot()).y});
    }
    const TextLayout::Letter& letter = letters[std::min(index, letters.size() - 1)];
    // A number past the end takes the last letter and adds its advance: of 3 letters, index 3 or
    // more is behind the third.
    return firstPen() + letter.pen + Vec2{index < letters.size() ? 0 : letter.advance, middle};
}

void Label::draw(Painter& painter) const {
    arrange();
    if (outline_ > 0) {
        // Drawn first, so that the letters lie on top of it. At least one pixel, or a thin outline
        // would vanish on a small scale: 2 units at 0.2 pixels each round to 0.
        drawLetters(painter, around_,
                    std::max(1, static_cast<int>(std::lround(static_cast<float>(outline_) *
                                                             painter.steppedPixelsPerUnit()))));
    }
    drawLetters(painter, fill_, 0);
}

void Label::drawLetters(Painter& painter, Glyphs& glyphs, int outline) const {
    const std::vector<TextLayout::Letter>& letters = layout_.letters();
    float scale = painter.steppedPixelsPerUnit();
    int pixels = static_cast<int>(std::lround(static_cast<float>(printedFontSize_) * scale));
    if (letters.empty() || pixels < 1) {
        return;
    }
    // Looked up again only when the scale, the outline or the number of letters has changed.
    if (glyphs.letters.size() != letters.size() || glyphs.pixels != pixels ||
        glyphs.outline != outline) {
        glyphs.letters.clear();
        glyphs.pixels = pixels;
        glyphs.outline = outline;
        for (const TextLayout::Letter& letter : letters) {
            glyphs.letters.push_back(&fonts::glyph(face_, letter.character, pixels, outline));
        }
    }
    Vec2 start = firstPen();
    for (std::size_t i = 0; i < letters.size(); ++i) {
        const TextLayout::Letter& letter = letters[i];
        const fonts::Glyph& glyph = *glyphs.letters[i];
        Colour colour = outline ? outlineColour_ : letter.colour.value_or(tint());
        // A letter with a colour of its own keeps the common outline colour, but its outline fades
        // along with it.
        if (outline && letter.colour) {
            colour.a *= letter.colour->a;
        }
        Vec2 pen = start + letter.pen;
        if (glyph.region.texture) {
            // Glyphs are measured in pixels; dividing by the scale brings them back to the label's
            // units.
            Box place{glyph.place.left / scale, glyph.place.bottom / scale,
                      glyph.place.right / scale, glyph.place.top / scale};
            painter.quad(glyph.region, place.movedBy(pen), colour);
        }
        if (letter.underlined) {
            float thickness = static_cast<float>(printedFontSize_) / 16;
            float extra = static_cast<float>(outline) / scale;
            // At font size 32 the line is 2 thick and lies from 4 to 2 below the pen. For the
            // outline it grows by the outline's thickness on each side.
            Box line{pen.x - extra, pen.y - 2 * thickness - extra, pen.x + letter.advance + extra,
                     pen.y - thickness + extra};
            painter.quad(fonts::white(), line, colour);
        }
    }
}

} // namespace engine
