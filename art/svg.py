"""SVG path data on a Cairo context, and the shapes of art/shapes that are written so."""
import functools
import math
import pathlib
import re
import tomllib


@functools.cache
def shapes() -> dict[str, str]:
    """Path data by name."""
    files = (pathlib.Path(__file__).parent / "shapes").glob("*.toml")
    return {name: data for file in files for name, data in tomllib.loads(file.read_text()).items()}


def trace(c, data: str):
    tokens = re.findall(r"[MmLlHhVvCcSsQqTtAaZz]|[-+]?(?:\d+\.?\d*|\.\d+)(?:[eE][-+]?\d+)?", data)
    tokens.reverse()
    x = y = begin_x = begin_y = 0.0
    control = None  # the last control point, which a smooth curve mirrors
    command = ""

    def number():
        return float(tokens.pop())

    def flag():  # the two flags of an arc may be glued to what follows
        text = tokens.pop()
        if len(text) > 1:
            tokens.append(text[1:])
        return text[0] == "1"

    while tokens:
        if tokens[-1].isalpha():
            command = tokens.pop()
        kind, from_x, from_y = command.upper(), *((x, y) if command.islower() else (0, 0))

        def point():
            return number() + from_x, number() + from_y

        curved = None
        if kind == "Z":
            c.close_path()
            x, y = begin_x, begin_y
        elif kind == "M":
            x, y = begin_x, begin_y = point()
            c.move_to(x, y)
            command = "l" if command == "m" else "L"
        elif kind == "L":
            x, y = point()
            c.line_to(x, y)
        elif kind == "H":
            x = number() + from_x
            c.line_to(x, y)
        elif kind == "V":
            y = number() + from_y
            c.line_to(x, y)
        elif kind in "CS":
            mirrored = (2 * x - control[0], 2 * y - control[1]) if control else (x, y)
            first = point() if kind == "C" else mirrored
            curved, (x, y) = point(), point()
            c.curve_to(*first, *curved, x, y)
        elif kind in "QT":
            mirrored = (2 * x - control[0], 2 * y - control[1]) if control else (x, y)
            curved = point() if kind == "Q" else mirrored
            end = point()
            c.curve_to(*(a + (b - a) * 2 / 3 for a, b in zip((x, y), curved)),
                       *(a + (b - a) * 2 / 3 for a, b in zip(end, curved)), *end)
            x, y = end
        elif kind == "A":
            radii, turn, large, sweep = (number(), number()), math.radians(number()), flag(), flag()
            end = point()
            arc(c, (x, y), radii, turn, large, sweep, end)
            x, y = end
        control = curved


def arc(c, begin, radii, turn, large, sweep, end):
    """An elliptical arc given by its ends, as SVG has it."""
    a, b = abs(radii[0]), abs(radii[1])
    if a == 0 or b == 0 or begin == end:
        c.line_to(*end)
        return
    cosine, sine = math.cos(turn), math.sin(turn)
    half_x, half_y = (begin[0] - end[0]) / 2, (begin[1] - end[1]) / 2
    u, v = cosine * half_x + sine * half_y, -sine * half_x + cosine * half_y
    too_small = math.hypot(u / a, v / b)
    if too_small > 1:
        a, b = a * too_small, b * too_small
    rest = max(0, (a * b) ** 2 - (a * v) ** 2 - (b * u) ** 2) / ((a * v) ** 2 + (b * u) ** 2)
    away = math.sqrt(rest) * (-1 if large == sweep else 1)
    middle_u, middle_v = away * a * v / b, -away * b * u / a
    first = math.atan2((v - middle_v) / b, (u - middle_u) / a)
    last = math.atan2((-v - middle_v) / b, (-u - middle_u) / a)
    c.save()
    c.translate(cosine * middle_u - sine * middle_v + (begin[0] + end[0]) / 2,
                sine * middle_u + cosine * middle_v + (begin[1] + end[1]) / 2)
    c.rotate(turn)
    c.scale(a, b)
    (c.arc if sweep else c.arc_negative)(0, 0, 1, first, last)
    c.restore()
