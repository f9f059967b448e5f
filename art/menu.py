"""The buttons of the main menu: small lit stages with a puppet before them and a written name."""
import json
import pathlib

import cutouts
from icons import leather
from material import dot, fill, hairline, hide, lacquer, paper, rim, scoop, shadow, traced, well
from pixels import canvas
from writing import brushed, put_centred

MENU = pathlib.Path(__file__).resolve().parent.parent / "data" / "menu.json"


def buttons() -> dict:
    """What is drawn of each button, by its key."""
    try:
        return {row["key"]: row["picture"] for row in json.loads(MENU.read_text())}
    except ValueError as fault:
        raise ValueError(f"data/menu.json: {fault}") from None


def lit_window(c, path, pressed=False):
    """A little screen with the lamp behind it."""
    paper(c, path, (.5, .6), .62 if pressed else 1)
    well(c, path, 6, .5, 1.5)
    hairline(c, path, 1.1, .95)


def tag(c, x, y, width, height, word, letters, scale):
    piece = traced(c, scoop, x, y, width, height, 5)
    shadow(c, piece, 2, 4)
    hide(c, piece, "84291F", "C0503E", 1.5, int(width), edge_width=1.5)
    fill(c, traced(c, cutouts.dots, (x + 8, y + height / 2, 1.5), (x + width - 8, y + height / 2, 1.5)), "glow", .95)
    ink = brushed(word, round(letters * scale), "FFE9C4", outline="2A0D09", outline_width=3 * scale)
    put_centred(c, ink, x + width / 2, y + height / 2 - .5)


def moon(size, scale, word, shape, dyes, state="normal"):
    """A moon window: the puppet is larger than it and stands before it."""
    picture, c = canvas(size, scale)
    pressed = state == "pressed"
    x, y, radius = size[0] / 2, 43.5, 41

    def disc(inset):
        return traced(c, dot, x, y, radius - inset)

    shadow(c, disc(0), 2, 4)
    fill(c, disc(0), "ink")
    lacquer(c, disc(1.5), "rail", 3, .12)
    rim(c, disc(1.5), "carving", 1.2, .9)
    fill(c, traced(c, cutouts.ring_of_dots, x, y, radius - 5.2, 28), "amber" if pressed else "glow", .95)
    lit_window(c, disc(9), pressed)
    put_centred(c, leather(round(66 * scale), shape, dyes, seed=len(shape)), x, y - 3 + pressed)
    if pressed:
        fill(c, disc(0), "ink", .28)
    if not word:
        return picture
    margin = 6 if len(word) < 3 else 2
    tag(c, margin, 72, size[0] - 2 * margin, 30, word, 28 if len(word) < 3 else 27, scale)
    return picture


def stage(size, scale, word, shape, dyes, state="normal"):
    """A little stage: the puppet at the left, the word in ink on the screen."""
    picture, c = canvas(size, scale)
    pressed = state == "pressed"
    width, height, top = size[0], size[1], 8

    def frame(inset):
        return traced(c, scoop, inset, top + inset, width - 2 * inset, height - top - 2 - 2 * inset, 8)

    fill(c, frame(0), "ink")
    lacquer(c, frame(1.5), "rail", 3, .12)
    rim(c, frame(1.5), "carving", 1.2, .9)
    lit_window(c, frame(7), pressed)
    beads = [(16 + i * (width - 32) / 17, y, 1.05) for i in range(18) for y in (top + 4.3, height - 6.3)]
    fill(c, traced(c, cutouts.dots, *beads), "amber" if pressed else "glow", .9)
    put_centred(c, leather(round(74 * scale), shape, dyes, seed=len(shape)), 40, 43 + pressed)
    letters, middle = (40, 118) if len(word) < 3 else (30, 116)
    ink = brushed(word, round(letters * scale), "ink", spacing=-1)
    put_centred(c, ink, middle, top + (height - top) / 2 - 1 + pressed)
    if pressed:
        fill(c, frame(0), "ink", .22)
    return picture


def states(size, scale, key, window="moon", **button):
    """A button as it is and, as key + "_down", pressed."""
    draw = {"moon": moon, "stage": stage}[window]
    yield key, draw(size, scale, **button)
    yield f"{key}_down", draw(size, scale, **button, state="pressed")
