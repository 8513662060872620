"""The animation clips that all figures share.

A clip consists of poses with their times. Parts that a pose does not mention are posed as in STAND. Angles are the same as in the
game: x leans forward and swings a hanging arm back, y turns to the right, z swings the right arm away from the body. The game
ignores parts that a figure does not have.
"""
import json

import numpy as np

PATHS = {'body': 'body', 'torso': 'body/torso', 'head': 'body/torso/head', 'left arm': 'body/torso/left arm',
         'right arm': 'body/torso/right arm', 'left leg': 'body/left leg', 'right leg': 'body/right leg',
         'cloak': 'body/torso/cloak', 'tail': 'body/torso/tail', 'wings': 'body/torso/wings',
         'right hand': 'body/torso/right arm/right hand'}
STAND = {'body': (0, 0, 0), 'torso': (2, 10, 0), 'head': (-4, 8, 0), 'right arm': (-46, 0, 13), 'left arm': (-14, 0, -10),
         'right leg': (7, 6, 3), 'left leg': (-9, 0, -3), 'cloak': (7, 0, 0), 'tail': (0, 0, 0), 'wings': (0, 0, 0),
         'right hand': (80, 0, 0)}


TURNED = 24  # figures are turned a little towards the camera of battles, which is on their right; the other side is mirrored


def pose(time, place=(0, 0, 0), ease='soft', **angles):
    """ease: how the movement to this pose runs: "soft" at both ends, accelerating ("hit") or slowing down ("rest")."""
    angles = {**STAND, **{part.replace('_', ' '): turn for part, turn in angles.items()}}
    x, y, z = angles['body']
    return time, place, ease, {**angles, 'body': (x, y + TURNED, z)}


EASES = {'soft': lambda t: t * t * (3 - 2 * t), 'hit': lambda t: t * t, 'rest': lambda t: 1 - (1 - t) ** 2}


def track(path, keys, property='angles', tolerance=0.3):
    """Returns the movement of a node. keys: (time, value, ease).

    The game interpolates linearly, so this adds as many keys as the eased movement needs to look smooth. tolerance: how far the
    values may be off between two keys.
    """
    steps = _eased(keys)
    kept = _without_straight(steps, tolerance)
    if len(kept) > 1 or np.any(kept[0][1] != steps[-1][1]):
        kept.append(steps[-1])
    digits = 2 if property == 'place' else 1
    keys = [{'time': round(time, 3), 'value': [_number(x, digits) for x in value]} for time, value in kept]
    return {'path': path, 'property': property, 'keys': keys}


def _eased(keys, seconds=0.04):
    """Returns the values of the eased movement as (time, value), with about this time between two of them."""
    steps = [(keys[0][0], np.array(keys[0][1], float))]
    for (start, a, _), (end, b, ease) in zip(keys, keys[1:]):
        count = max(1, round((end - start) / seconds)) if np.any(np.array(a) != b) else 1
        for i in range(1, count + 1):
            steps.append((start + (end - start) * i / count, a + np.subtract(b, a) * EASES[ease](i / count)))
    return steps


def _without_straight(steps, tolerance):
    """Removes values that linear interpolation between the remaining ones gives as well. The last value is always removed."""
    kept = [steps[0]]
    last = 0
    for i in range(1, len(steps) - 1):
        start, a = steps[last]
        end, b = steps[i + 1]
        between = steps[last + 1:i + 1]
        if any(np.abs(a + (b - a) * (time - start) / (end - start) - value).max() > tolerance for time, value in between):
            kept.append(steps[i])
            last = i
    return kept


def _number(value, digits):
    value = round(float(value), digits)
    return int(value) if value == int(value) else value


