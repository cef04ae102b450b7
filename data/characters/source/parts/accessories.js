// Jewellery, scarves, brooches, and what is carried on the back or in the hand. Held things belong to the right hand.
const {bothSides, brush, curve, ellipse, grow, intersect, line, move, rect, rotate, star, subtract, symmetric, union} =
    require('../geometry');
const {commonPart, drawAll, partFor} = require('../Part');
const {GLOVE_HANDS, MAN, WOMAN} = require('../rig');
const {along, mix, onTorso, sideOf, smoothShare} = require('../weights');
const {leftArm, leftHand, torso, turnAlong} = require('./bodies');

const WHITE = '#ffffff';

// For what hangs from the neck over everything else.
const alongNeck = (x, y) => along(y, [[456, 'collar'], [530, 'chest'], [640, 'chest'], [720, 'spine']]);

// Gloves in these poses look like a hand in another.
const GLOVE_HANDS_LIKE = {
    _pointing: '_point',
    _1: '_chinhand'
};

function dropEarrings()
{
    const part = commonPart('Earring_001', 'Ear');
    part.pairDyed('Ear_*', union(ellipse(106, 294, 4), curve([[106, 300, 1], [113, 318], [106, 328], [99, 318]])));
    part.pairDyed('EarS_*', intersect(curve([[106, 300, 1], [113, 318], [106, 328], [99, 318]]), ellipse(110, 322, 6, 9)));
}

function hoops()
{
    const part = commonPart('Earring_002', 'Ear');
    part.pairDyed('Ear_*', subtract(ellipse(106, 306, 12.5, 14), ellipse(106, 306, 9, 10.5)));
}

function pearls()
{
    const part = commonPart('Earring_003', 'Ear');
    part.pairDyed('Ear_*', ellipse(106, 293, 5.2));
    part.pair('EarM_*', [[ellipse(104.4, 291.4, 1.7), WHITE, 0.9]]);
}

function choker()
{
    const ribbon = symmetric([[0, 392], [24, 390], [39.5, 383], [40, 397], [26, 404], [0, 407]]);
    const part = commonPart('Choker_001', 'Necklace_C');
    part.addDyed('Necklace_C', ribbon);
    part.add('Necklace_CM', [[ellipse(0, 410, 6.6, 7.6), '#E8C36A'], [ellipse(-1.6, 408, 2, 2.6), WHITE, 0.9]]);
}

function pendant()
{
    const chain = subtract(ellipse(0, 402, 50, 76), ellipse(0, 401, 47.6, 73.4), rect(-80, 300, 160, 108));
    const part = commonPart('Pendant_001', 'Necklace_P');
    part.addDyed('Necklace_P', union(chain, curve([[0, 496], [-13, 483], [-7, 474], [0, 480], [7, 474], [13, 483]])));
    part.add('Necklace_PM', [[ellipse(-4, 482, 2.2, 2.6), WHITE, 0.9]]);
}

function muffler()
{
    const part = commonPart('Muffler_001', 'Muffler');
    const wrap = symmetric([[0, 372], [44, 368], [76, 390], [82, 424], [60, 450], [0, 462]]);
    const hang = curve([[24, 440], [66, 436], [78, 520], [82, 622, 1], [30, 626, 1], [28, 530]]);
    const weights = (x, y) => along(y, [[450, 'collar'], [540, 'scarf']]);
    const asScarf = {weights, rowHeight: 40};
    const fringe = union(...[34, 44, 54, 64, 74].map(x => rect(x, 618, 5, 22, 2)));
    part.addDyed('Muffler_Back', symmetric([[0, 356], [48, 356], [74, 380], [60, 420], [0, 424]]));
    part.addDyed('Muffler_BackS', symmetric([[0, 356], [48, 356], [74, 380], [60, 420], [0, 424]]));
    part.addDyed('Muffler', union(hang, wrap, fringe), asScarf);
    part.addDyed('MufflerS',
        intersect(union(brush([[-78, 408], [-30, 428], [30, 422], [80, 400]], 1, 6, 1), brush([[-66, 436], [0, 448], [62, 436]], 1, 5, 1),
                      subtract(intersect(move(wrap, 0, 7), hang), wrap), rect(20, 574, 80, 9), rect(20, 590, 80, 9), fringe),
            union(hang, wrap, fringe)),
        asScarf);
}

