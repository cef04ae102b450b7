// Bodies with their arms, and the poses of their hands. Clothes are cut from the same shapes.
const {
    bothSides,
    brush,
    curve,
    designPath,
    ellipse,
    grow,
    intersect,
    limb,
    line,
    mirror,
    move,
    rect,
    rotate,
    scale,
    soften,
    subtract,
    symmetric,
    union
} = require('../geometry');
const {newPart} = require('../Part');
const {MAN, WOMAN} = require('../rig');
const {onLegs, onTorso} = require('../weights');

const WHITE = '#ffffff';

const asCorner = ([x, y]) => [x, y, 1];
const between = (from, to, share) => [0, 1].map(axis => from[axis] * (1 - share) + to[axis] * share);

function torso(figure, growth = 0)
{
    const outline = figure.torso;
    const neck = outline[0];
    const hip = outline[outline.length - 1];
    const shape = symmetric([[0, neck[1], 1], asCorner(neck), ...outline.slice(1, -1), asCorner(hip), [0, hip[1] + 30]]);
    return growth ? grow(shape, growth) : shape;
}

function leftLeg({outerLeg, innerLeg, ankle: [x, y]})
{
    const leg = curve([asCorner(outerLeg[0]), ...outerLeg.slice(1), ...innerLeg.slice(1).reverse(), asCorner(innerLeg[0])]);
    const foot =
        curve([[x - 13, y - 6], [x + 13, y - 6], [x + 21, y + 42], [x + 16, y + 66], [x, y + 71], [x - 14, y + 64], [x - 16, y + 40]]);
    return union(leg, foot);
}

function legsWithHips(figure)
{
    const leg = leftLeg(figure);
    const [waist, hip, crotch] = figure.torso.slice(10, 13);
    const hips =
        symmetric([[0, 690], [figure.waistWidth, 690, 1], waist, hip, crotch, [figure.outerLeg[1][0], 930, 1], [8, 898], [0, 890]]);
    return union(leg, mirror(leg), hips);
}

const leftArm = ({shoulder, shoulderRadius, elbow, elbowRadius, wrist, wristRadius}) =>
    ({upper: limb(shoulder, shoulderRadius, elbow, elbowRadius), lower: limb(elbow, elbowRadius, wrist, wristRadius)});

// Turns a shape that hangs down from (0, 0) into the direction of a limb.
const turnAlong = (shape, from, to) => rotate(shape, -Math.atan2(to[0] - from[0], to[1] - from[1]) * 180 / Math.PI);

// Shadow along the inner edge of a left limb, as wide as the two widths say.
function innerShade(shape, from, fromRadius, to, toRadius, startWidth, endWidth)
{
    const length = Math.hypot(to[0] - from[0], to[1] - from[1]);
    const [dx, dy] = [(to[0] - from[0]) / length, (to[1] - from[1]) / length];
    const narrowing = (toRadius - fromRadius) / length;
    const beside = ([x, y], inwards, along) => [x - dy * inwards + dx * along, y + dx * inwards + dy * along];
    return intersect(shape, [[
        beside(from, fromRadius + 9, -40), beside(to, toRadius + 9, 40), beside(to, toRadius - endWidth, 40),
        beside(to, toRadius - endWidth, 0), beside(from, fromRadius - startWidth, 0),
        beside(from, fromRadius - startWidth - narrowing * 40, -40)
    ]]);
}

const legShade = (leg, degrees = 0.85) => intersect(subtract(leg, rotate(leg, degrees, 0, 840)), rect(-400, 840, 800, 900));

const chinShade = headY => designPath('M262 350c24 32 52 32 76 0v30c-22 26-54 26-76 0z', headY);

