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


@lru_cache(maxsize=None)
def rows(table):
    lines = (DATA / "rules" / f"{table}.tsv").read_text("utf-8").splitlines()
    names = lines[0].split("\t")
    return [dict(zip(names, map(number, line.split("\t")))) for line in lines[1:]]


@lru_cache(maxsize=None)
def table(name, key="nType"):
    return {row[key]: row for row in rows(name)}
