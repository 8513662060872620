"""Round buttons: those of the city, of activities and windows."""
from things.buildings import door, shop, tower, window
from things.chests import heap, present
from things.equipment import feather, horn
from things.money import PICTURES as MONEY, orb, paw
from things.parts import *
from things.places import tent
from things.potions import PICTURES as POTIONS
from things.symbols import *

B, G, R, V, N = ('#6c9cf0', '#28509c'), ('#58c07c', '#1f6e46'), ('#f07060', '#98303a'), ('#a878e8', '#50308c'), (
    '#d0a060', '#74491f')  # blue, green, red, violet, brown


def two_arrows():
    """One for the other."""
    arrow = [(-0.95, 0.14), (0.3, 0.14), (0.3, 0.42), (0.95, -0.02), (0.3, -0.46), (0.3, -0.18), (-0.95, -0.18)]
    return [
        cutout(arrow, 0.3, Stuff('#a0f080', '#34a848', 0.3), 0.07).at(0, 0.5, 0),
        cutout([(-x, y) for x, y in arrow], 0.3, Stuff('#ffd060', '#f07a24', 0.3), 0.07).at(0, -0.46, 0)
    ]


def arena():
    return [
        *(piece.size(1.1).at(0, 0, -0.2) for piece in crossed()),
        *(piece.size(0.8) for piece in shield_of(CLOTH_RED, plate(star(5, 0.42, 0.2), 0.1, GOLD, 0.04, 0.02), rim=GOLD))
    ]


def joined_pieces():
    """Two pieces of a puzzle become one."""
    return [
        cutout(puzzle(0.72), 0.3, Stuff(*colours, 0.3), 0.05).at(x, y, z)
        for colours, x, y, z in ((('#6ab4ff', '#2c6cd0'), -0.52, 0, 0), (('#ffbc5c', '#e07a24'), 0.52, 0.02, 0.02))
    ]


# What lies on each: the colours of the button and a thing that is seen from its best side
SIGNS = {
    'achievement': (G, lambda: Thing(*trophy(), turn=0, tilt=14)),
    'activity': (R, lambda: Thing(*lantern(), turn=0, tilt=8)),
    'arena': (R, lambda: Thing(*arena(), turn=-8, tilt=4)),
    'bag': (N, lambda: Thing(*backpack(), turn=-24, tilt=14)),
    'battle': (R, lambda: Thing(*crossed(), turn=0, tilt=0)),
    'bear': (N, lambda: Thing(*bear(), turn=-10, tilt=6)),
    'call': (V, lambda: Thing(*orb(('#e0b0ff', '#6a30d0')),
                              plate(star(4, 0.42, 0.12), 0.03, '#fff4c0').at(0, 0, 0.84).shining(), tilt=12)),
    'charge': (R, lambda: MONEY['ItemIcon/energy']()),
    'chat': (B, lambda: Thing(*bubble(), turn=-12, tilt=6)),
    'compound': (V, lambda: Thing(*joined_pieces(), turn=-12, tilt=8)),
    'decompose': (V, feather),
    'equip': (N, lambda: Thing(*anvil(), turn=-20, tilt=12)),
    'finger': (N, lambda: Thing(*hand(GOLD, CLOTH_VIOLET), turn=0, tilt=4, roll=-16)),
    'first': (R, MONEY['ItemIcon/diamond']),
    'friend': (G, lambda: Thing(*two_hearts(), turn=0, tilt=4)),
    'gift': (V, lambda: Thing(*present(), turn=-28, tilt=22)),
    'hero': (B, lambda: Thing(*helmet(), turn=-26, tilt=8)),
    'invest': (G, lambda: Thing(*bars(), turn=-16, tilt=16)),
    'mail': (N, MONEY['ItemIcon/letter']),
    'market': (G, shop),
    'pet': (N, lambda: Thing(*paw(Stuff('#fff2d8', '#e8c898', 0.2)), turn=0, tilt=4)),
    'pub': (N, lambda: Thing(*mug(), turn=-14, tilt=14)),
    'recharge': (V, lambda: Thing(*heap(4), turn=-20, tilt=30)),
    'recommend': (B, lambda: Thing(*party(), turn=0, tilt=8)),
    'setting': (B, lambda: Thing(*gear(SILVER), turn=-16, tilt=8)),
    'seven': (B, lambda: Thing(*digit_seven(), turn=-14, tilt=6)),
    'shop': (G, lambda: Thing(*cart(), turn=-24, tilt=16)),
    'sign': (G, lambda: Thing(*calendar(*(piece.size(0.55) for piece in tick())), turn=-18, tilt=10)),
    'stronger': (R, lambda: Thing(*arrow_up(), turn=-18, tilt=6)),
    'task': (G, lambda: Thing(*list_of(), turn=-18, tilt=8, roll=8)),
    'tool': (V, lambda: Thing(
        *(piece.copy().turn(0, 0, a).at(0, 0, z) for a, z, made in ((-42, 0.1, wrench), (42, -0.1, hammer))
          for piece in made()), turn=0, tilt=4)),
    'tower': (B, lambda: Thing(
        *tower(0.52, 1.0, point=0.7),
        *(piece.at(0, 0, 0.52)
          for piece in [*door(0.34, 0.5), *(piece.at(0, 0.66, -0.02) for piece in window(0.18))]), turn=-14, tilt=12)),
    'tree': (G, lambda: Thing(*leafy(fruit=('#ffd040', '#f0524a', '#c080ff', '#5cc8ff', '#ffffff')), turn=0, tilt=8)),
    'vip': (V, lambda: Thing(*crown(), turn=0, tilt=16)),
    'wheel': (V, lambda: Thing(*magic_wheel(), turn=-14, tilt=6)),
}

