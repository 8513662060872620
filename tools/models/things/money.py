"""Currencies, and the items that improve heroes and pets."""
from things.parts import *

EMERALD = Material('#4fd07a', '#1f9a54', gloss=0.2, metal=0.3)
SKY = Material('#5c9cf4', '#2c62c4', gloss=0.2, metal=0.3)
NIGHT = Material('#7a5ce0', '#4a32a0', gloss=0.2, metal=0.3)
WINE = Material('#e85a5a', '#a82a3c', gloss=0.2, metal=0.3)


def diamond():
    crown = turned([(-0.85, 0), (0.12, 0.98), (0.24, 0.98), (0.56, 0.6)], '#ffffff', sides=8, edge=1)
    return Thing(faceted(crown, *BLUES, '#5cb8f8', gloss=0.35), sparkle(-0.5, 0.45, z=0.9, size=0.26), turn=-12, tilt=22)


def ticket(colour, *mark):
    """A ticket with a notch on each side and a row of holes."""
    outline = [
        (-1.0, 0.5), (1.0, 0.5), (1.0, 0.16), (0.86, 0.1), (0.86, -0.1), (1.0, -0.16), (1.0, -0.5), (-1.0, -0.5), (-1.0, -0.16),
        (-0.86, -0.1), (-0.86, 0.1), (-1.0, 0.16),
    ]
    inner = [(-0.8, 0.38), (0.8, 0.38), (0.8, -0.38), (-0.8, -0.38)]
    holes = [box(0.05, 0.09, 0.06, '#ffffff', bevel=0.01).at(0.48, y, 0.05) for y in (-0.3, -0.1, 0.1, 0.3)]
    back = plate(outline, 0.07, GOLD, bevel=0.02).turn(0, 0, 16).at(-0.06, 0.16, -0.16)
    front = [
        plate(outline, 0.08, GOLD, bevel=0.02),
        plate(inner, 0.05, colour, bevel=0.01).at(0, 0, 0.035),
        *holes,
        *(piece.at(-0.16, 0, 0.07) for piece in mark),
    ]
    return Thing(back, *(piece.turn(0, 0, -8) for piece in front), turn=-18, tilt=14, roll=-14)


def book(cover, *mark, pages=PAPER):
    """A closed book with its spine on the left."""
    return [
        box(1.3, 1.7, 0.09, cover, bevel=0.03).at(0, 0, 0.24),
        box(1.3, 1.7, 0.09, cover, bevel=0.03).at(0, 0, -0.24),
        box(1.2, 1.58, 0.42, pages, bevel=0.01).at(0.0, 0, 0),
        turned([(-0.85, 0.27), (0.85, 0.27)], cover).at(-0.62, 0, 0).size(1, 1, 1.04),
        *(box(0.24, 0.24, 0.14, GOLD, bevel=0.03).at(0.55, y, 0.24) for y in (-0.74, 0.74)),
        *(turned([(y - 0.04, 0.29), (y + 0.04, 0.29)], GOLD).at(-0.62, 0, 0) for y in (-0.5, 0.5)),
        *(piece.at(0.05, 0, 0.31) for piece in mark),
    ]


def hero_exp():
    return Thing(
        *book(Material('#4c8cf0', '#2450b4', gloss=0.15), plate(star(5, 0.46, 0.21), 0.1, GOLD, rise=0.05, bevel=0.02)),
        turn=28, tilt=26, roll=10,
    )


def grade_stone():
    """The rune stone for the grades of heroes."""
    rock = faceted(
        turned([(-0.95, 0.5), (-0.8, 0.72), (0.2, 0.8), (0.75, 0.5), (0.95, 0.2)], '#ffffff', sides=7, edge=1),
        '#9aa2b8', '#848ca4', '#b4bccc', '#747c94', gloss=0.05,
    ).size(1, 1, 0.6)
    arrow = [
        plate(
            [(-0.4, y), (0, y + 0.4), (0.4, y), (0.4, y - 0.22), (0, y + 0.17), (-0.4, y - 0.22)],
            0.1, ('#ffb060', '#ff5a30'), bevel=0.02,
        )
        .shining(0.9)
        .at(0, 0, 0.5)
        for y in (0.12, -0.38)
    ]
    return Thing(rock, *arrow, turn=-18, tilt=12)


