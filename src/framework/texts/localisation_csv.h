#pragma once

#include "engine/values/ordered_map.h"
#include "framework/fwd.h"

#include <string>
#include <string_view>
#include <vector>

namespace framework {

// The game's texts as a table: the first row names the columns, `KEY` and then one for each
// language. A cell in quotes may hold commas, line breaks and doubled quotes.
//
//     KEY,en,ru
//     "Level {count}",,Уровень {count}
//
// A key is the English text itself, so an empty cell reads as its key.
class LocalisationCsv {
public:
    explicit LocalisationCsv(std::string_view table = {}) : rows_(parse(table)) {}

    // Texts of a language without a column read as their keys.
    void setLanguage(std::string_view code);
    // A key that the table doesn't have is answered as it is, and logged the first time.
    std::string get(std::string_view key);

    using Row = std::vector<std::string>;
    static std::vector<Row> parse(std::string_view table);

private:
    std::vector<Row> rows_;
    OrderedMap<std::string, std::string> texts_;
};

} // namespace framework
