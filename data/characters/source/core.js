// Turns drawn pieces into an asset: JSON (meshes, skin) + SVG page(s) + thumbnail.
const fs = require('fs'), P = require('path'), g = require('./geo'), R = require('./rig');
const OUT = P.join(__dirname, '..', 'assets');
const r1 = v => { const s = (Math.round(v * 10) / 10).toString(); return s; };
const r4 = v => Math.round(v * 1e4) / 1e4 || 0;
function thin(r, tol) { // drop points that lie on the line of their neighbours
  if (r.length < 4) return r; const keep = new Uint8Array(r.length), st = [[0, r.length - 1]]; keep[0] = keep[r.length - 1] = 1;
  while (st.length) { const [a, b] = st.pop(); let m = 0, k = -1; const [ax, ay] = r[a], dx = r[b][0] - ax, dy = r[b][1] - ay, L = Math.hypot(dx, dy); for (let i = a + 1; i < b; i++) { const d = L < 1e-6 ? Math.hypot(r[i][0] - ax, r[i][1] - ay) : Math.abs((r[i][0] - ax) * dy - (r[i][1] - ay) * dx) / L; if (d > m) { m = d; k = i; } } if (m > tol) { keep[k] = 1; st.push([a, k], [k, b]); } }
  return r.filter((_, i) => keep[i]);
}
const pathD = (rings, dx, dy, k = 1) => rings.map(r => 'M' + thin(r, 0.05).map(p => r1((p[0] + dx) * k) + ' ' + r1((p[1] + dy) * k)).join('L') + 'Z').join('');
const tag = (s, dx, dy, fill, k) => `<path d="${pathD(s[0], dx, dy, k)}" fill="${fill}"${s[2] != null && s[2] < 1 ? ` fill-opacity="${+s[2].toFixed(3)}"` : ''} fill-rule="evenodd"/>`;
const catOf = n => /S$|S_/.test(n) ? 'S' : /M$|M_/.test(n) ? 'M' : /H$|H_/.test(n) ? 'H' : 'N';
const hex = c => { c = c.replace('#', ''); if (c.length === 3) c = [...c].map(x => x + x).join(''); return [0, 2, 4].map(i => parseInt(c.substr(i, 2), 16)); };
const mul = (a, b) => { const x = hex(a), y = hex(b); return '#' + x.map((v, i) => Math.round(v * y[i] / 255).toString(16).padStart(2, '0')).join(''); };
const ORDER = R.order();
const SKIN = /^(Head|Eye_[UL]Lid_[LR]|Body_(Pelvis|Torso|[UF]Arm_[LR]|Hand(_[a-zA-Z0-9]+)?_[LR])|(Top|One)_Torso)$/;
const SKINS = /^(HeadS|EyebrowS_[LR]|Eye_ULidS_[LR]|NoseS|MouthS|Body_(PelvisS|TorsoS|[UF]ArmS_[LR])|Body_HandS(_(talk|akimbo|cross|palm|fist|point|V|3|4))?_[LR]|(Top|One)_TorsoS)$/;
const all = [], OVAL = g.sym([[0, 148], [50, 158], [86, 190], [99, 236], [97, 280], [84, 326], [61, 358], [38, 371], [17, 376], [0, 377]]);
class Part {
  // dir: FBody, MBody or Common; G: the rig it is drawn on
  constructor(dir, name, type, G, o = {}) { Object.assign(this, { dir, name, type, G, pieces: [], clips: [], o, bones: R.bones(G) }); all.push(this); }
  // shapes: [[rings, colour, opacity], ...]; options: name, wt (x, y -> [[bone, weight], ...]), nx, ny, page (material key)
  add(slot, shapes, o = {}) {
    shapes = shapes.filter(s => s[0] && s[0].length); if (!shapes.length) return this;
    this.pieces.push({ ...o, slot, name: o.name || slot, shapes }); return this;
  }
  // same drawing mirrored into the other side's slot
  pair(slot, shapes, o = {}) { // slot has "*" for the side, drawn on the L side (viewer's right)
    const nm = o.name, n = this.pieces.length; this.add(slot.replace('*', 'L'), shapes, { ...o, name: nm && nm.replace('*', 'L') }); const twin = this.pieces[n]; if (!twin) return this;
    const wt = o.wt && ((x, y) => o.wt(-x, y).map(([b, w]) => [b.replace(/_L$/, '_#').replace(/_R$/, '_L').replace('_#', '_R'), w]));
    return this.add(slot.replace('*', 'R'), shapes.map(s => [g.mir(s[0]), s[1], s[2]]), { ...o, wt, name: nm && nm.replace('*', 'R'), twin });
  }
  // outlines that the part clips other parts to: convex, named like their slot, up to and including the slot "end"
  clip(slot, shape, end) { this.clips.push({ slot, end, ring: g.hull(shape) }); return this; }
  pairClip(slot, shape, end) { for (const [s, r] of [['L', shape], ['R', g.mir(shape)]]) this.clip(slot.replace('*', s), r, end.replace('*', s)); return this; }
  build() {
    const { pieces } = this, pages = {}, PAD = 3;
    const area = rs => Math.abs(rs.reduce((t, r) => { let a = 0; for (let i = 0; i < r.length; i++) { const q = r[(i + 1) % r.length]; a += r[i][0] * q[1] - q[0] * r[i][1]; } return t + a / 2; }, 0));
    const even = s => { const u = g.union(s[0]), m = g.mir(u); return area(g.diff(u, m)) < 0.004 * area(u) + 0.5; };
    for (const p of pieces) { const b = g.bbox([].concat(...p.shapes.map(s => s[0]))); p.b = [Math.floor(b[0]) - PAD, Math.floor(b[1]) - PAD, Math.ceil(b[2]) + PAD, Math.ceil(b[3]) + PAD];
      // a drawing that is the same on both sides is stored as its right half only
      p.half = !p.twin && p.b[2] - p.b[0] > 50 && p.shapes.every(even); if (p.half) p.b[0] = -p.b[2];
      p.x0 = p.half ? -PAD : p.b[0]; p.w = p.b[2] - p.x0; p.h = p.b[3] - p.b[1]; p.ink = p.half ? p.shapes.map(s => [g.inter(s[0], g.rect(-PAD, -2000, 4000, 8000)), s[1], s[2]]) : p.shapes; const k = p.page || 'Normal'; (pages[k] = pages[k] || []).push(p); }
    const keys = Object.keys(pages), outPages = [];
    // identical drawings and mirrored twins share one region
    keys.forEach((k, pi) => {
      const uniq = new Map(); for (const p of pages[k]) { if (p.twin) continue; p.art = p.ink.map(s => tag(s, -p.x0, -p.b[1], s[1])).join(''); if (!uniq.has(p.art)) uniq.set(p.art, p); }
      const list = [...uniq.values()].sort((a, b) => b.h - a.h || b.w - a.w);
      // sky-line packing, several widths tried
      const GAP = 6, pack = W => { let sky = [[0, 0, W + GAP]], H = 0, used = 0; const at = []; for (const p of list) { let best = null; for (let i = 0; i < sky.length; i++) { const x = sky[i][0]; if (x + p.w + GAP > W + GAP) break; let y = 0; for (const [a, h, b] of sky) if (b > x && a < x + p.w + GAP) y = Math.max(y, h); if (!best || y + p.h < best.y + p.h) best = { x, y }; } if (!best) return null; at.push(best); H = Math.max(H, best.y + p.h); used = Math.max(used, best.x + p.w); const x1 = best.x, x2 = best.x + p.w + GAP, n = []; for (const [a, h, b] of sky) { if (b <= x1 || a >= x2) n.push([a, h, b]); else { if (a < x1) n.push([a, h, x1]); if (b > x2) n.push([x2, h, b]); } } n.push([x1, best.y + p.h + GAP, x2]); sky = n.sort((a, b) => a[0] - b[0]); } return { at, H, W: used }; };
      let best = null; for (let W = Math.max(...list.map(p => p.w)); W <= 1000; W += 8) { const q = pack(W); if (!q) continue; const sc = q.W * q.H * (1 + Math.max(0, Math.max(q.W, q.H) - 800) / 1600); if (!best || sc < best.sc) best = { ...q, sc }; }
      list.forEach((p, i) => { p.px = best.at[i].x; p.py = best.at[i].y; });
      for (const p of pages[k]) { const u = p.twin ? uniq.get(p.twin.art) : uniq.get(p.art); p.reg = u; p.pi = pi; }
      const W = Math.ceil(best.W / 4) * 4, H = Math.ceil(best.H / 4) * 4, file = this.name + (pi ? '_' + k : '') + '.svg';
      const body = list.map(p => p.ink.map(s => tag(s, p.px - p.x0, p.py - p.b[1], s[1])).join('')).join('\n');
      this.save(file, `<svg xmlns="http://www.w3.org/2000/svg" width="${W}" height="${H}" viewBox="0 0 ${W} ${H}">\n${body}\n</svg>\n`);
      outPages.push({ image: file, width: W, height: H, material: k });
    });
    const used = [], bi = n => { if (!this.bones.by[n]) throw Error('no bone ' + n); let i = used.indexOf(n); if (i < 0) i = used.push(n) - 1; return i; };
    const slots = []; const atts = [];
    // a slot's default attachment comes last, because the last one read becomes the setup attachment
    const sorted = pieces.map((p, i) => [p, i]).sort((a, b) => ORDER.indexOf(a[0].slot) - ORDER.indexOf(b[0].slot) || (a[0].name === a[0].slot) - (b[0].name === b[0].slot) || a[1] - b[1]).map(a => a[0]);
    for (const p of sorted) {
      if (!slots.includes(p.slot)) slots.push(p.slot);
      // weighted pieces are cut along lines common to the whole figure, so that layers above each other bend alike
      const pg = outPages[p.pi], uvs = [], vs = [], bs = [], tr = [], cut = (a, b, l) => [a, ...l.filter(v => v > a + 6 && v < b - 6), b], every = st => st ? Array.from({ length: Math.ceil(2400 / st) }, (_, i) => (i - Math.floor(600 / st)) * st) : [];
      const xs0 = p.wt ? p.xs || every(p.sx) : [], xs = cut(p.b[0], p.b[2], p.half ? [...xs0.filter(v => Math.abs(v) > 3), 0].sort((a, b) => a - b) : xs0), ys = cut(p.b[1], p.b[3], p.wt ? every(p.sy || 40) : []), nx = xs.length - 1, ny = ys.length - 1;
      const home = this.bones.by[R.slotBone(p.slot)];
      for (const y of ys) for (const x of xs) {
        const u = p.reg, own = p.twin || p, X = p.half ? Math.abs(x) : p.twin ? -x : x; uvs.push(r4((u.px + X - own.x0) / pg.width), r4((u.py + y - own.b[1]) / pg.height));
        const loc = b => { const dx = (x - b.x) / R.PX, dy = (b.y - y) / R.PX; const q = b.r * Math.PI / 180, c = Math.cos(q), n = Math.sin(q); return b.r ? [dx * c + dy * n, dy * c - dx * n] : [dx, dy]; };
        if (p.wt) { const w = p.wt(x, y).filter(v => v[1] > 0.004), s = w.reduce((a, v) => a + v[1], 0); bs.push(w.length); for (const [n, v] of w) { const b = this.bones.by[n], l = loc(b || 0); bs.push(bi(n)); vs.push(r4(l[0]), r4(l[1]), r4(v / s)); } }
        else vs.push(...loc(home).map(r4));
      }
      // cells without ink get no triangles
      const ink = nx * ny > 2 ? g.union(...p.shapes.map(q => q[0])) : null, full = (i, j) => !ink || g.inter(ink, g.rect(xs[i] - 1.5, ys[j] - 1.5, xs[i + 1] - xs[i] + 3, ys[j + 1] - ys[j] + 3)).length > 0;
      for (let j = 0; j < ny; j++) for (let i = 0; i < nx; i++) { if (!full(i, j)) continue; const a = j * (nx + 1) + i, b = a + 1, c = a + nx + 1, d = c + 1; tr.push(a, c, b, b, c, d); }
      if (p.frame) { const home = this.bones.by[R.slotBone(p.slot)]; for (const [x, y] of [[p.frame[0], p.frame[1]], [p.frame[2], p.frame[3]]]) { uvs.push(0, 0); vs.push(r4((x - home.x) / R.PX), r4((home.y - y) / R.PX)); } }
      const o = { slot: p.slot, name: p.name, type: 'mesh', region: p.reg.name, page: p.pi, uvs, triangles: tr }; if (p.wt) o.bones = bs; o.vertices = vs; atts.push(o);
    }
    for (const c of this.clips) { const home = this.bones.by[R.slotBone(c.slot)], q = home.r * Math.PI / 180, a = Math.cos(q), b = Math.sin(q); slots.push(c.slot);
      atts.push({ slot: c.slot, name: c.slot, type: 'clipping', end: c.end, vertices: c.ring.flatMap(([x, y]) => { const dx = (x - home.x) / R.PX, dy = (home.y - y) / R.PX; return [dx * a + dy * b, dy * a - dx * b].map(r4); }) }); }
    const js = { format: 'part-skeleton 1', name: this.name + '_SkeletonData', pages: outPages, bones: used, slots, skins: [{ name: 'default', attachments: atts }] };
    this.json = js; this.save(this.name + '_SkeletonData.json', '{' + Object.entries(js).map(([k, v]) => k === 'skins' ? `"skins":[{"name":"default","attachments":[\n${atts.map(a => JSON.stringify(a)).join(',\n')}\n]}]` : JSON.stringify(k) + ':' + JSON.stringify(v)).join(',\n') + '}\n');
  }
  save(f, t) { const d = P.join(OUT, this.dir); fs.mkdirSync(d, { recursive: true }); fs.writeFileSync(P.join(d, f), t); }
  // 256 x 256 picture of the default attachments, dyed with the part's default colours
  thumb(main, shadow, skin) {
    const hidden = n => /_hat$/.test(n) || /^(Bottom|One|One_Back)[SM]?_[23]$/.test(n) || (/_Hand/.test(n) && !/_Hand[SM]?_[LR]$/.test(n)), one = ['Ear', 'Gloves'].includes(this.type);
    const body = ['Head', 'Body'].includes(this.type), L = this.pieces.filter(p => p.name === p.slot && !hidden(p.slot) && (body || !SKIN.test(p.slot) || /_Torso$/.test(p.slot)) && !(one && /_R$/.test(p.slot))).sort((a, b) => ORDER.indexOf(a.slot) - ORDER.indexOf(b.slot));
    const small = ['Eyebrow', 'Eye', 'Nose', 'Mouth'].includes(this.type), face = ['HeadSkin', 'HeadBeard', 'FaceAcc_U', 'FaceAcc_L'].includes(this.type);
    const b = face ? [-124, 146, 124, 398] : this.o.box || g.bbox([].concat(...L.map(p => [].concat(...p.shapes.map(s => s[0]))))), R = small ? 176 : 214, k = Math.min(R / (b[2] - b[0]), R / (b[3] - b[1]), 5), dx = 128 / k - (b[0] + b[2]) / 2, dy = 128 / k - (b[1] + b[3]) / 2;
    const under = face ? tag([g.union(OVAL, g.ell(101, 274, 15, 23), g.ell(-101, 274, 15, 23))], dx, dy, skin[0], k) : tag([g.ell(0, 0, 118)], 128, 128, small ? skin[0] : '#ffffff', 1).replace('/>', small ? '/>' : ' fill-opacity="0.12"/>');
    const art = L.map(p => p.shapes.map(s => { const c = catOf(p.slot), col = SKIN.test(p.slot) ? skin[0] : SKINS.test(p.slot) ? skin[1] : c === 'S' ? shadow : c === 'N' && p.slot !== 'Eye_W' ? main : '#ffffff'; return tag([face && /^Head(Beard)?Skin/.test(p.slot) ? g.inter(s[0], OVAL) : s[0], 0, (s[2] == null ? 1 : s[2]) * (c === 'H' ? 0.6 : 1)], dx, dy, mul(s[1], col), k); }).join('')).join('\n');
    const d = P.join(OUT, 'Thumbnail'); fs.mkdirSync(d, { recursive: true }); fs.writeFileSync(P.join(d, this.name + '.svg'), `<svg xmlns="http://www.w3.org/2000/svg" width="256" height="256" viewBox="0 0 256 256">\n${under}\n${art}\n</svg>\n`);
  }
}
// weights
const ramp = (y, a, b) => Math.max(0, Math.min(1, (y - a) / (b - a))), sm = t => t * t * (3 - 2 * t);
function chain(v, stops) { // [[value, bone], ...] blend along v
  if (v <= stops[0][0]) return [[stops[0][1], 1]];
  for (let i = 1; i < stops.length; i++) if (v <= stops[i][0]) { const t = sm(ramp(v, stops[i - 1][0], stops[i][0])); return stops[i - 1][1] === stops[i][1] ? [[stops[i][1], 1]] : [[stops[i - 1][1], 1 - t], [stops[i][1], t]]; }
  return [[stops[stops.length - 1][1], 1]];
}
const mix = (a, b, t) => { const m = {}; for (const [n, w] of a) m[n] = (m[n] || 0) + w * (1 - t); for (const [n, w] of b) m[n] = (m[n] || 0) + w * t; return Object.entries(m); };
// the outer shoulders follow the shoulder bones, so that a shrug opens no gap
const torsoW = G => (x, y) => { const k = sm(ramp(Math.abs(x), 50, G.sh[0])) * (1 - sm(ramp(y, G.sh[1] + 10, G.sh[1] + 90))) * (y > 380 + G.hd ? 1 : 0), s = 'shoulder_' + (x > 0 ? 'L' : 'R'), c = spineW(G)(x, y); return k > 0.01 ? mix(c, [[s, 1]], k) : c; };
const spineW = G => (x, y) => chain(y, [[330 + G.hd, 'neck'], [395 + G.hd, 'neck'], [450 + G.hd, 'chest'], [600, 'chest'], [690, 'spine'], [800, 'hips']]);
const legsW = G => (x, y) => { const s = x > 0 ? 'L' : 'R', hip = torsoW(G)(x, y); if (y < 800) return hip; const leg = s => chain(y, [[800, 'hips'], [960, 'thigh_' + s], [G.knee[1] - 60, 'thigh_' + s], [G.knee[1] + 50, 'shin_' + s], [G.ankle[1] - 20, 'shin_' + s], [G.ankle[1] + 16, 'foot_' + s]]); return leg(s); };
const skirtW = (G, legs = 0.35) => (x, y) => { if (y < 790) return torsoW(G)(x, y); const a = chain(y, [[690, 'spine'], [790, 'hips'], [980, 'skirt'], [1180, 'skirt2']]), s = sm(ramp(x, -60, 60)), t = sm(ramp(y, 800, 1100)) * legs; return mix(a, [['thigh_R', 1 - s], ['thigh_L', s]], t); };
// mesh settings for the usual kinds of cloth
const SX = [-130, -100, -70, -44, 44, 70, 100, 130], onTorso = G => ({ wt: torsoW(G), xs: SX, sy: 30 }), onLegs = G => ({ wt: legsW(G), xs: [-6, 6], sy: 40 }), onSkirt = (G, legs) => ({ wt: skirtW(G, legs), xs: [-130, -100, -70, -44, 0, 44, 70, 100, 130], sy: 30 });
module.exports = { SX, onTorso, onLegs, onSkirt, Part, all, OUT, r4, chain, mix, ramp, sm, torsoW, legsW, skirtW, ORDER, tag, catOf, SKIN, SKINS, thin, mul };
