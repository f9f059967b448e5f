"""The login on the game's connection, and the chain of what the player owns."""

from answers import answers, push
from answers.live import to_hear
from answers.news import place_of, repute, score
from answers.tournament import is_in
from rivals import strength_for_all
from tables import table
from world import now, of_today, zone

IN_TOURNAMENT = 6


def login(role):
    role.logins += 1
    point, step = role.tutorial
    return {
        "result": 1, "username": role.account, "nickname": role.name, "country": role.country,
        "headpic": role.picture, "first_pic": role.picture, "score": role.own("score", int) - to_hear(role, "score"),
        "attack_player_num": len(of_today(role.own("attacks", list))), "attack_player_time": max(role.attacks, default=0),
        "logincount": role.logins, "server_time": now(), "server_time_zone": zone(), "vip": role.vip,
        "pass_npc_type": role.own("level_passed", int),
        "pass_round_npc_type": max(role.own("stages", list), default=10000),
        "newer_point": point, "newer_step": step, "is_fire_rocket": int(role.own("fire_arrows", bool)),
        "war_status": IN_TOURNAMENT * is_in(role),
        "arr": [{"pos": place, "gid": gid} for place, gid in role.formation.items()],
        "general_num": role.own("extra_places", int), "buyGoods": role.own("bought", list),
        "arr2": [{"ptype": kind} for kind in role.own("healing", list)],
    }


@answers(2)
def base_info(role):
    return {"repute": role.repute, "rank": place_of(role, repute), "battle_rank": place_of(role, strength_for_all()),
            "score_rank": place_of(role, score), "money": role.ingots, "gold": role.silver}


def tell_standing(role):
    """He has won something that he doesn't count himself."""
    push(role, 2, base_info(role))


@answers(190)
def charged(role):
    """What his VIP level has taken."""
    return {"total_money": table("Rule_vip").get(role.vip, {"nMoney": 0})["nMoney"]}


@answers(3)
def buildings(role):
    return {"arr": [{"type": kind, "level": level, "stime": role.upgraded.get(kind, 0)} for kind, level in role.buildings.items()]}


@answers(9)
def items(role):
    return {"arr": [{"type": kind, "num": count} for kind, count in role.items.items()]}


@answers(19)
def soldiers(role):
    return {"arr": [{"armtype": kind, "armnum": count} for kind, count in role.soldiers.items()]}


@answers(22)
def generals(role):
    return {"arr": list(role.generals.values())}


@answers(33)
def skills(role):
    return {"arr": list(role.skills.values())}


@answers(40)
def equipment(role):
    return {"arr": list(role.equipment.values())}


@answers(48)
def horses(role):
    return {"arr": list(role.horses.values())}


@answers(152)
def pets(role):
    return {"arr": list(role.pets.values())}


@answers(222)
def gems(role):
    return {"arr": list(role.gems.values())}


@answers(177)
def save_tutorial(role, point, step):
    role.tutorial = (point, step)


@answers(189)
def battles_today(role):
    return {"war_num": len(of_today(role.battles))}


@answers(4001)
def server_time(role):
    return {"stime": now()}
