"""The round buttons of the city, activities and windows."""
from things.buildings import door, shop, tower, window
from things.chests import heap, present
from things.equipment import feather, horn
from things.money import PICTURES as MONEY, orb, paw
from things.parts import *
from things.places import tent
from things.potions import PICTURES as POTIONS
from things.tools import *

# The colours of the buttons
ON_BLUE = ('#6c9cf0', '#28509c')
ON_GREEN = ('#58c07c', '#1f6e46')
ON_RED = ('#f07060', '#98303a')
ON_VIOLET = ('#a878e8', '#50308c')
ON_BROWN = ('#d0a060', '#74491f')


@icon_view(-10, 6)
def two_arrows():
    """Two arrows, for an exchange."""
    arrow = [(-0.95, 0.14), (0.3, 0.14), (0.3, 0.42), (0.95, -0.02), (0.3, -0.46), (0.3, -0.18), (-0.95, -0.18)]
    return [
        cutout(arrow, 0.3, Material('#a0f080', '#34a848', gloss=0.3), bevel=0.07).at(0, 0.5, 0),
        cutout([(-x, y) for x, y in arrow], 0.3, Material('#ffd060', '#f07a24', gloss=0.3), bevel=0.07).at(0, -0.46, 0),
    ]


@icon_view(-8, 4)
def arena():
    return [
        *(piece.size(1.1).at(0, 0, -0.2) for piece in crossed()),
        *(
            piece.size(0.8)
            for piece in shield_of(CLOTH_RED, plate(star(5, 0.42, 0.2), 0.1, GOLD, rise=0.04, bevel=0.02), rim=GOLD)
        ),
    ]


@icon_view(-12, 8)
def joined_pieces():
    """Two joined puzzle pieces."""
    return [
        cutout(puzzle(0.72), 0.3, Material(*colours, gloss=0.3), bevel=0.05).at(x, y, z)
        for colours, x, y, z in ((('#6ab4ff', '#2c6cd0'), -0.52, 0, 0), (('#ffbc5c', '#e07a24'), 0.52, 0.02, 0.02))
    ]


# The colours of each button, and the object on it
SIGNS = {
    'achievement': (ON_GREEN, alone(trophy)),
    'activity': (ON_RED, alone(lantern)),
    'arena': (ON_RED, alone(arena)),
    'bag': (ON_BROWN, alone(backpack)),
    'battle': (ON_RED, alone(crossed)),
    'bear': (ON_BROWN, alone(bear)),
    'call': (
        ON_VIOLET,
        lambda: Thing(
            *orb(('#e0b0ff', '#6a30d0')), plate(star(4, 0.42, 0.12), 0.03, '#fff4c0').at(0, 0, 0.84).shining(), tilt=12
        ),
    ),
    'charge': (ON_RED, lambda: MONEY['ItemIcon/energy']()),
    'chat': (ON_BLUE, alone(bubble)),
    'compound': (ON_VIOLET, alone(joined_pieces)),
    'decompose': (ON_VIOLET, feather),
    'equip': (ON_BROWN, alone(anvil)),
    'finger': (ON_BROWN, alone(hand, GOLD, CLOTH_VIOLET)),
    'first': (ON_RED, MONEY['ItemIcon/diamond']),
    'friend': (ON_GREEN, alone(two_hearts)),
    'gift': (ON_VIOLET, alone(present)),
    'hero': (ON_BLUE, alone(helmet)),
    'invest': (ON_GREEN, alone(bars)),
    'mail': (ON_BROWN, MONEY['ItemIcon/letter']),
    'market': (ON_GREEN, shop),
    'pet': (ON_BROWN, alone(paw, Material('#fff2d8', '#e8c898', gloss=0.2))),
    'pub': (ON_BROWN, alone(mug)),
    'recharge': (ON_VIOLET, alone(heap, 4)),
    'recommend': (ON_BLUE, alone(party)),
    'setting': (ON_BLUE, alone(gear, SILVER)),
    'seven': (ON_BLUE, alone(digit_seven)),
    'shop': (ON_GREEN, alone(cart)),
    'sign': (ON_GREEN, lambda: Thing(*calendar(*(piece.size(0.55) for piece in tick())), turn=-18, tilt=10)),
    'stronger': (ON_RED, alone(arrow_up)),
    'task': (ON_GREEN, alone(list_of)),
    'tool': (
        ON_VIOLET,
        lambda: Thing(
            *(
                piece.copy().turn(0, 0, a).at(0, 0, z)
                for a, z, made in ((-42, 0.1, wrench), (42, -0.1, hammer))
                for piece in made()
            ),
            turn=0, tilt=4
        ),
    ),
    'tower': (
        ON_BLUE,
        lambda: Thing(
            *tower(0.52, 1.0, point=0.7),
            *(piece.at(0, 0, 0.52) for piece in [*door(0.34, 0.5), *(piece.at(0, 0.66, -0.02) for piece in window(0.18))]),
            turn=-14, tilt=12,
        ),
    ),
    'tree': (ON_GREEN, alone(leafy, fruit=('#ffd040', '#f0524a', '#c080ff', '#5cc8ff', '#ffffff'))),
    'vip': (ON_VIOLET, alone(crown)),
    'wheel': (ON_VIOLET, alone(magic_wheel)),
}

