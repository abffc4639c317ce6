"""Plans what each level is about, its outline, and how hard it shall be.

Levels that exist already are read, not planned: what is new doesn't repeat what stands beside it.
"""

import random
import re

from lessons import Lesson
from regions import read_outlines
from themes import GUARDS, THEMES

BACKGROUNDS = ["barn", "desert", "field", "garden", "meadow", "night", "orchard"]
FIRST_PORTALS = 54
PRACTICE = (2, 5, 9)  # so many levels after its first meeting something new comes back


# What the board's picture calls by a letter.
LETTERS = {"@": "spiral", "A": "collect1", "H": "collect2", "M": "mysteryCell", "D": "moveDown1"}


def named(things):
    """Clocks are clocks, however long they run."""
    return {"timer" if thing.startswith("timer") else LETTERS.get(thing, thing) for thing in things}


def asked(aims):
    """What is asked for first. Counting pieces feels the same whatever their colour."""
    return {aims[0], aims[0].partition(":")[0]}


def things_in(theme):
    """Everything that a theme shows, and what it asks for first."""
    return named({*theme["places"], *theme["more"], *asked(theme["aims"][0].split())}) - {
        "moveDownLayer"
    }


def features(theme):
    """Everything that one can meet there for the first time, which a colour is not."""
    return {
        thing
        for thing in things_in(theme) | {aim.split()[0] for aim in theme["aims"]}
        if "AimFruits" not in thing
    }


def news():
    """What each first meeting is about: whatever no theme before it shows."""
    known, found = set(), {}
    for theme in sorted(THEMES, key=lambda theme: (theme["since"], not theme["is_new"])):
        if theme["is_new"]:
            found[theme["since"]] = features(theme) - known
        known |= features(theme)
    return found


NEWS = news()


def only_counts(theme):
    """Pieces of some colours, whatever the board holds: fun for a while, and then it is empty."""
    return all(aim == "AimFruits ~" for aim in theme["aims"])


def lessons_before(number, hard):
    """The first meetings whose matter is due: a hard level tests everything since the one before it,
    as far as there was something new."""
    if number not in hard:
        return [number - ago for ago in PRACTICE]
    return range(max([0, *(level for level in hard if level < number)]) + 1, number)


def untested(things, number, hard):
    """What is new, and missing in a hard level."""
    due = [NEWS[lesson] for lesson in lessons_before(number, hard) if lesson in NEWS]
    return [min(new) for new in due if number in hard and not new & things]


def suits_hard(theme):
    return not (only_counts(theme) or theme["is_new"] or theme["boss"])


def read_level(text):
    """The same of a finished level; its outline, theme and background."""
    pictures = re.findall(r"^(\w+)$", text, re.MULTILINE)
    board = text.split("\nboard\n")[1].split("\n" + pictures[1] if len(pictures) > 1 else "\0")[0]
    things = {word for word in pictures if word not in ("board", "portals", "moveDownLayer")}
    things |= named(letter for letter in LETTERS if f" {letter}" in board)
    things |= named(re.findall(r'"(\w+)": {', text)) | asked(
        re.findall(r"^aim (\S+)", text, re.MULTILINE)
    )
    outline, _, theme = text.split("\n")[0].strip("# .").partition(": ")
    background = re.search(r"^background (\w+)", text, re.MULTILINE)[1]
    return things, [
        outline.lower(),
        theme.split(", ")[0],
        background,
        *(["boss"] if "\nboss " in text else []),
    ]


def targets(hard, last):
    """How many of the solver's games shall be won: easy after each hard level, then less and less."""
    news = {FIRST_PORTALS, *(theme["since"] for theme in THEMES if theme["is_new"])}
    wanted, since = {}, 30
    for number in range(33, last + 1):
        ahead = min(level for level in [*hard, 1001] if level >= number)
        wave = (number - since) / (ahead - since)
        wanted[number] = 0.94 - (0.22 + 0.0001 * number) * wave
        if number in hard:
            wanted[number], since = 0.55 - 0.0001 * number, number
        if number in news:
            wanted[number] = 0.93
    return wanted


