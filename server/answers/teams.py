"""Teams that fight the campaigns' stages together, and who is called into them."""

import random
from dataclasses import dataclass, field

import armies
import duels
import prowess
from answers import answers, boxes, ears, later, plays, push
from answers.battles import STAGES
from answers.chat import whisper
from answers.live import is_fighting, lead
from answers.people import hears
from results import NO_SOLDIERS
from tables import table
from world import ids, world

HAS_TEAM, NO_TEAM, FULL, STAGE_CLOSED, IN_NO_TEAM, NOT_HIMSELF, AT_THE_END = -59, -60, -61, -62, -63, -66, -69
FIRST_STAGE, LAST_STAGE, SEATS = 10001, 10072, 3
TAUGHT_EVERY = 4  # levels: how often the enemies' soldiers have learnt something
HOST, WAITS = "太史慈", 8  # seconds, from the moment when his guests are in the room
PATIENCE = 60  # seconds, with a member whose line is lost
ORDERED = {"easy": (1, 0), "tough": (18000, 25), "hard": (100000, 100000)}  # by a test: an enemy's life and force
teams = {}  # by number; they last as long as the server runs


@dataclass
class Team:
    stage: int
    mode: int
    members: list  # the captain first
    number: int = field(default_factory=lambda: next(ids))
    is_called: bool = False  # its battle begins by itself


def team_of(role):
    return next((team for team in teams.values() if role in team.members), None)


def is_of_server(role):
    return world.role_of("", role.name) is role


def highest_open(role):
    return LAST_STAGE if is_of_server(role) else max(role.own("stages", list), default=FIRST_STAGE - 1) + 1


def tell_others(team, role, message, news):
    for member in team.members:
        if member is not role:
            push(member, message, news)


def leave_team(role):
    """Who stays behind has a new captain, when it was the old one who left. The server's own neither lead nor stay alone."""
    team = team_of(role)
    if not team:
        return False
    led = team.members[0] is role
    team.members.remove(role)
    tell_others(team, role, 66, {"nickname": role.name})
    if all(map(is_of_server, team.members)):
        del teams[team.number]
    elif led:
        team.members.sort(key=is_of_server)
        for member in team.members:
            push(member, 70, room(member))
    return True


def miss(role):
    """Nobody waits for ever in the room of a captain who has gone."""
    later(PATIENCE, lambda: ears.get(role.uid) or leave_team(role))


@answers(62)
def create(role, stage, mode):
    stage = stage if stage >= FIRST_STAGE else FIRST_STAGE - 1 + stage  # screens of the solo levels count from 1
    if stage > highest_open(role):
        return {"result": STAGE_CLOSED}
    if team_of(role):
        return {"result": HAS_TEAM}
    team = Team(stage, mode, [role])
    teams[team.number] = team
    return {"result": 1, "level": stage, "teamid": team.number}


@answers(63)
def join(role, number):
    team = teams.get(number)
    if not team:
        return {"result": NO_TEAM}
    if role in team.members:
        return {"result": HAS_TEAM}
    if len(team.members) == SEATS:
        return {"result": FULL}
    if team.stage > highest_open(role):
        return {"result": STAGE_CLOSED}
    leave_team(role)
    team.members.append(role)
    tell_others(team, role, 64, prowess.card(role))
    return {"result": 1, "level": team.stage}


@answers(65)
def leave(role):
    return {"result": 1 if leave_team(role) else IN_NO_TEAM}


@answers(67)
def change_seat(role, name, step):
    team = team_of(role)
    if not team or team.members[0] is not role:
        return {"result": IN_NO_TEAM}
    seat = next((i for i, one in enumerate(team.members) if one.name == name), 0)
    other = seat + step
    if not 0 < seat < len(team.members) or not 0 < other < len(team.members):
        return {"result": AT_THE_END}
    team.members[seat], team.members[other] = team.members[other], team.members[seat]
    for one in team.members:
        push(one, 68, {"nickname": name, "position": step})
    return {"result": 1}


