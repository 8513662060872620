"""Small icons beside texts and in lists. Each consists of one or several objects from symbols.py."""
from things.chests import lying
from things.equipment import SETS, boot, crystal, lamp
from things.money import PICTURES as MONEY, ticket
from things.places import dull
from things.potions import fist
from things.tools import *


def ground():
    """Sand and grass in the sea. It is seen from above, as the image is shown flat on the ground."""
    return Thing(
        turned([(-0.06, 1.05), (0, 1.0)], ('#d8bc84', '#b89860'), sides=28),
        turned([(0, 0.86), (0.03, 0.82)], ('#78ac48', '#588c34'), sides=28), turn=0, tilt=88
    )


@icon_view(-20, 14)
def piggy():
    pink = Material('#ffb4c0', '#e07890', gloss=0.4)
    return [
        ball((0.95, 0.72, 0.7), pink, cells=6),
        ball((0.3, 0.26, 0.2), Material('#ffc8d0', '#e890a4', gloss=0.3)).at(-0.2, 0.02, 0.72),
        *(ball((0.05, 0.07, 0.04), '#a84860', cells=2).at(-0.2 + x, 0.02, 0.91) for x in (-0.09, 0.09)),
        *(ball((0.07, 0.09, 0.05), '#3a1c28', cells=2).at(-0.2 + x, 0.3, 0.58) for x in (-0.28, 0.28)),
        *(tube([(-0.2 + x, 0.5, 0.4), (-0.2 + x * 1.3, 0.86, 0.42)], [0.17, 0], pink, sides=5) for x in (-0.34, 0.34)),
        *(turned([(-0.9, 0.16), (-0.5, 0.18)], pink, sides=8).at(x, 0, z) for x in (-0.5, 0.5) for z in (-0.25, 0.3)),
        lying(0.1, -0.05, size=0.3).turn(90).at(0.05, 0.85, 0),
    ]


@icon_view(-10, 16)
def sprout():
    pot = [
        turned([(-0.95, 0.42), (-0.25, 0.6)], Material('#e0805a', '#a84c34'), sides=14),
        turned([(-0.28, 0.68), (-0.08, 0.68)], Material('#f09068', '#c05c40'), sides=14),
        turned([(-0.1, 0.56), (-0.04, 0.5)], DARK_WOOD, sides=12),
    ]
    leaves = [
        tube([(0, -0.1, 0), (0, 0.5, 0)], [0.07, 0.05], '#4cae54', sides=6),
        *(
            tube(
                [(0, 0.3, 0), (s * 0.5, 0.62, 0.06), (s * 0.95, 0.5, 0)],
                [(0.06, 0.03), (0.26, 0.05), 0], ('#a0f080', '#3ca848'), sides=6, steps=3,
            )
            for s in (-1, 1)
        ),
    ]
    return [*pot, *leaves, *placed([turned([(-0.07, 1), (0.07, 1)], GOLD, sides=18).turn(90)], 0, 0.9, 0, size=0.28)]


@icon_view(-20, 14, -10)
def pay_card(colours=BLUE, *mark):
    return [
        box(2.0, 1.26, 0.08, Material(*colours, gloss=0.4), bevel=0.04),
        box(2.01, 0.24, 0.09, '#20263c', bevel=0.01).at(0, 0.32, 0),
        box(0.36, 0.26, 0.03, GOLD).at(-0.62, -0.12, 0.05),
        *(box(0.26, 0.07, 0.03, '#e8f0ff', bevel=0.01).at(-0.6 + 0.34 * i, -0.42, 0.04) for i in range(4)),
        *mark,
    ]


@icon_view(-20, 16)
def wallet():
    return [
        box(1.8, 1.2, 0.3, LEATHER, bevel=0.1),
        box(1.84, 0.6, 0.36, Material('#c4844c', '#8a5430', gloss=0.1), bevel=0.08).at(0, 0.34, 0),
        ball((0.14, 0.14, 0.08), GOLD, cells=3).at(0.5, 0.1, 0.2),
        box(1.5, 0.5, 0.1, Material('#8cdc80', '#3c9a50')).at(-0.05, 0.62, -0.04),
    ]


