#!/usr/bin/python3
"""Opens the walk's keyring as the player does who types his password into the desktop's question."""
import os
import pathlib

from gi.repository import Gio, GLib

bus = Gio.bus_get_sync(Gio.BusType.SESSION)


def ask(interface, method, arguments):
    return bus.call_sync("org.freedesktop.secrets", "/org/freedesktop/secrets", interface, method, arguments, None, 0, -1)


_, session = ask("org.freedesktop.Secret.Service", "OpenSession", GLib.Variant("(sv)", ("plain", GLib.Variant("s", ""))))
key = pathlib.Path(os.environ["GAME_SETTINGS"]).with_name("keyring")
password = (session, b"", key.read_bytes(), "text/plain")
ask("org.gnome.keyring.InternalUnsupportedGuiltRiddenInterface", "UnlockWithMasterPassword",
    GLib.Variant("(o(oayays))", ("/org/freedesktop/secrets/collection/login", password)))
