// What the heroine can do.
#include "game/farm/people/hero_3d.h"
#include "game/farm/people/hero_kinds.h"
#include "game/player/api.h"
#include "game/player/player.h"

namespace game {

namespace {

using enum ClickActionCategory;
using Goes = HeroAction::Goes;
using Walks = HeroAction::Walks;

// The bicycle that the player has chosen decides which one she rides.
std::string_view bicycleClip() {
    // The choice is kept as the result of a task of the story, so it is read from the player's
    // completed tasks and not stored a second time here.
    constexpr int bicycleTask = 22;
    // Asked anew at each call, so a bicycle chosen during the game counts from the next ride on.
    // The pointer may be null, which the switch below takes care of.
    const CompletedTask* task = Api::Instance().currentPlayer().getCompletedTaskById(bicycleTask);
    // A null task counts as 0, which has no case and ends in the default. For example, serverId 13
    // gives "bicycling_red", while 0 gives an empty name. A further bicycle needs its own case,
    // and its clip has to begin with "bicycling", because Heroine::onUpdate recognises the ride by
    // that prefix and hides the parked one. The names are literals, as playClip asks for a name
    // that stays.
    switch (task ? task->serverId : 0) {
    case 11:
        return "bicycling";
    case 12:
        return "bicycling_white";
    case 13:
        return "bicycling_red";
    case 14:
        return "bicycling_pink";
    // Empty stands for having no bicycle. hasBicycle relies on that, so no case above may return
    // an empty name.
    default:
        return {};
    }
}
// Used as isPossible by both bicycle actions, which fail when it says no. It goes through the same
// switch as the clip, so the two can't disagree about which results count.
bool hasBicycle() { return !bicycleClip().empty(); }
// The clip depends on the player, so the table can't name it and the two actions leave clip out.
// This has no check of its own for an empty name: an action that uses it needs hasBicycle as its
// isPossible too. The fade is playClip's default of 0.1 seconds, the same as HeroAction's.
void rideBicycle(Hero3D& hero) { hero.playClip(bicycleClip()); }

} // namespace

// The chances of the ways add up to 1, as 0.3 + 0.3 + 0.4 for Sitting; a new way takes its share
// from the others. A tapped Fountain leads to GoTalk, whose PhrasesOfObject stands for
// "hero_fountains" from phrases, so a category that gets GoTalk needs a batch there. The empty
// braces for Bench_Left mean HeroSeat's own defaults with Angle180, not the seat above them, which
// serves Bench_Right. Bicycling ends after 10 seconds, BicyclingStart goes on until something else
// ends it. ProgressPhone passes on to OnPhone by its id.
const HeroKind HeroineKind{
    .id = "Hero",
    .puppet = "heroine",
    .walkingSpeed = 0.71f,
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
             .wait = 12,
             .goes = Goes::Seat,
             .returnsToTrack = true,
             .phraseChance = 0.8f,
             .phraseWait = 7,
             .ways = {{0.3f, "sitting_idle", "hero_bench"},
                      {0.3f, "sitting_gaming", "hero_play_tablet"},
                      {0.4f, "sitting_reading", "hero_book"}}},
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
             .does = rideBicycle,
             .isPossible = hasBicycle},
            {.id = "BicyclingStart",
             .staysInClip = true,
             .walks = Walks::InThisClip,
             .speed = 2,
             .does = rideBicycle,
             .isPossible = hasBicycle},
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
             .goes = Goes::Seat},
            {"Stretching", "stretching", 0.1f, 4.3f},
            {"StrokingDog", "stroking_dog", 0.2f, 4},
            {"WorkWithShovel", "work_with_shovel", 0.2f, 3.2f},
            {"TurnWheel", "turn_wheel", 0.2f, 3.6f},
            {.id = "StartWalkingWithUnicorn",
             .clip = "walking_with_unicorn",
             .staysInClip = true,
             .walks = Walks::InThisClip},
            {"AnimalFeeding", "animal_feeding", 0.1f, 3.5f},
            {.id = "ProgressPhone",
             .clip = "phone_start",
             .fade = 0,
             .wait = 2.7f,
             .next = "OnPhone"},
            {.id = "OnPhone", .clip = "phone_progress", .fade = 0.3f, .staysInClip = true},
            {"SmallHandsExplain", "small_hands_explain", 0.1f, 2},
            {"SmallHandsOnwaist", "small_hands_onwaist", 0.1f, 2},
            {"SmallHandsCrossed", "small_hands_crossed", 0.1f, 2},
            {.id = "Welcome",
             .fade = 0,
             .ways = {{0.5f, "welcome_two_hands", "hero_welcome"},
                      {0.5f, "welcome", "hero_welcome"}}},
            {.id = "WelcomeDay1",
             .fade = 0,
             .ways = {{0.5f, "welcome_two_hands", "hero_welcome_day1"},
                      {0.5f, "welcome", "hero_welcome_day1"}}},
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
    .seat = {{-0.1f, 0, -0.01f}, WalkTargetAction::Angle270},
    .seats = {{Bench_Left, {}}, {VidazSwing, {{-0.2f, 0, 0.11f}, WalkTargetAction::Angle270}}},
    .track = TrackHeroType::MainHero,
};

} // namespace game
