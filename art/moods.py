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

MOODS = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())
SKINS = {"": "FBDCA6", "red": "EE9A72", "pale": "F6EBD2", "green": "C9D08A", "blue": "BFD0D4"}

# In a box from -20 to 20 round the middle of the face; what is mirrored is drawn for both eyes.
EYES = {
    "dot": "M8 -3A2.4 2.8 0 1 1 7.9 -3Z", "wide": "M8 -7A4.6 4.6 0 1 1 7.9 -7ZM8 -4A2 2 0 1 0 8.1 -4Z",
    "glad": "M3.6 -.5C5 -6.5 11 -6.5 12.4 -.5L10.6 0C9.6 -3.6 6.4 -3.6 5.4 0Z",
    "shut": "M3.6 -3.5C5 1.5 11 1.5 12.4 -3.5L10.8 -4C9.8 -1 6.2 -1 5.2 -4Z",
    "flat": "M3.4 -3.2H12.6V-1H3.4Z", "cross": "M4 -6L6 -7.4L8.4 -4.4L11 -7.4L12.8 -6L10 -3L12.8 0L11 1.4L8.4 -1.6L6 1.4L4 0L6.8 -3Z",
    "squeezed": "M3.6 -3L12 -7L12.8 -5.2L7.8 -3L12.8 -.8L12 1Z", "heart": "M8 2C1 -2.4 3 -8 6 -7.4C7.2 -7.2 8 -6 8 -5.4C8 -6 8.8 -7.2 10 -7.4C13 -8 15 -2.4 8 2Z",
    "sly": "M3.4 -4.4H12.8C12.4 -1 10.6 .4 8.2 .4C5.6 .4 4 -1.4 3.4 -4.4Z",
    "slanted": "M3.4 -2.6L12.6 -6C13 -1.6 10.8 .8 8 .8C5.4 .8 3.8 -.6 3.4 -2.6Z",
    "star": "M8 -8L9.4 -4.6L13 -3.4L9.8 -1.4L10 2L8 -.4L5.4 1.6L6.2 -1.6L3 -3.4L6.6 -4.6Z",
}
BROWS = {
    "": "", "raised": "M3.6 -10.4C6 -13.4 10.4 -13.4 12.8 -10.6L12 -9.4C10 -11.2 6.4 -11.4 4.4 -9.2Z",
    "angry": "M2.2 -6L13 -11.6L13.8 -9.8L3 -4Z", "sad": "M2.6 -11.4L12.8 -7.4L12 -5.8L2 -9.6Z",
}
MOUTHS = {
    "smile": "M-6.4 6C-4 11.4 4 11.4 6.4 6L4.8 5.2C3 8.8 -3 8.8 -4.8 5.2Z",
    "laugh": "M-8 4.6H8C8 14.4 -8 14.4 -8 4.6Z", "grin": "M-7 5.4H7L5.6 10.2H-5.6Z",
    "flat": "M-5.4 7H5.4V9H-5.4Z", "frown": "M-6 10.8C-4 5 4 5 6 10.8L4.4 11.4C3 7.4 -3 7.4 -4.4 11.4Z",
    "open": "M0 4.6A4.2 4.8 0 1 1 -.1 4.6Z", "small": "M0 6.4A2 2 0 1 1 -.1 6.4Z",
    "wave": "M-7 8.4C-5 5 -3 5 -1.6 7.6C0 10.4 1 10.4 2.4 7.6C4 5 6 5.4 7.2 8L6 9C5 7 4.4 7.2 3.6 8.8C2 12 -1 12 -2.8 8.8C-3.6 7.2 -4.6 7.4 -5.6 9.4Z",
    "aside": "M-2 8.4C2 9.8 6 8.6 8 4.8L6.4 4.2C5 6.8 2 7.6 -1.4 6.6Z", "teeth": "M-8 5H8V10.8H-8Z",
    "kiss": "M-1 4.4C4 4.4 3.6 7.4 1.4 7.8C4 8.4 3.6 11.8 -1 11.6L-1 10.2C1.4 10.4 1.6 8.8 -1 8.6V7.2C1.4 7.2 1.4 5.8 -1 5.8Z",
}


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
    face = traced(c, path("M0 17A17 17 0 0 1 -16.6 -4C-12 -6 -9 -9 -8 -13C-3 -9.4 3 -9.4 8 -13C9 -9 12 -6 16.6 -4A17 17 0 0 1 0 17Z"))
    hide(c, face, skin, "FFF3D6", .8, 5, edge_width=1)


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
        shape = traced(c, path(MOUTHS[mouth]))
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
    twice(c, EYES[eyes], "cinnabar" if eyes == "heart" else "ink")
    if brows:
        twice(c, BROWS[brows])
    for what in more:
        if what in ("tears", "blush"):
            MORE[what](c)
    fill(c, traced(c, path(MOUTHS[mouth])), "591A17" if mouth in ("laugh", "open") else "ink")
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
    for number, (name, row) in enumerate(MOODS.items()):
        yield f"{number // 6}{number % 6}", (sign if "shape" in row else mood)(size, scale, **row)


def button(size, scale, state="normal"):
    """Opens the faces."""
    picture = buttons.dyed(size, scale, "lacquer", state)
    side = size[1] * .74
    put_centred(again(picture, size), mood((side, side), scale), size[0] / 2, size[1] / 2 - 2 + 2 * (state == "pressed"))
    return picture
