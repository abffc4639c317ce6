// What the dog can do, and the parcel in which it came.
#include "engine/animation/animator.h"
#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "engine/scenes/template.h"
#include "game/farm/people/hero_3d.h"
#include "game/farm/people/hero_kinds.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string>

namespace game {

namespace {

using enum ClickActionCategory;
using Goes = HeroAction::Goes;
using Walks = HeroAction::Walks;

// The parcel stands on the map beside the dog, and stays when it runs away.
const std::string Box = "parcel";

Object* findBox(const Hero3D& dog) { return dog.object().parent()->findChild(Box); }

void hideBox(Hero3D& dog) {
    if (Object* box = findBox(dog)) {
        box->destroy();
    }
}

void showBox(Hero3D& dog) {
    hideBox(dog);
    Object& box = Object::create(Box, dog.object().parent());
    Template::named("Puppet_gift_box").create(&box);
    const IsoTransform& inside = *dog.walkContorller().isoTr;
    auto& place = box.add<IsoTransform>();
    place.setSize(inside.Size());
    place.sortingAnchor = {0, 0.5f, 0}; // in front of the dog
    place.setPosition(inside.Position());
}

void openBox(Hero3D& dog) {
    if (Object* box = findBox(dog)) {
        box->findInChildren<Animator>()->play("Open");
    }
}

// Up out of the parcel, and down before it.
Task<> leap(Hero3D& dog) {
    constexpr float length = 1; // seconds
    constexpr float rising = 0.3f;
    constexpr float height = 0.6f;
    constexpr float reach = 0.7f;
    Ref<IsoTransform> place = dog.walkContorller().isoTr;
    Vec3 from = place->Position();
    float angle = place->Rotation() * std::numbers::pi_v<float> / 180;
    Vec3 ahead = Vec3{std::sin(angle), 0, std::cos(angle)} * reach;
    for (float passed = 0; passed < length;) {
        co_await nextFrame();
        passed = std::min(length, passed + gameClock().frameTime());
        float share = passed / length;
        float down = std::max(0.0f, (share - rising) / (1 - rising));
        float up = share < rising ? share / rising : 1 - down;
        place->setPosition(from + ahead * down + Vec3{0, height * up, 0});
    }
}

} // namespace

const HeroKind DogKind{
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
            {.id = "BoxShow", .staysInClip = true, .does = showBox},
            {.id = "BoxHide", .staysInClip = true, .does = hideBox},
            {.id = "BoxJumpOut", .wait = 1, .next = "Leap", .does = openBox},
            {.id = "Leap", .clip = "jump", .wait = 2, .does = [](Hero3D& dog) { leap(dog); }},
            {"Bark", "bark", 0.1f, 1.6f},
            {"CircusTrick ", "circus_trick", 0.2f, 4},
            {"Sit ", "sit", 0.1f, 2.6f},
            {"Scratch ", "scratch", 0.2f, 5.1f},
            {.id = "Sleep ", .clip = "sleep", .staysInClip = true},
            {.id = "MakeNormal", .staysInClip = true}, // its eyes follow from what it does
            {.id = "MakeSleep", .staysInClip = true},
        },
    .reactions = {{DogFoodBowl, "Eat"}, {DogHouse, "RunTo"}},
    .selfPerforming = {"Sit ", "Scratch ", "Bark", "Run"},
    .wearsShoes = false,
};

} // namespace game
