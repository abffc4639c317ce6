#pragma once

#include "game/fwd.h"

#include <string>
#include <string_view>
#include <vector>

namespace game {

// What somebody says, letter by letter. Writers may use:
//
//     *3*word**   the colour 3 up to the next stars, which without a number lead back to the usual one
//     |           a pause before the next letter
//     {name}      what the people of the farm call the player, and {dog} his pet
//
// Names are typed by players: in them all of this is plain letters.
class MDialogPhraseParser {
public:
    explicit MDialogPhraseParser(std::string_view text);

    int getLength() const { return static_cast<int>(letters_.size()); }
    // The first so many letters, for a label with markup.
    std::string getFormattedPhrase(int visible) const;
    std::string getFullPhrase() const { return getFormattedPhrase(getLength()); }
    // What passes before that letter appears. Spaces take no time.
    float secondsBefore(int letter) const;

private:
    struct Letter {
        char32_t character;
        int colour;
        int pauses;
    };
    std::vector<Letter> letters_;
};

} // namespace game
