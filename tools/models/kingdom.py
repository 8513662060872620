"""The kingdom: steel, royal blue and gold."""
from people import *
from shapes import *

STEEL = ('#f4f8fc', '#8fa3bb')
BLUE = ('#3d86f0', '#2350b4')
GOLD = ('#ffdc6b', '#d9902a')
LEATHER = ('#8b5a36', '#5c3820')


def ada():
    """Ada Ironvow: a warrior with a sword and a shield."""
    f = person('ada', shirt=STEEL, trousers='#3b4f80', boots=STEEL, sleeves=('#3d86f0', '#2b5bb8'), gloves=LEATHER, jaw=0.36)
    brown = ('#a45f30', '#74401f')
    eyes(f, '#3f8ee8', size=1.12)
    brows(f, '#6b3a1c', tilt=0.012)
    mouth(f)
    nose(f)
    cheeks(f)
    hair(f, brown, above=0.16)
    for side in (-1, 1):  # parted in the middle, falling over the temples
        f.add(
            'head',
            lock(
                [(side * 0.02, 1.56, 0.17), (side * 0.15, 1.5, 0.28), (side * 0.27, 1.34, 0.23), (side * 0.3, 1.12, 0.14)],
                0.085, brown,
            ),
        )
    braid = [(0.2, 1.15, -0.14), (0.25, 1.03, -0.02), (0.2, 0.95, 0.13), (0.19, 0.84, 0.2), (0.18, 0.73, 0.2), (0.17, 0.66, 0.19)]
    f.add(
        'head',
        tube(braid, [0.08, 0.075, 0.06, 0.075, 0.055, 0.065], brown, sides=6),
        bead(0.05, GOLD).at(0.172, 0.64, 0.19),
        tube([(0.17, 0.62, 0.19), (0.17, 0.53, 0.2)], [0.04, 0], brown, sides=6),
    )
    f.add('head', *_crown())
    # armour
    f.add(
        'torso',
        turned([(0.5, 0.2, 0.16), (0.56, 0.21, 0.17)], LEATHER, sides=12),
        box(0.09, 0.075, 0.03, GOLD).at(0, 0.53, 0.165),
        cloth(
            [(0.54, 0.205, 0.165), (0.34, 0.265, 0.225), (0.29, 0.275, 0.235)],
            BLUE, arc=180, columns=10, folds=0.015, thick=0, hem=GOLD,
        ),
        plate([(-0.1, 0.88), (-0.13, 0.74), (0, 0.6), (0.13, 0.74), (0.1, 0.88)], 0.05, BLUE, rise=0.02).at(0, 0, 0.155),
        turned([(0.87, 0.13, 0.12), (0.95, 0.14, 0.13)], GOLD),
    )
    f.both(
        'arm',
        ball((0.125, 0.1, 0.125), STEEL, cells=3).at(0.25, 0.87, 0),
        turned([(0.8, 0.13), (0.835, 0.135)], GOLD).at(0.25, 0, 0),
        tube([(0.335, 0.68, 0.02), (0.368, 0.6, 0.055)], [0.085, 0.07], STEEL, ends='flat'),
    )
    f.add(
        'cloak',
        cloth(
            [(0.91, 0.17, 0.15), (0.75, 0.26, 0.24), (0.5, 0.34, 0.33), (0.24, 0.39, 0.41), (0.18, 0.4, 0.425)],
            BLUE, inside='#16306e', arc=85, columns=7, folds=0.035, waves=6, hem=GOLD,
        ),
    )
    # the gate on her shield
    f.add('left arm', *_gate_shield())
    return f


