"""The traders, who stand beside their goods."""
from people import *
from shapes import *

TEMPLATES = {'pedlar': 'base', 'trader': 'normal', 'jeweller': 'high'}  # the names of their templates
GOLD = ('#ffdc6b', '#d9902a')
LEATHER = ('#9a6238', '#5f3b22')


def pedlar():
    brown = ('#8a5230', '#56301c')
    f = person(
        'pedlar', '#eeb088', shirt=('#d98a3c', '#9a5a28'), trousers='#5a5a44', boots=LEATHER, sleeves=('#fff0d6', '#d0b890'),
        build=1.12, jaw=0.1
    )
    eyes(f, '#5a7a3a', size=0.95)
    brows(f, brown[1], tilt=0.0, width=0.045)
    nose(f, size=0.05, colour='#e8866a')
    cheeks(f, share=0.5)
    hair(f, brown, above=0.12, side=0.23)
    f.add(
        'head',
        *[
            lock(
                [(side * 0.02, HEAD - 0.16, 0.3), (side * 0.13, HEAD - 0.15, 0.32), (side * 0.24, HEAD - 0.1, 0.24)], 0.05, brown
            )
            for side in (-1, 1)
        ],
        tube(
            [(0, HEAD - 0.16, 0.14), (0, HEAD - 0.32, 0.2), (0, HEAD - 0.5, 0.24)],
            [(0.25, 0.16), (0.2, 0.12), 0], brown, sides=9, steps=2,
        ),
        ball((0.34, 0.22, 0.33), ('#6fa84a', '#3f6f33')).at(0, 1.47, -0.03),
        turned([(1.38, 0.345, 0.34), (1.44, 0.345, 0.34)], ('#4f8038', '#35602c'), sides=12).at(0, 0, -0.01),
        tube([(0.25, 1.46, 0.1), (0.34, 1.66, 0.02), (0.3, 1.8, -0.1)], [(0.02, 0.03), (0.02, 0.06), 0], '#ff6a52', sides=4)
    )
    f.add(
        'torso',
        turned([(0.5, 0.22, 0.175), (0.57, 0.225, 0.18)], LEATHER),
        cloth([(0.54, 0.22, 0.175), (0.34, 0.27, 0.23)], ('#d98a3c', '#9a5a28'), arc=180, columns=10, folds=0.02),
        box(0.52, 0.62, 0.3, LEATHER, bevel=0.06).at(0, 0.86, -0.34),
        box(0.56, 0.14, 0.34, ('#c4854c', '#8a5a35'), bevel=0.05).at(0, 1.12, -0.34),
        tube([(-0.36, 1.28, -0.34), (0.36, 1.28, -0.34)], [0.1, 0.1], ('#e8584a', '#a8302c')),
        *[box(0.06, 0.5, 0.03, '#5f3b22', bevel=0.01).at(x, 0.86, -0.5) for x in (-0.14, 0.14)],
        turned([(0, 0.1), (0.04, 0.12), (0.05, 0.1)], ('#c9d2de', '#7a8698')).turn(0, 0, -90).at(0.27, 0.8, -0.34)
    )
    return f


