"""The tournament. Whoever signs up first opens it, at any hour; players of the server's own fill it. Everybody sees his own
fights, and who is out sees one of two others in each round.

For a test, /test/order?contenders=11 sends so many players of the server's own, and ?strength=10 leaves them so much
percent of it."""

import random

import armies
import duels
import prowess
import rivals
from answers import answers, later, push
from answers.live import lead
from answers.people import OF_SERVER, box_of, letter
from results import NO_SOLDIERS
from schema import CHAT
from world import world

CLOSED, STILL_FIGHTS = -74, -1
FIGURES = 6, 15, 23, 25, 26         # of those who stand on the field
SIGN_UP, CLOSING, PAUSE = 20, 15, 7  # seconds; clients still show the end of a fight that is over
SCORE, PEARLS = 960, 12
STRENGTH = 94  # percent, of the server's own: from round to round the best are left


class Tournament:
    def __init__(self, host):
        self.host = host   # the others are about as strong
        self.guests = {}   # name → role, of the people who take part or watch
        self.figures = {}  # name → how he looks, of all who have signed up
        self.rounds = []   # the bracket, place by place and "" where nobody stands, then each round's winners
        others = [name for name in rivals.NAMES if name != host.name]
        count = int(world.orders.get("contenders", random.choice((11, 15, 23, 30))))
        for name in random.sample(others, min(count, len(others))):  # one fewer when the player bears such a name
            later(random.uniform(0, SIGN_UP), self.enter, name, random.choice(FIGURES))
        self.soon(SIGN_UP, self.draw)

    def soon(self, seconds, step, *arguments):
        """Nothing more happens once everybody has left."""
        later(seconds, lambda: self.guests and step(*arguments))

    def tell(self, number, news):
        for role in self.guests.values():
            push(role, number, news)

    def tell_places(self, number):
        self.tell(number, {"playerArr": self.rounds[-1]})

    def still_fights(self, role):
        return bool(self.rounds) and role.name in self.rounds[-1]

    # ---- who comes

    def enter(self, name, figure):
        self.figures[name] = figure
        self.tell(125, {"nickname": name, "pic": figure})

    def sign_up(self, role):
        if role.name not in self.figures:
            self.enter(role.name, role.picture if role.picture in FIGURES else FIGURES[0])
        self.guests[role.name] = role
        push(role, CHAT + 18, {"msg": f"校场今日随到随比，不必等到告示上的时辰：{SIGN_UP}秒之内擂鼓开战！"})
        return self.gathering()

    def gathering(self):
        return {"result": 1, "playerArr": [{"nickname": name, "pic": figure} for name, figure in self.figures.items()]}

    def draw(self):
        self.tell(124, self.gathering())  # who has gone elsewhere since is led to the field
        names = random.sample(list(self.figures), len(self.figures))
        names = sorted(names, key=lambda name: name not in self.guests)[:32]  # the server's own make way
        random.shuffle(names)
        half = 8 if len(names) <= 16 else 16
        names += [""] * (2 * half - len(names))
        self.rounds.append([name for pair in zip(names[:half], names[half:]) for name in pair])
        self.tell_places(127)
        self.guests = {name: role for name, role in self.guests.items() if name in names}
        self.soon(PAUSE, self.fight)

    # ---- the fights

    def fighter(self, name):
        """As the others see him, and his army."""
        if name in self.guests:
            return prowess.player(self.guests[name]), armies.troops(self.guests[name])
        card, army = rivals.rival(name, self.host)
        share = int(world.orders.get("strength", STRENGTH)) / 100
        return (name, card["pic"], card["level"]), [armies.scaled(troop, share) for troop in army]

    def fight(self):
        """The guests see theirs live. Those of others are over at once, and who is out sees one of them."""
        fights, others = {}, []
        for pair in self.pairs():
            if "" not in pair:
                players, armies = zip(*map(self.fighter, pair))
                fights[pair] = *players, duels.Fight(*armies)
        for pair, fight in fights.items():
            if guests := [self.guests[name] for name in pair if name in self.guests]:
                lead(duels.TOURNAMENT, guests, [fight], lambda role, duel: [(230, {"result": 1})])
            else:
                fight[-1].finish()
                others.append(fight)
        self.soon(max(self.show(role, others) for role in self.guests.values()), self.await_end, fights)

    def show(self, role, others):
        """How many seconds he looks at it."""
        if self.still_fights(role) or not others:
            return 0
        attacker, defender, duel = random.choice(others)
        push(role, 89, duels.report(duels.TOURNAMENT, [attacker], defender, [duel]))
        return duels.OPENING + sum(map(duels.seconds, duel.rounds))

    def await_end(self, fights):
        is_over = all(duel.is_over for *_, duel in fights.values())
        self.soon(CLOSING if is_over else 1, self.end_round if is_over else self.await_end, fights)

    def end_round(self, fights):
        fighters = list(filter(self.still_fights, self.guests.values()))
        self.rounds.append([pair[fights[pair][-1].result - duels.WON] if pair in fights else max(pair) for pair in self.pairs()])
        for role in fighters:
            rivals.train(role, self.still_fights(role))
        self.tell_places(128)
        self.soon(PAUSE, self.fight if len(self.rounds[-1]) > 1 else self.rank)

    def pairs(self):
        places = self.rounds[-1]
        return list(zip(places[::2], places[1::2]))

    def rank(self):
        """Who came farther stands higher."""
        names = dict.fromkeys(name for places in reversed(self.rounds) for name in places if name)
        ranking = [{"nickname": name, "score": SCORE // place, "ranknum": place} for place, name in enumerate(names, 1)]
        world.memory["ranking"] = ranking
        self.tell(134, {"playerArr": ranking})
        for one in ranking:
            if role := self.guests.get(one["nickname"]):
                reward(role, one["ranknum"])
        self.guests.clear()


def reward(role, place):
    words = f"恭喜主公在比武大会中名列第{place}，特备薄礼，请查收。"
    box_of(role).append(letter(OF_SERVER, "系统", "比武大会", words, items=[(PEARLS, max(1, 32 // place))]))
    push(role, 82, {})


tournament = None  # the last one; over when it has no guests


def is_in(role):
    """In one whose fights have begun."""
    return bool(tournament and tournament.rounds and role.name in tournament.guests)


@answers(124)
def join(role):
    global tournament
    if not armies.troops(role):
        return {"result": NO_SOLDIERS}
    if not tournament or not tournament.guests:
        tournament = Tournament(role)
    return {"result": CLOSED} if tournament.rounds else tournament.sign_up(role)


@answers(132)
def leave(role):
    if is_in(role) and tournament.still_fights(role):
        return {"result": STILL_FIGHTS}
    if tournament and tournament.guests.pop(role.name, None) and not tournament.rounds:
        del tournament.figures[role.name]
        tournament.tell(126, {"nickname": role.name})
    return {"result": 1}


@answers(133)
def state(role):
    if not is_in(role):
        return {}
    first, left = tournament.rounds[0], set(tournament.rounds[-1]) - {""}
    return {"isdead": int(role.name not in left), "playerArr": [
        {"nickname": name, "pic": tournament.figures.get(name, 0), "isdead": int(name not in left)} for name in first]}


@answers(105)
def ranked(role):
    """Of the last one."""
    return {"arr": world.memory.get("ranking", [])}
