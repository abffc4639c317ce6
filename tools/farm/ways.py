"""Where people walk on the farm: through nothing that stands there that day, through no water, and
to every building."""
import heapq
import math

from check_map import name_of
from space import along, ground_of, nearest_on
from game import CHOICES, DONE, Step
from tracks import VAN

# Round waters, and how much of each is wet.
PONDS = {"mere": 0.93, "mere_knee": 0.7, "mere_waist": 0.7, "mere_deep": 0.7, "frog_sea": 0.92}
HOUSE = 1.8, 1.8, 1.2  # at least as wide, high and deep


def standing(group, states, day, state="default"):
    """What is seen on a day on which the groups have these states."""
    state = states.get(group["sgi"], "default") if "sgi" in group else state
    is_there = "vis" not in group or state in dict(group["vis"])
    if "b" in group or day >= group.get("hod", math.inf) or not is_there:
        return
    for child in group["g"]:
        yield from standing(child, states, day, state)
    for thing in group["o"]:
        looks = {entry["si"]: entry.get("st") for entry in thing.get("_s", [])}
        look = looks.get(state, thing["sn"])
        if look != "nothing":
            yield thing, look


def days_of_things(world, book):
    """Each look of each thing, with the days on which it is seen; the last one comes after the
    story."""
    states, seen = {}, {}
    for day in range(1, len(book["d"]) + 2):
        for thing, look in standing(world["root"], states, day):
            seen.setdefault((id(thing), look), (thing, look, []))[2].append(day)
        for task in book["d"][day - 1]["t"] if day <= len(book["d"]) else ():
            results = {entry["se"]: entry["st"] for entry in task["si"]}
            states[task["gi"]] = results.get(DONE) or results.get(CHOICES[0])
    return list(seen.values())


def place_of(record):
    """Of a vertex or a thing."""
    return ground_of(record["p"] if "p" in record else record["pos"])


def blocked_by(thing, look, soft):
    """Whether one can't walk at a place, because of what stands there or of a pond."""
    (thing_x, thing_z), (width, height, depth) = place_of(thing), thing["size"].values()
    if look in PONDS:
        radius = PONDS[look] / 2
        return lambda x, z: math.hypot((x - thing_x) / width, (z - thing_z) / depth) < radius
    if height > 0.3 and look not in soft:
        half = width / 2 - 0.08, depth / 2 - 0.08
        return lambda x, z: abs(x - thing_x) < half[0] and abs(z - thing_z) < half[1]
    return None


class Tracks:
    """Of everybody but the van, and of no animal that stays in its pen."""

    def __init__(self, world):
        self.vertices = {vertex["i"]: vertex for vertex in world["graph"]["a"]}
        self.named = dict(world["graph"]["ti"])
        pens = self.pens()
        self.edges = [
            (vertex, self.vertices[number])
            for vertex in self.vertices.values()
            for number, _ in vertex["c"]
            if vertex["i"] < number and vertex.get("h") != VAN and vertex["i"] not in pens
        ]

    def pens(self):
        found = set()
        waiting = [number for name, number in self.named.items() if name.startswith("pen-")]
        while waiting:
            if (here := waiting.pop()) not in found:
                found.add(here)
                waiting += [number for number, _ in self.vertices[here]["c"]]
        return found

    def heroines(self, day):
        return [(a, b) for a, b in self.edges if a.get("h") == 1 and opens(a, b) <= day]

    def ways_from(self, start, day):
        """How far it is for her to each vertex."""
        far, waiting = {}, [(0, start)]
        while waiting:
            way, here = heapq.heappop(waiting)
            if here not in far and self.vertices[here].get("md", 0) <= day:
                far[here] = way
                for number, length in self.vertices[here]["c"]:
                    heapq.heappush(waiting, (way + length, number))
        return far


def opens(a, b):
    return max(a.get("md", 0), b.get("md", 0))


def through_things(tracks, things, soft):
    for thing, look, days in things:
        blocked = blocked_by(thing, look, soft)
        size = thing["size"]["x"] + thing["size"]["z"]
        for a, b in tracks.edges if blocked else ():
            start, end, day = place_of(a), place_of(b), max(opens(a, b), days[0])
            length = math.dist(start, end)
            if day > days[-1] or math.dist(start, place_of(thing)) >= length + size:
                continue
            steps = int(10 * length) + 1
            points = (along(start, end, step / steps) for step in range(steps + 1))
            if hit := next((point for point in points if blocked(*point)), None):
                where = f"{name_of(thing)} at {hit[0]:.1f} {hit[1]:.1f} on day {day}"
                yield f'track {a.get("h", 0)} leads through {where}'


def astray(tracks, things):
    """Buildings are reached from the day on which they can be used, other houses when the story is
    over."""
    home = tracks.named["yard-hero"]
    for thing, _, days in things:
        size = thing["size"]
        if "b" not in thing and any(a < least for a, least in zip(size.values(), HOUSE)):
            continue
        day, middle = days[0] if "b" in thing else days[-1], place_of(thing)
        ends = [(nearest_on(place_of(a), place_of(b), middle), a) for a, b in tracks.heroines(day)]
        end, vertex = min(ends, key=lambda candidate: math.dist(candidate[0], middle))
        left = max(abs(end[0] - middle[0]) - size["x"] / 2, abs(end[1] - middle[1]) - size["z"] / 2)
        name = name_of(thing)
        if left > 2:
            yield f"the heroine stops {left:.1f} away from {name} on day {day}"
        way = tracks.ways_from(home, day)[vertex["i"]] + math.dist(place_of(vertex), end)
        direct = math.dist(place_of(tracks.vertices[home]), end)
        if way > 1.6 * direct + 4:
            far = f"{way:.0f} to {name} on day {day}, which is {direct:.0f} away"
            yield f"the heroine walks {far}"


def closed(tracks, book):
    """Whoever is sent there would stay where he is."""
    for day, task in ((day["di"], task) for day in book["d"] for task in day["t"]):
        for step in task["a"]:
            place = step.get("s1")
            if step["t"] == Step.MoveTo and place in tracks.named:
                if tracks.vertices[tracks.named[place]].get("md", 0) > day:
                    sent = f'task {task["ti"]} on day {day} sends {step["s2"]} to {place}'
                    yield f"{sent}, whose track opens later"


def faults(world, book, soft):
    tracks, things = Tracks(world), days_of_things(world, book)
    return [*through_things(tracks, things, soft), *astray(tracks, things), *closed(tracks, book)]
