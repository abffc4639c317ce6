"""The farm's space: x runs to the upper right of the screen, z to the upper left, and y up."""
import math

# What one unit is worth on the screen.
SIDEWAYS, UPWARDS = 0.70711, 0.35355  # along x or z
STANDING = 0.86603  # along y
# The game draws first what lies deeper: a step along x or z leads away by so much.
AWAY = 0.61237
PERSON = 0.862  # how much nearer somebody is than his feet


def on_screen(x, z, y=0):
    return SIDEWAYS * (x - z), UPWARDS * (x + z) + STANDING * y


def from_screen(right, up):
    return (right / SIDEWAYS + up / UPWARDS) / 2, (up / UPWARDS - right / SIDEWAYS) / 2


def vector(x, y, z):
    return {"x": round(x, 3), "y": round(y, 3), "z": round(z, 3)}


def ground_of(point):
    return point["x"], point["z"]


def along(start, end, share):
    return tuple(a + (b - a) * share for a, b in zip(start, end))


def nearest_on(start, end, point):
    """The point of a line that lies nearest to another one."""
    length = math.dist(start, end) ** 2
    if not length:
        return start
    share = sum((p - a) * (b - a) for a, b, p in zip(start, end, point)) / length
    return along(start, end, max(0, min(1, share)))
