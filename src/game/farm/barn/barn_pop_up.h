#pragma once

#include "engine/scenes/template.h"
#include "engine/sound/sound_clip.h"
#include "game/farm/fwd.h"
#include "game/scenes/question.h"

#include <memory>

namespace game {

class CandyButton;

// What the barn holds. A product that is touched can be sold.
class BarnPopUp final : public Question<BarnPopUp, bool> {
public:
    static void describe(ComponentClass& c);

private:
    void onStart() override;
    void refreshBarn();
    void initBarnContent();
    void onProductClick(const BarnProduct& product);
    void onUpgradeClick();

    Template productPrefab_;
    Ref<Grid> barnTable_;
    Ref<ScrollView> scrollView_;
    Ref<CandyButton> upgrateButton_;
    Ref<Label> capacity_;
    Ref<ProgressBar> filling_;
    std::shared_ptr<const SoundClip> soundOnUpgrade_;
    int lastBarnCapacity_ = 0;
};

} // namespace game
