#include "engine/ui/text_input.h"

#include "engine/frame/clock.h"
#include "engine/objects/field_kinds.h"
#include "engine/values/utf8.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

void TextInput::describe(ComponentClass& c) {
    c.required("label", &TextInput::label);
    c.optional("placeholder", &TextInput::placeholder);
    c.optional("caret", &TextInput::caret);
    c.optional("marking", &TextInput::marking);
    c.optional("maxLength", &TextInput::maxLength);
    c.optional("value", &TextInput::value, &TextInput::setValue);
    c.optional("onChange", &TextInput::changed);
    c.optional("onSubmit", &TextInput::submitted);
}

void TextInput::setValue(std::string value) {
    place_ = toCharacters(value).size();
    if (value != value_) {
        value_ = std::move(value);
        changed.Invoke();
    }
    show();
}

void TextInput::markAll() {
    isMarked_ = !value_.empty();
    show();
}

void TextInput::onSelect(bool selected) {
    selected_ = selected;
    blink_ = 0;
    show();
}

void TextInput::onDisable() {
    if (selected_) {
        onSelect(false);
        uiTouches().select(nullptr);
    }
}

void TextInput::onUpdate() {
    if (!selected_) {
        return;
    }
    if (!input().typedText().empty()) {
        insert(input().typedText());
    }
    for (EditKey key : input().editKeys()) {
        edit(key);
    }
    blink_ = std::fmod(blink_ + gameClock().frameTime(), 1.0f);
    show();
}

void TextInput::write(const std::u32string& letters) {
    value_ = fromCharacters(letters);
    blink_ = 0;
    changed.Invoke();
}

bool TextInput::dropMarked() {
    if (!std::exchange(isMarked_, false)) {
        return false;
    }
    value_.clear();
    place_ = 0;
    return true;
}

void TextInput::insert(const std::string& text) {
    dropMarked();
    std::u32string letters = toCharacters(value_);
    std::u32string more = toCharacters(text);
    if (maxLength > 0) {
        more.resize(std::min(more.size(),
                             static_cast<std::size_t>(maxLength) -
                                 std::min(letters.size(), static_cast<std::size_t>(maxLength))));
    }
    letters.insert(std::min(place_, letters.size()), more);
    place_ += more.size();
    write(letters);
}

void TextInput::edit(EditKey key) {
    if ((key == EditKey::Backspace || key == EditKey::Delete) && dropMarked()) {
        write({});
        return;
    }
    isMarked_ = false;
    std::u32string letters = toCharacters(value_);
    place_ = std::min(place_, letters.size());
    switch (key) {
    case EditKey::Backspace:
        if (place_ > 0) {
            letters.erase(--place_, 1);
            write(letters);
        }
        break;
    case EditKey::Delete:
        if (place_ < letters.size()) {
            letters.erase(place_, 1);
            write(letters);
        }
        break;
    case EditKey::Left:
        place_ -= place_ > 0;
        break;
    case EditKey::Right:
        place_ += place_ < letters.size();
        break;
    case EditKey::Home:
        place_ = 0;
        break;
    case EditKey::End:
        place_ = letters.size();
        break;
    case EditKey::Enter:
        submitted.Invoke();
        break;
    }
}

void TextInput::show() {
    if (label) {
        label->setMarkup(false);
        label->setText(value_);
    }
    if (placeholder) {
        placeholder->object().setActive(value_.empty());
    }
    if (caret) {
        caret->object().setActive(selected_ && blink_ < 0.5f && !isMarked_);
        if (label) {
            Vec3 place = label->object().pointToWorld(label->placeOfLetter(place_));
            caret->object().setWorldPosition(place);
        }
    }
    if (marking) {
        marking->object().setActive(selected_ && isMarked_);
        if (label && isMarked_) {
            Vec2 from = label->placeOfLetter(0);
            Vec2 to = label->placeOfLetter(toCharacters(value_).size());
            marking->setWidth(static_cast<int>(std::lround(to.x - from.x)) + 12);
            marking->object().setWorldPosition(label->object().pointToWorld((from + to) / 2));
        }
    }
}

} // namespace engine
