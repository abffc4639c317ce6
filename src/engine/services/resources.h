#pragma once

#include "engine/frame/task.h"
#include "engine/values/ordered_map.h"
#include "engine/values/text.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// What is shipped with the game: the files below its folders, named from there ("sounds/click.ogg").
// Names lead nowhere else: absolute ones and those with ".." name nothing.
class Resources : public std::enable_shared_from_this<Resources> {
public:
    // What belongs to the running program.
    Resources();
    explicit Resources(std::string folder) : folders_{std::move(folder)} {}
    explicit Resources(std::vector<std::string> folders) : folders_(std::move(folders)) {}

    // The folder `resources` beside a program or beside one of the folders it is in, and `drawn`,
    // where the build keeps the pictures that it has drawn. The former comes first: what somebody
    // made by hand replaces a drawn file of the same name.
    static std::vector<std::string> foldersOf(std::string program);

    // The whole content; nothing when there is no such file. `read` may be called on any thread.
    OptionalText read(std::string_view file) const;
    Task<OptionalText> load(std::string file) const;

    // Texts are JSON and named without the ending: "collections/json/col1".
    OptionalText readText(std::string_view name) const { return read(std::string(name) + ".json"); }
    Task<OptionalText> loadText(std::string name) const { return load(std::move(name) + ".json"); }

    // Every file below a folder, by name, in alphabetical order.
    std::vector<std::string> list(std::string_view folder) const;

    // From now on the files below this folder come before all others.
    void putFirst(std::string folder) { folders_.insert(folders_.begin(), std::move(folder)); }
    // The same for what lies below a folder of that name in each of these: for a game that shares its
    // pictures with another one.
    void putPartFirst(const std::string& name);
    // From now on the file has this content. For tests, before anything is loading.
    void replace(std::string file, std::string content);

private:
    std::vector<std::string> folders_; // the first that has a file counts
    OrderedMap<std::string, std::string> replaced_;
};

} // namespace engine