def scroll(paper, rods, ink, *mark):
    """An open scroll that shows its sign."""
    sheet = tube(
        [(0, 0.78, 0.05), (0, 0.4, 0.0), (0, -0.3, 0.02), (0, -0.74, 0.06)],
        [(0.72, 0.03)] * 4,
        paper, sides=4, steps=3, square=1, turn=45, ends='flat',
        side=(1, 0, 0),
    )
    rolls = [
        turned([(-0.78, 0.19), (0.78, 0.19)], paper, sides=14).turn(0, 0, 90).at(0, y, z) for y, z in ((0.84, 0.0), (-0.84, 0.14))
    ]
    ends = [
        turned([(0.78, 0.12), (0.84, 0.17), (0.96, 0.17), (1.04, 0.08)], rods).turn(0, 0, side).at(0, y, z)
        for side in (90, -90)
        for y, z in ((0.84, 0.0), (-0.84, 0.14))
    ]
    circle = turned([(0, 0.44), (0.03, 0.44), (0.03, 0.37), (0, 0.37)], ink, sides=20, ends='open').turn(90).at(0, 0.02, 0.06)
    return Thing(sheet, *rolls, *ends, circle, *(piece.at(0, 0.02, 0.08) for piece in mark), turn=-20, tilt=14, roll=10)


def wax(colour, *mark):
    return [turned([(-0.05, 0.3), (0.07, 0.26)], colour, sides=11).turn(90), *(piece.at(0, 0, 0.07) for piece in mark)]


@icon_view(-25, 12)
def orb(colours, foot=GOLD, gloss=0.9):
    """A glass ball on a stand."""
    claws = [
        tube(
            [(0.35, -0.95, 0), (0.62, -0.75, 0), (0.74, -0.35, 0)], [0.09, 0.09, 0.03], foot, sides=6, steps=3
        ).turn(0, 45 + 90 * i)
        for i in range(4)
    ]
    return [
        ball(0.8, Material(*colours, gloss=gloss), cells=7),
        turned([(-1.2, 0.72), (-1.08, 0.72), (-0.98, 0.45), (-0.82, 0.42)], foot, sides=14),
        *claws,
    ]


def dust():
    heap = faceted(
        turned([(-0.55, 0.95), (-0.4, 0.85), (0.05, 0.4), (0.3, 0)], '#ffffff', sides=9, edge=1), '#c890ff', '#a860f0', '#e0b8ff',
        '#8c48d8', gloss=0.2
    )
    grains = [
        faceted(ball(r, cells=1), *VIOLETS).turn(20 * i, 50 * i).at(x, y, z)
        for i, (x, y, z, r) in enumerate(
            (
                (-0.7, -0.42, 0.62, 0.14), (0.72, -0.44, 0.5, 0.12), (0.1, -0.4, 0.95, 0.13), (-0.3, -0.05, 0.55, 0.12),
                (0.38, -0.1, 0.5, 0.14),
            )
        )
    ]
    return Thing(
        heap, *grains,
        sparkle(-0.42, 0.75, z=0.2, size=0.3, colour='#fff0ff'),
        sparkle(0.35, 0.95, z=0.2, size=0.42, colour='#fff8d0'),
        sparkle(0.8, 0.35, size=0.22, colour='#f4d8ff'),
        tilt=18
    )


def soul_stone():
    """A stone with a small ghostly flame inside."""
    ghost = [
        ball((0.3, 0.36, 0.16), ('#f4ffff', '#9af0f0')).at(0, 0.1, 0.42).shining(),
        tube(
            [(0, -0.05, 0.42), (0.06, -0.4, 0.42), (0.26, -0.56, 0.44)],
            [(0.26, 0.14), (0.16, 0.1), 0], '#b4f6f4', sides=7, steps=3,
        ).shining(),
        *(ball((0.05, 0.085, 0.04), '#23486a', cells=2).at(x, 0.14, 0.58) for x in (-0.1, 0.1)),
    ]
    rock = faceted(
        turned([(-1.0, 0.2), (-0.6, 0.62), (0.35, 0.7), (1.0, 0.12)], '#ffffff', sides=7, edge=1), '#3a6a9a', '#2c5080',
        '#4c86b4', '#284468', gloss=0.4
    ).size(1, 1, 0.6)
    return Thing(rock, *ghost, turn=-14, tilt=10)


def letter(paper, seal, *mark):
    flap = [(-0.98, 0.62), (0.98, 0.62), (0, -0.16)]
    side = [(-0.98, -0.62), (0.98, -0.62), (0, 0.1)]
    return Thing(
        box(2.0, 1.3, 0.08, paper, bevel=0.03),
        plate(side, 0.04, Material(mixed(paper[0], '#ffffff', 0.3), paper[0]), bevel=0.01).at(0, 0, 0.05),
        plate(flap, 0.05, Material('#ffffff', paper[1])).at(0, 0, 0.09),
        *(piece.at(0, -0.08, 0.14) for piece in wax(seal, *mark)),
        turn=-20, tilt=18,
        roll=-8
    )


