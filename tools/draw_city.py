#!/usr/bin/env python3
"""Draws the main city of the sample world: draw_city.py sample/assets"""
import random
import sys
from pathlib import Path

from draw_pictures import Picture, colour, mix, ridge


def draw_town(path):
    """The town by day: mountains, rows of houses below the castle, the square in front."""
    width, height = 1200, 540
    picture, dice = Picture(width, height), random.Random(11)

    def fill(x, y, shade):
        picture.pixels[y * width + x] = [*shade, 1.0]
    far, near = ridge(5, 260, 130, 4), ridge(17, 300, 60, 3)
    for y in range(height):
        for x in range(width):
            if y < far(x):
                shade = mix(colour('6FB4E8'), colour('E6F2F2'), y / 260)
            elif y < near(x):
                shade = mix(colour('8FA9C4'), colour('B9CBD2'), (y - 130) / 150)
            elif y < 380:
                shade = mix(colour('6FA062'), colour('8DB26A'), (y - 260) / 120)
            else:
                shade = mix(colour('C9B48A'), colour('98805A'), (y - 380) / 160)
                if (x // 24 + y // 12) % 2:
                    shade = mix(shade, [0, 0, 0], 0.03)
            fill(x, y, shade)

    def house(x, base, wide, high, wall, roof):
        for y in range(base - high, base):
            for px in range(max(0, x), min(width, x + wide)):
                fill(px, y, mix(colour(wall), [40, 30, 50], 0.25 * (px - x) / wide))
        for y in range(high // 2 + 6):
            reach = int((wide / 2 + 5) * y / (high // 2 + 6))
            for px in range(max(0, x + wide // 2 - reach), min(width, x + wide // 2 + reach)):
                fill(px, base - high - high // 2 - 6 + y, mix(colour(roof), [30, 20, 40], 0.3 * (px > x + wide // 2)))
        for wx in range(x + 6, x + wide - 9, 13):
            for y in range(base - high + 8, base - high + 16):
                for px in range(max(0, wx), min(width, wx + 6)):
                    fill(px, y, colour('FFE3A0'))
    for x, wide, high in [(520, 160, 90), (500, 34, 140), (586, 30, 170), (664, 34, 140)]:
        house(x, 330, wide, high, 'D9D2C4', '4C6FA8')
    for base, size in [(352, 34), (374, 42), (398, 52)]:
        x = -20
        while x < width:
            wide = dice.randint(size, size * 2)
            house(x, base, wide, dice.randint(size - 10, size), dice.choice(['E9DCC0', 'DCC9A6', 'E4D2C2']), dice.choice(['B5533C', 'A8683A', '8F4A46']))
            x += wide + dice.randint(4, 40)
    picture.save(path)


if __name__ == '__main__':
    pictures = Path(sys.argv[1]) / 'ArtRes'
    draw_town(pictures / 'Map' / 'town.png')
