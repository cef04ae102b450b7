// Dresses, robes and overalls. The variants _2 and _3 are worn under jackets and under long coats, which a wide one would stick out of.
const {bothSides, brush, curve, ellipse, grow, intersect, line, mirror, move, rect, star, subtract, symmetric, union} =
    require('../geometry');
const {drawAll, partFor} = require('../Part');
const {MAN, WOMAN} = require('../rig');
const {onLegs, onSkirt, onTorso} = require('../weights');
const {chinShade, leftLeg, legShade, torso} = require('./bodies');
const {
    addTrimmedSleeves,
    cutBodice,
    cutJeogori,
    cutShortSleeve,
    cutSleeve,
    cutTrouserLeg,
    cutWideSleeve,
    dim,
    dots,
    folds,
    roundNeck,
    sideShade,
    vNeck,
    within
} = require('./tailoring');

const WHITE = '#ffffff';

function summerDress(figure)
{
    const asSkirt = onSkirt(figure, 0.25);
    const part = partFor(figure, 'One', 1, 'Onepiece');
    const neck = roundNeck(figure, 60, 486);
    const bodice = cutBodice(figure, {ease: 4, hem: 712, neck});
    const cutDress = (thighWidth, kneeWidth, hemWidth, hem) => union(bodice, symmetric([
        [0, 690], [76, 690, 1], [84, 740], [thighWidth, 860], [kneeWidth, hem - 30], [hemWidth, hem, 1], [hemWidth * 0.5, hem + 16],
        [0, hem + 20]
    ]));
    const pleats = (dress, spread, hem) => intersect(
        union(
            ...[-3, -2, -1, 0, 1, 2, 3].map(
                index => brush([[index * 17, 724], [index * 34 * spread, 880], [index * 46 * spread, hem + 20]], 0.6, 6, 10 * spread, 0.8)),
            sideShade(bodice, 11), brush([[-84, 698], [0, 707], [84, 698]], 9, 10, 9)),
        dress);
    const printedDots = dress => intersect(dress, union(...Array.from({length: 70}, (_, index) => {
        const row = Math.floor(index / 10);
        const column = index % 10;
        return ellipse((column - 4.5) * 44 + (row % 2) * 22, 782 + row * 56, 5);
    })));
    for (const [variant, thighWidth, kneeWidth, hemWidth, hem] of [
             ['', 132, 190, 198, 1112], ['_2', 120, 150, 154, 1104], ['_3', 106, 112, 114, 1098]])
    {
        const dress = cutDress(thighWidth, kneeWidth, hemWidth, hem);
        part.addDyed('One' + variant, dress, asSkirt);
        part.addDyed('OneS' + variant, pleats(dress, variant ? (variant === '_2' ? 0.78 : 0.55) : 1, hem), asSkirt);
        part.add('OneM' + variant, [[printedDots(dress), WHITE, 0.85]], asSkirt);
    }
    const sleeve = cutShortSleeve(figure, {shoulderEase: 3});
    part.pairDyed('One_UArm_*', sleeve.upper);
    part.pairDyed('One_UArmS_*', sleeve.upperShade);
    const collar = bothSides(curve([[4, 488, 1], [36, 474], [56, 444], [76, 452], [66, 492], [30, 508]]));
    part.add('One_NeckM', [[collar, '#FFFDF8'], [subtract(collar, grow(collar, -3)), '#E6DCCB']], onTorso(figure));
}

