/*
 * Writes pieces and timeline records as short text that tests compare and hash. A record's line
 * joins its times, its state, its place and the details of its argument, whose type, not the
 * state, decides what is written. Optional parts bring their own leading space and are empty when
 * there is nothing to say, so they are joined without separators. A change of wording or order
 * here changes recorded games and the hashes of random play even when the play is the same.
 */
#include "record_text.h"

#include "match3/board/core/core_aims.h"
#include "match3/board/core/core_fruit_placement.h"
#include "match3/board/core/core_shuffle.h"
#include "match3/board/core/score_point.h"
#include "match3/board/pieces/detonate_info.h"
#include "match3/board/pieces/standart_ids.h"
#include "match3/board/timeline/core_states.h"
#include "match3/board/timeline/movements.h"
#include "match3/board/timeline/state_id.h"

#include <fmt/format.h>

#include <string_view>

namespace match3 {

namespace {

// An id that the list lacks is written as its number, so such a state still shows up in a
// timeline.
std::string stateName(int state) {
    for (const auto& [id, name] : std::initializer_list<std::pair<int, const char*>>{
             {SystemStates::AnimationEnd, "End"},
             {CoreStates::SwipeForward, "SwipeForward"},
             {CoreStates::SwipeBackward, "SwipeBackward"},
             {CoreStates::MoveFruitDown, "Fall"},
             {CoreStates::ShowScore, "Score"},
             {CoreStates::FlyPlacedFruit, "FlyPlacedFruit"},
             {CoreStates::ShufflePoint, "ShufflePoint"},
             {CoreStates::ShuffleInfo, "ShuffleInfo"},
             {CoreStates::AimShow, "AimShow"},
             {CoreStates::AimCollect, "AimCollect"},
             {CoreStates::AimHide, "AimHide"},
             {CoreStates::ShowShine, "ShowShine"},
             {DefaultFruitStates::DetonateNormal, "Normal"},
             {DefaultFruitStates::DetonateLine, "Line"},
             {DefaultFruitStates::DetonateBomb1, "Bomb1"},
             {DefaultFruitStates::DetonateBomb2, "Bomb2"},
             {DefaultFruitStates::DetonateSuperCenter, "SuperCenter"},
             {DefaultFruitStates::DetonateSuperReplace, "SuperReplace"},
             {DefaultFruitStates::DetonateFromSuperRay, "SuperRay"},
             {DefaultFruitStates::DetonateFromSuperRadiance, "SuperRadiance"},
             {DefaultFruitStates::DetonateFromSuperPulse, "SuperPulse"},
             {DefaultFruitStates::DetonateXFour, "XFour"},
             {DefaultFruitStates::BoosterAnimation, "Booster"},
             {DefaultFruitStates::LineBoosterAnimation, "LineBooster"},
             {DefaultFruitStates::PlaceBonusFruit, "PlaceBonusFruit"},
         }) {
        if (id == state) {
            return name;
        }
    }
    return std::to_string(state); // a feature's
}

// A null point gives an empty text, without even the word before it, so callers needn't check.
std::string placeText(const char* before, const PointPtr& p) {
    return p ? fmt::format(" {} {}", before, p->ToString()) : "";
}

std::string detonationText(const Default_DetonateInfo& info) {
    std::string text;
    if (info.replacementFruit) {
        text += " becomes " + pieceText(*info.replacementFruit);
    }
    // A radius of 1 is taken as the usual one and left out; 2 is written as "radius 2".
    if (info.bombRadius != 1) {
        text += fmt::format(" radius {}", info.bombRadius);
    }
    // A cast to another type gives null, so each of these blocks adds text for its own type only,
    // and a plain detonation gets nothing from them.
    if (auto* line = dynamic_cast<const LineDetonationInfo*>(&info)) {
        bool both = line->lineDirection == StandartFruitLineDirection::Both;
        bool vertical = line->lineDirection == StandartFruitLineDirection::Vertical;
        text += both ? " both ways" : vertical ? " vertical" : " horizontal";
    }
    if (auto* super = dynamic_cast<const SuperFruitDetonationInfo*>(&info)) {
        text += placeText("by", super->superFruitPoint);
    }
    if (auto* xFour = dynamic_cast<const XFourDetonationInfo*>(&info)) {
        text += placeText("to", xFour->flyTo);
    }
    return text;
}

// Tries the argument types one after another and takes the first that fits. A record whose
// argument is none of these adds nothing to its line.
std::string argumentText(const StateChange& record) {
    if (auto* swipe = record.argumentAs<SwipeTaskArgument>()) {
        return placeText("to", swipe->swipeToPointPtr);
    }
    if (auto* fall = record.argumentAs<FallDownMovement>()) {
        return placeText(fall->newFruit ? "new to" : "to", fall->finalPoint);
    }
    if (auto* score = record.argumentAs<ScorePoint>()) {
        return fmt::format(" {}", score->score);
    }
    if (auto* collected = record.argumentAs<AimTaskCollected>()) {
        return fmt::format(" {:+}", collected->diff);
    }
    if (auto* aim = record.argumentAs<AimsTaskInfo>()) {
        return fmt::format(" slot {}", aim->slotId);
    }
    if (auto* shuffled = record.argumentAs<ShuffleReplacement>()) {
        return placeText("to", shuffled->newPoint);
    }
    if (auto* placed = record.argumentAs<Core_FruitPlacement::PlacementInfo>()) {
        return " " + pieceText(*placed->flyFruit);
    }
    if (auto* info = record.argumentAs<Default_DetonateInfo>()) {
        return detonationText(*info);
    }
    return {};
}

} // namespace

std::string pieceText(const Fruit& piece) {
    // Super comes before the check of the colour, so its S doesn't depend on the colour's id.
    if (piece.type == StandartFruitType::Super) {
        return "S";
    }
    constexpr std::string_view colours = "gyvorbp"; // by id, from 1
    // The check keeps the index below in range: ids 1 to 7 become 0 to 6, so 5 gives r.
    if (piece.color < 1 || piece.color > 7) {
        return "#";
    }
    std::string text(1, colours[static_cast<std::size_t>(piece.color - 1)]);
    if (piece.type == StandartFruitType::Line) {
        return text + (piece.lineDirection == StandartFruitLineDirection::Vertical ? '|' : '-');
    }
    if (piece.type == StandartFruitType::Bomb) {
        return text + '*';
    }
    if (piece.type == StandartFruitType::XFour) {
        return text + 'x';
    }
    // A type without a sign of its own is drawn as #, even when its colour is one of the seven.
    return piece.type == StandartFruitType::Normal ? text : "#";
}

// A swap that starts at 0 and lasts 250 reads "0+250 SwipeForward (2 1) to (2 2)". The second
// number is the duration, not the end, and a record without a point goes straight from the state
// to the details.
std::string recordText(const StateChange& record) {
    return fmt::format("{}+{} {}{}{}", record.startTime, record.duration,
                       stateName(record.newState),
                       record.noPoint ? "" : " " + record.point.ToString(), argumentText(record));
}

} // namespace match3
