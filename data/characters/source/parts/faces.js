// Heads and their features. They are drawn around the woman's face and fit both bodies.
const {
    boundingBox,
    brush,
    curve,
    designPath,
    ellipse,
    grow,
    intersect,
    mirror,
    move,
    bothSides,
    rect,
    scale,
    stroke,
    subtract,
    svgPath,
    symmetric,
    union
} = require('../geometry');
const {commonPart, newPart} = require('../Part');
const {MAN, WOMAN} = require('../rig');

const WHITE = '#ffffff';

function head(figure, number, face, earX)
{
    const isWoman = figure === WOMAN;
    const earSize = isWoman ? 0.72 : 0.9;
    const placeEar = text => move(scale(svgPath(text), earSize, earSize, 94, 274), earX, 0);
    const ear = placeEar('M90 250c8-13 29-16 33 0 3 14-2 34-11 43-5 5-16 4-24-2z');
    const insideOfEar = placeEar('M105 262c5-7 11-5 11 3 0 9-4 19-9 24-2-8-2-17-2-27z');
    const cheeks = union(ellipse(64, 314, 20, 10), ellipse(-64, 314, 20, 10));
    newPart(figure.folder, `Head_${figure.letter}0${number}`, 'Head', WOMAN)
        .addDyed('Head', union(face, ear, mirror(ear)), {frame: [-150, 74, 150, 416]}) // The frame is that of portraits.
        .add('HeadS', [[bothSides(insideOfEar), WHITE, 0.75]])
        .add('HeadM', [[intersect(cheeks, face), isWoman ? '#F9A9B4' : '#F4A79C', 0.38]], {page: 'Multiply'}); // So it suits every skin.
}

const OVAL = designPath('M201 232c0 60 18 102 60 131 25 17 53 17 78 0 42-29 60-71 60-131 0-112-198-112-198 0z');
const ROUND = symmetric([[0, 148], [52, 158], [90, 190], [102, 238], [100, 284], [88, 326], [66, 355], [41, 369], [19, 374], [0, 375]]);
const SLIM = designPath('M203 232c0 62 20 104 64 138 21 15 45 15 66 0 44-34 64-76 64-138 0-112-194-112-194 0z');
const SQUARE = symmetric([[0, 148], [51, 158], [88, 190], [100, 236], [98, 284], [87, 327], [69, 355], [44, 371], [21, 378], [0, 379]]);
const LONG = designPath('M202 232c0 66 16 108 58 138 26 18 54 18 80 0 42-30 58-72 58-138 0-112-196-112-196 0z');
const CHILD = symmetric([[0, 148], [55, 159], [93, 193], [105, 242], [104, 290], [93, 330], [68, 355], [40, 366], [18, 370], [0, 371]]);

head(WOMAN, 1, OVAL, 0);
head(WOMAN, 2, ROUND, 2);
head(WOMAN, 3, SLIM, -1);
head(MAN, 1, OVAL, 0);
head(MAN, 2, SQUARE, 1);
head(MAN, 3, LONG, -1);
head(WOMAN, 4, CHILD, 3);

const LASHES = '#3A2A2C';
const PUPIL_SHADE = '#1A1016';
const PUPIL_CENTRE = '#160D12';

// A line through three points, with one more point on each half.
const withHalfway = line => line.length > 3 ? line : [
    line[0], [line[0][0] * 0.72 + line[1][0] * 0.28, line[0][1] * 0.3 + line[1][1] * 0.7], line[1],
    [line[2][0] * 0.7 + line[1][0] * 0.3, line[2][1] * 0.3 + line[1][1] * 0.7], line[2]
];

