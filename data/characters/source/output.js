// Where the drawn files go, and how numbers and shapes are written into them.
const fs = require('fs');
const path = require('path');

const ASSETS = path.join(__dirname, '..', 'assets');

function save(folder, file, text)
{
    fs.mkdirSync(path.join(ASSETS, folder), {recursive: true});
    fs.writeFileSync(path.join(ASSETS, folder, file), text);
}

// Four decimals, and never -0.
const rounded = number => Math.round(number * 1e4) / 1e4 || 0;

const jsonLines = list => '[\n' + list.map(element => JSON.stringify(element)).join(',\n') + '\n]';

// Without the points that lie within the tolerance of the line between their neighbours.
function simplify(ring, tolerance)
{
    if (ring.length < 4)
        return ring;
    const isKept = new Uint8Array(ring.length);
    const last = ring.length - 1;
    isKept[0] = isKept[last] = 1;
    const open = [[0, last]];
    while (open.length)
    {
        const [start, end] = open.pop();
        const [x, y] = ring[start];
        const dx = ring[end][0] - x;
        const dy = ring[end][1] - y;
        const length = Math.hypot(dx, dy);
        let farthest = -1;
        let farthestDistance = 0;
        for (let index = start + 1; index < end; index++)
        {
            const [toX, toY] = [ring[index][0] - x, ring[index][1] - y];
            const distance = length < 1e-6 ? Math.hypot(toX, toY) : Math.abs(toX * dy - toY * dx) / length;
            if (distance > farthestDistance)
                [farthest, farthestDistance] = [index, distance];
        }
        if (farthestDistance > tolerance)
        {
            isKept[farthest] = 1;
            open.push([start, farthest], [farthest, end]);
        }
    }
    return ring.filter((_, index) => isKept[index]);
}

// The SVG element for a shape that is first moved, then scaled.
function svgShape(shape, colour, opacity = 1, dx = 0, dy = 0, scale = 1)
{
    const coordinate = number => (Math.round(number * 10) / 10).toString();
    const outlines = shape.map(ring => 'M' +
            simplify(ring, 0.05).map(([x, y]) => coordinate((x + dx) * scale) + ' ' + coordinate((y + dy) * scale)).join('L') + 'Z');
    const transparency = opacity < 1 ? ` fill-opacity="${+ opacity.toFixed(3)}"` : '';
    return `<path d="${outlines.join('')}" fill="${colour}"${transparency} fill-rule="evenodd"/>`;
}

const svgFile = (width, height, body) =>
    `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 ${width} ${height}">\n${body}\n</svg>\n`;

module.exports = {
    ASSETS,
    jsonLines,
    rounded,
    save,
    svgFile,
    svgShape
};
