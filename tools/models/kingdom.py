"""The kingdom: steel, royal blue and gold."""
from people import *
from shapes import *

STEEL, BLUE, GOLD, LEATHER = ('#f4f8fc', '#8fa3bb'), ('#3d86f0', '#2350b4'), ('#ffdc6b', '#d9902a'), ('#8b5a36', '#5c3820')


def ada():
    """A knight who swore to hold the north gate."""
    f = person('ada', shirt=STEEL, trousers='#3b4f80', boots=STEEL, sleeves=('#3d86f0', '#2b5bb8'), gloves=LEATHER, jaw=0.36)
    brown = ('#a45f30', '#74401f')
    eyes(f, '#3f8ee8', size=1.12), brows(f, '#6b3a1c', 0.012), mouth(f), nose(f), cheeks(f)
    hair(f, brown, front=0.16)
    for side in (-1, 1):  # parted in the middle, falling over the temples
        f.add('head', lock([(side * 0.02, 1.56, 0.17), (side * 0.15, 1.5, 0.28), (side * 0.27, 1.34, 0.23), (side * 0.3, 1.12, 0.14)], 0.085, brown))
    braid = [(0.2, 1.15, -0.14), (0.25, 1.03, -0.02), (0.2, 0.95, 0.13), (0.19, 0.84, 0.2), (0.18, 0.73, 0.2), (0.17, 0.66, 0.19)]
    f.add('head', tube(braid, [0.08, 0.075, 0.06, 0.075, 0.055, 0.065], brown, 6, 2), bead(0.05, GOLD).at(0.172, 0.64, 0.19),
          tube([(0.17, 0.62, 0.19), (0.17, 0.53, 0.2)], [0.04, 0], brown, 6))
    f.add('head', *_crown())
    # armour
    f.add('torso', turned([(0.5, 0.2, 0.16), (0.56, 0.21, 0.17)], LEATHER, 12), box(0.09, 0.075, 0.03, GOLD).at(0, 0.53, 0.165),
          cloth([(0.54, 0.205, 0.165), (0.34, 0.265, 0.225), (0.29, 0.275, 0.235)], BLUE, '#1c3a80', 180, 10, 0.015, 5, hem=GOLD),
          plate([(-0.1, 0.88), (-0.13, 0.74), (0, 0.6), (0.13, 0.74), (0.1, 0.88)], 0.05, BLUE, 0.02).at(0, 0, 0.155),
          turned([(0.87, 0.13, 0.12), (0.95, 0.14, 0.13)], GOLD, 10))
    f.both('arm', ball((0.125, 0.1, 0.125), STEEL, 3).at(0.25, 0.87, 0), turned([(0.8, 0.13), (0.835, 0.135)], GOLD, 10).at(0.25, 0, 0),
           tube([(0.335, 0.68, 0.02), (0.368, 0.6, 0.055)], [0.085, 0.07], STEEL, 8, ends='flat'))
    f.add('cloak', cloth([(0.91, 0.17, 0.15), (0.75, 0.26, 0.24), (0.5, 0.34, 0.33), (0.24, 0.39, 0.41), (0.18, 0.4, 0.425)], BLUE, '#16306e', 85, 8, 0.035, 6, hem=GOLD))
    # the gate on her shield
    f.add('left arm', *_gate_shield())
    return f


def _crown(colour=GOLD, gem='#3f8ee8', y=1.53, radius=0.215):
    points = [joined(tube([(0, y, radius + 0.01), (0, y + 0.14 + 0.04 * (i == 0), radius + 0.05)], [(0.11, 0.02), (0.01, 0.01)], colour, 4, ends='flat'),
                     bead(0.028, colour).at(0, y + 0.15 + 0.04 * (i == 0), radius + 0.05)).turn(0, i * 72) for i in range(5)]
    return [turned([(y - 0.05, radius + 0.012), (y + 0.035, radius + 0.025)], colour, 12, ends='open'), *points,
            bead(0.045, gem).at(0, y + 0.01, radius + 0.03).shining(0.5)]


def _gate_shield():
    outline = [(-0.2, 0.25), (0, 0.29), (0.2, 0.25), (0.2, -0.05), (0.12, -0.22), (0, -0.32), (-0.12, -0.22), (-0.2, -0.05)]
    inner = [(x * 0.82, y * 0.84) for x, y in outline]
    tower = [(-0.085, -0.11), (-0.085, 0.13), (-0.04, 0.13), (-0.04, 0.09), (0.04, 0.09), (0.04, 0.13), (0.085, 0.13), (0.085, -0.11)]
    parts = [plate(outline, 0.06, STEEL, 0.0, 0.02), plate(inner, 0.05, BLUE, 0.03).at(0, 0, 0.025),
             plate(tower, 0.04, GOLD).at(0, 0, 0.055), box(0.07, 0.11, 0.02, '#16306e').at(0, -0.05, 0.08)]
    return [part.turn(0, -62).at(-0.47, 0.6, 0.1) for part in parts]
