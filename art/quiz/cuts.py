"""What is cut like the game's icons, from the shapes in cuts.toml, and pieces of leather with paths of their own."""
import functools
import pathlib
import tomllib

import cairo
import numpy as np

import icons
from material import put
from pixels import array, surface
from places.leather import leather, shape


CUT = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())


@functools.cache
def trimmed(pixels, shape, dyes, laid) -> cairo.ImageSurface:
    whole = icons.leather(pixels, shape, dyes, icons.seed_of(shape), **dict(laid))
    rows, columns = np.nonzero(array(whole)[..., 3])
    part = surface(columns.max() + 1 - columns.min(), rows.max() + 1 - rows.min())
    put(cairo.Context(part), whole, -columns.min(), -rows.min())
    return part


def cut(c, x, y, name, size, flip=False, turn=0, dyes=None):
    """As wide or high as `size`, whichever is larger."""
    own = CUT[name]
    pixels = round(c.user_to_device_distance(0, size)[1])
    laid = {**own, "flip": flip ^ own.get("flip", False), "turn": turn or own.get("turn", 0)}
    picture = trimmed(pixels, laid.pop("shape"), tuple(dyes or laid.pop("dyes")),
                      tuple((key, value) for key, value in laid.items() if key != "dyes"))
    width, height = (c.device_to_user_distance(side, side)[0] for side in (picture.get_width(), picture.get_height()))
    put(c, picture, x - width / 2, y - height)


def pieces(c, x, y, size, *layers, flip=False):
    """Leather pieces, (dye, path), drawn 100 large over their foot."""
    c.save()
    c.translate(x, y)
    c.scale(-size / 100 if flip else size / 100, size / 100)
    for dye, path in layers:
        shape(c, path)
        leather(c, dye, 1.5 * 100 / size, 4)
    c.restore()
