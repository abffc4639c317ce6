"""Where people walk on the farm: through nothing that stands there that day, through no water, and to every building."""
import heapq
import math

PONDS = {
    "mere": 0.93,
    "mere_knee": 0.7,
    "mere_waist": 0.7,
    "mere_deep": 0.7,
    "frog_sea": 0.92,
}  # round; how much of them is water
HOUSE = 1.8, 1.8, 1.2  # at least as wide, high and deep


def standing(group, states, day, own="default"):
    """What is seen on a day on which the groups have these states."""
    own = states.get(group["sgi"], "default") if "sgi" in group else own
    if (
        "b" in group
        or day >= group.get("hod", 99)
        or "vis" in group
        and own not in dict(group["vis"])
    ):
        return
    for child in group["g"]:
        yield from standing(child, states, day, own)
    for thing in group["o"]:
        look = {s["si"]: s.get("st") for s in thing.get("_s", [])}.get(own, thing["sn"])
        if look != "nothing":
            yield thing, look


def days_of_things(world, book):
    """Each look of each thing, with the days on which it is seen; the last one comes after the story."""
    states, seen = {}, {}
    for day in range(1, len(book["d"]) + 2):
        for thing, look in standing(world["root"], states, day):
            seen.setdefault((id(thing), look), (thing, look, []))[2].append(day)
        for task in book["d"][day - 1]["t"] if day <= len(book["d"]) else ():
            done = {p["se"]: p["st"] for p in task["si"]}
            states[task["gi"]] = done.get(10) or done.get(11)
    return list(seen.values())


def name_of(thing):
    return thing.get("i") or thing["sn"]


def ground(point):
    return point["x"], point["z"]


def place(record):
    return ground(record["p"] if "p" in record else record["pos"])  # of a vertex or a thing


def blocked_by(thing, look, soft):
    """Whether one can't walk at a place, because of what stands there or of a pond."""
    (px, pz), (sx, height, sz) = place(thing), thing["size"].values()
    if look in PONDS:
        return lambda x, z: math.hypot((x - px) / sx, (z - pz) / sz) < PONDS[look] / 2
    if height > 0.3 and look not in soft:
        return lambda x, z: abs(x - px) < sx / 2 - 0.08 and abs(z - pz) < sz / 2 - 0.08
    return None


def along(a, b, share):
    return a[0] + (b[0] - a[0]) * share, a[1] + (b[1] - a[1]) * share


def nearest_on(a, b, p):
    length = math.dist(a, b) ** 2
    return along(
        a,
        b,
        max(0, min(1, sum((q - r) * (s - r) for q, r, s in zip(b, a, p)) / length))
        if length
        else 0,
    )


class Tracks:
    """Of everybody but the van, and of no animal that stays in its pen."""

    def __init__(self, world):
        self.v = {v["i"]: v for v in world["graph"]["a"]}
        self.named = dict(world["graph"]["ti"])
        pens, waiting = set(), [v for name, v in self.named.items() if name.startswith("pen-")]
        while waiting:
            if (here := waiting.pop()) not in pens:
                pens.add(here)
                waiting += [n for n, _ in self.v[here]["c"]]
        self.all = [
            (v, self.v[n])
            for v in self.v.values()
            for n, _ in v["c"]
            if v["i"] < n and v.get("h") != 4 and v["i"] not in pens
        ]

    def heroines(self, day):
        return [(a, b) for a, b in self.all if a.get("h") == 1 and opens(a, b) <= day]

    def ways_from(self, start, day):
        """How far it is for her to each vertex."""
        far, waiting = {}, [(0, start)]
        while waiting:
            way, here = heapq.heappop(waiting)
            if here not in far and self.v[here].get("md", 0) <= day:
                far[here] = way
                for n, length in self.v[here]["c"]:
                    heapq.heappush(waiting, (way + length, n))
        return far


def opens(a, b):
    return max(a.get("md", 0), b.get("md", 0))


def through_things(tracks, things, soft):
    for thing, look, days in things:
        blocked = blocked_by(thing, look, soft)
        size = thing["size"]["x"] + thing["size"]["z"]
        for a, b in tracks.all if blocked else ():
            start, end, day = place(a), place(b), max(opens(a, b), days[0])
            length = math.dist(start, end)
            if day <= days[-1] and math.dist(start, place(thing)) < length + size:
                steps = int(10 * length) + 1
                hit = next(
                    (
                        p
                        for p in (along(start, end, i / steps) for i in range(steps + 1))
                        if blocked(*p)
                    ),
                    None,
                )
                if hit:
                    yield f'track {a.get("h", 0)} leads through {name_of(thing)} at {hit[0]:.1f} {hit[1]:.1f} on day {day}'


def astray(tracks, things):
    """Buildings are reached from the day on which they can be used, other houses when the story is over."""
    home = tracks.named["yard-hero"]
    for thing, _, days in things:
        if "b" not in thing and any(
            size < least for size, least in zip(thing["size"].values(), HOUSE)
        ):
            continue
        day, middle, size = days[0] if "b" in thing else days[-1], place(thing), thing["size"]
        ends = [(nearest_on(place(a), place(b), middle), a) for a, b in tracks.heroines(day)]
        end, vertex = min(ends, key=lambda e: math.dist(e[0], middle))
        left = max(abs(end[0] - middle[0]) - size["x"] / 2, abs(end[1] - middle[1]) - size["z"] / 2)
        if left > 2:
            yield f"the heroine stops {left:.1f} away from {name_of(thing)} on day {day}"
        way = tracks.ways_from(home, day)[vertex["i"]] + math.dist(place(vertex), end)
        direct = math.dist(place(tracks.v[home]), end)
        if way > 1.6 * direct + 4:
            yield f"the heroine walks {way:.0f} to {name_of(thing)} on day {day}, which is {direct:.0f} away"


def closed(tracks, book):
    """Whoever is sent there would stay where he is."""
    for day, task in ((day["di"], task) for day in book["d"] for task in day["t"]):
        for who, where in (
            (a["s2"], a["s1"]) for a in task["a"] if a["t"] == 1 and a["s1"] in tracks.named
        ):
            if tracks.v[tracks.named[where]].get("md", 0) > day:
                yield f'task {task["ti"]} on day {day} sends {who} to {where}, whose track opens later'


def faults(world, book, soft):
    tracks, things = Tracks(world), days_of_things(world, book)
    return [*through_things(tracks, things, soft), *astray(tracks, things), *closed(tracks, book)]