OTHERS = {
    'Activity/cart': (N, lambda: Thing(*cart(), turn=-24, tilt=16)),
    'Activity/coins': (V, lambda: Thing(*heap(4), turn=-20, tilt=30)),
    'Activity/exchange': (B, lambda: Thing(*two_arrows(), turn=-10, tilt=6)),
    'Activity/fair': (G, lambda: Thing(*tent(), turn=-14, tilt=10)),
    'Activity/flask': (B, POTIONS['ItemIcon/potion_red']),
    'Activity/forge': (N, lambda: Thing(*anvil(), turn=-20, tilt=12)),
    'Activity/gift': (R, lambda: Thing(*present(CLOTH_BLUE), turn=-28, tilt=22)),
    'Activity/heralds': (G, horn),
    'Activity/hourglass': (V, lambda: Thing(*hourglass(), turn=0, tilt=10, roll=10)),
    'Activity/lanterns': (B, lambda: Thing(*lantern(), turn=0, tilt=8)),
    'Activity/market': (G, MONEY['ItemIcon/diamond']),
    'Activity/morning': (B, lambda: Thing(*sun_face(), turn=-12, tilt=6)),
    'Arena/defence': (B, lambda: Thing(*shield_of(CLOTH_RED, rim=GOLD), turn=-16, tilt=6)),
    'Arena/fight': (R, lambda: Thing(*crossed(), turn=0, tilt=0)),
    'Arena/reports': (G, lambda: Thing(*list_of(), turn=-18, tilt=8, roll=8)),
    'Arena/rewards': (V, lambda: Thing(*present(), turn=-28, tilt=22)),
    'Campaign/question': (V, lambda: Thing(*question(), turn=-16, tilt=6)),
    'Campaign/rank': (B, lambda: Thing(*trophy(), turn=0, tilt=14)),
    'Campaign/search': (G, lambda: Thing(*glass(), turn=0, tilt=8)),
    'Campaign/speed': (R, lambda: Thing(*onward(), turn=-12, tilt=4)),
    'Campaign/stage': (V, lambda: Thing(*flag_on_pole(), turn=-10, tilt=8)),
    'Campaign/world': (N, lambda: Thing(*globe(), turn=0, tilt=10)),
    'Dungeon/shop_1': (N, lambda: Thing(*cart(), turn=-24, tilt=16)),
    'Dungeon/shop_2': (B, shop),
    'Dungeon/shop_3': (V, MONEY['ItemIcon/diamond']),
    'Expedition/ahead': (V, lambda: Thing(*tent(), turn=-14, tilt=10)),
    'Expedition/beaten': (N, lambda: Thing(*tick(), turn=-10, tilt=6)),
    'Expedition/now': (R, lambda: Thing(*crossed(), turn=0, tilt=0)),
    'Friend/prizes': (R, lambda: Thing(*present(CLOTH_VIOLET), turn=-28, tilt=22)),
    'Island/free': (G, lambda: Thing(*hammer(), turn=-10, tilt=8, roll=36)),
    'Task/all': (
        V, lambda: Thing(plate(star(5, 1.0, 0.47), 0.4, Stuff('#fff0a0', '#ffb830', 0.4, 0.4), 0.14, 0.06), turn=-16, tilt=6)),
    'Task/day': (B, lambda: Thing(*sun_face(), turn=-12, tilt=6)),
    'Task/feat': (G, lambda: Thing(*trophy(), turn=0, tilt=14)),
    'Tower/ranks': (B, lambda: Thing(*trophy(), turn=0, tilt=14)),
    'Tower/rewards': (V, lambda: Thing(*present(), turn=-28, tilt=22)),
    'Turntable/records': (B, lambda: Thing(*trophy(), turn=0, tilt=14)),
}
PICTURES = {
    name: lambda colours=colours, make=make: button(colours, make()) for name, (colours, make) in {
        **{f'main/{name}': sign for name, sign in SIGNS.items()},
        **OTHERS
    }.items()
}
# Those that some windows show large
PICTURES |= {f'main/{name}': lambda sign=SIGNS[name]: button(sign[0], sign[1](), 256) for name in ('battle', 'bear')}
PICTURES |= {
    'main/coin': MONEY['ItemIcon/gold'],
    'main/diamond': MONEY['ItemIcon/diamond'],
    'Friend/chat': lambda: Thing(*bubble(), turn=-12, tilt=6),
    'Friend/boss': lambda: Thing(*dragon(), turn=-24, tilt=10),
    'Friend/glass': lambda: Thing(*glass(), turn=0, tilt=8),
    'Friend/heart': MONEY['ItemIcon/heart'],
}
