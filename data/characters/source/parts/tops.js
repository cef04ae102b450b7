// What is worn above the waist, below an outer.
const {bothSides, brush, curve, ellipse, grow, intersect, line, move, rect, subtract, symmetric, union} = require('../geometry');
const {drawAll, partFor} = require('../Part');
const {MAN, WOMAN} = require('../rig');
const {onTorso} = require('../weights');
const {chinShade, torso} = require('./bodies');
const {
    addSleeves,
    addTrimmedSleeves,
    cutBodice,
    cutJeogori,
    cutShortSleeve,
    cutSleeve,
    dim,
    dots,
    offShoulderNeck,
    roundNeck,
    sideFolds,
    sideShade,
    vNeck,
    within
} = require('./tailoring');

const hipLength = figure => figure === WOMAN ? {hem: 806, hipWidth: 104} : {hem: 822, hipWidth: 116};

function vNeckKnit(figure)
{
    const dy = figure.headY - 15;
    const {hem, hipWidth} = hipLength(figure);
    const folds = sideFolds(figure);
    const part = partFor(figure, 'Top', 1);
    const bodice = cutBodice(figure, {ease: 5, hem, hipWidth, neck: vNeck(figure, 46, 494 + dy)});
    const band = intersect(subtract(bodice, subtract(bodice, grow(vNeck(figure, 46, 494 + dy), 13))), rect(-90, 400 + dy, 180, 140));
    const sleeve = cutSleeve(figure, {ease: 6, shoulderEase: 1});
    const ribs = intersect(bodice,
        union(...Array.from({length: 15}, (_, index) => line([[-112 + index * 16, hem - 24], [-112 + index * 16, hem + 10]], 2.4))));
    part.addDyed('Top', bodice, onTorso(figure));
    part.addDyed('TopS', intersect(union(band, sideShade(bodice), ribs, intersect(folds, bodice)), bodice), onTorso(figure));
    addSleeves(part, 'Top', sleeve);
}

const shirtCollar = dy =>
    bothSides(curve([[37, 402 + dy, 1], [62, 424 + dy, 1], [45, 482 + dy, 1], [3, 465 + dy, 1], [22, 440 + dy]], true, 0.4));

// The two seams beside the buttons.
const placket = dy => subtract(rect(-9, 466 + dy, 18, 400), rect(-6.6, 0, 13.2, 2000));

const shirtButtons = (dy, count) => dots(Array.from({length: count}, (_, index) => [0, 500 + dy + index * 62]), 4.6);

const cutShirt = (figure, hem) => cutBodice(figure, {ease: 4, hem, neck: vNeck(figure, 42, 461 + figure.headY)});

function addShirtCollar(part, figure, dy)
{
    const collar = shirtCollar(dy);
    part.addDyed('Top_Neck', collar, onTorso(figure));
    part.addDyed('Top_NeckS', subtract(collar, move(grow(collar, -1), 0, -5)), onTorso(figure));
}

// Women wear a ribbon with it.
function ribbonShirt(figure)
{
    const isWoman = figure === WOMAN;
    const dy = figure.headY - 15;
    const part = partFor(figure, 'Top', 2);
    const shirt = cutShirt(figure, isWoman ? 728 : 768);
    part.addDyed('Top_Inner', shirt, onTorso(figure));
    part.addDyed('Top_InnerS', within(shirt, sideShade(shirt), placket(dy), intersect(sideFolds(figure), shirt)), onTorso(figure));
    part.add('Top_InnerM', [[shirtButtons(dy, 6), isWoman ? '#B9A7AE' : '#AEB4C4']], onTorso(figure));
    addShirtCollar(part, figure, dy);
    if (isWoman)
    {
        const y = 474 + dy;
        const loops = [1, -1].map(sign => curve([[0, y], [-30 * sign, y - 16], [-34 * sign, y + 14]], true, 0.8));
        const ends = [1, -1].map(sign => [[[-3 * sign, y], [-15 * sign, y + 56], [-2 * sign, y + 46]]]);
        part.add('Top_NeckM', [[union(...loops, ...ends), '#C9506A'], [ellipse(0, y, 7, 8), '#A83C55']], onTorso(figure));
    }
    addSleeves(part, 'Top', cutSleeve(figure, {ease: 6, shoulderEase: 1}));
}

