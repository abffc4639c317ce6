#pragma once

#include "engine/values/json.h"
#include "engine/values/text.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

class Files;

// Small values that outlive the process, under the keys exactly as given. Changes stay in memory
// until `save`.
//
// The device's identity lives here: a player who loses it is a stranger to the server. So a save
// never touches the last good file. It writes a new one beside it, keeps the previous one under the
// name "….last", and that one is read when the newest is missing or damaged. When both are damaged
// the game starts empty. What is damaged stays on the disk under a name ending in ".damaged". A file
// that may not be read isn't damaged: that is thrown as std::system_error.
class Preferences {
public:
    // Kept in memory only.
    Preferences() = default;
    Preferences(std::shared_ptr<Files> files, std::string path);

    // Nothing when the key is missing or holds another kind of value. A number may be read as
    // either kind.
    std::optional<int> readInt(std::string_view key) const;
    std::optional<float> readFloat(std::string_view key) const;
    OptionalText readText(std::string_view key) const;

    void writeInt(std::string_view key, int value);
    void writeFloat(std::string_view key, float value);
    void writeText(std::string_view key, std::string value);

    bool has(std::string_view key) const { return values_.contains(key); }
    void remove(std::string_view key);

    // Whether everything is on the disk now. A failure is logged, and the next call tries again.
    bool save();

private:
    void load();
    bool readFile(const std::string& path);
    void keepAside(const std::string& path);
    void write(std::string_view key, JsonValue value);

    JsonMap values_;
    std::shared_ptr<Files> files_;
    std::string path_;
    bool isChanged_ = false;
    bool isNewestGood_ = false; // only then may it take the place of the last good one
};

} // namespace engine