def clip(poses, hit=None, loop=False, effect=None, event='attackFrame1'):
    """hit: time of the event, which skill scripts wait for. effect: a node of the figure, and when it is shown and hidden."""
    tracks = [track('body', [(time, place, ease) for time, place, ease, _ in poses], 'place', tolerance=0.015)]
    tracks += [track(path, [(time, angles[part], ease) for time, _, ease, angles in poses]) for part, path in PATHS.items()]
    if effect:
        name, start, end = effect
        visible = ((0, 0), (start - 0.01, 0), (start, 1), (end, 1), (end + 0.01, 0))
        keys = [{'time': round(time, 2), 'value': [shown, 0, 0]} for time, shown in visible]
        tracks.append({'path': name, 'property': 'active', 'keys': keys})
    made = {'length': poses[-1][0], **({'loop': True} if loop else {}), 'tracks': tracks}
    return {**made, 'events': [{'time': hit, 'function': 'onDeal', 'text': event}]} if hit else made


def text(made):
    """Returns the file's text with one track per line, like the clips written by hand."""
    head = ', '.join(f'"{name}": {json.dumps(value)}' for name, value in made.items() if name not in ('tracks', 'events'))
    tracks = []
    for one in made['tracks']:
        keys = ', '.join(f'{{ "time": {json.dumps(key["time"])}, "value": {json.dumps(key["value"])} }}' for key in one['keys'])
        tracks.append(f'    {{ "path": "{one["path"]}", "property": "{one["property"]}", "keys": [{keys}] }}')
    events = f',\n  "events": [{json.dumps(made["events"][0])}]' if 'events' in made else ''
    return f'{{ {head},\n  "tracks": [\n' + ',\n'.join(tracks) + f' ]{events} }}\n'


UP = (-172, 0, 14)  # of a raised right arm
CLIPS = {}
CLIPS['idle'] = clip([
    pose(0),
    pose(0.8, torso=(4, 10, 1), head=(-7, 8, -1), right_arm=(-50, 0, 16), left_arm=(-18, 0, -13), cloak=(11, 0, 1),
         tail=(4, 14, 0), wings=(8, 0, 0)),
    pose(1.6)], loop=True)
CLIPS['run'] = clip([
    pose(t, (0, y, 0), body=(8, 0, 0), torso=(10, turn, 0), head=(-12, 6 - turn, 0), right_leg=(leg, 0, 0),
         left_leg=(-leg, 0, 0), right_arm=(-30 - leg, 0, 16), left_arm=(leg * 1.2, 0, -14), cloak=(48 + y * 90, turn, 0),
         tail=(20, turn, 0), wings=(20 - y * 200, 0, 0))
    for t, y, leg, turn in ((0, 0, 44, -12), (0.125, 0.09, 0, 0), (0.25, 0, -44, 12), (0.375, 0.09, 0, 0),
                            (0.5, 0, 44, -12))], hit=0.01, loop=True, effect=('dust', 0.02, 0.48), event='runs')
# one leap backwards, facing the enemy
CLIPS['back'] = clip([
    pose(0, torso=(14, 0, 0), right_leg=(-24, 0, 4), left_leg=(-16, 0, -4), right_arm=(10, 0, 18), left_arm=(10, 0, -18)),
    pose(0.17, (0, 0.55, 0), 'rest', body=(-10, 0, 0), torso=(12, 0, 0), head=(-6, 8, 0), right_arm=(-70, 0, 34),
         left_arm=(-60, 0, -40), right_leg=(-58, 0, 6), left_leg=(-30, 0, -6), cloak=(-10, 0, 0), wings=(-36, 0, 0)),
    pose(0.34, (0, 0, 0), 'hit', torso=(20, 6, 0), head=(-14, 8, 0), right_arm=(-20, 0, 26), left_arm=(-4, 0, -26),
         right_leg=(-18, 0, 5), left_leg=(-14, 0, -5), cloak=(44, 0, 0)),
    pose(0.46)], hit=0.01, effect=('dust', 0.33, 0.45), event='leaps')