function tie()
{
    const knot = curve([[-12, 446, 1], [12, 446, 1], [8, 472, 1], [-8, 472, 1]], true, 0.2);
    const cloth = curve([[-8, 470, 1], [8, 470, 1], [17, 660, 1], [0, 688, 1], [-17, 660, 1]], true, 0.2);
    const asTie = {weights: alongNeck, rowHeight: 40};
    const part = commonPart('Muffler_002', 'Muffler');
    part.addDyed('Muffler', union(knot, cloth), asTie);
    part.addDyed('MufflerS',
        union(intersect(union(knot, cloth), line([[-14, 473], [14, 473]], 4)),
            intersect(cloth, union(...[520, 566, 612, 658].map(y => line([[-30, y + 16], [30, y - 16]], 5))))),
        asTie);
}

function bowTie()
{
    const loop = curve([[3, 459], [22, 442], [46, 440, 1], [48, 460], [45, 480, 1], [22, 476]], true, 0.6);
    const bow = union(bothSides(loop), rect(-9, 450, 18, 20, 6));
    const part = commonPart('Muffler_003', 'Muffler');
    part.addDyed('Muffler', bow);
    part.addDyed('MufflerS',
        union(subtract(rect(-9, 450, 18, 20, 6), rect(-9, 446, 14, 20, 6)), bothSides(brush([[12, 459], [24, 458], [34, 455]], 1, 4, 1)),
            subtract(bow, move(bow, 0, -4))));
}

// Women carry a bag on it.
function shoulderStrap(figure)
{
    const isWoman = figure === WOMAN;
    const part = partFor(figure, 'Strap', 1, 'Muffler');
    const start = isWoman ? [-66, 424] : [-84, 400];
    const end = isWoman ? [98, 742] : [142, 742];
    const strap = line([start, [(start[0] + end[0]) / 2 + 6, (start[1] + end[1]) / 2 - 4], end], isWoman ? 13 : 21);
    const withBag = union(strap, ...(isWoman ? [rect(58, 734, 104, 84, 16)] : []));
    const silhouette = union(grow(torso(figure), 6), intersect(grow(torso(figure), 27), rect(0, 560, 400, 400)));
    const worn = isWoman ? union(intersect(strap, silhouette), intersect(withBag, rect(0, 700, 400, 200))) : intersect(strap, silhouette);
    part.addDyed('Muffler', worn, onTorso(figure));
    part.addDyed('MufflerS',
        isWoman ? union(subtract(rect(58, 734, 104, 84, 16), rect(58, 730, 104, 80, 16)),
                      subtract(rect(58, 734, 104, 46, 16), rect(62, 730, 96, 46, 14)))
                : intersect(worn,
                      union(line([[start[0] + 8, start[1] - 6], [end[0] + 8, end[1] - 6]], 2.6),
                          line([[start[0] - 8, start[1] + 6], [end[0] - 8, end[1] + 6]], 2.6))),
        onTorso(figure));
    part.add('MufflerM', [[
        isWoman ? union(rect(100, 770, 20, 16, 4)) : rotate(subtract(rect(-4, 520, 30, 34, 5), rect(3, 528, 16, 18, 3)), -34, 4, 530),
        '#E8C36A'
    ]],
        onTorso(figure));
}

function shawl()
{
    const part = partFor(WOMAN, 'Shawl', 1, 'Muffler');
    const cloth = bothSides(curve([
        [36, 410, 1], [74, 418], [116, 442], [140, 500], [148, 590], [138, 640], [112, 604], [92, 540], [66, 506], [46, 600], [56, 742, 1],
        [40, 728], [26, 748, 1], [14, 730], [4, 744, 1], [8, 600], [22, 480]
    ]));
    part.add('Muffler', [[cloth, WHITE, 0.94]], onTorso(WOMAN));
    part.addDyed('MufflerS',
        intersect(cloth,
            bothSides(union(brush([[40, 424], [92, 452], [128, 540], [134, 612]], 1, 6, 1),
                brush([[36, 430], [44, 500], [36, 640], [40, 720]], 1, 6, 2), subtract(cloth, move(cloth, 0, -6))))),
        onTorso(WOMAN));
}

