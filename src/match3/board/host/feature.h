#pragma once

#include "match3/board/model/string_to_int.h"
#include "match3/fwd.h"

#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace match3 {

// Reads a feature's keys of a level's JSON into the level.
using LevelReader = std::function<void(LevelInfo& result, const JSONObject& level_info)>;

using AlgorithmExtensions = std::vector<std::unique_ptr<AlgorithmExtension>>;

// A kind of thing that can appear on a board. One object of each is registered at launch; what it
// does in a game is done by the extensions that it makes for the game.
class Feature {
public:
    virtual ~Feature();

    // Called once, at registration: all ids are taken here.
    virtual void init() {}

    // The names that level files use for the feature's ids.
    virtual NameMap getColorsMap() const { return {}; }
    virtual NameMap getFruitTypeMap() const { return {}; }
    virtual NameMap getFruitLineDirectionMap() const { return {}; }
    virtual NameMap getAimTaskTagsMap() const { return {}; }

    virtual std::vector<LevelReader> getLevelReaders() { return {}; }
    // For a new game; none when the level doesn't use the feature.
    virtual AlgorithmExtensions getAlgorithmExtensions(LevelInfo& level);

    // The name by which other features switch it on; empty when they can't.
    virtual std::string getId() const { return {}; }
    virtual void enableFeature(LevelInfo&) {}
};

} // namespace match3
