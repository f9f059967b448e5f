"""A flat of a scene, and what light and air do to it."""
import math

import cairo
import numpy as np

import pixels
from material import dip, follow, hairline, plate, put, rgb, shaded, stroke
from pixels import array, canvas, surface


def to_bytes(colour):
    """Blue, green, red from 0 to 255, as Cairo keeps them."""
    return np.array(rgb(colour)[::-1], np.float32) * 255


class Sheet:
    """Drawn on with `c` in units of the screen. Sizes below are in these units too.

    `closes`: the right edge goes on at the left one, so that the picture can be laid beside itself."""

    def __init__(self, size, scale=1.0, closes=False):
        self.size, self.scale, self.closes = size, scale, closes
        self.picture, self.c = pixels.canvas(size, scale)

    # ---- fields as large as the picture

    def grid(self):
        """x and y of every pixel."""
        height, width = self.picture.get_height(), self.picture.get_width()
        return (np.arange(width, dtype=np.float32)[None] + .5) / self.scale, \
            (np.arange(height, dtype=np.float32)[:, None] + .5) / self.scale

    def noise(self, across, down, seed):
        field = pixels.noise(1024, max(.6, across * self.scale), max(.6, down * self.scale), seed).astype(np.float32)
        height, width = self.picture.get_height(), self.picture.get_width()
        return np.tile(field, (-(-height // 1024), -(-width // 1024)))[:height, :width]

    def blurred(self, field, radius):
        reach = round(radius * self.scale)
        if reach < 1:
            return field
        if not self.closes:
            return pixels.blur(field, reach)
        border = min(field.shape[1], 3 * reach)
        wide = np.pad(field, [(0, 0), (border, border)] + [(0, 0)] * (field.ndim - 2), mode="wrap")
        return pixels.blur(wide, reach)[:, border:-border]

    # ---- passes

    def tone(self, colour, part):
        """Mixes a colour into all that is painted; `part` may differ from pixel to pixel."""
        rows = array(self.picture)
        part = np.asarray(part)[..., None]
        rows[..., :3] = rows[..., :3] * (1 - part) + to_bytes(colour) * part * (rows[..., 3:] / np.float32(255))
        self.picture.mark_dirty()

    def times(self, factor, more=0.0):
        rows = array(self.picture)
        rows[..., :3] = np.clip(rows[..., :3] * factor + more, 0, rows[..., 3:])
        self.picture.mark_dirty()

    def grain(self, amount=1.0, seed=3):
        """The mottling of parchment."""
        self.times(1 + amount * (.014 * self.noise(26, 26, seed) + .010 * self.noise(6, 6, seed + 1))[..., None])

    def lamp(self, x, y, reach, near=(1.12, 1.03, .86), far=(.74, .60, .47), squash=1.0, power=1.0, glow=.0):
        """Multiplies all dyes by the light of a lamp that stands behind the sheet."""
        across, down = self.grid()
        away = np.clip(np.hypot(across - x, (down - y) * squash) / reach, 0, 1) ** power
        away = (away * away * (3 - 2 * away))[..., None]
        near, far = (np.array(light[::-1], np.float32) for light in (near, far))
        shine = to_bytes("glow") * glow * (1 - away) ** 2 * array(self.picture)[..., 3:] / np.float32(255)
        self.times(near + (far - near) * away, shine)

    def tint(self, red, green, blue):
        self.times(np.array((blue, green, red), np.float32))

    def bloom(self, threshold=.86, reach=10.0, gain=.3):
        """Light leaks out of what is bright."""
        rows = array(self.picture)
        colour = rows.astype(np.float32) / 255
        bright = np.clip((colour[..., :3] @ np.array((.10, .45, .45), np.float32) - threshold) / (1 - threshold), 0, 1)
        leak = self.blurred(bright, reach) * .65 + self.blurred(bright, reach * 2.6) * .5
        leak = np.clip(leak * gain, 0, 1)[..., None]
        alpha = colour[..., 3:] + (1 - colour[..., 3:]) * leak
        lit = colour[..., :3] + (1 - colour[..., :3]) * leak * to_bytes("glow") / 255 * .8
        rows[:] = np.clip(np.concatenate([np.minimum(lit, alpha), alpha], 2) * 255 + .5, 0, 255)
        self.picture.mark_dirty()

    def mist(self, y, depth, colour="lit", alpha=.7, seed=0, drift=90):
        """A bank of mist, thick in the middle and torn along its length."""
        bank = np.exp(-((self.grid()[1] - y) / depth) ** 2) * np.clip(.62 + .34 * self.noise(drift, 9, seed), 0, 1)
        self.tone(colour, bank * alpha)

    def streaks(self, top, bottom, colour, alpha, seed, thick=3.2, drift=44):
        """Long dry brush strokes between two heights."""
        y = self.grid()[1]
        inside = np.clip((y - top) / 14, 0, 1) * np.clip((bottom - y) / 14, 0, 1)
        self.tone(colour, np.clip(self.noise(drift, thick, seed) * .55, 0, 1) * inside * alpha)

    def soften(self, radius):
        array(self.picture)[:] = np.clip(self.blurred(array(self.picture).astype(np.float32), radius), 0, 255)
        self.picture.mark_dirty()

    def outlined(self, width=1.5):
        """An ink line round the whole piece, as every piece has that matters."""
        whole = surface(self.picture.get_width(), self.picture.get_height())
        c, reach = cairo.Context(whole), max(.8, width * self.scale)
        dip(c, "ink")
        for i in range(12):
            c.mask_surface(self.picture, reach * math.cos(i * math.pi / 6), reach * math.sin(i * math.pi / 6))
        c.set_source_surface(self.picture)
        c.paint()
        self.take(whole)

    def take(self, picture):
        self.picture, self.c = picture, pixels.again(picture, self.size)

    # ---- one sheet on another

    def lay(self, other, x=0.0, y=0.0, shadow=0.0, down=3.0, spread=6.0):
        """Puts another sheet on this one; its soft shadow falls on what lies behind."""
        c = self.c
        c.save()
        c.identity_matrix()
        x, y = round(x * self.scale), round(y * self.scale)
        if shadow:
            blurred, border = other.halo(spread, shadow, "ink")
            c.set_source_surface(blurred, x - border, y - border + down * self.scale)
            c.paint()
        c.set_source_surface(other.picture, x, y)
        c.paint()
        c.restore()

    def halo(self, spread, alpha, colour="glow"):
        """Its blurred silhouette in one colour, with a border of so many pixels."""
        reach = max(1, round(spread * self.scale))
        border = 3 * reach
        field = np.pad(array(self.picture)[..., 3].astype(np.float32) / 255, border)
        field = np.clip(pixels.blur(field, reach) * alpha, 0, 1)[..., None]
        soft = surface(field.shape[1], field.shape[0])
        array(soft)[:] = np.concatenate([field * to_bytes(colour), field * 255], 2)
        soft.mark_dirty()
        return soft, border


def backcloth(size, scale, lamp, stops, seed=1, closes=False, squash=1.0, wide=1.0):
    """The lit cloth behind a scene: colours by their distance from the lamp (x, y, reach), a little torn.

    Without an x the lamp is a line as long as the scene."""
    sheet = Sheet(size, scale, closes)
    across, down = sheet.grid()
    x, y, reach = lamp
    away = abs(down - y) / reach if x is None else np.hypot((across - x) * wide, (down - y) * squash) / reach
    away = away + .016 * sheet.noise(40, 40, seed) + .008 * sheet.noise(9, 9, seed + 5)
    places = [place for place, _ in stops]
    colours = np.array([to_bytes(colour) for _, colour in stops])
    rows = array(sheet.picture)
    for i in range(3):
        rows[..., i] = np.interp(away, places, colours[:, i])
    rows[..., 3] = 255
    sheet.picture.mark_dirty()
    return sheet


def framed(size, scale, whole, middle):
    """A small view of a scene, round x = `middle` of its picture; darker below, where words stand."""
    width, height = size
    picture, c = canvas(size, scale)
    follow(c, plate(c, size, 1.5, 9))
    c.clip()
    put(c, whole, width / 2 - middle)
    c.set_source(shaded(cairo.LinearGradient(0, height * .55, 0, height), (0, "ink", 0), (1, "ink", .62)))
    c.paint()
    c.reset_clip()
    stroke(c, plate(c, size, 1.5, 9), "ink", 3)
    hairline(c, plate(c, size, 4.5, 8), 1.1)
    return picture
