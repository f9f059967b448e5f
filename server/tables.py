"""The game's rule tables, by key."""

from functools import lru_cache

from schema import DATA


def number(text):
    try:
        return int(text)
    except ValueError:
        try:
            return float(text)
        except ValueError:
            return text.replace("\\n", "\n").replace("\\\\", "\\")


def read(file):
    names, *lines = [line.split("\t") for line in file.read_text("utf-8").splitlines()]
    return [dict(zip(names, map(number, line))) for line in lines]


ROWS = {file.stem: read(file) for file in (DATA / "rules").glob("*.tsv")}  # all at the start: the game's folder may move


def rows(table):
    return ROWS[table]


@lru_cache(maxsize=None)
def table(name, key="nType"):
    return {row[key]: row for row in rows(name)}
