#include "game/farm/people/animation_start_sound.h"

#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "engine/sound/audio_source.h"
#include "engine/values/process_value.h"
#include "framework/device/sound_manager.h"
#include "game/farm/map/iso_input.h"

#include <algorithm>
#include <map>
#include <string>
#include <string_view>

namespace game {

namespace {

struct Row {
    std::string_view state;
    std::string_view sound;
    AnimationStartSound::Repeat repeat = AnimationStartSound::Repeat::Infinite;
    float pause = 0.5f;
    int times = 0;
    float minWalkSpeed = 0;
    float volume = 1;
};

using enum AnimationStartSound::Repeat;

constexpr Row Steps{.state = "walk", .sound = "step", .pause = 0.28f, .minWalkSpeed = 0.2f};

// Whoever makes a movement of that name is heard like this.
constexpr Row Sounds[]{
    {"sweeping", "broom", Infinite, 0.4f},
    {"raking", "broom", Infinite, 0.3f},
    {"wipe", "cloth", Infinite, 0.4f},
    {"painting", "brush", Infinite, 0.4f},
    {"watering", "water", Infinite, 0.3f},
    // It was made for a level, and is nearly twice as loud as other work.
    {.state = "work_with_shovel", .sound = "shovel", .pause = 0.7f, .volume = 0.6f},
    {.state = "digging", .sound = "shovel", .pause = 0.7f, .volume = 0.6f},
    {"forking", "straw", Infinite, 0.9f},
    {"hammering", "build", Infinite, 0.4f},
    {"fixing", "metal", Infinite, 0.7f},
    {"repairing", "metal", Infinite, 0.7f},
    {"wooden_tool_repairing", "wood", Infinite, 0.6f},
    {"turn_wheel", "wood", Infinite, 0.9f},
    {"work_with_saw", "saw", Infinite, 0.15f},
    {"climbing_ladder", "wood", Infinite, 0.3f},
    {"applause", "clap", Infinite, 0.05f},
    {"applauds", "clap", Infinite, 0.05f},
    {"coins_in_well", "coin", Once},
    {"fall_inpool", "water", Once},
    {"take_bucket", "metal", Once},
    {"bag_pourout", "straw", Once},
    {"bring-box", "wood", Once},
    {"put-box", "wood", Once},
    {"reading_letter", "paper", MultipleTimes, 2, 2},
    {"reading", "paper", Infinite, 3.5f},
    {"sitting_reading", "paper", Infinite, 3.5f},
    {"open-door", "car", Once},
    {"bark", "bark", Infinite, 0.5f},
    {"eat", "straw", MultipleTimes, 0.8f, 3},
    {"call_cat", "phrase", Once},
    {"licked", "meow", Once},
    {"movement", "gobble", Once},
    {"wings_flutter", "quack", MultipleTimes, 0.6f, 2},
    {"eating", "grass", Infinite, 0.8f},
};

// Several who clap at once, each by the same recording, would sound like one who claps as loud as all.
ProcessValue<std::map<std::string, double>> lastBegins;

bool hasJustBegun(const std::string& sound) {
    constexpr double apart = 0.07; // seconds
    double now = gameClock().realTime();
    auto [last, isFirst] = lastBegins->try_emplace(sound, now);
    if (!isFirst && now - last->second < apart) {
        return true;
    }
    last->second = now;
    return false;
}

} // namespace

void AnimationStartSound::addTo(Animator& animator, bool wearsShoes) {
    animator.object().findOrAdd<AudioSource>();
    auto add = [&](const Row& row) {
        auto& added = animator.object().add<AnimationStartSound>();
        added.state = row.state;
        added.sound = findSound(row.sound);
        added.repeat = row.repeat;
        added.repeatTimes = row.times;
        added.pauseBetweenRepeat = row.pause;
        added.minWalkSpeed = row.minWalkSpeed;
        added.volume = row.volume;
    };
    if (wearsShoes) {
        add(Steps);
    }
    for (const Row& row : Sounds) {
        auto isMeant = [&](const Animator::State& known) { return known.name == row.state; };
        if (std::any_of(animator.states.begin(), animator.states.end(), isMeant)) {
            add(row);
        }
    }
}

float AnimationStartSound::volumeAt(float distance) {
    constexpr float loudest = 1;
    constexpr float silent = 8; // units of the map
    return std::clamp((silent - distance) / (silent - loudest), 0.0f, 1.0f);
}

void AnimationStartSound::onStateEnter(Animator& animator) {
    source_ = animator.object().find<AudioSource>();
    playedTimes_ = 0;
    silence_ = 0;
    onStateUpdate(animator);
}

void AnimationStartSound::onStateUpdate(Animator& animator) {
    IsoInput* map = IsoInput::currentInput();
    if (!source_ || !map || !sound) {
        return;
    }
    if (!SoundManager::isSoundOn()) {
        source_->stop();
        return;
    }
    Vec3 way = animator.object().worldPosition() - map->object().worldPosition();
    source_->setVolume(volume * volumeAt(way.xy().length()));
    if (!source_->isPlaying() && shouldPlay(animator) &&
        (source_->volume() == 0 || !hasJustBegun(sound->name))) {
        ++playedTimes_;
        silence_ = 0;
        source_->setClip(nextRecording(sound));
        source_->play();
    }
}

bool AnimationStartSound::shouldPlay(const Animator& animator) {
    if (animator.parameter("WalkSpeed") < minWalkSpeed) {
        return false;
    }
    if (playedTimes_ == 0) {
        return true;
    }
    silence_ += gameClock().frameTime();
    return silence_ > pauseBetweenRepeat &&
           (repeat == Repeat::Infinite ||
            (repeat == Repeat::MultipleTimes && playedTimes_ < repeatTimes));
}

void AnimationStartSound::onStateExit(Animator&) {
    if (source_) {
        source_->stop();
        source_->setClip(nullptr);
    }
}

} // namespace game
