"""What the server answers to each message, and what it tells players unasked."""

import importlib
import pkgutil

from prowess import SCORE
from tables import rows
from timing import later  # noqa: F401
from world import Role, world

handlers = {}  # a message's number → who answers it
ears = {}      # a role's id → the functions that hear what he is told: his connections, or the script that plays him
cast = []      # who bring the people of the server's own into the world, once it is as players left it


def answers(*numbers):
    """Marks the function that answers these messages: it gets the role and the request's arguments, and gives the reply,
    or none where the client waits for nothing."""
    def mark(function):
        for number in numbers:
            handlers[number] = function
        return function
    return mark


def push(role, number, reply):
    """Tells a player what he has not asked for. False: his game has not heard it, since he is away."""
    return any([hear(number, reply) is not False for hear in list(ears.get(role.uid, ()))])


def plays(name, captain=1, level=1, country=1):
    """Marks the function that plays a person of the server's own. It hears all that he is told, as (role, number, reply);
    others find him with `world.role_of("", name)`, and he acts by calling the functions that answer. At each start he is
    made anew; what features keep with him stays."""
    def mark(function):
        def appear():
            role = Role(name, name, captain, level=level, country=country, repute=rows("Rule_title")[level - 1]["nRepute"])
            if kept := world.role_of("", name):
                vars(role).update({key: value for key, value in vars(kept).items() if key == "uid" or key not in vars(role)})
            role.score = SCORE * level  # as if he had fought in the arena
            world.roles["", name] = role
            ears[role.uid] = {lambda number, reply: function(role, number, reply)}
        cast.append(appear)
        return function
    return mark


def load():
    for module in pkgutil.iter_modules(__path__):
        importlib.import_module(f"answers.{module.name}")
    while cast:
        cast.pop(0)()
