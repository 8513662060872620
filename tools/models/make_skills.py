#!/usr/bin/python3
"""Writes the scripts and effects of skills: make_skills.py

Each entry of SKILLS becomes a script in sample/skills, which controls movements, effects and sounds. The effects consist of the
light textures from light_textures.py. Angles, sizes and times are in the game's units. Requires python3-numpy.
"""
import json
from pathlib import Path

from light_textures import light
from picture import write_png

SAMPLE = Path(__file__).parents[2] / 'sample'
ART = 'Assets/ArtRes'
EFFECTS = 'KV_Effects/Prefab/Skill'
materials = {}


# ---- Parts of effects
def shown(picture, **more):
    name = 'Effect - ' + picture.replace('_', ' ').title()
    folder = 'ItemIcon' if picture == 'feather' else 'Figure'
    materials[name] = {'shader': 'Unlit/Transparent', '_MainTex': f'{ART}/UI/{folder}/{picture}.png'}
    return {'Renderer': {**more, 'materials': [f'{ART}/Materials/{name}.mat']}}


def dots(colour):
    return {'Renderer': {'stretched': True, 'materials': [f'{ART}/Materials/Light - {colour}.mat']}}


def moving(clip):
    return {'ClipPlayer': {'clips': [f'{ART}/Animation/Effect/{clip}.anim']}}


def flash(picture, size, time=0.36, at=(0, 0, 0)):
    """A single image that grows and fades."""
    return {'name': '', 'at': at, 'scale': [0.4, 0.4, 0.4], **moving('open'), **shown(picture),
            'Particles': {'loop': False, 'duration': time, 'lifetime': time, 'count': 1, 'startSize': size, 'startSpeed': 0}}


def glare(size=2.6):
    """The short flash at the beginning of each hit."""
    return {'name': '', 'at': [0, 0, 0], **dots('Hit'),
            'Particles': {'loop': False, 'duration': 0.16, 'lifetime': 0.16, 'count': 1, 'startSize': size, 'startSpeed': 0}}


def flying(look, count, size, speed, time=0.4, gravity=0.0, spread=180, radius=0.0, lasts=None, at=(0, 0, 0)):
    """Flying sparks or fragments. They fly upwards unless `spread` is large. With `lasts`, they are emitted over this time."""
    return {'name': '', 'at': at, 'turn': [-90, 0, 0], **look,
            'Particles': {'loop': False, 'duration': lasts or time, 'lifetime': time, 'count': count, 'spread': spread,
                          'radius': radius, 'startSize': size, 'startSpeed': speed, 'gravity': gravity}}


def cut(picture, angle=0, size=1.7, clip='cut'):
    """A cut across the body, away from the attacker."""
    return {'name': '', 'at': [0, 0, 0], 'turn': [0, -90, 0], 'scale': [size, size, size], 'children': [
        {'name': '', 'at': [0, 0, 0], 'turn': [0, 0, angle], 'children': [
            {'name': '', 'at': [0, 0, 0], 'scale': [0, 0, 0], **moving(clip), 'children': [
                {'name': '', 'at': [0 if 'claws' in picture else -0.3, 0, 0], **shown(picture)}]}]}]}


def wave(power, size=2.4):
    """A shock wave on the ground."""
    return {'name': '', 'at': [0, 0.06, 0], 'turn': [90, 0, 0], 'scale': [size, size, size], 'children': [
        {'name': '', 'at': [0, 0, 0], 'scale': [0, 0, 0], **moving('wave'), **shown('ring_' + power)}]}


FLIGHT = 0.28  # seconds that a missile flies
CATCH_UP = 0.08  # seconds that it then waits until its trail has caught up


def missile(picture, size, colours, width=0.2):
    """A missile with a trail."""
    return [{'name': '', 'at': [0, 0.05, -0.2], 'turn': [-90, 0, 0],
             'Tail': {'Emit': True, 'LastTime': round(FLIGHT + CATCH_UP, 2), 'lifetime': 0.2, '_maxRenderPoint': 16,
                      'widths': [width, 0.02],
                      'material': f'{ART}/Materials/Trail.mat', 'colors': colours}},
            {'name': '', 'at': [0, 0, 0], 'turn': [90, 0, 0], 'scale': [size, size, size], **shown(picture, facing=True)}]


def healing(power, *own):
    """Rising crosses in the colour of the power, and additional parts."""
    return [wave(power, 2.4), flying(shown('cross_' + power), 8, 0.6, 2.4, 0.8, spread=4, radius=0.7, lasts=1.1),
            flying(dots(COLOURS[power]), 14, 0.15, 3.2, 0.6, spread=4, radius=0.7, lasts=1.0), *own]


