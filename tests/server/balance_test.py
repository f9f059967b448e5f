"""Ingots stay scarce, and everybody finds others of his size."""

import random
import unittest

from player import Player  # isort: skip; it finds the server

import answers
import armies
import duels
import rivals
from answers import boxes, country_war, markets
from belongings import give
from tables import table
from timing import hours
from world import LED, Role, world

SILVER_PAGE, BUY, EQUIPMENT_BOX, LAST_STAGE, MYSTERY = 114, 18, 216, 10072, 27
OPENED_BY = {13: (), 14: (1,), 17: ()}  # messages that name what is opened, with what else they tell
APPRAISE = 15


class Balance(unittest.IsolatedAsyncioTestCase):
    async def asyncSetUp(self):
        answers.load()
        random.seed(0)
        hours.began = hours.now()
        self.player = Player()
        self.role = self.player.role

    def ask(self, message, *arguments):
        return answers.handlers[message](self.role, *arguments)

    def worth(self):
        """In ingots: what the markets pay for all that he has."""
        silver = max(one["money"] / one["gold"] for one in world.role_of("", "西凉马商").silver_orders)
        pieces = [markets.described({"piece": piece, "gems": []})["attr"] // markets.POINTS for piece in self.role.equipment.values()]
        return self.role.ingots + self.role.silver / markets.PARCEL * silver + sum(pieces)

    def buy(self, kind):
        """And opens it, whatever it is."""
        if kind == EQUIPMENT_BOX:
            boxes.leave(self.role, kind, LAST_STAGE)
            return self.ask(kind, LAST_STAGE)
        give(self.role, kind) if kind == MYSTERY else self.ask(BUY, kind, 1)
        for message, more in OPENED_BY.items():
            self.ask(message, kind, *more)
        self.ask(APPRAISE, 0)

    async def test_nothing_sells_for_more_than_it_cost(self):
        self.ask(SILVER_PAGE, 1, 99)  # the trader brings his orders
        for kind in [*(kind for kind, item in table("Rule_prop").items() if item["nCanBuy"]), MYSTERY, EQUIPMENT_BOX]:
            before = self.worth()
            for _ in range(100):
                self.buy(kind)
            with self.subTest(kind):
                self.assertLessEqual(self.worth(), before)

    async def test_who_beats_the_weak_wins_what_they_wear_and_teaches_nobody(self):
        attack, piece, pace = 206, 227, rivals.pace(self.role)
        for weak in "貂蝉", "小乔":
            await self.player.ask(attack, weak)
            won = await self.player.ask(piece)
            self.assertLess(sum(won[name] for name in ("attack", "defend", "speed", "power")), 18)
            self.assertEqual(rivals.pace(self.role), pace)

    async def test_who_walks_from_city_to_city_is_no_more_famous_for_it(self):
        home = country_war.city_of(self.role)
        road = country_war.CITIES[country_war.NAMES[home]]["linkArr"].split("|")[0]
        for city in [country_war.CITIES[road]["index"], home] * 20:
            await self.player.ask(200, city)
        self.assertEqual(self.role.repute, 0)

    async def test_newcomers_and_old_hands_beat_others_about_every_second_time(self):
        newcomer = world.roles["s1", "newcomer"] = Role("关彝", "newcomer", captain=1)
        for place in 1, 2:
            newcomer.formation[place] = newcomer.recruit(75 + place, works=True)
            newcomer.generals[newcomer.formation[place]]["armnum"] = LED
        for role in newcomer, self.role:
            for where, names in (("country war", [*rivals.LORDS]), ("arena", rivals.NAMES)):
                victories = 0
                for _ in range(200):
                    has_won = duels.fight(armies.troops(role), rivals.opponent(random.choice(names), role)[1]).result == duels.WON
                    rivals.train(role, has_won)
                    victories += has_won
                with self.subTest(role.name, where=where):
                    self.assertTrue(80 < victories < 140, victories)


if __name__ == "__main__":
    unittest.main()
