// Hats, hoods and ornaments for the hair. Hats clip the hair along the outline that the rig brings, and ornaments (HatAcc) leave it as it
// is.
const {bothSides, brush, curve, ellipse, grow, intersect, line, move, rect, rotate, star, subtract, symmetric, union} =
    require('../geometry');
const {commonPart} = require('../Part');
const {DRAW_ORDER} = require('../rig');

const WHITE = '#ffffff';

const slotBelow = slot => DRAW_ORDER[DRAW_ORDER.indexOf(slot) - 1];

// Every third bead is larger.
function beadsAlong(path)
{
    const beads = [];
    let length = 0;
    for (let index = 1; index < path.length; index++)
    {
        const [x, y] = path[index];
        length += Math.hypot(x - path[index - 1][0], y - path[index - 1][1]);
        if (length > beads.length * 17 + 12)
            beads.push(ellipse(x, y, beads.length % 3 ? 3.6 : 5.4));
    }
    return beads;
}

function baseballCap()
{
    const part = commonPart('Hat_001', 'Hat');
    const crown = curve([
        [-126, 200, 1], [-128, 150], [-98, 92], [-50, 66], [0, 60], [50, 66], [98, 92], [128, 150], [126, 200, 1], [70, 184], [0, 179],
        [-70, 184]
    ]);
    const peak =
        curve([[-112, 194, 1], [-60, 180], [0, 175], [60, 180], [112, 194, 1], [104, 214], [60, 221], [0, 225], [-60, 221], [-104, 214]]);
    part.addDyed('Hat', union(crown, peak));
    part.addDyed('HatS',
        union(intersect(union(brush([[0, 62], [-3, 120], [0, 180]], 2.4, 3, 2.4), brush([[-30, 68], [-68, 120], [-76, 184]], 1, 3, 2),
                            brush([[30, 68], [68, 120], [76, 184]], 1, 3, 2), subtract(crown, move(crown, -12, 0))),
                  crown),
            subtract(peak, move(peak, 0, -8)), subtract(intersect(grow(peak, 2.4), crown), peak)));
    part.add('HatM', [
        [union(rect(-22, 112, 44, 38, 10)), '#FDFDFD'],
        [curve([[0, 142], [-15, 127], [-8, 118], [0, 124], [8, 118], [15, 127]]), '#FE3967'], [ellipse(0, 61, 8, 5), '#FDFDFD']
    ]);
}

function knittedCap()
{
    const part = commonPart('Hat_002', 'Hat');
    const crown = curve([[-122, 190], [-122, 130], [-92, 74], [-46, 46], [0, 40], [46, 46], [92, 74], [122, 130], [122, 190], [0, 178]]);
    const band = curve([
        [-128, 166], [-60, 148], [0, 144], [60, 148], [128, 166], [130, 204], [126, 210], [60, 192], [0, 188], [-60, 192], [-126, 210],
        [-130, 204]
    ]);
    const bobble = union(...Array.from({length: 9}, (_, index) => ellipse(Math.cos(index * 0.7) * 16, 26 + Math.sin(index * 0.7) * 14, 14)),
        ellipse(0, 26, 22));
    const ribs = union(...Array.from({length: 15}, (_, index) => {
        const x = (index - 7) * 17;
        return brush([[x, 150 + x * x * 0.0012], [x * 1.02, 180 + x * x * 0.0013], [x * 1.02, 214 + x * x * 0.0013]], 2.6, 3.2, 2.6);
    }));
    const knit =
        union(...[-4, -3, -2, -1, 0, 1, 2, 3, 4].map(index => brush([[index * 8, 48], [index * 22, 100], [index * 27, 160]], 0.6, 4, 2.4)));
    part.addDyed('Hat', union(crown, band, bobble));
    part.addDyed('HatS',
        union(intersect(knit, subtract(crown, band)), intersect(ribs, band), subtract(intersect(move(band, 0, -5), crown), band),
            intersect(union(subtract(bobble, move(bobble, -7, -5))), bobble)));
}