# Both the attacker and the target hold still for a moment when the blow lands, which makes the hit noticeable.
CLIPS['injure'] = clip([
    pose(0),
    pose(0.06, (0, 0, -0.2), 'rest', body=(-12, 0, 0), torso=(-16, -12, 6), head=(-24, -10, 8), right_arm=(-64, 0, 42),
         left_arm=(-58, 0, -44), right_leg=(-20, 0, 4), left_leg=(14, 0, -4), cloak=(-6, 0, 0), wings=(-20, 0, 0)),
    pose(0.15, (0, 0, -0.22), body=(-13, 0, 0), torso=(-17, -12, 6), head=(-26, -10, 8), right_arm=(-66, 0, 43),
         left_arm=(-60, 0, -45), right_leg=(-21, 0, 4), left_leg=(15, 0, -4), cloak=(-8, 0, 0), wings=(-22, 0, 0)),
    pose(0.24, (0, 0, -0.42), 'rest', torso=(8, 4, 0), head=(10, 4, 0), right_leg=(-24, 0, 4), left_leg=(16, 0, -4)),
    pose(0.34, (0, 0, -0.38), torso=(10, 4, 0), head=(8, 4, 0), right_leg=(-24, 0, 4), left_leg=(16, 0, -4)),
    pose(0.56)])
CLIPS['parry'] = clip([
    pose(0),
    pose(0.14, (0, 0, -0.12), 'rest', torso=(6, 40, 0), head=(0, -28, 0), left_arm=(-88, 30, -6), right_arm=(14, 0, 20),
         right_leg=(16, 0, 4), left_leg=(-18, 0, -4)),
    pose(0.26, (0, 0, -0.1), torso=(8, 38, 0), head=(0, -28, 0), left_arm=(-84, 30, -6), right_arm=(14, 0, 20),
         right_leg=(16, 0, 4), left_leg=(-18, 0, -4)),
    pose(0.4)])
CLIPS['stun'] = clip([
    pose(t, body=(0, 0, lean), torso=(14, 0, lean), head=(16, turn, -lean * 2), right_arm=(-8, 0, 12 + lean),
         left_arm=(-8, 0, -12 + lean), right_leg=(0, 0, 4), left_leg=(0, 0, -4))
    for t, lean, turn in ((0, 0, 14), (0.25, 6, 0), (0.5, 0, -14), (0.75, -6, 0), (1, 0, 14))])
CLIPS['death'] = clip([
    pose(0),
    pose(0.2, (0, 0, -0.1), 'rest', torso=(-14, 0, 0), head=(-26, 0, 10), right_arm=(-90, 0, 50), left_arm=(-80, 0, -50)),
    pose(0.42, (0, -0.1, -0.1), body=(-14, 0, 0), torso=(-8, 0, 0), head=(-10, 0, 10), right_arm=(-60, 0, 60),
         left_arm=(-60, 0, -60), right_leg=(-40, 0, 6), left_leg=(-30, 0, -6)),
    pose(0.7, (0, 0.22, 0), 'hit', body=(-86, 0, 0), torso=(-2, 0, 0), head=(4, 0, 6), right_arm=(-6, 0, 72),
         left_arm=(-6, 0, -66), right_leg=(-16, 0, 12), left_leg=(-4, 0, -8), cloak=(-4, 0, 0)),
    pose(0.78, (0, 0.28, 0), 'rest', body=(-84, 0, 0), torso=(-2, 0, 0), head=(10, 0, 6), right_arm=(-14, 0, 76),
         left_arm=(-14, 0, -70), right_leg=(-26, 0, 12), left_leg=(-10, 0, -8), cloak=(-4, 0, 0)),
    pose(0.9, (0, 0.22, 0), 'hit', body=(-86, 0, 0), torso=(-2, 0, 0), head=(2, 14, 6), right_arm=(-4, 0, 74),
         left_arm=(-4, 0, -68), right_leg=(-4, 0, 12), left_leg=(-2, 0, -8), cloak=(-4, 0, 0)),
    pose(1.0, (0, 0.22, 0), body=(-86, 0, 0), torso=(-2, 0, 0), head=(2, 14, 6), right_arm=(-4, 0, 74), left_arm=(-4, 0, -68),
         right_leg=(-4, 0, 12), left_leg=(-2, 0, -8), cloak=(-4, 0, 0))], effect=('dust', 0.68, 0.98))
