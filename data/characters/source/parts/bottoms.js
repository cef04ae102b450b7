// Skirts and trousers. The variant _3 is worn under long coats, which a wide one would stick out of.
const {bothSides, brush, curve, ellipse, intersect, mirror, rect, symmetric, union} = require('../geometry');
const {drawAll, partFor} = require('../Part');
const {MAN, WOMAN} = require('../rig');
const {onLegs, onSkirt} = require('../weights');
const {legShade} = require('./bodies');
const {cutTrouserLeg, dim, folds, within} = require('./tailoring');

// "details" makes undyed shapes such as a belt from the trousers' own. A turn-up begins at the height turnUp.
function addTrousers(part, figure, leg, {variant = '', hasCrease = false, turnUp, details})
{
    const [kneeX] = figure.knee;
    const [waistX] = figure.torso[10];
    const [hipX] = figure.torso[11];
    const trousers = bothSides(leg);
    const crotch = brush([[0, 790], [1, 850], [0, 905]], 3, 3.4, 3);
    const pocket = brush([[waistX - 22, 764], [hipX - 14, 800], [hipX + 2, 830]], 2.4, 3.6, 2.4);
    const crease = brush([[kneeX + 4, 860], [kneeX, 1180], [figure.ankle[0], 1500]], 1, 3.2, 1);
    const kneeFold = brush([[kneeX - 16, 1196], [kneeX, 1206], [kneeX + 18, 1200]], 0.6, 4, 0.6);
    const shades = [
        legShade(leg), legShade(mirror(leg)), crotch, bothSides(pocket), ...(hasCrease ? [bothSides(crease)] : []),
        ...(turnUp ? [intersect(trousers, rect(-300, turnUp, 600, 200))] : []), bothSides(kneeFold)
    ];
    part.addDyed('Bottom' + variant, trousers, onLegs(figure));
    part.addDyed('BottomS' + variant, intersect(union(...shades), trousers), onLegs(figure));
    if (details)
        part.add('BottomM' + variant, details(trousers), onLegs(figure));
}

const leatherBelt = trousers => [[intersect(trousers, rect(-200, 700, 400, 62)), '#5A4038'], [rect(-13, 745, 26, 15, 3), '#D9B65C']];
const beltWithPin = trousers => [...leatherBelt(trousers), [rect(-8, 749, 16, 7, 1), '#5A4038']];
const waistband = (height, buttonY) =>
    trousers => [dim(intersect(trousers, rect(-200, 700, 400, height)), 0.14), [ellipse(0, buttonY, 5), '#D9B65C']];
const drawstring = (x, bottom) => bothSides(brush([[10, 758], [x, 790], [x - 3, bottom]], 3.4, 3.8, 3.4));

function pleatedSkirt(figure)
{
    const wide = symmetric([[0, 706], [75, 706, 1], [82, 744], [112, 830], [148, 1010], [146, 1016, 1], [0, 1034]]);
    const slim = symmetric([[0, 706], [75, 706, 1], [82, 744], [106, 830], [126, 1010], [124, 1016, 1], [0, 1034]]);
    const waist = brush([[-90, 744], [0, 752], [90, 744]], 3, 4, 3);
    const part = partFor(figure, 'Bottom', 1);
    for (const [variant, skirt, spread] of [['', wide, 1], ['_3', slim, 0.85]])
    {
        const pleats = [-4, -3, -2, -1, 0, 1, 2, 3, 4].map(
            pleat => brush([[pleat * 17, 752], [pleat * 26 * spread, 880], [pleat * 33 * spread, 1024]], 1, 6, 7, 0.7));
        part.addDyed('Bottom' + variant, skirt, onSkirt(figure, 0.3));
        part.addDyed('BottomS' + variant, within(skirt, ...pleats, waist), onSkirt(figure, 0.3));
    }
}

function womansJeans(figure)
{
    const leg = cutTrouserLeg(figure, {ease: 4, hem: 1486, hemWidth: 26, top: 712});
    addTrousers(partFor(figure, 'Bottom', 2), figure, leg, {turnUp: 1468, details: waistband(42, 732)});
}

function longSkirt(figure)
{
    const wide = symmetric([[0, 706], [75, 706, 1], [84, 748], [126, 860], [186, 1180], [204, 1330, 1], [120, 1350], [0, 1356]]);
    const slim = symmetric([[0, 706], [75, 706, 1], [84, 748], [106, 850], [110, 1180], [112, 1330, 1], [60, 1342], [0, 1344]]);
    const part = partFor(figure, 'Bottom', 3);
    for (const [variant, skirt, spread, shareOfLegs] of [['', wide, 1, 0.25], ['_3', slim, 0.55, 0.4]])
    {
        const lines = [-3, -2, -1, 0, 1, 2, 3].map(
            fold => brush([[fold * 16, 770], [fold * 36 * spread, 1000], [fold * 52 * spread, 1350]], 0.6, 7, 12 * spread, 0.8));
        part.addDyed('Bottom' + variant, skirt, onSkirt(figure, shareOfLegs));
        part.addDyed('BottomS' + variant, within(skirt, ...lines), onSkirt(figure, shareOfLegs));
    }
}

