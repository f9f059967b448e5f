#!/usr/bin/python3
"""Runs a command beside a local server of its own: with_server.py COMMAND …

The ports are free ones, so any number can run side by side. The command finds them through GAME_SETTINGS, with the
key by which it knows the server's updates.
"""

import json
import os
import pathlib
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
    ports = free_ports()
    with tempfile.TemporaryDirectory() as folder:
        file, key = pathlib.Path(folder) / "settings.json", pathlib.Path(folder) / "key.pem"
        file.write_text(json.dumps(settings(ports) | {"packKey": make_key(key)}), "utf-8")
        options = [f"--{name}={port}" for name, port in zip(("http", "game", "chat"), ports)] + [f"--signing-key={key}"]
        if "GAME_WORLD" in os.environ:  # where accounts and roles are kept for the next time
            options.append(f"--world={os.environ['GAME_WORLD']}")
        server = subprocess.Popen([sys.executable, HOME / "server", *options], stdout=subprocess.PIPE)
        try:
            server.stdout.readline()  # it listens
            return subprocess.call(sys.argv[1:], env=os.environ | {"GAME_SETTINGS": str(file)})
        finally:
            server.terminate()
            server.wait()


if __name__ == "__main__":
    sys.exit(main())
