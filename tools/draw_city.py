#!/usr/bin/env python3
"""Draws the signs of the main city's buttons: draw_city.py sample/assets"""
import math
import sys
from pathlib import Path

from draw_pictures import GOLD, Picture, any_of, box, disc, line, polygon, star, without

BLUE, GREEN, RED, VIOLET, BROWN = ('5583D6', '274A8F'), ('3FA36A', '1F6A44'), ('D8574A', '8A2A2F'), ('8A5AC8', '4E2F86'), ('B98A4A', '70481F')

# On a grid of 48; the disc behind them has a radius of 20.
SIGNS = {
    'battle': (RED, any_of(line(14, 34, 33, 14, 4), line(34, 34, 15, 14, 4), line(13, 28, 20, 35, 3), line(35, 28, 28, 35, 3))),
    'hero': (BLUE, any_of(disc(24, 18, 7), without(disc(24, 36, 12), box(10, 36, 38, 50, 0)))),
    'bag': (BROWN, any_of(box(14, 20, 34, 35, 4), without(disc(24, 19, 7), disc(24, 19, 4)))),
    'equip': (BROWN, any_of(box(13, 17, 35, 23, 2), box(20, 22, 28, 30, 1), box(16, 29, 32, 34, 2))),
    'compound': (VIOLET, any_of(disc(17, 24, 5), disc(31, 24, 5), line(24, 12, 24, 36, 3), line(18, 24, 30, 24, 3))),
    'decompose': (VIOLET, any_of(line(17, 14, 17, 34, 4), line(31, 14, 31, 34, 4), polygon((21, 24), (27, 19), (27, 29)))),
    'task': (GREEN, without(box(15, 12, 33, 36, 3), any_of(box(19, 18, 29, 20, 0), box(19, 24, 29, 26, 0), box(19, 30, 26, 32, 0)))),
    'achievement': (GREEN, any_of(polygon((15, 12), (33, 12), (29, 26), (19, 26)), box(22, 25, 26, 32, 0), box(17, 32, 31, 36, 1))),
    'arena': (RED, any_of(polygon((14, 13), (34, 13), (34, 24), (24, 37), (14, 24)))),
    'tower': (BLUE, any_of(polygon((18, 16), (24, 9), (30, 16)), box(19, 16, 29, 37, 0), box(16, 24, 32, 27, 0))),
    'call': (VIOLET, star(24, 24, 14)),
    'market': (GREEN, any_of(polygon((12, 21), (16, 13), (32, 13), (36, 21)), without(box(14, 21, 34, 35, 0), box(21, 26, 27, 36, 0)))),
    'pub': (BROWN, any_of(box(15, 16, 29, 35, 2), without(box(27, 20, 36, 31, 4), box(29, 23, 33, 28, 2)))),
    'tree': (GREEN, any_of(disc(24, 18, 9), disc(17, 23, 6), disc(31, 23, 6), box(22, 24, 26, 37, 0))),
    'challenge': (RED, any_of(line(24, 11, 24, 30, 4), line(17, 27, 31, 27, 3), disc(24, 34, 3))),
    'wheel': (VIOLET, without(disc(24, 24, 14), any_of(*[line(24, 24, 24 + 14 * math.cos(a), 24 + 14 * math.sin(a), 1.6)
                                                       for a in [i * math.pi / 3 for i in range(6)]]))),
    'guild': (BLUE, any_of(box(15, 11, 18, 38, 0), polygon((18, 12), (35, 12), (30, 19), (35, 26), (18, 26)))),
    'pet': (BROWN, any_of(disc(24, 29, 7), disc(14, 21, 3.5), disc(20, 15, 3.5), disc(28, 15, 3.5), disc(34, 21, 3.5))),
    'island': (GREEN, any_of(without(disc(24, 40, 14), box(8, 36, 40, 56, 0)), line(25, 30, 28, 17, 3), disc(23, 15, 5), disc(33, 16, 5))),
    'expedition': (BLUE, any_of(polygon((12, 35), (21, 15), (27, 27), (30, 22), (37, 35)))),
    'boss': (RED, without(any_of(disc(24, 21, 11), box(18, 29, 30, 36, 2)), any_of(disc(20, 21, 3), disc(28, 21, 3)))),
    'dungeon': (BROWN, without(any_of(disc(24, 22, 12), box(12, 22, 36, 36, 0)), any_of(disc(24, 25, 6), box(18, 25, 30, 36, 0)))),
    'activity': (RED, any_of(box(13, 21, 35, 35, 1), box(11, 16, 37, 21, 1), disc(20, 13, 3), disc(28, 13, 3))),
    'sign': (GREEN, without(box(13, 13, 35, 35, 3), any_of(line(18, 25, 23, 30, 3), line(23, 30, 31, 20, 3)))),
    'bear': (BROWN, without(any_of(disc(24, 25, 10), disc(16, 16, 4), disc(32, 16, 4)), any_of(disc(20, 23, 1.6), disc(28, 23, 1.6), disc(24, 28, 2.4)))),
    'first': (RED, polygon((24, 11), (36, 20), (24, 37), (12, 20))),
    'seven': (BLUE, any_of(line(17, 14, 31, 14, 4), line(31, 14, 22, 35, 4))),
    'recharge': (VIOLET, any_of(disc(19, 29, 6), disc(30, 29, 6), disc(24, 19, 6))),
    'invest': (GREEN, any_of(box(14, 28, 19, 35, 0), box(22, 22, 27, 35, 0), box(30, 14, 35, 35, 0))),
    'gift': (VIOLET, any_of(box(14, 23, 34, 36, 1), box(12, 18, 36, 22, 1), disc(20, 14, 3.4), disc(28, 14, 3.4))),
    'recommend': (BLUE, any_of(disc(17, 20, 5), disc(31, 20, 5), disc(24, 15, 5), box(11, 28, 37, 35, 4))),
    'charge': (RED, any_of(polygon((26, 10), (15, 26), (23, 26), (21, 38), (33, 21), (25, 21)))),
    'chat': (BLUE, any_of(box(12, 14, 36, 30, 6), polygon((18, 28), (26, 28), (17, 37)))),
    'friend': (GREEN, any_of(disc(18, 19, 5), disc(31, 19, 5), box(11, 27, 24, 34, 4), box(25, 27, 37, 34, 4))),
    'mail': (BROWN, without(box(11, 15, 37, 33, 2), any_of(line(12, 17, 24, 26, 2), line(24, 26, 36, 17, 2)))),
    'setting': (BLUE, without(any_of(disc(24, 24, 10), *[disc(24 + 12 * math.cos(i * math.pi / 4), 24 + 12 * math.sin(i * math.pi / 4), 3)
                                                         for i in range(8)]), disc(24, 24, 4.5))),
    'finger': (BROWN, without(disc(24, 24, 13), any_of(without(disc(24, 24, 10), disc(24, 24, 8)), box(22, 18, 26, 30, 1)))),
    'tool': (VIOLET, any_of(line(16, 33, 29, 19, 5), disc(31, 17, 6))),
    'stronger': (RED, polygon((24, 10), (36, 24), (28, 24), (28, 37), (20, 37), (20, 24), (12, 24))),
    'shop': (GREEN, any_of(line(12, 14, 16, 14, 3), line(16, 14, 20, 29, 3), polygon((17, 17), (36, 17), (33, 28), (20, 28)), disc(22, 34, 2.6), disc(31, 34, 2.6))),
    'coin': (('F7C65A', 'B77A2B'), without(disc(24, 24, 13), disc(24, 24, 9))),
    'diamond': (BLUE, polygon((16, 13), (32, 13), (38, 21), (24, 37), (10, 21))),
    'plus': (GREEN, any_of(line(24, 13, 24, 35, 6), line(13, 24, 35, 24, 6))),
    'vip': (VIOLET, polygon((12, 34), (12, 17), (19, 23), (24, 12), (29, 23), (36, 17), (36, 34))),
}


def draw_signs(folder):
    for name, (fill, shape) in SIGNS.items():
        sign = Picture(96, 96)
        sign.paint(disc(48, 48, 47), '070B16', alpha=0.7)
        sign.paint(disc(48, 48, 43), *GOLD)
        sign.paint(disc(48, 48, 38), *fill)
        sign.paint(lambda x, y: shape(x / 2, y / 2) * 2, 'FFF8E2', 'F0D9A8')
        sign.save(folder / f'{name}.png')
    point = Picture(32, 32)
    point.paint(disc(16, 16, 15), 'FFF3D6')
    point.paint(disc(16, 16, 12), 'FF5A48', 'C81E1E')
    point.save(folder / 'red_point.png')


if __name__ == '__main__':
    pictures = Path(sys.argv[1]) / 'ArtRes'
    draw_signs(pictures / 'UI' / 'main')
