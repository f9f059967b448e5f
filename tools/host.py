#!/usr/bin/python3
"""Runs the local server of a world until its last player has gone: host.py FOLDER

Where the desktop has no keyring, one in the same folder remembers who plays.
"""

import contextlib
import fcntl
import json
import os
import pathlib
import secrets
import shutil
import socket
import subprocess
import sys
import tempfile
import time

HOME = pathlib.Path(__file__).resolve().parent.parent
PORTS = ("httpPort", "gamePort", "chatPort")


def free_ports():
    sockets = [socket.create_server(("127.0.0.1", 0)) for _ in PORTS]
    ports = [one.getsockname()[1] for one in sockets]
    for one in sockets:
        one.close()
    return ports


def make_key(file):
    """Keeps a new signing key in the file and gives its public half in hex."""
    subprocess.run(["openssl", "genpkey", "-algorithm", "ed25519", "-out", file], check=True)
    public = ["openssl", "pkey", "-in", file, "-pubout", "-outform", "DER"]
    return subprocess.run(public, check=True, capture_output=True).stdout[-32:].hex()


def settings(ports):
    text = (HOME / "data" / "settings.json").read_text("utf-8")
    values = json.loads(text)
    web = f":{values['httpPort']}"
    moved = json.loads(text.replace(web, f":{ports[0]}"))
    return moved | dict(zip(PORTS, ports))


@contextlib.contextmanager
def running(*command, **options):
    with subprocess.Popen(command, **options) as program:
        yield program
        program.terminate()


def wait_for_keyring(*options, **environment):
    wait = ["gdbus", "wait", "--session", "--timeout", "5", *options, "org.freedesktop.secrets"]
    return subprocess.run(wait, env=os.environ | environment, stderr=subprocess.DEVNULL).returncode == 0


def add_keyring(house, world, scratch):
    """On a message bus of its own, whose address it gives."""
    key = world / "keyring"
    if not key.exists():
        with open(os.open(key, os.O_WRONLY | os.O_CREAT, 0o600), "w") as file:
            file.write(secrets.token_hex())
    own = os.environ | {"XDG_DATA_HOME": str(world), "XDG_RUNTIME_DIR": scratch}
    quiet = {"stderr": subprocess.DEVNULL}
    bus = house.enter_context(running("dbus-daemon", "--session", "--nofork", "--print-address", env=own,
                                      stdout=subprocess.PIPE, **quiet))
    address = {"DBUS_SESSION_BUS_ADDRESS": bus.stdout.readline().decode().strip()}
    house.enter_context(running("gnome-keyring-daemon", "--foreground", "--unlock", "--components=secrets",
                                env=own | address, stdin=open(key), stdout=subprocess.DEVNULL, **quiet))
    wait_for_keyring(**address)
    return address


def listens(server, log):
    """Waits until it does; False: it has ended before."""
    while server.poll() is None:
        if "listening on" in log.read_text("utf-8"):
            return True
        time.sleep(0.02)
    return False


def add_server(house, world, scratch):
    key, log = pathlib.Path(scratch) / "key.pem", world / "log"
    public = make_key(key)
    for _ in range(5):  # somebody may take a free port before the server does
        ports = free_ports()
        options = [f"--{name}={port}" for name, port in zip(("http", "game", "chat"), ports)]
        options += [f"--signing-key={key}", f"--world={world / 'world'}"]
        out = house.enter_context(open(log, "w"))
        if listens(house.enter_context(running(sys.executable, "-X", "utf8", HOME / "server", *options, stdout=out)), log):
            break
    (world / "settings.json").write_text(json.dumps(settings(ports) | {"packKey": public}), "utf-8")


def main():
    world = pathlib.Path(sys.argv[1])
    with contextlib.ExitStack() as house:
        players = house.enter_context(open(world / "players", "w"))  # let go of last: who comes now finds a closed house
        scratch = house.enter_context(tempfile.TemporaryDirectory())
        has_keyring = wait_for_keyring("--activate", "org.freedesktop.secrets")
        environment = {} if has_keyring else add_keyring(house, world, scratch)
        (world / "environment.json").write_text(json.dumps(environment), "utf-8")
        add_server(house, world, scratch)
        fcntl.flock(players, fcntl.LOCK_EX)  # once every player has let go of it
    if "GAME_WORLD" not in os.environ:
        shutil.rmtree(world)


if __name__ == "__main__":
    main()