CLIPS['win'] = clip([
    pose(0),
    pose(0.15, (0, -0.05, 0), torso=(12, 0, 0), right_arm=(10, 0, 16), left_arm=(10, 0, -16)),
    pose(0.38, (0, 0.42, 0), 'rest', torso=(-6, 14, 0), head=(-14, 0, 0), right_arm=UP, left_arm=(-40, 0, -60),
         right_leg=(-30, 0, 8), left_leg=(24, 0, -8), cloak=(40, 0, 0), wings=(-30, 0, 0)),
    pose(0.6, (0, 0, 0), 'hit', torso=(6, 8, 0), right_arm=(-150, 0, 14), left_arm=(-20, 0, -30)),
    pose(0.82, (0, 0.26, 0), 'rest', torso=(-6, 14, 0), head=(-14, 0, 6), right_arm=UP, left_arm=(-40, 0, -60),
         right_leg=(20, 0, 8), left_leg=(-24, 0, -8), cloak=(34, 0, 0), wings=(-30, 0, 0)),
    pose(1.0, (0, 0, 0), 'hit', torso=(2, 10, 0), head=(-8, 8, 0), right_arm=(-158, 0, 12), left_arm=(-24, 0, -30)),
    pose(1.2)], effect=('cheer', 0.3, 1.18))
# a cut from above
CLIPS['attack1'] = clip([
    pose(0),
    pose(0.17, (0, 0, -0.08), 'rest', torso=(-12, 34, 0), head=(4, -20, 0), right_arm=(-188, 0, 20), left_arm=(-50, 0, -20),
         right_leg=(16, 0, 4), left_leg=(-12, 0, -4)),
    pose(0.3, (0, 0, 0.5), 'hit', torso=(30, -26, 0), head=(-22, 22, 0), right_hand=(112, 0, 0), right_arm=(-42, 0, -16),
         left_arm=(34, 0, -30), right_leg=(-42, 0, 2), left_leg=(34, 0, -4), cloak=(40, 0, 0)),
    pose(0.44, (0, 0, 0.52), 'rest', torso=(33, -32, 0), head=(-22, 24, 0), right_hand=(118, 0, 0), right_arm=(-24, 0, -20),
         left_arm=(30, 0, -30), right_leg=(-42, 0, 2), left_leg=(34, 0, -4), cloak=(14, 0, 0)),
    pose(0.8)], hit=0.3)
# a sweep from the side
CLIPS['attack2'] = clip([
    pose(0),
    pose(0.24, (0, -0.04, -0.06), 'rest', torso=(6, 70, 0), head=(0, -46, 0), right_arm=(-76, 40, 30), left_arm=(-40, 0, -20),
         right_leg=(22, 10, 4), left_leg=(-20, 0, -4)),
    pose(0.4, (0, 0, 0.6), 'hit', torso=(16, -48, 0), head=(-8, 40, 0), right_hand=(135, 0, 0), right_arm=(-84, -30, 0),
         left_arm=(30, 0, -50), right_leg=(-40, 0, 4), left_leg=(34, 0, -6), cloak=(40, -20, 0)),
    pose(0.56, (0, 0, 0.6), 'rest', torso=(14, -60, 0), head=(-8, 48, 0), right_hand=(130, 0, 0), right_arm=(-74, -40, 4),
         left_arm=(24, 0, -44), right_leg=(-40, 0, 4), left_leg=(34, 0, -6), cloak=(14, -10, 0)),
    pose(0.9)], hit=0.4)
