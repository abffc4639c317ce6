/*
 * Names the fields that layouts fill in for the asset tables and template places, and puts copies
 * of templates into widgets.
 */
#include "framework/ui/prefabs.h"

#include "engine/objects/field_kinds.h"
#include "engine/values/process_value.h"

namespace framework {

namespace {

// One setting for all placed templates. It is read at each placing, so a change does not reach
// objects that are already there.
ProcessValue<AnchorUpdate> anchorOfPlaced{[] { return AnchorUpdate::OnStart; }};

} // namespace

void PrefabDictionaryBuilder_AudioClip::describe(ComponentClass& c) {
    c.required("dictionary", &PrefabDictionaryBuilder_AudioClip::dictionary);
}

void PrefabDictionaryBuilder_Object::describe(ComponentClass& c) {
    c.required("dictionary", &PrefabDictionaryBuilder_Object::dictionary);
}

void PrefabDictionaryBuilder_Sprite::describe(ComponentClass& c) {
    c.required("dictionary", &PrefabDictionaryBuilder_Sprite::dictionary);
}

void PrefabDictionaryPicker::describe(FieldList& f) {
    f.required("ID", &PrefabDictionaryPicker::ID);
}

void ChildPrefab::describe(FieldList& f) {
    f.required("parent", &ChildPrefab::parent);
    f.required("prefab", &ChildPrefab::prefab);
}

AnchorUpdate PrefabUtils::defaultAnchor() { return *anchorOfPlaced; }

void PrefabUtils::setDefaultAnchor(AnchorUpdate update) { *anchorOfPlaced = update; }

Object& PrefabUtils::createAndPlacePrefab(Widget& parent, const Template& prefab) {
    Object& created = prefab.create(&parent.object());
    // A template without such a rectangle is still created below the parent, but keeps its own
    // size and place.
    if (AnchoredRectangle* rectangle = created.find<AnchoredRectangle>()) {
        // This replaces whatever moment the template itself had chosen.
        rectangle->setAnchorUpdate(defaultAnchor());
        rectangle->fill(parent.object());
    }
    return created;
}

} // namespace framework
