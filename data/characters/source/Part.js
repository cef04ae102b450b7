// A part of a character: drawings for slots, which become an asset of meshes and the SVG pages that they show.
const {area, boundingBox, hull, intersect, mirror, rect, subtract, union} = require('./geometry');
const {jsonLines, rounded, save, svgFile, svgShape} = require('./output');
const {pack} = require('./packing');
const {DRAW_ORDER, WOMAN, boneOfSlot, bonesOf, toBone} = require('./rig');

const WHITE = '#ffffff';
const MARGIN = 3; // Clear pixels around a drawing.
const SMALLEST_CELL = 6;

const allParts = [];

const isSameOnBothSides = ([shape]) => {
    const whole = union(shape);
    return area(subtract(whole, mirror(whole))) < 0.004 * area(whole) + 0.5;
};

// The lines at which a mesh between two edges is cut.
const cutsBetween =
    (start, end, lines) => [start, ...lines.filter(line => line > start + SMALLEST_CELL && line < end - SMALLEST_CELL), end];

// All layers are cut along the same lines, wherever they begin.
const linesEvery = distance =>
    distance ? Array.from({length: Math.ceil(2400 / distance)}, (_, index) => (index - Math.floor(600 / distance)) * distance) : [];

const otherSide = bone => bone.replace(/_[LR]$/, side => side === '_L' ? '_R' : '_L');

class Part
{
    // The folder is that of the body that the part fits, or Common. thumbnailArea is what its thumbnail shows, if not the whole part.
    constructor(folder, name, type, figure, {thumbnailArea} = {})
    {
        Object.assign(this, {folder, name, type, thumbnailArea});
        this.bones = bonesOf(figure);
        this.drawings = [];
        this.clippings = [];
    }

    // Shapes are [[shape, colour, opacity], ...] from back to front. Of the options,
    //   name       is the attachment's, if not the slot's
    //   weights    spreads the drawing over several bones (see weights.js), cut at the "columns" or at each columnWidth and rowHeight
    //   page       names the material of the page
    //   frame      is a box that widens the attachment beyond the drawing
    add(slot, shapes, options = {})
    {
        const visible = shapes.filter(([shape]) => shape.length);
        if (visible.length)
            this.drawings.push({name: slot, page: 'Normal', rowHeight: 40, ...options, slot, shapes: visible});
        return this;
    }

    // A shape in white takes the dye as it is.
    addDyed(slot, shape, options) { return this.add(slot, [[shape, WHITE]], options); }

    pairDyed(slot, shape, options) { return this.pair(slot, [[shape, WHITE]], options); }

    // Draws for the left side, and mirrors that for the right. "*" stands for the side in the names.
    pair(slot, shapes, options = {})
    {
        const count = this.drawings.length;
        const named = side => options.name ? {name: options.name.replace('*', side)} : {};
        this.add(slot.replace('*', 'L'), shapes, {...options, ...named('L')});
        const twin = this.drawings[count];
        if (!twin)
            return this;
        const weights = options.weights && ((x, y) => options.weights(-x, y).map(([bone, weight]) => [otherSide(bone), weight]));
        return this.add(
            slot.replace('*', 'R'), shapes.map(([shape, ...look]) => [mirror(shape), ...look]), {...options, ...named('R'), weights, twin});
    }

    // Whatever is drawn from this slot up to and including the slot "end" shows only within the outline.
    clip(slot, shape, end)
    {
        this.clippings.push({slot, end, outline: hull(shape)});
        return this;
    }

    pairClip(slot, shape, end)
    {
        return this.clip(slot.replace('*', 'L'), shape, end.replace('*', 'L'))
            .clip(slot.replace('*', 'R'), mirror(shape), end.replace('*', 'R'));
    }

