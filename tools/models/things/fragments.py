"""Puzzle pieces for fragments of random heroes and of artifacts.

Fragments of a certain hero show its portrait, see make_figures.py.
"""
from things.equipment import lamp
from things.parts import *

# The colours of a piece, from the lowest quality to the highest.
QUALITIES = [
    ('#c4c8d4', '#80869a'), ('#7cd070', '#34904a'), ('#6ab4ff', '#2c6cd0'), ('#c08aff', '#7a3ed0'), ('#ffbc5c', '#e07a24')
]


def piece(colours, *front, **more):
    return Thing(
        cutout(puzzle(1.05), 0.18, GOLD, bevel=0.04).at(0, 0, -0.04),
        cutout(puzzle(), 0.26, Material(*colours, gloss=0.3), bevel=0.05),
        *front,
        **{'turn': -12, 'tilt': 8, **more},
    )


def of_stars(count):
    places = (  # x, y and radius of each star
        [(0, 0, 0.6)],
        [(-0.32, 0, 0.38), (0.32, 0, 0.38)],
        [(0, 0.28, 0.36), (-0.34, -0.24, 0.36), (0.34, -0.24, 0.36)],
        [(-0.3, 0.3, 0.32), (0.3, 0.3, 0.32), (-0.3, -0.3, 0.32), (0.3, -0.3, 0.32)],
        [(0, 0, 0.34), (-0.42, 0.42, 0.28), (0.42, 0.42, 0.28), (-0.42, -0.42, 0.28), (0.42, -0.42, 0.28)],
    )[count - 1]
    return piece(
        QUALITIES[count - 1],
        *(
            plate(star(5, r, r * 0.46), 0.1, Material('#fff4b0', '#ffc840', gloss=0.3, metal=0.4), rise=0.04).at(x, y, 0.17)
            for x, y, r in places
        ),
    )


PICTURES = {f'ItemIcon/fragment_{count}': lambda count=count: of_stars(count) for count in range(1, 6)}
PICTURES |= {
    'ItemIcon/fragment': lambda: piece(
        QUALITIES[4],
        plate(
            star(5, 0.72, 0.33), 0.14, Material('#fff4b0', '#ffc840', gloss=0.3, metal=0.4), rise=0.06, bevel=0.02
        ).at(0, 0, 0.18)
    ),
    'ItemIcon/artifact_fragment': lambda: piece(
        QUALITIES[3], *(shape.size(0.62).at(0.05, -0.08, 0.45) for shape in lamp().shapes), turn=-14
    ),
}
