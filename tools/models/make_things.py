#!/usr/bin/python3
"""Draws the icons of the sample world: make_things.py [--look FILE] [WORD …]

Writes each image to its place in the sample world, where it replaces the placeholder that the packer would draw. With words, it
only draws images whose names contain one of them, such as "ItemIcon/gold". --look writes a preview of all of them, in their sizes
in the game. Requires python3-numpy.
"""
import sys
from importlib import import_module
from multiprocessing import Pool
from pathlib import Path

import numpy as np

from picture import write_png
from studio import Thing, picture

KINDS = ('money', 'equipment', 'potions', 'chests', 'fragments', 'buildings', 'lands', 'places', 'creatures', 'signs',
         'buttons', 'skills', 'badges')
ART = Path(__file__).parents[2] / 'sample/assets/ArtRes'
# Width of images that windows show in a large size, by the beginning of the name.
LARGE = {
    'Activity/card_': 420, 'Pay/code': 220, 'Gifts/welcome': 400, 'Gold/heap_': 230, 'TeamArena/no_team': 220,
    'Dungeon/stairs': 260, 'Tower/ahead': 240, 'Island/building_': 256, 'WorldMap/map_': 330, 'common/camp_back_': 320,
    'Tree/oracle': 820,
}


def all_pictures():
    """Returns the functions that make the objects, by the names of the images."""
    return {name: make for kind in KINDS for name, make in import_module('things.' + kind).PICTURES.items()}


def draw(name):
    made = all_pictures()[name]()
    if not isinstance(made, Thing):
        return made  # already an image
    made.size = max([made.size] + [size for start, size in LARGE.items() if name.startswith(start)])
    return picture(made)


def make(name):
    folder = ART if name.startswith('KVUI/') else ART / 'UI'
    write_png(folder / (name + '.png'), draw(name))


# ---- Preview
CELL_COLOURS = [
    (0.13, 0.2, 0.36), (0.16, 0.36, 0.22), (0.14, 0.34, 0.46), (0.3, 0.2, 0.42), (0.42, 0.28, 0.1), (0.4, 0.12, 0.12),
]


def resized(drawn, size):
    """Returns the image in another size, with premultiplied alpha."""
    edges = np.linspace(0, len(drawn), size + 1)
    pixels = np.arange(len(drawn))
    share = np.clip(np.minimum(edges[1:, None], pixels + 1) - np.maximum(edges[:-1, None], pixels), 0, 1)
    share /= share.sum(1)[:, None]
    premultiplied = np.concatenate([drawn[..., :3] * drawn[..., 3:], drawn[..., 3:]], 2)
    return np.einsum('yj,xk,jkc->yxc', share, share, premultiplied)


def sheet(images, size, columns):
    """Arranges the images on the background colours of item cells."""
    rows = -(-len(images) // columns)
    whole = np.zeros((rows * size, columns * size, 3))
    for i, image in enumerate(images):
        small = resized(image, size)
        row, column = divmod(i, columns)
        background = np.array(CELL_COLOURS[(row + i) % 6])
        place = np.s_[row * size:(row + 1) * size, column * size:(column + 1) * size]
        whole[place] = small[..., :3] + background * (1 - small[..., 3:])
    return whole


if __name__ == '__main__':
    words = sys.argv[1:]
    file = Path(words[1]) if words[:1] == ['--look'] else None
    words = words[2:] if file else words
    names = [name for name in all_pictures() if not words or any(word in name for word in words)]
    if not names:
        sys.exit(f'No picture has {" or ".join(words)} in its name')
    with Pool(4) as pool:
        if file:
            drawn = pool.map(draw, names, 1)
            whole = np.concatenate([sheet(drawn, 128, 12), sheet(drawn, 48, 32)])
            write_png(file, np.concatenate([whole, np.ones((*whole.shape[:2], 1))], 2), (0, 0, 0))
        else:
            pool.map(make, names, 1)
