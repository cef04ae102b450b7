// Hair. The slot Hair is the cap with the fringe, Hair_Side are locks before the shoulders, and Hair_Back and Hair_Tail lie behind the
// body.
const {brush, curve, designPath, ellipse, intersect, limb, line, mirror, move, rect, rotate, soften, subtract, symmetric, union} =
    require('../geometry');
const {commonPart} = require('../Part');
const {along, mix, sideOf, smoothShare} = require('../weights');

const WHITE = '#ffffff';

// The middle of the back of the head, behind which no hair hangs.
const SKULL = symmetric([[0, 96], [60, 104], [100, 150], [108, 210], [102, 262], [84, 300], [0, 306]]);

const AT_BACK = {
    weights: (x, y) => along(y, [[200, 'head'], [300, 'hair_back'], [400, 'hair_back'], [540, 'hair_back2'], [680, 'hair_back3']])
};
const AT_SIDE = {
    weights: (x, y) => {
        const side = sideOf(x);
        return along(y, [[250, 'head'], [330, 'hair_side_' + side], [400, 'hair_side_' + side], [520, 'hair_side2_' + side]]);
    }
};
const ON_TAIL = {
    weights: (x, y) => along(y, [[120, 'head'], [200, 'tail'], [330, 'tail'], [460, 'tail2'], [600, 'tail3']])
};
const ON_SIDE_TAIL = {
    weights: (x, y) => {
        const side = sideOf(x);
        return along(y, [[200, 'head'], [270, 'tail_' + side], [390, 'tail_' + side], [520, 'tail2_' + side], [660, 'tail3_' + side]]);
    }
};
const ON_HEAD = {
    weights: (x, y) => Math.abs(x) > 60 && y > 230 ? mix([['head', 1]], [['hair_side_' + sideOf(x), 1]], smoothShare(y, 235, 360) * 0.9)
                                                   : mix([['head', 1]], [['hair_front', 1]], smoothShare(y, 150, 230)),
    columnWidth: 34,
    rowHeight: 34
};

const strand = (points, width = 4.4) => brush(points, 0.6, width, 0.6, 0.55);

const withMirrored = points => [points, points.map(([x, y]) => [-x, y])];

// A wedge that is cut out of a fringe from below.
const notch = (x, y, height, halfWidth, lean) => [[[x - halfWidth, y + 8], [x + lean, y - height], [x + halfWidth, y + 8]]];

// What covers the top of the head. Strands are dark lines and shine are light ones; shades are further dark shapes, and details are not
// dyed.
function addCap(part, slot, shape, {strands = [], shades = [], shine, details})
{
    const variant = letter => slot.endsWith('_hat') ? slot.replace('_hat', letter + '_hat') : slot + letter;
    part.addDyed(slot, shape, ON_HEAD);
    part.addDyed(variant('S'), intersect(union(...strands.map(points => strand(points)), ...shades), shape), ON_HEAD);
    if (shine)
        part.add(variant('H'), shine.map(points => [intersect(line(curve(points, false), 12.5), shape), WHITE, 0.27]), ON_HEAD);
    if (details)
        part.add(variant('M'), details, ON_HEAD);
}

// The hair behind the head lies in shadow.
function addBack(part, shape, options)
{
    part.addDyed('Hair_Back', shape, options);
    part.addDyed('Hair_BackS', shape, options);
}

// Each curl is [x, y, radius].
const drawCurl = ([x, y, radius]) => ellipse(x, y, radius);
const swirlOf = ([x, y, radius]) => [[x - radius * 0.5, y - radius * 0.1], [x - radius * 0.1, y + radius * 0.56],
    [x + radius * 0.52, y + radius * 0.2], [x + radius * 0.3, y - radius * 0.34]];

// segmentAt returns [x, y, degrees] for each segment.
function braid(segmentAt, {count, radius: firstRadius, narrowing = 0})
{
    const halves = [];
    const crossings = [];
    for (let index = 0; index < count; index++)
    {
        const [x, y, degrees] = segmentAt(index);
        const radius = firstRadius - index * narrowing;
        const turn = shape => rotate(shape, degrees, x, y);
        halves.push(turn(ellipse(x - radius * 0.25, y, radius * 0.82, radius, 24)),
            turn(ellipse(x + radius * 0.25, y + 4, radius * 0.82, radius, -24)));
        const leftLine =
            [[x - radius * 0.92, y + radius * 0.5], [x - radius * 0.24, y + radius * 0.82], [x + radius * 0.15, y + radius * 1.45]];
        const rightLine =
            [[x + radius * 0.88, y + radius * 0.72], [x + radius * 0.42, y + radius * 0.98], [x + radius * 0.15, y + radius * 1.45]];
        crossings.push(turn(brush(leftLine, 1, 4.4, 1.4)), turn(brush(rightLine, 1, 3.8, 1.4)));
    }
    return {shape: union(...halves), crossings: union(...crossings)};
}

const KNOT = union(ellipse(0, 74, 25, 30), rect(-17, 86, 34, 26, 6));
const KNOT_SHADES =
    [strand([[-20, 100], [0, 104], [20, 100]], 8), strand([[-14, 82], [-8, 58], [6, 50]]), strand([[14, 84], [16, 64], [8, 54]])];

// Parted at the side.
function longStraight()
{
    const part = commonPart('Hair_001', 'Hair');
    const back =
        designPath('M180 250C162 92 438 92 420 250c2 90 30 150 26 246-2 60-40 84-92 74H246c-52 10-90-14-92-74-4-96 24-156 26-246z');
    addBack(part, back, AT_BACK);
    const front = designPath('M186 300C158 148 236 92 308 94c90 2 142 68 106 206-4-42-14-80-40-106-42 2-82-10-110-40-8 44-70 66-78 146z');
    addCap(part, 'Hair', front, {
        strands: [
            [[-30, 140], [-62, 180], [-92, 234], [-104, 290]], [[-34, 126], [-20, 152], [18, 176], [70, 184]],
            [[40, 104], [84, 138], [106, 200], [112, 260]]
        ],
        shine: [[[-68, 148], [-46, 124], [-18, 113], [8, 113]]]
    });
    const lock = designPath('M412 284c18 74 4 156 34 232-34-12-54-48-54-92 0-50 14-94 20-140z');
    const locks = union(lock, curve([[98, 236], [113, 196], [119, 236], [123, 284], [121, 340], [104, 350], [97, 300]]));
    part.pairDyed('Hair_Side_*', locks, AT_SIDE);
    part.pairDyed('Hair_SideS_*', intersect(locks, union(brush([[112, 300], [112, 390], [122, 450], [140, 512]], 0.6, 5, 1))), AT_SIDE);
}