// Its own torso shows bare shoulders.
function partyDress(figure)
{
    const asSkirt = onSkirt(figure, 0.25);
    const part = partFor(figure, 'One', 3, 'Onepiece');
    const bodice =
        subtract(intersect(torso(figure, 3), rect(-300, 480, 600, 230)), union(ellipse(0, 498, 46, 26), rect(-300, 300, 600, 188)));
    const cutDress = (thighWidth, hemWidth) => union(bodice, symmetric([
        [0, 690], [74, 690, 1], [82, 740], [thighWidth, 850], [hemWidth, 1040], [hemWidth * 0.97, 1060, 1], [hemWidth * 0.68, 1050],
        [hemWidth * 0.48, 1066, 1], [hemWidth * 0.23, 1058], [0, 1070, 1]
    ]));
    const shadeBelowChin = chinShade(0);
    const collarbones = bothSides(brush([[13, 434], [42, 431], [74, 440]], 1, 4, 1));
    part.addDyed('One_Torso', intersect(torso(figure), rect(-300, 0, 600, 840)), onTorso(figure));
    part.addDyed('One_TorsoS', union(shadeBelowChin, collarbones), onTorso(figure));
    for (const [variant, thighWidth, hemWidth] of [['', 126, 176], ['_2', 116, 146], ['_3', 104, 112]])
    {
        const dress = cutDress(thighWidth, hemWidth);
        const spread = hemWidth / 176;
        part.addDyed('One' + variant, dress, asSkirt);
        part.addDyed('OneS' + variant,
            intersect(dress,
                union(...[-3, -2, -1, 0, 1, 2, 3].map(
                          index => brush([[index * 17, 724], [index * 32 * spread, 880], [index * 46 * spread, 1080]], 0.6, 7 * spread,
                              10 * spread, 0.8)),
                    intersect(sideShade(bodice, 11), bodice), subtract(bodice, move(bodice, 0, 9)))),
            asSkirt);
        part.add('OneM' + variant,
            [
                [
                    intersect(dress,
                        union(...Array.from({length: 46},
                            (_, index) =>
                                ellipse(Math.sin(index * 2.4) * (70 + index * 1.7) * spread, 760 + index * 6.4, index % 4 ? 2.2 : 3.6)))),
                    '#FFF3C9', 0.95
                ],
                [intersect(grow(dress, 1), rect(-80, 690, 160, 13)), '#FFF3C9', 0.9]
            ],
            asSkirt);
    }
    part.addDyed('One_Neck', bothSides(union(line([[52, 492], [62, 452], [58, 430]], 5))), onTorso(figure));
}

function womansHanbok(figure)
{
    const part = partFor(figure, 'One', 2, 'Onepiece');
    const wideSkirt =
        symmetric([[0, 560], [92, 560, 1], [108, 640], [168, 860], [216, 1200], [226, 1500], [212, 1528, 1], [100, 1546], [0, 1550]]);
    const slimSkirt =
        symmetric([[0, 560], [92, 560, 1], [100, 640], [122, 860], [132, 1200], [136, 1500], [128, 1528, 1], [60, 1542], [0, 1546]]);
    const asSkirt = onSkirt(figure, 0.12);
    const foldsOf = (skirt, spread) =>
        intersect(union(...[-4, -3, -2, -1, 0, 1, 2, 3, 4].map(
                      index => brush([[index * 17, 612], [index * 32 * spread, 860], [index * 46 * spread, 1540]], 0.6, 7, 9, 0.75))),
            skirt);
    for (const [variant, skirt, spread] of [['', wideSkirt, 1], ['_3', slimSkirt, 0.6]])
    {
        part.addDyed('One' + variant, skirt, asSkirt);
        part.addDyed('OneS' + variant, foldsOf(skirt, spread), asSkirt);
        part.add('OneM' + variant, [[intersect(skirt, rect(-400, 1484, 800, 12)), '#E8C36A']], asSkirt);
    }
    const jacket = cutJeogori(figure);
    const sleeve = cutSleeve(figure, {ease: 12, shoulderEase: 4});
    const collar = union(line([[-46, 413], [-8, 492], [12, 545]], 13), line([[46, 413], [6, 496]], 13));
    const collarEdge = subtract(collar, grow(collar, -3));
    const ribbon = union(curve([[8, 540], [-26, 528], [-38, 548], [-20, 556]]), brush([[8, 542], [16, 620], [8, 742]], 13, 15, 17),
        brush([[4, 542], [-8, 610], [-12, 690]], 12, 13, 15));
    part.add('One_NeckM',
        [
            [jacket, '#FBF3E4'], [intersect(sideShade(jacket, 12), jacket), '#E6D8C0'], [intersect(collar, grow(jacket, 2)), '#FFFFFF'],
            [intersect(collarEdge, grow(jacket, 2)), '#E6D8C0'], [ribbon, '#C8425C'],
            [brush([[13, 570], [19, 640], [13, 736]], 0.8, 4, 3), '#A22F48']
        ],
        onTorso(figure));
    part.pair('One_UArmM_*', [[sleeve.upper, '#FBF3E4'], [sleeve.upperShade, '#E6D8C0']]);
    part.pair('One_FArmM_*', [[sleeve.lower, '#FBF3E4'], [sleeve.lowerShade, '#E6D8C0'], [sleeve.cuff, '#C8425C']]);
}

