"""Whether the story can be played on the map: plays every scene in thought."""
from faults import demand
from check_map import states_of
from check_talks import STARTED_BY_NAME
from game import ACTIONS, BUILDING, CHOICES, DONE, Step
from tracks import NUMBERS

FAMILY = {"Hero", "Grandpa", "Ommeline"}
OWN_TRACKS = {"Hero": "hero", "Ommeline": "ommeline", "Grandpa": "grandpa"}  # others are guests

KNOWN_TO_CODE = {3, 7, 9, 19, 22, 38, 98, 114, 324}
FIRST_TASKS = [1, 3, 9, 4, 5, 2, 7, 6, 8]  # as a new player's report counts them
ORDERS_TASK, ORDERS_LEVEL = 19, 19
IN_THIS_ORDER = (9, 98), (98, 114), (114, 324), (14, 19)
ANNOUNCED_BY_MESSAGES = 14, 19, 31, 37  # when their time is up
BICYCLE_TASK, BICYCLE = 22, "loc2-fair-bicycle"
STARTED_SCENES = {
    "special-endday-start",
    "special-endday-end",
    "special-bonuscollection",
    "special-welcome-growupevent",
    "special-visitfriends-tutorial",
}
LONGEST_TIMER = 2147483  # seconds
WITH_A_THING = {Step.HeroAction, Step.ChangeStateWithTimer, Step.CameraFocusOn, Step.RotateTo}
# Steps that need a group which changes.
CHANGING = {
    Step.ChangeState,
    Step.ChangeStateChoose,
    Step.ChangeStateWithTimer,
    Step.ChangeStateTemporary,
    Step.MarkTaskDone,
}


class Farm:
    """What scenes can use."""

    def __init__(self, world, named, vertices, dialogs):
        self.groups, self.things = world.groups, world.things
        self.places, self.vertices = named, vertices
        self.dialogs, self.used_dialogs = dialogs, set(STARTED_BY_NAME)

    def has_state(self, state, group):
        return group in self.groups and state in states_of(self.groups[group])


class Scene:
    """Who stands where while it is played."""

    def __init__(self, name, farm):
        self.name, self.farm = name, farm
        self.people, self.places = set(), {}

    def demand(self, truth, *what):
        return demand(truth, self.name, *what)

    def play(self, steps, residents):
        for step in steps:
            self.play_step(step)
        left = self.people - residents
        self.demand(not left, "leaves behind", left)

    def play_step(self, step):
        kind, who, what = step["t"], step.get("s2"), step.get("s1")
        if kind == Step.MoveTo:
            self.move(who, what)
        if kind in (Step.SmallDialog, Step.HeroAction, Step.RotateTo):
            self.demand(who in self.people, who, "acts before being placed")
        if kind == Step.HeroAction:
            self.act(who, step["s3"], what)
        if kind in WITH_A_THING and what:
            self.demand(what in self.farm.things, "unknown thing", what)
        if kind in (Step.SmallDialog, Step.BigDialog):
            self.talk(what)
        if kind == Step.HideHero:
            self.people.discard(who)
            self.leave_place(who)

    def leave_place(self, who):
        self.places = {place: other for place, other in self.places.items() if other != who}

    def move(self, who, place):
        if self.demand(place in self.farm.places, "unknown place", place):
            track = self.farm.vertices[self.farm.places[place]].get("h", 0)
            is_own = track == NUMBERS[OWN_TRACKS[who]] if who in OWN_TRACKS else True
            self.demand(is_own or place.startswith("pen-"), who, "on foreign track", place)
        other = self.places.get(place, who)
        self.demand(other == who, who, "stands on", other)
        self.leave_place(who)
        self.places[place] = who
        self.people.add(who)

    def act(self, who, action, thing):
        needs_thing = ACTIONS.get(who, {}).get(action)
        can = needs_thing is False or needs_thing and thing
        self.demand(can, who, "cannot", repr(action))
        if needs_thing:
            self.demand(who in self.places.values(), who, "has to walk, but stands nowhere")

    def talk(self, name):
        if not self.demand(name in self.farm.dialogs, "unknown dialog", name):
            return
        self.farm.used_dialogs.add(name)
        for phrase in self.farm.dialogs[name]["p"]:
            for step in phrase.get("a", []):
                if step["t"] != Step.DialogAutoAnimations:
                    who, action = step["s2"], step["s3"]
                    can = who in self.people and action in ACTIONS.get(who, ())
                    demand(can, name, who, "cannot", action)