def jeweller():
    coat = ('#5a4a9c', '#352c66')
    silk = ('#ffe9b0', '#d9a84a')
    f = person(
        'jeweller', '#ffd9bc', shirt='#ffffff', trousers='#2f2c48', boots='#2f2c48', sleeves=coat, gloves='#ffffff', jaw=0.36
    )
    black = ('#4a3f58', '#262034')
    eyes(f, '#4a9a8a', size=0.98, lid=0.16, lash='#262034')
    brows(f, black[1], tilt=0.014, width=0.028)
    mouth(f, smile=0.02, askew=0.015)
    nose(f)
    hair(f, black, above=0.15)
    f.add(
        'head',
        *[
            lock(
                [(0, HEAD - 0.145, 0.3), (side * 0.06, HEAD - 0.14, 0.31), (side * 0.13, HEAD - 0.1, 0.29)],
                0.022, black, flat=0.8,
            )
            for side in (-1, 1)
        ],
        lock([(0.08, 1.55, 0.14), (-0.08, 1.55, 0.27), (-0.24, 1.42, 0.25)], 0.1, black),
        turned(
            [(1.5, 0.36), (1.53, 0.36), (1.53, 0.23), (1.8, 0.26), (1.82, 0.25)], coat, sides=12, edge=40
        ).turn(-8, 0, 6, (0, 1.5, 0)),
        turned([(1.54, 0.238), (1.6, 0.244)], silk, sides=12).turn(-8, 0, 6, (0, 1.5, 0)),
        ring(0.08, 0.011, GOLD[0], sides=12).turn(90).at(0.12, HEAD - 0.04, f.front(HEAD - 0.04) + 0.02).shining(0.5)
    )
    f.add(
        'torso',
        cloth(
            [(0.92, 0.17, 0.15), (0.84, 0.225, 0.18), (0.6, 0.24, 0.195), (0.3, 0.3, 0.27), (0.26, 0.305, 0.275)],
            coat, inside='#241d48', arc=150, columns=12, folds=0.02, waves=6, hem=silk,
        ),
        cloth([(0.86, 0.2, 0.16), (0.56, 0.205, 0.165)], silk, arc=60, columns=6).turn(0, 180),
        bead(0.05, '#ff4a6a').at(0, 0.9, 0.17).shining(0.5),
        *[bead(0.02, GOLD).at(0, y, 0.18) for y in (0.62, 0.7, 0.78)],
        *_gem(0.5, 0.32, 0.1)
    )
    return f


def _gem(x, y, z):
    """A gem on a cushion."""
    return [
        box(0.34, 0.12, 0.34, ('#e83a5a', '#96182e'), bevel=0.05).at(x, 0.42, z),
        turned([(0, 0.1), (0.36, 0.13)], ('#c4854c', '#7a4a2c'), sides=8).at(x, 0, z),
        turned([(0.48, 0), (0.6, 0.15), (0.66, 0.1)], ('#e0fbff', '#4ab8f0'), sides=8, edge=15).at(x, 0, z).shining(0.6),
    ]


def trader():
    scarf = ('#3fb8b0', '#227a80')
    dress = ('#e86a8a', '#a83c62')
    f = person('trader', '#d99a70', shirt=dress, trousers=dress, boots=LEATHER, sleeves=dress, jaw=0.34)
    eyes(f, '#6a4a2c', size=1.1, lash='#3a2420')
    brows(f, '#4a2e22', tilt=0.0)
    mouth(f, smile=0.03, width=0.055, colour='#a03c3c')
    nose(f, size=0.028)
    cheeks(f, share=0.4)
    hair(f, scarf, above=0.17, side=0.235, thick=1.13, low=-0.4)
    f.add(
        'head',
        turned([(0.9, 0.27, 0.24), (1.0, 0.22, 0.2), (1.08, 0.2, 0.19)], scarf),
        lock([(0.06, 1.0, 0.2), (0.12, 0.9, 0.25), (0.1, 0.72, 0.26)], 0.08, scarf),
        tube([(-0.27, 1.46, 0.16), (0, 1.475, 0.35), (0.27, 1.46, 0.16)], [(0.015, 0.02)] * 3, GOLD, sides=4, steps=2),
        *[bead(0.022, GOLD).at(x, 1.45, 0.35 - x * x * 1.6) for x in (-0.12, 0, 0.12)]
    )
    f.add(
        'torso',
        cloth(
            [(0.62, 0.2, 0.16), (0.35, 0.28, 0.25), (0.12, 0.37, 0.37), (0.06, 0.38, 0.385)],
            dress, arc=180, columns=12, folds=0.03, waves=6, hem=GOLD,
        ),
        turned([(0.56, 0.206, 0.166), (0.64, 0.203, 0.163)], scarf, sides=12),
        *_sacks()
    )
    return f


def _sacks():
    """Sacks of spices, one of them open."""
    sack = ('#e0c08a', '#a8824c')
    return [
        part
        for x, z, s, spice in ((0.55, -0.05, 1, ('#ff9a2e', '#d9602a')), (0.82, 0.14, 0.8, ('#e8483a', '#a8282c')))
        for part in (
            turned([(0, 0.16 * s), (0.12 * s, 0.2 * s), (0.3 * s, 0.17 * s), (0.36 * s, 0.2 * s)], sack, sides=9).at(x, 0, z),
            turned([(0.35 * s, 0.17 * s), (0.42 * s, 0.08 * s), (0.46 * s, 0)], spice, sides=8).at(x, 0, z),
        )
    ]
