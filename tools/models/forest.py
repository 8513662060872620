"""The forest: fur, leather and leaves."""
from people import *
from shapes import *

GREEN, BARK, CREAM, BERRY = ('#6fb84a', '#3a7a35'), ('#8a5a35', '#573620'), '#fff0d6', ('#e2483d', '#a3242f')


def thistlepaw():
    """The fastest paws of the forest."""
    fur, socks = ('#ff9036', '#e0641f'), '#5a2f22'
    f = person('thistlepaw', fur, shirt=GREEN, trousers=fur, boots=socks, sleeves=fur, gloves=socks, jaw=0.1, tail=(0, 0.5, -0.12))
    _snout(f, fur, CREAM, 0.13)
    eyes(f, '#f0a020', y=HEAD + 0.035, apart=0.135, lash='#3a1c18', size=1.05), brows(f, CREAM, 0.025, HEAD + 0.16)
    for side in (-1, 1):
        f.add('head', tube([(side * 0.18, 1.16, 0.12), (side * 0.3, 1.14, 0.09), (side * 0.5, 1.2, 0.02)], [(0.12, 0.11), (0.1, 0.1), 0], CREAM, 6),
              tube([(side * 0.2, 1.08, 0.1), (side * 0.28, 1.06, 0.08), (side * 0.4, 1.04, 0.04)], [(0.08, 0.08), (0.07, 0.07), 0], CREAM, 5),
              tube([(side * 0.16, 1.48, 0), (side * 0.24, 1.64, 0), (side * 0.3, 1.84, -0.02)], [(0.13, 0.06), (0.1, 0.05), 0], ('#4a2620', fur[0]), 6),
              tube([(side * 0.175, 1.5, 0.05), (side * 0.235, 1.63, 0.045), (side * 0.28, 1.76, 0.02)], [(0.07, 0.02), (0.055, 0.02), 0], '#ffc9a8', 4))
    f.add('head', lock([(0, 1.52, 0.0), (0.0, 1.64, 0.08), (0.05, 1.72, 0.22)], 0.06, fur[0]), lock([(0.04, 1.53, 0.0), (0.07, 1.62, 0.1), (0.14, 1.64, 0.22)], 0.05, fur[0]))
    f.add('torso', turned([(0.5, 0.2, 0.16), (0.56, 0.205, 0.165)], BARK, 10), box(0.08, 0.07, 0.03, '#e8b84a').at(0, 0.53, 0.165),
          cloth([(0.53, 0.2, 0.16), (0.36, 0.26, 0.22)], GREEN, '#2c5a2a', 180, 10, 0.03, 5),
          turned([(0.86, 0.15, 0.13), (0.92, 0.19, 0.17), (0.98, 0.13, 0.12)], BERRY, 8),
          tube([(-0.1, 0.92, -0.14), (-0.2, 0.88, -0.34), (-0.26, 0.93, -0.55)], [(0.05, 0.03), (0.08, 0.02), (0.09, 0.015)], BERRY, 4))
    f.add('tail', tube([(0, 0.5, -0.13), (0.05, 0.48, -0.33), (0.1, 0.66, -0.52), (0.1, 0.9, -0.54)], [0.05, 0.14, 0.185, 0.12], ('#ff9a3c', '#e0641f'), 8, 2),
          tube([(0.1, 0.89, -0.545), (0.09, 1.0, -0.5), (0.05, 1.12, -0.4)], [0.128, 0.1, 0], CREAM, 8))
    return f


def _snout(f, top, below, size=0.12, length=0.2, y=HEAD - 0.09, tip=DARK):
    """A muzzle with its nose and mouth."""
    z = f.front(y)
    f.add('head', tube([(0, y, z - 0.08), (0, y - 0.01, z + length * 0.5), (0, y - 0.015, z + length)], [(size, size * 0.85), (size * 0.7, size * 0.62), (size * 0.4, size * 0.4)],
                       (mixed(top[0], below, 0.1), below), 8).shining(0.4),
          bead(size * 0.36, tip).at(0, y + size * 0.3, z + length + 0.015).shining(0.5))