# a heavy blow from a leap
CLIPS['attack3'] = clip([
    pose(0),
    pose(0.18, (0, -0.1, 0), torso=(26, 0, 0), head=(-14, 6, 0), right_arm=(30, 0, 20), left_arm=(34, 0, -20),
         right_leg=(-24, 0, 4), left_leg=(-20, 0, -4)),
    pose(0.42, (0, 0.75, 0.3), 'rest', torso=(-24, 16, 0), head=(10, -8, 0), right_arm=(-196, 0, 14), left_arm=(-170, 0, -24),
         right_leg=(36, 0, 6), left_leg=(50, 0, -6), cloak=(60, 0, 0), wings=(-40, 0, 0)),
    pose(0.6, (0, 0, 0.62), 'hit', torso=(40, -10, 0), head=(-28, 10, 0), right_hand=(110, 0, 0), right_arm=(-44, 0, -8),
         left_arm=(-30, 0, 8), right_leg=(-50, 0, 4), left_leg=(30, 0, -6), cloak=(66, 0, 0)),
    pose(0.8, (0, -0.03, 0.62), 'rest', torso=(44, -12, 0), head=(-28, 10, 0), right_hand=(116, 0, 0), right_arm=(-34, 0, -8),
         left_arm=(-24, 0, 8), right_leg=(-50, 0, 4), left_leg=(30, 0, -6), cloak=(10, 0, 0)),
    pose(1.2)], hit=0.6)
CLIPS['lunge'] = clip([
    pose(0),
    pose(0.16, (0, 0, -0.12), 'rest', torso=(0, 56, 0), head=(0, -40, 0), right_arm=(-30, 0, 30), left_arm=(-80, 0, -10),
         right_leg=(20, 10, 4), left_leg=(-14, 0, -4)),
    pose(0.3, (0, -0.03, 0.7), 'hit', torso=(24, -34, 0), head=(-18, 28, 0), right_hand=(172, 0, 0), right_arm=(-104, 0, -6),
         left_arm=(50, 0, -40), right_leg=(-52, 0, 2), left_leg=(42, 0, -4), cloak=(46, 0, 0)),
    pose(0.42, (0, -0.03, 0.72), 'rest', torso=(26, -36, 0), head=(-18, 28, 0), right_hand=(176, 0, 0),
         right_arm=(-108, 0, -6), left_arm=(50, 0, -40), right_leg=(-52, 0, 2), left_leg=(42, 0, -4), cloak=(18, 0, 0)),
    pose(0.7)], hit=0.3)
CLIPS['leap'] = clip([
    pose(0),
    pose(0.1, (0, -0.1, 0), torso=(22, 0, 0), right_leg=(-20, 0, 4), left_leg=(-20, 0, -4), right_arm=(20, 0, 16),
         left_arm=(20, 0, -16)),
    pose(0.32, (0, 0.9, 0.25), 'rest', torso=(-12, 20, 0), head=(6, -10, 0), right_arm=(-190, 0, 16), left_arm=(-60, 0, -50),
         right_leg=(-60, 0, 6), left_leg=(30, 0, -6), cloak=(50, 0, 0), wings=(-40, 0, 0)),
    pose(0.5, (0, 0, 0.6), 'hit', torso=(34, -20, 0), head=(-22, 18, 0), right_hand=(112, 0, 0), right_arm=(-40, 0, -10),
         left_arm=(20, 0, -40), right_leg=(-44, 0, 4), left_leg=(30, 0, -6), cloak=(60, 0, 0)),
    pose(0.62, (0, -0.02, 0.6), 'rest', torso=(36, -22, 0), head=(-22, 18, 0), right_hand=(116, 0, 0), right_arm=(-32, 0, -10),
         left_arm=(20, 0, -36), right_leg=(-44, 0, 4), left_leg=(30, 0, -6), cloak=(12, 0, 0)),
    pose(0.9)], hit=0.5)
