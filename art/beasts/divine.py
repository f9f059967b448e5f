"""The divine beasts and spirits that generals call; divine.toml has a row for each."""
import math
import pathlib
import tomllib

import cairo

from beasts.bodies import BODIES
from beasts.parts import cloud, plated, tuft, wing, wisp
from people.pen import Pen
from people.portraits import figure, lamplight
from people.trimmings import disc
from pixels import surface

SNAKE = "-230,-70 -190,-20 -100,-24 10,-40 120,-34 150,-78 90,-104 24,-104 -4,-150"
ROWS = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())


def spirit(pen, row, size, scale):
    """One of the people, in other clothes, with a halo, wings or the tail of a snake."""
    head = size[1] * .64
    for k in range(18):
        tuft(pen, 64 * math.sin(k * math.pi / 9), -head - 64 * math.cos(k * math.pi / 9), k * math.pi / 9, 36,
             row.get("rays", "gold"), 1)
    disc(pen, 0, -head, 70, row.get("halo", "pale"), None)
    for mirrored in (True, False):
        with pen.at(-14, mirrored=mirrored):
            if "wings" in row:
                wing(pen, 10, -230, 190, row["wings"], -.95)
    if "snake" in row:
        plated(pen, SNAKE, 16, 74, row["snake"], "gold", None)
    c = pen.c
    c.save()
    c.identity_matrix()
    c.set_source_surface(figure((size[0], size[1] - 14), scale, row["person"], size[1] * 1.02, **row.get("dress", {})))
    if "snake" in row:
        c.rectangle(0, 0, size[0] * scale, size[1] * .64 * scale)
        c.clip()
    c.paint()
    c.restore()
    if "snake" in row:
        with pen.carved("-62,-152 0,-138 60,-152! 66,-128 0,-110 -68,-128!", "gold", line=2, pool=.7):
            pen.band("-58,-138 0,-123 58,-138", "cloud", 7, 1.2)


def divine(size, scale, number):
    """On a bank of clouds along the lower edge."""
    row = ROWS[str(number)]
    picture = surface(round(size[0] * scale), round(size[1] * scale))
    c = cairo.Context(picture)
    c.scale(scale, scale)
    c.translate(size[0] / 2, size[1] - 22)
    pen = Pen(c, scale, (20, -200), 420)
    mist = row.get("cloud", "mist")
    for x, up, large in ((-150, 12, .85), (150, 12, .9), (0, 14, .95)):
        cloud(pen, x, up, large, mist, x < 0)
    if "person" in row:
        spirit(pen, row, size, scale)
    else:
        with pen.at(size=.94 if row["body"] != "quadruped" else 1):
            BODIES[row["body"]](pen, {"mane": "cinnabar", **row})
    for x, large in ((-196, .66), (196, .64), (0, .6), (-100, .76), (104, .8)):
        wisp(pen, x, 5, large, mist, x > 0)
    return lamplight(picture, scale)
