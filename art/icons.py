"""Icons: things that are used, cut from dyed leather; things that are counted, struck in metal.

They start from the shapes in art/shapes. Distances to the edges do the work: where to rim, to pierce and to bevel. All
of it is drawn four times as large and shrunk."""
import math

import cairo
import numpy as np

import cutouts
import svg
from material import dot, put, quenched, rgb
from pixels import array, blur, canvas, distance, from_rgba, mask, noise, outlines, shrunk, steps, surface

FINE = 4  # drawn so much larger
KNIFE = .7  # a curve is cut in straight pieces that stray so far, in pixels

DYES = {  # of the parts, from the largest to the smallest, and round again
    "wheat": ("E0A94A", "amber", "hide"), "red": ("cinnabar", "amber", "hide"), "green": ("jade", "amber", "cinnabar"),
    "blue": ("3F6688", "hide", "cinnabar"), "orange": ("amber", "cinnabar", "jade"),
    "tan": ("hide", "cinnabar", "jade"),
    "purple": ("8A3F62", "amber", "hide"), "steel": ("9AA39B", "cinnabar", "amber"),
    "dark": ("5A4A3E", "amber", "cinnabar"),
}
METALS = {  # face, lit edge, shaded edge, groove
    "gold": ("CF9838", "F6E0A0", "8C5A1F", "5A3514"), "silver": ("AEB3AB", "F0F0E4", "6C716A", "454843"),
    "plum": ("9A5488", "EBC3DF", "552743", "33142A"), "bronze": ("A8763A", "DDB06A", "66401C", "3E2612"),
    "jade": ("5E9C7C", "C6EBCF", "2C5E49", "173A2C"), "iron": ("70726C", "B9BBB2", "454742", "2A2C28"),
    "ruby": ("B8452F", "FFB898", "6E1E16", "3C0F0B"), "sapphire": ("4A7EA8", "C4E2F2", "22476A", "122A42"),
    "amber": ("DB8A2E", "FFE0A0", "8A4A14", "4E2709"),
}


def area(ring: np.ndarray) -> float:
    x, y = ring.T
    return .5 * abs(np.dot(x, np.roll(y, 1)) - np.dot(y, np.roll(x, 1)))


def holds(ring: np.ndarray, point) -> bool:
    (x0, y0), (x1, y1) = ring.T, np.roll(ring, 1, 0).T
    crossing = (y0 > point[1]) != (y1 > point[1])
    with np.errstate(all="ignore"):
        at = (x1 - x0) * (point[1] - y0) / (y1 - y0) + x0
    return (crossing & (point[0] < at)).sum() % 2 == 1


def rings_of(c) -> list[np.ndarray]:
    """The closed lines of the current path."""
    rings = []
    for kind, point in c.copy_path_flat():
        if kind == cairo.PATH_MOVE_TO:
            rings.append([point])
        elif kind == cairo.PATH_LINE_TO:
            rings[-1].append(point)
    return [ring for ring in map(np.array, rings) if len(ring) > 2 and area(ring) > 1]


def filled(rings, width) -> np.ndarray:
    def draw(own):
        own.set_fill_rule(cairo.FILL_RULE_EVEN_ODD)
        for ring in rings:
            for point in ring:
                own.line_to(*point)
            own.close_path()
        own.fill()
    return mask(width, width, draw)


def separate(rings, width) -> list[np.ndarray]:
    """Masks of what does not hang together, each without its holes, the largest first."""
    around = [{j for j, outer in enumerate(rings) if area(outer) > area(ring) and holds(outer, ring[0])}
              for ring in rings]
    found = []
    for i, ring in enumerate(rings):
        if len(around[i]) % 2 == 0:
            holes = [rings[j] for j in range(len(rings)) if around[j] == around[i] | {i}]
            found.append((area(ring) - sum(map(area, holes)), [ring, *holes]))
    return [filled(part, width) for _, part in sorted(found, key=lambda one: -one[0])]


