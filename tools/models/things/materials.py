"""The materials of icons."""
from shapes import Material

GOLD = Material('#ffe070', '#f0a432', gloss=0.55, metal=0.85)
SILVER = Material('#e0e8f4', '#97a5be', gloss=0.5, metal=0.8)
STEEL = Material('#eaf2fb', '#93a6c0', gloss=0.5, metal=0.9)
IRON = Material('#98a0ae', '#565e6e', gloss=0.25, metal=0.7)
BRONZE = Material('#f0a566', '#a8592c', gloss=0.45, metal=0.85)
WOOD = Material('#c08a50', '#8a5a30', gloss=0.08)
DARK_WOOD = Material('#8a5a36', '#5a3820', gloss=0.08)
LEATHER = Material('#a8683c', '#6d3f24', gloss=0.15)
PAPER = Material('#fbedc8', '#e3c48c')
STONE = Material('#b9bfca', '#858c9c', gloss=0.05)
GLASS = Material('#d8f0ff', '#a8d0ec', gloss=1.0)
RED, BLUE, GREEN, VIOLET = (
    (a, b) for a, b in (('#f0524a', '#b02a34'), ('#4c8ef0', '#2a55b4'), ('#5cc860', '#2c8a46'), ('#a66af0', '#6a38b8'))
)


def gem(top, bottom):
    return Material(top, bottom, gloss=0.95, metal=0.5)
