#pragma once

#include "engine/scenes/template.h"
#include "engine/sound/sound_clip.h"
#include "game/farm/fwd.h"
#include "game/scenes/question.h"

#include <memory>

namespace game {

class BarnProductItem;
class CandyButton;
class PrizeHome;

// What the barn holds. A product that is touched can be sold.
class BarnPopUp final : public Question<BarnPopUp, bool> {
public:
    static void describe(ComponentClass& c);

    void forbidUpgrade(); // in a lesson

private:
    void onStart() override;
    void refreshBarn();
    void initBarnContent();
    void celebrateUpgrade();
    void onProductClick(const BarnProduct& product, const BarnProductItem& item);
    void onUpgradeClick();

    Template productPrefab_;
    Ref<Grid> barnTable_;
    Ref<ScrollView> scrollView_;
    Ref<Object> emptyNote_; // instead of a list
    Ref<CandyButton> upgrateButton_;
    Ref<Label> capacity_;
    Ref<ProgressBar> filling_;
    Ref<PrizeHome> crystals_; // a counter of its own, since it hides the scene's
    std::shared_ptr<const SoundClip> soundOnUpgrade_;
    int lastBarnCapacity_ = 0;
    bool isUpgradeForbidden_ = false;
};

} // namespace game
