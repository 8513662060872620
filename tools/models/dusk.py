"""Those whom dusk has woken: violet cloth, bones, and a green light that is no fire."""
from people import *
from shapes import *

VIOLET, NIGHT, BONE, GLOW = ('#8a5fd6', '#4a2d8c'), ('#4b3c78', '#2a2150'), ('#f3ead2', '#b9a98c'), '#5dffc8'


def morrow():
    """A mage who woke up at dusk."""
    f = person('morrow', '#b9c2e6', shirt=VIOLET, trousers=NIGHT, boots=NIGHT, sleeves=VIOLET, jaw=0.3)
    white = ('#f4f2ff', '#b3aede')
    eyes(f, GLOW, lid=0.18, lash='#3d2f6b'), brows(f, white[0], -0.014, width=0.05), nose(f, 0.042), mouth(f, 0.012, 0.04)
    hair(f, white, 0.1)
    for side in (-1, 1):
        f.add('head', lock([(side * 0.26, 1.4, 0.08), (side * 0.33, 1.25, 0.1), (side * 0.34, 1.1, 0.1), (side * 0.3, 0.9, 0.12)], 0.09, white),
              lock([(side * 0.02, 1.1, 0.28), (side * 0.11, 1.085, 0.34), (side * 0.2, 1.12, 0.3)], 0.035, white))
    f.add('head', tube([(0, 1.0, 0.2), (0, 0.93, 0.24), (0.02, 0.76, 0.25), (0.05, 0.62, 0.22)], [(0.13, 0.08), (0.12, 0.07), (0.07, 0.04), 0], white, 8, 2))
    hat = [turned([(1.41, 0.46, 0.46), (1.45, 0.34, 0.34), (1.47, 0.3, 0.3)], VIOLET, 12, edge=60), turned([(1.435, 0.33), (1.53, 0.285)], '#ffcf5c', 10, ends='open'),
           tube([(0, 1.44, 0), (0, 1.62, -0.01), (0.04, 1.8, -0.06), (0.13, 1.92, -0.17), (0.25, 1.88, -0.34)], [0.31, 0.235, 0.15, 0.09, 0.0], VIOLET, 10),
           _moon(0, 1.65, 0.235)]
    f.add('head', *(piece.turn(-15, 0, 0, (0, 1.4, -0.1)) for piece in hat))  # pushed back, so that his face is seen from above
    f.add('torso', cloth([(0.62, 0.2, 0.16), (0.35, 0.27, 0.24), (0.08, 0.35, 0.33), (0.03, 0.36, 0.34)], VIOLET, '#2a1a5c', 180, 12, 0.03, 6, hem='#ffcf5c'),
          turned([(0.57, 0.205, 0.165), (0.63, 0.2, 0.162)], NIGHT, 10),
          turned([(0.8, 0.29, 0.24), (0.9, 0.2, 0.18), (0.97, 0.13, 0.13)], NIGHT, 10))
    f.both('arm', tube([(0.3, 0.76, 0), (0.36, 0.62, 0.05)], [0.075, 0.125], VIOLET, 8, ends=('round', 'flat')))
    return f


def _moon(x, y, z):
    outer = [(0.075 * np.cos(a), 0.075 * np.sin(a)) for a in np.radians(range(50, 311, 26))]
    inner = [(0.055 * np.cos(a) + 0.035, 0.06 * np.sin(a)) for a in np.radians((285, 240, 180, 120, 75))]
    return plate(outer + inner, 0.03, '#ffe9a0', bevel=0.004).turn(-20).at(x, y, z).shining(0.6)
