#!/usr/bin/python3
"""Draws the pictures of the game and packs them into atlases; art/README.md tells how to describe one.

    art/draw.py                      everything that changed
    art/draw.py ui/ui operator       only the atlases whose path begins so
    art/draw.py --into /tmp/try ui   elsewhere than in build/
"""
import argparse
import collections
import concurrent.futures
import contextlib
import dataclasses
import fcntl
import hashlib
import json
import os
import pathlib
import shutil
import signal
import subprocess
import sys
import time
import tomllib
import traceback

os.environ.setdefault("OMP_NUM_THREADS", "1")  # every core draws a picture of its own

import recipes

ART = pathlib.Path(__file__).resolve().parent
HOME = ART.parent / "build" / "art"
FULL = 2 ** 26  # bytes: with fewer left it is the disk's fault


@dataclasses.dataclass
class Atlas:
    path: str                # below /assets/images, or a folder below /assets for loose files
    rows: list[dict]
    scale: float = 1
    loose: bool = False      # files in a folder, not an atlas
    finish: str | None = None  # writes what else belongs beside the atlas


def atlases(file: pathlib.Path):
    """The atlases of one description: a family of numbered ones has `each`."""
    text = tomllib.loads(file.read_text())
    usual = file.relative_to(ART / "atlases").with_suffix("").as_posix()
    for n in recipes.numbers(text.get("each")):
        one = recipes.filled(text, n)
        rows = [row for several in one.get("frame", []) for row in recipes.single(several)]
        yield Atlas(path=one.get("folder") or one.get("path", usual), rows=rows,
                    scale=one.get("scale", 1), loose="folder" in one, finish=one.get("finish"))


def described(file: pathlib.Path) -> list[Atlas]:
    """Whoever has misspelt something in a description, or in what it reads, learns where."""
    try:
        return list(atlases(file))
    except (ValueError, LookupError, AttributeError) as fault:
        sys.exit(f"{file.relative_to(ART.parent)}: {fault!r}")


@dataclasses.dataclass
class Job:
    """One row of a description, drawn into a folder that is named after all that its look depends on."""
    atlas: int
    row: dict
    scale: float
    folder: pathlib.Path

    def is_drawn(self) -> bool:
        return (self.folder / "frames.json").exists()  # it is written last


def job(index: int, atlas: Atlas, row: dict, frames: pathlib.Path) -> Job:
    files = tuple(file for file in recipes.files_of(row) if (ART.parent / file).exists())  # its look misses the others
    state = recipes.fingerprint(row["look"], files, row.get("follows"))
    recipe = json.dumps([row, atlas.scale, state, recipes.shapes_of(row)], sort_keys=True)
    return Job(index, row, atlas.scale, frames / atlas.path / hashlib.sha1(recipe.encode()).hexdigest()[:16])


def draw(task: Job) -> tuple[Job, float]:
    begin = time.monotonic()
    unfinished = task.folder.with_name(f"{task.folder.name}.{os.getpid()}")
    shutil.rmtree(unfinished, ignore_errors=True)
    unfinished.mkdir(parents=True)
    listed = []
    try:
        for i, (name, picture, *notes) in enumerate(recipes.pictures(task.row, task.scale)):
            file = f"{i}{pathlib.Path(name).suffix if isinstance(picture, bytes) else '.png'}"
            if isinstance(picture, bytes):
                (unfinished / file).write_bytes(picture)
            else:
                picture.write_to_png(str(unfinished / file))
            listed.append([name, file, *notes])
    except Exception as fault:
        shutil.rmtree(unfinished)
        where = traceback.extract_tb(fault.__traceback__)[-1]
        raise RuntimeError(f"{task.folder.parent.name}: {task.row.get('name')} by {task.row['look']}: {fault!r} "
                           f"({pathlib.Path(where.filename).name}:{where.lineno})") from fault
    (unfinished / "frames.json").write_text(json.dumps(listed))
    if task.is_drawn():
        shutil.rmtree(unfinished)
    else:
        shutil.rmtree(task.folder, ignore_errors=True)
        unfinished.rename(task.folder)
    return task, time.monotonic() - begin


def pack(atlas: Atlas, folders: list[pathlib.Path], assets: pathlib.Path, packer: pathlib.Path) -> str | None:
    """Puts an atlas together when one of its rows, or the packer, has changed; tells its path then."""
    frames = [(name, folder / file, *notes)
              for folder in folders for name, file, *notes in json.loads((folder / "frames.json").read_text())]
    twice = [name for name, count in collections.Counter(name for name, *_ in frames).items() if count > 1]
    if twice:
        raise RuntimeError(f"{atlas.path}: drawn twice: {', '.join(twice)}")

    listing = "".join(f"{name}\t{file}\n" for name, file, *_ in frames)
    made = listing + str(packer.stat().st_mtime_ns) + (recipes.fingerprint(atlas.finish) if atlas.finish else "")
    target = assets / atlas.path if atlas.loose else assets / "images" / f"{atlas.path}.ccax"
    note = folders[0].parent / "packed.txt"
    if target.exists() and note.exists() and note.read_text() == made:
        return None

    if atlas.loose:
        target.mkdir(parents=True, exist_ok=True)
        for name, file, *_ in frames:
            shutil.copyfile(file, target / (name if name.endswith(file.suffix) else name + file.suffix))
    else:
        target.parent.mkdir(parents=True, exist_ok=True)
        packing = subprocess.run([packer, target], input=listing.encode(), stderr=subprocess.PIPE)
        if packing.returncode:
            raise RuntimeError(packing.stderr.decode().strip() or f"{atlas.path}: the packer ends with {packing.returncode}")
    if atlas.finish:
        recipes.function(atlas.finish)(target.parent, [(name, *notes) for name, _, *notes in frames])
    for old in folders[0].parent.iterdir():
        if old.is_dir() and (old / "frames.json").exists() and old not in folders:
            shutil.rmtree(old)
    note.write_text(made)
    return atlas.path