// The second colour is that of the broad collar and the sash.
function courtGown(figure)
{
    const part = partFor(figure, 'One', 4, 'Onepiece');
    const neck = vNeck(figure, 47, 498);
    const bodice = cutBodice(figure, {ease: 4, hem: 712, neck});
    const wideSkirt =
        symmetric([[0, 690], [76, 690, 1], [90, 742], [150, 880], [214, 1180], [244, 1500], [232, 1530, 1], [110, 1550], [0, 1554]]);
    const slimSkirt =
        symmetric([[0, 690], [76, 690, 1], [86, 742], [112, 880], [128, 1180], [138, 1500], [130, 1528, 1], [60, 1544], [0, 1546]]);
    const asSkirt = onSkirt(figure, 0.14);
    for (const [variant, skirt, spread] of [['', wideSkirt, 1], ['_3', slimSkirt, 0.55]])
    {
        const dress = union(bodice, skirt);
        part.addDyed('One' + variant, dress, asSkirt);
        part.addDyed('OneS' + variant,
            within(dress, rect(-120, 694, 240, 20), subtract(move(skirt, 0, -22), move(skirt, 0, -34), rect(-400, 0, 800, 1300))), asSkirt);
        part.add('OneM' + variant,
            [
                dim(folds(skirt, {top: 724, bottom: 1540, topWidth: 56, bottomWidth: 210 * spread, thickness: 9})),
                dim(intersect(sideShade(bodice, 11), bodice))
            ],
            asSkirt);
    }
    const sleeve = cutSleeve(figure, {ease: 8, puff: 13});
    addTrimmedSleeves(part, 'One', sleeve, sleeve.cuff);
    const collar =
        bothSides(curve([[40, 404, 1], [72, 424, 1], [98, 448], [86, 494], [46, 536], [0, 566, 1], [0, 496, 1], [28, 454]], true, 0.4));
    part.addDyed('One_NeckS', subtract(collar, neck), onTorso(figure));
    part.add('One_NeckM',
        [
            dim(subtract(subtract(collar, grow(collar, -4)), neck), 0.2), [ellipse(0, 530, 15, 17), '#E8C36A'],
            [ellipse(0, 530, 10.5, 12.5), '#E5264F'], [ellipse(-3, 526, 3, 4), WHITE, 0.8]
        ],
        onTorso(figure));
}

// Its own torso shows bare shoulders.
function starryDress(figure)
{
    const part = partFor(figure, 'One', 5, 'Onepiece');
    const bodice =
        subtract(intersect(torso(figure, 3), rect(-300, 480, 600, 230)), union(ellipse(0, 494, 46, 24), rect(-300, 300, 600, 186)));
    const asSkirt = onSkirt(figure, 0.16);
    const wideSkirt = symmetric([
        [0, 690], [74, 690, 1], [84, 740], [128, 880], [186, 1180], [222, 1490, 1], [160, 1470], [110, 1512, 1], [56, 1492], [0, 1530, 1]
    ]);
    const slimSkirt = symmetric([[0, 690], [74, 690, 1], [84, 740], [108, 880], [124, 1180], [132, 1490, 1], [70, 1480], [0, 1506, 1]]);
    const starsOn = dress => intersect(grow(dress, -6), union(...Array.from({length: 44}, (_, index) => {
        const y = 548 + index * 21.5;
        const width = y < 700 ? 62 : 60 + (y - 700) * 0.19;
        return star(Math.sin(index * 2.4) * width, y, [7, 11, 8, 14][index % 4], 0.34, 4);
    })));
    part.addDyed('One_Torso', intersect(torso(figure), rect(-300, 0, 600, 840)), onTorso(figure));
    part.addDyed('One_TorsoS', union(chinShade(0), bothSides(brush([[13, 434], [42, 431], [74, 440]], 1, 4, 1))), onTorso(figure));
    for (const [variant, skirt, spread] of [['', wideSkirt, 1], ['_3', slimSkirt, 0.5]])
    {
        const dress = union(bodice, skirt);
        part.addDyed('One' + variant, dress, asSkirt);
        part.addDyed('OneS' + variant,
            union(folds(skirt, {top: 724, bottom: 1510, topWidth: 54, bottomWidth: 190 * spread, thickness: 8}),
                intersect(sideShade(bodice, 11), bodice), subtract(bodice, move(bodice, 0, 9))),
            asSkirt);
        part.add('OneM' + variant, [[intersect(dress, rect(-90, 690, 180, 11)), '#E8C36A'], [starsOn(dress), '#EDBE52']], asSkirt);
    }
}

