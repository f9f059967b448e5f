"""What things lie on: backdrops, panels, dialogs, name boards, item slots. Ink text on paper, light text on lacquer."""
import math

import cairo
import numpy as np

import cutouts
from icons import relief
from material import (box, dip, dot, fill, follow, graded, hairline, hide, lacquer, lamplight, mix, paper, plate, rgb,
                      rim, scoop, shaded, shadow, stroke, traced, well)
from pixels import again, canvas, from_rgba, noise
from writing import brushed, put_centred


# ---- grounds

def tile(size, scale):
    """Lacquer that repeats without a seam: waves, tone on tone."""
    width, height = (round(side * scale) for side in size)
    strokes = noise(width, 24, .9, 5)[:height] * .03 + noise(width, 14, 14, 6)[:height] * .02
    rgba = np.ones((height, width, 4))
    rgba[..., :3] = np.array(rgb("30211A")) * (1 + strokes[..., None] * 3)
    picture = from_rgba(rgba)
    c = cairo.Context(picture)
    c.scale(scale, scale)
    step = size[0] / 4
    for row in range(-1, 9):
        for column in range(-1, 6):
            x, y = column * step + row % 2 * step / 2, row * size[1] / 8 + 6
            for radius in (.46, .3, .14):
                c.new_sub_path()
                c.arc(x, y, step * radius, math.pi, 2 * math.pi)
    dip(c, "palegold", .07)
    c.set_line_width(1)
    c.stroke()
    return picture


def backdrop(size, scale):
    """Behind whole screens, at twice its size: dark lacquer with the lamp far behind it."""
    picture, c = canvas(size, scale)
    width, height = size
    lacquer(c, traced(c, box, 0, 0, width, height), "241812", 9, .06)
    glow = cairo.RadialGradient(width / 2, height * .55, 10, width / 2, height * .55, width * .62)
    c.set_source(shaded(glow, (0, "7A4A22", .34), (.55, "4A2C18", .12), (1, "0B0705", .5)))
    c.paint()
    return picture


def information(size, scale):
    """A panel for long texts, at twice its size: framed lacquer."""
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 6, 5), "ink")
    lacquer(c, plate(c, size, 7, 5), "lacquer", 5, .12)
    rim(c, plate(c, size, 7, 5), "carving", .8, .9)
    lacquer(c, plate(c, size, 13, 4), "241812", 9, .05)
    well(c, plate(c, size, 13, 4), 6, .6, 1)
    hairline(c, plate(c, size, 13, 4), .6, .8)
    for x, y, turn in ((20, 20, 0), (size[0] - 20, 20, 1), (size[0] - 20, size[1] - 20, 2), (20, size[1] - 20, 3)):
        lamplight(c, traced(c, cutouts.comma, x, y, 3, math.pi * (.75 + turn / 2)), "gold", .8, spread=1)
    return picture


def dimmed(size, scale):
    """Shade over what is not meant now. It is stretched as a whole, so it has only a dark rim."""
    picture, c = canvas(size, scale)
    for inset, alpha in ((0, .42), (1, .3), (2, .3)):
        fill(c, traced(c, box, inset, inset, size[0] - 2 * inset, size[1] - 2 * inset), "0B0705", alpha)
    return picture


def panel(size, scale, colour="1E140F", alpha=.94, gilt=.42, radius=4.0):
    """A dark inner panel that stretches, so it has no grain; its corners end six pixels from the edge."""
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, .8, radius), colour, alpha)
    stroke(c, plate(c, size, .8, radius), "ink", 1.6)
    if gilt:
        hairline(c, plate(c, size, 3, radius - .5), .9, gilt)
    return picture


