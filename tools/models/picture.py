"""Renders triangles with lighting as in the game, for portraits and previews of figures."""
import struct
import zlib

import numpy as np

SUN = np.array([0.4, 0.62, 0.68])  # direction to the sun, relative to the camera: above, on the right


def draw(mesh, width, height, turn=0, tilt=0, centre=(0, 0.9, 0), span=2.2, samples=3):
    """Returns an RGBA image with values 0..1. turn: 0 shows the front. span: the visible height. samples: per pixel and
    direction."""
    points, normals, colours, faces = mesh
    turn, tilt = np.radians(turn), np.radians(tilt)
    across = np.array([-np.cos(turn), 0, np.sin(turn)])  # to the right in the image
    viewer = np.array([np.sin(turn) * np.cos(tilt), np.sin(tilt), np.cos(turn) * np.cos(tilt)])
    up = np.cross(across, viewer)
    up *= np.sign(up[1])

    scale = height * samples / span
    seen = (points - centre) @ np.stack([across, up, viewer], 1)
    x = width * samples / 2 + seen[:, 0] * scale
    y = height * samples / 2 - seen[:, 1] * scale
    which, weights = foremost(np.stack([x, y], 1), seen[:, 2], faces, width * samples, height * samples)

    light = _light(normals, colours, across, viewer)
    picture = np.zeros((*which.shape, 4))
    hit = which >= 0
    picture[hit, :3] = (light[faces[which[hit]]] * weights[hit][..., None]).sum(1)
    picture[hit, 3] = 1
    small = picture.reshape(height, samples, width, samples, 4).mean((1, 3))
    small[..., :3] /= np.maximum(small[..., 3:], 1e-6)
    return np.clip(small, 0, 1)


def foremost(corners, z, faces, width, height):
    """Returns the index of the visible triangle for each pixel, or -1, and the pixel's barycentric coordinates in it."""
    depth = np.full((height, width), -1e9)
    which = np.full((height, width), -1)
    weights = np.zeros((height, width, 3))
    for i, ((a, b, c), (za, zb, zc)) in enumerate(zip(corners[faces], z[faces])):
        left, top = np.maximum(np.floor(np.minimum(np.minimum(a, b), c)).astype(int), 0)
        right, bottom = np.minimum(np.ceil(np.maximum(np.maximum(a, b), c)).astype(int) + 1, (width, height))
        area = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1])
        if left >= right or top >= bottom or abs(area) < 1e-9:
            continue
        # The pixels around the triangle, relative to its first corner, and their barycentric coordinates
        x = np.arange(left, right) + 0.5 - a[0]
        y = (np.arange(top, bottom) + 0.5 - a[1])[:, None]
        v = (x * (c[1] - a[1]) - (c[0] - a[0]) * y) / area
        w = ((b[0] - a[0]) * y - x * (b[1] - a[1])) / area
        near = za + (zb - za) * v + (zc - za) * w
        here = (slice(top, bottom), slice(left, right))
        hit = (v >= 0) & (w >= 0) & (v + w <= 1) & (near > depth[here])
        depth[here][hit] = near[hit]
        which[here][hit] = i
        weights[here][hit] = np.stack([1 - v - w, v, w], 2)[hit]
    return which, weights


def _light(normals, colours, across, viewer):
    """Lights the vertices: sunlight, soft light from sky and ground, and a rim light."""
    normals = normals * np.where(normals @ viewer < 0, -1, 1)[:, None]  # triangles are visible from both sides
    sun = across * SUN[0] + np.array([0, 1, 0]) * SUN[1] + viewer * SUN[2]
    sun /= np.linalg.norm(sun)
    direct = np.clip(normals @ sun * 0.85 + 0.15, 0, 1)[:, None] * (0.66, 0.62, 0.55)
    sky = (normals[:, 1:2] * 0.5 + 0.5)
    soft = sky * (0.56, 0.6, 0.68) + (1 - sky) * (0.52, 0.46, 0.43)
    rim = (1 - np.clip(normals @ viewer, 0, 1))[:, None] ** 3 * np.clip(normals[:, 1:2] + 0.4, 0, 1) * 0.25
    return colours * (direct + soft) + rim * (0.8, 0.9, 1) * (0.3 + colours)


def write_png(path, picture, background=None):
    """Writes an opaque image if there is a background, otherwise one with alpha. The latter has 256 colours to keep the file
    small."""
    if background is not None:
        picture = picture[..., :3] * picture[..., 3:] + np.array(background) * (1 - picture[..., 3:])
    pixels = np.round(np.clip(picture, 0, 1) * 255).astype('u1')
    height, width, channels = pixels.shape
    colour_type = 2  # red, green and blue
    palette = b''
    if channels == 4:
        colour_type = 3  # a palette
        colours, pixels = _palette(pixels.reshape(-1, 4))
        palette = _chunk(b'PLTE', colours[:, :3].tobytes()) + _chunk(b'tRNS', colours[:, 3].tobytes())
    header = struct.pack('>IIBBBBB', width, height, 8, colour_type, 0, 0, 0)
    rows = np.concatenate([np.zeros((height, 1), 'u1'), pixels.reshape(height, -1)], 1)  # each begins with its filter: none
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_bytes(
        b'\x89PNG\r\n\x1a\n' + _chunk(b'IHDR', header) + palette + _chunk(b'IDAT', zlib.compress(rows.tobytes(), 9)) +
        _chunk(b'IEND', b'')
    )


def _chunk(kind, data):
    return struct.pack('>I', len(data)) + kind + data + struct.pack('>I', zlib.crc32(kind + data))


def _palette(pixels):
    """Returns a palette of 256 colours and the index of each pixel. Splits the largest group of colours until there are
    enough."""
    pixels = np.where(pixels[:, 3:] == 0, 0, pixels).astype(float)
    groups = [np.flatnonzero(pixels[:, 3] == 0), np.flatnonzero(pixels[:, 3])]
    spreads = [0.0, 1.0]  # how different the colours of each group are; transparent pixels are never split
    while len(groups) < 256:
        largest = int(np.argmax(spreads))
        group = groups.pop(largest)
        spreads.pop(largest)
        channel = np.ptp(pixels[group], 0).argmax()
        order = group[pixels[group, channel].argsort(kind='stable')]
        values = pixels[order, channel]
        middle = np.clip(np.searchsorted(values, values.mean()), 1, len(order) - 1)
        for half in (order[:middle], order[middle:]):
            groups.append(half)
            spreads.append(np.ptp(pixels[half], 0).max() * len(half) ** 0.5 if len(half) > 1 else 0)
    colours = np.array([pixels[group].mean(0) if len(group) else np.zeros(4) for group in groups])
    index = np.zeros(len(pixels), 'u1')
    for i, group in enumerate(groups):
        index[group] = i
    return np.round(colours).astype('u1'), index
