#pragma once

#include "engine/drawing/font.h"
#include "engine/values/colour.h"

#include <optional>
#include <span>
#include <string_view>
#include <vector>

namespace engine {

enum class TextAlign { Left, Center, Right };

struct TextStyle {
    FontFace face = FontFace::Bold;
    float size = 30;
    float letterSpacing = 0;
    float lineSpacing = 0;
    TextAlign align = TextAlign::Center;
    // [rrggbb] or [rrggbbaa] sets the colour up to [-]; [u] underlines up to [/u].
    bool markup = true;
};

// Where each letter of a text stands. x counts from the line's left end, middle or right end, as
// the text is aligned; y from the top of the first line down.
class TextLayout {
public:
    struct Letter {
        char32_t character;
        std::optional<Colour> colour; // the text's own, unless it says otherwise
        bool underlined;
        float advance;
        Vec2 pen;
    };

    // Breaks lines at `width` and stops after `maxLines`; 0 means that there is no limit. Centred lines
    // are about as long as each other, so that no word stands alone in the last one.
    void arrange(std::string_view text, const TextStyle& style, float width = 0, int maxLines = 0);

    const std::vector<Letter>& letters() const { return letters_; }
    Vec2 size() const { return size_; }
    int lineCount() const { return lines_; }
    // Whether all of it is there and no word had to be cut in two.
    bool isWhole() const { return whole_; }

private:
    // Where Japanese is cut: between its phrases if they fit, or else also behind an object's particle.
    enum class Cuts { Phrases, Objects, Anywhere };

    void read(std::string_view text, const TextStyle& style);
    bool canBreakBefore(std::size_t letter) const;
    void breakLines(float width, int maxLines);
    void balance(std::size_t first, std::span<std::size_t> ends, float width) const;
    void closeLine(std::size_t first, std::size_t end, const TextStyle& style);

    std::vector<Letter> letters_;
    std::vector<std::size_t> ends_; // of the lines
    Cuts cuts_ = Cuts::Anywhere;
    std::vector<Colour> colours_;
    Vec2 size_;
    int lines_ = 0;
    bool whole_ = true;
};

} // namespace engine
