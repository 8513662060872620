"""Swords, armour, rings and boots, each in six materials, and the artifacts."""
from things.parts import *


class Made:
    """The materials of a set. rank: how elaborate it is. crest: a function that makes its sign, which is about 1 unit high."""

    def __init__(self, rank, main, trim, cloth, crest=None):
        self.rank = rank
        self.main = main
        self.trim = trim
        self.cloth = cloth
        self.crest = crest or (lambda: [])

    def sign(self, size, x=0, y=0, z=0):
        return [piece.size(size).at(x, y, z) for piece in self.crest()]


def _sun():
    return [
        plate(star(10, 0.62, 0.36), 0.12, Material('#ffe27a', '#ff9a2a', gloss=0.3, metal=0.6), bevel=0.03),
        ball((0.3, 0.3, 0.2), Material('#ff8a5a', '#e02a3a', gloss=0.9)).at(0, 0, 0.06),
    ]


def _moon():
    return [
        crescent(Material('#ffffff', '#b4c8f8', gloss=0.4, metal=0.6), radius=0.38, thick=0.17),
        ball((0.15, 0.15, 0.12), Material('#8ad8ff', '#3a78f0', gloss=0.9), cells=3).at(0.16, 0, 0),
    ]


def _star():
    return [
        plate(star(5, 0.66, 0.3), 0.16, Material('#fffbe0', '#ffd860', gloss=0.3, metal=0.5), rise=0.08, bevel=0.03).shining(0.3)
    ]


SETS = {
    'wooden': Made(0, WOOD, DARK_WOOD, '#9a8458'),
    'iron': Made(1, IRON, LEATHER, '#6f4a34'),
    'steel': Made(
        2, STEEL, BRONZE, ('#4c8ef0', '#2a55b4'), lambda: [ball((0.3, 0.3, 0.2), Material('#7fd4ff', '#2a78d8', gloss=0.9))]
    ),
    'moonlight': Made(3, Material('#a4b8ff', '#5468dc', gloss=0.5, metal=0.7), SILVER, ('#4a58c0', '#2c3284'), _moon),
    'sunfire': Made(4, Material('#ffc45a', '#e8602a', gloss=0.5, metal=0.8), GOLD, ('#e0443a', '#961f36'), _sun),
    'starfall': Made(
        5,
        Material('#c8a0ff', '#5a2cc8', gloss=0.6, metal=0.7),
        Material('#fff0b8', '#f0b850', gloss=0.5, metal=0.8),
        ('#5a2c9c', '#34186a'), _star,
    ),
    'slot': Made(2, Material('#8494b8', '#5c6b90', gloss=0.1), Material('#6d7ca0', '#4b5980', gloss=0.1), ('#5c6b90', '#47557a')),
}


def sword(made):
    rank = made.rank
    wide = 0.23 + 0.01 * rank
    path = [(0, 0.2, 0), (0, 0.5, 0), (0, 1.1, 0), (0, 1.6, 0), (0, 1.98, 0)]
    waves = {4: (0.9, 0.62, 1.15, 0.7, 0), 5: (0.62, 0.85, 1.3, 0.86, 0)}.get(rank, (1, 1, 0.97, 0.92, 0))  # flames, stars
    blade = [tube(path, [(wide * w, 0.08) for w in waves[:4]] + [0], made.main, sides=4 if rank else 8, ends='flat', edge=20)]
    if rank > 1:
        blade.append(
            tube(
                [(0, 0.2, 0), (0, 1.35, 0)],
                [(0.05, 0.095), 0],
                Material(mixed(made.main[0], '#ffffff', 0.6), made.main[0], gloss=0.3),
                sides=4, ends='flat', edge=20,
            )
        )
    reach = 0.44 + 0.03 * rank
    lift = (0, 0, 0.08, 0.2, 0.16, 0.26)[rank]
    guard = tube(
        [(-reach, 0.16 + lift, 0), (-reach * 0.5, 0.14, 0), (0, 0.12, 0), (reach * 0.5, 0.14, 0), (reach, 0.16 + lift, 0)],
        [0.06 if rank > 2 else 0.1, 0.105, 0.12, 0.105, 0.06 if rank > 2 else 0.1],
        made.trim, sides=6, steps=2,
    )
    grip = tube([(0, -0.42, 0), (0, 0.08, 0)], [0.095, 0.1], made.cloth)
    rings = [turned([(y, 0.11), (y + 0.05, 0.11)], made.trim, sides=8) for y in (-0.32, -0.16, 0.0)] if rank else []
    return Thing(
        *blade, guard, grip, *rings, ball(0.16, made.trim, cells=3).at(0, -0.5, 0), *made.sign(0.5, 0, 0.16, 0.12), roll=42,
        tilt=0, turn=-18,
    )


