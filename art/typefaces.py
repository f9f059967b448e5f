"""The game's own font: the Chinese characters that it may show, cut out of Noto Sans CJK SC."""
import io
import pathlib

from fontTools import subset

NOTO = "/usr/share/fonts/opentype/noto/NotoSansCJK-{}.ttc"
SIMPLIFIED_CHINESE = 2  # of the fonts in the collection
DATA = pathlib.Path(__file__).resolve().parent.parent / "data"


def characters() -> str:
    """All of GB2312 and Latin, and whatever else the game's texts hold."""
    rows = range(0xA1, 0xFF)
    known = "".join(bytes((row, column)).decode("gb2312", "ignore") for row in rows for column in rows)
    latin = "".join(map(chr, [*range(0x20, 0x7F), *range(0xA0, 0x180), *range(0x2010, 0x2040)]))
    texts = (file.read_text("utf-8", "ignore") for file in sorted(DATA.rglob("*")) if file.is_file())
    return "".join(sorted(letter for letter in set(known + latin).union(*texts) if letter >= " "))


def chinese(size, scale, weight="Regular") -> bytes:
    options = subset.Options(font_number=SIMPLIFIED_CHINESE, layout_features=["kern"], hinting=False,
                             notdef_outline=True, name_IDs=[0, 1, 2, 3, 4, 5, 6, 13, 14],
                             drop_tables=["BASE", "VORG", "vhea", "vmtx", "DSIG"])
    font = subset.load_font(NOTO.format(weight), options, lazy=True)
    cutter = subset.Subsetter(options)
    cutter.populate(text=characters())
    cutter.subset(font)
    file = io.BytesIO()
    subset.save_font(font, file, options)
    return file.getvalue()
