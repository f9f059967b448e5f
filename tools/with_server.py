#!/usr/bin/python3
"""Runs a command beside a local server of its own: with_server.py COMMAND …

The ports are free ones, so any number can run side by side. The command finds them through GAME_SETTINGS.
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


def settings(ports):
    text = (HOME / "data" / "settings.json").read_text("utf-8")
    values = json.loads(text)
    web = f":{values['httpPort']}"
    moved = json.loads(text.replace(web, f":{ports[0]}"))
    return moved | dict(zip(PORTS, ports))


def main():
    ports = free_ports()
    with tempfile.TemporaryDirectory() as folder:
        file = pathlib.Path(folder) / "settings.json"
        file.write_text(json.dumps(settings(ports)), "utf-8")
        options = [f"--{name}={port}" for name, port in zip(("http", "game", "chat"), ports)]
        server = subprocess.Popen([sys.executable, HOME / "server", *options], stdout=subprocess.PIPE)
        try:
            server.stdout.readline()  # it listens
            return subprocess.call(sys.argv[1:], env=os.environ | {"GAME_SETTINGS": str(file)})
        finally:
            server.terminate()


if __name__ == "__main__":
    sys.exit(main())