// Lines are those of the left eye.
//   pupil         is [radiusX, radiusY, dy], with the darkness of its shade, the strength of its glow and the size of its lights
//   lash          is the upper one with its widths; furtherLashes stand off at its end, and fold is the line above it
//   closed, happy are the lashes of a closed and of a smiling eye
//   lowerLash     is drawn as strong as lowerLashOpacity says
function eye(number, {
    pupil: [radiusX, radiusY, pupilDy = 0],
    shade,
    glow,
    lights,
    white,
    lash,
    lashWidths,
    furtherLashes = [],
    fold,
    lowerLidDy = 0,
    closed = [[73, 277], [49, 288], [27, 280]],
    happy = [[73, 287], [49, 266], [25, 285]],
    lowerLash,
    lowerLashOpacity
})
{
    const part = commonPart('Eye_00' + number, 'Eye', {thumbnailArea: [-84, 236, 84, 318]});
    if (white)
    {
        part.addDyed('Eye_W', bothSides(white));
        part.add('Eye_WM', [[bothSides(intersect(white, subtract(white, move(white, 0, 7)))), '#8A7F96', 0.32]]);
    }

    const y = 277 + pupilDy;
    const pupil = ellipse(48, y, radiusX, radiusY);
    const lashLine = curve(lash, false);
    const [lashStart, lashEnd] = [lashLine[0], lashLine[lashLine.length - 1]];
    const lid = [[...lashLine, [lashEnd[0] - 3, 218], [lashStart[0] + 2, 218]]];
    const closedLid = ellipse(48, 276, 28, 26.5);
    const lowerLid = move(subtract(ellipse(48, 299.5, 24, 6.4), ellipse(48, 287, 40, 10.5)), 0, lowerLidDy);
    const upperLash = union(brush(lash, ...lashWidths), ...furtherLashes.map(further => brush(further, 4.5, 3.6, 1.2, 0.2)));
    const closedLash =
        union(brush(withHalfway(closed), 4, 6.4, 3.2), ...(furtherLashes.length ? [brush([[70, 279], [76, 283]], 4, 3, 1.5)] : []));
    for (const [side, sign] of [['L', 1], ['R', -1]])
    {
        const onSide = shape => sign > 0 ? shape : mirror(shape);
        const x = 48 * sign;
        // The light falls from one side into both eyes, so the lights are not mirrored.
        part.addDyed('Eye_Pupil_' + side, onSide(pupil));
        part.add('Eye_PupilM_' + side, [
            [intersect(onSide(pupil), ellipse(x, y - radiusY * 0.5, radiusX * 1.2, radiusY * 0.85)), PUPIL_SHADE, shade],
            [ellipse(x, y + radiusY * 0.02, radiusX * 0.5, radiusY * 0.52), PUPIL_CENTRE, shade + 0.25],
            [ellipse(x + 5 * lights, y - 9 * lights, 5.6 * lights, 6.2 * lights), WHITE],
            [ellipse(x - 5 * lights, y + 10 * lights, 2.8 * lights), WHITE, 0.8]
        ]);
        const crescent = subtract(
            ellipse(x, y + radiusY * 0.42, radiusX * 0.74, radiusY * 0.46), ellipse(x, y + radiusY * 0.12, radiusX * 0.9, radiusY * 0.5));
        part.add('Eye_PupilH_' + side, [[intersect(crescent, onSide(pupil)), WHITE, glow]]);

        // The open lid waits above the lash, and the closed one covers the whole eye.
        part.addDyed('Eye_ULid_' + side, onSide(closedLid), {name: `Eye_ULid_${side}_closed`});
        part.addDyed('Eye_ULid_' + side, onSide(lid));
        part.add('Eye_ULidM_' + side, [[onSide(closedLash), LASHES]], {name: `Eye_ULidM_${side}_closed`});
        part.add('Eye_ULidM_' + side, [[onSide(brush(withHalfway(happy), 3.6, 7, 3.6)), LASHES]], {name: `Eye_ULidM_${side}_happy`});
        part.add('Eye_ULidM_' + side, [[onSide(upperLash), LASHES]]);
        if (fold)
            part.addDyed('Eye_ULidS_' + side, onSide(brush(fold, 1.2, 2.6, 1.2)));
        part.addDyed('Eye_LLid_' + side, onSide(lowerLid));
        if (lowerLash)
            part.add('Eye_LLidM_' + side, [[onSide(brush(lowerLash, 1, 2, 1)), LASHES, lowerLashOpacity]]);
    }
}