function sweptShort()
{
    const part = commonPart('Hair_002', 'Hair');
    const back = designPath('M188 250C166 96 434 96 412 250l-8 40H196z');
    addBack(part, back);
    const front = designPath('M192 262C160 124 236 84 312 86c88 2 128 58 96 176l-10 4c0-32-6-52-18-70-24 8-48 4-70-8 2 10 6 16 12 22' +
        '-36 0-70-14-88-34-4 16-12 28-20 36-8 20-10 32-12 54z');
    addCap(part, 'Hair', front, {
        strands: [[[-74, 176], [-50, 150], [-10, 130], [40, 128]], [[10, 188], [-10, 170], [-40, 160]], [[80, 196], [96, 170], [92, 130]]],
        shine: [[[-64, 138], [-44, 118], [-14, 108], [10, 110]]]
    });
}

// With a straight fringe, which is a piece of its own: under a hat it is swept aside, and the back lies flat.
function bob()
{
    const part = commonPart('Hair_003', 'Hair');
    const back = symmetric([[0, 92], [48, 98], [87, 126], [110, 174], [122, 236], [127, 320], [121, 386], [100, 416], [60, 424], [0, 425]]);
    addBack(part, back, AT_BACK);
    const full = symmetric([
        [0, 90], [48, 96], [86, 124], [109, 172], [120, 230], [125, 300], [121, 368], [92, 408, 1], [93, 360], [94, 300], [91, 250],
        [87, 216, 1], [44, 224], [0, 226]
    ]);
    const middle = intersect(full, symmetric([[0, 100], [40, 106], [70, 130], [86, 170], [92, 260, 1], [0, 300]]));
    const fringe = subtract(middle, notch(-38, 224, 24, 5, 4), notch(18, 226, 30, 5, 3), notch(58, 222, 20, 4, -3));
    const sideHair = subtract(full, symmetric([[0, 160], [46, 166], [76, 190], [85, 250, 1], [0, 300]]));
    const locks = [[[104, 180], [112, 260], [108, 350], [98, 400]], [[-104, 180], [-112, 260], [-108, 350], [-98, 400]]];
    const shine = [[[-74, 156], [-40, 138], [0, 133], [40, 138]]];
    addCap(part, 'Hair', sideHair, {strands: locks});
    addCap(part, 'Hair_hat', sideHair, {strands: locks});
    addCap(part, 'Hair_Bang', fringe, {
        strands: [
            [[-34, 204], [-28, 160], [-8, 122]], [[21, 196], [16, 150], [6, 120]], [[60, 200], [52, 160], [30, 128]],
            [[-70, 214], [-60, 170], [-30, 130]]
        ],
        shine
    });
    const swept = curve([
        [0, 110], [60, 120], [92, 160], [96, 238, 1], [84, 214], [50, 204], [-4, 214], [-52, 206, 1], [-76, 220], [-95, 246, 1], [-92, 160],
        [-60, 120]
    ]);
    addCap(part, 'Hair_Bang_hat', swept, {strands: [[[-50, 170], [0, 196], [70, 200]], [[-40, 186], [-66, 204], [-88, 232]]]});
    const flat = symmetric([[0, 150], [60, 156], [98, 184], [112, 250], [120, 320], [117, 386], [98, 416], [60, 424], [0, 425]]);
    part.addDyed('Hair_Back_hat', flat, AT_BACK);
    part.addDyed('Hair_BackS_hat', flat, AT_BACK);
}

function highPonytail()
{
    const part = commonPart('Hair_004', 'Hair');
    const tail = curve([
        [2, 112], [30, 74], [78, 60], [128, 84], [158, 150], [170, 250], [176, 350], [164, 440], [128, 506, 1], [134, 440], [118, 350],
        [104, 250], [86, 170], [44, 128]
    ]);
    part.addDyed('Hair_Tail', tail, ON_TAIL);
    part.addDyed('Hair_TailS',
        intersect(tail,
            union(brush([[60, 90], [112, 150], [130, 260], [144, 380], [134, 480]], 1, 15, 1, 0.4),
                brush([[92, 78], [142, 150], [156, 270], [160, 400]], 0.6, 4.6, 0.6))),
        ON_TAIL);
    part.add('Hair_TailM', [[brush([[26, 92], [38, 106], [60, 118]], 11, 13, 11), '#FE8DA3']], ON_TAIL);
    addBack(part, SKULL);
    const cap = symmetric([
        [0, 91], [46, 96], [82, 121], [104, 164], [114, 214], [111, 264], [101, 306, 1], [97, 262], [86, 226], [58, 196], [26, 166],
        [3, 140, 1]
    ]);
    addCap(part, 'Hair', cap, {
        strands: [
            [[6, 130], [40, 160], [84, 210], [102, 280]], [[-6, 130], [-40, 160], [-84, 210], [-102, 280]],
            [[14, 112], [66, 142], [104, 210]], [[-14, 112], [-66, 142], [-104, 210]]
        ],
        shine: [[[-72, 148], [-54, 126], [-30, 114]], [[24, 112], [44, 122], [54, 132]]]
    });
}

function twoBraids()
{
    const part = commonPart('Hair_005', 'Hair');
    addBack(part, SKULL);
    let cap = symmetric([
        [0, 90], [46, 96], [83, 122], [106, 166], [117, 220], [117, 282], [104, 336, 1], [98, 290], [94, 246], [88, 210, 1], [60, 222],
        [30, 216], [0, 222]
    ]);
    cap = subtract(cap, notch(-46, 222, 34, 6, 8), notch(-8, 224, 30, 6, 4), notch(34, 222, 36, 6, -6), notch(66, 222, 24, 5, -6));
    addCap(part, 'Hair', cap, {
        strands: [
            [[-40, 190], [-30, 150], [0, 112]], [[34, 186], [28, 148], [4, 112]], [[94, 180], [106, 250], [106, 320]],
            [[-94, 180], [-106, 250], [-106, 320]]
        ],
        shine: [[[-76, 160], [-42, 140], [0, 134], [36, 138]]]
    });
    const segments = [];
    for (let index = 0; index < 8; index++)
    {
        const y = 330 + index * 33;
        const x = 116 + Math.sin(index / 7 * 2.4) * 9;
        const radius = 21 - index * 0.9;
        segments.push(ellipse(x - 5, y, radius * 0.82, radius * 1.0, 24), ellipse(x + 5, y + 4, radius * 0.82, radius * 1.0, -24));
    }
    const tip = curve([[110, 588], [128, 588], [134, 622], [118, 656, 1], [106, 624]]);
    const braids = union(...segments, limb([104, 292], 15, [116, 336], 18), tip);
    const crossings = [];
    for (let index = 0; index < 8; index++)
    {
        const y = 330 + index * 33;
        const x = 116 + Math.sin(index / 7 * 2.4) * 9;
        crossings.push(brush([[x - 19, y + 10], [x - 5, y + 17], [x + 3, y + 30]], 1, 4.6, 1.4),
            brush([[x + 18, y + 15], [x + 9, y + 20], [x + 3, y + 30]], 1, 4, 1.4));
    }
    part.pairDyed('Hair_Tail_3_*', braids, ON_SIDE_TAIL);
    part.pairDyed('Hair_TailS_3_*', intersect(union(...crossings), braids), ON_SIDE_TAIL);
    part.pair('Hair_TailM_3_*', [[rect(107, 578, 24, 14, 6), '#7FC6C9']], ON_SIDE_TAIL);
}