COLOURS = {'steel': 'Hit', 'fire': 'Fire', 'light': 'Gold', 'ice': 'Ice', 'shadow': 'Shadow', 'thorn': 'Green', 'earth': 'Dust'}
MISSILES = {
    'arrow': missile('dart_steel', 1.1, ['#E8F0FF', '#E8F0FF00'], 0.12),
    'icicle': missile('dart_ice', 1.5, ['#8CDCFF', '#8CDCFF00']),
    'fire_arrow': missile('dart_fire', 1.4, ['#FF9A3C', '#FF9A3C00']),
    'light_ball': missile('comet_light', 1.0, ['#FFD860', '#FFD86000'], 0.3),
    'shadow_ball': missile('comet_shadow', 1.0, ['#A050E8', '#A050E800'], 0.3),
    'fire_ball': missile('comet_fire', 1.1, ['#FF7A2C', '#FF7A2C00'], 0.3),
    'water_ball': missile('comet_ice', 1.0, ['#60C0FF', '#60C0FF00'], 0.3),
    'stone': missile('rock', 0.5, ['#E0D0B0', '#E0D0B000'], 0.1),
}
HITS = {  # shown at the body
    'cut': [cut('slash_steel', 24, 2), flash('burst_steel', 1.1), flying(dots('Hit'), 9, 0.13, 6, 0.3, 0.6)],
    'three_cuts': [cut('slash_steel', 40, 1.9), cut('slash_steel', -40, 1.9, 'cut_later'), cut('slash_light', 4, 2.3, 'cut_last'),
                   flash('burst_light', 1.9, 0.4), flying(dots('Hit'), 14, 0.15, 7, 0.4, 0.6)],
    'shadow_cut': [cut('slash_shadow', 35, 2.2), cut('slash_shadow', -30, 2.2, 'cut_later'), flash('burst_shadow', 1.9, 0.4),
                   flying(shown('puff_shadow'), 5, 0.7, 1.6, 0.5)],
    'claw': [cut('claws_steel', 12, 1.7), flying(dots('Hit'), 8, 0.12, 5, 0.3, 0.6)],
    'thorns': [cut('claws_thorn', 16, 2.1), cut('claws_thorn', -28, 1.9, 'cut_later'), flash('burst_thorn', 1.6, 0.4),
               flying(dots('Green'), 14, 0.16, 5, 0.5, 0.9)],
    'knock': [flash('burst_light', 1.8), flying(shown('puff_steel'), 4, 0.5, 1.8, 0.35),
              flying(dots('Gold'), 7, 0.14, 5, 0.3, 0.6)],
    'smash': [flash('burst_light', 2.8, 0.4), flying(shown('puff_steel'), 6, 0.7, 2.6, 0.45),
              flying(dots('Gold'), 14, 0.18, 7, 0.4, 0.7)],
    'prick': [flash('burst_steel', 1.2, 0.25), flying(dots('Hit'), 9, 0.12, 5, 0.3, 0.6)],
    'light': [flash('burst_light', 1.7), flying(dots('Gold'), 12, 0.16, 4, 0.4)],
    'shadow': [flash('burst_shadow', 1.7), flying(shown('puff_shadow'), 4, 0.5, 1.6, 0.45)],
    'fire': [flash('burst_fire', 1.7), flying(shown('fire'), 4, 0.5, 1.8, 0.4), flying(dots('Fire'), 10, 0.14, 4.5, 0.4)],
    'water': [flash('burst_ice', 1.6), flying(dots('Ice'), 16, 0.2, 5, 0.45, 1.2)],
    'frost': [flash('burst_ice', 2.3, 0.4), flying(shown('frost'), 7, 0.5, 3.4, 0.45, 0.4),
              flying(dots('Ice'), 12, 0.14, 5, 0.4)],
    'rubble': [flash('burst_earth', 2.3, 0.4), flying(shown('rock'), 7, 0.4, 5, 0.55, 1.2),
               flying(shown('puff_earth'), 5, 0.8, 1.8, 0.6)],
}
GROUND = {  # shown on the ground
    'shadow_fire': [wave('shadow', 2.2), flying(shown('puff_shadow'), 7, 0.8, 3.4, 0.5, spread=12, radius=0.4, lasts=0.8),
                    flying(dots('Shadow'), 12, 0.18, 4.5, 0.5, spread=12, radius=0.5, lasts=0.8)],
    'flames': [wave('fire', 2.2), flying(shown('fire'), 7, 0.95, 3, 0.5, spread=12, radius=0.4, lasts=0.8, at=(0, 0.3, 0)),
               flying(dots('Fire'), 12, 0.16, 4.5, 0.5, spread=14, radius=0.5, lasts=0.8)],
    'lightning': [{'name': '', 'at': [0, 1.6, 0], 'scale': [1.3, 3.4, 1], 'children': [
                      {'name': '', 'at': [0, 0, 0], 'scale': [0, 0, 0], **moving('strike'), **shown('bolt_ice')}]},
                  wave('ice', 2.2), flash('burst_light', 1.8, 0.4, (0, 0.4, 0)),
                  flying(dots('Ice'), 10, 0.13, 5, 0.4, 0.6, at=(0, 0.3, 0))],
    'quake': [wave('earth', 3.4), flying(shown('rock'), 9, 0.55, 7, 0.7, 1.6, 35, 0.7),
              flying(shown('puff_earth'), 8, 1.1, 2, 0.8, spread=80, radius=0.8)],
    'pillar': [wave('light', 3), flash('burst_light', 2.6, 0.4, (0, 0.9, 0)),
               flying(dots('Gold'), 26, 0.2, 7, 0.5, spread=3, radius=0.7, lasts=0.8)],
    'steam': [wave('steel', 2.6), flying(shown('puff_steel'), 10, 1.0, 3.6, 0.6, spread=40, radius=0.4, lasts=0.8)],
    'repair': healing('steel', flying(shown('cog_steel'), 5, 0.7, 2.2, 0.8, spread=10, radius=0.6, lasts=1.0)),
    'tide': healing('ice', flying(dots('Ice'), 22, 0.3, 5.5, 0.6, 1.1, 28, 0.6), flash('burst_ice', 2, 0.4, (0, 0.9, 0))),
    'honey': healing('light', flying(shown('comb_light'), 6, 0.65, 1.8, 0.9, spread=12, radius=0.7, lasts=1.0)),
    'choir': healing('light', flying(shown('feather'), 7, 0.6, 2, 1.0, 0.3, 60, 0.4, at=(0, 1.3, 0)),
                     flying(dots('Gold'), 26, 0.2, 7, 0.5, spread=3, radius=0.7, lasts=0.9), flash('burst_light', 2.6, 0.5, (0, 0.9, 0))),
    'flood': [wave('ice', 3), flying(dots('Ice'), 24, 0.3, 6, 0.6, 1.2, 30, 0.7), flash('burst_ice', 2, 0.4, (0, 0.9, 0))],
    'feathers': [flying(shown('feather'), 8, 0.7, 2.4, 0.9, 0.3, 60, 0.3, at=(0, 1.2, 0)),
                 flash('burst_steel', 1.9, 0.35, (0, 0.9, 0))],
    'rainbow': [flash('burst_light', 2.6, 0.4, (0, 0.9, 0)),
                *(flying(dots(colour), 7, 0.24, 6, 0.6, 0.8, 50, 0.4, at=(0, 0.6, 0)) for colour in COLOURS.values())],
    **{'gather_' + power: [wave(power, 2.6), flying(dots(colour), 14, 0.16, 3.4, 0.4, spread=3, radius=0.8, lasts=0.6)]
       for power, colour in COLOURS.items()},
}
FELT = {'struck': {'white': 0.85}, 'strikes': {}}  # impact effects of the target and the attacker
REVIVAL = [wave('light', 3), flash('burst_light', 3.2, 0.6, (0, 0.9, 0)),
           flying(dots('Gold'), 30, 0.22, 4.5, 0.7, spread=3, radius=0.7, lasts=1.4),
           flying(shown('feather'), 6, 0.6, 2.2, 1.1, 0.25, 50, 0.4, at=(0, 1, 0))]


