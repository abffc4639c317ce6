/*
 * Turns the board's calls to show and hide aims into guests on the panel, or into one boss who
 * stands for all aims. init has to come first, as it sizes slots_ and arrived_ from the level's
 * AimList. After that showAim creates a ScoreAim in a slot, hideAim sends it away, and
 * onTaskChanged adds up in arrived_ what has come in, so that a guest who comes late can take it
 * into account. boxIn works out afresh, from slots_ and the board's own lists, where a guest
 * belongs, and onUpdate keeps moving them there.
 */
#include "game/level/score_aims.h"

#include "engine/objects/field_kinds.h"
#include "engine/ui/label.h"
#include "engine/ui/progress_bar.h"
#include "engine/ui/sprite_widget.h"
#include "game/assets/global_icon_storage.h"
#include "game/level/score_aim.h"
#include "game/level/score_panel.h"
#include "match3/board/core/game_status.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numeric>
#include <utility>

namespace game {

namespace {

// Up to three lie one over the other, or side by side in a wide place; four and more two by two.
Box boxOf(int slot, int slots, Vec2 place) {
    constexpr Vec2 gap{12, 24};
    bool isWide = place.x > place.y;
    int columns = slots > 3 ? 2 : isWide ? slots : 1;
    int rows = (slots + columns - 1) / columns;
    Vec2 cells{static_cast<float>(columns), static_cast<float>(rows)};
    // One gap is added before dividing and taken off afterwards, as n cells have only n - 1 gaps
    // between them. Two slots in a place of 600 by 300 get (600 + 12) / 2 - 12 = 294 by 300; the
    // limit below then cuts the width to 300 / 1.2 = 250.
    Vec2 size{(place.x + gap.x) / cells.x - gap.x, (place.y + gap.y) / cells.y - gap.y};
    if (isWide && rows == 1) { // as a guest needs beside his wish, or above it when he isn't alone
        size.x = std::min(size.x, slots == 1 ? 376 : size.y / 1.2f);
    }
    Vec2 cell{static_cast<float>(slot % columns), static_cast<float>(slot / columns)};
    // Centres are measured from the middle of the place, and row 0 has the largest y. Two boxes
    // 250 wide in one row lie at x = -131 and 131.
    return Box::around({(cell.x - (cells.x - 1) / 2) * (size.x + gap.x),
                        ((cells.y - 1) / 2 - cell.y) * (size.y + gap.y)},
                       size);
}

} // namespace

void ScoreAims::describe(ComponentClass& c) {
    c.required("stateLayout", &ScoreAims::stateLayout_);
    c.required("aimPlace", &ScoreAims::aimPlace);
    c.required("oneAimTemplate", &ScoreAims::oneAimTemplate_);
    c.required("bossAimTemplate", &ScoreAims::bossAimTemplate_);
    c.required("labelPendingTasks", &ScoreAims::labelPendingTasks_);
    c.required("pendingAimsCountWidget", &ScoreAims::pendingAimsCountWidget_);
    c.required("bossPlace", &ScoreAims::bossPlace_);
    c.required("bossGUI", &ScoreAims::bossGUI_);
    c.required("bossAimsBackground", &ScoreAims::bossAimsBackground);
    c.required("bossPercentsLabel", &ScoreAims::bossPercentsLabel_);
    c.required("bossProgress", &ScoreAims::bossProgress_);
    c.required("bossAims", &ScoreAims::bossAims_);
}

void ScoreAims::init(std::shared_ptr<GameStatus> status, ScorePanel& parent) {
    game_status_ = std::move(status);
    parent_ = &parent;
    const AimList& aims = *game_status_->tasks;
    is_bossmode_ = aims.multitask;
    // At least one, since a boss uses slot 0 whatever maxActive says.
    slots_.resize(static_cast<std::size_t>(std::max(1, aims.maxActive)));
    arrived_.resize(aims.aimParts.size());
    game_status_->signalTaskChanged.AddListener(bind(this, &ScoreAims::onTaskChanged));
    pending_aims_ = static_cast<int>(aims.pendingAims.size());
    pendingAimsCountWidget_->object().setActive(false); // until the first have come
    bossGUI_->object().setActive(is_bossmode_);
    if (!is_bossmode_) {
        return;
    }
    pendingAimsCountWidget_->object().setActive(false);
    // From here on all that reads aimPlace, such as showAim and takenPlace, works on the boss's
    // place.
    aimPlace = bossPlace_;
    std::size_t kinds = aims.aimParts.size();
    stateLayout_.setState(kinds >= 1 && kinds <= 3 ? static_cast<BoosAimsMode>(kinds - 1)
                                                   : BoosAimsMode::AimFour);
    for (std::size_t i = 0; i < std::min(kinds, bossAims_.size()); ++i) {
        bossAims_[i]->setSprite(
            GlobalIconStorage::Instance().aimIcons.getIcon(aims.aimParts[i]->getIconName()));
    }
}

void ScoreAims::onTaskChanged(int partId, int change) {
    // A negative partId turns into a huge unsigned number, so this one test drops it as well.
    if (auto part = static_cast<std::size_t>(partId); part < arrived_.size()) {
        arrived_[part] += change;
    }
}

ScoreAim* ScoreAims::aimIn(int slot) const {
    // The boss answers for whatever slot is asked for. Null means that the slot is out of range or
    // has nobody in it.
    auto at = static_cast<std::size_t>(is_bossmode_ ? 0 : slot);
    return at < slots_.size() ? slots_[at].aim.get() : nullptr;
}

void ScoreAims::showAim(int slot, const AimPart& aim, int remaining) {
    if (slot < 0 || static_cast<std::size_t>(slot) >= slots_.size() || (is_bossmode_ && slot > 0)) {
        return;
    }
    Slot& place = slots_[static_cast<std::size_t>(slot)];
    if (!is_bossmode_) {
        // Comes before the test of fedEarly, because an aim that is skipped there isn't waiting
        // any more either.
        pending_aims_ = std::max(0, pending_aims_ - 1);
    }
    // A hideAim that found nobody to send away has already dealt with this aim, so no guest is
    // created for it.
    if (place.fedEarly > 0) {
        --place.fedEarly;
        showPending();
        return;
    }
    ScoreAim& shown =
        (is_bossmode_ ? bossAimTemplate_ : oneAimTemplate_).create<ScoreAim>(&aimPlace->object());
    // onSlotMarkAsDone is looked up when the signal comes, so it may be set after the aim has been
    // shown.
    shown.signalMarkAsDone.AddListener([this] {
        if (onSlotMarkAsDone) {
            onSlotMarkAsDone();
        }
    });
    // Stored before boxIn and showPending run, as both look at it to tell whether the slot is
    // taken. A guest who is still leaving this slot is no longer moved by onUpdate from now on.
    place.aim = &shown;
    if (!is_bossmode_) {
        shown.setBox(boxIn(slot));
        showPending();
    }
    // For a boss, remaining is ignored: with a totalScore of 50 and 10 and 5 in arrived_, 35 are
    // missing. For a guest, at() throws if partId has no entry in arrived_.
    int missing = is_bossmode_ ? game_status_->tasks->totalScore -
                                     std::accumulate(arrived_.begin(), arrived_.end(), 0)
                               : remaining + arrived_.at(static_cast<std::size_t>(aim.partId));
    shown.init(game_status_, aim, missing, is_bossmode_, *this);
}

void ScoreAims::hideAim(int slot) {
    if (is_bossmode_ && slot > 0) {
        return;
    }
    ScoreAim* shown = aimIn(slot);
    if (shown && !shown->isLeaving()) {
        shown->hide(); // and keeps his place until he has gone
    } else if (auto at = static_cast<std::size_t>(slot); at < slots_.size()) {
        // Either nobody is there or he is leaving already, so the hide is meant for one still to
        // come. It is reported as done at once, since no ScoreAim will do it, and the next showAim
        // for this slot takes fedEarly from 1 back to 0.
        ++slots_[at].fedEarly;
        if (onSlotMarkAsDone) {
            onSlotMarkAsDone();
        }
    }
}

void ScoreAims::onUpdate() {
    for (int slot = 0; !is_bossmode_ && slot < static_cast<int>(slots_.size()); ++slot) {
        if (ScoreAim* shown = aimIn(slot)) {
            shown->moveTo(boxIn(slot));
        }
    }
}

void ScoreAims::placeAims() {
    for (int slot = 0; !is_bossmode_ && slot < static_cast<int>(slots_.size()); ++slot) {
        if (ScoreAim* shown = aimIn(slot)) {
            shown->setBox(boxIn(slot));
        }
    }
}

Vec3 ScoreAims::getAimPosition(int slot) const {
    const ScoreAim* shown = aimIn(slot);
    // Without a guest there is still a target: the middle of the box he would have.
    return shown          ? shown->getAimPosition()
           : is_bossmode_ ? object().worldPosition()
                          : aimPlace->object().pointToWorld(boxIn(slot).centre());
}

// A slot into which nobody comes any more leaves its room to the others.
Box ScoreAims::boxIn(int slot) const {
    const AimList& aims = *game_status_->tasks;
    std::size_t waiting = aims.pendingAims.size();
    int used = 0;
    int before = 0;
    for (std::size_t i = 0; i < slots_.size(); ++i) {
        // Taken as soon as the board has an aim there, even if its guest hasn't come, and until
        // the old guest has gone.
        bool isTaken = slots_[i].aim || (i < aims.slots.size() && aims.slots[i]);
        if (isTaken || waiting > 0) {
            // Each waiting aim keeps one empty slot open. With slot 0 empty, 1 and 2 taken and
            // nobody waiting, used is 2 and slot 2 has one before it, so it gets the second of two
            // boxes.
            waiting -= isTaken ? 0 : 1;
            before += static_cast<int>(i) < slot ? 1 : 0;
            ++used;
        }
    }
    // With no slot in use, boxOf would divide by zero.
    used = std::max(used, 1);
    return boxOf(std::min(before, used - 1), used,
                 {static_cast<float>(aimPlace->width()), static_cast<float>(aimPlace->height())});
}

Box ScoreAims::takenPlace() const {
    if (is_bossmode_) {
        return aimPlace->box();
    }
    return boxIn(0).joinedWith(boxIn(static_cast<int>(slots_.size()) - 1));
}

Vec3 ScoreAims::getScorePosition() const { return parent_->labelScore->object().worldPosition(); }

void ScoreAims::synchonizeAimScores() {
    for (const Slot& slot : slots_) {
        if (slot.aim) {
            slot.aim->synchonizeAimScores();
        }
    }
}

// Those for which there is a place are on their way already.
void ScoreAims::showPending() {
    auto freePlaces = std::ranges::count_if(
        slots_, [](const Slot& slot) { return !slot.aim || slot.aim->isLeaving(); });
    labelPendingTasks_->setText("+" + std::to_string(pending_aims_));
    // Two pending aims and two free places keep the counter hidden; a third one brings up "+3".
    pendingAimsCountWidget_->object().setActive(pending_aims_ > freePlaces);
}

void ScoreAims::setBossProgress(float percent) {
    // Rounded up, so that 0.4 still reads 1% and 0% appears only when nothing is left. The bar
    // takes a fraction, here 0.004.
    bossPercentsLabel_->setText(fmt::format("{}%", static_cast<int>(std::ceil(percent))));
    bossProgress_->setValue(percent / 100);
}

} // namespace game
