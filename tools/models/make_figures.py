#!/usr/bin/python3
"""Makes the figures of the sample world: make_figures.py [--look FOLDER | --moves FOLDER] [NAME …]

Writes models, images and templates to their places in the sample world. Without names, it makes all figures and the clips. --look
only writes previews of the figures to a folder, and --moves previews of all their clips. Requires python3-numpy.
"""
import re
import sys
from multiprocessing import Pool
from pathlib import Path

import numpy as np

import clips
import dusk
import ember
import forest
import kingdom
import light
import machines
import pets
import portraits
import templates
import traders
import weapons
from figure import posed, write_glb
from picture import draw, write_png

SAMPLE = Path(__file__).parents[2] / 'sample'
ART = SAMPLE / 'assets/ArtRes'
PREFABS = SAMPLE / 'templates/Prefabs'
# The camps, with the background colour of their portraits.
CAMPS = {kingdom: '#4a74c8', dusk: '#7256b4', machines: '#b87a4c', forest: '#5a9a58', light: '#c9a45c', ember: '#a84a4c'}


def functions(module):
    """Returns the module's public functions without parameters, by name. Each makes a figure."""
    return {name: made for name, made in vars(module).items()
            if getattr(made, '__module__', '') == module.__name__ and name[0] != '_' and not made.__code__.co_argcount}


BACKDROPS = {name: colour for camp, colour in CAMPS.items() for name in functions(camp)}
HEROES = {name: made for camp in CAMPS for name, made in functions(camp).items()}
PETS = functions(pets)
TRADERS = functions(traders)
WEAPONS = functions(weapons)
CAST = {**HEROES, **PETS, **TRADERS}


def row(name):
    """Returns the job and the weapon of a hero, from the first matching row of the hero table."""
    found = re.search(r'"Job": (\d).*"Prefab": "Prefabs/Actor/%s".*?"Weapon": "Prefabs/Weapon/(\w+)"' % name,
                      (SAMPLE / 'tables/Hero.json').read_text())
    return (int(found[1]), found[2]) if found else (0, None)


def make(name):
    figure = {**CAST, **WEAPONS}[name]()
    built = figure.built()
    write_glb(ART / 'Models' / (name + '.glb'), figure, built)
    if name in WEAPONS:
        (PREFABS / 'Weapon' / (name + '.json')).write_text(templates.of_weapon(name))
    elif name in TRADERS:
        (PREFABS / 'Npc' / (traders.TEMPLATES[name] + '.json')).write_text(templates.of_figure(figure, built))
    elif name in PETS:
        (PREFABS / 'Pet' / (name + '.json')).write_text(templates.of_figure(figure, built))
        write_png(ART / 'UI/PetIcon' / (name + '_head.png'), portraits.head(figure, built, '#4f98b8'))
        write_png(ART / 'UI/PetIcon' / (name + '_card.png'), portraits.waving(figure, built, 256))
        if name == 'owl':
            write_png(ART / 'UI/Guide/owl.png', portraits.waving(figure, built, 320))
    else:
        (PREFABS / 'Actor' / (name + '.json')).write_text(templates.of_figure(figure, built, row(name)[0]))
        head = portraits.head(figure, built, BACKDROPS[name])
        write_png(ART / 'UI/HeroCard' / (name + '.png'), head)
        if f'"ItemIcon/fragment_{name}"' in (SAMPLE / 'tables/Item.json').read_text():
            write_png(ART / 'UI/ItemIcon' / f'fragment_{name}.png', portraits.fragment(head))


# ---- Previews
def armed(name, figure, built):
    weapon = row(name)[1]
    if weapon not in WEAPONS:
        return built
    points, *more = WEAPONS[weapon]().built()['weapon']
    return {**built, 'right hand': [points + figure.joint('right hand'), *more]}


def look(job):
    name, folder = job
    figure = CAST[name]()
    built = figure.built()
    print(name, sum(len(part[3]) for part in built.values()), 'triangles:', {k: len(part[3]) for k, part in built.items()})
    place, angles = clips.at(clips.CLIPS['idle'], 0)
    mesh, neck = posed(figure, armed(name, figure, built), angles, place), figure.joint('head')
    views = [draw(mesh, 380, 500, turn, tilt, neck, 2.4 * neck[1], 2) for turn, tilt in ((30, 5), (75, 20), (200, 10))]
    small = [draw(mesh, 166, 166, turn, 24, span=2.2) for turn in (90, 75)]  # as in battles
    small.append(np.pad(portraits.head(figure, built, BACKDROPS.get(name, '#4f98b8')), ((19, 21), (19, 19), (0, 0))))
    face = draw(posed(figure, built, {}), 500, 500, 12, 5, neck * 1.375, 1.08 * neck[1], 2)
    write_png(Path(folder) / (name + '.png'), np.concatenate([face, *views, np.concatenate(small)], 1), (0.36, 0.48, 0.4))


def moves(job):
    """Draws nine moments of each clip from the battle's perspective."""
    name, folder = job
    figure = CAST[name]()
    built, rows = armed(name, figure, figure.built()), []
    for clip in clips.CLIPS.values():
        poses = [clips.at(clip, clip['length'] * i / 8) for i in range(9)]
        rows.append(np.concatenate([draw(posed(figure, built, angles, place), 190, 190, 90, 22, (0, 0.95, 0.2), 2.7, 2)
                                    for place, angles in poses], 1))
    write_png(Path(folder) / (name + '_moves.png'), np.concatenate(rows), (0.36, 0.48, 0.4))


if __name__ == '__main__':
    preview = {'--look': look, '--moves': moves}.get(sys.argv[1]) if len(sys.argv) > 2 else None
    names = sys.argv[3 if preview else 1:]
    if unknown := [name for name in names if name not in CAST and (preview or name not in WEAPONS)]:
        sys.exit(f'There is no figure called {" or ".join(unknown)}')
    with Pool(4) as pool:
        if preview:
            pool.map(preview, [(name, sys.argv[2]) for name in names or CAST], 1)
            sys.exit()
        pool.map(make, names or [*CAST, *WEAPONS], 1)
    for name, made in {} if names else clips.CLIPS.items():
        (ART / 'Animation/Hero' / (name + '.anim')).write_text(clips.text(made))
