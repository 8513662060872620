"""Symbols on buttons and in lists. Each function returns shapes of about 2 units in height."""
from things.parts import *

CLOTH_RED, CLOTH_BLUE, CLOTH_GREEN, CLOTH_VIOLET = (Material(*colours, gloss=0.1) for colours in (RED, BLUE, GREEN, VIOLET))
WHITE = Material('#ffffff', '#cfd8ea', gloss=0.2)


# ---- Honours
@icon_view(0, 14)
def trophy(material=GOLD, *mark):
    cup = turned(
        [(-0.1, 0.2), (0.05, 0.42), (0.4, 0.62), (0.98, 0.7), (1.0, 0.6), (0.9, 0.58)],
        material, sides=18, ends=('flat', 'open'), steps=2, edge=60,
    )
    stand = turned([(-0.95, 0.56), (-0.72, 0.56), (-0.7, 0.4), (-0.56, 0.4), (-0.44, 0.13), (-0.08, 0.16)], material, sides=16)
    handles = [
        tube([(s * 0.62, 0.76, 0), (s * 1.06, 0.8, 0), (s * 0.98, 0.32, 0), (s * 0.42, 0.14, 0)], [0.075] * 4, material, steps=4)
        for s in (-1, 1)
    ]
    return [
        cup, stand, *handles,
        hole(0.6, 0.6, colour='#a86420').at(0, 0.9, 0),
        turned([(-0.94, 0.58), (-0.76, 0.58)], DARK_WOOD, sides=16),
        *(
            mark or [
                plate(
                    star(5, 0.3, 0.14), 0.1, Material('#fff6d0', '#ffdc80', gloss=0.3, metal=0.4), rise=0.04, bevel=0.02
                ).at(0, 0.46, 0.66)
            ]
        ),
    ]


@icon_view(0, 16)
def crown(material=GOLD, gems=('#f0524a', '#4c8ef0')):
    points = [
        piece
        for i in range(6)
        for piece in placed(
            [
                tube(
                    [(0, 0.1, 0.84), (0, 0.78 + 0.1 * (i % 2 == 0), 0.86)],
                    [(0.42, 0.07), (0.07, 0.05)], material, sides=4, ends='flat',
                ),
                ball(0.13, material, cells=3).at(0, 0.8 + 0.1 * (i % 2 == 0), 0.86),
                ball((0.11, 0.13, 0.07), Material(gems[i % 2], gems[i % 2], gloss=0.9), cells=2).at(0, -0.06, 0.86),
            ],
            turn=60 * i,
        )
    ]
    return [
        turned([(-0.34, 0.78), (-0.3, 0.84), (0.2, 0.86), (0.2, 0.78), (-0.3, 0.72)], material, sides=24, ends='open'),
        turned([(-0.36, 0.8), (-0.36, 0.87), (-0.24, 0.88), (-0.24, 0.8)], material, sides=24, ends='open'),
        *points,
        ball((0.74, 0.5, 0.74), CLOTH_RED, cells=5).at(0, -0.02, 0),
    ]


def place_medal(material, number):
    """A medal for the first places, with a star for each place."""
    spots = {1: [(0, 0)], 2: [(-0.28, 0), (0.28, 0)], 3: [(0, 0.26), (-0.28, -0.2), (0.28, -0.2)]}[number]
    return Thing(
        *disc(
            material,
            [
                plate(star(5, r, r * 0.46), 0.14, material, rise=0.04, bevel=0.02).at(x, y, 0)
                for x, y in spots
                for r in [0.56 if number == 1 else 0.28]
            ],
        ),
        *(
            tube(
                [(s * 0.3, -0.7, -0.1), (s * 0.62, -1.5, -0.12)],
                [(0.24, 0.03), (0.26, 0.03)], CLOTH_RED, sides=4, turn=45, square=1, side=(1, 0, 0),
            )
            for s in (-1, 1)
        ),
        turn=-18,
        tilt=6
    )


