"""The tracks on which people walk, beside each other on the same paths; whoever uses a thing has a
stub of his own towards it."""
import math

from space import along, from_screen, ground_of, nearest_on, vector

NUMBERS = {"guest": 0, "hero": 1, "ommeline": 2, "grandpa": 3}
VAN = 4
# How far each one's track lies from the middle of the path.
LANES = {"guest": (0, -0.2), "hero": (0, 0.2), "ommeline": (0.2, 0), "grandpa": (-0.2, 0)}
# Where people stand in a scene at a place, as seen on the screen: right, up.
SPOTS = {
    "hero": (-0.75, -0.1),
    "grandpa": (0.7, 0),
    "ommeline": (1.5, 0.3),
    "mom": (-1.4, -0.4),
    "guest": (-0.05, 0.6),
    "pet": (0.1, -0.7),
}
# What they use, and what they answer to without a walk.
USED_BY = {
    "hero": {
        *("Bush", "Bench_Right", "Bench_Left", "Flowers", "Fountain", "MainBuilding"),
        *("TreeWithSwing", "FairFruits", "WaterSupply", "Scarecrow", "VidazSwing"),
    },
    "ommeline": {"Bush", "Flowers", "ChairForOmmelineTeaing"},
    "grandpa": {"ChairForGrandpaTeaing"},
    "guest": {"DogHouse"},
}
NOTICED_BY = {"hero": {"Bicycle"}, "guest": {"DogFoodBowl"}}
USES_WITHIN, NOTICES_WITHIN = 1, 3  # of a thing's middle: the game asks no more
REACH = 0.97  # so a stub ends a little nearer
VAN_STOPS = 8, 17  # along the road, from where it waits


def place_of(vertex):
    return ground_of(vertex["p"])


class Graph:
    def __init__(self):
        self.vertices, self.tracks = [], []

    def add(self, x, z, track, day=0):
        number = len(self.vertices) + 1
        self.vertices.append({"i": number, "p": vector(x, 0, z), "md": day, "h": track, "c": []})
        return self.vertices[-1]

    def join(self, a, b):
        if a is not b and all(number != b["i"] for number, _ in a["c"]):
            length = round(math.dist(place_of(a), place_of(b)), 4)
            a["c"].append([b["i"], length])
            b["c"].append([a["i"], length])

    def join_all(self, vertices):
        for a, b in zip(vertices, vertices[1:]):
            self.join(a, b)

    def name(self, name, vertex):
        self.tracks.append([name, vertex["i"]])

    def move(self, vertex, x, z):
        vertex["p"] = vector(vertex["p"]["x"] + x, 0, vertex["p"]["z"] + z)
        for neighbour in [self.vertices[number - 1] for number, _ in vertex["c"]]:
            length = round(math.dist(place_of(vertex), place_of(neighbour)), 4)
            for a, b in ((vertex, neighbour), (neighbour, vertex)):
                next(edge for edge in a["c"] if edge[0] == b["i"])[1] = length

    def of(self, track):
        return [vertex for vertex in self.vertices if vertex["h"] == track]

    def edges(self):
        for vertex in self.vertices:
            for number, _ in vertex["c"]:
                if vertex["i"] < number:
                    yield vertex, self.vertices[number - 1]

    def write(self):
        vertices = [
            {key: value for key, value in vertex.items() if value or key in "ipc"}
            for vertex in self.vertices
        ]
        return {"a": vertices, "ti": self.tracks}


def build_graph(plan):
    graph = Graph()
    for walker in NUMBERS:
        add_walker(graph, plan, walker)
    for name, day, *numbers in plan.pens:
        add_pen(graph, name, int(day), list(map(float, numbers)))
    add_van(graph, plan)
    for walker, x, z, *names in plan.stubs:
        day = int(names.pop()) if names and names[-1].isdigit() else 0
        add_stub(graph, plan, NUMBERS[walker], (float(x), float(z)), names, day)
    for walker, *numbers in plan.detours:
        x, z, *way = map(float, numbers)
        corner = min(graph.of(NUMBERS[walker]), key=lambda v: math.dist(place_of(v), (x, z)))
        graph.move(corner, *way)
    return graph