def lightning(colour, edge):
    return Thing(
        plate(bolt(1.12), 0.24, edge, bevel=0.04).at(0, 0, -0.1),
        plate(bolt(0.92), 0.26, colour, rise=0.06, bevel=0.05).shining(0.3).at(0, 0, 0.04),
        turn=-24, tilt=8, roll=6,
    )


def meat():
    bone = [
        tube([(0, -0.3, 0), (0, -1.15, 0)], [0.13, 0.12], ('#fffaf0', '#e8dcc4')),
        *(ball(0.19, '#fff6e6', cells=3).at(x, -1.2, 0) for x in (-0.14, 0.14)),
    ]
    leg = turned(
        [(-0.55, 0.16), (-0.3, 0.42), (0.2, 0.7), (0.7, 0.62), (0.98, 0.25)],
        Material('#d8823c', '#9a4a20', gloss=0.35), sides=14, edge=70, steps=2,
    )
    return Thing(*bone, leg, roll=38, turn=0, tilt=8)


@icon_view(0, 4)
def paw(colour, size=1.0):
    return [
        ball((0.42 * size, 0.34 * size, 0.14 * size), colour).at(0, -0.22 * size, 0),
        *(
            ball((0.155 * size, 0.2 * size, 0.12 * size), colour, cells=3).at(x * size, y * size, 0)
            for x, y in ((-0.5, 0.14), (-0.2, 0.42), (0.2, 0.42), (0.5, 0.14))
        ),
    ]


def pet_soul():
    drop = turned(
        [(-0.9, 0.3), (-0.72, 0.58), (-0.3, 0.76), (0.15, 0.6), (0.65, 0.24), (1.05, 0)],
        Material('#a8f4e0', '#1fa8a0', gloss=0.9), sides=16, edge=70, steps=2
    ).size(1, 1, 0.8)
    return Thing(drop, *(piece.at(0, -0.26, 0.6).shining(0.6) for piece in paw(('#ffffff', '#d8fff4'), 0.66)), turn=-10, tilt=6)


def medal(material, ribbon, *mark):
    """A medal on a ribbon."""
    bands = [
        tube(
            [(x * 2.2, 1.25, -0.05), (x * 0.4, 0.45, 0)], [(0.24, 0.03), (0.24, 0.03)], ribbon, sides=4, turn=45, square=1,
            side=(1, 0, 0),
        )
        for x in (-0.24, 0.24)
    ]
    plain = [shape.size(0.78).at(0, -0.32, 0) for shape in disc(material, mark)]
    return Thing(*bands, *plain, turn=-20, tilt=6)


def brick():
    red = Material('#f08a5c', '#c05a3a', gloss=0.05)
    rows = [
        box(0.94, 0.42, 0.62, red, bevel=0.05).at(x, y, z)
        for x, y, z in ((-0.5, 0, 0), (0.5, 0, 0), (0, 0.46, 0.02), (0.02, 0.0, 0.7))
    ]
    return Thing(*rows, turn=-32, tilt=28)


def token(material, back, *mark):
    """A hexagonal badge."""
    return Thing(
        plate(round_of(6, 1.0), 0.2, material, bevel=0.06).turn(0, 0, 30),
        plate(round_of(6, 0.8), 0.16, back, rise=0.03, bevel=0.03).turn(0, 0, 30).at(0, 0, 0.05),
        *(piece.at(0, 0, 0.16) for piece in mark),
        turn=-24,
        tilt=10
    )


def relief(outline, material=GOLD, thick=0.14):
    return plate(outline, thick, material, rise=thick * 0.4, bevel=0.03)


def castle_mark():
    return [
        bar(0.72, 0.5, y=-0.16),
        *(bar(0.2, 0.34, x, y=0.22) for x in (-0.34, 0, 0.34)),
        bar(0.2, 0.3, y=-0.26, material='#2c4a90', thick=0.16),
    ]


def dragon_mark():
    """A dragon's head from the front."""
    skin = Material('#7ce070', '#2c9050', gloss=0.1)
    return [
        relief([(-0.3, 0.15), (0.3, 0.15), (0.2, -0.32), (-0.2, -0.32)], skin),
        *(tube([(x, 0.1, 0.05), (x * 1.7, 0.42, 0.05)], [0.1, 0.02], '#fff0c8', sides=6) for x in (-0.2, 0.2)),
        *(ball((0.06, 0.05, 0.04), '#ffe040', cells=2).at(x, 0.0, 0.12) for x in (-0.13, 0.13)),
        *(ball(0.03, '#1c4430', cells=1).at(x, -0.22, 0.12) for x in (-0.07, 0.07)),
    ]