# ---- Steps of a script
def step(command, **parameters):
    return {'Command': command, **parameters}


def point(actor, bind, on=False):
    return {'Actor': actor, 'Type': 2, 'BindName': bind, 'BindToBindPoint': on}


def effect(name, at, bind, on=False):
    return step('CreateActor', ActorName=name, PrefabPath=f'{EFFECTS}/{name}', ParentActor=None, Location=point(at, bind, on))


def sound(name):
    return step('PlaySoundEffect', SoundEffectPath=name)


HOME = {'Actor': 'sender', 'Type': 0, 'PosIndex': 0}


def hear(event):
    return step('CheckEvent', Sender='sender', Event=event)


def play(clip):
    return step('PlayAnimation', Actor='sender', AnimationTrigger=clip)


HIT = hear('attackFrame1')
OUTCOME = step('HandlingHits', Actor='receiver')
BLOW = [effect('struck', 'receiver', 'Spine', True), step('WaitSecond', Duration=0.05), OUTCOME]


def shaking(power):
    return [step('ShakeCamera', ShakeTime=0.3, ShakePower=power)] if power else []


def struck(hit, shake):
    """Shows the effects of a hit, mirrored to match the attacker's side."""
    return [effect(hit, 'receiver', 'Spine' if hit in HITS else 'UnderFoot'),
            step('SetMirror', Actor=hit, ConsultationActor='sender'), *shaking(shake), *BLOW]