function wideSleevedDress(figure)
{
    const part = partFor(figure, 'One', 6, 'Onepiece');
    const neck = roundNeck(figure, 48, 450);
    const bodice = cutBodice(figure, {ease: 4, hem: 712, neck});
    const sleeve = cutWideSleeve(figure, {ease: 9, opening: 43});
    const asSkirt = onSkirt(figure, 0.22);
    for (const [variant, width, hemWidth] of [['', 150, 176], ['_3', 116, 122]])
    {
        const skirt = symmetric([
            [0, 690], [76, 690, 1], [86, 742], [width * 0.78, 860], [width, 1080], [hemWidth, 1268, 1], [hemWidth * 0.5, 1282], [0, 1286]
        ]);
        const dress = union(bodice, skirt);
        part.addDyed('One' + variant, dress, asSkirt);
        part.addDyed('OneS' + variant,
            union(folds(skirt, {top: 724, bottom: 1280, topWidth: 52, bottomWidth: hemWidth * 0.86, thickness: 8}),
                intersect(sideShade(bodice, 11), bodice), within(bodice, grow(neck, 8))),
            asSkirt);
    }
    part.pairDyed('One_UArm_*', sleeve.upper);
    part.pairDyed('One_UArmS_*', sleeve.upperShade);
    part.pairDyed('One_FArm_*', sleeve.lower);
    part.pairDyed('One_FArmS_*', union(sleeve.lowerShade, sleeve.edge));
}

function braceSkirt(figure)
{
    const part = partFor(figure, 'One', 7, 'Onepiece');
    const neck = roundNeck(figure, 46, 446);
    const blouse = cutBodice(figure, {ease: 4, hem: 728, neck});
    const wideSkirt = symmetric([[0, 700], [78, 700, 1], [86, 742], [122, 850], [150, 1016, 1], [80, 1032], [0, 1036]]);
    const slimSkirt = symmetric([[0, 700], [78, 700, 1], [86, 742], [110, 850], [126, 1016, 1], [68, 1032], [0, 1036]]);
    const braces = bothSides(line([[48, 706], [58, 560], [60, 432]], 15));
    const asSkirt = onSkirt(figure, 0.3);
    const sleeve = cutSleeve(figure, {ease: 8, length: 'elbow', puff: 10});
    part.add('One_SkirtM',
        [
            [blouse, '#FBF8F1'], [intersect(sideShade(blouse, 11), blouse), '#DED7CC'],
            [dots([[0, 520], [0, 566], [0, 612], [0, 658]], 4), '#C9BFB2']
        ],
        onTorso(figure));
    for (const [variant, skirt, spread] of [['', wideSkirt, 1], ['_3', slimSkirt, 0.85]])
    {
        const pleats = folds(skirt, {top: 752, bottom: 1030, topWidth: 62, bottomWidth: 126 * spread, count: 4, thickness: 6});
        part.addDyed('One' + variant, union(skirt, intersect(braces, grow(blouse, 1))), asSkirt);
        part.addDyed('OneS' + variant, union(pleats, within(skirt, rect(-120, 726, 240, 5))), asSkirt);
        part.add('OneM' + variant, [[bothSides(ellipse(48, 722, 6.6)), '#E8C36A']], asSkirt);
    }
    const collar = bothSides(curve([[3, 450, 1], [30, 434], [44, 414], [72, 428], [74, 468], [38, 486], [6, 474]]));
    part.add('One_NeckM', [[collar, '#FFFFFF'], [subtract(collar, grow(collar, -3.4)), '#D5CDC2']], onTorso(figure));
    part.pair('One_UArmM_*', [[sleeve.upper, '#FBF8F1'], [sleeve.upperShade, '#DED7CC']]);
    part.pair('One_FArmM_*', [[sleeve.lower, '#FBF8F1'], [union(sleeve.lowerShade, sleeve.cuff), '#DED7CC']]);
}