def laurel(material=GOLD):
    """A laurel wreath made of two twigs."""
    around = lambda s, a, r=0.95: (s * r * np.sin(np.radians(a)), -r * np.cos(np.radians(a)), 0)
    twigs = [tube([around(s, a) for a in range(4, 156, 16)], [0.04] * 9 + [0.02], material, sides=6) for s in (-1, 1)]
    leaves = [
        plate([(0, 0.26), (0.11, 0.02), (0.05, -0.2), (-0.05, -0.2), (-0.11, 0.02)], 0.08, material, rise=0.03, bevel=0.02)
        .at(0, 0.2, 0)
        .turn(0, 0, s * (a + 90 + lean))
        .at(*around(s, a))
        for s in (-1, 1)
        for a in range(18, 156, 17)
        for lean in (-38, 38)
    ]
    return twigs + leaves


# ---- Fighting
@icon_view(-16, 6)
def shield_of(colours=CLOTH_BLUE, *mark, rim=SILVER):
    return [
        plate(shield(1.05), 0.2, rim, bevel=0.06),
        plate(shield(0.86), 0.2, colours, rise=0.08, bevel=0.04).at(0, 0.02, 0.06),
        *(piece.at(0, 0.05, 0.24) for piece in mark),
    ]


@icon_view(-26, 8)
def helmet(plume=CLOTH_RED, material=STEEL):
    bowl = turned(
        [(-0.9, 0.62, 0.66), (-0.75, 0.66, 0.7), (-0.1, 0.74, 0.8), (0.4, 0.6, 0.66), (0.72, 0.2, 0.24)],
        material, sides=14, steps=2, edge=60,
    )
    slit = [
        plate(
            [
                (-0.5, 0.1), (0.5, 0.1), (0.46, -0.08), (0.09, -0.12), (0.08, -0.75), (-0.08, -0.75), (-0.09, -0.12),
                (-0.46, -0.08),
            ],
            0.2, '#20202e', bevel=0.02,
        ).at(0, 0, 0.72)
    ]
    trim = [
        tube([(0, -0.88, 0.72), (0, 0.1, 0.86), (0, 0.6, 0.5), (0, 0.78, 0)], [0.05] * 4, GOLD, sides=6, steps=3),
        turned([(-0.94, 0.68, 0.72), (-0.82, 0.69, 0.73)], GOLD, sides=14),
    ]
    feather = tube(
        [(0, 0.62, 0.1), (0, 1.2, -0.1), (0, 1.15, -0.75), (0, 0.4, -1.15)],
        [(0.08, 0.1), (0.16, 0.24), (0.17, 0.26), (0.06, 0.1)], plume, steps=3
    )
    return [bowl, *slit, *trim, feather]


@icon_view(-26, 12)
def target():
    rings = [
        turned([(-0.06 + 0.03 * i, r), (0.04 + 0.03 * i, r - 0.02)], colour, sides=28).turn(90)
        for i, (r, colour) in enumerate(((1.0, CLOTH_RED), (0.78, WHITE), (0.54, CLOTH_RED), (0.3, WHITE), (0.14, CLOTH_RED)))
    ]
    arrow = [
        tube([(0, 0, 0.1), (0.75, 0.6, 1.1)], [0.05, 0.05], WOOD, sides=6),
        *(
            plate(
                [(0, 0.05), (0.34, 0.16), (0.44, 0.02), (0.1, -0.05)], 0.03, CLOTH_BLUE, bevel=0.01
            ).turn(0, -40, 30).at(0.55, 0.46 + d, 0.84)
            for d in (0, 0.1)
        ),
    ]
    return rings + arrow


