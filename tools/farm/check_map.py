"""Whether the map holds together, and the camera can show what it must."""
from faults import demand
from space import SIDEWAYS, STANDING, UPWARDS, on_screen
from things import BUILDINGS

OPENED_BY_TASKS = {"Field", "Factory", "AnimalHouse", "Orders", "OrdersCar", "FarmName"}

# How much the camera shows, as the height of something standing: at the closest, in which scenes
# play, at the widest, and how far it is from one to the other when the game starts.
CLOSEST, WIDEST, AT_START = 7, 18, 0.7
BEYOND_WIDEST = 1.1  # a finger can pull it so far
ASPECTS = 16 / 9, 20 / 9
HEIGHT_OF_LOOKS = 1.2  # most of them
TOP, BOTTOM, LEFT, RIGHT = range(4)  # borders of the camera


def half_seen(height, aspect=16 / 9):
    """Half width and half height of the picture."""
    half = height * STANDING / 2
    return half * aspect, half


def name_of(thing):
    return thing.get("i") or thing["sn"]


def subtree(group):
    for child in group["g"]:
        yield from subtree(child)
    yield group


def states_of(group):
    states = {state["si"] for thing in group["o"] for state in thing.get("_s", [])}
    return states | {state for child in group["g"] for state, _ in child.get("vis", [])}


class World:
    """What stands on the map, by name or number."""

    def __init__(self, world):
        self.root, self.camera, self.graph = world["root"], world["camera"], world["graph"]
        self.reached = {
            number for _, numbers in world["graphAccessibility"]["points"] for number in numbers
        }
        self.groups, self.things, self.tapped = {}, {}, {}
        self.buildings = []  # with the groups around them
        self.read(self.root, [])

    def read(self, group, around):
        around = [*around, group]
        if name := group.get("sgi"):
            demand(name not in self.groups, "two groups", name)
            self.groups[name] = group
            hides = any("hod" in other for other in around)
            demand(not hides, name, "hides by day, but tasks show it again")
        if "vis" in group:
            is_below = len(around) > 1 and "sgi" in around[-2]
            demand(is_below, "conditional group not directly under a switchable one")
            demand(group["vis"], "conditional group that is never visible")
        for thing in group["o"]:
            self.read_thing(thing, around)
        for child in group["g"]:
            self.read(child, around)

    def read_thing(self, thing, around):
        name = name_of(thing)
        if "i" in thing:
            demand(thing["i"] not in self.things, "two objects", thing["i"])
            self.things[thing["i"]] = thing
        if "_ca" in thing:
            number = thing["_ca"]["i"]
            demand(number not in self.tapped, "two things with number", number)
            self.tapped[number] = thing
            demand(thing.get("ct"), name, "can be tapped but has no collider")
            is_always_seen = all(state.get("st") != "nothing" for state in thing.get("_s", []))
            demand(is_always_seen, name, "is tapped while invisible")
        if "b" in thing:
            self.buildings.append((thing["b"]["t"], thing["b"]["id"], around))
        if "b" in around[-1]:
            is_picture = not thing.keys() & {"_ca", "_s", "i", "anim"}
            demand(is_picture, name, "is baked, but more than a picture")
        demand(thing.keys() >= {"sa", "pos", "size"}, name, "lacks a place")


def check_map(world, rules):
    for name, group in world.groups.items():
        check_group(name, group)
    check_buildings(world, rules)
    bicycle = world.groups.get("loc2-fair-bicycle")
    demand(bicycle and not bicycle["g"], "the bicycle must change by pictures only")
    for day in range(1, 31):
        check_borders(world, day)
    check_view(world)


def middle_of(group):
    """Where the camera looks when the group changes, by the game's own rule."""
    places = [tuple(thing["pos"].values()) for thing in group["o"] if "_s" in thing]
    for child in group["g"]:
        changing = (part for part in subtree(child) if "sgi" in part or "vis" in part)
        places += filter(any, map(middle_of, changing))
    if not any(map(sum, zip(*places))):
        places += [tuple(thing["pos"].values()) for thing in group["o"]]
    return tuple(sum(axis) / len(places) for axis in zip(*places)) if places else (0, 0, 0)


