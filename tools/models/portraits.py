"""Images of figures for windows: portraits, whole figures and hero fragments."""
import numpy as np

import clips
from figure import posed
from picture import draw
from shapes import rgb


def _standing(figure, built, **angles):
    """Returns the mesh of the standing figure. angles: of parts that are turned differently, such as right_arm."""
    place, standing = clips.at(clips.CLIPS['idle'], 0)
    changed = {part.replace('_', ' '): turn for part, turn in angles.items()}
    return posed(figure, built, {**standing, 'body': (0, 0, 0), **changed}, place)


def _grid(size):
    """Returns the coordinates of all pixels, from 0 to 1 and from the upper left corner."""
    return np.meshgrid(*[(np.arange(size) + 0.5) / size] * 2)


def head(figure, built, colour, size=128):
    """Draws head and shoulders, turned a little to the side. Tall hats are cut off, so that all faces have a similar size."""
    top = built['head'][0][:, 1].max()
    chin = figure.joint('head')[1]
    span = chin * np.clip((top / chin - 0.85) * 1.03, 0.94, 1.12)
    mesh = _standing(figure, built, torso=(0, 0, 0), head=(0, 0, 0))
    centre = (0, chin * 0.87 + span / 2, 0)
    return _on_backdrop(draw(mesh, size, size, turn=24, tilt=6, centre=centre, span=span, samples=4), colour)


def _on_backdrop(picture, colour):
    """Adds a background, as most windows have none behind portraits. The lower part is darker, as stars and levels are shown
    there."""
    x, y = _grid(len(picture))
    disc = np.clip((0.4 - np.hypot(x - 0.5, y - 0.46)) * len(picture), 0, 1)[..., None] * 0.22  # lighter, behind the head
    bands = np.round(y * 16) / 16
    backdrop = rgb(colour) * (1.15 - 0.6 * bands)[..., None]
    backdrop = backdrop + (1 - backdrop) * disc
    whole = picture[..., :3] * picture[..., 3:] + backdrop * (1 - picture[..., 3:])
    darkness = 0.5 * np.clip(y * 4 - 3, 0, 1)[..., None]
    return np.concatenate([whole * (1 - darkness), np.ones_like(picture[..., 3:])], 2)


def waving(figure, built, size):
    """Draws the whole figure with a raised arm."""
    mesh = _standing(figure, built, right_arm=(-130, 0, 40))
    top = mesh[0][:, 1].max()
    return draw(mesh, size, size, turn=20, tilt=8, centre=(0, top / 2, 0), span=top * 1.08, samples=4)


def fragment(picture):
    """A puzzle piece with this image and a golden rim."""
    x, y = _grid(len(picture))

    def piece(margin):
        """Returns 1 inside the piece and 0 outside. margin: makes it larger."""
        square = np.minimum(0.34 + margin - np.abs(x - 0.46), 0.34 + margin - np.abs(y - 0.54))
        top_knob = 0.11 + margin - np.hypot(x - 0.46, y - 0.14)
        right_knob = 0.11 + margin - np.hypot(x - 0.86, y - 0.54)
        holes = np.minimum(np.hypot(x - 0.14, y - 0.54), np.hypot(x - 0.46, y - 0.86)) - 0.11 + margin
        inside = np.minimum(np.maximum(square, np.maximum(top_knob, right_knob)), holes)
        return np.clip(inside * len(picture) + 0.5, 0, 1)[..., None]

    rim = np.where(piece(0.02) > 0, rgb('#ffd765') * (1.1 - 0.5 * y[..., None]), rgb('#3a2410'))
    return np.concatenate([picture[..., :3] * piece(0) + rim * (1 - piece(0)), piece(0.035)], 2)
