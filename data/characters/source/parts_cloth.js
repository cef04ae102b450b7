// Clothes for both bodies, drawn from the body's measures so that they fit every pose.
const g = require('./geo'), { Part, torsoW, legsW, skirtW, chain, mix, ramp, sm, onTorso, onLegs, onSkirt } = require('./core'), { GENDERS } = require('./rig'), B = require('./parts_body');
const W = '#ffffff', { F, M } = GENDERS, edge = B.edge;
const R = (x, y, w, h, r) => g.rect(x, y, w, h, r), two = s => g.union(s, g.mir(s));
const dir = G => G.g + 'Body', nm = (G, t, n) => `${t}_${G.g}${String(n).padStart(2, '0')}`;
const TW = onTorso;
// neck openings: everything above the neckline
const NECK = {
  v: (G, w, y) => g.union([[[-w, 300 + G.hd], [-w, 412 + G.hd], [0, y], [w, 412 + G.hd], [w, 300 + G.hd]]], R(-60, 250 + G.hd, 120, 155)),
  round: (G, w, y) => g.union(g.ell(0, 411 + G.hd, w, y - 411 - G.hd), R(-w, 250 + G.hd, 2 * w, 162), R(-60, 250 + G.hd, 120, 155)),
  wide: (G, y) => g.union(g.ell(0, y - 60, 118, 62), R(-200, 250, 400, y - 315))
};
const slope = G => G.g === 'F' ? [[52, 417], [86, 433], [112, 449], [121, 480]] : [[58, 391], [108, 412], [142, 434], [152, 466]];
// a short hanbok jacket: loose below the shoulders, close on them
const jeogori = G => g.diff(g.inter(g.union(B.torso(G, 1.5), g.inter(B.torso(G, 7), R(-300, G.sh[1] + 14, 600, 900))), R(-300, 400, 600, 200)), NECK.v(G, 40, 512));
function bodice(G, { e = 5, hem = 820, hx = 0, neck, se = 1.5 }) {
  // se: how far the shoulders stand off; little, so that an outer covers them
  const T = g.inter(g.union(B.torso(G, se), g.inter(B.torso(G, e), R(-300, G.sh[1] + 14, 600, 900))), R(-300, 380 + G.hd, 600, hem - 380 - G.hd)), a = G.torso[6], ax = a[0] + e;
  const box = hx ? g.sym([[0, a[1], 1], [ax, a[1], 1], [(ax + hx) / 2 + 3, (a[1] + hem) / 2], [hx, hem - 3, 1], [hx - 5, hem, 1], [0, hem + 5]]) : [];
  return g.diff(g.union(T, box), neck);
}
// sleeves: upper and lower piece for the L side; len: short, elbow, long
function sleeve(G, e, len = 'long', puff = 0, es = e) {
  const m = [G.sh[0] * 0.7 + G.el[0] * 0.3, G.sh[1] * 0.7 + G.el[1] * 0.3], A = { u: g.limb(G.sh, G.rs + es, G.el, G.re + e) }, dx = G.el[0] - G.sh[0], dy = G.el[1] - G.sh[1], L = Math.hypot(dx, dy), deg = -Math.atan2(dx, dy) * 180 / Math.PI;
  const cut = (k, s) => g.inter(s, g.move(g.rot(R(-300, -200, 600, 200 + L * k), deg), G.sh[0], G.sh[1]));
  if (len === 'short') { const w = G.rs + 7, s = g.union(g.ell(G.sh[0], G.sh[1], G.rs + es), g.move(g.rot([[[-G.rs - es + 0.5, 0], [G.rs + es - 0.5, 0], [w - 5, L * 0.42], [-w + 6, L * 0.42]]], deg), G.sh[0], G.sh[1])); return { u: g.soft(s, 2), su: g.inter(edge(s, -4, G.sh), R(-400, G.sh[1] + 40, 800, 400)) }; }
  if (puff) A.u = g.union(A.u, g.ell(G.sh[0] + 3, G.sh[1] + 26, G.rs + e + puff, 46));
  const fx = G.wr[0] - G.el[0], fy = G.wr[1] - G.el[1], fl = Math.hypot(fx, fy), fd = -Math.atan2(fx, fy) * 180 / Math.PI, f0 = g.limb(G.el, G.re + e, [G.wr[0] + fx * 0.1, G.wr[1] + fy * 0.1], G.rw + e * 0.9 + 2);
  const end = q => g.move(g.rot(R(-200, -100, 400, 100 + fl * q), fd), G.el[0], G.el[1]), f = g.inter(f0, end(len === 'long' ? 0.985 : 0.42));
  const cuff = g.diff(f, end((len === 'long' ? 0.985 : 0.42) - 0.1));
  return { u: A.u, f, cuff, su: B.inner(g.inter(A.u, R(-400, m[1], 800, 600)), m, (G.rs + es) * 0.7 + (G.re + e) * 0.3, G.el, G.re + e, 0, 6), sf: B.inner(f, G.el, G.re + e, G.wr, G.rw + e * 0.9 + 2, 6, 6) };
}
// what lies below an outer's sleeves is clipped to them, however wide it is
const cover = (p, s) => p.pairClip('Outer_UArm_Back_*', g.grow(s.u, -4), 'One_UArmM_*').pairClip('Outer_FArm_Up_Back_*', g.grow(s.f, -4), 'One_FArm_UpM_*');
function sleeves(p, pre, s, { cuffShade = true, suf = '', m } = {}) {
  const S = n => pre + n; if (pre === 'Outer_') cover(p, s);
  p.pair(S('UArm_*'), [[s.u, W]]).pair(S('UArmS_*'), [[s.su, W]]);
  if (s.f) { p.pair(S('FArm_*'), [[s.f, W]]).pair(S('FArmS_*'), [[cuffShade ? g.union(s.sf, s.cuff) : s.sf, W]]); if (m) p.pair(S('FArmM_*'), m); }
}
const sideShade = (s, w = 13) => g.inter(edge(s, 0, [0, 0], -w, 0), R(0, 480, 400, 800));

