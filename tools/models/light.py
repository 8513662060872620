"""The heroes of the angels: white, gold and light blue."""
from people import *
from shapes import *

WHITE = ('#ffffff', '#c9d4ea')
GOLD = ('#ffe27a', '#dd9c34')
SKY = ('#8fd0ff', '#4a8ad4')
GLOW = '#fff3b0'


def halo(y=1.74, radius=0.17):
    return ring(radius, 0.022, GLOW).turn(-10).at(0, y, -0.03).shining()


def wings(f, colour=WHITE, tips=SKY[0], span=1.0):
    """Wings with two rows of feathers on each side, the longer ones behind."""
    feathers = []
    for count, length, wide, far, depth in ((6, 0.68, 0.075, tips, 0), (4, 0.36, 0.085, colour[0], 0.04)):
        for i in range(count):
            angle = np.radians(64 - i * 112 / count)
            root = np.array([0.1 + 0.025 * i, 0.93 - 0.045 * i, -0.22 + depth])
            way = np.array([np.cos(angle), np.sin(angle), -0.3]) * length * span * (1 - 0.08 * i)
            feather = tube(
                [root, root + way * 0.65, root + way],
                [(0.012, wide * 0.55), (0.014, wide), (0.008, 0.012)],
                colour[0],
                sides=4, edge=60,
                side=(0, 0, 1),
                ends='open',
            )
            share = (np.linalg.norm(feather.points - root, axis=1) / np.linalg.norm(way)).clip(0, 1)[:, None] ** 2
            feather.colours = feather.colours * (1 - share) + rgb(far) * share
            feathers.append(feather)
    f.joints['wings'] = (0, 0.84, -0.14)
    f.both('wings', joined(*feathers).shining(0.45))


def seraphine():
    """Seraphine: a warrior with a lance."""
    f = person('seraphine', '#ffd9b8', shirt=WHITE, trousers='#e8ecf6', boots=GOLD, sleeves=WHITE, gloves=GOLD, jaw=0.36)
    blond = ('#ffe58a', '#e0a63c')
    eyes(f, '#f0a828', size=1.12, lash='#7a4a1c')
    brows(f, '#c98a2c', tilt=0.008)
    mouth(f, smile=0.022)
    nose(f)
    cheeks(f, share=0.4)
    hair(f, blond, above=0.13)
    for side in (-1, 1):
        for x, y, z, r in (
            (0.08, 1.52, 0.2, 0.1), (0.2, 1.46, 0.17, 0.1), (0.28, 1.34, 0.11, 0.095), (0.31, 1.2, 0.05, 0.09),
            (0.28, 1.07, 0.0, 0.08),
        ):
            f.add('head', bead(r * 1.06, blond).at(side * x, y, z))
    f.add('head', ball(0.1, blond, cells=2).at(0.0, 1.56, 0.16), halo())
    wings(f)
    f.add(
        'torso',
        turned([(0.52, 0.2, 0.155), (0.58, 0.205, 0.16)], GOLD, sides=12),
        cloth(
            [(0.56, 0.2, 0.16), (0.36, 0.26, 0.23), (0.31, 0.275, 0.245)],
            WHITE, inside='#b8c6e4', arc=180, columns=12, folds=0.02, waves=6, hem=GOLD,
        ),
        plate(
            [(-0.16, 0.86), (-0.17, 0.76), (0, 0.63), (0.17, 0.76), (0.16, 0.86), (0, 0.82)], 0.05, GOLD, rise=0.025
        ).at(0, 0, 0.155),
        bead(0.045, SKY[0], flat=0.7).at(0, 0.76, 0.21).shining(0.6),
        turned([(0.87, 0.14, 0.13), (0.94, 0.13, 0.12)], GOLD),
    )
    f.both(
        'arm',
        ball((0.115, 0.085, 0.115), GOLD, cells=3).at(0.25, 0.87, 0),
        tube([(0.335, 0.68, 0.02), (0.368, 0.6, 0.055)], [0.085, 0.07], GOLD, ends='flat'),
    )
    return f


