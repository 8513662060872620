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


def job_and_weapon(name):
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
        (PREFABS / 'Actor' / (name + '.json')).write_text(templates.of_figure(figure, built, job_and_weapon(name)[0]))
        head = portraits.head(figure, built, BACKDROPS[name])
        write_png(ART / 'UI/HeroCard' / (name + '.png'), head)
        if f'"ItemIcon/fragment_{name}"' in (SAMPLE / 'tables/Item.json').read_text():
            write_png(ART / 'UI/ItemIcon' / f'fragment_{name}.png', portraits.fragment(head))


# ---- Previews
PREVIEW_BACKGROUND = (0.36, 0.48, 0.4)


def armed(name, figure, built):
    """Adds the hero's weapon to the right hand."""
    weapon = job_and_weapon(name)[1]
    if weapon not in WEAPONS:
        return built
    points, *more = WEAPONS[weapon]().built()['weapon']
    return {**built, 'right hand': [points + figure.joint('right hand'), *more]}


def look(task):
    """Writes a preview of a figure: its face, views from several sides, and how it looks in battles and as a portrait."""
    name, folder = task
    figure = CAST[name]()
    built = figure.built()
    triangles = {part: len(mesh[3]) for part, mesh in built.items()}
    print(name, sum(triangles.values()), 'triangles:', triangles)
    neck = figure.joint('head')
    face = draw(posed(figure, built, {}), 500, 500, turn=12, tilt=5, centre=neck * 1.375, span=1.08 * neck[1], samples=2)
    place, angles = clips.at(clips.CLIPS['idle'], 0)
    mesh = posed(figure, armed(name, figure, built), angles, place)
    views = [
        draw(mesh, 380, 500, turn, tilt, centre=neck, span=2.4 * neck[1], samples=2)
        for turn, tilt in ((30, 5), (75, 20), (200, 10))
    ]
    small = [draw(mesh, 166, 166, turn, tilt=24, span=2.2) for turn in (90, 75)]
    portrait = portraits.head(figure, built, BACKDROPS.get(name, '#4f98b8'))
    small.append(np.pad(portrait, ((19, 21), (19, 19), (0, 0))))
    write_png(Path(folder) / (name + '.png'), np.concatenate([face, *views, np.concatenate(small)], 1), PREVIEW_BACKGROUND)


def moves(task):
    """Draws nine moments of each clip from the battle's perspective."""
    name, folder = task
    figure = CAST[name]()
    built = armed(name, figure, figure.built())
    rows = []
    for clip in clips.CLIPS.values():
        moments = []
        for i in range(9):
            place, angles = clips.at(clip, clip['length'] * i / 8)
            mesh = posed(figure, built, angles, place)
            moments.append(draw(mesh, 190, 190, turn=90, tilt=22, centre=(0, 0.95, 0.2), span=2.7, samples=2))
        rows.append(np.concatenate(moments, 1))
    write_png(Path(folder) / (name + '_moves.png'), np.concatenate(rows), PREVIEW_BACKGROUND)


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
    if not names:
        for name, clip in clips.CLIPS.items():
            (ART / 'Animation/Hero' / (name + '.anim')).write_text(clips.text(clip))