def speech(size, scale, dye="284662"):
    """Beside a speaker, with a tail at the left. Only the middle stretches."""
    picture, c = canvas(size, scale)
    width, height = size

    def bubble(own, inset):
        left = 26 + inset
        own.move_to(left + 8, inset + 2)
        own.line_to(width - 12 - inset, inset + 2)
        own.curve_to(width - inset - 2, inset + 3, width - inset - 2, inset + 3, width - inset - 2, inset + 14)
        own.line_to(width - inset - 2, height - inset - 14)
        own.curve_to(width - inset - 2, height - inset - 3, width - inset - 2, height - inset - 3, width - 12 - inset,
                     height - inset - 2)
        own.line_to(left + 8, height - inset - 2)
        own.curve_to(left, height - inset - 3, left, height - inset - 3, left, height - inset - 14)
        own.curve_to(left, 62, 18 + inset, 60, 4 + inset * 2.2, 58)
        own.curve_to(18 + inset, 50, left, 44, left, 32)
        own.line_to(left, inset + 14)
        own.curve_to(left, inset + 3, left, inset + 3, left + 8, inset + 2)
        own.close_path()

    hide(c, traced(c, bubble, 0), dye, mix(dye, "A9CBDA", .4), 1.5, 7)
    fill(c, traced(c, bubble, 5), mix(dye, "ink", .45))
    stroke(c, traced(c, bubble, 8), "glow", 1.1, .55)
    return picture


def rail(size, scale, low=8):
    """The strip at the foot of a house. People and panels stand behind it as puppets do; what costs and what leads on
    stands on it. Its shade falls `low` up on what is behind."""
    picture, c = canvas(size, scale)
    width, height = size
    graded(c, traced(c, box, 0, 0, width, low), cairo.LinearGradient(0, 0, 0, low), (0, "shadow", 0), (1, "shadow", .7))
    front = traced(c, box, 0, low, width, height - low)
    lacquer(c, front, "2E1F16", 6, .07)
    graded(c, front, cairo.LinearGradient(0, low, 0, height), (0, "carving", .35), (.12, "carving", 0),
           (.6, "shadow", 0), (1, "shadow", .55))
    fill(c, traced(c, box, 0, low, width, 1.6), "8A6240")
    hairline(c, traced(c, line, 0, low + 5, width), 1, .8)
    lozenges(c, width / 2, low + 5)
    return picture


# ---- dialogs

def bracket(c, size):
    """The edge of a corner piece, shaped like a cloud."""
    part = size / 58
    c.move_to(0, 8 * part)
    for curve in ((5, 8, 8, 5, 8, 0), (58, 0), (59, 8, 51, 13, 44, 10), (47, 19, 38, 26, 29, 21),
                  (26, 29, 21, 26, 21, 29), (26, 38, 19, 47, 10, 44), (13, 51, 8, 59, 0, 58)):
        (c.line_to if len(curve) == 2 else c.curve_to)(*(value * part for value in curve))
    c.close_path()


def bracket_cuts(c, size):
    part = size / 58
    cutouts.comma(c, 19 * part, 19 * part, 5.6 * part, math.pi * .75)
    cutouts.drop(c, 34 * part, 10 * part, 4.2 * part)
    cutouts.drop(c, 10 * part, 34 * part, 4.2 * part, -math.pi / 2)
    spots = ((45, 5.2, 1.7), (5.2, 45, 1.7), (11.5, 11.5, 1.7), (26.5, 9, 1.4), (9, 26.5, 1.4))
    cutouts.dots(c, *((x * part, y * part, r * part) for x, y, r in spots))


def corners(c, size, inset, length, dye="cinnabar", edge="D0604A"):
    """角花 of dyed hide in the four corners."""
    for i, (across, down) in enumerate(((1, 1), (-1, 1), (1, -1), (-1, -1))):
        x = inset if across == 1 else size[0] - inset
        y = inset if down == 1 else size[1] - inset
        c.save()
        c.translate(x, y)
        c.scale(across, down)
        piece = traced(c, bracket, length)
        shadow(c, piece, 2 * down, 4, .55)
        hide(c, piece, dye, edge, 1.5, length + i, edge_width=1.6)
        lamplight(c, traced(c, bracket_cuts, length), halo_alpha=.5, spread=2.4)
        c.restore()


def carved_frame(c, size, inset):
    """A row of 回纹 along each side."""
    width, height = size
    c.save()
    for length in (width, height, width, height):
        cutouts.meander(c, 20, length - 20, inset, 7, 13)
        c.translate(length, 0)
        c.rotate(math.pi / 2)
    c.restore()


