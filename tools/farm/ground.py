"""The ground with its paths, merged into one mesh for each day on which some of it appears."""
import math
import random

from things import flat_sprite

LAND = range(-28, 45), range(-28, 33)  # x and z
TILE = 4  # of grass
# How a path and the road are drawn: pictures in their layers, and how wide. Each lies on the one
# before.
ROAD = (("road_rim", 10, 3), ("road", 11, 2.7), ("road_light", 13, 1.8))
PATH = (("path_rim", 10.5, 1.9), ("path", 12, 1.6), ("path_light", 13, 0.92))
OVER_PATHS = 14  # the first layer of patches that cover them
FLOWERS, PEBBLES, RIM_GRASS = 14, 13.5, 13.7  # layers
ROAD_HALF, PATH_HALF = 1.35, 0.8  # their width
STEP = 0.4  # between two pictures of a path


def squares(step, beyond=0):
    """The corner of each square of the land, with dice of its own: whatever is built elsewhere, its
    plants stay."""
    columns, rows = (
        range(math.ceil((side[0] - beyond) / step), int((side[-1] + beyond) / step))
        for side in LAND
    )
    for column in columns:
        for row in rows:
            yield column * step, row * step, random.Random(f"{step} {column} {row}")


def turned(sprite, dice):
    """Half of them look the other way."""
    return {**sprite, "fx": 1} if dice.random() < 0.5 else sprite


def distance_to(points, x, z):
    return min(math.dist((x, z), point[:2]) for point in points)


class Ground:
    """Sprites by the day on which they leave the dark, and that on which they appear."""

    def __init__(self, plan):
        self.plan, self.by_day = plan, {}

    def put(self, sprite, opens=0):
        dark = self.plan.dark_until(sprite["pos"]["x"], sprite["pos"]["z"])
        self.by_day.setdefault((dark, opens), []).append(sprite)

    def put_way(self, sprite, opens):
        """None leads into the dark."""
        dark = self.plan.dark_until(sprite["pos"]["x"], sprite["pos"]["z"])
        self.put(sprite, max(opens, dark))

    def lay_grass(self):
        for x, z, dice in squares(TILE, beyond=TILE):  # a finger can drag the view beyond the land
            look = f"grass_{dice.randint(1, 4)}"
            middle = x + TILE / 2, z + TILE / 2
            self.put(turned(flat_sprite(look, *middle, TILE, TILE, 0), dice))

    def lay_patches(self):
        for layer, patch in enumerate(self.plan.patches, 1):
            if patch.covers_paths:
                layer += OVER_PATHS
            size = 2 * patch.radius_x, 2 * patch.radius_z
            sprite = flat_sprite("ground_" + patch.look, patch.x, patch.z, *size, layer)
            self.put(sprite, patch.day)

    def lay_road(self, look, layer, width):
        plan = self.plan
        for number in range(int((plan.road_end - plan.road_start) / STEP) + 1):
            x = plan.road_start + STEP * number
            self.put(flat_sprite(look, x, plan.road_z, width, width, layer))

    def lay_paths(self, look, layer, width):
        for way in self.plan.drawn(STEP):
            for x, z, opens in way:
                self.put_way(flat_sprite(look, x, z, width, width, layer), opens)


def build_ground(plan):
    ground = Ground(plan)
    ground.lay_grass()
    ground.lay_patches()
    for road, path in zip(ROAD, PATH):
        ground.lay_road(*road)
        ground.lay_paths(*path)
    for sprite, opens in strew_ways(plan):
        ground.put_way(sprite, opens)
    for sprite in scatter_flowers(plan):
        ground.put(sprite)
    return ground.by_day


def strew_ways(plan):
    """Pebbles on paths and road, and grass that grows over their rims."""
    length = int((plan.road_end - plan.road_start) * 2)
    road = [(plan.road_start + 0.5 * number, plan.road_z, 0) for number in range(length)]
    ways = [*plan.drawn(0.5), road]
    for way in ways:
        half = ROAD_HALF if way is road else PATH_HALF
        others = [
            (point, 1.5 if other is road else 0.95)
            for other in ways
            if other is not way
            for point in other
        ]
        for (*start, opens), (*end, _) in zip(way, way[1:]):
            if math.dist(start, end) >= 0.05:
                for sprite in strew_step(start, end, half, others):
                    yield sprite, opens


def strew_step(start, end, half, others):
    """`others` are points of other ways, with the room that their rims need."""
    length, dice = math.dist(start, end), random.Random(f"{start[0]} {start[1]}")
    across = (end[1] - start[1]) / length, (start[0] - end[0]) / length

    def beside(distance):
        return start[0] + across[0] * distance, start[1] + across[1] * distance

    if dice.random() < 0.4:
        x, z = beside(dice.uniform(-0.6, 0.6) * half)
        yield turned(flat_sprite(f"pebbles_{dice.randint(1, 4)}", x, z, 1, 1, PEBBLES), dice)
    for side in (-1, 1):
        rim = beside(side * half * 1.03)
        if all(math.dist(rim, point[:2]) > room for point, room in others) and dice.random() < 0.5:
            look = f"path_grass_{dice.choice((1, 1, 1, 2, 3))}"
            yield turned(flat_sprite(look, *rim, 1, 1, RIM_GRASS), dice)


def scatter_flowers(plan):
    """Tiny flowers in the grass."""
    ways = plan.trodden()
    patches = [patch for patch in plan.patches if not patch.is_overgrown()]
    for x, z, dice in squares(1.7):
        x, z = x + dice.uniform(0, 1.7), z + dice.uniform(0, 1.7)
        if (
            dice.random() < 0.35
            and distance_to(ways, x, z) > 1.2
            and all(thing.margin(x, z) > 0.3 for thing in plan.things)
            and all(patch.reaches(x, z) > 1 for patch in patches)
        ):
            look = f"speckles_{dice.randint(1, 4)}"
            yield turned(flat_sprite(look, x, z, 1.2, 1.2, FLOWERS), dice)
