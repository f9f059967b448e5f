"""Dragons and snakes: a scaled body along a line of points."""
import math

from material import mix
from places.houses import ribbon
from places.leather import darker, leather, line, polygon, rounded, row, scratch, slab, thing
from places.sheet import Sheet


def serpent(c, points, begin, end, dye, fin="cinnabar", cuts="glow", ink=1.7):
    """`begin` and `end` are its widths. Without a fin it is a snake."""
    last = len(points) - 1
    if last < 2:
        return
    spine = []  # x, y, half width, and the unit vector that points to the upper side
    for i, (x, y) in enumerate(points):
        (back_x, back_y), (on_x, on_y) = points[max(0, i - 1)], points[min(last, i + 1)]
        length = math.dist((back_x, back_y), (on_x, on_y)) or 1
        up_x, up_y = (on_y - back_y) / length, (back_x - on_x) / length
        if up_y > 0:
            up_x, up_y = -up_x, -up_y
        spine.append((x, y, (begin + (end - begin) * i / last) / 2, up_x, up_y))
    if fin:
        for (x, y, r, up_x, up_y), (on_x, on_y, _, on_up_x, on_up_y) in zip(spine[::2], spine[2::2]):
            polygon(c, ((x + up_x * r * .7, y + up_y * r * .7),
                        (x + up_x * r * 1.75 - (on_x - x) * .4, y + up_y * r * 1.75 - (on_y - y) * .4),
                        (on_x + on_up_x * r * .7, on_y + on_up_y * r * .7)))
            leather(c, fin, .9, 0)
    ribbon(c, points, begin, end)
    leather(c, dye, ink, end * .15)
    if not cuts:
        return
    for i, (x, y, r, up_x, up_y) in enumerate(spine[1:-1]):
        out = .42 if i % 2 else -.12
        turn = math.atan2(up_y, up_x) + math.pi / 2
        c.new_sub_path()
        c.arc(x + up_x * r * out, y + up_y * r * out, r * .3, turn - 1.5, turn + 1.5)
    scratch(c, cuts, max(1, end * .055), .95)
    for x, y, r, up_x, up_y in spine[1:-1]:
        line(c, ((x - up_x * r * .48, y - up_y * r * .48), (x - up_x * r * .92, y - up_y * r * .92)))
    scratch(c, "lacquer", max(.8, end * .04), .8)


def dragon(c, points, begin, end, head, dye="gold", mirrored=False, turn=0.0):
    """With its head, which looks to the right unless mirrored, at the last point."""
    serpent(c, points, begin, end, mix(dye, "amber", .25))
    x, y = points[-1]
    thing(c, "dragon_head", x, y, head, mix(dye, "glow", .15), mirrored, turn)


def coils(x, y, height, wide, narrow, turns=2.5, steps=110):
    """A line that winds upwards round (x, y), and for each point whether it runs in front."""
    found = []
    for i in range(steps + 1):
        part = i / steps
        angle = turns * 2 * math.pi * part + .5 * math.pi
        reach = wide + (narrow - wide) * part
        found.append(((x + reach * math.sin(angle), y - height * part - height * .03 * math.cos(angle)),
                      math.cos(angle) > -.05))
    return found


def wound(c, coil, begin, end, dye, in_front=None, fin="cinnabar"):
    """A body along a coil: the parts behind, in shade, and those in front; or only one of the two."""
    for front in (False, True) if in_front is None else (in_front,):
        for first, points in stretches(coil, front):
            widths = [begin + (end - begin) * i / len(coil) for i in (first, first + len(points))]
            serpent(c, points, *widths, dye if front else darker(dye, .45), fin and (fin if front else darker(fin, .4)))


def stretches(coil, in_front):
    """The parts of a coil that run in front, or behind, each a little longer than it is seen."""
    points, i = [point for point, _ in coil], 0
    while i < len(coil):
        end = i
        while end < len(coil) and coil[end][1] == in_front:
            end += 1
        if end > i:
            yield max(0, i - 1), points[max(0, i - 1):end + 1]
        i = max(end, i + 1)




def pillar(size, scale):
    """A red pillar with a dragon wound round it, its head looking to the right."""
    sheet = Sheet(size, scale)
    c, (width, height) = sheet.c, size
    x = width * .52
    coil = coils(x, height - 60, height * .66, width * .24, width * .2, 2.5)
    wound(c, coil, 12, 26, "gold", in_front=False)
    rounded(c, x - 24, 24, x + 24, height - 20, 4)
    leather(c, mix("cinnabar", "walnut", .15), 2, 9)
    for y in (34, height - 46):
        slab(c, x - 34, y, x + 34, y + 20)
        leather(c, "gold", 1.6, 2)
        row(c, x - 30, x + 30, y + 10, 13, "meander", "lacquer", .8)
    wound(c, coil, 12, 26, "gold", in_front=True)
    points = [point for point, _ in coil]
    head_x, head_y = points[-1]
    thing(c, "dragon_head", head_x + 4, head_y - 18, 86, mix("gold", "glow", .15))
    sheet.grain(1.4, 11)
    sheet.lamp(x, height * .4, height * .7, (1.12, 1.03, .88), (.74, .58, .46))
    sheet.outlined(1.6)
    return sheet.picture
