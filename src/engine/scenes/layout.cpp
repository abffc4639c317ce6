/*
 * Finds layouts by file name, turns them into prototypes below the shelf and hands out copies of
 * these. Templates of one name share one Layout, so what a load stores there serves them together.
 * A LayoutLoad keeps a list of parts, one for a layout: takeFurther() has their files read, builds
 * a part once its nested layouts have prototypes, and a build may append further parts. Fields
 * left open stay with the layout: create() refuses them, while nest() passes them on to the layout
 * being built.
 */
#include "engine/scenes/layout.h"

#include "engine/drawing/sprite.h"
#include "engine/drawing/sprite_preparation.h"
#include "engine/frame/clock.h"
#include "engine/frame/thread_pool.h"
#include "engine/objects/copied_objects.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object_world.h"
#include "engine/scenes/layout_builder.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/values/own_json.h"
#include "engine/values/process_value.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <atomic>
#include <map>

namespace engine {

struct Layout {
    std::string name;
    std::string file;
    Ref<Object> prototype;
    std::vector<OpenField> open{};
    bool isNested = false;  // in another layout
    bool isCreated = false; // by a component that names it

    std::vector<std::string> faultsOfOpenFields() const {
        std::vector<std::string> faults;
        for (const OpenField& field : open) {
            faults.push_back(field.fault);
        }
        return faults;
    }
};

namespace {

// The files by their names, looked up once.
class LayoutFolder {
public:
    std::vector<std::string> faults;

    // Filled again when the platform has other resources. Templates handed out before keep their
    // old Layout through the shared pointer, while a new lookup gives one without a prototype.
    const std::map<std::string, std::shared_ptr<Layout>, std::less<>>& layouts() {
        if (resources_ != platform().resources) {
            resources_ = platform().resources;
            layouts_.clear();
            faults.clear();
            for (const std::string& file : resources_->list("layouts")) {
                // "layouts/menus/Shop.json" gives "Shop". Without a slash, npos + 1 is 0 and the
                // whole name is taken.
                std::string name = file.substr(file.rfind('/') + 1);
                name = name.substr(0, name.find('.'));
                if (!layouts_.emplace(name, std::make_shared<Layout>(Layout{name, file, nullptr}))
                         .second) {
                    faults.push_back(file + ": another layout has the same name");
                }
            }
        }
        return layouts_;
    }

private:
    std::shared_ptr<Resources> resources_;
    std::map<std::string, std::shared_ptr<Layout>, std::less<>> layouts_;
};

ProcessValue<LayoutFolder> folder;

// Written by one thread, then read by the main thread once `ready` is set.
struct FileContent {
    JsonValue root;
    std::string fault;
    std::atomic<bool> ready = false;