function longWaves()
{
    const part = commonPart('Hair_006', 'Hair');
    const back = symmetric([
        [0, 88], [66, 96], [114, 146], [128, 230], [148, 310], [138, 390], [162, 470], [148, 548], [160, 612], [120, 652], [66, 640],
        [0, 646]
    ]);
    addBack(part, back, AT_BACK);
    const cap = curve([
        [-22, 92], [40, 88], [96, 120], [122, 196], [121, 270], [112, 330, 1], [104, 276], [95, 226], [66, 196], [22, 176], [-22, 138, 1],
        [-46, 172], [-80, 212], [-97, 262], [-108, 330, 1], [-122, 270], [-121, 196], [-96, 124]
    ]);
    addCap(part, 'Hair', cap, {
        strands: [
            [[-24, 130], [10, 160], [66, 184], [108, 250]], [[-28, 128], [-60, 170], [-98, 230], [-110, 300]],
            [[10, 100], [72, 126], [110, 190], [116, 250]]
        ],
        shine: [[[-84, 158], [-66, 130], [-40, 114]], [[0, 108], [34, 110], [58, 120]]]
    });
    const lock = curve([
        [100, 250], [121, 250], [134, 310], [124, 380], [150, 450], [142, 520], [156, 580], [128, 618, 1], [118, 570], [112, 510],
        [116, 450], [100, 390], [108, 320]
    ]);
    part.pairDyed('Hair_Side_*', lock, AT_SIDE);
    part.pairDyed('Hair_SideS_*',
        intersect(lock,
            union(brush([[112, 290], [118, 350], [112, 400], [132, 470], [126, 540], [138, 600]], 0.6, 6, 0.6),
                brush([[128, 300], [122, 360], [142, 450]], 0.6, 4, 0.6))),
        AT_SIDE);
}

// Under a hat the bun is gone.
function topBun()
{
    const part = commonPart('Hair_007', 'Hair');
    addBack(part, SKULL);
    const bun = union(ellipse(4, 66, 47, 41), ellipse(-22, 78, 26, 24), ellipse(32, 80, 24, 22));
    const cap = curve([
        [-20, 93], [40, 92], [92, 128], [111, 196], [110, 256], [104, 326, 1], [99, 262], [93, 222], [64, 186], [26, 166], [-16, 158],
        [-50, 150, 1], [-70, 184], [-90, 220], [-98, 262], [-106, 322, 1], [-110, 256], [-110, 196], [-90, 130]
    ]);
    const strands =
        [[[-46, 144], [0, 138], [60, 160], [100, 220]], [[-50, 142], [-80, 190], [-102, 250]], [[-20, 104], [50, 108], [98, 170]]];
    const shine = [[[-80, 150], [-62, 126], [-40, 114]], [[4, 112], [34, 116], [52, 126]]];
    const swirl = [[[-34, 84], [-22, 48], [14, 36], [40, 54]], [[40, 70], [24, 94], [-8, 90], [-10, 66], [10, 58]]];
    addCap(part, 'Hair', union(cap, bun), {
        strands: [...strands, ...swirl],
        shades: [strand([[-40, 100], [4, 107], [48, 100]], 7)],
        shine: [...shine, [[-20, 50], [-6, 40], [12, 38]]]
    });
    addCap(part, 'Hair_hat', cap, {strands, shine});
}

function commaFringe()
{
    const part = commonPart('Hair_008', 'Hair');
    const back = designPath('M190 250C166 92 434 92 410 250l-8 36H198z');
    addBack(part, back);
    const cap = curve([
        [-30, 84], [36, 80], [92, 112], [113, 176], [107, 250], [98, 266, 1], [96, 226], [86, 196, 1], [62, 220], [30, 226, 1], [44, 206],
        [40, 176], [20, 150, 1], [10, 186], [-22, 218], [-62, 226, 1], [-52, 214], [-54, 202, 1], [-70, 216], [-88, 222, 1], [-96, 240],
        [-99, 264, 1], [-108, 250], [-113, 176], [-90, 110]
    ]);
    addCap(part, 'Hair', cap, {
        strands: [
            [[18, 146], [-10, 184], [-56, 216]], [[22, 138], [60, 160], [58, 206]], [[16, 130], [-40, 150], [-84, 206]],
            [[30, 126], [80, 146], [102, 200]], [[4, 100], [-50, 116], [-96, 170]]
        ],
        shine: [[[-70, 140], [-48, 114], [-18, 102]], [[40, 104], [64, 116], [76, 130]]]
    });
}

function curls()
{
    const part = commonPart('Hair_009', 'Hair');
    const outer = [
        [-108, 246, 17], [-117, 214, 21], [-120, 176, 24], [-106, 138, 26], [-82, 108, 27], [-48, 88, 27], [-10, 80, 28], [30, 82, 27],
        [66, 96, 27], [96, 122, 27], [115, 158, 25], [121, 198, 22], [113, 234, 18]
    ];
    const fringe = [[-84, 204, 19], [-58, 194, 22], [-26, 198, 22], [6, 192, 23], [38, 198, 22], [66, 194, 21], [88, 206, 17]];
    const back = union(SKULL, ...outer.map(([x, y, radius]) => ellipse(x, y + 6, radius)), ellipse(-92, 284, 20), ellipse(92, 284, 20));
    addBack(part, back);
    const cap = soften(union(...[...outer, ...fringe].map(drawCurl), symmetric([[0, 84], [70, 94], [108, 150], [104, 190], [0, 200]])), 2);
    addCap(part, 'Hair', cap, {
        strands: [
            ...[...outer, ...fringe].map(swirlOf), [[-60, 150], [-44, 166], [-24, 152]], [[10, 142], [26, 158], [48, 144]],
            [[-20, 118], [-4, 132], [16, 118]]
        ],
        shine: [[[-66, 122], [-48, 106], [-26, 100]], [[2, 96], [18, 96], [30, 100]]]
    });
}

