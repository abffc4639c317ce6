#pragma once

#include "bootstrap/fwd.h"
#include "engine/objects/component.h"
#include "engine/ui/touch.h"
#include "framework/signals/signals.h"

#include <string>

namespace engine {
class Button;
class Label;
class Widget;
} // namespace engine

// Buttons and texts as the widgets of this library know them. In a layout, SkelderButton stands
// beside a Button and SkelderLabel beside a Label; a game that has others derives from them.

namespace bootstrap {

class ISkelderButton {
public:
    virtual ~ISkelderButton() = default;
    virtual SignalVoid& signalOnClick() = 0;
    virtual bool isEnabled() const = 0;
    virtual void setIsEnabled(bool enabled) = 0;
    // None if it is made of something else.
    virtual Button* baseButton() const = 0;
    virtual Widget* widget() const = 0;
    virtual Object& object() const = 0;
};

class SkelderButton : public Component, public ISkelderButton, public TouchReceiver {
public:
    static void describe(ComponentClass& c);

    SignalVoid& signalOnClick() override { return signalOnClick_; }
    bool isEnabled() const override;
    void setIsEnabled(bool enabled) override;
    Button* baseButton() const override;
    Widget* widget() const override;
    Object& object() const override { return Component::object(); }

private:
    void onClick() override { signalOnClick_.Invoke(); }

    SignalVoid signalOnClick_;
};

class ISkelderLabel {
public:
    virtual ~ISkelderLabel() = default;
    virtual std::string text() const = 0;
    virtual void setText(std::string text) = 0;
    virtual Label* baseLabel() const = 0;
};

class SkelderLabel : public Component, public ISkelderLabel {
public:
    static void describe(ComponentClass& c);

    std::string text() const override;
    void setText(std::string text) override;
    Label* baseLabel() const override;

    Ref<Label> label; // the one beside it, unless another is named
};

} // namespace bootstrap
