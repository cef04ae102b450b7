// Glasses, masks, marks on the skin, and beards.
const {bothSides, brush, curve, ellipse, grow, intersect, line, move, rect, rotate, subtract, symmetric, union} = require('../geometry');
const {commonPart} = require('../Part');
const {within} = require('./tailoring');

const WHITE = '#ffffff';

const LENS_X = 48;
const BRIDGE = brush([[-17, 274], [0, 268], [17, 274]], 4.4, 4, 4.4);
const TEMPLES = bothSides(line([[82, 272], [106, 266]], 5));
const GLASS = '#FFFFFF';
const BRIGHTENING = {
    page: 'Screen'
};

const rimOf = (lens, width) => bothSides(subtract(grow(lens, width), lens));

// Two slanted reflections on each lens.
function shineOn(lens)
{
    const reflections = [-1, 1].map(sign => {
        const x = LENS_X * sign;
        return union(
            [[[x - 20, 314], [x + 4, 246], [x + 14, 246], [x - 10, 314]]], [[[x - 4, 314], [x + 20, 246], [x + 24, 246], [x, 314]]]);
    });
    return intersect(bothSides(lens), union(...reflections));
}

function roundGlasses()
{
    const lens = ellipse(LENS_X, 280, 33, 31);
    const part = commonPart('Glasses_001', 'FaceAcc_U');
    part.addDyed('FaceAcc_U', union(rimOf(lens, 3.4), BRIDGE, TEMPLES));
    part.add('FaceAcc_W', [[bothSides(lens), GLASS, 0.08]]);
    part.add('FaceAcc_WM', [[shineOn(lens), GLASS, 0.34]], BRIGHTENING);
}

function hornRimmedGlasses()
{
    const lens = rect(17, 256, 63, 45, 15);
    const part = commonPart('Glasses_002', 'FaceAcc_U');
    part.addDyed('FaceAcc_U', union(rimOf(lens, 5), brush([[-17, 270], [0, 265], [17, 270]], 5, 5, 5), TEMPLES));
    part.add('FaceAcc_WM', [[shineOn(lens), GLASS, 0.3]], BRIGHTENING);
}

function sunglasses()
{
    const lenses = bothSides(curve([[16, 258, 1], [48, 255], [82, 259, 1], [80, 288], [52, 303], [22, 290]], true, 0.7));
    const reflections = [LENS_X, -LENS_X].map(x => [[[x - 22, 304], [x + 2, 250], [x + 14, 250], [x - 10, 304]]]);
    const part = commonPart('Glasses_004', 'FaceAcc_U');
    part.add('FaceAcc_U', [[union(lenses, brush([[-18, 262], [0, 259], [18, 262]], 5, 5, 5), TEMPLES), WHITE, 0.94]]);
    part.add('FaceAcc_WM', [[within(lenses, ...reflections), GLASS, 0.22]], BRIGHTENING);
}

function halfRimGlasses()
{
    const lens = grow(curve([[22, 270], [48, 268], [76, 270], [72, 296], [50, 304], [26, 296]]), 2);
    const upperRim = intersect(rimOf(lens, 3.4), rect(-200, 250, 400, 34));
    const edge = bothSides(intersect(subtract(grow(lens, 1.8), lens), rect(0, 250, 200, 100)));
    const part = commonPart('Glasses_003', 'FaceAcc_U');
    part.addDyed('FaceAcc_U', union(upperRim, edge, BRIDGE, TEMPLES));
    part.add('FaceAcc_WM', [[shineOn(lens), GLASS, 0.3]], BRIGHTENING);
}

// What is painted on the skin shows only where the head has drawn, if its page is named HeadSkin.
const OPAQUE_SKIN = {
    page: 'HeadSkin_Normal'
};
const TRANSLUCENT_SKIN = {
    page: 'HeadSkin_Multiply'
};
const LOWER_FACE = {
    thumbnailArea: [-99, 250, 99, 376]
};

function freckles()
{
    const places = [
        [-78, 306], [-68, 312], [-60, 304], [-52, 313], [-46, 306], [-72, 300], [46, 306], [53, 313], [60, 304], [68, 312], [78, 306],
        [72, 300], [-8, 298], [9, 300]
    ];
    const spots = places.map(([x, y], index) => index % 3 ? ellipse(x, y, 2.5, 2.1) : ellipse(x, y, 3.1, 2.6));
    commonPart('Skin_001', 'HeadSkin', LOWER_FACE).add('HeadSkinM', [[union(...spots), '#B9744F', 0.75]], TRANSLUCENT_SKIN);
}

function beautyMark()
{
    commonPart('Skin_002', 'HeadSkin', LOWER_FACE).add('HeadSkinM', [[ellipse(33, 318, 3.4), '#4A2E2C']], OPAQUE_SKIN);
}

function facePaint()
{
    const stripes =
        [1, -1].flatMap(sign => [line([[56 * sign, 302], [130 * sign, 296]], 8), line([[60 * sign, 318], [130 * sign, 316]], 8)]);
    commonPart('Skin_003', 'HeadSkin', LOWER_FACE).add('HeadSkin', [[union(...stripes), WHITE, 0.9]], OPAQUE_SKIN);
}

function laughterLines()
{
    const wrinkle = (points, width = 2.6) => brush(points, 0.5, width, 0.5);
    const atEyes = [
        wrinkle([[82, 268], [90, 264], [95, 256]]), wrinkle([[83, 278], [91, 278], [97, 276]]), wrinkle([[82, 288], [89, 292], [94, 296]]),
        wrinkle([[28, 318], [37, 329], [38, 345]], 3), wrinkle([[30, 303], [48, 311], [68, 305]], 3)
    ];
    const onForehead = union(wrinkle([[-34, 202], [0, 206], [34, 202]]), wrinkle([[-26, 189], [0, 192], [26, 189]]));
    const lines = union(bothSides(union(...atEyes)), onForehead);
    commonPart('Skin_004', 'HeadSkin', LOWER_FACE).add('HeadSkinM', [[lines, '#B57452', 0.72]], TRANSLUCENT_SKIN);
}

