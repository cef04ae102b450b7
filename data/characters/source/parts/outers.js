// Jackets, coats and vests. Outer_1 ends at the waist or has no sleeves, Outer_2 covers the hips, and Outer_3 is long.
const {bothSides, brush, curve, ellipse, grow, intersect, line, move, rect, rotate, subtract, symmetric, union} = require('../geometry');
const {drawAll, partFor} = require('../Part');
const {MAN, WOMAN} = require('../rig');
const {onCoat, onSkirt} = require('../weights');
const {
    addSleeves,
    addTrimmedSleeves,
    clipToSleeves,
    cutClosedFront,
    cutPanel,
    cutSleeve,
    cutVest,
    cutWideSleeve,
    dim,
    dots,
    roundNeck,
    sideShade,
    vNeck,
    within
} = require('./tailoring');

function shortJacket(figure)
{
    const isWoman = figure === WOMAN;
    const dy = figure.headY - 15;
    const part = partFor(figure, 'Outer', 1);
    const hem = isWoman ? 724 : 790;
    const hipWidth = isWoman ? 100 : 126;
    const panel = cutPanel(figure, {top: [isWoman ? 50 : 54, isWoman ? 417 : 391], hem, hipWidth, openingX: isWoman ? 26 : 30, ease: 2});
    const front = bothSides(panel);
    const sleeve = cutSleeve(figure, {ease: 13, shoulderEase: 4.5});
    const band = rect(-300, hem - 22, 600, 60);
    const shade =
        intersect(union(band, bothSides(line([[isWoman ? 33 : 38, 470 + dy], [isWoman ? 28 : 32, hem]], 4)),
                      bothSides(subtract(rect(isWoman ? 40 : 52, 560 + dy, 40, 44, 6), rect(isWoman ? 43.5 : 55.5, 572 + dy, 33, 28.5, 4))),
                      sideShade(front, 11)),
            front);
    part.addDyed('Outer_1', front, onCoat(figure));
    part.addDyed('OuterS_1', shade, onCoat(figure));
    part.add('OuterM_1', [[
        bothSides(union(...[500, 560, 620, 680]
                .filter(y => y + dy < hem - 16)
                .map(y => ellipse((isWoman ? 44 : 52) - (y - 500) * 0.035, y + dy, 4.4)))),
        '#E8C36A'
    ]],
        onCoat(figure));
    const collar = bothSides(curve(
        [
            [isWoman ? 42 : 44, 410 + dy, 1], [isWoman ? 74 : 80, 428 + dy], [isWoman ? 88 : 96, 468 + dy, 1],
            [isWoman ? 56 : 60, 486 + dy, 1], [isWoman ? 40 : 44, 450 + dy]
        ],
        true, 0.4));
    part.addDyed('Outer_Collar', collar, onCoat(figure));
    part.addDyed('Outer_CollarS', subtract(collar, move(grow(collar, -1), 0, -5)), onCoat(figure));
    addSleeves(part, 'Outer', sleeve);
}

function blazer(figure)
{
    const isWoman = figure === WOMAN;
    const dy = figure.headY - 15;
    const part = partFor(figure, 'Outer', 2);
    const hem = isWoman ? 862 : 896;
    const hipWidth = isWoman ? 120 : 136;
    const panel = cutPanel(figure, {top: [62, isWoman ? 421 : 395], hem, hipWidth, openingX: isWoman ? 8 : 16});
    const front = bothSides(panel);
    const sleeve = cutSleeve(figure, {ease: 13, shoulderEase: 4.5});
    const lapelWidth = isWoman ? 74 : 82;
    const lapel = intersect(
        curve(
            [
                [isWoman ? 48 : 50, 424 + dy, 1], [lapelWidth, 444 + dy, 1], [lapelWidth + 20, 520 + dy, 1], [lapelWidth + 4, 536 + dy, 1],
                [lapelWidth + 12, 556 + dy, 1], [isWoman ? 20 : 24, 690 + dy, 1], [isWoman ? 44 : 46, 540 + dy]
            ],
            true, 0.3),
        grow(panel, 1.5));
    part.addDyed('Outer_2', front, onCoat(figure));
    part.addDyed('OuterS_2',
        intersect(union(bothSides(union(line([[isWoman ? 46 : 60, 778], [isWoman ? 90 : 108, 772]], 7),
                            brush([[isWoman ? 80 : 102, 590], [isWoman ? 74 : 96, 680], [isWoman ? 88 : 108, 760]], 0.8, 3.4, 0.8))),
                      sideShade(front, 11)),
            front),
        onCoat(figure));
    part.add(
        'OuterM_2', [[union(...[716, 768].map(y => ellipse(isWoman ? 36 : 42, y, 6))), isWoman ? '#E8C36A' : '#1D2534']], onCoat(figure));
    part.addDyed('Outer_CollarS', bothSides(lapel), onCoat(figure));
    addSleeves(part, 'Outer', sleeve);
}

