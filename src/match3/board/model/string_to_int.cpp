/*
 * Keeps names mapped to ids. Several names may share an id, so the reverse lookup scans the
 * entries and returns the first match.
 */
#include "match3/board/model/string_to_int.h"

namespace match3 {

void StringToInt::addDictionary(const NameMap& names) {
    for (const auto& [name, id] : names) {
        if (!_dic.contains(name)) {
            _dic.set(name, id);
        }
    }
}

OptionalText StringToInt::invertValue(int id) const {
    for (const auto& [name, value] : _dic) {
        if (value == id) {
            return name;
        }
    }
    return std::nullopt;
}

} // namespace match3
