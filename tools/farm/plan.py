"""Reads the tables of the map, whose notation stands in map/01-10.txt."""
import math
import pathlib
from typing import NamedTuple

FOLDER = pathlib.Path(__file__).parent / "map"
VARIANTS = 4  # of a thing that the player chooses


class Place(NamedTuple):
    x: float
    z: float
    day: int  # from which it is open


class Path(NamedTuple):
    names: list
    is_drawn: bool  # or only trodden


class Patch(NamedTuple):
    """A round piece of ground."""

    look: str
    x: float
    z: float
    radius_x: float
    radius_z: float
    covers_paths: bool
    day: int

    def reaches(self, x, z, beyond=0):
        """Less than 1 inside, more outside."""
        return math.hypot(
            (x - self.x) / (self.radius_x + beyond), (z - self.z) / (self.radius_z + beyond)
        )

    def is_overgrown(self):
        return "meadow" in self.look or "orchard" in self.look


def read_patch(line):
    look, x, z, radius_x, radius_z, *more = line.split()
    day = int(more.pop()) if more and more[-1].isdigit() else 0
    return Patch(look, float(x), float(z), float(radius_x), float(radius_z), bool(more), day)


def read_looks(word):
    """The pictures that a word names, by the state in which they are seen."""
    state, _, look = word.rpartition(":")
    if state == "var*":
        return {f"var{number}": f"{look}_{number}" for number in range(1, VARIANTS + 1)}
    return {state: "nothing" if look == "-" else look}


class Thing:
    """A line of the table of objects."""

    def __init__(self, line):
        self.name, *words = line.partition("|")[0].split()
        self.x, self.z, self.width, self.height, self.depth = map(float, words[:5])
        self.looks, self.flags = {}, {}
        for word in words[5:]:
            key, equals, value = word.partition("=")
            if equals:
                self.flags[key] = value
            elif word in ("flat", "soft", "mirror", "clear"):
                self.flags[word] = True
            else:
                self.looks |= read_looks(word)
        self.only_look = self.looks.pop("", None)  # that of a thing that never changes
        self.tap_number = 0
        if self.name == ".":
            self.name = None

    @property
    def first_look(self):
        return self.only_look or self.looks["default"]

    @property
    def category(self):
        """What people do with it."""
        return self.flags.get("cat")

    @property
    def is_solid(self):
        return not self.flags.keys() & {"flat", "soft"} and self.height > 0.3

    def ground(self):
        return self.x, self.z

    def margin(self, x, z):
        """How far a place is from its foot; less than 0 within."""
        return max(abs(x - self.x) - self.width / 2, abs(z - self.z) - self.depth / 2)

    def distance(self, x, z):
        """From its middle, which may be high above the ground."""
        return math.dist((self.x, self.height / 2, self.z), (x, 0, z))


class Node:
    """An area, a group whose state changes, or a part that is only there in some of its states."""

    def __init__(self, kind="root", words=()):
        self.kind, self.words = kind, words
        self.children, self.things = [], []

    def all_things(self):
        for child in self.children:
            yield from child.all_things()
        yield from self.things


def read_objects(lines):
    """Their tree; depth by leading blanks."""
    root = Node()
    open_nodes = [(-1, root)]
    for line in lines:
        indent = len(line) - len(line.lstrip())
        while open_nodes[-1][0] >= indent:
            open_nodes.pop()
        parent = open_nodes[-1][1]
        kind, *words = line.split()
        if kind in ("area", "group", "when"):
            node = Node(kind, words)
            parent.children.append(node)
            open_nodes.append((indent, node))
        else:
            parent.things.append(Thing(line))
    return root


def read_sections(paths):
    """The lines below each head, from all files."""
    sections = {}
    for line in (line for path in paths for line in path.read_text(encoding="utf-8").splitlines()):
        if line.startswith("["):
            section = sections.setdefault(line[1 : line.index("]")], [])
        elif line and not line.startswith("#"):
            section.append(line)
    return sections


def curve(points, step):
    """A smooth line through the points, as pieces of about one step; each knows its two ends."""
    pieces = []
    for i, (start, end) in enumerate(zip(points, points[1:])):
        before, after = points[max(i - 1, 0)], points[min(i + 2, len(points) - 1)]
        count = max(1, round(math.dist(start, end) / step))
        shares = (number / count for number in range(count + 1))
        pieces.append([bend(before, start, end, after, share) for share in shares])
    return pieces


def bend(before, start, end, after, t):
    """A point between start and end, on the curve of Catmull and Rom."""
    return tuple(
        0.5
        * (
            2 * b
            + (c - a) * t
            + (2 * a - 5 * b + 4 * c - d) * t * t
            + (3 * b - a - 3 * c + d) * t**3
        )
        for a, b, c, d in zip(before, start, end, after)
    )


class Plan:
    def __init__(self):
        sections = read_sections(sorted(FOLDER.glob("*.txt")))

        def rows(name):
            return [line.split() for line in sections[name]]

        self.borders = [list(map(int, row)) for row in rows("borders")]
        self.dark = [list(map(int, row)) for row in rows("dark")]
        self.places = {
            name: Place(float(x), float(z), int(*day))
            for name, x, z, *day in rows("places") + rows("bends")
        }
        self.bends = {name for name, *_ in rows("bends")}
        self.paths = [
            Path([name for name in row if name != "trail"], row[0] != "trail")
            for row in rows("paths")
        ]
        self.pens, self.stubs, self.detours = rows("pens"), rows("stubs"), rows("detours")
        self.patches = [read_patch(line) for line in sections["ground"]]
        self.road_start, self.road_z, self.road_end, _ = map(float, rows("road")[0])
        self.root = read_objects(sections["objects"])
        self.things = list(self.root.all_things())
        for number, thing in enumerate((t for t in self.things if "tap" in t.flags), 1):
            thing.tap_number = number

    def pieces(self, path, step):
        """The path between each two of its places: points, and the day on which both are open."""
        corners = [self.places[name] for name in path.names]
        lines = curve([(place.x, place.z) for place in corners], step)
        for line, start, end in zip(lines, corners, corners[1:]):
            yield line, max(start.day, end.day)

    def appears(self, day):
        """What opens while land is still dark is there from the beginning: one can't see it."""
        return day if day > max(day for day, *_ in self.dark) else 0

    def drawn(self, step, with_trails=False):
        """Points along each path, with the day on which they appear."""
        for path in self.paths:
            if path.is_drawn or with_trails:
                yield [
                    (*point, self.appears(day))
                    for line, day in self.pieces(path, step)
                    for point in line
                ]

    def trodden(self):
        """Points along all paths and the road, with their days."""
        road = range(int(self.road_start), int(self.road_end) + 1)
        points = [point for way in self.drawn(1, with_trails=True) for point in way]
        return points + [(x, self.road_z, 0) for x in road]

    def dark_until(self, x, z):
        return max(
            (day for day, x0, x1, z0, z1 in self.dark if x0 <= x < x1 and z0 <= z < z1), default=0
        )
