"""Whether dialogs and remarks can be shown, and are there in every language."""
import csv
import re

from faults import demand
from game import Step

STARTED_BY_NAME = {"welcome-intro", "loc1-ticketoffice-sweepleaves"}
LONGEST, LONGEST_IN_BUBBLE, LONGEST_REMARK = 150, 60, 66
# How many remarks each occasion has.
REMARKS = {
    "hero_welcome_day1": 5,
    "hero_welcome": 12,
    "hero_watering": 5,
    "hero_play_tablet": 7,
    "hero_make_selfie": 7,
    "hero_bushes_trees": 6,
    "hero_flowers": 8,
    "hero_book": 6,
    "hero_fountains": 4,
    "hero_bench": 4,
    "hero_swing": 4,
    "hero_main_house": 6,
    "hero_tree_with_swing": 3,
    "hero_fair_fruis": 4,
    "hero_water_supply": 3,
    "hero_scarecrow": 4,
    "hero_bicycle": 4,
    "hero_phoning": 4,
    "animals_all": 4,
    "dog_all": 4,
    "turkey_all": 3,
    "redbird_all": 3,
}


def letters(text):
    return re.sub(r"\*.\*|\*\*|\|", "", text)


def check_dialogs(talks, tasks):
    """Answers them by their names. `tasks` are the numbers of all tasks."""
    portraits = {portrait["i"]: portrait for portrait in talks["h"]}
    dialogs = {}
    for dialog in talks["d"]:
        name, phrases = dialog["i"], dialog["p"]
        demand(name not in dialogs, "two dialogs", name)
        dialogs[name] = dialog
        if not demand(phrases, name, "is empty"):
            continue
        speakers, sides = ({phrase.get(key) for phrase in phrases} for key in ("h", "hp"))
        demand(len(sides) > 1 or len(speakers) == 1, name, "has everybody on one side")
        is_bubble = "h" not in phrases[0]
        for phrase in phrases:
            check_text(name + ":", phrase["t"], LONGEST_IN_BUBBLE if is_bubble else LONGEST)
            if is_bubble or check_speaker(name + ":", phrase, portraits):
                check_phrase(name + ":", phrase, tasks)
    for name in STARTED_BY_NAME:
        demand(name in dialogs, "dialog", name, "missing")
    return dialogs


def check_text(where, text, longest):
    without_colours = re.sub(r"\*[1-4]\*[^*|]+\*\*", "", text)
    demand("*" not in without_colours, where, "markup", text)
    is_plain = "[" not in text and "\n" not in text
    demand(is_plain, where, "sign that the label reads itself", text)
    names = set(re.findall(r"\{.*?\}", text))
    demand(names <= {"{name}", "{dog}"}, where, "unknown name", text)
    length = len(letters(text))
    demand(length <= longest, where, "too long", length, text)


def check_speaker(where, phrase, portraits):
    if not demand(phrase["h"] in portraits, where, "unknown speaker", phrase["h"]):
        return False
    portrait = portraits[phrase["h"]]
    for key, known, what in (("he", "e", "mood"), ("hb", "b", "ground")):
        value = phrase.get(key)
        demand(value is None or value in dict(portrait[known]), where, what, value)
    return True


def check_phrase(where, phrase, tasks):
    task = phrase.get("ti", 0)
    demand(task == 0 or task in tasks, where, "announces unknown task", task)
    playable = {Step.HeroAction, Step.RotateTo, Step.DialogAutoAnimations}
    kinds = {step["t"] for step in phrase.get("a", [])}
    demand(kinds <= playable, where, "action that no dialog plays")


def check_remarks(phrases):
    counts = {occasion: len(remarks) for occasion, remarks in phrases.items()}
    is_complete = list(counts.items()) == list(REMARKS.items())
    demand(is_complete, "short phrases: wrong batches")
    for text in (
        part for remarks in phrases.values() for line in remarks for part in line.split("/")
    ):
        is_right = 0 < len(text) <= LONGEST_REMARK and "*" not in text and "[" not in text
        demand(is_right, "short phrase", len(text), text)


def texts_of(book, talks, phrases):
    for day in book["d"]:
        yield day["n"]
        yield from (task["t"] for task in day["t"])
    for dialog in talks["d"]:
        yield from (phrase[key] for phrase in dialog["p"] for key in ("t", "fn") if key in phrase)
    yield from (portrait["n"] for portrait in talks["h"])
    for remarks in phrases.values():
        yield from remarks


def signs(text):
    """What every language must have, in whatever order."""
    return sorted(re.findall(r"\{\w+\}|\*\d\*|\*\*|\||/", text))


def check_languages(texts, path):
    with open(path, encoding="utf-8", newline="") as file:
        lines = {key: (english or key, *others) for key, english, *others in csv.reader(file)}
    for text in texts:
        if demand(text in lines, "in no other language:", text):
            for said in lines[text]:
                is_same = said and signs(said) == signs(text)
                demand(is_same, "says something else:", said or "nothing", "for", text)
