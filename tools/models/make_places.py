"""Renders the places of the sample world: blender -b --python tools/models/make_places.py -- [--draft FOLDER] [WORD …]

Writes the images to their places in the sample world. With words, it only renders images whose names contain one of them.
--draft: writes small images of low quality to this folder instead.
"""
import sys
import time
from importlib import import_module
from pathlib import Path

sys.path.insert(0, str(Path(__file__).parent))
from figure import write_glb

KINDS = ('city', 'battlefields', 'journeys', 'rooms', 'squares', 'story', 'life')
FOLDER = Path(__file__).parents[2] / 'sample/assets/ArtRes'


def make(name, thing, draft):
    if name.endswith('.glb'):  # a model for the game's scene, not an image
        figure = thing()
        return write_glb(FOLDER / name, figure, figure.built())
    place, options = thing()
    if draft:
        place.draw(draft / name.replace('/', '_'), **(options | {'share': 0.5, 'samples': 10, 'quality': 90}))
    else:
        place.draw(FOLDER / name, **options)


if __name__ == '__main__':
    words = sys.argv[sys.argv.index('--') + 1 :] if '--' in sys.argv else []
    folder = Path(words[1]) if words[:1] == ['--draft'] else None
    words = words[2:] if folder else words
    for kind in KINDS:
        for name, thing in import_module('places.' + kind).PICTURES.items():
            if not words or any(word in name for word in words):
                start = time.time()
                make(name, thing, folder)
                print(f'{name}: {time.time() - start:.0f} s')
