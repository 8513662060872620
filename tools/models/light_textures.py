"""The light textures for battle effects. Each combines a shape with the colours of a power, from the centre to the edge."""
import numpy as np

SIZE = 128
POWERS = {
    'steel': ('ffffff', 'e4f0ff', '7fa8e0'), 'fire': ('fffbd0', 'ffb02e', 'e8401c'), 'light': ('ffffff', 'ffe680', 'ffa820'),
    'ice': ('ffffff', 'a8ecff', '2f8fe8'), 'shadow': ('ffe0ff', 'b858f0', '4a1a90'), 'thorn': ('fdffd0', '9be83c', '2f8a2a'),
    'earth': ('fff0d0', 'd8a060', '7a4a24'),
}
Y, X = (np.mgrid[0:SIZE, 0:SIZE] + 0.5) / SIZE * 2 - 1
AWAY = np.hypot(X, Y)
AROUND = np.arctan2(Y, X)


def smooth(value, low, high):
    share = np.clip((value - low) / (high - low), 0, 1)
    return share * share * (3 - 2 * share)


def slash():
    """The crescent of a sword stroke, with a sharp outer edge."""
    inner = np.hypot(X + 0.42, Y / 1.04)
    depth = np.minimum((0.94 - AWAY) / 0.05, (inner - 0.92) / 0.34)
    return np.clip(depth, 0, 1) * smooth(0.97 - abs(Y), 0, 0.35)


def burst():
    """An impact with long and short rays."""
    def rays(count, turned):  # 1 in the middle of a ray, 0 between two
        return 1 - np.abs((AROUND / 2 / np.pi * count + turned) % 1 * 2 - 1)
    reach = 0.3 + 0.66 * np.maximum(rays(5, 0.1) ** 2.5, 0.66 * rays(7, 0.6) ** 2.5)
    return np.clip((reach - AWAY) / 0.42, 0, 1)


def ring():
    """A shock wave on the ground."""
    return smooth(AWAY, 0.5, 0.9) * smooth(0.97 - AWAY, 0, 0.07)


def claws():
    """Three parallel claw marks."""
    broad, bent = 0.13 * (1 - (Y / 0.92) ** 2), 0.18 * Y - 0.16 * Y * Y
    return np.maximum.reduce([np.clip((broad - abs(X - bent - at)) / 0.07, 0, 1) for at in (-0.5, 0.06, 0.62)])


def bolt():
    """A bolt of lightning."""
    line = np.interp(Y, (-1, -0.42, -0.3, 0.24, 0.34, 1), (0.3, -0.16, 0.3, -0.2, 0.2, -0.06))
    return np.clip(1 - abs(X - line) / np.interp(Y, (-1, 0.3, 1), (0.24, 0.2, 0.06)), 0, 1) * smooth(1 - abs(Y), 0, 0.06)


def puff():
    """A cloud of dust, steam or smoke."""
    balls = ((0, 0.1, 0.56), (-0.44, 0.16, 0.4), (0.46, 0.2, 0.38), (-0.22, -0.3, 0.42), (0.26, -0.28, 0.4))
    heap = [smooth(1 - np.hypot(X - x, Y - y) / size, 0, 0.5) * (0.72 - 0.4 * (Y - y) / size) for x, y, size in balls]
    return np.clip(np.maximum.reduce(heap), 0, 1)


def dart():
    """An arrow that points up."""
    head = np.clip(1 - abs(X) / np.clip((Y + 0.96) * 0.5, 1e-3, 0.2), 0, 1) * (Y < -0.5)
    shaft = np.clip(1 - abs(X) / 0.09, 0, 1) * smooth(0.96 - Y, 0, 1.2) * (Y >= -0.5)
    return np.maximum(smooth(head, 0, 0.5), shaft)


def comet():
    """A burning ball that flies upwards."""
    ball = 1 - np.hypot(X, Y + 0.5) / 0.46
    tail = np.clip(2.2 - 2.2 * abs(X) / np.clip(0.43 - (Y + 0.5) * 0.26, 0.01, 1), 0, 1) * smooth(0.96 - Y, 0, 1.5) * (Y > -0.5)
    return np.clip(np.maximum(ball * 1.7, tail * 0.85), 0, 1)


def cross():
    """The symbol for healing."""
    bars = np.maximum(np.minimum(0.86 - abs(X), 0.3 - abs(Y)), np.minimum(0.86 - abs(Y), 0.3 - abs(X)))
    return np.clip(bars / 0.22, 0, 1) * (1 - 0.3 * AWAY)


def cog():
    """A wheel with eight teeth."""
    rim = 0.68 + 0.22 * smooth(np.cos(AROUND * 8), -0.35, 0.35)
    return np.clip(np.minimum(rim - AWAY, AWAY - 0.26) / 0.16, 0, 1)


def comb():
    """A cell of a honeycomb."""
    wall = 0.86 - np.maximum(abs(Y), abs(X) * 0.866 + abs(Y) * 0.5)
    return np.clip(wall / 0.12, 0, 1) * (0.95 - 0.5 * smooth(AWAY, 0.2, 0.8))


def coloured(strength, colours):
    heart, middle, edge = (np.array([int(c[i:i + 2], 16) / 255 for i in (0, 2, 4)]) for c in colours)
    share = strength[..., None]
    outer, inner = smooth(share, 0.1, 0.55), smooth(share, 0.55, 0.9)
    colour = edge + (middle - edge) * outer + (heart - middle) * inner
    return np.concatenate([colour, smooth(share, 0, 0.4)], 2)


SHAPES = {shape.__name__: shape for shape in (slash, burst, ring, claws, bolt, puff, dart, comet, cross, cog, comb)}


def light(name):
    """Returns the texture for a name such as "slash_steel", or None if there is no such light."""
    shape, _, power = name.partition('_')
    return coloured(SHAPES[shape](), POWERS[power]) if shape in SHAPES and power in POWERS else None
