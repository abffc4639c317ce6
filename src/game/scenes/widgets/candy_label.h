#pragma once

#include "engine/objects/component.h"
#include "engine/values/colour.h"
#include "game/scenes/fwd.h"

#include <string>

namespace game {

// Gives the label beside it the text of the layout, unless the game was quicker.
class CandyLabel final : public Component {
public:
    static void describe(ComponentClass& c);

    std::string labelText;
    bool translateLabel = true;

    const std::string& text() const;
    void setText(std::string text);
    const std::string& getLabelText() const { return labelText; }
    Label& uilabel() const;
    void setColor(Colour colour);

private:
    void onWake() override;

    mutable Ref<Label> label_;
    bool has_assigned_ = false;
};

} // namespace game