function layeredCut()
{
    const part = commonPart('Hair_010', 'Hair');
    const back = curve([
        [0, 94], [62, 102], [104, 150], [112, 240], [108, 320], [120, 390], [134, 440, 1], [100, 420], [92, 452, 1], [72, 418], [0, 410],
        [-72, 418], [-92, 452, 1], [-100, 420], [-134, 440, 1], [-120, 390], [-108, 320], [-112, 240], [-104, 150], [-62, 102]
    ]);
    addBack(part, back, AT_BACK);
    const cap = curve([
        [10, 86], [52, 92], [90, 120], [112, 164], [122, 222], [119, 270], [119, 320, 1], [100, 296], [96, 330, 1], [92, 270], [90, 226],
        [80, 198, 1], [66, 226], [44, 236, 1], [50, 210], [34, 186, 1], [18, 214], [-14, 228, 1], [-6, 206], [-14, 180, 1], [-36, 206],
        [-64, 222, 1], [-62, 196, 1], [-82, 224], [-93, 262], [-96, 328, 1], [-102, 292], [-119, 316, 1], [-119, 268], [-122, 218],
        [-110, 160], [-84, 116], [-40, 91]
    ]);
    addCap(part, 'Hair', cap, {
        strands: [
            [[30, 180], [20, 150], [24, 112]], [[78, 190], [70, 150], [40, 112]], [[-16, 174], [0, 140], [20, 112]],
            [[-62, 190], [-40, 146], [10, 112]], [[100, 180], [108, 240], [104, 290]], [[-98, 180], [-108, 240], [-104, 290]]
        ],
        shine: [[[-78, 150], [-50, 124], [-16, 112]]]
    });
}

function twinTails()
{
    const part = commonPart('Hair_011', 'Hair');
    addBack(part, SKULL);
    const tail = curve([
        [92, 172], [126, 156], [160, 190], [184, 280], [192, 380], [180, 480], [146, 556, 1], [150, 480], [132, 390], [118, 290], [104, 220]
    ]);
    part.pairDyed('Hair_Tail_1_*', tail, ON_SIDE_TAIL);
    part.pairDyed('Hair_TailS_1_*',
        intersect(tail,
            union(brush([[112, 196], [140, 290], [156, 390], [152, 520]], 1, 13, 1, 0.4),
                brush([[134, 180], [164, 280], [174, 390], [164, 490]], 0.6, 4.6, 0.6))),
        ON_SIDE_TAIL);
    part.pair('Hair_TailM_1_*', [[
        union(curve([[112, 180], [86, 152], [82, 184]], true, 0.7), curve([[112, 180], [138, 146], [146, 176]], true, 0.7),
            ellipse(112, 178, 9)),
        '#FE5C80'
    ]],
        ON_SIDE_TAIL);
    let cap = symmetric([
        [0, 90], [46, 96], [82, 121], [104, 164], [114, 214], [113, 272], [106, 346, 1], [97, 290], [93, 246], [86, 214, 1], [44, 221],
        [0, 224]
    ]);
    cap = subtract(cap, notch(-30, 222, 30, 6, 6), notch(8, 224, 22, 5, 0), notch(48, 222, 32, 6, -6));
    addCap(part, 'Hair', cap, {
        strands: [
            [[-26, 190], [-20, 150], [0, 112]], [[46, 186], [36, 146], [4, 112]], [[98, 190], [104, 260], [104, 330]],
            [[-98, 190], [-104, 260], [-104, 330]], [[10, 108], [64, 126], [104, 168]], [[-10, 108], [-64, 126], [-104, 168]]
        ],
        shine: [[[-74, 160], [-40, 141], [0, 135], [34, 139]]]
    });
}

function fringedPonytail()
{
    const part = commonPart('Hair_012', 'Hair');
    const tail = curve([
        [-4, 110], [34, 70], [84, 58], [132, 86], [156, 158], [162, 260], [172, 350], [150, 424], [126, 486, 1], [128, 420], [112, 350],
        [104, 250], [86, 170], [40, 126]
    ]);
    part.addDyed('Hair_Tail', tail, ON_TAIL);
    part.addDyed('Hair_TailS',
        intersect(tail,
            union(brush([[60, 88], [114, 150], [128, 260], [140, 360], [132, 450]], 1, 13, 1, 0.4),
                brush([[92, 76], [140, 150], [148, 270], [154, 380]], 0.6, 4.6, 0.6))),
        ON_TAIL);
    addBack(part, SKULL);
    const locks = [
        [[-8, 132], [-52, 168], [-74, 226]], [[-4, 130], [-34, 176], [-48, 230]], [[2, 130], [-10, 180], [-22, 232]],
        [[6, 130], [12, 182], [8, 230]], [[10, 130], [36, 176], [38, 228]], [[14, 130], [56, 168], [70, 222]]
    ].map(lock => brush(lock, 14, 13, 1, 0.35));
    addCap(part, 'Hair',
        union(symmetric([
            [0, 96], [46, 98], [82, 122], [104, 164], [114, 214], [111, 264], [101, 306, 1], [97, 264], [91, 222], [74, 184], [42, 160],
            [0, 152]
        ]),
            ...locks),
        {
            strands: [
                ...withMirrored([[8, 112], [60, 136], [98, 190], [104, 270]]), [[-4, 150], [-18, 176], [-34, 204]],
                [[10, 150], [24, 176], [28, 204]]
            ],
            shine: [[[-74, 150], [-54, 128], [-30, 115]], [[22, 112], [42, 120], [54, 130]]]
        });
}

