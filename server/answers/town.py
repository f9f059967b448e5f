"""Who is in the town."""

from answers import answers
from answers.people import crowd


@answers(76)
def join(role):
    return {"result": 1}


@answers(77)
def leave(role):
    """Nobody asks who is still there."""


@answers(78)
def others(role):
    return {"players": [{"nickname": one.name, "gen_pic": one.picture} for one in crowd(role)]}