def mail(made):
    """A breastplate with shoulders, a collar and a skirt of leather or cloth."""
    rank = made.rank
    chest = turned(
        [(-0.62, 0.56, 0.42), (-0.3, 0.58, 0.44), (0.1, 0.74, 0.54), (0.42, 0.76, 0.5), (0.66, 0.5, 0.36), (0.74, 0.32, 0.28)],
        made.main, sides=12,
        ends=('flat', 'open'),
        edge=50,
    )
    ridge = [tube([(0, -0.55, 0.42), (0, 0.1, 0.55), (0, 0.5, 0.46)], [0.03, 0.045, 0.02], made.main, sides=4)]
    if not rank:  # gaps between planks
        ridge = [
            tube(
                [(x, -0.6, 0.42 - abs(x) * 0.3), (x * 1.2, 0.1, 0.53 - abs(x) * 0.35), (x * 1.1, 0.55, 0.42 - abs(x) * 0.3)],
                [0.02, 0.02, 0.02],
                made.trim, sides=4,
            )
            for x in (-0.36, -0.12, 0.12, 0.36)
        ]
    collar = turned(
        [(0.66, 0.4, 0.34), (0.82, 0.4, 0.33), (0.82, 0.31, 0.25), (0.6, 0.3, 0.24)], made.trim, sides=12, ends='open'
    )
    belt = turned([(-0.7, 0.6, 0.46), (-0.54, 0.6, 0.46)], made.trim, sides=12)
    skirt = [box(0.3, 0.5, 0.07, made.cloth, bevel=0.03).turn(-12).at(0, -0.88, 0.5).turn(0, a) for a in (-66, -33, 0, 33, 66)]
    shoulders = []
    for side in (-1, 1):
        for i in range(2 if rank > 1 else 1):
            shoulders.append(
                ball((0.36 - 0.05 * i, 0.26, 0.38 - 0.04 * i), made.main if i == 0 else made.trim)
                .warp(lambda x, y, z: (x, y.clip(-0.1), z))
                .turn(0, 0, -24 * side)
                .at(side * (0.84 + 0.08 * i), 0.42 - 0.2 * i, 0)
            )
        if rank > 2:  # horns, rays, wings
            for j in range(rank - 2):
                shoulders.append(
                    tube(
                        [
                            (side * 0.9, 0.56, -0.05 * j),
                            (side * (1.05 + 0.1 * j), 0.8 - 0.12 * j, -0.05),
                            (side * (1.12 + 0.16 * j), 1.08 - 0.2 * j, -0.05),
                        ],
                        [0.09, 0.07, 0],
                        made.trim, sides=6, steps=2,
                    )
                )
    return Thing(
        chest, *ridge, collar, hole(0.35, 0.28).at(0, 0.78, 0), belt, *skirt, *shoulders, *made.sign(0.52, 0, 0.14, 0.6),
        turn=-16, tilt=10,
    )


