#pragma once

#include "framework/signals/signals.h"
#include "game/scenes/widgets/gg_button.h"

#include <cstdint>
#include <optional>
#include <string>

namespace game {

// A button with a caption or a price.
class CandyButton final : public GGButton {
public:
    static void describe(ComponentClass& c);

    enum class Style {
        TitleOnly = 1,
        TitleWithCoins,
        CoinsOnly,
        CrystalsOnly,
        TitleWithLeftIcon,
        SocialButton,
        Custom,
        TitleWithStars,
        TitleWithWatchVideo,
    };

    Style buttonStyle = Style::TitleOnly;
    // What it shows each time it is enabled, until the game sets something else.
    std::string labelText;
    bool translateLabel = true;
    int labelMaxFontSize = 0; // 0 for one that suits the button's height

    Ref<Label> label;
    Ref<Label> rightLabel; // for a price beside a caption
    Ref<Widget> leftIconPlace;
    Ref<Widget> rightIconPlace; // the coin or crystal of a price that stands alone

    // Empty for a price that stands alone, and such a button takes no text.
    std::string buttonText() const;
    void setButtonText(std::string text);
    std::int32_t coinsQuantity() const { return coins_; }
    void setCoinsQuantity(std::int32_t quantity);
    bool isCoinsOnMainLabel() const {
        return buttonStyle == Style::CoinsOnly || buttonStyle == Style::CrystalsOnly;
    }

private:
    void onEnable() override;
    void onStart() override;
    void fitLabels();
    void drawCoins(std::int32_t quantity);
    void alignCoinsIcon();

    bool labelTextFromScript_ = false;
    std::int32_t coins_ = -1;        // none
    std::optional<float> labelLeft_; // where the caption began in the layout
    bool isStarted_ = false;
};

} // namespace game
