"""Whether the walk graph holds together, and whoever walks on it is drawn before and behind the
right things."""
import math

from check_map import name_of, subtree
from faults import demand
from space import AWAY, PERSON, ground_of, on_screen
from tracks import NUMBERS, VAN

LARGEST = 2**31  # of the numbers by which the game remembers edges


def track_of(vertex):
    return vertex.get("h", 0)


def day_of(vertex):
    return vertex.get("md", 0)


def check_tracks(world, soft, days):
    """`soft` are the pictures through which one can walk."""
    vertices = {vertex["i"]: vertex for vertex in world.graph["a"]}
    named = dict(world.graph["ti"])
    for vertex in vertices.values():
        check_edges(vertex, vertices)
    pens = {number for name, number in named.items() if name.startswith("pen-")}
    for track in (*NUMBERS.values(), VAN):
        for day in range(1, days + 1):
            parts = count_parts(vertices, track, day, pens)
            demand(parts == 1, "track", track, "on day", day, "falls into", parts, "parts")
    check_sorting(world, vertices.values(), soft)
    demand({"service-orders-start", "service-order-finish"} <= set(named), "the van has no track")
    is_known = world.reached <= set(world.tapped)
    demand(is_known, "the table of reachable things names unknown ones")
    for number, thing in world.tapped.items():
        is_reached = not thing["_ca"].get("caa") or number in world.reached
        demand(is_reached, name_of(thing), "can be reached by nobody", ground_of(thing["pos"]))
    return named, vertices


def check_edges(vertex, vertices):
    number, place = vertex["i"], vertex["p"].values()
    demand(vertex["c"], "vertex", number, "leads nowhere")
    for other_number, length in vertex["c"]:
        edge = "edge", number, other_number
        other = vertices.get(other_number)
        if not demand(other and [number, length] in other["c"], *edge, "is one-sided"):
            continue
        demand(track_of(other) == track_of(vertex), *edge, "joins two kinds of track")
        is_true = abs(length - math.dist([*place], [*other["p"].values()])) < 0.01
        demand(is_true, *edge, "has a wrong length")
        code = min(number, other_number) * 100000 + max(number, other_number)
        demand(code < LARGEST, *edge, "has a number too large")


def count_parts(vertices, track, day, pens):
    """Into how many parts a track falls on a day, without those of animals that stay at home."""
    left = {
        number
        for number, vertex in vertices.items()
        if track_of(vertex) == track and day_of(vertex) <= day
    }
    parts = 0
    while left:
        part, waiting = set(), {left.pop()}
        while waiting:
            here = waiting.pop()
            part.add(here)
            waiting |= left & {number for number, _ in vertices[here]["c"]}
            left -= waiting
        parts += not part & pens
    return parts


def check_sorting(world, vertices, soft):
    solid = [
        (thing, group.get("hod", math.inf))
        for group in subtree(world.root)
        if "b" not in group
        for thing in group["o"]
        if thing["size"]["y"] > 0.45 and thing["sn"] not in soft
    ]
    for vertex in vertices:
        if track_of(vertex) != VAN:
            for thing, gone in solid:
                if day_of(vertex) < gone:
                    check_order(*ground_of(vertex["p"]), thing)


def check_order(x, z, thing):
    """Whoever stands clearly before a thing must cover it, and be covered behind it."""
    if not touches(thing, x, z):
        return
    (thing_x, thing_z), size = ground_of(thing["pos"]), thing["size"]
    is_before = x < thing_x - size["x"] / 2 or z < thing_z - size["z"] / 2
    is_behind = x > thing_x + size["x"] / 2 or z > thing_z + size["z"] / 2
    if is_before != is_behind:
        is_right = (AWAY * (x + z) - PERSON < depth_of(thing)) == is_before
        place = f"{x:.1f} {z:.1f}"
        demand(is_right, "somebody at", place, "is sorted wrongly against", name_of(thing))


def touches(thing, x, z):
    """Do the picture of a thing and somebody at (x, z) overlap on the screen?"""
    size = thing["size"]
    foot = size["x"] + size["z"]
    thing_x, thing_y = on_screen(*ground_of(thing["pos"]))
    person_x, person_y = on_screen(x, z)
    above = person_y - thing_y
    return (
        abs(thing_x - person_x) < 0.354 * foot + 0.3
        and above + 0.18 * foot > -1
        and above < size["y"] + 0.18 * foot
    )


def depth_of(thing):
    """Isometric::depthOf, by which the game sorts."""
    place, size, anchor = thing["pos"], thing["size"], thing["sa"]
    x, y, z = (place[axis] - size[axis] / 2 + anchor[axis] * size[axis] for axis in "xyz")
    return AWAY * (x + z) - 0.5 * y - (place["y"] + size["y"] / 2)
