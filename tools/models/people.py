"""Bodies, faces and hair, which most figures share."""
import numpy as np

from figure import Figure
from shapes import ball, bead, front, laid, mixed, spot, stroke, tube, turned

HEAD = 1.26  # height of the head's centre
DARK = '#2b1d2a'


def person(
    name, skin='#f4c49c', shirt='#8899aa', trousers='#55606e', boots='#5b4332', sleeves=None, gloves=None, build=1.0, jaw=0.26,
    **joints,
):
    """A person with a large head and plain clothes. f.face is the shape of the head, on which eyes and other parts are placed.

    build: how broad the body is. jaw: how much narrower the chin is than the head.
    """
    joints = {
        'head': (0, 0.93, 0), 'cloak': (0, 0.9, -0.12),
        'right_arm': (0.23 * build, 0.84, 0), 'left_arm': (-0.23 * build, 0.84, 0),
        'right_leg': (0.11 * build, 0.47, 0), 'left_leg': (-0.11 * build, 0.47, 0),
        **joints,
    }
    f = Figure(name, **joints)
    f.joints['right hand'] = (0.37 * build, 0.55, 0.08)
    f.add('torso', _body(shirt, build))
    f.both('leg', _leg(trousers, build), *boot(0.12 * build, boots, build))
    hand = ball((0.066 * build, 0.075 * build, 0.075 * build), gloves or skin, cells=2).at(0.37 * build, 0.55, 0.07)
    f.both('arm', _arm(sleeves or shirt, build), hand)
    f.face = head(skin, jaw)
    f.add('head', f.face)
    f.skin = skin
    f.front = lambda y: front(f.face, 0, y)  # the face's surface at this height
    return f


def _body(colour, build):
    profile = [(0.42, 0.17, 0.13), (0.55, 0.18, 0.14), (0.72, 0.205, 0.155), (0.86, 0.19, 0.14)]
    rows = [(height, width * build, depth * build) for height, width, depth in profile]
    return turned([*rows, (0.94, 0.09, 0.09)], colour, sides=12, edge=80)


def _leg(colour, build):
    path = [(0.11 * build, 0.48, 0), (0.115 * build, 0.3, 0.01), (0.12 * build, 0.12, 0)]
    return tube(path, [0.084 * build, 0.08 * build, 0.06 * build], colour, sides=7, edge=90)


def _arm(colour, build):
    path = [(0.23 * build, 0.84, 0), (0.32 * build, 0.72, 0), (0.36 * build, 0.61, 0.05)]
    return tube(path, [0.075 * build, 0.065 * build, 0.055 * build], colour, edge=90)


def boot(x, colour, build=1.0, top=0.2):
    """top: height of the boot."""
    leg = turned([(0.0, 0.08, 0.085), (0.05, 0.09, 0.095), (top * 0.7, 0.092, 0.092), (top, 0.108, 0.108)], colour, sides=8)
    path = [(0, 0.05, 0.0), (0, 0.058, 0.09), (0, 0.045, 0.165)]
    toe = tube(path, [(0.08, 0.06), (0.092, 0.066), (0.066, 0.044)], colour, edge=120)
    toe.points[:, 1] = toe.points[:, 1].clip(0)
    return [part.size(build, 1, build).at(x, 0, 0.01) for part in (leg, toe)]


def head(skin, jaw=0.26, size=(0.315, 0.325, 0.3), cells=5):
    def chin(x, y, z):
        low = (-y / size[1]).clip(0)
        return x * (1 - jaw * low ** 1.6), y, z * (1 - 0.12 * low) + 0.02 * low

    made = ball(size, skin, cells).warp(chin).at(0, HEAD, 0).shining(0.6)
    made.calm = 0.5
    return made