    // Returns what it has written.
    build()
    {
        this.drawings.forEach(measure);
        const materials = [...new Set(this.drawings.map(({page}) => page))];
        const pages = materials.map((material, index) => this.savePage(material, index));

        const usedBones = [];
        const rank = drawing => DRAW_ORDER.indexOf(drawing.slot);
        const isUsual = ({name, slot}) => name === slot ? 1 : 0;
        // The last attachment of a slot is the one that it shows at first.
        const sorted = this.drawings.slice().sort((one, other) => rank(one) - rank(other) || isUsual(one) - isUsual(other));
        const meshes = sorted.map(drawing => this.meshOf(drawing, materials.indexOf(drawing.page), pages, usedBones));
        const attachments = [...meshes, ...this.clippings.map(clipping => this.clippingOf(clipping))];
        const slots = [...new Set(meshes.map(({slot}) => slot)), ...this.clippings.map(({slot}) => slot)];

        const header = {format: 'part-skeleton 1', name: this.name + '_SkeletonData', pages, bones: usedBones, slots};
        const lines = Object.entries(header).map(([key, value]) => JSON.stringify(key) + ':' + JSON.stringify(value));
        lines.push(`"skins":[{"name":"default","attachments":${jsonLines(attachments)}}]`);
        save(this.folder, this.name + '_SkeletonData.json', '{' + lines.join(',\n') + '}\n');
        return {pages, attachments};
    }

    savePage(material, index)
    {
        const drawings = this.drawings.filter(({page}) => page === material);
        // Equal drawings share one place, and a mirrored one shares its twin's.
        const places = new Map();
        for (const drawing of drawings.filter(({twin}) => !twin))
        {
            drawing.svg = svgAt(drawing, 0, 0);
            if (!places.has(drawing.svg))
                places.set(drawing.svg, drawing);
        }
        const different = [...places.values()].sort((one, other) => other.height - one.height || other.width - one.width);
        const packed = pack(different);
        different.forEach((drawing, place) => drawing.place = packed.places[place]);
        for (const drawing of drawings)
            drawing.source = places.get((drawing.twin || drawing).svg);

        const [width, height] = [packed.width, packed.height].map(side => Math.ceil(side / 4) * 4);
        const image = this.name + (index ? '_' + material : '') + '.svg';
        save(this.folder, image,
            svgFile(width, height, different.map(drawing => svgAt(drawing, drawing.place.x, drawing.place.y)).join('\n')));
        return {image, width, height, material};
    }

    meshOf(drawing, pageIndex, pages, usedBones)
    {
        const {slot, name, weights, source} = drawing;
        const page = pages[pageIndex];
        const owner = drawing.twin || drawing;
        const home = this.bones.get(boneOfSlot(slot));
        const {columns, rows} = gridOf(drawing);
        const mesh =
            {slot, name, type: 'mesh', region: source.name, page: pageIndex, uvs: [], triangles: trianglesOf(drawing, columns, rows)};
        const influences = [];
        const vertices = [];
        for (const y of rows)
            for (const x of columns)
            {
                const drawnX = drawing.isHalf ? Math.abs(x) : drawing.twin ? -x : x;
                mesh.uvs.push(
                    rounded((source.place.x + drawnX - owner.left) / page.width), rounded((source.place.y + y - owner.top) / page.height));
                if (!weights)
                {
                    vertices.push(...toBone(home, x, y).map(rounded));
                    continue;
                }
                const strong = weights(x, y).filter(([, weight]) => weight > 0.004);
                const sum = strong.reduce((total, [, weight]) => total + weight, 0);
                influences.push(strong.length);
                for (const [bone, weight] of strong)
                {
                    influences.push(indexIn(usedBones, bone));
                    vertices.push(...toBone(this.bones.get(bone), x, y).map(rounded), rounded(weight / sum));
                }
            }
        if (drawing.frame)
        {
            // Two vertices without a triangle.
            const [left, top, right, bottom] = drawing.frame;
            mesh.uvs.push(0, 0, 0, 0);
            vertices.push(...[...toBone(home, left, top), ...toBone(home, right, bottom)].map(rounded));
        }
        if (weights)
            mesh.bones = influences;
        mesh.vertices = vertices;
        return mesh;
    }

