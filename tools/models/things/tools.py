"""Everyday objects, such as tools, bags and lanterns. Each function returns shapes of about 2 units in height."""
from things.chests import lying, present
from things.symbols import *


@icon_view(-14, 6)
def lock(is_open=False, material=GOLD):
    bow = tube(
        [
            (-0.4, 0.0, 0), (-0.4, 0.5, 0), (-0.28, 0.84, 0), (0, 0.96, 0), (0.28, 0.84, 0), (0.4, 0.5, 0),
            (0.4, 0.3 if is_open else 0.0, 0),
        ],
        [0.11] * 7, STEEL, sides=10, steps=2, ends='flat',
    )
    return [
        box(1.3, 1.05, 0.5, material, bevel=0.12).at(0, -0.42, 0),
        bow.turn(0, -35 if is_open else 0, 0, (-0.4, 0, 0)).at(0, 0.16 if is_open else 0, 0),
        ball((0.14, 0.14, 0.06), '#4a2c18', cells=3).at(0, -0.3, 0.25),
        plate([(-0.05, 0), (0.05, 0), (0.09, -0.32), (-0.09, -0.32)], 0.1, '#4a2c18', bevel=0.01).at(0, -0.34, 0.23),
    ]


@icon_view(0, 8)
def glass(lens=('#dff4ff', '#8cc8f4')):
    return [
        turned(
            [(-0.1, 0.56), (-0.1, 0.72), (0.1, 0.72), (0.1, 0.56), (-0.1, 0.56)], GOLD, sides=24, ends='open'
        ).turn(90).at(-0.25, 0.25, 0),
        turned([(-0.03, 0.58), (0.03, 0.58)], Material(*lens, gloss=1.0), sides=24).turn(90).at(-0.25, 0.25, 0),
        tube([(-0.25 + 0.52, 0.25 - 0.52, 0), (0.42, -0.42, 0)], [0.09, 0.09], GOLD),
        tube([(0.4, -0.4, 0), (0.95, -0.95, 0)], [0.14, 0.17], WOOD, sides=10),
    ]


@icon_view(-16, 8)
def gear(material=STEEL, hub=('#4c5468', '#343a4c')):
    return [
        cog(8, 1.0, 0.36, material, depth=0.22),
        turned([(0.14, 0.5), (0.24, 0.46)], material, sides=20).turn(90),
        turned([(0.2, 0.24), (0.25, 0.24)], hub, sides=16).turn(90),
    ]


@icon_view(0, 0, 36)
def wrench():
    jaw = [(0.34 * np.cos(a), 0.72 + 0.34 * np.sin(a)) for a in np.radians(np.linspace(120, 420, 12))]
    return [
        cutout([*jaw, (0.13, 0.72), (-0.13, 0.72)], 0.22, STEEL, bevel=0.04),
        box(0.28, 1.3, 0.18, STEEL, bevel=0.04).at(0, -0.2, 0),
        turned([(-0.95, 0.19), (-0.2, 0.16)], CLOTH_RED),
    ]


@icon_view(-10, 8, 36)
def hammer():
    return [
        box(1.25, 0.56, 0.56, STEEL, bevel=0.08).at(0, 0.62, 0),
        box(0.2, 0.66, 0.66, IRON, bevel=0.05).at(-0.5, 0.62, 0),
        tube([(0, -1.1, 0), (0, 0.6, 0)], [0.13, 0.11], WOOD, sides=10),
        turned([(-1.1, 0.15), (-0.6, 0.145)], LEATHER),
    ]


@icon_view(-20, 12)
def anvil():
    top = cutout(
        [
            (-1.25, 0.42), (0.85, 0.42), (0.85, 0.05), (0.3, -0.05), (0.26, -0.36), (0.56, -0.62), (0.56, -0.78), (-0.56, -0.78),
            (-0.56, -0.62), (-0.26, -0.36), (-0.3, -0.05), (-0.8, 0.12),
        ],
        0.62, IRON, bevel=0.05,
    )
    return [top, *(piece.size(0.72).turn(0, 0, -52).at(0.25, 0.85, 0.15) for piece in hammer())]


@icon_view(-24, 14)
def backpack():
    body = box(1.4, 1.5, 0.8, LEATHER, bevel=0.2)
    flap = [
        box(1.5, 0.75, 0.9, Material('#c4844c', '#8a5430', gloss=0.1), bevel=0.16).at(0, 0.46, 0.02),
        *(box(0.16, 0.62, 0.06, DARK_WOOD).at(x, 0.06, 0.48) for x in (-0.38, 0.38)),
        *(box(0.26, 0.16, 0.08, GOLD).at(x, -0.14, 0.5) for x in (-0.38, 0.38)),
    ]
    roll = [
        turned([(-0.85, 0.24), (0.85, 0.24)], CLOTH_GREEN, sides=14).turn(0, 0, 90).at(0, 0.98, 0),
        *(turned([(x - 0.05, 0.26), (x + 0.05, 0.26)], DARK_WOOD, sides=14).turn(0, 0, 90).at(0, 0.98, 0) for x in (-0.4, 0.4)),
    ]
    return [body, *flap, *roll, box(0.9, 0.5, 0.2, Material('#c4844c', '#8a5430', gloss=0.1), bevel=0.08).at(0, -0.48, 0.44)]