def lioren():
    """Lioren: a mage with a sun on his staff."""
    f = person('lioren', '#b9744a', shirt=WHITE, trousers=WHITE, boots=GOLD, sleeves=WHITE, jaw=0.3)
    dark = ('#5a3626', '#35201c')
    eyes(f, '#4aa8d8', size=1.0, lid=0.16, lash='#35201c')
    brows(f, dark[1], tilt=-0.006)
    mouth(f, smile=0.026, width=0.055, colour='#7a3030')
    nose(f, size=0.034)
    hair(f, dark, above=0.15, side=0.23)
    f.add(
        'head',
        *[
            ball(0.095, dark, cells=2).at(x, y, z)
            for x, y, z in (
                (0, 1.56, 0.16), (0.13, 1.54, 0.14), (-0.13, 1.54, 0.14), (0.24, 1.45, 0.1), (-0.24, 1.45, 0.1), (0, 1.6, 0.0),
                (0.14, 1.58, -0.04), (-0.14, 1.58, -0.04),
            )
        ],
        tube(
            [(-0.1, HEAD - 0.25, 0.22), (0, HEAD - 0.3, 0.26), (0.1, HEAD - 0.25, 0.22)],
            [(0.04, 0.03), (0.05, 0.06), (0.04, 0.03)], dark, sides=6,
        ),
        halo(1.74, 0.19),
        *[
            plate([(-0.02, 0), (0.02, 0), (0, 0.09)], 0.015, GLOW)
            .turn(0, 0, -a)
            .at(0.21 * np.sin(np.radians(a)), 1.72 + 0.21 * np.cos(np.radians(a)), -0.1)
            .shining()
            for a in range(-75, 76, 30)
        ]
    )
    f.add(
        'torso',
        cloth(
            [(0.62, 0.2, 0.16), (0.35, 0.28, 0.25), (0.1, 0.37, 0.37), (0.04, 0.38, 0.385)],
            WHITE, arc=180, columns=12, folds=0.03, waves=6, hem=GOLD,
        ),
        turned([(0.58, 0.206, 0.166), (0.63, 0.203, 0.163)], GOLD, sides=12),
        turned([(0.78, 0.31, 0.25), (0.9, 0.21, 0.19), (0.97, 0.14, 0.14)], SKY, sides=12),
        turned([(0.76, 0.315, 0.255), (0.79, 0.315, 0.255)], GOLD, sides=12),
        *[
            tube(
                [(side * 0.1, 0.8, 0.25), (side * 0.1, 0.55, 0.21), (side * 0.12, 0.28, 0.32)],
                [(0.045, 0.012)] * 3, GOLD, sides=4,
            )
            for side in (-1, 1)
        ]
    )
    f.both(
        'arm',
        tube([(0.3, 0.76, 0), (0.365, 0.61, 0.05)], [0.075, 0.125], WHITE, ends=('round', 'flat')),
        turned([(0, 0.128), (0.03, 0.13)], GOLD, sides=8).turn(-18, 0, 24).at(0.36, 0.605, 0.045),
    )
    return f


def halcyon():
    """Halcyon: a ranger with a bow."""
    blue = ('#4aa8f0', '#2468c0')
    cream = ('#fff4dc', '#e0c8a0')
    f = person(
        'halcyon', blue, shirt=cream, trousers=blue, boots=('#ffb03a', '#d97a1c'), sleeves=blue, gloves=blue, jaw=0.1,
        tail=(0, 0.5, -0.13),
    )
    eyes(f, '#ffb02e', size=1.08, y=HEAD + 0.03, apart=0.145, lid=0.08, slant=6, lash='#173a70')
    z = f.front(HEAD - 0.08)
    f.add(
        'head',
        tube(
            [(0, HEAD - 0.07, z - 0.06), (0, HEAD - 0.08, z + 0.1), (0, HEAD - 0.14, z + 0.27)],
            [(0.1, 0.075), (0.06, 0.055), 0],
            ('#ffc24a', '#e8841c'),
        ).shining(0.5),
        *[spot(f.face, side * 0.15, HEAD - 0.13, (0.11, 0.07), cream[0], lift=0.004, turn=side * 20) for side in (-1, 1)],
        *[
            tube(
                [(x, 1.5, 0.06 - abs(x)), (x * 1.6, 1.66, -0.06), (x * 2, 1.74, -0.26)],
                [(0.07, 0.04), (0.06, 0.03), 0],
                blue if x else ('#8fd8ff', '#4aa8f0'),
                sides=5,
            )
            for x in (-0.09, 0.09, 0)
        ]
    )
    for side in (-1, 1):
        f.add('head', lock([(side * 0.27, 1.3, 0.02), (side * 0.36, 1.2, -0.08), (side * 0.42, 1.14, -0.2)], 0.09, cream))
    wings(f, (blue[0], blue[1]), '#ffffff', 1.1)
    f.add(
        'torso',
        turned([(0.5, 0.2, 0.16), (0.56, 0.205, 0.165)], GOLD),
        cloth([(0.54, 0.2, 0.16), (0.36, 0.25, 0.22), (0.32, 0.26, 0.23)], WHITE, arc=180, columns=10, folds=0.03, hem=GOLD),
        turned([(0.82, 0.24, 0.2), (0.92, 0.2, 0.18), (0.98, 0.14, 0.14)], cream, sides=9),
        bead(0.05, GOLD).at(0, 0.88, 0.2),
        tube([(-0.2, 0.84, 0.1), (0, 0.7, 0.18), (0.18, 0.57, 0.15)], [(0.02, 0.035)] * 3, GOLD, sides=4),
    )
    f.add(
        'tail',
        *[
            tube(
                [(0, 0.48, -0.14), (x, 0.36, -0.36), (x * 1.7, 0.3, -0.52)],
                [(0.03, 0.015), (0.07, 0.015), (0.02, 0.01)], blue, sides=4, side=(1, 0, 0),
            )
            for x in (-0.13, 0, 0.13)
        ]
    )
    return f


