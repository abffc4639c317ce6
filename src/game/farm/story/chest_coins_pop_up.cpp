#include "game/farm/story/chest_coins_pop_up.h"

#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/objects/object.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite_widget.h"
#include "framework/texts/time_format.h"
#include "framework/texts/translation.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/widgets/candy_button.h"
#include "game/shops/currency_counters.h"

#include <array>

namespace game {

namespace {

struct Letter {
    const char* title;
    const char* text;
    const char* signature;
};
constexpr Letter Treasure{
    "Congratulations",
    "Hi, my friend! You have just found a treasure! There are a lot of coins for you!", ""};
constexpr std::array Letters{
    Treasure,
    Treasure,
    Letter{"Congratulations", "Hi, my friend. Thanks for your shipment. It is your reward.", ""},
    Letter{
        "Congratulations",
        "Congratulation with the first place! You are the winner of bicycle competition. This is "
        "your reward:",
        ""},
    Letter{"Dear previous owner,",
           "Thank you for your tractor. I use it with great pleasure and the tractor already saved "
           "me a lot of time. The new farming season will be profitable now.",
           "The new tractor owner, Farmer Mark."},
    Letter{
        "Thanks for the present,",
        "It will help us in our florist business. If you will need some flowers bushes, you will "
        "be always welcome in your garden.",
        "Your neighbour, Fred."},
    Letter{
        "Thanks for the truck,",
        "It helped us to open our own cafe. We are sending you the first proceeds to say thanks!",
        "Your neighbours, Miguel and Emily."}};

// The first one for a number that nobody knows.
template <class List> const auto& choose(const List& list, int number) {
    auto index = static_cast<std::size_t>(number);
    return list.at(index < list.size() ? index : 0);
}

std::string translated(const char* text) { return *text ? Translation::_(text) : ""; }

} // namespace

void ChestCoinsPopUp::describe(ComponentClass& c) {
    FlyingCoinsPopUp::describe(c);
    c.required("claimButton", &ChestCoinsPopUp::claimButton_);
    c.required("coinsLabel", &ChestCoinsPopUp::coinsLabel_);
    c.required("mainIcon", &ChestCoinsPopUp::mainIcon_);
    c.required("mainText", &ChestCoinsPopUp::mainText_);
    c.required("signatureText", &ChestCoinsPopUp::signatureText_);
    c.required("iconsList", &ChestCoinsPopUp::iconsList_);
}

void ChestCoinsPopUp::createPopUp(GameScene& parent, Params params, CallbackVoid onClose) {
    openPopUp<ChestCoinsPopUp>(
        parent, "ChestCoinsPopUp",
        [=](ChestCoinsPopUp& popUp) {
            popUp.params_ = params;
            popUp.signalOnClose.AddOnce(onClose);
        },
        onClose);
}

void ChestCoinsPopUp::onStart() {
    FlyingCoinsPopUp::onStart();
    const Letter& letter = choose(Letters, params_.text);
    setTitle(translated(letter.title));
    mainText_->setText(translated(letter.text));
    signatureText_->setText(translated(letter.signature));
    mainIcon_->setSprite(choose(iconsList_, params_.icon));
    coinsLabel_->setText(std::to_string(params_.coins));
    claimButton_->signalOnClick.AddListener(bind(this, &ChestCoinsPopUp::onClaim));
}

void ChestCoinsPopUp::onClaim() {
    claimButton_->object().setActive(false);
    flyCoins(params_.coins, 0.5f, bind(this, &ChestCoinsPopUp::hideInitiated));
}

void ChestCoinsPopUp::onCoinsLanded(int stillFlying) {
    coinsLabel_->setText(NumbersFormat::formatLongNumber(stillFlying));
}

} // namespace game
