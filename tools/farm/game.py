"""What the game knows of scenes: the kinds of their steps, and what everybody can do there. The game
itself is asked, and built for that if it has changed. Beside it the results that a task can have."""
import json
import pathlib
import subprocess
from enum import IntEnum

PROJECT = pathlib.Path(__file__).parents[2]


def run(command, *words, **how):
    ended = subprocess.run([PROJECT / command, *words], **how)
    if ended.returncode:
        raise SystemExit(ended.returncode)
    return ended.stdout


print("Building the game", flush=True)
run("tools/build", "dev", "play")
told = json.loads(run("build/dev/play", "--story", stdout=subprocess.PIPE, text=True))

Step = IntEnum("Step", told["steps"])
ACTIONS = told["people"]  # of each of them, and whether they need a thing on the map

BUILDING = 1  # while a timer runs
DONE = 10
CHOICES = 11, 12, 13  # and what costs something, from 14 on
