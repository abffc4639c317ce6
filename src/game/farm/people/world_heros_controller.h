#pragma once

#include "engine/frame/task.h"
#include "engine/values/claims.h"
#include "engine/values/ordered_map.h"
#include "game/farm/fwd.h"
#include "game/farm/people/hero_3d.h"
#include "game/farm/people/world_butterflies.h"
#include "game/farm/world/ser_object.h"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace game {

// The people and animals on a drawn farm. Every 0.6 seconds whoever has nothing to do finds something:
// he walks, and after each walk he may use a thing near him or do something of his own. All of that
// happens where the player sees it.
class WorldHerosController {
public:
    explicit WorldHerosController(WorldRenderer& map) : map_(map) {}

    // Puts everybody where the story has him today, and shows the heroine.
    void initMainHero();

    // He comes to the farm when he is first asked for. Null for somebody unknown.
    Hero3D* getHero(std::string_view id);
    Hero3D* showHero(std::string_view id); // the same, and he isn't hidden any more
    Hero3D* getVisibleHero(std::string_view id) const;
    std::vector<Hero3D*> getVisibleHeroes() const;
    void hideHero(std::string_view id);
    // He walks off that way, and is gone once he isn't seen any more, unless somebody asks for him again.
    void sendAway(std::string_view id, GraphVertex& towards);
    // The same for somebody who lives by his own rules, as the delivery car does.
    Hero3D* getCustomControlledHero(std::string_view id);

    // While a scene is played.
    void hideAllHeroes();
    void showAllHeroes();
    void pauseHeroesAnimations();
    void resumeHeroesAnimations() { animationsAllowed_ = true; }
    // Nobody on any farm does anything by himself for as long as somebody claims it.
    [[nodiscard]] static Claim turnOff();
    static bool isTurnedOff();

    void onObjectClick(SerObject& object, ClickActionCategory category);
    void refreshHeroAction(Hero3D& hero);

    Task<> live(); // for as long as the map's routine runs
    // Everybody leaves at once.
    void destroy();

private:
    struct HeroInfo {
        Ref<Hero3D> hero;
        std::int64_t lastActionTime;
        std::int64_t lastWalkTime;
        bool isLeaving = false;
    };

    Hero3D* createHero(std::string_view id);
    void planHeroActions();
    void hideWhoHasLeft(bool alsoWhoWalks);
    void giveDirectionsToButterflies();
    void planHeroAction(HeroInfo& info);
    bool planHeroActivity(HeroInfo& info);
    void planHeroWalk(HeroInfo& info);
    std::vector<GraphVertex*> visibleTrack(const Hero3D& hero) const;
    std::map<ClickActionCategory, std::vector<SerObject*>> usableObjects(const Hero3D& hero) const;
    bool isTaken(const GraphVertex& place, const Hero3D& walker) const;
    static bool canUseObjectForActions(const SerObject* object);
    bool isVisible(Vec3 screenPosition) const;

    WorldRenderer& map_; // has this as a part
    OrderedMap<std::string, HeroInfo> heroes_;
    OrderedMap<std::string, Ref<Hero3D>> customHeroes_;
    WorldButterflies butterflies_;
    bool animationsAllowed_ = true;
};

} // namespace game