def tidewell():
    """Tidewell: a ranger with a harpoon."""
    coat = ('#ffd23e', '#e89a1e')
    red = ('#ff7a3c', '#c94a20')
    f = person(
        'tidewell', '#ffcfa6', shirt='#f4f6fa', trousers=('#3a6ac4', '#27488e'), boots=('#ff5a4a', '#c43434'), sleeves=coat,
        jaw=0.34,
    )
    eyes(f, '#1fb5b0', size=1.12)
    brows(f, red[1], tilt=0.004)
    mouth(f, smile=0.03, width=0.06, is_open=True)
    nose(f)
    cheeks(f, share=0.45)
    for x, y in ((-0.07, -0.1), (-0.105, -0.125), (0.07, -0.1), (0.105, -0.125)):
        f.add('head', spot(f.face, x, HEAD + y, 0.009, '#d98a5c', lift=0.008, sides=5))
    hair(f, red, above=0.12)
    for side in (-1, 1):
        f.add(
            'head',
            lock(
                [(side * 0.04, 1.5, 0.23), (side * 0.15, 1.46, 0.3), (side * 0.26, 1.3, 0.23), (side * 0.29, 1.14, 0.15)],
                0.07, red,
            ),
            tube(
                [(side * 0.28, 1.14, 0.02), (side * 0.33, 1.03, 0.05), (side * 0.33, 0.93, 0.09), (side * 0.33, 0.83, 0.12)],
                [0.06, 0.07, 0.05, 0.06],
                red, sides=6, steps=2,
            ),
            bead(0.05, BLUE[0]).at(side * 0.33, 0.8, 0.125),
            tube([(side * 0.33, 0.79, 0.12), (side * 0.35, 0.68, 0.14)], [0.05, 0], red, sides=6),
        )
    f.add(
        'head',
        turned(
            [(1.4, 0.42, 0.4, -0.05), (1.44, 0.33, 0.32), (1.58, 0.27, 0.27), (1.66, 0.12, 0.12)], coat, sides=12, edge=40
        ).turn(-12, 0, 0, (0, 1.42, 0)),
        tube([(0, 1.36, -0.22), (0, 1.28, -0.4)], [(0.28, 0.03), (0.24, 0.02)], coat, sides=6),
    )
    f.add(
        'torso',
        cloth(
            [
                (0.92, 0.17, 0.15), (0.86, 0.22, 0.175), (0.7, 0.245, 0.195), (0.5, 0.25, 0.2), (0.3, 0.3, 0.25),
                (0.26, 0.31, 0.26),
            ],
            coat, inside='#c98418', arc=152, columns=12, folds=0.01, waves=6, hem=BLUE,
        ),
        *[
            turned([(y, r, r * 0.765), (y + 0.04, r, r * 0.765)], BLUE, sides=12)
            for y, r in ((0.56, 0.186), (0.65, 0.2), (0.74, 0.209))
        ],
        turned([(0.87, 0.15, 0.14), (0.95, 0.17, 0.16)], BLUE)
    )
    f.both('arm', turned([(0, 0.085), (0.05, 0.09)], coat, sides=8).turn(0, 0, 20).at(0.345, 0.62, 0.045))
    return f


def oswin():
    """Oswin the Lamplighter: a mage with a lantern."""
    coat = ('#3f5fb8', '#26386f')
    white = ('#ffffff', '#c4cde0')
    f = person('oswin', '#f3bd97', shirt='#c9a26a', trousers='#5d5468', boots=LEATHER, sleeves=coat, gloves='#8b5a36', jaw=0.16)
    eyes(f, '#6a8fc4', size=0.95, lid=0.14, lash='#6b4a3a')
    brows(f, white[0], tilt=-0.012, y=HEAD + 0.07, width=0.05)
    nose(f, size=0.055, colour='#ee8f74')
    cheeks(f, share=0.5)
    for side in (-1, 1):
        f.add(
            'head',
            lock(
                [
                    (0, HEAD - 0.14, f.front(HEAD - 0.14) + 0.02),
                    (side * 0.1, HEAD - 0.15, 0.32), (side * 0.2, HEAD - 0.13, 0.29), (side * 0.28, HEAD - 0.07, 0.24),
                ],
                0.045, white, flat=0.8,
            ),
            ball((0.07, 0.13, 0.12), white, cells=2).at(side * 0.29, HEAD - 0.02, -0.02),
        )
    f.add(
        'head',
        ball((0.3, 0.17, 0.2), white, cells=3).at(0, HEAD - 0.1, -0.14),
        *_hat(coat, [(1.47, 0.37), (1.5, 0.37), (1.5, 0.24), (1.74, 0.27), (1.77, 0.25)], LEATHER, (1.5, 0.247, 0.06))
    )
    f.add(
        'head',
        tube([(0.0, 1.76, 0.03), (0.0, 1.86, 0.03)], [0.05, 0.045], '#fff3d0', ends='flat'),
        _flame(0.0, 1.93, 0.03, 0.055),
    )
    f.add(
        'torso',
        cloth(
            [(0.92, 0.17, 0.15), (0.84, 0.23, 0.19), (0.6, 0.245, 0.2), (0.28, 0.34, 0.3), (0.23, 0.35, 0.31)],
            coat, inside='#1b2748', arc=158, columns=12, folds=0.02, waves=6, hem=GOLD,
        ),
        turned([(0.85, 0.17, 0.16), (0.9, 0.2, 0.19), (0.97, 0.15, 0.15)], ('#ff7a5a', '#c9402e')),
        tube(
            [(0.07, 0.88, 0.18), (0.09, 0.7, 0.22), (0.1, 0.56, 0.22)],
            [(0.05, 0.02)] * 3, ('#ff7a5a', '#c9402e'), sides=4, side=(1, 0, 0),
        ),
    )
    return f


