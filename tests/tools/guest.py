#!/usr/bin/python3
"""Comes as the game does: as the player whom the keyring knows or, where there is none, as a new one. Says whose role he
plays."""

import json
import os
import secrets
import sys
from pathlib import Path

from gi.repository import Gio, GLib

sys.path.insert(0, str(Path(__file__).resolve().parents[1] / "server"))

from wire import Line, Server  # noqa: E402

SERVICE, ROOT = "org.freedesktop.secrets", "/org/freedesktop/secrets"
GUEST = {"application": "qarn", "name": "guest"}
os.environ["DBUS_SESSION_BUS_ADDRESS"] = os.environ.get("GAME_KEYRING") or os.environ["DBUS_SESSION_BUS_ADDRESS"]
bus = Gio.bus_get_sync(Gio.BusType.SESSION)


def ask(interface, method, *arguments, path=ROOT):
    return bus.call_sync(SERVICE, path, f"org.freedesktop.Secret.{interface}", method, GLib.Variant(*arguments), None, 0, -1)


_, session = ask("Service", "OpenSession", "(sv)", ("plain", GLib.Variant("s", "")))
items, _ = ask("Service", "SearchItems", "(a{ss})", (GUEST,))
if items:
    (found,) = ask("Service", "GetSecrets", "(aoo)", (items, session))
    who = bytes(next(iter(found.values()))[2]).decode()
else:
    who = f"guest{secrets.token_hex(4)} {secrets.token_hex(16)}"
    about = {"org.freedesktop.Secret.Item.Attributes": GLib.Variant("a{ss}", GUEST)}
    ask("Collection", "CreateItem", "(a{sv}(oayays)b)", (about, (session, b"", who.encode(), "text/plain"), True),
        path=f"{ROOT}/aliases/default")

name, token = who.split()
settings = Path(os.environ["GAME_SETTINGS"])
server = Server(settings.parent)
server.ports = json.loads(settings.read_text("utf-8"))
account = {"servid": "s1", "username": name, "password": token}
server.page("/entry/login", **account)
server.page("/entry/create", **account, nickname=name, gtype=298)
print(Line(server).ask(1, name, "s1", token, 1)["nickname"])
