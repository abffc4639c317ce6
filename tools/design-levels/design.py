#!/usr/bin/env python3
"""Designs levels as files for tools/make-levels, with the solver as judge.

    tools/design-levels/design.py . FIRST LAST levels [DRAFTS]

It draws each level many times, lets three players play every draft, and keeps the best. Levels that the
folder already holds stay as they are: delete those that shall be made anew. The others are reported, a
line of JSON for each.
"""

import importlib.machinery
import itertools
import json
import multiprocessing
import pathlib
import random
import re
import statistics
import subprocess
import sys

from draft import Draft
from sequence import Sequence

LOST = 200
PATIENCE = 6  # themes that are tried for a level before a weak one is taken
AIMS = 8  # a game's first number that belongs to an aim


class Judge:
    def __init__(self, project):
        tool = importlib.machinery.SourceFileLoader(
            "make_levels", f"{project}/tools/make-levels"
        ).load_module()
        self.read_level = tool.read_level
        self.program = subprocess.Popen(
            [f"{project}/build/release/judge"],
            cwd=project,
            stdin=subprocess.PIPE,
            stdout=subprocess.PIPE,
            text=True,
        )

    def play(self, text, player, runs, seed=1):
        """A list of numbers for each game; src/programs/judge.cpp tells which."""
        level = json.dumps(self.read_level(text))
        self.program.stdin.write(f"{runs} {seed} {player} {level}\n")
        self.program.stdin.flush()
        games = []
        while line := self.program.stdout.readline().strip():
            games.append([float(number) for number in line.split()])
        return games


def share_won(games, moves):
    return sum(game[0] <= moves for game in games) / len(games)


def completion(won, aim):
    """The move that completes an aim, on average."""
    return statistics.mean(game[AIMS + aim] for game in won)


def is_tight(games):
    """Few moves to choose from, and often none."""
    return (
        statistics.mean(game[4] for game in games) < 6.5
        or statistics.mean(game[2] for game in games) > 0.4
    )


def fit(judge, draft):
    """Asks for as much as fills the level. Where the board itself says how much, covers get thicker or
    thinner, and other aims follow."""
    length = draft.plan["length"]
    for runs in (16, 24, 40, 60):
        won = [game for game in judge.play(draft.text(), "solver", runs) if game[0] < LOST]
        if len(won) < (0.95 - draft.plan["theme"]["risk"]) * runs or is_tight(won):
            return False
        if draft.score:
            draft.score = max(
                50, 10 * round(draft.score * length / statistics.mean(game[0] for game in won) / 10)
            )
            continue
        ends = [completion(won, i) for i in range(len(draft.aims))]
        last = max(
            (end for end, aim in zip(ends, draft.aims) if not aim["is_free"]), default=length
        )
        for end, aim in zip(ends, draft.aims):
            if aim["is_free"]:
                draft.ask(aim, aim["quantity"] * last / end)
            elif end < 0.7 * max(last, length):
                draft.thicken(aim, 1)
            elif end > 1.4 * length:
                draft.thicken(aim, -1)
        if not 5 < last < 45:
            return False
    return draft.score or 10 <= last <= 32