function waves()
{
    for (const [name, isLong] of [['Hair_013', 0], ['Hair_014', 1]])
    {
        const part = commonPart(name, 'Hair');
        const lower = y => y + isLong * (y - 250) * 0.55;
        const back = symmetric([
            [0, 88], [66, 94], [114, 142], [127, 226], [143, lower(296)], [130, lower(344)], [147, lower(392)], [122, lower(424), 1],
            [104, lower(410)], [84, lower(430), 1], [40, lower(414)], [0, lower(420)]
        ]);
        addBack(part, back, AT_BACK);
        const cap = curve([
            [-34, 92], [36, 86], [94, 118], [121, 190], [121, 262], [112, 318, 1], [104, 270], [94, 222], [62, 200], [14, 178],
            [-34, 134, 1], [-52, 170], [-82, 208], [-98, 258], [-108, 316, 1], [-121, 262], [-121, 190], [-96, 122]
        ]);
        addCap(part, 'Hair', cap, {
            strands: [
                [[-34, 126], [0, 160], [64, 188], [106, 250]], [[-38, 124], [-66, 168], [-100, 226], [-110, 290]],
                [[-4, 98], [66, 122], [108, 186], [115, 248]]
            ],
            shine: [[[-86, 158], [-70, 132], [-50, 116]], [[2, 106], [34, 109], [56, 119]]]
        });
        const lock = curve([
            [99, 244], [121, 244], [137, lower(292)], [125, lower(336)], [144, lower(384)], [126, lower(414), 1], [114, lower(384)],
            [97, lower(348)], [107, lower(300)]
        ]);
        part.pairDyed('Hair_Side_*', lock, AT_SIDE);
        part.pairDyed('Hair_SideS_*',
            intersect(lock,
                union(brush([[113, 270], [120, lower(312)], [111, lower(346)], [130, lower(398)]], 0.6, 5.4, 0.6),
                    brush([[126, 276], [128, lower(316)], [120, lower(342)], [136, lower(380)]], 0.6, 3.6, 0.6))),
            AT_SIDE);
    }
}

function lowBun()
{
    const part = commonPart('Hair_015', 'Hair');
    const bun = union(ellipse(70, 372, 36, 31, -20), ellipse(52, 356, 24));
    part.addDyed('Hair_Back', union(SKULL, bun));
    part.add('Hair_BackS',
        [[union(SKULL, subtract(bun, move(bun, -3, -7)), intersect(bun, brush([[46, 346], [84, 350], [96, 376]], 1, 4.4, 1))), WHITE, 1]]);
    const cap = curve([
        [-30, 98], [34, 96], [86, 128], [108, 190], [109, 250], [103, 300, 1], [99, 256], [94, 220], [72, 190], [34, 166], [-26, 146, 1],
        [-48, 164], [-80, 196], [-95, 240], [-102, 298, 1], [-109, 250], [-107, 188], [-84, 128]
    ]);
    addCap(part, 'Hair', cap, {
        strands: [
            [[-28, 136], [20, 146], [72, 170], [102, 226]], [[-32, 136], [-66, 166], [-100, 226]],
            [[-14, 106], [50, 118], [98, 172], [106, 230]], [[-44, 112], [-84, 148], [-105, 206]]
        ],
        shine: [[[-82, 152], [-66, 132], [-46, 118]], [[6, 112], [36, 117], [54, 126]]]
    });
}

// Tied at the neck, with the tail over one shoulder.
function lowTail()
{
    const part = commonPart('Hair_016', 'Hair');
    const tail = curve([[44, 369, 1], [60, 362, 1], [84, 398], [99, 458], [99, 532], [84, 604, 1], [80, 540], [70, 474], [50, 412]]);
    const nape = union(SKULL, limb([20, 330], 40, [44, 366], 22));
    addBack(part, nape);
    part.addDyed('Hair_Tail_3_L', tail, ON_SIDE_TAIL);
    part.addDyed('Hair_TailS_3_L',
        intersect(tail,
            union(brush([[58, 396], [80, 450], [88, 520], [84, 590]], 1, 9, 1, 0.5),
                brush([[74, 392], [94, 450], [96, 520]], 0.6, 3.6, 0.6))),
        ON_SIDE_TAIL);
    part.add('Hair_TailM_3_L', [[rotate(rect(46, 385, 34, 12, 5), -30, 62, 391), '#3A3550']], ON_SIDE_TAIL);
    const cap = curve([
        [-34, 90], [30, 86], [86, 116], [110, 178], [108, 240], [102, 292, 1], [98, 246], [92, 210, 1], [60, 206], [20, 184], [-14, 140, 1],
        [-22, 176], [-44, 208], [-68, 224, 1], [-64, 204, 1], [-84, 222], [-96, 252], [-102, 300, 1], [-109, 244], [-110, 180], [-90, 116]
    ]);
    addCap(part, 'Hair', cap, {
        strands: [
            [[-12, 134], [10, 164], [56, 194]], [[-18, 134], [-34, 176], [-60, 212]], [[-10, 118], [50, 130], [96, 190]],
            [[-30, 116], [-72, 150], [-98, 220]], [[10, 100], [70, 118], [104, 176]]
        ],
        shine: [[[-80, 148], [-62, 124], [-38, 110]], [[8, 104], [34, 108], [52, 118]]]
    });
}

function wildMane()
{
    const part = commonPart('Hair_017', 'Hair');
    const spikes = (tips, depth) => {
        const points = [];
        tips.forEach(([x, y], index) => {
            const next = tips[(index + 1) % tips.length];
            points.push([x, y, 1]);
            const middleX = (x + next[0]) / 2;
            const middleY = (y + next[1]) / 2;
            const length = Math.hypot(middleX, middleY - 230) || 1;
            points.push([middleX - middleX / length * depth, middleY - (middleY - 230) / length * depth]);
        });
        return curve(points, true, 0.6);
    };
    const back = spikes(
        [
            [0, 50], [74, 60], [124, 96], [160, 154], [166, 226], [178, 298], [160, 366], [134, 430], [78, 456], [0, 446], [-82, 458],
            [-138, 424], [-164, 358], [-180, 290], [-168, 218], [-160, 148], [-126, 92], [-72, 58]
        ],
        27);
    addBack(part, back, AT_BACK);
    const cap = curve(
        [
            [-52, 66, 1], [-20, 76], [4, 60, 1], [28, 76], [58, 62, 1], [78, 88], [104, 84, 1], [110, 118], [138, 124, 1], [130, 158],
            [152, 176, 1], [134, 204], [148, 236, 1], [126, 250], [134, 292, 1], [108, 276], [112, 322, 1], [98, 274], [94, 222, 1],
            [82, 196], [74, 226, 1], [56, 190], [44, 232, 1], [24, 188], [8, 238, 1], [-8, 190], [-30, 230, 1], [-42, 190], [-62, 228, 1],
            [-70, 198], [-88, 230, 1], [-96, 274], [-112, 318, 1], [-108, 274], [-136, 286, 1], [-126, 246], [-150, 230, 1], [-134, 198],
            [-152, 170, 1], [-128, 154], [-138, 118, 1], [-108, 116], [-102, 80, 1], [-76, 88]
        ],
        true, 0.55);
    addCap(part, 'Hair', cap, {
        strands: [
            [[8, 214], [4, 160], [-6, 108]], [[44, 206], [38, 156], [16, 110]], [[-30, 206], [-28, 156], [-20, 110]],
            [[74, 206], [76, 152], [46, 110]], [[-64, 206], [-64, 154], [-44, 112]], [[96, 190], [116, 210], [122, 246]],
            [[-96, 190], [-116, 210], [-122, 242]], [[92, 110], [112, 134], [128, 140]], [[-92, 110], [-112, 134], [-128, 138]]
        ],
        shine: [[[-74, 130], [-54, 108], [-30, 98]]]
    });
}