CLIPS['spin'] = clip([
    pose(0),
    pose(0.14, (0, -0.05, 0), 'rest', body=(0, 40, 0), torso=(10, 20, 0), right_arm=(-40, 0, 50), left_arm=(-30, 0, -40)),
    pose(0.4, (0, 0.12, 0), 'hit', body=(0, -180, 0), torso=(4, -10, 0), head=(0, -20, 0), right_hand=(100, 0, 0),
         right_arm=(-20, 0, 92), left_arm=(-20, 0, -86), right_leg=(0, 0, 14), left_leg=(0, 0, -14), cloak=(50, 0, 0)),
    pose(0.62, (0, 0.04, 0), 'rest', body=(0, -360, 0), torso=(6, -10, 0), right_hand=(100, 0, 0), right_arm=(-26, 0, 80),
         left_arm=(-20, 0, -70), cloak=(50, 0, 0)),
    pose(0.8, body=(0, -360, 0))], hit=0.4)
# raises the bow sideways, draws and shoots
CLIPS['shoot'] = clip([
    pose(0),
    pose(0.2, (0, 0, -0.05), 'rest', torso=(0, -66, 0), head=(0, 54, 0), right_arm=(0, 0, 84), right_hand=(90, 0, -90),
         left_arm=(-84, 66, 0), right_leg=(-24, -30, 6), left_leg=(20, -20, -6)),
    pose(0.38, (0, 0, -0.1), torso=(-4, -72, 0), head=(2, 62, 0), right_arm=(0, 0, 90), right_hand=(90, 0, -90),
         left_arm=(-86, 20, -10), right_leg=(-26, -30, 6), left_leg=(22, -20, -6)),
    pose(0.44, (0, 0, -0.14), 'hit', torso=(-6, -74, 0), head=(2, 62, 0), right_arm=(0, 0, 96), right_hand=(90, 0, -90),
         left_arm=(-50, -30, -60), right_leg=(-26, -30, 6), left_leg=(22, -20, -6), cloak=(30, 0, 0)),
    pose(0.56, (0, 0, -0.08), torso=(0, -66, 0), head=(0, 54, 0), right_arm=(0, 0, 84), right_hand=(90, 0, -90),
         left_arm=(-30, -20, -50), right_leg=(-24, -30, 6), left_leg=(20, -20, -6)),
    pose(0.8)], hit=0.4)
# gathers light above the head and throws it
CLIPS['cast'] = clip([
    pose(0),
    pose(0.36, (0, 0.2, 0), 'rest', torso=(-14, 0, 0), head=(-18, 0, 0), right_arm=(-168, 0, 24), left_arm=(-160, 0, -26),
         right_leg=(14, 0, 6), left_leg=(20, 0, -6), cloak=(30, 0, 0), wings=(-30, 0, 0)),
    pose(0.48, (0, 0.25, 0), torso=(-18, 0, 0), head=(-20, 0, 0), right_arm=(-176, 0, 20), left_arm=(-168, 0, -22),
         right_leg=(16, 0, 6), left_leg=(24, 0, -6), cloak=(34, 0, 0), wings=(-36, 0, 0)),
    pose(0.6, (0, 0.1, 0.12), 'hit', torso=(22, -10, 0), head=(-20, 10, 0), right_arm=(-96, 0, 2), left_arm=(-92, 0, -2),
         right_leg=(-26, 0, 4), left_leg=(26, 0, -4), cloak=(10, 0, 0), wings=(20, 0, 0)),
    pose(0.72, (0, 0.02, 0.14), 'rest', torso=(22, -10, 0), head=(-18, 10, 0), right_arm=(-90, 0, 4), left_arm=(-84, 0, -4),
         right_leg=(-26, 0, 4), left_leg=(26, 0, -4)),
    pose(1.0)], hit=0.6)


def at(made, time):
    """Returns the pose at a time as the game calculates it: the position, and the angles by part."""
    angles = {}
    place = np.zeros(3)
    names = {path: part for part, path in PATHS.items()}
    for one in made['tracks']:
        if one['property'] == 'active':
            continue
        times = [key['time'] for key in one['keys']]
        value = np.array([np.interp(time, times, [key['value'][i] for key in one['keys']]) for i in range(3)])
        if one['property'] == 'place':
            place = value
        else:
            angles[names[one['path']]] = value
    return place, angles
