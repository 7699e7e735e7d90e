// The last tower from afar, its topmost door, and the names that the last patrol scratched beside it.
const P = require('./paths.js');
const N = require('./nature.js');
const B = require('./buildings.js');
const violet = '#8a6fc0';

// Bowl, masts and chains are those of the battle ground `beacon`; its foot lies at y 345.
function beaconTower(x) {
    const chain = (fromX, fromY, toX, toY, sag) =>
        N.tapered([[x + fromX, fromY], [x + (fromX + toX) / 2, (fromY + toY) / 2 + sag], [x + toX, toY]], 0.9, 0.9);
    return P.join(
        P.polygon('-37,345 -29,98 29,98 37,345', x, 0),
        P.polygon('-29,100 -41,86 -41,74 41,74 41,86 29,100', x, 0),
        B.battlement(x - 41, x + 41, 75, 10, 8, 9),
        P.polygon('-5,76 -4,58 -17,50 -22,40 22,40 17,50 4,58 5,76', x, 0),
        [-21, -9, 3, 15, 21].map((dx, i) => B.beam(x + dx, 41, x + dx * 1.15, i === 3 ? 36 : 30, 1.8)),
        P.box(x - 38, 16, 2, 60),
        P.box(x + 36, 12, 2, 64),
        chain(-37, 18, -20, 41, 6),
        chain(37, 14, 20, 41, 6),
        chain(-37, 18, 37, 14, 9),
    );
}
// The last patrol, name by name, fewer on every landing.
function names(x, y, count, seed) {
    const chance = P.random(seed);
    let marks = '';
    for (let i = 0; i < count; i++) {
        const length = chance.between(24, 44);
        for (let at = 0; at < length; at += chance.between(3.2, 5.4)) {
            const [dx, dy, turn] = [x + at, y + i * 13, chance.between(-2.4, 2.4)];
            marks += B.beam(dx, dy, dx + turn, dy + chance.between(5, 8), 1.2);
            if (chance() < 0.4) marks += B.beam(dx, dy + 3, dx + 4, dy + chance.between(1, 5), 1.1);
        }
    }
    return marks;
}
// It is held shut from the inside. The Night has scratched at it for six winters.
function door(layer, x, foot) {
    const opening = B.pointedArch(x, foot, 112, 192);
    const frame = P.cut(B.pointedArch(x, foot, 146, 212), opening);
    layer.fill(
            P.polygon('-92,0 -92,-7 92,-7 92,0', x, foot), '#33455c'
    ).fill(P.box(x - 92, foot - 7, 184, 1.6), '#8aa2ba', 0.7);
    layer.fill(frame, layer.down(foot - 209, foot, '#2f4059', '#26364c')).fill(P.facing(frame, 1.5, -1), '#6c86a3', 0.7);
    layer.fill(B.stones(9, frame, 16, { width: 12, height: 6, row: 22 }), '#3f536d', 0.8);
    layer.fill(opening, '#07090f');
    const planks = [-46, -23, 0, 23, 46].map((dx, i) => P.box(x + dx - 10.8, foot - 209, 21.6 - (i % 2) * 0.5, 199));
    const door = P.clip(P.join(planks), B.pointedArch(x, foot - 7, 106, 181));
    layer.fill(door, layer.down(foot - 189, foot, '#3a2e2d', '#453531'));
    layer.fill(P.facing(door, 0.9, -0.6), '#7c6350', 0.7);
    const iron = P.clip(
        P.polygon('-60,-138 38,-138 48,-132 38,-126 -60,-126', x, foot) +
            P.polygon('-60,-46 38,-46 48,-40 38,-34 -60,-34', x, foot),
        B.pointedArch(x, foot - 7, 106, 181)
    );
    layer.fill(iron, '#475569').fill(P.facing(iron, 0, -1.3), '#8a9db2', 0.7);
    layer.fill(
        [-44, -20, 4, 28].flatMap(
                             dx => [P.ellipse(x + dx, foot - 132, 1.8), P.ellipse(x + dx, foot - 40, 1.8)]
        ).join(''),
        '#a5b5c6'
    );
    // claws, high and low; the deepest still glimmer
    const claw = (left, y, size, lean) => [0, 1, 2, 3]
                                           .map(
                                               i => N.tapered(
                                                   [
                                                       [left + i * 7 * size, y + i * 2],
                                                       [left + i * 7 * size - lean * 0.3, y + 20 * size],
                                                       [left + i * 7 * size - lean, y + 42 * size - i * 3],
                                                   ],
                                                   0.5,
                                                   2.8 * size,
                                                   0.5
                                               )
                                           )
                                           .join('');
    layer.fill(claw(x - 40, foot - 105, 0.9, 8) + claw(x + 18, foot - 81, 0.7, -7) + claw(x - 12, foot - 45, 0.75, 9), '#1d1618');
    layer.glow(x + 4, foot - 93, 44, 44, violet, 0.3).fill(claw(x - 6, foot - 119, 1.15, 12), '#a58ad6');
    return layer;
}

module.exports = { beaconTower, names, door };