@answers(69)
def kick(role, name):
    team = team_of(role)
    if name == role.name:
        return {"result": NOT_HIMSELF}
    member = next((one for one in team.members if one.name == name), None) if team else None
    if not member or team.members[0] is not role:
        return {"result": IN_NO_TEAM}
    for one in list(team.members):
        push(one, 66, {"nickname": name})
    team.members.remove(member)
    return {"result": 1}


@answers(70)
def room(role):
    team = team_of(role)
    if not team:
        return {"result": IN_NO_TEAM}
    call_to_arms(team)
    return {"result": 1, "level": team.stage, "team_nickname": team.members[0].name,
            "arr": [prowess.card(one) for one in team.members]}


def show_strength(role):
    """He has risen: his friends see it in their room."""
    team = team_of(role)
    for member in team.members if team else ():
        if member is not role:
            push(member, 70, room(member))


@answers(71)
def teams_on(role, stage):
    """One of the server's own players waits for others there, unless he has found some elsewhere."""
    host = world.role_of("", HOST)
    if not any(host in team.members and (team.stage == stage or len(team.members) > 1) for team in teams.values()):
        leave_team(host)
        waiting = Team(stage, 1, [host])
        teams[waiting.number] = waiting
    return {"result": 1, "level": stage, "arr": [
        {"nickname": team.members[0].name, "teamid": team.number, "battle": sum(map(prowess.strength, team.members)),
         "num": len(team.members)} for team in teams.values() if team.stage == stage and role not in team.members]}


@answers(72)
def teams_of_campaign(role, campaign):
    """By the numbers of the solo levels, as its screens count."""
    first = FIRST_STAGE + STAGES * (campaign - 1)
    teams_on(role, first)
    return {"result": 1, "kind": campaign, "arrlevels": [
        {"level": stage - FIRST_STAGE + 1, "arrteams": [
            {"nickname": team.members[0].name, "teamid": team.number, "num": len(team.members)}
            for team in teams.values() if team.stage == stage and role not in team.members]}
        for stage in range(first, first + STAGES)]}