const CHIN = {
    thumbnailArea: [-99, 250, 99, 398]
};
const SHAVEN = subtract(symmetric([[0, 320], [44, 327], [76, 308], [90, 268], [99, 262], [101, 300], [112, 340], [70, 392], [0, 402]]),
    ellipse(0, 340, 21, 9.5));
const MOUSTACHE =
    curve([[0, 322], [16, 319], [31, 328], [35, 340, 1], [22, 333], [0, 330], [-22, 333], [-35, 340, 1], [-31, 328], [-16, 319]]);

const addStubble = part => part.add('HeadBeardSkin', [[SHAVEN, WHITE, 0.2]], OPAQUE_SKIN);

function stubble()
{
    addStubble(commonPart('Beard_001', 'HeadBeard', CHIN));
}

function fullBeard()
{
    const beard = subtract(curve([
        [-95, 292], [-84, 322], [-54, 330], [-24, 326], [0, 322], [24, 326], [54, 330], [84, 322], [95, 292], [92, 332], [66, 368],
        [34, 390], [0, 397], [-34, 390], [-66, 368], [-92, 332]
    ]),
        ellipse(0, 341, 22, 9));
    const hairs = [-60, -36, -12, 12, 36, 60].map(x => brush([[x, 344], [x * 0.9, 364], [x * 0.74, 386]], 0.6, 4, 0.6));
    const part = commonPart('Beard_002', 'HeadBeard', CHIN);
    part.addDyed('HeadBeard', beard);
    part.addDyed('HeadBeardS', within(beard, ...hairs));
    part.addDyed('HeadMustache', MOUSTACHE);
    addStubble(part);
}

function goatee()
{
    const beard = curve([[-13, 352], [0, 348], [13, 352], [15, 372], [0, 394], [-15, 372]]);
    const hairs = [brush([[-4, 356], [-3, 372], [0, 386]], 0.6, 3.4, 0.6), brush([[6, 356], [5, 370], [2, 384]], 0.6, 3, 0.6)];
    const part = commonPart('Beard_003', 'HeadBeard', CHIN);
    part.addDyed('HeadMustache', MOUSTACHE);
    part.addDyed('HeadBeard', beard);
    part.addDyed('HeadBeardS', within(beard, ...hairs));
}

function longBeard()
{
    const beard = subtract(curve([
        [-95, 290], [-82, 322], [-52, 330], [-24, 326], [0, 322], [24, 326], [52, 330], [82, 322], [95, 290], [96, 342], [84, 400],
        [70, 452], [62, 520, 1], [44, 500], [34, 560, 1], [14, 536], [0, 592, 1], [-14, 536], [-34, 560, 1], [-44, 500], [-62, 520, 1],
        [-70, 452], [-84, 400], [-96, 342]
    ]),
        ellipse(0, 341, 22, 9));
    const hairs = [-64, -40, -18, 4, 26, 48, 68].map(
        (x, index) => brush([[x, 356], [x * 0.86, 420], [x * 0.6, 500 + (index % 3) * 16]], 0.6, 4.6, 0.6));
    const moustache = curve([
        [0, 320], [20, 317], [42, 328], [62, 352, 1], [40, 348], [20, 336], [0, 331], [-20, 336], [-40, 348], [-62, 352, 1], [-42, 328],
        [-20, 317]
    ]);
    const moustacheHairs = [brush([[8, 326], [30, 330], [52, 346]], 0.6, 3, 0.6), brush([[-8, 326], [-30, 330], [-52, 346]], 0.6, 3, 0.6)];
    const part = commonPart('Beard_004', 'HeadBeard', {thumbnailArea: [-110, 250, 110, 598]});
    part.addDyed('HeadBeard', beard);
    part.addDyed('HeadBeardS', within(beard, ...hairs));
    part.addDyed('HeadMustache', moustache);
    part.addDyed('HeadMustacheS', within(moustache, ...moustacheHairs));
}

function mask()
{
    const cloth = symmetric([[0, 305], [40, 300], [78, 310], [71, 338], [48, 362], [23, 377], [0, 381]]);
    const strings = bothSides(union(line([[76, 314], [103, 292]], 2.6), line([[67, 344], [101, 302]], 2.6)));
    const part = commonPart('Mask_001', 'FaceAcc_L');
    part.addDyed('FaceAcc_L', union(cloth, strings));
    part.addDyed('FaceAcc_LS',
        intersect(cloth,
            union(...[322, 338, 354].map(y => brush([[-76, y - 4], [0, y + 3], [76, y - 4]], 1, 3, 1)),
                subtract(cloth, move(cloth, -6, -3)))));
}

function plaster()
{
    const tape = rotate(rect(46, 296, 40, 15, 7), -16, 66, 303);
    const part = commonPart('Mask_002', 'FaceAcc_L');
    part.addDyed('FaceAcc_L', tape);
    part.addDyed('FaceAcc_LS', intersect(tape, rotate(rect(59, 296, 14, 15), -16, 66, 303)));
}

// The order fixes the ids in the tables: new ones go to the end.
for (const draw of [roundGlasses, hornRimmedGlasses, sunglasses, halfRimGlasses, mask, plaster, freckles, beautyMark, facePaint,
         laughterLines, stubble, fullBeard, goatee, longBeard])
    draw();
