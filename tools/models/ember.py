"""The heroes of the demons: red skin, black iron and glowing cracks."""
from people import *
from shapes import *

RED = ('#f0503c', '#b02a2c')
IRON = ('#5a4f5c', '#2b2430')
HOT = '#ffb03a'
PELT = ('#8a5a3c', '#55331f')
IVORY = ('#fff0cf', '#cfae7a')


def horns(f, colour=IVORY, size=1.0, x=0.2, y=1.47, curl=1.0):
    for side in (-1, 1):
        f.add(
            'head',
            tube(
                [
                    (side * x, y, 0.04),
                    (side * (x + 0.12 * size), y + 0.09 * size, 0.05),
                    (side * (x + 0.17 * size * curl), y + 0.24 * size, 0.06),
                    (side * (x + 0.1 * size), y + 0.38 * size, 0.08),
                ],
                [0.075 * size, 0.065 * size, 0.045 * size, 0],
                (colour[0], colour[1]),
                sides=7, steps=2, edge=80,
            ),
        )


def gorrim():
    """Gorrim: a warrior with an axe."""
    f = person('gorrim', RED, shirt=RED, trousers=PELT, boots=RED, sleeves=RED, build=1.42, jaw=-0.1)
    f.skin = RED[0]
    eyes(f, '#ffc02e', white='#fff6c8', size=0.92, y=HEAD + 0.0, lid=0.16, lash='#3a0f16', wild=0.2, apart=0.125, slant=16)
    brows(f, '#2a1520', tilt=0.05, y=HEAD + 0.1, width=0.06)
    nose(f, size=0.055, colour='#c43430', y=HEAD - 0.08)
    f.add(
        'head',
        laid(
            f.face,
            [(-0.16, HEAD - 0.15), (0, HEAD - 0.175), (0.16, HEAD - 0.15), (0.11, HEAD - 0.23), (-0.11, HEAD - 0.23)],
            '#5a1420',
        ),
        box(0.16, 0.035, 0.03, IVORY, bevel=0.01).at(0, HEAD - 0.182, f.front(HEAD - 0.18) - 0.005).shining(0.6),
    )
    for side in (-1, 1):
        z = f.front(HEAD - 0.2)
        f.add(
            'head',
            tube(
                [
                    (side * 0.13, HEAD - 0.23, z - 0.06), (side * 0.145, HEAD - 0.17, z - 0.005),
                    (side * 0.165, HEAD - 0.09, z - 0.01),
                ],
                [0.04, 0.034, 0],
                IVORY, sides=6,
            ).shining(0.5),
            tube(
                [(side * 0.3, HEAD, 0), (side * 0.4, HEAD + 0.05, -0.03), (side * 0.48, HEAD + 0.13, -0.05)],
                [(0.05, 0.08), (0.03, 0.06), 0], RED, sides=6
            ),
        )
    hair(f, ('#3b2a3e', '#1d1424'), above=0.17, side=0.26)
    for x, z, h in ((0, 0.1, 0.2), (-0.1, 0.02, 0.16), (0.1, 0.02, 0.16), (0, -0.1, 0.15), (0.05, 0.0, 0.24)):
        f.add(
            'head',
            lock(
                [(x * 0.8, 1.5, z), (x, 1.56 + h * 0.4, z - 0.02), (x * 1.5, 1.56 + h, z - 0.1)],
                0.075, ('#4b3450', '#1d1424'), flat=0.8,
            ),
        )
    horns(f, size=1.15)
    f.add(
        'torso',
        turned([(0.42, 0.26, 0.2), (0.6, 0.31, 0.26), (0.8, 0.33, 0.25), (0.92, 0.2, 0.17)], RED, sides=12),
        turned([(0.5, 0.3, 0.25), (0.59, 0.32, 0.27)], IRON, sides=12),
        turned([(0, 0.1), (0.035, 0.08)], ('#ffd05a', '#c9802a'), sides=8).turn(90).at(0, 0.545, 0.26),
        cloth([(0.52, 0.3, 0.25), (0.32, 0.36, 0.31)], PELT, inside='#3c2416', arc=180, columns=12, folds=0.05, waves=8),
        tube(
            [(-0.3, 0.93, 0.06), (-0.08, 0.84, 0.25), (0.16, 0.66, 0.29), (0.3, 0.56, 0.2)],
            [(0.03, 0.06)] * 4, IRON, sides=4, steps=2,
        ),
    )
    f.both('leg', turned([(0.17, 0.135), (0.22, 0.14)], IRON, sides=8).at(0.17, 0, 0.01))
    f.both(
        'arm', ball((0.15, 0.13, 0.15), RED, cells=3).at(0.35, 0.86, 0),
        tube([(0.465, 0.7, 0.02), (0.505, 0.6, 0.05)], [0.12, 0.11], IRON, ends='flat')
    )
    f.add(
        'left arm',
        ball((0.18, 0.12, 0.18), PELT, cells=3).at(-0.34, 0.92, 0),
        *[
            tube([(-0.34 + x, 0.98, z), (-0.38 + x * 1.8, 1.13, z * 1.6)], [0.045, 0], IVORY, sides=5)
            for x, z in ((0, 0.1), (-0.1, 0), (0, -0.1))
        ]
    )
    return f.grown(1.08)


