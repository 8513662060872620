"""Images of figures for windows: portraits, whole figures and hero fragments."""
import numpy as np

import clips
from figure import posed
from picture import draw
from shapes import rgb


def _standing(figure, built, **angles):
    place, standing = clips.at(clips.CLIPS['idle'], 0)
    return posed(figure, built, {**standing, 'body': (0, 0, 0),
                                 **{part.replace('_', ' '): turn for part, turn in angles.items()}}, place)


def _grid(size):
    """Returns the coordinates of all pixels, from 0 to 1 and from the upper left corner."""
    return np.meshgrid(*[(np.arange(size) + 0.5) / size] * 2)


def head(figure, built, colour, size=128):
    """Draws head and shoulders, turned a little to the side. Tall hats are cut off, so that all faces have a similar size."""
    top, chin = built['head'][0][:, 1].max(), figure.joint('head')[1]
    span = chin * np.clip((top / chin - 0.85) * 1.03, 0.94, 1.12)
    mesh = _standing(figure, built, torso=(0, 0, 0), head=(0, 0, 0))
    return _on_backdrop(draw(mesh, size, size, 24, 6, (0, chin * 0.87 + span / 2, 0), span, 4), colour)


def _on_backdrop(picture, colour):
    """Adds a background, as most windows have none behind portraits. The lower part is darker, as stars and levels are shown
    there."""
    x, y = _grid(len(picture))
    disc = np.clip((0.4 - np.hypot(x - 0.5, y - 0.46)) * len(picture), 0, 1)[..., None] * 0.22
    back = rgb(colour) * (1.15 - 0.6 * np.round(y * 16) / 16)[..., None]
    back = back + (1 - back) * disc
    whole = picture[..., :3] * picture[..., 3:] + back * (1 - picture[..., 3:])
    return np.concatenate([whole * (1 - 0.5 * np.clip(y * 4 - 3, 0, 1)[..., None]), np.ones_like(picture[..., 3:])], 2)


def waving(figure, built, size):
    mesh = _standing(figure, built, right_arm=(-130, 0, 40))
    top = mesh[0][:, 1].max()
    return draw(mesh, size, size, 20, 8, (0, top / 2, 0), top * 1.08, 4)


def fragment(picture):
    """A puzzle piece with this image and a golden rim."""
    x, y = _grid(len(picture))

    def piece(more):
        square = np.minimum(0.34 + more - np.abs(x - 0.46), 0.34 + more - np.abs(y - 0.54))
        knobs = np.maximum(0.11 + more - np.hypot(x - 0.46, y - 0.14), 0.11 + more - np.hypot(x - 0.86, y - 0.54))
        holes = np.minimum(np.hypot(x - 0.14, y - 0.54), np.hypot(x - 0.46, y - 0.86)) - 0.11 + more
        return np.clip(np.minimum(np.maximum(square, knobs), holes) * len(picture) + 0.5, 0, 1)[..., None]
    rim = np.where(piece(0.02) > 0, rgb('#ffd765') * (1.1 - 0.5 * y[..., None]), rgb('#3a2410'))
    return np.concatenate([picture[..., :3] * piece(0) + rim * (1 - piece(0)), piece(0.035)], 2)