function plainShirt(figure)
{
    const dy = figure.headY - 15;
    const part = partFor(figure, 'Top', 8);
    const shirt = cutShirt(figure, 728);
    const fold = bothSides(brush([[84, 590], [76, 624], [68, 668]], 0.8, 4, 0.8));
    part.addDyed('Top_Inner', shirt, onTorso(figure));
    part.addDyed('Top_InnerS', within(shirt, sideShade(shirt), placket(dy), fold), onTorso(figure));
    part.add('Top_InnerM', [[shirtButtons(dy, 4), '#B4B2BE']], onTorso(figure));
    addShirtCollar(part, figure, dy);
    addSleeves(part, 'Top', cutSleeve(figure, {ease: 6, shoulderEase: 1}));
}

// Its sleeves are rolled up to the elbow.
function rolledShirt(figure)
{
    const dy = figure.headY - 15;
    const part = partFor(figure, 'Top', 7);
    const shirt = cutShirt(figure, 768);
    const fold = bothSides(brush([[104, 590], [96, 630], [88, 668]], 0.8, 4, 0.8));
    part.addDyed('Top_Inner', shirt, onTorso(figure));
    part.addDyed('Top_InnerS', within(shirt, sideShade(shirt), placket(dy), fold), onTorso(figure));
    part.add('Top_InnerM', [[shirtButtons(dy, 5), '#AEB4C4']], onTorso(figure));
    addShirtCollar(part, figure, dy);
    addSleeves(part, 'Top', cutSleeve(figure, {ease: 6, shoulderEase: 1, length: 'elbow'}));
}

// The second colour is that of the lines.
function checkedShirt(figure)
{
    const dy = figure.headY - 15;
    const part = partFor(figure, 'Top', 8);
    const shirt = cutShirt(figure, 768);
    const sleeve = cutSleeve(figure, {ease: 6, shoulderEase: 1});
    const columns = Array.from({length: 12}, (_, index) => rect(-143 + index * 26, 300, 6, 900));
    const rows = Array.from({length: 22}, (_, index) => rect(-300, 380 + index * 26, 600, 6));
    const grid = union(...columns, ...rows);
    part.addDyed('Top_Inner', shirt, onTorso(figure));
    part.addDyed('Top_InnerS', intersect(grid, shirt), onTorso(figure));
    part.add('Top_InnerM', [dim(within(shirt, sideShade(shirt), placket(dy))), [shirtButtons(dy, 5), '#FFFFFF']], onTorso(figure));
    addShirtCollar(part, figure, dy);
    part.pairDyed('Top_UArm_*', sleeve.upper);
    part.pairDyed('Top_UArmS_*', intersect(move(grid, 4, 4), sleeve.upper));
    part.pairDyed('Top_FArm_*', sleeve.lower);
    part.pairDyed('Top_FArmS_*', intersect(move(grid, 8, 10), sleeve.lower));
}

function stripedTShirt(figure)
{
    const dy = figure.headY - 15;
    const {hem, hipWidth} = hipLength(figure);
    const part = partFor(figure, 'Top', 3);
    const neck = roundNeck(figure, 50, 462 + dy);
    const bodice = cutBodice(figure, {ease: 5, hem: hem - 6, hipWidth: hipWidth + 2, neck});
    const sleeve = cutShortSleeve(figure, {shoulderEase: 3});
    const neckband = intersect(bodice, grow(neck, 8));
    const stripes = [];
    for (let y = 520 + dy; y < hem - 30; y += 44)
        stripes.push(curve([[-200, y], [0, y + 6], [200, y], [200, y + 17], [0, y + 23], [-200, y + 17]], true, 0.3));
    part.addDyed('Top', bodice, onTorso(figure));
    part.addDyed('TopS', intersect(union(...stripes, neckband), bodice), onTorso(figure));
    part.add('TopM', [[intersect(sideShade(bodice, 11), bodice), '#2A2440', 0.1]], onTorso(figure));
    part.pairDyed('Top_UArm_*', sleeve.upper);
    part.pairDyed('Top_UArmS_*', intersect(move(rect(-200, 0, 400, 17), 0, figure.shoulder[1] + 42), sleeve.upper));
    part.pair('Top_UArmM_*', [[sleeve.upperShade, '#2A2440', 0.12]]);
}

