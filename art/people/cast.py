"""The people of cast.toml, as the large pictures and as the battle figures need them."""
import functools
import pathlib
import tomllib

from people.build import clothed

PEOPLE = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())
GENERALS = [int(number) for number, row in PEOPLE.items() if "weapon" in row]  # all others only talk


@functools.cache
def person(number: int, size="portrait") -> dict:
    """`size` is "portrait" or "puppet"."""
    row = PEOPLE[str(number)]
    alone = {key: value for key, value in row.items() if not isinstance(value, dict)}
    return clothed({**alone, **row["head"], **row["dress"], **row[size]})