function strawHat()
{
    const part = commonPart('Hat_003', 'Hat');
    const brim =
        curve([[-200, 204], [-150, 178], [0, 166], [150, 178], [200, 204], [150, 222], [70, 219], [0, 216], [-70, 219], [-150, 222]]);
    const crown = curve([[-112, 192, 1], [-108, 110], [-84, 68], [0, 56], [84, 68], [108, 110], [112, 192, 1], [0, 184]]);
    const ribbon = intersect(curve([[-130, 160], [0, 148], [130, 160], [130, 198], [0, 188], [-130, 198]]), crown);
    const behind = ellipse(0, 200, 198, 40);
    part.addDyed('Hat_Back', behind);
    part.addDyed('Hat_BackS', behind);
    part.addDyed('Hat', union(brim, crown));
    part.addDyed('HatS',
        union(subtract(brim, move(brim, 0, -7)),
            intersect(union(...[84, 104, 124, 144].map(y => brush([[-110, y + 8], [0, y - 4], [110, y + 8]], 1.4, 2.6, 1.4)),
                          subtract(crown, move(crown, -10, 0))),
                crown)));
    part.add('HatM', [
        [ribbon, '#C9506A'], [intersect(subtract(ribbon, move(ribbon, -10, 0)), ribbon), '#A83C55'],
        [
            union(curve([[92, 178], [126, 158], [128, 194]], true, 0.8), [[[92, 176], [118, 226], [100, 222]]],
                [[[92, 176], [140, 214], [124, 224]]], ellipse(93, 178, 9)),
            '#C9506A'
        ]
    ]);
}

function hairRibbon()
{
    const low = shapes => shapes.map(([shape, colour]) => [move(shape, 0, 13), colour]);
    const bow = union(curve([[62, 100], [24, 66], [18, 118]], true, 0.9), curve([[62, 100], [102, 78], [98, 132]], true, 0.9));
    const knot = ellipse(62, 100, 11, 12, 20);
    const part = commonPart('Hat_004', 'Hat');
    part.add('HatAcc', low([[union(bow, knot), WHITE]]));
    part.add('HatAccS', low([[
        union(intersect(union(brush([[56, 98], [40, 90], [30, 84]], 4, 5, 1), brush([[70, 102], [84, 102], [94, 100]], 4, 5, 1),
                            subtract(bow, move(bow, -1, -6))),
                  bow),
            subtract(knot, move(knot, -3, -3))),
        WHITE
    ]]));
}

function catEars()
{
    const ear = curve([[40, 104, 1], [66, 26, 1], [106, 134, 1], [74, 112]], true, 0.5);
    const inside = curve([[56, 102, 1], [69, 54, 1], [92, 124, 1], [74, 108]], true, 0.5);
    const band = subtract(curve([[-112, 172], [-90, 112], [0, 84], [90, 112], [112, 172], [0, 300]]),
        curve([[-104, 176], [-84, 127], [0, 107], [84, 127], [104, 176], [0, 320]]));
    const part = commonPart('Hat_005', 'Hat');
    part.addDyed('HatAcc', union(bothSides(ear), intersect(band, rect(-130, 60, 260, 130))));
    part.addDyed('HatAccS', bothSides(subtract(ear, move(ear, -8, 0))));
    part.add('HatAccM', [[bothSides(inside), '#F3A9B6']]);
}

function gat()
{
    const cordLine = curve([[-98, 200], [-97, 270], [-82, 350], [-44, 412], [0, 436], [44, 412], [82, 350], [97, 270], [98, 200]], false);
    const beads = beadsAlong(cordLine);
    // gat, the horsehair hat that goes with the hanbok
    const part = commonPart('Hat_006', 'Hat');
    const brim = curve([[-196, 190], [-130, 166], [0, 158], [130, 166], [196, 190], [130, 208], [0, 212], [-130, 208]]);
    const crown = curve([[-74, 182, 1], [-66, 58, 1], [0, 50], [66, 58, 1], [74, 182, 1], [0, 190]]);
    part.addDyed('Hat_Back', ellipse(0, 190, 194, 28));
    part.addDyed('Hat_BackS', ellipse(0, 190, 194, 28));
    part.addDyed('Hat', union(brim, crown));
    part.addDyed('HatS',
        union(intersect(subtract(crown, move(crown, -12, 0)), crown), subtract(brim, move(brim, 0, -6)),
            intersect(crown, rect(-100, 158, 200, 14))));
    part.add('HatM', [[line(cordLine, 1.8), '#3A2F2A'], [union(...beads), '#C98B4A']]);
}

