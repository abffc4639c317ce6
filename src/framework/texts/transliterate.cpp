/*
 * Rewrites a text character by character with the help of a table of letters and their Latin
 * spellings. The table is written in groups for easy reading; byLetter spreads it into a map with
 * one entry for each letter, built at the first call and kept from then on. Characters without an
 * entry are copied as they are, so "Straße" becomes "Strasse" and digits, spaces and plain Latin
 * letters pass through.
 */
#include "framework/texts/transliterate.h"

#include "engine/values/utf8.h"

#include <string_view>
#include <unordered_map>

namespace framework {

namespace {

// One row of the table: each character of letters is replaced by the whole of latin.
struct Replacement {
    // Letters of different alphabets may look the same and still be different characters. Greek Β
    // gives B but Cyrillic В gives V, and Greek Χ gives X but Cyrillic Х gives H, so a new letter
    // must be typed in its own alphabet.
    std::string_view letters;
    // May be several letters, or none for a character that is to disappear. The spelling doesn't
    // depend on the neighbours, so "ЮГ" becomes "YuG".
    std::string_view latin;
};

// Searches compare texts made by this table, also stored ones, so its oddities stay: theta is 8,
// some capitals give small letters.
constexpr Replacement replacements[] = {
    // Western Europe
    {"ÀÁÂÃÄÅ", "A"},
    {"Æ", "AE"},
    {"ÈÉÊË", "E"},
    {"ÌÍÎÏ", "I"},
    {"Ð", "D"},
    {"Ñ", "N"},
    {"ÒÔÕŐØ", "O"},
    {"ÙÚÛŰ", "U"},
    {"Ý", "Y"},
    {"Þ", "TH"},
    {"ß", "ss"},
    {"àáâãäå", "a"},
    {"æ", "ae"},
    {"èéêë", "e"},
    {"ìíîï", "i"},
    {"ð", "d"},
    {"ñ", "n"},
    {"òôõőø", "o"},
    {"ùúûű", "u"},
    {"ýÿ", "y"},
    {"þ", "th"},
    {"©", "(c)"},
    // Greek
    {"ΑΆ", "A"},
    {"Β", "B"},
    {"Γ", "G"},
    {"Δ", "D"},
    {"ΕΈ", "E"},
    {"Ζ", "Z"},
    {"ΗΉ", "H"},
    {"Θθ", "8"},
    {"ΙΊΪ", "I"},
    {"Κ", "K"},
    {"Λ", "L"},
    {"Μ", "M"},
    {"Ν", "N"},
    {"Ξξ", "3"},
    {"ΟΌ", "O"},
    {"Π", "P"},
    {"Ρ", "R"},
    {"Σ", "S"},
    {"Τ", "T"},
    {"ΥΎΫ", "Y"},
    {"Φ", "F"},
    {"Χ", "X"},
    {"Ψ", "PS"},
    {"ΩΏ", "W"},
    {"αά", "a"},
    {"β", "b"},
    {"γ", "g"},
    {"δ", "d"},
    {"εέ", "e"},
    {"ζ", "z"},
    {"ηή", "h"},
    {"ιίϊΐ", "i"},
    {"κ", "k"},
    {"λ", "l"},
    {"μ", "m"},
    {"ν", "n"},
    {"οό", "o"},
    {"π", "p"},
    {"ρ", "r"},
    {"σς", "s"},
    {"τ", "t"},
    {"υύΰϋ", "y"},
    {"φ", "f"},
    {"χ", "x"},
    {"ψ", "ps"},
    {"ωώ", "w"},
    // Turkish
    {"Ş", "S"},
    {"İ", "I"},
    {"Ç", "C"},
    {"Ü", "U"},
    {"Ö", "O"},
    {"Ğ", "G"},
    {"ş", "s"},
    {"ı", "i"},
    {"ç", "c"},
    {"ü", "u"},
    {"ö", "o"},
    {"ğ", "g"},
    // Russian
    {"А", "A"},
    {"Б", "B"},
    {"В", "V"},
    {"Г", "G"},
    {"Д", "D"},
    {"ЕЭ", "E"},
    {"Ё", "Yo"},
    {"Ж", "Zh"},
    {"З", "Z"},
    {"И", "I"},
    {"Й", "J"},
    {"К", "K"},
    {"Л", "L"},
    {"М", "M"},
    {"Н", "N"},
    {"О", "O"},
    {"П", "P"},
    {"Р", "R"},
    {"С", "S"},
    {"Т", "T"},
    {"У", "U"},
    {"Ф", "F"},
    {"Х", "H"},
    {"Ц", "C"},
    {"Ч", "Ch"},
    {"ШЩ", "Sh"},
    {"ЪЬъь", ""},
    {"Ы", "Y"},
    {"Ю", "Yu"},
    {"Я", "Ya"},
    {"а", "a"},
    {"б", "b"},
    {"в", "v"},
    {"г", "g"},
    {"д", "d"},
    {"еэ", "e"},
    {"ё", "yo"},
    {"ж", "zh"},
    {"з", "z"},
    {"и", "i"},
    {"й", "j"},
    {"к", "k"},
    {"л", "l"},
    {"м", "m"},
    {"н", "n"},
    {"о", "o"},
    {"п", "p"},
    {"р", "r"},
    {"с", "s"},
    {"т", "t"},
    {"у", "u"},
    {"ф", "f"},
    {"х", "h"},
    {"ц", "c"},
    {"ч", "ch"},
    {"шщ", "sh"},
    {"ы", "y"},
    {"ю", "yu"},
    {"я", "ya"},
    // Ukrainian
    {"Є", "Ye"},
    {"І", "I"},
    {"Ї", "Yi"},
    {"Ґ", "G"},
    {"є", "ye"},
    {"і", "i"},
    {"ї", "yi"},
    {"ґ", "g"},
    // Czech
    {"Ď", "D"},
    {"Ě", "E"},
    {"Ň", "N"},
    {"Ř", "R"},
    {"Ť", "T"},
    {"Ů", "U"},
    {"ď", "d"},
    {"ě", "e"},
    {"ň", "n"},
    {"ř", "r"},
    {"ť", "t"},
    {"ů", "u"},
    // Polish
    {"Ą", "A"},
    {"Ć", "C"},
    {"Ęę", "e"},
    {"Ł", "L"},
    {"Ń", "N"},
    {"Óó", "o"},
    {"Ś", "S"},
    {"ŹŻ", "Z"},
    {"ą", "a"},
    {"ć", "c"},
    {"ł", "l"},
    {"ń", "n"},
    {"ś", "s"},
    {"źż", "z"},
    // Latvian
    {"Ā", "A"},
    {"Č", "C"},
    {"Ē", "E"},
    {"Ģ", "G"},
    {"Īī", "i"},
    {"Ķķ", "k"},
    {"Ļ", "L"},
    {"Ņ", "N"},
    {"Š", "S"},
    {"Ūū", "u"},
    {"Ž", "Z"},
    {"ā", "a"},
    {"č", "c"},
    {"ē", "e"},
    {"ģ", "g"},
    {"ļ", "l"},
    {"ņ", "n"},
    {"š", "s"},
    {"ž", "z"}};

// The views in the map point into the string literals of the table, which live as long as the
// program, so nothing is copied.
std::unordered_map<char32_t, std::string_view> byLetter() {
    std::unordered_map<char32_t, std::string_view> latin;
    for (const Replacement& replacement : replacements) {
        // nextCharacter moves the position past the character it reads, which is why the loop has
        // no step of its own.
        for (std::size_t at = 0; at < replacement.letters.size();) {
            // emplace keeps an entry that is already there, so for a letter listed twice the
            // earlier row counts.
            latin.emplace(nextCharacter(replacement.letters, at), replacement.latin);
        }
    }
    return latin;
}

} // namespace

std::string Transliterate::transliterate(std::string_view s) {
    static const std::unordered_map<char32_t, std::string_view> char_map = byLetter();
    std::string result;
    for (std::size_t at = 0; at < s.size();) {
        // Remembers where the character begins, so that its bytes can be copied unchanged if the
        // map doesn't have it.
        std::size_t start = at;
        auto found = char_map.find(nextCharacter(s, at));
        // An empty spelling isn't the same as a missing one: the hard sign is found and adds
        // nothing, so "Объект" becomes "Obekt". A letter written as a base and a separate accent
        // is looked up as two characters.
        result += found == char_map.end() ? s.substr(start, at - start) : found->second;
    }
    return result;
}

} // namespace framework
