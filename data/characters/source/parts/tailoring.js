// What clothes are cut from: bodices, sleeves, trouser legs and fronts, all from a figure's measures, so that they fit every pose. "Ease"
// is how far a garment stands off the body.
const {bothSides, brush, curve, ellipse, grow, intersect, limb, move, rect, rotate, soften, subtract, symmetric, union} =
    require('../geometry');
const {WOMAN} = require('../rig');
const {innerShade, legsWithHips, torso, turnAlong} = require('./bodies');

// Darkens a garment whose second colour is its trim, so that its shadow slots are taken.
const dim = (shape, opacity = 0.11) => [shape, '#2A2440', opacity];

const within = (shape, ...others) => intersect(shape, union(...others));
const dots = (centres, radius = 5) => union(...centres.map(([x, y]) => ellipse(x, y, radius)));

// Folds that spread from the waist to the hem. Widths are half of the whole.
function folds(shape, {top, bottom, topWidth = 0, bottomWidth, count = 3, thickness = 7})
{
    const lines = Array.from({length: 2 * count + 1}, (_, index) => index - count).map(fold => {
        const middleWidth = topWidth * 0.45 + bottomWidth * 0.55;
        const points =
            [[fold * topWidth / count, top], [fold * middleWidth / count, (top + bottom) / 2], [fold * bottomWidth / count, bottom]];
        return brush(points, 0.6, thickness, thickness + 3, 0.8);
    });
    return within(shape, ...lines);
}

const sideShade = (shape, width = 13) => intersect(subtract(shape, move(shape, -width, 0)), rect(0, 480, 400, 800));

// Two folds that a loose garment throws on each side.
function sideFolds(figure)
{
    const fold = (x, y, width) => brush([[x, y], [x + width * 0.5, y + 34], [x + width, y + 78]], 0.8, 4, 0.8);
    return bothSides(figure === WOMAN ? union(fold(84, 590, -16), fold(62, 700, 10)) : union(fold(104, 590, -16), fold(86, 700, 10)));
}

// Openings for the neck: all that lies above the neckline.
function vNeck({headY}, halfWidth, bottom)
{
    const opening =
        [[[-halfWidth, 300 + headY], [-halfWidth, 412 + headY], [0, bottom], [halfWidth, 412 + headY], [halfWidth, 300 + headY]]];
    return union(opening, rect(-60, 250 + headY, 120, 155));
}

const roundNeck = ({headY}, halfWidth, bottom) => union(ellipse(0, 411 + headY, halfWidth, bottom - 411 - headY),
    rect(-halfWidth, 250 + headY, 2 * halfWidth, 162), rect(-60, 250 + headY, 120, 155));

const offShoulderNeck = bottom => union(ellipse(0, bottom - 60, 118, 62), rect(-200, 250, 400, bottom - 315));

// Close on the shoulders, so that an outer covers it, and looser below them. hipWidth makes it fall straight from the ribs.
function cutBodice(figure, {ease = 5, shoulderEase = 1.5, hem = 820, hipWidth = 0, neck})
{
    const {headY, shoulder} = figure;
    const loose = intersect(torso(figure, ease), rect(-300, shoulder[1] + 14, 600, 900));
    const cut = intersect(union(torso(figure, shoulderEase), loose), rect(-300, 380 + headY, 600, hem - 380 - headY));
    const [ribsX, ribsY] = [figure.torso[6][0] + ease, figure.torso[6][1]];
    const fall = hipWidth ? symmetric([
        [0, ribsY, 1], [ribsX, ribsY, 1], [(ribsX + hipWidth) / 2 + 3, (ribsY + hem) / 2], [hipWidth, hem - 3, 1], [hipWidth - 5, hem, 1],
        [0, hem + 5]
    ])
                          : [];
    return subtract(union(cut, fall), neck);
}

// The short jacket of a hanbok.
function cutJeogori(figure)
{
    const loose = intersect(torso(figure, 7), rect(-300, figure.shoulder[1] + 14, 600, 900));
    return subtract(intersect(union(torso(figure, 1.5), loose), rect(-300, 400, 600, 200)), vNeck(figure, 40, 512));
}