function womansShorts(figure)
{
    const leg = curve([[0, 712, 1], [76, 712, 1], [figure.torso[11][0] + 6, 812], [118, 976, 1], [10, 984, 1], [3, 910, 1], [0, 904, 1]]);
    addTrousers(partFor(figure, 'Bottom', 4), figure, leg, {turnUp: 962, details: beltWithPin});
}

function wideSlacks(figure)
{
    const leg = cutTrouserLeg(figure, {ease: 8, kneeEase: 14, hem: 1548, hemWidth: 52, top: 708});
    addTrousers(partFor(figure, 'Bottom', 5), figure, leg, {hasCrease: true, details: () => [[ellipse(0, 736, 4.6), '#E7DFD2']]});
}

function suitTrousers(figure)
{
    const leg = cutTrouserLeg(figure, {ease: 7, kneeEase: 6, hem: 1546, hemWidth: 36});
    addTrousers(partFor(figure, 'Bottom', 1), figure, leg, {hasCrease: true, details: beltWithPin});
}

function mansJeans(figure)
{
    const leg = cutTrouserLeg(figure, {ease: 5, kneeEase: 4, hem: 1530, hemWidth: 34});
    addTrousers(partFor(figure, 'Bottom', 2), figure, leg, {turnUp: 1508, details: waistband(62, 754)});
}

function wideTrousers(figure)
{
    const part = partFor(figure, 'Bottom', 3);
    const wide = cutTrouserLeg(figure, {ease: 16, kneeEase: 26, hem: 1552, hemWidth: 66});
    const slim = cutTrouserLeg(figure, {ease: 8, hem: 1546, hemWidth: 40});
    addTrousers(part, figure, wide, {hasCrease: true, details: beltWithPin});
    addTrousers(part, figure, slim, {variant: '_3', hasCrease: true, details: leatherBelt});
}

function mansShorts(figure)
{
    const leg =
        curve([[0, 742, 1], [108, 742, 1], [figure.torso[11][0] + 8, 812], [126, 1130, 1], [14, 1136, 1], [3, 910, 1], [0, 904, 1]]);
    addTrousers(partFor(figure, 'Bottom', 4), figure, leg, {turnUp: 1112, details: () => [[drawstring(12, 818), '#F4F1EC']]});
}

function trackPants(figure)
{
    const leg = cutTrouserLeg(figure, {ease: 12, hem: 1500, hemWidth: 26});
    const stripes =
        bothSides(brush([[figure.torso[11][0] + 3, 800], [figure.outerLeg[3][0] + 8, 1120], [figure.ankle[0] + 18, 1480]], 9, 9, 9));
    const details = trousers => [[drawstring(13, 822), '#F4F1EC'], [intersect(trousers, stripes), '#F4F1EC', 0.9]];
    addTrousers(partFor(figure, 'Bottom', 5), figure, leg, {turnUp: 1476, details});
}

// A full skirt from the chest.
function chima(figure)
{
    const part = partFor(figure, 'Bottom', 6);
    const wideSkirt =
        symmetric([[0, 556], [92, 556, 1], [108, 640], [168, 860], [214, 1200], [224, 1500], [210, 1528, 1], [100, 1546], [0, 1550]]);
    const slimSkirt =
        symmetric([[0, 556], [92, 556, 1], [100, 640], [122, 860], [132, 1200], [136, 1500], [128, 1528, 1], [60, 1542], [0, 1546]]);
    const asSkirt = onSkirt(figure, 0.12);
    for (const [variant, skirt, spread] of [['', wideSkirt, 1], ['_3', slimSkirt, 0.6]])
    {
        part.addDyed('Bottom' + variant, skirt, asSkirt);
        part.addDyed('BottomS' + variant,
            union(folds(skirt, {top: 612, bottom: 1545, topWidth: 70, bottomWidth: 190 * spread, count: 4, thickness: 8}),
                within(skirt, rect(-200, 556, 400, 17))),
            asSkirt);
    }
}

// The order fixes the ids in the tables: new ones go to the end.
drawAll(WOMAN, [pleatedSkirt, womansJeans, longSkirt, womansShorts, wideSlacks]);
drawAll(MAN, [suitTrousers, mansJeans, wideTrousers, mansShorts, trackPants]);
drawAll(WOMAN, [chima]);
