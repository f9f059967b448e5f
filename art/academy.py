"""The university: its soldiers stand as puppets before small lit screens, which stay dark until their science opens."""
import cairo

from icons import relief
from material import box, fill, hairline, hide, lacquer, paper, plate, shadow, stroke, traced, well
from people.dressing import dressed
from people.poses import STAND, actions, keyframes
from people.puppets import played, show
from people.soldiers import soldier
from people.strips import canvas as puppet_canvas
from pixels import array, canvas
from writing import put_centred


def screen(size, scale, lit=True):
    """What a soldier stands before: paper with the lamp behind it, or the dark cloth of a closed booth. Below it is
    room for his name."""
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 8), "ink")
    lacquer(c, plate(c, size, 1.5, 8), "rail", 4, .12)
    ground = plate(c, (size[0], size[1] - 30), 6, 7)
    if lit:
        paper(c, ground, (.5, .45), .95)
    else:
        lacquer(c, ground, "1B120E", 3, .08)
    well(c, ground, 8, .6, 2)
    hairline(c, ground, 1, .9 if lit else .35)
    return picture


def recruit(size, scale, kind):
    """A soldier at rest, on the lower edge."""
    wear = dressed(soldier(kind))
    frame = played(wear, keyframes(wear, actions(wear)[STAND]), True)[0]
    puppet = puppet_canvas(scale, wear["size"] * 1.5, lambda pen: show(pen, wear, frame))
    seen = array(puppet)[..., 3] > 40
    rows, columns = seen.any(1).nonzero()[0], seen.any(0).nonzero()[0]
    left, top, width, height = columns[0], rows[0], columns[-1] - columns[0] + 1, rows[-1] - rows[0] + 1
    picture, c = canvas(size, scale)
    part = min(size[0] / width, size[1] / height)
    c.translate((size[0] - width * part) / 2, size[1] - height * part)
    c.scale(part, part)
    c.set_source_surface(puppet, -left, -top)
    c.get_source().set_filter(cairo.FILTER_BEST)
    c.paint()
    return picture


def level(size, scale, lit=True):
    """The round ground of a level."""
    picture, c = canvas(size, scale)
    ground = plate(c, size, 1.5, size[1] / 3)
    shadow(c, ground, 1, 2, .5)
    hide(c, ground, "84291F" if lit else "3A3230", "E0A05A" if lit else "5A504A", 1.4, 3, edge_width=1.6)
    return picture


def padlock(size, scale):
    picture, c = canvas(size, scale)
    put_centred(c, relief(round(size[0] * .92 * scale), "padlock", "bronze"), size[0] / 2, size[1] / 2)
    return picture


def under_way(size, scale):
    """The strip across a soldier whose science is being researched."""
    picture, c = canvas(size, scale)
    strip = traced(c, box, 0, 0, *size)
    fill(c, strip, "120B08", .78)
    for y in (1.5, size[1] - 1.5):
        stroke(c, traced(c, lambda own, y=y: (own.move_to(0, y), own.line_to(size[0], y))), "gold", 1.2, .9)
    return picture
