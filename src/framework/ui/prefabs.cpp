#include "framework/ui/prefabs.h"

#include "engine/objects/field_kinds.h"

namespace framework {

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

Object& PrefabUtils::createAndPlacePrefab(Widget& parent, const Template& prefab) {
    Object& created = prefab.create(&parent.object());
    if (AnchoredRectangle* rectangle = created.find<AnchoredRectangle>()) {
        rectangle->setAnchorUpdate(AnchorUpdate::OnStart);
        rectangle->fill(parent.object());
    }
    return created;
}

} // namespace framework
