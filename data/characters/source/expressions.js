// The expressions: lids, brows, pupils and mouth, with the signs of a mood that the rig brings.
const {rounded} = require('./output');
const {QUICK_END, QUICK_START, SOFT, STEP, boneTimelines} = require('./timelines');

// Mouths that show teeth or tongue, which are a drawing of their own.
const OPEN_MOUTHS = ['_a', '_i', '_o', '_grin', '_laugh', '_gasp', '_cry', '_shout'];

const transparency = share => 'FFFFFF' + Math.round(share * 255).toString(16).padStart(2, '0').toUpperCase();

// From nothing through a little too much to the value.
const growTo = (value, duration, {start, overshoot}) => [[0, start, QUICK_START], [duration * 0.7, overshoot, SOFT], [duration, value]];

// Adds the eye of one side to the movement and the slots.
function addEye({movement, slots}, side,
    {upperLid = 0, lowerLid = 0, closedEye = '', brow: [browHeight, browTilt] = [0, 0], pupil, glances, browMovement}, blinks,
    enterDuration)
{
    const isLoop = !enterDuration;
    const sign = side === 'L' ? 1 : -1;
    const lid = movement['lid_' + side] = {y: [[0, isLoop || closedEye ? -upperLid : -upperLid * 0.3]]};
    const lidSlot = 'Eye_ULid_' + side;
    const lashSlot = 'Eye_ULidM_' + side;
    const shownLids = [[0, closedEye ? lidSlot + '_closed' : lidSlot]];
    const shownLashes = [[0, closedEye ? lashSlot + '_' + closedEye : lashSlot]];
    const height = 1 - upperLid * 0.026; // Of a lid that hangs low.
    const heights = [[0, height, STEP]];
    for (const time of closedEye ? [] : blinks)
    {
        // The lid falls, the drawing of a closed eye takes its place for a moment, and the lid rises again.
        const [closes, opens] = [time + 0.056, time + 0.125];
        lid.y.push([time - 0.001, -upperLid, QUICK_END], [time + 0.055, -13, STEP], [closes, 0, STEP], [opens, -12, QUICK_START],
            [time + 0.25, -upperLid]);
        heights.push([closes, 1, STEP], [opens, height, STEP]);
        shownLids.push([rounded(closes), lidSlot + '_closed'], [rounded(opens), lidSlot]);
        shownLashes.push([rounded(closes), lashSlot + '_closed'], [rounded(opens), lashSlot]);
    }
    if (upperLid > 4)
        lid.scaleY = isLoop ? heights : [[0, height]];
    slots[lidSlot] = {attachment: shownLids};
    slots[lashSlot] = {attachment: shownLashes};
    if (closedEye)
        slots['Eye_ULidS_' + side] = {attachment: [[0, null]]};
    if (lowerLid)
        movement['llid_' + side] = {y: [[0, lowerLid]]};

    const tilt = -browTilt * sign;
    movement['brow_' + side] =
        isLoop ? {y: (browMovement || [[0, 0]]).map(([time, offset]) => [time, browHeight + offset]), turn: [[0, tilt]]} : {
            y: growTo(browHeight, enterDuration, {start: browHeight * 0.2, overshoot: browHeight * 1.25}),
            turn: growTo(tilt, enterDuration, {start: tilt * 0.2, overshoot: tilt * 1.15})
        };

    if (!pupil)
        return;
    const [x, y, size] = pupil;
    const sizes = isLoop ? [[0, size]] : [[0, 1, QUICK_START], [enterDuration * 0.6, size * 0.93, SOFT], [enterDuration, size]];
    const path = isLoop && glances || [[0, 0]];
    movement['pupil_' + side] = {
        x: path.map(([time, offset, curve]) => [time, x + offset, curve]),
        y: [[0, y]],
        ...(size === 1 ? {} : {scaleX: sizes, scaleY: sizes})
    };
}

// The animation that goes on, or, with a duration, the one that leads there.
function animationOf(expression, enterDuration)
{
    const {duration = 4.4, blinks = [1.5, 3.5], mouth, mouths, mouthScale, effects = {}, move = {}} = expression;
    const isLoop = !enterDuration;
    const movement = {};
    const slots = {};
    for (const side of ['L', 'R'])
        addEye({movement, slots}, side, {...expression, ...expression[side]}, isLoop ? blinks : [enterDuration * 0.3], enterDuration);

    if (mouth !== undefined)
    {
        const shapes = isLoop && mouths || [[0, mouth]];
        slots.Mouth = {attachment: shapes.map(([time, shape]) => [time, 'Mouth' + shape])};
        slots.MouthM = {attachment: shapes.map(([time, shape]) => [time, OPEN_MOUTHS.includes(shape) ? 'MouthM' + shape : null])};
    }
    if (isLoop && mouthScale)
        movement.mouth = {scaleX: mouthScale, scaleY: mouthScale};
    else if (!isLoop && mouth)
        movement.mouth = {
            scaleX: [[0, 0.7, QUICK_START], [enterDuration * 0.6, 1.1, SOFT], [enterDuration, 1]],
            scaleY: [[0, 0.85, QUICK_START], [enterDuration * 0.6, 1.06, SOFT], [enterDuration, 1]]
        };

    for (const [slot, strength] of Object.entries(effects))
    {
        const keys = Array.isArray(strength) ? strength : [[0, strength]];
        slots[slot] = {
            color: isLoop ? keys.map(([time, share], index) => [time, transparency(share), ...(index < keys.length - 1 ? [SOFT] : [])])
                          : [[0, transparency(0), QUICK_START], [enterDuration, transparency(keys[0][1])]]
        };
    }
    if (isLoop)
        Object.assign(movement, move);
    return {duration: enterDuration || duration, bones: boneTimelines(movement), slots};
}

