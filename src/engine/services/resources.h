#pragma once

#include "engine/frame/task.h"
#include "engine/values/ordered_map.h"
#include "engine/values/text.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What is shipped with the game: the files below one folder, named from there ("sounds/click.ogg").
// Names lead nowhere else: absolute ones and those with ".." name nothing.
class Resources : public std::enable_shared_from_this<Resources> {
public:
    explicit Resources(std::string folder) : folder_(std::move(folder)) {}

    // The folder `resources` beside the running program, or beside one of the folders it is in.
    static std::string findFolder();

    // The whole content; nothing when there is no such file. `read` may be called on any thread.
    OptionalText read(std::string_view file) const;
    Task<OptionalText> load(std::string file) const;

    // Texts are JSON and named without the ending: "collections/json/col1".
    OptionalText readText(std::string_view name) const { return read(std::string(name) + ".json"); }
    Task<OptionalText> loadText(std::string name) const { return load(std::move(name) + ".json"); }

    // Every file below a folder, by name, in alphabetical order.
    std::vector<std::string> list(std::string_view folder) const;

    // For libraries that open files themselves; empty for a name that leads out of the folder.
    std::string pathOf(std::string_view file) const;

    // From now on the file has this content. For tests, before anything is loading.
    void replace(std::string file, std::string content);

private:
    std::string folder_;
    OrderedMap<std::string, std::string> replaced_;
};

} // namespace engine
