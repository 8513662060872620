"""The round buttons of the city, activities and windows."""
from things.buildings import door, shop, tower, window
from things.chests import heap, present
from things.equipment import feather, horn
from things.money import PICTURES as MONEY, orb, paw
from things.parts import *
from things.places import tent
from things.potions import PICTURES as POTIONS
from things.tools import *

B, G, R, V, N = (
    ('#6c9cf0', '#28509c'), ('#58c07c', '#1f6e46'), ('#f07060', '#98303a'), ('#a878e8', '#50308c'), ('#d0a060', '#74491f'),
)  # blue, green, red, violet, brown


@icon_view(-10, 6)
def two_arrows():
    """Two arrows, for an exchange."""
    arrow = [(-0.95, 0.14), (0.3, 0.14), (0.3, 0.42), (0.95, -0.02), (0.3, -0.46), (0.3, -0.18), (-0.95, -0.18)]
    return [
        cutout(arrow, 0.3, Material('#a0f080', '#34a848', 0.3), 0.07).at(0, 0.5, 0),
        cutout([(-x, y) for x, y in arrow], 0.3, Material('#ffd060', '#f07a24', 0.3), 0.07).at(0, -0.46, 0),
    ]


@icon_view(-8, 4)
def arena():
    return [
        *(piece.size(1.1).at(0, 0, -0.2) for piece in crossed()),
        *(piece.size(0.8) for piece in shield_of(CLOTH_RED, plate(star(5, 0.42, 0.2), 0.1, GOLD, 0.04, 0.02), rim=GOLD)),
    ]


@icon_view(-12, 8)
def joined_pieces():
    """Two joined puzzle pieces."""
    return [
        cutout(puzzle(0.72), 0.3, Material(*colours, 0.3), 0.05).at(x, y, z)
        for colours, x, y, z in ((('#6ab4ff', '#2c6cd0'), -0.52, 0, 0), (('#ffbc5c', '#e07a24'), 0.52, 0.02, 0.02))
    ]


# The colours of each button, and the object on it
SIGNS = {
    'achievement': (G, alone(trophy)),
    'activity': (R, alone(lantern)),
    'arena': (R, alone(arena)),
    'bag': (N, alone(backpack)),
    'battle': (R, alone(crossed)),
    'bear': (N, alone(bear)),
    'call': (V, lambda: Thing(*orb(('#e0b0ff', '#6a30d0')), plate(star(4, 0.42, 0.12), 0.03, '#fff4c0').at(0, 0, 0.84).shining(), tilt=12)),
    'charge': (R, lambda: MONEY['ItemIcon/energy']()),
    'chat': (B, alone(bubble)),
    'compound': (V, alone(joined_pieces)),
    'decompose': (V, feather),
    'equip': (N, alone(anvil)),
    'finger': (N, alone(hand, GOLD, CLOTH_VIOLET)),
    'first': (R, MONEY['ItemIcon/diamond']),
    'friend': (G, alone(two_hearts)),
    'gift': (V, alone(present)),
    'hero': (B, alone(helmet)),
    'invest': (G, alone(bars)),
    'mail': (N, MONEY['ItemIcon/letter']),
    'market': (G, shop),
    'pet': (N, alone(paw, Material('#fff2d8', '#e8c898', 0.2))),
    'pub': (N, alone(mug)),
    'recharge': (V, alone(heap, 4)),
    'recommend': (B, alone(party)),
    'setting': (B, alone(gear, SILVER)),
    'seven': (B, alone(digit_seven)),
    'shop': (G, alone(cart)),
    'sign': (G, lambda: Thing(*calendar(*(piece.size(0.55) for piece in tick())), turn=-18, tilt=10)),
    'stronger': (R, alone(arrow_up)),
    'task': (G, alone(list_of)),
    'tool': (
        V,
        lambda: Thing(
            *(piece.copy().turn(0, 0, a).at(0, 0, z) for a, z, made in ((-42, 0.1, wrench), (42, -0.1, hammer)) for piece in made()), turn=0, tilt=4
        ),
    ),
    'tower': (
        B,
        lambda: Thing(
            *tower(0.52, 1.0, point=0.7),
            *(piece.at(0, 0, 0.52) for piece in [*door(0.34, 0.5), *(piece.at(0, 0.66, -0.02) for piece in window(0.18))]),
            turn=-14, tilt=12,
        ),
    ),
    'tree': (G, alone(leafy, fruit=('#ffd040', '#f0524a', '#c080ff', '#5cc8ff', '#ffffff'))),
    'vip': (V, alone(crown)),
    'wheel': (V, alone(magic_wheel)),
}

OTHERS = {
    'Activity/cart': (N, alone(cart)),
    'Activity/exchange': (B, alone(two_arrows)),
    'Activity/fair': (G, alone(tent)),
    'Activity/flask': (B, POTIONS['ItemIcon/potion_red']),
    'Activity/gift': (R, alone(present, CLOTH_BLUE)),
    'Activity/heralds': (G, horn),
    'Activity/hourglass': (V, alone(hourglass)),
    'Activity/lanterns': (B, alone(lantern)),
    'Activity/market': (G, MONEY['ItemIcon/diamond']),
    'Activity/morning': (B, alone(sun_face)),
    'Arena/defence': (B, alone(shield_of, CLOTH_RED, rim=GOLD)),
    'Arena/fight': (R, alone(crossed)),
    'Campaign/question': (V, alone(question)),
    'Campaign/rank': (B, alone(trophy)),
    'Campaign/search': (G, alone(glass)),
    'Campaign/speed': (R, alone(onward)),
    'Campaign/stage': (V, alone(flag_on_pole)),
    'Campaign/world': (N, alone(globe)),
    'Dungeon/shop_2': (B, shop),
    'Dungeon/shop_3': (V, MONEY['ItemIcon/diamond']),
    'Expedition/ahead': (V, alone(tent)),
    'Expedition/beaten': (N, alone(tick)),
    'Friend/prizes': (R, alone(present, CLOTH_VIOLET)),
    'Island/free': (G, alone(hammer)),
    'Task/all': (V, lambda: Thing(full_star(), turn=-16, tilt=6)),
}
PICTURES = {
    name: lambda colours=colours, make=make: button(colours, make())
    for name, (colours, make) in {**{f'main/{name}': sign for name, sign in SIGNS.items()}, **OTHERS}.items()
}
# Images that some windows show in a large size
PICTURES |= {f'main/{name}': lambda sign=SIGNS[name]: button(sign[0], sign[1](), 256) for name in ('battle', 'bear')}
PICTURES |= {name: lambda sign=OTHERS[name]: button(sign[0], sign[1](), 256) for name in ('Activity/morning', 'Campaign/speed')}
PICTURES |= {
    'main/coin': MONEY['ItemIcon/gold'],
    'main/diamond': MONEY['ItemIcon/diamond'],
    'Friend/chat': alone(bubble),
    'Friend/boss': alone(dragon),
    'Friend/glass': alone(glass),
}