def vesper():
    """Vesper: a swordsman with a sabre."""
    silver = ('#f0f4ff', '#a9b4dc')
    dusk = ('#6a78d8', '#3c4596')
    f = person('vesper', '#ffe0cc', shirt=WHITE, trousers=dusk, boots=WHITE, sleeves=dusk, gloves=GOLD, jaw=0.42)
    eyes(f, '#8a6ae8', size=1.08, lid=0.1, slant=4, lash='#3c4070')
    brows(f, silver[1], tilt=0.014)
    mouth(f, smile=0.012, width=0.04)
    nose(f, size=0.024)
    hair(f, silver, above=0.15)
    for side in (-1, 1):
        f.add(
            'head',
            tube(
                [(side * 0.27, HEAD - 0.04, 0.0), (side * 0.42, HEAD + 0.03, -0.06), (side * 0.58, HEAD + 0.14, -0.14)],
                [(0.04, 0.075), (0.03, 0.05), 0],
                '#ffe0cc', sides=6,
            ),
            lock(
                [(side * 0.02, 1.56, 0.15), (side * 0.15, 1.5, 0.28), (side * 0.26, 1.3, 0.23), (side * 0.3, 0.94, 0.14)],
                0.075, silver,
            ),
        )
    f.add(
        'head',
        cloth(
            [(1.36, 0.27, 0.25), (1.1, 0.29, 0.28), (0.8, 0.25, 0.28), (0.58, 0.16, 0.26)],
            silver, arc=65, columns=6, folds=0.02, thick=0.06,
        ),
        tube([(-0.13, 1.44, 0.29), (0, 1.43, 0.325), (0.13, 1.44, 0.29)], [0.014] * 3, GOLD, sides=4, steps=2),
        bead(0.035, '#8a6ae8').at(0, 1.425, 0.335).shining(0.5),
    )
    f.add(
        'torso',
        turned([(0.5, 0.19, 0.155), (0.56, 0.195, 0.16)], GOLD),
        cloth(
            [(0.55, 0.195, 0.155), (0.4, 0.25, 0.21), (0.3, 0.27, 0.23), (0.26, 0.275, 0.235)],
            dusk, inside='#2a3070', arc=150, columns=12, folds=0.02, waves=6, hem=GOLD,
        ),
        plate(
            [(-0.14, 0.86), (-0.14, 0.72), (0, 0.6), (0.14, 0.72), (0.14, 0.86), (0, 0.8)], 0.05, dusk, rise=0.02
        ).at(0, 0, 0.15),
        turned([(0.87, 0.15, 0.14), (0.96, 0.14, 0.13)], GOLD),
    )
    f.both(
        'arm',
        *[
            tube(
                [(0.2, 0.9 - i * 0.05, 0), (0.31 + i * 0.02, 0.93 - i * 0.06, 0), (0.43 - i * 0.01, 0.9 - i * 0.09, 0)],
                [(0.1, 0.03), (0.09, 0.03), 0],
                GOLD if i else WHITE, sides=6,
                side=(0, 0, 1),
            )
            for i in range(2)
        ]
    )
    f.add(
        'cloak',
        cloth(
            [(0.92, 0.16, 0.15), (0.7, 0.26, 0.24), (0.4, 0.33, 0.33), (0.14, 0.38, 0.4), (0.09, 0.39, 0.41)],
            ('#fdfdff', '#b9c6ee'),
            inside=dusk[0],
            arc=72, columns=9, folds=0.05, waves=7, hem=GOLD,
        ),
    )
    return f