// Over a T-shirt.
function dungarees(figure)
{
    const dy = figure.headY - 15;
    const part = partFor(figure, 'One', 1, 'Onepiece');
    const neck = roundNeck(figure, 50, 464 + dy);
    const shirt = cutBodice(figure, {ease: 5, hem: 812, hipWidth: 112, neck});
    const leg = cutTrouserLeg(figure, {ease: 10, kneeEase: 10, hem: 1530, hemWidth: 42, top: 730});
    const bib = union(bothSides(leg), symmetric([[0, 556], [70, 556, 1], [76, 640], [108, 730, 1], [108, 770, 1], [0, 790]]),
        bothSides(line([[62, 566], [70, 500], [66, 418]], 17)));
    const trousers = intersect(bib, rect(-300, 430 + dy, 600, 1400));
    part.add('One_SkirtM', [[shirt, '#F2EEE6'], [intersect(sideShade(shirt, 12), shirt), '#D9D3C8']], onTorso(figure));
    const shade = intersect(union(legShade(leg), legShade(mirror(leg)), subtract(rect(-42, 598, 84, 70, 8), rect(-38.5, 601.5, 77, 63, 5)),
                                brush([[0, 800], [1, 850], [0, 905]], 3, 3.4, 3), intersect(bothSides(leg), rect(-300, 1506, 600, 80)),
                                brush([[-108, 752], [0, 760], [108, 752]], 4, 5, 4)),
        trousers);
    part.addDyed('One', trousers, onLegs(figure));
    part.addDyed('OneS', shade, onLegs(figure));
    part.add('OneM', [[bothSides(ellipse(62, 574, 8)), '#E8C36A']], onLegs(figure));
    const sleeve = cutShortSleeve(figure, {shoulderEase: 3});
    part.pair('One_UArmM_*', [[sleeve.upper, '#F2EEE6'], [sleeve.upperShade, '#D9D3C8']]);
}

function mansHanbok(figure)
{
    const dy = figure.headY - 15;
    const part = partFor(figure, 'One', 2, 'Onepiece');
    const leg = cutTrouserLeg(figure, {ease: 20, kneeEase: 24, hem: 1500, hemWidth: 40});
    const ankleTies = bothSides(intersect(leg, rect(-300, 1474, 600, 14)));
    part.add('One_SkirtM', [[bothSides(leg), '#F4EDE0'], [union(legShade(leg), legShade(mirror(leg))), '#DDD2BE'], [ankleTies, '#7F8FB8']],
        onLegs(figure));
    const slit = [[[-4, 566 + dy], [4, 566 + dy], [9, 980], [-9, 980]]];
    for (const [variant, hipWidth] of [['', 140], ['_2', 124], ['_3', 122]])
    {
        const coat = subtract(
            cutBodice(figure, {ease: variant ? 7 : 9, hem: variant === '_3' ? 880 : 940, hipWidth, neck: vNeck(figure, 46, 520 + dy)}),
            slit);
        const border = intersect(coat, grow(vNeck(figure, 46, 520 + dy), 12));
        part.addDyed('One' + variant, coat, onTorso(figure));
        part.addDyed('OneS' + variant,
            intersect(union(sideShade(coat, 14), border, subtract(coat, union(move(coat, 0, -8), rect(-400, 0, 800, 700)))), coat),
            onTorso(figure));
        part.add('OneM' + variant,
            [[union(...[570, 612, 654].map(y => union(ellipse(0, y + dy, 7), rect(-22, y - 2 + dy, 44, 4, 2)))), '#E8C36A']],
            onTorso(figure));
    }
    const vest = subtract(intersect(cutBodice(figure, {ease: 9, hem: 900, hipWidth: 140, neck: vNeck(figure, 46, 520 + dy)}),
                              symmetric([[0, 360, 1], [124, 360, 1], [121, 440], [112, 490], [122, 552], [123, 620, 1], [0, 640, 1]])),
        slit);
    part.addDyed('One_Neck', vest, onTorso(figure));
    part.addDyed('One_NeckS', intersect(vest, grow(vNeck(figure, 46, 520 + dy), 12)), onTorso(figure));
    const innerCollar = union(line([[-44, 388], [-6, 466], [10, 506]], 12), line([[44, 388], [4, 468]], 12));
    part.add('One_NeckM',
        [
            [intersect(innerCollar, rect(-60, 389, 120, 104)), '#FFFFFF'],
            [intersect(subtract(innerCollar, grow(innerCollar, -3)), rect(-60, 389, 120, 104)), '#D5CCBC'],
            [union(...[570, 612].map(y => union(ellipse(0, y + dy, 7), rect(-22, y - 2 + dy, 44, 4, 2)))), '#E8C36A']
        ],
        onTorso(figure));
    const sleeve = cutSleeve(figure, {ease: 12, shoulderEase: 4});
    part.pair('One_UArmM_*', [[sleeve.upper, '#F4EDE0'], [sleeve.upperShade, '#DDD2BE']]);
    part.pair('One_FArmM_*', [[sleeve.lower, '#F4EDE0'], [sleeve.lowerShade, '#DDD2BE'], [sleeve.cuff, '#FFFFFF']]);
}

