// The rigs of both figures: measures, bones, slots and their order. Places are pixels of a drawing, as in geometry.js.
const fs = require('fs');
const path = require('path');

const PIXELS_PER_UNIT = 64;
const ROOT_Y = 1140;
const SLOTS = fs.readFileSync(path.join(__dirname, 'slots.txt'), 'utf8').trim().split('\n');

// Joints and radii are those of the left side, which the viewer sees on the right. "torso" is the right half of the bare torso's outline,
// from the neck to the hip. Heads are drawn for the woman; headY says how much further down the figure's own is.
const WOMAN = {
    letter: 'F',
    folder: 'FBody',
    headY: 0,
    shoulder: [103, 474],
    elbow: [125, 664],
    wrist: [142, 832],
    shoulderRadius: 25,
    elbowRadius: 19,
    wristRadius: 13.5,
    handSize: 1.1,
    torso: [
        [37, 366], [38, 406], [53, 425], [87, 437], [114, 453], [112, 494], [99, 545], [95, 585], [84, 630], [71, 688], [80, 748],
        [100, 812], [105, 860]
    ],
    waistWidth: 71,
    thigh: [50, 862],
    knee: [46, 1186],
    ankle: [43, 1506],
    outerLeg: [[105, 860], [101, 950], [86, 1080], [70, 1180], [68, 1240], [70, 1290], [62, 1390], [53, 1500], [53, 1520]],
    innerLeg: [[9, 880], [12, 980], [17, 1090], [24, 1180], [22, 1240], [18, 1290], [25, 1390], [33, 1500], [33, 1520]]
};
const MAN = {
    letter: 'M',
    folder: 'MBody',
    headY: -26,
    shoulder: [131, 462],
    elbow: [154, 656],
    wrist: [171, 836],
    shoulderRadius: 33,
    elbowRadius: 24,
    wristRadius: 17,
    handSize: 1.28,
    torso: [
        [39, 336], [41, 380], [61, 399], [112, 416], [146, 436], [144, 484], [127, 540], [121, 600], [113, 650], [106, 690], [103, 748],
        [106, 812], [108, 860]
    ],
    waistWidth: 103,
    thigh: [54, 866],
    knee: [54, 1196],
    ankle: [52, 1520],
    outerLeg: [[108, 860], [108, 950], [98, 1080], [84, 1190], [82, 1250], [83, 1300], [76, 1400], [67, 1512], [67, 1532]],
    innerLeg: [[8, 890], [12, 980], [18, 1090], [27, 1190], [25, 1250], [22, 1300], [30, 1400], [38, 1512], [38, 1532]]
};

// The place of a point in the space of a bone, in units, with y upwards.
function toBone(bone, x, y)
{
    const dx = (x - bone.x) / PIXELS_PER_UNIT;
    const dy = (bone.y - y) / PIXELS_PER_UNIT;
    const cos = Math.cos(bone.rotation * Math.PI / 180);
    const sin = Math.sin(bone.rotation * Math.PI / 180);
    return [dx * cos + dy * sin, dy * cos - dx * sin];
}

