#!/usr/bin/env python3
"""Gives levels more moves, or fewer, where a careful player finds them harder or easier than their place asks.

    tools/design-levels/moves.py . FIRST LAST
"""

import pathlib
import re
import sys

import design

GAMES = 200


def settle(moves, careful, is_hard):
    """Leaves alone what is within reach of chance."""
    won = design.share_won(careful, moves)
    if is_hard and not 0.57 <= won <= 0.72:
        return design.moves_for(careful, 0.65)
    if not is_hard and won < 0.82:
        return max(moves, design.moves_for(careful, 0.85))
    return moves


def look_at(number):
    file = pathlib.Path(sys.argv[1]) / "levels" / f"{number:02}.txt"
    text = file.read_text(encoding="utf-8")
    old = int(re.search(r"^moves (\d+)", text, re.MULTILINE)[1])
    new = settle(
        old, design.judge.play(text, "careful", GAMES), number in design.hard_levels(sys.argv[1])
    )
    if new != old:
        file.write_text(
            re.sub(r"^moves \d+", f"moves {new}", text, count=1, flags=re.MULTILINE),
            encoding="utf-8",
        )
    return number, old, new


def main():
    with design.judges(sys.argv[1]) as pool:
        for number, old, new in pool.imap(look_at, range(int(sys.argv[2]), int(sys.argv[3]) + 1)):
            if new != old:
                print(f"{number}: {new} moves instead of {old}", flush=True)


if __name__ == "__main__":
    main()
