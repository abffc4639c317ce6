#!/usr/bin/env python3
"""table.py FOLDER REPORT > table.md: what design.py has made, a line for each level."""

import json
import pathlib
import re
import sys

folder, report = pathlib.Path(sys.argv[1]), pathlib.Path(sys.argv[2])
rows = {row["id"]: row for row in map(json.loads, report.read_text(encoding="utf-8").splitlines())}
print("| level | what it is | features | aims | moves | solver % | random % | careful % | median |")
print("|---|---|---|---|---|---|---|---|---|")
for number, row in sorted(rows.items()):
    text = (folder / f"{number:02}.txt").read_text(encoding="utf-8")
    pictures = re.findall(r"^([a-z]\w+)$", text, re.MULTILINE)
    features = [word for word in pictures if word != "board"]
    features += [word for word in re.findall(r'"(\w+)": {', text) if word not in features]
    features += [name for sign, name in {"@": "spiral", "M": "mysteryCell"}.items() if f" {sign}" in text and name not in features]
    aims = [" ".join(words.split()[:2]) for words in re.findall(r"^aim (.*)$", text, re.MULTILINE)]
    shares = " | ".join(f"{100 * row[key]:.0f}" for key in ("solver", "random", "careful"))
    weak = "" if row["good"] else " (weak)"
    print(f"| {number} | {row['title'][:-1]}{weak} | {', '.join(features)} | {', '.join(aims)} | {row['moves']} | {shares} | {row['median']:.0f} |")
