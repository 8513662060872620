"""The heroes of the undead: violet cloth, bones and green light."""
from people import *
from shapes import *

VIOLET = ('#8a5fd6', '#4a2d8c')
NIGHT = ('#4b3c78', '#2a2150')
BONE = ('#f3ead2', '#b9a98c')
GLOW = '#5dffc8'


def morrow():
    """Morrow: a mage with a staff."""
    f = person('morrow', '#b9c2e6', shirt=VIOLET, trousers=NIGHT, boots=NIGHT, sleeves=VIOLET, jaw=0.3)
    for leg in ('left leg', 'right leg'):  # longer legs would show through the robe when walking
        f.parts[leg] = [ball((0.05, 0.05, 0.05), NIGHT, cells=1).at(*f.joints[leg])]
    white = ('#f4f2ff', '#b3aede')
    eyes(f, GLOW, lid=0.18, lash='#3d2f6b')
    brows(f, white[0], tilt=-0.014, width=0.05)
    nose(f, size=0.042)
    mouth(f, smile=0.012, width=0.04)
    hair(f, white, above=0.1)
    for side in (-1, 1):
        f.add(
            'head',
            lock(
                [(side * 0.26, 1.4, 0.08), (side * 0.33, 1.25, 0.1), (side * 0.34, 1.1, 0.1), (side * 0.3, 0.9, 0.12)],
                0.09, white,
            ),
            lock([(side * 0.02, 1.1, 0.28), (side * 0.11, 1.085, 0.34), (side * 0.2, 1.12, 0.3)], 0.035, white),
        )
    f.add(
        'head',
        tube(
            [(0, 1.0, 0.2), (0, 0.93, 0.24), (0.02, 0.76, 0.25), (0.05, 0.62, 0.22)],
            [(0.13, 0.08), (0.12, 0.07), (0.07, 0.04), 0], white, steps=2,
        ),
    )
    hat = [
        turned([(1.41, 0.46, 0.46), (1.45, 0.34, 0.34), (1.47, 0.3, 0.3)], VIOLET, sides=12, edge=60),
        turned([(1.435, 0.33), (1.53, 0.285)], '#ffcf5c', ends='open'),
        tube(
            [(0, 1.44, 0), (0, 1.62, -0.01), (0.04, 1.8, -0.06), (0.13, 1.92, -0.17), (0.25, 1.88, -0.34)],
            [0.31, 0.235, 0.15, 0.09, 0.0], VIOLET, sides=10
        ),
        plate(star(5, 0.075, 0.033), 0.035, '#ffe9a0', bevel=0.006).turn(-20).at(0.02, 1.66, 0.225).shining(0.6),
        plate(star(5, 0.05, 0.022), 0.035, '#ffe9a0', bevel=0.006).turn(-10, 50).at(0.2, 1.62, 0.12).shining(0.6),
    ]
    f.add('head', *(piece.turn(-15, 0, 0, (0, 1.4, -0.1)) for piece in hat))  # tilted back to show the face
    f.add(
        'torso',
        cloth(
            [(0.62, 0.2, 0.16), (0.35, 0.27, 0.24), (0.08, 0.37, 0.37), (0.03, 0.385, 0.385)],
            VIOLET, inside='#2a1a5c', arc=180, columns=12, folds=0.03, waves=6, hem='#ffcf5c',
        ),
        turned([(0.57, 0.205, 0.165), (0.63, 0.2, 0.162)], NIGHT),
        turned([(0.8, 0.29, 0.24), (0.9, 0.2, 0.18), (0.97, 0.13, 0.13)], NIGHT),
    )
    f.both('arm', tube([(0.3, 0.76, 0), (0.36, 0.62, 0.05)], [0.075, 0.125], VIOLET, ends=('round', 'flat')))
    return f