def kinds_of(task):
    return [step["t"] for step in task["a"]]


def tried_states(task):
    """States that a scene shows for a while, with their groups."""
    return [
        (s["s1"], s.get("s2", task["gi"])) for s in task["a"] if s["t"] == Step.ChangeStateTemporary
    ]


def states_by_result(task):
    return {entry["se"]: entry["st"] for entry in task["si"]}


def residents_of(day):
    """Those who stay from the morning on."""
    return {spawn["h"] for spawn in day["sp"] if not spawn.get("tp") and not spawn["t"]}


class Story:
    """Plays its tasks in their order, and remembers what they have changed."""

    def __init__(self, book, farm):
        self.days, self.farm = book["d"], farm
        self.order, self.residents, self.states = [], set(), {}
        first = residents_of(self.days[0])
        demand(FAMILY <= first, "somebody of the family has no place on day 1")
        numbers = [day["di"] for day in self.days]
        demand(numbers == list(range(1, len(numbers) + 1)), "days have gaps")
        for day in self.days:
            self.play_day(day)

    def numbers(self):
        return [task["ti"] for task in self.order]

    def play_day(self, day):
        today = {task["ti"] for task in day["t"]}
        for spawn in day["sp"]:
            demand(spawn["i"] in self.farm.places, "day", day["di"], "unknown place", spawn["i"])
            is_known = spawn["t"] == 0 or spawn["t"] in today
            demand(is_known, "day", day["di"], "place after a foreign task", spawn["t"])
        self.residents |= residents_of(day)
        for task in day["t"]:
            self.play_task(task, day)
        self.residents |= {spawn["h"] for spawn in day["sp"] if not spawn.get("tp")}

    def play_task(self, task, day):
        number, group, name = task["ti"], task["gi"], f'task {task["ti"]}'
        done = set(self.numbers())
        demand(number not in done, "two tasks", number)
        self.order.append(task)
        demand(1 <= task["s"] <= 3, name, "costs", task["s"])
        demand(set(task.get("d", [])) <= done - {number}, name, "waits for a later task")
        if not demand(group in self.farm.groups, name, "unknown group", group):
            return
        check_results(task, name, self.farm)
        timer = check_timer(task, name)
        if Step.ChangeStateChoose in kinds_of(task):
            check_choice(task, name, self.farm.groups[group])
        people = self.residents | {
            spawn["h"]
            for spawn in day["sp"]
            if spawn["t"] in done | {number} or spawn.get("tp") and spawn["ut"] not in done
        }
        for steps in (task["a"][: timer + 1], task["a"][timer + 1 :]):
            Scene(name, self.farm).play(steps, people)
        parts = self.farm.groups[group]["g"]
        hidden = {state for part in parts for state, _ in part.get("vis", [])}
        is_kept = self.states.get(group) not in hidden
        demand(is_kept, name, "takes away what a conditional group showed")
        self.states[group] = states_by_result(task).get(DONE)


def records(step):
    """Whether the task is done with it."""
    return (
        step["t"] in (Step.ChangeStateChoose, Step.MarkTaskDone)
        or step["t"] == Step.ChangeState
        and step["i1"] >= DONE
    )


def check_results(task, name, farm):
    states, steps = states_by_result(task), task["a"]
    for state, group in [(state, task["gi"]) for state in states.values()] + tried_states(task):
        demand(farm.has_state(state, group), name, "state", state, "missing in", group)
    demand(any(map(records, steps)), name, "is never done")
    for place, step in enumerate(steps):
        if step["t"] == Step.ChangeState:
            result = step["i1"]
            is_safe = not BUILDING < result < DONE
            demand(is_safe, name, "could get stuck at a state between")
            demand(result in states, name, "no state for", result)
        if step["t"] == Step.GivePrize:
            demand(any(map(records, steps[:place])), name, "pays before it is done")


def check_timer(task, name):
    """Where the scene waits for it; -1 without one."""
    kinds = kinds_of(task)
    demand(kinds.count(Step.ChangeStateWithTimer) <= 1, name, "has two timers")
    if Step.ChangeStateWithTimer not in kinds:
        return -1
    timer = kinds.index(Step.ChangeStateWithTimer)
    can_end = states_by_result(task).get(BUILDING) and any(map(records, task["a"][timer:]))
    demand(can_end, name, "cannot end after its timer")
    demand(task.get("thi"), name, "has no face for its timer")
    seconds = task["a"][timer]["i3"]
    demand(0 < seconds <= LONGEST_TIMER, name, "timer", seconds)
    return timer