def facts_of(solver, random_player, moves, risk):
    """How a level plays, from the games of two players. `risk` is the share that bad luck may end."""
    won = [game for game in solver if game[0] < LOST]
    if not won:
        return None
    needed = sorted(game[0] for game in won)
    length = statistics.mean(needed)
    ends = [completion(won, i) for i in range(len(won[0]) - AIMS)]
    return dict(
        moves=moves,
        solver=share_won(solver, moves),
        random=share_won(random_player, moves),
        median=needed[len(won) // 2],
        length=length,
        spread=(needed[len(won) * 3 // 4] - needed[len(won) // 4]) / needed[len(won) // 2],
        never=max(0, 1 - len(won) / len(solver) - risk),
        opening=statistics.mean(game[1] > 0 or game[3] > 0 for game in solver),
        shuffles=statistics.mean(game[2] for game in solver),
        choices=statistics.mean(game[4] for game in solver),
        empty=statistics.mean(game[5] for game in solver),
        waits=statistics.mean(game[6] > 8 or game[7] > 12 for game in solver),
        ends=min(ends) / length if any(ends) else 1,  # a boss has no aims that end
    )


def moves_for(games, share):
    """How many let a player win so many of the games that can be won."""
    needed = sorted(game[0] for game in games if game[0] < LOST)
    return int(needed[min(len(needed) - 1, round(share * len(needed)))])


def choose_moves(plan, solver, careful):
    """The solver's share of games is planned. But whoever looks twice finds a hard level hard, and no other."""
    moves = moves_for(solver, plan["target"])
    if plan["is_hard"]:
        return min(max(moves, moves_for(careful, 0.6)), moves_for(careful, 0.68))
    return max(moves, moves_for(careful, 0.84))


def rate(judge, draft, runs):
    """Sets the moves, and tells how the level plays. The more points, the better it is."""
    solver, random_player, careful = (
        judge.play(draft.text(), player, runs, seed=1000)
        for player in ("solver", "random", "careful")
    )
    draft.moves = choose_moves(draft.plan, solver, careful)
    facts = facts_of(solver, random_player, draft.moves, draft.plan["theme"]["risk"])
    facts["careful"] = share_won(careful, draft.moves)
    facts["points"] = (
        facts["solver"] - facts["random"]
        + 0.5 * min(facts["ends"], 0.9)
        - 0.5 * facts["spread"] - facts["shuffles"] - 10 * facts["opening"] - 5 * facts["never"]
        - 2 * facts["waits"] - 0.05 * facts["empty"]
        + 0.03 * min(facts["choices"], 10) - 0.02 * abs(facts["length"] - draft.plan["length"])
    )  # fmt: skip
    return facts


def weaknesses(facts):
    """What a player would complain of."""
    found = dict(
        luck=facts["solver"] - facts["random"] < 0.3 or facts["spread"] > 0.6,
        short=facts["moves"] < 11,
        long=facts["moves"] > 38,
        uneven=facts["ends"] < 0.65,  # one aim is done long before the others
        tight=facts["choices"] < 7 or facts["shuffles"] > 0.2 or facts["opening"] > 0.01,
        lost=facts["never"] > 0.01,  # whatever the player does
        idle=facts["waits"] > 0.08,  # nine moves achieve nothing, or 13 nothing that was asked for
        hollow=facts["empty"] > 3,  # the pieces don't get there
    )
    return [name for name, is_so in found.items() if is_so]


def sound_drafts(plan, most):
    """Those worth playing. There may be none, where the neighbours have all that the theme goes with."""
    rng = random.Random(f"{plan['id']} {plan['attempt']}")
    drafts = (Draft(plan, plan["outlines"][attempt % 3], rng) for attempt in range(100))
    return itertools.islice((draft for draft in drafts if draft.is_sound()), most)


def design(plan):
    """The best of several good drafts, and how it plays. Nothing when none can be played."""
    found = []
    for attempt, draft in enumerate(sound_drafts(plan, plan["drafts"] * 5)):
        if fit(judge, draft):
            facts = rate(judge, draft, 80)
            found.append((not weaknesses(facts), facts["points"], attempt, draft))
            if sum(good for good, *_ in found) == plan["drafts"]:
                break
    best = [(rate(judge, draft, 300), draft) for *_, draft in sorted(found, reverse=True)[:2]]
    if not best:
        return None, None
    facts, draft = max(best, key=lambda pair: (not weaknesses(pair[0]), pair[0]["points"]))
    return draft, facts


def hard_levels(project):
    table = (pathlib.Path(project) / "src/game/player/generated_score.cpp").read_text(
        encoding="utf-8"
    )
    return [
        int(number) for number in re.findall(r"\d+", table.split("HardLevels{")[1].split("}")[0])
    ]


def start_judge(project):
    global judge
    judge = Judge(project)


def judges(project):
    """Processes that judge levels side by side, with the rules as they are now."""
    subprocess.run([f"{project}/tools/build", "release", "judge"], check=True)
    return multiprocessing.Pool(3, start_judge, [project])


def task(sequence, number, attempt, drafts):
    """What to design: a plan of which there are drafts, if ten plans are enough to find one."""
    for _ in range(10):
        plan = dict(
            sequence.plans[number],
            attempt=attempt,
            drafts=drafts,
            beside=sequence.stands_beside(number),
        )
        if plan["is_new"] or any(sound_drafts(plan, 1)):
            break
        sequence.plan_another(number)
    return plan


def main():
    project, first, last, folder = (
        sys.argv[1],
        int(sys.argv[2]),
        int(sys.argv[3]),
        pathlib.Path(sys.argv[4]),
    )
    drafts = int(sys.argv[5]) if len(sys.argv) > 5 else 3
    folder.mkdir(parents=True, exist_ok=True)
    files = {number: folder / f"{number:02}.txt" for number in range(1, 1001)}
    existing = {
        number: file.read_text(encoding="utf-8") for number, file in files.items() if file.exists()
    }
    sequence = Sequence(hard_levels(project), 1000, existing)
    wanted = [number for number in sequence.plans if first <= number <= last]
    with judges(project) as pool:
        attempt = 0
        while wanted:
            attempt += 1
            weak = []
            tasks = [task(sequence, number, attempt, drafts * min(attempt, 3)) for number in wanted]
            for number, (draft, facts) in zip(wanted, pool.imap(design, tasks)):
                if draft and (not weaknesses(facts) or attempt >= PATIENCE):
                    files[number].write_text(draft.text(), encoding="utf-8")
                    print(
                        json.dumps(
                            dict(
                                id=number, title=draft.title(), good=not weaknesses(facts), **facts
                            )
                        ),
                        flush=True,
                    )
                else:
                    weak.append(number)
            for number in weak:
                if not sequence.plans[number]["is_new"]:
                    sequence.plan_another(number)
            wanted = weak


if __name__ == "__main__":
    main()
