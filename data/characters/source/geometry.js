// A shape is a list of closed rings of [x, y]. One unit is a pixel of the drawing; x runs to the right, y DOWN, and x = 0 is the figure's
// middle.
const Clipper = require('clipper-lib');

const UNITS_PER_PIXEL = 100; // Clipper counts in whole numbers.
const CLEANING_DISTANCE = 3;

const toClipper = shape =>
    shape.map(ring => ring.map(([x, y]) => ({X: Math.round(x * UNITS_PER_PIXEL), Y: Math.round(y * UNITS_PER_PIXEL)})));

const fromClipper = paths =>
    Clipper.Clipper.CleanPolygons(paths, CLEANING_DISTANCE).filter(path => path.length > 2).map(path => path.map(({X,
        Y}) => [X / UNITS_PER_PIXEL, Y / UNITS_PER_PIXEL]));

const distance = (from, to) => Math.hypot(to[0] - from[0], to[1] - from[1]);

function bezierPoint(start, startHandle, endHandle, end, t)
{
    const u = 1 - t;
    return [0, 1].map(
        axis => u * u * u * start[axis] + 3 * u * u * t * startHandle[axis] + 3 * u * t * t * endHandle[axis] + t * t * t * end[axis]);
}

// The outline that the text of an SVG path describes. It knows the commands M, L, H, V, C, S and Z.
function svgPath(text, offsetX = 0, offsetY = 0)
{
    const tokens = text.match(/[a-zA-Z]|-?\d*\.?\d+/g);
    const rings = [];
    let ring = null;
    let next = 0;
    let command = '';
    let previousKind = '';
    let position = [0, 0];
    let start = position;
    let lastHandle = position;

    while (next < tokens.length)
    {
        if (/[a-zA-Z]/.test(tokens[next]))
            command = tokens[next++];
        const isRelative = command === command.toLowerCase();
        const kind = command.toUpperCase();
        const origin = isRelative ? position : [0, 0];
        const readNumber = () => parseFloat(tokens[next++]);
        const readPoint = () => [origin[0] + readNumber(), origin[1] + readNumber()];

        if (previousKind === 'Z' && kind !== 'M' && kind !== 'Z')
            rings.push(ring = [position]);
        if (kind === 'Z')
            position = start;
        else if (kind === 'M')
        {
            position = start = readPoint();
            rings.push(ring = [position]);
            command = isRelative ? 'l' : 'L';
        }
        else if (kind === 'L' || kind === 'H' || kind === 'V')
        {
            if (kind === 'L')
                position = readPoint();
            else
                position = kind === 'H' ? [origin[0] + readNumber(), position[1]] : [position[0], origin[1] + readNumber()];
            ring.push(position);
        }
        else if (kind === 'C' || kind === 'S')
        {
            const mirroredHandle = () => [2 * position[0] - lastHandle[0], 2 * position[1] - lastHandle[1]];
            const startHandle = kind === 'C' ? readPoint() : /[CS]/.test(previousKind) ? mirroredHandle() : position;
            const endHandle = readPoint();
            const end = readPoint();
            const length = distance(position, startHandle) + distance(startHandle, endHandle) + distance(endHandle, end);
            const steps = Math.max(4, Math.min(48, Math.ceil(Math.sqrt(length) * 1.6)));
            for (let step = 1; step <= steps; step++)
                ring.push(bezierPoint(position, startHandle, endHandle, end, step / steps));
            position = end;
            lastHandle = endHandle;
        }
        else
            throw Error('Unknown path command ' + command);
        previousKind = kind;
    }
    return move(rings, offsetX, offsetY);
}

// The first designs were 600 pixels wide, with the figure in their middle.
const designPath = (text, offsetY = 0) => svgPath(text, -300, offsetY);

// A smooth curve through points; a point [x, y, 1] is a corner. A closed one is a shape, an open one a list of points.
function curve(points, isClosed = true, tension = 0.5)
{
    const count = points.length;
    const pointAt = index => isClosed ? points[(index + count) % count] : points[Math.max(0, Math.min(count - 1, index))];
    const result = [];
    for (let index = 0; index < (isClosed ? count : count - 1); index++)
    {
        const [before, start, end, after] = [-1, 0, 1, 2].map(offset => pointAt(index + offset));
        const length = distance(start, end);
        // Handles in proportion to this piece's length keep short pieces beside long ones from overshooting.
        const handle = (from, to, neighbourLength) => [0, 1].map(
            axis => (to[axis] - from[axis]) / (length + neighbourLength) * length * (tension * 2 / 3));
        const startHandle = start[2] ? [0, 0] : handle(before, end, distance(before, start) || 1);
        const endHandle = end[2] ? [0, 0] : handle(start, after, distance(end, after) || 1);
        const steps = Math.max(3, Math.min(32, Math.ceil(Math.sqrt(length) * 1.5)));
        for (let step = 0; step < steps; step++)
            result.push(bezierPoint(start, [start[0] + startHandle[0], start[1] + startHandle[1]],
                [end[0] - endHandle[0], end[1] - endHandle[1]], end, step / steps));
    }
    if (isClosed)
        return [result];
    return [...result, points[count - 1].slice(0, 2)];
}

