"""Nobody but the player's own game speaks in his name."""

import signal
import socket
import struct
import tempfile
import unittest
from pathlib import Path

from wire import CHAT, Line, Server

WHO = {"servid": "s1", "username": "anna", "password": "token"}
FRIEND = WHO | {"username": "bert"}
GAME, TALK = "gamePort", "chatPort"
LOGIN, BUY, FRIENDS, BEFRIEND = 1, 18, 108, 112


def framed(port, body):
    return struct.pack("<H", 2 + len(body)) + body if port == TALK else struct.pack("<I", 4 + len(body)) + body


class Stranger(unittest.TestCase):
    @classmethod
    def setUpClass(cls):
        folder = tempfile.TemporaryDirectory()
        cls.addClassCleanup(folder.cleanup)
        cls.server = Server(Path(folder.name))
        cls.server.start(0)
        cls.addClassCleanup(cls.server.end, signal.SIGTERM)
        for who, nickname in ((WHO, "安娜"), (FRIEND, "伯特")):
            cls.server.page("/entry/login", **who)
            cls.server.page("/entry/create", nickname=nickname, gtype=298, **who)

    def enter(self, who):
        line = Line(self.server)
        self.addCleanup(line.close)
        return line, line.ask(LOGIN, who["username"], who["servid"], who["password"], 1)["uid"]

    def test_is_hung_up_on(self):
        _, key = self.enter(WHO)
        friend, _ = self.enter(FRIEND)
        friend.ask(BEFRIEND, "安娜")
        known = friend.ask(FRIENDS, 1, 30)["arr"][0]["id"]
        chats, buys = struct.pack(">hi", 1, key), struct.pack(">hhh", BUY, 1, 1)
        buys_over_there = struct.pack(">hhh", BUY - CHAT, 1, 1)
        page = b"POST / HTTP/1.1\r\nContent-Length: 9\r\n\r\n"
        for who, port, words in (
                ("a page that asks the game", GAME, page),
                ("a page that asks the chat", TALK, page),
                ("who announces more than there is room for", GAME, struct.pack("<Ih", 2 ** 31, 0x0100)),
                ("who has not said who he is", GAME, framed(GAME, buys)),
                ("who chats as nobody", TALK, framed(TALK, struct.pack(">hi", 1, 0))),
                ("who chats as his friend", TALK, framed(TALK, struct.pack(">hi", 1, known))),
                ("who plays on the chat's line", TALK, framed(TALK, chats) + framed(TALK, buys_over_there)),
                ("who chats on the game's line", GAME, framed(GAME, struct.pack(">hi", CHAT + 1, key)))):
            with self.subTest(who), socket.create_connection(("127.0.0.1", self.server.ports[port]), 5) as line:
                line.sendall(words)
                while line.recv(1000):
                    pass


if __name__ == "__main__":
    unittest.main()
