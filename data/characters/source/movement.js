// What all motions share: breath, and the way of an arm into its pose and back.
const {AT_REST, SOFT, STEP, STRAIGHT, boneTimelines, handTimelines} = require('./timelines');

const OVERSHOOT = [0.3, 0, 0.2, 1];
const IDLE_DURATION = 4;

const degreesFrom = (from, to) => Math.atan2(to[0] - from[0], to[1] - from[1]) * 180 / Math.PI;
const distance = (from, to) => Math.hypot(to[0] - from[0], to[1] - from[1]);
const halfTurnAtMost = degrees => ((degrees + 540) % 360) - 180;
const clamp = t => Math.max(0, Math.min(1, t));
const smooth = t => t * t * t * (t * (6 * t - 15) + 10);

// Where an arm goes: places of elbow and wrist in the drawing, written for the left side, and the hand's direction (0 is down, 90 outwards,
// 180 up). A flipped hand turns its thumb outwards.
const arm = (side, elbow, wrist, hand, handPose = '', isFlipped = false) => ({side, elbow, wrist, hand, handPose, isFlipped});

// The drawings of the arm are stretched between its joints.
function bonesOfArm(figure, {side, elbow, wrist, hand, isFlipped})
{
    const sign = side === 'L' ? 1 : -1;
    const upperDegrees = degreesFrom(figure.shoulder, figure.elbow);
    const lowerDegrees = degreesFrom(figure.elbow, figure.wrist);
    const upperStretch = distance(figure.shoulder, elbow) / distance(figure.shoulder, figure.elbow);
    const lowerStretch = distance(elbow, wrist) / distance(figure.elbow, figure.wrist);
    const upperTurn = halfTurnAtMost(degreesFrom(figure.shoulder, elbow) - upperDegrees);
    const lowerTurn = halfTurnAtMost(degreesFrom(elbow, wrist) - lowerDegrees - upperTurn);
    const handTurn = halfTurnAtMost(hand - degreesFrom(elbow, wrist));
    const shift = (from, to, stretch) => ({x: (to[0] - from[0]) * (stretch - 1) * sign, y: -(to[1] - from[1]) * (stretch - 1)});
    return {
        ['arm_' + side]: {turn: upperTurn * sign},
        ['fore_' + side]: {turn: lowerTurn * sign, ...shift(figure.shoulder, figure.elbow, upperStretch)},
        ['upper_' + side]: {scaleY: upperStretch},
        ['hand_' + side]: {turn: handTurn * sign, ...shift(figure.elbow, figure.wrist, lowerStretch), ...(isFlipped ? {scaleX: -1} : {})},
        ['lower_' + side]: {scaleY: lowerStretch}
    };
}

// Breath and small shifts of weight, which go on in every loop.
function breathe(duration, strength = 1)
{
    const breath = (value, delay = 0) => [[0, 0], [duration * (0.42 + delay), value], [duration, 0]];
    const sway = (start, turned, at) => [[0, start], [duration * at, turned], [duration, start]];

    const movement = {
        chest: {y: breath(3.3 * strength)},
        shoulder_L: {y: breath(1.1 * strength, 0.03)},
        shoulder_R: {y: breath(1.1 * strength, 0.03)},
        neck: {y: breath(-0.5 * strength, 0.05)},
        head: {turn: sway(-0.6, 0.8, 0.5), y: breath(-0.8 * strength, 0.08)},
        spine: {x: sway(-1, 1.2, 0.5)}
    };
    for (const [side, sign] of [['L', 1], ['R', -1]])
        Object.assign(movement, {
            ['hair_side_' + side]: {turn: sway(0.5, -0.7, 0.55)},
            ['hair_side2_' + side]: {turn: sway(0.9, -1.3, 0.62)},
            ['tail_' + side]: {turn: sway(0.6, -0.8, 0.55)},
            ['tail2_' + side]: {turn: sway(0.9, -1.3, 0.62)},
            ['ear_' + side]: {turn: sway(1.5, -2, 0.55)},
            ['fore_' + side]: {turn: breath(0.9 * sign * strength, 0.04)},
            ['coat_' + side]: {turn: breath(0.3 * sign)},
            ['wing_' + side]: {turn: breath(2.2 * sign, 0.05)}
        });
    return Object.assign(movement, {
        hair_back: {turn: sway(0.3, -0.4, 0.55)},
        hair_back2: {turn: sway(0.5, -0.7, 0.6)},
        tail: {turn: sway(0.6, -0.8, 0.55)},
        tail2: {turn: sway(1, -1.4, 0.62)},
        tail3: {turn: sway(1.3, -1.8, 0.7)},
        skirt2: {turn: sway(0.4, -0.5, 0.55)},
        scarf: {turn: sway(0.6, -0.9, 0.55)}
    });
}