def gathering(power):
    """Darkens the scene and lights the fighter who uses the skill. Returns the steps before the skill and those after it."""
    if not power:
        return [], []
    return ([step('BackgroundMask', TargetAlpha=0.55, Duration=0.2), sound('gather'),
             effect('gather_' + power, 'sender', 'UnderFoot'), step('WaitSecond', Duration=0.4)],
            [step('WaitSecond', Duration=0.25), step('BackgroundMask', TargetAlpha=0, Duration=0.3)])


def approach(ghosts):
    """Moves the fighter to the target. `ghosts` is the colour of the afterimages of a fast movement, if any."""
    def move(seconds):
        return step('MoveToActor', Actor='sender', TargetActor='receiver', Spacing=0.4, Duration=seconds)
    if not ghosts:
        return [move(0.4)]
    return [step('StartGhostShadow', ActorName='sender', **dict(zip('RGB', ghosts)), InitAlpha=0.5, Duration=0.4, DeltaTime=0.05),
            move(0.25), step('StopGhostShadow', ActorName='sender')]


def melee(hit, noise, swing='attack1', power=None, shake=0, ghosts=None):
    """Runs to the target, strikes and leaps back. The movement waits for the running clip, so that the blow cannot come first."""
    dark, bright = gathering(power)
    return {
        'Feet': [*dark, play('run'), hear('home'), play('back')],
        'Sender': [hear('runs'), *approach(ghosts), play(swing), *bright, step('EmitEvent', Sender='sender', Event='home'),
                   hear('leaps'), step('MoveTo', Actor='sender', Location=HOME, Duration=0.34)],
        'Receiver': [HIT, sound(noise), effect('strikes', 'sender', 'Spine', True), *struck(hit, shake)],
    }


def shot(missile, hit, launch, noise, power=None, shake=0, swing='attack1'):
    """A missile flies to the target."""
    dark, bright = gathering(power)
    return {
        'Sender': [*dark, play(swing), *bright],
        'Other': [HIT, effect(missile, 'sender', 'Spine'), sound(launch),
                  step('RotateToActor', Actor=missile, TargetActor='receiver'),
                  step('MoveTo', Actor=missile, Location=point('receiver', 'Spine'), Duration=FLIGHT),
                  step('EmitEvent', Sender='sender', Event='bulletHit'), step('WaitSecond', Duration=CATCH_UP),
                  step('DestroyActor', ActorName=missile)],
        'Receiver': [hear('bulletHit'), sound(noise), *struck(hit, shake)],
    }


def spell(hit, noise, power, shake=0.0, swing='attack2'):
    """Hits all enemies."""
    dark, bright = gathering(power)
    return {
        'Sender': [*dark, play(swing), *bright],
        'Other': [HIT, sound(noise)],
        'Receiver': [HIT, effect(hit, 'receiver', 'UnderFoot'), step('WaitSecond', Duration=0.12), *shaking(shake), *BLOW],
    }


def help_from(way, noise, power):
    """Helps an ally."""
    return {**spell(way, noise, power),
            'Receiver': [HIT, sound('heal'), effect(way, 'receiver', 'UnderFoot', True), step('WaitSecond', Duration=0.17), OUTCOME]}