// A cardigan, or a coat with lapels.
function longCoat(figure)
{
    const isWoman = figure === WOMAN;
    const dy = figure.headY - 15;
    const part = partFor(figure, 'Outer', 3);
    const hem = isWoman ? 1250 : 1290;
    const hipWidth = isWoman ? 168 : 186;
    const panel = cutPanel(figure, {top: [isWoman ? 76 : 74, isWoman ? 427 : 400], hem, hipWidth, openingX: isWoman ? 28 : 26});
    const front = bothSides(panel);
    const sleeve = cutSleeve(figure, {ease: 14, shoulderEase: 4.5});
    const openPart = subtract(panel, move(panel, isWoman ? 23 : 26, 0));
    const back = symmetric([
        [0, 446 + dy], isWoman ? [86, 445] : [108, 424], [figure.torso[6][0] + 16, figure.torso[6][1]], [isWoman ? 108 : 128, 800],
        [hipWidth - 10, hem - 14, 1], [0, hem - 6]
    ]);
    part.addDyed('Outer_Back', back, onCoat(figure));
    part.addDyed('Outer_BackS', back, onCoat(figure));
    const pockets = bothSides(union(subtract(rect(isWoman ? 62 : 76, 850, 54, 66, 8), rect(isWoman ? 65.5 : 79.5, 862, 47, 50.5, 6))));
    const inner = bothSides(intersect(openPart, rect(0, 300, isWoman ? 92 : 100, 1200)));
    part.addDyed('Outer_3', front, onCoat(figure));
    if (isWoman)
        part.addDyed('Outer_CollarS', intersect(inner, front), onCoat(figure));
    part.addDyed('OuterS_3', intersect(union(pockets, sideShade(front, 12), intersect(front, rect(-300, hem - 22, 600, 40))), front),
        onCoat(figure));
    if (!isWoman)
    {
        const lapel = bothSides(
            intersect(curve([[46, 386, 1], [88, 406, 1], [112, 490, 1], [92, 504, 1], [100, 526, 1], [44, 690, 1], [50, 510]], true, 0.3),
                grow(panel, 2)));
        part.addDyed('Outer_CollarS', lapel, onCoat(figure));
        part.add(
            'OuterM_3', [[bothSides(union(...[730, 800].map(y => ellipse(68 - (y - 730) * 0.055, y, 7)))), '#3A2F2A']], onCoat(figure));
    }
    else
        part.add('Outer_CollarM', [[union(...[600, 690, 780, 870].map(y => ellipse(77 - (y - 600) * 0.059, y, 5.4))), '#8E2F48']],
            onCoat(figure));
    addSleeves(part, 'Outer', sleeve);
}

function knittedVest(figure)
{
    const part = partFor(figure, 'Outer', 4);
    const neck = vNeck(figure, 58, 560);
    const vest = cutVest(figure, {hem: 790, hipWidth: 103, neck});
    const armholes = bothSides(ellipse(figure.shoulder[0] + 29, figure.shoulder[1] + 2, 46, 72));
    const cable = [-1, 1].flatMap(sign => [brush([[50 * sign, 590], [44 * sign, 680], [48 * sign, 760]], 1, 3.4, 1),
                                      brush([[62 * sign, 590], [57 * sign, 680], [62 * sign, 760]], 1, 3.4, 1)]);
    part.addDyed('Outer_1', vest, onCoat(figure));
    part.addDyed(
        'OuterS_1', within(vest, grow(neck, 11), armholes, rect(-200, 768, 400, 40), ...cable, sideShade(vest, 9)), onCoat(figure));
}

