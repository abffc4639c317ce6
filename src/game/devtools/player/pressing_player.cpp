/*
 * Plays by sending mouse input: each frame either carries on a gesture already begun or, once the
 * pause is over, decides on the next. A decision collects the reachable buttons with a worth each;
 * then curiosity, farm chores, a wished button, a swipe on the board and the best remaining button
 * get their turn in that order, until one of them acts. Gestures start in press(), which fills
 * `way_`, and onUpdate() empties it and lifts the mouse at the last place. Tries, faults and diary
 * in the shared memory feed back into the worths and into what still counts as untried.
 */
#include "game/devtools/player/pressing_player.h"

#include "engine/frame/clock.h"
#include "engine/input/input.h"
#include "engine/objects/object.h"
#include "engine/values/log.h"
#include "game/boosters/booster_button.h"
#include "game/devtools/player/board_moves.h"
#include "game/devtools/player/farm_chores.h"
#include "game/devtools/player/screen_text.h"
#include "game/devtools/player/shown_buttons.h"
#include "game/scenes/game_scene.h"
#include "game/scenes/pop_up.h"
#include "game/scenes/widgets/gg_button.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <utility>

namespace game {

namespace {

// What leads on, by the names in the layouts; what isn't listed is pressed when nothing else is left,
// and then what closes the settings that somebody has left open.
constexpr std::pair<std::string_view, float> Worths[]{
    {"accept", 100}, {"doIt", 60},   {"approve", 60}, {"yes", 50},    {"continue", 50},
    {"retry", 40},   {"tasks", 30},  {"play", 25},    {"playOn", 22}, {"next", 20},
    {"cover", 20},   {"giveUp", 16}, {"close", 15},   {"reject", 0},  {"terms", 0},
    {"privacy", 0},  {"finish", 10}, {"price", 0},    {"promo", 0},   {"bomb", 0},
    {"stripes", 0},  {"color", 0},   {"gear", 0.5f},  {"plus", 0},    {"cog", 0.5f},
    {"quit", 0},     {"spin", 30},   {"take", 50},    {"sell", 50},   {"speedUp", 0},
};

} // namespace

void PressingPlayer::onStart() { next_ = gameClock().gameTime(); }

// The text is more than a log: worthOf() counts equal entries and swipe() compares the last one,
// so a button must be noted in the very words of describe(). Only 40 entries stay, so a worth
// recovers when old presses drop out.
void PressingPlayer::note(std::string what) {
    constexpr std::size_t remembered = 40;
    logInfo(fmt::format("[Player] at {:.1f} s {}", gameClock().gameTime(), what));
    ++memory->presses;
    memory->diary.push_back(std::move(what));
    if (memory->diary.size() > remembered) {
        memory->diary.erase(memory->diary.begin());
    }
}

void PressingPlayer::onUpdate() {
    if (!way_.empty()) {
        input().moveMouse(way_.front());
        // The mouse stays at each place for three frames: the count runs 1, 2, 3, and only 3 is
        // above 2. At the last place the third frame also lifts it.
        if (++heldFrames_ > 2) {
            if (way_.size() == 1) {
                input().pressMouse(false, way_.front());
            }
            way_.erase(way_.begin());
            heldFrames_ = 0;
        }
    } else if (gameClock().gameTime() >= next_) {
        // Set before decide(), which may add another second to it.
        next_ = gameClock().gameTime() + pause;
        decide();
    }
}

// `way` needs at least one place, because the mouse is lifted only while `way_` is being emptied.
void PressingPlayer::press(Vec2 from, std::vector<Vec2> way) {
    hesitations_ = 0;
    input().pressMouse(true, from);
    way_ = std::move(way);
    heldFrames_ = 0;
}

// With the screen on which it stands.
std::string PressingPlayer::nameOf(const GGButton& button) {
    // Gives "screen/parent/button", with the slashes kept where a part is missing. It is the key
    // of `tried`, `faults` and `covered_`, so buttons that share all three names share an entry.
    const auto* layer = button.object().findInParents<ISceneLayer>();
    const Object* parent = button.object().parent();
    return fmt::format("{}/{}/{}", layer ? layer->object().name() : "",
                       parent ? parent->name() : "", button.object().name());
}

void PressingPlayer::decide() {
    std::vector<Choice> possible = choices();
    if (isCurious) {
        std::string seen = textOnScreen() + (outside ? outside() : "");
        // Stores the new look while comparing it with the last, so rest means two equal looks in a
        // row. It must come before the early returns below, or the next comparison would use an
        // outdated look.
        bool isAtRest = seen == std::exchange(seen_, seen);
        if (isWaiting(seen)) {
            return;
        }
        if (isAtRest) {
            lookForCovered();
        }
        if (const Choice* next = untried(possible)) {
            if (isAtRest) {
                expected_ = {nameOf(*next->button), seen, gameClock().gameTime()};
                pressButton(*next);
            }
            // At rest the button has just been pressed. Otherwise four looks are spent waiting,
            // and from the fifth on he goes on to the steps below, so a screen that keeps moving
            // can't hold him up for good.
            if (isAtRest || ++hesitations_ < 5) {
                return;
            }
        }
    }
    if (std::optional<FingerMove> chore = isFarmer ? nextFarmChore() : std::nullopt) {
        // Counted first, since the next line moves the deed away.
        ++memory->tried[chore->deed];
        note(std::move(chore->deed));
        press(chore->from, std::move(chore->way));
        return;
    }
    // Of equal worths max_element takes the first, and choices() puts `close` last, so any other
    // button wins a tie against it.
    auto best =
        std::max_element(possible.begin(), possible.end(),
                         [](const Choice& a, const Choice& b) { return a.worth < b.worth; });
    // The table ends at 100, so only a wish gets above it. With eight equal entries in the diary
    // it is still 1000 / 9 = 111; with nine it is 100 and an ordinary choice again.
    bool isWished = best != possible.end() && best->worth > 100;
    if (isWished) {
        next_ += 1; // to see what it opens
    }
    if (!isWished && !Object::findAnywhere<PopUp>() && swipe()) {
        return;
    }
    // A worth of 0 is never pressed from here, though untried() still accepts it.
    if (best != possible.end() && best->worth > 0) {
        pressButton(*best);
    }
}

void PressingPlayer::pressButton(const Choice& choice) {
    note(describe(*choice.button));
    ++memory->tried[nameOf(*choice.button)];
    covered_.clear(); // both looks must be at the same
    press(choice.pixel, {choice.pixel});
}

// For what the last button does.
bool PressingPlayer::isWaiting(const std::string& seen) {
    constexpr double patience = 4;
    if (!expected_) {
        return false;
    }
    // Any change on the screen counts as the button's effect and takes back an earlier fault.
    if (seen != expected_->seen) {
        memory->faults.erase(expected_->button);
        expected_.reset();
        return false;
    }
    // True makes decide() stop. After a press at 10 s, an unchanged screen is judged at the first
    // look from 14 s on.
    if (gameClock().gameTime() < expected_->since + patience) {
        return true;
    }
    memory->faults[expected_->button] = "does nothing";
    expected_.reset();
    return false;
}

// The answer points into `possible` and is valid only as long as that list. The first button with
// tries left wins, so the order from choices() matters.
const PressingPlayer::Choice* PressingPlayer::untried(const std::vector<Choice>& possible) const {
    constexpr int tries = 4; // for what did nothing
    for (const Choice& choice : possible) {
        std::string name = nameOf(*choice.button);
        auto known = memory->tried.find(name);
        int times = known == memory->tried.end() ? 0 : known->second;
        if (choice.worth < 0 || times >= (memory->faults.contains(name) ? tries : 1)) {
            continue;
        }
        // Of several equals another one each time: that which is chosen already, mostly the first, does
        // nothing.
        std::vector<const Choice*> equals;
        for (const Choice& other : possible) {
            if (nameOf(*other.button) == name) {
                equals.push_back(&other);
            }
        }
        // Counts back from the end: with three equals, 0, 1, 2 and 3 earlier tries give the
        // indices 2, 1, 0 and 2. The list holds at least `choice` itself, so the division is never
        // by zero.
        return equals[equals.size() - 1 - static_cast<std::size_t>(times) % equals.size()];
    }
    return nullptr;
}

// A button may lie under something, but under something that can be seen. What is just going doesn't
// count, so he looks twice.
void PressingPlayer::lookForCovered() {
    std::map<std::string, std::string> covered;
    for (const ShownButton& shown : shownButtons()) {
        if (isSecretlyCovered(shown)) {
            covered[nameOf(*shown.button)] = "lies under " + shown.touched->name();
        }
    }
    for (const auto& [button, fault] : covered) {
        // Covered in both looks is enough; what lies on top may have changed, and the newer name
        // is kept.
        if (covered_.contains(button)) {
            memory->faults[button] = fault;
        }
    }
    covered_ = std::move(covered);
}

std::string PressingPlayer::describe(const GGButton& button) {
    const auto* popUp = button.object().findInParents<PopUp>();
    return fmt::format("presses {}{}", button.object().name(),
                       popUp ? " of " + popUp->object().name() : "");
}

// What was pressed lately without leading anywhere loses its appeal.
float PressingPlayer::worthOf(const GGButton& button) const {
    const auto* booster = button.object().findInParents<BoosterButton>();
    // Returns before the diary is counted, so this worth doesn't fade with repeated presses.
    if (booster && booster->isUnlimited()) {
        return 45; // a tutorial points at it
    }
    // Negative keeps it out of both untried() and the final choice. It comes before the wishes, so
    // that none of them can raise it.
    if (erasesProgress(button)) {
        return -1;
    }
    float worth = 1;
    for (const auto& [name, value] : Worths) {
        worth = button.object().name() == name ? value : worth;
    }
    for (const std::string& wish : wishes) {
        // A wish is a prefix of nameOf(), so a screen's name with its slash covers all buttons
        // there.
        worth = nameOf(button).starts_with(wish) ? 1000 : worth;
    }
    // Each equal entry in the diary divides further: `accept` is worth 100, then 50, then 33.
    return worth / static_cast<float>(1 + std::ranges::count(memory->diary, describe(button)));
}

// He doesn't aim at what flies past, and sees what a pop-up can do before he closes it.
std::vector<PressingPlayer::Choice> PressingPlayer::choices() const {
    std::vector<Choice> found;
    for (const ShownButton& shown : shownButtons()) {
        const auto* popUp = shown.button->object().findInParents<PopUp>();
        // The hit test must give the button's own object; anything else at that pixel, even a
        // child of the button, rules it out.
        if (shown.touched == &shown.button->object() && (!popUp || popUp->hasArrived()) &&
            (!mayPress || mayPress(*shown.button))) {
            found.push_back({shown.button, shown.pixel, worthOf(*shown.button)});
        }
    }
    std::ranges::stable_partition(
        found, [](const Choice& choice) { return choice.button->object().name() != "close"; });
    return found;
}

bool PressingPlayer::swipe() {
    std::optional<FingerMove> move = nextBoardMove(wantsToLose);
    if (!move) {
        return false;
    }
    // The tap is noted in other words, so if the same move is proposed once more, it is swiped
    // again: swipe and tap alternate.
    if (!memory->diary.empty() && memory->diary.back() == move->deed) {
        move = FingerMove::tap("taps there", move->from); // nothing moved: a cell is to be chosen
    }
    note(std::move(move->deed));
    press(move->from, std::move(move->way));
    return true;
}

} // namespace game
