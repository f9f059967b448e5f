"""Battles turn by turn go on while players look at them: potions turn them, and a bad line loses nothing of them."""

import asyncio
import random
import signal
import tempfile
import unittest
from pathlib import Path

from wire import Line, Server  # isort: skip; it finds the server

import answers
from answers import live
from duels import LOST, WON
from timing import hours
from world import Role, world

WHO = {"username": "anna", "servid": "s1", "password": "token"}
POTION, PRICE = 1, 1
CREATE, JOIN, START, HEAL, ATTACK = 62, 63, 87, 235, 206
BEGIN, ROUND, TEAM_RESULT, ARENA_RESULT = 234, 207, 88, 232


class Watcher:
    def __init__(self, name):
        self.role = world.roles["s1", name] = Role(name, name, captain=298)
        self.heard = []
        self.listen()

    def listen(self):
        answers.ears[self.role.uid] = {self.hear}
        live.come_back(self.role)

    def hear(self, *news):
        """As a game does, which skips what it knows."""
        if news not in self.heard:
            self.heard.append(news)

    def lose_line(self, is_noticed=True):
        answers.ears[self.role.uid] = set() if is_noticed else {lambda *news: None}

    def ask(self, message, *arguments):
        return answers.handlers[message](self.role, *arguments)

    def all(self, message):
        return [reply for number, reply in self.heard if number == message]

    def rounds(self):
        return [reply["curr_bound"] for reply in self.all(ROUND)]


class Live(unittest.IsolatedAsyncioTestCase):
    def setUp(self):
        answers.load()
        random.seed(0)
        world.orders = {"tough": "1"}
        self.addCleanup(world.orders.clear)
        self.passed = 0
        hours.tell("test", self.passed)
        self.addCleanup(hours.players.clear)

    async def pass_time(self, seconds, deed=lambda: None):
        for _ in range(seconds):
            await asyncio.sleep(0)
            self.passed += 1
            hours.tell("test", self.passed)
            deed()

    async def start(self, *people):
        number = people[0].ask(CREATE, 10001, 1)["teamid"]
        for one in people[1:]:
            one.ask(JOIN, number)
        people[0].ask(START)
        await asyncio.sleep(0.001)

    async def test_potions_turn_a_battle_and_each_is_paid_once(self):
        for way, result in ((None, LOST), (0, WON), (2, WON)):
            one, paid = Watcher(f"赵{way}"), []
            one.role.items[POTION] = 100
            await self.start(one)
            self.assertEqual(one.ask(HEAL, POTION, 0), {}, "nobody is hurt yet")
            await self.pass_time(90, lambda: way is None or paid.append(one.ask(HEAL, (POTION, 0, 0)[way], way)))
            with self.subTest(way=way):
                self.assertEqual([reply["result"] for reply in one.all(TEAM_RESULT)], [result])
                self.assertEqual(one.role.items[POTION], 100 - sum("ptype" in reply for reply in paid))
                self.assertEqual(one.role.ingots, 1000 - PRICE * sum("money" in reply for reply in paid))
                self.assertEqual(one.ask(HEAL, POTION, 0), {}, "it is over")

    async def test_who_comes_back_finds_the_battle_where_he_left_it(self):
        for away, is_noticed, is_new in ((3, True, False), (3, True, True), (3, False, False), (3, False, True), (90, True, True),
                                         (90, False, False)):
            random.seed(0)
            with self.subTest(away=away, is_noticed=is_noticed, is_new=is_new):
                one = Watcher("钱一")
                await self.start(one)
                await self.pass_time(5)
                one.lose_line(is_noticed)
                await self.pass_time(away)
                self.assertEqual(live.is_fighting(one.role), away < live.PATIENCE)
                if is_new:
                    one.heard.clear()
                one.listen()
                await self.pass_time(60)
                self.assertEqual(one.rounds(), list(range(1, len(one.rounds()) + 1)))
                self.assertEqual([number for number, _ in one.heard if number != ROUND], [START, BEGIN, TEAM_RESULT])
                live.has_heard(one.role)
                one.heard.clear()
                one.listen()
                self.assertEqual(one.heard, [])

    async def test_who_fights_elsewhere_ends_no_battle_of_his_friends(self):
        one, other, victim = map(Watcher, ("吴一", "吴二", "吴三"))
        await self.start(one, other)
        await self.pass_time(5)
        other.ask(ATTACK, victim.role.name)
        await self.pass_time(2)
        self.assertEqual([len(watcher.all(BEGIN)) for watcher in (one, other)], [1, 2])
        self.assertLess(len(one.rounds()), 4)
        await self.pass_time(90)
        self.assertEqual([len(one.all(TEAM_RESULT)), len(other.all(ARENA_RESULT))], [1, 1])
        self.assertEqual([len(watcher.role.battles) for watcher in (one, other)], [1, 1])

    async def test_nobody_waits_for_another_who_hears_the_rest_later(self):
        one, other = Watcher("孙一"), Watcher("孙二")
        await self.start(one, other)
        await self.pass_time(5)
        other.lose_line()
        await self.pass_time(60)
        self.assertEqual(len(one.all(TEAM_RESULT)), 1)
        other.listen()
        self.assertEqual([number for number, _ in other.heard if number in (BEGIN, ROUND, TEAM_RESULT)],
                         [number for number, _ in one.heard if number in (BEGIN, ROUND, TEAM_RESULT)])

    async def test_it_ends_once_also_without_him(self):
        world.orders = {"easy": "1"}
        one = Watcher("李一")
        await self.start(one)
        one.lose_line()
        await self.pass_time(60)
        live.finish_all()
        self.assertEqual((one.role.stages, len(one.role.battles)), ([10001], 1))

    def test_it_ends_with_the_server_when_he_closes_the_game(self):
        login, battles = 1, 189
        with tempfile.TemporaryDirectory() as folder:
            server = Server(Path(folder))
            for clock in 0, 10:
                server.start(clock)
                server.order(easy=1, lessons="done")
                server.page("/entry/login", **WHO)
                server.page("/entry/create", nickname="安娜", gtype=298, **WHO)
                line = Line(server)
                won = line.ask(login, *WHO.values(), 1)["pass_round_npc_type"]
                if clock == 0:
                    line.ask(CREATE, 10001, 1)
                    line.ask(START)
                else:
                    self.assertEqual((won, line.ask(battles)["war_num"]), (10001, 1))
                line.close()
                server.end(signal.SIGTERM)

    async def test_a_report_holds_what_has_happened(self):
        one, victim = Watcher("周一"), Watcher("周二")
        one.ask(ATTACK, victim.role.name)
        await self.pass_time(60, lambda: one.ask(HEAL, POTION, 0))
        (report,) = victim.all(89)
        told = report["war_seq"][0]["war_process"]
        self.assertEqual(list(told), one.rounds())
        self.assertEqual([[action["attack_life"] for action in actions] for actions in told.values()],
                         [[action["attack_life"] for action in reply["arr"]] for reply in one.all(ROUND)])
        self.assertEqual(report["war_result"]["result"], one.all(ARENA_RESULT)[0]["war_result"])


if __name__ == "__main__":
    unittest.main()
