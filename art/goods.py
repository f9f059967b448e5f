"""Items in their slots: what lies in a bag, hangs in a shop or is worn."""
from boards import slot
from icons import DYES, leather, relief, seed_of
from pixels import again
from writing import put_centred


def thing(size, scale, shape, quality=0, dyes="red", metal=None, part=.84, **how):
    """Cut from leather or, when a metal is given, struck. Quality runs from 0, plain, to 5, red."""
    picture = slot(size, scale, quality)
    pixels = round(size[0] * part * scale)
    how = {"seed": seed_of(shape), **how}
    if metal:
        laid = relief(pixels, shape, metal, **how)
    else:
        laid = leather(pixels, shape, DYES[dyes] if isinstance(dyes, str) else dyes, halo=.55, **how)
    put_centred(again(picture, size), laid, size[0] / 2, size[1] / 2 - 1)
    return picture


def nothing(size, scale):
    return slot(size, scale)
