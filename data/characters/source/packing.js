// Places rectangles {width, height} on a page that is as small as possible.

const GAP = 6; // Less, and neighbours bleed into each other when a character is small.
const WIDEST_PAGE = 1000;
const COMFORTABLE_SIDE = 800;

// Puts each rectangle where it lies highest. The skyline is a list of pieces {left, right, bottom} from left to right.
function packInto(rectangles, pageWidth)
{
    const places = [];
    let skyline = [{left: 0, right: pageWidth + GAP, bottom: 0}];
    let width = 0;
    let height = 0;
    for (const rectangle of rectangles)
    {
        let best = null;
        for (const {left} of skyline)
        {
            const right = left + rectangle.width + GAP;
            if (right > pageWidth + GAP)
                break;
            const top = Math.max(0, ...skyline.filter(piece => piece.right > left && piece.left < right).map(piece => piece.bottom));
            if (!best || top < best.y)
                best = {x: left, y: top};
        }
        if (!best)
            return null;

        places.push(best);
        width = Math.max(width, best.x + rectangle.width);
        height = Math.max(height, best.y + rectangle.height);
        const covered = {left: best.x, right: best.x + rectangle.width + GAP, bottom: best.y + rectangle.height + GAP};
        const leftOver = skyline.flatMap(
            piece => [{...piece, right: Math.min(piece.right, covered.left)}, {...piece, left: Math.max(piece.left, covered.right)}]);
        skyline = [...leftOver.filter(piece => piece.left < piece.right), covered].sort((one, other) => one.left - other.left);
    }
    return {places, width, height};
}

// It tries pages of many widths, and returns {places: [{x, y}, ...], width, height} of the best.
function pack(rectangles)
{
    const cost = ({width, height}) => width * height * (1 + Math.max(0, Math.max(width, height) - COMFORTABLE_SIDE) / 1600);
    let best = null;
    for (let pageWidth = Math.max(...rectangles.map(({width}) => width)); pageWidth <= WIDEST_PAGE; pageWidth += 8)
    {
        const page = packInto(rectangles, pageWidth);
        if (page && (!best || cost(page) < cost(best)))
            best = page;
    }
    return best;
}

module.exports = {pack};
