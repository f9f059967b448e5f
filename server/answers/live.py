"""Battles turn by turn, as players see them: each round is fought shortly before its time, so that potions still help."""

import duels
from answers import answers, later, push
from belongings import pay, take
from tables import table

AHEAD = 1.5     # seconds: so long before a client needs it a round is told
PATIENCE = 20   # seconds, while nobody hears
POTIONS = 1, 2, 3, 4, 5
WITH_INGOTS = 2

seen = {}  # a role's id → the last battle that he has seen
late = set()  # the ids of those who hear only after their login how that has ended


class Battle:
    def __init__(self, kind, people, fights, bring):
        self.kind, self.people, self.fights, self.bring = kind, people, fights, bring
        self.unheard = {role.uid: [] for role in people}
        self.names = self.fight = None
        self.is_over, self.patience = False, PATIENCE

    def say(self, role, number, news):
        self.unheard[role.uid].append((number, news))
        self.tell(role)

    def tell(self, role):
        """In order, as far as his line holds; he hears the rest when he is back."""
        words = self.unheard[role.uid]
        while words and push(role, *words[0]):
            del words[0]

    def begin(self):
        """The next fight or, after the last, what it has brought everybody."""
        for attacker, defender, self.fight in self.fights:
            self.names = attacker[0], defender[0]
            for role in self.people:
                self.say(role, 234, duels.begin(self.kind, attacker, defender, self.fight))
            if not self.fight.is_over:
                return
        self.is_over = True
        for role in self.people:
            for message in self.bring(role, self.fight):
                self.say(role, *message)

    def round(self):
        """How long a client shows it."""
        actions, number = self.fight.round(), len(self.fight.rounds)
        for role in self.people:
            self.say(role, 207, duels.told(number, actions))
        if self.fight.is_over:
            self.begin()
        return duels.seconds(actions)

    def go_on(self):
        """While nobody hears it waits for them, and then goes on without them."""
        if self.is_over:
            return
        if not all(self.unheard.values()):
            self.patience = PATIENCE
            later(self.round(), self.go_on)
        elif self.patience:
            self.patience -= 1
            later(1, self.go_on)
        else:
            self.finish()

    def finish(self):
        while not self.is_over:
            self.round()


def lead(kind, people, fights, bring, first=()):
    """Shows them fights that follow each other, each as (attacker, defender, fight); a player is (name, picture, level).
    `bring(role, fight)` settles what the last one means for him, and gives the messages that tell him. Those in `first`
    he hears before the fights."""
    for role in people:
        if role.uid in seen:
            seen[role.uid].finish()  # he has left it
    battle = Battle(kind, people, iter(fights), bring)
    seen.update(dict.fromkeys(battle.unheard, battle))
    for role in people:
        for message in first:
            battle.say(role, *message)
    battle.begin()
    later(duels.OPENING - AHEAD, battle.go_on)


def is_fighting(role):
    return role.uid in seen and not seen[role.uid].is_over


def defends(holder, attacker):
    """His city, against somebody else than this attacker."""
    others = [battle for uid, battle in seen.items() if uid != attacker.uid and not battle.is_over]
    return any(battle.kind == duels.GOVERNOR and battle.names[1] == holder.name for battle in others)


def come_back(role):
    """Right after his login: what he has missed comes before the lists that he asks for, which count."""
    late.discard(role.uid)
    battle = seen.get(role.uid)
    if not battle:
        return
    if battle.is_over and battle.unheard[role.uid]:
        late.add(role.uid)
    battle.tell(role)


def to_hear(role, prize):
    """He is told of it right after his login, and adds it to what he has."""
    return sum(news.get(prize, 0) for _, news in seen[role.uid].unheard[role.uid]) if role.uid in seen else 0


def finish_all():
    """The server ends."""
    for battle in list(seen.values()):
        battle.finish()


@answers(235)
def heal(role, potion, way):
    """Who stands in front, for a potion or the price of the first that he would drink. Nothing is taken for nothing."""
    battle = seen.get(role.uid)
    if not battle or role.name not in battle.names:  # others of his team fight just now
        return {}
    troop = battle.fight.front(battle.names.index(role.name))
    if way == WITH_INGOTS:
        potion = (role.own("healing", list) or POTIONS)[0]
    if not troop or troop.life == troop.whole or potion not in POTIONS:
        return {}
    rule = table("Rule_prop")[potion]
    price = rule["nMoney"] if way == WITH_INGOTS else 0
    if not (pay(role, ingots=price) if price else take(role, potion)):
        return {}
    troop.heal(rule["strOutput"])
    return {"money": price} if price else {"ptype": potion}
