"""Turns Blender's render passes into the final image: removes noise, and adds haze, glow and sky."""
import numpy as np

from shapes import rgb

FARTHEST = 4  # maximum distance of the mist pass, relative to the reach of the haze


def emitted(layers):
    """Returns the light that surfaces emit or reflect like a mirror."""
    return (layers['all'] - (layers['direct'] + layers['indirect']) * layers['colour'])[..., :3]


def blurred(picture, reach):
    """Blurs an image with three box filters in each direction."""
    width = 2 * reach + 1
    for axis in (0, 1):
        for _ in range(3):
            size = picture.shape[axis]
            edge = [(0, 0)] * 3
            edge[axis] = (reach + 1, reach)
            sums = np.cumsum(np.pad(picture, edge, 'edge'), axis, dtype='f8')
            picture = (np.take(sums, range(width, width + size), axis) - np.take(sums, range(size), axis)) / width
    return picture


def glowing(picture, layers, share):
    """Adds a glow around light sources."""
    if not share:
        return picture
    light = np.clip(emitted(layers), 0, 2)
    height = len(picture)
    alpha = picture[..., 3:]
    blurs = (blurred(light, max(1, round(height * reach))) for reach in (0.003, 0.01, 0.035))
    glow = 1 - np.exp(-share * sum(blurs))
    whole = alpha + (1 - alpha) * glow.max(2, keepdims=True)
    colours = 1 - (1 - picture[..., :3] * alpha) * (1 - glow)
    return np.concatenate([colours / np.maximum(whole, 1e-3), whole], 2)


def calmed(layers):
    """Removes the noise of low sample counts by averaging the light of neighbouring pixels on the same surface."""
    light = (layers['direct'] + layers['indirect'])[..., :3].astype('f4')
    colour = layers['colour'][..., :3]
    normal = layers['normal'][..., :3]
    depth = np.log(np.clip(layers['depth'][..., 0], 0.1, 1e4))
    rest = emitted(layers)
    # Only the first pass blurs across the edges of shadows, which removes single bright pixels.
    for level, reach in enumerate((1, 1, 2, 4, 8)):
        total = 0
        weights = 0
        tone = light.mean(2)
        for dy in (-reach, 0, reach):
            for dx in (-reach, 0, reach):

                def neighbour(values):
                    return np.roll(values, (dy, dx), (0, 1))

                same_direction = np.clip((normal * neighbour(normal)).sum(2), 0, 1) ** 24
                same_depth = np.exp(-np.abs(depth - neighbour(depth)) * 30 / reach)
                weight = same_direction * same_depth
                if level:
                    weight = weight * np.exp(-(((tone - neighbour(tone)) / (tone + 0.08) * 5) ** 2))
                weight = (weight + (not dx and not dy) * 1e-4)[..., None]
                total = total + neighbour(light) * weight
                weights = weights + weight
        light = total / weights
    return np.clip(light * colour + rest, 0, None)


def seen(linear):
    """Converts linear colours to sRGB. Very bright colours approach white gradually."""
    soft = np.where(linear > 0.8, 0.8 + 0.2 * (1 - np.exp(-(linear - 0.8) / 0.2 * 0.6)), linear)
    return np.where(soft < 0.0031308, soft * 12.92, 1.055 * np.clip(soft, 1e-6, None) ** (1 / 2.4) - 0.055)


def hazy(picture, layers, haze):
    """Adds the haze. Returns colours 0..1 with alpha."""
    alpha = np.clip(layers['all'][..., 3:], 0, 1)
    colours = seen(picture / np.maximum(alpha, 1e-3))
    far = np.clip((layers['mist'][..., :1] - 1 + alpha) / np.maximum(alpha, 1e-3), 0, 1) * FARTHEST
    colours = colours + (rgb(haze[0]) - colours) * (1 - np.exp(-(far**1.5)))
    return np.concatenate([np.clip(colours, 0, 1), alpha], 2)


def before_sky(picture, stops):
    """Adds the sky behind the image. stops: its colours from top to bottom."""
    at = np.linspace(0, len(stops) - 1, len(picture))
    sky = np.stack([np.interp(at, range(len(stops)), [rgb(stop)[i] for stop in stops]) for i in range(3)], 1)[:, None]
    alpha = picture[..., 3:]
    return np.concatenate([picture[..., :3] * alpha + sky * (1 - alpha), np.ones_like(alpha)], 2)
