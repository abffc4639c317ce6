/*
 * Keeps the characters of one drawn farm: makes each from its kind on first request and gives idle
 * ones walks and activities in turn. live() drives this, alternating a butterfly round with a
 * people round that first removes those who have left. Two timestamps in each HeroInfo decide
 * whether a walk or an activity is due. Callbacks at the end of either renew them, finding the
 * entry by id because it may be gone by then. Walk targets and usable things both come from
 * visibleTrack. Custom heroes have a map of their own, which the planning doesn't touch.
 */
#include "game/farm/people/world_heros_controller.h"

#include "engine/animation/animator.h"
#include "engine/frame/clock.h"
#include "engine/objects/object.h"
#include "engine/scenes/template.h"
#include "engine/values/log.h"
#include "engine/values/process_value.h"
#include "engine/values/random.h"
#include "framework/values/random.h"
#include "game/farm/map/iso_input.h"
#include "game/farm/map/world_renderer.h"
#include "game/farm/people/animation_start_sound.h"
#include "game/farm/people/heroine.h"
#include "game/farm/walking/graph_accessibility.h"

#include <fmt/format.h>

#include <algorithm>
#include <exception>
#include <set>
#include <utility>

namespace game {

namespace {

// Whoever sets the device's clock back must not make them stand still.
std::int64_t gameMilliseconds() { return static_cast<std::int64_t>(gameClock().gameTime() * 1000); }

constexpr std::string_view MainHero = "Hero";
// Shared by the controllers of all maps, so one claim stops the planning everywhere. Planning
// resumes when no claim exists any more.
ProcessValue<Claims> rest;

// Takes its own Ref, since hideHero erases the entry while the fading still runs. The hero can be
// destroyed during the wait, for instance together with the map, so the Ref is tested again before
// it is used.
Task<> fadeAway(Ref<Hero3D> hero) {
    Task<bool> fading = hero->fadeTo(0);
    co_await fading;
    if (hero) {
        hero->object().destroy();
    }
}

} // namespace

Claim WorldHerosController::turnOff() { return rest->add(); }

bool WorldHerosController::isTurnedOff() { return rest->exist(); }

void WorldHerosController::initMainHero() {
    for (const auto& [id, trackId] : map_.world()->heroSpawningPoints) {
        if (!map_.worldState().isHeroAllowed(id)) {
            continue;
        }
        // A spawning point without a vertex is skipped with a warning, before getHero would create
        // somebody who has nowhere to stand.
        GraphVertex* vertex = map_.world()->graph->getVertexByTrackId(trackId);
        if (!vertex) {
            logWarning(fmt::format("GraphId is missing can't create hero={}", trackId));
            continue;
        }
        if (Hero3D* hero = getHero(id)) {
            hero->walkContorller().walkToGraphVertexImmediate(*vertex,
                                                              WalkTargetAction::RotateToCamera);
            if (id == MainHero) {
                map_.input->setCameraPosition(vertex->screenPosition().xy(), false);
            }
        }
    }
}

Hero3D* WorldHerosController::getHero(std::string_view id) {
    if (auto known = heroes_.find(id); known != heroes_.end() && known->second.hero) {
        // Asking for somebody who is on his way out calls him back: the mark is cleared so that
        // the next round doesn't remove him, and the walk to the exit is broken off.
        if (std::exchange(known->second.isLeaving, false)) {
            known->second.hero->walkContorller().cancelCurrentWalking();
        }
        return known->second.hero.get();
    }
    Hero3D* hero = createHero(id);
    if (hero) {
        std::int64_t now = gameMilliseconds();
        // The first number is the action time, the second the walk time. Action being 1 ms later
        // counts as "hasn't walked since", so a newcomer begins with a walk. Both lie a second
        // ahead, so with the walk pause of 2000 ms he sets off more than 3 seconds after he was
        // made.
        heroes_.set(id, {hero, now + 1001, now + 1000});
    }
    return hero;
}

Hero3D* WorldHerosController::showHero(std::string_view id) {
    Hero3D* hero = getHero(id);
    if (hero) {
        hero->cancelTemporaryHidden();
    } else {
        logWarning(fmt::format("Hero not found {}", id));
    }
    return hero;
}

// These heroes are kept out of heroes_, so planning, hiding and the lists of visible heroes pass
// them by. Only destroy() reaches them as a group.
Hero3D* WorldHerosController::getCustomControlledHero(std::string_view id) {
    if (auto known = customHeroes_.find(id); known != customHeroes_.end() && known->second) {
        return known->second.get();
    }
    Hero3D* hero = createHero(id);
    if (hero) {
        customHeroes_.set(id, hero);
    }
    return hero;
}

// An unknown id is turned down before any object is made, so nothing is left over in the scene.
// The transform comes before the walk controller, which keeps a pointer to it and shares its
// animator; the hero is initialised once both are filled in.
Hero3D* WorldHerosController::createHero(std::string_view id) {
    const HeroKind* kind = findHeroKind(id);
    if (!kind) {
        return nullptr;
    }
    Object& object = Object::create(std::string(id), &map_.object());
    Object& puppet = Template::named(fmt::format("Puppet_{}", kind->puppet)).create(&object);
    auto& place = object.add<IsoTransform3D>();
    place.setSize({0.4f, 1.7f, 0.4f});
    place.animator = puppet.find<Animator>();
    AnimationStartSound::addTo(*place.animator, kind->wearsShoes);
    auto& walk = object.add<WalkController>();
    walk.isoTr = &place;
    walk.animator = place.animator;
    walk.heroTrack = kind->track;
    walk.walkingSpeed = kind->walkingSpeed;
    walk.graph = map_.world()->graph;
    walk.input = map_.input;
    auto& hero = object.add<Hero3D>();
    hero.init(*kind, *this);
    if (id == MainHero) {
        object.add<Heroine>().init(hero, map_);
    }
    return &hero;
}

// Unlike getHero this creates nobody and doesn't call back somebody who is leaving.
Hero3D* WorldHerosController::getVisibleHero(std::string_view id) const {
    auto known = heroes_.find(id);
    bool isVisible =
        known != heroes_.end() && known->second.hero && !known->second.hero->isTemporaryHidden();
    return isVisible ? known->second.hero.get() : nullptr;
}

std::vector<Hero3D*> WorldHerosController::getVisibleHeroes() const {
    std::vector<Hero3D*> visible;
    for (const auto& [id, info] : heroes_) {
        if (info.hero && !info.hero->isTemporaryHidden()) {
            visible.push_back(info.hero.get());
        }
    }
    return visible;
}

void WorldHerosController::hideHero(std::string_view id) {
    if (auto known = heroes_.find(id); known != heroes_.end()) {
        if (known->second.hero) {
            known->second.hero->cancelActiveAction();
            if (known->second.hero->isRunning()) {
                fadeAway(known->second.hero);
            } else {
                known->second.hero->object().destroy();
            }
        }
        // The entry goes at once, even while the figure still fades. A request for the same id in
        // that time makes a new hero and leaves the fading one alone.
        heroes_.erase(id);
    }
}

void WorldHerosController::destroy() {
    auto leave = [](const Ref<Hero3D>& hero) {
        if (hero) {
            hero->cancelActiveAction(); // whoever waits for him hears it while this is still here
            hero->object().destroy();
        }
    };
    for (auto& [id, info] : heroes_) {
        leave(info.hero);
    }
    for (auto& [id, hero] : customHeroes_) {
        leave(hero);
    }
    butterflies_.destroy();
}

// Somebody who isn't on the farm is ignored, not created. The mark alone removes nobody:
// hideWhoHasLeft looks for it together with the end of the walk.
void WorldHerosController::sendAway(std::string_view id, GraphVertex& towards) {
    auto known = heroes_.find(id);
    if (known != heroes_.end() && known->second.hero) {
        known->second.isLeaving = true;
        known->second.hero->cancelActiveAction();
        WalkController& legs = known->second.hero->walkContorller();
        // The callback does nothing but own what hurry() returned, which therefore lasts until the
        // walk lets go of its callback.
        legs.walkToGraphVertex(towards, WalkTargetAction::Auto, [haste = legs.hurry()](bool) {});
    }
}

// With false, those still walking are spared until a later round; with true, they go in the middle
// of their way.
void WorldHerosController::hideWhoHasLeft(bool alsoWhoWalks) {
    // The ids are copied first because hideHero erases from the very map that is being walked
    // through here.
    std::vector<std::string> gone;
    for (const auto& [id, info] : heroes_) {
        if (info.isLeaving && info.hero &&
            (alsoWhoWalks || !info.hero->walkContorller().isWalking())) {
            gone.push_back(id);
        }
    }
    for (const std::string& id : gone) {
        hideHero(id);
    }
}

void WorldHerosController::hideAllHeroes() {
    // Those on their way out are removed for good. Hidden only temporarily, they would come back
    // into view with showAllHeroes.
    hideWhoHasLeft(true);
    for (auto& [id, info] : heroes_) {
        info.hero->hideTemporary();
    }
}

void WorldHerosController::showAllHeroes() {
    for (auto& [id, info] : heroes_) {
        info.hero->cancelTemporaryHidden();
    }
}

// Only the main hero is interrupted. The others finish what they are doing, and planHeroActions
// gives them nothing new until resumeHeroesAnimations.
void WorldHerosController::pauseHeroesAnimations() {
    animationsAllowed_ = false;
    if (auto known = heroes_.find(MainHero); known != heroes_.end()) {
        known->second.hero->cancelActiveAction();
    }
}

void WorldHerosController::onObjectClick(SerObject& object, ClickActionCategory category) {
    for (auto& [id, info] : heroes_) {
        info.hero->onWorldObjectClick(object, category, [](Hero3D::Result) {});
    }
}

// Plans at once instead of waiting for the next round of live(). A custom hero isn't found here
// and keeps his own rules.
void WorldHerosController::refreshHeroAction(Hero3D& hero) {
    if (auto known = heroes_.find(hero.kind().id); known != heroes_.end()) {
        planHeroAction(known->second);
    }
}

// Butterflies and people take turns. What goes wrong with one of them must not stop the others for ever.
Task<> WorldHerosController::live() {
    auto guarded = [this](void (WorldHerosController::*what)()) {
        try {
            (this->*what)();
        } catch (const std::exception& failure) {
            logError(failure.what());
        }
    };
    for (;;) {
        co_await seconds(0.3);
        guarded(&WorldHerosController::giveDirectionsToButterflies);
        co_await seconds(0.3);
        guarded(&WorldHerosController::planHeroActions);
    }
}

void WorldHerosController::giveDirectionsToButterflies() {
    using enum ClickActionCategory;
    // The list is built anew each round, so places that scrolled out of view are no longer
    // offered.
    std::vector<const SerObject*> spots;
    for (const SerObject* object : map_.drawnClickActionObjects()) {
        ClickActionCategory category = object->clickAction->customAnimationAction;
        if ((category == Bush || category == Flowers) && canUseObjectForActions(object) &&
            isVisible(object->screenPosition())) {
            spots.push_back(object);
        }
    }
    butterflies_.giveDirectionsToButterflies(map_.object(), std::move(spots));
}

void WorldHerosController::planHeroActions() {
    // Must come before the loop, since it erases entries from the map.
    hideWhoHasLeft(false);
    for (auto& [id, info] : heroes_) {
        if (animationsAllowed_ && info.hero && !info.isLeaving) {
            planHeroAction(info);
        }
    }
}

// Activities need a walk since the last one; walks need only their pause. Say an activity ended at
// 10000 and the next walk at 15000. At 15200 an activity is tried, as 10000 < 15000 and 5200 >
// 1500. If there is none, 200 ms since the walk is too short for another, so he waits until after
// 17000.
void WorldHerosController::planHeroAction(HeroInfo& info) {
    constexpr std::int64_t activityPause = 1500;
    constexpr std::int64_t walkPause = 2000;
    Hero3D& hero = *info.hero;
    if (hero.walkContorller().isWalking() || isTurnedOff() || hero.isTemporaryHidden()) {
        return;
    }
    std::int64_t now = gameMilliseconds();
    if (hero.isBusy()) {
        // Somebody whose action consists of walking gets his next goal as soon as he stands still,
        // without the pause.
        if (hero.walksOnAndOn()) {
            planHeroWalk(info);
        }
        return;
    }
    bool hasWalked = info.lastActionTime < info.lastWalkTime;
    if (hasWalked && now - info.lastActionTime > activityPause && planHeroActivity(info)) {
        return;
    }
    if (now - info.lastWalkTime > walkPause) {
        planHeroWalk(info);
    }
}

// Answers false, with the timestamps untouched, when there is nothing to do, so that the caller
// can consider a walk instead.
bool WorldHerosController::planHeroActivity(HeroInfo& info) {
    Hero3D& hero = *info.hero;
    std::vector<std::pair<ClickActionCategory, std::vector<SerObject*>>> usable;
    for (auto& [category, objects] : usableObjects(hero)) {
        if (hero.canReactToAction(category)) {
            usable.emplace_back(category, objects);
        }
    }
    std::vector<std::string_view> own = hero.getSelfPerformingActions();
    if (usable.empty() && own.empty()) {
        return false;
    }
    // Set at the start and again by the callback at the end, so the pause counts from when he
    // finished. Being later than the walk time, it also makes a walk due next.
    info.lastActionTime = gameMilliseconds();
    // Holds the id and not the info: the hero may be hidden before he is done, which would leave a
    // reference to the erased entry.
    auto done = [this, id = std::string(hero.kind().id)](Hero3D::Result) {
        if (auto known = heroes_.find(id); known != heroes_.end()) {
            known->second.lastActionTime = gameMilliseconds();
        }
    };
    // Each category counts once, however many objects it has. With 2 usable categories and 3 own
    // actions the draw is 0 to 4: 0 and 1 pick a category, then a random object in it, and 4 picks
    // own[2].
    int choice = globalRandom().below(static_cast<int>(usable.size() + own.size()));
    if (choice < static_cast<int>(usable.size())) {
        const auto& [category, objects] = usable[static_cast<std::size_t>(choice)];
        hero.onWorldObjectClick(*URandom::getArrayRandomElement(objects), category, done);
    } else {
        hero.runHeroActionByName(own[static_cast<std::size_t>(choice) - usable.size()], nullptr,
                                 done);
    }
    return true;
}

void WorldHerosController::planHeroWalk(HeroInfo& info) {
    Hero3D& hero = *info.hero;
    std::vector<GraphVertex*> track = visibleTrack(hero);
    std::erase_if(track, [&](const GraphVertex* place) { return isTaken(*place, hero); });
    // The walk time stays as it was, so he tries again in the next round, when a place may be
    // free.
    if (track.empty()) {
        return;
    }
    // The start is recorded here and the end in the callback, whatever result the walk reports.
    // The pause before the next walk thus counts from the end.
    info.lastWalkTime = gameMilliseconds();
    hero.walkContorller().walkToGraphVertex(
        *URandom::getArrayRandomElement(track), WalkTargetAction::RotateToCamera,
        [this, id = std::string(hero.kind().id)](bool) {
            if (auto known = heroes_.find(id); known != heroes_.end()) {
                known->second.lastWalkTime = gameMilliseconds();
            }
        });
}

// Nobody walks to where another one stands or goes.
bool WorldHerosController::isTaken(const GraphVertex& place, const Hero3D& walker) const {
    constexpr float elbowRoom = 0.7f;
    return std::ranges::any_of(getVisibleHeroes(), [&](const Hero3D* other) {
        // The walker himself doesn't count, or the places around his own last goal would be closed
        // to him.
        return other != &walker &&
               distance(other->walkContorller().destination(), place.position) < elbowRoom;
    });
}

// Null is allowed, so a looked-up object can be passed in without a test of its own.
bool WorldHerosController::canUseObjectForActions(const SerObject* object) {
    return object && !object->isBlack && object->clickAction && object->objectTransform &&
           object->objectTransform->object().isActiveInTree();
}

bool WorldHerosController::isVisible(Vec3 screenPosition) const {
    Box seen = map_.input->getCameraSize();
    // The view is shrunk to nine tenths about its centre, so what lies right at the edge of the
    // screen counts as unseen.
    return Box::around(seen.centre(), seen.size() * 0.9f).contains(screenPosition.xy());
}

// The nearest part of his tracks that the player sees.
std::vector<GraphVertex*> WorldHerosController::visibleTrack(const Hero3D& hero) const {
    using enum Graph::TraverseMode;
    const WalkController& walk = hero.walkContorller();
    std::optional<GraphPoint> start = walk.getMyGraphPoint();
    if (!start) {
        return {};
    }
    const Graph& graph = *walk.graph;
    // The first pass starts from both ends of the edge he stands on and searches through unseen
    // vertices until it meets seen ones, without going past them. If he is in view himself, it
    // ends right where he is.
    auto entries = graph.traverseGraph(
        {start->a, start->b}, walk.heroTrack, [this](const GraphVertex& vertex) {
            return isVisible(vertex.screenPosition()) ? PutToResult : InvestigateNeighboors;
        });
    // The second pass spreads from those entries over connected seen vertices and stops at unseen
    // ones. A seen stretch behind a hidden gap is left out unless the first pass reached it too.
    return graph.traverseGraph(entries, walk.heroTrack, [this](const GraphVertex& vertex) {
        return isVisible(vertex.screenPosition()) ? PutToResultAndInvestigateNeighboors : None;
    });
}

std::map<ClickActionCategory, std::vector<SerObject*>>
WorldHerosController::usableObjects(const Hero3D& hero) const {
    // Neighbouring edges can list the same object. The set keeps it once, so it isn't more likely
    // to be drawn than the others.
    std::set<int> ids;
    for (const GraphPoint& track :
         Graph::convertGraphVerticesIntoConnectedPoints(visibleTrack(hero))) {
        if (const std::vector<int>* near =
                map_.world()->graphAccessibility->getPointsBetweenVertecies(track.a->ID,
                                                                            track.b->ID)) {
            ids.insert(near->begin(), near->end());
        }
    }
    std::map<ClickActionCategory, std::vector<SerObject*>> usable;
    for (int id : ids) {
        SerObject* object = map_.getDrawnClickActionObject(id);
        if (canUseObjectForActions(object)) {
            // A category comes into being only with its first object, so no list here is empty.
            // planHeroActivity relies on that when it draws an element.
            usable[object->clickAction->customAnimationAction].push_back(object);
        }
    }
    return usable;
}

} // namespace game
