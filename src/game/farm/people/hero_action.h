#pragma once

#include "game/farm/walking/walk_controller.h"
#include "game/farm/world/ser_object.h"
#include "game/fwd.h"

#include <string_view>
#include <utility>
#include <vector>

namespace game {

class Hero3D;

// Something that a character of the farm can do. He goes where it happens, plays a clip, perhaps says
// something, waits, and stands at rest again. What is left out doesn't happen.
//
// The files of the story start actions by their ids, some of which end with a blank.
struct HeroAction {
    enum class Goes {
        Nowhere,
        ToObject,     // to his track beside the thing
        BesideObject, // off his track, and stops a step before it
        Seat          // onto it, and turns as one sits there
    };
    enum class Walks {
        Normally,
        InThisClip, // from now on, until he rests
        OnAndOn     // the same, and he sets out at once
    };
    // One of several ways to do it, in place of clip and phrases.
    struct Way {
        float chance; // among all ways
        std::string_view clip;
        std::string_view phrases{};
    };

    std::string_view id;
    std::string_view clip{};
    float fade = 0.1f; // seconds into the clip
    float wait = 0;    // seconds
    bool staysInClip = false;
    std::string_view next{}; // the action that follows at once, as a part of this one

    Goes goes = Goes::Nowhere;
    bool returnsToTrack = false;

    std::string_view phrases{}; // a batch of short phrases, or that of the thing's category
    float phraseChance = 1;     // otherwise he only waits
    float phraseWait = 0;
    std::vector<Way> ways{};

    Walks walks = Walks::Normally;
    float speed = -1; // units a second while he walks in the clip

    std::string_view look{}; // the figure that he wears from now on
    // For what no value says.
    void (*does)(Hero3D& hero) = nullptr;
    bool (*isPossible)() = nullptr; // at the moment; otherwise it fails

    bool needsObject() const { return goes != Goes::Nowhere; }
};

// Says what belongs to the category of the thing.
constexpr std::string_view PhrasesOfObject = "*";

struct HeroReaction {
    ClickActionCategory category;
    std::string_view action;
};
struct HeroPhrases {
    ClickActionCategory category;
    std::string_view batch;
};
// Where one sits, from the ground below the thing's middle, and how he turns there. As on a chair, if
// nothing else is said.
struct HeroSeat {
    Vec3 place{-0.01f, 0, -0.1f};
    WalkTargetAction turn = WalkTargetAction::Angle180;
};

// Who lives on the farm: how he looks, where he walks, and what he can do.
struct HeroKind {
    std::string_view id;     // in the files of the story
    std::string_view puppet; // his template is "Puppet_" and this
    float walkingSpeed;      // at which his feet stand still on the ground
    std::vector<HeroAction> actions{};
    std::vector<HeroReaction> reactions{}; // to things near him, or tapped by the player
    std::vector<std::string_view> selfPerforming{};
    std::vector<HeroPhrases> phrases{};
    HeroSeat seat{};
    std::vector<std::pair<ClickActionCategory, HeroSeat>> seats{}; // that differ from it
    TrackHeroType track = TrackHeroType::Other;
    bool wearsShoes = true; // his steps are heard
};

extern const std::vector<HeroAction> CommonActions; // what everybody can do
std::vector<const HeroKind*> allHeroKinds();
// Null for somebody whom nobody knows.
const HeroKind* findHeroKind(std::string_view id);
// The id of who speaks in dialogs under that name; empty when he isn't on the farm.
std::string_view heroOfPortrait(std::string_view portrait);

} // namespace game
