#include "engine/drawing/text_layout.h"

#include "engine/values/utf8.h"

#include <algorithm>
#include <charconv>

namespace engine {

namespace {

// The colour that a tag of 6 or 8 hexadecimal digits names.
std::optional<Colour> colourTag(std::string_view digits) {
    std::uint32_t value = 0;
    const char* end = digits.data() + digits.size();
    if ((digits.size() != 6 && digits.size() != 8) ||
        std::from_chars(digits.data(), end, value, 16).ptr != end) {
        return std::nullopt;
    }
    if (digits.size() == 6) {
        value = value << 8 | 0xff;
    }
    auto byte = [value](int shift) { return static_cast<int>(value >> shift & 0xff); };
    return Colour::fromBytes(byte(24), byte(16), byte(8), byte(0));
}

bool isIdeograph(char32_t c) { return c >= 0x2e80 && c < 0xfff0; }

// French puts a space before some of these.
bool opensLine(char32_t c) {
    return std::u32string_view(
               U"!?:;»”’%、。，．！？：；）」』】〉》・ー…ぁぃぅぇぉっゃゅょァィゥェォッャュョ")
               .find(c) == std::u32string_view::npos;
}

// Nor may what opens a quotation or a bracket be left behind.
bool endsLine(char32_t c) {
    return std::u32string_view(U"「『（【〔《〈«“‘([¿¡").find(c) == std::u32string_view::npos;
}

} // namespace

void TextLayout::read(std::string_view text, const TextStyle& style) {
    letters_.clear();
    colours_.clear();
    bool underlined = false;
    for (std::size_t at = 0; at < text.size();) {
        if (style.markup && text[at] == '[') {
            std::size_t end = text.find(']', at);
            std::string_view tag =
                end == std::string_view::npos ? "" : text.substr(at + 1, end - at - 1);
            std::optional<Colour> colour = colourTag(tag);
            if (colour || tag == "-" || tag == "u" || tag == "/u") {
                if (colour) {
                    colours_.push_back(*colour);
                } else if (tag != "-") {
                    underlined = tag == "u";
                } else if (!colours_.empty()) {
                    colours_.pop_back();
                }
                at = end + 1;
                continue;
            }
        }
        char32_t character = nextCharacter(text, at);
        if (character == '\r') {
            continue;
        }
        float advance = 0;
        if (character != '\n') {
            advance = fonts::advance(style.face, character) * style.size + style.letterSpacing;
            if (!letters_.empty()) {
                letters_.back().advance +=
                    fonts::kerning(style.face, letters_.back().character, character) * style.size;
            }
        }
        letters_.push_back({character,
                            colours_.empty() ? std::nullopt : std::optional(colours_.back()),
                            underlined,
                            advance,
                            {}});
    }
}

void TextLayout::arrange(std::string_view text, const TextStyle& style, float width, int maxLines) {
    read(text, style);
    size_ = {};
    lines_ = 0;
    whole_ = true;
    constexpr float tolerance = 0.01f;
    std::size_t first = 0;
    std::size_t breakAt = 0; // where the line could end
    float x = 0;
    for (std::size_t i = 0; i < letters_.size(); ++i) {
        char32_t c = letters_[i].character;
        if (maxLines && lines_ == maxLines) {
            letters_.resize(first);
            whole_ = false;
            return;
        }
        if (c == '\n') {
            closeLine(first, i, style);
            first = breakAt = i + 1;
            x = 0;
            continue;
        }
        bool isAfterOpening = i > first && !endsLine(letters_[i - 1].character);
        if (i > first && isIdeograph(c) && opensLine(c) && !isAfterOpening) {
            breakAt = i;
        }
        if (width > 0 && c != ' ' && i > first && x + letters_[i].advance > width + tolerance) {
            if (breakAt == first) {
                breakAt = i;
                whole_ = false;
            }
            closeLine(first, breakAt, style);
            first = breakAt;
            i = breakAt - 1;
            x = 0;
            continue;
        }
        x += letters_[i].advance;
        bool isBeforeMark = i + 1 < letters_.size() && !opensLine(letters_[i + 1].character);
        bool isBetweenWords = (c == ' ' && !isAfterOpening) || (isIdeograph(c) && endsLine(c));
        if ((isBetweenWords && !isBeforeMark) || c == '-') {
            breakAt = i + 1;
        }
    }
    if (maxLines && lines_ == maxLines) {
        whole_ &= first == letters_.size();
        letters_.resize(first);
    } else if (first < letters_.size()) {
        closeLine(first, letters_.size(), style);
    }
}

void TextLayout::closeLine(std::size_t first, std::size_t end, const TextStyle& style) {
    std::size_t visible = end; // spaces at the end of a line hang over it
    while (visible > first && letters_[visible - 1].character == ' ') {
        --visible;
    }
    float width = 0;
    for (std::size_t i = first; i < visible; ++i) {
        width += letters_[i].advance;
    }
    float share = style.align == TextAlign::Left     ? 0.0f
                  : style.align == TextAlign::Center ? 0.5f
                                                     : 1.0f;
    float top = lines_ ? size_.y + style.lineSpacing : 0.0f;
    Vec2 pen{-width * share, -(top + style.size * (1 - fonts::baseline(style.face)))};
    for (std::size_t i = first; i < end; ++i) {
        letters_[i].pen = pen;
        pen.x += letters_[i].advance;
    }
    size_ = {std::max(size_.x, width), top + style.size};
    ++lines_;
}

} // namespace engine
