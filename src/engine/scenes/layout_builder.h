#pragma once

#include "engine/objects/fields.h"
#include "engine/scenes/template.h"
#include "engine/values/json.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Sprite;

// A required field that a layout leaves to those that use it as a template.
struct OpenField {
    const Component* component;
    std::string name;
    std::string fault; // for whoever makes the object without it
};

// Turns the text of one layout into a tree of sleeping objects. First come all objects and
// components, then the fields, which may refer to any of them.
class LayoutBuilder final : public FieldReader {
public:
    explicit LayoutBuilder(std::string file) : file_(std::move(file)) {}

    Object& build(const std::string& name, const JsonValue& root, Object& parent);
    Object& findObject(std::string_view path) override;
    // The templates that nodes are copies of: they must be there before.
    static std::vector<std::string> nestedTemplates(const JsonValue& root);

    std::vector<std::string> faults;
    std::vector<Template> mentioned;                     // by fields
    std::vector<std::shared_ptr<const Sprite>> pictures; // that fields show
    std::vector<OpenField> open;

private:
    struct Given {
        Component* component;
        const JsonValue* fields;
        std::string where;
        bool isNew; // not the template's
    };

    Object& makeNode(const JsonMap& node, Object& parent, const std::string& where);
    void fillNode(const JsonMap& node, Object& object, const std::string& where, bool copied);
    void addComponents(const std::string& type, const JsonValue& given, Object& object,
                       const std::string& where, bool copied);
    void placeNode(const std::string& key, const JsonValue& value, Object& object);
    void readFields(const Given& given);
    void leaveOpen(const Component& component, const std::string& field, const std::string& where);
    void report(const std::string& where, const std::string& fault);

    std::string file_;
    Object* root_ = nullptr;
    Object* current_ = nullptr; // whose field is being read
    std::vector<Given> given_;
};

} // namespace engine
