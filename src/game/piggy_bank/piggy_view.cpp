#include "game/piggy_bank/piggy_view.h"

#include "engine/animation/animator.h"
#include "engine/drawing/sprite_library.h"
#include "engine/objects/field_kinds.h"
#include "engine/ui/sprite_widget.h"
#include "framework/device/sound_manager.h"
#include "game/piggy_bank/piggy_event_manager.h"

#include <algorithm>

namespace game {

void PiggyView::describe(ComponentClass& c) {
    c.required("pig", &PiggyView::pig_);
    c.required("heap", &PiggyView::heap_);
    c.required("heaps", &PiggyView::heaps_);
    c.required("soundSwallow", &PiggyView::soundSwallow_);
    c.required("soundOpen", &PiggyView::soundOpen_);
}

void PiggyView::showCoins(int coins) {
    constexpr int full = PiggyEventManager::PIGGY_BANK_MAX_COINS;
    int heaps = static_cast<int>(heaps_.size());
    int heap = (std::clamp(coins, 0, full) * heaps + full - 1) / full;
    heap_->object().setActive(heap > 0);
    if (heap > 0) {
        heap_->setSprite(heaps_[static_cast<std::size_t>(heap - 1)]);
    }
}

void PiggyView::swallow() {
    pig_->play("swallow");
    SoundManager::playEffect(soundSwallow_);
}

void PiggyView::open() {
    heap_->object().setActive(false);
    pig_->play("open");
    SoundManager::playEffect(soundOpen_);
}

} // namespace game