def hanging_edge(c, left, right, y, pitch=34, depth=30, dye="6E2A20", edge="9A4430", r=6.2):
    """The scalloped cloth below the beam, with a lit cloud in each scallop."""
    count = round((right - left) / pitch)
    pitch = (right - left) / count

    def cloth(own):
        own.move_to(left, y)
        own.line_to(right, y)
        own.line_to(right, y + depth * .5)
        for i in reversed(range(count)):
            x = left + pitch * i
            own.curve_to(x + pitch * .9, y + depth * .77, x + pitch * .66, y + depth * .83, x + pitch * .5, y + depth)
            own.curve_to(x + pitch * .34, y + depth * .83, x + pitch * .1, y + depth * .77, x, y + depth * .5)
        own.close_path()

    def cuts(own):
        for i in range(count):
            cutouts.cloud(own, left + pitch * (i + .5), y + depth * .38, r)
        cutouts.dots(own, *((left + pitch * i, y + depth * .26, r * .24) for i in range(1, count)))

    shadow(c, traced(c, cloth), 3, 5, .4)
    hide(c, traced(c, cloth), dye, edge, 1.3, 4, edge_width=1.4)
    lamplight(c, traced(c, cuts), alpha=.9, halo_alpha=.5, spread=2.2)


def dialog(size, scale, ground="lacquer", corner=56, cloth=True):
    """A whole dialog, drawn at its size: carving does not stretch."""
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 9), "ink")
    lacquer(c, plate(c, size, 1.5, 9), "lacquer", 4, .12)
    rim(c, plate(c, size, 1.5, 9), "walnut", 1.2, .9)
    hairline(c, plate(c, size, 5.5, 8), 1.1, .9)
    carved_frame(c, size, 8.5)
    inner = traced(c, box, 19, 19, size[0] - 38, size[1] - 38)
    if ground == "paper":
        paper(c, inner)
    else:
        lacquer(c, inner, "241812", 9, .10)
    well(c, inner, 12 if ground == "paper" else 8, .75, 2)
    hairline(c, inner, 1, .8)
    if cloth:
        hanging_edge(c, 19, size[0] - 19, 20)
    corners(c, size, 1.5, corner)
    return picture


def alert(size, scale):
    """Stretches outside its corners, 30 wide, and its head, 70 high."""
    picture, c = canvas(size, scale)
    width, height = size
    fill(c, plate(c, size, 0, 9), "ink")
    lacquer(c, plate(c, size, 1.5, 9), "lacquer", 4, .12)
    rim(c, plate(c, size, 1.5, 9), "carving", 1.4, .9)
    hairline(c, plate(c, size, 5.5, 8), 1.1, .9)
    inner = traced(c, box, 12, 12, width - 24, height - 24)
    lacquer(c, inner, "241812", 9, .10)
    head = traced(c, box, 12, 12, width - 24, 50)
    lacquer(c, head, "6E2A20", 5, .12)
    graded(c, head, cairo.LinearGradient(0, 12, 0, 62), (0, "ink", .5), (.45, "ink", 0), (1, "ink", .25))
    for y, alpha in ((62, .9), (65.5, .4)):
        hairline(c, traced(c, line, 12, y, width - 12), 1, alpha)
    well(c, inner, 8, .6, 2)
    hairline(c, inner, 1, .8)
    corners(c, size, 1.5, 29)
    return picture


def line(c, left, y, right):
    c.move_to(left, y)
    c.line_to(right, y)


def lozenges(c, x, y):
    """Three gilt lozenges on a line."""
    for at, side, colour in ((-9, 3, "gold"), (9, 3, "gold"), (0, 5, "palegold")):
        c.save()
        c.translate(x + at, y)
        c.rotate(math.pi / 4)
        fill(c, traced(c, box, -side / 2, -side / 2, side, side), colour)
        c.restore()


def divider(size, scale, knot=True):
    """A gilt line that fades out at both ends."""
    picture, c = canvas(size, scale)
    width, y = size[0], size[1] / 2
    for thick, colour, alpha in ((3, "ink", .5), (1.2, "gold", .9)):
        fade = cairo.LinearGradient(0, 0, width, 0)
        c.set_source(shaded(fade, (0, colour, 0), (.18, colour, alpha), (.82, colour, alpha), (1, colour, 0)))
        c.rectangle(0, y - thick / 2, width, thick)
        c.fill()
    if knot:
        lozenges(c, width / 2, y)
    return picture


