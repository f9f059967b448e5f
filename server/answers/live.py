"""Battles turn by turn, as players see them: each round is fought shortly before its time, so that potions still help."""

import duels
from answers import answers, later, push
from belongings import pay, take
from tables import table

AHEAD = 1.5     # seconds: so long before a client needs it a round is told
PATIENCE = 20   # seconds, while nobody hears
POTIONS = 1, 2, 3, 4, 5
WITH_INGOTS = 2
BEGIN, ROUND = 234, 207

seen = {}  # a role's id → the battle that he sees, until he is known to have heard its end
late = set()  # the ids of those who hear only after their login how that has ended


class Listener:
    """He hears a battle in order, as far as his line holds, and the rest when he is back."""

    def __init__(self, role):
        self.role = role
        self.told, self.untold = [], []

    def tell(self, *news):
        self.untold += news
        while self.untold and push(self.role, *self.untold[0]):
            latest = self.untold.pop(0)
            if latest[0] != ROUND:  # the fight before is over
                self.told = [one for one in self.told if one[0] not in (BEGIN, ROUND)]
            self.told.append(latest)

    def tell_again(self):
        """What was told last may be lost with his line, and a game that he has started anew knows nothing: he hears the running
        fight from its beginning, or how the last one has ended. His game skips what it knows."""
        self.told, self.untold = [], self.told + self.untold
        self.tell()


class Battle:
    def __init__(self, kind, people, fights, bring):
        self.kind, self.people, self.fights, self.bring = kind, people, fights, bring
        self.listeners = {role.uid: Listener(role) for role in people}
        self.names = self.fight = None
        self.is_over, self.patience = False, PATIENCE

    def tell(self, number, news):
        for listener in self.listeners.values():
            listener.tell((number, news))

    def begin(self):
        """The next fight or, after the last, what it has brought everybody."""
        for attacker, defender, self.fight in self.fights:
            self.names = attacker[0], defender[0]
            self.tell(BEGIN, duels.begin(self.kind, attacker, defender, self.fight))
            if not self.fight.is_over:
                return
        self.is_over = True
        for role in self.people:
            brought = self.bring(role, self.fight)
            if listener := self.listeners.get(role.uid):
                listener.tell(*brought)

    def round(self):
        """How long a client shows it."""
        actions, number = self.fight.round(), len(self.fight.rounds)
        self.tell(ROUND, duels.told(number, actions))
        if self.fight.is_over:
            self.begin()
        return duels.seconds(actions)

    def go_on(self):
        """While nobody hears it waits for them, and then goes on without them."""
        if self.is_over:
            return
        if not all(listener.untold for listener in self.listeners.values()):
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

    def leave(self, people):
        """They begin another one. Their friends still see this one to its end."""
        others = {uid: listener for uid, listener in self.listeners.items() if uid not in people}
        if others:
            self.listeners = others
        else:
            self.finish()


def lead(kind, people, fights, bring, first=()):
    """Shows them fights that follow each other, each as (attacker, defender, fight); a player is (name, picture, level).
    `bring(role, fight)` settles what the last one means for him, and gives the messages that tell him. Those in `first`
    he hears before the fights."""
    uids = {role.uid for role in people}
    for battle in {seen[uid] for uid in uids if uid in seen}:
        battle.leave(uids)
    battle = Battle(kind, people, iter(fights), bring)
    seen.update(dict.fromkeys(uids, battle))
    for message in first:
        battle.tell(*message)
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
    if battle := seen.get(role.uid):
        listener = battle.listeners[role.uid]
        if battle.is_over and listener.untold:
            late.add(role.uid)
        listener.tell_again()


def has_heard(role):
    """He asks for something, so all that he was told before has reached him."""
    battle = seen.get(role.uid)
    if battle and battle.is_over and not battle.listeners[role.uid].untold:
        del seen[role.uid]


def to_hear(role, prize):
    """He is told of it right after his login, and adds it to what he has."""
    listener = seen[role.uid].listeners[role.uid] if role.uid in seen else Listener(role)
    return sum(news.get(prize, 0) for _, news in listener.told + listener.untold)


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