// A garment without sleeves, to wear over a top.
function cutVest(figure, options)
{
    const [shoulderX, shoulderY] = figure.shoulder;
    const armhole = figure === WOMAN ? ellipse(shoulderX + 29, shoulderY + 2, 36, 62) : ellipse(shoulderX + 35, shoulderY + 2, 43, 70);
    return subtract(cutBodice(figure, {ease: 8, shoulderEase: 3, ...options}), bothSides(armhole));
}

function cutShortSleeve({shoulder, shoulderRadius, elbow}, {shoulderEase})
{
    const [x, y] = shoulder;
    const end = Math.hypot(elbow[0] - x, elbow[1] - y) * 0.42;
    const radius = shoulderRadius + shoulderEase;
    const tube = [[[-radius + 0.5, 0], [radius - 0.5, 0], [shoulderRadius + 2, end], [-shoulderRadius - 1, end]]];
    const upper = union(ellipse(x, y, radius), move(turnAlong(tube, shoulder, elbow), x, y));
    return {upper: soften(upper, 2), upperShade: intersect(subtract(upper, rotate(upper, -4, x, y)), rect(-400, y + 40, 800, 400))};
}

// The left sleeve in its pieces; one to the elbow covers a part of the forearm.
function cutSleeve(figure, {ease, shoulderEase = ease, length = 'long', puff = 0})
{
    const {shoulder, elbow, wrist} = figure;
    const shoulderRadius = figure.shoulderRadius + shoulderEase;
    const elbowRadius = figure.elbowRadius + ease;
    const wristRadius = figure.wristRadius + ease * 0.9 + 2;
    const tube = limb(shoulder, shoulderRadius, elbow, elbowRadius);
    const upper = puff ? union(tube, ellipse(shoulder[0] + 3, shoulder[1] + 26, figure.shoulderRadius + ease + puff, 46)) : tube;

    const [dx, dy] = [wrist[0] - elbow[0], wrist[1] - elbow[1]];
    const end = length === 'long' ? 0.985 : 0.42;
    const upTo = share => move(turnAlong(rect(-200, -100, 400, 100 + Math.hypot(dx, dy) * share), elbow, wrist), elbow[0], elbow[1]);
    const lower = intersect(limb(elbow, elbowRadius, [wrist[0] + dx * 0.1, wrist[1] + dy * 0.1], wristRadius), upTo(end));

    const middle = [0, 1].map(axis => shoulder[axis] * 0.7 + elbow[axis] * 0.3);
    const belowShoulder = intersect(upper, rect(-400, middle[1], 800, 600));
    return {
        upper,
        upperShade: innerShade(belowShoulder, middle, shoulderRadius * 0.7 + elbowRadius * 0.3, elbow, elbowRadius, 0, 6),
        lower,
        lowerShade: innerShade(lower, elbow, elbowRadius, wrist, wristRadius, 6, 6),
        cuff: subtract(lower, upTo(end - 0.1))
    };
}

// A sleeve that opens towards the hand. Its edge is narrower than its cuff.
function cutWideSleeve(figure, {ease, opening})
{
    const {elbow, wrist} = figure;
    const length = Math.hypot(wrist[0] - elbow[0], wrist[1] - elbow[1]);
    const end = length * 0.99;
    const place = shape => move(turnAlong(shape, elbow, wrist), elbow[0], elbow[1]);
    const radius = figure.elbowRadius + ease;
    const middleWidth = radius * 0.45 + opening * 0.55;
    const lower = place(curve([
        [-radius, -6], [0, -radius], [radius, -6], [middleWidth, length * 0.55], [opening, end - 8, 1], [opening * 0.5, end], [0, end + 3],
        [-opening * 0.5, end], [-opening, end - 8, 1], [-middleWidth, length * 0.55]
    ]));
    const below = distance => subtract(lower, place(rect(-200, -200, 400, 200 + end - distance)));
    return {
        ...cutSleeve(figure, {ease, shoulderEase: 4}),
        lower,
        lowerShade: subtract(lower, move(lower, 9, 0)),
        cuff: below(20),
        edge: below(9)
    };
}

// What lies below an outer's sleeves is clipped to them, however wide it is.
const clipToSleeves = (part, {upper, lower}) =>
    part.pairClip('Outer_UArm_Back_*', grow(upper, -4), 'One_UArmM_*').pairClip('Outer_FArm_Up_Back_*', grow(lower, -4), 'One_FArm_UpM_*');