def check_choice(task, name, group):
    states = states_by_result(task)
    choice = next(step for step in task["a"] if step["t"] == Step.ChangeStateChoose)
    is_complete = (choice["i1"], choice["i2"], choice["i3"]) == CHOICES and set(CHOICES) <= set(
        states
    )
    demand(is_complete, name, "choice without three states")
    paid = [entry["se"] for entry in task.get("pdp", [])]
    is_right = paid == task.get("pdo") and all(r > CHOICES[-1] and r in states for r in paid)
    demand(is_right, name, "paid choices")
    icons = {state for state, _ in group.get("si", [])}
    demand(set(states.values()) == icons, name, "choices without icons")


def check_story(book, farm):
    """Answers all tasks in their order."""
    story = Story(book, farm)
    scenes = {scene["ti"]: scene for chapter in book["cd"] for scene in chapter["t"]}
    demand(STARTED_SCENES <= set(scenes), "a scene is missing")
    for name, scene in scenes.items():
        is_possible = not CHANGING & set(kinds_of(scene))
        demand(is_possible, name, "changes a group, but has none")
        Scene(name, farm).play(scene["a"], FAMILY | {"Dog"})
    check_code_rules(story.order)
    check_choices_come_regularly(story.order)
    used = {kind for task in [*story.order, *scenes.values()] for kind in kinds_of(task)}
    unused = set(Step) - {Step.DialogAutoAnimations} - used
    demand(not unused, "step types never used:", unused)
    for name, group in farm.groups.items():
        check_group_is_used(name, group, story.order)
    return story.order


def check_code_rules(order):
    """The game's code knows some tasks by their numbers."""
    tasks, numbers = {task["ti"]: task for task in order}, [task["ti"] for task in order]
    if not demand(KNOWN_TO_CODE <= set(tasks), "a task that code knows is missing"):
        return
    first = " ".join(map(str, FIRST_TASKS))
    is_counted = numbers[: len(FIRST_TASKS)] == FIRST_TASKS
    demand(is_counted, "the first nine tasks are counted in this order:", first)
    costs = sum(task["s"] for task in order[:ORDERS_LEVEL])
    is_reached = numbers.index(ORDERS_TASK) == ORDERS_LEVEL - 1 and costs == ORDERS_LEVEL
    demand(is_reached, "orders open after level", ORDERS_LEVEL)
    for earlier, later in IN_THIS_ORDER:
        is_right = numbers.index(earlier) < numbers.index(later)
        demand(is_right, later, "comes before", earlier)
    for number in ANNOUNCED_BY_MESSAGES:
        has_timer = Step.ChangeStateWithTimer in kinds_of(tasks[number])
        what = "a message announces that task", number, "is built, but it has no timer"
        demand(has_timer, *what)
    bicycle = tasks[BICYCLE_TASK]
    is_right = set(states_by_result(bicycle)) == {*CHOICES, 14} and bicycle["gi"] == BICYCLE
    demand(is_right, "the bicycle has wrong colours")


def check_choices_come_regularly(order):
    places = [
        place for place, task in enumerate(order, 1) if Step.ChangeStateChoose in kinds_of(task)
    ]
    are_regular = all(3 <= b - a <= 5 for a, b in zip(places, places[1:]))
    demand(are_regular, "choices at", places)


def check_group_is_used(name, group, order):
    own = [task for task in order if task["gi"] == name]
    demand(own, "no task changes", name)
    reached = {state for task in own for state in states_by_result(task).values()}
    reached |= {state for task in order for state, other in tried_states(task) if other == name}
    unreached = states_of(group) - {"default"} - reached
    demand(not unreached, name, "has states that no task reaches:", unreached)


def check_stars(book, levels):
    """`levels` is how many there are; 0 stands for as many as the story needs."""
    spent, needed = 0, {}
    for day in book["d"]:
        spent += sum(task["s"] for task in day["t"])
        needed[day["di"]] = spent
    demand(
        spent <= (levels or spent),
        "all tasks cost",
        spent,
        "stars, but there are",
        levels,
        "levels",
    )
    print(
        "levels needed until the end of each day:",
        " ".join(f"{day}:{stars}" for day, stars in needed.items()),
    )