// Parted in the middle, with a ribbon.
function longBraid()
{
    const part = commonPart('Hair_018', 'Hair');
    addBack(part, SKULL);
    const plait =
        braid(index => [62 + Math.sin(index / 8 * 2.6) * 30, 392 + index * 31, -18 + index * 5], {count: 9, radius: 21, narrowing: 0.7});
    const [x, y] = [71, 676]; // The end of the braid.
    part.addDyed('Hair_Tail_3_L', plait.shape, ON_SIDE_TAIL);
    part.addDyed('Hair_TailS_3_L', intersect(plait.crossings, plait.shape), ON_SIDE_TAIL);
    const ribbon = union(curve([
        [x - 12, y - 8, 1], [x + 14, y - 8, 1], [x + 22, y + 46], [x + 27, y + 112, 1], [x + 8, y + 98, 1], [x - 12, y + 114, 1],
        [x - 10, y + 46]
    ]),
        curve([[x, y + 2], [x - 30, y - 16], [x - 32, y + 16]], true, 0.8),
        curve([[x, y + 2], [x + 32, y - 16], [x + 34, y + 16]], true, 0.8));
    const ribbonShade = union(ellipse(x + 1, y + 1, 9, 10), brush([[x + 4, y + 14], [x + 6, y + 60], [x + 8, y + 96]], 1, 4, 1));
    part.add('Hair_TailM_3_L', [[ribbon, '#C4453F'], [ribbonShade, '#A2332F']], ON_SIDE_TAIL);
    addCap(part, 'Hair', symmetric([
        [0, 97], [44, 100], [80, 124], [102, 166], [111, 214], [109, 262], [103, 300, 1], [98, 262], [94, 226], [72, 188], [34, 158],
        [0, 140, 1]
    ]),
        {
            strands: [...withMirrored([[6, 130], [44, 152], [86, 196], [103, 268]]), ...withMirrored([[10, 112], [60, 132], [100, 190]])],
            shine: [[[-70, 148], [-52, 128], [-28, 116]], [[24, 114], [44, 122], [54, 132]]]
        });
}

// With long hair behind.
function halfTopknot()
{
    const part = commonPart('Hair_019', 'Hair');
    const back = symmetric([
        [0, 98], [62, 106], [106, 156], [118, 240], [122, 330], [130, 440], [128, 540], [112, 616, 1], [92, 590], [70, 628, 1], [40, 598],
        [0, 622]
    ]);
    addBack(part, back, AT_BACK);
    const cap = symmetric([
        [0, 98], [44, 101], [80, 124], [103, 166], [113, 220], [112, 280], [104, 342, 1], [99, 280], [95, 230], [86, 196], [64, 170],
        [30, 154], [0, 166, 1]
    ]);
    const frontLocks = union(...[1, -1].map(sign => brush([[14 * sign, 150], [56 * sign, 186], [72 * sign, 262]], 5, 9, 1, 0.4)));
    const withLocks = union(cap, frontLocks);
    const strands = [
        ...withMirrored([[4, 150], [48, 144], [84, 180], [103, 250]]), ...withMirrored([[8, 112], [58, 124], [98, 178]]),
        [[0, 156], [0, 130], [0, 104]]
    ];
    const shine = [[[-72, 146], [-54, 126], [-30, 114]]];
    addCap(part, 'Hair', union(withLocks, KNOT), {strands, shades: KNOT_SHADES, shine});
    addCap(part, 'Hair_hat', withLocks, {strands, shine});
    const lock = curve([[98, 256], [111, 256], [117, 330], [122, 420], [116, 500, 1], [106, 420], [101, 340]]);
    part.pairDyed('Hair_Side_*', lock, AT_SIDE);
    part.pairDyed('Hair_SideS_*', intersect(lock, brush([[108, 290], [112, 370], [114, 460]], 0.6, 4, 0.6)), AT_SIDE);
}

// With a headband.
function topknot()
{
    const part = commonPart('Hair_020', 'Hair');
    addBack(part, SKULL);
    const cap = symmetric([
        [0, 102], [44, 106], [78, 128], [100, 168], [107, 214], [106, 258], [101, 282, 1], [97, 246], [92, 212], [76, 186], [40, 170],
        [0, 166]
    ]);
    const strands = [
        ...withMirrored([[4, 162], [46, 140], [88, 176], [100, 226]]), ...withMirrored([[8, 116], [56, 130], [96, 184]]),
        [[0, 158], [0, 134], [0, 110]]
    ];
    const shine = [[[-68, 148], [-50, 130], [-28, 119]]];
    const band = intersect(symmetric([[0, 158], [46, 162], [82, 182], [98, 214], [100, 226, 1], [80, 206], [44, 189], [0, 185]]),
        symmetric([[0, 100], [60, 108], [101, 160], [106, 260], [0, 300]]));
    addCap(part, 'Hair', union(cap, KNOT), {strands, shades: KNOT_SHADES, shine, details: [[band, '#26242E', 0.82]]});
    addCap(part, 'Hair_hat', cap, {strands, shine, details: [[band, '#26242E', 0.82]]});
}

