// Pictures of parts, 256 pixels wide, which the wardrobe shows. They are dyed with the part's first colours.
const {boundingBox, ellipse, intersect, symmetric, union} = require('./geometry');
const {save, svgFile, svgShape} = require('./output');
const {DRAW_ORDER} = require('./rig');

const SIZE = 256;
const WHITE = '#ffffff';

const SKIN = /^(Head|Eye_[UL]Lid_[LR]|Body_(Pelvis|Torso|[UF]Arm_[LR]|Hand(_[a-zA-Z0-9]+)?_[LR])|(Top|One)_Torso)$/;
const SKIN_SHADOW =
    /^(HeadS|EyebrowS_[LR]|Eye_ULidS_[LR]|NoseS|MouthS|Body_(PelvisS|TorsoS|[UF]ArmS_[LR]|HandS(_[a-zA-Z0-9]+)?_[LR])|(Top|One)_TorsoS)$/;

const BODIES = ['Head', 'Body'];
const FEATURES = ['Eyebrow', 'Eye', 'Nose', 'Mouth'];
const ON_THE_FACE = ['HeadSkin', 'HeadBeard', 'FaceAcc_U', 'FaceAcc_L'];
const IN_PAIRS = ['Ear', 'Gloves'];

const FACE = symmetric([[0, 148], [50, 158], [86, 190], [99, 236], [97, 280], [84, 326], [61, 358], [38, 371], [17, 376], [0, 377]]);
const FACE_WITH_EARS = union(FACE, ellipse(101, 274, 15, 23), ellipse(-101, 274, 15, 23));
const FACE_AREA = [-124, 146, 124, 398];

function multiply(colour, other)
{
    const channels = text => [1, 3, 5].map(index => parseInt(text.slice(index, index + 2), 16));
    const factors = channels(other);
    return '#' + channels(colour).map((value, index) => Math.round(value * factors[index] / 255).toString(16).padStart(2, '0')).join('');
}

// What a character shows only at times: hair under a hat, slim variants under a coat, and hands in other poses.
const isForOccasions = slot =>
    /_hat$/.test(slot) || /^(Bottom|One|One_Back)[SM]?_[23]$/.test(slot) || (/_Hand/.test(slot) && !/_Hand[SM]?_[LR]$/.test(slot));

function isShown({name, slot}, type)
{
    if (name !== slot || isForOccasions(slot) || (IN_PAIRS.includes(type) && slot.endsWith('_R')))
        return false;
    return BODIES.includes(type) || !SKIN.test(slot) || slot.endsWith('_Torso');
}

function dyeOf(slot, {main, shadow, skin, skinShadow})
{
    if (SKIN.test(slot))
        return skin;
    if (SKIN_SHADOW.test(slot))
        return skinShadow;
    if (/S$|S_/.test(slot))
        return shadow;
    return /[MH]$|[MH]_/.test(slot) || slot === 'Eye_W' ? WHITE : main;
}

function saveThumbnail({name, type, thumbnailArea, drawings}, colours)
{
    const shown = drawings.filter(drawing => isShown(drawing, type))
                      .sort((one, other) => DRAW_ORDER.indexOf(one.slot) - DRAW_ORDER.indexOf(other.slot));
    const isFeature = FEATURES.includes(type);
    const isOnFace = ON_THE_FACE.includes(type);
    const [left, top, right, bottom] =
        isOnFace ? FACE_AREA : thumbnailArea || boundingBox(shown.flatMap(({shapes}) => shapes.flatMap(([shape]) => shape)));
    const room = isFeature ? 176 : 214;
    const scale = Math.min(room / (right - left), room / (bottom - top), 5);
    const dx = SIZE / 2 / scale - (left + right) / 2;
    const dy = SIZE / 2 / scale - (top + bottom) / 2;

    const disc = colour => svgShape(ellipse(0, 0, 118), colour, 1, SIZE / 2, SIZE / 2);
    const ground = isOnFace ? svgShape(FACE_WITH_EARS, colours.skin, 1, dx, dy, scale)
        : isFeature         ? disc(colours.skin)
                            : disc(WHITE).replace('/>', ' fill-opacity="0.12"/>');
    const art = shown.map(({slot, shapes}) => shapes
                              .map(([shape, colour, opacity = 1]) => {
                                  const visible = isOnFace && /^Head(Beard)?Skin/.test(slot) ? intersect(shape, FACE) : shape;
                                  return svgShape(visible, multiply(colour, dyeOf(slot, colours)),
                                      /H$|H_/.test(slot) ? opacity * 0.6 : opacity, dx, dy, scale);
                              })
                              .join(''));
    save('Thumbnail', name + '.svg', svgFile(SIZE, SIZE, [ground, art.join('\n')].join('\n')));
}

module.exports = {saveThumbnail};
