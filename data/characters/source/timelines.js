// Turns movements into the timelines of docs/skeletons.md. A movement is {BONE: {CHANNEL: keys}}: the channels are turn (in degrees), x and
// y (in pixels, y upwards), scaleX and scaleY, and a key is [time, value, curve].
const {rounded} = require('./output');
const {PIXELS_PER_UNIT} = require('./rig');

const SOFT = [0.37, 0, 0.63, 1];
const QUICK_START = [0.16, 0.84, 0.34, 1];
const QUICK_END = [0.5, 0, 0.9, 0.6];
const STEP = 'step';
const STRAIGHT = 'straight';

const AT_REST = {
    turn: 0,
    x: 0,
    y: 0,
    scaleX: 1,
    scaleY: 1
};

const isLast = (index, list) => index === list.length - 1;

function valueAt(keys, time, valueAtRest)
{
    if (!keys)
        return valueAtRest;
    const own = keys.find(([keyTime]) => keyTime === time);
    if (own)
        return own[1];
    const next = keys.findIndex(([keyTime]) => keyTime > time);
    if (next <= 0)
        return keys.at(next)[1];
    const [start, from, curve] = keys[next - 1];
    const [end, to] = keys[next];
    return curve === STEP ? from : from + (to - from) * (time - start) / (end - start);
}

const withCurve = (key, curve, hasNext) => hasNext && curve !== STRAIGHT ? [...key, curve || SOFT] : key;

// Both channels share their keys in the file.
function pairOfChannels(first, second, valueAtRest, factor)
{
    const times = [...new Set([...(first || []), ...(second || [])].map(([time]) => time))].sort((one, other) => one - other);
    const curveAt = time => [first, second].map(keys => keys?.find(key => key[0] === time)?.[2]).find(Boolean);
    return times.map((time, index) => {
        const values = [first, second].map(keys => rounded(valueAt(keys, time, valueAtRest) * factor));
        return withCurve([rounded(time), ...values], curveAt(time), !isLast(index, times));
    });
}

// One key is enough for what never changes, and none for what stays at rest.
function withoutRepetition(keys, valueCount, valueAtRest)
{
    const valuesOf = key => key.slice(1, 1 + valueCount);
    const first = keys[0] && valuesOf(keys[0]);
    if (!keys.every(key => valuesOf(key).every((value, index) => value === first[index])))
        return keys;
    return !first || first.every(value => value === valueAtRest) ? [] : [[keys[0][0], ...first]];
}

function boneTimelines(movement)
{
    const result = {};
    for (const [bone, {turn = [], x, y, scaleX, scaleY}] of Object.entries(movement))
    {
        const rotate =
            turn.map(([time, degrees, curve], index) => withCurve([rounded(time), rounded(degrees)], curve, !isLast(index, turn)));
        const timelines = {
            translate: withoutRepetition(pairOfChannels(x, y, 0, 1 / PIXELS_PER_UNIT), 2, 0),
            rotate: withoutRepetition(rotate, 1, 0),
            scale: withoutRepetition(pairOfChannels(scaleX, scaleY, 1, 1), 2, 1)
        };
        const used = Object.entries(timelines).filter(([, keys]) => keys.length);
        if (used.length)
            result[bone] = Object.fromEntries(used);
    }
    return result;
}

// Gloves have fewer poses than hands.
const GLOVE_POSES = {
    _point: '_pointing',
    _handedge: '',
    _chinhand: '_1'
};

// Shows one pose of each hand at a time: hands are {SIDE: [[time, pose], ...]}.
function handTimelines(hands)
{
    const result = {};
    const show = (kind, side, keys) => {
        for (const pose of new Set([...keys.map(key => key[1]), '']))
        {
            const colours =
                keys.map(([time, shown],
                             index) => [rounded(time), shown === pose ? 'FFFFFFFF' : 'FFFFFF00', ...(isLast(index, keys) ? [] : [STEP])]);
            const colourOfRig = pose ? 'FFFFFF00' : 'FFFFFFFF';
            if (colours.some(key => key[1] !== colourOfRig))
                for (const variant of ['', 'S', 'M'])
                    result[`${kind}_Hand${variant}${pose}_${side}`] = {color: colours};
        }
    };
    for (const [side, keys] of Object.entries(hands))
    {
        show('Body', side, keys);
        show('Glove', side, keys.map(([time, pose]) => [time, GLOVE_POSES[pose] ?? pose]));
    }
    return result;
}

module.exports = {
    AT_REST,
    QUICK_END,
    QUICK_START,
    SOFT,
    STEP,
    STRAIGHT,
    boneTimelines,
    handTimelines
};