// "slots" are Top, One or Outer.
function addSleeves(part, slots, {upper, upperShade, lower, lowerShade, cuff})
{
    if (slots === 'Outer')
        clipToSleeves(part, {upper, lower});
    part.pairDyed(slots + '_UArm_*', upper).pairDyed(slots + '_UArmS_*', upperShade);
    part.pairDyed(slots + '_FArm_*', lower).pairDyed(slots + '_FArmS_*', union(lowerShade, cuff));
}

// For garments whose second colour is the trim.
function addTrimmedSleeves(part, slots, {upper, upperShade, lower, lowerShade}, trim)
{
    if (slots === 'Outer')
        clipToSleeves(part, {upper, lower});
    part.pairDyed(slots + '_UArm_*', upper).pair(slots + '_UArmM_*', [dim(upperShade)]);
    part.pairDyed(slots + '_FArm_*', lower).pair(slots + '_FArmM_*', [dim(lowerShade)]).pairDyed(slots + '_FArmS_*', trim);
}

// The left leg of trousers. It covers the bare leg down to the hem.
function cutTrouserLeg(figure, {ease = 7, kneeEase = ease, hem = 1514, hemWidth = 30 + ease, top = 742})
{
    const [, , , knee, calf] = figure.outerLeg;
    const [waistX] = figure.torso[10];
    const hipX = figure.torso[11][0] + ease * 0.7;
    const [ankleX] = figure.ankle;
    const halfHem = hemWidth * 0.72;
    const leg = curve([
        [0, top, 1], [waistX + 4, top, 1], [hipX, 812], [hipX + 2, 870], [knee[0] + kneeEase, 1120], [calf[0] + kneeEase + 1, 1240],
        [ankleX + halfHem, hem - 4, 1], [ankleX + halfHem - 3, hem, 1], [ankleX - halfHem + 3, hem, 1], [ankleX - halfHem, hem - 4, 1],
        [figure.innerLeg[3][0] - kneeEase * 0.7, 1200], [6, 940], [2.5, 906, 1], [0, 900, 1]
    ]);
    const bareLeg = intersect(legsWithHips(figure), rect(0, 600, 400, 1100));
    return union(leg, intersect(grow(bareLeg, 4), rect(0, top, 400, hem - top)));
}

// The left half of an outer, from its top at the neck to the hem, whose outer corner is at hipWidth and whose inner one at openingX. The
// line of the shoulder runs into the sleeve without a corner.
function cutPanel({torso: outline, shoulder: [shoulderX, shoulderY], shoulderRadius}, {top, hem, hipWidth, openingX, ease = 0})
{
    const [ribsX, ribsY] = [outline[6][0] + 16, outline[6][1]];
    const radius = shoulderRadius + 4.5;
    const [meetingX, meetingY] = [shoulderX + radius * 0.5, shoulderY - radius * 0.866];
    return curve([
        [...top, 1], [meetingX - 38 * 0.866, meetingY - 19], [meetingX, meetingY, 1], [shoulderX + radius * 0.7, shoulderY + 4],
        [ribsX + 3 + ease, ribsY + 10], [(ribsX + hipWidth) / 2 - 2 + ease, (ribsY + hem) / 2 - 30], [hipWidth, hem - 5, 1],
        [hipWidth - 6, hem, 1], [openingX + 5, hem, 1], [openingX, hem - 5, 1]
    ]);
}

// Both halves meet in the middle.
function cutClosedFront(figure, {hem, hipWidth, neck})
{
    const top = [-1, figure === WOMAN ? 424 : 398];
    const halves = bothSides(cutPanel(figure, {top, hem, hipWidth, openingX: -1}));
    return subtract(union(halves, rect(-12, 600, 24, hem - 600)), neck);
}

module.exports = {
    addSleeves,
    addTrimmedSleeves,
    clipToSleeves,
    cutBodice,
    cutClosedFront,
    cutJeogori,
    cutPanel,
    cutShortSleeve,
    cutSleeve,
    cutTrouserLeg,
    cutVest,
    cutWideSleeve,
    dim,
    dots,
    folds,
    offShoulderNeck,
    roundNeck,
    sideFolds,
    sideShade,
    vNeck,
    within
};