// Two braids in loops beside the ears.
function loopedBraids()
{
    const part = commonPart('Hair_021', 'Hair');
    addBack(part, SKULL);
    const loop = braid(index => {
        const angle = -1.9 + index * 0.7;
        return [121 + Math.cos(angle) * 25, 340 + Math.sin(angle) * 46, angle * 57.3];
    }, {count: 9, radius: 15.5});
    const hole = ellipse(121, 342, 9, 26);
    const loops = subtract(union(loop.shape, limb([101, 280], 12, [112, 312], 14)), hole);
    part.pairDyed('Hair_Tail_3_*', loops, ON_SIDE_TAIL);
    part.pairDyed('Hair_TailS_3_*', intersect(loop.crossings, loops), ON_SIDE_TAIL);
    part.pair('Hair_TailM_3_*', [[
        union(curve([[112, 298], [86, 282], [88, 312]], true, 0.8), curve([[112, 298], [138, 280], [138, 310]], true, 0.8),
            ellipse(112, 298, 8)),
        '#D8434B'
    ]],
        ON_SIDE_TAIL);
    let cap = symmetric([
        [0, 92], [46, 97], [83, 122], [105, 166], [113, 216], [110, 268], [103, 306, 1], [98, 262], [94, 230], [90, 206, 1], [56, 214],
        [24, 200], [0, 168, 1]
    ]);
    cap = subtract(cap, notch(-62, 214, 22, 5, 5), notch(60, 214, 22, 5, -5));
    addCap(part, 'Hair', cap, {
        strands: [...withMirrored([[2, 158], [26, 186], [60, 200]]), ...withMirrored([[6, 112], [60, 140], [100, 200], [104, 280]])],
        shine: [[[-72, 154], [-50, 132], [-24, 120]], [[24, 120], [42, 126], [52, 134]]]
    });
}

function tousled()
{
    const part = commonPart('Hair_022', 'Hair');
    const back = designPath('M190 250C166 92 434 92 410 250l-8 36H198z');
    addBack(part, back);
    const cap = curve(
        [
            [-64, 84, 1], [-30, 78], [-8, 56, 1], [8, 76], [34, 62, 1], [44, 80], [78, 78, 1], [84, 104], [116, 112, 1], [108, 140],
            [130, 162, 1], [114, 186], [122, 222, 1], [107, 232], [99, 268, 1], [97, 226], [90, 200, 1], [76, 226, 1], [62, 196],
            [52, 236, 1], [30, 200], [22, 176, 1], [10, 218], [-16, 240, 1], [-14, 210], [-26, 184, 1], [-40, 214], [-62, 228, 1],
            [-60, 200], [-74, 220], [-90, 226, 1], [-97, 244], [-100, 272, 1], [-107, 236], [-124, 214, 1], [-113, 184], [-128, 156, 1],
            [-108, 136], [-112, 104, 1], [-86, 104]
        ],
        true, 0.55);
    addCap(part, 'Hair', cap, {
        strands: [
            [[22, 170], [20, 140], [2, 104]], [[52, 214], [52, 170], [30, 120]], [[-26, 178], [-22, 146], [-6, 108]],
            [[-60, 208], [-58, 168], [-34, 122]], [[82, 200], [82, 160], [58, 116]], [[-92, 204], [-92, 164], [-66, 120]],
            [[100, 150], [112, 180], [110, 206]]
        ],
        shine: [[[-72, 134], [-52, 110], [-24, 98]], [[44, 104], [64, 114], [76, 128]]]
    });
}

function sweptBack()
{
    const part = commonPart('Hair_023', 'Hair');
    const back = designPath('M192 250C170 92 430 92 408 250l-8 40H200z');
    addBack(part, back);
    const cap = curve([
        [-44, 84], [16, 74], [70, 86], [104, 126], [113, 184], [106, 240], [99, 268, 1], [96, 224], [93, 196], [80, 172], [52, 158],
        [22, 160], [4, 174, 1], [-12, 158], [-42, 154], [-74, 172], [-92, 200], [-97, 230], [-100, 268, 1], [-108, 236], [-113, 180],
        [-96, 120]
    ]);
    addCap(part, 'Hair', cap, {
        strands: [
            [[4, 168], [14, 130], [52, 92]], [[36, 156], [52, 122], [84, 104]], [[62, 160], [80, 136], [104, 136]],
            [[-20, 154], [-20, 118], [10, 84]], [[-48, 154], [-56, 120], [-36, 88]], [[-76, 172], [-88, 140], [-74, 106]],
            [[86, 180], [98, 170], [110, 176]], [[-92, 200], [-102, 176], [-100, 146]]
        ],
        shine: [[[-70, 136], [-56, 112], [-34, 98]], [[26, 102], [42, 92], [58, 92]]]
    });
}

// Sleek, with two tufts like ears.
function catTufts()
{
    const part = commonPart('Hair_024', 'Hair');
    const back = designPath('M190 250C166 92 434 92 410 250l-8 36H198z');
    addBack(part, back);
    const tuft = curve([[28, 104, 1], [50, 70], [84, 34, 1], [96, 78], [102, 140, 1], [66, 124]], true, 0.5);
    const cap = curve([
        [0, 90], [46, 94], [86, 118], [109, 168], [109, 236], [99, 270, 1], [97, 234], [90, 204, 1], [66, 216], [34, 208], [6, 146, 1],
        [-8, 186], [-40, 220], [-70, 226, 1], [-62, 208, 1], [-90, 216], [-97, 238], [-100, 270, 1], [-109, 236], [-109, 168], [-86, 118],
        [-46, 94]
    ]);
    const withTufts = union(cap, tuft, mirror(tuft));
    const strands = [
        [[8, 140], [30, 176], [62, 204]], [[2, 136], [-20, 180], [-62, 214]], [[8, 112], [66, 130], [102, 190]],
        [[-8, 112], [-66, 130], [-102, 190]]
    ];
    const shine = [[[-72, 150], [-50, 126], [-20, 114]]];
    const tuftShades = withMirrored([[52, 106], [72, 80], [82, 56]]).map(points => strand(points, 9));
    addCap(part, 'Hair', withTufts, {strands, shades: tuftShades, shine});
    addCap(part, 'Hair_hat', cap, {strands, shine});
}

// Cut at the jaw and parted at the side.
function sideBob()
{
    const part = commonPart('Hair_025', 'Hair');
    const back = symmetric([[0, 92], [60, 98], [106, 140], [121, 220], [124, 310], [118, 372], [98, 398], [50, 400], [0, 400]]);
    addBack(part, back, AT_BACK);
    const cap = curve([
        [-28, 92], [36, 90], [92, 122], [117, 186], [121, 262], [121, 340], [114, 386], [92, 398, 1], [97, 340], [98, 280], [92, 224, 1],
        [54, 206], [10, 180], [-34, 136, 1], [-46, 168], [-78, 204], [-95, 246], [-98, 300], [-97, 350], [-92, 398, 1], [-114, 386],
        [-121, 340], [-121, 262], [-117, 186], [-92, 124]
    ]);
    addCap(part, 'Hair', cap, {
        strands: [
            [[-34, 128], [0, 160], [60, 192], [100, 240]], [[-38, 126], [-66, 168], [-102, 230], [-108, 320]],
            [[-10, 104], [60, 124], [106, 196], [112, 300]], [[108, 280], [110, 340], [104, 384]], [[-104, 290], [-108, 340], [-104, 384]]
        ],
        shine: [[[-84, 156], [-68, 132], [-48, 117]], [[2, 108], [34, 112], [56, 122]]]
    });
}

