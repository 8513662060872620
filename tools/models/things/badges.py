"""Ranks with a number, and the trees of the camps."""
from things.parts import *
from things.symbols import crown, leafy

# Strokes of digits: width, height, place. a is the highest one, b to f follow it around, g lies in the middle.
STROKES = {
    'a': (0.5, 0.17, 0, 0.42),
    'b': (0.17, 0.5, 0.2, 0.21),
    'c': (0.17, 0.5, 0.2, -0.21),
    'd': (0.5, 0.17, 0, -0.42),
    'e': (0.17, 0.5, -0.2, -0.21),
    'f': (0.17, 0.5, -0.2, 0.21),
    'g': (0.5, 0.17, 0, 0)
}
DIGITS = ('abcdef', 'bc', 'abged', 'abgcd', 'fgbc', 'afgcd', 'afgedc', 'abc', 'abcdefg', 'abcdfg')
INK = Stuff('#ffffff', '#ffe8a8', 0.3, 0.3)


def number(text):
    first = -0.33 * (len(text) - 1)
    return [
        bar(*STROKES[stroke], INK, 0.2).at(first + 0.66 * i, 0, 0) for i, one in enumerate(text) for stroke in DIGITS[int(one)]
    ]


def vip(level):
    return Thing(*disc(GOLD, placed(number(str(level)), 0, -0.14, 0.02, 0, 1.05), Stuff('#a06af0', '#5a2cac', 0.3)),
                 *placed(crown(), 0, 0.86, 0.3, 0, 0.46), turn=0, tilt=4)


TREES = {
    'renlei': (('#8cc0ff', '#2c5cc0'), ('#ffe070', '#ffffff')),
    'busi': (('#b8a8d0', '#5c4a80'), ('#c0ff90', '#f0f0ff')),
    'jixie': (('#f0b070', '#a0582c'), ('#e0e8f4', '#7fd4ff')),
    'yeshou': (('#8ce060', '#2f8a3c'), ('#ff8a60', '#ffd040')),
    'tianshi': (('#fff0a0', '#e8a838'), ('#ffffff', '#9cd8ff')),
    'emo': (('#ff8a70', '#b02a3c'), ('#5a2c40', '#ffb040')),
}
PICTURES = {f'common/vip_{level}': lambda level=level: vip(level) for level in range(32)}
PICTURES |= {
    f'common/tree_{camp}': lambda look=look: Thing(*leafy(look[0], look[1] * 3), turn=0, tilt=8)
    for camp, look in TREES.items()
}
