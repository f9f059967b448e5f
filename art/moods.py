"""The faces of the chat: a boy with a top-knot, in forty moods. moods.toml tells what his face does in each."""
import pathlib
import tomllib

import buttons
import cutouts
import icons
from material import dip, dot, fill, hide, stroke, traced
from pixels import again, canvas
from svg import trace
from writing import BOLD, put_centred, write

TABLE = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())
FACE = "M0 17A17 17 0 0 1 -16.6 -4C-12 -6 -9 -9 -8 -13C-3 -9.4 3 -9.4 8 -13C9 -9 12 -6 16.6 -4A17 17 0 0 1 0 17Z"
SKINS = {"": "FBDCA6", "red": "EE9A72", "pale": "F6EBD2", "green": "C9D08A", "blue": "BFD0D4"}


def path(data, mirrored=False, x=0.0, y=0.0):
    def add(own):
        own.save()
        own.translate(x, y)
        own.scale(-1 if mirrored else 1, 1)
        trace(own, data)
        own.restore()
    return add


def twice(c, data, colour="ink"):
    for mirrored in (False, True):
        fill(c, traced(c, path(data, mirrored)), colour)


def head(c, skin):
    """Hair and top-knot behind the face."""
    hide(c, traced(c, dot, 0, -19.4, 4.6), "2A211B", None, 1.3)
    fill(c, traced(c, path("M-4.6 -16.4H4.6V-14H-4.6Z")), "cinnabar")
    hide(c, traced(c, dot, 0, 0, 17), "2A211B", None, 1.5)
    hide(c, traced(c, path(FACE)), skin, "FFF3D6", .8, 5, edge_width=1)


def tears(c):
    for side in (-1, 1):
        fill(c, traced(c, path("M0 0C3 6 2.6 11 0 11C-2.6 11 -3 6 0 0Z", x=side * 9, y=0)), "6FA8BE")


def sweat(c):
    fill(c, traced(c, path("M0 -5C4 1 3.4 5 0 5C-3.4 5 -4 1 0 -5Z", x=14, y=-9)), "6FA8BE")


def blush(c):
    for side in (-1, 1):
        fill(c, traced(c, dot, side * 10.6, 4.4, 3.4), "D9604A", .45)


def vein(c):
    stroke(c, traced(c, path("M11 -15C12 -12 15 -11 18 -12M12 -8C15 -10 16 -13 14 -16")), "cinnabar", 1.8)


def sleep(c):
    for x, y, size in ((13, -10, 8), (18, -17, 10)):
        write(c, "Z", x, y, size, "indigo", BOLD, .5, outline="glow", outline_width=2)


def sick(c):
    fill(c, traced(c, path("M-3.4 8H3.4C4.6 14 4 19 2 22H-2C-4 19 -4.6 14 -3.4 8Z")), "6C8440")


def hand(c):
    hide(c, traced(c, path("M1 5L5 3L15 10L12 17L4 11Z")), "FBDCA6", None, 1.1)


def question(c):
    write(c, "？", 15, -13, 17, "cinnabar", BOLD, .5, outline="glow", outline_width=2.5)


def shine(c):
    fill(c, traced(c, cutouts.leaves, 15, -13, 6), "gold")


MORE = {"tears": tears, "sweat": sweat, "blush": blush, "vein": vein, "sleep": sleep, "sick": sick, "hand": hand,
        "question": question, "shine": shine}


def white_teeth(c, mouth):
    if mouth in ("laugh", "grin", "teeth"):
        shape = traced(c, path(TABLE["mouths"][mouth]))
        c.save()
        c.append_path(shape)
        c.clip()
        dip(c, "FFF6DC")
        c.rectangle(-9, 4, 18, 7 if mouth == "teeth" else 3.6)
        c.fill()
        c.restore()
        stroke(c, shape, "ink", 1.2)
        if mouth == "teeth":
            stroke(c, traced(c, path("M-4 5V10.8M0 5V10.8M4 5V10.8M-8 7.9H8")), "ink", .8)


def mood(size, scale, eyes="dot", mouth="smile", brows="", skin="", more=()):
    picture, c = canvas(size, scale)
    c.translate(size[0] / 2, size[1] / 2 + 3 * size[0] / 50)
    c.scale(size[0] / 50, size[0] / 50)
    head(c, SKINS[skin])
    twice(c, TABLE["eyes"][eyes], "cinnabar" if eyes == "heart" else "ink")
    if brows:
        twice(c, TABLE["brows"][brows])
    for what in more:
        if what in ("tears", "blush"):
            MORE[what](c)
    fill(c, traced(c, path(TABLE["mouths"][mouth])), "591A17" if mouth in ("laugh", "open") else "ink")
    white_teeth(c, mouth)
    for what in more:
        if what not in ("tears", "blush"):
            MORE[what](c)
    return picture


def sign(size, scale, shape, dyes, **laid):
    """A hand or a thing instead of a face."""
    picture, c = canvas(size, scale)
    drawn = icons.leather(round(size[0] * .92 * scale), shape, dyes, motif=False, outline=1.4, **laid)
    put_centred(c, drawn, size[0] / 2, size[1] / 2)
    return picture


def all_moods(size, scale):
    """Named as the chat asks for them: the number by six, and what remains."""
    for number, (name, row) in enumerate(TABLE["faces"].items()):
        yield f"{number // 6}{number % 6}", (sign if "shape" in row else mood)(size, scale, **row)


def button(size, scale, state="normal"):
    """Opens the faces."""
    picture = buttons.dyed(size, scale, "lacquer", state)
    side = size[1] * .74
    sunk = 2 if state == "pressed" else 0
    put_centred(again(picture, size), mood((side, side), scale), size[0] / 2, size[1] / 2 - 2 + sunk)
    return picture