def skull(bone=Material('#fff6e4', '#d8c4a4', gloss=0.15), eyes='#2c1a2c'):
    face = ball((0.82, 0.74, 0.76), bone, cells=6).at(0, 0.2, 0)
    jaw = box(0.86, 0.52, 0.7, bone, bevel=0.12).at(0, -0.52, 0.14)
    return [
        face, jaw,
        *(ball((0.24, 0.26, 0.12), eyes, cells=3).at(s * 0.32, 0.06, 0.66) for s in (-1, 1)),
        plate([(-0.1, -0.08), (0.1, -0.08), (0, 0.12)], 0.1, eyes, bevel=0.01).at(0, -0.24, 0.74),
        *(box(0.035, 0.3, 0.06, eyes, bevel=0.005).at(x, -0.66, 0.48) for x in (-0.26, -0.09, 0.09, 0.26)),
    ]


@icon_view(-24, 10)
def dragon(skin=Material('#7ce070', '#2c9050', gloss=0.15), belly='#ffe9a8', eye='#ffd840'):
    """A dragon's head, turned a little to the side."""
    head = ball((0.66, 0.56, 0.6), skin, cells=5).at(0, 0.2, 0)
    snout = ball((0.44, 0.34, 0.56), skin, cells=5).at(0, -0.06, 0.56)
    jaw = ball((0.4, 0.16, 0.5), belly).at(0, -0.36, 0.44)
    horns = [
        tube(
            [(s * 0.34, 0.6, -0.1), (s * 0.62, 0.98, -0.3), (s * 0.56, 1.36, -0.62)],
            [0.15, 0.11, 0], Material('#fff0c8', '#c89858', gloss=0.2), steps=3,
        )
        for s in (-1, 1)
    ]
    frill = [
        tube(
            [(s * 0.56, 0.1 - 0.28 * i, -0.1), (s * 1.12, 0.32 - 0.4 * i, -0.4)],
            [(0.16, 0.05), 0], Material('#f0704a', '#b83a34'), sides=5,
        )
        for s in (-1, 1)
        for i in range(3)
    ]
    eyes = [
        piece
        for s in (-1, 1)
        for piece in (
            ball((0.15, 0.14, 0.08), eye, cells=3).at(s * 0.34, 0.36, 0.5).shining(0.7),
            ball((0.05, 0.12, 0.05), '#1c2018', cells=2).at(s * 0.33, 0.36, 0.565),
        )
    ]
    brows = [tube([(s * 0.12, 0.42, 0.58), (s * 0.5, 0.6, 0.42)], [0.07, 0.05], skin, sides=5) for s in (-1, 1)]
    teeth = [
        tube([(s * x, -0.28, z), (s * x, -0.46, z + 0.02)], [0.055, 0], '#ffffff', sides=5)
        for s in (-1, 1)
        for x, z in ((0.3, 0.8), (0.14, 0.98))
    ]
    return [
        head,
        snout,
        jaw,
        *horns,
        *frill,
        *eyes,
        *brows,
        *teeth,
        *(ball(0.055, '#1c4430', cells=2).at(s * 0.15, 0.08, 1.06) for s in (-1, 1)),
    ]


# ---- Marks
@icon_view(-10, 6)
def tick(colours=('#8cf070', '#2fa040')):
    return [
        cutout(
            [(-0.95, 0.02), (-0.62, 0.34), (-0.28, 0.0), (0.62, 0.86), (0.95, 0.52), (-0.28, -0.66)],
            0.36, Material(*colours, gloss=0.3), bevel=0.09,
        )
    ]


@icon_view(-10, 6)
def cross(colours=('#ff8a70', '#c82c34')):
    return [box(2.1, 0.5, 0.34, Material(*colours, gloss=0.3), bevel=0.09).turn(0, 0, a) for a in (45, -45)]


@icon_view(-18, 6)
def arrow_up(colours=('#ffd060', '#f07a24'), size=1.0):
    return [
        cutout(
            [
                (x * size, y * size)
                for x, y in ((0, 1), (0.92, 0.04), (0.42, 0.04), (0.42, -0.95), (-0.42, -0.95), (-0.42, 0.04), (-0.92, 0.04))
            ],
            0.4 * size, Material(*colours, gloss=0.3), bevel=0.09 * size,
        )
    ]


