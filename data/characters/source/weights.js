// How much of a point's movement comes from which bones. A function of weights takes x and y and returns [[bone, weight], ...].

const share = (value, from, to) => Math.max(0, Math.min(1, (value - from) / (to - from)));

// The share of the way from one value to another, with a soft start and end.
function smoothShare(value, from, to)
{
    const t = share(value, from, to);
    return t * t * (3 - 2 * t);
}

const sideOf = x => x > 0 ? 'L' : 'R';

// Leads from bone to bone: stops are [[value, bone], ...].
function along(value, stops)
{
    if (value <= stops[0][0])
        return [[stops[0][1], 1]];
    for (let index = 1; index < stops.length; index++)
    {
        const [[start, startBone], [end, endBone]] = [stops[index - 1], stops[index]];
        if (value > end)
            continue;
        const t = smoothShare(value, start, end);
        return startBone === endBone ? [[endBone, 1]] : [[startBone, 1 - t], [endBone, t]];
    }
    return [[stops[stops.length - 1][1], 1]];
}

function mix(weights, others, shareOfOthers)
{
    const sums = {};
    for (const [bone, weight] of weights)
        sums[bone] = (sums[bone] || 0) + weight * (1 - shareOfOthers);
    for (const [bone, weight] of others)
        sums[bone] = (sums[bone] || 0) + weight * shareOfOthers;
    return Object.entries(sums);
}

// The outer shoulders follow their own bones, so that a shrug opens no gap.
const torsoWeights = figure => (x, y) => {
    const {headY, shoulder} = figure;
    const spine =
        along(y, [[330 + headY, 'neck'], [395 + headY, 'neck'], [450 + headY, 'chest'], [600, 'chest'], [690, 'spine'], [800, 'hips']]);
    const isBelowChin = y > 380 + headY;
    const shareOfShoulder =
        smoothShare(Math.abs(x), 50, shoulder[0]) * (1 - smoothShare(y, shoulder[1] + 10, shoulder[1] + 90)) * (isBelowChin ? 1 : 0);
    return shareOfShoulder > 0.01 ? mix(spine, [['shoulder_' + sideOf(x), 1]], shareOfShoulder) : spine;
};

const legWeights = figure => (x, y) => {
    if (y < 800)
        return torsoWeights(figure)(x, y);
    const side = sideOf(x);
    const kneeY = figure.knee[1];
    const ankleY = figure.ankle[1];
    return along(y, [
        [800, 'hips'], [960, 'thigh_' + side], [kneeY - 60, 'thigh_' + side], [kneeY + 50, 'shin_' + side], [ankleY - 20, 'shin_' + side],
        [ankleY + 16, 'foot_' + side]
    ]);
};

const skirtWeights = (figure, shareOfLegs) => (x, y) => {
    if (y < 790)
        return torsoWeights(figure)(x, y);
    const cloth = along(y, [[690, 'spine'], [790, 'hips'], [980, 'skirt'], [1180, 'skirt2']]);
    const leftness = smoothShare(x, -60, 60);
    return mix(cloth, [['thigh_R', 1 - leftness], ['thigh_L', leftness]], smoothShare(y, 800, 1100) * shareOfLegs);
};

const coatWeights = figure => (x, y) =>
    y < 800 ? torsoWeights(figure)(x, y) : mix([['hips', 1]], [['coat_' + sideOf(x), 1]], smoothShare(y, 800, 1050));

// What Part.add takes for the usual kinds of cloth: the weights, and the lines along which a mesh is cut. Layers above each other share
// these lines, so that they bend alike.
const onTorso = figure => ({weights: torsoWeights(figure), columns: [-130, -100, -70, -44, 44, 70, 100, 130], rowHeight: 30});
const onLegs = figure => ({weights: legWeights(figure), columns: [-6, 6]});
const onSkirt = (figure, shareOfLegs) =>
    ({weights: skirtWeights(figure, shareOfLegs), columns: [-130, -100, -70, -44, 0, 44, 70, 100, 130], rowHeight: 30});
const onCoat = figure => ({weights: coatWeights(figure), columns: [-130, -100, -70, -44, -6, 6, 44, 70, 100, 130], rowHeight: 30});

module.exports = {
    along,
    mix,
    onCoat,
    onLegs,
    onSkirt,
    onTorso,
    sideOf,
    smoothShare
};
