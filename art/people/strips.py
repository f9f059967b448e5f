"""The strips of the battle figures: every frame of every action, facing left as the game expects them.

A figure stands in the middle of each frame. The frames of an action share one size; those of all actions share their
middle, so that a figure can change from one to the next without a jump. The notes of a frame are what acts.py writes
down."""
import math

import cairo
import numpy as np
from PIL import Image

from people import horses
from people.acts import Note
from people.cast import person
from people.dressing import dressed
from people.poses import DIE, LOOPS, STAND, WALK, actions, keyframes, landing
from people.puppets import played, show
from people.skeleton import HIP, TRUNK
from people.small import SmallPen
from people.soldiers import soldier
from pixels import array, blur, surface

GENERAL, RIDER, SOLDIER = 1.6, 1.4, 1.8  # pixels of the screen to a unit; soldiers' own size is below 1
REACH, ABOVE, BELOW = 440, 420, 20  # room to draw in, round the middle of the feet
FLOOR = 5        # so many units lie below the feet
NAME = 100       # over the heads of those who carry a name
STEP = 10        # sizes are multiples of it, so that neither halves nor pixels are broken
HALO = .3
COLOURS = 256  # for all frames of an atlas: that packs them to a third


def on_foot(size, scale, number, running):
    """Generals stand and walk in one atlas and fight in another."""
    wear = dressed(person(number, "puppet"))
    wear["size"] *= GENERAL
    stand = drawn(wear, STAND, scale)
    if running:
        strips = {STAND: stand, WALK: drawn(wear, WALK, scale)}
    else:
        strips = {action: drawn(wear, action, scale) for action in actions(wear) if action not in LOOPS}
    yield from framed(wear, strips, scale, stand)
    if running:
        yield from named(stand, scale)


def mounted(size, scale, number):
    """Riders; the horse under them has a strip of its own."""
    wear = dressed(person(number, "puppet"))
    strips = {action: drawn(wear, action, scale, RIDER) for action in actions(wear)}
    yield from framed({**wear, "size": wear["size"] * RIDER}, strips, scale, strips[STAND])


def soldiers(size, scale, kind):
    wear = dressed(soldier(kind))
    wear["size"] *= SOLDIER
    strips = {action: drawn(wear, action, scale) for action in actions(wear)}
    yield from framed(wear, strips, scale, strips[STAND])


def horse(size, scale, number):
    """Does whatever its riders do, for just as long."""
    look = horses.COATS[number - 1]
    strips = {}
    for action in range(STAND, 10):
        frames, poses = horses.played(action), horses.keyframes(action)
        strips[action] = [(canvas(scale, RIDER, lambda pen, frame=frame: horses.horse(pen, look, frame)), pose)
                          for frame, pose in zip(frames, poses)]
    yield from framed({"size": RIDER}, strips, scale, strips[STAND])


def stable(size, scale):
    """Every kind of horse, its hooves just above the lower edge."""
    air = 4
    frame = horses.played(STAND)[0]
    for i, look in enumerate(horses.kinds()):
        picture = canvas(scale, RIDER, lambda pen, look=look: horses.horse(pen, look, frame))
        aside, above = extent([(picture, None)], scale)
        yield str(i + 1), cut(picture, up(aside, STEP), up(above + air, STEP) - air, air, scale)


# ---- drawing

def drawn(wear, action, scale, horse_size=0.0) -> list:
    """(picture, pose) for each frame."""
    poses = keyframes(wear, "slump" if horse_size and action == DIE else actions(wear)[action])
    if horse_size:
        poses = horses.riding(poses, action, wear["size"])
    size = wear["size"] * (horse_size or 1)
    return [(canvas(scale, size, lambda pen, frame=frame: show(pen, wear, frame)), frame[0].pose)
            for frame in played(wear, poses, action in LOOPS)]


def canvas(scale, size, draw) -> cairo.ImageSurface:
    """As large as any frame could be."""
    picture = surface(2 * REACH * scale, (ABOVE + BELOW) * scale)
    c = cairo.Context(picture)
    c.scale(scale, scale)
    c.translate(REACH, ABOVE)
    c.scale(-size, size)
    draw(SmallPen(c, size ** -.7))
    return haloed(picture, max(1, round(scale)))