def flames(places, size=0.1, colours=('#ffe27a', '#ff5a2a')):
    """Flames that rise and bend backwards. places: (x, y, z, height); the height is relative to the size."""
    return [
        tube(
            [(x, y, z), (x * 1.12, y + size, z - 0.02), (x * 1.05, y + size * height, z - size * 0.9)],
            [size * 0.75, size * 0.62, 0], colours, sides=6, steps=2,
        ).shining(0.9)
        for x, y, z, height in places
    ]


def ashka():
    """Ashka: a mage with a torch."""
    skin = '#c46ad8'
    dress = ('#7a2c5c', '#3f1838')
    f = person(
        'ashka', skin, shirt=dress, trousers=dress, boots=IRON, sleeves=skin, gloves=('#ff8a3a', '#b82a3a'), jaw=0.42,
        tail=(0, 0.5, -0.13),
    )
    eyes(f, '#ffd23e', size=1.08, lid=0.12, slant=10, lash='#3a1030')
    brows(f, '#ff7a2e', tilt=0.026, width=0.03)
    mouth(f, smile=0.02, width=0.055, colour='#5a1440', askew=0.022)
    nose(f, size=0.024, colour='#a84cc0')
    hair(f, ('#ff8a2e', '#d93a2a'), above=0.15)
    f.add(
        'head',
        *flames(
            [
                (-0.2, 1.42, 0.1, 2.6), (-0.1, 1.5, 0.12, 3.2), (0.02, 1.53, 0.12, 3.8), (0.13, 1.49, 0.11, 3.2),
                (0.22, 1.4, 0.08, 2.6), (-0.14, 1.48, -0.08, 3.4), (0.14, 1.48, -0.08, 3.4), (0, 1.48, -0.16, 3.2),
            ],
            0.11,
        ),
        *[
            lock([(side * 0.25, 1.38, 0.14), (side * 0.31, 1.22, 0.14), (side * 0.29, 1.02, 0.16)], 0.075, ('#ff9a3a', '#d93a2a'))
            for side in (-1, 1)
        ]
    )
    horns(f, ('#5a4f5c', '#2b2430'), 0.85, 0.21, 1.43, 1.25)
    f.add(
        'torso',
        turned([(0.55, 0.19, 0.155), (0.61, 0.185, 0.15)], HOT),
        cloth(
            [(0.6, 0.185, 0.15), (0.36, 0.27, 0.24), (0.12, 0.36, 0.34), (0.06, 0.37, 0.35)],
            dress, inside='#ff7a2e', arc=150, columns=12, folds=0.06, waves=7,
            hem=('#ffb03a', '#ff5a2a'),
        ),
        turned([(0.76, 0.21, 0.165), (0.84, 0.205, 0.16)], HOT),
        cloth([(1.1, 0.34, 0.26), (0.94, 0.2, 0.17), (0.84, 0.2, 0.16)], dress, inside='#ff7a2e', arc=120, columns=9),
        bead(0.045, '#ff5a2a').at(0, 0.82, 0.17).shining(),
    )
    f.add(
        'tail',
        tube(
            [(0, 0.5, -0.13), (0.1, 0.34, -0.34), (0.3, 0.4, -0.46), (0.36, 0.62, -0.42)],
            [0.035, 0.03, 0.024, 0.02], skin, sides=6, steps=2,
        ),
        plate([(-0.07, 0), (0, 0.03), (0.07, 0), (0, 0.14)], 0.03, skin).at(0.36, 0.62, -0.42),
    )
    return f