// Of each pose, a finger is [length, degrees] from the index on, and the thumb [length, degrees, degrees of its tip]. "folds" are further
// lines in the hand.
const FOLDED_FINGERS = [[[-4.5, 30], [-4.5, 42]], [[2, 31], [2, 43]], [[8, 30], [8, 40]]];
const HAND_POSES = {
    '': {fingers: [[0.84, 4], [0.92, 1], [0.9, -3], [0.84, -8]], thumb: [1.06, -27, 22], curl: -4},
    _talk: {fingers: [[0.98, -16], [1, -3], [0.98, 9], [0.95, 22]], thumb: [1.1, -58, 12]},
    _akimbo: {fingers: [[0.8, -14], [0.84, -16], [0.8, -18], [0.76, -20]], thumb: [0.9, 26, -6], curl: -12},
    _cross: {fingers: [[0.72, -2], [0.76, -3], [0.72, -4], [0.7, -6]], curl: -4},
    _palm: {
        fingers: [[1, -13], [1.04, -4], [1, 5], [0.96, 16]],
        thumb: [1.12, -48, 8],
        folds: [[[-8, 12], [0, 17], [8, 14]], [[-9, 24], [0, 27], [10, 22]]]
    },
    _fist: {fingers: [[0.24, 0], [0.26, 0], [0.24, 0], [0.22, 0]], thumb: [0.95, 12, 50], isThumbAcross: true, folds: FOLDED_FINGERS},
    _point:
        {fingers: [[1.04, -3], [0.26, 0], [0.24, 0], [0.2, 0]], thumb: [0.9, 14, 46], isThumbAcross: true, folds: FOLDED_FINGERS.slice(1)},
    _V: {fingers: [[1.02, -12], [1.06, 9], [0.22, 0], [0.2, 0]], thumb: [0.9, 26, 50], isThumbAcross: true, folds: FOLDED_FINGERS.slice(2)},
    _3: {fingers: [[1, -13], [1.05, 0], [1, 13], [0.2, 0]], thumb: [0.8, 40, 44], isThumbAcross: true},
    _4: {fingers: [[1, -14], [1.05, -4], [1, 6], [0.98, 17]], thumb: [0.8, 46, 40], isThumbAcross: true},
    _handedge: {fingers: [[0.98, 3], [1.02, 1], [0.98, -2], [0.9, -5]], thumb: [0.98, -20, 18], palmWidth: 0.9},
    _chinhand: {
        fingers: [[0.66, -20], [0.34, -8], [0.3, 0], [0.26, 0]],
        thumb: [1.05, -34, 14],
        folds: [[[-1, 31], [-2, 43]], [[5, 31], [4, 42]]]
    },
    _back: {fingers: [[0.98, -8], [1.02, -2], [0.98, 4], [0.94, 12]], thumb: [1.05, -34, 10]}
};

const KNUCKLES = [[-10.5, 34], [-3.4, 37], [3.6, 36.5], [10, 33]];
const FINGER_LENGTHS = [31, 34, 31, 25];
const FINGER_RADII = [5.4, 5.6, 5.3, 4.7];

const pointAt =
    ([x, y], degrees, distance) => [x + Math.sin(degrees * Math.PI / 180) * distance, y + Math.cos(degrees * Math.PI / 180) * distance];

// A left hand that hangs from the wrist at (0, 0), with its thumb towards the body.
function drawHand({fingers, thumb, isThumbAcross = false, palmWidth = 1, curl = 0, folds = []})
{
    const palm = union(curve([
        [-9 * palmWidth, -6], [9 * palmWidth, -6], [14.5 * palmWidth, 14], [14 * palmWidth, 34], [0, 40], [-15 * palmWidth, 35],
        [-14.5 * palmWidth, 14]
    ]));
    const tips = fingers.map(([length, degrees], index) => pointAt(KNUCKLES[index], degrees + curl, FINGER_LENGTHS[index] * length));
    const pieces = [
        palm,
        ...fingers.map(([length], index) =>
                           limb(KNUCKLES[index], FINGER_RADII[index], tips[index], FINGER_RADII[index] * (length > 0.5 ? 0.82 : 0.98)))
    ];
    const lines = [];
    if (thumb)
    {
        const [length, degrees, tipDegrees] = thumb;
        const root = [-10.5 * palmWidth, 14];
        const joint = pointAt(root, degrees, 15 * length);
        const tip = pointAt(joint, degrees + tipDegrees, 14 * length);
        pieces.push(limb(root, 7.6, joint, 6.2), limb(joint, 6.2, tip, 5));
        if (isThumbAcross)
            lines.push(brush([joint, [(joint[0] + tip[0]) / 2 + 3, (joint[1] + tip[1]) / 2 + 5], [tip[0] + 4, tip[1] + 3]], 0.8, 2.6, 1));
    }

    // Fingers that lie side by side are parted by a line as long as the shorter one.
    for (let index = 0; index < 3; index++)
    {
        const [[length, degrees], [nextLength, nextDegrees]] = [fingers[index], fingers[index + 1]];
        if (Math.abs(degrees - nextDegrees) > 9)
            continue;
        const shorter = Math.min(length, nextLength);
        const onFinger = (finger, axis) =>
            KNUCKLES[finger][axis] + (tips[finger][axis] - KNUCKLES[finger][axis]) * shorter / fingers[finger][0];
        const start = [0, 1].map(axis => (KNUCKLES[index][axis] + KNUCKLES[index + 1][axis]) / 2);
        const end = [0, 1].map(axis => (onFinger(index, axis) + onFinger(index + 1, axis)) / 2);
        lines.push(brush([[start[0], start[1] + 2], [(start[0] + end[0]) / 2, (start[1] + end[1]) / 2], end], 0.8, 2.1, 1.2));
    }
    lines.push(...folds.map(fold => brush(fold, 0.8, 2.4, 0.8)));
    const shape = soften(union(...pieces), 0.8);
    return {shape, shade: intersect(union(...lines, subtract(shape, move(shape, 3.2, -1))), shape)};
}