@icon_view(0, 8)
def pin():
    """A pin that marks a position on a map."""
    return [
        turned(
            [(-1.0, 0), (-0.2, 0.42), (0.3, 0.62), (0.75, 0.42), (0.92, 0.1)],
            Material('#ff7a60', '#c82c34', gloss=0.6), sides=16, steps=3, edge=70,
        ),
        ball((0.25, 0.25, 0.12), '#ffffff').at(0, 0.3, 0.52),
    ]


def arch(wide, top, low=-0.86):
    return [
        (x * wide, y)
        for x, y in ((-1, low), (1, low), (1, top - 0.34), (0.62, top - 0.08), (0, top), (-0.62, top - 0.08), (-1, top - 0.34))
    ]


@icon_view(0, 12)
def furnace(shut=True):
    """A furnace with or without its door. The window opens the door by cutting off the image from below, up to the middle. Both
    images are the same above that."""
    bricks = Material('#c8805c', '#8c4c38')
    inside = [plate(arch(0.56, -0.08), 0.1, ('#2c1a20', '#160c12'), bevel=0).at(0, 0, 1.0)]
    door = [
        plate(arch(0.56, -0.08), 0.1, IRON, bevel=0.02).at(0, 0, 1.0),
        *(
            box(0.07, 0.3, 0.04, ('#ffd060', '#ff6a20'), bevel=0.01).at(x, -0.42, 1.06).shining()
            for x in (-0.24, -0.08, 0.08, 0.24)
        ),
    ]
    return [
        turned([(-1.0, 0.92), (-0.2, 0.94), (0.4, 0.7), (0.62, 0.36), (1.1, 0.32)], bricks, sides=12, edge=40),
        turned([(1.04, 0.4), (1.16, 0.4)], STONE, sides=12),
        *(turned([(y, 0.945), (y + 0.06, 0.945)], IRON, sides=12) for y in (-0.85, -0.3)),
        plate(arch(0.68, 0.02, -0.94), 0.4, STONE, bevel=0.03).at(0, 0, 0.8),
        *(door if shut else inside),
    ]


@icon_view(-24, 20)
def logs():
    return [
        piece
        for y, x in ((-0.3, -0.4), (-0.3, 0.4), (0.28, 0))
        for piece in (
            turned([(-0.9, 0.34), (0.9, 0.34)], Material('#9a6840', '#6c4428')).turn(90).at(x, y, 0),
            turned([(0.9, 0.27), (0.92, 0.27)], '#f0cc90').turn(90).at(x, y, 0),
            turned([(0.92, 0.12), (0.93, 0.12)], '#d0a060').turn(90).at(x, y, 0),
        )
    ]


@icon_view(0, 4, 38)
def pencil():
    return [
        turned([(-0.6, 0.17), (0.75, 0.17)], Material('#ffd060', '#e89a28', gloss=0.2), sides=6, edge=20),
        turned([(-0.95, 0.03), (-0.6, 0.17)], '#f8dcb0', sides=6),
        turned([(-1.05, 0.0), (-0.9, 0.055)], '#3a3444', sides=6),
        turned([(0.75, 0.18), (0.88, 0.18)], SILVER),
        turned([(0.88, 0.17), (1.1, 0.15)], '#ff8a98'),
    ]


@icon_view(-10, 4)
def eye():
    return [
        ball((0.95, 0.58, 0.4), WHITE, cells=5),
        ball((0.4, 0.42, 0.2), Material('#7ac4ff', '#2c6cd0', gloss=0.6)).at(0, 0, 0.28),
        ball((0.19, 0.21, 0.1), '#1c1c30', cells=3).at(0, 0, 0.42),
        ball(0.07, '#ffffff', cells=2).at(0.12, 0.14, 0.5).shining(),
    ]


