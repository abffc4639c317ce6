// Everybody who lives on the farm or comes to visit it.
#include "game/farm/people/hero_kinds.h"

#include <algorithm>

namespace game {

namespace {

using enum ClickActionCategory;
using Goes = HeroAction::Goes;

// Entries without member names rely on the order in HeroAction: id, clip, fade, wait. So
// {"Fixing", "fixing", 0.2f, 4.8f} fades in over 0.2 seconds and waits 4.8; a member inserted
// among those four would shift the numbers. The strings in reactions and selfPerforming name
// actions by id, so an id is changed in both places. DrinkTea and StartDrinkTea share a clip, but
// the first ends after 2.4 seconds while the second stays seated. No seat is given, so HeroSeat's
// defaults hold.
const HeroKind Grandpa{
    .id = "Grandpa",
    .puppet = "grandpa",
    .walkingSpeed = 0.41f,
    .actions =
        {
            {"Hammering", "hammering", 0.2f, 4},
            {"Fixing", "fixing", 0.2f, 4.8f},
            {"ClimLadder", "climbing_ladder", 0.3f, 1},
            {.id = "DrinkTea", .clip = "sitting_drink", .wait = 2.4f, .goes = Goes::Seat},
            {.id = "StartDrinkTea",
             .clip = "sitting_drink",
             .staysInClip = true,
             .goes = Goes::Seat},
            {"Scared", "scared", 0.2f, 1.6f},
            {"Reading", "reading", 0.1f, 2.4f},
            {"Phoning", "phoning", 0.1f, 8.3f},
            {"WoodenToolRepairing", "wooden_tool_repairing", 0.2f, 2.6f},
            {"Applause", "applause", 0.1f, 2.7f},
            {"WorkWithShovel", "work_with_shovel", 0.2f, 3.2f},
            {"ShowDirection", "show_direction", 0.1f, 2},
            {"SawWorking", "work_with_saw", 0.2f, 2.5f},
            {"SmallShakeHead", "small_shake_head", 0.1f, 2},
            {"SmallScratchHead", "small_scratch_head", 0.1f, 2},
            {"SmallHandsExplain", "small_hands_explain", 0.1f, 2},
            {"TurnWheel", "turn_wheel", 0.2f, 3.6f},
        },
    .reactions = {{ChairForGrandpaTeaing, "DrinkTea"}},
    .selfPerforming = {"Reading", "Phoning"},
    .track = TrackHeroType::Grandpa,
};

// SitDown has no goal and thus needs no object: she takes the sitting clip on the spot, whereas
// DrinkTea needs a chair to go to. Watering takes her to her track beside the plant, so she
// doesn't leave it as the heroine does with BesideObject. Bush and Flowers lead to the same
// action.
const HeroKind Ommeline{
    .id = "Ommeline",
    .puppet = "ommeline",
    .walkingSpeed = 0.53f,
    .actions =
        {
            {"Digging", "digging", 0.2f, 4},
            {.id = "Watering", .clip = "watering", .wait = 6, .goes = Goes::ToObject},
            {"Wipe", "wipe", 0.1f, 2.4f},
            {.id = "DrinkTea", .clip = "sitting_drink", .wait = 2.4f, .goes = Goes::Seat},
            {.id = "SitDown", .clip = "sitting_drink", .staysInClip = true}, // where she stands
            {"TakeBucket", "take_bucket", 0.1f, 2.4f},
            {"HandsWaist", "hands_waist", 0.1f, 3.7f},
            {"ReadingLetter", "reading_letter", 0.2f, 6.7f},
            {"BagPourOut", "bag_pourout", 0.2f, 2.9f},
            {"Delight", "delight", 0.1f, 5.3f},
            {"Applause", "applause", 0.1f, 2.7f},
            {"SmallHandsCrossed", "small_hands_crossed", 0.1f, 2},
            {"TurnWheel", "turn_wheel", 0.2f, 3.6f},
        },
    .reactions = {{Bush, "Watering"}, {Flowers, "Watering"}, {ChairForOmmelineTeaing, "DrinkTea"}},
    .selfPerforming = {"Wipe", "TakeBucket", "HandsWaist"},
    .track = TrackHeroType::Ommeline,
};

// Filled by position: id, puppet, walkingSpeed, actions. The id and the puppet often differ:
// "Neighbour" is what the story looks up, while "fred" only picks the template "Puppet_fred".
// Those who end after the speed, such as "Smith", can do no more than CommonActions. What is left
// out keeps its default, so they walk on track Other and their steps are heard. The blank at the
// end of "StayWithEnvelope " belongs to the id, as ids are compared exactly.
const std::vector<HeroKind> Visitors{
    {"Mom",
     "mom",
     0.66f,
     {{.id = "Sitting", .clip = "sitting", .wait = 2.4f, .goes = Goes::Seat},
      {.id = "StartSitting", .clip = "sitting", .staysInClip = true, .goes = Goes::Seat},
      {"Delight", "delight", 0.1f, 2.4f},
      {"TakeFlower", "take_flower", 0.1f, 3.2f},
      {"TurnWheel", "turn_wheel", 0.2f, 3.6f}}},
    {"Neighbour",
     "fred",
     0.49f,
     {{"Wave", "wave", 0.1f, 3},
      {"Laugh", "laugh", 0.1f, 3.2f},
      {"Repairing", "repairing", 0.1f, 3.2f},
      {.id = "Sitting", .clip = "sitting", .wait = 2.4f, .goes = Goes::Seat},
      {"Thinking", "thinking", 0.1f, 2.5f},
      {"Applause", "applause", 0.1f, 2.7f}}},
    {"NeighbourGirl", "tilda", 0.6f, {{"Applause", "applause", 0.1f, 2.7f}}},
    {"Postboy",
     "william",
     0.71f,
     {{"BringBox", "bring-box", 0.2f, 1},
      {"PutBox", "put-box", 0.2f, 3.53f},
      {"StayWithEnvelope ", "stay-with-envelope", 0.1f, 2.4f}}},
    {"GardenStylist",
     "pellerin",
     0.5f,
     {{"Applauds", "applauds", 0.1f, 2.6f},
      {"Bellissimo", "bellissimo", 0.2f, 2.6f},
      {"Digging", "digging", 0.3f, 4}}},
    {"CatOwner",
     "quill",
     0.5f,
     {{"Scared", "scared", 0.1f, 2.9f}, {"CallCat", "call_cat", 0.2f, 5}}},
    {"Discoverer", "nettleby", 0.59f},
    {"Actress", "odette", 0.46f},
    {"Generic", "oskar", 0.46f},
    {"Uncle", "robert", 0.4f},
    {"Smith", "ruby", 0.71f},
};

// The cat's MakeWet, MakeNormal and MakeDirty have no clip and no wait; they only change the
// figure, and staysInClip keeps them from putting the cat at rest afterwards. The look lasts until
// another one replaces it, so MakeNormal is needed to get "cat" back. Each animal has to switch
// wearsShoes off itself, because the default is true.
const std::vector<HeroKind> Animals{
    {.id = "Cat",
     .puppet = "cat",
     .walkingSpeed = 0.36f,
     .actions = {{"Bathing", "bathing", 0.2f, 2.3f},
                 {"Eating", "eating", 0.1f, 4},
                 {"Licked", "licked", 0.1f, 6.7f},
                 {"Playing", "ball_playing", 0.3f, 8},
                 {"Stretching", "stretching", 0.2f, 4},
                 {.id = "MakeWet", .staysInClip = true, .look = "cat_wet"},
                 {.id = "MakeNormal", .staysInClip = true, .look = "cat"},
                 {.id = "MakeDirty", .staysInClip = true, .look = "cat_dirty"}},
     .selfPerforming = {"Licked", "Playing", "Stretching"},
     .wearsShoes = false},
    {.id = "Rabbit",
     .puppet = "rabbit",
     .walkingSpeed = 0.3f,
     .actions = {{"Jump", "jump", 0.1f, 1.23f},
                 {"Sniff", "sniff", 0.1f, 4},
                 {"InHands", "in_hand", 0.1f, 3.2f}},
     .selfPerforming = {"Sniff"},
     .wearsShoes = false},
    {.id = "Hedgehog",
     .puppet = "hedgehog",
     .walkingSpeed = 0.21f,
     .actions = {{"Sniffing", "sniffing", 0.1f, 4}},
     .wearsShoes = false},
    {.id = "Turkey",
     .puppet = "turkey",
     .walkingSpeed = 0.23f,
     .actions = {{"Movement", "movement", 0.1f, 2.4f}},
     .selfPerforming = {"Movement"},
     .wearsShoes = false},
    {.id = "Duck",
     .puppet = "duck",
     .walkingSpeed = 0.23f,
     .actions = {{"WingsFluttering", "wings_flutter", 0.1f, 2.4f}},
     .wearsShoes = false},
    {.id = "Cow",
     .puppet = "cow",
     .walkingSpeed = 0.33f,
     .actions = {{"Eating", "eating", 0.1f, 4}},
     .wearsShoes = false},
    {.id = "Chicken", .puppet = "chicken", .walkingSpeed = 0.27f, .wearsShoes = false},
    {.id = "Crow", .puppet = "crow", .walkingSpeed = 0.3f, .wearsShoes = false},
    {.id = "Bird", .puppet = "bird", .walkingSpeed = 0.3f, .wearsShoes = false},
};

// The car is a kind like the others, so it is found and walks by the same means, only at 4 units a
// second and on its own track.
const HeroKind OrdersCar{.id = "OrdersCar",
                         .puppet = "car",
                         .walkingSpeed = 4,
                         .track = TrackHeroType::OrdersCar,
                         .wearsShoes = false};

// From the name in a dialog to the id of a kind; the right side has to match HeroKind::id exactly.
// "William" gives "Postboy", while the puppet's name "william" finds nothing, since case counts.
constexpr std::pair<std::string_view, std::string_view> Portraits[]{
    {"Vidaz", "Hero"},
    {"Grandpa", "Grandpa"},
    {"Ommeline", "Ommeline"},
    {"William", "Postboy"},
    {"Fred", "Neighbour"},
    {"Tilda", "NeighbourGirl"},
    {"Nettleby", "Discoverer"},
    {"Mom", "Mom"},
    {"Oskar", "Generic"},
    {"Robert", "Uncle"},
    {"Pellerin", "GardenStylist"},
    {"Quill", "CatOwner"},
    {"Odette", "Actress"},
    {"Ruby", "Smith"},
};

} // namespace

std::string_view heroOfPortrait(std::string_view portrait) {
    for (const auto& [name, id] : Portraits) {
        if (name == portrait) {
            return id;
        }
    }
    // Also the answer to an empty name, as no entry has one. The views handed out point to
    // literals and stay valid.
    return {};
}

// Reset leaves out clip, wait and goal, so nothing remains of it but the standing at rest at the
// end. The header declares this list extern; without that, a const at namespace scope would be
// visible in this file only.
const std::vector<HeroAction> CommonActions{
    {.id = "Reset"},
    {.id = "ReturnToTrack", .returnsToTrack = true},
};

// Builds a new list at each call, but the pointers lead to the same constants, so a kind can be
// kept and compared by its address. The callers own nothing. Call it only once static
// initialisation is over: the kinds hold vectors, and the order in which different source files
// set up their globals isn't fixed.
std::vector<const HeroKind*> allHeroKinds() {
    std::vector<const HeroKind*> all{&HeroineKind, &Grandpa, &Ommeline, &DogKind, &OrdersCar};
    // Both vectors are const and never grow, which keeps the addresses of their elements valid.
    for (const std::vector<HeroKind>* kinds : {&Visitors, &Animals}) {
        for (const HeroKind& kind : *kinds) {
            all.push_back(&kind);
        }
    }
    return all;
}

const HeroKind* findHeroKind(std::string_view id) {
    // The list needs a name: for a temporary vector std::ranges::find would return
    // std::ranges::dangling instead of an iterator.
    std::vector<const HeroKind*> all = allHeroKinds();
    // The projection reads id through each pointer. The first match wins, so a second kind with
    // the same id would never be found.
    auto found = std::ranges::find(all, id, &HeroKind::id);
    return found == all.end() ? nullptr : *found;
}

} // namespace game