function shortCardigan(figure)
{
    const part = partFor(figure, 'Outer', 5);
    const panel = cutPanel(figure, {top: [62, 421], hem: 814, hipWidth: 109, openingX: 22, ease: 1});
    const front = bothSides(panel);
    const sleeve = cutSleeve(figure, {ease: 13, shoulderEase: 4.5});
    const border = bothSides(subtract(panel, move(panel, 19, 0), rect(130, 0, 300, 900)));
    part.addDyed('Outer_2', front, onCoat(figure));
    part.addDyed('OuterS_2',
        within(front, rect(-300, 792, 600, 60), sideShade(front, 11),
            bothSides(subtract(rect(44, 690, 44, 46, 6), rect(47.5, 702, 37, 30.5, 4)))),
        onCoat(figure));
    part.addDyed('Outer_CollarS', intersect(border, intersect(front, rect(-92, 0, 184, 900))), onCoat(figure));
    part.add('Outer_CollarM', [[dots([[-49, 560], [-43, 620], [-38, 680], [-33, 740]], 5.2), '#FFF7EE']], onCoat(figure));
    addSleeves(part, 'Outer', sleeve);
}

function apron(figure)
{
    const part = partFor(figure, 'Outer', 6);
    const cloth =
        union(symmetric([[0, 530], [48, 526, 1], [56, 620], [74, 690, 1], [88, 760], [108, 900], [112, 1010], [84, 1052], [0, 1058]]),
            bothSides(line([[44, 534], [50, 480], [44, 424]], 12)));
    const ties = bothSides(line([[70, 697], [82, 694]], 13));
    const pocket = subtract(rect(-42, 800, 84, 72, 14), rect(-38, 812, 76, 56, 11));
    const asSkirt = onSkirt(figure, 0.2);
    part.addDyed('Outer_1', union(cloth, ties), asSkirt);
    part.addDyed('OuterS_1',
        within(union(cloth, ties), line([[-90, 698], [90, 698]], 11), pocket, subtract(cloth, grow(cloth, -5), rect(-300, 0, 600, 700)),
            brush([[-62, 730], [-70, 860], [-76, 1000]], 0.6, 5, 2), brush([[62, 730], [70, 860], [76, 1000]], 0.6, 5, 2)),
        asSkirt);
}

function quiltedVest(figure)
{
    const part = partFor(figure, 'Outer', 7);
    const neck = vNeck(figure, 50, 500);
    const vest = cutVest(figure, {ease: 15, shoulderEase: 7, hem: 806, hipWidth: 116, neck});
    const quilt =
        union(...[520, 576, 632, 688, 744].map(y => brush([[-130, y - 4], [-60, y + 5], [0, y], [60, y + 5], [130, y - 4]], 2, 4.4, 2)),
            rect(-2, 480, 4, 400));
    const petals = [];
    const spots = [
        [-58, 548], [38, 556], [76, 604], [-26, 604], [-84, 612], [18, 660], [62, 712], [-52, 664], [-24, 722], [-88, 760], [26, 776],
        [86, 776], [-46, 784], [70, 500], [-80, 502]
    ];
    for (const [index, [x, y]] of spots.entries())
        for (let petal = 0; petal < 5; petal++)
            petals.push(rotate(ellipse(x, y - 8, 5.4, 7), petal * 72 + index * 17, x, y));
    part.addDyed('Outer_1', vest, onCoat(figure));
    part.addDyed('OuterS_1', within(vest, quilt, sideShade(vest, 12), subtract(vest, grow(vest, -5))), onCoat(figure));
    part.add('OuterM_1',
        [
            [intersect(union(...petals), vest), '#FFF1EE'], [intersect(dots(spots, 4.2), vest), '#F2B441'],
            [dots([[0, 548], [0, 604], [0, 660], [0, 716]], 5.6), '#7C2F45']
        ],
        onCoat(figure));
}