function hoodie(figure)
{
    const dy = figure.headY - 15;
    const {hem, hipWidth} = hipLength(figure);
    const part = partFor(figure, 'Top', 4);
    const neck = roundNeck(figure, 44, 456 + dy);
    const bodice = cutBodice(figure, {ease: 13, shoulderEase: 5, hem: hem + 16, hipWidth: hipWidth + 14, neck});
    const sleeve = cutSleeve(figure, {ease: 12, shoulderEase: 5});
    const hood = subtract(symmetric([[0, 404 + dy], [52, 400 + dy], [88, 424 + dy], [84, 462 + dy], [44, 492 + dy], [0, 504 + dy]]),
        symmetric([[0, 380 + dy], [40, 386 + dy], [45, 420 + dy], [30, 454 + dy], [0, 470 + dy]]));
    const pocket = [[[-62, hem - 118], [62, hem - 118], [86, hem - 40], [86, hem - 14], [-86, hem - 14], [-86, hem - 40]]];
    const band = rect(-300, hem - 10, 600, 60);
    part.addDyed('Top_Back', symmetric([[0, 372 + dy], [60, 384 + dy], [92, 430 + dy], [60, 470 + dy], [0, 480 + dy]]), onTorso(figure));
    part.addDyed('Top_BackS', symmetric([[0, 374 + dy], [58, 386 + dy], [88, 430 + dy], [58, 468 + dy], [0, 478 + dy]]), onTorso(figure));
    part.addDyed('Top', bodice, onTorso(figure));
    part.addDyed('TopS',
        intersect(union(sideShade(bodice, 15), band, subtract(pocket, grow(pocket, -4)),
                      brush([[-60, 520 + dy], [-20, 530 + dy], [30, 524 + dy]], 0.6, 5, 0.6)),
            bodice),
        onTorso(figure));
    part.addDyed('Top_Neck', hood, onTorso(figure));
    part.addDyed('Top_NeckS',
        intersect(hood, union(brush([[-80, 452 + dy], [-40, 482 + dy], [0, 491 + dy], [40, 482 + dy], [80, 452 + dy]], 1, 6, 1))),
        onTorso(figure));
    part.add('Top_NeckM',
        [[bothSides(union(brush([[20, 480 + dy], [24, 510 + dy], [21, 552 + dy]], 3.6, 4, 3.6), rect(18, 548 + dy, 7, 13, 3))), '#F4F1EC']],
        onTorso(figure));
    addSleeves(part, 'Top', sleeve);
}

// An off-the-shoulder knit, or a shirt with a deep neck. It brings its own torso, which hides the one of the body.
function bareShoulders(figure)
{
    const isWoman = figure === WOMAN;
    const dy = figure.headY - 15;
    const {hem, hipWidth} = hipLength(figure);
    const folds = sideFolds(figure);
    const part = partFor(figure, 'Top', 5);
    const skin = torso(figure);
    let bodice;
    let sleeve;
    if (isWoman)
    {
        const neck = offShoulderNeck(524);
        bodice = cutBodice(figure, {ease: 7, hem: hem - 4, hipWidth: hipWidth + 4, neck});
        sleeve = cutSleeve(figure, {ease: 9, shoulderEase: 1});
        const aboveShoulders = rect(-400, 0, 800, 496);
        sleeve.upper = subtract(sleeve.upper, aboveShoulders);
        sleeve.upperShade = subtract(sleeve.upperShade, aboveShoulders);
        const frill = symmetric([[0, 508], [60, 500], [106, 488], [129, 491], [130, 522], [104, 536], [50, 548], [0, 552]]);
        part.addDyed('Top_Neck', frill, onTorso(figure));
        part.addDyed('Top_NeckS',
            intersect(frill,
                union(subtract(frill, move(frill, 0, -7)),
                    ...[-100, -66, -33, 0, 33, 66, 100].map(x => brush([[x, 512], [x * 0.98, 526], [x * 0.97, 540]], 0.6, 3.6, 0.6)))),
            onTorso(figure));
    }
    else
    {
        const neck = vNeck(figure, 46, 560 + dy);
        bodice = cutBodice(figure, {ease: 6, hem, hipWidth, neck});
        sleeve = cutSleeve(figure, {ease: 8, shoulderEase: 3});
        part.addDyed('Top_Neck', intersect(bodice, grow(neck, 9)), onTorso(figure));
        part.addDyed('Top_NeckS', subtract(intersect(bodice, grow(neck, 9)), grow(neck, 5)), onTorso(figure));
    }
    const collarbones = bothSides(union(brush([[13, 447 + dy], [42, 445 + dy], [74, 454 + dy]], 1, 4, 1)));
    part.addDyed('Top_Torso', intersect(skin, rect(-300, 0, 600, 840)), onTorso(figure));
    part.addDyed('Top_TorsoS',
        union(chinShade(dy), collarbones, ...(isWoman ? [] : [brush([[0, 500 + dy], [1, 530 + dy], [0, 556 + dy]], 0.6, 3.4, 0.6)])),
        onTorso(figure));
    part.addDyed('Top', bodice, onTorso(figure));
    part.addDyed('TopS', intersect(union(sideShade(bodice), intersect(folds, bodice)), bodice), onTorso(figure));
    addSleeves(part, 'Top', sleeve);
}

