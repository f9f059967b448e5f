"""Reads and writes the tables in data/: a line of field names, then a row a line, tabs between the fields."""

from decimal import Decimal
from pathlib import Path

DATA = Path(__file__).resolve().parent.parent


def read(name):
    """The rows of data/NAME as dictionaries of texts."""
    head, *lines = (DATA / name).read_text(encoding="utf-8").splitlines()
    return [dict(zip(head.split("\t"), line.split("\t"), strict=True)) for line in lines]


def write(name, rows):
    fields = list(rows[0])
    lines = ["\t".join(fields)]
    for row in rows:
        assert list(row) == fields, f"{name}: {row}"
        lines.append("\t".join(written(value) for value in row.values()))
    (DATA / name).write_text("\n".join(lines) + "\n", encoding="utf-8")


def written(value):
    """Fractions as a player would write them: 0.3, not 0.30000000000000004, and 3 instead of 3.0."""
    if isinstance(value, float):
        value = Decimal(repr(round(value, 4))).normalize()
        return f"{value:f}"
    return str(value)


def nearest(value):
    """Rounds a half up."""
    return int(value + 0.5)