class Sequence:
    """Plans one level after the other. No theme, feature, outline or background comes back too soon.
    What is new comes more often, and so does what hasn't been seen for long."""

    def __init__(self, hard, last, existing):
        self.rng = random.Random(7)
        self.outlines = read_outlines()
        self.hard = hard
        self.wanted = targets(hard, last)
        finished = {number: read_level(text) for number, text in existing.items()}
        self.shown = {number: things for number, (things, _) in finished.items()}
        self.seen = {}  # in which levels there is what
        self.plans = {}
        self.tried = {}  # themes of which a level came out weak
        for number, (things, others) in finished.items():
            self.remember(number, [*things, *others])
        # The hard ones first, so that what they test isn't practised right beside them.
        for number in sorted(range(33, last + 1), key=lambda number: number not in hard):
            if number not in finished:
                free = [b for b in BACKGROUNDS if self.distance(b, number) > 3]
                self.plan(number, self.choose_theme(number), self.rng.choice(free))

    def remember(self, number, things):
        for thing in things:
            self.seen.setdefault(thing, set()).add(number)

    def distance(self, what, number):
        """To the nearest other level that has it."""
        return min(
            (abs(number - other) for other in self.seen.get(what, ()) if other != number),
            default=1000,
        )

    def stands_beside(self, number):
        return self.shown.get(number - 1, set()) | self.shown.get(number + 1, set())

    def weight(self, theme, number):
        things = things_in(theme)
        if self.distance(theme["name"], number) < 12 or things & self.stands_beside(number):
            return 0
        if number in self.hard and not suits_hard(theme):
            return 0
        if theme["boss"]:
            return 10000 if self.distance("boss", number) > 24 else 0
        # What one has just met is practised: it needn't have been away for long.
        is_fresh = number - theme["since"] < 30
        fresh = 3 if is_fresh else 0.3 + theme["since"] / number
        longed_for = (
            60 if is_fresh else max(min(self.distance(thing, number), 60) for thing in things)
        )
        return (
            fresh
            * min(self.distance(theme["name"], number), 60)
            * (5 + longed_for)
            * (0.4 if theme["is_new"] else 1)
        )

    def known(self, number):
        """The themes that may come there. What was just met rests for a level, unless a hard one tests it."""
        return [theme for theme in THEMES if theme["since"] <= number + (number in self.hard)]

    def choose_theme(self, number):
        themes = self.known(number)
        new = [theme for theme in themes if theme["since"] == number and theme["is_new"]]
        return new[0] if new else self.draw(themes, number)

    def is_due(self, theme, number):
        """Whether it practises or tests what was met lately."""
        return any(
            features(theme) & NEWS.get(lesson, set())
            for lesson in lessons_before(number, self.hard)
        )

    def draw(self, themes, number):
        """One of them; those that are due come first. A hard level rather repeats what stands beside it
        than leaves out what is new."""
        due = [theme for theme in themes if self.is_due(theme, number)]
        fitting = [theme for theme in due if self.weight(theme, number)]
        if number in self.hard:
            fitting = fitting or [theme for theme in due if suits_hard(theme)]
        themes = fitting or themes
        return self.rng.choices(themes, [self.weight(theme, number) + 1e-6 for theme in themes])[0]

    def choose_outlines(self, theme, number):
        """Three to try; the roomy ones for hard levels."""
        suits = [outline for outline in self.outlines if Lesson.fits(number, outline)]
        if number == FIRST_PORTALS:
            suits = [outline for outline in suits if outline.gaps]
        elif number < FIRST_PORTALS + 2:
            suits = [outline for outline in suits if not outline.gaps]
        elif FIRST_PORTALS in lessons_before(number, self.hard):
            suits = [
                outline for outline in suits if outline.gaps or "moveDownLayer" in theme["places"]
            ]
        if "moveDownLayer" in theme["places"]:
            suits = [outline for outline in suits if outline.is_open]
        roomy = [
            outline
            for outline in suits
            if len(outline.cells) >= (58 if number in self.hard else 40)
        ]
        if self.is_due(theme, number):  # who still learns needs room
            roomy = [
                outline for outline in roomy if len(outline.reached) >= 50 and not outline.gaps
            ] or roomy
        order = {
            outline.name: min(60, *(self.distance(name, number) for name in outline.alike))
            + self.rng.random()
            for outline in suits
        }
        return sorted(roomy or suits, key=lambda outline: order[outline.name], reverse=True)[:3]

    def choose_guards(self, theme, number):
        """What stands in the way besides, in the order in which it is taken."""
        beside = self.stands_beside(number)
        free = [
            guard
            for guard in GUARDS
            if guard[0] <= number and not named([guard[1]]) & (things_in(theme) | beside)
        ]
        free = [guard for guard in free if guard[2] not in theme["name"]]
        if any(kind in theme["more"] for kind in ("collect1", "collect2", "spiral")):
            # A grate opens only for what can be matched.
            free = [guard for guard in free if guard[1] != "grate"]
        return self.rng.sample(free, min(2, len(free)))

    def choose_cover(self, theme, number, is_new):
        """How much of the board holds something: more as the game goes on and before a hard level."""
        wave = number - max([30, *(level for level in self.hard if level < number)])
        usual = 0.18 + 0.1 * min(1, number / 300) + 0.005 * min(wave, 10)
        return 0.14 if is_new else usual * (0.75 if self.is_due(theme, number) else 1)

    def choose_length(self, theme, number, is_new):
        if is_new or theme["risk"] or only_counts(theme):
            return 13
        return self.rng.randint(15, 24) + 5 * (number in self.hard)

    def plan(self, number, theme, background):
        """How to draw the level, which from now on counts as standing there."""
        for levels in self.seen.values():
            levels.discard(number)
        is_new = number == FIRST_PORTALS or theme["since"] == number and theme["is_new"]
        outlines = self.choose_outlines(theme, number)
        guards = self.choose_guards(theme, number)
        self.shown[number] = things_in(theme) | named(guard[1] for guard in guards)
        seen = [
            theme["name"],
            background,
            *self.shown[number],
            *(outline.name for outline in outlines),
        ]
        self.remember(number, seen + ["boss"] * theme["boss"])
        self.plans[number] = dict(
            id=number, theme=theme, outlines=outlines, guards=guards, background=background,
            is_new=is_new, is_hard=number in self.hard,
            target=self.wanted[number], cover=self.choose_cover(theme, number, is_new),
            length=self.choose_length(theme, number, is_new),
        )  # fmt: skip

    def plan_another(self, number):
        """For a level that came out weak: something that wasn't tried near it."""
        old = self.plans[number]
        tried = self.tried.setdefault(number, [])
        tried.append(old["theme"])
        near = [
            self.plans[other]["theme"]
            for other in range(number - 8, number + 9)
            if other in self.plans
        ]
        known = self.known(number)
        themes = [
            theme for theme in known
            if theme not in near + tried and not theme["is_new"] and not theme["boss"]
        ]  # fmt: skip
        if old["theme"]["boss"]:  # who is rare: another board for him
            themes = [theme for theme in known if theme["boss"]]
        due = [theme for theme in known if self.is_due(theme, number)]
        if number in self.hard and due and not any(theme in due for theme in themes):
            themes = due  # and for what has to be tested
        self.plan(number, self.draw(themes or known, number), old["background"])
