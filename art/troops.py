"""The soldiers that a general leads, each kind on its own ground."""
from boards import slot
from icons import relief
from material import fill, follow, hairline, lacquer, paper, plate, well
from panels import place
from pixels import again, canvas
from quiz.players import player
from writing import put_centred

HIGH = 96  # of a soldier at rest, in units of the screen at size 1


def stands(c, size, kind, high):
    """In the middle, without what reaches over the frame."""
    c.save()
    follow(c, plate(c, size, 6, 7))
    c.clip()
    player(c, size[0] / 2, size[1] / 2 + high * .52, f"soldier {kind}", high / HIGH)
    c.restore()


def in_slot(size, scale, kind):
    """0 when he leads none."""
    if not kind:
        return place(size, scale, "spears")
    picture = slot(size, scale, min(5, kind // 3))
    stands(again(picture, size), size, kind, size[1] * .74)
    return picture


def on_stage(size, scale, kind):
    """Before a lit screen; 0 is a closed booth."""
    picture, c = canvas(size, scale)
    fill(c, plate(c, size, 0, 8), "ink")
    lacquer(c, plate(c, size, 1.5, 8), "rail", 3, .12)
    ground = plate(c, size, 6, 7)
    if kind:
        paper(c, ground, (.5, .5), .97)
    else:
        lacquer(c, ground, "1B120E", 3, .08)
    well(c, ground, 8, .6, 2)
    if kind:
        stands(c, size, kind, size[1] * .66)
    else:
        put_centred(c, relief(round(size[0] * .4 * scale), "padlock", "bronze"), size[0] / 2, size[1] / 2)
    hairline(c, ground, 1, .9 if kind else .35)
    return picture
