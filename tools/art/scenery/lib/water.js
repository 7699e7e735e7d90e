// Still water and what stands in it, as path texts, in canvas units.
const P = require('./paths.js');
const N = require('./nature.js');

// What stands on the waterline y, upside down below it; flat ripples cut it into slices that part further down.
function mirrored(path, y, { squash = 0.7, ripples = 5, depth = 40 } = {}) {
    const { left, right } = P.bounds(path);
    const gaps = Array.from({ length: ripples }, (_, i) => {
        const share = (i + 1) / (ripples + 0.5);
        return P.box(left - 9, y + depth * share ** 1.2, right - left + 18, 0.9 + 1.8 * share);
    });
    const below = P.transform(path, [1, 0, 0, -squash, 0, y * (1 + squash)]);
    return P.cut(P.clip(below, P.box(left - 9, y, right - left + 18, depth)), gaps);
}

// Long thin glints between two levels, shorter and closer together in the distance.
function glints(seed, count, width, from, to, [short, long]) {
    const chance = P.random(seed);
    const one = () => {
        const near = chance();
        const length = short + (long - short) * near * chance.between(0.5, 1);
        return N.patch(chance() * width, from + (to - from) * near, length, 0.45 + 0.75 * near);
    };
    return Array.from({ length: count }, one).join('');
}

// Reeds round x; they lean with the wind, a few carry a head.
function reeds(seed, x, foot, spread, count, height) {
    const chance = P.random(seed);
    const blades = [];
    const heads = [];
    for (let i = 0; i < count; i++) {
        const at = x + spread * chance.between(-1, 1);
        const tall = height * chance.between(0.5, 1) * (1 - Math.abs(at - x) / spread / 3);
        const lean = tall * chance.between(-0.1, 0.3);
        const w = 0.8 + height / 50;
        const points = [at, foot, at + lean * 0.2, foot - tall * 0.6, at + lean, foot - tall].map(P.number);
        blades.push(
            `M${points[0]} ${points[1]}Q${points[2]} ${points[3]} ${points[4]} ${points[5]}` +
                `Q${P.number(at + lean * 0.2 + w)} ${points[3]} ${P.number(at + w)} ${points[1]}Z`,
        );
        if (i % 4 === 0 && tall > height * 0.55)
            heads.push(
                P.turn(P.ellipse(at + lean, foot - tall - 1, w * 0.95, w * 3.6), lean * 0.5, at + lean, foot - tall)
            );
    }
    return blades.join('') + heads.join('');
}

module.exports = { mirrored, glints, reeds };