eye(1, {
    pupil: [14, 20],
    shade: 0.42,
    glow: 0.34,
    lights: 1,
    lash: [[71.5, 268], [64, 257.5], [51, 252], [38, 253.5], [30, 258.5]],
    lashWidths: [5, 7.6, 4.4, 0.45]
});
eye(2, {
    pupil: [17, 23],
    shade: 0.36,
    glow: 0.5,
    lights: 1.12,
    white: curve([[73, 274], [66, 259], [50, 252], [34, 256], [26, 272], [31, 290], [48, 298.5], [66, 291]]),
    lash: [[74, 270], [67, 257], [52, 249.5], [36, 252], [26, 261]],
    lashWidths: [5, 8, 4, 0.45],
    furtherLashes: [[[71, 263], [79, 259]], [[74, 269], [82, 268]]],
    fold: [[70, 252], [54, 242.5], [36, 246]],
    lowerLidDy: 3.5
});
eye(3, {
    pupil: [15.5, 19.5, 0.5],
    shade: 0.38,
    glow: 0.42,
    lights: 0.95,
    white: curve([[75, 278], [65, 264], [49, 258], [34, 261], [25, 272], [33, 289], [49, 296], [66, 290]]),
    lash: [[76, 276], [66, 262], [51, 256], [37, 257], [27, 262]],
    lashWidths: [4.4, 7, 3.6, 0.45],
    closed: [[75, 282], [50, 290], [27, 280]],
    lowerLash: [[66, 293], [50, 298.5], [38, 296]],
    lowerLashOpacity: 0.35
});
eye(4, {
    pupil: [15, 20, 0.5],
    shade: 0.38,
    glow: 0.42,
    lights: 0.95,
    white: curve([[72, 265], [62, 259], [48, 256], [34, 262], [27, 274], [35, 290], [49, 297], [65, 287]]),
    lash: [[77, 258], [67, 258], [52, 254.5], [37, 258], [26, 267]],
    lashWidths: [3, 8, 4, 0.3],
    furtherLashes: [[[70, 258], [80, 252]]],
    fold: [[70, 250], [52, 246], [36, 250]],
    closed: [[77, 274], [50, 288], [26, 282]],
    lowerLash: [[68, 287], [52, 297], [38, 295]],
    lowerLashOpacity: 0.35
});
eye(5, {
    pupil: [13.5, 17, 0.5],
    shade: 0.4,
    glow: 0.36,
    lights: 0.86,
    white: curve([[70, 270], [60, 263], [48, 261], [35, 264], [27, 272], [35, 287], [49, 292.5], [63, 286]]),
    lash: [[73, 266], [62, 261], [50, 259], [38, 261], [27, 266]],
    lashWidths: [4, 7.4, 4, 0.45],
    closed: [[74, 275], [50, 284], [26, 278]],
    happy: [[73, 284], [49, 266], [25, 283]],
    lowerLash: [[66, 288], [50, 294], [37, 291]],
    lowerLashOpacity: 0.3
});
eye(6, {
    pupil: [12, 13.5, 3],
    shade: 0.4,
    glow: 0.36,
    lights: 0.78,
    white: curve([[72, 281], [62, 272], [48, 269], [34, 272], [28, 279], [35, 290], [49, 294], [64, 289]]),
    lash: [[76, 281], [65, 270], [50, 266.5], [36, 269], [26, 277]],
    lashWidths: [4, 6, 3, 0.45],
    fold: [[79, 270], [56, 257], [32, 262]],
    closed: [[76, 284], [50, 289], [26, 281]],
    happy: [[74, 288], [49, 273], [25, 287]],
    lowerLash: [[68, 292], [50, 297.5], [36, 293]],
    lowerLashOpacity: 0.4
});

const eyebrow = (number, shape) =>
    commonPart('Eyebrow_00' + number, 'Eyebrow', {thumbnailArea: [-84, 200, 84, 250]}).pairDyed('Eyebrow_*', shape);

eyebrow(1, brush([[71, 232], [50, 223.5], [27, 228]], 3.2, 6.8, 5.4, 0.62));
eyebrow(2, brush([[72, 231.5], [50, 224], [26, 229]], 3.8, 7.8, 6.6, 0.6));
eyebrow(3, brush([[72, 232], [52, 222], [28, 225.5]], 1.8, 4.6, 3.4, 0.55));
eyebrow(4, brush([[74, 224], [56, 219], [26, 230]], 2.4, 8.4, 5.4, 0.5));
const bushy = brush([[77, 239], [52, 223], [25, 229]], 4.5, 12, 6.5, 0.55);
const strayHairs = [brush([[66, 233], [76, 232], [85, 236]], 5, 4, 0.8), brush([[60, 230], [70, 226], [78, 227]], 4, 4, 0.8)];
eyebrow(5, union(bushy, ...strayHairs));

// The line is a shadow on the skin, and the tip a breath of colour.
const nose = (number, line, tip) =>
    commonPart('Nose_00' + number, 'Nose', {thumbnailArea: [-24, 288, 24, 322]}).add('Nose', [[tip, WHITE, 0.2]]).addDyed('NoseS', line);

nose(1, stroke('M2 302l-4 9h6', 4), ellipse(0, 308, 8, 5));
nose(2, brush([[-5, 309], [0, 312.5], [5, 309]], 2, 4.2, 2), ellipse(0, 308, 9, 5));
nose(3, union(brush([[5, 290], [5.5, 301], [-1, 311]], 1.2, 3.4, 3.4, 0.7), stroke('M-1 311h7', 3.4)), ellipse(1, 308, 8, 5));

