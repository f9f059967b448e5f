#!/usr/bin/python3
"""Runs the local server of a world until its last player has gone: host.py FOLDER"""

import fcntl
import json
import os
import pathlib
import shutil
import socket
import subprocess
import sys
import tempfile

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


def main():
    world = pathlib.Path(sys.argv[1])
    with tempfile.TemporaryDirectory() as folder, open(world / "log", "w") as log:
        ports, key = free_ports(), pathlib.Path(folder) / "key.pem"
        public = make_key(key)
        options = [f"--{name}={port}" for name, port in zip(("http", "game", "chat"), ports)]
        options += [f"--signing-key={key}", f"--world={world / 'world'}"]
        server = subprocess.Popen([sys.executable, "-X", "utf8", HOME / "server", *options], stdout=log)
        (world / "settings.json").write_text(json.dumps(settings(ports) | {"packKey": public}), "utf-8")
        with open(world / "players", "w") as players:
            fcntl.flock(players, fcntl.LOCK_EX)  # once every player has let go of it
            server.terminate()
            server.wait()
    if "GAME_WORLD" not in os.environ:
        shutil.rmtree(world)


if __name__ == "__main__":
    main()
