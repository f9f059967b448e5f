"""Written words: type, and the brush with its dry strokes."""
import math
import os
import pathlib

import cairo
import gi
import numpy as np

from material import dip, put
from pixels import array, blur, distance, noise, surface

os.environ.setdefault("FONTCONFIG_FILE", str(pathlib.Path(__file__).parent / "brush" / "fonts.conf"))
gi.require_version("Pango", "1.0")
gi.require_version("PangoCairo", "1.0")
from gi.repository import Pango, PangoCairo  # noqa: E402

BRUSH, PLAIN, BOLD, SERIF = "Ma Shan Zheng", "Noto Sans CJK SC", "Noto Sans CJK SC Bold", "Noto Serif CJK SC Bold"


def layout(c, words, font=PLAIN, size=24.0, spacing=0.0):
    laid = PangoCairo.create_layout(c)
    description = Pango.FontDescription(font)
    description.set_absolute_size(size * Pango.SCALE)
    laid.set_font_description(description)
    laid.set_text(words, -1)
    attributes = Pango.AttrList()
    attributes.insert(Pango.attr_letter_spacing_new(int(spacing * Pango.SCALE)))
    attributes.insert(Pango.attr_fallback_new(font != BRUSH))
    laid.set_attributes(attributes)
    if laid.get_unknown_glyphs_count():
        raise ValueError(f"{font} lacks a letter of {words}")
    return laid


def trace(c, laid):
    """The outline of laid-out words, from the current point."""
    PangoCairo.layout_path(c, laid)


def write(c, words, x, y, size, colour="lit", font=PLAIN, align=0.0, alpha=1.0, outline=None, outline_width=3.0,
          spacing=0.0, by_line=False):
    """Writes on one line and returns its width. y is the middle of the ink, or of the line when words that stand beside
    each other must share it; align is 0 left, .5 centre, 1 right."""
    laid = layout(c, words, font, size, spacing)
    ink, whole = laid.get_pixel_extents()
    middle = whole.height / 2 if by_line else ink.y + ink.height / 2
    c.new_path()
    c.move_to(x - (whole.width - spacing) * align, y - middle)
    trace(c, laid)
    if outline:
        dip(c, outline, alpha)
        c.set_line_join(cairo.LINE_JOIN_ROUND)
        c.set_line_width(outline_width)
        c.stroke_preserve()
    dip(c, colour, alpha)
    c.fill()
    return whole.width


def smeared(strokes: np.ndarray, reach: int, length: int, seed: int) -> np.ndarray:
    """White noise drawn out along the strokes of a word; mean 0, deviation 1."""
    height, width = strokes.shape
    down, across = np.gradient(blur(strokes, max(1, reach // 3)))
    xx, yy, xy = blur(across * across, reach), blur(down * down, reach), blur(across * down, reach)
    along = .5 * np.arctan2(2 * xy, xx - yy) + math.pi / 2  # a stroke runs across its gradient
    hairs = blur(np.random.RandomState(seed).randn(height, width), 1)
    total = np.zeros_like(hairs)
    rows, columns = np.mgrid[0:height, 0:width].astype(float)
    for way in (1, -1):
        x, y, dx, dy = columns.copy(), rows.copy(), np.cos(along) * way, np.sin(along) * way
        for _ in range(length):
            i, j = np.clip(y, 0, height - 1).astype(int), np.clip(x, 0, width - 1).astype(int)
            total += hairs[i, j]
            next_x, next_y = np.cos(along[i, j]), np.sin(along[i, j])
            turn = np.where(next_x * dx + next_y * dy < 0, -1, 1)  # a direction has no sign; keep going the same way
            dx, dy = next_x * turn, next_y * turn
            x += dx
            y += dy
    return (total - total.mean()) / total.std()


def brushed(words, size, colour="ink", dry=0.0, seed=1, spacing=0.0, outline=None, outline_width=4.0):
    """A picture of words written with the brush, just large enough. `dry` from 0 to 1: the ink runs out and the hairs
    show along the strokes (飞白)."""
    margin = 14
    laid = layout(cairo.Context(surface(8, 8)), words, BRUSH, size, spacing)
    ink = laid.get_pixel_extents()[0]
    width, height = ink.width + 2 * margin, ink.height + 2 * margin
    picture, strokes = surface(width, height), surface(width, height)
    c, own = cairo.Context(picture), cairo.Context(strokes)
    for context in (c, own):
        context.move_to(margin - ink.x, margin - ink.y)
        trace(context, laid)
    if outline:
        dip(c, outline)
        c.set_line_join(cairo.LINE_JOIN_ROUND)
        c.set_line_width(outline_width)
        c.stroke()
    dip(own, colour)
    own.fill()
    if dry:
        wet = array(strokes)
        covered = wet[..., 3] / 255
        hairs = smeared(covered, max(2, round(size) // 22), max(6, round(size) // 6), seed)
        broad = noise(1024, size * .16, size * .16, seed + 9)[:height, :width]
        inside = np.clip(distance(covered > .5, 6) / 3, 0, 1)  # the edge of a stroke stays whole
        wet[:] = np.round(wet * (1 - np.clip((hairs + broad * 1.1 - 2.3 + dry) * 1.6, 0, 1) * inside)[..., None])
        strokes.mark_dirty()
    put(c, strokes)
    return picture


def put_centred(c, picture, x, y):
    """A picture with its middle at (x, y)."""
    width, height = c.device_to_user_distance(picture.get_width(), picture.get_height())
    put(c, picture, x - width / 2, y - height / 2)
