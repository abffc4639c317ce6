"""The turkey: holds himself like a mayor, and has the chain."""
import math

from kit import *
from guests.bodies import FOOT, SIZE, arms, fur
from guests.faces import TONGUE, blush, brows, see
from guests.hen import wing
from guests.moves import idle, joy

BROWN, HEAD, GOLDEN = "#9a6248", "#86bbe0", "#ffc93a"


def turkey():
    f = Puppet("turkey", SIZE, FOOT)
    eyes = [(-22, -190, 22, 24), (60, -190, 21, 24)]
    f.part("tail", fan, joint=(6, -30))
    arms(f, BROWN, wing(BROWN), near=(100, -34), far=(160, -6))
    f.part("trunk", lambda s: chest(s), joint=(0, 0))
    f.part("head", joint=(10, -70))
    f.part("face", lambda s: face(s), parent="head")
    see(f, eyes, HEAD, "#7a4a24", size=0.72, shut=0.3)
    brows(f, [(-26, -226, 8), (64, -226, -8)], "#4a5a86", 9, 15)
    f.part(
        "beakLow",
        lambda s: fur(
            s, [(0, -148, 1), (46, -148, 1), (36, -128), (22, -122), (10, -128)], "#e89420", 5
        ),
        parent="head",
        joy=lambda s: beak_open(s),
    )
    f.part(
        "beak",
        lambda s: (
            fur(
                s,
                [(22, -178), (46, -164), (60, -142, 1), (22, -134), (-14, -142, 1), (0, -164)],
                "#ffb52a",
                5.5,
            ),
            gloss(s, 10, -158, 8, 4, -30, 0.8),
        ),
        parent="head",
    )
    f.part("wattle", wattle, joint=(24, -182), parent="head")
    f.part("chain", chain, joint=(8, -62))
    idle(
        f,
        glance=1.0,
        jerks=True,
        ears=(),
        more={
            "wattle": {
                "turn": "0 0, .6 0, .7 16, .9 -12, 1.1 6, 1.3 0, 2 0, "
                "2.1 -14, 2.3 10, 2.6 0, 4 0"
            },
            "tail": {"scale": "0 1 1, 1 1.03 1.03, 2 1 1, 3 1.03 1.03, 4 1 1"},
        },
    )
    joy(
        f,
        {
            "tail": {
                "scale": "0 1 1, .4 .9 .9, .7 1.12 1.12, 1 1 1, 1.3 1.12 1.12, 1.8 1 1",
                "turn": "0 0, .4 -6, .8 6, 1.2 -6, 1.6 6, 2 0",
            },
            "chain": {"move": "0 0 0, .4 0 6, .7 0 -14, 1 0 4, 1.3 0 -12, 1.7 0 0"},
            "wattle": {"turn": "0 0, .4 20, .7 -30, 1 24, 1.3 -24, 1.7 0"},
        },
        hops=4,
        swing=6,
        bounce=0.8,
    )
    return f


def fan(s):
    """Nine feathers, each in three colours."""
    for i in (0, 8, 1, 7, 2, 6, 3, 5, 4):
        a = math.radians(-172 + 20.5 * i)
        turn = lambda along, across: (
            6 + along * math.cos(a) - across * math.sin(a),
            -60 + along * math.sin(a) + across * math.cos(a),
        )
        plume = lambda reach, w: [
            turn(40, -w * 0.5),
            turn(reach - 26, -w),
            turn(reach, 0),
            turn(reach - 26, w),
            turn(40, w * 0.5),
        ]
        fur(s, plume(214, 33), RED if i % 2 else "#c4452e")
        s.path(smooth(plume(186, 23)), fill=GOLDEN)
        s.path(smooth(plume(158, 16)), fill="#7a4a44")


def chest(s):
    fur(
        s,
        [(-140, -2, 1), (-134, -42), (-92, -80), (4, -104), (100, -80), (138, -42), (144, -2, 1)],
        BROWN,
    )
    for x, y in ((-66, -30), (-32, -14), (34, -14), (70, -30)):
        line(s, f"M{x - 13} {y - 6} Q{x} {y + 12} {x + 13} {y - 6}", tone(BROWN, -0.3), 5)


def chain(s):
    links = [
        (-74, -74),
        (-56, -50),
        (-32, -34),
        (-6, -26),
        (22, -26),
        (48, -34),
        (72, -50),
        (90, -74),
    ]
    for x, y in links:
        fur(s, moved([(0, -12), (12, 0), (0, 12), (-12, 0)], x, y), GOLDEN, 4.5)
    fur(
        s,
        moved(
            [(0, -22), (16, -16), (22, 0), (16, 16), (0, 22), (-16, 16), (-22, 0), (-16, -16)],
            8,
            -12,
        ),
        GOLDEN,
        5,
    )
    blossom(s, 8, -12, 13)


def face(s):
    fur(
        s,
        [
            (20, -252),
            (66, -240),
            (92, -204),
            (96, -160),
            (84, -116),
            (92, -76),
            (70, -54),
            (20, -46),
            (-30, -54),
            (-50, -76),
            (-42, -116),
            (-56, -160),
            (-52, -204),
            (-26, -240),
        ],
        HEAD,
    )
    blush(s, (-34, -152, 18, 16), (78, -152, 14, 16), colour="#ff6a5e", strength=0.5)
    for x, y in ((-28, -88), (2, -72), (36, -72), (66, -88)):
        disc(s, x, y, 9, fill=tone(RED, 0.1))
    gloss(s, -24, -228, 16, 7, -38, 0.6)


def wattle(s):
    """Hangs over the beak to one side."""
    fur(
        s,
        [
            (16, -190),
            (36, -186),
            (46, -166),
            (72, -138),
            (72, -104),
            (56, -92),
            (44, -106),
            (42, -134),
            (24, -158),
            (10, -172),
        ],
        RED,
        5,
    )
    gloss(s, 60, -126, 5, 10, 10, 0.6)


def beak_open(s):
    fur(s, [(-4, -148, 1), (50, -148, 1), (40, -114), (22, -102), (4, -114)], "#e89420", 5)
    fill(s, Shape([(4, -146, 1), (43, -146, 1), (34, -122), (22, -115), (10, -122)]), "#8e2140")
    ellipse(s, 22, -122, 10, 7, fill=TONGUE)