    clippingOf({slot, end, outline})
    {
        const home = this.bones.get(boneOfSlot(slot));
        return {slot, name: slot, type: 'clipping', end, vertices: outline.flatMap(([x, y]) => toBone(home, x, y).map(rounded))};
    }
}

function indexIn(list, element)
{
    if (!list.includes(element))
        list.push(element);
    return list.indexOf(element);
}

// Finds the box around a drawing and what of it the page needs: the right half is enough when both sides are the same.
function measure(drawing)
{
    const [left, top, right, bottom] = boundingBox(drawing.shapes.flatMap(([shape]) => shape));
    drawing.box = [Math.floor(left) - MARGIN, Math.floor(top) - MARGIN, Math.ceil(right) + MARGIN, Math.ceil(bottom) + MARGIN];
    drawing.isHalf = !drawing.twin && drawing.box[2] - drawing.box[0] > 50 && drawing.shapes.every(isSameOnBothSides);
    if (drawing.isHalf)
        drawing.box[0] = -drawing.box[2];
    drawing.left = drawing.isHalf ? -MARGIN : drawing.box[0];
    drawing.top = drawing.box[1];
    drawing.width = drawing.box[2] - drawing.left;
    drawing.height = drawing.box[3] - drawing.top;
    const rightHalf = rect(-MARGIN, -2000, 4000, 8000);
    drawing.ink = drawing.isHalf ? drawing.shapes.map(([shape, ...look]) => [intersect(shape, rightHalf), ...look]) : drawing.shapes;
}

const svgAt = (drawing, x, y) =>
    drawing.ink.map(([shape, colour, opacity]) => svgShape(shape, colour, opacity, x - drawing.left, y - drawing.top)).join('');

function gridOf({box: [left, top, right, bottom], weights, isHalf, columns, columnWidth, rowHeight})
{
    if (!weights)
        return {columns: cutsBetween(left, right, isHalf ? [0] : []), rows: [top, bottom]};
    const lines = columns || linesEvery(columnWidth);
    // The mirrored half begins in the middle, so there is a line.
    const linesOfHalf = () => [...lines.filter(x => Math.abs(x) > 3), 0].sort((one, other) => one - other);
    return {columns: cutsBetween(left, right, isHalf ? linesOfHalf() : lines), rows: cutsBetween(top, bottom, linesEvery(rowHeight))};
}

// Cells without ink get no triangles.
function trianglesOf({shapes}, columns, rows)
{
    const isGrid = (columns.length - 1) * (rows.length - 1) > 2;
    const ink = isGrid ? union(...shapes.map(([shape]) => shape)) : null;
    const hasInk = (column, row) => {
        const [x, y] = [columns[column], rows[row]];
        return !isGrid || intersect(ink, rect(x - 1.5, y - 1.5, columns[column + 1] - x + 3, rows[row + 1] - y + 3)).length > 0;
    };
    const triangles = [];
    for (let row = 0; row < rows.length - 1; row++)
        for (let column = 0; column < columns.length - 1; column++)
        {
            if (!hasInk(column, row))
                continue;
            const topLeft = row * columns.length + column;
            const bottomLeft = topLeft + columns.length;
            triangles.push(topLeft, bottomLeft, topLeft + 1, topLeft + 1, bottomLeft, bottomLeft + 1);
        }
    return triangles;
}

function newPart(...description)
{
    const part = new Part(...description);
    allParts.push(part);
    return part;
}

// A part that fits both bodies. It is drawn on the woman's rig: all bones of the head keep their places relative to it.
const commonPart = (name, type, options) => newPart('Common', name, type, WOMAN, options);

// A part for one body. Its name has the body's letter and a number, such as Top_F01.
const partFor = (figure, kind, number, type = kind) =>
    newPart(figure.folder, `${kind}_${figure.letter}${String(number).padStart(2, '0')}`, type, figure);

const drawAll = (figure, garments) => garments.forEach(draw => draw(figure));

module.exports = {
    Part,
    allParts,
    commonPart,
    drawAll,
    newPart,
    partFor
};