def snick():
    """Snick: a small swordsman with daggers."""
    skin = ('#ff7a4a', '#c9402e')
    cloth_red = ('#5a4a78', '#382d50')
    f = person('snick', skin, shirt=cloth_red, trousers=IRON, boots=PELT, sleeves=skin, gloves=PELT, build=0.95, jaw=0.3)
    f.skin = skin[0]
    eyes(f, '#e8f03a', white='#fff8c0', size=1.1, wild=0.3, slant=14, lash='#4a1420', apart=0.125)
    brows(f, '#3a1a2c', tilt=0.045, y=HEAD + 0.1, width=0.044)
    f.add(
        'head',
        laid(
            f.face,
            [(-0.15, HEAD - 0.14), (0, HEAD - 0.185), (0.15, HEAD - 0.14), (0.08, HEAD - 0.225), (-0.08, HEAD - 0.225)],
            '#5a1420',
        ),
        *[
            tube(
                [
                    (x, HEAD - 0.155 - 0.025 * (abs(x) < 0.06), f.front(HEAD - 0.17) + 0.0),
                    (x, HEAD - 0.2, f.front(HEAD - 0.2) + 0.012),
                ],
                [0.02, 0],
                '#ffffff', sides=4,
            ).shining(0.6)
            for x in (-0.1, -0.04, 0.04, 0.1)
        ],
        tube(
            [
                (0, HEAD - 0.07, f.front(HEAD - 0.07) - 0.03), (0, HEAD - 0.06, f.front(HEAD) + 0.12),
                (0, HEAD - 0.1, f.front(HEAD) + 0.24),
            ],
            [0.06, 0.045, 0.035],
            ('#ff8a5a', '#d94a30'),
            sides=7,
        ).shining(0.4)
    )
    for side in (-1, 1):
        f.add(
            'head',
            tube(
                [(side * 0.27, HEAD, -0.02), (side * 0.48, HEAD + 0.02, -0.08), (side * 0.7, HEAD + 0.12, -0.14)],
                [(0.05, 0.1), (0.035, 0.09), 0],
                skin, sides=6,
            ),
            ring(0.045, 0.01, HOT, sides=8).turn(0, 0, 90).at(side * 0.5, HEAD - 0.08, -0.08),
        )
    f.add(
        'head',
        ball((0.33, 0.2, 0.32), cloth_red).at(0, 1.46, -0.02),
        turned([(1.4, 0.335, 0.325), (1.47, 0.335, 0.325)], HOT, sides=12).at(0, 0, -0.02),
        *[
            tube(
                [(0.05, 1.46, -0.3), (0.12 + x, 1.36, -0.42), (0.16 + 2 * x, 1.2, -0.5)],
                [(0.04, 0.02), (0.06, 0.015), (0.05, 0.01)], cloth_red, sides=4,
            )
            for x in (0, 0.09)
        ]
    )
    f.add(
        'torso',
        turned([(0.5, 0.19, 0.155), (0.56, 0.195, 0.16)], PELT),
        cloth([(0.54, 0.19, 0.155), (0.38, 0.24, 0.21)], cloth_red, arc=180, columns=10, folds=0.05, waves=6),
        turned([(0.85, 0.19, 0.17), (0.94, 0.15, 0.14)], HOT, sides=8),
        *[
            tube([(side * -0.2, 0.87, 0.08), (0, 0.72, 0.185), (side * 0.18, 0.57, 0.14)], [(0.02, 0.035)] * 3, PELT, sides=4)
            for side in (-1, 1)
        ],
        *[
            joined(
                tube([(0, 0.03, 0), (0, -0.09, 0)], [(0.024, 0.01), 0], ('#f8fbff', '#a9bcd2'), sides=4, side=(1, 0, 0)),
                tube([(0, 0.03, 0), (0, 0.09, 0)], [0.014, 0.014], IRON, sides=5),
            )
            .turn(0, 0, 35 * (1 if x < 0 else -1))
            .at(x, 0.72 + 0.75 * (abs(x) - 0.07), 0.205 - abs(x) * 0.3)
            for x in (-0.15, -0.07, 0.07, 0.15)
        ]
    )
    return f.grown(0.84)


