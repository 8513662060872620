#!/usr/bin/python3
"""Draws the icons of the sample world: make_things.py [--look FILE] [WORD …]

Writes each image to its place in the sample world, where it replaces the sign that the packer would draw. With words, it only draws
images whose names contain one of them, such as "ItemIcon/gold". --look writes a preview of all of them in their sizes in the game.
Requires python3-numpy.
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
LARGE = {'Activity/card_': 420, 'Pay/code': 220, 'Gifts/welcome': 400, 'Gold/heap_': 230, 'TeamArena/no_team': 220,
         'Dungeon/stairs': 260,
         'Tower/ahead': 240, 'Island/building_': 256, 'WorldMap/map_': 330, 'common/camp_back_': 320, 'Tree/oracle': 820}


def all_pictures():
    return {name: make for kind in KINDS for name, make in import_module('things.' + kind).PICTURES.items()}


def draw(name):
    made = all_pictures()[name]()
    if not isinstance(made, Thing):
        return made
    made.size = max([made.size] + [size for start, size in LARGE.items() if name.startswith(start)])
    return picture(made)


def make(name):
    write_png(ART / ('' if name.startswith('KVUI/') else 'UI') / (name + '.png'), draw(name))


# ---- Preview
def shrunk(drawn, size):
    """Returns the image in another size, with premultiplied alpha."""
    edges, pixels = np.linspace(0, len(drawn), size + 1), np.arange(len(drawn))
    share = np.clip(np.minimum(edges[1:, None], pixels + 1) - np.maximum(edges[:-1, None], pixels), 0, 1)
    share /= share.sum(1)[:, None]
    return np.einsum('yj,xk,jkc->yxc', share, share, np.concatenate([drawn[..., :3] * drawn[..., 3:], drawn[..., 3:]], 2))


def sheet(drawn, size, columns):
    """Arranges the images on the background colours of item cells."""
    cells = [(0.13, 0.2, 0.36), (0.16, 0.36, 0.22), (0.14, 0.34, 0.46), (0.3, 0.2, 0.42), (0.42, 0.28, 0.1), (0.4, 0.12, 0.12)]
    rows = np.zeros((-(-len(drawn) // columns) * size, columns * size, 3))
    for i, one in enumerate(drawn):
        small, y, x = shrunk(one, size), i // columns * size, i % columns * size
        rows[y:y + size, x:x + size] = small[..., :3] + np.array(cells[(i // columns + i) % 6]) * (1 - small[..., 3:])
    return rows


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
