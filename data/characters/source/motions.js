// The motions, as arms and bones in a pose and what moves around it.
const {arm, motion} = require('./movement');
const {rounded} = require('./output');
const {MAN} = require('./rig');
const {QUICK_START, SOFT} = require('./timelines');

const shake = (duration, count, degrees) =>
    [...Array.from({length: count}, (_, index) => [[duration * index / count, -degrees], [duration * (index + 0.5) / count, degrees]])
            .flat(),
        [duration, -degrees]];

// The same movement, but the first and the last key stay, so that the loop closes.
const late = (keys, delay) => keys.map(([time, value], index) => [index % (keys.length - 1) ? time + delay : time, value]);

const SYLLABLES = [
    ['_a', 0.12], ['_i', 0.1], ['_o', 0.12], ['', 0.08], ['_a', 0.14], ['_i', 0.12], ['', 0.22], ['_o', 0.12], ['_a', 0.14], ['_i', 0.1],
    ['_a', 0.12], ['', 0.1], ['_i', 0.12], ['_o', 0.14], ['', 0.36]
];

function mouthWhileTalking(duration)
{
    const shapes = [];
    const insides = [];
    let time = 0;
    for (const [shape, length] of [...SYLLABLES, ...SYLLABLES])
    {
        if (time >= duration)
            break;
        shapes.push([rounded(time), 'Mouth' + shape]);
        insides.push([rounded(time), shape ? 'MouthM' + shape : null]);
        time += length;
    }
    return {Mouth: {attachment: shapes}, MouthM: {attachment: insides}};
}

function run({shoulder: [x, y]})
{
    const duration = 0.64;
    const swing = (value, middle = 0) => [[0, -value + middle], [duration / 2, value + middle], [duration, -value + middle]];
    const alternate = value => [[0, value], [duration / 2, -value], [duration, value]];
    const bounce = height => [[0, 0], [duration * 0.25, height, SOFT], [duration * 0.5, 0], [duration * 0.75, height], [duration, 0]];
    const leftStep = height => [[0, 0], [duration * 0.25, height], [duration * 0.5, 0], [duration, 0]];
    const rightStep = height => [[0, 0], [duration * 0.5, 0], [duration * 0.75, height], [duration, 0]];
    return {
        duration,
        breath: 0,
        pose: [
            arm('R', [x + 40, y + 156], [x - 6, y + 70], -150, '_fist'), arm('L', [x + 40, y + 156], [x - 6, y + 70], -150, '_fist'),
            {chest: {turn: 0, y: -5}, face: {y: -2}}
        ],
        enter: 0.4,
        exit: 0.4,
        move: {
            hips: {y: bounce(15), x: swing(3)},
            chest: {turn: swing(2.4), y: bounce(-3)},
            head: {turn: swing(-1.8), y: bounce(-4)},
            arm_R: {turn: alternate(-9)},
            arm_L: {turn: alternate(-9)},
            fore_R: {turn: swing(13), y: alternate(14)},
            fore_L: {turn: swing(13), y: alternate(-14)},
            shin_L: {y: leftStep(92)},
            foot_L: {y: leftStep(92 * 0.55)},
            shin_R: {y: rightStep(92)},
            foot_R: {y: rightStep(92 * 0.55)},
            skirt2: {turn: swing(3), y: bounce(9)},
            hair_side_L: {turn: swing(3, 3)},
            hair_side_R: {turn: swing(3, -3)},
            hair_side2_L: {turn: swing(5, 5)},
            hair_side2_R: {turn: swing(5, -5)},
            hair_back: {y: bounce(5)},
            hair_back2: {turn: swing(3.5)},
            hair_back3: {turn: swing(5)},
            tail: {turn: swing(4)},
            tail2: {turn: swing(7)},
            tail3: {turn: swing(9)},
            tail_L: {turn: swing(4, 7)},
            tail_R: {turn: swing(4, -7)},
            tail2_L: {turn: swing(6, 5)},
            tail2_R: {turn: swing(6, -5)},
            coat_L: {turn: swing(3, 3)},
            coat_R: {turn: swing(3, -3)},
            scarf: {turn: swing(7)},
            ear_L: {turn: swing(12)},
            ear_R: {turn: swing(12)}
        }
    };
}