function beltedCoat(figure)
{
    const part = partFor(figure, 'Outer', 8);
    const neck = vNeck(figure, 46, 560);
    const front = cutClosedFront(figure, {hem: 1190, hipWidth: 152, neck});
    const sleeve = cutSleeve(figure, {ease: 14, shoulderEase: 4.5});
    const back = symmetric([[0, 440], [80, 446], [96, 560], [96, 800], [142, 1176, 1], [0, 1180]]);
    const lapel = bothSides(subtract(
        curve([[46, 404, 1], [74, 426, 1], [94, 500, 1], [78, 512, 1], [86, 532, 1], [4, 640, 1], [0, 560, 1], [30, 480]], true, 0.25),
        neck));
    part.addDyed('Outer_Back', back, onCoat(figure));
    part.addDyed('Outer_BackS', back, onCoat(figure));
    part.addDyed('Outer_3', front, onCoat(figure));
    part.addDyed('OuterS_3',
        within(front, rect(-200, 700, 400, 24), line([[9, 640], [13, 1190]], 4), sideShade(front, 12),
            bothSides(line([[62, 826], [92, 812]], 7)), rect(-300, 1170, 600, 40)),
        onCoat(figure));
    part.add('OuterM_3',
        [
            [subtract(rect(-15, 696, 30, 32, 5), rect(-9, 702, 18, 20, 3)), '#E8C36A'],
            [dots([[-26, 660], [30, 660], [-28, 776], [34, 776], [-30, 850], [38, 850]], 6.4), '#F4E9D0']
        ],
        onCoat(figure));
    part.addDyed('Outer_CollarS', lapel, onCoat(figure));
    addSleeves(part, 'Outer', sleeve);
}

// The second colour is that of the piping.
function womansUniform(figure)
{
    const part = partFor(figure, 'Outer', 9);
    const neck = roundNeck(figure, 40, 432);
    const front = cutClosedFront(figure, {hem: 818, hipWidth: 113, neck});
    const sleeve = cutSleeve(figure, {ease: 13, shoulderEase: 4.5});
    const collar = symmetric([[0, 434], [34, 426], [43, 398, 1], [51, 404, 1], [56, 440], [30, 456], [0, 460]]);
    part.addDyed('Outer_2', front, onCoat(figure));
    part.addDyed('OuterS_2', within(front, rect(-200, 804, 400, 6), bothSides(line([[54, 712], [88, 704]], 5))), onCoat(figure));
    part.add('OuterM_2',
        [
            dim(intersect(union(sideShade(front, 11), line([[6, 450], [9, 810]], 3)), front), 0.2),
            [dots([500, 560, 620, 680, 740].flatMap(y => [[-32 + (y - 500) * 0.02, y], [34 - (y - 500) * 0.02, y]]), 6.6), '#E8C36A'],
            [
                dots([500, 560, 620, 680, 740].flatMap(y => [[-34 + (y - 500) * 0.02, y - 2], [32 - (y - 500) * 0.02, y - 2]]), 2.2),
                '#FFF3C9'
            ]
        ],
        onCoat(figure));
    part.addDyed('Outer_Collar', collar, onCoat(figure));
    part.addDyed('Outer_CollarS',
        union(subtract(collar, move(collar, 0, 6), rect(-300, 440, 600, 40)), bothSides(line([[74, 440], [112, 458]], 12))),
        onCoat(figure));
    addTrimmedSleeves(part, 'Outer', sleeve, subtract(sleeve.cuff, move(sleeve.cuff, 0, 7)));
}