const robeSkirt = (width, hemWidth) => symmetric(
    [[0, 600], [118, 600, 1], [116, 690], [width * 0.8, 860], [width, 1200], [hemWidth, 1490, 1], [hemWidth * 0.5, 1508], [0, 1512]]);

// The second colour is that of collar, cord and cuffs.
function robe(figure)
{
    const part = partFor(figure, 'One', 3, 'Onepiece');
    const neck = vNeck(figure, 42, 470);
    const bodice = cutBodice(figure, {ease: 9, shoulderEase: 4, hem: 700, neck});
    const sleeve = cutWideSleeve(figure, {ease: 13, opening: 50});
    const asSkirt = onSkirt(figure, 0.3);
    for (const [variant, width, hemWidth, spread] of [['', 152, 176, 1], ['_3', 128, 134, 0.7]])
    {
        const skirt = robeSkirt(width, hemWidth);
        const whole = union(bodice, skirt);
        part.addDyed('One' + variant, whole, asSkirt);
        part.addDyed('OneS' + variant,
            within(whole, line([[-130, 692], [130, 692]], 15), brush([[18, 700], [22, 790], [15, 880]], 7, 7, 8),
                brush([[26, 700], [36, 770], [34, 838]], 7, 7, 8)),
            asSkirt);
        part.add('OneM' + variant,
            [dim(union(folds(skirt, {top: 730, bottom: 1500, topWidth: 74, bottomWidth: 150 * spread, thickness: 8}),
                     intersect(sideShade(whole, 13), whole), intersect(whole, brush([[30, 560], [44, 900], [60, 1500]], 2, 4, 4))),
                0.14)],
            asSkirt);
    }
    const collar = union(line([[-50, 386], [-4, 474], [44, 560], [70, 688]], 19), line([[50, 386], [8, 470]], 19));
    const innerCollar = union(line([[-41, 386], [2, 462]], 9), line([[41, 386], [6, 452]], 9));
    part.addDyed('One_NeckS', intersect(collar, grow(union(bodice, rect(-60, 386, 120, 90)), 2)), onTorso(figure));
    part.add('One_NeckM', [[intersect(innerCollar, rect(-60, 384, 120, 90)), '#FBF8F1']], onTorso(figure));
    addTrimmedSleeves(part, 'One', sleeve, sleeve.edge);
}

// The second colour is that of collar, plates and hem.
function courtRobe(figure)
{
    const part = partFor(figure, 'One', 4, 'Onepiece');
    const neck = roundNeck(figure, 45, 424);
    const bodice = cutBodice(figure, {ease: 10, shoulderEase: 4, hem: 700, neck});
    const sleeve = cutWideSleeve(figure, {ease: 14, opening: 58});
    const asSkirt = onSkirt(figure, 0.3);
    const belt = intersect(cutBodice(figure, {ease: 12, hem: 700, neck: []}), rect(-300, 660, 600, 28));
    for (const [variant, width, hemWidth, spread] of [['', 160, 186, 1], ['_3', 130, 136, 0.7]])
    {
        const skirt = robeSkirt(width, hemWidth);
        const whole = union(bodice, skirt);
        part.addDyed('One' + variant, whole, asSkirt);
        part.addDyed('OneS' + variant, within(whole, subtract(move(skirt, 0, -4), move(skirt, 0, -22), rect(-400, 0, 800, 1300))), asSkirt);
        part.add('OneM' + variant,
            [
                dim(union(folds(skirt, {top: 730, bottom: 1500, topWidth: 74, bottomWidth: 150 * spread, thickness: 8}),
                        intersect(sideShade(whole, 13), whole)),
                    0.16),
                [belt, '#1E1C24']
            ],
            asSkirt);
    }
    part.add('One_NeckM',
        [[subtract(intersect(grow(neck, 3), rect(-70, 384, 140, 60)), grow(neck, -6), rect(-300, 300, 600, 84)), '#FBF8F1']],
        onTorso(figure));
    part.addDyed('One_NeckS',
        union(intersect(subtract(intersect(grow(neck, 14), rect(-90, 388, 180, 70)), grow(neck, 3)), torso(figure, 5)),
            ...[-82, 82].map(x => rect(x - 15, 664, 30, 20, 4)), rect(-58, 662, 116, 24, 5)),
        onTorso(figure));
    addTrimmedSleeves(part, 'One', sleeve, sleeve.cuff);
}

