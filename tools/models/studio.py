"""Renders icons: objects seen from slightly above, with the same light as portraits.

x points to the right, y up, and z towards the camera. The scale does not matter, as each object fills its image.
"""
import numpy as np

from figure import Sky, corners_of, packed, spread
from picture import SUN, foremost
from shapes import rotation

SAMPLES = 3  # per pixel and direction


class Thing:
    """Shapes with their view. turn: shows more of the right side above 0. tilt: how far the camera looks down. roll: how far the
    object leans to the right. size: of the image, in pixels."""

    def __init__(self, *shapes, turn=-25, tilt=24, roll=0, size=128):
        self.shapes = shapes
        self.turn = turn
        self.tilt = tilt
        self.roll = roll
        self.size = size


def seen(thing):
    """Returns the shapes in camera coordinates, scaled to a size of 2, and the rotation."""
    view = rotation(0, 0, -thing.roll) @ rotation(thing.tilt, 0, 0) @ rotation(0, -thing.turn, 0)
    shapes = [shape.copy() for shape in thing.shapes]
    for shape in shapes:
        shape.points = shape.points @ view.T
    places = np.concatenate([shape.points for shape in shapes])
    low = places.min(0)
    high = places.max(0)
    for shape in shapes:
        shape.points = (shape.points - (low + high) / 2) * 2 / max((high - low)[:2])
    return shapes, view


def picture(thing):
    """Renders an RGBA image with values 0..1."""
    shapes, view = seen(thing)
    pieces = []
    for shape in shapes:
        # These values are interpolated like colours.
        shape.colours = np.concatenate([shape.colours, shape.shine, np.full((len(shape.points), 1), shape.glow)], 1)
        points, normals, colours, _, faces = corners_of(shape)
        pieces.append((points, normals, colours, faces))
    points, normals, colours, faces = packed(pieces)

    size = thing.size
    wide = size * SAMPLES
    scale = wide * 0.455
    flat = np.stack([wide / 2 + points[:, 0] * scale, wide * 0.49 - points[:, 1] * scale], 1)
    which, weights = foremost(flat, points[:, 2], faces, wide, wide)
    hit = which >= 0

    # Each triangle is lit once per pixel, not for each sample.
    y, x = np.nonzero(hit)
    pixels = y // SAMPLES * size + x // SAMPLES
    _, first, same = np.unique(pixels * len(faces) + which[hit], return_index=True, return_inverse=True)
    corners = faces[which[hit][first]]
    weights = weights[hit][first][..., None]
    place, normal, colour = ((values[corners] * weights).sum(1) for values in (points, normals, colours))
    normal /= np.linalg.norm(normal, axis=1)[:, None] + 1e-9
    normal[normal[:, 2] < 0] *= -1  # triangles are visible from both sides

    solid = colours[faces[:, 0], 5] < 1  # glowing triangles cast no shadows
    obstacles = [(points, None, None, None, faces[solid] if solid.any() else faces)]
    result = np.zeros((wide, wide, 4))
    result[hit, :3] = _lit(place, normal, colour, view, obstacles)[same]
    result[hit, 3] = 1
    result[..., :3] *= result[..., 3:]
    return _on_shadow(result.reshape(size, SAMPLES, size, SAMPLES, 4).mean((1, 3)))


def _lit(place, normal, colour, view, obstacles):
    """Lights the surface as in picture.py, with shadows between objects and with reflections."""
    base = colour[:, :3]
    gloss = colour[:, 3:4]
    metal = colour[:, 4:5]
    glow = colour[:, 5:]
    up = view @ (0, 1, 0)
    sun = np.array([SUN[0], 0, SUN[2]]) + up * SUN[1]
    sun /= np.linalg.norm(sun)
    sunny, sky = _visible_light(place, normal, view, sun, obstacles)
    sunny = np.clip(sunny * 1.1, 0, 1) * (1 - glow) + glow
    sky = np.clip(sky * 1.15, 0, 1) * (1 - glow) + glow

    direct = np.clip(normal @ sun * 0.85 + 0.15, 0, 1)[:, None] * (0.66, 0.62, 0.55) * (0.25 + 0.75 * sunny)
    facing_up = (normal @ up)[:, None] * 0.5 + 0.5
    soft = facing_up * (0.56, 0.6, 0.68) + (1 - facing_up) * (0.52, 0.46, 0.43)
    shadow = base ** 1.5 * (0.5, 0.46, 0.56)
    rim = (1 - np.clip(normal[:, 2:], 0, 1)) ** 3 * np.clip((normal @ up)[:, None] + 0.4, 0, 1) * 0.25
    body = (shadow + (base - shadow) * sky) * (direct + soft) + rim * (0.8, 0.9, 1) * (0.3 + base)

    # Metal reflects a bright window above and a dark floor, in its own colour.
    viewer = np.array([0, 0, 1])
    reflected = 2 * normal[:, 2:] * normal - viewer  # what is seen in the surface as in a mirror
    sun_spot = _soft(reflected @ sun, 0.72, 0.9)[:, None] * sunny
    window = sun_spot * (base * 0.4 + 0.6) + 0.4 * _soft(reflected @ up, 0.1, 0.55)[:, None] * sky * (base * 0.8 + 0.1)
    floor = _soft(-(reflected @ up), 0.05, 0.5)[:, None]
    mirrored = base * (1 - metal * floor * (0.14, 0.3, 0.42)) + window * metal
    body = body * np.clip(mirrored / np.maximum(base, 1e-3), 0, 3)

    # Glossy surfaces show a white spot and a white edge.
    spot = _soft(reflected @ sun, 0.88, 0.97)[:, None] * sunny
    edge = (1 - normal[:, 2:]) ** 2 * facing_up * sky
    return np.clip(body + gloss * (spot * 0.8 + edge * 0.45) * (0.95, 0.98, 1), 0, 1)


def _visible_light(place, normal, view, sun, obstacles):
    """Returns how much of the sun and of the sky is visible from each place."""
    random = np.random.default_rng(2)
    around_sun = sun + random.normal(0, 0.09, (14, 3))  # several directions give soft shadows
    around_sun = around_sun / np.linalg.norm(around_sun, axis=1)[:, None]
    sunny = Sky(obstacles, 0.025, around_sun).open(place, normal, 0.03, 0.04)[0][:, None]
    sky = Sky(obstacles, 0.05, spread(100, -0.5) @ view.T).open(place, normal, 0.11, 0.11)[0][:, None]
    return sunny, sky


def _soft(values, low, high):
    """Returns 0 below `low`, 1 above `high`, and a smooth transition between them."""
    share = np.clip((values - low) / (high - low), 0, 1)
    return share * share * (3 - 2 * share)


def _on_shadow(picture):
    """Adds a soft dark edge, so that the object is visible on any background. Expects premultiplied alpha."""
    alpha = np.pad(picture[..., 3], 4)
    for axis in (0, 1):
        for _ in range(2):
            alpha = (np.roll(alpha, 1, axis) + alpha + np.roll(alpha, -1, axis)) / 3
    shade = np.roll(alpha, 2, 0)[4:-4, 4:-4] * 0.5  # two pixels below the object
    whole = picture[..., 3] + shade * (1 - picture[..., 3])
    colour = picture[..., :3] / np.maximum(whole, 1e-6)[..., None]
    return np.concatenate([np.clip(colour, 0, 1), whole[..., None]], 2)
