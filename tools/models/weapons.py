"""What the right hand holds: the grip at 0, the blade upwards, its edge to the front."""
from figure import Figure
from shapes import *

STEEL, GOLD, LEATHER, WOOD = ('#f8fbff', '#a9bcd2'), ('#ffdc6b', '#d9902a'), ('#7c4a2c', '#54301c'), ('#a0703f', '#6d4526')


def weapon(name, *shapes):
    return Figure(name, weapon=(0, 0, 0)).add('weapon', *shapes)


def sword():
    blade = tube([(0, 0.1, 0), (0, 0.2, 0), (0, 0.72, 0), (0, 0.92, 0)], [(0.02, 0.06), (0.022, 0.062), (0.02, 0.056), 0], STEEL, 4, ends='flat', edge=20)
    guard = tube([(0, 0.13, -0.17), (0, 0.085, -0.1), (0, 0.085, 0.1), (0, 0.13, 0.17)], [0.022, 0.03, 0.03, 0.022], GOLD, 6)
    return weapon('sword', blade, guard, tube([(0, -0.1, 0), (0, 0.08, 0)], [0.027, 0.027], LEATHER, 6),
                  bead(0.045, '#3f8ee8').at(0, -0.13, 0).shining(0.4), bead(0.035, GOLD).at(0, 0.09, 0))
