// Animations. Poses are written with elbow and wrist places; enter, loop and exit are made from one pose.
const R = require('./rig'), U = 1 / R.PX, r4 = v => Math.round(v * 1e4) / 1e4 || 0;
const IO = [0.37, 0, 0.63, 1], OUT = [0.16, 0.84, 0.34, 1], IN = [0.5, 0, 0.9, 0.6], BACK = [0.3, 0, 0.2, 1];
const HP = ['', '_talk', '_akimbo', '_cross', '_palm', '_fist', '_point', '_V', '_3', '_4', '_handedge', '_chinhand'];
const GL = { _point: '_pointing', _handedge: '', _chinhand: '_1' };
const deg = (a, b) => Math.atan2(b[0] - a[0], b[1] - a[1]) * 180 / Math.PI, len = (a, b) => Math.hypot(b[0] - a[0], b[1] - a[1]), wrap = a => ((a + 540) % 360) - 180;
// arm of one side: elbow E, wrist P (figure pixels, written for the viewer's right side), direction of the hand (0 down, 90 outward, 180 up)
function arm(G, s, E, P, hand, pose = '', flip = false) {
  const k = s === 'L' ? 1 : -1, a0 = deg(G.sh, G.el), b0 = deg(G.el, G.wr), a1 = deg(G.sh, E), b1 = deg(E, P), ku = len(G.sh, E) / len(G.sh, G.el), kf = len(E, P) / len(G.el, G.wr);
  const u = wrap(a1 - a0), f = wrap(b1 - b0 - u), h = wrap(hand - b1);
  const o = {}; o['arm_' + s] = { r: u * k }; o['fore_' + s] = { r: f * k, x: (G.el[0] - G.sh[0]) * (ku - 1) * k, y: -(G.el[1] - G.sh[1]) * (ku - 1) }; o['upper_' + s] = { sy: ku };
  o['hand_' + s] = { r: h * k, x: (G.wr[0] - G.el[0]) * (kf - 1) * k, y: -(G.wr[1] - G.el[1]) * (kf - 1), ...(flip ? { sx: -1 } : {}) }; o['lower_' + s] = { sy: kf };
  o.$hands = { [s]: pose }; o.$ik = { [s]: { E, P, hand, pose, flip } }; return o;
}
const join = (...l) => { const o = { $hands: {}, $ik: {} }; for (const p of l) for (const k in p) k[0] === '$' ? Object.assign(o[k], p[k]) : (o[k] = { ...(o[k] || {}), ...p[k] }); return o; };
const DEF = { r: 0, x: 0, y: 0, sx: 1, sy: 1 };
// channels {bone: {r|x|y|sx|sy: [[time, value, curve], ...]}} -> the asset's timelines
function bones(ch) {
  const out = {};
  for (const b in ch) {
    const c = ch[b], o = {}, pair = (p, q, name, k, d) => {
      if (!c[p] && !c[q]) return; const ts = [...new Set([...(c[p] || []), ...(c[q] || [])].map(e => e[0]))].sort((m, n) => m - n);
      const at = (l, t) => { if (!l) return d; const e = l.find(e => e[0] === t); if (e) return e[1]; let i = 0; while (i < l.length && l[i][0] < t) i++; if (!i) return l[0][1]; if (i === l.length) return l[i - 1][1]; const A = l[i - 1], B = l[i]; return A[2] === 'step' ? A[1] : A[1] + (B[1] - A[1]) * (t - A[0]) / (B[0] - A[0]); };
      const cv = t => { for (const l of [c[p], c[q]]) { const e = l && l.find(e => e[0] === t); if (e && e[2]) return e[2]; } return IO; };
      o[name] = ts.map((t, i) => { const v = [r4(t), r4(at(c[p], t) * k), r4(at(c[q], t) * k)], u = cv(t); if (i < ts.length - 1 && u !== 'lin') v.push(u); return v; });
    };
    pair('x', 'y', 'translate', U, 0); if (c.r) o.rotate = c.r.map((e, i) => [r4(e[0]), r4(e[1]), ...(i < c.r.length - 1 && e[2] !== 'lin' ? [e[2] || IO] : [])]); pair('sx', 'sy', 'scale', 1, 1);
    for (const n in o) { const d = n === 'scale' ? 1 : 0; if (o[n].every(e => e.slice(1, n === 'rotate' ? 2 : 3).every((v, i) => v === o[n][0][1 + i]))) o[n] = [o[n][0].slice(0, n === 'rotate' ? 2 : 3)]; if (o[n].length === 1 && o[n][0].slice(1).every(v => v === d)) delete o[n]; }
    if (Object.keys(o).length) out[b] = o;
  }
  return out;
}
// which hand is seen: keys [time, pose]
function handSlots(keys) {
  const out = {}; for (const s in keys) { const used = new Set(keys[s].map(k => k[1])); used.add('');
    for (const h of used) { if (h == null) continue; const col = keys[s].map(([t, p]) => [r4(t), p === h ? 'FFFFFFFF' : 'FFFFFF00', 'step']); if (col.length === 1) col[0].pop(); else col[col.length - 1].pop(); if (col.every(c => c[1] === (h ? 'FFFFFF00' : 'FFFFFFFF'))) continue;
      for (const c of ['', 'S', 'M']) { out[`Body_Hand${c}${h}_${s}`] = { color: col }; }
    }
    const gl = h => h in GL ? GL[h] : h, gh = new Set([...used].filter(h => h != null).map(gl)); for (const h of gh) { const col = keys[s].map(([t, p]) => [r4(t), p != null && gl(p) === h ? 'FFFFFFFF' : 'FFFFFF00', 'step']); col[col.length - 1].pop(); if (col.every(c => c[1] === (h ? 'FFFFFF00' : 'FFFFFFFF'))) continue; for (const c of ['', 'S', 'M']) out[`Glove_Hand${c}${h}_${s}`] = { color: col }; }
  } return out;
}
// breathing and small shifts of weight that every loop has
function breathe(D, k = 1, n = 1) {
  const c = {}, T = D / n, w = (v, ph = 0, d = 0) => { const o = []; for (let i = 0; i < n; i++) o.push([i * T, d], [i * T + T * (0.42 + ph), d + v]); o.push([D, d]); return o; };
  c.chest = { y: w(3.3 * k) }; c.shoulder_L = { y: w(1.1 * k, 0.03) }; c.shoulder_R = { y: w(1.1 * k, 0.03) }; c.neck = { y: w(-0.5 * k, 0.05) };
  c.head = { r: [[0, -0.6], [D * 0.5, 0.8], [D, -0.6]], y: w(-0.8 * k, 0.08) }; c.spine = { x: [[0, -1], [D * 0.5, 1.2], [D, -1]] };
  for (const [s, k2] of [['L', 1], ['R', -1]]) { c['hair_side_' + s] = { r: [[0, 0.5], [D * 0.55, -0.7], [D, 0.5]] }; c['hair_side2_' + s] = { r: [[0, 0.9], [D * 0.62, -1.3], [D, 0.9]] }; c['tail_' + s] = { r: [[0, 0.6], [D * 0.55, -0.8], [D, 0.6]] }; c['tail2_' + s] = { r: [[0, 0.9], [D * 0.62, -1.3], [D, 0.9]] }; c['ear_' + s] = { r: [[0, 1.5], [D * 0.55, -2], [D, 1.5]] }; c['fore_' + s] = { r: w(0.9 * k2 * k, 0.04) }; c['coat_' + s] = { r: w(0.3 * k2) }; c['wing_' + s] = { r: w(2.2 * k2, 0.05) }; }
  c.hair_back = { r: [[0, 0.3], [D * 0.55, -0.4], [D, 0.3]] }; c.hair_back2 = { r: [[0, 0.5], [D * 0.6, -0.7], [D, 0.5]] }; c.tail = { r: [[0, 0.6], [D * 0.55, -0.8], [D, 0.6]] }; c.tail2 = { r: [[0, 1], [D * 0.62, -1.4], [D, 1]] }; c.tail3 = { r: [[0, 1.3], [D * 0.7, -1.8], [D, 1.3]] }; c.skirt2 = { r: [[0, 0.4], [D * 0.55, -0.5], [D, 0.4]] }; c.scarf = { r: [[0, 0.6], [D * 0.55, -0.9], [D, 0.6]] };
  return c;
}
const FAST = { hand: 0.09, fore: 0.05, arm: 0, upper: 0, lower: 0.05 };
// keys of one arm that moves between hanging and its pose: elbow and wrist run on soft arcs, the forearm foreshortens on its way
function armPath(G, s, k, T, toPose, out) {
  const N = 12, e0 = G.el, p0 = G.wr, h0 = 0, prev = {}, q = t => t < 0 ? 0 : t > 1 ? 1 : t, ez = t => t * t * t * (t * (6 * t - 15) + 10), L = (a, b, t) => a.map((v, i) => v + (b[i] - v) * t);
  const over = t => t < 0.86 ? ez(q(t / 0.86)) * 1.035 : 1.035 - 0.035 * ez((t - 0.86) / 0.14); // a touch too far, then back
  for (let i = 0; i <= N; i++) {
    const t = i / N, x = toPose ? t : 1 - t, a = over(toPose ? q(t * 1.06) : 1 - ez(q(t / 0.94))), b = toPose ? over(q((t - 0.06) / 0.94)) : 1 - ez(q((t - 0.03) / 0.97)), w = Math.sin(Math.PI * q(b));
    const E = L(e0, k.E, a), P = L(p0, k.P, b); P[0] += (k.P[0] > G.sh[0] + 20 ? 26 : -34) * w; E[0] += 9 * w; P[1] += 10 * w;
    const hd = h0 + wrap(k.hand) * q(b), o = arm(G, s, E, P, hd, k.pose, k.flip && (toPose ? t > 0.52 : t < 0.48));
    for (const bn in o) if (bn[0] !== '$') for (const c of Object.keys(DEF)) { const d = DEF[c]; let v = o[bn][c] == null ? d : o[bn][c]; if (c === 'r') { const pv = prev[bn]; if (pv != null) while (v - pv > 180) v -= 360; if (pv != null) while (v - pv < -180) v += 360; prev[bn] = v; } ((out[bn] = out[bn] || {})[c] = out[bn][c] || []).push([T * t, v, c === 'sx' ? 'step' : 'lin']); }
  }
}
function motion(A, G, name, { pose = {}, D = 4, br = 1, n = 1, move = {}, slots = {}, enter = 0.5, exit = 0.44, enterMove = {}, shake = 0.05 }) {
  const H = pose.$hands || {}, IK = pose.$ik || {}, P = { ...pose }; delete P.$hands; delete P.$ik;
  // loop = pose + breathing + own moves (offsets to the pose)
  const base = breathe(D, br, n), ch = {};
  for (const b of new Set([...Object.keys(base), ...Object.keys(P), ...Object.keys(move)])) { ch[b] = {}; for (const c of ['r', 'x', 'y', 'sx', 'sy']) { const v = P[b] && P[b][c] != null ? P[b][c] : DEF[c], m = (move[b] && move[b][c]) || (base[b] && base[b][c]); if (m) ch[b][c] = m.map(e => [e[0], c[0] === 's' ? v * (1 + e[1]) : v + e[1], e[2]]); else if (v !== DEF[c]) ch[b][c] = [[0, v]]; } }
  const sl = handSlots(Object.fromEntries(Object.entries(H).map(([s, p]) => [s, [[0, p]]])));
  A[name + '_Loop'] = { duration: D, bones: bones(ch), slots: { ...sl, ...slots } };
  const first = b => c => { const l = ch[b][c]; return l ? l[0][1] : DEF[c]; }, idle = breathe(4), i0 = (b, c) => idle[b] && idle[b][c] ? idle[b][c][0][1] : DEF[c];
  const tr = (T, toPose) => { const o = {}; for (const s in IK) armPath(G, s, IK[s], T, toPose, o); for (const b in ch) { if (IK[b.split('_')[1]] && /^(arm|fore|upper|lower|hand)_/.test(b)) continue; o[b] = {}; for (const c of ['r', 'x', 'y', 'sx', 'sy']) { const v = first(b)(c), z = i0(b, c); if (v === DEF[c] && z === DEF[c] && !(enterMove[b] && enterMove[b][c])) continue; const [a, e] = toPose ? [z, v] : [v, z], d = e - a, dl = (FAST[b.split('_')[0]] || 0) * Math.min(1, T / 0.5);
      if (c === 'sx' && v < 0) { o[b][c] = [[0, a, 'step'], [T * 0.52, e]]; continue; }
      const own = toPose && enterMove[b] && enterMove[b][c]; if (own) { o[b][c] = [[0, a], ...own.map(k => [k[0], k[1] + e * (k[3] == null ? 1 : k[3]), k[2]]), [T, e]]; continue; }
      if (Math.abs(d) < (c[0] === 's' ? 0.02 : 1.5)) { o[b][c] = [[0, a], [T, e]]; continue; }
      const sq = c[0] === 's' ? 0 : 1; o[b][c] = toPose ? [[0, a, IO], [T * 0.16 + dl, a - d * shake * sq, BACK], [T * 0.76 + dl, e + d * 0.045 * sq, IO], [T, e]] : [[0, a, IO], [T * 0.14 + dl * 0.6, a + d * -0.03 * sq, BACK], [T * 0.8 + dl * 0.6, e + d * 0.03 * sq, IO], [T, e]]; } } return o; };
  if (enter) A[name + '_Enter'] = { duration: enter, bones: bones(tr(enter, true)), slots: handSlots(Object.fromEntries(Object.entries(H).map(([s, p]) => [s, [[0, ''], [enter * 0.52, p]]]))) };
  if (exit) A[name + '_Exit'] = { duration: exit, bones: bones(tr(exit, false)), slots: handSlots(Object.fromEntries(Object.entries(H).map(([s, p]) => [s, [[0, p], [exit * 0.54, '']]]))) };
}
// talking mouth: a rhythm of open shapes and rests
function talkMouth(D, seq) { const m = [], k = [], open = ['_a', '_i', '_o', '_grin']; let t = 0; for (const [s, d] of seq) { if (t >= D) break; m.push([r4(t), 'Mouth' + s]); k.push([r4(t), open.includes(s) ? 'MouthM' + s : null]); t += d; } return { Mouth: { attachment: m }, MouthM: { attachment: k } }; }