def marrowick():
    """Marrowick: a swordsman with a scythe and a pumpkin head."""
    f = person(
        'marrowick',
        ('#ff9a2e', '#d9601a'),
        shirt=('#6a4a3a', '#402a28'),
        trousers=NIGHT, boots='#3a2a2c',
        sleeves=('#6a4a3a', '#402a28'),
        gloves='#d9b46a', jaw=0.0,
    )
    f.parts['head'].clear()
    for i in range(8):  # the ribs of a pumpkin
        f.add(
            'head',
            ball(
                (0.2, 0.275, 0.2), ('#ff9f30', '#d4581a'), cells=3
            ).at(0, 0, 0.155).turn(0, 22.5 + i * 45).at(0, HEAD - 0.02, 0).shining(0.3),
        )
    f.face = joined(*f.parts['head'])
    hot, dark = '#fff07a', '#7a2a10'
    for side in (-1, 1):
        for colour, lift, s in ((dark, 0.02, 1.22), (hot, 0.03, 1)):
            f.add(
                'head',
                laid(
                    f.face,
                    [(side * (0.14 + x * s), HEAD + 0.03 + y * s) for x, y in ((-0.075, -0.03), (0.07, 0.07), (0.075, -0.035))],
                    colour, lift
                ).shining(),
            )
    grin = [
        (-0.2, 0.05), (-0.12, 0.0), (-0.08, 0.035), (-0.03, -0.015), (0.02, 0.02), (0.07, -0.015), (0.12, 0.015), (0.2, 0.05),
        (0.13, -0.06), (0.05, -0.075), (0, -0.05), (-0.06, -0.08), (-0.13, -0.055),
    ]
    for colour, lift, s in ((dark, 0.02, 1.13), (hot, 0.035, 1)):
        f.add('head', laid(f.face, [(x * s, HEAD - 0.125 + y * s) for x, y in grin], colour, lift).shining())
    f.add(
        'head',
        tube([(0, 1.46, 0), (0.01, 1.58, 0), (0.09, 1.66, 0.03)], [0.06, 0.04, 0.045], ('#7da04a', '#4a6a2c'), sides=6),
        turned([(0.93, 0.24, 0.22), (1.02, 0.15, 0.14)], '#5a3a7c', sides=8),
    )
    cloak = ('#6a45a8', '#33205e')
    f.add(
        'cloak',
        cloth(
            [(0.95, 0.2, 0.17), (0.8, 0.3, 0.24), (0.55, 0.36, 0.3), (0.3, 0.42, 0.38)],
            cloak, inside='#22153f', arc=120, columns=10, folds=0.07, waves=9,
        ),
    )
    f.add(
        'torso',
        turned([(0.5, 0.2, 0.155), (0.55, 0.205, 0.16)], '#d9b46a', sides=8),
        cloth([(0.52, 0.19, 0.15), (0.34, 0.25, 0.2)], ('#6a4a3a', '#402a28'), arc=180, columns=10, folds=0.05, waves=7),
    )
    # straw
    f.both('arm', tube([(0.33, 0.69, 0.02), (0.38, 0.57, 0.07)], [(0.09, 0.09), (0.11, 0.11)], '#d9b46a', sides=6, ends='flat'))
    return f


