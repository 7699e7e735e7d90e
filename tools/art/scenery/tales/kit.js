// What the things share of which stories speak: materials, writing, lanterns.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const { lit, grass } = require('../lib/roadside.js');

// Materials: towards the lantern, away from it. All are darker than a figure's.
const WOOD = ['#6b4f3b', '#2a2428'];
const OLD_WOOD = ['#545157', '#232a35'];
const STONE = ['#53616f', '#222e3c'];
const IRON = ['#4a5766', '#1a222d'];
const BRONZE = ['#8d6c42', '#33322f'];
const LINEN = ['#98907e', '#474d57'];
const EARTH = ['#3f3a39', '#1a212b'];
const INK = '#1a1518';
const ROPE = '#a08a63';
const FLAME = '#ffdf9a';
const GLOW = '#ff9c3f';

// A body in its material.
function solid(layer, shape, [light, dark], edges) {
    const { left, top, right, bottom } = P.bounds(shape);
    return lit(layer, shape, layer.along(right, top, left, bottom, light, dark), edges);
}
const tufts = (layer, spots, size = 11) =>
    grass(
        layer,
        spots.map(([x, y], i) => [x, y, size + ((i * 5) % 4)]),
    );
// Lines of writing that nobody can read from here.
function writing(x, y, widths, { line = 4, height = 1.5, seed = 1 } = {}) {
    const chance = P.random(seed);
    let marks = '';
    widths.forEach((width, i) => {
        for (let at = 0; at < width;) {
            const word = Math.min(width - at, chance.between(3, 8));
            marks += P.box(x + at, y + i * line, Math.max(1, word), height);
            at += word + 1.8;
        }
    });
    return marks;
}
const rope = (points, width = 1.4) => N.tapered(points, width, width);

// A lantern that burns: it hangs by its ring from x, y.
function lanterns(layer, spots, glow) {
    const scaled = (path, [x, y, size = 1]) => P.transform(path, [size, 0, 0, size, x, y]);
    const all = path => P.join(spots.map(spot => scaled(path, spot)));
    for (const [x, y, size = 1] of spots) layer.glow(x, y + 12 * size, glow, glow, GLOW, 0.6);
    const frame = P.join(
        P.cut(P.ellipse(0, 2, 2.2), P.ellipse(0, 2, 1.1)),
        P.polygon('-5.6,9 -1.6,3.6 1.6,3.6 5.6,9'),
        P.box(-4.6, 17.4, 9.2, 2.4),
    );
    return layer
        .fill(all(P.polygon('-4.2,9 4.2,9 3.4,17.6 -3.4,17.6')), FLAME)
        .fill(all(P.smooth('0,10! 2,14 0,17 -2,14')), '#fffdf4')
        .fill(all(frame), '#33261f');
}

module.exports = {
    WOOD,
    OLD_WOOD,
    STONE,
    IRON,
    BRONZE,
    LINEN,
    EARTH,
    INK,
    ROPE,
    GLOW,
    solid,
    tufts,
    writing,
    rope,
    lanterns,
};
