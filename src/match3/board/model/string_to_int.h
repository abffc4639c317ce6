#pragma once

#include "engine/values/ordered_map.h"
#include "engine/values/text.h"
#include "match3/fwd.h"

#include <string>
#include <string_view>

namespace match3 {

using NameMap = OrderedMap<std::string, int>;

// The names that level files use for ids. The first registration of a name wins.
class StringToInt {
public:
    void addDictionary(const NameMap& names);
    bool hasValue(std::string_view name) const { return _dic.contains(name); }
    int getValue(std::string_view name) const { return _dic.at(name); }
    // The first name that was given to the id, or nothing.
    OptionalText invertValue(int id) const;

private:
    NameMap _dic;
};

} // namespace match3