def candlewing():
    """Candlewing: a mage with a candlestick."""
    fluff = ('#fff2dc', '#dcc09a')
    amber = ('#ffb347', '#e0662a')
    f = person('candlewing', '#ffe6d0', shirt=fluff, trousers='#8a5a4c', boots=fluff, sleeves='#8a5a4c', gloves=fluff, jaw=0.36)
    eyes(f, '#e8662a', size=1.2, pupil=1.25, lash='#6a3a2c')
    brows(f, '#c98a5a', tilt=-0.01, width=0.026)
    mouth(f, smile=0.026, width=0.04)
    nose(f, size=0.022)
    cheeks(f, share=0.55)
    hair(f, amber)
    for side in (-1, 1):
        f.add(
            'head',
            lock(
                [(side * 0.01, 1.56, 0.16), (side * 0.14, 1.5, 0.29), (side * 0.26, 1.36, 0.25), (side * 0.31, 1.16, 0.17)],
                0.085, amber,
            ),
            tube(
                [(side * 0.09, 1.54, 0.1), (side * 0.16, 1.72, 0.16), (side * 0.3, 1.84, 0.24)],
                [0.02, 0.016, 0.012], '#8a5a4c', sides=5,
            ),
            *[
                tube(
                    [
                        (side * (0.13 + 0.04 * i), 1.66 + 0.045 * i, 0.14 + 0.025 * i),
                        (side * (0.2 + 0.06 * i), 1.6 + 0.06 * i, 0.2 + 0.03 * i),
                    ],
                    [(0.02, 0.01), (0.012, 0.008)],
                    fluff, sides=4, ends='open',
                )
                for i in range(4)
            ]
        )
    f.add(
        'head',
        turned([(1.55, 0.06), (1.71, 0.052)], ('#fffaf0', '#e8d8c0'), sides=8),
        tube([(0, 1.7, 0), (0, 1.8, 0), (0.02, 1.93, 0)], [0.03, 0.052, 0], ('#ffe98a', '#ff9a2e'), sides=6, steps=2).shining(),
    )
    upper = [(0.04, 0), (0.2, 0.36), (0.46, 0.52), (0.66, 0.44), (0.62, 0.14), (0.36, -0.06)]
    lower = [
        (0.04, -0.02), (0.34, -0.1), (0.48, -0.26), (0.4, -0.46), (0.24, -0.42), (0.08, -0.2),
    ]
    pieces = [
        plate(upper, 0.03, amber),
        plate(lower, 0.03, ('#ff8a4a', '#c4442a')),
        *[
            plate([(x + r * np.cos(a), y + r * np.sin(a)) for a in np.radians(range(0, 360, 45))], thick, colour, bevel=0)
            for x, y, r, thick, colour in (
                (0.46, 0.28, 0.11, 0.045, '#7a2c2a'), (0.46, 0.28, 0.07, 0.055, '#fff2dc'), (0.46, 0.28, 0.03, 0.065, '#3a2030'),
                (0.3, -0.26, 0.07, 0.045, '#ffd98a'),
            )
        ],
    ]
    f.joints['wings'] = (0, 0.84, -0.14)
    f.both('wings', joined(*pieces).turn(0, 22).at(0.05, 0.82, -0.2).shining(0.5))
    f.add(
        'torso',
        cloth([(0.6, 0.18, 0.15), (0.42, 0.28, 0.25), (0.3, 0.32, 0.29)], amber, arc=180, columns=12, folds=0.04, waves=6),
        *[bead(0.088, fluff).at(0.17 * np.sin(a), 0.92, 0.15 * np.cos(a)) for a in np.radians(range(0, 360, 45))],
        turned([(0.57, 0.19, 0.16), (0.62, 0.187, 0.157)], '#8a5a4c')
    )
    return f.grown(0.96)