const SYLLABLES = [
    ['_a', 0.13], ['_i', 0.11], ['_o', 0.13], ['', 0.09], ['_a', 0.15], ['_i', 0.12], ['_a', 0.11], ['', 0.26], ['_o', 0.13], ['_i', 0.12],
    ['_a', 0.15], ['', 0.1], ['_i', 0.12], ['_a', 0.13], ['_o', 0.14], ['', 0.4]
];
const SPEECH = [...SYLLABLES, ...SYLLABLES.slice(3, 14), ['', 0.3]];

// The mouths of speech that returns to a shape at rest. "others" are taken in place of a shape, several in turn.
function speak(atRest, others = {}, slowness = 1)
{
    let time = 0;
    return SPEECH.map(([shape, length], index) => {
        const choice = [].concat(others[shape] ?? shape);
        const key = [rounded(time), choice[index % choice.length] || atRest];
        time += length * slowness;
        return key;
    });
}

// All expressions by name. Of what a description may hold,
//   upperLid, lowerLid are how far they cover the eye, in pixels; closedEye is "closed" or "happy"
//   brow               is [height, tilt], where a positive tilt lifts the inner ends
//   pupil              is [right, up, size], and glances move it
//   mouth              is the shape, and mouths are those of the loop
//   L, R               hold what differs on one side
//   enter              is the duration of the way there, 0 for none
function expressions()
{
    const animations = {};
    const add = (name, expression) => {
        const {enter = 0.26} = expression;
        if (enter)
            animations[name + '_Enter'] = animationOf(expression, enter);
        animations[name + '_Loop'] = animationOf(expression);
    };

    add('Ani_Face_Normal_001', {
        blinks: [1.4, 3.2, 3.5],
        duration: 4.8,
        pupil: [0, 0, 1],
        glances: [[0, 0], [2, 0], [2.12, 1.6, SOFT], [2.9, 1.6], [3.0, 0], [4.8, 0]]
    });
    add('Ani_Face_Smile_001', {
        mouth: '_smile',
        lowerLid: 3.4,
        upperLid: 0.6,
        brow: [2.4, 3],
        effects: {fx_blush: 0.22},
        browMovement: [[0, 0], [2, 1], [4.4, 0]]
    });
    add('Ani_Face_Laugh_001', {
        mouth: '_laugh',
        closedEye: 'happy',
        brow: [5, 5],
        effects: {fx_blush: 0.4},
        duration: 1.8,
        mouthScale: [[0, 1], [0.3, 1.08], [0.6, 1], [0.9, 1.08], [1.2, 1], [1.5, 1.05], [1.8, 1]],
        browMovement: [[0, 0], [0.45, 1.4], [0.9, 0], [1.35, 1.4], [1.8, 0]]
    });
    add('Ani_Face_Sad_001',
        {mouth: '_sad', upperLid: 5, brow: [-1, 13], pupil: [0, -2, 1], blinks: [1.1, 3.1], browMovement: [[0, 0], [2.2, -1], [4.4, 0]]});
    add('Ani_Face_Cry_001', {
        mouth: '_cry',
        upperLid: 5,
        lowerLid: 2.5,
        brow: [1, 17],
        pupil: [0, -1, 1.04],
        duration: 2.2,
        blinks: [0.95],
        effects: {
            fx_tear_L: [[0, 1], [0.7, 1], [0.9, 0], [1.0, 1], [1.7, 1], [1.9, 0], [2.2, 1]],
            fx_tear_R: [[0, 1], [0.7, 1], [0.9, 0], [1.0, 1], [1.7, 1], [1.9, 0], [2.2, 1]],
            fx_blush: 0.5
        },
        mouthScale: [[0, 1], [0.3, 1.06], [0.6, 0.97], [1.1, 1.05], [1.6, 0.98], [2.2, 1]]
    });
    add('Ani_Face_Angry_001', {
        mouth: '_shout',
        upperLid: 3,
        lowerLid: 1.5,
        brow: [-5.5, -17],
        pupil: [0, 0, 0.93],
        effects: {fx_anger: [[0, 1], [0.5, 0.7], [1, 1], [1.5, 0.7], [2, 1], [3, 0.7], [4.4, 1]]},
        mouths: [[0, '_shout'], [1.9, '_sad'], [3.1, '_shout']],
        blinks: [2.4]
    });
    add('Ani_Face_Surprised_001', {mouth: '_gasp', brow: [9, 3], upperLid: -3, pupil: [0, 0, 0.84], blinks: [2.2, 2.5], enter: 0.3});
    add('Ani_Face_Shy_001', {
        mouth: '_wavy',
        upperLid: 2.4,
        lowerLid: 2,
        brow: [2.5, 11],
        pupil: [-3.4, -3, 1],
        glances: [[0, 0], [1.5, 0], [1.65, 5.4, SOFT], [2.2, 5.4], [2.35, 0], [4.4, 0]],
        effects: {fx_blush: [[0, 0.95], [2.2, 0.75], [4.4, 0.95]]},
        blinks: [1.45, 2.7, 2.95]
    });
    add('Ani_Face_Worried_001', {
        mouth: '_wavy',
        upperLid: 1,
        brow: [2.5, 14],
        pupil: [0, 1, 0.97],
        effects: {fx_sweat: [[0, 0.95], [2.6, 0.95], [3, 0], [3.5, 0], [4.4, 0.95]]},
        glances: [[0, -2.4], [1.2, -2.4], [1.35, 2.4], [2.6, 2.4], [2.75, -2.4], [4.4, -2.4]],
        blinks: [1.25, 2.65]
    });
    add('Ani_Face_Cold_001',
        {mouth: '_flat', upperLid: 10, brow: [-4.5, -5], pupil: [0, -1, 0.95], blinks: [2.3], effects: {fx_gloom: 0.4}});
    add('Ani_Face_Wink_001', {
        mouth: '_grin',
        L: {closedEye: 'happy', brow: [-1.5, 0]},
        R: {brow: [4.5, 2], lowerLid: 2},
        effects: {fx_spark: [[0, 1], [0.5, 0.35], [1, 1], [1.6, 0.35], [2.2, 1], [3.2, 0.35], [4.4, 1]], fx_blush: 0.25},
        blinks: []
    });
    add('Ani_Face_Sleepy_001', {
        mouth: '_pout',
        upperLid: 14,
        brow: [1.5, 7],
        pupil: [0, -3, 1],
        duration: 5,
        blinks: [1.2, 2.6, 2.95],
        move: {face: {y: [[0, 0], [2.4, -3.5], [2.7, 0.6], [3, 0], [5, 0]]}},
        mouths: [[0, '_pout'], [3.6, '_o'], [4.4, '_pout']]
    });

    // The same moods while speaking. Each shapes some syllables in its own way.
    add('Ani_Face_NormalTalk_001',
        {mouth: '', mouths: speak(''), blinks: [1.05, 3.3], browMovement: [[0, 0], [0.5, 1.5], [1, 0], [2.2, 2], [2.8, 0], [4.4, 0]]});
    add('Ani_Face_SmileTalk_001', {
        mouth: '_smile',
        mouths: speak('_smile', {_a: ['_a', '_grin', '_grin']}),
        lowerLid: 3,
        brow: [2.4, 3],
        effects: {fx_blush: 0.22},
        blinks: [1.05, 3.3],
        browMovement: [[0, 0], [0.5, 1.6], [1, 0], [2.2, 2], [2.8, 0], [4.4, 0]]
    });
    add('Ani_Face_SadTalk_001',
        {mouth: '_sad', mouths: speak('_sad', {_a: '_i'}, 1.1), upperLid: 5, brow: [-1, 13], pupil: [0, -2, 1], blinks: [1.3, 3.3]});
    add('Ani_Face_AngryTalk_001', {
        mouth: '_shout',
        mouths: speak('_sad', {_a: '_shout'}, 0.94),
        upperLid: 3,
        lowerLid: 1.5,
        brow: [-5.5, -17],
        pupil: [0, 0, 0.93],
        blinks: [2.3],
        browMovement: [[0, 0], [0.4, -1.6], [0.9, 0], [2.1, -1.8], [2.7, 0], [4.4, 0]]
    });
    add('Ani_Face_ShyTalk_001', {
        mouth: '_wavy',
        mouths: speak('_wavy', {_a: '_o'}, 1.1),
        upperLid: 2.4,
        lowerLid: 2,
        brow: [2.5, 11],
        pupil: [-3.4, -3, 1],
        effects: {fx_blush: 0.9},
        blinks: [1.45, 2.7, 2.95]
    });
    add('Ani_Face_WorriedTalk_001',
        {mouth: '_wavy', mouths: speak('_flat', {_a: '_i'}), upperLid: 1, brow: [2.5, 14], pupil: [0, 1, 0.97], blinks: [1.25, 2.65]});
    add('Ani_Face_IconGen', {mouth: '_smile', lowerLid: 1, brow: [1, 2], enter: 0, duration: 1, blinks: []});
    return animations;
}

module.exports = {expressions};
