// Drawing kit: every shape is a list of closed rings in "art" pixels (x right, y DOWN, x = 0 is the middle of the figure).
const C = require('clipper-lib');
const K = 100; // clipper works on whole numbers
const toC = rs => rs.map(r => r.map(p => ({ X: Math.round(p[0] * K), Y: Math.round(p[1] * K) })));
const fromC = rs => rs.filter(r => r.length > 2).map(r => r.map(p => [p.X / K, p.Y / K]));

// SVG path text -> rings (flattened)
function path(d, ox = 0, oy = 0) {
  const tk = d.match(/[a-zA-Z]|-?\d*\.?\d+(?:e-?\d+)?/g); let i = 0, cmd = '', x = 0, y = 0, sx = 0, sy = 0, lx = 0, ly = 0, last = '';
  const rings = []; let cur = null; const n = () => parseFloat(tk[i++]);
  const isN = () => i < tk.length && !/^[a-zA-Z]$/.test(tk[i]);
  const cubic = (x0, y0, x1, y1, x2, y2, x3, y3) => {
    const L = Math.hypot(x1 - x0, y1 - y0) + Math.hypot(x2 - x1, y2 - y1) + Math.hypot(x3 - x2, y3 - y2), N = Math.max(4, Math.min(48, Math.ceil(Math.sqrt(L) * 1.6)));
    for (let k = 1; k <= N; k++) { const t = k / N, u = 1 - t; cur.push([u * u * u * x0 + 3 * u * u * t * x1 + 3 * u * t * t * x2 + t * t * t * x3, u * u * u * y0 + 3 * u * u * t * y1 + 3 * u * t * t * y2 + t * t * t * y3]); }
  };
  while (i < tk.length) {
    if (!isN()) cmd = tk[i++]; const r = cmd === cmd.toLowerCase(), c = cmd.toUpperCase(), bx = r ? x : 0, by = r ? y : 0;
    if (c === 'Z') { x = sx; y = sy; last = 'Z'; continue; }
    if (c === 'M') { x = bx + n(); y = by + n(); cur = [[x, y]]; rings.push(cur); sx = x; sy = y; cmd = r ? 'l' : 'L'; }
    else {
      if (last === 'Z') { cur = [[x, y]]; rings.push(cur); }
      if (c === 'L') { x = bx + n(); y = by + n(); cur.push([x, y]); }
      else if (c === 'H') { x = bx + n(); cur.push([x, y]); }
      else if (c === 'V') { y = by + n(); cur.push([x, y]); }
      else if (c === 'C' || c === 'S') {
        let x1, y1; if (c === 'C') { x1 = bx + n(); y1 = by + n(); } else { const p = last === 'C' || last === 'S'; x1 = p ? 2 * x - lx : x; y1 = p ? 2 * y - ly : y; }
        const x2 = bx + n(), y2 = by + n(), x3 = bx + n(), y3 = by + n(); cubic(x, y, x1, y1, x2, y2, x3, y3); x = x3; y = y3; lx = x2; ly = y2;
      } else if (c === 'Q') { const x1 = bx + n(), y1 = by + n(), x3 = bx + n(), y3 = by + n(); cubic(x, y, x + (x1 - x) * 2 / 3, y + (y1 - y) * 2 / 3, x3 + (x1 - x3) * 2 / 3, y3 + (y1 - y3) * 2 / 3, x3, y3); x = x3; y = y3; }
      else throw Error('path command ' + cmd);
    }
    last = c;
  }
  return rings.map(r => r.map(p => [p[0] + ox, p[1] + oy]));
}
// design pictures are 600 wide with the figure in the middle
const dpath = (d, oy = 0) => path(d, -300, oy);

