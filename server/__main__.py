"""Starts the local server: HTTP, the game's connections and the chat's."""

import argparse
import asyncio
import json
import sys
from pathlib import Path
from urllib.parse import parse_qsl, urlsplit

sys.path.insert(0, str(Path(__file__).resolve().parent))

import answers  # noqa: E402
import mischief  # noqa: E402
import packs  # noqa: E402
import pages  # noqa: E402
from connection import Connection  # noqa: E402
from schema import DATA  # noqa: E402
from world import world  # noqa: E402


async def serve_http(reader, writer):
    try:
        request = (await reader.readuntil(b"\r\n\r\n")).decode("latin-1")
        address = urlsplit(request.split(" ", 2)[1])
        answer = pages.answer(address.path, dict(parse_qsl(address.query, keep_blank_values=True)))
        delays = [0] if address.path.startswith("/test/") else mischief.delays()
        if not answer or not delays:
            return await reader.read()  # until the client gives up
        await asyncio.sleep(delays[0])
        status, body = answer
        world.keep()
        writer.write(f"HTTP/1.1 {status} .\r\nContent-Length: {len(body)}\r\nConnection: close\r\n\r\n".encode() + body)
        await writer.drain()
        misbehave()
    except (asyncio.IncompleteReadError, IndexError, ConnectionError):
        pass
    finally:
        writer.close()


def misbehave():
    """On a test's order, once who gave it has his answer: the server is gone, sends bytes that mean harm, or ends every
    game connection, as when the network is lost."""
    if world.orders.pop("quit", None):
        asyncio.get_running_loop().call_later(0.5, sys.exit)
    if world.orders.pop("harm", None):
        for connection in Connection.everybody:
            connection.writer.write(b"\xff" * 64)
    if world.orders.pop("hang_up", None):
        for connection in list(Connection.everybody):
            connection.writer.close()


async def main():
    settings = json.loads((DATA / "settings.json").read_text("utf-8"))
    options = argparse.ArgumentParser(description=__doc__)
    for name, key in (("http", "httpPort"), ("game", "gamePort"), ("chat", "chatPort")):
        options.add_argument(f"--{name}", type=int, default=settings[key])
    options.add_argument("--signing-key", help="of those who publish updates, a PEM file")
    options.add_argument("--world", type=Path, help="a file that keeps accounts and roles from one start to the next")
    ports = options.parse_args()
    packs.signing_key = ports.signing_key
    if ports.world:
        world.live_in(ports.world)

    answers.load()
    here = "127.0.0.1"
    await asyncio.start_server(serve_http, here, ports.http)
    await asyncio.start_server(lambda r, w: Connection(r, w, is_chat=False).run(), here, ports.game)
    await asyncio.start_server(lambda r, w: Connection(r, w, is_chat=True).run(), here, ports.chat)
    print(f"listening on {here}: {ports.http} {ports.game} {ports.chat}", flush=True)
    await asyncio.Event().wait()


if __name__ == "__main__":
    try:
        asyncio.run(main())
    except KeyboardInterrupt:
        pass
