"""What lies behind and before the generals of the title screen, and the board on which people speak."""
import cutouts
from boards import corners
from curtain import opening
from material import box, fill, hairline, lacquer, mix, scoop, shadow, traced, well
from pixels import canvas
from places.land import below, paper_edge, rock, tuft
from places.leather import edge, leather, polygon
from places.sheet import Sheet


# Seen on a screen of 21:9. The edges of narrower ones, down to 3:2, all stand before the first of them.
FLOCK = ((.885, .20, 30, 1), (.902, .165, 24, .65), (.912, .215, 21, .85), (.921, .145, 17, .5), (.931, .18, 14, .9))


def title_ground(size, scale):
    """The game draws it at twice its size."""
    return opening((size[0] * 2, size[1] * 2), scale / 2, flock=FLOCK)


def title_grass(size, scale):
    """The edge of the stage, before the feet of the generals. The game draws it at twice its size."""
    width, height = size[0] * 2, size[1] * 2
    sheet = Sheet((width, height), scale / 2, closes=True)
    c, floor = sheet.c, height - 30
    hill = paper_edge(width, 7, 5, floor - 26, (3, 5, 9))
    for i in range(90):
        x = (i * 619) % width
        tuft(c, x, hill(x) + 8, 24 + i * 7 % 34, mix("lacquer", "deepjade", .2 + .3 * (i % 3) / 2), i, ears=i % 4 == 0)
    for i in range(9):
        x = (i + .5) * width / 9 + 37 * (i % 3)
        rock(c, x, hill(x) + 14, 46 + 13 * (i % 4), mix("ink", "indigo", .18), i)
    below(c, width, hill, height)
    leather(c, mix("lacquer", "ink", .35), 1.6, 0)
    edge(c, lambda x: hill(x) + 13, 0, width, 13, "cloud", "amber", .6)
    rail = traced(c, box, -2, floor, width + 4, 40)
    shadow(c, rail, -3, 8, .5)
    lacquer(c, rail, "lacquer", 8, .12)
    cutouts.meander(c, 20, width - 20, floor + 12, 9, 15)
    for y, colour, thick in ((floor, "ink", 1.5), (floor + 3.5, "gold", 1.6)):
        fill(c, traced(c, box, 0, y, width, thick), colour)
    return sheet.picture


def speech(size, scale, left=118):
    """The speaker stands to the left, partly behind it."""
    picture, c = canvas(size, scale)
    width, height = size
    board = traced(c, scoop, left, 6, width - left - 6, height - 14, 10)
    c.push_group()
    shadow(c, board, 3, 9, .6)
    polygon(c, ((left + 6, 92), (left - 34, 112), (left + 6, 126)))
    leather(c, "2A1A12", 1.8, 0)
    lacquer(c, board, "2A1A12", 6, .08)
    well(c, board, 9, .5, 2)
    c.pop_group_to_source()
    c.paint_with_alpha(.97)
    hairline(c, traced(c, scoop, left + 6, 12, width - left - 18, height - 26, 8), 1.2)
    c.save()
    c.translate(left, 0)
    corners(c, (width - left, height - 2), 6, 38)
    c.restore()
    return picture


def speaker_tag(size, scale):
    """The board for his name. Not everybody who speaks has one."""
    picture, c = canvas(size, scale)
    label = traced(c, scoop, 6, 6, size[0] - 12, size[1] - 12, 6)
    shadow(c, label, 2, 4, .5)
    lacquer(c, label, "4A1A14", 3, .12)
    hairline(c, label, 1)
    return picture
