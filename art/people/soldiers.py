"""The soldiers of soldiers.toml."""
import pathlib
import tomllib

from people.build import clothed

SOLDIERS = tomllib.loads(pathlib.Path(__file__).with_suffix(".toml").read_text())


def soldier(kind: int) -> dict:
    row = SOLDIERS[str(kind)]
    return clothed({**SOLDIERS["usual"], **(SOLDIERS["women"] if "woman" in row else {}), **row})