def nell():
    """Old Nell: a warrior with a frying pan."""
    skin = '#a8cf86'
    grey = ('#7d6a92', '#4b3c60')
    f = person(
        'nell', skin, shirt=('#b0566a', '#74344c'), trousers=NIGHT, boots='#4a3a44', sleeves=('#f1ead8', '#b8ae9c'), gloves=skin,
        build=1.22, jaw=0.08
    )
    eyes(f, '#f0d040', size=1.0, wild=0.28, lid=0.1, lash='#3a4a2c')
    brows(f, grey[1], tilt=-0.012, y=HEAD + 0.09, width=0.04)
    nose(f, size=0.045, colour='#8bb56c')
    f.add(
        'head',
        laid(
            f.face,
            [(-0.11, HEAD - 0.16), (0, HEAD - 0.175), (0.11, HEAD - 0.155), (0.07, HEAD - 0.22), (-0.07, HEAD - 0.22)],
            '#4a2c3c',
        ),
        *[
            box(0.03, 0.03, 0.02, '#fff6da', bevel=0.006).at(x, HEAD - y, f.front(HEAD - 0.18) + 0.0).shining(0.6)
            for x, y in ((-0.05, 0.176), (0.045, 0.21))
        ],
        stroke(f.face, [(0.1, HEAD + 0.16), (0.16, HEAD + 0.1), (0.2, HEAD + 0.03)], 0.02, '#6a8f54', lift=0.008)
    )
    hair(f, grey, above=0.15, side=0.24)
    f.add(
        'head',
        lock([(0.05, 1.54, 0.17), (0.17, 1.5, 0.25), (0.28, 1.36, 0.2), (0.34, 1.16, 0.12)], 0.08, grey),
        lock([(0, 1.54, 0.18), (-0.14, 1.5, 0.26), (-0.27, 1.38, 0.2)], 0.08, grey),
        turned([(1.4, 0.4), (1.45, 0.3), (1.47, 0.28)], ('#fffaf0', '#cfc4b8'), sides=14, edge=70)
        .turn(-14, 0, 0, (0, 1.4, 0))
        .warp(lambda x, y, z: (x, y + 0.02 * np.cos(np.arctan2(x, z) * 7), z)),
        ball((0.3, 0.2, 0.29), ('#fffaf0', '#cfc4b8'), cells=3).at(0, 1.52, -0.06),
        turned([(1.44, 0.31), (1.49, 0.315)], ('#b0566a', '#74344c'), sides=12).turn(-14, 0, 0, (0, 1.4, 0)),
    )
    f.add(
        'torso',
        cloth(
            [(0.6, 0.24, 0.19), (0.35, 0.33, 0.29), (0.12, 0.4, 0.36)],
            ('#b0566a', '#74344c'), arc=180, columns=14, folds=0.03, waves=7,
        ),
        cloth(
            [(0.62, 0.235, 0.2), (0.4, 0.33, 0.3), (0.2, 0.38, 0.36)], ('#fffaf0', '#cfc4b8'), arc=55, columns=6, folds=0.01
        ).turn(0, 180),
        plate([(-0.13, 0.62), (-0.12, 0.85), (0.12, 0.85), (0.13, 0.62)], 0.03, '#fffaf0').at(0, 0, 0.2),
        turned([(0.59, 0.245, 0.205), (0.64, 0.245, 0.205)], '#fffaf0', sides=12),
        box(0.12, 0.1, 0.03, '#8ad06a', bevel=0.01).turn(0, 0, 12).at(0.12, 0.36, 0.345),
    )
    return f


def whisper():
    """Whisper: a ranger with a bow."""
    sheet = ('#f2f8ff', '#9fb6e8')
    cold = '#7fe9ff'
    f = person('whisper', '#3a3566', shirt=sheet, trousers=sheet, boots=sheet, sleeves=sheet, gloves=sheet, jaw=0.2)
    f.parts['left leg'].clear()
    f.parts['right leg'].clear()
    for side in (-1, 1):
        f.add(
            'head',
            spot(f.face, side * 0.12, HEAD - 0.03, (0.06, 0.085), cold, lift=0.008, turn=side * 10, flat_top=0.1).shining(),
            spot(f.face, side * 0.12, HEAD - 0.02, (0.032, 0.05), '#ffffff', lift=0.014, sides=8, turn=side * 10).shining(),
        )
    f.add('head', spot(f.face, 0, HEAD - 0.17, (0.03, 0.036), cold, lift=0.008, sides=8).shining())
    hood = (
        f.face.copy()
        .paint(sheet)
        .at(0, -HEAD, 0)
        .size(1.16, 1.13, 1.2)
        .warp(lambda x, y, z: [v * (1 - 0.28 * ((z > 0.08) & (abs(x) < 0.24) & (y < 0.19))) for v in (x, y, z)])
        .at(0, HEAD, 0)
    )
    hood.glow = hood.calm = 0
    f.add('head', hood, tube([(0, 1.54, -0.12), (0.0, 1.64, -0.26), (0.05, 1.6, -0.44)], [0.2, 0.12, 0], sheet, steps=2))
    f.add(
        'torso',
        turned([(0.84, 0.3, 0.25), (0.93, 0.2, 0.18), (0.98, 0.14, 0.14)], ('#7a8fd6', '#5a6cb8')),
        bead(0.05, cold).at(0, 0.88, 0.23).shining(),
        tube(
            [(0, 0.8, 0), (0, 0.6, 0), (0.02, 0.42, -0.04), (0.0, 0.27, -0.16), (-0.1, 0.17, -0.3), (-0.16, 0.22, -0.44)],
            [(0.22, 0.17), (0.25, 0.2), (0.22, 0.19), (0.15, 0.14), (0.08, 0.08), 0],
            sheet, sides=10, steps=2,
        ),
        tube([(-0.22, 0.95, -0.2), (0.12, 0.55, -0.24)], [0.075, 0.065], ('#6a5aa8', '#443878'), sides=7, ends='flat'),
        *[
            tube([(-0.22 + x, 0.93, -0.2), (-0.29 + x, 1.08, -0.19)], [(0.02, 0.02), (0.035, 0.01)], cold, sides=4).shining(0.5)
            for x in (-0.03, 0.03)
        ]
    )
    f.both('arm', tube([(0.33, 0.69, 0.02), (0.37, 0.58, 0.06), (0.36, 0.42, 0.0)], [0.08, 0.1, 0], sheet, sides=7))
    return f


