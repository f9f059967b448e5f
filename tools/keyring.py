"""Which keyring knows the player: the desktop's or, where there is none, one of the world's own."""

import contextlib
import os
import secrets
import subprocess
import time

from files import write_whole
from world import opened

SERVICE, ROOT = "org.freedesktop.secrets", "/org/freedesktop/secrets"
PLAYER = {"application": "qarn", "name": "guest"}  # as the game writes him down: account and token


def desktop_has(method, argument):
    ask = ["gdbus", "call", "--session", "--timeout=10", f"--dest={SERVICE}", f"--object-path={ROOT}",
           f"--method=org.freedesktop.Secret.Service.{method}", argument]
    return "/org/" in subprocess.run(ask, capture_output=True, text=True).stdout


def add(running, key, scratch):
    """On a message bus of its own, whose address it gives; none when it doesn't start."""
    own = os.environ | {"XDG_DATA_HOME": str(key.parent), "XDG_RUNTIME_DIR": scratch}
    quiet = {"stderr": subprocess.DEVNULL}
    bus = running("dbus-daemon", "--session", "--nofork", "--print-address", env=own, stdout=subprocess.PIPE, **quiet)
    address = {"DBUS_SESSION_BUS_ADDRESS": bus.stdout.readline().decode().strip()}
    daemon = running("gnome-keyring-daemon", "--foreground", "--unlock", "--components=secrets", env=own | address,
                     stdin=open(key), stdout=subprocess.DEVNULL, **quiet)
    wait, patience = ["gdbus", "wait", "--session", "--timeout=1", SERVICE], time.monotonic() + 10
    while daemon.poll() is None and time.monotonic() < patience:
        if subprocess.run(wait, env=own | address, **quiet).returncode == 0:
            return address
    return {}


def known_by(address):
    """The account of the player whom the world's own keyring knows."""
    from gi.repository import Gio, GLib  # seldom needed, and slow to come
    as_client = Gio.DBusConnectionFlags.AUTHENTICATION_CLIENT | Gio.DBusConnectionFlags.MESSAGE_BUS_CONNECTION
    bus = Gio.DBusConnection.new_for_address_sync(address["DBUS_SESSION_BUS_ADDRESS"], as_client, None, None)

    def ask(method, *arguments):
        return bus.call_sync(SERVICE, ROOT, "org.freedesktop.Secret.Service", method, GLib.Variant(*arguments), None, 0, -1)
    _, session = ask("OpenSession", "(sv)", ("plain", GLib.Variant("s", "")))
    items, _ = ask("SearchItems", "(a{ss})", (PLAYER,))
    (found,) = ask("GetSecrets", "(aoo)", (items, session))
    return next((bytes(secret[2]).decode().split()[0] for secret in found.values()), None)


def comings(world):
    """How often each account has come to play in this world."""
    with contextlib.suppress(OSError, ValueError, SyntaxError):  # a damaged world knows nobody
        roles = opened(world / "world")["roles"]
        return {account: role["logins"] for (server, account), role in roles.items() if server}
    return {}


def find(running, world, scratch):
    """How the game finds the keyring, and whether it takes somebody who has played here for a stranger."""
    key, is_stranger = world / "keyring", False
    is_open = desktop_has("ReadAlias", "default")  # one that is set up: else the first secret would ask for a new password
    has_own = key.exists() and key.stat().st_size > 0
    if is_open and not has_own:
        return {}, False
    if not has_own:
        with contextlib.suppress(FileNotFoundError):
            (world / "keyrings").rename(world / f"keyrings.{time.time():.0f}")  # nobody can open it any more
        write_whole(key, secrets.token_hex())
        is_stranger = bool(comings(world))
    address = add(running, key, scratch)
    if address and is_open and desktop_has("SearchItems", str(PLAYER)):  # both know one: who has played more here?
        logins = comings(world)
        if logins.pop(known_by(address), 0) <= max(logins.values(), default=0):
            return {}, False
    return address, is_stranger