PICTURES = {
    'ItemIcon/gold': lambda: coin(GOLD, relief(star(5, 0.58, 0.27)), back=Material('#f0ac3c', '#d0822a', gloss=0.1, metal=0.5)),
    'ItemIcon/diamond': diamond,
    'ItemIcon/ticket': lambda: ticket(
        WINE,
        *(
            piece.size(0.8)
            for piece in (relief([(-0.06, 0.4), (0.06, 0.4), (0.05, -0.4), (-0.05, -0.4)]).turn(0, 0, t) for t in (40, -40))
        )
    ),
    'ItemIcon/boss_ticket': lambda: ticket(NIGHT, *dragon_mark()),
    'ItemIcon/lucky_coin': lambda: coin(
        SILVER, *clover(EMERALD, size=0.56, stem=False), back=Material('#d4e4f0', '#a4b8d0', gloss=0.2, metal=0.5)
    ),
    'ItemIcon/shining_coin': lambda: coin(
        GOLD, *clover(EMERALD, size=0.56, stem=False), sparkle(-0.62, 0.66, z=0.25, size=0.4),
        sparkle(0.72, -0.5, z=0.25, size=0.24),
    ),
    'ItemIcon/guild_coin': lambda: coin(BRONZE, *castle_mark(), back=SKY),
    'ItemIcon/hero_exp': hero_exp,
    'ItemIcon/grade_stone': grade_stone,
    'ItemIcon/scroll': lambda: scroll(PAPER, WOOD, '#3f74d8', plate(star(4, 0.36, 0.12), 0.04, '#3f74d8', bevel=0.01)),
    'ItemIcon/great_scroll': lambda: scroll(
        Material('#c88af4', '#8444cc', gloss=0.1), GOLD, Material('#ffe890', '#ffc040', gloss=0.2),
        relief(star(5, 0.36, 0.16), thick=0.08)
    ),
    'ItemIcon/orb': lambda: Thing(
        *orb(('#e0b0ff', '#6a30d0')), plate(star(4, 0.42, 0.12), 0.03, '#fff4c0').at(0, 0, 0.84).shining(), tilt=12
    ),
    'ItemIcon/evening_orb': lambda: Thing(
        *orb(('#ff9a6a', '#5a3aa8'), SILVER), crescent('#fff0b8', radius=0.34, thick=0.12).at(0, 0, 0.8).shining(), tilt=12
    ),
    'ItemIcon/blessing': lambda: Thing(
        *clover(Material('#7cf08a', '#2aa050', gloss=0.35)), sparkle(-0.68, 0.72, size=0.3, colour='#fff8c0'), turn=-20, tilt=10
    ),
    'ItemIcon/dust': dust,
    'ItemIcon/soul_stone': soul_stone,
    'ItemIcon/heart': lambda: Thing(full_heart(), turn=-22, tilt=8),
    'ItemIcon/letter': lambda: letter(PAPER, Material('#e85048', '#a82430', gloss=0.3)),
    'ItemIcon/sealed_letter': lambda: letter(Material('#e4d0ff', '#b090e8'), GOLD, relief(star(5, 0.22, 0.1), WINE, 0.06)),
    'ItemIcon/energy': lambda: lightning(('#fff08a', '#ffb01c'), Material('#f08a20', '#c05a18', gloss=0.2)),
    'ItemIcon/stamina': lambda: lightning(('#c8ff8a', '#4cc83c'), Material('#2c9a4c', '#1c6a3c', gloss=0.2)),
    'ItemIcon/pet_food': meat,
    'ItemIcon/pet_soul': pet_soul,
    'ItemIcon/token': lambda: token(GOLD, WINE, relief(star(5, 0.56, 0.26))),
    'ItemIcon/camp_token': lambda: token(
        SILVER, NIGHT,
        *(
            ball(0.15, colour, cells=3).at(0.42 * np.cos(a), 0.42 * np.sin(a), 0)
            for a, colour in zip(
                np.radians(90 + np.arange(6) * 60), ('#5c9cff', '#a87cff', '#ffb040', '#60d870', '#fff0a0', '#ff5a50')
            )
        )
    ),
    'ItemIcon/medal': lambda: medal(GOLD, ('#4c8cf0', '#2450b4'), relief(star(5, 0.56, 0.26))),
    'ItemIcon/valour_medal': lambda: medal(SILVER, ('#e85048', '#a82430'), relief(shield(0.5), WINE)),
    'ItemIcon/brick': brick,
}
