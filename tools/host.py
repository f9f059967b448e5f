#!/usr/bin/python3
"""Runs the local server of a world until its last player has gone: host.py FOLDER PLAYERS LOCK

Each player has a lock on the file PLAYERS. The server holds LOCK, an open file, as long as it lives.
"""

import contextlib
import fcntl
import json
import os
import pathlib
import shutil
import subprocess
import sys
import tempfile

HOME = pathlib.Path(__file__).resolve().parent.parent
sys.path.insert(0, str(HOME / "server"))

import keyring  # noqa: E402
from files import write_whole  # noqa: E402


@contextlib.contextmanager
def running(*command, **options):
    """A program that ends with this one, however that ends."""
    with subprocess.Popen(["setpriv", "--pdeathsig", "TERM", *command], **options) as program:
        try:
            yield program
        finally:
            program.terminate()


def main():
    world, lock = pathlib.Path(sys.argv[1]), int(sys.argv[3])
    os.umask(0o077)
    with contextlib.ExitStack() as house:
        def run(*command, **options):
            return house.enter_context(running(*command, **options))

        players = house.enter_context(open(sys.argv[2], "w"))  # let go of last: who comes now finds a closed house
        if "GAME_WORLD" not in os.environ:
            house.callback(shutil.rmtree, world)
        scratch = house.enter_context(tempfile.TemporaryDirectory())
        address = keyring.find(run, world, scratch)
        write_whole(world / "environment.json", json.dumps(address or {}))
        with open(world / "log", "w") as log:
            run(sys.executable, "-X", "utf8", HOME / "server", "--settings", world / "settings.json",
                "--world", world / "world", *keyring.introduced(address, world), stdout=log, pass_fds=[lock])
        os.close(lock)
        fcntl.lockf(players, fcntl.LOCK_EX)  # once every player has let go of it


if __name__ == "__main__":
    main()