// A closed curve from its right half, which is listed from top to bottom.
function symmetric(rightHalf, tension)
{
    const leftHalf = rightHalf.filter(([x]) => x !== 0).map(([x, y, isCorner]) => [-x, y, isCorner]).reverse();
    return curve([...rightHalf, ...leftHalf], true, tension);
}

const mirror = shape => shape.map(ring => ring.map(([x, y]) => [-x, y]).reverse());

const move = (shape, dx, dy) => shape.map(ring => ring.map(([x, y]) => [x + dx, y + dy]));

const scale = (shape, scaleX, scaleY, centreX = 0, centreY = 0) =>
    shape.map(ring => ring.map(([x, y]) => [centreX + (x - centreX) * scaleX, centreY + (y - centreY) * scaleY]));

function rotate(shape, degrees, centreX = 0, centreY = 0)
{
    const cos = Math.cos(degrees * Math.PI / 180);
    const sin = Math.sin(degrees * Math.PI / 180);
    const turn = (dx, dy) => [centreX + dx * cos - dy * sin, centreY + dx * sin + dy * cos];
    return shape.map(ring => ring.map(([x, y]) => turn(x - centreX, y - centreY)));
}

function doubleArea(ring)
{
    let sum = 0;
    ring.forEach(([x, y], index) => {
        const [nextX, nextY] = ring[(index + 1) % ring.length];
        sum += x * nextY - nextX * y;
    });
    return sum;
}

const area = shape => Math.abs(shape.reduce((sum, ring) => sum + doubleArea(ring) / 2, 0));

// Outer rings run one way and holes the other. A shape whose largest ring runs the wrong way is turned as a whole.
function withOuterRingsForward(shape)
{
    const largest = shape.map(doubleArea).reduce((most, candidate) => Math.abs(candidate) > Math.abs(most) ? candidate : most, 0);
    return largest < 0 ? shape.map(ring => ring.slice().reverse()) : shape;
}

function combine(operation, subject, clip = [])
{
    const clipper = new Clipper.Clipper();
    const result = new Clipper.Paths();
    if (subject.length)
        clipper.AddPaths(toClipper(subject), Clipper.PolyType.ptSubject, true);
    if (clip.length)
        clipper.AddPaths(toClipper(clip), Clipper.PolyType.ptClip, true);
    clipper.Execute(operation, result, Clipper.PolyFillType.pftNonZero, Clipper.PolyFillType.pftNonZero);
    return fromClipper(result);
}

const union = (...shapes) => combine(Clipper.ClipType.ctUnion, shapes.flatMap(withOuterRingsForward));
const intersect = (shape, other) => combine(Clipper.ClipType.ctIntersection, union(shape), union(other));
const subtract = (shape, ...others) => combine(Clipper.ClipType.ctDifference, withOuterRingsForward(shape), union(...others));
const bothSides = shape => union(shape, mirror(shape));

function offset(shape, distanceOut, endType)
{
    const clipper = new Clipper.ClipperOffset(2, 4);
    const result = new Clipper.Paths();
    clipper.AddPaths(toClipper(shape), Clipper.JoinType.jtRound, endType);
    clipper.Execute(result, distanceOut * UNITS_PER_PIXEL);
    return fromClipper(result);
}

const grow = (shape, distanceOut) => offset(withOuterRingsForward(shape), distanceOut, Clipper.EndType.etClosedPolygon);
const soften = (shape, radius) => grow(grow(grow(shape, radius), -2 * radius), radius); // It rounds the corners, inner ones too.
const line = (points, width) => offset([points], width / 2, Clipper.EndType.etOpenRound);
const stroke = (pathText, width) => union(...svgPath(pathText).map(ring => line(ring, width)));

