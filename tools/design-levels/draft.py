"""One draft of a level: things laid out on an outline as its theme says."""

import json

from lessons import Lesson
from regions import REGIONS, block, neighbours

COLOURS = dict(g="Green", y="Yellow", v="Violet", o="Orange", r="Red", b="Blue")
ASKS = dict(
    Jelly="cow", Shell="hen", RollOut="camel", Honey="mouse", FindUnder="rabbit",
    Collect1="pig", Collect2="goat", MoveDown1="cat", MoveDown2="cat", BlackShell="hen", FindUnderBig="turkey",
)  # fmt: skip
BLOCKS = ["plate", "multiCake", "findUnderBig"]
UNDER_PIECES = [
    "jelly",
    "honey",
    "rollOut",
    "plate",
    "moveDownLayer",
    "tap",
    "findUnderBig",
    "findUnderBigCover",
]
FILL_THE_CELL = [
    "beton",
    "shell",
    "blackShell",
    "rock",
    "multiCake",
    "chocolate",
    "chocolateMaker",
    "rollOutCreator",
]
# What may get more layers when an aim is done too soon, and how many at most.
COVERS = dict(
    Jelly=("jelly", 2), Honey=("honey", 2), Shell=("shell", 3), FindUnder=("findUnderLayer", 3),
    BlackShell=("blackShell", 3), FindUnderBig=("findUnderBigCover", 2),
)  # fmt: skip
FIRST_GUESS = dict(AimFruits=35, Honey=20, Collect1=15, Collect2=15, MoveDown1=4, MoveDown2=4)