function cloak(figure)
{
    const part = partFor(figure, 'Outer', 10);
    const neck = vNeck(figure, 44, 470);
    const panel = union(cutPanel(figure, {top: [4, 424], hem: 1440, hipWidth: 232, openingX: 30, ease: 8}));
    const front = subtract(bothSides(panel), neck);
    const sleeve = cutWideSleeve(figure, {ease: 15, opening: 46});
    const back = symmetric([[0, 440], [84, 446], [104, 560], [110, 800], [220, 1424, 1], [0, 1430]]);
    part.addDyed('Outer_Back', back, onCoat(figure));
    part.addDyed('Outer_BackS', back, onCoat(figure));
    part.addDyed('Outer_3', front, onCoat(figure));
    part.addDyed('OuterS_3',
        within(front,
            bothSides(
                union(brush([[40, 560], [64, 900], [92, 1420]], 1, 9, 10, 0.8), brush([[74, 640], [116, 950], [160, 1420]], 1, 8, 9, 0.8))),
            sideShade(front, 12), bothSides(subtract(panel, move(panel, 7, 0)))),
        onCoat(figure));
    const collar = bothSides(curve([[40, 402, 1], [74, 420], [112, 452], [104, 490], [50, 500], [2, 478, 1], [22, 450]], true, 0.5));
    part.addDyed('Outer_Collar', collar, onCoat(figure));
    part.addDyed('Outer_CollarS', subtract(collar, move(grow(collar, -1), 0, -6)), onCoat(figure));
    part.add('Outer_CollarM', [[ellipse(0, 486, 11), '#E8C36A'], [ellipse(0, 486, 6), '#B98A3B']], onCoat(figure));
    clipToSleeves(part, sleeve);
    part.pairDyed('Outer_UArm_*', sleeve.upper);
    part.pairDyed('Outer_UArmS_*', sleeve.upperShade);
    part.pairDyed('Outer_FArm_*', sleeve.lower);
    part.pairDyed('Outer_FArmS_*', union(sleeve.lowerShade, sleeve.edge));
}

function waistcoat(figure)
{
    const part = partFor(figure, 'Outer', 4);
    const neck = vNeck(figure, 66, 560);
    const vest = cutVest(figure, {ease: 8, hem: 770, hipWidth: 0, neck});
    const front =
        union(vest, intersect(symmetric([[0, 740], [114, 740, 1], [112, 772, 1], [34, 806, 1], [0, 776, 1]]), rect(-300, 0, 600, 900)));
    part.addDyed('Outer_1', front, onCoat(figure));
    part.addDyed('OuterS_1',
        within(front, line([[8, 560], [8, 790]], 3.4),
            bothSides(union(line([[46, 690], [84, 684]], 6), brush([[70, 560], [66, 640], [70, 740]], 0.6, 3.4, 0.6))),
            subtract(intersect(front, grow(neck, 8)), neck), sideShade(front, 10)),
        onCoat(figure));
    part.add('OuterM_1', [[dots([[0, 590], [0, 636], [0, 682], [0, 728]], 5.4), '#C9A968']], onCoat(figure));
}

function cardigan(figure)
{
    const part = partFor(figure, 'Outer', 5);
    const panel = cutPanel(figure, {top: [62, 395], hem: 826, hipWidth: 130, openingX: 24, ease: 1});
    const front = bothSides(panel);
    const sleeve = cutSleeve(figure, {ease: 13, shoulderEase: 4.5});
    const border = bothSides(intersect(subtract(panel, move(panel, 21, 0)), rect(0, 300, 100, 900)));
    part.addDyed('Outer_2', front, onCoat(figure));
    part.addDyed('OuterS_2',
        within(
            front, rect(-300, 802, 600, 60), sideShade(front, 11), bothSides(subtract(rect(54, 696, 52, 54, 7), rect(58, 710, 44, 36, 5)))),
        onCoat(figure));
    part.addDyed('Outer_CollarS', intersect(border, front), onCoat(figure));
    part.add('Outer_CollarM', [[dots([[-48, 580], [-43, 642], [-39, 704], [-35, 766]], 6), '#4A3528']], onCoat(figure));
    addSleeves(part, 'Outer', sleeve);
}

