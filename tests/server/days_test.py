"""A world stays alive, however long somebody plays in it."""

import errno
import tempfile
import unittest
from pathlib import Path
from unittest import mock

from player import Player  # isort: skip; it finds the server

import answers
from answers import boxes
from answers.teams import STAGE_CLOSED
from results import TODAY_DONE, VIP_TOP_LEVEL
from schema import Schema
from timing import hours
from world import Role, World, opened, world

DAY = 24 * 3600


class FullDisk(unittest.IsolatedAsyncioTestCase):
    def setUp(self):
        folder = tempfile.TemporaryDirectory()
        self.addCleanup(folder.cleanup)
        self.disk, self.room, self.told = Path(folder.name), 10 ** 6, []
        self.enterContext(mock.patch("world.write_whole", self.write))
        self.world = World()
        self.world.files = [self.disk / "world", self.disk / "copy"]
        self.world.warn = self.told.append
        self.role = self.world.roles["s1", "player"] = Role("马岱", "player", captain=1)
        self.world.keep()

    def used(self):
        return sum(file.stat().st_size for file in self.disk.iterdir())

    def write(self, file, text, waits=True):
        if self.used() + len(text.encode()) > self.room:
            raise OSError(errno.ENOSPC, "full")
        file.write_text(text, "utf-8")

    def saved(self):
        self.world.copier.submit(int).result()  # the copy is made beside the game
        return [opened(file)["roles"]["s1", "player"]["silver"] for file in self.world.files]

    async def test_takes_nothing_that_a_player_wins(self):
        self.saved()
        self.room = self.used()
        for self.role.silver in (200_000, 300_000):
            self.world.keep()
            self.assertEqual(self.saved(), [self.role.silver] * 2)
        self.assertFalse(self.told)

    async def test_is_told_to_who_would_lose_his_evening(self):
        self.room, self.role.silver = 0, 200_000
        self.world.keep()
        self.world.keep()
        self.assertEqual(len(self.told), 1)
        self.room = 10 ** 6
        self.world.keep()
        self.assertEqual(self.saved(), [200_000] * 2)
        self.assertEqual(len(self.told), 2)