def rowan():
    """Rowan Quick: a swordsman with a rapier."""
    blond = ('#ffd668', '#c98a2c')
    f = person(
        'rowan', '#ffd0a8', shirt=('#ffffff', '#c8d2e6'), trousers=BLUE, boots=LEATHER, sleeves=('#ffffff', '#c8d2e6'),
        gloves=LEATHER, jaw=0.34
    )
    eyes(f, '#3faa5a', size=1.05, lid=0.14, slant=6)
    brows(f, '#a86c1e', tilt=0.02, width=0.036)
    mouth(f, smile=0.018, width=0.055, askew=0.035)
    nose(f)
    hair(f, blond, above=0.13)
    f.add(
        'head',
        lock([(-0.02, 1.55, 0.16), (0.13, 1.52, 0.27), (0.24, 1.4, 0.27), (0.3, 1.24, 0.2)], 0.085, blond),
        lock([(0, 1.54, 0.18), (-0.12, 1.5, 0.28), (-0.22, 1.42, 0.26)], 0.07, blond),
        *[
            lock([(side * 0.22, 1.2, -0.12), (side * 0.28, 1.06, -0.1), (side * 0.34, 0.96, -0.04)], 0.09, blond)
            for side in (-1, 1)
        ]
    )
    brim = turned([(1.46, 0.47), (1.48, 0.47)], BLUE, sides=14, edge=60).warp(
        lambda x, y, z: (x, y + 0.22 * abs(x) ** 1.5 - 0.05 * (z > 0.3), z)
    )
    hat = [
        brim,
        turned([(1.45, 0.31), (1.62, 0.27), (1.67, 0.16)], BLUE, sides=12, edge=50),
        turned([(1.48, 0.325), (1.53, 0.315)], GOLD, sides=12),
        tube(
            [(-0.26, 1.52, 0.1), (-0.36, 1.72, -0.04), (-0.4, 1.82, -0.28), (-0.34, 1.74, -0.5)],
            [(0.02, 0.03), (0.025, 0.1), (0.025, 0.11), 0],
            ('#ff6a52', '#d93a32'),
            sides=6, steps=2,
            side=(1, 0, 0),
        ),
    ]
    f.add('head', *(piece.turn(-12, 0, -5, (0, 1.45, 0)) for piece in hat))
    f.add(
        'torso',
        turned([(0.5, 0.2, 0.16), (0.57, 0.205, 0.165)], LEATHER),
        box(0.09, 0.075, 0.03, GOLD).at(0, 0.535, 0.165),
        cloth(
            [(0.9, 0.18, 0.15), (0.72, 0.23, 0.18), (0.55, 0.225, 0.185), (0.38, 0.27, 0.22)],
            BLUE, inside='#1c3a80', arc=140, columns=10, hem=GOLD,
        ),
        turned([(0.88, 0.15, 0.14), (0.94, 0.19, 0.18), (0.97, 0.13, 0.13)], '#ffffff'),
    )
    f.add(
        'cloak',
        cloth(
            [(0.96, 0.16, 0.16), (0.86, 0.32, 0.26), (0.6, 0.4, 0.34), (0.42, 0.44, 0.38), (0.37, 0.45, 0.39)],
            ('#ff6a52', '#c4302c'),
            inside='#7a1c22', arc=75, folds=0.04, waves=6, hem=GOLD,
        ).turn(0, -52),
    )
    f.both('leg', turned([(0.2, 0.1), (0.27, 0.13)], LEATHER, sides=8).at(0.12, 0, 0.01))
    return f


