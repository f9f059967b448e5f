"""What players do to each other reaches whom it is meant for."""

import unittest

from player import Player  # isort: skip; it finds the server

import answers
import prowess
import rivals
from answers import chat, live
from results import NO_WAR_NOW
from schema import CHAT, Schema
from world import Role, world

BLOCK, REPORT = 110, 89


class Among(unittest.IsolatedAsyncioTestCase):
    def setUp(self):
        answers.load()
        self.player = Player()
        self.friend = world.roles["s1", "friend"] = Role("马超", "friend", captain=2)
        answers.ears[self.friend.uid] = {lambda number, news: False}  # of his lines only that to the chat holds

    def listen(self):
        """He plays, too, and hears what is told from now on."""
        heard = []
        answers.ears[self.friend.uid] = {lambda number, news: heard.append((number, Schema().write_reply(number, news) and news))}
        return heard

    async def challenge(self):
        await self.player.ask(206, self.friend.name)

    def march(self, *roles):
        """From Changan to his city."""
        luoyang, changan = 204, 205
        self.friend.country, self.friend.hold = self.player.role.country + 1, (luoyang, 0)
        for role in roles:
            role.city, role.hold = changan, (0, 0)
        return luoyang

    async def take_his_city(self):
        await self.player.ask(200, self.march(self.player.role))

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

    async def test_one_city_is_attacked_by_one_after_the_other(self):
        rival = world.roles["s1", "rival"] = Role("魏延", "rival", captain=1, country=3)
        luoyang = self.march(self.player.role, rival)
        self.assertIsNone(answers.handlers[200](self.player.role, luoyang))  # he fights
        self.assertEqual(answers.handlers[200](rival, luoyang), {"result": NO_WAR_NOW})
        live.finish_all()
        self.assertIsNone(answers.handlers[200](rival, luoyang))

    async def test_who_comes_back_after_a_battle_sees_all_of_it_and_opens_his_boxes(self):
        world.orders["easy"] = 1
        self.addCleanup(world.orders.pop, "easy")
        team = await self.player.ask(62, 10001, 1)
        answers.handlers[63](self.friend, team["teamid"])
        await self.player.ask(87)
        heard = self.listen()
        live.come_back(self.friend)
        self.assertEqual([number for number, _ in heard][:2], [87, 234])
        answers.handlers[197](self.friend)  # he has started the game anew
        self.assertEqual(answers.handlers[186](self.friend, 10001)["result"], 1)
        await self.player.ask(65)

    async def test_friends_in_a_room_see_who_has_risen(self):
        team = await self.player.ask(62, 10001, 1)
        answers.handlers[63](self.friend, team["teamid"])
        heard = self.listen()
        await self.player.ask(23, self.player.captain, 0)
        self.assertEqual(heard[-1][1]["arr"][0]["battle"], prowess.strength(self.player.role))
        await self.player.ask(65)

    def test_all_read_the_same_ranking_and_kings_any_card(self):
        ranking, card = 184, 211
        self.assertEqual(*(answers.handlers[ranking](role, 1, 20) for role in (self.player.role, self.friend)))
        self.friend.repute = 10 ** 6
        for name in rivals.NAMES:
            self.assertEqual(answers.handlers[card](self.friend, name)["nickname"], name)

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

    def test_a_whisper_waits_for_who_is_away(self):
        answers.handlers[CHAT + 2](self.player.role, self.friend.name, "三更出发", "", 1)
        heard = self.listen()
        for _ in range(2):
            chat.catch_up(self.friend)
        self.assertEqual([news["msg"] for _, news in heard], ["三更出发"])

    def test_who_plays_now_is_met_however_many_were_here_before(self):
        for number in range(30):
            world.roles["s1", number] = Role(f"旧部{number}", str(number), captain=1)
        newcomer = world.roles["s1", "newcomer"] = Role("魏延", "newcomer", captain=1)
        answers.ears[newcomer.uid] = {lambda number, news: None}
        for message, listed in (106, "arr"), (78, "players"), (183, "players"):
            first, again = (answers.handlers[message](self.player.role)[listed] for _ in range(2))
            self.assertIn(newcomer.name, [one["nickname"] for one in first])
            self.assertEqual(first, again, "who looks at somebody finds the next one where he stood")


if __name__ == "__main__":
    unittest.main()