# ---- name boards

def cloud_board(c, width, height, inset=0.0, square_left=False):
    """A board whose ends are cut like clouds."""
    top, bottom, middle = 1 + inset, height - 1 - inset, height / 2
    lobes = [((17, top), (16 - inset, middle - 15), (20 + inset, middle - 12)),
             ((6 + inset, middle - 14), (1 + inset, middle - 5), (1 + inset, middle)),
             ((1 + inset, middle + 5), (6 + inset, middle + 14), (20 + inset, middle + 12)),
             ((16 - inset, middle + 15), (17, bottom), (30, bottom))]
    c.new_sub_path()
    c.move_to(width - 30, top)
    for lobe in lobes:
        c.curve_to(*(value for x, y in lobe for value in (width - x, y)))
    if square_left:
        c.line_to(1 + inset, bottom)
        c.line_to(1 + inset, top)
    else:
        c.line_to(30, bottom)
        ends = [(30, top), *(lobe[2] for lobe in lobes)]
        for i in reversed(range(4)):
            first, second, _ = lobes[i]
            c.curve_to(*second, *first, *ends[i])
    c.close_path()


def name_board(size, scale, word=None, square_left=False, lit=True):
    picture, c = canvas(size, scale)
    width, height = size

    def board(inset):
        return traced(c, cloud_board, width, height, inset, square_left)

    fill(c, board(0), "ink")
    lacquer(c, board(1.3), "board", 3, .14)
    rim(c, board(1.3), "carving", 1.2, .9)
    hairline(c, board(5), 1.1, .95)
    ends = [(width - 21, math.pi / 2)] + ([] if square_left else [(21, -math.pi / 2)])
    for x, turn in ends:
        cloud = traced(c, cutouts.cloud, x, height / 2, 7, turn)
        if lit:
            lamplight(c, cloud, alpha=.9, halo_alpha=.5, spread=2.4)
        else:
            fill(c, cloud, "120B08", .8)
    if word:
        put_centred(c, brushed(word, round(height * scale * .66), "palegold", outline="ink", outline_width=4 * scale,
                               spacing=6), width / 2, height / 2 - .5)
    return picture


def ornament(size, scale):
    """Beside a title: a cloud on a gilt stem that points away from it."""
    picture, c = canvas(size, scale)
    width, y = size[0], size[1] / 2
    hairline(c, traced(c, line, 20, y, width - 6), 1, .9)
    lamplight(c, traced(c, cutouts.cloud, 13, y, 9, -math.pi / 2), "palegold", 1, spread=3)
    fill(c, traced(c, cutouts.dots, (29, y, 2), (width - 6, y, 2.2)), "palegold")
    return picture


def small_plate(size, scale, colour="hollow"):
    """A dark strip with a gilt line, for a number beside its icon."""
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 6), "ink")
    lacquer(c, plate(c, size, 1.4, 6), "walnut", 3, .12)
    lacquer(c, plate(c, size, 4, 5), colour, 3, .06)
    well(c, plate(c, size, 4, 5), 5, .5, 2)
    hairline(c, plate(c, size, 4, 5), 1, .75)
    return picture


def worded_plate(size, scale, word):
    """A person's name, over his head in a pale street."""
    picture = small_plate(size, scale)
    put_centred(again(picture, size), brushed(word, round(size[1] * .66 * scale), "palegold", outline="ink",
                                              outline_width=3 * scale, spacing=1), size[0] / 2, size[1] / 2)
    return picture


def speech_tip(size, scale):
    """Continues a dark panel downwards; its upper edge is open."""
    picture, c = canvas(size, scale)
    width, height = size

    def sides(own):
        own.move_to(1, 0)
        own.line_to(width * .42, height - 2)
        own.line_to(width - 1, 0)

    fill(c, traced(c, sides), "1E140F", .94)
    stroke(c, traced(c, sides), "ink", 3)
    stroke(c, traced(c, sides), "gold", 1.1, .9)
    return picture


