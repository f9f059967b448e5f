"""Surfaces as arrays: noise, blur, distances, outlines."""
import functools
import math

import cairo
import numpy as np


def surface(width, height) -> cairo.ImageSurface:
    return cairo.ImageSurface(cairo.FORMAT_ARGB32, max(1, math.ceil(width)), max(1, math.ceil(height)))


def canvas(size, scale=1):
    """A surface for a look and a context on it that counts in units of the screen."""
    picture = surface(round(size[0] * scale), round(size[1] * scale))
    return picture, again(picture, size)


def again(picture, size):
    """A context on a finished picture, in units of the screen."""
    context = cairo.Context(picture)
    context.scale(picture.get_width() / size[0], picture.get_height() / size[1])
    return context


def array(picture: cairo.ImageSurface) -> np.ndarray:
    """Its bytes, blue, green, red, alpha, premultiplied. Call mark_dirty() after writing into them."""
    picture.flush()
    rows = np.ndarray((picture.get_height(), picture.get_stride() // 4, 4), np.uint8, picture.get_data())
    return rows[:, :picture.get_width()]


def from_rgba(rgba: np.ndarray) -> cairo.ImageSurface:
    """From red, green, blue and straight alpha, 0 to 1."""
    height, width = rgba.shape[:2]
    picture = surface(width, height)
    alpha = np.clip(rgba[..., 3:4], 0, 1)
    bytes_ = array(picture)
    bytes_[..., :3] = np.round(np.clip(rgba[..., 2::-1], 0, 1) * alpha * 255)
    bytes_[..., 3] = np.round(alpha[..., 0] * 255)
    picture.mark_dirty()
    return picture


def mask(width, height, draw) -> np.ndarray:
    """What `draw(context)` paints, as alpha from 0 to 1."""
    picture = cairo.ImageSurface(cairo.FORMAT_A8, width, height)
    draw(cairo.Context(picture))
    picture.flush()
    rows = np.ndarray((height, picture.get_stride()), np.uint8, picture.get_data())
    return rows[:, :width].astype(np.float32) / 255


def shrunk(picture: cairo.ImageSurface, times: int) -> cairo.ImageSurface:
    rows = array(picture).astype(np.float32)
    height, width = rows.shape[0] // times, rows.shape[1] // times
    rows = rows[:height * times, :width * times].reshape(height, times, width, times, 4).mean((1, 3))
    small = surface(width, height)
    array(small)[:] = np.round(rows)
    small.mark_dirty()
    return small


def blur(field: np.ndarray, radius) -> np.ndarray:
    """Three box filters one after the other, close to a Gaussian."""
    radius = int(radius)
    if radius < 1:
        return field
    for axis in (0, 1):
        length = field.shape[axis]
        for _ in range(3):
            padding = [(0, 0)] * field.ndim
            padding[axis] = (radius + 1, radius)
            sums = np.cumsum(np.pad(field, padding, mode="edge"), axis, dtype=np.float64)
            upper = np.take(sums, range(2 * radius + 1, 2 * radius + 1 + length), axis)
            field = (upper - np.take(sums, range(length), axis)) / (2 * radius + 1)
    return field


@functools.lru_cache(64)
def noise(size: int, across: float, down: float, seed: int) -> np.ndarray:
    """Blurred white noise that tiles; mean 0, deviation 1. A square grid of values would show its squares."""
    white = np.random.RandomState(seed).randn(size, size)
    frequency = np.fft.fftfreq(size)
    keep = np.exp(-2 * math.pi ** 2 * ((across * frequency[None]) ** 2 + (down * frequency[:, None]) ** 2))
    soft = np.fft.ifft2(np.fft.fft2(white) * keep).real
    return (soft - soft.mean()) / soft.std()


def distance(inside: np.ndarray, reach) -> np.ndarray:
    """From each pixel to the nearest that is not inside, exact up to `reach`."""
    reach = math.ceil(reach)
    height, width = inside.shape
    # Along the rows with running minima, then down the columns with parabolas.
    steps = np.arange(width)
    outside = np.where(inside, -10 ** 6, steps)
    left = steps - np.maximum.accumulate(outside, 1)
    outside = np.where(inside, 10 ** 6, steps)
    right = np.minimum.accumulate(outside[:, ::-1], 1)[:, ::-1] - steps
    row = np.minimum(np.minimum(left, right), reach + 1).astype(np.float32) ** 2
    above = np.pad(row, ((reach, reach), (0, 0)), constant_values=(reach + 1) ** 2)
    best = row
    for k in range(-reach, reach + 1):
        if k:
            best = np.minimum(best, above[reach + k:reach + k + height] + k * k)
    return np.sqrt(best)


# Corners of a square of four values that lie above the level -> sides where the outline enters and leaves.
SIDES = {1: [(3, 0)], 2: [(0, 1)], 3: [(3, 1)], 4: [(1, 2)], 5: [(3, 2), (1, 0)], 6: [(0, 2)], 7: [(3, 2)],
         8: [(2, 3)], 9: [(2, 0)], 10: [(0, 3), (2, 1)], 11: [(2, 1)], 12: [(1, 3)], 13: [(1, 0)], 14: [(0, 3)]}


def outlines(field: np.ndarray, level=.5) -> list[np.ndarray]:
    """Lines of equal height as lists of points."""
    height = field - level
    above = height > 0
    corners = above[:-1, :-1] * 1 + above[:-1, 1:] * 2 + above[1:, 1:] * 4 + above[1:, :-1] * 8
    following = {}
    for y, x in zip(*(axis.tolist() for axis in np.nonzero((corners > 0) & (corners < 15)))):
        sides = ((x, y, 0), (x + 1, y, 1), (x, y + 1, 0), (x, y, 1))
        for enter, leave in SIDES[corners[y, x]]:
            following[sides[enter]] = sides[leave]

    def point(side):
        x, y, down = side
        here, there = height[y, x], height[y + down, x + 1 - down]
        part = here / (here - there)
        return (x, y + part) if down else (x + part, y)

    lines, begins = [], set(following) - set(following.values())
    while following:
        side = begins.pop() if begins else next(iter(following))
        line = [point(side)]
        while side in following:
            side = following.pop(side)
            line.append(point(side))
        lines.append(np.array(line))
    return lines


def steps(line: np.ndarray, pitch: float) -> np.ndarray:
    """Points at equal distances along a line; the pitch gives way so that they fit."""
    lengths = np.hypot(*np.diff(line, axis=0).T)
    count = round(lengths.sum() / pitch)
    if count < 1:
        return np.empty((0, 2))
    along, at = np.concatenate([[0], np.cumsum(lengths)]), (np.arange(count) + .5) * lengths.sum() / count
    return np.stack([np.interp(at, along, line[:, 0]), np.interp(at, along, line[:, 1])], 1)
