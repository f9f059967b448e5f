"""The town's two markets: who wants silver for ingots, and who sells equipment."""

import itertools
import random

from answers import answers, plays, push
from belongings import MAIN, NOBODY, add_equipment, add_gem, pay, some_piece
from results import NO_ITEM
from tables import table
from world import ids, now, of_today, world

PARCEL = 100_000  # silver
FULL, MOST_OFFERS = -89, 10
RUNS = 48 * 3600  # seconds that an offer stands

FAIR = 5       # ingots: for so many the trader sells a parcel of silver
POINTS = 40    # of a piece for which he gives an ingot; he asks one for each, and his profit
PROFIT = 20
PATIENCE = 10  # seconds until he has seen an offer
WANTED = (2, 5), (6, 10), (11, 30), (1, 1), *[(11, 30), (31, 50)] * 3  # parcels: an order each day of any size between these


@plays("西凉马商", level=8)
def trader(role, number, reply):
    """He trades when somebody looks at the books, and needs no word of it."""


def catch_up(role):
    """What has happened since somebody looked at the books."""
    stock(world.role_of("", "西凉马商"), max(general["level"] for general in role.generals.values()))
    deal()
    clear()


def stock(merchant, best):
    """Each day he brings new offers, with equipment for generals of this level."""
    if of_today([merchant.own("stocked", int)]):
        return
    merchant.stocked = now()
    merchant.silver_orders = [order(size, round(size * random.uniform(5.2, 6))) for size in itertools.starmap(random.randint, WANTED)]
    merchant.piece_offers = []
    for place in range(6):
        piece = add_equipment(merchant, some_piece(best // 2 + 1, best + 10), extra_kind=place % 3, extra=place % 3 * 4)
        if place == 3:
            add_gem(merchant, 5401 + 100 * table("Rule_equip")[piece["equipType"]]["nKind"])["equipid"] = piece["equipid"]
        one = offer(merchant, piece["equipid"], 0)
        merchant.piece_offers.append(one | {"money": PROFIT + described(one)["attr"]})


def clear():
    """What nobody has taken goes back."""
    for owner in list(world.roles.values()):
        for book, message, withdraw in (("silver_orders", 123, withdraw_order), ("piece_offers", 122, withdraw_piece)):
            for one in [one for one in owner.own(book, list) if one["stime"] + RUNS <= now()]:
                push(owner, message, withdraw(owner, one["tradeid"]) | {"notify": 1})


def deal():
    """The trader takes what others have offered him at a fair price."""
    merchant = world.role_of("", "西凉马商")
    for owner in [role for role in world.roles.values() if role is not merchant]:
        for one in list(owner.own("silver_orders", list)):
            if one["money"] >= one["gold"] * FAIR and one["stime"] + PATIENCE <= now():
                merchant.silver = max(merchant.silver, one["gold"] * PARCEL)
                sell_silver(merchant, one["tradeid"])
        for one in list(owner.own("piece_offers", list)):
            if one["money"] <= described(one)["attr"] // POINTS and one["stime"] + PATIENCE <= now():
                merchant.ingots = max(merchant.ingots, 2 * one["money"] + 1000)
                buy_piece(merchant, one["tradeid"])


def order(parcels, ingots):
    return {"tradeid": next(ids), "gold": parcels, "money": ingots, "stime": now()}


def offer(role, equipid, price):
    """The piece goes to the market, with its gems."""
    piece = role.equipment.pop(equipid)
    gems = [role.gems.pop(number) for number, gem in list(role.gems.items()) if gem["equipid"] == equipid]
    return {"tradeid": next(ids), "money": price, "stime": now(), "piece": piece, "gems": gems}


def described(one):
    """A piece with its gems, as lists and replies tell it."""
    piece, gems = one["piece"], one["gems"]
    kind = table("Rule_equip")[piece["equipType"]]["nKind"]
    return {"attr": piece[MAIN[kind]] + sum(gem["attr"] for gem in gems), "extra_kind": piece["extra_kind"],
            "extra_attr": piece["extra_attr"], "artificeNum": piece.get("artifice_num", 0), "hole_num": piece["stone_hole"]}


def offered(one):
    return described(one) | {"tradeid": one["tradeid"], "typeId": one["piece"]["equipType"], "money": one["money"],
                             "stime": one["stime"],
                             "stoneArr": [{"stone_type": gem["stone_type"], "attr": gem["attr"]} for gem in one["gems"]]}


def handed_over(one, role):
    role.equipment[one["piece"]["equipid"]] = one["piece"] | {"gid": NOBODY}
    role.gems.update({gem["stoneid"]: gem for gem in one["gems"]})
    return described(one) | {
        "result": 1, "equipid": one["piece"]["equipid"], "type": one["piece"]["equipType"],
        "stoneArr": [{"stoneid": gem["stoneid"], "stone_type": gem["stone_type"], "attr": gem["attr"],
                      "artifice_numm": gem.get("artifice_num", 0)} for gem in one["gems"]]}


def page_of(role, book, number, size, told=dict):
    catch_up(role)
    found = [(owner, one) for owner in world.roles.values() for one in owner.own(book, list)]
    found.sort(key=lambda entry: -entry[1]["stime"])
    shown = found[(number - 1) * size:number * size]
    return {"page": number, "total": -(-len(found) // size),
            "arr": [told(one) | {"isself": int(owner is role)} for owner, one in shown]}


def found(book, number):
    return next(((owner, one) for owner in world.roles.values() for one in owner.own(book, list)
                 if one["tradeid"] == number), (None, None))


@answers(114)
def silver_page(role, number, size):
    return page_of(role, "silver_orders", number, size)


@answers(116)
def own_silver(role):
    catch_up(role)
    return {"arr": role.own("silver_orders", list)}


@answers(121)
def want_silver(role, parcels, ingots):
    if len(role.own("silver_orders", list)) >= MOST_OFFERS:
        return {"result": FULL}
    if parcels < 1 or ingots < 1 or not pay(role, ingots=ingots + parcels):
        return {"result": NO_ITEM}
    role.own("silver_orders", list).append(order(parcels, ingots))
    return {"result": 1, "money": ingots + parcels}


@answers(119)
def sell_silver(role, number):
    owner, one = found("silver_orders", number)
    if not one or owner is role or not pay(role, silver=one["gold"] * PARCEL):
        return {"result": NO_ITEM}
    owner.own("silver_orders", list).remove(one)
    owner.silver += one["gold"] * PARCEL
    role.ingots += one["money"]
    push(owner, 150, {"num": one["gold"]})
    return {"result": 1, "num": one["gold"], "money": one["money"]}


@answers(123)
def withdraw_order(role, number):
    owner, one = found("silver_orders", number)
    if owner is not role:
        return {"result": NO_ITEM}
    role.own("silver_orders", list).remove(one)
    paid = one["money"] + one["gold"]  # with the fee
    role.ingots += paid
    return {"result": 1, "notify": 0, "money": paid}


@answers(115)
def piece_page(role, number, size):
    return page_of(role, "piece_offers", number, size, offered)


@answers(117)
def own_pieces(role):
    catch_up(role)
    return {"arr": [offered(one) for one in role.own("piece_offers", list)]}


@answers(120)
def sell_piece(role, equipid, other, price):
    if len(role.own("piece_offers", list)) >= MOST_OFFERS:
        return {"result": FULL}
    piece = role.equipment.get(equipid)
    if not piece or piece["gid"] > 0 or price < 1:
        return {"result": NO_ITEM}
    role.own("piece_offers", list).append(offer(role, equipid, price))
    return {"result": 1, "equipid": equipid}


@answers(118)
def buy_piece(role, number):
    owner, one = found("piece_offers", number)
    price = one["money"] + (described(one)["attr"] + 4) // 5 if one else 0
    if not one or owner is role or not pay(role, ingots=price):
        return {"result": NO_ITEM}
    owner.own("piece_offers", list).remove(one)
    owner.ingots += one["money"]
    push(owner, 151, {"money": one["money"]})
    return handed_over(one, role) | {"money": price}


@answers(122)
def withdraw_piece(role, number):
    owner, one = found("piece_offers", number)
    if owner is not role:
        return {"result": NO_ITEM}
    role.own("piece_offers", list).remove(one)
    return handed_over(one, role) | {"notify": 0}
