"""The map's things, and the groups in which they change, as the game reads them."""
from space import AWAY, PERSON, vector

CATEGORIES = {
    "Bush": 1,
    "Bench_Right": 8,
    "Bench_Left": 9,
    "Flowers": 10,
    "Fountain": 13,
    "MainBuilding": 1001,
    "TreeWithSwing": 1002,
    "FairFruits": 1003,
    "WaterSupply": 1004,
    "Scarecrow": 1005,
    "DogHouse": 1006,
    "DogFoodBowl": 1010,
    "ChairForOmmelineTeaing": 1011,
    "Bicycle": 1012,
    "ChairForGrandpaTeaing": 1013,
    "VidazSwing": 1014,
}
BUILDINGS = {
    "Field": 1,
    "Barn": 2,
    "Factory": 3,
    "AnimalHouse": 4,
    "Orders": 5,
    "OrdersCar": 6,
    "GrowUpEventBuilding": 7,
    "FarmName": 8,
    "EntranceGate": 9,
    "MultipleRewardedVideo": 10,
}
TAPPED_FLAT, TAPPED_STANDING = 2, 1  # what a finger meets
FARTHEST = 92  # of all land, as x + z: behind it lies what is on the ground
LYING = 30  # the layer of things on the ground, above all that belongs to the ground itself


def standing_anchor(width, height, depth):
    """Sorting subtracts a box's height, so a tall thing would cover people in front of it. This
    anchor takes that back: everything sorts by the middle of its foot, like a person."""
    share = 0.5 + (height - PERSON) / (AWAY * (width + depth))
    return vector(share, 0, share)


def layer_anchor(x, z, width, height, depth, layer):
    """Things on the ground lie behind all that stands, in the order of their layers."""
    wanted = (FARTHEST - layer) - (x + z)
    share = (wanted + (width + depth) / 2 + height / AWAY) / (width + depth)
    return vector(share, 0, share)


def flat_sprite(look, x, z, width, depth, layer):
    return {
        "sa": layer_anchor(x, z, width, 0, depth, layer),
        "sc": 0,
        "sn": look,
        "pos": vector(x, 0, z),
        "size": vector(width, 0, depth),
    }


def seen_box(thing):
    """Middle and size of what is seen and pressed, and its anchor. People walk by the foot."""
    if "seen" in thing.flags:
        *box, anchor = map(float, thing.flags["seen"].split(","))
        return *box, vector(anchor, 0, anchor)
    height = float(thing.flags.get("tall", thing.height))
    anchor = standing_anchor(thing.width, height, thing.depth)
    return thing.x, height / 2, thing.z, thing.width, height, thing.depth, anchor


def write_tap(thing):
    sound, _, particles = thing.flags["tap"].partition(":")
    written = {"daa": True}
    if thing.category:
        written["caa"] = CATEGORIES[thing.category]
    written["cs"] = sound
    if particles:
        written["cps"] = particles
    return written | {"i": thing.tap_number}


def write_thing(thing, order=0):
    is_flat, is_tapped = "flat" in thing.flags, "tap" in thing.flags
    x, y, z, width, height, depth, anchor = seen_box(thing)
    if is_flat:
        anchor = layer_anchor(x, z, width, height, depth, LYING + order / 100)
    written = {"sa": anchor, "sc": 0}
    if is_tapped:
        written["ct"] = TAPPED_FLAT if is_flat else TAPPED_STANDING
    written["sn"] = thing.first_look
    if "mirror" in thing.flags:
        written["fx"] = 1
    if "b" in thing.flags:
        kind, number = thing.flags["b"].split(":")
        written["b"] = {"t": BUILDINGS[kind], "id": int(number)}
    written["pos"], written["size"] = vector(x, y, z), vector(width, height, depth)
    if is_tapped:
        written["_ca"] = write_tap(thing)
    if "anim" in thing.flags:
        rate, pictures = thing.flags["anim"].split(":")
        written["anim"] = {"f": int(rate), "sp": pictures.split(","), "st": []}
    if thing.looks:
        written["_s"] = [{"si": state, "st": look, "atc": 1} for state, look in thing.looks.items()]
    if thing.name:
        written["i"] = thing.name
    return written


def variant_icons(node):
    """For each variant of a group, the icon of the last thing that shows it."""
    looks = {state: look for thing in node.things for state, look in thing.looks.items()}
    return [[state, "icon_" + looks[state]] for state in sorted(looks) if state.startswith("var")]


def write_node(node, order):
    """`order` counts the things: what comes later lies on top."""
    things = [write_thing(thing, next(order)) for thing in node.things]  # before the children's
    written = {"g": [write_node(child, order) for child in node.children], "o": things}
    if node.kind == "group":
        written["sgi"] = node.words[0]
        if icons := variant_icons(node):
            written["si"] = icons
    if node.kind == "when":
        written["vis"] = [[state, 0] for state in node.words]
    for word, key in (("hide", "hod"), ("dark", "bud")):
        if word in node.words:
            written[key] = int(node.words[node.words.index(word) + 1])
    return written