def add_walker(graph, plan, walker):
    track, (right, left) = NUMBERS[walker], LANES[walker]

    def add(x, z, day):
        return graph.add(x + right, z + left, track, day)

    corners = {name: add(*place) for name, place in plan.places.items()}
    for path in plan.paths:
        for (line, day), start, end in zip(plan.pieces(path, 3), path.names, path.names[1:]):
            between = [add(x, z, day) for x, z in line[1:-1]]
            graph.join_all([corners[start], *between, corners[end]])
    for name, place in plan.places.items():
        if name not in plan.bends:
            add_spots(graph, name, place, corners[name], walker)
    own = graph.of(track)
    for thing in plan.things:
        if thing.category in USED_BY[walker]:
            add_stub_to_thing(graph, own, thing, plan)


def add_spots(graph, name, place, corner, walker):
    for spot in ("guest", "pet", "mom") if walker == "guest" else (walker,):
        right, left = from_screen(*SPOTS[spot])
        end = graph.add(place.x + right, place.z + left, NUMBERS[walker], place.day)
        graph.join(corner, end)
        graph.name(f"{name}-{spot}", end)


def add_pen(graph, name, day, numbers):
    """Track of its own for an animal, joined to no path; a last point equal to the first closes the
    ring."""
    points = list(zip(numbers[::2], numbers[1::2]))
    ring = [graph.add(x, z, 0, day) for x, z in points[:-1]]
    ring.append(ring[0] if points[-1] == points[0] else graph.add(*points[-1], 0, day))
    graph.join_all(ring)
    graph.name(name, ring[0])


def add_van(graph, plan):
    van = next(thing for thing in plan.things if thing.flags.get("b") == "OrdersCar:0")
    stops = [van.x, *(van.x + far for far in VAN_STOPS), plan.road_end - 2]
    stops = [graph.add(x, plan.road_z, VAN) for x in stops]
    graph.join_all(stops)
    graph.name("service-orders-start", stops[0])
    graph.name("service-order-finish", stops[-1])


def add_stub(graph, plan, track, end, names, day):
    """To where somebody stands beside a path."""
    day = max(day, plan.dark_until(*end))  # a story may need it from then on
    known = [vertex for vertex in graph.of(track) if vertex["md"] <= day]
    nearest = min(known, key=lambda vertex: math.dist(place_of(vertex), end))
    stub = graph.add(*end, track, nearest["md"])
    graph.join(nearest, stub)
    for name in names:
        graph.name(name, stub)


def add_stub_to_thing(graph, own, thing, plan):
    """Unless they pass it anyway. `own` are the vertices of the walker's track."""
    numbers, middle = {vertex["i"] for vertex in own}, thing.ground()
    if any(
        distance_to_edge(thing, a, b) < REACH
        for a, b in graph.edges()
        if a["i"] in numbers and b["i"] in numbers
    ):
        return
    # On the ground, since a thing's middle may be high.
    reach = math.sqrt(max(0.04, (REACH - 0.03) ** 2 - thing.height**2 / 4))
    others = [other for other in plan.things if other.is_solid and other is not thing]
    for vertex in sorted(own, key=lambda vertex: math.dist(place_of(vertex), middle)):
        start = place_of(vertex)
        end = along(middle, start, reach / math.dist(start, middle))
        if not any(leads_through(start, end, other) for other in others):
            stub = graph.add(*end, vertex["h"], vertex["md"])
            graph.join(vertex, stub)
            own.append(stub)
            return
    print("no way to", thing.name or thing.first_look, "for track", own[0]["h"])


def distance_to_edge(thing, a, b):
    return thing.distance(*nearest_on(place_of(a), place_of(b), thing.ground()))


def leads_through(start, end, thing):
    steps = max(2, int(math.dist(start, end) / 0.1))
    return any(thing.margin(*along(start, end, step / steps)) < 0.05 for step in range(steps + 1))


def build_accessibility(plan, graph):
    """Which things can be used from which edge of the graph."""
    walkers = {number: walker for walker, number in NUMBERS.items()}
    points = []
    for a, b in graph.edges():
        if a["h"] in walkers and (near := usable_from(a, b, walkers[a["h"]], plan.things)):
            points.append([max(a["i"], b["i"]) + min(a["i"], b["i"]) * 100000, near])
    return {"points": points}


def usable_from(a, b, walker, things):
    return [
        thing.tap_number
        for thing in things
        if thing.category in USED_BY[walker]
        and distance_to_edge(thing, a, b) < USES_WITHIN
        or thing.category in NOTICED_BY.get(walker, ())
        and distance_to_edge(thing, a, b) < NOTICES_WITHIN
    ]
