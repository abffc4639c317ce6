/*
 * Splits the table into rows of cells and answers keys from the column of one language. The rows
 * are parsed once and kept; setLanguage builds from them the map that get searches, so each change
 * of language needs another call.
 */
#include "framework/texts/localisation_csv.h"

#include "engine/values/log.h"

#include <algorithm>
#include <utility>

namespace framework {

void LocalisationCsv::setLanguage(std::string_view code) {
    texts_.clear();
    if (rows_.empty()) {
        return;
    }
    const Row& names = rows_.front();
    // A code that the first row doesn't have gives names.size(), so rows of that length fall back
    // to their keys.
    auto column = static_cast<std::size_t>(std::ranges::find(names, code) - names.begin());
    for (auto row = rows_.begin() + 1; row != rows_.end(); ++row) {
        const std::string& key = row->front();
        bool isTranslated = column < row->size() && !(*row)[column].empty();
        if (!key.empty()) {
            texts_.set(key, isTranslated ? (*row)[column] : key);
        }
    }
}

std::string LocalisationCsv::get(std::string_view key) {
    auto found = texts_.find(key);
    if (found != texts_.end()) {
        return found->second;
    }
    if (!key.empty()) {
        logWarning("Text without a translation: " + std::string(key));
    }
    // Kept as its own text, so the warning comes once until setLanguage clears the map.
    texts_.set(key, std::string(key));
    return std::string(key);
}

std::vector<LocalisationCsv::Row> LocalisationCsv::parse(std::string_view table) {
    std::vector<Row> rows;
    // A row starts with one empty cell, so back() has a cell to add to and endRow can tell a blank
    // line.
    Row row{""};
    bool isQuoted = false;
    auto endRow = [&] {
        if (row != Row{""}) {
            rows.push_back(std::move(row));
        }
        row = {""};
    };
    for (std::size_t at = 0; at < table.size(); ++at) {
        char unit = table[at];
        if (isQuoted) {
            if (unit != '"') {
                row.back() += unit;
            } else if (table.substr(at + 1).starts_with('"')) {
                // Steps over the second quote of a pair, so "a ""b""" reads as a "b".
                row.back() += table[++at];
            } else {
                isQuoted = false;
            }
        } else if (unit == '"') {
            isQuoted = true;
        } else if (unit == ',') {
            row.emplace_back();
        } else if (unit == '\n') {
            endRow();
        } else if (unit != '\r') {
            row.back() += unit;
        }
    }
    endRow();
    return rows;
}

} // namespace framework