def upright_board(size, scale):
    """A building's name plate: it hangs from a cord, the name reads from top to bottom."""
    picture, c = canvas(size, scale)
    width, height = size
    board = traced(c, scoop, 5, 9, width - 10, height - 12, 6)
    shadow(c, board, 2, 4, .5)
    stroke(c, traced(c, cord, width), "ink", 3.4)
    stroke(c, traced(c, cord, width), "cinnabar", 1.8)
    fill(c, board, "ink")
    hide(c, traced(c, scoop, 6.2, 10.2, width - 12.4, height - 14.4, 5.5), "84291F", "C0503E", 1, 3, edge_width=1.4)
    lamplight(c, traced(c, scoop, 10, 14, width - 20, height - 22, 4), "2A0D09", .55, halo_alpha=0)
    stroke(c, traced(c, scoop, 10, 14, width - 20, height - 22, 4), "gold", .9, .8)
    return picture


def cord(c, width):
    c.move_to(12, 12)
    c.line_to(width / 2, 3)
    c.line_to(width - 12, 12)


def row(size, scale, chosen=False, dye="amber"):
    """A line of a list."""
    picture, c = canvas(size, scale)
    width, height = size
    fill(c, plate(c, size, 0, 5), "ink", .9)
    lacquer(c, plate(c, size, 1.3, 5), "6A3A16" if chosen else "rail", 6, .12)
    if chosen:
        graded(c, plate(c, size, 1.3, 5), cairo.LinearGradient(0, 0, width, 0), (0, dye, .65), (.7, dye, 0))
    hairline(c, plate(c, size, 3.6, 5), .9, .95 if chosen else .3, "glow" if chosen else "gold")
    cuts = traced(c, row_cuts, height)
    if chosen:
        lamplight(c, cuts, alpha=1, halo_alpha=.6)
    else:
        fill(c, cuts, "120B08", .8)
    return picture


def row_cuts(c, height):
    reach = min(13, height * .22)
    cutouts.dots(c, (12, height / 2, 2.2))
    for way in (-1, 1):
        cutouts.drop(c, 12, height / 2 + way * reach, 4.2)


# ---- slots and sockets

QUALITY = [("A08A66", "5B4A35", "D8C7A0"), ("4E8F6C", "1F4B3A", "A9DDB4"), ("4A78A6", "1F3750", "B4D6EE"),
           ("8C4A78", "44203A", "E3B4D6"), ("C9782B", "66360F", "FFD08A"), ("B5402E", "5A1813", "FFB09A")]


def slot(size, scale, quality=None):
    """Where an item lies. Quality shows in the dye, the rim and the number of lit holes below."""
    picture, c = canvas(size, scale)
    width = size[0]
    fill(c, plate(c, size, 0, 7), "ink")
    lacquer(c, plate(c, size, 1.5, 7), "rail", 4, .12)
    if quality is None:
        lacquer(c, plate(c, size, 6, 7), "1B120E", 3, .08)
        well(c, plate(c, size, 6, 7), 7, .5)
        hairline(c, plate(c, size, 6, 7), .9, .35)
        fill(c, traced(c, cutouts.coin, width / 2, width / 2, width * .14), "walnut", .45)
        return picture
    dye, deep, light = QUALITY[quality]
    rim(c, plate(c, size, 1.5, 7), dye, 2, .9)
    ground = plate(c, size, 6, 7)
    glow = cairo.RadialGradient(width / 2, width * .56, 2, width / 2, width * .56, width * .56)
    graded(c, ground, glow, (0, mix(dye, deep, .1)), (.5, mix(dye, deep, .45)), (1, mix(deep, "ink", .35)),
           texture="leather", amount=.10, seed=quality * 7 + 3)
    c.save()
    follow(c, ground)
    c.clip()
    for j in range(12):
        for i in range(-1, 9):
            c.new_sub_path()
            c.arc(6 + i * 11 + j % 2 * 5.5, 8 + j * 7, 5.6, .1, math.pi - .1)
    dip(c, deep, .3)
    c.set_line_width(.9)
    c.stroke()
    c.restore()
    well(c, ground, 6, .6, 1.5)
    hairline(c, ground, 1, .9, light)
    for i in range(quality + 1):
        x = width / 2 + (i - quality / 2) * 6.4
        fill(c, traced(c, dot, x, width - 5.2, 2.5), "ink", .9)
        fill(c, traced(c, dot, x, width - 5.2, 1.6), mix(light, "glow", .4))
    return picture


