#!/usr/bin/python3
"""Runs a command beside a local server: with_server.py COMMAND …

GAME_WORLD names the folder in which accounts and roles live on. Who plays in the same one joins the server that runs
there already. Without it the command has a world of its own, for once.

The command takes the place of this program, so that every signal reaches it. GAME_SETTINGS leads it to the server.
"""

import fcntl
import json
import os
import pathlib
import socket
import subprocess
import sys
import tempfile
import time


def locked(file, how):
    opened = open(file, "w")
    fcntl.flock(opened, how)
    return opened


def is_open(world):
    """Whether a server listens there. The chat's port is its last."""
    settings = world / "settings.json"
    if not settings.exists():
        return False
    with socket.socket() as visitor:
        return visitor.connect_ex(("127.0.0.1", json.loads(settings.read_text("utf-8"))["chatPort"])) == 0


def open_world(world):
    subprocess.Popen([sys.executable, pathlib.Path(__file__).with_name("host.py"), world], start_new_session=True)
    patience = time.monotonic() + 20
    while not is_open(world):
        if time.monotonic() > patience:
            sys.exit("The local server does not start.")
        time.sleep(0.02)


def main():
    world = pathlib.Path(os.environ.get("GAME_WORLD") or tempfile.mkdtemp()).absolute()
    world.mkdir(parents=True, exist_ok=True)
    player = locked(world / "players", fcntl.LOCK_SH)
    with locked(world / "door", fcntl.LOCK_EX):  # two who come at once meet one server
        if not is_open(world):
            open_world(world)
    os.set_inheritable(player.fileno(), True)  # held as long as the command runs: the host waits for the last one
    os.environ["GAME_SETTINGS"] = str(world / "settings.json")
    os.environ.update(json.loads((world / "environment.json").read_text("utf-8")))  # where the keyring is
    os.execvp(sys.argv[1], sys.argv[1:])


if __name__ == "__main__":
    main()