// smooth closed (or open) curve through points; a point [x, y, 1] is a corner
function curve(pts, closed = true, ten = 0.5) {
  const n = pts.length, out = [], at = i => closed ? pts[(i + n) % n] : pts[Math.max(0, Math.min(n - 1, i))];
  for (let i = 0; i < (closed ? n : n - 1); i++) {
    const p0 = at(i - 1), p1 = at(i), p2 = at(i + 1), p3 = at(i + 2), L = Math.hypot(p2[0] - p1[0], p2[1] - p1[1]);
    const d1 = Math.hypot(p1[0] - p0[0], p1[1] - p0[1]) || 1, d3 = Math.hypot(p3[0] - p2[0], p3[1] - p2[1]) || 1;
    // tangents scaled to this segment's length keep long/short neighbours from overshooting
    const k = ten * 2 / 3, t1 = p1[2] ? [0, 0] : [(p2[0] - p0[0]) / (L + d1) * L * k, (p2[1] - p0[1]) / (L + d1) * L * k], t2 = p2[2] ? [0, 0] : [(p3[0] - p1[0]) / (L + d3) * L * k, (p3[1] - p1[1]) / (L + d3) * L * k];
    const c1 = [p1[0] + t1[0], p1[1] + t1[1]], c2 = [p2[0] - t2[0], p2[1] - t2[1]], N = Math.max(3, Math.min(32, Math.ceil(Math.sqrt(L) * 1.5)));
    for (let j = 0; j < N; j++) { const t = j / N, u = 1 - t; out.push([u * u * u * p1[0] + 3 * u * u * t * c1[0] + 3 * u * t * t * c2[0] + t * t * t * p2[0], u * u * u * p1[1] + 3 * u * u * t * c1[1] + 3 * u * t * t * c2[1] + t * t * t * p2[1]]); }
  }
  if (!closed) out.push(pts[n - 1].slice(0, 2));
  return closed ? [out] : out;
}
const mir = rs => rs.map(r => r.map(p => [-p[0], p[1]]).reverse());
const move = (rs, dx, dy) => rs.map(r => r.map(p => [p[0] + dx, p[1] + dy]));
const scale = (rs, sx, sy, cx = 0, cy = 0) => rs.map(r => r.map(p => [cx + (p[0] - cx) * sx, cy + (p[1] - cy) * sy]));
const rot = (rs, deg, cx = 0, cy = 0) => { const a = deg * Math.PI / 180, c = Math.cos(a), s = Math.sin(a); return rs.map(r => r.map(p => [cx + (p[0] - cx) * c - (p[1] - cy) * s, cy + (p[0] - cx) * s + (p[1] - cy) * c])); };
// symmetric closed curve from the right half, listed top to bottom
const sym = (half, ten) => curve([...half.map(p => [...p]), ...half.slice().reverse().filter(p => p[0] !== 0).map(p => [-p[0], p[1], p[2]])], true, ten);