// Every mouth has the same set of shapes, so every expression works with every mouth.
function mouth(number, {lineWidth, width = 1, hasLips = false, atRest})
{
    const part = commonPart('Mouth_00' + number, 'Mouth', {thumbnailArea: [-30, 322, 30, 356]});
    const middleY = 339;

    const lips = y => {
        const lower = intersect(ellipse(0, y + 0.6, 10.5 * width, 6.4), rect(-30, y, 60, 20));
        const upper = curve([[-12 * width, y], [-5 * width, y - 4.6], [0, y - 3], [5 * width, y - 4.6], [12 * width, y]]);
        return [union(lower, upper), WHITE, 0.5];
    };
    const addClosed = (shape, points, strength = 1) => {
        const line = points.map(([x, y]) => [x * width, middleY + y]);
        const [, y] = line[Math.floor(line.length / 2)];
        const thickness = lineWidth * strength;
        const drawing = [brush(line, thickness * 0.62, thickness, thickness * 0.62), WHITE];
        part.add('Mouth', hasLips ? [lips(y), drawing] : [drawing], {name: 'Mouth' + shape});
    };
    // "tongue" is its share of the height, and teeth are as high as upperTeeth and lowerTeeth say.
    const addOpen = (shape, points, {upperTeeth = 0, lowerTeeth = 0, tongue}) => {
        const inside = curve(points.map(([x, y, isCorner]) => [x * width, middleY + y, isCorner]));
        const [left, top, right, bottom] = boundingBox(inside);
        part.addDyed('Mouth', grow(inside, hasLips ? 3 : 2.2), {name: 'Mouth' + shape});
        const shapes =
            [[inside, '#7C2B3A'], [intersect(inside, ellipse(0, bottom + 1, (right - left) * 0.34, (bottom - top) * tongue)), '#E5757F']];
        if (upperTeeth)
            shapes.push([intersect(inside, rect(-40, top - 2, 80, upperTeeth + 2)), WHITE]);
        if (lowerTeeth)
            shapes.push([intersect(inside, rect(-40, bottom - lowerTeeth, 80, 20)), WHITE]);
        part.add('MouthM', shapes, {name: 'MouthM' + shape});
    };

    addClosed('_smile', [[-18, -4], [0, 5], [18, -4]]);
    addClosed('_sad', [[-13, 4], [0, -2.5], [13, 4]]);
    addClosed('_flat', [[-12, 1], [0, 0.4], [12, 1]]);
    addClosed('_pout', [[-7, 2], [0, -1.6], [7, 2]]);
    addClosed('_wavy', [[-14, 2], [-7, -1.5], [0, 2], [7, -1.5], [14, 2]], 0.94);
    addClosed('_smirk', [[-11, 2], [3, 3], [16, -5]]);
    addOpen('_a', [[-13, -4], [0, -5.5], [13, -4], [10, 6], [0, 10.5], [-10, 6]], {upperTeeth: 3.6, tongue: 0.5});
    addOpen('_i', [[-15, -2.5], [0, -3.5], [15, -2.5], [9, 4], [0, 5.6], [-9, 4]], {upperTeeth: 4, tongue: 0.25});
    addOpen('_o', [[-7, -1], [0, -6], [7, -1], [5.6, 6], [0, 8.6], [-5.6, 6]], {tongue: 0.35});
    addOpen('_grin', [[-20, -6, 1], [0, -3], [20, -6, 1], [13, 6], [0, 11], [-13, 6]], {upperTeeth: 5.5, tongue: 0.4});
    addOpen('_laugh', [[-23, -8, 1], [0, -6], [23, -8, 1], [17, 9], [0, 18], [-17, 9]], {upperTeeth: 6.5, tongue: 0.45});
    addOpen('_gasp', [[-8, 0], [0, -8], [8, 0], [7, 9], [0, 14], [-7, 9]], {tongue: 0.3});
    addOpen('_cry', [[-17, 6], [-9, -4], [0, -6], [9, -4], [17, 6], [9, 9], [0, 7.5], [-9, 9]], {tongue: 0.25});
    addOpen('_shout', [[-15, -5], [0, -7], [15, -5], [18, 8], [0, 10], [-18, 8]], {upperTeeth: 5, lowerTeeth: 3, tongue: 0.2});
    part.add('MouthM', [[ellipse(0, middleY, 0.8), WHITE, 0.01]]); // Closed mouths need no inside, but each slot a usual attachment.
    part.add('MouthS', [[brush([[-6, 352], [0, 353.5], [6, 352]], 0.8, 2.4, 0.8), WHITE, 0.6]]);
    addClosed('', atRest);
}

mouth(1, {lineWidth: 4.8, atRest: [[-14, -1.5], [0, 2.4], [14, -1.5]]});
mouth(2, {lineWidth: 4.6, width: 0.84, hasLips: true, atRest: [[-14, -1], [0, 1], [14, -1]]});
mouth(3, {lineWidth: 4.8, width: 1.12, atRest: [[-15, -3], [0, 2.8], [15, -3]]});
mouth(4, {lineWidth: 5, width: 1.04, atRest: [[-13, 0.5], [2, 1], [13, -1.5]]});