@icon_view(-18, 8, 8)
def list_of(*marks):
    """A sheet of paper with a list."""
    lines = [box(0.62, 0.09, 0.04, '#a88a5c', bevel=0.01).at(0.16, y, 0.07) for y in (0.42, 0.0, -0.42)]
    boxes = [piece.size(0.17).at(-0.4, y, 0.1) for y in (0.42, 0.0) for piece in tick()] + [
        box(0.2, 0.2, 0.04, '#c8a878').at(-0.4, -0.42, 0.07)
    ]
    return [
        box(1.4, 1.8, 0.1, PAPER, bevel=0.04),
        *lines, *boxes,
        *(turned([(-0.76, 0.15), (0.76, 0.15)], PAPER, sides=12).turn(0, 0, 90).at(0, y, 0.03) for y in (0.92, -0.92)),
        *marks,
    ]


def calendar(*mark, colour=CLOTH_RED):
    return [
        box(1.7, 1.7, 0.16, WHITE, bevel=0.05),
        box(1.74, 0.46, 0.2, colour, bevel=0.05).at(0, 0.66, 0),
        *(tube([(x, 0.7, 0.1), (x, 1.05, 0.1), (x, 1.05, -0.1)], [0.06] * 3, GOLD, sides=6, steps=3) for x in (-0.45, 0.45)),
        *(piece.at(0, -0.2, 0.12) for piece in mark),
    ]


@icon_view(-24, 16)
def cart(*load):
    wheels = [
        turned([(-0.07, 0.36), (0.07, 0.36)], DARK_WOOD, sides=16).turn(90).at(x, -0.62, z)
        for x in (-0.5, 0.5)
        for z in (-0.5, 0.5)
    ] + [
        turned([(0.06, 0.12), (0.1, 0.12)], GOLD).turn(90).at(x, -0.62, 0.5) for x in (-0.5, 0.5)
    ]
    tray = [
        cutout([(-0.78, -0.4), (0.78, -0.4), (0.98, 0.2), (-0.98, 0.2)], 0.86, WOOD, bevel=0.04),
        box(2.06, 0.12, 0.96, DARK_WOOD, bevel=0.03).at(0, 0.2, 0),
        tube([(0.95, 0.15, 0), (1.3, 0.5, 0)], [0.06, 0.06], DARK_WOOD, sides=6),
    ]
    goods = load or [
        ball(0.34, CLOTH_RED).at(-0.5, 0.4, 0),
        ball(0.36, Material('#ffd060', '#e08a28', gloss=0.2)).at(0.05, 0.46, 0.05),
        *placed(present(CLOTH_BLUE), 0.56, 0.5, 0, turn=20, size=0.36),
    ]
    return [*wheels, *tray, *goods]


@icon_view(-14, 14)
def mug():
    """A beer mug."""
    body = turned([(-0.8, 0.62), (-0.7, 0.66), (0.5, 0.62)], Material('#ffc850', '#d8842a', gloss=0.6), sides=14)
    staves = [turned([(y, 0.69), (y + 0.14, 0.69)], WOOD, sides=14) for y in (-0.76, 0.3)]
    foam = [
        ball(r, Material('#ffffff', '#f0e4cc'), cells=3).at(x, 0.6 + y, z)
        for x, z, r, y in (
            (-0.35, 0.2, 0.3, 0), (0.3, 0.3, 0.32, 0.02), (0.02, -0.2, 0.42, 0.08), (0.35, -0.2, 0.26, 0.02),
            (-0.52, 0.42, 0.18, -0.24),
        )
    ]
    return [
        body,
        *staves,
        *foam,
        tube([(0.6, 0.25, 0), (1.08, 0.2, 0), (1.06, -0.45, 0), (0.6, -0.5, 0)], [0.1] * 4, WOOD, steps=3),
    ]


@icon_view(-16, 6, 40)
def key(material=GOLD):
    return [
        turned(
            [(-0.1, 0.26), (-0.1, 0.44), (0.1, 0.44), (0.1, 0.26), (-0.1, 0.26)], material, sides=18, ends='open'
        ).turn(90).at(0, 0.6, 0),
        tube([(0, 0.2, 0), (0, -1.0, 0)], [0.1, 0.1], material),
        *(box(0.42, 0.14, 0.16, material, bevel=0.03).at(0.24, y, 0) for y in (-0.62, -0.9)),
    ]


