"""Those who play on the riddles' stage: the jointed figures of the battles, with other gestures and in other dress.

They go by the names of the game's generals, whose pictures data/rules/Rule_general_text.tsv tells."""
import functools
import pathlib
import tomllib

from people import horses
from people.cast import person
from people.dressing import dressed
from people.poses import WALK, at_rest, keyframes
from people.puppets import played, show
from people.small import SmallPen
from people.soldiers import soldier

TABLE = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())
GENERALS = pathlib.Path(__file__).resolve().parents[2] / "data" / "rules" / "Rule_general_text.tsv"


@functools.cache
def pictures() -> dict:
    """The number in people/cast.toml of every general."""
    names, *rows = (line.split("\t") for line in GENERALS.read_text().splitlines())
    return {row[names.index("strName")]: int(row[names.index("nHeadPic")]) for row in rows}


def row_of(who: str) -> dict:
    """A general, somebody from players.toml, or "soldier 4"."""
    kind, _, number = who.partition(" ")
    if number:
        return soldier(int(number))
    own = TABLE["people"].get(who, {})
    return {**person(own.get("like") or pictures()[who], "puppet"), **own}


def player(c, x, y, who, size=1.0, does=None, holds=None, turned=False, wears=None):
    """Stands on (x, y) and looks to the right unless `turned`. Without a gesture he stands as in battle, with his own
    weapon."""
    row = {**row_of(who), **(wears or {})}
    if does:
        row["weapon"] = holds
        row.pop("other", None)
        row.pop("shield", None)
    wear = dressed(row)
    pose = {**at_rest(wear), "ms": 100}
    if does:
        pose |= {"grip": 0, "at_beard": False, "on_shoulder": False, **TABLE["gestures"][does]}
    frame = played(wear, [pose], True)[0]
    puppet(c, x, y, wear["size"] * size, turned, lambda pen: show(pen, wear, frame))


def rider(c, x, y, who, size=1.0, coat=1, turned=False, wears=None, frame=2):
    """On a horse of one of the coats of people/horses.toml."""
    wear = dressed({**row_of(who), **(wears or {})})
    poses = horses.riding(keyframes(wear, "walk"), WALK, wear["size"])
    horse(c, x, y, size, coat, turned, frame)
    puppet(c, x, y, wear["size"] * size, turned, lambda pen: show(pen, wear, played(wear, poses, True)[frame]))


def horse(c, x, y, size=1.0, coat=1, turned=False, frame=2):
    look = horses.COATS[coat - 1]
    puppet(c, x, y, size, turned, lambda pen: horses.horse(pen, look, horses.played(WALK)[frame]))


def puppet(c, x, y, size, turned, draw):
    c.save()
    c.translate(x, y)
    c.scale(-size if turned else size, size)
    draw(SmallPen(c, size ** -.7))
    c.restore()