// An arm between hanging and its pose: elbow and wrist run on soft arcs, and the forearm foreshortens on its way.
function wayOfArm(figure, target, duration, isEntering)
{
    const steps = 12;
    const movement = {};
    const slightlyTooFar = t => t < 0.86 ? smooth(clamp(t / 0.86)) * 1.035 : 1.035 - 0.035 * smooth((t - 0.86) / 0.14);
    const between = (from, to, t) => [0, 1].map(axis => from[axis] + (to[axis] - from[axis]) * t);
    for (let step = 0; step <= steps; step++)
    {
        const t = step / steps;
        const elbowShare = slightlyTooFar(isEntering ? clamp(t * 1.06) : 1 - smooth(clamp(t / 0.94)));
        const wristShare = isEntering ? slightlyTooFar(clamp((t - 0.06) / 0.94)) : 1 - smooth(clamp((t - 0.03) / 0.97));
        const arc = Math.sin(Math.PI * clamp(wristShare));
        const elbow = between(figure.elbow, target.elbow, elbowShare);
        const wrist = between(figure.wrist, target.wrist, wristShare);
        const isOutwards = target.wrist[0] > figure.shoulder[0] + 20;
        elbow[0] += 9 * arc;
        wrist[0] += (isOutwards ? 26 : -34) * arc;
        wrist[1] += 10 * arc;

        const hand = halfTurnAtMost(target.hand) * clamp(wristShare);
        const isFlipped = target.isFlipped && (isEntering ? t > 0.52 : t < 0.48);
        for (const [bone, values] of Object.entries(bonesOfArm(figure, {...target, elbow, wrist, hand, isFlipped})))
        {
            const channels = movement[bone] ||= {turn: [], x: [], y: [], scaleX: [], scaleY: []};
            for (const [channel, keys] of Object.entries(channels))
            {
                let value = values[channel] ?? AT_REST[channel];
                if (channel === 'turn' && keys.length)
                    value = nearestTurn(value, keys[keys.length - 1][1]);
                keys.push([duration * t, value, channel === 'scaleX' ? STEP : STRAIGHT]);
            }
        }
    }
    return movement;
}

function nearestTurn(degrees, previous)
{
    while (degrees - previous > 180)
        degrees -= 360;
    while (degrees - previous < -180)
        degrees += 360;
    return degrees;
}

function poseOf(figure, pieces)
{
    const bones = {};
    const arms = {};
    for (const piece of pieces)
    {
        if (piece.side)
            arms[piece.side] = piece;
        for (const [bone, values] of Object.entries(piece.side ? bonesOfArm(figure, piece) : piece))
            bones[bone] = {...bones[bone], ...values};
    }
    return {bones, arms};
}

// The pose with breath and the motion's own movement around it. Its own movement takes the place of breath.
function loopMovement(bones, breath, ownMovement)
{
    const movement = {};
    for (const bone of new Set([breath, bones, ownMovement].flatMap(Object.keys)))
    {
        movement[bone] = {};
        for (const [channel, valueAtRest] of Object.entries(AT_REST))
        {
            const value = bones[bone]?.[channel] ?? valueAtRest;
            const keys = ownMovement[bone]?.[channel] || breath[bone]?.[channel];
            const around = offset => channel.startsWith('scale') ? value * (1 + offset) : value + offset;
            if (keys)
                movement[bone][channel] = keys.map(([time, offset, curve]) => [time, around(offset), curve]);
            else if (value !== valueAtRest)
                movement[bone][channel] = [[0, value]];
        }
    }
    return movement;
}