// Gathered over the shoulders and long behind.
function cape(figure)
{
    const isWoman = figure === WOMAN;
    const dy = figure.headY;
    const shoulder = figure.shoulder;
    const part = partFor(figure, 'Cape', 1, 'Muffler');
    const weights = (x, y) => along(y, [[430, 'chest'], [600, 'chest'], [690, 'spine'], [800, 'hips'], [1000, 'skirt'], [1220, 'skirt2']]);
    const narrowing = isWoman ? 0.86 : 1;
    const asCape = {weights, rowHeight: 60, columns: [-160, 0, 160]};
    const back = symmetric([
        [0, 392 + dy], [70 * narrowing, 396 + dy], [shoulder[0] + 22, shoulder[1] - 40], [shoulder[0] + 62, shoulder[1] + 60],
        [232 * narrowing, 740], [262 * narrowing, 1080], [282 * narrowing, 1360, 1], [214 * narrowing, 1342], [150 * narrowing, 1380, 1],
        [76 * narrowing, 1352], [0, 1384, 1]
    ]);
    part.addDyed('Muffler_Back', back, asCape);
    part.addDyed('Muffler_BackS',
        intersect(back,
            union(rect(-130 * narrowing, 300, 260 * narrowing, 1200),
                ...[1, -1].flatMap(
                    sign => [brush(
                        [[190 * narrowing * sign, 560], [206 * narrowing * sign, 900], [218 * narrowing * sign, 1360]], 2, 9, 10, 0.8)]))),
        asCape);
    const collar = bothSides(curve(
        [
            [34, 402 + dy, 1], [66, 400 + dy], [shoulder[0] + 10, shoulder[1] - 43], [shoulder[0] + 50, shoulder[1] - 4],
            [shoulder[0] + 50, shoulder[1] + 62, 1], [shoulder[0], shoulder[1] + 52], [62, shoulder[1] + 30], [0, 500 + dy, 1],
            [4, 472 + dy], [24, 440 + dy]
        ],
        true, 0.5));
    part.addDyed('Muffler', collar, onTorso(figure));
    part.addDyed('MufflerS',
        intersect(collar,
            union(subtract(collar, move(collar, 0, -7)),
                bothSides(union(brush([[40, 416 + dy], [shoulder[0] - 10, shoulder[1] - 6], [shoulder[0] + 22, shoulder[1] + 50]], 1, 6, 2),
                    brush([[30, 434 + dy], [70, shoulder[1] + 4], [shoulder[0] - 20, shoulder[1] + 44]], 1, 6, 2))))),
        onTorso(figure));
    part.add('MufflerM',
        [[ellipse(0, 482 + dy, 13), '#E8C36A'], [ellipse(0, 482 + dy, 7.5), '#B98A3B'], [ellipse(-3, 479 + dy, 2.6), WHITE, 0.8]],
        onTorso(figure));
}

function flowerBrooch()
{
    const petals = union(...[0, 1, 2, 3, 4].map(index => rotate(ellipse(-64, 488, 7.4, 10), index * 72, -64, 499)));
    const part = commonPart('Brooch_001', 'Brooch');
    part.addDyed('Brooch', petals);
    part.add('BroochM', [[ellipse(-64, 499, 5.4), '#E8C36A'], [curve([[-58, 508, 1], [-46, 512], [-42, 524, 1], [-54, 520]]), '#6FA87C']]);
}

function nameTag()
{
    const tag = rect(-104, 500, 36, 14, 4);
    const part = commonPart('Brooch_002', 'Brooch');
    part.addDyed('Brooch', tag);
    part.add('BroochM', [[union(rect(-99, 505, 16, 2.6, 1), rect(-99, 509, 24, 2.6, 1)), '#4A4650', 0.8]]);
}

function badge()
{
    const disc = ellipse(-68, 494, 14.5);
    const part = commonPart('Brooch_003', 'Brooch');
    part.addDyed('Brooch', disc);
    part.add('BroochM', [[subtract(ellipse(-68, 494, 16.5), ellipse(-68, 494, 13)), '#E8C36A'], [star(-68, 494, 8.6), '#FFF7DF']]);
}