// All bones by name, parents first, with their places in the drawing.
function bonesOf(figure)
{
    const bones = new Map();
    const add = (name, parent, x, y, rotation = 0) => bones.set(name, {name, parent, x, y, rotation});
    const addToHead = (name, parent, x, y, rotation) => add(name, parent, x, y + figure.headY, rotation);

    add('root', null, 0, ROOT_Y);
    add('hips', 'root', 0, 800);
    add('spine', 'hips', 0, 690);
    add('chest', 'spine', 0, 590);
    addToHead('neck', 'chest', 0, 425);
    addToHead('head', 'neck', 0, 337);
    addToHead('face', 'head', 0, 300, 90);
    addToHead('eyes', 'face', 0, 277);
    addToHead('eyebrow', 'face', 0, 230);
    addToHead('nose', 'face', 0, 306);
    addToHead('mouth', 'face', 0, 339);
    addToHead('beard', 'face', 0, 352);
    for (const [side, sign] of [['L', 1], ['R', -1]])
    {
        addToHead('eye_' + side, 'eyes', 48 * sign, 277);
        addToHead('pupil_' + side, 'eye_' + side, 48 * sign, 277);
        addToHead('lid_' + side, 'eye_' + side, 48 * sign, 262);
        addToHead('llid_' + side, 'eye_' + side, 48 * sign, 296);
        addToHead('brow_' + side, 'eyebrow', 48 * sign, 230);
        addToHead('ear_' + side, 'head', 105 * sign, 291);
    }

    addToHead('hat', 'head', 0, 170);
    addToHead('hair_front', 'head', 0, 150);
    addToHead('hair_back', 'head', 0, 250);
    addToHead('hair_back2', 'hair_back', 0, 400);
    addToHead('hair_back3', 'hair_back2', 0, 540);
    addToHead('tail', 'head', 0, 190);
    addToHead('tail2', 'tail', 0, 330);
    addToHead('tail3', 'tail2', 0, 470);
    for (const [side, sign] of [['L', 1], ['R', -1]])
    {
        addToHead('hair_side_' + side, 'head', 104 * sign, 270);
        addToHead('hair_side2_' + side, 'hair_side_' + side, 112 * sign, 400);
        addToHead('tail_' + side, 'head', 112 * sign, 250);
        addToHead('tail2_' + side, 'tail_' + side, 136 * sign, 390);
        addToHead('tail3_' + side, 'tail2_' + side, 140 * sign, 530);
    }

    addToHead('collar', 'chest', 0, 425);
    addToHead('scarf', 'collar', 34, 470);
    for (const [side, sign] of [['R', -1], ['L', 1]])
    {
        const {shoulder, elbow, wrist} = figure;
        const addJoint = (name, parent, [x, y], rotation) => add(name + side, parent + side, x * sign, y, rotation);
        const direction = (from, to) => Math.round(Math.atan2(to[0] - from[0], to[1] - from[1]) * 1800 / Math.PI) / 10 * sign;
        add('shoulder_' + side, 'chest', 40 * sign, 460 + figure.headY);
        addJoint('arm_', 'shoulder_', shoulder);
        addJoint('fore_', 'arm_', elbow);
        addJoint('hand_', 'fore_', wrist);
        // These carry the drawings and are only scaled along the limb, for foreshortening.
        addJoint('upper_', 'arm_', shoulder, direction(shoulder, elbow));
        addJoint('lower_', 'fore_', elbow, direction(elbow, wrist));
    }
    for (const [side, sign] of [['R', -1], ['L', 1]])
    {
        add('thigh_' + side, 'hips', figure.thigh[0] * sign, figure.thigh[1]);
        add('shin_' + side, 'thigh_' + side, figure.knee[0] * sign, figure.knee[1]);
        add('foot_' + side, 'shin_' + side, figure.ankle[0] * sign, figure.ankle[1]);
    }

    add('skirt', 'hips', 0, 790);
    add('skirt2', 'skirt', 0, 980);
    add('coat_R', 'hips', -70, 800);
    add('coat_L', 'hips', 70, 800);
    add('wing_R', 'chest', -40, 520);
    add('wing_L', 'chest', 40, 520);
    return bones;
}

// Slots for the signs of a mood, which belong to the rig itself.
const EFFECT_BONES = {
    fx_gloom: 'head',
    fx_blush: 'face',
    fx_tear_L: 'eye_L',
    fx_tear_R: 'eye_R',
    fx_sweat: 'head',
    fx_anger: 'head',
    fx_spark: 'head'
};

// The first pattern that fits a slot names its bone. "*" is the slot's side; the third column is for slots that have none.
const SLOT_BONES = [
    [/^Eye_Pupil/, 'pupil_*'], [/^Eye_ULid/, 'lid_*'], [/^Eye_LLid/, 'llid_*'], [/^Eye_W/, 'eyes'], [/^Eyebrow/, 'brow_*'],
    [/^Nose/, 'nose'], [/^Mouth/, 'mouth'], [/^Head(Beard|Mustache)/, 'beard'], [/^Head/, 'head'],
    [/^Hair_(Bang|Side)/, 'hair_side_*', 'hair_front'], [/^Hair_Back/, 'hair_back'], [/^Hair_Tail/, 'tail_*', 'tail'], [/^Hair/, 'head'],
    [/^hatClipping/, 'head'], [/^Hat/, 'hat'], [/^FaceAcc/, 'eyes'], [/^Ear/, 'ear_*'], [/UArm/, 'upper_*'], [/FArm/, 'lower_*'],
    [/_Hand/, 'hand_*'], [/^HandAcc/, 'hand_R'], [/^(Necklace|Muffler|Brooch)/, 'collar'], [/^Body_Pelvis|^Bottom|_Skirt/, 'hips'],
    [/./, 'chest']
];

function boneOfSlot(slot)
{
    if (slot in EFFECT_BONES)
        return EFFECT_BONES[slot];
    const [, side] = slot.match(/_([LR])$/) || [];
    const [, bone, boneWithoutSide] = SLOT_BONES.find(([pattern]) => pattern.test(slot));
    return side ? bone.replace('*', side) : boneWithoutSide || bone;
}

const BODY_HANDS = ['', '_talk', '_akimbo', '_cross', '_palm', '_fist', '_point', '_V', '_3', '_4', '_handedge', '_chinhand', '_back'];
const GLOVE_HANDS = ['', '_talk', '_akimbo', '_cross', '_palm', '_fist', '_pointing', '_V', '_1', '_3', '_4'];

// A slot's variants for shadow (S), undyed (M) and light (H) are named after it with this letter, before any suffix: One_2 and OneS_2.
function baseSlot(slot)
{
    for (let index = slot.length - 1; index > 0; index--)
    {
        const base = slot.slice(0, index) + slot.slice(index + 1);
        if (/^[SMH](_|$)/.test(slot.slice(index)) && SLOTS.includes(base))
            return base;
    }
    return slot;
}