def crossed(c, x, y, r):
    """A plus."""
    for across, down in ((1, .24), (.24, 1)):
        c.rectangle(x - r * across, y - r * down, 2 * r * across, 2 * r * down)


def socket(size, scale, gem=None, waits=False):
    """A hole for a gem in a piece of equipment, empty or filled. One that `waits` asks for a tap."""
    picture, c = canvas(size, scale)
    middle = size[0] / 2
    fill(c, traced(c, dot, middle, middle, middle - .5), "ink")
    fill(c, traced(c, dot, middle, middle, middle - 1.8), "gold" if gem else "carving")
    fill(c, traced(c, dot, middle, middle, middle - 3.6), "120B08")
    if waits:
        stroke(c, traced(c, dot, middle, middle, middle - 3), "F0A850", 5, .35)
        stroke(c, traced(c, dot, middle, middle, middle - 3), "glow", 1.4, .8)
        lamplight(c, traced(c, crossed, middle, middle, middle * .3), "gold", .9, spread=3)
    if gem:
        pixels = round((size[0] - 5) * scale)
        put_centred(c, relief(pixels, "gem", gem, outline=.8, bevel=1.2), middle, middle)
    return picture


# ---- small signs of the player bar

def flag(size, scale, word, dye):
    """Of a country: a small banner with its name."""
    picture, c = canvas(size, scale)
    width, height = size

    def cloth(own):
        own.move_to(9, 4)
        own.curve_to(20, 2, 30, 7, width - 3, 4.5)
        own.curve_to(width - 5, 14, width - 5, 24, width - 3, height - 8)
        own.curve_to(30, height - 4, 20, height - 10, 9, height - 6)
        own.close_path()

    fill(c, traced(c, box, 4.4, 2, 4.2, height - 3), "ink")
    fill(c, traced(c, box, 5.6, 3, 1.8, height - 5), "gold")
    hide(c, traced(c, cloth), dye, mix(dye, "palegold", .4), 1.4, 3, edge_width=1.4)
    put_centred(c, brushed(word, round(30 * scale), "glow", outline=mix(dye, "ink", .7), outline_width=3 * scale),
                width / 2 + 3, height / 2 - 1)
    return picture


def seal_word(size, scale, word, dye="84291F", colour="palegold", letters=None):
    """A word on a tag of dyed hide."""
    picture, c = canvas(size, scale)
    tag = plate(c, size, 2, 4)
    hide(c, tag, dye, mix(dye, "palegold", .35), 1.5, size[0], edge_width=1.4)
    ink = brushed(word, round((letters or size[1] * .72) * scale), colour, outline="2A0D09", outline_width=2.6 * scale)
    put_centred(c, ink, size[0] / 2, size[1] / 2 - .5)
    return picture


def badge(size, scale):
    """A round ground for a count."""
    picture, c = canvas(size, scale)
    middle = size[0] / 2
    hide(c, traced(c, dot, middle, middle, middle - 2), "cinnabar", "E07A5A", 1.5, 3, edge_width=1.4)
    return picture


def note(size, scale, mirrored=False):
    """Lit paper with a tip below, for dark ink."""
    picture, c = canvas(size, scale)
    width, height = size
    if mirrored:
        c.translate(width, 0)
        c.scale(-1, 1)

    def shape(own):
        own.move_to(7, 3)
        own.line_to(width - 7, 3)
        own.curve_to(width - 2, 3, width - 2, 3, width - 2, 9)
        own.line_to(width - 2, height - 14)
        own.line_to(width * .72, height - 8)
        own.line_to(width * .62, height - 2)
        own.line_to(width * .56, height - 8)
        own.line_to(2, height - 9)
        own.line_to(2, 9)
        own.curve_to(2, 3, 2, 3, 7, 3)
        own.close_path()

    stroke(c, traced(c, shape), "ink", 3)
    paper(c, traced(c, shape), (.5, .4))
    stroke(c, traced(c, shape), "cinnabar", 1.2, .8)
    return picture


