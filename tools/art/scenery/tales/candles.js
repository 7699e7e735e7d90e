// Candles, burning or not: on a saucer, and the one into which a whole chapel has melted.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const C = require('../lib/colours.js');
const { thing, shadow } = require('../lib/roadside.js');
const { BRONZE, INK, solid } = require('./kit.js');

const WAX = ['#d8c9a6', '#6f6a68'];

const wick = (x, y, height = 3) => P.box(x - 0.5, y - height, 1, height);
const flame = (x, y, size = 1) =>
    P.transform(P.smooth('0,-12! 3,-5 2.4,-0.6 0,0.6 -2.4,-0.6 -3,-5'), [size, 0, 0, size, x, y]);

function flames(layer, spots, glow) {
    for (const [x, y] of spots) layer.glow(x, y - 5, glow, glow, C.ember, 0.4);
    return layer
        .fill(spots.map(([x, y, size]) => flame(x, y, size)).join(''), '#ffb552')
        .fill(spots.map(([x, y, size = 1]) => flame(x, y, size * 0.55)).join(''), '#fff1c9');
}

function candle(name, use, burns) {
    const layer = thing(name, 44, 48, 42, use);
    shadow(layer, 0, 1, 11, 2);
    solid(layer, P.smooth('-10,-3! 10,-3! 7,1.4 -7,1.4'), BRONZE, { warm: 0.8 });
    solid(layer, P.smooth('-3.8,-2! -4,-17 -3.4,-18.6 3.4,-18! 4,-2!'), WAX, { warm: 0.8 });
    layer.fill(P.smooth('-4.4,-16! -1.6,-17 -2,-9 -3.6,-7 -4.6,-9'), '#b9ad92');
    layer.fill(wick(0, -18), INK);
    return burns ? flames(layer, [[0, -20]], 20) : layer;
}

// As big as a calf. Forty wicks stand in it, as they ran together.
function wax(name, use, burning) {
    const layer = thing(name, 150, 100, 88, use);
    shadow(layer, 0, 2, 56, 6);
    const lump = P.smooth('-52,3! -54,-14 -44,-30 -30,-36 -22,-50 -4,-54 14,-48 24,-38 40,-34 52,-18 54,3! 20,6 -24,6');
    solid(layer, lump, WAX, { warm: 0.8, width: 1.4 });
    const drips = [[-40, -24, 18], [-24, -38, 22], [-6, -46, 30], [16, -40, 26], [34, -28, 20]];
    layer.fill(drips.map(([x, y, size]) => N.tapered([[x, y], [x + 1, y + size]], 1.4, 2.6, 1.8)).join(''), '#b0a58c', 0.8);
    const chance = P.random(7);
    const wicks = [...Array(40).keys()].map(i => {
        const x = -46 + (i % 14) * 7 + chance.between(-1.5, 1.5);
        const height = 34 + 18 * Math.cos(x / 30);
        return [x, -height + Math.floor(i / 14) * 9 + chance.between(-1, 2), 0.7];
    });
    layer.fill(wicks.map(([x, y]) => wick(x, y)).join(''), INK);
    return burning ? flames(layer, wicks.slice(0, burning), 12) : layer;
}

module.exports = [
    candle('candle', 'a candle that nobody has lit yet', false),
    candle('candle-lit', 'a burning candle', true),
    wax('chapel-wax', 'the candles of a chapel, melted into one: forty wicks, and none is burning', 0),
    wax('chapel-wax-one', 'the candles of a chapel, melted into one: one of its forty wicks burns', 1),
    wax('chapel-wax-lit', 'the candles of a chapel, melted into one: its forty wicks burn', 40),
];
