// The asset of a rig: its bones, all slots, the signs of a mood, the outlines that hats clip hair to, and the animations.
const {Part} = require('./Part');
const {brush, curve, ellipse, intersect, line, move, rect, rotate, symmetric, union} = require('./geometry');
const {jsonLines, rounded, save} = require('./output');
const {DRAW_ORDER, EFFECT_BONES, ROOT_Y, SLOTS, boneOfSlot, toBone} = require('./rig');

const WHITE = '#ffffff';
const GLOOM = '#4B5AA0';
const WATER = '#8FD3F4';

function blush()
{
    const cheeks = union(ellipse(56, 310, 21.5, 12.5), ellipse(-56, 310, 21.5, 12.5));
    const strokes = union(...[-67, -56, -45, 45, 56, 67].map(x => line([[x + 3, 305], [x - 3, 315]], 2.6)));
    return [[cheeks, '#F2606E', 0.5], [strokes, '#D84F60', 0.75]];
}

// A shadow that comes down over the forehead in waves.
function gloom()
{
    const forehead = intersect(symmetric([[0, 148], [50, 158], [86, 190], [98, 236], [96, 270], [0, 280]]), rect(-200, 100, 400, 200));
    const downTo = (y, depth) => {
        const wave = curve([[-120, y - 20], [-80, y + depth], [-40, y + 2], [0, y + depth], [40, y + 2], [80, y + depth], [120, y - 20]]);
        return intersect(forehead, union(rect(-200, 100, 400, y - 100), wave));
    };
    const strokes = [-60, -46, -32, 32, 46, 60].map((x, index) => brush([[x, 188], [x, 212], [x, 236 - (index % 3) * 8]], 2.6, 2.6, 0.8));
    return [
        [downTo(246, 9), GLOOM, 0.17], [downTo(222, 8), GLOOM, 0.19], [downTo(196, 7), GLOOM, 0.22], [union(...strokes), '#3B4680', 0.4]
    ];
}

const drop = (x, y, size) => curve([
    [x, y - 15 * size, 1], [x + 8.5 * size, y + 1 * size], [x + 6 * size, y + 9 * size], [x, y + 11.5 * size], [x - 6 * size, y + 9 * size],
    [x - 8.5 * size, y + 1 * size]
]);

const tear = sign => [[drop(64 * sign, 312, 1.2), WATER], [ellipse(64 * sign - 3, 316, 2.4, 4.2), WHITE, 0.9]];
const sweat = () => [[drop(98, 214, 1.25), WATER], [ellipse(95, 218, 2.6, 4.6), WHITE, 0.9]];

function anger()
{
    const vein = brush([[5, -17], [7, -7], [17, -5]], 4, 5.4, 4);
    return [[move(union(...[0, 90, 180, 270].map(degrees => rotate(vein, degrees))), 74, 150), '#E5384F']];
}

function sparks()
{
    const spark = (x, y, size) => curve(
        [
            [x, y - 15 * size, 1], [x + 3 * size, y - 3 * size], [x + 13 * size, y, 1], [x + 3 * size, y + 3 * size], [x, y + 15 * size, 1],
            [x - 3 * size, y + 3 * size], [x - 13 * size, y, 1], [x - 3 * size, y - 3 * size]
        ],
        true, 0.2);
    return [[union(spark(132, 168, 1.2), spark(152, 206, 0.7), spark(-136, 190, 1)), '#FFD873']];
}

// Hair under a hat shows only below this outline, which runs along the hat's rim. "rise" lifts its middle.
const belowHat = rise => [[-420, 1300], [-420, 300], [-190, 222 - rise], [-128, 200 - rise], [-92, 188 - rise], [-48, 179 - rise],
    [0, 176 - rise], [48, 179 - rise], [92, 188 - rise], [128, 200 - rise], [190, 222 - rise], [420, 300], [420, 1300]];

const slotBelow = slot => DRAW_ORDER[DRAW_ORDER.indexOf(slot) - 1];

function boneForFile(bone, bones)
{
    const parent = bones.get(bone.parent) || {x: 0, y: ROOT_Y, rotation: 0};
    const [x, y] = toBone(parent, bone.x, bone.y);
    const numbers = Object.entries({x, y, rotation: bone.rotation - parent.rotation}).filter(([, number]) => number);
    return {
        name: bone.name,
        ...(bone.parent && {parent: bone.parent}),
        ...Object.fromEntries(numbers.map(([key, number]) => [key, rounded(number)]))
    };
}

// Signs of a mood and all hands but the usual one are there from the start, and transparent.
function slotForFile(name)
{
    const isOtherHand = /_Hand/.test(name) && !/Hand(_Inner)?[SM]?_[LR]$/.test(name);
    const slot = {name, bone: boneOfSlot(name)};
    if (name in EFFECT_BONES)
        return {...slot, attachment: name, color: 'FFFFFF00'};
    return isOtherHand ? {...slot, color: 'FFFFFF00'} : slot;
}

function saveRig(figure, animations)
{
    const part = new Part(figure.folder, 'Bone', 'Bone', figure);
    const addToFace = (slot, shapes) => part.add(slot, shapes.map(([shape, ...look]) => [move(shape, 0, figure.headY), ...look]));
    addToFace('fx_blush', blush());
    addToFace('fx_gloom', gloom());
    addToFace('fx_tear_L', tear(1));
    addToFace('fx_tear_R', tear(-1));
    addToFace('fx_sweat', sweat());
    addToFace('fx_anger', anger());
    addToFace('fx_spark', sparks());
    const {pages, attachments} = part.build();

    const head = part.bones.get('head');
    const hatClipping = (slot, rise, end) => ({
        slot,
        name: slot,
        type: 'clipping',
        end,
        vertices: belowHat(rise).flatMap(([x, y]) => toBone(head, x, y + figure.headY).map(rounded))
    });
    attachments.push(hatClipping('hatClipping', 0, slotBelow('Hat')), hatClipping('hatClipping_back', 6, slotBelow('Muffler_Back')));

    const bones = [...part.bones.values()].map(bone => boneForFile(bone, part.bones));
    const slots = [...SLOTS, ...Object.keys(EFFECT_BONES)].map(slotForFile);
    const drawOrder = DRAW_ORDER.map(name => slots.findIndex(slot => slot.name === name));
    const animationLines = Object.entries(animations).map(([name, animation]) => JSON.stringify(name) + ':' + JSON.stringify(animation));
    const members = [
        '"format":"part-skeleton 1"', '"name":"Bone_SkeletonData"', `"pages":${JSON.stringify(pages)}`, `"bones":${jsonLines(bones)}`,
        `"slots":${jsonLines(slots)}`, `"drawOrder":${JSON.stringify(drawOrder)}`,
        `"skins":[{"name":"default","attachments":${jsonLines(attachments)}}]`, `"animations":{\n${animationLines.join(',\n')}\n}`
    ];
    save(figure.folder, 'Bone_SkeletonData.json', `{${members.join(',\n')}}\n`);
}

module.exports = {saveRig};
