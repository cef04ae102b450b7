// Shoes and socks. They lie below skirts and trousers.
const {bothSides, curve, grow, intersect, line, move, rect, scale, subtract, union} = require('../geometry');
const {drawAll, partFor} = require('../Part');
const {MAN, WOMAN} = require('../rig');
const {onLegs} = require('../weights');
const {leftLeg} = require('./bodies');
const {within} = require('./tailoring');

// Places what is drawn around the ankle of a woman's left foot.
const atAnkle = (figure, shape) => move(scale(shape, figure === WOMAN ? 1 : 1.16, 1), ...figure.ankle);

// The left leg from a height down to the foot, a little wider than it is.
function coverLeg(figure, top, ease)
{
    const belowHip = intersect(leftLeg(figure), rect(0, 900, 300, 800));
    return intersect(grow(belowHip, ease), rect(-10, top, 300, figure.ankle[1] + 30 - top));
}

function sneakers(figure)
{
    const place = shape => atAnkle(figure, shape);
    const upper = place(curve([[-19, 6, 1], [19, 6, 1], [25, 40], [25, 66], [0, 74], [-21, 66], [-20, 40]]));
    const toe = place(curve([[-17, 52], [0, 46], [18, 52], [20, 72], [-18, 72]]));
    const sole = intersect(place(curve([[-24, 58], [27, 58], [27, 74], [0, 82], [-24, 74]])), rect(0, 0, 300, 3000));
    const laces = [16, 26, 36].map(y => place(line([[-9, y], [10, y + 2]], 3.4)));
    const sock = subtract(coverLeg(figure, figure.ankle[1] - 30, 1.5), upper);
    const part = partFor(figure, 'Shoes', 1, 'BodyAcc');
    part.addDyed('BodyAcc_Torso', bothSides(upper), onLegs(figure));
    part.addDyed('BodyAcc_TorsoS', bothSides(intersect(toe, upper)), onLegs(figure));
    part.add('BodyAcc_TorsoM', [[bothSides(sock), '#FFFFFF'], [bothSides(sole), '#F6F4F0'], [bothSides(union(...laces)), '#F6F4F0']],
        onLegs(figure));
}

// Women's have knee socks.
function loafers(figure)
{
    const place = shape => atAnkle(figure, shape);
    const isWoman = figure === WOMAN;
    const top = isWoman ? 1262 : figure.ankle[1] - 120;
    const upper = place(curve([[-20, 30, 1], [20, 30, 1], [25, 46], [23, 68], [0, 76], [-20, 68], [-21, 46]]));
    const strapAndSole = union(place(line([[-24, 46], [0, 52], [26, 46]], 7)), place(rect(-30, 70, 60, 20)));
    const sock = coverLeg(figure, top, 2);
    const stripe = intersect(sock, rect(0, isWoman ? top + 6 : top + 8, 300, 7));
    const part = partFor(figure, 'Shoes', 2, 'BodyAcc');
    part.addDyed('BodyAcc_Torso', bothSides(upper), onLegs(figure));
    part.addDyed('BodyAcc_TorsoS', bothSides(intersect(strapAndSole, upper)), onLegs(figure));
    part.add('BodyAcc_TorsoM', [[bothSides(subtract(sock, upper)), '#F4F1EC'], [bothSides(stripe), '#C9506A']], onLegs(figure));
}

function boots(figure)
{
    const place = shape => atAnkle(figure, shape);
    const top = figure === WOMAN ? 1250 : figure.ankle[1] - 150;
    const shoe = place(curve([[-17, -10, 1], [17, -10, 1], [26, 40], [25, 68], [0, 77], [-22, 68], [-20, 40]]));
    const boot = union(coverLeg(figure, top, 3), shoe); // Wider, and it outlines narrow trousers, which stand off the leg by 4.
    const instep = place(line([[-24, 30], [0, 38], [26, 30]], 4));
    const sole = intersect(place(curve([[-24, 66], [27, 66], [27, 78], [0, 84], [-24, 78]])), rect(0, 0, 300, 3000));
    const part = partFor(figure, 'Shoes', 3, 'BodyAcc');
    part.addDyed('BodyAcc_Torso', bothSides(boot), onLegs(figure));
    part.addDyed('BodyAcc_TorsoS', bothSides(within(boot, subtract(boot, move(boot, 8, 0)), instep, rect(0, top, 300, 9))), onLegs(figure));
    part.add('BodyAcc_TorsoM', [[bothSides(sole), '#3A2F2A']], onLegs(figure));
}

// The order fixes the ids in the tables: new ones go to the end.
drawAll(WOMAN, [sneakers, loafers, boots]);
drawAll(MAN, [sneakers, loafers, boots]);