GOLD = (255, 220, 120)
VIOLET = (170, 90, 240)
WHITE = (230, 240, 255)
SKILLS = {
    # plain attacks
    1001: melee('cut', 'strike'), 1003: melee('knock', 'blow'), 1004: melee('claw', 'claw'),
    1002: shot('arrow', 'prick', 'bolt', 'strike'), 1005: shot('light_ball', 'light', 'shine', 'blow'),
    1006: shot('shadow_ball', 'shadow', 'whisper', 'blow'), 1007: shot('fire_ball', 'fire', 'flame', 'blow'),
    1008: shot('water_ball', 'water', 'splash', 'splash'), 1009: shot('stone', 'knock', 'throw', 'blow'),
    1010: shot('fire_arrow', 'fire', 'bolt', 'flame'),
    # one enemy
    1101: melee('smash', 'blow', 'attack3', 'steel', 0.15, GOLD), 1111: melee('quake', 'quake', 'attack3', 'earth', 0.3),
    1121: melee('pillar', 'shine', 'attack3', 'light', 0.12, GOLD), 1131: melee('steam', 'steam', 'attack3', 'steel', 0.15, WHITE),
    1201: melee('three_cuts', 'cuts', 'attack2', 'steel', 0.1, WHITE),
    1202: melee('shadow_cut', 'cuts', 'attack2', 'shadow', 0.1, VIOLET),
    1203: melee('thorns', 'claw', 'attack2', 'thorn', 0.1), 1204: shot('stone', 'smash', 'throw', 'blow', 'earth', 0.12),
    1205: shot('water_ball', 'flood', 'splash', 'splash', 'ice', 0.1),
    1301: shot('icicle', 'frost', 'bolt', 'frost', 'ice', 0.08), 1401: melee('rubble', 'quake', 'attack2', 'earth', 0.2),
    # all enemies
    1102: spell('shadow_fire', 'whisper', 'shadow', 0.06), 1112: spell('flames', 'flame', 'fire', 0.06),
    1122: spell('lightning', 'thunder', 'ice', 0.12),
    # an ally
    1103: help_from('repair', 'steam', 'steel'), 1113: help_from('tide', 'splash', 'ice'), 1123: help_from('honey', 'shine', 'light'),
    1133: help_from('choir', 'shine', 'light'),
    # pets
    2101: spell('feathers', 'summon', 'steel', swing='attack1'), 2201: spell('flood', 'splash', 'ice', 0.1, 'attack1'),
    2301: spell('flames', 'flame', 'fire', 0.08, 'attack1'), 2401: spell('rainbow', 'shine', 'light', 0.08, 'attack1'),
}


# ---- Writing
def lines(made, space='  ', room=130):
    """Returns JSON text that puts as many members into a line as fit."""
    short = json.dumps(made).replace('{}', '{ }').replace('{', '{ ').replace('}', ' }').replace('{   }', '{}')
    if len(space) + len(short) <= room or not isinstance(made, (dict, list)):
        return short
    ends, names = ('{}', [json.dumps(key) + ': ' for key in made]) if isinstance(made, dict) else ('[]', [''] * len(made))
    text, line = ends[0], 0
    for name, part in zip(names, made.values() if isinstance(made, dict) else made):
        part = name + lines(part, space + '  ', room)
        fits = isinstance(made, dict) and line and line + len(part) < room and '\n' not in part
        text += ('' if text == ends[0] else ',') + (' ' if fits else '\n' + space) + part
        line = (line if fits else len(space)) + len(part) + 2 if '\n' not in part else 0
    return text + ' ' + ends[1]


def template(parts, seconds, turn=0):
    return {'at': [0, 0, 0], 'turn': [0, turn, 0], 'Actor': {}, 'DelayDestroy': {'ManualDuration': seconds}, 'children': parts}


def before(parts):
    """Moves the parts in front of the target, towards the camera."""
    return [{**part, 'at': (0.6, 0.2, 0)} for part in parts]


def script(subscripts):
    used = {one['PrefabPath'] for steps in subscripts.values() for one in steps if 'PrefabPath' in one}
    return {'ResPath': sorted(used), **subscripts}


def write(path, made):
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_text(lines(made) + '\n')


if __name__ == '__main__':
    for number, subscripts in SKILLS.items():
        write(SAMPLE / f'skills/{number}.json', script(subscripts))
    templates = {**{name: template(parts, 3) for name, parts in MISSILES.items()},
                 **{name: template(before([glare(), *parts]), 0.8, 90) for name, parts in HITS.items()},
                 **{name: template(parts, 1.2) for name, parts in GROUND.items()},
                 **{name: {'Actor': {}, 'DelayDestroy': {'ManualDuration': 0.2}, 'Impact': how} for name, how in FELT.items()}}
    for name, made in templates.items():
        write(SAMPLE / f'templates/{EFFECTS}/{name}.json', made)
    write(SAMPLE / 'templates/Prefabs/Effect1/Prefabs/General_Effects/fuhuo_01.json', template(REVIVAL, 1.6))
    for name, material in materials.items():
        write(SAMPLE / f'assets/ArtRes/Materials/{name}.mat', material)
        picture = Path(material['_MainTex'])
        if (drawn := light(picture.stem)) is not None:
            write_png(SAMPLE / 'assets' / picture.relative_to('Assets'), drawn)