function pointedStrawHat()
{
    const part = commonPart('Hat_007', 'Hat');
    const cone = curve([[-204, 212, 1], [-112, 112], [-16, 42], [16, 42], [112, 112], [204, 212, 1], [120, 219], [0, 222], [-120, 219]]);
    const behind = ellipse(0, 208, 202, 34);
    const ribs = union(...[-5, -4, -3, -2, -1, 0, 1, 2, 3, 4, 5].map(
        index => brush([[index * 2, 44], [index * 17, 116], [index * 38, 224]], 0.6, 2.8, 2.8)));
    const rings = union(...[0.34, 0.62, 0.86].map(
        share => brush([[-204 * share, 44 + 172 * share], [0, 44 + 186 * share], [204 * share, 44 + 172 * share]], 2, 2.8, 2)));
    part.addDyed('Hat_Back', behind);
    part.addDyed('Hat_BackS', behind);
    part.addDyed('Hat', cone);
    part.addDyed('HatS',
        intersect(cone,
            union(ribs, rings, subtract(cone, move(cone, 0, -8)), intersect(subtract(cone, move(cone, -26, 4)), rect(20, 0, 300, 300)))));
    part.add('HatM',
        [[bothSides(brush([[100, 210], [101, 270], [84, 346], [46, 396]], 3.4, 3.4, 3.4)), '#5A3B2A'], [ellipse(0, 43, 11, 8), '#8A5A3A']]);
}

function officialsHat()
{
    const part = commonPart('Hat_008', 'Hat');
    const back = symmetric([[0, 22], [42, 27], [66, 52], [72, 104], [70, 150], [0, 156]]);
    const front = curve([
        [-116, 206, 1], [-118, 160], [-102, 112], [-62, 88], [0, 80], [62, 88], [102, 112], [118, 160], [116, 206, 1], [70, 190], [0, 184],
        [-70, 190]
    ]);
    const wing = union(rotate(ellipse(176, 138, 62, 21), -9, 176, 138), line([[96, 152], [124, 146]], 8));
    part.add('Hat_Back', [[bothSides(wing), WHITE, 0.93]]);
    part.addDyed('Hat_BackS',
        bothSides(union(subtract(rotate(ellipse(176, 138, 62, 21), -9, 176, 138), rotate(ellipse(176, 138, 57, 16.5), -9, 176, 138)),
            line([[130, 146], [232, 129]], 2.4))));
    part.addDyed('Hat', union(back, front));
    part.addDyed('HatS',
        union(intersect(union(front, back),
            union(brush([[-100, 112], [0, 74], [100, 112]], 3, 5, 3), subtract(front, move(front, -11, 0)),
                intersect(subtract(back, move(back, -10, 0)), rect(0, 0, 200, 84)), subtract(front, move(front, 0, -7))))));
    part.add('HatM', [[intersect(front, brush([[-92, 150], [-70, 118], [-40, 104]], 3, 9, 3)), '#FFFFFF', 0.13]]);
}

// The hair stays inside, and the face looks out.
function hood()
{
    const part = commonPart('Hat_009', 'Hat');
    const outline =
        symmetric([[0, 44], [58, 54], [112, 98], [143, 168], [149, 250], [143, 334], [138, 404], [122, 462, 1], [62, 478], [0, 482]]);
    const opening = symmetric([[0, 104], [50, 111], [86, 142], [104, 196], [108, 268], [99, 340], [76, 398], [46, 440], [0, 458]]);
    const rim = subtract(grow(opening, 13), opening);
    part.clip('Hat_Back', grow(outline, -2), slotBelow('Muffler_Back'));
    part.clip('Hat_BackM', grow(outline, -2), slotBelow('Hat'));
    part.addDyed('Hat_BackS', outline);
    part.addDyed('Hat', subtract(outline, opening));
    part.addDyed('HatS',
        intersect(subtract(outline, opening),
            union(rim,
                bothSides(union(
                    brush([[60, 62], [120, 130], [128, 250]], 0.8, 6, 0.8), brush([[134, 260], [128, 360], [112, 448]], 0.8, 6, 1))))));
}

function witchsHat()
{
    const part = commonPart('Hat_010', 'Hat');
    const brim =
        curve([[-208, 206], [-152, 178], [0, 164], [152, 178], [208, 206], [150, 223], [70, 219], [0, 215], [-70, 219], [-150, 223]]);
    const cone = curve(
        [
            [-106, 192, 1], [-84, 104], [-48, 22], [-6, -46], [46, -84], [92, -78, 1], [58, -52], [52, -20], [74, 60], [106, 192, 1],
            [0, 184]
        ],
        true, 0.55);
    const band = intersect(cone, curve([[-140, 148], [0, 134], [140, 148], [140, 192], [0, 178], [-140, 192]]));
    const behind = ellipse(0, 202, 206, 38);
    part.addDyed('Hat_Back', behind);
    part.addDyed('Hat_BackS', behind);
    part.addDyed('Hat', union(brim, cone));
    part.addDyed('HatS',
        union(subtract(brim, move(brim, 0, -7)),
            intersect(cone,
                union(subtract(cone, move(cone, -13, 0)), brush([[-40, 30], [-4, 42], [34, 30]], 1, 6, 1),
                    brush([[-8, -30], [18, -20], [48, -30]], 1, 5, 1)))));
    part.add('HatM', [
        [band, '#FE3967'], [intersect(subtract(band, move(band, -11, 0)), band), '#C92550'],
        [subtract(rect(-17, 142, 34, 34, 5), rect(-9, 150, 18, 18, 3)), '#FFD873']
    ]);
}