def parts(shape: str, width: int, margin: float, flip=False, turn=0.0, crossed=False):
    """(mask, piece, rank) for each part of a shape, from the lowest to the uppermost.

    "blade+hilt" lays several pieces on each other, "~" turns one round, `crossed` lays down two of the whole. The parts
    of a piece are ranked by size."""
    pieces = shape.split("+")
    c = cairo.Context(surface(8, 8))
    c.set_tolerance(KNIFE * FINE)

    def outline(chosen, zoom, x, y, mirrored):
        c.new_path()
        for piece in chosen:
            c.identity_matrix()
            c.translate(x, y)
            c.rotate(math.radians(-turn if mirrored else turn))
            c.scale(-zoom if flip ^ piece.startswith("~") ^ mirrored else zoom, zoom)
            c.translate(-256, -256)
            svg.trace(c, svg.shapes()[piece.lstrip("~")])
        c.identity_matrix()

    outline(pieces, 1, 0, 0, False)
    left, top, right, bottom = c.path_extents()
    if crossed:
        left, right = min(left, -right), max(right, -left)
    zoom = min((width - 2 * margin) / max(right - left, bottom - top), (width - 2 * margin) / 512 * 1.7)
    x, y = width / 2 - (left + right) / 2 * zoom, width / 2 - (top + bottom) / 2 * zoom
    found = []
    for mirrored in (False, True)[:1 + crossed]:
        for i, piece in enumerate(pieces):
            outline([piece], zoom, x, y, mirrored)
            found += [(part, i, rank) for rank, part in enumerate(separate(rings_of(c), width))]
    return found


def one_piece(covered: np.ndarray, width: int, small: float) -> np.ndarray:
    """Closes the slits between the parts, which become cuts in one piece, and holes under `small` of the picture."""
    gap = 13 / 512 * width
    grown = distance(covered < .5, gap + 3) < gap
    closed = distance(grown, gap + 2) >= gap - .5

    def fill(own):
        for line in outlines(np.pad(closed, 1)[1:-1, 1:-1].astype(np.float32)):
            if len(line) > 4 and area(line) < small * width * width:
                for point in line:
                    own.line_to(*point)
                own.close_path()
        own.fill()

    return closed | (mask(width, width, fill) > .35)


class Layers:
    """Colours laid over each other, with straight alpha."""

    def __init__(self, width):
        self.rgba = np.zeros((width, width, 4), np.float32)

    def lay(self, colour, alpha):
        colour = np.array(rgb(colour), np.float32) if isinstance(colour, (str, tuple)) else colour
        alpha = alpha[..., None]
        below = self.rgba[..., 3:4]
        total = alpha + below * (1 - alpha)
        blended = colour * alpha + self.rgba[..., :3] * below * (1 - alpha)
        self.rgba[..., :3] = np.where(total > 1e-6, blended / np.maximum(total, 1e-6), 0)
        self.rgba[..., 3:4] = total


def ramp(field, edge, softness=1.5):
    return np.clip((field - edge) / softness + .5, 0, 1)


def pierced(c, depth, inset, radius, shift=0.0):
    """A row of dots along the edge of a part."""
    for line in outlines(depth, inset * FINE):
        if len(line) >= 14 * FINE:
            for x, y in steps(line, 4.1 * FINE):
                dot(c, x + shift * FINE, y + shift * FINE, radius * FINE)


def ornament(c, depth, border, seed, shift=0.0):
    """A flower, a coin or leaves in the widest place of a part."""
    if depth.max() <= (border + 3) * FINE:
        return
    broad = blur(depth, 2 * FINE)
    y, x = np.unravel_index(np.argmax(broad), broad.shape)
    cut = (cutouts.flower, cutouts.coin, cutouts.leaves)[seed % 3]
    cut(c, x + shift * FINE, y + shift * FINE, min(depth.max() - border * FINE, 8 * FINE))