function roundel()
{
    const disc = ellipse(0, 570, 50);
    const wave = y =>
        union(...[-36, -12, 12, 36].map((x, index) => subtract(ellipse(x, y, 13), ellipse(x, y, 8.5), rect(-100, y, 200, 40))));
    const part = commonPart('Brooch_004', 'Brooch');
    part.addDyed('Brooch', disc);
    part.addDyed('BroochS',
        intersect(disc,
            union(subtract(disc, grow(disc, -4)), wave(612), wave(600),
                curve([[-24, 592, 1], [-8, 560], [0, 548, 1], [8, 560], [24, 592, 1]], true, 0.4),
                brush([[-34, 556], [-22, 546], [-10, 552]], 1, 5, 1), brush([[34, 556], [22, 546], [10, 552]], 1, 5, 1))));
    part.add('BroochM', [[ellipse(0, 536, 8), '#D8434B']]);
}

function cords()
{
    const part = partFor(MAN, 'Cords', 1, 'Brooch');
    const rows = [514, 568, 622, 676].map((y, index) => [y, 84 - index * 4]);
    const cords = union(...rows.flatMap(
        ([y, width]) => [line([[-width, y - 4], [0, y + 3], [width, y - 4]], 7),
            ...[-1, 1].map(sign => subtract(ellipse((width + 6) * sign, y - 5, 10), ellipse((width + 6) * sign, y - 5, 4)))]));
    part.addDyed('Brooch', cords, onTorso(MAN));
    part.addDyed('BroochS',
        intersect(cords, union(...Array.from({length: 32}, (_, index) => line([[-106 + index * 7, 720], [-86 + index * 7, 490]], 2)))),
        onTorso(MAN));
    part.add('BroochM', [[union(...rows.map(([y]) => rect(-12, y - 4, 24, 13, 6))), '#F4F6FB']], onTorso(MAN));
}

function whistle()
{
    const cord = union(line([[-42, 420], [-3, 612]], 3.6), line([[42, 420], [3, 612]], 3.6));
    const whistle = union(ellipse(-6, 640, 15), rect(-8, 624, 40, 14, 4), ellipse(0, 618, 6));
    const part = commonPart('Brooch_005', 'Brooch');
    part.addDyed('Brooch', whistle);
    part.addDyed('BroochS', union(subtract(whistle, move(whistle, -2, -4)), ellipse(-6, 640, 5)));
    part.add('BroochM', [[subtract(cord, whistle), '#3A2F3A']]);
}

function wings()
{
    const wing = curve([
        [30, 560, 1], [70, 480], [150, 400], [236, 372], [262, 392, 1], [244, 452], [252, 470, 1], [222, 512], [224, 534, 1], [184, 566],
        [180, 590, 1], [130, 606], [60, 606]
    ]);
    const weights = (x, y) => {
        const side = sideOf(x);
        return mix([['chest', 1]], [['wing_' + side, 1]], smoothShare(Math.abs(x), 20, 80));
    };
    const options = {weights, columns: [-140, -80, -30, 30, 80, 140], rowHeight: 60};
    const feathers = bothSides(intersect(wing,
        union(brush([[84, 490], [160, 440], [240, 452]], 1, 5, 1), brush([[80, 520], [150, 490], [222, 514]], 1, 5, 1),
            brush([[76, 552], [130, 538], [182, 570]], 1, 5, 1))));
    const part = commonPart('Back_001', 'Back');
    part.addDyed('Back', bothSides(wing), options);
    part.addDyed('BackS', feathers, options);
}

function guitarCase()
{
    const slant = shape => rotate(shape, 33, 0, 640);
    const bag = slant(union(rect(-34, 262, 68, 300, 30), rect(-70, 520, 140, 300, 62)));
    const part = commonPart('Back_002', 'Back');
    part.addDyed('Back', bag);
    part.addDyed('BackS', subtract(bag, move(bag, -12, 0)));
    part.add('BackM', [[slant(line([[0, 290], [0, 470]], 5)), '#E8C36A']]);
}