// Each slot's variants, in the order in which they lie above each other.
function slotFamilies()
{
    const families = {};
    for (const slot of SLOTS.filter(name => !name.startsWith('hatClipping')))
        (families[baseSlot(slot)] ||= []).push(slot);
    const variantOf = (base, slot) => [...slot].find((letter, index) => slot.slice(0, index) + slot.slice(index + 1) === base);
    for (const [base, slots] of Object.entries(families))
    {
        const height = slot => slot === base ? 0 : 'SMH'.indexOf(variantOf(base, slot)) + 1;
        slots.sort((one, other) => height(one) - height(other));
    }
    // The outlines of hoods: the first clips the hair behind the head, the last that before it.
    families.Hat_Back = ['Hat_Back', 'Hat_BackS'];
    families.Hat_BackM = ['Hat_BackM'];
    // Red cheeks lie above the eyes.
    families.Head = ['Head', 'HeadS'];
    families.HeadM = ['HeadM'];
    return families;
}

// All slots from back to front.
function sortSlots()
{
    const families = slotFamilies();
    const order = [];
    const put = (...bases) => order.push(...bases.flatMap(base => families[base] || [base]));
    const putArm = (side, ...bases) => put(...bases.map(base => base + '_' + side));

    put('Back', 'Hat_Back', 'hatClipping_back', 'Hair_Back', 'Hair_Back_hat', 'Hair_Tail', 'Hair_Tail_1_R', 'Hair_Tail_1_L',
        'Hair_Tail_2_R', 'Hair_Tail_2_L', 'Muffler_Back', 'Outer_Back', 'One_Back_3', 'One_Back_2', 'One_Back', 'Top_Back');
    put('Body_Pelvis', 'Body_Torso', 'BodyAcc_Torso', 'Top_Torso', 'One_Torso', 'Top_Inner', 'Bottom', 'Bottom_3', 'Top', 'One_Skirt',
        'One', 'One_2', 'One_3', 'Necklace_C', 'Necklace_P');
    for (const side of 'RL')
        putArm(side, 'Outer_UArm_Back', 'Top_UArm_Inner', 'One_UArm_Inner', 'Glove_UArm_Inner', 'Body_UArm', 'BodyAcc_UArm', 'Glove_UArm',
            'Top_UArm', 'One_UArm');
    put('Top_Neck', 'One_Neck', 'Outer_1', 'Outer_2', 'Outer_3', 'Outer_UArm_R', 'Outer_UArm_L', 'Outer_Collar', 'Muffler', 'Brooch');

    put('Head', 'HeadBeardSkin', 'Nose', 'Mouth', 'HeadMustache', 'HeadBeard', 'Eye_W');
    for (const side of 'RL')
        put('Eye_Pupil_' + side, 'Eye_LLid_' + side, 'Eye_ULid_' + side);
    put('HeadM', 'fx_blush', 'HeadSkin', 'Eyebrow_R', 'Eyebrow_L', 'fx_gloom', 'fx_tear_R', 'fx_tear_L', 'FaceAcc_L', 'FaceAcc_W',
        'FaceAcc_U', 'Ear_R', 'Ear_L', 'hatClipping', 'Hat_BackM', 'Hair', 'Hair_hat', 'Hair_Side', 'Hair_Side_R', 'Hair_Side_L',
        'Hair_Bang', 'Hair_Bang_hat', 'Hair_Tail_3_R', 'Hair_Tail_3_L', 'Hat', 'HatAcc');

    for (const side of 'RL')
    {
        putArm(side, 'Outer_FArm_Back', 'Top_FArm_Inner', 'Top_FArm_Inner_Up', 'One_FArm_Inner', 'One_FArm_Inner_Up', 'Glove_FArm_Inner',
            'Body_FArm', 'BodyAcc_FArm');
        if (side === 'R')
            put('HandAcc');
        putArm(side, ...GLOVE_HANDS.map(pose => 'Glove_Hand_Inner' + pose), ...BODY_HANDS.map(pose => 'Body_Hand' + pose),
            ...GLOVE_HANDS.map(pose => 'Glove_Hand' + pose));
        putArm(
            side, 'Glove_FArm', 'Outer_FArm_Up_Back', 'Top_FArm', 'Top_FArm_Up', 'One_FArm', 'One_FArm_Up', 'Outer_FArm', 'Outer_FArm_Up');
    }
    put('fx_sweat', 'fx_anger', 'fx_spark');

    const known = new Set([...SLOTS, ...Object.keys(EFFECT_BONES)]);
    const wrong = [...[...known].filter(slot => !order.includes(slot)), ...order.filter(slot => !known.has(slot))];
    if (wrong.length || order.length !== known.size)
        throw Error('These slots lack a place or are unknown: ' + wrong);
    return order;
}

module.exports = {
    BODY_HANDS,
    DRAW_ORDER : sortSlots(), EFFECT_BONES, GLOVE_HANDS, MAN, PIXELS_PER_UNIT, ROOT_Y, SLOTS, WOMAN, bonesOf, boneOfSlot, toBone
};