def leather(pixels: int, shape: str, dyes=("cinnabar", "amber", "jade"), seed=1, outline=1.7, halo=0.0, motif=True,
            **laid) -> cairo.ImageSurface:
    """A puppet piece, laid down as `parts` says. One piece has a dye for each rank; of several each has a dye, or a
    list of its own. `halo` is lamplight round it, for dark grounds. Under 44 pixels it stays plain."""
    width = pixels * FINE
    masks = parts(shape, width, (outline + 1.2 + halo * 1.2) * FINE, **laid)
    whole = one_piece(np.clip(sum(part for part, *_ in masks), 0, 1), width, .006)
    around = ramp(-distance(~whole, (outline + 1) * FINE), -outline * FINE)
    rows, columns = np.mgrid[0:width, 0:width] / width
    lamp = np.clip(1.08 - .55 * np.hypot(columns - .5, rows - .62), .6, 1.1)[..., None]
    light = np.array(rgb("glow")) * lamp
    mottling = .3 * (.16 * noise(width, 5 * FINE, 5 * FINE, seed) + .05 * noise(width, FINE, FINE, seed + 1))[..., None]

    layers = Layers(width)
    if halo:
        layers.lay("F0A850", np.clip(blur(around, 1.5 * FINE) * 1.1, 0, 1) * halo)
    layers.lay("ink", around)
    layers.lay(light, whole.astype(np.float32))
    holes = surface(width, width)
    c = cairo.Context(holes)
    for i, (part, piece, rank) in enumerate(masks):
        dye = dyes[piece % len(dyes)] if "+" in shape else dyes
        dye = dye if isinstance(dye, str) else dye[rank % len(dye)]
        depth = distance(part > .5, 16 * FINE)
        layers.lay(np.array(rgb(dye)) * (lamp * 1.04 + mottling), part)
        layers.lay("ink", part * ramp(-depth, -.75 * FINE) * .80)
        if pixels >= 44 and depth.max() > 4.4 * FINE:
            pierced(c, depth, 3.0, .72)
        if pixels >= 44 and motif:
            ornament(c, depth, 5.2, seed + i)
    c.fill()
    layers.lay(light, array(holes)[..., 3] / 255 * .94)
    return shrunk(from_rgba(layers.rgba), FINE)


def relief(pixels: int, shape: str, kind="gold", seed=1, outline=1.6, bevel=1.7, motif=True, **laid):
    """A struck relief in flat tones, lit from the upper left."""
    width = pixels * FINE
    face, lit, shaded, groove = METALS[kind]
    masks = [part for part, *_ in parts(shape, width, (outline + 1) * FINE, **laid)]
    covered = np.clip(sum(masks), 0, 1)
    whole = one_piece(covered, width, .012)
    depth = distance(covered > .5, 9 * FINE)
    down, across = np.gradient(blur(np.minimum(depth, bevel * FINE), FINE // 4))
    slope = -(across * .6 + down * .8)  # above 0: it faces away from the light
    marks = ((2.2 * FINE, .10, seed), (7 * FINE, .07, seed + 5))
    hammered = .38 * sum(weight * noise(width, size, size, number) for size, weight, number in marks)

    layers = Layers(width)
    layers.lay("ink", ramp(-distance(~whole, (outline + 1) * FINE), -outline * FINE))
    layers.lay(groove, whole.astype(np.float32))
    layers.lay(np.array(rgb(face)) * (1 + hammered)[..., None], covered)
    layers.lay(lit, covered * np.clip((-slope - .28) * 5, 0, 1))
    layers.lay(shaded, covered * np.clip((slope - .28) * 5, 0, 1))
    if pixels >= 44 and depth.max() > 5 * FINE:  # punched dots: dark, with a lit lower lip
        depths = [distance(part > .5, 16 * FINE) for part in masks] if motif else []
        for shift, colour, alpha in ((.45, lit, .8), (0, groove, .85)):
            punched = surface(width, width)
            c = cairo.Context(punched)
            pierced(c, depth, 3.7, .68, shift)
            for i, own in enumerate(depths):
                ornament(c, own, 5.8, seed + i, shift)
            c.fill()
            layers.lay(colour, array(punched)[..., 3] / 255 * alpha)
    return shrunk(from_rgba(layers.rgba), FINE)


# ---- looks

def seed_of(shape: str) -> int:
    return sum(map(ord, shape)) % 97


def placed(size, scale, at, picture):
    drawn, c = canvas(size, scale)
    x, y = at or (size[0] / 2, size[1] / 2)
    put(c, picture, x - picture.get_width() / scale / 2, y - picture.get_height() / scale / 2)
    return drawn


def cut(size, scale, shape, dyes="red", lit=True, across=None, at=None, **how):
    """Cut from leather, `across` units large with its middle `at` a place, or as large as fits in the middle. `dyes` is
    a name of DYES or a list of colours."""
    colours = DYES[dyes] if isinstance(dyes, str) else dyes
    picture = leather(round((across or min(size)) * scale), shape, colours, **{"seed": seed_of(shape), **how})
    return placed(size, scale, at, picture if lit else quenched(picture))


def struck(size, scale, shape, metal="gold", across=None, at=None, **how):
    """Struck in one of METALS; placed like `cut`."""
    pixels = round((across or min(size)) * scale)
    if pixels < 30:
        how = {"outline": 1.2, "bevel": 1.2, **how}
    return placed(size, scale, at, relief(pixels, shape, metal, **{"seed": seed_of(shape), **how}))
