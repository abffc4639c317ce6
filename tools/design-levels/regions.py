"""Outlines of boards, and where on them things may lie. Cells are (x, y), the top row is y = 0."""

import pathlib

AROUND = [(-1, 0), (1, 0), (0, -1), (0, 1)]


class Outline:
    def __init__(self, name, rows):
        mirrored = {
            5: lambda row: row + row[-2::-1],
            4: lambda row: row + row[::-1],
            9: lambda row: row,
        }
        rows = [mirrored[len(row)](row) for row in rows]
        self.name = name.replace("_", " ")
        self.width, self.height = len(rows[0]), len(rows)
        self.cells = {
            (x, y) for y, row in enumerate(rows) for x, mark in enumerate(row) if mark == "#"
        }
        # Things are mirrored around the column that does most justice to the outline. x becomes mirror - x.
        self.mirror = max(
            range(4, 2 * self.width - 5),
            key=lambda sum_: len({(sum_ - x, y) for x, y in self.cells} & self.cells),
        )
        self.tops = {
            (x, y) for x, y in self.cells if not any((x, above) in self.cells for above in range(y))
        }
        self.gaps = [y for y, row in enumerate(rows) if "#" not in row]
        self.floor = {
            (x, y)
            for x, y in self.cells
            if not any((x, below) in self.cells for below in range(y + 1, 9))
        }
        # Holes under which pieces wait for ever keep things from falling to the floor.
        self.is_open = not self.gaps and all(
            (x, y + 1) in self.cells or (x, y) in self.floor for x, y in self.cells
        )
        self.depth = {}
        left, depth = set(self.cells), 0
        while left:
            depth += 1
            edge = {
                (x, y)
                for x, y in left
                if any((x + a, y + b) not in left for a in (-1, 0, 1) for b in (-1, 0, 1))
            }
            self.depth.update(dict.fromkeys(edge, depth))
            left -= edge
        # Ears, claws, handles: whatever no square of three by three reaches.
        inner = [cell for cell, depth in self.depth.items() if depth > 1]
        self.lobes = self.cells - {
            (x + a, y + b) for x, y in inner for a in (-1, 0, 1) for b in (-1, 0, 1)
        }

        # Corners and thin parts wait for luck: few lines of three and squares go through them.
        self.reached = {cell for cell in self.cells if self.ways(*cell) > 3}

    def looks_like(self, other):
        """A bee hive and an egg, or a yard with a hole and one without."""
        return 20 * len(self.cells & other.cells) >= 17 * len(self.cells | other.cells)

    def ways(self, x, y):
        lines = [
            [(x + a * step, y + b * step) for step in range(i, i + 3)]
            for a, b in ((1, 0), (0, 1))
            for i in (-2, -1, 0)
        ]
        squares = [block((x + a, y + b)) for a in (-1, 0) for b in (-1, 0)]
        return sum(set(shape) <= self.cells for shape in lines + squares)

    def below_top(self, rows):
        """Cells with at least so many above them in one piece: what stands there leaves room to play.
        Of two boards only the lower one, which the player reaches less."""
        first = self.gaps[0] if self.gaps else 0
        return {
            (x, y)
            for x, y in self.cells
            if y > first and all((x, y - up) in self.cells for up in range(1, rows + 1))
        }

    def portals(self):
        """From the lowest cell over a gap between two boards to the highest one below it."""
        pairs = []
        for gap in self.gaps:
            for x in range(self.width):
                over = [y for y in range(gap) if (x, y) in self.cells]
                if over and (x, gap + 1) in self.cells:
                    pairs.append(((x, over[-1]), (x, gap + 1)))
        return pairs


def read_outlines():
    lines = (
        pathlib.Path(__file__).with_name("outlines.txt").read_text(encoding="utf-8").splitlines()
    )
    outlines = [
        Outline(*(line.split(None, 1)[0], line.split()[1:]))
        for line in lines
        if line and line[0] != "#"
    ]
    for outline in outlines:
        outline.alike = [other.name for other in outlines if outline.looks_like(other)]
    return outlines


def neighbours(cells):
    return {(x + a, y + b) for x, y in cells for a, b in AROUND} - set(cells)


def block(cell):
    x, y = cell
    return {(x, y), (x + 1, y), (x, y + 1), (x + 1, y + 1)}