@icon_view(0, 12, 10)
def hourglass(sand=('#ffe080', '#e8a840')):
    frame = [turned([(y, 0.66), (y + 0.16, 0.66)], WOOD, sides=14) for y in (-1.0, 0.84)] + [
        tube([(0.52 * np.cos(a), -0.9, 0.52 * np.sin(a)), (0.52 * np.cos(a), 0.9, 0.52 * np.sin(a))], [0.06, 0.06], GOLD, sides=6)
        for a in np.radians((100, 220, 340))
    ]
    return [
        turned(
            [(-0.85, 0.48), (-0.5, 0.45), (0, 0.09), (0.5, 0.45), (0.85, 0.48)],
            Material('#e4f4ff', '#b0d4f0', gloss=0.9), sides=14, steps=3,
        ),
        *frame,
        turned([(-0.84, 0.49), (-0.6, 0.49), (-0.42, 0.3)], sand, sides=14),
        turned([(0.06, 0.13), (0.4, 0.41), (0.5, 0.46)], sand, sides=14),
    ]


@icon_view(0, 8)
def lantern():
    body = turned(
        [(-0.62, 0.3), (-0.5, 0.62), (0, 0.8), (0.5, 0.62), (0.62, 0.3)],
        Material('#ff7a50', '#d82a34', gloss=0.3), sides=12, steps=2, edge=30,
    ).shining(0.3)
    return [
        body,
        *(turned([(y, 0.34), (y + 0.14, 0.34)], GOLD, sides=12) for y in (-0.74, 0.6)),
        tube([(0, 0.7, 0), (0, 1.05, 0)], [0.05, 0.05], GOLD, sides=6),
        *(tube([(x, -0.72, 0), (x * 1.3, -1.2, 0)], [0.05, 0.06], '#ffd860', sides=5) for x in (-0.14, 0, 0.14)),
    ]


@icon_view(-10, 8)
def flag_on_pole(colours=CLOTH_RED, *mark):
    cloth_wave = cutout(
        [(0, 0.95), (0.4, 1.0), (0.8, 0.88), (1.3, 0.95), (1.1, 0.5), (1.3, 0.08), (0.8, 0.02), (0.4, 0.14), (0, 0.08)], 0.09,
        colours, bevel=0.02
    )
    return [
        turned([(-1.1, 0.07), (1.08, 0.06)], WOOD, sides=8),
        ball(0.12, GOLD, cells=3).at(0, 1.14, 0),
        cloth_wave,
        *(piece.at(0.55, 0.5, 0.08) for piece in mark),
    ]


@icon_view(0, 10)
def globe():
    lands = [
        ball((r, r * 0.8, 0.16), CLOTH_GREEN, cells=3)
        .turn(-up, turn)
        .at(
            0.86 * np.sin(np.radians(turn)) * np.cos(np.radians(up)),
            0.86 * np.sin(np.radians(up)),
            0.86 * np.cos(np.radians(turn)) * np.cos(np.radians(up)),
        )
        for turn, up, r in ((-30, 25, 0.42), (-14, -30, 0.32), (40, 10, 0.4), (46, 45, 0.26), (-62, -8, 0.26), (22, -52, 0.24))
    ]
    return [ball(0.95, Material('#6ab8ff', '#2c5cd0', gloss=0.6), cells=6), *lands]


@icon_view(-14, 6)
def magic_wheel(hub=GOLD):
    """A wheel of fortune."""
    shades = ('#f0524a', '#ffc040', '#5cc860', '#4c8ef0', '#a66af0', '#ff9040', '#50c8d0', '#f07ab0')
    fields = [
        plate(
            [
                (0, 0),
                *((0.86 * np.cos(a), 0.86 * np.sin(a)) for a in np.radians((45 * i, 45 * i + 15, 45 * i + 30, 45 * i + 45))),
            ],
            0.12, shade, bevel=0.004,
        )
        for i, shade in enumerate(shades)
    ]
    return [
        turned([(-0.12, 0.85), (-0.1, 1.0), (0.1, 1.0), (0.12, 0.85)], GOLD, sides=32, ends='open').turn(90),
        *fields,
        ball((0.2, 0.2, 0.14), hub, cells=3).at(0, 0, 0.08),
        plate([(-0.17, 1.24), (0.17, 1.24), (0, 0.8)], 0.14, CLOTH_RED, bevel=0.02).at(0, 0, 0.16),
    ]


@icon_view(-16, 16)
def bars():
    """Growing stacks of coins with an arrow."""
    return [
        piece
        for x, count in ((-0.7, 2), (0, 4), (0.7, 7))
        for i in range(count)
        for piece in [lying(x, 0, y=-0.8 + 0.2 * i).size(1, 1, 1)]
    ] + [piece.size(0.36).at(-0.35, 0.62, 0.2) for piece in arrow_up(('#a0f080', '#34a848'))]
