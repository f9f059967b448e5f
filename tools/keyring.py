"""Which keyring knows the player: the desktop's or, where there is none, one of the world's own."""

import contextlib
import os
import secrets
import select
import subprocess
import time

from files import write_whole
from world import DAMAGES, opened, sealed

SERVICE, ROOT = "org.freedesktop.secrets", "/org/freedesktop/secrets"
PLAYER = {"application": "qarn", "name": "guest"}  # as the game writes him down: account and token
PATIENCE = 10  # seconds, with whoever doesn't answer


def asked(method, argument, address=None):
    """What a keyring answers: the desktop's or that at an address."""
    ask = ["gdbus", "call", "--session", f"--dest={SERVICE}", f"--object-path={ROOT}",
           f"--method=org.freedesktop.Secret.Service.{method}", argument]
    try:
        return subprocess.run(ask, env=os.environ | (address or {}), capture_output=True, text=True, timeout=PATIENCE).stdout
    except subprocess.TimeoutExpired:
        return ""


def add(running, key, scratch):
    """On a message bus of its own, whose address it gives; none when it doesn't start."""
    own = os.environ | {"XDG_DATA_HOME": str(key.parent), "XDG_RUNTIME_DIR": scratch}
    quiet = {"stderr": subprocess.DEVNULL}
    bus = running("dbus-daemon", "--session", "--nofork", "--print-address", env=own, stdout=subprocess.PIPE, **quiet)
    told = select.select([bus.stdout], [], [], PATIENCE)[0] and bus.stdout.readline().decode().strip()
    if not told:
        return None
    address = {"DBUS_SESSION_BUS_ADDRESS": told}
    daemon = running("gnome-keyring-daemon", "--foreground", "--unlock", "--components=secrets", env=own | address,
                     stdin=open(key), stdout=subprocess.DEVNULL, **quiet)
    wait, patience = ["gdbus", "wait", "--session", "--timeout=1", SERVICE], time.monotonic() + PATIENCE
    while daemon.poll() is None and time.monotonic() < patience:
        if subprocess.run(wait, env=own | address, **quiet).returncode == 0:
            return address
    return None


def is_locked(address):
    """Its key doesn't open all of it. The folder is shared with another machine, maybe, which left its own there."""
    opened, _, locked = asked("SearchItems", str(PLAYER), address).partition("], ")
    return "/org/" in locked


def begin(world):
    """With a new key: nobody can open the old keyring any more."""
    with contextlib.suppress(FileNotFoundError):
        (world / "keyrings").rename(world / f"keyrings.{time.time_ns()}")
    write_whole(world / "keyring", secrets.token_hex())


def player_of(address, makes_one=False):
    """Account and token of whom the keyring at this address knows. None when it is locked, or knows nobody."""
    from gi.repository import Gio, GLib  # slow to come
    as_client = Gio.DBusConnectionFlags.AUTHENTICATION_CLIENT | Gio.DBusConnectionFlags.MESSAGE_BUS_CONNECTION

    def ask(interface, method, *arguments, path=ROOT):
        asked = f"org.freedesktop.Secret.{interface}", method, GLib.Variant(*arguments)
        return bus.call_sync(SERVICE, path, *asked, None, Gio.DBusCallFlags.NONE, PATIENCE * 1000)
    try:
        bus = (Gio.DBusConnection.new_for_address_sync(address["DBUS_SESSION_BUS_ADDRESS"], as_client, None, None)
               if address else Gio.bus_get_sync(Gio.BusType.SESSION))
        _, session = ask("Service", "OpenSession", "(sv)", ("plain", GLib.Variant("s", "")))
        items, locked = ask("Service", "SearchItems", "(a{ss})", (PLAYER,))
        if items:
            (found,) = ask("Service", "GetSecrets", "(aoo)", (items, session))
            return bytes(next(iter(found.values()))[2]).decode().split()
        if locked or not makes_one:
            return []
        somebody = f"guest{secrets.token_hex(4)} {secrets.token_hex(16)}"
        about = {"org.freedesktop.Secret.Item.Label": GLib.Variant("s", " ".join(PLAYER.values())),
                 "org.freedesktop.Secret.Item.Attributes": GLib.Variant("a{ss}", PLAYER)}
        ask("Collection", "CreateItem", "(a{sv}(oayays)b)", (about, (session, b"", somebody.encode(), "text/plain"), True),
            path=f"{ROOT}/aliases/default")
        return somebody.split()
    except GLib.Error:
        return []


def comings(world):
    """How often each account has come to play in this world."""
    for kept in "world", "world.copy":  # as the server will go on
        with contextlib.suppress(*DAMAGES):
            return {account: role["logins"] for (server, account), role in opened(world / kept)["roles"].items() if server}
    return {}


def find(running, world, scratch):
    """How the game finds the keyring: nothing to add for the desktop's, none when there is no keyring at all."""
    key = world / "keyring"
    is_open = "/org/" in asked("ReadAlias", "default")  # one that is set up: else the first secret would ask for a new password
    has_own = key.exists() and key.stat().st_size > 0
    if is_open and not has_own:
        return {}
    if not has_own:
        begin(world)
    address = add(running, key, scratch)
    if address and is_locked(address):
        begin(world)
        address = add(running, key, scratch)
    if not address:
        return {} if is_open else None
    if is_open and "/org/" in asked("SearchItems", str(PLAYER)):  # both know one: who has played more here?
        logins = comings(world)
        if logins.pop(next(iter(player_of(address)), None), 0) <= max(logins.values(), default=0):
            return {}
    return address


def introduced(address, world):
    """Who plays, for a server that doesn't know him: his keyring may be new, or another machine's, and his role is not."""
    logins = comings(world) if address is not None else {}
    account, token = (logins and player_of(address, makes_one=True)) or (None, "")
    return ["--player", account, sealed(token)] if account and account not in logins else []