function shortPerm()
{
    const part = commonPart('Hair_026', 'Hair');
    const outer = [
        [-104, 252, 18], [-116, 220, 21], [-121, 184, 23], [-112, 148, 24], [-92, 118, 25], [-64, 96, 25], [-32, 82, 26], [2, 78, 26],
        [36, 84, 26], [68, 98, 25], [95, 120, 25], [113, 150, 24], [121, 186, 23], [115, 222, 21], [104, 254, 18]
    ];
    const fringe =
        [[-90, 186, 19], [-72, 162, 20], [-46, 146, 21], [-16, 140, 21], [16, 140, 21], [46, 146, 21], [72, 162, 20], [90, 186, 19]];
    const middle = [[-84, 140, 20], [-52, 120, 20], [-18, 112, 20], [18, 112, 20], [52, 120, 20], [84, 140, 20]];
    const curls = [...outer, ...middle, ...fringe];
    const back = union(SKULL, ...outer.map(([x, y, radius]) => ellipse(x, y + 8, radius)), ellipse(-96, 290, 22), ellipse(96, 290, 22),
        ellipse(-84, 318, 18), ellipse(84, 318, 18));
    addBack(part, back);
    const cap = soften(union(...curls.map(drawCurl)), 2);
    addCap(part, 'Hair', cap, {strands: curls.map(swirlOf), shine: [[[-66, 112], [-48, 100], [-26, 92]], [[4, 90], [20, 90], [32, 94]]]});
}

function crewCut()
{
    const part = commonPart('Hair_027', 'Hair');
    const back = symmetric([[0, 116], [54, 126], [92, 164], [103, 226], [98, 274], [0, 290]]);
    addBack(part, back);
    const cap = symmetric(
        [[0, 106], [42, 110], [79, 133], [100, 178], [104, 226], [98, 262, 1], [95, 226], [90, 204, 1], [80, 182], [44, 174], [0, 172]]);
    const dots = [];
    for (let index = 0; index < 60; index++)
    {
        const x = ((index * 37) % 176) - 88;
        const y = 118 + ((index * 53) % 60);
        dots.push(brush([[x, y], [x + x * 0.02, y + 7]], 1.2, 2.6, 1));
    }
    addCap(part, 'Hair', cap, {shades: [union(...dots)], shine: [[[-64, 147], [-44, 130], [-16, 122]]]});
}

function curlyBob()
{
    const part = commonPart('Hair_028', 'Hair');
    const both = curls => curls.flatMap(([x, y, radius]) => [[x, y, radius], [-x, y, radius]]);
    const outer =
        both([[106, 252, 17], [113, 224, 18], [113, 194, 19], [107, 164, 20], [94, 138, 21], [74, 116, 22], [48, 101, 22], [18, 94, 22]]);
    const lower = [[109, 284, 18], [113, 314, 18], [110, 344, 17], [101, 371, 16]];
    const fringe =
        [[-84, 200, 17], [-62, 184, 19], [-36, 176, 19], [-10, 168, 19], [16, 160, 18], [42, 164, 18], [66, 178, 18], [86, 202, 16]];
    const back = union(SKULL, ...[...outer, ...both(lower), ...both([[78, 388, 17], [48, 394, 18], [18, 396, 18]])].map(([x, y,
        radius]) => ellipse(x, y + 2, radius)),
        rect(-104, 200, 208, 190));
    addBack(part, back, AT_BACK);
    const cap = soften(union(...[...outer, ...fringe].map(drawCurl), symmetric([[0, 84], [70, 94], [108, 150], [100, 186], [0, 176]])), 2);
    addCap(part, 'Hair', cap, {
        strands: [...[...outer, ...fringe].map(swirlOf), [[-60, 142], [-44, 158], [-24, 144]], [[10, 130], [26, 146], [48, 132]]],
        shine: [[[-70, 124], [-50, 106], [-26, 99]], [[6, 97], [22, 97], [34, 101]]]
    });
    const sideCurls = soften(union(...lower.map(drawCurl)), 2);
    part.pairDyed('Hair_Side_*', sideCurls, AT_SIDE);
    part.pairDyed('Hair_SideS_*', intersect(sideCurls, union(...lower.map(swirlOf).map(line => strand(line)))), AT_SIDE);
}

function veryLong()
{
    const part = commonPart('Hair_029', 'Hair');
    const back = symmetric([
        [0, 88], [66, 95], [112, 144], [128, 240], [140, 340], [152, 450], [150, 560], [168, 680], [160, 800], [178, 900, 1], [130, 880],
        [100, 930, 1], [60, 890], [0, 920]
    ]);
    addBack(part, back, AT_BACK);
    const cap = symmetric(
        [[0, 88], [48, 93], [90, 120], [114, 172], [122, 240], [116, 306, 1], [106, 264], [97, 224], [70, 196], [30, 174], [0, 132, 1]]);
    addCap(part, 'Hair', cap, {
        strands: [
            ...withMirrored([[4, 130], [32, 160], [76, 192], [108, 256]]), ...withMirrored([[10, 104], [70, 128], [108, 190], [116, 250]])
        ],
        shine: [[[-78, 152], [-58, 126], [-30, 112]], [[26, 110], [46, 119], [56, 129]]]
    });
    const lock = curve([
        [102, 244], [121, 244], [132, 330], [128, 420], [140, 510], [134, 600], [148, 690, 1], [124, 640], [114, 540], [112, 440],
        [102, 340]
    ]);
    part.pairDyed('Hair_Side_*', lock, AT_SIDE);
    part.pairDyed('Hair_SideS_*',
        intersect(lock,
            union(brush([[114, 290], [118, 390], [126, 500], [130, 620]], 0.6, 6, 0.6),
                brush([[126, 320], [122, 420], [136, 540]], 0.6, 4, 0.6))),
        AT_SIDE);
}

// The order fixes the ids in the tables: new ones go to the end.
for (const draw of [longStraight, sweptShort, bob, highPonytail, twoBraids, longWaves, topBun, commaFringe, curls, layeredCut, twinTails,
         fringedPonytail, waves, lowBun, lowTail, wildMane, longBraid, halfTopknot, topknot, loopedBraids, tousled, sweptBack, catTufts,
         sideBob, shortPerm, crewCut, curlyBob, veryLong])
    draw();