function furVest(figure)
{
    const part = partFor(figure, 'Outer', 6);
    const neck = vNeck(figure, 74, 640);
    const vest = cutVest(figure, {ease: 13, shoulderEase: 8, hem: 800, hipWidth: 126, neck});
    const tufts = [];
    const outline = vest.reduce((longest, ring) => ring.length > longest.length ? ring : longest, []);
    let distance = 0;
    for (let index = 1; index < outline.length; index++)
    {
        distance += Math.hypot(outline[index][0] - outline[index - 1][0], outline[index][1] - outline[index - 1][1]);
        if (distance > 17)
        {
            distance = 0;
            tufts.push(ellipse(outline[index][0], outline[index][1], 11));
        }
    }
    const fur = union(vest, intersect(union(...tufts), rect(-170, 384, 340, 500)));
    const open = subtract(fur, rect(-9, 560, 18, 400));
    const hairs = [];
    for (let index = 0; index < 46; index++)
    {
        const x = ((index * 61) % 230) - 115;
        const y = 440 + ((index * 97) % 340);
        hairs.push(brush([[x, y], [x + 5, y + 9], [x + 3, y + 19]], 0.8, 4, 0.8));
    }
    part.addDyed('Outer_1', open, onCoat(figure));
    part.addDyed('OuterS_1', intersect(open, union(...hairs, subtract(open, move(open, -6, -5)))), onCoat(figure));
    part.add('OuterM_1', [[bothSides(line([[8, 660], [20, 656]], 6)), '#8A5A3A'], [line([[-14, 664], [14, 664]], 5), '#C9A968']],
        onCoat(figure));
}

// The second colour is that of the piping.
function mansUniform(figure)
{
    const part = partFor(figure, 'Outer', 7);
    const neck = roundNeck(figure, 42, 406);
    const front = cutClosedFront(figure, {hem: 846, hipWidth: 132, neck});
    const sleeve = cutSleeve(figure, {ease: 13, shoulderEase: 4.5});
    const collar = symmetric([[0, 408], [36, 400], [45, 372, 1], [54, 378, 1], [60, 414], [32, 432], [0, 436]]);
    const buttonRows = [476, 540, 604, 668, 732];
    part.addDyed('Outer_2', front, onCoat(figure));
    part.addDyed('OuterS_2', within(front, rect(-200, 830, 400, 6), bothSides(line([[64, 740], [106, 732]], 6))), onCoat(figure));
    part.add('OuterM_2',
        [
            dim(intersect(union(sideShade(front, 11), line([[6, 430], [10, 850]], 3)), front), 0.2),
            [dots(buttonRows.flatMap(y => [[-40 + (y - 476) * 0.03, y], [42 - (y - 476) * 0.03, y]]), 7.6), '#E8C36A'],
            [dots(buttonRows.flatMap(y => [[-42 + (y - 476) * 0.03, y - 2], [40 - (y - 476) * 0.03, y - 2]]), 2.6), '#FFF3C9']
        ],
        onCoat(figure));
    part.addDyed('Outer_Collar', collar, onCoat(figure));
    part.addDyed('Outer_CollarS',
        union(subtract(collar, move(collar, 0, 6), rect(-300, 414, 600, 40)), bothSides(line([[86, 410], [140, 432]], 15))),
        onCoat(figure));
    addTrimmedSleeves(part, 'Outer', sleeve, subtract(sleeve.cuff, move(sleeve.cuff, 0, 8)));
}

function chestProtector(figure)
{
    const part = partFor(figure, 'Outer', 8);
    const outline = symmetric([[0, 436], [44, 424], [80, 416, 1], [106, 440], [98, 500], [112, 600], [104, 700], [60, 756], [0, 768]]);
    const pad = subtract(outline, roundNeck(figure, 44, 446));
    const strap = bothSides(union(line([[78, 424], [96, 398]], 17), line([[104, 640], [128, 636]], 15)));
    part.addDyed('Outer_1', union(pad, strap), onCoat(figure));
    part.addDyed('OuterS_1',
        intersect(pad,
            union(...[492, 544, 596, 648, 700].map(y => brush([[-120, y - 6], [0, y + 6], [120, y - 6]], 5, 6, 5)), rect(-3, 440, 6, 340),
                subtract(pad, move(pad, -7, 0)))),
        onCoat(figure));
    part.add('OuterM_1', [[subtract(grow(pad, 1), grow(pad, -6)), '#2B2C34', 0.9]], onCoat(figure));
}

// The order fixes the ids in the tables: new ones go to the end.
drawAll(WOMAN, [shortJacket, blazer, longCoat]);
drawAll(MAN, [shortJacket, blazer, longCoat]);
drawAll(WOMAN, [knittedVest, shortCardigan, apron, quiltedVest, beltedCoat, womansUniform, cloak]);
drawAll(MAN, [waistcoat, cardigan, furVest, mansUniform, chestProtector]);
