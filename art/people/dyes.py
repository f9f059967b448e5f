"""Dyes and skins: how a hide looks near the lamp, further off, and along its edge."""
import functools
import pathlib
import tomllib

from material import mix, rgb

DYES = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())


@functools.cache
def tones(dye) -> tuple:
    """Near the lamp, normal, far from it; from one colour the other two follow. Three colours are taken as they are."""
    if not isinstance(dye, str):
        return dye
    normal, *others = (rgb(colour) for colour in DYES[dye].split())
    return (normal, *others) if others else (mix(normal, "glow", .4), normal, mix(normal, "ink", .45))


@functools.cache
def flat(dye) -> tuple:
    """The one tone that a dye has on small figures."""
    near, normal, _ = tones(dye)
    return mix(normal, near, .25)


def skin(who) -> str:
    return f"skin {who['skin']}"
