"""Starts the local server: HTTP, the game's connections and the chat's."""

import argparse
import asyncio
import contextlib
import json
import random
import signal
import sys
import time
from pathlib import Path
from urllib.parse import parse_qsl, urlsplit

sys.path.insert(0, str(Path(__file__).resolve().parent))

import answers  # noqa: E402
import mischief  # noqa: E402
import packs  # noqa: E402
import pages  # noqa: E402
from addresses import PORTS, addresses  # noqa: E402
from answers.live import finish_all  # noqa: E402
from connection import Connection  # noqa: E402
from files import write_whole  # noqa: E402
from schema import CHAT  # noqa: E402
from timing import hours, later  # noqa: E402
from world import world  # noqa: E402

NOON = 1798084800  # of a day on which all tests play


class Log:
    """On a full disk its words are lost, and nothing else."""

    def __init__(self, stream):
        self.stream = stream

    def write(self, words):
        with contextlib.suppress(OSError):
            self.stream.write(words)

    def flush(self):
        with contextlib.suppress(OSError):
            self.stream.flush()


def is_of_game(request, port):
    """Not of a page in the player's browser, which would come from elsewhere or under another name."""
    headers = dict(line.lower().split(":", 1) for line in request.split("\r\n")[1:] if ":" in line)
    foreign = {"origin", "referer", "sec-fetch-site"} & headers.keys()
    return not foreign and headers.get("host", "").strip() in (f"127.0.0.1:{port}", f"localhost:{port}")


async def serve_http(reader, writer):
    try:
        request = (await reader.readuntil(b"\r\n\r\n")).decode("latin-1")
        address = urlsplit(request.split(" ", 2)[1])
        query = dict(parse_qsl(address.query, keep_blank_values=True))
        port = writer.get_extra_info("sockname")[1]
        answer = pages.answer(address.path, query) if is_of_game(request, port) else pages.FORBIDDEN
        delay = 0 if address.path.startswith("/test/") else mischief.delay()
        if not answer or delay is None:
            return await reader.read()  # until the client gives up
        if delay:
            arrival = asyncio.Event()
            later(delay, arrival.set)
            await arrival.wait()
        status, body = answer
        world.keep()
        writer.write(f"HTTP/1.1 {status} .\r\nContent-Length: {len(body)}\r\nConnection: close\r\n\r\n".encode() + body)
        await writer.drain()
        misbehave()
    except (asyncio.IncompleteReadError, asyncio.LimitOverrunError, IndexError, ConnectionError):
        pass
    finally:
        writer.close()


def misbehave():
    """On a test's order, once who gave it has his answer: the server is gone, sends bytes that mean harm, or ends every
    game connection, as when the network is lost."""
    if world.orders.pop("quit", None):
        later(0.5, sys.exit)
    if world.orders.pop("harm", None):
        for connection in Connection.everybody:
            connection.writer.write(b"\xff" * 64)
    if world.orders.pop("hang_up", None):
        for connection in list(Connection.everybody):
            connection.writer.close()


def warn(words):
    for role in list(world.roles.values()):
        answers.push(role, CHAT + 18, {"msg": words})


async def hear_the_last_words():
    """Of games that have just been closed: what they have sent may still be on its way."""
    patience = time.monotonic() + 2
    while Connection.everybody and time.monotonic() < patience:
        await asyncio.sleep(0.01)
    finish_all()
    world.keep()


async def main():
    options = argparse.ArgumentParser(description=__doc__)
    for name, usual in zip(("http", "game", "chat"), PORTS):
        options.add_argument(f"--{name}", type=int, default=usual)
    options.add_argument("--settings", type=Path, help="a file for the client, with free ports; written once they are open")
    options.add_argument("--world", type=Path, help="a file that keeps accounts and roles from one start to the next")
    options.add_argument("--player", nargs=2, metavar=("ACCOUNT", "SEAL"), help="whose world it is, if it doesn't know him")
    given = options.parse_args()
    notice = world.live_in(given.world) if given.world else ""
    if given.player:
        world.welcome(*given.player)

    if pages.TESTS:
        random.seed(0)  # each time a test goes the same way
        hours.began = NOON
    answers.load()
    world.warn = warn
    servers = (serve_http, lambda r, w: Connection(r, w, is_chat=False).run(), lambda r, w: Connection(r, w, is_chat=True).run())
    wanted = (0, 0, 0) if given.settings else (given.http, given.game, given.chat)
    opened = [await asyncio.start_server(serve, "127.0.0.1", port) for serve, port in zip(servers, wanted)]
    ports = [server.sockets[0].getsockname()[1] for server in opened]
    if given.settings:
        own = addresses(*ports) | {"notice": notice}
        if pages.TESTS:
            own |= {"version": packs.INSTALLED, "packKey": packs.make_key()}
        write_whole(given.settings, json.dumps(own, ensure_ascii=False))
    ended = asyncio.Event()
    asyncio.get_running_loop().add_signal_handler(signal.SIGTERM, ended.set)
    print("listening on 127.0.0.1:", *ports, flush=True)
    await ended.wait()
    await hear_the_last_words()


if __name__ == "__main__":
    sys.stdout, sys.stderr = Log(sys.stdout), Log(sys.stderr)
    try:
        asyncio.run(main())
    except KeyboardInterrupt:
        pass
