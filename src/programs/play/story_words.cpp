#include "programs/play/story_words.h"

#include "engine/values/enum_names.h"
#include "framework/json/json_object.h"
#include "game/farm/people/hero_action.h"
#include "game/farm/story/ser_task_action.h"

#include <fmt/format.h>

using namespace game;

void tellStoryWords() {
    JSONObject steps;
    for (TaskActionType kind : engine::enumMembers<TaskActionType>()) {
        steps.set(engine::enumName(kind), static_cast<int>(kind));
    }
    JSONObject people;
    for (const HeroKind* kind : allHeroKinds()) {
        JSONObject actions;
        for (const std::vector<HeroAction>* known : {&kind->actions, &CommonActions}) {
            for (const HeroAction& action : *known) {
                actions.set(action.id, action.needsObject());
            }
        }
        people.set(kind->id, actions);
    }
    JSONObject words;
    words.set("steps", steps);
    words.set("people", people);
    fmt::print("{}\n", words.ToString());
}