// The second colour is that of band and peak.
function peakedCap()
{
    const part = commonPart('Hat_011', 'Hat');
    const crown = curve([[-112, 168, 1], [-130, 112], [-84, 82], [0, 70], [84, 82], [130, 112], [112, 168, 1], [0, 150]]);
    const band = curve([[-116, 150, 1], [0, 134], [116, 150, 1], [118, 190, 1], [60, 178], [0, 174], [-60, 178], [-118, 190, 1]]);
    const peak =
        curve([[-104, 186, 1], [-56, 176], [0, 173], [56, 176], [104, 186, 1], [92, 208], [50, 219], [0, 222], [-50, 219], [-92, 208]]);
    part.addDyed('Hat', union(crown, band, peak));
    part.addDyed('HatS',
        union(intersect(band, union(rect(-200, 0, 400, 158), subtract(band, move(band, 0, -6)))), subtract(peak, move(peak, 0, -6)),
            intersect(subtract(crown, move(crown, -12, 0)), crown), brush([[-104, 112], [0, 92], [104, 112]], 1, 3.4, 1)));
    part.add('HatM', [
        [peak, '#1B1D26'], [intersect(peak, brush([[-60, 190], [0, 184], [60, 190]], 2, 6, 2)), '#FFFFFF', 0.22],
        [
            union(
                ellipse(0, 142, 17, 17), curve([[-34, 136], [-14, 148], [0, 150], [14, 148], [34, 136], [16, 160], [0, 164], [-16, 160]])),
            '#E8C36A'
        ],
        [star(0, 143, 9), '#FFF7DF']
    ]);
}

function topknotCrown()
{
    const crown = symmetric([[0, 46], [9, 64], [24, 52, 1], [30, 70], [44, 64, 1], [40, 101, 1], [20, 107], [0, 109]]);
    const pin = union(line([[-62, 88], [62, 88]], 7), bothSides(ellipse(62, 88, 7.4)));
    const part = commonPart('Hat_012', 'Hat');
    part.addDyed('HatAcc', union(crown, pin));
    part.addDyed('HatAccS',
        union(intersect(crown, brush([[-44, 93], [0, 101], [44, 93]], 5, 5, 5)),
            intersect(subtract(crown, move(crown, -7, 0)), rect(0, 0, 100, 92))));
    part.add('HatAccM', [[ellipse(0, 78, 7, 8), '#D8434B'], [ellipse(-2, 75, 2.2, 2.8), WHITE, 0.85]]);
}

// It goes through the foot of a topknot, or lies on the hair.
function topknotPin()
{
    const pin = union(line([[-46, 109], [46, 104]], 6.4), ellipse(-46, 109, 7), rotate(rect(38, 93, 18, 21, 6), -4, 47, 104));
    const part = commonPart('Hat_013', 'Hat');
    part.addDyed('HatAcc', pin);
    part.addDyed('HatAccS', intersect(pin, line([[-48, 112], [60, 106]], 3)));
}

function starPins()
{
    const stars = union(star(-78, 132, 22, 0.4, 4), star(-46, 112, 12, 0.4, 4), star(-98, 168, 12, 0.4, 4));
    const part = commonPart('Hat_014', 'Hat');
    part.addDyed('HatAcc', stars);
    part.addDyed('HatAccS',
        intersect(stars,
            union(...[[-78, 132], [-46, 112], [-98, 168]].map(([x, y]) => [[[x, y], [x + 30, y - 30], [x + 30, y + 30], [x, y + 30]]]))));
}

// The order fixes the ids in the tables: new ones go to the end.
for (const draw of [baseballCap, knittedCap, strawHat, hairRibbon, catEars, gat, pointedStrawHat, officialsHat, hood, witchsHat, peakedCap,
         topknotCrown, topknotPin, starPins])
    draw();
