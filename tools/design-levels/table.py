#!/usr/bin/env python3
"""Tells how levels play, a line for each, and what is weak about them (see `weaknesses` in design.py).

    tools/design-levels/table.py . FIRST LAST
"""

import pathlib
import re
import sys

import design
from sequence import read_level, untested

GAMES = 200
RISKS = {"timer": 0.2, "negativeFlying": 0.1}  # what may end a game by bad luck, and how often


def text_of(number):
    return (pathlib.Path(sys.argv[1]) / "levels" / f"{number:02}.txt").read_text(encoding="utf-8")


def row(number):
    text = text_of(number)
    moves = int(re.search(r"^moves (\d+)", text, re.MULTILINE)[1])
    solver, random_player, careful = (
        design.judge.play(text, player, GAMES, seed=1000)
        for player in ("solver", "random", "careful")
    )
    risk = max([share for thing, share in RISKS.items() if thing in text], default=0)
    facts = design.facts_of(solver, random_player, moves, risk)
    features, _ = read_level(text)
    weak = design.weaknesses(facts) if facts else ["never won"]
    weak += [
        f"like {other}"
        for other in (number + 1,)
        if other <= 1000 and features & read_level(text_of(other))[0]
    ]
    weak += [f"no {new}" for new in untested(features, number, design.hard_levels(sys.argv[1]))]
    aims = [" ".join(words.split()[:2]) for words in re.findall(r"^aim (.*)$", text, re.MULTILINE)]
    shares = [
        f"{100 * design.share_won(games, moves):.0f}" for games in (solver, careful, random_player)
    ]
    name = text.split("\n")[0].strip("# .")
    return [
        number,
        name,
        ", ".join(aims),
        moves,
        *shares,
        f"{facts['median']:.0f}" if facts else "",
        ", ".join(weak),
    ]


def main():
    print(
        "| level | what it is | aims | moves | solver % | careful % | random % | median need | weak |"
    )
    print("|---|---|---|---|---|---|---|---|---|")
    with design.judges(sys.argv[1]) as pool:
        for cells in pool.imap(row, range(int(sys.argv[2]), int(sys.argv[3]) + 1)):
            print("| " + " | ".join(map(str, cells)) + " |", flush=True)


if __name__ == "__main__":
    main()
