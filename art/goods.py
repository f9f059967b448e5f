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


def coins(size, scale, quality=1, number=3):
    """Silver to be won."""
    picture = slot(size, scale, quality)
    heap(again(picture, size), size, scale, number, .72)
    return picture


def heap(c, size, scale, number, part=1.0):
    """Coins, laid in rows."""
    coin = relief(round(size[0] * .34 * part * scale), "coin", "silver")
    rows = {3: (2, 1), 6: (3, 2, 1), 10: (4, 3, 2, 1)}[number]
    step = size[0] * .235 * part
    for k, count in enumerate(rows):
        for i in range(count):
            put_centred(c, coin, size[0] / 2 + (i - (count - 1) / 2) * step,
                        size[1] * (.5 + .28 * part) - k * step * .72)

