#pragma once

#include "engine/values/ordered_map.h"
#include "framework/json/json_object.h"
#include "match3/fwd.h"

#include <memory>
#include <optional>
#include <string_view>

namespace match3 {

// Which levels a collection holds.
class CollectionShort : public JSONSupport {
public:
    CollectionShort() = default;
    CollectionShort(int id, std::string_view country, int first_level, int last_level);

    int id = 0;
    int firstLevel = 0;
    int lastLevel = 0;
};

// A file of levels. Each is read when it is first asked for.
class Collection : public CollectionShort {
public:
    Collection() = default;
    explicit Collection(const CollectionShort& collection) : CollectionShort(collection) {}

    void fromJSON(const JSONObject& obj) override;

    // Null for a level that is missing or can't be played; the log says why, once.
    std::shared_ptr<LevelInfo> getLevel(int levelId);
    std::optional<JSONObject> getLevelJSON(int levelId) const;
    void setLevelJSON(int levelId, JSONObject obj);

private:
    OrderedMap<int, JSONObject> levels;
    OrderedMap<int, std::shared_ptr<LevelInfo>> levelInfos;
};

} // namespace match3