def eyes(
    f, iris='#4b76c9', white='#ffffff', size=1.0, apart=0.118, y=HEAD - 0.04, lid=0.06, lash=DARK, pupil=1.0, wild=0.0, slant=0,
    lift=0.0,
):
    """lid: how far the eye is closed. lash: colour of the lashes, or None. pupil: its size. wild: how much smaller the iris is.
    slant: in degrees; looks fierce above 0. lift: distance from the face."""
    iris_size = size * (1 - wild)
    open_share = 1 - lid * 2
    iris_colours = (mixed(iris, '#0a0a20', 0.4), light(iris, 0.15))
    for side in (-1, 1):
        x = side * apart
        turn = side * slant
        look = x - side * 0.006  # the irises are a little closer together than the eyes

        def layer(x, above, radius, colour, height, **more):
            """height: places this layer above the previous ones."""
            return spot(f.face, x, y + above, radius, colour, lift=height + lift, **more)

        shine_at = look + 0.024 * iris_size
        f.add(
            'head',
            layer(x, 0, (0.066 * size, 0.084 * size), white, 0.004, sides=12, turn=turn, flat_top=lid),
            layer(look, 0.002, (0.054 * iris_size, 0.073 * iris_size), iris_colours, 0.008, turn=turn, flat_top=lid),
            layer(look, 0.006, (0.029 * iris_size * pupil, 0.042 * iris_size), '#17111d', 0.012, sides=8),
            layer(shine_at, 0.03 * iris_size * open_share, (0.017 * size, 0.019 * size), '#ffffff', 0.016, sides=6).shining(),
            layer(look - 0.02 * iris_size, -0.032 * iris_size, 0.009 * size, light(iris, 0.7), 0.016, sides=5).shining(),
        )
        if lash:
            cos = np.cos(np.radians(turn))
            sin = np.sin(np.radians(turn))
            top = 0.084 * size * open_share + 0.002
            line = [(side * u * size, top - v * size) for u, v in ((-0.064, 0.034), (-0.01, 0), (0.086, 0.034))]
            line = [(x + u * cos - v * sin, y + u * sin + v * cos) for u, v in line]
            f.add('head', stroke(f.face, line, 0.032 * size, lash, lift=0.014 + lift))


def brows(f, colour, tilt=0.016, y=HEAD + 0.085, width=0.032, apart=0.12):
    """tilt: the face looks determined above 0, and worried below."""
    for side in (-1, 1):
        line = [
            (side * (apart - 0.06), y - tilt), (side * apart, y + 0.014), (side * (apart + 0.065), y - 0.012 + tilt / 2),
        ]
        f.add('head', stroke(f.face, line, width, colour, lift=0.018))


def mouth(f, smile=0.024, width=0.05, y=HEAD - 0.18, colour='#94403c', thick=0.02, askew=0.0, is_open=False):
    """smile: how far the corners are raised. askew: how much higher the right one is."""
    line = [(-width, y + smile), (0, y), (width, y + smile + askew)]
    if is_open:
        lower_lip = [(width * 0.6, y - 0.028), (0, y - 0.045), (-width * 0.6, y - 0.028)]
        teeth = [(x * 0.8, v - 0.004) for x, v in line]
        f.add('head', laid(f.face, line + lower_lip, '#7a2630', lift=0.005), stroke(f.face, teeth, 0.02, '#ffffff', lift=0.01))
    else:
        f.add('head', stroke(f.face, line, thick, colour))


def nose(f, size=0.03, colour=None, y=HEAD - 0.11):
    f.add('head', bead(size, colour or mixed(f.skin, '#e0604a', 0.22), flat=0.8).at(0, y, f.front(y) + 0.004).shining(0.5))


def cheeks(f, colour='#ff7f78', share=0.3, size=0.045, y=HEAD - 0.125, apart=0.185):
    for side in (-1, 1):
        f.add('head', spot(f.face, side * apart, y, (size, size * 0.65), mixed(f.skin, colour, share), lift=0.003, sides=8))


def hair(f, colour, above=0.14, side=0.2, low=-0.2, thick=1.07):
    """Hair that begins at the height `above` over the face and reaches down to `low` at the back. Both are relative to the head's
    centre. side: half the width of the free part of the face."""
    def hairline(x, y, z):
        """Moves the parts of the cap in front of the face and the neck into the head."""
        free = ((z > 0.02) & (y < above) & (abs(x) < side)) | ((y < low) & (z > -0.05))
        return [v * (1 - 0.2 * free) for v in (x, y, z)]

    cap = f.face.copy().paint(colour).at(0, -HEAD, 0).size(thick).warp(hairline).at(0, HEAD, 0)
    cap.glow = cap.calm = 0
    f.add('head', cap)


def lock(path, width, colour, flat=0.5, steps=2, sides=6, tip=0.0):
    """A pointed lock of hair."""
    radii = [width * 0.6, width, width * 0.62, tip] if len(path) == 4 else [width * 0.7, width, tip]
    return tube(path, [(r, r * flat) for r in radii], colour, sides, steps, edge=75)


def shade(colour, share=0.3):
    return mixed(colour, '#1d1440', share)


def light(colour, share=0.3):
    return mixed(colour, '#fff6dc', share)