def cinder():
    """Cinder: a ranger with a bow."""
    suit = ('#4f4560', '#2a2338')
    hot = ('#ff8a2e', '#d9382a')
    f = person('cinder', '#d98a6a', shirt=suit, trousers=suit, boots=hot, sleeves=suit, gloves=hot, jaw=0.4)
    f.add(
        'head',
        *[
            spot(f.face, side * 0.125, HEAD - 0.03, (0.13, 0.105), hot[0], lift=0.005, sides=12, turn=side * 12)
            for side in (-1, 1)
        ],
    )
    eyes(f, '#ffd23e', size=0.95, lid=0.14, slant=14, lash='#2a1420', lift=0.005)
    mouth(f, smile=-0.006, width=0.045, colour='#7a2a30')
    nose(f, size=0.026)
    black = ('#4a3a4c', '#1f1626')
    hair(f, black, above=0.15, side=0.24)
    f.add(
        'head',
        tube(
            [(0, 1.52, -0.16), (0, 1.68, -0.3), (0.04, 1.56, -0.54), (0.08, 1.2, -0.6), (0.06, 0.92, -0.52)],
            [0.09, 0.12, 0.13, 0.09, 0],
            (black[0], '#ff6a2a'),
            sides=7, steps=2,
        ),
        ring(0.085, 0.025, HOT, sides=8).turn(60).at(0, 1.58, -0.22),
        lock([(0.04, 1.55, 0.16), (-0.1, 1.52, 0.28), (-0.24, 1.4, 0.26), (-0.3, 1.16, 0.18)], 0.085, black),
        lock([(0.04, 1.55, 0.16), (0.18, 1.5, 0.25), (0.28, 1.34, 0.2)], 0.075, black),
    )
    f.add(
        'torso',
        turned([(0.5, 0.195, 0.155), (0.56, 0.2, 0.16)], hot),
        cloth([(0.53, 0.195, 0.155), (0.36, 0.25, 0.215), (0.32, 0.255, 0.22)], suit, arc=145, columns=10, folds=0.02, hem=hot),
        cloth([(1.06, 0.25, 0.22), (0.95, 0.2, 0.18), (0.86, 0.22, 0.18)], hot, inside='#7a1c22', arc=180, columns=10),
        *[
            box(0.012, 0.1, 0.012, HOT, bevel=0.004).turn(0, 0, a).at(x, y, 0.168).shining()
            for x, y, a in ((-0.03, 0.76, 30), (0.02, 0.7, -40), (-0.02, 0.64, 20))
        ],
        tube([(0.2, 0.95, -0.2), (-0.12, 0.55, -0.23)], [0.08, 0.07], PELT, sides=7, ends='flat'),
        *[
            tube([(0.2 + x, 0.93, -0.2), (0.29 + x, 1.1, -0.2)], [(0.012, 0.012), (0.045, 0.02)], HOT, sides=4).shining(0.6)
            for x in (-0.04, 0.0, 0.04)
        ]
    )
    f.both('arm', tube([(0.335, 0.68, 0.02), (0.368, 0.6, 0.055)], [0.082, 0.072], hot, ends='flat'))
    return f