class Draft:
    def __init__(self, plan, outline, rng):
        self.plan, self.outline, self.rng = plan, outline, rng
        theme = plan["theme"]
        self.lesson = Lesson.of(plan["id"], outline)
        self.more = json.loads(json.dumps(theme["more"]))
        self.layers = {}  # the pictures: what, and how many in which cell
        self.pieces = {}  # of the board's picture
        self.lies = {}  # all cells that a thing covers
        self.guards = []
        self.moves = 50
        self.score = 300 if theme["boss"] else 0
        self.colours = self.choose_colours(theme)
        self.places = theme["places"]
        for what, place in self.places.items():
            self.put(what, place.split())
        self.furnish()
        if self.lesson:
            if self.lesson.what[0].isupper():
                self.pieces.update(dict.fromkeys(self.lesson.at, self.lesson.what))
            self.pieces = self.lesson.draw(
                outline.cells - self.filled(), self.pieces, self.colours, rng
            )
        self.aims = []
        for words in theme["aims"]:
            self.add_aim(*words.split())

    def choose_colours(self, theme):
        asked = {
            letter for letter, name in COLOURS.items() if any(name in aim for aim in theme["aims"])
        }
        chosen = asked | set(theme["colours"])
        others = [letter for letter in COLOURS if letter not in chosen]
        # What has to come down comes faster where there are more matches.
        wanted = 5 - any("MoveDown" in aim for aim in theme["aims"])
        chosen |= set(self.rng.sample(others, max(0, wanted - len(chosen))))
        return [letter for letter in COLOURS if letter in chosen]

    def cover(self):
        """The share of the board that holds something."""
        things = {cell for cell, piece in self.pieces.items() if piece not in COLOURS}
        things = things.union(*(self.lies[key] for key in self.layers if key != "moveDownLayer"))
        return len(things & self.outline.cells) / len(self.outline.cells)

    def furnish(self):
        """A bare board bores. What stands in the way touches the goal first, then fills a part of the rest."""
        goal = next(
            (what for what in self.places if what not in ("plate", "moveDownLayer", "tap")), None
        )
        near = f"{'half/over/around' if goal in UNDER_PIECES else 'over/around'} {goal} 1"
        guards = [guard for _, guard, _ in self.plan["guards"]]
        # Some things may be laid twice; what they are is told by the plan.
        for guard, place in [(guard, near) for guard in guards if goal] + 2 * [
            (guard, "wall/lobes 1-2") for guard in guards
        ]:
            if self.cover() >= self.plan["cover"]:
                break
            self.put(guard, place.split())
            if self.lies[guard]:
                self.guards = [*dict.fromkeys([*self.guards, guard])]
        # Where neighbours have all of these, there is more of the theme's own.
        for what, place in [(what, place.split()) for what, place in 2 * [*self.places.items()]]:
            if (
                place[0] in ("area", "wall", "spots")
                and what[:5] != "color"
                and self.cover() < self.plan["cover"]
            ):
                self.put(what, place)

    def put(self, what, place):
        where, layers = self.rng.choice(place[0].split("/")), [
            int(number) for number in place[-1].split("-")
        ]
        if where in REGIONS:
            cells = REGIONS[where](self.outline, self.rng)
        else:
            cells = self.relation(where, self.lies[place[1]]) & self.outline.cells
        if what in ("jelly", "honey"):
            cells = cells & self.outline.reached
        if what not in UNDER_PIECES:
            cells = cells - self.obstacles()
            if where != "under":
                cells -= set(self.pieces)
            if self.lesson:
                cells -= self.lesson.hands_off
        if self.lesson and what == self.lesson.what:
            if what in BLOCKS:
                taken = self.lesson.hands_off.union(*map(block, self.lesson.at))
                cells = {cell for cell in cells if not block(cell) & taken}
            cells |= self.lesson.at
        self.lies[what] = self.lies.get(what, set()).union(
            *map(block, cells) if what in BLOCKS else [cells]
        )
        if not cells:
            return
        if what[0].islower():
            self.layers[what] = {**self.thickness(cells, layers), **self.layers.get(what, {})}
        else:
            self.pieces.update({cell: self.piece(what) for cell in sorted(cells)})

    def relation(self, where, other):
        if where == "half":
            return {(x, y) for x, y in other if (x + y) % 2 == 0}
        if where == "around":
            return neighbours(other)
        if where == "heap":
            return neighbours(other) | other
        if where == "over":
            return {(x, y - 1) for x, y in other} - other
        if where == "below":
            return {(x, y + step) for x, y in other for step in (1, 2)} - other
        return other

    def thickness(self, cells, layers):
        """The same everywhere, or more in the middle."""
        if len(layers) > 1 and self.rng.random() < 0.4:
            return {cell: layers[self.outline.depth[cell] > 2] for cell in cells}
        return dict.fromkeys(cells, self.rng.choice(layers))

    def piece(self, what):
        return self.rng.choice(self.colours) + self.rng.choice("*|-") if what == "*" else what

    def add_aim(self, kind, quantity):
        if kind == "AimFruits":
            taken = {aim["kind"] for aim in self.aims} | self.plan["beside"]
            kind = self.rng.choice(
                [k for k in (f"AimFruits:{COLOURS[c]}" for c in self.colours) if k not in taken]
            )
        aim = dict(kind=kind, quantity=quantity, is_free=quantity == "~")
        if kind.startswith("Collect") and quantity == "all":
            aim["quantity"] = len(self.lies["A" if kind == "Collect1" else "H"])
        if quantity == "~":
            self.ask(aim, FIRST_GUESS[kind.split(":")[0]])
        elif quantity.endswith("%"):
            bare = len(self.outline.cells) - len(self.lies.get("rollOut", ()))
            aim["quantity"] = bare * int(quantity[:-1]) // 100
        self.aims.append(aim)

    def ask(self, aim, quantity):
        """Round numbers where there are many."""
        quantity = max(2, round(quantity))
        aim["quantity"] = quantity if quantity < 15 else 5 * round(quantity / 5)
        if aim["kind"].startswith("MoveDown"):
            kind = aim["kind"][0].lower() + aim["kind"][1:]
            at_once = min(3 if len(self.plan["theme"]["aims"]) == 1 else 2, aim["quantity"])
            self.more[kind] = dict(
                on_start=at_once, max_on_table=at_once, max_on_level=aim["quantity"]
            )

    def obstacles(self):
        return set().union(*(self.lies[key] for key in self.layers if key not in UNDER_PIECES))

    def filled(self):
        """Cells that hold an obstacle and no piece."""
        fill = [
            key
            for key in self.layers
            if key in FILL_THE_CELL or key.endswith("Beton") or key[:5] == "fruit"
        ]
        return set().union(*(self.lies[key] for key in fill))

    def thicken(self, aim, more):
        key, most = COVERS.get(aim["kind"], ("", 0))
        if key in self.layers:
            self.layers[key] = {
                cell: max(1, min(most, n + more)) for cell, n in self.layers[key].items()
            }

    def is_sound(self):
        """Nothing asked for is missing, and there is room to play."""
        least = dict(area=8, wall=3)
        if any(
            len(self.lies[what]) < least.get(place.split()[0], 1)
            for what, place in self.places.items()
        ):
            return False
        items = self.more.get("findUnder", {}).get("on_start", 0)
        return (
            self.pieces is not None
            and self.is_refilled()
            and len(self.obstacles()) <= 0.45 * len(self.outline.cells)
            and 0.8 * self.plan["cover"] <= self.cover() <= 0.5
            and items <= len(self.lies.get("findUnderLayer", range(99)))
        )

    def is_refilled(self):
        """New pieces get everywhere, past plants and fountains, which nothing clears."""
        lasting = [key for key in self.layers if key[:5] == "fruit" or key == "chocolateMaker"]
        cells = self.outline.cells.difference(*(self.layers[key] for key in lasting))
        entrances = {leaving: entrance for entrance, leaving in self.outline.portals()}
        reached = {(x, y - 1) for x, y in self.outline.tops}
        for x, y in sorted(cells, key=lambda cell: cell[1]):
            if {(x - 1, y - 1), (x, y - 1), (x + 1, y - 1), entrances.get((x, y))} & reached:
                reached.add((x, y))
        return cells <= reached

    def title(self):
        names = {guard: name for _, guard, name in self.plan["guards"]}
        guards = " and ".join(names[guard] for guard in self.guards)
        guards = f", {guards} in the way" if guards else ""
        return f"{self.outline.name.capitalize()}: {self.plan['theme']['name']}{guards}."

    def text(self):
        lines = [
            f"# {self.title()}",
            f"moves {self.moves}",
            f"background {self.plan['background']}",
        ]
        lines.append("colours " + " ".join(self.colours))
        if self.score:
            lines.append(f"boss {self.score} fox")
        elif len(self.aims) > 1:
            lines.append(f"slots {len(self.aims)}")
        askers = ["goat", "pig", "cow", "rabbit", "camel", "hen"]
        askers = [who for who in askers if who not in [ASKS.get(aim["kind"]) for aim in self.aims]]
        for aim in self.aims:
            who = ASKS.get(aim["kind"]) or askers.pop(self.plan["id"] % len(askers))
            lines.append(f"aim {aim['kind']} {aim['quantity']}" + ("" if self.score else f" {who}"))
        if self.more:
            lines.append("more " + json.dumps(self.more))
        board = (
            dict.fromkeys(self.outline.cells, "?") | dict.fromkeys(self.filled(), "-") | self.pieces
        )
        lines += self.picture("board", board)
        for key, cells in self.layers.items():
            lines += self.picture(key, cells)
        if pairs := self.outline.portals():
            ends = {
                end: chr(65 + i + 32 * side)
                for i, pair in enumerate(pairs)
                for side, end in enumerate(pair)
            }
            lines += self.picture("portals", ends)
        return "\n".join(lines) + "\n"

    def picture(self, name, marks):
        rows = range(self.outline.height)
        return [name] + [
            " " + " ".join(str(marks.get((x, y), ".")) for x in range(self.outline.width))
            for y in rows
        ]
