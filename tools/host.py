#!/usr/bin/python3
"""Runs the local server of a world until its last player has gone: host.py FOLDER LOCK

The server holds the lock, an open file, as long as it lives. Where the desktop has no keyring, one in the same folder
remembers who plays.
"""

import contextlib
import fcntl
import json
import os
import pathlib
import secrets
import shutil
import subprocess
import sys
import tempfile
import time

HOME = pathlib.Path(__file__).resolve().parent.parent
sys.path.insert(0, str(HOME / "server"))

from files import write_whole  # noqa: E402


@contextlib.contextmanager
def running(*command, **options):
    with subprocess.Popen(command, **options) as program:
        try:
            yield program
        finally:
            program.terminate()


def desktop_has_keyring():
    """One that is set up: else the first secret would open a window that asks for a new password."""
    ask = ["gdbus", "call", "--session", "--timeout=10", "--dest=org.freedesktop.secrets",
           "--object-path=/org/freedesktop/secrets", "--method=org.freedesktop.Secret.Service.ReadAlias", "default"]
    return "/org/" in subprocess.run(ask, capture_output=True, text=True).stdout


def desktop_knows_player():
    ask = ["gdbus", "call", "--session", "--timeout=10", "--dest=org.freedesktop.secrets",
           "--object-path=/org/freedesktop/secrets", "--method=org.freedesktop.Secret.Service.SearchItems",
           "{'application': 'qarn', 'name': 'guest'}"]
    return "/org/" in subprocess.run(ask, capture_output=True, text=True).stdout


def add_keyring(house, key, scratch):
    """On a message bus of its own, whose address it gives."""
    own = os.environ | {"XDG_DATA_HOME": str(key.parent), "XDG_RUNTIME_DIR": scratch}
    quiet = {"stderr": subprocess.DEVNULL}
    bus = house.enter_context(running("dbus-daemon", "--session", "--nofork", "--print-address", env=own,
                                      stdout=subprocess.PIPE, **quiet))
    address = {"DBUS_SESSION_BUS_ADDRESS": bus.stdout.readline().decode().strip()}
    house.enter_context(running("gnome-keyring-daemon", "--foreground", "--unlock", "--components=secrets",
                                env=own | address, stdin=open(key), stdout=subprocess.DEVNULL, **quiet))
    subprocess.run(["gdbus", "wait", "--session", "--timeout=60", "org.freedesktop.secrets"], env=own | address, **quiet)
    return address


def keyring(house, world, scratch):
    """How the game finds the keyring. Whoever has begun with the world's own stays with it."""
    key = world / "keyring"
    if desktop_knows_player():
        return {}
    if not key.exists() or not key.stat().st_size:
        if desktop_has_keyring():
            return {}
        with contextlib.suppress(FileNotFoundError):
            (world / "keyrings").rename(world / f"keyrings.{time.time():.0f}")  # nobody can open it any more
        write_whole(key, secrets.token_hex())
    return add_keyring(house, key, scratch)


def add_server(house, world, lock):
    command = [sys.executable, "-X", "utf8", HOME / "server", "--settings", world / "settings.json"]
    if "GAME_WORLD" in os.environ:
        command += ["--world", world / "world"]
    log = house.enter_context(open(world / "log", "w"))
    house.enter_context(running(*command, stdout=log, pass_fds=[lock]))
    os.close(lock)


def main():
    world, lock = pathlib.Path(sys.argv[1]), int(sys.argv[2])
    os.umask(0o077)
    with contextlib.ExitStack() as house:
        players = house.enter_context(open(world / "players", "w"))  # let go of last: who comes now finds a closed house
        if "GAME_WORLD" not in os.environ:
            house.callback(shutil.rmtree, world)
        scratch = house.enter_context(tempfile.TemporaryDirectory())
        write_whole(world / "environment.json", json.dumps(keyring(house, world, scratch)))
        add_server(house, world, lock)
        fcntl.flock(players, fcntl.LOCK_EX)  # once every player has let go of it


if __name__ == "__main__":
    main()
