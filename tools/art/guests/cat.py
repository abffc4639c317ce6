"""The cat: striped, sleepy, and in love with balls of wool."""
from kit import *
from guests.bodies import FOOT, SIZE, arms, ear, fur, napkin, soft_paw, trunk
from guests.faces import blush, brows, laugh, see
from guests.moves import idle, joy

WOOL = "#e8485e"


def cat():
    f, skin, inner = Puppet("cat", SIZE, FOOT), "#8b97bd", "#ffa9b8"
    eyes = [(-38, -136, 27, 27), (66, -136, 26, 27)]
    f.part("tail", lambda s: tail(s, skin), joint=(88, -10))
    arms(f, skin, soft_paw(CHALK))
    f.part("trunk", lambda s: (trunk(s, skin, 104, -60), napkin(s, "#f0b429")), joint=(0, 0))
    f.part("head", joint=(10, -46))
    f.part(
        "earL",
        lambda s: ear(
            s,
            [(-96, -152), (-112, -214), (-104, -270, 1), (-58, -240), (-16, -196)],
            [(-84, -172), (-94, -214), (-90, -244, 1), (-62, -224), (-36, -194)],
            skin,
            inner,
        ),
        joint=(-62, -182),
        parent="head",
    )
    f.part(
        "earR",
        lambda s: ear(
            s,
            [(42, -196), (82, -240), (130, -270, 1), (138, -214), (122, -152)],
            [(62, -194), (88, -224), (116, -244, 1), (120, -214), (110, -172)],
            skin,
            inner,
        ),
        joint=(88, -182),
        parent="head",
    )
    f.part("face", lambda s: face(s, skin), parent="head")
    see(f, eyes, skin, "#5fae3a", size=0.78, shut=0.22)
    brows(f, [(-44, -180, -8), (72, -180, 8)], tone(skin, -0.45), 7, 13)
    f.part("mouth", purr, parent="head", joy=lambda s: (laugh(s, 14, -72, 28, 32), muzzle(s)))
    f.part(
        "nose",
        lambda s: (
            fur(
                s,
                [(14, -104, 1), (30, -106), (28, -94), (14, -85, 1), (0, -94), (-2, -106)],
                "#ff7f97",
                5,
            ),
            gloss(s, 7, -100, 6, 3, -10, 0.9),
        ),
        parent="head",
    )
    f.part("wool", wool, joint=(96, -226), parent="head")
    idle(
        f,
        glance=1.2,
        slow=True,
        ears=((0.5, "earR", 12), (2.2, "earL", -10)),
        more={
            "tail": {"turn": "0 0, .8 14, 1.6 -4, 2.6 16, 3.4 -2, 4 0"},
            "wool": {"turn": "0 0, .5 10, .9 -8, 1.3 0, 2.6 0, 3 8, 3.4 0, 4 0"},
        },
    )
    joy(
        f,
        {
            "wool": {
                "move": "0 0 0, .4 0 0, .7 6 -40, 1 0 0, 1.3 8 -26, 1.6 0 0",
                "turn": "0 0, .4 0, .7 80, 1 160, 1.3 260, 1.6 360",
            },
            "tail": {"turn": "0 0, .5 30, .9 -6, 1.3 30, 1.8 0"},
        },
        bounce=1.3,
        hops=3,
        swing=8,
        turns=True,
    )
    return f


def tail(s, skin):
    way = "M88 -8 C160 -10 214 -40 204 -100 C198 -140 168 -150 176 -186"
    line(s, way, edge(skin), 46)
    line(s, way, skin, 34)
    for x, y, a in ((146, -18, 34), (192, -54, 96), (198, -110, 80)):
        s.add(
            "ellipse",
            cx=x,
            cy=y,
            rx=7,
            ry=17,
            fill=tone(skin, -0.3),
            transform=f"rotate({a - 60} {x} {y})",
        )
    disc(s, 177, -182, 16, fill=CHALK)


def face(s, skin):
    fur(
        s,
        [
            (12, -212),
            (72, -200),
            (116, -164),
            (126, -118),
            (146, -84, 1),
            (112, -68),
            (74, -46),
            (12, -38),
            (-50, -46),
            (-88, -68),
            (-122, -84, 1),
            (-102, -118),
            (-92, -164),
            (-48, -200),
        ],
        skin,
    )
    stripe = tone(skin, -0.36)
    for x, k in ((12, 1.2), (-14, 1), (38, 1)):
        s.path(
            smooth(
                [
                    (x - 7, -206, 1),
                    (x + 7, -206, 1),
                    (x + 3, -206 + 30 * k, 1),
                    (x - 1, -206 + 30 * k, 1),
                ]
            ),
            fill=stripe,
        )
    for k in (-1, 1):
        for y, w in ((-112, 26), (-92, 30)):
            x = 12 + k * 122
            s.path(
                smooth([(x, y - 6, 1), (x + k * 4, y + 6, 1), (x - k * w, y + 3, 1)]), fill=stripe
            )
    soft(s, 14, -76, 74, 40, WHITE, 0.8)
    blush(s, (-66, -92, 24, 16), (92, -92, 20, 16))
    gloss(s, -54, -184, 20, 8, -38, 0.5)


def muzzle(s):
    for x in (-12, 40):
        fur(
            s,
            moved(
                [(0, -20), (24, -14), (30, 2), (16, 17), (0, 19), (-16, 17), (-30, 2), (-24, -14)],
                x,
                -78,
            ),
            WHITE,
            5,
        )
    for k in (-1, 1):
        for dy in (-6, 5, 16):
            x = 14 + k * 46
            line(
                s,
                f"M{x} {-82 + dy * .6} Q{x + k * 34} {-90 + dy * 1.4} {x + k * 66} {-84 + dy * 2}",
                edge("#b7a8c8"),
                3.4,
            )


def purr(s):
    fur(s, [(14, -72), (28, -62), (14, -50), (0, -62)], "#e0566a", 4.5)
    muzzle(s)


def wool(s):
    """A ball lies between the ears, and its thread hangs down."""
    line(s, "M44 -222 Q-6 -216 -14 -238 Q-20 -256 -40 -244", edge(WOOL), 9)
    line(s, "M44 -222 Q-6 -216 -14 -238 Q-20 -256 -40 -244", WOOL, 5)
    fur(
        s,
        moved(
            [(0, -32), (23, -23), (32, 0), (23, 23), (0, 32), (-23, 23), (-32, 0), (-23, -23)],
            52,
            -240,
        ),
        WOOL,
    )
    for bend in (-18, -4, 10):
        line(s, f"M{30} {-240 + bend} Q{52} {-256 + bend} {76} {-238 + bend}", tone(WOOL, 0.4), 4)
    line(s, "M40 -262 Q60 -240 44 -216", tone(WOOL, -0.3), 4)