def hester():
    """Dame Hester: an elderly warrior with a mace."""
    grey = ('#eceaf4', '#a9a6bf')
    rose = ('#ff9ab0', '#cf5a7c')
    f = person(
        'hester', '#f6c9a8', shirt=STEEL, trousers='#6b5a7c', boots=STEEL, sleeves=('#8a7ab0', '#5f5286'), gloves=STEEL,
        build=1.08, jaw=0.16,
    )
    eyes(f, '#5a8a6a', size=0.9, lid=0.1, lash='#5a4a5c')
    brows(f, grey[1], tilt=0.02, y=HEAD + 0.075, width=0.036)
    mouth(f, smile=0.014, askew=0.012)
    nose(f, size=0.038)
    cheeks(f, share=0.45)
    for side in (-1, 1):
        f.add(
            'head',
            ring(0.1, 0.012, GOLD[0], sides=12).turn(90).at(side * 0.122, HEAD - 0.045, f.front(HEAD - 0.04) + 0.02).shining(0.4),
        )
    f.add(
        'head',
        tube(
            [(-0.03, HEAD - 0.04, f.front(HEAD) + 0.02), (0.03, HEAD - 0.04, f.front(HEAD) + 0.02)],
            [0.01, 0.01], GOLD[0], sides=4,
        ),
    )
    hair(f, grey, above=0.15, side=0.23)
    f.add(
        'head',
        ball((0.16, 0.14, 0.15), grey, cells=3).at(0, 1.62, -0.08),
        tube([(-0.26, 1.68, -0.06), (0.26, 1.58, -0.1)], [0.014, 0.014], GOLD, sides=4),
        bead(0.035, rose[0]).at(-0.27, 1.685, -0.06),
        *[lock([(side * 0.02, 1.55, 0.16), (side * 0.15, 1.51, 0.27), (side * 0.28, 1.36, 0.2)], 0.08, grey) for side in (-1, 1)]
    )
    f.add(
        'torso',
        turned([(0.5, 0.22, 0.18), (0.57, 0.225, 0.185)], LEATHER),
        cloth(
            [(0.54, 0.22, 0.175), (0.34, 0.3, 0.26), (0.28, 0.315, 0.275)],
            ('#8a7ab0', '#5f5286'), arc=180, columns=12, folds=0.02, waves=6, hem=rose,
        ),
        cloth(
            [(0.97, 0.14, 0.14), (0.9, 0.3, 0.24), (0.74, 0.36, 0.28), (0.69, 0.37, 0.29)],
            rose, inside='#a03c5c', arc=168, columns=12, folds=0.02, waves=9, hem='#ffe3ea',
        ),
        bead(0.05, GOLD).at(0, 0.86, 0.25),
    )
    f.both('arm', tube([(0.36, 0.68, 0.02), (0.395, 0.6, 0.055)], [0.09, 0.075], STEEL, ends='flat'))
    return f