    // Runs on a pool thread or, after finish(), on the caller's. A JsonError is left as text,
    // which build() throws on the main thread.
    void read(const Resources& resources, const std::string& file) {
        try {
            OptionalText text = resources.read(file);
            root = text ? parseOwnJson(*text) : throw JsonError("the file can't be read");
        } catch (const JsonError& error) {
            fault = error.what();
        }
        // Must come last: whoever sees the flag set goes on to read root and fault without a lock.
        ready = true;
    }
};

// What only the components themselves can see.
std::vector<std::string> findFaults(const Object& prototype, const std::string& file) {
    std::vector<std::string> faults;
    for (const Component* component : prototype.findAllInChildren<Component>(Search::All)) {
        const ComponentClass& type = component->componentClass();
        for (const std::string& fault : type.findFaults(*component)) {
            faults.push_back(fmt::format("{}: {}: {}: {}", file, component->object().name(),
                                         type.name(), fault));
        }
    }
    return faults;
}

} // namespace

LayoutError::LayoutError(std::vector<std::string> found)
    : runtime_error(fmt::format("{}", fmt::join(found, "\n"))), faults(std::move(found)) {}

Template Template::named(std::string_view name) {
    const auto& layouts = folder->layouts();
    auto found = layouts.find(name);
    if (found == layouts.end()) {
        throw FieldError(fmt::format("there is no layout \"{}\"", name));
    }
    Template wanted;
    wanted.layout_ = found->second;
    return wanted;
}

Template Template::of(Object& prototype) {
    Template made;
    prototype.setParent(&ObjectWorld::instance().shelf(), Keep::LocalPlace);
    made.layout_ = std::make_shared<Layout>(Layout{prototype.name(), "", &prototype});
    return made;
}

const std::string& Template::name() const {
    static const std::string none;
    return layout_ ? layout_->name : none;
}

const Object& Template::prototype() const {
    if (!layout_) {
        throw FieldError("a template is missing");
    }
    if (!layout_->prototype) {
        LayoutLoad(*this, LayoutLoad::Until::Built).finish();
    }
    return *layout_->prototype;
}

Object& Template::create(Object* parent) const {
    // This comes first, because loading the layout is what fills its open fields.
    const Object& original = prototype();
    if (!layout_->open.empty()) {
        throw LayoutError(layout_->faultsOfOpenFields());
    }
    return original.clone(parent);
}

// The open fields point to components of the prototype, so each is exchanged for its copy before
// it is passed on. The fault stays empty, as LayoutBuilder writes its own with the place of the
// nested node.
Object& Template::nest(Object& parent, std::vector<OpenField>& open) const {
    CopiedObjects copies;
    Object& copy = prototype().clone(&parent, copies);
    layout_->isNested = true;
    for (const OpenField& field : layout_->open) {
        open.push_back(
            {static_cast<const Component*>(copies.find(field.component)), field.name, ""});
    }
    return copy;
}

void Template::failMissing(std::string_view component) const {
    throw FieldError(fmt::format("the layout \"{}\" has no {}", name(), component));
}

Template FieldKind<Template>::read(const JsonValue& value, FieldReader& reader) {
    Template named = Template::named(detail::readText(value));
    // Noted for the load, which fetches it later. Nothing is loaded here, so two layouts may
    // mention each other.
    if (auto* builder = dynamic_cast<LayoutBuilder*>(&reader)) {
        builder->mentioned.push_back(named);
    }
    return named;
}

struct LayoutLoad::Part {
    std::shared_ptr<Layout> layout;
    std::shared_ptr<FileContent> content{};
    Task<> reading{};
    bool built = false;

