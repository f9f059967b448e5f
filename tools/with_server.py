#!/usr/bin/python3
"""Runs a command beside a local server: with_server.py COMMAND …

GAME_WORLD names the folder in which accounts and roles live on. Who plays in the same one joins the server that runs
there already. Without it the command has a world of its own, for once.

The command takes the place of this program, so that every signal reaches it. GAME_SETTINGS leads it to the server,
and GAME_KEYRING to the message bus of the world's own keyring where the desktop has none.
"""

import contextlib
import errno
import fcntl
import hashlib
import json
import os
import pathlib
import subprocess
import sys
import tempfile
import time

sys.path.insert(0, str(pathlib.Path(__file__).resolve().parent.parent / "server"))

from addresses import PORTS, addresses  # noqa: E402


def locks_of(world):
    """The folder of its locks: the world or, on a network's drive that knows no locks, one in this machine's memory."""
    try:
        with open(world / "door", "a+") as door:
            fcntl.lockf(door, fcntl.LOCK_SH)
            fcntl.flock(door, fcntl.LOCK_SH)
        return world
    except OSError as fault:
        memory = os.environ.get("XDG_RUNTIME_DIR")
        if fault.errno not in (errno.ENOLCK, errno.ENOSYS, errno.ENOTSUP) or not memory:
            raise
    locks = pathlib.Path(memory, "qarn-" + hashlib.sha256(bytes(world.resolve())).hexdigest())
    locks.mkdir(exist_ok=True)
    return locks


def locked(file, how):
    opened = open(file, "w")
    fcntl.flock(opened, how)
    return opened


def is_served(locks):
    try:
        locked(locks / "server", fcntl.LOCK_SH | fcntl.LOCK_NB).close()
    except BlockingIOError:
        return True
    return False


def open_world(world, locks):
    (world / "settings.json").unlink(missing_ok=True)  # of a server that has ended
    host = pathlib.Path(__file__).with_name("host.py")
    with locked(locks / "server", fcntl.LOCK_EX) as lock:  # handed on: it is free when the new one has ended
        subprocess.Popen([sys.executable, host, world, locks / "players", str(lock.fileno())],
                         pass_fds=[lock.fileno()], start_new_session=True)


def settings_without_server():
    """They lie in memory: the disk may be full, or the world's folder write-protected."""
    file = os.memfd_create("settings", 0)
    notice = "本机的服务器无法启动，暂时不能登录。请检查磁盘空间和存档文件夹的写入权限，再重新打开游戏。"
    os.write(file, json.dumps(addresses(*PORTS) | {"notice": notice}).encode())
    return f"/proc/self/fd/{file}"


def settings_of(world, locks):
    """How the game finds the server, once it listens."""
    with locked(locks / "door", fcntl.LOCK_EX):  # two who come at once meet one server
        if not is_served(locks):
            open_world(world, locks)
        while not (world / "settings.json").exists():
            if not is_served(locks):
                raise OSError("it ended at once")
            time.sleep(0.02)
    bus = json.loads((world / "environment.json").read_text("utf-8"))  # for nobody else: input methods are on the desktop's
    if bus:
        os.environ["GAME_KEYRING"] = bus["DBUS_SESSION_BUS_ADDRESS"]
    return str(world / "settings.json")


def join(world):
    """Makes the command a player of this world: the host waits for the last one."""
    world.mkdir(parents=True, exist_ok=True)
    with contextlib.suppress(PermissionError):  # a USB stick knows no modes
        world.chmod(0o700)
    locks = locks_of(world)
    player = os.open(locks / "players", os.O_RDWR | os.O_CREAT, 0o600)  # closed by the command's end
    fcntl.lockf(player, fcntl.LOCK_SH)  # its own, and of no program that it may start
    fcntl.flock(player, fcntl.LOCK_SH)  # for a host of an older version, who sees no other
    os.environ["GAME_SETTINGS"] = settings_of(world, locks)
    os.environ["no_proxy"] = "127.0.0.1," + os.environ.get("no_proxy", os.environ.get("NO_PROXY", ""))
    os.set_inheritable(player, True)


def main():
    try:
        join(pathlib.Path(os.environ.get("GAME_WORLD") or tempfile.mkdtemp()).absolute())
    except OSError as fault:
        print(f"The local server does not start: {fault}", file=sys.stderr)
        os.environ["GAME_SETTINGS"] = settings_without_server()
    os.execvp(sys.argv[1], sys.argv[1:])


if __name__ == "__main__":
    main()
