"""What players do to each other reaches whom it is meant for."""

import unittest

from player import Player  # isort: skip; it finds the server

import answers
from schema import CHAT, Schema
from world import Role, world

BLOCK, REPORT = 110, 89


class Among(unittest.IsolatedAsyncioTestCase):
    def setUp(self):
        answers.load()
        self.player = Player()
        self.friend = world.roles["s1", "friend"] = Role("马超", "friend", captain=2)

    def listen(self):
        """He plays, too, and hears what is told from now on."""
        heard = []
        answers.ears[self.friend.uid] = {lambda number, news: heard.append((number, Schema().write_reply(number, news) and news))}
        return heard

    async def challenge(self):
        await self.player.ask(206, self.friend.name)

    async def take_his_city(self):
        luoyang, changan, role = 204, 205, self.player.role
        self.friend.country, self.friend.hold = role.country + 1, (luoyang, 0)
        role.city, role.hold = changan, (0, 0)
        await self.player.ask(200, luoyang)

    async def test_who_is_attacked_hears_of_each_attack(self):
        for asks, attack in ((197, self.challenge), (202, self.take_his_city)):
            with self.subTest(asks):
                for _ in range(2):
                    await attack()
                heard = self.listen()
                newest = answers.handlers[asks](self.friend)  # he starts the game
                attackers = [news["content"]["war_seq"][0]["attack_name"] for news in (*(one for _, one in heard), newest)]
                self.assertEqual(attackers, [self.player.role.name] * 2)
                self.assertEqual(answers.handlers[asks](self.friend), {"content": None})
                await attack()
                self.assertIn(REPORT, [number for number, _ in heard])
                answers.ears[self.friend.uid].clear()
        self.assertEqual([one["nickname"] for one in answers.handlers[173](self.friend)["players"]], [self.player.role.name])

    async def test_a_blocked_player_is_heard_no_more(self):
        speaks = {82: lambda: answers.handlers[81](self.player.role, self.friend.name, "战帖", "城下见"),
                  163: lambda: answers.handlers[162](self.player.role, self.friend.uid),
                  CHAT + 3: lambda: answers.handlers[CHAT + 2](self.player.role, self.friend.name, "在吗", "", 1),
                  CHAT + 5: lambda: answers.handlers[CHAT + 4](self.player.role, "同去洛阳", 1, "", 1, 0),
                  CHAT + 9: lambda: answers.handlers[CHAT + 8](self.player.role, "同去洛阳", "", 1)}
        await self.player.ask(62, 10001, 1)
        for hears in speaks, {}:
            heard = self.listen()
            for speak in speaks.values():
                speak()
            self.assertEqual([number for number, _ in heard], list(hears))
            answers.handlers[BLOCK](self.friend, self.player.role.name)
        await self.player.ask(65)


if __name__ == "__main__":
    unittest.main()
