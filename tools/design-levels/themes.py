"""Reads themes.txt, which tells its notation."""

import pathlib

RAIN = {"probability": 0.6, "on_start": True}
SELDOM = {"probability": 0.06, "on_start": False}


def pairs(text):
    """ "jelly area 1, beton wall 2" as a dictionary from the first words."""
    return dict((part.split(None, 1) + [""])[:2] for part in text.split(", ") if part)


def read_theme(line):
    title, aims, places, options = (line.split(" | ") + ["", ""])[:4]
    since, name = title.split(None, 1)
    options = pairs(options)
    more = {kind: RAIN for kind in options.get("rain", "").split()}
    more |= {kind: SELDOM for kind in options.get("seldom", "").split()}
    if "items" in options:
        more["findUnder"] = {"on_start": int(options["items"])}
    return dict(
        since=int(since), name=name, aims=aims.split(", "), places=pairs(places), more=more,
        is_new="new" in options, boss="boss" in options, colours=options.get("colours", ""),
        risk=int(options.get("risk", 0)) / 100,
    )  # fmt: skip


LINES = [
    line
    for line in pathlib.Path(__file__)
    .with_name("themes.txt")
    .read_text(encoding="utf-8")
    .splitlines()
    if line and line[0] != "#"
]
THEMES = [read_theme(line) for line in LINES if not line.startswith("guard")]
GUARDS = [(int(words[1]), *words[2:]) for words in map(str.split, LINES) if words[0] == "guard"]
