"""What grows between the things of the farm: the forest, low plants, and the mist on dark land."""
import math

from ground import distance_to, squares, turned
from plan import Thing
from space import on_screen
from things import standing_anchor, write_thing

TREES = {"pine": 3.4, "birch": 3.0, "round": 2.6, "pine_small": 1.8, "stone": 0.5, "tuft": 0.4}
AT_THE_RIM = ["pine", "pine", "birch", "round", "round", "pine_small"]
IN_THE_MIDDLE = ["birch", "round", "pine_small", "stone", "tuft", "tuft"]
RIM = 0.7  # of the way from the farm's middle to the end of the land
PATH_ROOM, THING_ROOM = 2.2, 1.3  # which trees leave free

LOW_PLANTS = (
    *("tuft", "fern", "lupins_1", "lupins_1", "lupins_2", "lupins_2", "stone", "stump"),
    "bush_round",
)
LOW_HEIGHTS = {"stone": 0.5, "bush_round": 0.8}  # others reach 0.4


def plant(look, x, z, height):
    return write_thing(Thing(f". {x:.2f} {z:.2f} .9 {height} .9 {look}"))


def covers(x, z, thing):
    """Would the picture of a tree cover a thing behind it?"""
    (tree_x, tree_y), (thing_x, thing_y) = on_screen(x, z), on_screen(*thing.ground())
    size = thing.width + thing.depth
    return (
        thing.x + thing.z > x + z
        and abs(tree_x - thing_x) < 1.6 + 0.35 * size
        and thing_y - tree_y < 3.4 + 0.18 * size
    )


class Forest:
    """Trees at the rim and in groups between the clearings; none near things; from the day on which
    a place opens, none on its paths or before it."""

    def __init__(self, plan):
        self.plan, self.ways = plan, plan.trodden()
        self.late_places = [
            (place.day, Thing(f". {place.x} {place.z} 2 0 2 place"))
            for place in plan.places.values()
            if plan.appears(place.day)
        ]
        self.baked = {}  # by the days that Ground has, too
        self.before_things = []  # which one may look through
        self.until = {}  # by the day on which they make room
        for x, z, dice in squares(2.1):
            self.grow(x + 2.1 * dice.uniform(0.18, 0.82), z + 2.1 * dice.uniform(0.18, 0.82), dice)

    def grow(self, x, z, dice):
        rim = max(abs(x - 2), abs(z - 2)) / 30
        wild = self.room(x, z)
        if wild < 0 or dice.random() > 0.12 + 0.16 * wild + (0.8 if rim > 0.78 else 0):
            return
        if any(
            t.name and t.flags.keys() & {"tap", "clear"} and covers(x, z, t)
            for t in self.plan.things
        ):
            return
        kind = dice.choice(AT_THE_RIM if rim > RIM else IN_THE_MIDDLE)
        tree = plant(kind, x, z, TREES[kind])
        if day := self.makes_room_on(x, z):
            self.until.setdefault(day, []).append(tree)
        elif any(covers(x, z, thing) for thing in self.plan.things):
            self.before_things.append(tree)
        else:
            self.baked.setdefault((self.plan.dark_until(x, z), 0), []).append(tree)

    def room(self, x, z):
        """How much is left around a tree; less than 0 where none can stand."""
        if any(patch.reaches(x, z, beyond=1) < 1 for patch in self.plan.patches):
            return -1
        to_path = distance_to([point for point in self.ways if not point[2]], x, z)
        to_thing = min(thing.margin(x, z) for thing in self.plan.things)
        return min(to_path - PATH_ROOM, to_thing - THING_ROOM)

    def makes_room_on(self, x, z):
        days = [day for *point, day in self.ways if math.dist((x, z), point) < PATH_ROOM]
        days += [day for day, place in self.late_places if covers(x, z, place)]
        return min(days, default=0)

    def groups(self):
        """Those that are no part of the ground."""
        late = [{"g": [], "o": trees, "hod": day} for day, trees in sorted(self.until.items())]
        return [{"g": [], "o": self.before_things}, *late]


def low_plants(plan):
    """Between paths and things, so low that they cover nobody."""
    ways, found = plan.trodden(), []
    patches = [patch for patch in plan.patches if not patch.is_overgrown()]
    for x, z, dice in squares(2):
        x, z = x + dice.uniform(0, 2), z + dice.uniform(0, 2)
        if (
            distance_to(ways, x, z) > 1.5
            and all(math.dist((x, z), other) > 2.6 for other in found)
            and all(thing.margin(x, z) > 0.7 for thing in plan.things)
            and all(patch.reaches(x, z) > 1.05 for patch in patches)
        ):
            found.append((x, z))
            look = dice.choice(LOW_PLANTS)
            yield plant(look, x, z, LOW_HEIGHTS.get(look, 0.4))


def build_mist(plan):
    """Lies on the dark land, thickest along its edge, and leaves with the dark."""
    by_day = {}
    for x, z, dice in squares(2):
        x, z = x + 1, z + 1
        day = plan.dark_until(x, z)
        beside = (x - 2, z), (x + 2, z), (x, z - 2), (x, z + 2)
        is_edge = day and any(plan.dark_until(*place) < day for place in beside)
        if is_edge or day and dice.random() < 0.75:
            x, z = x + dice.uniform(-0.4, 0.4), z + dice.uniform(-0.4, 0.4)
            mist = write_thing(Thing(f". {x:.2f} {z:.2f} 3 0 3 mist_{dice.randint(1, 5)}"))
            mist = turned(mist, dice) | {"sa": standing_anchor(3, -1, 3)}
            by_day.setdefault(day, []).append(mist)
    return [{"g": [], "o": mist, "hod": day} for day, mist in sorted(by_day.items())]
