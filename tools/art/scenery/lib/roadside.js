// Things that stand beside the road, behind the band: drawn around their foot at 0, 0, facing right. The game turns
// them towards the band, so its lantern shines from the right; a thin cool edge lies on the other side.
const P = require('./paths.js');
const N = require('./nature.js');
const Layer = require('./layer.js');

const WARM = '#cf9456';
const COOL = '#5d7b96';
const SHADOW = '#090e16';

// foot: how far below the upper edge it stands
function thing(name, width, height, foot, use) {
    return new Layer(name, {
        area: [-width / 2, -foot, width, height],
        pivot: [0, 0],
        use: `beside the road: ${use}`,
    });
}
// A body in its own colour with both edges; `warm` and `cool` are their strengths.
function lit(layer, path, paint, { warm = 0.55, cool = 0.45, width = 1 } = {}) {
    layer.fill(path, paint);
    if (cool) layer.fill(P.facing(path, -width, -width * 0.7), COOL, cool);
    if (warm) layer.fill(P.facing(path, width * 1.1, -width * 0.5), WARM, warm);
    return layer;
}
// Where it touches the ground: a shadow, and grass that hides the seam.
const shadow = (layer, x, y, width, height = 4) => layer.fill(N.patch(x, y, width, height), SHADOW, 0.5);
const grass = (layer, spots, colour = '#16212d') =>
    layer.fill(spots.map(([x, y, size], i) => N.tuft(i * 7 + 3, x, y, size)).join(''), colour);

module.exports = { thing, lit, shadow, grass, WARM, COOL, SHADOW };
