#pragma once

#include "engine/scenes/template.h"

#include <memory>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

// Layouts are the scenes, pop-ups and templates of the game as JSON files, one each, anywhere below
// resources/layouts. A file is named as the code names it, and holds one node:
//
//     {
//         "position": [0, 40],
//         "MessagePopUp": { "title": "title", "depth": 5 },
//         "children": [
//             { "name": "title", "Label": { "text": "Are you sure?", "colour": "ffcc00" } },
//             { "name": "row", "template": "IconRow", "active": false,
//               "inside": { "icon": { "Sprite": { "sprite": "coin" } } } },
//             { "name": "close", "GGButton": { "onClick": "MessagePopUp.hide" } }
//         ]
//     }
//
// Keys that begin with a capital letter are components with their fields; several of one class
// stand in a list. The others describe the object: name, active, layer (also for what is below),
// position, rotation (about z, or all three), scale (a number or a list), children. A node with
// "template" begins as a copy of that layout; it may set fields anew, also of objects "inside" it.
//
// An object is named by its name, or by the end of its path ("row/icon"); "." is the object that
// has the field, ".." the one above it. The nearest one is meant: below the object itself first,
// then below its parent, and so on.
namespace engine {

class Sprite;

// What is wrong with layouts, one line for each fault.
class LayoutError : public std::runtime_error {
public:
    explicit LayoutError(std::vector<std::string> faults);
    const std::vector<std::string> faults;
};

// Loads a layout and all others that it refers to, with their pictures. Files are read and pictures
// made on the pool; the building is done on the main thread, one file at a time, whenever somebody
// asks.
class LayoutLoad {
public:
    // When it is done: as soon as there is a template, or when its pictures can be seen, too.
    enum class Until { Built, Seen };
    explicit LayoutLoad(std::string_view name, Until until = Until::Seen);
    explicit LayoutLoad(Template wanted, Until until = Until::Seen);
    ~LayoutLoad();

    // From 0 to 1. Throws LayoutError once the load has failed, as the others do.
    float progress();
    bool takeFurther();
    // Does the rest now, reading on this thread. Pictures come when they are drawn.
    void finish();
    bool isDone() const { return done_; }
    const Template& result() const { return wanted_; }

private:
    struct Part;

    void add(const Template& wanted);
    bool build(Part& part);
    bool arePicturesThere();

    Template wanted_;
    std::vector<std::unique_ptr<Part>> parts_;
    std::optional<std::int64_t> builtInFrame_;
    std::vector<std::shared_ptr<const Sprite>> pictures_; // that it waits for
    float progress_ = 0;
    Until until_;
    bool onPool_ = true;
    bool done_ = false;
};

std::vector<std::string> layoutNames();

// Loads every layout. Answers all faults, each with file, object and field. Component classes must have
// been registered.
std::vector<std::string> checkLayouts();

} // namespace engine