// The keys of one channel on its way from one value to another: a little back at first, then a little too far.
function wayOfChannel(from, to, duration, {isScale, isEntering, recoil, delay})
{
    const difference = to - from;
    if (Math.abs(difference) < (isScale ? 0.02 : 1.5))
        return [[0, from], [duration, to]];
    const swing = isScale ? 0 : difference;
    if (isEntering)
        return [
            [0, from, SOFT], [duration * 0.16 + delay, from - swing * recoil, OVERSHOOT],
            [duration * 0.76 + delay, to + swing * 0.045, SOFT], [duration, to]
        ];
    return [
        [0, from, SOFT], [duration * 0.14 + delay * 0.6, from - swing * 0.03, OVERSHOOT],
        [duration * 0.8 + delay * 0.6, to + swing * 0.03, SOFT], [duration, to]
    ];
}

// Forearms and hands follow a little later than the rest.
const DELAYS = {
    fore: 0.05,
    hand: 0.09
};

function wayIntoPose(figure, arms, loop, duration, isEntering, recoil, enterMovement)
{
    const idle = breathe(IDLE_DURATION);
    const movement = Object.assign({}, ...Object.values(arms).map(target => wayOfArm(figure, target, duration, isEntering)));
    for (const [bone, channels] of Object.entries(loop))
    {
        const [joint, side] = bone.split('_');
        if (bone in movement)
            continue;
        movement[bone] = {};
        for (const [channel, valueAtRest] of Object.entries(AT_REST))
        {
            const inPose = channels[channel]?.[0][1] ?? valueAtRest;
            const inIdle = idle[bone]?.[channel]?.[0][1] ?? valueAtRest;
            const ownKeys = isEntering && enterMovement[bone]?.[channel];
            if (inPose === valueAtRest && inIdle === valueAtRest && !ownKeys)
                continue;
            const [from, to] = isEntering ? [inIdle, inPose] : [inPose, inIdle];
            const delay = (DELAYS[joint] || 0) * Math.min(1, duration / 0.5);
            const between = ownKeys && ownKeys.map(([time, value, curve, shareOfPose = 1]) => [time, value + to * shareOfPose, curve]);
            movement[bone][channel] = between
                ? [[0, from], ...between, [duration, to]]
                : wayOfChannel(from, to, duration, {isScale: channel.startsWith('scale'), isEntering, recoil, delay});
        }
    }
    return movement;
}

// The animations of one motion, by name: NAME_Enter leads from standing into the pose, NAME_Loop stays there, and NAME_Exit leads back.
//   pose        lists arms and {BONE: {CHANNEL: value}}
//   move        is the loop's own movement around the pose, enterMove that of the way there
//   slots       are further timelines of the loop
//   enter, exit are durations, 0 for none
function motion(figure, name,
    {pose = [], duration = IDLE_DURATION, breath = 1, move = {}, slots = {}, enter = 0.5, exit = 0.44, enterMove = {}, recoil = 0.05})
{
    const {bones, arms} = poseOf(figure, pose);
    const loop = loopMovement(bones, breathe(duration, breath), move);
    const hands = keysFor => handTimelines(Object.fromEntries(Object.values(arms).map(({side, handPose}) => [side, keysFor(handPose)])));
    const way = (length, isEntering) => boneTimelines(wayIntoPose(figure, arms, loop, length, isEntering, recoil, enterMove));

    const animations = {[name + '_Loop']: {duration, bones: boneTimelines(loop), slots: {...hands(handPose => [[0, handPose]]), ...slots}}};
    if (enter)
        animations[name + '_Enter'] = {
            duration: enter,
            bones: way(enter, true),
            slots: hands(handPose => [[0, ''], [enter * 0.52, handPose]])
        };
    if (exit)
        animations[name + '_Exit'] = {
            duration: exit,
            bones: way(exit, false),
            slots: hands(handPose => [[0, handPose], [exit * 0.54, '']])
        };
    return animations;
}

module.exports = {
    arm,
    motion
};