    // Within the frame, unless these must repeat.
    bool isRead() const {
        return content && (areLoadsCountedByFrames() ? reading.isDone() : content->ready.load());
    }
};

LayoutLoad::LayoutLoad(std::string_view name, Until until)
    : LayoutLoad(Template::named(name), until) {}

LayoutLoad::LayoutLoad(Template wanted, Until until) : wanted_(std::move(wanted)), until_(until) {
    add(wanted_);
}

LayoutLoad::~LayoutLoad() = default;

// Parts are compared by their Layout, so one that several others refer to is loaded once. They lie
// behind pointers because build() adds to the list while it still works on a Part&.
void LayoutLoad::add(const Template& wanted) {
    auto same = [&](const std::unique_ptr<Part>& part) { return part->layout == wanted.layout_; };
    if (std::none_of(parts_.begin(), parts_.end(), same)) {
        parts_.push_back(std::make_unique<Part>(Part{wanted.layout_}));
    }
}

float LayoutLoad::progress() {
    takeFurther();
    auto built =
        std::count_if(parts_.begin(), parts_.end(), [](const auto& part) { return part->built; });
    // More turns up while it goes on. That must not look like a step back.
    progress_ = std::max(progress_, static_cast<float>(built) /
                                        static_cast<float>(parts_.size() + pictures_.size()));
    return progress_;
}

// Builds one layout whose file has arrived and whose nested templates are there. The newest come
// first, because older ones wait for them.
bool LayoutLoad::takeFurther() {
    // True means that a layout was built and more may be possible at once. The last build needs
    // one more call, which sets done_.
    bool waits = false;
    done_ = true;
    for (std::size_t i = parts_.size(); i-- > 0;) {
        Part& part = *parts_[i];
        part.built = part.built || part.layout->prototype;
        if (part.built) {
            continue;
        }
        done_ = false;
        // The second case is a finish() that overtakes a read on the pool: the file is read anew
        // into fresh content. The old content lives on in the pool's lambda, which shares its
        // ownership.
        if (!part.content || (!onPool_ && !part.isRead())) {
            part.content = std::make_shared<FileContent>();
            auto read = [content = part.content, resources = platform().resources,
                         file = part.layout->file] { content->read(*resources, file); };
            if (onPool_) {
                part.reading = runOnPool(read);
            } else {
                read();
                part.reading = {};
            }
        }
        if (!part.isRead()) {
            waits = true;
            continue;
        }
        std::size_t known = parts_.size();
        if (build(part)) {
            return true;
        }
        waits |= parts_.size() > known;
    }
    // No file is on its way and no part was added, so a later call would get no further. If A
    // nests B and B nests A, both are read, each waits for the other's prototype, and neither adds
    // a part.
    if (!done_ && !waits) {
        throw LayoutError({parts_.back()->layout->file + ": is nested in itself"});
    }
    if (done_ && onPool_) {
        done_ = arePicturesThere();
    }
    return false;
}

bool LayoutLoad::arePicturesThere() {
    if (areLoadsCountedByFrames()) {
        pictures_.clear(); // whoever draws waits for them
        std::int64_t frame = gameClock().frameNumber();
        // The first call notes its frame, say 100, and answers false; from frame 101 on the answer
        // is true, however fast the pictures were.
        return frame > builtInFrame_.emplace(builtInFrame_.value_or(frame));
    }
    std::erase_if(pictures_, [](const auto& picture) { return picture->isReady(); });
    return pictures_.empty();
}

bool LayoutLoad::build(Part& part) {
    const Layout& layout = *part.layout;
    if (!part.content->fault.empty()) {
        throw LayoutError({layout.file + ": " + part.content->fault});
    }
    bool complete = true;
    // Nested layouts need prototypes before this one can copy them. An unknown name doesn't hold
    // the build back.
    for (const std::string& name : LayoutBuilder::nestedTemplates(part.content->root)) {
        try {
            Template nested = Template::named(name);
            if (!nested.layout_->prototype) {
                add(nested);
                complete = false;
            }
        } catch (const FieldError&) { // the builder will say where
        }
    }
    if (!complete) {
        return false;
    }
    LayoutBuilder builder(layout.file);
    Object& prototype =
        builder.build(layout.name, part.content->root, ObjectWorld::instance().shelf());
    // With fields still open the prototype isn't complete, so its components aren't asked to judge
    // themselves yet.
    if (builder.faults.empty() && builder.open.empty()) {
        builder.faults = findFaults(prototype, layout.file);
    }
    if (!builder.faults.empty()) {
        prototype.destroy();
        throw LayoutError(std::move(builder.faults));
    }
    part.layout->prototype = &prototype;
    part.layout->open = std::move(builder.open);
    part.built = true;
    // The JSON may go now: the builder's pointers into it were needed until build() returned.
    part.content = nullptr;
    if (until_ == Until::Seen && areSpritesPreparedAhead()) {
        for (const auto& picture : builder.pictures) {
            picture->prepare();
            pictures_.push_back(picture);
        }
    }
    // These needn't exist for the layout that mentions them to be built, so they are loaded
    // afterwards. That allows circles here, unlike in nesting.
    for (const Template& mentioned : builder.mentioned) {
        mentioned.layout_->isCreated = true;
        add(mentioned);
    }
    return true;
}

void LayoutLoad::finish() {
    onPool_ = false;
    while (!done_) {
        takeFurther();
    }
}

std::vector<std::string> layoutNames() {
    std::vector<std::string> names;
    for (const auto& [name, layout] : folder->layouts()) {
        names.push_back(name);
    }
    return names;
}

std::vector<std::string> checkLayouts() {
    std::vector<std::string> faults;
    // A broken layout fails again in the load of a layout that nests it, so equal texts are kept
    // once.
    auto add = [&](const std::vector<std::string>& found) {
        for (const std::string& fault : found) {
            if (std::find(faults.begin(), faults.end(), fault) == faults.end()) {
                faults.push_back(fault);
            }
        }
    };
    // The loads look into the same map while this loop runs over it, so the platform's resources
    // must stay the same.
    for (const auto& [name, layout] : folder->layouts()) {
        try {
            LayoutLoad(name).finish();
        } catch (const LayoutError& error) {
            add(error.faults);
        }
    }
    // Needs the loop above, since building sets these marks. Open fields are allowed in a layout
    // that is nested and that no component creates; if it is created as well, or not nested at
    // all, they are faults.
    for (const auto& [name, layout] : folder->layouts()) {
        if (!layout->open.empty()) {
            if (!layout->isNested || layout->isCreated) {
                add(layout->faultsOfOpenFields());
            }
        }
    }
    add(folder->faults);
    return faults;
}

} // namespace engine