OTHERS = {
    'Activity/cart': (ON_BROWN, alone(cart)),
    'Activity/exchange': (ON_BLUE, alone(two_arrows)),
    'Activity/fair': (ON_GREEN, alone(tent)),
    'Activity/flask': (ON_BLUE, POTIONS['ItemIcon/potion_red']),
    'Activity/gift': (ON_RED, alone(present, CLOTH_BLUE)),
    'Activity/heralds': (ON_GREEN, horn),
    'Activity/hourglass': (ON_VIOLET, alone(hourglass)),
    'Activity/lanterns': (ON_BLUE, alone(lantern)),
    'Activity/market': (ON_GREEN, MONEY['ItemIcon/diamond']),
    'Activity/morning': (ON_BLUE, alone(sun_face)),
    'Arena/defence': (ON_BLUE, alone(shield_of, CLOTH_RED, rim=GOLD)),
    'Arena/fight': (ON_RED, alone(crossed)),
    'Campaign/question': (ON_VIOLET, alone(question)),
    'Campaign/rank': (ON_BLUE, alone(trophy)),
    'Campaign/search': (ON_GREEN, alone(glass)),
    'Campaign/speed': (ON_RED, alone(onward)),
    'Campaign/stage': (ON_VIOLET, alone(flag_on_pole)),
    'Campaign/world': (ON_BROWN, alone(globe)),
    'Dungeon/shop_2': (ON_BLUE, shop),
    'Dungeon/shop_3': (ON_VIOLET, MONEY['ItemIcon/diamond']),
    'Expedition/ahead': (ON_VIOLET, alone(tent)),
    'Expedition/beaten': (ON_BROWN, alone(tick)),
    'Friend/prizes': (ON_RED, alone(present, CLOTH_VIOLET)),
    'Island/free': (ON_GREEN, alone(hammer)),
    'Task/all': (ON_VIOLET, lambda: Thing(full_star(), turn=-16, tilt=6)),
}
PICTURES = {
    name: lambda colours=colours, make=make: button(colours, make())
    for name, (colours, make) in {**{f'main/{name}': sign for name, sign in SIGNS.items()}, **OTHERS}.items()
}
# Images that some windows show in a large size
PICTURES |= {f'main/{name}': lambda sign=SIGNS[name]: button(sign[0], sign[1](), pixels=256) for name in ('battle', 'bear')}
PICTURES |= {
    name: lambda sign=OTHERS[name]: button(sign[0], sign[1](), pixels=256) for name in ('Activity/morning', 'Campaign/speed')
}
PICTURES |= {
    'main/coin': MONEY['ItemIcon/gold'],
    'main/diamond': MONEY['ItemIcon/diamond'],
    'Friend/chat': alone(bubble),
    'Friend/boss': alone(dragon),
    'Friend/glass': alone(glass),
}