function bool(op, a, b) {
  const c = new C.Clipper(), out = new C.Paths();
  if (a.length) c.AddPaths(toC(a), C.PolyType.ptSubject, true);
  if (b && b.length) c.AddPaths(toC(b), C.PolyType.ptClip, true);
  c.Execute(op, out, C.PolyFillType.pftNonZero, C.PolyFillType.pftNonZero);
  return fromC(C.Clipper.CleanPolygons(out, 3));
}
const area = r => { let a = 0; for (let i = 0; i < r.length; i++) { const p = r[i], q = r[(i + 1) % r.length]; a += p[0] * q[1] - q[0] * p[1]; } return a; };
// outer rings run one way, holes the other: turn the whole list when its largest ring runs the wrong way
const norm = rs => { let m = 0; for (const r of rs) { const a = area(r); if (Math.abs(a) > Math.abs(m)) m = a; } return m < 0 ? rs.map(r => r.slice().reverse()) : rs; };
const union = (...l) => bool(C.ClipType.ctUnion, [].concat(...l.map(norm)));
const inter = (a, b) => bool(C.ClipType.ctIntersection, union(a), union(b));
const diff = (a, ...b) => bool(C.ClipType.ctDifference, norm(a), union(...b));
function grow(rs, d) { const o = new C.ClipperOffset(2, 4), out = new C.Paths(); o.AddPaths(toC(norm(rs)), C.JoinType.jtRound, C.EndType.etClosedPolygon); o.Execute(out, d * K); return fromC(C.Clipper.CleanPolygons(out, 3)); }
const soft = (rs, r) => grow(grow(grow(rs, r), -2 * r), r); // rounds corners in and out
function line(pts, w) { const o = new C.ClipperOffset(2, 4), out = new C.Paths(); o.AddPaths(toC([pts]), C.JoinType.jtRound, C.EndType.etOpenRound); o.Execute(out, w / 2 * K); return fromC(C.Clipper.CleanPolygons(out, 3)); }
const stroke = (d, w, ox = 0, oy = 0) => union(...path(d, ox, oy).map(r => line(r, w)));
// brush line: width w0 at the start, w1 in the middle, w2 at the end, round ends
function brush(pts, w0, w1, w2, at = 0.5) {
  const c = curve(pts, false), L = [0]; for (let i = 1; i < c.length; i++) L.push(L[i - 1] + Math.hypot(c[i][0] - c[i - 1][0], c[i][1] - c[i - 1][1]));
  const T = L[L.length - 1], a = [], b = [];
  c.forEach((p, i) => { const q = c[Math.min(c.length - 1, i + 1)], o = c[Math.max(0, i - 1)], dx = q[0] - o[0], dy = q[1] - o[1], l = Math.hypot(dx, dy) || 1, t = L[i] / T; const s = t < at ? t / at : (1 - t) / (1 - at), e = Math.sin(s * Math.PI / 2), w = ((t < at ? w0 : w2) + (w1 - (t < at ? w0 : w2)) * e) / 2; a.push([p[0] - dy / l * w, p[1] + dx / l * w]); b.push([p[0] + dy / l * w, p[1] - dx / l * w]); });
  const cap = (p, w) => ell(p[0], p[1], w / 2, w / 2);
  return union([[...a, ...b.reverse()]], cap(c[0], w0), cap(c[c.length - 1], w2));
}
const ell = (cx, cy, rx, ry = rx, deg = 0) => { const N = Math.max(16, Math.ceil(Math.sqrt(Math.max(rx, ry)) * 9)), r = []; for (let i = 0; i < N; i++) { const a = i / N * 2 * Math.PI; r.push([cx + Math.cos(a) * rx, cy + Math.sin(a) * ry]); } return deg ? rot([r], deg, cx, cy) : [r]; };
// convex outline around rings, in few points
function hull(rs) { const p = [].concat(...rs).sort((a, b) => a[0] - b[0] || a[1] - b[1]), half = l => { const o = []; for (const q of l) { while (o.length > 1 && (o[o.length - 1][0] - o[o.length - 2][0]) * (q[1] - o[o.length - 2][1]) <= (o[o.length - 1][1] - o[o.length - 2][1]) * (q[0] - o[o.length - 2][0])) o.pop(); o.push(q); } o.pop(); return o; }; const r = [...half(p), ...half(p.slice().reverse())], far = r.filter((q, i) => { const a = r[(i + r.length - 1) % r.length]; return Math.hypot(q[0] - a[0], q[1] - a[1]) > 0.5; }); return far; }
const rect = (x, y, w, h, r = 0) => r ? grow([[[x + r, y + r], [x + w - r, y + r], [x + w - r, y + h - r], [x + r, y + h - r]]], r) : [[[x, y], [x + w, y], [x + w, y + h], [x, y + h]]];
// limb between two joints with radii
function limb(a, ra, b, rb) { const dx = b[0] - a[0], dy = b[1] - a[1], L = Math.hypot(dx, dy), g = Math.acos((ra - rb) / L), t = Math.atan2(dy, dx), r = []; for (let i = 0; i <= 20; i++) { const s = t + g + (2 * Math.PI - 2 * g) * i / 20; r.push([a[0] + Math.cos(s) * ra, a[1] + Math.sin(s) * ra]); } for (let i = 0; i <= 20; i++) { const s = t - g + 2 * g * i / 20; r.push([b[0] + Math.cos(s) * rb, b[1] + Math.sin(s) * rb]); } return [r]; }
function bbox(rs) { let a = 1e9, b = 1e9, c = -1e9, d = -1e9; for (const r of rs) for (const [x, y] of r) { if (x < a) a = x; if (x > c) c = x; if (y < b) b = y; if (y > d) d = y; } return [a, b, c, d]; }
module.exports = { path, dpath, curve, mir, move, scale, rot, sym, union, inter, diff, grow, soft, line, stroke, brush, ell, rect, limb, bbox, hull };