// ------------------------------------------------------------------ tops
function tops(G) {
  const h = G.hd - 15, f = G.g === 'F', hem = f ? 806 : 822, hx = f ? 104 : 116, ny = 428 + h;
  const fold = (x, y, a) => g.brush([[x, y], [x + a * 0.5, y + 34], [x + a, y + 78]], 0.8, 4, 0.8), folds = two(g.union(fold(f ? 84 : 104, 590, -16), fold(f ? 62 : 86, 700, 10)));
  { // 1 knit with a V neck
    const p = new Part(dir(G), nm(G, 'Top', 1), 'Top', G), T = bodice(G, { e: 5, hem, hx, neck: NECK.v(G, 46, 494 + h) }), band = g.inter(g.diff(T, g.diff(T, g.grow(NECK.v(G, 46, 494 + h), 13))), R(-90, 400 + h, 180, 140)), s = sleeve(G, 6, 'long', 0, 1);
    const ribs = g.inter(T, g.union(...Array.from({ length: 15 }, (_, i) => g.line([[-112 + i * 16, hem - 24], [-112 + i * 16, hem + 10]], 2.4))));
    p.add('Top', [[T, W]], TW(G)).add('TopS', [[g.inter(g.union(band, sideShade(T), ribs, g.inter(folds, T)), T), W]], TW(G)); sleeves(p, 'Top_', s); }
  { // 2 shirt with collar and buttons
    const p = new Part(dir(G), nm(G, 'Top', 2), 'Top', G), T = bodice(G, { e: 4, hem: f ? 728 : 768, neck: NECK.v(G, 42, 476 + h) }), s = sleeve(G, 6, 'long', 0, 1);
    const col = g.curve([[37, 402 + h, 1], [62, 424 + h, 1], [45, 482 + h, 1], [3, 465 + h, 1], [22, 440 + h]], true, 0.4), placket = R(-9, 466 + h, 18, hem - 460 - h);
    p.add('Top_Inner', [[T, W]], TW(G)).add('Top_InnerS', [[g.inter(g.union(sideShade(T), g.diff(placket, R(-6.6, 0, 13.2, 2000)), g.inter(folds, T)), T), W]], TW(G));
    const btn = []; for (let y = 500 + h; y < hem - 10; y += 62) btn.push(g.ell(0, y, 4.6)); p.add('Top_InnerM', [[g.union(...btn), f ? '#B9A7AE' : '#AEB4C4']], TW(G));
    p.add('Top_Neck', [[two(col), W]], TW(G)).add('Top_NeckS', [[g.diff(two(col), g.move(g.grow(two(col), -1), 0, -5)), W]], TW(G)); if (f) p.add('Top_NeckM', [[g.union(g.curve([[0, 474 + h], [-30, 458 + h], [-34, 488 + h]], true, 0.8), g.curve([[0, 474 + h], [30, 458 + h], [34, 488 + h]], true, 0.8), [[[-3, 474 + h], [-15, 530 + h], [-2, 520 + h]]], [[[3, 474 + h], [15, 530 + h], [2, 520 + h]]]), '#C9506A'], [g.ell(0, 474 + h, 7, 8), '#A83C55']], TW(G));
    sleeves(p, 'Top_', s); }
  { // 3 striped T-shirt
    const p = new Part(dir(G), nm(G, 'Top', 3), 'Top', G), n = NECK.round(G, 50, 462 + h), T = bodice(G, { e: 5, hem: hem - 6, hx: hx + 2, neck: n }), s = sleeve(G, 8, 'short', 0, 3), rib = g.diff(g.inter(T, g.grow(n, 8)), []);
    const bars = []; for (let y = 520 + h; y < hem - 30; y += 44) bars.push(g.curve([[-200, y], [0, y + 6], [200, y], [200, y + 17], [0, y + 23], [-200, y + 17]], true, 0.3));
    p.add('Top', [[T, W]], TW(G)).add('TopS', [[g.inter(g.union(...bars, rib), T), W]], TW(G)).add('TopM', [[g.inter(sideShade(T, 11), T), '#2A2440', 0.1]], TW(G));
    p.pair('Top_UArm_*', [[s.u, W]]).pair('Top_UArmS_*', [[g.inter(g.move(R(-200, 0, 400, 17), 0, G.sh[1] + 42), s.u), W]]).pair('Top_UArmM_*', [[s.su, '#2A2440', 0.12]]); }
  { // 4 hoodie
    const p = new Part(dir(G), nm(G, 'Top', 4), 'Top', G), n = NECK.round(G, 44, 456 + h), T = bodice(G, { e: 13, se: 5, hem: hem + 16, hx: hx + 14, neck: n }), s = sleeve(G, 12, 'long', 0, 5);
    const hood = g.diff(g.sym([[0, 404 + h], [52, 400 + h], [88, 424 + h], [84, 462 + h], [44, 492 + h], [0, 504 + h]]), g.sym([[0, 380 + h], [40, 386 + h], [45, 420 + h], [30, 454 + h], [0, 470 + h]])), pocket = [[[-62, hem - 118], [62, hem - 118], [86, hem - 40], [86, hem - 14], [-86, hem - 14], [-86, hem - 40]]], band = R(-300, hem - 10, 600, 60);
    p.add('Top_Back', [[g.sym([[0, 372 + h], [60, 384 + h], [92, 430 + h], [60, 470 + h], [0, 480 + h]]), W]], TW(G)).add('Top_BackS', [[g.sym([[0, 374 + h], [58, 386 + h], [88, 430 + h], [58, 468 + h], [0, 478 + h]]), W]], TW(G));
    p.add('Top', [[T, W]], TW(G)).add('TopS', [[g.inter(g.union(sideShade(T, 15), band, g.diff(pocket, g.grow(pocket, -4)), g.brush([[-60, 520 + h], [-20, 530 + h], [30, 524 + h]], 0.6, 5, 0.6)), T), W]], TW(G));
    p.add('Top_Neck', [[hood, W]], TW(G)).add('Top_NeckS', [[g.inter(hood, g.union(g.brush([[-80, 452 + h], [-40, 482 + h], [0, 491 + h], [40, 482 + h], [80, 452 + h]], 1, 6, 1))), W]], TW(G)).add('Top_NeckM', [[two(g.union(g.brush([[20, 480 + h], [24, 510 + h], [21, 552 + h]], 3.6, 4, 3.6), R(18, 548 + h, 7, 13, 3))), '#F4F1EC']], TW(G));
    sleeves(p, 'Top_', s); }
  { // 5 off-shoulder knit (women), deep V with bare chest (men): brings its own torso, so the body's is hidden
    const p = new Part(dir(G), nm(G, 'Top', 5), 'Top', G), T0 = B.torso(G); let T, s;
    if (f) { const n = NECK.wide(G, 524); T = bodice(G, { e: 7, hem: hem - 4, hx: hx + 4, neck: n }); s = sleeve(G, 9, 'long', 0, 1); const up = R(-400, 0, 800, 496); s.u = g.diff(s.u, up); s.su = g.diff(s.su, up);
      const fr = g.sym([[0, 508], [60, 500], [106, 488], [129, 491], [130, 522], [104, 536], [50, 548], [0, 552]]); p.add('Top_Neck', [[fr, W]], TW(G)).add('Top_NeckS', [[g.inter(fr, g.union(g.diff(fr, g.move(fr, 0, -7)), ...[-100, -66, -33, 0, 33, 66, 100].map(x => g.brush([[x, 512], [x * 0.98, 526], [x * 0.97, 540]], 0.6, 3.6, 0.6)))), W]], TW(G)); }
    else { const n = NECK.v(G, 46, 560 + h); T = bodice(G, { e: 6, hem, hx, neck: n }); s = sleeve(G, 8, 'long', 0, 3); p.add('Top_Neck', [[g.inter(T, g.grow(n, 9)), W]], TW(G)).add('Top_NeckS', [[g.diff(g.inter(T, g.grow(n, 9)), g.grow(n, 5)), W]], TW(G)); }
    const chin = g.dpath('M262 350c24 32 52 32 76 0v30c-22 26-54 26-76 0z', h), bones = two(g.union(g.brush([[13, 447 + h], [42, 445 + h], [74, 454 + h]], 1, 4, 1)));
    p.add('Top_Torso', [[g.inter(T0, R(-300, 0, 600, 840)), W]], TW(G)).add('Top_TorsoS', [[g.union(chin, bones, ...(f ? [] : [g.brush([[0, 500 + h], [1, 530 + h], [0, 556 + h]], 0.6, 3.4, 0.6)])), W]], TW(G));
    p.add('Top', [[T, W]], TW(G)).add('TopS', [[g.inter(g.union(sideShade(T), g.inter(folds, T)), T), W]], TW(G)); sleeves(p, 'Top_', s); }
  { // 6 blouse with puffed sleeves (women), turtle neck (men)
    const p = new Part(dir(G), nm(G, 'Top', 6), 'Top', G);
    if (f) { const n = NECK.round(G, 46, 446 + h), T = bodice(G, { e: 4, hem: 728, neck: n }), s = sleeve(G, 8, 'elbow', 9), col = g.curve([[6, 452 + h, 1], [30, 436 + h], [42, 418 + h], [66, 430 + h], [70, 462 + h], [36, 478 + h], [10, 468 + h]]);
      const fr = two(g.brush([[14, 480 + h], [17, 560 + h], [14, 640 + h]], 5, 11, 5)); p.add('Top_Inner', [[T, W]], TW(G)).add('Top_InnerS', [[g.inter(g.union(sideShade(T), fr, g.inter(folds, T)), T), W]], TW(G)).add('Top_InnerM', [[g.union(...[500, 540, 580, 620, 660].map(y => g.ell(0, y + h, 4.2))), '#D9A441']], TW(G));
      p.add('Top_Neck', [[two(col), W]], TW(G)).add('Top_NeckS', [[g.diff(two(col), g.grow(two(col), -4.5)), W]], TW(G)); sleeves(p, 'Top_', s); }
    else { const T = bodice(G, { e: 5, hem, hx, neck: R(-60, 200, 120, 218 + h) }), s = sleeve(G, 6, 'long', 0, 1), roll = g.sym([[0, 372 + h], [36, 370 + h], [44, 378 + h], [46, 420 + h], [40, 434 + h], [0, 440 + h]]);
      p.add('Top', [[T, W]], TW(G)).add('TopS', [[g.inter(g.union(sideShade(T), g.inter(folds, T)), T), W]], TW(G)).add('Top_Neck', [[roll, W]], TW(G)).add('Top_NeckS', [[g.inter(roll, g.union(g.brush([[-44, 402 + h], [0, 410 + h], [44, 402 + h]], 2, 5, 2), g.brush([[-36, 374 + h], [0, 386 + h], [36, 374 + h]], 8, 13, 8))), W]], TW(G)); sleeves(p, 'Top_', s); } }
}
// ------------------------------------------------------------------ bottoms
function trouser(G, { e = 7, knee = e, hem = 1514, hx = 0, top = 742 }) {
  const o = G.leg, i = G.legIn, hw = G.torso[11][0] + e * 0.7, bx = hx || 30 + e, c = G.ankle[0];
  const L = g.curve([[0, top, 1], [G.torso[10][0] + 4, top, 1], [hw, 812], [hw + 2, 870], [o[3][0] + knee, 1120], [o[4][0] + knee + 1, 1240], [c + bx * 0.72, hem - 4, 1], [c + bx * 0.72 - 3, hem, 1], [c - bx * 0.72 + 3, hem, 1], [c - bx * 0.72, hem - 4, 1], [i[3][0] - knee * 0.7, 1200], [6, 940], [2.5, 906, 1], [0, 900, 1]]);
  const cover = g.inter(g.grow(g.inter(B.legs(G).both, R(0, 600, 400, 1100)), 4), R(0, top, 400, hem - top));
  return g.union(L, cover);
}
function bottoms(G) {
  const f = G.g === 'F', lw = onLegs(G), kx = G.knee[0];
  const pants = (p, L, { slot = 'Bottom', belt, pocket = true, hem, crease }) => { const P = two(L), S = slot.replace('Bottom', 'BottomS'), sh = [B.legShade(L), B.legShade(g.mir(L)), g.brush([[0, 790], [1, 850], [0, 905]], 3, 3.4, 3)];
    if (pocket) sh.push(two(g.brush([[G.torso[10][0] - 22, 764], [G.torso[11][0] - 14, 800], [G.torso[11][0] + 2, 830]], 2.4, 3.6, 2.4))); if (crease) sh.push(two(g.brush([[kx + 4, 860], [kx, 1180], [G.ankle[0], 1500]], 1, 3.2, 1))); if (hem) sh.push(g.inter(P, R(-300, hem, 600, 200)));
    sh.push(two(g.brush([[kx - 16, 1196], [kx, 1206], [kx + 18, 1200]], 0.6, 4, 0.6)));
    p.add(slot, [[P, W]], lw).add(S, [[g.inter(g.union(...sh), P), W]], lw); if (belt) p.add(slot.replace('Bottom', 'BottomM'), belt(P), lw); return P; };
  const skirt = (pts, legs, n) => ({ s: g.sym(pts), wt: onSkirt(G, legs) });
  const waist = P => [[g.inter(P, R(-200, 700, 400, 62)), '#5A4038'], [R(-13, 745, 26, 15, 3), '#D9B65C'], [R(-8, 749, 16, 7, 1), '#5A4038']];
  const P = n => new Part(dir(G), nm(G, 'Bottom', n), 'Bottom', G);
  if (f) {
    { const p = P(1), { s, wt } = skirt([[0, 706], [75, 706, 1], [82, 744], [112, 830], [148, 1010], [146, 1016, 1], [0, 1034]], 0.3), pl = []; for (let i = -4; i <= 4; i++) pl.push(g.brush([[i * 17, 752], [i * 26, 880], [i * 33, 1024]], 1, 6, 7, 0.7)); // pleats
      p.add('Bottom', [[s, W]], wt).add('BottomS', [[g.inter(g.union(...pl, g.brush([[-90, 744], [0, 752], [90, 744]], 3, 4, 3)), s), W]], wt); }
    pants(P(2), trouser(G, { e: 4, knee: 4, hem: 1486, hx: 26, top: 712 }), { hem: 1468, belt: Q => [[g.inter(Q, R(-200, 700, 400, 42)), '#2A2440', 0.14], [g.ell(0, 732, 5), '#D9B65C']] });
    { const p = P(3), wide = skirt([[0, 706], [75, 706, 1], [84, 748], [126, 860], [186, 1180], [204, 1330, 1], [120, 1350], [0, 1356]], 0.25, 12), slim = skirt([[0, 706], [75, 706, 1], [84, 748], [106, 850], [110, 1180], [112, 1330, 1], [60, 1342], [0, 1344]], 0.4, 12); // long skirt, slim under a long coat
      const fo = k => g.union(...[-3, -2, -1, 0, 1, 2, 3].map(i => g.brush([[i * 16, 770], [i * 36 * k, 1000], [i * 52 * k, 1350]], 0.6, 7, 12 * k, 0.8)));
      p.add('Bottom', [[wide.s, W]], wide.wt).add('BottomS', [[g.inter(fo(1), wide.s), W]], wide.wt).add('Bottom_3', [[slim.s, W]], slim.wt).add('BottomS_3', [[g.inter(fo(0.55), slim.s), W]], slim.wt); }
    { const p = P(4), L = g.curve([[0, 712, 1], [76, 712, 1], [G.torso[11][0] + 6, 812], [118, 976, 1], [10, 984, 1], [3, 910, 1], [0, 904, 1]]); pants(p, L, { belt: waist, hem: 962 }); }
    pants(P(5), trouser(G, { e: 8, knee: 14, hem: 1548, hx: 52, top: 708 }), { crease: true, belt: Q => [[g.ell(0, 736, 4.6), '#E7DFD2']] });
  } else {
    pants(P(1), trouser(G, { e: 7, knee: 6, hem: 1546, hx: 36 }), { crease: true, belt: waist });
    pants(P(2), trouser(G, { e: 5, knee: 4, hem: 1530, hx: 34 }), { hem: 1508, belt: Q => [[g.inter(Q, R(-200, 700, 400, 62)), '#2A2440', 0.14], [g.ell(0, 754, 5), '#D9B65C']] });
    { const wide = trouser(G, { e: 16, knee: 26, hem: 1552, hx: 66 }), slim = trouser(G, { e: 8, knee: 8, hem: 1546, hx: 40 }), p = P(3); pants(p, wide, { crease: true, belt: waist }); pants(p, slim, { slot: 'Bottom_3', crease: true }); const m = g.inter(two(slim), R(-200, 700, 400, 62)); p.add('BottomM_3', [[m, '#5A4038'], [R(-13, 745, 26, 15, 3), '#D9B65C']], lw); }
    { const L = g.curve([[0, 742, 1], [108, 742, 1], [G.torso[11][0] + 8, 812], [126, 1130, 1], [14, 1136, 1], [3, 910, 1], [0, 904, 1]]); pants(P(4), L, { hem: 1112, belt: Q => [[two(g.brush([[10, 758], [12, 790], [9, 818]], 3.4, 3.8, 3.4)), '#F4F1EC']] }); }
    pants(P(5), trouser(G, { e: 12, knee: 12, hem: 1500, hx: 26 }), { hem: 1476, belt: Q => [[two(g.brush([[10, 758], [13, 790], [10, 822]], 3.4, 3.8, 3.4)), '#F4F1EC'], [g.inter(Q, two(g.brush([[G.torso[11][0] + 3, 800], [G.leg[3][0] + 8, 1120], [G.ankle[0] + 18, 1480]], 9, 9, 9))), '#F4F1EC', 0.9]] });
  }
}
// ------------------------------------------------------------------ one-pieces
function onepieces(G) {
  const f = G.g === 'F', h = G.hd - 15, P = n => new Part(dir(G), nm(G, 'One', n), 'Onepiece', G), lw = onLegs(G);
  const dw = { ...onSkirt(G, 0.25), sy: 30 };
  if (f) {
    { // summer dress: wide, narrower under a jacket (2) and slim under a coat (3)
      const p = P(1), n = NECK.round(G, 60, 486), top = bodice(G, { e: 4, hem: 712, neck: n }), v = (a, b, c, hem) => g.union(top, g.sym([[0, 690], [76, 690, 1], [84, 740], [a, 860], [b, hem - 30], [c, hem, 1], [c * 0.5, hem + 16], [0, hem + 20]]));
      const pl = (s, k, hem) => g.inter(g.union(...[-3, -2, -1, 0, 1, 2, 3].map(i => g.brush([[i * 17, 724], [i * 34 * k, 880], [i * 46 * k, hem + 20]], 0.6, 6, 10 * k, 0.8)), sideShade(top, 11), g.brush([[-84, 698], [0, 707], [84, 698]], 9, 10, 9)), s);
      const dots = s => g.inter(s, g.union(...Array.from({ length: 70 }, (_, i) => { const r = Math.floor(i / 10), c = i % 10; return g.ell((c - 4.5) * 44 + (r % 2) * 22, 782 + r * 56, 5); })));
      for (const [sf, a, b, c, hem] of [['', 132, 190, 198, 1112], ['_2', 120, 150, 154, 1104], ['_3', 106, 112, 114, 1098]]) { const s = v(a, b, c, hem); p.add('One' + sf, [[s, W]], dw).add('OneS' + sf, [[pl(s, sf ? (sf === '_2' ? 0.78 : 0.55) : 1, hem), W]], dw).add('OneM' + sf, [[dots(s), W, 0.85]], dw); }
      const s = sleeve(G, 7, 'short', 0, 3); p.pair('One_UArm_*', [[s.u, W]]).pair('One_UArmS_*', [[s.su, W]]);
      const c = two(g.curve([[4, 488, 1], [36, 474], [56, 444], [76, 452], [66, 492], [30, 508]])); p.add('One_NeckM', [[c, '#FFFDF8'], [g.diff(c, g.grow(c, -3)), '#E6DCCB']], TW(G)); }
    { // party dress with bare shoulders: brings its own torso
      const p = P(3), top = g.diff(g.inter(B.torso(G, 3), R(-300, 480, 600, 230)), g.union(g.ell(0, 498, 46, 26), R(-300, 300, 600, 188))), v = (a, b) => g.union(top, g.sym([[0, 690], [74, 690, 1], [82, 740], [a, 850], [b, 1040], [b * 0.97, 1060, 1], [b * 0.68, 1050], [b * 0.48, 1066, 1], [b * 0.23, 1058], [0, 1070, 1]]));
      const chin = g.dpath('M262 350c24 32 52 32 76 0v30c-22 26-54 26-76 0z', 0), bones = two(g.brush([[13, 434], [42, 431], [74, 440]], 1, 4, 1));
      p.add('One_Torso', [[g.inter(B.torso(G), R(-300, 0, 600, 840)), W]], TW(G)).add('One_TorsoS', [[g.union(chin, bones), W]], TW(G));
      for (const [sf, a, b] of [['', 126, 176], ['_2', 116, 146], ['_3', 104, 112]]) { const s = v(a, b), k = b / 176; p.add('One' + sf, [[s, W]], dw).add('OneS' + sf, [[g.inter(s, g.union(...[-3, -2, -1, 0, 1, 2, 3].map(i => g.brush([[i * 17, 724], [i * 32 * k, 880], [i * 46 * k, 1080]], 0.6, 7 * k, 10 * k, 0.8)), g.inter(sideShade(top, 11), top), g.diff(top, g.move(top, 0, 9)))), W]], dw).add('OneM' + sf, [[g.inter(s, g.union(...Array.from({ length: 46 }, (_, i) => g.ell(Math.sin(i * 2.4) * (70 + i * 1.7) * k, 760 + i * 6.4, i % 4 ? 2.2 : 3.6)))), '#FFF3C9', 0.95], [g.inter(g.grow(s, 1), R(-80, 690, 160, 13)), '#FFF3C9', 0.9]], dw); }
      p.add('One_Neck', [[two(g.union(g.line([[52, 492], [62, 452], [58, 430]], 5))), W]], TW(G)); }
    { // hanbok: short jacket and a full skirt
      const p = P(2), sk = g.sym([[0, 560], [92, 560, 1], [108, 640], [168, 860], [216, 1200], [226, 1500], [212, 1528, 1], [100, 1546], [0, 1550]]), slim = g.sym([[0, 560], [92, 560, 1], [100, 640], [122, 860], [132, 1200], [136, 1500], [128, 1528, 1], [60, 1542], [0, 1546]]);
      const ww = { ...onSkirt(G, 0.12), sy: 30 }, fo = (s, k) => g.inter(g.union(...[-4, -3, -2, -1, 0, 1, 2, 3, 4].map(i => g.brush([[i * 17, 612], [i * 32 * k, 860], [i * 46 * k, 1540]], 0.6, 7, 9, 0.75))), s);
      const hem = s => g.inter(s, g.diff(g.move(s, 0, -26), g.move(s, 0, -40)));
      for (const [sf, s, k] of [['', sk, 1], ['_3', slim, 0.6]]) p.add('One' + sf, [[s, W]], ww).add('OneS' + sf, [[fo(s, k), W]], ww).add('OneM' + sf, [[g.inter(s, R(-400, 1484, 800, 12)), '#E8C36A']], ww);
      const jk = jeogori(G), s = sleeve(G, 12, 'long', 0, 4); // jeogori drawn in its own cream
      const git = g.union(g.line([[-46, 413], [-8, 492], [12, 545]], 13), g.line([[46, 413], [6, 496]], 13));
      p.add('One_NeckM', [[jk, '#FBF3E4'], [g.inter(sideShade(jk, 12), jk), '#E6D8C0'], [g.inter(git, g.grow(jk, 2)), '#FFFFFF'], [g.inter(g.diff(git, g.grow(git, -3)), g.grow(jk, 2)), '#E6D8C0'], [g.union(g.curve([[8, 540], [-26, 528], [-38, 548], [-20, 556]]), g.brush([[8, 542], [16, 620], [8, 742]], 13, 15, 17), g.brush([[4, 542], [-8, 610], [-12, 690]], 12, 13, 15)), '#C8425C'], [g.brush([[13, 570], [19, 640], [13, 736]], 0.8, 4, 3), '#A22F48']], TW(G));
      p.pair('One_UArmM_*', [[s.u, '#FBF3E4'], [s.su, '#E6D8C0']]).pair('One_FArmM_*', [[s.f, '#FBF3E4'], [s.sf, '#E6D8C0'], [s.cuff, '#C8425C']]); }
  } else {
    { // dungarees over a T-shirt
      const p = P(1), n = NECK.round(G, 50, 464 + h), T = bodice(G, { e: 5, hem: 812, hx: 112, neck: n }), L = trouser(G, { e: 10, knee: 10, hem: 1530, hx: 42, top: 730 }), bib = g.union(two(L), g.sym([[0, 556], [70, 556, 1], [76, 640], [108, 730, 1], [108, 770, 1], [0, 790]]), two(g.line([[62, 566], [70, 500], [66, 418]], 17)));
      const tb = g.inter(bib, R(-300, 430 + h, 600, 1400)); p.add('One_SkirtM', [[T, '#F2EEE6'], [g.inter(sideShade(T, 12), T), '#D9D3C8']], TW(G)); // the shirt lies below the dungarees
      const sh = g.inter(g.union(B.legShade(L), B.legShade(g.mir(L)), g.diff(R(-42, 598, 84, 70, 8), R(-38.5, 601.5, 77, 63, 5)), g.brush([[0, 800], [1, 850], [0, 905]], 3, 3.4, 3), g.inter(two(L), R(-300, 1506, 600, 80)), g.brush([[-108, 752], [0, 760], [108, 752]], 4, 5, 4)), tb);
      p.add('One', [[tb, W]], lw).add('OneS', [[sh, W]], lw).add('OneM', [[two(g.ell(62, 574, 8)), '#E8C36A']], lw);
      const s = sleeve(G, 8, 'short', 0, 3); p.pair('One_UArmM_*', [[s.u, '#F2EEE6'], [s.su, '#D9D3C8']]); }
    { // hanbok: jacket, long vest and wide trousers
      const p = P(2), L = trouser(G, { e: 20, knee: 24, hem: 1500, hx: 40 }), tie = two(g.inter(L, R(-300, 1474, 600, 14)));
      p.add('One_SkirtM', [[two(L), '#F4EDE0'], [g.union(B.legShade(L), B.legShade(g.mir(L))), '#DDD2BE'], [tie, '#7F8FB8']], lw);
      const v = g.diff(g.union(bodice(G, { e: 9, hem: 900, hx: 140, neck: NECK.v(G, 46, 520 + h) })), []), ww = onTorso(G), slit = [[[-4, 566 + h], [4, 566 + h], [9, 980], [-9, 980]]];
      for (const [sf, e] of [['', 140], ['_2', 124], ['_3', 122]]) { const q = g.diff(bodice(G, { e: sf ? 7 : 9, hem: sf === '_3' ? 880 : 940, hx: e, neck: NECK.v(G, 46, 520 + h) }), slit), b = g.inter(q, g.grow(NECK.v(G, 46, 520 + h), 12)); p.add('One' + sf, [[q, W]], ww).add('OneS' + sf, [[g.inter(g.union(sideShade(q, 14), b, g.diff(q, g.union(g.move(q, 0, -8), R(-400, 0, 800, 700)))), q), W]], ww).add('OneM' + sf, [[g.union(...[570, 612, 654].map(y => g.union(g.ell(0, y + h, 7), R(-22, y - 2 + h, 44, 4, 2)))), '#E8C36A']], ww); }
      const vest = g.diff(g.inter(bodice(G, { e: 9, hem: 900, hx: 140, neck: NECK.v(G, 46, 520 + h) }), g.sym([[0, 360, 1], [124, 360, 1], [121, 440], [112, 490], [122, 552], [123, 620, 1], [0, 640, 1]])), slit); p.add('One_Neck', [[vest, W]], TW(G)).add('One_NeckS', [[g.inter(vest, g.grow(NECK.v(G, 46, 520 + h), 12)), W]], TW(G));
      const inn = g.union(g.line([[-44, 388], [-6, 466], [10, 506]], 12), g.line([[44, 388], [4, 468]], 12)); p.add('One_NeckM', [[g.inter(inn, R(-60, 389, 120, 104)), '#FFFFFF'], [g.inter(g.diff(inn, g.grow(inn, -3)), R(-60, 389, 120, 104)), '#D5CCBC'], [g.union(...[570, 612].map(y => g.union(g.ell(0, y + h, 7), R(-22, y - 2 + h, 44, 4, 2)))), '#E8C36A']], TW(G));
      const s = sleeve(G, 12, 'long', 0, 4); p.pair('One_UArmM_*', [[s.u, '#F4EDE0'], [s.su, '#DDD2BE']]).pair('One_FArmM_*', [[s.f, '#F4EDE0'], [s.sf, '#DDD2BE'], [s.cuff, '#FFFFFF']]); }
  }
}
// ------------------------------------------------------------------ outers
const coatW = G => (x, y) => { if (y < 800) return torsoW(G)(x, y); const s = x > 0 ? 'L' : 'R'; return mix([['hips', 1]], [['coat_' + s, 1]], sm(ramp(y, 800, 1050))); };
// an open front: one panel (viewer's right) from the neck down to the hem; the shoulder line runs into the sleeve head as a tangent
function front(G) {
  const a = G.torso[6], ax = a[0] + 16, r = G.rs + 4.5, T = [G.sh[0] + r * 0.5, G.sh[1] - r * 0.866], S1 = [T[0] - 38 * 0.866, T[1] - 19];
  return { panel: (hem, hx, ix, iy, bx, e = 0) => g.curve([[ix, iy, 1], S1, [...T, 1], [G.sh[0] + r * 0.7, G.sh[1] + 4], [ax + 3 + e, a[1] + 10], [(ax + hx) / 2 - 2 + e, (a[1] + hem) / 2 - 30], [hx, hem - 5, 1], [hx - 6, hem, 1], [bx + 5, hem, 1], [bx, hem - 5, 1]]), W2: { wt: coatW(G), xs: [-130, -100, -70, -44, -6, 6, 44, 70, 100, 130], sy: 30 } };
}
function outers(G) {
  const f = G.g === 'F', h = G.hd - 15, P = n => new Part(dir(G), nm(G, 'Outer', n), 'Outer', G), S = slope(G), a = G.torso[6], ax = a[0] + 16, { panel, W2 } = front(G);
  const lapel = (L, deg, c, dx) => g.diff(L, g.move(g.rot(L, deg, c[0], c[1]), dx, 0));
  { // 1 short jacket
    const p = P(1), hem = f ? 724 : 790, hx = f ? 100 : 126, L = panel(hem, hx, f ? 50 : 54, f ? 417 : 391, f ? 26 : 30, 2), all = two(L), s = sleeve(G, 13, 'long', 0, 4.5), band = R(-300, hem - 22, 600, 60);
    const sh = g.inter(g.union(band, two(g.line([[f ? 33 : 38, 470 + h], [f ? 28 : 32, hem]], 4)), two(g.diff(R(f ? 40 : 52, 560 + h, 40, 44, 6), R(f ? 43.5 : 55.5, 572 + h, 33, 28.5, 4))), sideShade(all, 11)), all);
    p.add('Outer_1', [[all, W]], W2).add('OuterS_1', [[sh, W]], W2).add('OuterM_1', [[two(g.union(...[500, 560, 620, 680].filter(y => y + h < hem - 16).map(y => g.ell((f ? 44 : 52) - (y - 500) * 0.035, y + h, 4.4)))), '#E8C36A']], W2);
    const col = two(g.curve([[f ? 42 : 44, 410 + h, 1], [f ? 74 : 80, 428 + h], [f ? 88 : 96, 468 + h, 1], [f ? 56 : 60, 486 + h, 1], [f ? 40 : 44, 450 + h]], true, 0.4)); p.add('Outer_Collar', [[col, W]], W2).add('Outer_CollarS', [[g.diff(col, g.move(g.grow(col, -1), 0, -5)), W]], W2);
    sleeves(p, 'Outer_', s); }
  { // 2 blazer
    const p = P(2), hem = f ? 862 : 896, hx = f ? 120 : 136, L = panel(hem, hx, f ? 62 : 62, f ? 421 : 395, f ? 8 : 16), all = two(L), s = sleeve(G, 13, 'long', 0, 4.5);
    const w = f ? 74 : 82, lap = g.inter(g.curve([[f ? 48 : 50, 424 + h, 1], [w, 444 + h, 1], [w + 20, 520 + h, 1], [w + 4, 536 + h, 1], [w + 12, 556 + h, 1], [f ? 20 : 24, 690 + h, 1], [f ? 44 : 46, 540 + h]], true, 0.3), g.grow(L, 1.5));
    p.add('Outer_2', [[all, W]], W2).add('OuterS_2', [[g.inter(g.union(two(g.union(g.line([[f ? 46 : 60, 778], [f ? 90 : 108, 772]], 7), g.brush([[f ? 80 : 102, 590], [f ? 74 : 96, 680], [f ? 88 : 108, 760]], 0.8, 3.4, 0.8))), sideShade(all, 11)), all), W]], W2).add('OuterM_2', [[g.union(...[716, 768].map(y => g.ell(f ? 36 : 42, y, 6))), f ? '#E8C36A' : '#1D2534']], W2);
    p.add('Outer_CollarS', [[two(lap), W]], W2); sleeves(p, 'Outer_', s); }
  { // 3 long cardigan (women), long coat (men)
    const p = P(3), hem = f ? 1250 : 1290, hx = f ? 168 : 186, L = panel(hem, hx, f ? 76 : 74, f ? 427 : 400, f ? 28 : 26), all = two(L), s = sleeve(G, 14, 'long', 0, 4.5), bandL = lapel(L, 0, [0, 0], f ? 23 : 26);
    const back = g.sym([[0, 446 + h], [S[1][0], S[1][1] + 12], [ax, a[1]], [f ? 108 : 128, 800], [hx - 10, hem - 14, 1], [0, hem - 6]]);
    p.add('Outer_Back', [[back, W]], W2).add('Outer_BackS', [[back, W]], W2);
    const pk = two(g.union(g.diff(R(f ? 62 : 76, 850, 54, 66, 8), R(f ? 65.5 : 79.5, 862, 47, 50.5, 6)))), inner = two(g.inter(bandL, R(0, 300, f ? 92 : 100, 1200)));
    p.add('Outer_3', [[all, W]], W2); if (f) p.add('Outer_CollarS', [[g.inter(inner, all), W]], W2); p.add('OuterS_3', [[g.inter(g.union(pk, sideShade(all, 12), g.inter(all, R(-300, hem - 22, 600, 40))), all), W]], W2);
    if (!f) { const lap = two(g.inter(g.curve([[46, 386, 1], [88, 406, 1], [112, 490, 1], [92, 504, 1], [100, 526, 1], [44, 690, 1], [50, 510]], true, 0.3), g.grow(L, 2))); p.add('Outer_CollarS', [[lap, W]], W2).add('OuterM_3', [[two(g.union(...[730, 800].map(y => g.ell(68 - (y - 730) * 0.055, y, 7)))), '#3A2F2A']], W2); }
    else p.add('Outer_CollarM', [[g.union(...[600, 690, 780, 870].map(y => g.ell(77 - (y - 600) * 0.059, y, 5.4))), '#8E2F48']], W2);
    sleeves(p, 'Outer_', s); }
}
// ------------------------------------------------------------------ shoes and socks (part type BodyAcc, slot BodyAcc_Torso)
function shoes(G) {
  const a = G.ankle, lw = onLegs(G), k = G.g === 'F' ? 1 : 1.16, at = r => g.move(g.scale(r, k, 1), a[0], a[1]), P = n => new Part(dir(G), nm(G, 'Shoes', n), 'BodyAcc', G);
  const legCut = (y0, e) => g.inter(g.grow(g.inter(B.legs(G).L, R(0, 900, 300, 800)), e), R(-10, y0, 300, a[1] + 30 - y0));
  { const up = at(g.curve([[-19, 6, 1], [19, 6, 1], [25, 40], [25, 66], [0, 74], [-21, 66], [-20, 40]])), sole = g.inter(at(g.curve([[-24, 58], [27, 58], [27, 74], [0, 82], [-24, 74]])), R(0, 0, 300, 3000)), p = P(1); // sneakers
    p.add('BodyAcc_TorsoM', [[two(legCut(a[1] - 34, 1.5)), '#FFFFFF'], [two(up), W, 0]].slice(0, 1), lw).add('BodyAcc_Torso', [[two(up), W]], lw).add('BodyAcc_TorsoS', [[two(g.inter(g.union(at(g.curve([[-14, 50], [14, 50], [18, 70], [-16, 70]])), g.diff(up, g.move(up, 5, 0))), up)), W]], lw);
    p.pieces.pop(); p.add('BodyAcc_TorsoS', [[two(g.inter(at(g.curve([[-17, 52], [0, 46], [18, 52], [20, 72], [-18, 72]])), up)), W]], lw); p.pieces.shift(); p.add('BodyAcc_TorsoM', [[two(g.diff(legCut(a[1] - 30, 1.5), up)), '#FFFFFF'], [two(sole), '#F6F4F0'], [two(g.union(...[16, 26, 36].map(y => at(g.line([[-9, y], [10, y + 2]], 3.4))))), '#F6F4F0']], lw); }
  { const up = at(g.curve([[-20, 30, 1], [20, 30, 1], [25, 46], [23, 68], [0, 76], [-20, 68], [-21, 46]])), p = P(2); // loafers with knee socks
    p.add('BodyAcc_Torso', [[two(up), W]], lw).add('BodyAcc_TorsoS', [[two(g.inter(g.union(at(g.line([[-24, 46], [0, 52], [26, 46]], 7)), at(R(-30, 70, 60, 20))), up)), W]], lw).add('BodyAcc_TorsoM', [[two(g.diff(legCut(G.g === 'F' ? 1262 : a[1] - 120, 2), up)), '#F4F1EC'], [two(g.inter(legCut(G.g === 'F' ? 1262 : a[1] - 120, 2), R(0, G.g === 'F' ? 1268 : a[1] - 112, 300, 7))), '#C9506A']], lw); }
  { const sh = legCut(G.g === 'F' ? 1250 : a[1] - 150, 6), up = g.union(sh, at(g.curve([[-20, -10, 1], [20, -10, 1], [26, 40], [25, 68], [0, 77], [-22, 68], [-20, 40]]))), p = P(3); // boots
    p.add('BodyAcc_Torso', [[two(up), W]], lw).add('BodyAcc_TorsoS', [[two(g.inter(g.union(g.diff(up, g.move(up, 8, 0)), at(g.line([[-24, 30], [0, 38], [26, 30]], 4)), R(0, G.g === 'F' ? 1250 : a[1] - 150, 300, 9)), up)), W]], lw).add('BodyAcc_TorsoM', [[two(g.inter(at(g.curve([[-24, 66], [27, 66], [27, 78], [0, 84], [-24, 78]])), R(0, 0, 300, 3000))), '#3A2F2A']], lw); }
}
for (const G of [F, M]) { tops(G); bottoms(G); onepieces(G); outers(G); shoes(G); }
module.exports = { sleeve, sleeves, cover, bodice, jeogori, trouser, front, sideShade, two, NECK };