function motions(G) {
  const A = {}, h = G.hd, sx = G.sh[0], sy = G.sh[1], a = (s, ...r) => arm(G, s, ...r), m = G.g === 'M';
  const wv = (D, n, v, c) => { const o = []; for (let i = 0; i < n; i++) o.push([D * i / n, -v, c], [D * (i + 0.5) / n, v, c]); o.push([D, -v]); return o; };
  motion(A, G, 'Ani_Standing_001', { D: 4, enter: 0.36, exit: 0, pose: {} });
  { const D = 4.4, q = [['_a', .12], ['_i', .1], ['_o', .12], ['', .08], ['_a', .14], ['_i', .12], ['', .22], ['_o', .12], ['_a', .14], ['_i', .1], ['_a', .12], ['', .1], ['_i', .12], ['_o', .14], ['', .36]];
    motion(A, G, 'Ani_Talk_001', { D, n: 1, pose: join(a('R', [sx + 30, sy + 172], [sx + 74, sy + 66], 138, '_talk', true), { head: { r: -1.5 }, chest: { r: 0.4 } }), slots: talkMouth(D, [...q, ...q]),
      move: { fore_R: { r: [[0, 0], [0.5, 7], [1.1, -3], [1.7, 10, OUT], [2.4, 2], [3.1, -2], [3.6, 5], [D, 0]] }, hand_R: { r: [[0, 0], [0.58, -10], [1.2, 5], [1.8, -14, OUT], [2.5, -2], [3.2, 5], [3.7, -6], [D, 0]] }, arm_R: { r: [[0, 0], [1.7, -2.5], [2.6, 0.5], [D, 0]] }, head: { r: [[0, 0], [0.6, 1.8], [1.3, -0.8], [1.8, 2.2], [2.8, 0.4], [3.5, 1.5], [D, 0]], y: [[0, 0], [0.3, -2], [0.7, 0], [1.7, -2.6], [2.1, 0], [3.3, -1.6], [3.7, 0], [D, 0]] }, face: { x: [[0, 0], [0.8, 1.6], [1.8, -1], [3, 1.2], [D, 0]], y: [[0, 0], [0.3, -1.4], [0.7, 0.4], [1.7, -1.6], [2.1, 0.4], [D, 0]] } } }); }
  { const D = 1.5; motion(A, G, 'Ani_Wave_001', { D, br: 0.6, pose: join(a('R', [sx + 62, sy + 150], [sx + 74, sy - 2], 176, '_palm', true), { head: { r: -3.5, x: -1 }, chest: { r: -1.2 }, shoulder_R: { y: 4 } }), enter: 0.56,
    move: { fore_R: { r: wv(D, 3, 9) }, hand_R: { r: wv(D, 3, 8).map((e, i) => [Math.min(D, e[0] + (i % 6 ? 0.05 : 0)), e[1], e[2]]) }, head: { r: [[0, 0], [0.75, -1.6], [D, 0]] }, shoulder_R: { y: [[0, 0], [0.75, 1.6], [D, 0]] } } }); }
  motion(A, G, 'Ani_Think_001', { D: 4.6, pose: join(a('R', [sx - 14, sy + 148], [34, 424 + h], -172, '_chinhand'), a('L', [sx + 24, sy + 172], [m ? -64 : -40, sy + 176], -88, '_cross'), { head: { r: -4, x: -2 }, chest: { r: -0.8 }, face: { x: -2, y: 2 } }), enter: 0.6,
    move: { head: { r: [[0, 0], [1.6, -1.6], [2.6, -1.2], [3.4, 0.8], [4.6, 0]] }, hand_R: { r: [[0, 0], [1.2, 2], [1.5, -1], [1.8, 2], [2.4, 0], [4.6, 0]] }, face: { x: [[0, 0], [1.4, -1.6], [2.8, 1.6], [4.6, 0]] } } });
  motion(A, G, 'Ani_CrossArms_001', { D: 4, pose: join(a('R', [sx + 26, sy + 172], [m ? -56 : -34, sy + 152], -98, '_cross'), a('L', [sx + 26, sy + 168], [m ? -62 : -40, sy + 178], -84, '_cross'), { head: { r: 2 }, shoulder_L: { y: 2 }, shoulder_R: { y: 2 } }), enter: 0.62, move: { fore_L: { r: [[0, 0], [1.7, 0.7], [4, 0]] }, fore_R: { r: [[0, 0], [1.7, -0.7], [4, 0]] } } });
  { const D = 2; motion(A, G, 'Ani_Surprised_001', { D, br: 1.3, pose: join(a('R', [sx + 34, sy + 140], [sx - 26, sy + 40], -160, '_palm', true), a('L', [sx + 34, sy + 140], [sx - 26, sy + 40], -160, '_palm', true), { chest: { y: 4 }, head: { y: 3 }, shoulder_L: { y: 9 }, shoulder_R: { y: 9 }, hips: { y: 2 } }), enter: 0.42, shake: 0.1,
    enterMove: { hips: { y: [[0.07, -9, OUT, 0], [0.2, 12, IO]] }, chest: { y: [[0.07, -7, OUT, 0], [0.2, 7, IO]] }, head: { y: [[0.07, -4, OUT, 0], [0.22, 5, IO]] } }, move: { hand_L: { r: wv(D, 4, 1.2) }, hand_R: { r: wv(D, 4, 1.2) } } }); }
  { const D = 1.8, b = (v, ph = 0) => { const o = []; for (let i = 0; i < 6; i++) o.push([D * i / 6, 0], [D * (i + 0.45) / 6, v * (i < 4 ? 1 : 0.5)]); o.push([D, 0]); return o; };
    motion(A, G, 'Ani_Laugh_001', { D, pose: join(a('R', [sx + 22, sy + 128], [52, 418 + h], -158, '_handedge'), { head: { r: 3.5, y: 1 }, chest: { y: 1 }, spine: { r: -0.8 } }), enter: 0.5, move: { chest: { y: b(4.4) }, shoulder_L: { y: b(3.2) }, shoulder_R: { y: b(3.2) }, head: { r: [[0, 0], [0.6, 2], [1.2, -1], [D, 0]], y: b(-1.6) }, face: { y: [[0, 1], [0.6, 3], [1.2, 0], [D, 1]] } } }); }
  { const D = 3.6; motion(A, G, 'Ani_Shy_001', { D, pose: join(a('R', [sx + 20, sy + 176], [20, sy + 226], -52, ''), a('L', [sx + 20, sy + 176], [18, sy + 222], -56, ''), { head: { r: 5, x: 2, y: -4 }, face: { y: -5, x: 3 }, hair_front: { y: -2 }, shoulder_L: { y: 3, x: -3 }, shoulder_R: { y: 3, x: 3 }, chest: { r: -0.8 } }), enter: 0.6,
    move: { spine: { x: [[0, -4], [1.8, 4], [D, -4]] }, chest: { r: [[0, 0.8], [1.8, -0.8], [D, 0.8]], y: [[0, 0], [0.8, 2], [1.8, 0], [2.6, 2], [D, 0]] }, head: { r: [[0, -1], [1.9, 1.4], [D, -1]] }, face: { x: [[0, 0], [1.3, 2], [2.6, -1], [D, 0]] } } }); }
  { const D = 3.2; motion(A, G, 'Ani_Point_001', { D, pose: join(a('R', [sx + 56, sy + 146], [sx + 50, sy + 2], 172, '_point', true), a('L', [sx + 72, sy + 150], [sx + 12, sy + 268], -34, '_akimbo'), { head: { r: -2.5 }, chest: { r: -0.7 }, shoulder_R: { y: 3 } }), enter: 0.5,
    move: { fore_R: { r: [[0, 0], [0.3, 5, OUT], [0.5, -3], [0.8, 0], [1.6, 1], [1.9, 6, OUT], [2.1, -3], [2.4, 0], [D, 0]] }, head: { r: [[0, 0], [0.4, 1.5], [0.9, 0], [2, 1.6], [2.5, 0], [D, 0]], y: [[0, 0], [0.3, -2.5], [0.6, 0], [1.9, -2.5], [2.2, 0], [D, 0]] } } }); }
  { const D = 2.4, sob = v => [[0, 0], [0.16, v, OUT], [0.5, 0.2 * v], [0.66, v, OUT], [1.1, 0], [D, 0]]; motion(A, G, 'Ani_Cry_001', { D, br: 1.4, pose: join(a('R', [sx + 30, sy + 120], [80, 390 + h], -164, '_fist'), a('L', [sx + 30, sy + 120], [80, 390 + h], -164, '_fist'), { head: { y: -8, r: -2 }, face: { y: -6 }, hair_front: { y: -2 }, chest: { y: -3 }, shoulder_L: { y: 5, x: -3 }, shoulder_R: { y: 5, x: 3 } }), enter: 0.66,
    move: { chest: { y: sob(4.5) }, shoulder_L: { y: sob(4.5) }, shoulder_R: { y: sob(4.5) }, head: { y: sob(-2), r: [[0, 0], [1.2, 2], [D, 0]] }, fore_L: { r: wv(D, 3, 2) }, fore_R: { r: wv(D, 3, 2) } } }); }
  { const D = 2.6; motion(A, G, 'Ani_Bow_001', { D, br: 0.4, pose: join(a('R', [sx + 14, sy + 176], [24, sy + 300], -20, ''), a('L', [sx + 14, sy + 176], [22, sy + 296], -24, ''), { chest: { y: -46 }, spine: { y: -16 }, neck: { y: -22 }, head: { y: -52 }, face: { y: -27 }, hair_front: { y: -12 }, hair_back: { y: 10 }, lid_L: { y: -11 }, lid_R: { y: -11 }, shoulder_L: { y: -8 }, shoulder_R: { y: -8 } }), enter: 0.8, exit: 0.7, shake: 0.02 }); }
  { const D = 0.64, s2 = (v, d = 0) => [[0, -v + d], [D / 2, v + d], [D, -v + d]], bounce = (v, o = 0) => [[0, o], [D * 0.25, o + v, IO], [D * 0.5, o], [D * 0.75, o + v], [D, o]];
    const legY = ph => ph ? [[0, 0], [D * 0.5, 0], [D * 0.75, 92], [D, 0]] : [[0, 0], [D * 0.25, 92], [D * 0.5, 0], [D, 0]], sw = v => [[0, v], [D / 2, -v], [D, v]];
    motion(A, G, 'Ani_Run_001', { D, br: 0, pose: join(a('R', [sx + 40, sy + 156], [sx - 6, sy + 70], -150, '_fist'), a('L', [sx + 40, sy + 156], [sx - 6, sy + 70], -150, '_fist'), { chest: { r: 0, y: -5 }, face: { y: -2 } }), enter: 0.4, exit: 0.4,
      move: { hips: { y: bounce(15), x: s2(3) }, chest: { r: s2(2.4), y: bounce(-3) }, head: { r: s2(-1.8), y: bounce(-4) }, arm_R: { r: sw(-9) }, arm_L: { r: sw(-9) }, fore_R: { r: s2(13), y: sw(14) }, fore_L: { r: s2(13), y: sw(-14) },
        shin_L: { y: legY(0) }, foot_L: { y: legY(0).map(k => [k[0], k[1] * 0.55]) }, shin_R: { y: legY(1) }, foot_R: { y: legY(1).map(k => [k[0], k[1] * 0.55]) }, skirt2: { r: s2(3), y: bounce(9) },
        hair_side_L: { r: s2(3, 3) }, hair_side_R: { r: s2(3, -3) }, hair_side2_L: { r: s2(5, 5) }, hair_side2_R: { r: s2(5, -5) }, hair_back: { y: bounce(5) }, hair_back2: { r: s2(3.5) }, hair_back3: { r: s2(5) }, tail: { r: s2(4) }, tail2: { r: s2(7) }, tail3: { r: s2(9) }, tail_L: { r: s2(4, 7) }, tail_R: { r: s2(4, -7) }, tail2_L: { r: s2(6, 5) }, tail2_R: { r: s2(6, -5) }, coat_L: { r: s2(3, 3) }, coat_R: { r: s2(3, -3) }, scarf: { r: s2(7) }, ear_L: { r: s2(12) }, ear_R: { r: s2(12) } } }); }
  motion(A, G, 'Ani_Peace_001', { D: 2.4, pose: join(a('R', [sx + 34, sy + 146], [sx + 2, sy - 8], 172, '_V', true), { head: { r: -5, x: -2 }, chest: { r: -1.2 }, shoulder_R: { y: 4 } }), enter: 0.5, move: { hand_R: { r: [[0, 0], [0.4, 7], [0.8, -4], [1.2, 0], [2.4, 0]] }, head: { r: [[0, 0], [1.2, -1.4], [2.4, 0]] } } });
  motion(A, G, 'Ani_Akimbo_001', { D: 4, pose: join(a('R', [sx + 74, sy + 148], [sx + 14, sy + 264], -36, '_akimbo'), a('L', [sx + 74, sy + 148], [sx + 14, sy + 264], -36, '_akimbo'), { chest: { y: 2 }, head: { r: -1.5 }, shoulder_L: { y: 3 }, shoulder_R: { y: 3 } }), enter: 0.5 });
  motion(A, G, 'Ani_Nod_001', { D: 2.4, enter: 0.2, exit: 0.2, pose: {}, move: { head: { y: [[0, 0], [0.14, 2], [0.36, -7, IO], [0.6, 1], [0.82, -5], [1.1, 0], [2.4, 0]], r: [[0, -0.5], [2.4, -0.5]] }, face: { y: [[0, 0], [0.14, 3], [0.36, -9], [0.6, 2], [0.82, -6], [1.1, 0], [2.4, 0]] }, hair_front: { y: [[0, 0], [0.36, -3], [0.6, 0], [0.82, -2], [1.1, 0], [2.4, 0]] } } });
  motion(A, G, 'Ani_ShakeHead_001', { D: 2.6, enter: 0.2, exit: 0.2, pose: {}, move: { head: { r: [[0, -0.5], [0.25, 2], [0.55, -3], [0.85, 2.4], [1.15, -1.6], [1.45, -0.5], [2.6, -0.5]] }, face: { x: [[0, 0], [0.22, -8], [0.52, 8], [0.82, -7], [1.12, 5], [1.42, 0], [2.6, 0]] }, hair_front: { x: [[0, 0], [0.22, -3], [0.52, 3], [0.82, -2.6], [1.12, 2], [1.42, 0], [2.6, 0]] }, hair_side_L: { r: [[0, 0.5], [0.35, 3], [0.65, -3], [0.95, 2.4], [1.3, -1], [1.7, 0.5], [2.6, 0.5]] }, hair_side_R: { r: [[0, 0.5], [0.35, 3], [0.65, -3], [0.95, 2.4], [1.3, -1], [1.7, 0.5], [2.6, 0.5]] } } });
  { const D = 1.2; motion(A, G, 'Ani_Cheer_001', { D, br: 0, pose: join(a('R', [sx + 52, sy + 130], [sx + 40, sy - 12], 176, '_fist', true), a('L', [sx + 52, sy + 130], [sx + 40, sy - 12], 176, '_fist', true), { chest: { y: 3 }, shoulder_L: { y: 6 }, shoulder_R: { y: 6 } }), enter: 0.46, shake: 0.1, move: { hips: { y: [[0, 0], [0.3, 9, OUT], [0.6, 0], [0.9, 5], [D, 0]] }, fore_L: { r: wv(D, 2, 6) }, fore_R: { r: wv(D, 2, 6) }, head: { r: [[0, -2], [0.6, 2], [D, -2]] }, hair_side2_L: { r: wv(D, 2, 3) }, hair_side2_R: { r: wv(D, 2, 3) } } }); }
  motion(A, G, 'Ani_IconGen', { D: 1, br: 0, enter: 0, exit: 0, pose: { head: { r: 0.5 } } });
  return A;
}