function parcelBox()
{
    const box = rect(-128, 262, 256, 360, 12);
    const lid = rect(-136, 250, 272, 34, 9);
    const rope = union(rect(-82, 250, 12, 380), rect(70, 250, 12, 380), rect(-136, 330, 272, 12));
    const part = commonPart('Back_003', 'Back');
    part.addDyed('Back', union(box, lid));
    part.addDyed('BackS',
        union(subtract(lid, move(lid, 0, -7)),
            intersect(box, union(rect(-200, 378, 400, 3.4), rect(-200, 428, 400, 3.4), rect(96, 284, 40, 400)))));
    part.add('BackM', [[intersect(rope, union(box, lid)), '#E4CFA0']]);
}

function lantern()
{
    const pole = line(curve([[120, 1040], [128, 500], [132, 150], [150, 74], [196, 56], [224, 88]], false), 12);
    const roof = curve([[224, 104, 1], [262, 140, 1], [186, 140, 1]], true, 0);
    const glass = rect(194, 138, 60, 78, 9);
    const part = commonPart('Back_004', 'Back', {thumbnailArea: [100, 30, 300, 260]});
    part.addDyed('Back', union(pole, line([[224, 84], [224, 108]], 4), roof, rect(188, 210, 72, 13, 5)));
    part.add('BackM', [
        [ellipse(224, 178, 84), '#F6CC6A', 0.16], [ellipse(224, 178, 58), '#F6CC6A', 0.2], [glass, '#FFDB8C'],
        [ellipse(224, 186, 11, 19), '#FFF6DA'],
        [union(rect(221.5, 138, 5, 78), rect(194, 138, 60, 4), rect(194, 212, 60, 4)), '#4A3528', 0.85]
    ]);
}

// Lies in a hand that hangs from its wrist at (0, 0).
const inRightHand = shape => move(rotate(shape, 5), -WOMAN.wrist[0], WOMAN.wrist[1]);

function phone()
{
    const part = commonPart('Hand_001', 'HandAcc');
    part.add('HandAcc', [
        [inRightHand(rect(-16, 20, 36, 68, 7)), '#2F2F37'], [inRightHand(rect(-13, 24, 30, 56, 3)), '#25C6D4'],
        [inRightHand([[[-13, 60], [17, 36], [17, 80], [-13, 80]]]), '#7FE0E8']
    ]);
}

function starWand()
{
    const part = commonPart('Hand_002', 'HandAcc');
    const top = rotate(star(0, 0, 26, 11 / 26), 180);
    part.add('HandAcc', [
        [inRightHand(line([[2, 4], [2, 104]], 6.4)), '#F4F1EC'], [inRightHand(move(top, 2, 124)), '#FFD873'],
        [inRightHand(ellipse(-4, 120, 4, 6)), '#FFFFFF', 0.8]
    ]);
}

function gloves(figure)
{
    const part = partFor(figure, 'Gloves', 1, 'Gloves');
    const arm = leftArm(figure);
    const dx = figure.wrist[0] - figure.elbow[0];
    const dy = figure.wrist[1] - figure.elbow[1];
    for (const pose of GLOVE_HANDS)
    {
        const hand = leftHand(figure, GLOVE_HANDS_LIKE[pose] || pose);
        part.pairDyed('Glove_Hand' + pose + '_*', grow(hand.shape, 1.7));
        part.pairDyed('Glove_HandS' + pose + '_*', hand.shade);
    }
    const nearWrist =
        move(turnAlong(rect(-200, 0, 400, 200), figure.elbow, figure.wrist), figure.elbow[0] + dx * 0.8, figure.elbow[1] + dy * 0.8);
    const cuff = intersect(grow(arm.lower, 3.4), nearWrist);
    part.pairDyed('Glove_FArm_*', cuff);
    part.pairDyed('Glove_FArmS_*', subtract(cuff, move(cuff, dx * 0.05, dy * 0.05)));
}

// The order fixes the ids in the tables: new ones go to the end.
for (const draw of [dropEarrings, hoops, pearls, choker, pendant, muffler, tie, bowTie])
    draw();
drawAll(WOMAN, [shoulderStrap]);
drawAll(MAN, [shoulderStrap]);
shawl();
drawAll(WOMAN, [cape]);
drawAll(MAN, [cape]);
for (const draw of [flowerBrooch, nameTag, badge, roundel, cords, whistle, wings, guitarCase, parcelBox, lantern, phone, starWand])
    draw();
drawAll(WOMAN, [gloves]);
drawAll(MAN, [gloves]);