@contextlib.contextmanager
def alone():
    """Others who draw at the same time wait until the packer stands."""
    HOME.mkdir(parents=True, exist_ok=True)
    with open(HOME / "lock", "w") as lock:
        with contextlib.suppress(OSError):  # a network's drive may know no locks
            fcntl.flock(lock, fcntl.LOCK_EX)
        yield


def build_packer() -> pathlib.Path:
    packer, sources = HOME / "packer" / "packer", sorted((ART / "packer").iterdir())
    if packer.exists() and packer.stat().st_mtime > max(one.stat().st_mtime for one in sources):
        return packer
    packer.parent.mkdir(exist_ok=True)
    fresh = packer.with_suffix(".new")
    if subprocess.run(["g++", "-std=c++20", "-O3", "-Wall", "-Wextra", "-Wpedantic", "-o", fresh,
                       *[one for one in sources if one.suffix == ".cpp"], "-lpng", "-lz"]).returncode:
        sys.exit("the packer can't be built")
    return fresh.replace(packer)


def workers() -> concurrent.futures.Executor:
    """One for each core, as far as there is memory for them: each takes half a gigabyte. They meet in shared memory: where
    nobody may write to it, a single one does all."""
    memory = os.sysconf("SC_PAGE_SIZE") * os.sysconf("SC_PHYS_PAGES")
    try:
        return concurrent.futures.ProcessPoolExecutor(min(os.cpu_count(), memory // 10**9 + 1))
    except OSError:
        return concurrent.futures.ThreadPoolExecutor(1)


class Run:
    """Draws what is missing, on all cores, and packs the atlases whose rows are all there."""

    def __init__(self, wanted: list[Atlas], into: pathlib.Path, packer: pathlib.Path, counts: bool = False):
        self.wanted, self.assets, self.packer, self.counts = wanted, into / "assets", packer, counts
        self.jobs = [[job(i, atlas, row, into / "art" / "frames") for row in atlas.rows] for i, atlas in enumerate(wanted)]
        self.faults, self.seconds, self.packed = [], {}, []

    def start(self):
        missing = [one for jobs in self.jobs for one in jobs if not one.is_drawn()]
        waiting = collections.Counter(one.atlas for one in missing)
        with workers() as pool:
            packing = [self.pack(pool, i) for i in range(len(self.wanted)) if not waiting[i]]
            drawing = concurrent.futures.as_completed([pool.submit(draw, one) for one in missing])
            for number, drawn in enumerate(drawing, 1):
                if self.counts:
                    print(f"{number}/{len(missing)} drawn", flush=True)
                if drawn.exception():
                    self.faults.append(drawn.exception())
                    continue
                done, taken = drawn.result()
                self.seconds[f"{self.wanted[done.atlas].path}  {done.row.get('name')}"] = taken
                waiting[done.atlas] -= 1
                if not waiting[done.atlas]:
                    packing.append(self.pack(pool, done.atlas))
            for packed in packing:
                (self.faults if packed.exception() else self.packed).append(packed.exception() or packed.result())

    def pack(self, pool, i: int):
        return pool.submit(pack, self.wanted[i], [one.folder for one in self.jobs[i]], self.assets, self.packer)


def main():
    options = argparse.ArgumentParser(description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    options.add_argument("paths", nargs="*", help="only atlases whose path begins so")
    options.add_argument("--into", type=pathlib.Path, default=ART.parent / "build", help="where assets/ and art/ lie")
    options.add_argument("--times", action="store_true", help="tell how long each row took")
    options.add_argument("--count", action="store_true", help="only tell how many rows are drawn, of how many")
    chosen = options.parse_args()
    signal.signal(signal.SIGINT, signal.SIG_DFL)  # Ctrl+C ends all who draw, at once
    begin = time.monotonic()
    with alone():
        packer = build_packer()

    wanted = [atlas for file in sorted((ART / "atlases").rglob("*.toml")) for atlas in described(file)
              if atlas.rows and (not chosen.paths or any(atlas.path.startswith(path) for path in chosen.paths))]
    run = Run(wanted, chosen.into.resolve(), packer, chosen.count)
    run.start()
    if chosen.times:
        for row, taken in sorted(run.seconds.items(), key=lambda one: -one[1])[:40]:
            print(f"{taken:6.1f} s  {row}")
    if not chosen.count:
        changed = sum(path is not None for path in run.packed)
        print(f"{changed} atlases packed anew, {len(run.seconds)} rows drawn in {time.monotonic() - begin:.1f} s")
    if run.faults and shutil.disk_usage(chosen.into).free < FULL:
        sys.exit(f"The disk is full: the pictures don't fit into {chosen.into}.")
    for fault in run.faults:
        print(fault, file=sys.stderr)
    sys.exit(bool(run.faults))


if __name__ == "__main__":
    main()
