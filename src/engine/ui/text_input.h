#pragma once

#include "engine/input/input.h"
#include "engine/objects/layout_event.h"
#include "engine/ui/label.h"
#include "engine/ui/touch.h"

namespace engine {

// A line that the player can write. A click selects it, and then it takes what is typed.
class TextInput : public Component, public TouchReceiver {
public:
    static void describe(ComponentClass& c);

    Ref<Label> label;
    Ref<Label> placeholder; // seen while nothing is written
    Ref<Widget> caret;      // blinks where the next letter comes
    Ref<Widget> marking;    // lies behind what the next letter replaces
    int maxLength = 0;      // in letters; 0 for any
    LayoutEvent<> changed;
    LayoutEvent<> submitted; // by the enter key

    const std::string& value() const { return value_; }
    void setValue(std::string value);
    // What stands there is only a suggestion: the next letter takes its place, whenever that comes.
    void markAll();
    bool isSelected() const { return selected_; }

private:
    void onWake() override { show(); }
    void onDisable() override;
    void onSelect(bool selected) override;
    void onUpdate() override;
    void insert(const std::string& text);
    void edit(EditKey key);
    bool dropMarked();
    void write(const std::u32string& letters);
    void show();

    std::string value_;
    std::size_t place_ = 0; // of the caret, in letters
    float blink_ = 0;
    bool selected_ = false;
    bool isMarked_ = false;
};

} // namespace engine