def campaigns_with_teams():
    return {(team.stage - FIRST_STAGE) // STAGES + 1 for team in teams.values()}


@answers(196)
def next_stage(role, stage):
    team = team_of(role)
    if not team:
        return {"result": IN_NO_TEAM}
    if stage > highest_open(role):
        return {"result": STAGE_CLOSED}
    behind = [member for member in team.members if highest_open(member) < stage and member is not role]
    team.stage, team.members = stage, [member for member in team.members if member not in behind]
    news = {"result": 1, "level": stage, "pArr": [{"nickname": member.name} for member in behind]}
    for member in behind + team.members[1:]:
        push(member, 196, news)
    return news


# ---- the battle

def call_to_arms(team):
    """Of the server's own player, who leads it: his guests are in the room, for the first time or after a battle."""
    host = team.members[0]
    if host.name != HOST or team.is_called or any(map(is_fighting, team.members)):
        return
    team.is_called = True
    for guest in team.members[1:]:
        whisper(host, guest.name, "人到齐了，整队片刻，这就擂鼓出兵！", "", host.picture)
    later(WAITS, set_out, team)


def set_out(team):
    team.is_called = False
    if len(team.members) > 1:
        start(team.members[0])


@answers(87)
def start(role):
    team = team_of(role)
    if not team or team.members[0] is not role:
        return {"result": IN_NO_TEAM}
    if not armies.troops(role):
        return {"result": NO_SOLDIERS}
    reply = {"result": 1, "ptype": boxes.PEARLS, "isgen": int(boxes.may_be_talked_to(team.stage))}
    later(0, fight, team, reply)
    return reply


def enemies(stage, mode):
    """The general of the stage, and those who stand before him."""
    rule, dice = table("Rule_round_npc")[stage], random.Random(stage)
    kinds = [dice.randint(rule["nGenMin"], rule["nGenMax"]) for _ in range(rule["nGenNum"] - 1)] + [rule["nGen"]]
    level = int(rule["nGenLevel"] * (1 + (0, rule["fElite"], rule["fChallenge"], rule["fHell"])[mode - 1]))
    soldiers = [rule[f"nArm{group}"] for group in (1, 2, 3)]
    army = [armies.grown(pos, kind, level, dice, soldiers, level // TAUGHT_EVERY) for pos, kind in enumerate(kinds)]
    each = (1 + rule["fAdd"]) * (1 + (stage - FIRST_STAGE) / 8) / len(army)  # one more doesn't make a wall of a stage
    for troop in army:
        troop.life = troop.whole = int(troop.whole * each)
        for order, (life, force) in ORDERED.items():
            if world.orders.get(order):
                troop.life, troop.whole, troop.force = life, life, force
    return army


def fight(team, begin):
    """One member after the other, until somebody has won or all are beaten. The server's own need not be told."""
    def fights():
        general = table("Rule_general_text")[table("Rule_round_npc")[stage]["nGen"]]
        for fighter in members:
            own = armies.troops(fighter)
            if own and duels.standing(army):
                yield prowess.player(fighter), (general["strName"], general["nHeadPic"], stage), duels.Fight(own, army)

    stage, members, army = team.stage, list(team.members), enemies(team.stage, team.mode)
    lead(duels.TEAM, [member for member in members if not is_of_server(member)], fights(),
         lambda member, duel: [(88, spoils(member, stage, duel.result))], first=[(87, begin)])


def spoils(member, stage, result):
    member.fought()
    if result != duels.WON:
        return {"result": result}  # a defeat brings nothing, as its panel says
    silver, experience = boxes.silver_of(stage), prowess.level_cost(table("Rule_round_npc")[stage]["nGenLevel"])["nExp"] // 2
    member.silver += silver
    gains = prowess.learn(member, dict.fromkeys(member.formation.values(), experience))
    prowess.win(member)
    boxes.win(member, stage)
    return {"result": result, "gold": silver, "genArr": gains}


# ---- invitations

def free(role):
    """His countrymen who play just now, and have no team."""
    return [one for one in world.roles.values()
            if one is not role and ears.get(one.uid) and one.country == role.country and not team_of(one)]


@answers(161)
def free_friends(role):
    friends = [one for one in free(role) if is_of_server(one) or one.name in role.own("friends", list)]
    return {"freefriends": [{"nickname": one.name, "uid": one.uid, "level": prowess.title(one), "pic": one.picture}
                            for one in friends]}


@answers(239)
def free_players(role, stage):
    return {"result": 1, "arr": [{"uid": one.uid, "nickname": one.name, "battle": prowess.strength(one)}
                                 for one in free(role) if highest_open(one) >= stage]}


@answers(162)
def invite(role, uid):
    guest, team = world.with_id(uid), team_of(role)
    if not guest or not team or not hears(guest, role):
        return {"result": NO_TEAM}
    if is_of_server(guest):
        later(0, join, guest, team.number)
        return {"result": 1}
    guest.invitations = [number for number in guest.own("invitations", list) if number in teams and number != team.number]
    guest.invitations.append(team.number)
    push(guest, 163, {})
    return {"result": 1}


@answers(164)
def invitations(role):
    calling = [teams[number] for number in role.own("invitations", list) if number in teams]
    return {"arrteams": [{"teamid": team.number, "level": team.stage, "nickname": team.members[0].name} for team in calling]}


@answers(165)
def forget_invitations(role):
    role.own("invitations", list).clear()
    return {"result": 1}


@plays(HOST, captain=278, level=6)
@plays("小乔", captain=255, level=4)
def follow(self, number, news):
    """They come when they are invited; the first has a team of his own on every stage that somebody looks at."""
