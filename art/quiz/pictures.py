"""The picture of each riddle: its people and things on a little stage. pictures.toml tells who and what stands where;
nobody there gives the answer away."""
import pathlib
import tomllib

from material import fill, hairline, lacquer, plate, put, stroke
from pixels import canvas
from places.leather import DRAWINGS, thing
from places.sheet import Sheet
from quiz import indoors, outdoors, players, sets, walls
from quiz.cuts import CUT, cut

RIDDLES = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())
FEET, TAGS = 252, 270  # where people stand, and the names below them
LARGE = 1.12           # people and horses, beside those in battle


def ten(size, scale, tens):
    """Riddles 1 to 10, 11 to 20 and so on, named by their numbers."""
    for number in range(tens * 10 - 9, tens * 10 + 1):
        if str(number) in RIDDLES:
            yield str(number), picture(size, scale, number, **RIDDLES[str(number)])


def picture(size, scale, number, place, stage, **details):
    sheet = getattr(sets, place)(scale, number, **details)
    for row in stage:
        xs, y = row["x"] if isinstance(row["x"], list) else [row["x"]], row.get("y", FEET)
        for i, x in enumerate(xs):
            put_on(sheet, x, y[i] if isinstance(y, list) else y, row)
    sheet.grain(1)
    sheet.lamp(220, 120, 330, (1.05, 1.01, .94), (.74, .60, .47), 1.15, 1.2)
    sheet.bloom(.88, 7, .25)
    for row in stage:
        if "tag" in row:
            indoors.plate(sheet.c, row.get("tag_x", row["x"]), row.get("tag_y", TAGS), row["tag"])
    return framed(sheet.picture, size, scale)


def put_on(sheet, x, y, row):
    """One of the rows: who, what or a horse, with its light and its shadow."""
    own = Sheet(sheet.size, sheet.scale)
    how = {key: value for key, value in row.items() if key not in ("x", "y", "tag", "tag_x", "tag_y", "flat")}
    if "what" not in how:
        how["size"] = how.get("size", 1) * LARGE
    if "who" in how:
        (players.rider if "coat" in how else players.player)(own.c, x, y, **how)
    elif "horse" in how:
        players.horse(own.c, x, y, coat=how.pop("horse"), **how)
    else:
        draw_thing(own.c, x, y, how.pop("what"), how)
    if not row.get("flat"):
        light, border = own.halo(2.5, .5)
        c = sheet.c
        c.save()
        c.identity_matrix()
        c.set_source_surface(light, -border, -border)
        c.paint()
        c.restore()
    sheet.lay(own, shadow=0 if row.get("flat") else .3, down=3, spread=4)


def draw_thing(c, x, y, what, how):
    """Cut like an icon, one of the drawings of all scenes, or a function of a module here."""
    if what in CUT:
        cut(c, x, y, what, **how)
    elif what in DRAWINGS:
        thing(c, what, x, y, how.pop("size"), **how)
    else:
        drawn = next(getattr(module, what) for module in (indoors, outdoors, walls) if hasattr(module, what))
        drawn(c, x, y, **how)


def framed(played, size, scale):
    """In a window of lacquer with hollowed corners."""
    whole, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 12), "ink")
    lacquer(c, plate(c, size, 1.2, 12), "board", 5, .12)
    c.save()
    c.append_path(plate(c, size, 7, 10))
    c.clip()
    put(c, played)
    c.restore()
    stroke(c, plate(c, size, 7, 10), "ink", 1.6)
    hairline(c, plate(c, size, 4, 11), 1)
    return whole


def scene(size, scale, seed=1, **told):
    """A picture of the same kind for another place, as wide as wanted."""
    return picture((440, 290), scale * size[0] / 440, int(seed), **told)