def varrel():
    """Count Varrel: a swordsman with a rapier."""
    black = ('#4a3f66', '#241d38')
    blood = ('#e83a52', '#96182e')
    f = person(
        'varrel', '#e6dcf2', shirt=('#ffffff', '#c9c3dc'), trousers=black, boots=black, sleeves=black, gloves='#ffffff', jaw=0.42
    )
    eyes(f, '#ff3a4a', size=0.98, lid=0.16, slant=10, lash='#241d38')
    brows(f, '#241d38', tilt=0.03, width=0.034)
    mouth(f, width=0.07, colour='#7a1c34', askew=0.014)
    nose(f, size=0.026, colour='#cdbfe0')
    for side in (-1, 1):
        f.add(
            'head',
            laid(
                f.face,
                [(side * 0.03, HEAD - 0.176), (side * 0.055, HEAD - 0.172), (side * 0.043, HEAD - 0.215)],
                '#ffffff', lift=0.01,
            ).shining(),
            tube(
                [(side * 0.28, HEAD - 0.03, -0.02), (side * 0.38, HEAD + 0.02, -0.05), (side * 0.44, HEAD + 0.12, -0.08)],
                [(0.04, 0.07), (0.03, 0.05), 0],
                '#e6dcf2', sides=6,
            ),
        )
    hair(f, black, side=0.24)
    f.add(
        'head',
        lock([(0, 1.52, 0.05), (0, 1.5, 0.28), (0, 1.36, 0.31)], 0.11, black, flat=0.4),
        *[
            lock([(side * 0.05, 1.5, 0.22), (side * 0.17, 1.56, 0.05), (side * 0.2, 1.52, -0.2)], 0.1, ('#5f5286', '#241d38'))
            for side in (-1, 1)
        ],
        ring(0.082, 0.011, '#ffdc6b', sides=12).turn(90).at(0.12, HEAD - 0.04, f.front(HEAD - 0.04) + 0.02).shining(0.5),
        tube([(0.19, HEAD - 0.08, 0.27), (0.23, HEAD - 0.2, 0.2), (0.15, 0.95, 0.16)], [0.008] * 3, '#ffdc6b', sides=4)
    )
    f.add(
        'torso',
        cloth([(0.88, 0.19, 0.155), (0.7, 0.225, 0.18), (0.52, 0.21, 0.17)], blood, arc=150, columns=10),
        *[bead(0.018, '#ffdc6b').at(0, y, 0.172) for y in (0.58, 0.66, 0.74)],
        tube([(0, 0.88, 0.15), (0, 0.78, 0.21)], [(0.05, 0.03), (0.075, 0.02)], '#ffffff', sides=6),
        bead(0.035, blood[0]).at(0, 0.875, 0.18).shining(0.4)
    )
    f.add(
        'cloak',
        cloth(
            [(0.92, 0.17, 0.15), (0.7, 0.3, 0.25), (0.4, 0.4, 0.34), (0.1, 0.46, 0.42)],
            black, inside=blood[0], arc=112, columns=12, folds=0.05, waves=8,
        ),
        cloth([(1.24, 0.4, 0.3, 0.02), (1.05, 0.3, 0.22, 0.01), (0.9, 0.17, 0.15)], black, inside=blood[0], arc=128, columns=10),
    )
    return f


