"""The updates that tests order: as a publisher makes them, or spoilt."""

import functools
import json
import sys
import tempfile
from pathlib import Path

sys.path.append(str(Path(__file__).resolve().parent.parent / "tools"))

import publish  # noqa: E402

INSTALLED, OLDER = "1.0.0", "0.9.9"                   # the game of a test is the first
FILES = "qarn.mod", "assets/images/login/login.ccax"  # what is new: the game and one picture
key = None                                            # the client knows its public half


def make_key():
    """Signs with a new key from now on, and gives its public half in hex."""
    global key
    key = tempfile.NamedTemporaryFile()
    publish.openssl("genpkey", "-algorithm", "ed25519", "-out", key.name)
    return publish.public_half(key.name)


def install(folder, version, files):
    home = folder / "lib" / "yanling"
    home.mkdir(parents=True)
    for name, file in files.items():
        (home / name).parent.mkdir(parents=True, exist_ok=True)
        (home / name).symlink_to(file)
    (home / "libkit.so.1").touch()
    settings = {"version": version, "packs": "http://127.0.0.1/", "packKey": publish.public_half(key.name)}
    (home / "settings.json").write_text(json.dumps(settings))
    return folder


@functools.cache
def published(newest, program=None, runs=True):
    """What the web server says of the newest version, and the update to it if there is one."""
    files = {name: Path(program, name) for name in FILES} if program else {}
    if not runs:
        files["qarn.mod"] = __file__
    with tempfile.TemporaryDirectory() as folder:
        site = Path(folder)
        (site / "packs").mkdir()
        (site / "packs" / f"yanling_{newest}_all.deb").touch()
        releases = [install(site / "new", newest, files)]
        if program:
            releases.append(install(site / "old", INSTALLED if newest > INSTALLED else OLDER, {"qarn.mod": "/dev/null"}))
        publish.publish(key.name, site, releases)
        updates = [file.read_bytes() for file in site.glob("packs/*.cclib")]
        return json.loads((site / "version").read_text()), *updates


def update(newest, program, kind):
    """Whole, or one that no client can use: forged, cut, or made for another machine."""
    _, made = published(newest, program, runs=kind != "foreign")
    middle = len(made) // 2
    spoilt = {"cut": made[:-1], "forged": made[:middle] + bytes([made[middle] ^ 1]) + made[middle + 1:]}
    return spoilt.get(kind, made)