def check_group(name, group):
    x, y, z = middle_of(group)
    demand(any((x, y, z)), name, "has its middle at 0, the camera would stay away")
    middle, half = on_screen(x, z, y), half_seen(CLOSEST)
    places = [thing["pos"] for part in subtree(group) for thing in part["o"]]
    seen = 0
    for place in places:
        place = on_screen(place["x"], place["z"], place["y"])
        seen += all(abs(a - b) < size for a, b, size in zip(place, middle, half))
    demand(seen * 2 > len(places), name, "changes mostly outside the view")


def check_buildings(world, rules):
    in_rules = {
        "Field": list(range(rules["config"]["totalFields"])),
        "Factory": [factory["id"] for factory in rules["factories"]],
        "AnimalHouse": [house["id"] for house in rules["animalHouses"]],
    }
    for name, kind in BUILDINGS.items():
        there = sorted(number for other, number, _ in world.buildings if other == kind)
        if name in in_rules:
            is_right = there == sorted(in_rules[name])
            demand(is_right, name, "on the map:", there, "and in the rules:", in_rules[name])
        else:
            demand(len(there) == 1, name, "stands there", len(there), "times")
    opened_by_tasks = {BUILDINGS[name] for name in OPENED_BY_TASKS}
    for kind, number, around in world.buildings:
        comes_late = any("vis" in group for group in around)
        is_right = comes_late == (kind in opened_by_tasks)
        demand(is_right, "building", kind, number, "stands there too early or too late")
        if kind == BUILDINGS["EntranceGate"]:
            is_in_group = around[-1].get("sgi") == "service-orders-fence"
            demand(is_in_group, "the gate is not in its group")


def borders_on(world, day):
    """The smallest and the largest x and z that the camera may show."""
    latest = {
        border["t"]: border["p"]
        for border in sorted(world.camera, key=lambda border: border["m"])
        if border["m"] <= day
    }
    if not demand(len(latest) == 4, "camera borders missing on day", day):
        return None
    return latest[LEFT]["x"], latest[RIGHT]["x"], latest[BOTTOM]["z"], latest[TOP]["z"]


def check_borders(world, day):
    if not (borders := borders_on(world, day)):
        return
    left, right, bottom, top = borders
    length = min(top - bottom, right - left)
    _, half = half_seen(WIDEST * BEYOND_WIDEST)
    for aspect in ASPECTS:
        fits = SIDEWAYS * length >= half * (aspect + 2)
        demand(fits, f"day {day}: the widest view at {aspect:.2f}:1 does not fit into the borders")


def camera_at(borders, half_width, half_height, x, z):
    """Where it comes to rest when it shall look at a place."""
    left, right, bottom, top = borders
    margin = (half_height / UPWARDS + half_width / SIDEWAYS) / 2

    def within(value, low, high):
        return max(low + margin, min(high - margin, value))

    return on_screen(within(x, left, right), within(z, bottom, top))


def check_view(world):
    """Can the camera show every named thing whole at the height the game starts with?"""
    if not (borders := borders_on(world, day=99)):
        return
    half_width, half_height = half_seen(CLOSEST + (WIDEST - CLOSEST) * AT_START)
    for name, thing in world.things.items():
        place, height = thing["pos"], thing["size"]["y"]
        x, z = place["x"], place["z"]
        camera_x, camera_y = camera_at(borders, half_width, half_height, x, z)
        foot, head = on_screen(x, z), on_screen(x, z, height)
        is_seen = (
            abs(foot[0] - camera_x) < half_width
            and foot[1] > camera_y - half_height
            and head[1] < camera_y + half_height
        )
        demand(is_seen, name, "never fits into the view")


def check_choice_is_seen(world, day, name):
    """Above the strip with its looks, which covers the lower half of the picture."""
    if not (borders := borders_on(world, day)):
        return
    half_width, half_height = half_seen(CLOSEST)
    x, _, z = middle_of(world.groups[name])
    _, camera_y = camera_at(borders, half_width, half_height, x, z)
    is_seen = on_screen(x, z, HEIGHT_OF_LOOKS)[1] < camera_y + half_height / 2
    demand(is_seen, f"day {day}: whoever chooses {name} sees only its lower part")