def watchman():
    """The watchman: a swordsman with a halberd."""
    f = person(
        'watchman', '#f0b58c', shirt=('#3d86f0', '#2350b4'), trousers='#e9edf5', boots=LEATHER, sleeves='#e9edf5',
        gloves=LEATHER, jaw=0.1,
    )
    brown = ('#7a4a2c', '#4f2e1c')
    eyes(f, '#7a6a4a', size=0.92, lid=0.24, lash='#4f2e1c')
    brows(f, brown[0], tilt=-0.01, y=HEAD + 0.065, width=0.04)
    nose(f, size=0.05, colour='#e88a6a')
    for side in (-1, 1):
        f.add(
            'head',
            lock(
                [
                    (0, HEAD - 0.15, f.front(HEAD - 0.14) + 0.015),
                    (side * 0.09, HEAD - 0.17, 0.31), (side * 0.17, HEAD - 0.24, 0.27),
                ],
                0.045, brown, flat=0.8,
            ),
        )
    hair(f, brown, above=0.1, side=0.22)
    f.add(
        'head',
        turned(
            [(1.38, 0.43), (1.42, 0.32), (1.56, 0.29), (1.66, 0.17), (1.7, 0.05)], STEEL, sides=12, edge=35
        ).turn(-10, 0, 0, (0, 1.4, 0)),
        bead(0.045, GOLD).at(0, 1.7, -0.05),
        turned([(1.42, 0.325), (1.46, 0.32)], GOLD, sides=12).turn(-10, 0, 0, (0, 1.4, 0)),
    )
    f.add(
        'torso',
        turned([(0.5, 0.195, 0.155), (0.56, 0.2, 0.16)], LEATHER),
        box(0.08, 0.07, 0.03, GOLD).at(0, 0.53, 0.16),
        cloth([(0.53, 0.195, 0.155), (0.34, 0.245, 0.21), (0.3, 0.255, 0.22)], BLUE, arc=180, columns=10, folds=0.01, hem=GOLD),
        plate(
            [(-0.075, 0.67), (-0.095, 0.81), (-0.045, 0.75), (0, 0.83), (0.045, 0.75), (0.095, 0.81), (0.075, 0.67)],
            0.04, GOLD, bevel=0.008,
        ).at(0, 0, 0.155),
        turned([(0.86, 0.18, 0.16), (0.95, 0.13, 0.13)], STEEL),
    )
    f.both('arm', ball((0.105, 0.08, 0.11), STEEL, cells=2).at(0.25, 0.87, 0))
    return f


def _hat(colour, profile, band, place):
    """A hat made from a profile and tilted backwards. band: (height, radius, width)."""
    y, radius, high = place
    return [
        piece.turn(-10, 0, 4, (0, 1.45, 0))
        for piece in (
            turned(profile, colour, sides=12, edge=40), turned([(y, radius + 0.004), (y + high, radius + 0.01)], band, sides=12)
        )
    ]


def _flame(x, y, z, size):
    return joined(
        tube(
            [(x, y - size * 0.8, z), (x, y, z), (x + size * 0.3, y + size * 1.6, z)],
            [size * 0.5, size, 0], ('#ffe98a', '#ff9a2e'), sides=6, steps=2,
        )
    ).shining()


def _crown(colour=GOLD, gem='#3f8ee8', y=1.53, radius=0.215):
    points = [
        joined(
            tube(
                [(0, y, radius + 0.01), (0, y + 0.14 + 0.04 * (i == 0), radius + 0.05)],
                [(0.11, 0.02), (0.01, 0.01)], colour, sides=4, ends='flat',
            ),
            bead(0.028, colour).at(0, y + 0.15 + 0.04 * (i == 0), radius + 0.05),
        ).turn(0, i * 72)
        for i in range(5)
    ]
    return [
        turned([(y - 0.05, radius + 0.012), (y + 0.035, radius + 0.025)], colour, sides=12, ends='open'),
        *points,
        bead(0.045, gem).at(0, y + 0.01, radius + 0.03).shining(0.5),
    ]


def _gate_shield():
    outline = [(-0.2, 0.25), (0, 0.29), (0.2, 0.25), (0.2, -0.05), (0.12, -0.22), (0, -0.32), (-0.12, -0.22), (-0.2, -0.05)]
    inner = [(x * 0.82, y * 0.84) for x, y in outline]
    tower = [
        (-0.085, -0.11), (-0.085, 0.13), (-0.04, 0.13), (-0.04, 0.09), (0.04, 0.09), (0.04, 0.13), (0.085, 0.13), (0.085, -0.11)
    ]
    parts = [
        plate(outline, 0.06, STEEL, bevel=0.02),
        plate(inner, 0.05, BLUE, rise=0.03).at(0, 0, 0.025),
        plate(tower, 0.04, GOLD, bevel=0).at(0, 0, 0.055),
        box(0.07, 0.11, 0.02, '#16306e').at(0, -0.05, 0.08),
    ]
    return [part.turn(0, -62).at(-0.47, 0.6, 0.1) for part in parts]