class Days(unittest.IsolatedAsyncioTestCase):
    async def asyncSetUp(self):
        answers.load()
        hours.began = hours.now()
        self.player = Player()
        self.friend = world.roles["s1", "friend"] = Role("马超", "friend", captain=1)

    async def others(self, list_message):
        reply = await self.player.ask(list_message, 1, 100)
        return [one for one in reply["arr"] if not one["isself"]]

    async def test_each_day_brings_new_offers_and_enemies(self):
        silver, sell, pieces, buy, holds, attack = 114, 119, 115, 118, 199, 200
        for day in range(1, 8):
            for market, trade in ((silver, sell), (pieces, buy)):
                offers = await self.others(market)
                self.assertTrue(offers, f"day {day}: nothing on market {market}")
                for one in offers:
                    await self.player.ask(trade, one["tradeid"])
                self.assertFalse(await self.others(market))
            enemies = [one for one in (await self.player.ask(holds))["captueArr"] if one["nickname"] != self.player.role.name]
            self.assertTrue(enemies, f"day {day}: no enemy in the country war")
            for one in enemies:
                self.player.role.city = one["halvexLevel"]
                while (await self.player.ask(attack, one["halvexLevel"]))["war_result"] != 1:
                    pass
            hours.passed += DAY

    async def test_an_order_that_nobody_wants_brings_back_all_that_was_paid(self):
        want, withdraw, own, role = 121, 123, 116, self.player.role
        before = role.ingots
        await self.player.ask(want, 10, 1)
        await self.player.ask(withdraw, role.silver_orders[0]["tradeid"])
        self.assertEqual(role.ingots, before)
        await self.player.ask(want, 10, 1)
        hours.passed += 2 * DAY
        self.assertEqual((await self.player.ask(own))["arr"], [])
        self.assertEqual(role.ingots, before)

    async def test_a_campaign_that_was_won_is_marked_until_midnight(self):
        async def marked():
            return [one["kind"] for one in (await self.player.ask(60, 1))["arr"] if one["ispass"]]
        self.assertEqual(await marked(), [])
        boxes.win(self.player.role, 10001)
        self.assertEqual(await marked(), [1])
        hours.passed += DAY
        self.assertEqual(await marked(), [])

    async def test_a_vip_raises_more_buildings_a_day(self):
        upgrade, university, shrine, role = 4, 3, 7, self.player.role
        role.vip = 2
        for day in (1, 2):
            for building in (university, university, shrine, shrine):
                await self.player.ask(upgrade, building)
            with self.assertRaisesRegex(AssertionError, str(VIP_TOP_LEVEL)):
                await self.player.ask(upgrade, shrine)
            self.assertEqual(role.buildings[university], 1 + 2 * day)
            hours.passed += DAY
        role.vip = 0
        await self.player.ask(upgrade, university)
        with self.assertRaisesRegex(AssertionError, str(TODAY_DONE)):
            await self.player.ask(upgrade, university)

    async def test_whoever_stands_in_a_ranking_can_be_challenged(self):
        for ranking in (103, 184, 104):
            for one in (await self.player.ask(ranking, 1, 20))["arr"]:
                if one["nickname"] != self.player.role.name and world.role_of("", one["nickname"]):
                    await self.player.ask(206, one["nickname"])

    async def test_who_was_challenged_knows_by_whom(self):
        challenge, look_back, enemies, report = 206, 197, 173, 89
        friend, heard = self.friend, []
        await self.player.ask(challenge, friend.name)
        for attacker in self.player.role.name, None:
            told = answers.handlers[look_back](friend)["content"]
            self.assertEqual(told and told["war_seq"][0]["attack_name"], attacker)
        answers.ears[friend.uid] = {lambda *news: heard.append(Schema().write_reply(*news) and news[0])}
        await self.player.ask(challenge, friend.name)
        self.assertEqual(heard, [report])
        self.assertEqual([one["nickname"] for one in answers.handlers[enemies](friend)["players"]], [self.player.role.name])

    async def test_nobody_joins_a_team_on_a_stage_that_is_closed_to_him(self):
        friend = self.friend
        self.player.role.own("stages", list).append(10001)
        team = (await self.player.ask(62, 10002, 1))["teamid"]
        self.assertEqual(answers.handlers[63](friend, team)["result"], STAGE_CLOSED)
        boxes.win(friend, 10001)
        self.assertEqual(answers.handlers[63](friend, team)["result"], 1)
        answers.handlers[65](friend)

    async def test_the_host_of_a_team_begins_once_his_guests_are_there(self):
        battle, heard = 234, []
        hours.tell("him", 0)
        self.player.line.send = lambda number, news: heard.append(number)
        await self.player.ask(63, (await self.player.ask(71, 10001))["arr"][0]["teamid"])
        for room in ("where they meet", "after a battle"):
            heard.clear()
            await self.player.ask(70)
            hours.tell(room, 10)
            await self.player.ask(4001)
            self.assertIn(battle, heard, room)

    async def test_a_captain_who_stays_away_leaves_his_team_to_the_others(self):
        hours.tell("him", 0)
        captain, guest, friend = self.player, world.role_of("", "小乔"), self.friend
        team = (await captain.ask(62, 10001, 1))["teamid"]
        for one in (guest, friend):
            answers.handlers[63](one, team)
        for back, leader in ((True, captain.role), (False, friend)):
            captain.line.play_as(None)
            if back:
                captain.line.play_as(captain.role)
            hours.tell(f"back: {back}", 61)
            self.assertEqual(answers.handlers[70](friend)["team_nickname"], leader.name)
        answers.handlers[65](friend)


if __name__ == "__main__":
    unittest.main()
