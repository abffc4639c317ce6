#include "game/components.h"

#include "engine/drawing/draw_list.h"
#include "engine/drawing/screen.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object_world.h"
#include "engine/scenes/template.h"
#include "engine/services/platform.h"
#include "engine/services/resources.h"
#include "engine/ui/picture.h"
#include "engine/ui/ui_test.h"
#include "engine/values/log.h"

#include <fmt/format.h>

using namespace engine;

namespace {

// Texts, pictures, sounds and the object itself; then all other sorts of values.
constexpr std::string_view samples[] = {R"(".")", R"("click")", "1",  "true", R"("ffffff")",
                                        "[0, 1]", "[]",         "{}", "null"};

struct NearbyObject final : FieldReader {
    explicit NearbyObject(Object& object) : object(object) {}
    Object& findObject(std::string_view) override { return object; }
    Object& object;
};

class ComponentsTest : public UiTest {
public:
    // A layout of the component with those that it needs, and with a value for each field that takes
    // one of the samples. Empty when a required one takes none.
    static std::string layoutOf(const ComponentClass& type) {
        std::vector<const ComponentClass*> classes = type.neededClasses();
        classes.insert(classes.begin(), &type);
        std::string components;
        for (const ComponentClass* part : classes) {
            std::optional<std::string> fields = fieldsOf(*part);
            if (!fields) {
                return "";
            }
            components += fmt::format("{}\"{}\": {{ {} }}", components.empty() ? "" : ", ",
                                      part->name(), *fields);
        }
        return fmt::format("{{ {} }}", components);
    }

private:
    static std::optional<std::string> fieldsOf(const ComponentClass& type) {
        Object& object = Object::create("scratch", &ObjectWorld::instance().shelf());
        Component& component = object.add(type.create(), type);
        NearbyObject reader(object);
        std::string fields;
        for (const std::string& name : type.names()) {
            for (std::string_view sample : samples) {
                std::string field = fmt::format("\"{}\": {}", name, sample);
                if (type.read(&component, parseJson("{" + field + "}"), reader).empty()) {
                    fields += (fields.empty() ? "" : ", ") + field;
                    break;
                }
            }
        }
        object.destroy();
        bool isComplete = type.missingIn(parseJson("{" + fields + "}")).empty();
        return isComplete ? std::optional(fields) : std::nullopt;
    }
};

// Layouts may put any component anywhere: one without its usual surroundings may complain, but must
// do no harm. What it can't do without, it must name in its `describe`.
TEST_F(ComponentsTest, EachComesFromALayoutIsClonedAndStandsAlone) {
    game::registerAllComponents();
    OrderedMap<std::string, std::string> layouts{{"click", "{}"}}; // as a template
    platform().resources->replace("layouts/click.json", "{}");
    for (const ComponentClass* type : componentClasses()) {
        if (std::string layout = layoutOf(*type); !layout.empty()) {
            layouts.set(fmt::format("Lone{}", type->name()), layout);
        }
    }
    platform().resources = std::make_shared<Resources>("resources");
    for (const auto& [name, layout] : layouts) {
        platform().resources->replace(fmt::format("layouts/{}.json", name), layout);
    }
    for (const auto& [name, layout] : layouts) {
        SCOPED_TRACE(layout);
        LogCapture log;
        Ref<Object> object = &Template::named(name).create(&root);
        Ref<Object> copy = &object->clone(&root);
        DrawList picture;
        for (Vec2 size : {Vec2{1920, 1080}, Vec2{1080, 1920}}) {
            screen().resize(size);
            pauseApplication(true);
            pauseApplication(false);
            step();
            drawPicture(picture);
        }
        if (copy) {
            click(*copy);
        }
        if (copy) {
            press(pixelOf(*copy));
            drag(pixelOf(root) + Vec2{100, 100});
        }
        for (const Ref<Object>& left : {object, copy}) {
            if (left) {
                left->destroy();
            }
        }
        step();
    }
}

} // namespace