// All motions of a figure by name. Places of arms are counted from the shoulder or, where they touch the face or each other, in the
// drawing.
function motionsOf(figure)
{
    const [x, y] = figure.shoulder;
    const {headY} = figure;
    const isMan = figure === MAN;
    const animations = {};
    const add = (name, description) => Object.assign(animations, motion(figure, name, description));

    add('Ani_Standing_001', {duration: 4, enter: 0.36, exit: 0});

    add('Ani_Talk_001', {
        duration: 4.4,
        pose: [arm('R', [x + 30, y + 172], [x + 74, y + 66], 138, '_talk', true), {head: {turn: -1.5}, chest: {turn: 0.4}}],
        slots: mouthWhileTalking(4.4),
        move: {
            fore_R: {turn: [[0, 0], [0.5, 7], [1.1, -3], [1.7, 10, QUICK_START], [2.4, 2], [3.1, -2], [3.6, 5], [4.4, 0]]},
            hand_R: {turn: [[0, 0], [0.58, -10], [1.2, 5], [1.8, -14, QUICK_START], [2.5, -2], [3.2, 5], [3.7, -6], [4.4, 0]]},
            arm_R: {turn: [[0, 0], [1.7, -2.5], [2.6, 0.5], [4.4, 0]]},
            head: {
                turn: [[0, 0], [0.6, 1.8], [1.3, -0.8], [1.8, 2.2], [2.8, 0.4], [3.5, 1.5], [4.4, 0]],
                y: [[0, 0], [0.3, -2], [0.7, 0], [1.7, -2.6], [2.1, 0], [3.3, -1.6], [3.7, 0], [4.4, 0]]
            },
            face: {
                x: [[0, 0], [0.8, 1.6], [1.8, -1], [3, 1.2], [4.4, 0]],
                y: [[0, 0], [0.3, -1.4], [0.7, 0.4], [1.7, -1.6], [2.1, 0.4], [4.4, 0]]
            }
        }
    });
    add('Ani_Wave_001', {
        duration: 1.5,
        breath: 0.6,
        pose: [
            arm('R', [x + 62, y + 150], [x + 74, y - 2], 176, '_palm', true),
            {head: {turn: -3.5, x: -1}, chest: {turn: -1.2}, shoulder_R: {y: 4}}
        ],
        enter: 0.56,
        move: {
            fore_R: {turn: shake(1.5, 3, 9)},
            hand_R: {turn: late(shake(1.5, 3, 8), 0.05)},
            head: {turn: [[0, 0], [0.75, -1.6], [1.5, 0]]},
            shoulder_R: {y: [[0, 0], [0.75, 1.6], [1.5, 0]]}
        }
    });
    add('Ani_Think_001', {
        duration: 4.6,
        pose: [
            arm('R', [x - 14, y + 148], [34, 424 + headY], -172, '_chinhand'),
            arm('L', [x + 24, y + 172], [isMan ? -64 : -40, y + 176], -88, '_cross'),
            {head: {turn: -4, x: -2}, chest: {turn: -0.8}, face: {x: -2, y: 2}}
        ],
        enter: 0.6,
        move: {
            head: {turn: [[0, 0], [1.6, -1.6], [2.6, -1.2], [3.4, 0.8], [4.6, 0]]},
            hand_R: {turn: [[0, 0], [1.2, 2], [1.5, -1], [1.8, 2], [2.4, 0], [4.6, 0]]},
            face: {x: [[0, 0], [1.4, -1.6], [2.8, 1.6], [4.6, 0]]}
        }
    });
    add('Ani_CrossArms_001', {
        duration: 4,
        pose: [
            arm('R', [x + 26, y + 172], [isMan ? -56 : -34, y + 152], -98, '_cross'),
            arm('L', [x + 26, y + 168], [isMan ? -62 : -40, y + 178], -84, '_cross'),
            {head: {turn: 2}, shoulder_L: {y: 2}, shoulder_R: {y: 2}}
        ],
        enter: 0.62,
        move: {fore_L: {turn: [[0, 0], [1.7, 0.7], [4, 0]]}, fore_R: {turn: [[0, 0], [1.7, -0.7], [4, 0]]}}
    });
    add('Ani_Surprised_001', {
        duration: 2,
        breath: 1.3,
        pose: [
            arm('R', [x + 34, y + 140], [x - 26, y + 40], -160, '_palm', true),
            arm('L', [x + 34, y + 140], [x - 26, y + 40], -160, '_palm', true),
            {chest: {y: 4}, head: {y: 3}, shoulder_L: {y: 9}, shoulder_R: {y: 9}, hips: {y: 2}}
        ],
        enter: 0.42,
        recoil: 0.1,
        enterMove: {
            hips: {y: [[0.07, -9, QUICK_START, 0], [0.2, 12, SOFT]]},
            chest: {y: [[0.07, -7, QUICK_START, 0], [0.2, 7, SOFT]]},
            head: {y: [[0.07, -4, QUICK_START, 0], [0.22, 5, SOFT]]}
        },
        move: {hand_L: {turn: shake(2, 4, 1.2)}, hand_R: {turn: shake(2, 4, 1.2)}}
    });
    // Four strong beats and two weak ones.
    const laughs = strength => [...Array
                                    .from({length: 6},
                                        (_, beat) => [[1.8 * beat / 6, 0], [1.8 * (beat + 0.45) / 6, beat < 4 ? strength : strength * 0.5]])
                                    .flat(),
        [1.8, 0]];
    add('Ani_Laugh_001', {
        duration: 1.8,
        pose: [
            arm('R', [x + 22, y + 128], [52, 418 + headY], -158, '_handedge'), {head: {turn: 3.5, y: 1}, chest: {y: 1}, spine: {turn: -0.8}}
        ],
        enter: 0.5,
        move: {
            chest: {y: laughs(4.4)},
            shoulder_L: {y: laughs(3.2)},
            shoulder_R: {y: laughs(3.2)},
            head: {turn: [[0, 0], [0.6, 2], [1.2, -1], [1.8, 0]], y: laughs(-1.6)},
            face: {y: [[0, 1], [0.6, 3], [1.2, 0], [1.8, 1]]}
        }
    });
    add('Ani_Shy_001', {
        duration: 3.6,
        pose: [
            arm('R', [x + 20, y + 176], [20, y + 226], -52, ''), arm('L', [x + 20, y + 176], [18, y + 222], -56, ''), {
                head: {turn: 5, x: 2, y: -4},
                face: {y: -5, x: 3},
                hair_front: {y: -2},
                shoulder_L: {y: 3, x: -3},
                shoulder_R: {y: 3, x: 3},
                chest: {turn: -0.8}
            }
        ],
        enter: 0.6,
        move: {
            spine: {x: [[0, -4], [1.8, 4], [3.6, -4]]},
            chest: {turn: [[0, 0.8], [1.8, -0.8], [3.6, 0.8]], y: [[0, 0], [0.8, 2], [1.8, 0], [2.6, 2], [3.6, 0]]},
            head: {turn: [[0, -1], [1.9, 1.4], [3.6, -1]]},
            face: {x: [[0, 0], [1.3, 2], [2.6, -1], [3.6, 0]]}
        }
    });
    add('Ani_Point_001', {
        duration: 3.2,
        pose: [
            arm('R', [x + 56, y + 146], [x + 50, y + 2], 172, '_point', true),
            arm('L', [x + 72, y + 150], [x + 12, y + 268], -34, '_akimbo'), {head: {turn: -2.5}, chest: {turn: -0.7}, shoulder_R: {y: 3}}
        ],
        enter: 0.5,
        move: {
            fore_R: {
                turn: [[0, 0], [0.3, 5, QUICK_START], [0.5, -3], [0.8, 0], [1.6, 1], [1.9, 6, QUICK_START], [2.1, -3], [2.4, 0], [3.2, 0]]
            },
            head: {
                turn: [[0, 0], [0.4, 1.5], [0.9, 0], [2, 1.6], [2.5, 0], [3.2, 0]],
                y: [[0, 0], [0.3, -2.5], [0.6, 0], [1.9, -2.5], [2.2, 0], [3.2, 0]]
            }
        }
    });

    const sob =
        strength => [[0, 0], [0.16, strength, QUICK_START], [0.5, 0.2 * strength], [0.66, strength, QUICK_START], [1.1, 0], [2.4, 0]];
    add('Ani_Cry_001', {
        duration: 2.4,
        breath: 1.4,
        pose: [
            arm('R', [x + 30, y + 120], [80, 390 + headY], -164, '_fist'), arm('L', [x + 30, y + 120], [80, 390 + headY], -164, '_fist'), {
                head: {y: -8, turn: -2},
                face: {y: -6},
                hair_front: {y: -2},
                chest: {y: -3},
                shoulder_L: {y: 5, x: -3},
                shoulder_R: {y: 5, x: 3}
            }
        ],
        enter: 0.66,
        move: {
            chest: {y: sob(4.5)},
            shoulder_L: {y: sob(4.5)},
            shoulder_R: {y: sob(4.5)},
            head: {y: sob(-2), turn: [[0, 0], [1.2, 2], [2.4, 0]]},
            fore_L: {turn: shake(2.4, 3, 2)},
            fore_R: {turn: shake(2.4, 3, 2)}
        }
    });
    add('Ani_Bow_001', {
        duration: 2.6,
        breath: 0.4,
        pose: [
            arm('R', [x + 14, y + 176], [24, y + 300], -20, ''), arm('L', [x + 14, y + 176], [22, y + 296], -24, ''), {
                chest: {y: -46},
                spine: {y: -16},
                neck: {y: -22},
                head: {y: -52},
                face: {y: -27},
                hair_front: {y: -12},
                hair_back: {y: 10},
                lid_L: {y: -11},
                lid_R: {y: -11},
                shoulder_L: {y: -8},
                shoulder_R: {y: -8}
            }
        ],
        enter: 0.8,
        exit: 0.7,
        recoil: 0.02
    });
    add('Ani_Run_001', run(figure));
    add('Ani_Peace_001', {
        duration: 2.4,
        pose: [
            arm('R', [x + 34, y + 146], [x + 2, y - 8], 172, '_V', true), {head: {turn: -5, x: -2}, chest: {turn: -1.2}, shoulder_R: {y: 4}}
        ],
        enter: 0.5,
        move: {hand_R: {turn: [[0, 0], [0.4, 7], [0.8, -4], [1.2, 0], [2.4, 0]]}, head: {turn: [[0, 0], [1.2, -1.4], [2.4, 0]]}}
    });
    add('Ani_Akimbo_001', {
        duration: 4,
        pose: [
            arm('R', [x + 74, y + 148], [x + 14, y + 264], -36, '_akimbo'), arm('L', [x + 74, y + 148], [x + 14, y + 264], -36, '_akimbo'),
            {chest: {y: 2}, head: {turn: -1.5}, shoulder_L: {y: 3}, shoulder_R: {y: 3}}
        ],
        enter: 0.5
    });
    add('Ani_Nod_001', {
        duration: 2.4,
        enter: 0.2,
        exit: 0.2,
        move: {
            head: {y: [[0, 0], [0.14, 2], [0.36, -7, SOFT], [0.6, 1], [0.82, -5], [1.1, 0], [2.4, 0]], turn: [[0, -0.5], [2.4, -0.5]]},
            face: {y: [[0, 0], [0.14, 3], [0.36, -9], [0.6, 2], [0.82, -6], [1.1, 0], [2.4, 0]]},
            hair_front: {y: [[0, 0], [0.36, -3], [0.6, 0], [0.82, -2], [1.1, 0], [2.4, 0]]}
        }
    });
    add('Ani_ShakeHead_001', {
        duration: 2.6,
        enter: 0.2,
        exit: 0.2,
        move: {
            head: {turn: [[0, -0.5], [0.25, 2], [0.55, -3], [0.85, 2.4], [1.15, -1.6], [1.45, -0.5], [2.6, -0.5]]},
            face: {x: [[0, 0], [0.22, -8], [0.52, 8], [0.82, -7], [1.12, 5], [1.42, 0], [2.6, 0]]},
            hair_front: {x: [[0, 0], [0.22, -3], [0.52, 3], [0.82, -2.6], [1.12, 2], [1.42, 0], [2.6, 0]]},
            hair_side_L: {turn: [[0, 0.5], [0.35, 3], [0.65, -3], [0.95, 2.4], [1.3, -1], [1.7, 0.5], [2.6, 0.5]]},
            hair_side_R: {turn: [[0, 0.5], [0.35, 3], [0.65, -3], [0.95, 2.4], [1.3, -1], [1.7, 0.5], [2.6, 0.5]]}
        }
    });
    add('Ani_Cheer_001', {
        duration: 1.2,
        breath: 0,
        pose: [
            arm('R', [x + 52, y + 130], [x + 40, y - 12], 176, '_fist', true),
            arm('L', [x + 52, y + 130], [x + 40, y - 12], 176, '_fist', true), {chest: {y: 3}, shoulder_L: {y: 6}, shoulder_R: {y: 6}}
        ],
        enter: 0.46,
        recoil: 0.1,
        move: {
            hips: {y: [[0, 0], [0.3, 9, QUICK_START], [0.6, 0], [0.9, 5], [1.2, 0]]},
            fore_L: {turn: shake(1.2, 2, 6)},
            fore_R: {turn: shake(1.2, 2, 6)},
            head: {turn: [[0, -2], [0.6, 2], [1.2, -2]]},
            hair_side2_L: {turn: shake(1.2, 2, 3)},
            hair_side2_R: {turn: shake(1.2, 2, 3)}
        }
    });
    add('Ani_IconGen', {duration: 1, breath: 0, enter: 0, exit: 0, pose: [{head: {turn: 0.5}}]});
    return animations;
}

module.exports = {motionsOf};
