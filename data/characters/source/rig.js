// The two rigs: measures, bones, slots, draw order. Art pixels: x right, y down; 64 px = 1 unit; the root lies at y 1140.
const fs = require('fs'), path = require('path');
const PX = 64, Y0 = 1140;
const SLOTS = fs.readFileSync(path.join(__dirname, 'slots.txt'), 'utf8').trim().split('\n');
const GENDERS = {
  F: { g: 'F', hd: 0, sh: [103, 474], el: [125, 664], wr: [142, 832], rs: 25, re: 19, rw: 13.5, hand: 1.1,
    // half outline of the bare torso, neck to hip
    torso: [[37, 366], [38, 406], [53, 425], [87, 437], [114, 453], [112, 494], [99, 545], [95, 585], [84, 630], [71, 688], [80, 748], [100, 812], [105, 860]],
    waist: 690, hip: 812, hipx: 102, thigh: [50, 862], knee: [46, 1186], ankle: [43, 1506],
    leg: [[105, 860], [101, 950], [86, 1080], [70, 1180], [68, 1240], [70, 1290], [62, 1390], [53, 1500], [53, 1520]], legIn: [[9, 880], [12, 980], [17, 1090], [24, 1180], [22, 1240], [18, 1290], [25, 1390], [33, 1500], [33, 1520]] },
  M: { g: 'M', hd: -26, sh: [131, 462], el: [154, 656], wr: [171, 836], rs: 33, re: 24, rw: 17, hand: 1.28,
    torso: [[39, 336], [41, 380], [61, 399], [112, 416], [146, 436], [144, 484], [127, 540], [121, 600], [113, 650], [106, 690], [103, 748], [106, 812], [108, 860]],
    waist: 700, hip: 812, hipx: 106, thigh: [54, 866], knee: [54, 1196], ankle: [52, 1520],
    leg: [[108, 860], [108, 950], [98, 1080], [84, 1190], [82, 1250], [83, 1300], [76, 1400], [67, 1512], [67, 1532]], legIn: [[8, 890], [12, 980], [18, 1090], [27, 1190], [25, 1250], [22, 1300], [30, 1400], [38, 1512], [38, 1532]] }
};
// [name, parent, x, y, world rotation]
function bones(G) {
  const h = G.hd, L = [];
  const b = (n, p, x, y, r = 0) => L.push({ name: n, parent: p, x, y, r });
  b('root', null, 0, Y0); b('hips', 'root', 0, 800); b('spine', 'hips', 0, 690); b('chest', 'spine', 0, 590);
  b('neck', 'chest', 0, 425 + h); b('head', 'neck', 0, 337 + h);
  b('face', 'head', 0, 300 + h, 90);
  b('eyes', 'face', 0, 277 + h); b('eyebrow', 'face', 0, 230 + h); b('nose', 'face', 0, 306 + h); b('mouth', 'face', 0, 339 + h); b('beard', 'face', 0, 352 + h);
  for (const [s, k] of [['L', 1], ['R', -1]]) {
    b('eye_' + s, 'eyes', 48 * k, 277 + h); b('pupil_' + s, 'eye_' + s, 48 * k, 277 + h); b('lid_' + s, 'eye_' + s, 48 * k, 262 + h); b('llid_' + s, 'eye_' + s, 48 * k, 296 + h);
    b('brow_' + s, 'eyebrow', 48 * k, 230 + h);
    b('ear_' + s, 'head', 105 * k, 291 + h);
  }
  b('hat', 'head', 0, 170 + h);
  b('hair_front', 'head', 0, 150 + h); b('hair_back', 'head', 0, 250 + h); b('hair_back2', 'hair_back', 0, 400 + h); b('hair_back3', 'hair_back2', 0, 540 + h);
  b('tail', 'head', 0, 190 + h); b('tail2', 'tail', 0, 330 + h); b('tail3', 'tail2', 0, 470 + h);
  for (const [s, k] of [['L', 1], ['R', -1]]) {
    b('hair_side_' + s, 'head', 104 * k, 270 + h); b('hair_side2_' + s, 'hair_side_' + s, 112 * k, 400 + h);
    b('tail_' + s, 'head', 112 * k, 250 + h); b('tail2_' + s, 'tail_' + s, 136 * k, 390 + h); b('tail3_' + s, 'tail2_' + s, 140 * k, 530 + h);
  }
  b('collar', 'chest', 0, 425 + h); b('scarf', 'collar', 34, 470 + h);
  for (const [s, k] of [['R', -1], ['L', 1]]) {
    b('shoulder_' + s, 'chest', 40 * k, 460 + h);
    b('arm_' + s, 'shoulder_' + s, G.sh[0] * k, G.sh[1]); b('fore_' + s, 'arm_' + s, G.el[0] * k, G.el[1]); b('hand_' + s, 'fore_' + s, G.wr[0] * k, G.wr[1]);
    // leaf bones that carry the drawings and are only scaled along the limb (foreshortening)
    const ang = (a, c) => Math.round(Math.atan2(c[0] - a[0], c[1] - a[1]) * 1800 / Math.PI) / 10 * k;
    b('upper_' + s, 'arm_' + s, G.sh[0] * k, G.sh[1], ang(G.sh, G.el)); b('lower_' + s, 'fore_' + s, G.el[0] * k, G.el[1], ang(G.el, G.wr));
  }
  for (const [s, k] of [['R', -1], ['L', 1]]) { b('thigh_' + s, 'hips', G.thigh[0] * k, G.thigh[1]); b('shin_' + s, 'thigh_' + s, G.knee[0] * k, G.knee[1]); b('foot_' + s, 'shin_' + s, G.ankle[0] * k, G.ankle[1]); }
  b('skirt', 'hips', 0, 790); b('skirt2', 'skirt', 0, 980);
  b('coat_R', 'hips', -70, 800); b('coat_L', 'hips', 70, 800); b('wing_R', 'chest', -40, 520); b('wing_L', 'chest', 40, 520);
  const by = {}; L.forEach((o, i) => { o.i = i; by[o.name] = o; });
  for (const o of L) { // local setup transform
    const p = o.parent && by[o.parent], a = p ? -p.r * Math.PI / 180 : 0, dx = (o.x - (p ? p.x : 0)) / PX, dy = ((p ? p.y : Y0) - o.y) / PX;
    o.lx = dx * Math.cos(a) - dy * Math.sin(a); o.ly = dx * Math.sin(a) + dy * Math.cos(a); o.lr = o.r - (p ? p.r : 0);
  }
  L.by = by; return L;
}
function slotBone(n) {
  const x = EXTRA.find(e => e[0] === n); if (x) return x[1];
  const s = /_L$/.test(n) ? 'L' : /_R$/.test(n) ? 'R' : '';
  if (/^Eye_Pupil/.test(n)) return 'pupil_' + s; if (/^Eye_ULid/.test(n)) return 'lid_' + s; if (/^Eye_LLid/.test(n)) return 'llid_' + s; if (/^Eye_W/.test(n)) return 'eyes';
  if (/^Eyebrow/.test(n)) return 'brow_' + s; if (/^Nose/.test(n)) return 'nose'; if (/^Mouth/.test(n)) return 'mouth';
  if (/^Head(Beard|Mustache)/.test(n)) return 'beard'; if (/^Head/.test(n)) return 'head';
  if (/^Hair_(Bang|Side)/.test(n)) return s ? 'hair_side_' + s : 'hair_front'; if (/^Hair_Back/.test(n)) return 'hair_back';
  if (/^Hair_Tail/.test(n)) return s ? 'tail_' + s : 'tail'; if (/^Hair/.test(n)) return 'head';
  if (/^hatClipping/.test(n)) return 'head'; if (/^Hat/.test(n)) return 'hat'; if (/^FaceAcc/.test(n)) return 'eyes'; if (/^Ear/.test(n)) return 'ear_' + s;
  if (/UArm/.test(n)) return 'upper_' + s; if (/FArm/.test(n)) return 'lower_' + s; if (/_Hand/.test(n)) return 'hand_' + s; if (n === 'HandAcc') return 'hand_R';
  if (/^(Necklace|Muffler|Brooch)/.test(n)) return 'collar';
  if (/^Body_Pelvis|^Bottom|_Skirt/.test(n)) return 'hips';
  return 'chest';
}
// draw order, back to front; S, M and H variants follow their base slot
const base = n => n.replace(/^(Head|HeadSkin|HeadBeard|HeadMustache|HeadBeardSkin|Nose|Mouth|Hair|Top|Bottom|One|Outer|Hat|HatAcc|Muffler|Brooch|Back)[SMH](?=_|$)/, '$1');
const hands = p => p === 'Glove' ? ['', '_talk', '_akimbo', '_cross', '_palm', '_fist', '_pointing', '_V', '_1', '_3', '_4'] : ['', '_talk', '_akimbo', '_cross', '_palm', '_fist', '_point', '_V', '_3', '_4', '_handedge', '_chinhand', '_back'];
function families() { // base slot -> its variants in order normal, S, M, H
  const F = {}, set = new Set(SLOTS);
  for (const n of SLOTS) if (!/^hatClip/.test(n)) {
    let b = n;
    // remove one category letter: the name without it must also be a slot
    for (let i = n.length - 1; i > 0; i--) if ('SMH'.includes(n[i]) && (i === n.length - 1 || n[i + 1] === '_')) { const c = n.slice(0, i) + n.slice(i + 1); if (set.has(c)) { b = c; break; } }
    (F[b] = F[b] || []).push(n);
  }
  const k = (b, n) => n === b ? 0 : 'SMH'.indexOf([...n].find((c, i) => n.slice(0, i) + n.slice(i + 1) === b)) + 1;
  for (const b in F) F[b].sort((x, y) => k(b, x) - k(b, y));
  return F;
}
const EXTRA = [['fx_gloom', 'head'], ['fx_blush', 'face'], ['fx_tear_L', 'eye_L'], ['fx_tear_R', 'eye_R'], ['fx_sweat', 'head'], ['fx_anger', 'head'], ['fx_spark', 'head']];
function order() {
  const F = families(), out = [], used = new Set();
  const put = (...l) => { for (const b of l) { if (!F[b]) { out.push(b); used.add(b); continue; } for (const n of F[b]) { out.push(n); used.add(n); } } };
  F.Hat_Back = ['Hat_Back', 'Hat_BackS']; F.Hat_BackM = ['Hat_BackM']; // outlines of hoods: the first clips the hair behind the head, the last that before it
  put('Back', 'Hat_Back', 'hatClipping_back', 'Hair_Back', 'Hair_Back_hat', 'Hair_Tail', 'Hair_Tail_1_R', 'Hair_Tail_1_L', 'Hair_Tail_2_R', 'Hair_Tail_2_L', 'Muffler_Back', 'Outer_Back', 'One_Back_3', 'One_Back_2', 'One_Back', 'Top_Back');
  put('Body_Pelvis', 'Body_Torso', 'BodyAcc_Torso', 'Top_Torso', 'One_Torso', 'Top_Inner', 'Bottom', 'Bottom_3', 'Top', 'One_Skirt', 'One', 'One_2', 'One_3', 'Necklace_C', 'Necklace_P');
  for (const s of 'RL') put(...['Outer_UArm_Back', 'Top_UArm_Inner', 'One_UArm_Inner', 'Glove_UArm_Inner', 'Body_UArm', 'BodyAcc_UArm', 'Glove_UArm', 'Top_UArm', 'One_UArm'].map(n => n + '_' + s));
  put('Top_Neck', 'One_Neck', 'Outer_1', 'Outer_2', 'Outer_3', 'Outer_UArm_R', 'Outer_UArm_L', 'Outer_Collar', 'Muffler', 'Brooch');
  F.Head = ['Head', 'HeadS']; F.HeadM = ['HeadM'];
  put('Head', 'HeadBeardSkin', 'Nose', 'Mouth', 'HeadMustache', 'HeadBeard', 'Eye_W');
  for (const s of 'RL') put('Eye_Pupil_' + s, 'Eye_LLid_' + s, 'Eye_ULid_' + s);
  put('HeadM', 'fx_blush', 'HeadSkin', 'Eyebrow_R', 'Eyebrow_L', 'fx_gloom', 'fx_tear_R', 'fx_tear_L', 'FaceAcc_L', 'FaceAcc_W', 'FaceAcc_U', 'Ear_R', 'Ear_L', 'hatClipping', 'Hat_BackM', 'Hair', 'Hair_hat', 'Hair_Side', 'Hair_Side_R', 'Hair_Side_L', 'Hair_Bang', 'Hair_Bang_hat', 'Hair_Tail_3_R', 'Hair_Tail_3_L', 'Hat', 'HatAcc');
  for (const s of 'RL') {
    put(...['Outer_FArm_Back', 'Top_FArm_Inner', 'Top_FArm_Inner_Up', 'One_FArm_Inner', 'One_FArm_Inner_Up', 'Glove_FArm_Inner', 'Body_FArm', 'BodyAcc_FArm'].map(n => n + '_' + s));
    if (s === 'R') put('HandAcc');
    put(...hands('Glove').map(h => 'Glove_Hand_Inner' + h + '_' + s), ...hands('Body').map(h => 'Body_Hand' + h + '_' + s), ...hands('Glove').map(h => 'Glove_Hand' + h + '_' + s));
    put(...['Glove_FArm', 'Outer_FArm_Up_Back', 'Top_FArm', 'Top_FArm_Up', 'One_FArm', 'One_FArm_Up', 'Outer_FArm', 'Outer_FArm_Up'].map(n => n + '_' + s));
  }
  put('fx_sweat', 'fx_anger', 'fx_spark');
  const miss = SLOTS.filter(s => !used.has(s)); if (miss.length) throw Error('slots without place: ' + miss);
  const all = new Set([...SLOTS, ...EXTRA.map(e => e[0])]); for (const o of out) if (!all.has(o)) throw Error('unknown slot ' + o);
  if (out.length !== all.size) throw Error('order has ' + out.length + ' of ' + all.size);
  return out;
}
module.exports = { PX, Y0, SLOTS, GENDERS, bones, slotBone, order, EXTRA, hands, families };
