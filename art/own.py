"""Looks for what was drawn or recorded by hand. `file` is its path in the project."""
import pathlib
import subprocess

import cairo
import numpy as np

from sound.render import encoded
from sound.waves import RATE

HOME = pathlib.Path(__file__).resolve().parent.parent


def picture(size, scale, file: str) -> cairo.ImageSurface:
    try:
        drawn = cairo.ImageSurface.create_from_png(str(HOME / file))
    except cairo.Error:  # it speaks of memory
        raise ValueError(f"{file} is missing, or no PNG inside") from None
    found, wanted = (drawn.get_width(), drawn.get_height()), tuple(round(side * scale) for side in size)
    if found != wanted:
        raise ValueError(f"{file} has {found[0]} × {found[1]} pixels, and its place {wanted[0]} × {wanted[1]}")
    surface = cairo.ImageSurface(cairo.FORMAT_ARGB32, *found)
    pen = cairo.Context(surface)
    pen.set_source_surface(drawn)
    pen.paint()
    return surface


def recording(size, scale, title: str, file: str):
    """Whatever sox reads, as loud as it is."""
    told = subprocess.run(["sox", "-V1", HOME / file, "-t", "f32", "-r", str(RATE), "-c", "2", "-"], capture_output=True)
    if told.returncode:
        raise ValueError(told.stderr.decode().strip())
    yield f"{title}.mp3", encoded(np.frombuffer(told.stdout, "<f4").reshape(-1, 2).T, "80.2")
