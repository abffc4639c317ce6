#pragma once

#include "engine/values/ref.h"
#include "engine/values/vector.h"
#include "framework/json/json_object.h"
#include "game/farm/fwd.h"

#include <limits>
#include <optional>
#include <string>
#include <vector>

namespace game {

class IsoTransform;

// The numbers are those of the world file.
enum class MapBuildingType {
    None,
    Field,
    Barn,
    Factory,
    AnimalHouse,
    Orders,
    OrdersCar,
    GrowUpEventBuilding,
    FarmName,
    EntranceGate,
    MultipleRewardedVideo
};

// What characters may do at a thing. Two of them share a number, and with it what characters do.
enum class ClickActionCategory {
    None = 0,
    Bush = 1,
    AllAnimalsHouse = 2,
    Bench_Right = 8,
    Bench_Left = 9,
    Flowers = 10,
    Fountain = 13,
    MainBuilding = 1001,
    TreeWithSwing = 1002,
    FairFruits = 1003,
    WaterSupply = 1004,
    Scarecrow = 1005,
    DogHouse = 1006,
    TurkeyHouse = 1007,
    RedBirdHouse = 1008,
    Tractor = 1009,
    DogFoodBowl = 1010,
    Swing = 1011,
    ChairForOmmelineTeaing = 1011,
    Bicycle = 1012,
    ChairForGrandpaTeaing = 1013,
    VidazSwing = 1014
};

// By which part of its box something is tapped, beside all pictures.
enum class ColliderType { NoCollider, FullCubeCollider, BottomOfCube };

// Whether a change of the map is played with a clip made for it, or only with a bounce.
enum class AnimationType { Simplified, FullAnimation };

enum class MapAnimationType { None, AppearAnimation };

struct SerBuilding {
    MapBuildingType type = MapBuildingType::None;
    int id = 0; // tells those of one type apart
};

struct SerSpriteState {
    std::string stateId;
    std::string stateTexture; // a picture of the map; empty for none
    bool animateTextureChange = false;
};

struct SerSpriteAnimation {
    int FPS = 0;
    std::vector<std::string> sprites;
    std::vector<std::string> states; // in which it runs; in all if there is none
};

struct SerMapAnimation {
    MapAnimationType type = MapAnimationType::None;
    std::string fileName;
    std::string clipName;
};

// Something that stands on the map. Places and sizes are in isometric space. Texts are empty when the
// file has none.
class SerObject {
public:
    struct ClickAction {
        bool defaultAnimationAction = false; // bounces
        ClickActionCategory customAnimationAction = ClickActionCategory::None;
        std::string clickSound;
        std::string clickParticleSystem;
        int autoId = 0; // by which the walk graph names it
    };

    // Throws when something is missing without which nobody can place it.
    explicit SerObject(const JSONObject& json);

    // The point of the box that decides who stands in front, in shares of its size.
    Vec3 sortingAnchor;
    float sortingConstant = 0;
    Vec3 position;
    Vec3 size;
    ColliderType colliderType = ColliderType::NoCollider;
    std::string spriteName;
    bool flipX = false;
    bool flipY = false;
    std::string id;
    std::optional<SerBuilding> building;
    std::optional<ClickAction> clickAction;
    std::optional<SerSpriteAnimation> spriteAnimation;
    std::optional<std::vector<SerSpriteState>> states;
    std::vector<SerMapAnimation> mapAnimations;

    SerGroup* parent = nullptr;

    const SerSpriteState* getState(std::string_view stateId) const;
    // Of the nearest group above that has states; null when there is none.
    const std::string* getCurrentState() const;
    const std::string& getCurrentSpriteName() const;
    const SerMapAnimation* getAnimationForType(MapAnimationType type) const;
    // Where the projection shows its middle; z is the depth.
    Vec3 screenPosition() const;
    // The point of the ground below its middle.
    Vec3 foot() const { return {position.x, 0, position.z}; }
    // For what is shown over it, or on its front when it is so high above its middle.
    Vec3 placeAbove(float highest = std::numeric_limits<float>::max()) const;

    // From here on, what only a drawn map has.
    static constexpr float HideSeconds = 0.5f;

    Ref<IsoTransform> objectTransform;
    int bakedNode = -1; // its part of the merged ground
    bool isBlack = false;
    bool isMissing = false; // merged into the ground, but not there yet
    bool isHiding = false;

    bool isDrawn() const { return static_cast<bool>(objectTransform) || bakedNode >= 0; }

    void transitToState(std::string_view stateId, bool animated, AnimationType type);
    void setBlack(bool black);
    void setMissing(bool missing);
    void stopAnimations(bool makeNormal);
    void hideAnimation();
    void showAnimation(bool redraw, AnimationType type);
    void createEditingArrow();
    void removeEditingArrow();

    JSONObject toJSON() const;
    static Vec3 vector3FromJson(const JSONObject& json, std::string_view key);
    static JSONObject vector3ToJson(Vec3 vector);

private:
    WorldRenderer& renderer() const;

    Ref<Object> editArrow_;
};

} // namespace game