def haloed(picture, reach):
    """Light leaks round a puppet that is pressed against the cloth; it also parts the figures of a crowd."""
    bytes_ = array(picture)
    alpha = bytes_[..., 3].astype(np.float32) / 255
    light = np.clip(blur(alpha, reach) * 2, 0, 1) * HALO * (1 - alpha)
    bytes_[..., :3] += np.round(light[..., None] * (190, 236, 255)).astype(np.uint8)
    bytes_[..., 3] += np.round(light * 255).astype(np.uint8)
    picture.mark_dirty()
    return picture


def fewer_colours(pictures):
    seen = [array(picture)[array(picture)[..., 3] > 0] for picture in pictures]
    pixels = np.concatenate(seen).astype(np.float32)
    alpha = pixels[:, 3:] / 255
    plain = np.concatenate([pixels[:, 2::-1] / alpha, pixels[:, 3:]], 1).round().clip(0, 255).astype(np.uint8)
    image = Image.fromarray(plain[None]).quantize(COLOURS, Image.Quantize.LIBIMAGEQUANT, dither=Image.Dither.NONE)
    palette = np.array(image.getpalette("RGBA"), np.float32).reshape(-1, 4)
    palette[:, :3] *= palette[:, 3:] / 255
    found = palette.round().astype(np.uint8)[:, [2, 1, 0, 3]][np.asarray(image)[0]]
    for picture, part in zip(pictures, np.split(found, np.cumsum([len(one) for one in seen])[:-1])):
        bytes_ = array(picture)
        bytes_[bytes_[..., 3] > 0] = part
        picture.mark_dirty()


def extent(strip, scale) -> tuple:
    """How far the frames of an action reach to either side and above the feet."""
    seen = np.max([array(picture)[..., 3] for picture, _ in strip], 0) > 0
    columns, rows = np.nonzero(seen.any(0))[0], np.nonzero(seen.any(1))[0]
    aside = max(REACH - columns[0] / scale, (columns[-1] + 1) / scale - REACH)
    return aside, ABOVE - rows[0] / scale


def up(length, step) -> int:
    return math.ceil(length / step) * step


def cut(picture, aside, above, below, scale) -> cairo.ImageSurface:
    frame = surface(2 * aside * scale, (above + below) * scale)
    c = cairo.Context(frame)
    c.set_source_surface(picture, (aside - REACH) * scale, (above - ABOVE) * scale)
    c.paint()
    return frame


def height(strip, scale) -> int:
    return up(extent(strip, scale)[1] + FLOOR, STEP) - FLOOR


def framed(wear, strips, scale, stand):
    """(name, picture, note) of all frames, in sizes whose middle is that of the standing figure."""
    standing = height(stand, scale)
    fewer_colours([picture for strip in strips.values() for picture, _ in strip])
    for action, strip in strips.items():
        aside, above = extent(strip, scale)
        more = up(max(0, above - standing), STEP // 2)
        lands = landing([pose for _, pose in strip])
        for i, (picture, pose) in enumerate(strip):
            note = Note(pose["ms"], FLOOR + more, i == lands, *muzzle(wear, pose))
            yield (f"{action}_0_{i + 1}", cut(picture, up(aside, STEP // 2), standing + more, FLOOR + more, scale),
                   list(note))


def muzzle(wear, pose) -> tuple:
    """Where an arrow leaves the bow, ahead of the feet and above them."""
    (x, y), (_, sunk) = pose.get("far_hand", (0, 0)), pose.get("hips", (0, 0))
    return round((x + 6) * wear["size"]), round((HIP + TRUNK - sunk - y) * wear["size"])


def named(stand, scale):
    """The standing figure with room for a name above it."""
    aside, _ = extent(stand, scale)
    for i, (picture, _) in enumerate(stand):
        yield f"1_0_{i + 1}", cut(picture, up(aside, STEP // 2), height(stand, scale) + NAME, FLOOR, scale), []