def ring_of(made):
    rank = made.rank
    band = turned(
        [(-0.15, 0.66), (-0.17, 0.78), (-0.1, 0.86), (0.1, 0.86), (0.17, 0.78), (0.15, 0.66), (-0.15, 0.66)], made.main, sides=28,
        ends='open', edge=45
    ).turn(90)
    seat = turned([(0.74, 0.2), (0.84, 0.34), (1.0, 0.4)], made.trim)
    stone = {
        0: [ball((0.3, 0.18, 0.3), made.trim, cells=3).at(0, 1.02, 0)],
        1: [box(0.44, 0.24, 0.44, made.main, bevel=0.06).at(0, 1.02, 0)],
    }.get(rank)
    if not stone:
        shades = {2: BLUES, 3: BLUES, 4: REDS, 5: VIOLETS}[rank] if made.crest() else ('#8494b8', '#6d7ca0')
        stone = [faceted(turned([(0.9, 0.2), (1.06, 0.4), (1.18, 0.4), (1.36, 0.24)], '#ffffff', sides=8, edge=1), *shades)]
        stone += [
            tube(
                [(0.3, 0.86, 0), (0.44, 1.0, 0), (0.36, 1.24, 0)], [0.07, 0.07, 0.04], made.trim, sides=6, steps=2
            ).turn(0, 45 + a * 90)
            for a in range(4)
        ]
    sides = [piece.size(0.5).at(0, 0.86, 0.12).turn(0, 0, a) for a in (46, -46) for piece in made.crest()] if rank > 2 else []
    return Thing(band, seat, *stone, *sides, turn=-34, tilt=16, roll=6)


def boot(made):
    """A boot with its tip to the left and forwards."""
    rank = made.rank
    leg = turned([(0.1, 0.38, 0.44), (0.35, 0.36, 0.4), (0.75, 0.4, 0.42), (1.25, 0.47, 0.5)], made.main, sides=14, edge=60)
    foot = (
        ball((0.4, 0.42, 0.82), made.main, cells=6)
        .at(0, 0.08, 0.42)
        .warp(lambda x, y, z: (x * (1 - 0.16 * (z > 0.6)), np.maximum(y, 0) * (1 - 0.22 * (z / 1.2).clip(0, 1)), z))
    )
    sole = ball((0.46, 0.4, 0.9), made.trim, cells=6).at(0, 0, 0.4).warp(lambda x, y, z: (x, y.clip(-0.12, 0.05), z))
    cuff = turned(
        [(1.14, 0.5, 0.53), (1.2, 0.56, 0.58), (1.42, 0.6, 0.62), (1.44, 0.46, 0.48), (1.2, 0.4, 0.42)],
        made.trim if rank else made.cloth, sides=14, ends='open',
    )
    strap = [turned([(y, 0.41, 0.455), (y + 0.12, 0.42, 0.46)], made.trim, sides=14) for y in ((0.44, 0.78) if rank else (0.5,))]
    toe = [
        ball((0.33, 0.3, 0.36), made.trim).at(0, 0.06, 0.98).warp(lambda x, y, z: (x, np.maximum(y, 0.0), z))
    ] if rank > 1 else []
    wings = (
        [
            tube(
                [(0.42, 0.98, -0.15), (0.6, 1.12 - 0.22 * i, -0.5), (0.66, 1.3 - 0.3 * i, -0.95 + 0.12 * i)],
                [(0.03, 0.12), (0.03, 0.14), 0],
                made.trim, sides=6, steps=2,
            )
            for i in range(3)
        ]
        if rank > 3
        else []
    )
    wings += [wing.mirrored() for wing in wings]
    return Thing(
        leg, foot, sole, cuff,
        hole(0.47, 0.49).at(0, 1.36, 0),
        *strap, *toe, *wings,
        *(piece.turn(0, 90).at(0.45, 0.9, 0.06) for piece in made.sign(0.5)),
        turn=52, tilt=18,
    )


# ---- Artifacts
def lamp():
    """The lamp of dawn: an oil lamp with a long spout."""
    body = turned(
        [(-0.5, 0.42), (-0.42, 0.5), (-0.36, 0.26), (-0.24, 0.3), (0.0, 0.72), (0.2, 0.7), (0.36, 0.4), (0.4, 0.14), (0.56, 0.1)],
        GOLD, sides=16,
    )
    spout = tube([(-0.5, 0.02, 0), (-0.95, 0.1, 0), (-1.2, 0.4, 0)], [0.2, 0.13, 0.12], GOLD, sides=10, steps=3)
    handle = tube([(0.6, 0.2, 0), (1.1, 0.36, 0), (1.12, -0.08, 0), (0.62, -0.1, 0)], [0.07, 0.08, 0.08, 0.06], GOLD, steps=3)
    band = turned([(0.06, 0.735), (0.14, 0.735)], Material('#e8484a', '#a82a48', gloss=0.4), sides=16)
    return Thing(
        body, spout, handle, band, ball(0.1, GOLD, cells=2).at(0, 0.62, 0), *(piece.at(-1.22, 0.42, 0) for piece in flame(0.62)),
        turn=-14, tilt=16
    )


