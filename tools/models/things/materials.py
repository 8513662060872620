"""The materials of icons."""
from shapes import Material

GOLD = Material('#ffe070', '#f0a432', 0.55, 0.85)
SILVER = Material('#e0e8f4', '#97a5be', 0.5, 0.8)
STEEL = Material('#eaf2fb', '#93a6c0', 0.5, 0.9)
IRON = Material('#98a0ae', '#565e6e', 0.25, 0.7)
BRONZE = Material('#f0a566', '#a8592c', 0.45, 0.85)
WOOD = Material('#c08a50', '#8a5a30', 0.08)
DARK_WOOD = Material('#8a5a36', '#5a3820', 0.08)
LEATHER = Material('#a8683c', '#6d3f24', 0.15)
PAPER = Material('#fbedc8', '#e3c48c', 0.0)
STONE = Material('#b9bfca', '#858c9c', 0.05)
GLASS = Material('#d8f0ff', '#a8d0ec', 1.0)
RED, BLUE, GREEN, VIOLET = ((a, b) for a, b in (('#f0524a', '#b02a34'), ('#4c8ef0', '#2a55b4'), ('#5cc860', '#2c8a46'), ('#a66af0', '#6a38b8')))


def gem(top, bottom):
    return Material(top, bottom, 0.95, 0.5)
