"""How a row of a description becomes pictures, and what its look depends on."""
import ast
import functools
import hashlib
import importlib
import pathlib
import re
import tomllib

import cairo

import svg

ART = pathlib.Path(__file__).resolve().parent
OWN = ("name", "look", "size", "first", "reads", "follows")  # all other keys of a row go to its look


def numbers(each) -> list:
    """`each = [1, 26]` means 1 to 26, `each = [[3, 7]]` just these two; any other list is taken as it stands."""
    if each is None:
        return [None]
    if len(each) == 1 and isinstance(each[0], list):
        return each[0]
    if len(each) == 2 and all(isinstance(n, int) for n in each):
        return list(range(each[0], each[1] + 1))
    return each


def filled(value, n, mark="{n}"):
    """Puts n for the mark in all texts; a text that is nothing but the mark becomes n itself."""
    if n is None:
        return value
    if isinstance(value, dict):
        return {key: filled(one, n, mark) for key, one in value.items()}
    if isinstance(value, list):
        return [filled(one, n, mark) for one in value]
    if value == mark:
        return n
    return value.replace(mark, str(n)) if isinstance(value, str) else value


def function(name: str):
    """"people.portraits.head" is `head` in art/people/portraits.py."""
    module, _, look = name.rpartition(".")
    return getattr(importlib.import_module(module), look)


def single(row: dict):
    """The rows that a row stands for: one for each of its `names`, with its own value from the lists of `each`; or one
    for each entry of `every`, with the options that stand there or that the function of that name returns."""
    shared = {key: value for key, value in row.items() if key not in ("names", "each", "every")}
    every = row.get("every", {})
    every = dict(function(every)() if isinstance(every, str) else every)
    for i, name in enumerate(row.get("names", ())):
        every[name] = {key: values[i] for key, values in row.get("each", {}).items()}
    for name, own in every.items():
        yield alike(filled({"name": name, **shared, **own}, name, "{name}"))
    if not every:
        yield alike(row)


def alike(row: dict) -> dict:
    """`like = "good/good 105"` takes over what that row of another description says, but for what stands here."""
    if "like" not in row:
        return row
    description, _, name = row["like"].partition(" ")
    return described(description)[name] | {key: value for key, value in row.items() if key != "like"}


@functools.cache
def described(description: str) -> dict:
    """The rows of a description by their names."""
    text = tomllib.loads((ART / "atlases" / f"{description}.toml").read_text())
    return {row["name"]: row for several in text["frame"] for row in single(several)}


def pictures(row: dict, scale: float):
    """(name, picture or bytes, notes …) for each frame of a row."""
    options = {key: value for key, value in row.items() if key not in OWN}
    drawn = function(row["look"])(row.get("size"), scale, **options)
    if isinstance(drawn, (cairo.ImageSurface, bytes)):
        yield row["name"], drawn
        return
    for i, frame in enumerate(drawn):
        if isinstance(frame, cairo.ImageSurface):
            yield row["name"].format(i=i + row.get("first", 1)), frame
        else:
            yield frame


def written(size, scale, text: str) -> bytes:
    """A look for small files that are no pictures."""
    return text.encode()


@functools.cache
def module_files(module: str) -> frozenset:
    """The files of a module below art/ and of all that it imports there; data beside it under its name counts too."""
    found, waiting = set(), [module]
    while waiting:
        source = ART.joinpath(*waiting.pop().split(".")).with_suffix(".py")
        if source.exists() and source not in found:
            found |= {file for file in source.parent.glob(source.stem + ".*") if file.suffix != ".pyc"}
            waiting += imports(source)
    return frozenset(found)


@functools.cache
def imports(source: pathlib.Path) -> list[str]:
    inside, found = ".".join(source.parent.relative_to(ART).parts), []
    for node in ast.walk(ast.parse(source.read_text())):
        if isinstance(node, ast.Import):
            found += [one.name for one in node.names]
        elif isinstance(node, ast.ImportFrom):
            base = ".".join(part for part in (inside if node.level else "", node.module or "") if part)
            found += [base, *(f"{base}.{one.name}" for one in node.names)]
    return found


def files_of(row: dict) -> tuple:
    return *row.get("reads", ()), *([row["file"]] if "file" in row else ())


@functools.cache
def sources(look: str, reads=()) -> frozenset:
    """The files that a look depends on, with the files and folders of the project that its row names."""
    named = (ART.parent / path for path in reads)
    return module_files(look.rpartition(".")[0]).union(
        *([file for file in path.rglob("*") if file.is_file()] if path.is_dir() else [path] for path in named))


@functools.cache
def fingerprint(look: str, reads=(), follows=None) -> str:
    """Changes with the sources of a look, and with what the function that its row `follows` returns."""
    digest = hashlib.sha1()
    for file in sorted(sources(look, reads)):
        digest.update(file.read_bytes())
    if follows:
        digest.update(repr(function(follows)()).encode())
    return digest.hexdigest()


def words(text: str) -> set[str]:
    return set(re.findall(r"[\w-]+", text))


@functools.cache
def words_in(files: frozenset) -> set[str]:
    return set().union(*(words(file.read_text()) for file in files))


def shapes_of(row: dict) -> dict[str, str]:
    """The shapes that a row may be cut from: it names them, or the sources of its look do."""
    files = sources(row["look"], files_of(row))
    if ART / "icons.py" not in files:
        return {}
    named = words(str(row)) | words_in(files)
    return {name: data for name, data in svg.shapes().items() if name in named}