def bell():
    """The drowned bell, covered with seaweed."""
    bronze = Material('#8fd0b0', '#3f8a80', gloss=0.4, metal=0.7)
    body = turned([(-0.72, 0.86), (-0.6, 0.84), (-0.4, 0.66), (0.1, 0.5), (0.46, 0.42), (0.66, 0.2)], bronze, sides=16, edge=60)
    weed = [
        tube(
            [(0.2, 0.55, 0.3), (0.42, 0.1, 0.46), (0.34, -0.3, 0.66), (0.5, -0.8, 0.72)],
            [(0.07, 0.03), (0.09, 0.03), (0.08, 0.03), 0],
            ('#6cd060', '#2a8a48'),
            sides=6, steps=3,
        )
    ]
    bands = [turned([(y, r), (y + 0.08, r - 0.02)], GOLD, sides=16) for y, r in ((-0.66, 0.885), (0.16, 0.51))]
    crown = turned(
        [(-0.05, 0.16), (-0.07, 0.24), (0.07, 0.24), (0.05, 0.16), (-0.05, 0.16)], GOLD, sides=12, ends='open'
    ).turn(90).at(0, 0.82, 0)
    return Thing(body, *bands, crown, *weed, ball(0.19, BRONZE, cells=3).at(0, -0.8, 0.1), turn=-10, tilt=4, roll=12)


def brass_heart():
    """The heart of brass: metal plates around a cogwheel."""
    shell = plate(heart(1.02), 0.42, Material('#f4c070', '#b06a30', gloss=0.45, metal=0.9), rise=0.06, bevel=0.16, edge=60)
    wheel = cog(9, 0.46, 0.16, STEEL, depth=0.24).at(0, 0.08, 0.3)
    hub = [ball((0.2, 0.2, 0.12), Material('#ff8a6a', '#e02a3a', gloss=0.9), cells=3).at(0, 0.08, 0.4).shining(0.4)]
    pipes = [
        tube([(x, 0.6, 0), (x, 0.95, -0.02), (x * 1.8, 1.1, -0.02)], [0.11, 0.1, 0.1], BRONZE, steps=2) for x in (-0.34, 0.34)
    ]
    rivets = [
        ball(0.055, GOLD, cells=2).at(x, y, 0.24)
        for x, y in ((-0.72, 0.34), (0.72, 0.34), (-0.42, -0.32), (0.42, -0.32), (0, -0.7))
    ]
    return Thing(shell, wheel, *hub, *pipes, *rivets, turn=-22, tilt=8)


def horn():
    path = [(-0.95, 0.5, 0), (-0.85, -0.1, 0), (-0.3, -0.52, 0), (0.35, -0.4, 0), (0.85, 0.15, 0), (1.0, 0.55, 0)]
    body = tube(
        path, [0.09, 0.14, 0.21, 0.29, 0.38, 0.46], Material('#fff0d0', '#c08a58', gloss=0.3), sides=14, steps=3,
        ends=('flat', 'open'),
    )
    mouth = [
        tube([(0.98, 0.5, 0), (1.03, 0.63, 0)], [0.5, 0.51], GOLD, sides=14, ends='open'),
        tube([(0.95, 0.42, 0), (1.0, 0.56, 0)], [0.43, 0.47], '#4a2c20', sides=14, ends='flat'),
    ]
    bands = [
        tube([(-0.95, 0.44, 0), (-0.965, 0.62, 0)], [0.13, 0.12], GOLD, sides=10, ends='flat'),
        tube([(-0.38, -0.5, 0), (-0.2, -0.54, 0)], [0.235, 0.25], GOLD, sides=12, ends='flat'),
    ]
    cord = tube(
        [(-0.92, 0.3, 0.05), (-0.4, 0.95, 0.02), (0.3, 0.8, 0), (0.74, 0.2, 0)],
        [0.045] * 4, ('#3fae5c', '#1f7a44'), sides=6, steps=4,
    )
    return Thing(body, *mouth, *bands, cord, turn=-14, tilt=24)