// The second colour is that of the lower plates and the joints.
function plateArmour(figure)
{
    const part = partFor(figure, 'One', 5, 'Onepiece');
    const breastplate = cutBodice(figure, {ease: 9, shoulderEase: 5, hem: 706, neck: rect(-60, 200, 120, 196)});
    const faulds = [0, 1, 2].map(index => symmetric([
        [0, 690 + index * 44], [112 + index * 5, 690 + index * 44, 1], [122 + index * 6, 742 + index * 44, 1], [60, 756 + index * 44],
        [0, 760 + index * 44]
    ]));
    const leg = cutTrouserLeg(figure, {ease: 9, kneeEase: 9, hem: 1500, hemWidth: 44});
    const legs = bothSides(leg);
    const kneecaps = bothSides(union(ellipse(figure.knee[0] + 2, figure.knee[1], 37, 40)));
    const whole = union(breastplate, ...faulds, legs);
    part.addDyed('One', whole, onLegs(figure));
    part.addDyed('OneS',
        union(within(breastplate, symmetric([[0, 640], [120, 610, 1], [122, 720, 1], [0, 720]]),
                  brush([[0, 420], [2, 540], [0, 640]], 1, 5, 1), sideShade(breastplate, 12)),
            ...faulds.map((fauld, index) => subtract(fauld, move(fauld, 0, -9), index < 2 ? faulds[index + 1] : [])),
            subtract(faulds[0], move(faulds[0], 0, 7)),
            intersect(legs,
                union(subtract(grow(kneecaps, 5), kneecaps), legShade(leg), legShade(mirror(leg)), rect(-300, 1478, 600, 8),
                    bothSides(line([[10, 1010], [130, 990]], 5)))),
            intersect(union(faulds[0], faulds[1], faulds[2]), rect(-2.5, 706, 5, 160))),
        onLegs(figure));
    const rivets = bothSides(union(...[[96, 722], [104, 766], [112, 810]].map(([x, y]) => ellipse(x, y, 4))));
    const lightOnChest = within(breastplate, brush([[-76, 470], [-82, 530], [-70, 590]], 3, 9, 2));
    const lightOnKnees =
        union(brush([[-70, 1170], [-78, 1196], [-70, 1218]], 2, 6, 2), brush([[40, 1170], [34, 1196], [40, 1218]], 2, 6, 2));
    part.add(
        'OneM', [[rivets, '#E9EEF8'], [lightOnChest, '#FFFFFF', 0.34], [intersect(legs, lightOnKnees), '#FFFFFF', 0.34]], onLegs(figure));
    const gorget = symmetric([[0, 372], [40, 366, 1], [58, 384], [78, 402], [72, 430], [30, 452], [0, 458]]);
    part.addDyed('One_Neck', gorget, onTorso(figure));
    part.addDyed('One_NeckS', within(gorget, subtract(gorget, move(gorget, 0, -7)), brush([[-60, 402], [0, 420], [60, 402]], 2, 4, 2)),
        onTorso(figure));
    const sleeve = cutSleeve(figure, {ease: 9, shoulderEase: 5});
    const pauldron = union(curve([
        [figure.shoulder[0] - 40, figure.shoulder[1] + 10], [figure.shoulder[0] - 20, figure.shoulder[1] - 36],
        [figure.shoulder[0] + 16, figure.shoulder[1] - 40], [figure.shoulder[0] + 50, figure.shoulder[1] - 10],
        [figure.shoulder[0] + 56, figure.shoulder[1] + 42, 1], [figure.shoulder[0] + 8, figure.shoulder[1] + 54],
        [figure.shoulder[0] - 36, figure.shoulder[1] + 44, 1]
    ]));
    const elbowPlate = ellipse(figure.elbow[0] + 1, figure.elbow[1] + 2, 36, 32);
    part.pairDyed('One_UArm_*', union(sleeve.upper, pauldron));
    part.pairDyed('One_UArmS_*',
        union(subtract(pauldron, move(pauldron, 0, -8)),
            brush(
                [
                    [figure.shoulder[0] - 34, figure.shoulder[1] + 16], [figure.shoulder[0] + 10, figure.shoulder[1] + 24],
                    [figure.shoulder[0] + 52, figure.shoulder[1] + 12]
                ],
                2, 4.4, 2),
            intersect(sleeve.upper, subtract(move(pauldron, 0, 26), move(pauldron, 0, 18), pauldron)), sleeve.upperShade));
    part.pair('One_UArmM_*', [[
        brush(
            [
                [figure.shoulder[0] - 16, figure.shoulder[1] - 18], [figure.shoulder[0] + 6, figure.shoulder[1] - 28],
                [figure.shoulder[0] + 28, figure.shoulder[1] - 20]
            ],
            2, 7, 2),
        '#FFFFFF', 0.4
    ]]);
    part.pairDyed('One_FArm_*', union(sleeve.lower, elbowPlate));
    part.pairDyed('One_FArmS_*', union(subtract(elbowPlate, move(elbowPlate, 0, -6)), sleeve.cuff, sleeve.lowerShade));
}