function puffBlouse(figure)
{
    const dy = figure.headY - 15;
    const folds = sideFolds(figure);
    const part = partFor(figure, 'Top', 6);
    const neck = roundNeck(figure, 46, 446 + dy);
    const bodice = cutBodice(figure, {ease: 4, hem: 728, neck});
    const sleeve = cutSleeve(figure, {ease: 8, length: 'elbow', puff: 9});
    const collar =
        curve([[6, 452 + dy, 1], [30, 436 + dy], [42, 418 + dy], [66, 430 + dy], [70, 462 + dy], [36, 478 + dy], [10, 468 + dy]]);
    const frills = bothSides(brush([[14, 480 + dy], [17, 560 + dy], [14, 640 + dy]], 5, 11, 5));
    part.addDyed('Top_Inner', bodice, onTorso(figure));
    part.addDyed('Top_InnerS', intersect(union(sideShade(bodice), frills, intersect(folds, bodice)), bodice), onTorso(figure));
    part.add('Top_InnerM', [[union(...[500, 540, 580, 620, 660].map(y => ellipse(0, y + dy, 4.2))), '#D9A441']], onTorso(figure));
    part.addDyed('Top_Neck', bothSides(collar), onTorso(figure));
    part.addDyed('Top_NeckS', subtract(bothSides(collar), grow(bothSides(collar), -4.5)), onTorso(figure));
    addSleeves(part, 'Top', sleeve);
}

function turtleneck(figure)
{
    const dy = figure.headY - 15;
    const {hem, hipWidth} = hipLength(figure);
    const folds = sideFolds(figure);
    const part = partFor(figure, 'Top', 6);
    const bodice = cutBodice(figure, {ease: 5, hem, hipWidth, neck: rect(-60, 200, 120, 218 + dy)});
    const sleeve = cutSleeve(figure, {ease: 6, shoulderEase: 1});
    const roll = symmetric([[0, 372 + dy], [36, 370 + dy], [44, 378 + dy], [46, 420 + dy], [40, 434 + dy], [0, 440 + dy]]);
    part.addDyed('Top', bodice, onTorso(figure));
    part.addDyed('TopS', intersect(union(sideShade(bodice), intersect(folds, bodice)), bodice), onTorso(figure));
    part.addDyed('Top_Neck', roll, onTorso(figure));
    part.addDyed('Top_NeckS',
        intersect(roll,
            union(brush([[-44, 402 + dy], [0, 410 + dy], [44, 402 + dy]], 2, 5, 2),
                brush([[-36, 374 + dy], [0, 386 + dy], [36, 374 + dy]], 8, 13, 8))),
        onTorso(figure));
    addSleeves(part, 'Top', sleeve);
}

// The second colour is that of collar, cuffs and ribbon.
function jeogori(figure)
{
    const part = partFor(figure, 'Top', 7);
    const jacket = cutJeogori(figure);
    const sleeve = cutSleeve(figure, {ease: 12, shoulderEase: 4});
    const collar = union(line([[-46, 413], [-8, 492], [12, 545]], 15), line([[46, 413], [6, 496]], 15));
    const collarEdge = union(line([[-45, 411], [-14, 474]], 8), line([[45, 411], [14, 474]], 8));
    part.addDyed('Top', jacket, onTorso(figure));
    part.add('TopM', [dim(intersect(sideShade(jacket, 12), jacket))], onTorso(figure));
    const ribbon = union(curve([[8, 540], [-28, 526], [-40, 548], [-20, 556]]), brush([[8, 542], [16, 620], [8, 742]], 13, 15, 17),
        brush([[4, 542], [-8, 610], [-12, 690]], 12, 13, 15));
    part.addDyed('Top_NeckS', union(intersect(collar, grow(jacket, 2)), ribbon), onTorso(figure));
    part.add('Top_NeckM',
        [
            [intersect(collarEdge, grow(jacket, 3)), '#FFFFFF'], dim(brush([[13, 570], [19, 640], [13, 736]], 0.8, 4, 3), 0.25),
            dim(intersect(ellipse(3, 541, 9, 10), ribbon), 0.25)
        ],
        onTorso(figure));
    addTrimmedSleeves(part, 'Top', sleeve, sleeve.cuff);
}

// The order fixes the ids in the tables: new ones go to the end.
drawAll(WOMAN, [vNeckKnit, ribbonShirt, stripedTShirt, hoodie, bareShoulders, puffBlouse]);
drawAll(MAN, [vNeckKnit, ribbonShirt, stripedTShirt, hoodie, bareShoulders, turtleneck]);
drawAll(WOMAN, [jeogori, plainShirt]);
drawAll(MAN, [rolledShirt, checkedShirt]);