def pennant(size, scale, word):
    """A tag in the corner of a thing that is sought after."""
    picture, c = canvas(size, scale)
    width, height = size[0] - 4, size[1] - 4

    def tag(own):
        for x, y in ((0, 0), (width, 0), (width, height), (width / 2, height * .8), (0, height)):
            own.line_to(x + 2, y + 2)
        own.close_path()

    hide(c, traced(c, tag), "cinnabar", "E07A5A", 1.3, 4, edge_width=1.3)
    put_centred(c, brushed(word, round(width * .78 * scale), "glow"), size[0] / 2, height * .44 + 2)
    return picture


def lit_screen(size, scale):
    """A framed piece of the theatre's screen. Light letters stand on it, so the lamp is low."""
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 8), "ink")
    lacquer(c, plate(c, size, 1.5, 8), "rail", 3, .12)
    rim(c, plate(c, size, 1.5, 8), "carving", 1.2, .9)
    lacquer(c, plate(c, size, 9, 7), "2A1A12", 6, .08)
    well(c, plate(c, size, 9, 7), 9, .6, 2)
    hairline(c, plate(c, size, 9, 7), 1.1, .95)
    corners(c, size, 2, 34)
    return picture


def chosen_ring(size, scale):
    """Lies over the portrait that is chosen."""
    picture, c = canvas(size, scale)
    for width, alpha, colour in ((11, .14, "E08A2C"), (7, .28, "F0A850"), (3.4, 1, "ink"), (2, 1, "glow")):
        stroke(c, plate(c, size, 6.5, 8), colour, width, alpha)
    for x in (13, size[0] - 13):
        for y in (13, size[1] - 13):
            lamplight(c, traced(c, cutouts.leaves, x, y, 7), "FFF6DC", halo_alpha=.8, spread=3)
    return picture


def bright_frame(size, scale):
    """Stretches round what the tutorial speaks of; four pixels of it keep their shape."""
    picture, c = canvas(size, scale)
    for inset, colour, width, alpha in ((2, "E08A2C", 4, .45), (2, "ink", 3, .8), (2, "glow", 1.8, 1)):
        stroke(c, traced(c, box, inset, inset, size[0] - 2 * inset, size[1] - 2 * inset), colour, width, alpha)
    return picture


def lit_outline(size, scale, inset):
    """Lamplight round a row; `inset` tells how far its edges are from those of the picture: left, top, right, bottom."""
    picture, c = canvas(size, scale)
    left, top, right, bottom = inset
    row_ = traced(c, scoop, left, top, size[0] - left - right, size[1] - top - bottom, 5)
    for width, alpha, colour in ((16, .10, "E08A2C"), (11, .18, "E08A2C"), (6, .35, "F0A850"), (2.2, 1, "FFF6DC")):
        stroke(c, row_, colour, width, alpha)
    return picture


def lantern(size, scale, dye="jade"):
    """A server's state: a small lantern, lit in its colour."""
    picture, c = canvas(size, scale)
    width, height = size
    x, y, r = width / 2, height / 2, width * .34
    glow = cairo.RadialGradient(x, y, 1, x, y, width / 2)
    c.set_source(shaded(glow, (0, dye, .8), (1, dye, 0)))
    c.paint()
    body_ = traced(c, lantern_body, x, y, r)
    hide(c, body_, dye, mix(dye, "glow", .5), 1.4, 3, edge_width=1.2)
    lamplight(c, traced(c, dot, x, y, r * .45), mix(dye, "FFFFFF", .75), .95, mix(dye, "glow", .6), .8, 3)
    for top in (y - r - 1.6, y + r - 1.4):
        fill(c, traced(c, box, x - r * .5, top, r, 3), "ink")
        fill(c, traced(c, box, x - r * .5 + .8, top + .8, r - 1.6, 1.4), "gold")
    return picture


def lantern_body(c, x, y, r):
    c.save()
    c.translate(x, y)
    c.scale(r * 1.12, r)
    c.new_sub_path()
    c.arc(0, 0, 1, 0, 2 * math.pi)
    c.close_path()
    c.restore()