def grub():
    """Grub: a warrior with a fork."""
    skin = ('#9a6af0', '#5c34a8')
    pale = '#e6d4ff'
    f = person('grub', skin, shirt=skin, trousers=skin, boots=skin, sleeves=skin, gloves=skin, build=1.25, jaw=-0.18)
    x = 0
    y = HEAD + 0.03
    f.add(
        'head',
        spot(f.face, x, y, (0.165, 0.175), '#ffffff', sides=16, flat_top=0.05),
        spot(f.face, x, y, (0.1, 0.115), ('#3ac46a', '#b0f04a'), lift=0.014, sides=14),
        spot(f.face, x, y, (0.045, 0.08), '#17111d', lift=0.02),
        spot(f.face, x + 0.05, y + 0.06, 0.03, '#ffffff', lift=0.026, sides=8).shining(),
        stroke(f.face, [(-0.17, y + 0.12), (0, y + 0.175), (0.17, y + 0.12)], 0.05, '#3f2380', lift=0.018),
    )
    f.add(
        'head',
        laid(
            f.face,
            [(-0.19, HEAD - 0.17), (0, HEAD - 0.2), (0.19, HEAD - 0.17), (0.12, HEAD - 0.265), (-0.12, HEAD - 0.265)],
            '#3a1450',
        ),
        *[
            tube(
                [(x, HEAD - (0.175 if up else 0.262), f.front(HEAD - 0.22)), (x, HEAD - 0.22, f.front(HEAD - 0.22) + 0.014)],
                [0.028, 0], '#ffffff', sides=4
            ).shining(0.6)
            for x, up in ((-0.13, 1), (-0.06, 0), (0.02, 1), (0.08, 0), (0.14, 1))
        ]
    )
    for side in (-1, 1):
        f.add(
            'head',
            tube(
                [(side * 0.16, 1.5, 0), (side * 0.24, 1.7, 0.02), (side * 0.34, 1.78, 0.06)],
                [0.035, 0.028, 0.024], skin, sides=6, steps=2,
            ),
            ball(0.06, '#b0f04a', cells=2).at(side * 0.36, 1.8, 0.07).shining(0.7),
        )
    f.add(
        'head',
        *[
            ball((r, r * 0.6, r), pale, cells=2).at(x, y, z)
            for x, y, z, r in ((0.2, 1.5, -0.1, 0.06), (-0.12, 1.56, -0.08, 0.075), (0.05, 1.5, -0.24, 0.06))
        ]
    )
    f.add(
        'torso',
        turned([(0.4, 0.25, 0.23), (0.56, 0.31, 0.28), (0.76, 0.29, 0.25), (0.93, 0.18, 0.17)], skin, sides=12, ends='round'),
        plate(
            [(0.19 * np.cos(a), 0.2 * np.sin(a)) for a in np.radians(range(0, 360, 36))], 0.05, pale, rise=0.03
        ).at(0, 0.64, 0.255),
        *[box(0.2 - i * 0.02, 0.02, 0.02, '#b89ae0', bevel=0.006).at(0, 0.72 - i * 0.075, 0.3 - i * 0.002) for i in range(3)],
        *[
            tube([(0, y, -z), (0, y + 0.06, -z - 0.12)], [0.05, 0], '#b0f04a', sides=5)
            for y, z in ((0.86, 0.18), (0.72, 0.23), (0.58, 0.26))
        ]
    )
    return f.grown(0.96)