// The second colour is that of stripes, undershirt and socks.
function baseballUniform(figure)
{
    const part = partFor(figure, 'One', 6, 'Onepiece');
    const neck = vNeck(figure, 46, 470);
    const shirt = cutBodice(figure, {ease: 7, hem: 776, hipWidth: 112, neck});
    const leg = cutTrouserLeg(figure, {ease: 10, kneeEase: 13, hem: 1300, hemWidth: 46});
    const legs = bothSides(leg);
    const socks =
        bothSides(intersect(grow(intersect(leftLeg(figure), rect(0, 1200, 300, 400)), 4), rect(0, 1280, 300, figure.ankle[1] + 4 - 1280)));
    const whole = union(shirt, legs);
    const sleeve = cutShortSleeve(figure, {shoulderEase: 4});
    const undershirt = cutSleeve(figure, {ease: 4, shoulderEase: 1});
    part.addDyed('One', whole, onLegs(figure));
    part.addDyed('OneS',
        union(intersect(shirt, union(rect(-13, 380, 26, 500), grow(neck, 10))),
            intersect(legs,
                bothSides(brush(
                    [[figure.torso[11][0] + 4, 800], [figure.outerLeg[3][0] + 14, 1120], [figure.outerLeg[3][0] + 6, 1300]], 10, 10, 10))),
            socks),
        onLegs(figure));
    part.add('OneM',
        [
            dim(union(intersect(sideShade(shirt, 12), shirt),
                intersect(legs,
                    union(legShade(leg), legShade(mirror(leg)), brush([[0, 790], [1, 850], [0, 905]], 3, 3.4, 3),
                        rect(-300, 1288, 600, 12))))),
            [intersect(whole, rect(-200, 766, 400, 24)), '#2B2C34'], [rect(-13, 768, 26, 20, 4), '#C9CDD8'],
            [dots([[0, 520], [0, 572], [0, 624], [0, 676], [0, 728]], 4.6), '#FFFFFF']
        ],
        onLegs(figure));
    part.pairDyed('One_UArm_*', sleeve.upper);
    part.pair('One_UArmM_*', [dim(sleeve.upperShade)]);
    part.pairDyed('One_UArmS_*',
        union(subtract(undershirt.upper, sleeve.upper),
            intersect(sleeve.upper, subtract(sleeve.upper, move(sleeve.upper, -1, -9)), rect(0, figure.shoulder[1] + 30, 400, 300))));
    part.pairDyed('One_FArmS_*', undershirt.lower);
    part.pair('One_FArmM_*', [dim(union(undershirt.lowerShade, undershirt.cuff), 0.16)]);
}

// The order fixes the ids in the tables: new ones go to the end.
drawAll(WOMAN, [summerDress, partyDress, womansHanbok]);
drawAll(MAN, [dungarees, mansHanbok]);
drawAll(WOMAN, [courtGown, starryDress, wideSleevedDress, braceSkirt]);
drawAll(MAN, [robe, courtRobe, plateArmour, baseballUniform]);