def area(outline, rng):
    """A part of the board that follows its outline, or a simple figure in its middle."""
    if outline.gaps and rng.random() < 0.5:
        return {(x, y) for x, y in outline.cells if y > outline.gaps[-1]}
    if len(outline.lobes) in range(4, 20) and rng.random() < 0.4:
        return outline.lobes
    middle, centre = (outline.height - 1) / 2, outline.mirror / 2
    deepest = max(outline.depth.values())
    figures = [
        lambda x, y, dx, dy, depth: depth >= 2,
        lambda x, y, dx, dy, depth: depth >= max(2, deepest - 1),
        lambda x, y, dx, dy, depth: depth == 1,
        lambda x, y, dx, dy, depth: depth == 2,
        lambda x, y, dx, dy, depth: (x + y) % 2 == 0,
        lambda x, y, dx, dy, depth: y % 3 == 1,
        lambda x, y, dx, dy, depth: int(dx) % 2 == 1,
        lambda x, y, dx, dy, depth: dx + abs(dy) <= 3,
        lambda x, y, dx, dy, depth: dx < 1 or abs(dy) < 1,
        lambda x, y, dx, dy, depth: abs(dx - abs(dy)) < 1,
        lambda x, y, dx, dy, depth: dy >= 1,
        lambda x, y, dx, dy, depth: dx >= 2.5,
        lambda x, y, dx, dy, depth: dy >= 3 - dx,
    ]
    inside = rng.choice(figures)
    return {
        (x, y)
        for x, y in outline.cells
        if inside(x, y, abs(x - centre), y - middle, outline.depth[x, y])
    }


def wall(outline, rng):
    """A line or a pattern that leaves room above it."""
    centre = outline.mirror / 2
    level = rng.randint(outline.height // 2 - 1, outline.height - 2)
    step = rng.choice([1, 2])
    figures = [
        lambda x, y, dx: y == level,
        lambda x, y, dx: y == level and int(dx + 0.5) % 3 != 1,
        lambda x, y, dx: y == level - int(dx) + 2,
        lambda x, y, dx: y == level + int(dx) - 2,
        lambda x, y, dx: int(dx) == step and y >= level - 2,
        lambda x, y, dx: int(dx) != step and y == level,
        lambda x, y, dx: int(dx) % 2 == 1 and (y - level) % 2 == 0,
        lambda x, y, dx: int(dx) % 2 == 0 and y in (level, level - 2),
        lambda x, y, dx: max(int(dx), abs(y - level + 1)) == 2,
        lambda x, y, dx: dx >= 2.5 and y in (level, level - 1),
        lambda x, y, dx: dx <= 1.5 and y >= level - 1,
    ]
    inside = rng.choice(figures)
    return {(x, y) for x, y in outline.below_top(2) if inside(x, y, abs(x - centre))}


def spots(outline, rng):
    """A mirrored pair of cells, alone or as part of a figure: a triangle, a square, a row."""
    free = outline.below_top(1)
    for _ in range(50):
        x, y = rng.choice(sorted(free))
        if 2 * x >= outline.mirror - 1:
            continue
        pair = {(x, y), (outline.mirror - x, y)}
        step = rng.choice([-3, -2, 2, 3])
        middle = {(outline.mirror // 2, y + step), (outline.mirror - outline.mirror // 2, y + step)}
        figure = pair | rng.choice(
            [
                set(),
                middle,
                {(x, y + step), (outline.mirror - x, y + step)},
                {(x + 2, y), (outline.mirror - x - 2, y)},
            ]
        )
        if figure <= free and not neighbours(pair) & figure:
            return figure
    return set()


def blocks(outline, rng):
    """The upper left cells of squares, mirrored."""
    free = outline.below_top(1)
    places = [(x, y) for x, y in sorted(free) if block((x, y)) <= free and 2 * x < outline.mirror]
    rng.shuffle(places)
    found, covered = set(), set()
    for x, y in places:
        pair = {(x, y), (outline.mirror - 1 - x, y)}
        cells = set().union(*map(block, pair))
        apart = len(cells) == 4 * len(pair) and not (cells | neighbours(cells)) & covered
        if apart and cells <= free and len(found) + len(pair) <= rng.choice([2, 2, 3, 4]):
            found |= pair
            covered |= cells
    return found


def lobes(outline, _):
    """What sticks out, as far as pieces can still come there."""
    return outline.lobes & outline.below_top(1)


def top(outline, rng):
    """A mirrored pair in the top row, or its middle."""
    row = sorted(x for x, y in outline.cells if y == 0)
    x = rng.choice(row)
    return {(x, 0), (outline.mirror - x, 0)} & outline.cells


def one(outline, rng):
    column = sorted(y for x, y in outline.below_top(1) if x == outline.mirror // 2)
    return {(outline.mirror // 2, rng.choice(column))} if column else set()


REGIONS = dict(
    one=one,
    lobes=lobes,
    area=area,
    wall=wall,
    spots=spots,
    blocks=blocks,
    top=top,
    floor=lambda outline, _: outline.floor,
)