@icon_view(-12, 4)
def onward():
    return [
        cutout(
            [(x, 0.85), (x + 0.75, 0), (x, -0.85), (x - 0.36, -0.85), (x + 0.32, 0), (x - 0.36, 0.85)],
            0.34, Material('#fff0a0', '#ffb030', gloss=0.3, metal=0.3), bevel=0.08,
        )
        for x in (-0.5, 0.25)
    ]


@icon_view(-26, 8)
def changed(pieces, up=True):
    """The object with an arrow for an increase or decrease."""
    arrow = arrow_up(('#b0ff80', '#34a848')) if up else [piece.turn(0, 0, 180) for piece in arrow_up(('#ff8a70', '#c82c34'))]
    return placed(pieces, -0.22, 0.08, 0, size=0.82) + placed(arrow, 0.72, -0.42, 0.35, size=0.5)


@icon_view(-16, 6)
def question(colours=('#ffe890', '#f0a030')):
    hook = [(0.46 * np.cos(a), 0.42 + 0.44 * np.sin(a), 0) for a in np.radians((165, 125, 85, 45, 5, -35))]
    return [
        tube([*hook, (0.06, -0.06, 0), (0.0, -0.42, 0)], [0.17] * 8, Material(*colours, gloss=0.4), sides=10, steps=3),
        ball(0.2, Material(*colours, gloss=0.4)).at(0, -0.84, 0),
    ]


@icon_view(-12, 6)
def bubble(colours=WHITE, dots=('#4c8ef0',) * 3):
    outline = [
        (0.95 * np.sign(np.cos(a)) * abs(np.cos(a)) ** 0.6, 0.15 + 0.68 * np.sign(np.sin(a)) * abs(np.sin(a)) ** 0.6)
        for a in np.radians(np.arange(-100, 235, 15))
    ]
    return [
        cutout([*outline, (-0.55, -0.5), (-0.72, -0.98), (-0.2, -0.56)], 0.3, colours, bevel=0.06),
        *(ball((0.13, 0.13, 0.06), dot, cells=3).at(x, 0.15, 0.16) for x, dot in zip((-0.42, 0, 0.42), dots)),
    ]


@icon_view(0, 8)
def leafy(colour=('#8ce060', '#2f8a3c'), fruit=()):
    trunk = [
        tube([(0, -1.0, 0), (0.03, -0.4, 0), (0, 0.1, 0)], [0.24, 0.16, 0.14], WOOD, steps=2),
        *(tube([(0, -0.3, 0), (s * 0.5, 0.1, 0)], [0.1, 0.07], WOOD, sides=6) for s in (-1, 1)),
    ]
    crowns = [
        ball(r, colour).at(x, y, z)
        for x, y, z, r in ((0, 0.62, 0, 0.58), (-0.55, 0.25, 0.05, 0.44), (0.55, 0.25, 0.05, 0.44), (0.05, 0.2, 0.36, 0.4))
    ]
    return [
        *trunk, *crowns,
        *(
            ball(0.11, Material(c, c, gloss=0.6), cells=2).at(x, y, z)
            for c, (x, y, z) in zip(
                fruit, ((-0.3, 0.55, 0.52), (0.32, 0.72, 0.46), (0.05, 0.28, 0.75), (-0.65, 0.15, 0.46), (0.62, 0.2, 0.46))
            )
        ),
    ]


@icon_view(-10, 6)
def bear():
    fur, light = Material('#c88a50', '#8a5630'), Material('#f4d0a0', '#d8a870')
    return [
        ball((0.86, 0.78, 0.7), fur, cells=6),
        *(
            piece
            for s in (-1, 1)
            for piece in (
                ball((0.3, 0.3, 0.16), fur).at(s * 0.66, 0.62, -0.05),
                ball((0.18, 0.18, 0.08), light, cells=3).at(s * 0.66, 0.62, 0.09),
            )
        ),
        ball((0.4, 0.32, 0.26), light).at(0, -0.2, 0.58),
        ball((0.13, 0.09, 0.08), '#3a2418', cells=3).at(0, -0.08, 0.83),
        *(ball((0.09, 0.12, 0.06), '#2c1a14', cells=3).at(s * 0.32, 0.16, 0.62) for s in (-1, 1)),
    ]