// A line with round ends that is as wide as startWidth, middleWidth and endWidth say. "middle" is the middle's place along it.
function brush(points, startWidth, middleWidth, endWidth, middle = 0.5)
{
    const path = curve(points, false);
    const lengths = [0];
    for (let index = 1; index < path.length; index++)
        lengths.push(lengths[index - 1] + distance(path[index - 1], path[index]));

    const oneSide = [];
    const otherSide = [];
    path.forEach(([x, y], index) => {
        const before = path[Math.max(0, index - 1)];
        const after = path[Math.min(path.length - 1, index + 1)];
        const dx = after[0] - before[0];
        const dy = after[1] - before[1];
        const length = Math.hypot(dx, dy) || 1;
        const place = lengths[index] / lengths[lengths.length - 1];
        const outerWidth = place < middle ? startWidth : endWidth;
        const nearnessToMiddle = Math.sin((place < middle ? place / middle : (1 - place) / (1 - middle)) * Math.PI / 2);
        const halfWidth = (outerWidth + (middleWidth - outerWidth) * nearnessToMiddle) / 2;
        oneSide.push([x - dy / length * halfWidth, y + dx / length * halfWidth]);
        otherSide.push([x + dy / length * halfWidth, y - dx / length * halfWidth]);
    });
    const roundEnd = ([x, y], width) => ellipse(x, y, width / 2);
    return union([[...oneSide, ...otherSide.reverse()]], roundEnd(path[0], startWidth), roundEnd(path[path.length - 1], endWidth));
}

function ellipse(centreX, centreY, radiusX, radiusY = radiusX, degrees = 0)
{
    const count = Math.max(16, Math.ceil(Math.sqrt(Math.max(radiusX, radiusY)) * 9));
    const ring = Array.from({length: count}, (_, index) => {
        const angle = index / count * 2 * Math.PI;
        return [centreX + Math.cos(angle) * radiusX, centreY + Math.sin(angle) * radiusY];
    });
    return degrees ? rotate([ring], degrees, centreX, centreY) : [ring];
}

// "waist" is the share of the radius to which the outline goes in between the points.
const star = (x, y, radius, waist = 0.42, points = 5) => curve(Array.from({length: 2 * points}, (_, index) => {
    const distanceOut = index % 2 ? radius * waist : radius;
    return [x + Math.sin(index * Math.PI / points) * distanceOut, y - Math.cos(index * Math.PI / points) * distanceOut, 1];
}), true, 0);

function rect(x, y, width, height, radius = 0)
{
    const [left, top, right, bottom] = [x + radius, y + radius, x + width - radius, y + height - radius];
    const shape = [[[left, top], [right, top], [right, bottom], [left, bottom]]];
    return radius ? grow(shape, radius) : shape;
}

// The outline around a circle at each of two joints.
function limb(from, fromRadius, to, toRadius)
{
    const spread = Math.acos((fromRadius - toRadius) / distance(from, to));
    const direction = Math.atan2(to[1] - from[1], to[0] - from[0]);
    const steps = 20;
    const arc = (centre, radius, firstAngle, turn) => Array.from({length: steps + 1}, (_, step) => {
        const angle = firstAngle + turn * step / steps;
        return [centre[0] + Math.cos(angle) * radius, centre[1] + Math.sin(angle) * radius];
    });
    return [[...arc(from, fromRadius, direction + spread, 2 * Math.PI - 2 * spread), ...arc(to, toRadius, direction - spread, 2 * spread)]];
}

// The convex outline around a shape, as one ring of few points.
function hull(shape)
{
    const points = shape.flat().sort((one, other) => one[0] - other[0] || one[1] - other[1]);
    const isLeftTurn = (from, via, to) => (via[0] - from[0]) * (to[1] - from[1]) > (via[1] - from[1]) * (to[0] - from[0]);
    const halfHull = sorted => {
        const half = [];
        for (const point of sorted)
        {
            while (half.length > 1 && !isLeftTurn(half[half.length - 2], half[half.length - 1], point))
                half.pop();
            half.push(point);
        }
        return half.slice(0, -1);
    };
    const ring = [...halfHull(points), ...halfHull(points.slice().reverse())];
    return ring.filter((point, index) => distance(ring[(index + ring.length - 1) % ring.length], point) > 0.5);
}

// [left, top, right, bottom]
function boundingBox(shape)
{
    const xs = shape.flat().map(([x]) => x);
    const ys = shape.flat().map(([, y]) => y);
    return [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)];
}

module.exports = {
    area,
    bothSides,
    boundingBox,
    brush,
    curve,
    designPath,
    ellipse,
    grow,
    hull,
    intersect,
    limb,
    line,
    mirror,
    move,
    rect,
    rotate,
    scale,
    soften,
    star,
    stroke,
    subtract,
    svgPath,
    symmetric,
    union
};
