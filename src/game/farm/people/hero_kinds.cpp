// Everybody who lives on the farm or comes to visit it.
#include "game/farm/people/hero_3d.h"
#include "game/farm/people/hero_action.h"
#include "game/farm/story/task_manager.h"
#include "game/player/api.h"
#include "game/player/player.h"

#include <algorithm>

namespace game {

namespace {

using enum ClickActionCategory;
using enum WalkTargetAction;
using Goes = HeroAction::Goes;
using Walks = HeroAction::Walks;

constexpr Vec3 Chair{-0.01f, 0.25f, -0.1f};

// The bicycle that the player has chosen decides which one she rides.
bool rideBicycle(Hero3D& hero) {
    constexpr int bicycleTask = 22;
    const CompletedTask* task = Api::Instance().currentPlayer().getCompletedTaskById(bicycleTask);
    switch (task ? task->serverId : 0) {
    case 11:
        hero.playClip("bicycling");
        return true;
    case 12:
        hero.playClip("bicycling_white");
        return true;
    case 13:
        hero.playClip("bicycling_red");
        return true;
    case 14:
        hero.playClip("bicycling_pink");
        return true;
    default:
        return false;
    }
}

const HeroKind Heroine{
    .id = "Hero",
    .puppet = "heroine",
    .walkingSpeed = 0.71f,
    .track = TrackHeroType::MainHero,
    .actions =
        {
            {"Sweeping", "sweeping", 0.3f, 7.2f},
            {.id = "Watering",
             .clip = "watering",
             .fade = 0.3f,
             .wait = 6,
             .goes = Goes::BesideObject,
             .phrases = PhrasesOfObject,
             .phraseChance = 0.8f,
             .phraseWait = 1},
            {.id = "StartWatering", .clip = "watering", .fade = 0.2f, .staysInClip = true},
            {.id = "Sitting",
             .clip = "sitting_reading",
             .wait = 12,
             .goes = Goes::Seat,
             .seat = {-0.1f, 0, -0.01f},
             .turn = Angle270,
             .returnsToTrack = true,
             .phrases = "hero_book",
             .phraseChance = 0.8f,
             .phraseWait = 7},
            {.id = "Reading",
             .clip = "reading",
             .fade = 0.3f,
             .wait = 8,
             .phrases = "hero_book",
             .phraseChance = 0.8f,
             .phraseWait = 3},
            {.id = "Selfie",
             .clip = "selfie",
             .fade = 0.3f,
             .wait = 8,
             .phrases = "hero_make_selfie",
             .phraseChance = 0.8f,
             .phraseWait = 3},
            {.id = "GoTalk",
             .staysInClip = true,
             .goes = Goes::ToObject,
             .phrases = PhrasesOfObject},
            {"ScareCrows", "scare_crows", 0.2f, 5.6f},
            {"FallInPool", "fall_inpool", 0.1f, 1.6f},
            {"AfterFallInPool", "after_fall_inpool", 0.3f, 2},
            {.id = "Bicycling",
             .wait = 10,
             .phrases = "hero_bicycle",
             .phraseChance = 0.8f,
             .phraseWait = 10,
             .walks = Walks::OnAndOn,
             .speed = 2,
             .does = rideBicycle},
            {.id = "BicyclingStart",
             .staysInClip = true,
             .walks = Walks::InThisClip,
             .speed = 2,
             .does = rideBicycle},
            {"ChooseClothes", "choose_clothes", 0.3f, 3.2f},
            {"BeHappy", "be_happy", 0.2f, 2.5f},
            {"Painting", "painting", 0.3f, 3.2f},
            {.id = "MakeNormal", .staysInClip = true, .look = "heroine"},
            {.id = "MakeWet", .staysInClip = true, .look = "heroine_wet"},
            {.id = "MakePijama", .staysInClip = true, .look = "heroine_pyjama"},
            {"Raking", "raking", 0.3f, 3.2f},
            {.id = "Phone",
             .clip = "phone",
             .fade = 0.2f,
             .wait = 6.5f,
             .phrases = "hero_phoning",
             .phraseChance = 0.9f,
             .phraseWait = 6.5f},
            {"CircusTrick", "candy_circus_trick", 0.3f, 4},
            {"Forking", "forking", 0.3f, 4.7f},
            {"CoinsThrowInWell", "coins_in_well", 0.2f, 4.17f},
            {"Thinking", "thinking", 0.3f, 2.53f},
            {.id = "StartSittingIdle",
             .clip = "sitting_idle",
             .fade = 0,
             .staysInClip = true,
             .goes = Goes::Seat,
             .seat = {-0.1f, 0, -0.01f},
             .turn = Angle270},
            {"Stretching", "stretching", 0.1f, 4.3f},
            {"StrokingDog", "stroking_dog", 0.2f, 4},
            {"WorkWithShovel", "work_with_shovel", 0.2f, 3.2f},
            {.id = "StartWalkingWithUnicorn",
             .clip = "walking_with_unicorn",
             .staysInClip = true,
             .walks = Walks::InThisClip},
            {"AnimalFeeding", "animal_feeding", 0.1f, 3.5f},
            {.id = "ProgressPhone", .clip = "phone_progress", .fade = 0.3f, .staysInClip = true},
            {"SmallHandsExplain", "small_hands_explain", 0.1f, 2},
            {"SmallHandsOnwaist", "small_hands_onwaist", 0.1f, 2},
            {"SmallHandsCrossed", "small_hands_crossed", 0.1f, 2},
            {.id = "Welcome", .clip = "welcome", .fade = 0, .phrases = "hero_welcome"},
        },
    .reactions =
        {
            {Bench_Left, "Sitting"},
            {Bench_Right, "Sitting"},
            {VidazSwing, "Sitting"},
            {Bush, "Watering"},
            {Flowers, "Watering"},
            {Bicycle, "Bicycling"},
            {TreeWithSwing, "GoTalk"},
            {Fountain, "GoTalk"},
            {MainBuilding, "GoTalk"},
            {FairFruits, "GoTalk"},
            {WaterSupply, "GoTalk"},
            {Scarecrow, "GoTalk"},
        },
    .selfPerforming = {"Phone", "Sweeping", "Reading", "Selfie", "Bicycling"},
    .phrases =
        {
            {Bush, "hero_bushes_trees"},
            {Flowers, "hero_flowers"},
            {Fountain, "hero_fountains"},
            {MainBuilding, "hero_main_house"},
            {WaterSupply, "hero_water_supply"},
            {Scarecrow, "hero_scarecrow"},
            {TreeWithSwing, "hero_tree_with_swing"},
            {FairFruits, "hero_fair_fruis"},
            {Swing, "hero_swing"},
            {DogHouse, "dog_all"},
            {TurkeyHouse, "turkey_all"},
            {RedBirdHouse, "redbird_all"},
        },
};

const HeroKind Grandpa{
    .id = "Grandpa",
    .puppet = "grandpa",
    .walkingSpeed = 0.41f,
    .track = TrackHeroType::Grandpa,
    .actions =
        {
            {"Hammering", "hammering", 0.2f, 4},
            {"Fixing", "fixing", 0.2f, 4.8f},
            {"ClimLadder", "climbing_ladder", 0.3f, 1},
            {.id = "DrinkTea",
             .clip = "sitting_drink",
             .wait = 2.4f,
             .goes = Goes::Seat,
             .seat = Chair,
             .turn = Angle180},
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
        },
    .reactions = {{ChairForGrandpaTeaing, "DrinkTea"}},
    .selfPerforming = {"Reading", "Phoning"},
};

const HeroKind Ommeline{
    .id = "Ommeline",
    .puppet = "ommeline",
    .walkingSpeed = 0.53f,
    .track = TrackHeroType::Ommeline,
    .actions =
        {
            {"Digging", "digging", 0.2f, 4},
            {.id = "Watering", .clip = "watering", .wait = 6, .goes = Goes::ToObject},
            {"Wipe", "wipe", 0.1f, 2.4f},
            {.id = "DrinkTea",
             .clip = "sitting_drink",
             .wait = 2.4f,
             .goes = Goes::Seat,
             .seat = Chair,
             .turn = Angle180},
            {"TakeBucket", "take_bucket", 0.1f, 2.4f},
            {"HandsWaist", "hands_waist", 0.1f, 3.7f},
            {"ReadingLetter", "reading_letter", 0.2f, 6.7f},
            {"BagPourOut", "bag_pourout", 0.2f, 2.9f},
            {"Delight", "delight", 0.1f, 5.3f},
            {"Applause", "applause", 0.1f, 2.7f},
            {"SmallHandsCrossed", "small_hands_crossed", 0.1f, 2},
        },
    .reactions = {{Bush, "Watering"}, {Flowers, "Watering"}, {ChairForOmmelineTeaing, "DrinkTea"}},
    .selfPerforming = {"Wipe", "TakeBucket", "HandsWaist"},
};

const HeroKind Dog{
    .id = "Dog",
    .puppet = "dog",
    .walkingSpeed = 0.35f,
    .actions =
        {
            {"Jump", "jump", 0.1f, 3.2f},
            {"Eat", "eat", 0.1f, 4.8f},
            {.id = "StartRunning",
             .clip = "run",
             .staysInClip = true,
             .walks = Walks::InThisClip,
             .speed = 1.3f},
            {.id = "Run", .clip = "run", .wait = 4, .walks = Walks::OnAndOn, .speed = 1.3f},
            {.id = "RunTo", .wait = 1, .goes = Goes::ToObject},
            {"Bark", "bark", 0.1f, 1.6f},
            {"CircusTrick ", "circus_trick", 0.2f, 4},
            {"Sit ", "sit", 0.1f, 2.6f},
            {"Scratch ", "scratch", 0.2f, 5.1f},
            {.id = "Sleep ", .clip = "sleep", .staysInClip = true},
        },
    .reactions = {{DogFoodBowl, "Eat"}, {DogHouse, "RunTo"}},
    .selfPerforming = {"Sit ", "Scratch ", "Bark", "Run"},
};

const std::vector<HeroKind> Others{
    {"Mom",
     "mom",
     0.66f,
     TrackHeroType::Other,
     {{.id = "Sitting",
       .clip = "sitting",
       .wait = 2.4f,
       .goes = Goes::Seat,
       .seat = Chair,
       .turn = Angle180},
      {"Delight", "delight", 0.1f, 2.4f},
      {"TakeFlower", "take_flower", 0.1f, 3.2f}}},
    {"Neighbour",
     "fred",
     0.49f,
     TrackHeroType::Other,
     {{"Wave", "wave", 0.1f, 3},
      {"Laugh", "laugh", 0.1f, 3.2f},
      {"Repairing", "repairing", 0.1f, 3.2f},
      {.id = "Sitting",
       .clip = "sitting",
       .wait = 2.4f,
       .goes = Goes::Seat,
       .seat = Chair,
       .turn = Angle180},
      {"Thinking", "thinking", 0.1f, 2.5f},
      {"Applause", "applause", 0.1f, 2.7f}}},
    {"NeighbourGirl", "tilda", 0.6f, TrackHeroType::Other, {{"Applause", "applause", 0.1f, 2.7f}}},
    {"Postboy",
     "william",
     0.71f,
     TrackHeroType::Other,
     {{"BringBox", "bring-box", 0.2f, 1},
      {"PutBox", "put-box", 0.2f, 3.53f},
      {"StayWithEnvelope ", "stay-with-envelope", 0.1f, 2.4f}}},
    {"GardenStylist",
     "pellerin",
     0.5f,
     TrackHeroType::Other,
     {{"Applauds", "applauds", 0.1f, 2.6f},
      {"Bellissimo", "bellissimo", 0.2f, 2.6f},
      {"Digging", "digging", 0.3f, 4}}},
    {"CatOwner",
     "quill",
     0.5f,
     TrackHeroType::Other,
     {{"Scared", "scared", 0.1f, 2.9f}, {"CallCat", "call_cat", 0.2f, 5}}},
    {"Discoverer", "nettleby", 0.59f},
    {"Actress", "odette", 0.46f},
    {"Generic", "oskar", 0.46f},
    {"Cat",
     "cat",
     0.27f,
     TrackHeroType::Other,
     {{"Bathing", "bathing", 0.2f, 2.3f},
      {"Eating", "eating", 0.1f, 4},
      {"Licked", "licked", 0.1f, 6.7f},
      {"Playing", "ball_playing", 0.3f, 8},
      {"Stretching", "stretching", 0.2f, 4},
      {.id = "MakeWet", .staysInClip = true, .look = "cat_wet"},
      {.id = "MakeNormal", .staysInClip = true, .look = "cat"},
      {.id = "MakeDirty", .staysInClip = true, .look = "cat_dirty"}},
     {},
     {"Licked", "Playing", "Stretching"}},
    {"Rabbit",
     "rabbit",
     0.3f,
     TrackHeroType::Other,
     {{"Jump", "jump", 0.1f, 1.23f},
      {"Sniff", "sniff", 0.1f, 4},
      {"InHands", "in_hand", 0.1f, 3.2f}},
     {},
     {"Sniff"}},
    {"Hedgehog", "hedgehog", 0.21f, TrackHeroType::Other, {{"Sniffing", "sniffing", 0.1f, 4}}},
    {"Turkey",
     "turkey",
     0.23f,
     TrackHeroType::Other,
     {{"Movement", "movement", 0.1f, 2.4f}},
     {},
     {"Movement"}},
    {"Duck",
     "duck",
     0.23f,
     TrackHeroType::Other,
     {{"WingsFluttering", "wings_flutter", 0.1f, 2.4f}}},
    {"Cow", "cow", 0.33f, TrackHeroType::Other, {{"Eating", "eating", 0.1f, 4}}},
    {"Chicken", "chicken", 0.27f},
    {"Crow", "crow", 0.3f},
    {"Bird", "bird", 0.3f},
};

constexpr std::pair<std::string_view, std::string_view> Portraits[]{
    {"Vidaz", "Hero"},         {"Grandpa", "Grandpa"}, {"Ommeline", "Ommeline"},
    {"William", "Postboy"},    {"Fred", "Neighbour"},  {"Tilda", "NeighbourGirl"},
    {"Nettleby", "Discoverer"}};

} // namespace

std::string_view heroOfPortrait(std::string_view portrait) {
    for (const auto& [name, id] : Portraits) {
        if (name == portrait) {
            return id;
        }
    }
    return {};
}

const HeroKind* findHeroKind(std::string_view id) {
    for (const HeroKind* kind : {&Heroine, &Grandpa, &Ommeline, &Dog}) {
        if (kind->id == id) {
            return kind;
        }
    }
    auto found = std::find_if(Others.begin(), Others.end(),
                              [&](const HeroKind& kind) { return kind.id == id; });
    return found == Others.end() ? nullptr : &*found;
}

} // namespace game
