"""The two maps: campaigns that were won today, and the players who walk there."""

from answers import answers
from answers.people import crowd
from answers.tasks import BATTLE, is_done_today
from answers.teams import campaigns_with_teams
from prowess import title

CAMPAIGNS = 12


@answers(60)
def campaigns(role, _):
    gathering = campaigns_with_teams()
    return {"result": 1, "arr": [
        {"kind": campaign, "ispass": int(is_done_today(role, BATTLE, 200 + campaign)), "isteam": int(campaign in gathering)}
        for campaign in range(1, CAMPAIGNS + 1)]}


@answers(183)
def travellers(role):
    return {"result": 1, "players": [
        {"nickname": one.name, "level": title(one), "pic": one.picture} for one in crowd(role)]}