@icon_view(0, 0)
def bolt_of_ice():
    return [
        piece.turn(0, 0, 60 * i)
        for i in range(3)
        for piece in (
            tube([(0, -1, 0), (0, 1, 0)], [0.09, 0.09], Material('#e8fbff', '#8cccf4', gloss=0.6), sides=6),
            *(
                tube([(0, 0.5 * s, 0), (x, 0.84 * s, 0)], [0.07, 0.05], Material('#e8fbff', '#8cccf4', gloss=0.6), sides=6)
                for s in (-1, 1)
                for x in (-0.32, 0.32)
            ),
        )
    ]


@icon_view(0, 4, 8)
def exclamation(colours=('#ff8a60', '#d8342c')):
    return [
        turned([(-0.35, 0.14), (0.95, 0.3), (1.05, 0.2)], Material(*colours, gloss=0.5), sides=12),
        ball(0.24, Material(*colours, gloss=0.5)).at(0, -0.74, 0),
    ]


PICTURES = {
    'KVUI/Common1/qt_xingxing': lambda: Thing(full_star(), turn=-10, tilt=4),
    'KVUI/StrongerText/1': alone(changed, helmet()),
    'KVUI/StrongerText/2': lambda: Thing(*placed(flag_on_pole(), 0.1, 0.3, -0.3, size=1.1), *crossed(), turn=0, tilt=0),
    'Guide/hand': alone(hand, roll=-24),
    'Guide/dice': lambda: Thing(
        box(1.5, 1.5, 1.5, WHITE, bevel=0.18),
        *(ball((0.17, 0.17, 0.06), CLOTH_RED, cells=3).at(x, y, 0.75) for x, y in ((-0.4, 0.4), (0, 0), (0.4, -0.4))),
        *(ball((0.06, 0.17, 0.17), CLOTH_RED, cells=3).at(-0.75, y, z) for y in (-0.36, 0.36) for z in (-0.36, 0.36)),
        *(ball((0.17, 0.06, 0.17), CLOTH_RED, cells=3).at(x, 0.75, x) for x in (-0.34, 0.34)),
        turn=-32,
        tilt=26
    ),
    'AttrIcon/health': lambda: Thing(full_heart(), turn=-16, tilt=6),
    'AttrIcon/attack': alone(crossed),
    'AttrIcon/armour': alone(shield_of),
    'AttrIcon/speed': lambda: boot(SETS['sunfire']),
    'common/helmet': alone(helmet),
    'common/lock': alone(lock, size=64),
    'common/unlock': alone(lock, True, size=64),
    'common/up': alone(arrow_up, ('#a8f08c', '#2f9c40'), turn=0, tilt=0, size=64),
    'common/down': lambda: Thing(*(piece.turn(0, 0, 180) for piece in arrow_up(('#c82c34', '#ff8a70'))), turn=0, tilt=0, size=64),
    'common/onward': alone(onward, size=96),
    'common/tick': alone(tick),
    'common/question': alone(question),
    'common/search': alone(glass),
    'common/trophy': alone(trophy),
    'common/medal': MONEY['ItemIcon/medal'],
    'common/stamina': MONEY['ItemIcon/stamina'],
    'common/flag': alone(flag_on_pole),
    'common/team': alone(party),
    'common/time': alone(hourglass),
    'common/world': alone(globe),
    'common/captain': alone(crown),
    'main/like': lambda: Thing(full_heart(), turn=0, tilt=4),
    'main/like_off': lambda: Thing(full_heart('#e8ecf6', '#a4aec4'), turn=0, tilt=4),
    'Campaign/first': lambda: place_medal(GOLD, 1),
    'Campaign/second': lambda: place_medal(SILVER, 2),
    'Campaign/third': lambda: place_medal(BRONZE, 3),
    'Campaign/exp': lambda: Thing(full_star(), turn=-16, tilt=6),
    'ChampionArena/lost': alone(cross),
    'Tower/ahead': alone(lock, turn=-20, tilt=12),
    'Mail/read': lambda: Thing(
        box(1.9, 1.25, 0.1, Material('#c8ccd8', '#9aa2b4'), bevel=0.03),
        plate([(-0.95, 0.6), (0.95, 0.6), (0, 1.3)], 0.06, Material('#dce0ea', '#b0b8c8'), bevel=0.01).at(0, 0, -0.04),
        box(1.6, 1.1, 0.04, WHITE, bevel=0.01).at(0, 0.4, 0.0),
        plate([(-0.95, -0.62), (0.95, -0.62), (0, 0.2)], 0.08, Material('#e4e8f0', '#b4bccc'), bevel=0.01).at(0, 0, 0.06),
        turn=-16, tilt=12,
    ),
    'battle/victory': lambda: Thing(
        *trophy(), *(piece.size(1.25).at(0, 0.2, -0.4) for piece in laurel()), turn=0, tilt=12, size=192
    ),
    'battle/star': lambda: Thing(
        full_star(0.9), *(piece.size(1.25).at(0, 0.1, -0.4) for piece in laurel()), turn=0, tilt=6, size=240
    ),
    'battle/defeat': lambda: Thing(
        *shield_of(Material('#8a92a8', '#5c6478', gloss=0.1), rim=IRON),
        *(
            tube([(*start, 0.22), (*end, 0.26)], [0.05, 0.04], '#2c2c3a', sides=5)
            for start, end in (((0.1, 1.0), (-0.16, 0.45)), ((-0.16, 0.45), (0.18, 0.05)), ((0.18, 0.05), (-0.08, -0.6)))
        ),
        turn=-14, tilt=6,
        size=192
    ),
    'Activity/plan_1': alone(backpack),
    'Activity/plan_2': alone(sprout),
    'Activity/plan_3': alone(piggy),
    'Arena/card': lambda: Thing(
        box(1.4, 1.9, 0.1, GOLD, bevel=0.04), box(1.24, 1.74, 0.12, CLOTH_VIOLET), *placed(question(), 0, 0, 0.14, size=0.6),
        turn=-16, tilt=8
    ),
    'Campaign/cloud': alone(cloud),
    'Campaign/glow': lambda: light('#ffe08a'),
    'Campaign/herb': lambda: Thing(
        *(
            ball(r, ('#8cdc60', '#3c9a44'), cells=3).at(x, r * 0.7, z)
            for x, z, r in ((-0.5, 0, 0.42), (0.1, -0.1, 0.56), (0.6, 0.1, 0.36))
        ),
        *(bead(0.08, '#ff6a7a').at(x, y, 0.5) for x, y in ((-0.45, 0.4), (0.1, 0.6), (0.4, 0.3)))
    ),
    'Campaign/new': alone(exclamation),
    'Campaign/rock': lambda: Thing(
        faceted(ball((0.9, 0.62, 0.7), cells=2, square=0.1).turn(10, 30), '#a8acb8', '#8c90a0', '#c0c4cc', '#787c8c', gloss=0.0),
        faceted(ball((0.4, 0.3, 0.34), cells=2), '#a8acb8', '#8c90a0', '#c0c4cc', gloss=0.0).at(0.85, -0.3, 0.4),
    ),
    'Chat/settings': alone(gear, SILVER),
    'Dungeon/light': lambda: light('#ffe8a0'),
    'Expedition/over': lambda: button(
        ('#a878e8', '#50308c'),
        Thing(crescent(Material('#fff4c0', '#f0c060', gloss=0.4, metal=0.5), radius=0.7, thick=0.3), turn=0, tilt=0),
    ),
    'Figure/fire': alone(flame),
    'Figure/frost': alone(bolt_of_ice),
    'Figure/rock': lambda: Thing(
        faceted(ball((0.9, 0.8, 0.8), cells=2, square=0.1).turn(10, 30), '#a8acb8', '#8c90a0', '#c0c4cc', '#787c8c', gloss=0.0)
    ),
    'Figure/shield': alone(shield_of, turn=0, tilt=4),
    'Figure/stun': lambda: Thing(
        *(
            full_star(0.5).turn(0, 0, 20 * i).at(np.cos(a), 0.4 * np.sin(a), np.sin(a))
            for i, a in enumerate(np.radians((90, 210, 330)))
        ),
        turn=0,
        tilt=0
    ),
    'Island/ground': ground,
    'ItemIcon/slot_crystal': lambda: dull(crystal()),
    'ItemIcon/slot_lamp': lambda: dull(lamp()),
    'Items/furnace': alone(furnace, size=256),
    'Items/furnace_open': alone(furnace, False, size=256),
    'Items/hammer': alone(hammer),
    'Items/sparkle': lambda: light('#ffc860'),
    'Items/wood': alone(logs),
    'Pay/card': alone(pay_card),
    'Pay/card_big': lambda: ticket(Material(*VIOLET, gloss=0.2), *placed(crown(), size=0.3)),
    'Pay/card_new': lambda: ticket(Material(*GREEN, gloss=0.2), *placed([full_star()], size=0.32)),
    'Pay/card_small': lambda: ticket(Material(*BLUE, gloss=0.2), *placed(MONEY['ItemIcon/diamond']().shapes[:1], size=0.34)),
    'Pay/code': alone(key),
    'Pay/goal': alone(target),
    'Pay/store': alone(cart),
    'Pay/store_2': alone(present, CLOTH_BLUE),
    'Pay/store_3': alone(pay_card, GREEN),
    'Pay/wallet': alone(wallet),
    'Task/mark': lambda: Thing(
        plate(
            [(0, 1), (1, 0), (0, -1), (-1, 0)], 0.4, Material('#ffd060', '#f08a24', gloss=0.4, metal=0.4), rise=0.3, bevel=0.08
        ),
        turn=0, tilt=4,
    ),
    'Turntable/common': alone(magic_wheel, size=192),
    'Turntable/great': lambda: Thing(*magic_wheel(), *placed(crown(), 0, 1.3, 0, size=0.4), turn=-14, tilt=6, size=192),
    'Turntable/hub': lambda: Thing(
        ball((1, 1, 0.5), GOLD, cells=6), ball((0.5, 0.5, 0.3), Material('#ff8a6a', '#e02a3a', gloss=0.9)).at(0, 0, 0.35), turn=0,
        tilt=0
    ),
    'Turntable/tip': lambda: Thing(
        plate([(-0.7, -0.6), (0.7, -0.6), (0, 1)], 0.4, Material('#ff7a60', '#c82c34', gloss=0.4), rise=0.12, bevel=0.08),
        turn=0, tilt=0,
    ),
    'WorldMap/cloud': lambda: Thing(
        *cloud(),
        *(piece.size(0.8).at(-0.5, -0.55, 0.4) for piece in cloud()),
        *(piece.size(0.8).at(0.6, -0.5, 0.5) for piece in cloud()),
        turn=0, tilt=8,
        size=192
    ),
    'WorldMap/dot': lambda: Thing(ball((1, 1, 0.5), GOLD, cells=5), turn=0, tilt=0),
    'WorldMap/here': alone(pin),
    'battle/statistics': lambda: Thing(
        *(
            box(0.5, high, 0.5, Material(*colours, gloss=0.2), bevel=0.05).at(x, high / 2, 0)
            for x, high, colours in ((-0.62, 0.8, BLUE), (0, 1.7, GREEN), (0.62, 1.2, RED))
        ),
        turn=-24,
        tilt=14
    ),
    'common/eye': alone(eye),
    'common/free_place': lambda: dull(Thing(*person_bust(), turn=0, tilt=6)),
    'common/pen': alone(pencil),
    'common/power': lambda: Thing(
        *fist(CLOTH_RED), turned([(-1.12, 0.5, 0.42), (-0.86, 0.52, 0.44)], GOLD, sides=12), turn=-16, tilt=8
    ),
    'common/union_2': alone(two_hearts),
}
# The same icons for the page that sells them
PICTURES |= {f'Activity/{card}': PICTURES[f'Pay/{card}'] for card in ('card_big', 'card_new', 'card_small')}