def feather(colour=('#ffffff', '#9cc8ff'), tip='#ffd35a'):
    """The first feather."""
    vane = []
    count = 9
    for side in (-1, 1):
        for i in range(count):
            y = -0.55 + i * 0.16
            length = 0.5 * np.sin(np.pi * min(1, (i + 2.2) / (count + 2.4))) ** 0.8
            shade = mixed(mixed(colour[1], colour[0], i / count), tip, max(0, (i - 5) / 4))
            vane.append(
                tube(
                    [(0.02 * side, y, 0), (side * length * 0.7, y + 0.22, 0.03), (side * length, y + 0.5, 0)],
                    [(0.03, 0.025), (0.13, 0.03), (0.02, 0.01)],
                    Material(shade, shade, gloss=0.2), sides=6, steps=2,
                    side=(0, 1, 0),
                )
            )
    shaft = tube([(0.1, -1.15, 0), (0, -0.5, 0.03), (0, 0.95, 0.05)], [0.045, 0.05, 0.015], GOLD, sides=6, steps=3)
    return Thing(*vane, shaft, sparkle(0.62, 0.85, z=0.2, size=0.24, colour='#fff4b0'), roll=30, turn=-14, tilt=4)


def coal():
    """Endless coal with glowing cracks."""
    rock = faceted(
        ball((0.85, 0.62, 0.72), cells=3, square=0.15).warp(
            lambda x, y, z: (x + 0.12 * np.sin(5 * y + 3 * z), y + 0.1 * np.sin(4 * x + 1), z + 0.1 * np.sin(6 * x))
        ),
        '#4a4656', '#363340', '#5c586a', '#2a2732', gloss=0.35,
    )
    lines = (
        ((-0.3, 0.1, 0.7), (0.0, -0.1, 0.76)),
        ((0.0, -0.1, 0.76), (0.3, 0.06, 0.68)),
        ((0.0, -0.1, 0.76), (-0.08, -0.42, 0.58)),
        ((0.3, 0.06, 0.68), (0.55, -0.12, 0.52)),
    )
    cracks = [tube(line, [0.06, 0.05], ('#ffd060', '#ff7a20'), sides=5).shining() for line in lines]
    return Thing(rock, *cracks, *(piece.at(0.02, 0.36, -0.05) for piece in flame(0.72)), turn=-12, tilt=14)


def crystal(shades=BLUES):
    return Thing(
        stone(shades).at(0, 0, 0),
        stone(shades, width=0.6, height=0.95).turn(0, 20, -24).at(-0.38, 0.02, 0.16),
        stone(shades, width=0.55, height=0.8).turn(0, 10, 26).at(0.4, 0.0, 0.2),
        faceted(turned([(-0.1, 0.7), (0.08, 0.62), (0.2, 0.3)], '#ffffff', sides=8, edge=1), '#8088a0', '#6c748c', gloss=0.0),
        sparkle(0.32, 1.2, z=0.4, size=0.24),
        turn=-10, tilt=16,
    )


PICTURES = {
    f'ItemIcon/{name}_{kind}': lambda make=make, made=made: make(made)
    for name, made in SETS.items()
    if name != 'slot'
    for kind, make in (('sword', sword), ('mail', mail), ('ring', ring_of), ('boots', boot))
}
PICTURES |= {
    f'ItemIcon/slot_{kind}': lambda make=make: make(SETS['slot'])
    for kind, make in (('weapon', sword), ('armour', mail), ('ring', ring_of), ('boots', boot))
}
PICTURES |= {
    'ItemIcon/lamp': lamp,
    'ItemIcon/bell': bell,
    'ItemIcon/gear': brass_heart,
    'ItemIcon/horn': horn,
    'ItemIcon/feather': feather,
    'ItemIcon/coal': coal,
    'ItemIcon/crystal': crystal,
}