@icon_view(0, 4, -16)
def hand(glove=Material('#ffffff', '#d4dcf0', gloss=0.15), cuff=CLOTH_RED):
    """A hand that points up."""
    fingers = [
        tube([(x, -0.1, 0.1), (x, 0.16, 0.26), (x, 0.0, 0.42)], [0.17, 0.18, 0.15], glove, steps=2) for x in (0.0, 0.3, 0.56)
    ]
    return [
        tube([(-0.32, -0.2, 0), (-0.34, 0.45, 0.02), (-0.34, 1.0, 0.02)], [0.2, 0.185, 0.17], glove, sides=10),
        box(1.2, 0.85, 0.52, glove, bevel=0.2).at(0.1, -0.3, 0),
        *fingers,
        tube([(-0.45, -0.5, 0.2), (-0.3, -0.1, 0.42), (0.05, -0.02, 0.5)], [0.2, 0.19, 0.14], glove, steps=2),
        turned([(-1.0, 0.5, 0.34), (-0.72, 0.52, 0.36)], cuff, sides=12).at(0.1, 0, 0),
    ]


@icon_view(0, 8)
def cloud(colours=WHITE):
    return [ball(r, colours).at(x, y, 0) for x, y, r in ((-0.6, -0.1, 0.38), (0, 0.12, 0.56), (0.58, -0.06, 0.42))] + [
        ball((0.95, 0.24, 0.36), colours).at(0, -0.3, 0)
    ]


@icon_view(-12, 6)
def sun_face():
    return [
        plate(star(12, 1.0, 0.66), 0.14, Material('#ffd060', '#f0902a', gloss=0.3, metal=0.4), bevel=0.03),
        ball((0.6, 0.6, 0.24), Material('#ffec90', '#ffb840', gloss=0.4), cells=5),
    ]


@icon_view(0, 4)
def two_hearts():
    return [
        *(piece.size(0.66).turn(0, 0, 14).at(-0.36, 0.16, -0.15) for piece in [full_heart('#6ab4ff', '#2c6cd0')]),
        *(piece.size(0.72).turn(0, 0, -12).at(0.34, -0.12, 0.2) for piece in [full_heart()]),
    ]


def person_bust(skin='#f4c49c', coat=CLOTH_BLUE, hair_colour='#7a4a2a'):
    return [
        ball((0.46, 0.48, 0.44), skin, cells=5).at(0, 0.42, 0),
        ball((0.5, 0.4, 0.47), hair_colour).at(0, 0.62, -0.06),
        turned([(-0.9, 0.78, 0.46), (-0.5, 0.72, 0.42), (-0.15, 0.42, 0.3), (0.0, 0.2, 0.2)], coat, sides=14, steps=2),
        *(ball((0.05, 0.075, 0.04), '#2c1c24', cells=2).at(x, 0.36, 0.42) for x in (-0.15, 0.15)),
    ]


@icon_view(0, 8)
def party():
    """A group of people."""
    looks = (('#f4c49c', CLOTH_BLUE, '#7a4a2a'), ('#d89a70', CLOTH_RED, '#3a2420'), ('#ffd8b4', CLOTH_GREEN, '#e0a840'))
    return [
        piece
        for i, (x, z, size) in enumerate(((0, 0.3, 1.0), (-0.72, -0.3, 0.84), (0.72, -0.3, 0.84)))
        for piece in placed(person_bust(*looks[i]), x, 0.06 * i, z, size=size)
    ]


@icon_view(-14, 6)
def digit_seven(colours=('#fff0a0', '#ffb030')):
    return [
        cutout(
            [(-0.7, 0.95), (0.72, 0.95), (0.72, 0.6), (0.12, -0.95), (-0.32, -0.95), (0.24, 0.52), (-0.7, 0.52)], 0.4,
            Material(*colours, gloss=0.4, metal=0.5), bevel=0.08
        )
    ]
