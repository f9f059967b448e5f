"""The brush letters in which the names of skills and divine beasts are called out."""
import pathlib

from pixels import canvas
from writing import brushed, put_centred

RULES = pathlib.Path(__file__).resolve().parent.parent.parent / "data" / "rules"


def names(table) -> list[str]:
    heading, *rows = (line.split("\t") for line in (RULES / f"{table}.tsv").read_text().splitlines())
    column = heading.index("strName")
    return [row[column] for row in rows]


def letters(size, scale, tables):
    """White on ink, so that a tint colours them; each frame is named by its letter."""
    for letter in sorted(set("".join(name for table in tables for name in names(table)))):
        picture, c = canvas(size, scale)
        ink = brushed(letter, round(size[1] * .86 * scale), "white", outline="ink", outline_width=7 * scale)
        put_centred(c, ink, size[0] / 2, size[1] / 2)
        yield letter, picture