function leftHand({elbow, wrist, handSize}, pose)
{
    const place = shape => move(turnAlong(scale(shape, handSize, handSize), elbow, wrist), ...wrist);
    const {shape, shade} = drawHand(HAND_POSES[pose]);
    return {shape: place(shape), shade: place(shade)};
}

function underwear(figure)
{
    const isWoman = figure === WOMAN;
    const close = torso(figure, 1.2);
    const top = isWoman ? subtract(intersect(close, rect(-300, 520, 600, 240)), ellipse(0, 508, 62, 44), ellipse(128, 500, 44, 66),
                              ellipse(-128, 500, 44, 66))
                        : subtract(intersect(close, rect(-300, 450, 600, 320)), ellipse(0, 430, 60, 56), ellipse(150, 450, 46, 96),
                              ellipse(-150, 450, 46, 96));
    const shorts = intersect(grow(legsWithHips(figure), 1.5), rect(-300, 740, 600, isWoman ? 190 : 230));
    const shape = union(top, shorts);
    const shade = intersect(subtract(shape, move(shape, -12, 0)), rect(0, 0, 400, 2000));
    return [[shape, '#F1EFEC'], [intersect(union(shade, line([[-110, 742], [110, 742]], 3)), shape), '#DAD6D4', 0.8]];
}

function slippers(figure)
{
    const isWoman = figure === WOMAN;
    const [x, y] = figure.ankle;
    const place = shape => move(scale(shape, isWoman ? 1 : 1.15, 1), x, y);
    const whole = place(curve([[-18, 22, 1], [18, 22, 1], [23, 48], [21, 68], [3, 78], [-15, 71], [-20, 48]]));
    const slipper = isWoman ? subtract(whole, place(ellipse(0, 20, 14.5, 25))) : union(whole);
    const sole = intersect(slipper, rect(-400, y + 71, 800, 30));
    return [[bothSides(slipper), '#4A4650'], [bothSides(sole), '#2F2C35']];
}

function kneeShade({knee: [x, y]})
{
    return [1, -1].map(sign => brush([[x * sign - 9, y + 12], [x * sign, y + 18], [x * sign + 10, y + 12]], 1, 3.4, 1));
}

function body(figure)
{
    const {headY, shoulder, shoulderRadius, elbow, elbowRadius, wrist, wristRadius} = figure;
    const part = newPart(figure.folder, figure.folder + '_001', 'Body', figure);
    const chest = torso(figure);
    const collarbones =
        [1, -1].map(sign => brush([[13 * sign, 434 + headY], [40 * sign, 431 + headY], [72 * sign, 439 + headY]], 0.8, 3, 0.8));
    const withNeck = union(chest, rect(-38, 300 + headY, 76, 140));
    part.addDyed('Body_Torso', intersect(chest, rect(-300, 0, 600, 860)), onTorso(figure));
    part.addDyed('Body_TorsoS', intersect(union(chinShade(headY), ...collarbones), withNeck), onTorso(figure));

    const leg = leftLeg(figure);
    const legs = legsWithHips(figure);
    const shadeOfLegs = union(legShade(leg, 0.7), legShade(mirror(leg), 0.7), ...kneeShade(figure));
    part.addDyed('Body_Pelvis', legs, onLegs(figure));
    part.add('Body_PelvisS', [[intersect(shadeOfLegs, legs), WHITE, 0.8]], onLegs(figure));
    part.add('Body_TorsoM', underwear(figure), onLegs(figure));
    part.add('Body_PelvisM', slippers(figure), onLegs(figure));

    const {upper, lower} = leftArm(figure);
    const middle = between(shoulder, elbow, 0.3);
    const belowShoulder = intersect(upper, rect(-400, middle[1], 800, 600));
    const upperShade = innerShade(belowShoulder, middle, shoulderRadius * 0.7 + elbowRadius * 0.3, elbow, elbowRadius, 0, 4.5);
    part.pairDyed('Body_UArm_*', upper).pairDyed('Body_UArmS_*', upperShade);
    part.pairDyed('Body_FArm_*', lower).pairDyed('Body_FArmS_*', innerShade(lower, elbow, elbowRadius, wrist, wristRadius, 4.5, 4.5));
    for (const pose of Object.keys(HAND_POSES))
    {
        const {shape, shade} = leftHand(figure, pose);
        part.pairDyed(`Body_Hand${pose}_*`, shape);
        if (pose !== '_back')
            part.pairDyed(`Body_HandS${pose}_*`, shade);
    }
}

for (const figure of [WOMAN, MAN])
    body(figure);

module.exports = {
    chinShade,
    innerShade,
    leftArm,
    leftHand,
    leftLeg,
    legShade,
    legsWithHips,
    torso,
    turnAlong
};