def rattlebone():
    """Rattlebone: a skeleton and a warrior, whose weapon is a bone."""
    f = person('rattlebone', BONE, shirt=BONE, trousers=BONE, boots=('#7a5a3c', '#4a3524'), sleeves=BONE, jaw=0.32)
    for part in ('torso', 'left arm', 'right arm'):
        f.parts[part].clear()
    dark = '#2a2038'
    for side in (-1, 1):
        f.add(
            'head',
            spot(f.face, side * 0.12, HEAD - 0.03, (0.085, 0.095), dark, sides=12),
            spot(f.face, side * 0.115, HEAD - 0.035, 0.03 + 0.008 * side, GLOW, lift=0.014, sides=8).shining(),
        )
    f.add(
        'head',
        laid(f.face, [(-0.03, HEAD - 0.15), (0, HEAD - 0.1), (0.03, HEAD - 0.15)], dark),
        box(0.26, 0.09, 0.12, BONE, bevel=0.025).at(0, HEAD - 0.29, 0.15).shining(0.3),
        *[
            box(0.035, 0.05, 0.03, '#fffaf0', bevel=0.008).at(
                x * 0.045, HEAD - 0.222, f.front(HEAD - 0.2) - 0.008 - 0.006 * abs(x)
            ).shining(0.4)
            for x in (-2, -1, 0, 2)
        ],
        turned(
            [(1.38, 0.35), (1.43, 0.33), (1.56, 0.26), (1.63, 0.1)], ('#9aa6b8', '#5d6880'), edge=30
        ).turn(-8, 0, 14, (0, 1.4, 0)),
        tube([(0.02, 1.6, 0), (-0.02, 1.74, 0)], [0.05, 0], ('#9aa6b8', '#5d6880'), sides=6)
    )
    f.add(
        'torso',
        tube([(0, 0.46, 0), (0, 0.7, -0.03), (0, 0.96, 0)], [0.045, 0.045, 0.04], BONE, sides=6),
        ball((0.15, 0.06, 0.1), BONE, cells=2).at(0, 0.5, 0),
        *[
            ring(1, 0.18, BONE, sides=10).size(r, 0.13, r * 0.72).at(0, y, 0)
            for y, r in ((0.66, 0.15), (0.75, 0.175), (0.84, 0.165))
        ],
        tube([(-0.24, 0.9, 0), (0.24, 0.9, 0)], [0.035, 0.035], BONE, sides=6),
        cloth([(0.56, 0.17, 0.14), (0.4, 0.22, 0.19), (0.28, 0.25, 0.22)], VIOLET, arc=180, columns=10, folds=0.05, waves=7),
        turned([(0.53, 0.18, 0.15), (0.58, 0.18, 0.15)], '#7a5a3c')
    )
    f.add(
        'right arm',
        tube([(0.24, 0.86, 0), (0.32, 0.72, 0), (0.36, 0.6, 0.05)], [0.045, 0.035, 0.04], BONE, sides=6),
        ball(0.065, BONE, cells=2).at(0.37, 0.55, 0.07),
        ball((0.1, 0.07, 0.1), ('#9aa6b8', '#5d6880'), cells=2).at(0.26, 0.89, 0),
    )
    f.add(
        'left arm',
        tube([(-0.24, 0.86, 0), (-0.29, 0.78, 0)], [0.05, 0.04], BONE, sides=6),
        tube([(-0.24, 0.9, 0), (-0.31, 0.76, 0), (-0.33, 0.62, -0.02)], [0.07, 0.07, 0], VIOLET, sides=6),
    )
    return f
