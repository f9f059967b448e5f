"""Reads and writes the tables in data/: a line of field names, then a row a line, tabs between the fields."""

import sys
from decimal import Decimal
from pathlib import Path

DATA = Path(__file__).resolve().parent.parent


reading = []  # the rows that are being worked on, the innermost last


def read(name):
    """The rows of data/NAME as dictionaries of texts."""
    head, *lines = (line.split("\t") for line in (DATA / name).read_text(encoding="utf-8").splitlines())
    reading.append("")
    for number, line in enumerate(lines, 2):
        reading[-1] = f"data/{name}, line {number} ({' '.join(line[:2])})"
        if len(line) != len(head):
            raise ValueError(f"there are {len(line)} fields, and {len(head)} names in the first line")
        yield dict(zip(head, line))
    reading.pop()


def complain(kind, fault, trace):
    """In place of where the script stands: where the table is wrong."""
    missing = "there is no " if kind is KeyError else ""
    print(f"{reading[-1]}: {missing}{fault}" if reading else f"{kind.__name__}: {fault}", file=sys.stderr)


sys.excepthook = complain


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
