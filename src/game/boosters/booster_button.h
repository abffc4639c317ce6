#pragma once

#include "engine/objects/component.h"
#include "framework/ui/prefabs.h"
#include "game/scenes/widgets/state_layout.h"
#include "match3/board/host/booster.h"

namespace game {

// Shows a booster and how many there are, and can be pressed. One that isn't there can be bought, which
// a plus tells; but it is locked until the level with which GameStory begins to offer it.
class BoosterButton final : public Component {
public:
    static void describe(ComponentClass& c);

    enum class BoosterMode { NormalBooster, Disabled };

    // A new button in that place. The first follows what the player has, the other shows a fixed
    // number. Null without a template.
    static BoosterButton* createDynamic(const ChildPrefab& place, Booster booster);
    static BoosterButton* createStatic(const ChildPrefab& place, Booster booster, int quantity);

    SignalBooster signalOnClick;
    StateLayoutOf<BoosterMode> boosterModeStateLayout;

    Booster booster() const { return booster_; }
    void setBooster(Booster booster);
    int quantity() const { return quantity_; }
    void setQuantity(int quantity);
    bool isEnabled() const { return enabled_; }
    void setIsEnabled(bool enabled);
    // It can be used for nothing now, whatever number comes later.
    void makeUnlimited();
    bool isUnlimited() const { return is_unlimited_; }
    // A mark in place of the number.
    void setCheckboxChecked(bool checked);
    std::shared_ptr<const Sprite> getIcon() const;

private:
    void onStart() override;
    int firstLevel() const;
    bool isLocked() const;
    void showState();

    Ref<SpriteWidget> iconSprite_;
    Ref<SpriteWidget> lockedIcon_;
    Ref<Label> lockedLabel_;
    Ref<Object> buyMark_;
    Ref<Label> quantityLabel_;
    Ref<Widget> checkPlace_;
    Ref<Widget> simpleCounterPlace_;
    Ref<Widget> quantityPlace_;
    Ref<GGButton> button_;
    Booster booster_ = Booster::Bomb;
    int quantity_ = 0;
    bool enabled_ = true;
    bool is_unlimited_ = false;
    bool is_checked_ = false;
};

// Keeps the number of the button beside it at what the player has.
class BoosterButtonAutoupdate final : public Component {
public:
    static void describe(ComponentClass& c);

private:
    void onEnable() override;
    void onDisable() override;
    void updateCount(Booster booster, int quantity);
};

} // namespace game