// ------------------------------------------------------------------ expressions
// lid: upper lid down (px), llid: lower lid up, lash: closed or happy eyes, brow: [up, tilt] (tilt > 0 lifts the inner ends), mouth shape, pupil [right, up, scale]
function face(A, name, o) {
  const D = o.D || 4.4, blinks = o.blinks || [1.5, 3.5], T = o.enter || 0.26;
  const S = (s, k, v) => Array.isArray(v) && v.length === 2 && typeof v[0] === 'object' ? v[s === 'L' ? 0 : 1] : v;
  const make = (dur, loop) => {
    const ch = {}, slots = {}, add = (b, c, keys) => { (ch[b] = ch[b] || {})[c] = keys; };
    for (const [s, k] of [['L', 1], ['R', -1]]) {
      const eye = { lid: o.lid || 0, llid: o.llid || 0, lash: o.lash || '', brow: o.brow || [0, 0], ...((o[s]) || {}) }, lid = -eye.lid;
      const lidK = [[0, lid]], at = [], bl = loop ? (eye.lash ? [] : blinks) : eye.lash ? [] : [T * 0.3];
      for (const b of bl) { lidK.push([b - 0.001, lid, IN], [b + 0.055, -13, 'step'], [b + 0.056, 0, 'step'], [b + 0.125, -12, OUT], [b + 0.25, lid]); at.push([b + 0.056, 1], [b + 0.125, 0]); }
      add('lid_' + s, 'y', loop || eye.lash ? lidK : [[0, lid * 0.3], ...lidK.slice(1)]);
      if (eye.lid > 4) add('lid_' + s, 'sy', loop ? [[0, 1 - eye.lid * 0.026], ...at.flatMap(([t, c]) => [[t, c ? 1 : 1 - eye.lid * 0.026, 'step']])].map((e, i, l) => i < l.length - 1 ? [e[0], e[1], 'step'] : e) : [[0, 1 - eye.lid * 0.026]]);
      const own = eye.lash, ul = `Eye_ULid_${s}`, um = `Eye_ULidM_${s}`, k1 = [], k2 = [];
      if (own) { k1.push([0, ul + '_closed']); k2.push([0, um + '_' + own]); }
      else { k1.push([0, ul]); k2.push([0, um]); for (const [t, c] of at) { k1.push([r4(t), c ? ul + '_closed' : ul]); k2.push([r4(t), c ? um + '_closed' : um]); } }
      slots[ul] = { attachment: k1 }; slots[um] = { attachment: k2 };
      if (eye.lash) slots[`Eye_ULidS_${s}`] = { attachment: [[0, null]] };
      if (eye.llid) add('llid_' + s, 'y', [[0, eye.llid]]);
      const [by, br] = eye.brow, ad = loop && o.browMove ? o.browMove.map(e => [e[0], by + e[1]]) : [[0, by]];
      add('brow_' + s, 'y', loop ? ad : [[0, by * 0.2, OUT], [T * 0.7, by * 1.25, IO], [T, by]]); add('brow_' + s, 'r', loop ? [[0, -br * k]] : [[0, -br * k * 0.2, OUT], [T * 0.7, -br * k * 1.15, IO], [T, -br * k]]);
      if (o.pupil) { const [px, py, ps] = o.pupil; const lk = loop && o.look; add('pupil_' + s, 'x', lk ? lk.map(e => [e[0], px + e[1], e[2]]) : [[0, px]]); if (py) add('pupil_' + s, 'y', [[0, py]]); if (ps && ps !== 1) { const sc = loop ? [[0, ps]] : [[0, 1, OUT], [T * 0.6, ps * 0.93, IO], [T, ps]]; add('pupil_' + s, 'sx', sc); add('pupil_' + s, 'sy', sc); } }
    }
    if (o.mouth != null) { const open = ['_a', '_i', '_o', '_grin', '_laugh', '_gasp', '_cry', '_shout'], seq = loop && o.mouthSeq ? o.mouthSeq : [[0, o.mouth]]; slots.Mouth = { attachment: seq.map(([t, v]) => [t, 'Mouth' + v]) }; slots.MouthM = { attachment: seq.map(([t, v]) => [t, open.includes(v) ? 'MouthM' + v : null]) }; }
    if (!loop && o.mouth) { ch.mouth = { sx: [[0, 0.7, OUT], [T * 0.6, 1.1, IO], [T, 1]], sy: [[0, 0.85, OUT], [T * 0.6, 1.06, IO], [T, 1]] }; }
    if (loop && o.mouthScale) { ch.mouth = { sx: o.mouthScale, sy: o.mouthScale }; }
    for (const f in o.fx || {}) { const v = o.fx[f], al = x => 'FFFFFF' + Math.round(x * 255).toString(16).padStart(2, '0').toUpperCase(); slots[f] = { color: loop ? (Array.isArray(v) ? v.map((e, i) => [e[0], al(e[1]), ...(i < v.length - 1 ? [IO] : [])]) : [[0, al(v)]]) : [[0, al(0), OUT], [T, al(Array.isArray(v) ? v[0][1] : v)]] }; }
    if (loop && o.extra) for (const b in o.extra) ch[b] = { ...(ch[b] || {}), ...o.extra[b] };
    for (const b in o.head || {}) { ch[b] = { ...(ch[b] || {}) }; for (const c in o.head[b]) ch[b][c] = loop ? [[0, o.head[b][c]]] : [[0, 0, OUT], [T, o.head[b][c]]]; }
    return { duration: dur, bones: bones(ch), slots };
  };
  if (o.enter !== 0) A[name + '_Enter'] = make(T, false);
  A[name + '_Loop'] = make(D, true);
}
function faces() {
  const A = {}, tears = (d = 0) => ({ y: [[0, 0], [0.9, -26, IN], [0.901, 0, 'step'], [1, 0], [1.9, -26], [1.901, 0, 'step'], [2.2, 0]] });
  face(A, 'Ani_Face_Normal_001', { blinks: [1.4, 3.2, 3.5], D: 4.8, pupil: [0, 0, 1], look: [[0, 0], [2, 0], [2.12, 1.6, IO], [2.9, 1.6], [3.0, 0], [4.8, 0]] });
  face(A, 'Ani_Face_Smile_001', { mouth: '_smile', llid: 3.4, lid: 0.6, brow: [2.4, 3], fx: { fx_blush: 0.22 }, browMove: [[0, 0], [2, 1], [4.4, 0]] });
  face(A, 'Ani_Face_Laugh_001', { mouth: '_laugh', lash: 'happy', brow: [5, 5], fx: { fx_blush: 0.4 }, D: 1.8, mouthScale: [[0, 0], [0.3, 0.08], [0.6, 0], [0.9, 0.08], [1.2, 0], [1.5, 0.05], [1.8, 0]].map(e => [e[0], 1 + e[1]]), browMove: [[0, 0], [0.45, 1.4], [0.9, 0], [1.35, 1.4], [1.8, 0]] });
  face(A, 'Ani_Face_Sad_001', { mouth: '_sad', lid: 5, brow: [-1, 13], pupil: [0, -2, 1], blinks: [1.1, 3.1], browMove: [[0, 0], [2.2, -1], [4.4, 0]] });
  face(A, 'Ani_Face_Cry_001', { mouth: '_cry', lid: 5, llid: 2.5, brow: [1, 17], pupil: [0, -1, 1.04], D: 2.2, blinks: [0.95], fx: { fx_tear_L: [[0, 1], [0.7, 1], [0.9, 0], [1.0, 1], [1.7, 1], [1.9, 0], [2.2, 1]], fx_tear_R: [[0, 1], [0.7, 1], [0.9, 0], [1.0, 1], [1.7, 1], [1.9, 0], [2.2, 1]], fx_blush: 0.5 }, mouthScale: [[0, 1], [0.3, 1.06], [0.6, 0.97], [1.1, 1.05], [1.6, 0.98], [2.2, 1]] });
  face(A, 'Ani_Face_Angry_001', { mouth: '_shout', lid: 3, llid: 1.5, brow: [-5.5, -17], pupil: [0, 0, 0.93], fx: { fx_anger: [[0, 1], [0.5, 0.7], [1, 1], [1.5, 0.7], [2, 1], [3, 0.7], [4.4, 1]] }, mouthSeq: [[0, '_shout'], [1.9, '_sad'], [3.1, '_shout']], blinks: [2.4] });
  face(A, 'Ani_Face_Surprised_001', { mouth: '_gasp', brow: [9, 3], lid: -3, pupil: [0, 0, 0.84], blinks: [2.2, 2.5], enter: 0.3 });
  face(A, 'Ani_Face_Shy_001', { mouth: '_wavy', lid: 2.4, llid: 2, brow: [2.5, 11], pupil: [-3.4, -3, 1], look: [[0, 0], [1.5, 0], [1.65, 5.4, IO], [2.2, 5.4], [2.35, 0], [4.4, 0]], fx: { fx_blush: [[0, 0.95], [2.2, 0.75], [4.4, 0.95]] }, blinks: [1.45, 2.7, 2.95] });
  face(A, 'Ani_Face_Worried_001', { mouth: '_wavy', lid: 1, brow: [2.5, 14], pupil: [0, 1, 0.97], fx: { fx_sweat: [[0, 0.95], [2.6, 0.95], [3, 0], [3.5, 0], [4.4, 0.95]] }, look: [[0, -2.4], [1.2, -2.4], [1.35, 2.4], [2.6, 2.4], [2.75, -2.4], [4.4, -2.4]], blinks: [1.25, 2.65] });
  face(A, 'Ani_Face_Cold_001', { mouth: '_flat', lid: 10, brow: [-4.5, -5], pupil: [0, -1, 0.95], blinks: [2.3], fx: { fx_gloom: 0.4 } });
  face(A, 'Ani_Face_Wink_001', { mouth: '_grin', L: { lash: 'happy', brow: [-1.5, 0] }, R: { brow: [4.5, 2], llid: 2 }, fx: { fx_spark: [[0, 1], [0.5, 0.35], [1, 1], [1.6, 0.35], [2.2, 1], [3.2, 0.35], [4.4, 1]], fx_blush: 0.25 }, blinks: [] });
  face(A, 'Ani_Face_Sleepy_001', { mouth: '_pout', lid: 14, brow: [1.5, 7], pupil: [0, -3, 1], D: 5, blinks: [1.2, 2.6, 2.95], extra: { face: { y: [[0, 0], [2.4, -3.5], [2.7, 0.6], [3, 0], [5, 0]] } }, mouthSeq: [[0, '_pout'], [3.6, '_o'], [4.4, '_pout']] });
  // the same moods while speaking
  const say = (rest, seq) => { const o = []; let t = 0; for (const [m, d] of seq) { o.push([r4(t), m === '' ? rest : m]); t += d; } return o; }, S1 = [['_a', .13], ['_i', .11], ['_o', .13], ['', .09], ['_a', .15], ['_i', .12], ['_a', .11], ['', .26], ['_o', .13], ['_i', .12], ['_a', .15], ['', .1], ['_i', .12], ['_a', .13], ['_o', .14], ['', .4]], S2 = [...S1, ...S1.slice(3, 14), ['', .3]];
  const T = { D: 4.4, mouthSeq: null };
  face(A, 'Ani_Face_NormalTalk_001', { ...T, mouth: '', mouthSeq: say('', S2), blinks: [1.05, 3.3], browMove: [[0, 0], [0.5, 1.5], [1, 0], [2.2, 2], [2.8, 0], [4.4, 0]] });
  face(A, 'Ani_Face_SmileTalk_001', { ...T, mouth: '_smile', mouthSeq: say('_smile', S2.map(([m, d], i) => [m === '_a' && i % 3 ? '_grin' : m, d])), llid: 3, brow: [2.4, 3], fx: { fx_blush: 0.22 }, blinks: [1.05, 3.3], browMove: [[0, 0], [0.5, 1.6], [1, 0], [2.2, 2], [2.8, 0], [4.4, 0]] });
  face(A, 'Ani_Face_SadTalk_001', { ...T, mouth: '_sad', mouthSeq: say('_sad', S2.map(([m, d]) => [m === '_a' ? '_i' : m, d * 1.1])), lid: 5, brow: [-1, 13], pupil: [0, -2, 1], blinks: [1.3, 3.3] });
  face(A, 'Ani_Face_AngryTalk_001', { ...T, mouth: '_shout', mouthSeq: say('_sad', S2.map(([m, d], i) => [m === '_a' ? '_shout' : m, d * 0.94])), lid: 3, llid: 1.5, brow: [-5.5, -17], pupil: [0, 0, 0.93], blinks: [2.3], browMove: [[0, 0], [0.4, -1.6], [0.9, 0], [2.1, -1.8], [2.7, 0], [4.4, 0]] });
  face(A, 'Ani_Face_ShyTalk_001', { ...T, mouth: '_wavy', mouthSeq: say('_wavy', S2.map(([m, d]) => [m === '_a' ? '_o' : m, d * 1.1])), lid: 2.4, llid: 2, brow: [2.5, 11], pupil: [-3.4, -3, 1], fx: { fx_blush: 0.9 }, blinks: [1.45, 2.7, 2.95] });
  face(A, 'Ani_Face_WorriedTalk_001', { ...T, mouth: '_wavy', mouthSeq: say('_flat', S2.map(([m, d]) => [m === '_a' ? '_i' : m, d])), lid: 1, brow: [2.5, 14], pupil: [0, 1, 0.97], blinks: [1.25, 2.65] });
  face(A, 'Ani_Face_IconGen', { mouth: '_smile', llid: 1, brow: [1, 2], enter: 0, D: 1, blinks: [] });
  return A;
}
module.exports = { motions, faces };
