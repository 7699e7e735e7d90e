// What stands before the capital and in it, beside the road.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const { thing, lit, shadow, grass, WARM } = require('../lib/roadside.js');

const EMBER = '#ff8a3c';
const solid = (layer, shape, [light, dark], edges) => {
    const { left, top, right, bottom } = P.bounds(shape);
    return lit(layer, shape, layer.along(right, top, left, bottom, light, dark), edges);
};

// First in the queue for six winters. Its boots stand in line, as they should.
function coat() {
    const layer = thing('coat-on-broom', 56, 110, 105, 'a coat and a hat on a broom, first in the queue');
    shadow(layer, 0, 1, 24, 3.4);
    layer.fill(B.beam(1, 1, 0, -88, 3.6), '#6a4f3c').fill(B.beam(2.2, 1, 1.2, -88, 1), WARM, 0.7);
    // the broom's straw is its hair
    const straw = P.smooth('-3,-70! -9,-78 -12,-92! 13,-92! 10,-78 4,-70!');
    solid(layer, straw, ['#b18c52', '#5a4a38'], { warm: 0.7, cool: 0 });
    layer.fill(
        [-8, -4, 0, 4, 8].map(x => B.beam(x * 0.5, -72, x, -91, 0.9)).join('') + P.box(-6.5, -76, 13, 2.4),
        '#3b2c24',
        0.8
    );
    // boots
    const boot = x => P.smooth('-5,-13! 4,-13! 5,-6 12,-4 13,1! -5,1!', x, 0);
    solid(layer, boot(-11), ['#4b3a31', '#211d22'], { warm: 0.4 });
    solid(layer, boot(5), ['#5a4537', '#282227'], { warm: 0.7 });
    // the coat: sleeves, back, a lapel that somebody has turned up against the rain
    const far = N.tapered('-13,-64 -20,-50 -19,-31', 9, 10, 8);
    solid(layer, far, ['#3a4557', '#1f2836'], { warm: 0 });
    const body = P.smooth('-5,-72! -15,-67 -18,-52 -17,-34 -21,-14! -8,-17 4,-13 20,-16! 17,-34 18,-54 15,-67 6,-72!');
    solid(layer, body, ['#56657b', '#232d3d'], { warm: 0.75 });
    layer.fill(P.clip(P.smooth('-6,-72! -2,-50 -6,-14! -24,-12! -24,-72!'), body), '#18202d', 0.4);
    layer.fill(P.smooth('1,-70! 3,-44 1,-14! 2.4,-14! 4.6,-44 2.6,-70!'), '#141b27', 0.8);
    const near = N.tapered('13,-65 19,-51 17,-30', 9, 10.5, 9);
    solid(layer, near, ['#5f6f86', '#2c3748'], { warm: 0.9 });
    layer.fill(P.polygon('-12,-40 -5,-41 -4,-33 -11,-32'), '#7d5a44', 0.9); // a patch
    layer.fill([-58, -47, -36, -25].map(y => P.ellipse(6.6, y, 1.3)).join(''), '#dca552');
    solid(layer, P.smooth('-10,-72! -11,-80! 0,-75 11,-81! 10,-71! 3,-67 -4,-67'), ['#6b7b92', '#2c3748'], { warm: 0.8 });
    // a wooden number on a string: nobody has a lower one
    layer.fill(B.beam(-4, -69, 7, -56, 0.8) + B.beam(14, -69, 9, -56, 0.8), '#a08a63');
    solid(layer, P.turn(P.box(3, -57, 11, 9), 5, 8, -52), ['#b98d5b', '#6a4f3c'], { warm: 0.6, cool: 0 });
    layer.fill(P.box(7.8, -55, 1.6, 5.4), '#2b1d17');
    // hat
    const crown = P.smooth('-11,-92! -10,-102 -2,-104 0,-102.4 4,-104.6 11,-101 12,-92!');
    const brim = P.smooth('-23,-88! -12,-93.6 12,-93.6 25,-90! 14,-88.6 -10,-87.6');
    solid(layer, crown, ['#6a4a42', '#2c2228'], { warm: 0.7 });
    layer.fill(P.clip(P.box(-13, -96, 28, 2.8), crown), '#8d3c42');
    solid(layer, brim, ['#7a564a', '#332830'], { warm: 0.9 });
    return grass(layer, [[-16, 4, 8], [19, 4, 9]]);
}

// A table across the road. The list is six years long.
function table() {
    const layer = thing('tax-table', 130, 66, 62, "the tax collector's table with money box and a very long list");
    shadow(layer, 0, 1, 60, 3.6);
    const leg = (x, side) =>
        P.join(B.beam(x, -32, x - 8 * side, 1, 3.6), B.beam(x, -32, x + 8 * side, 1, 3.6), P.box(x - 6, -13, 12, 2.4));
    solid(layer, leg(-42, 1), ['#4a382f', '#211d22'], { warm: 0.4 });
    solid(layer, leg(42, 1), ['#5f4736', '#2a2326'], { warm: 0.8 });
    const cloth = P.smooth('-58,-33! 58,-33! 59,-20! 40,-18.6 20,-21 0,-18.6 -20,-21 -40,-18.6 -59,-21!');
    solid(layer, cloth, ['#6e343c', '#2e1f2b'], { warm: 0.5 });
    layer.fill(B.flameSign(-22, -25.4, 0.34) + B.flameSign(0, -24.6, 0.34), '#b98a54', 0.8);
    const top = P.polygon('-62,-34 -60,-37.4 60,-37.4 63,-34 63,-31.6 -62,-31.6');
    solid(layer, top, ['#8a664a', '#3a2d2a'], { warm: 0.9 });
    // the list falls over the edge and runs on along the road
    const list =
        P.smooth('17,-37.6! 32,-37.6! 33,-30 32,-14 34,-4! 40,1 50,1.6 57,1! 57,3.4! 46,4 30,3 20,-3! 18,-14 18,-30');
    solid(layer, list, ['#d9c9a2', '#8d8672'], { warm: 0.3, cool: 0 });
    layer.fill(
        [-32, -28.6, -25.2, -21.8, -18.4, -15, -11.6, -8.2]
            .map((y, i) => P.box(20.4, y, 4 + ((i * 5) % 4), 1.1) + P.box(28, y, 2.6, 1.1))
            .join(''),
        '#5a4638'
    );
    const roll = P.ellipse(58, 0, 4.2, 3.8);
    solid(
        layer, roll, ['#e6d6ae', '#958c76'], { warm: 0.5, cool: 0 }
    ).fill(P.cut(P.ellipse(58, 0, 2.3, 2), P.ellipse(58, 0, 1.2, 1)), '#6d6250');
    // money box, its lid up: three coins and a button
    solid(layer, P.polygon('-50,-52 -47,-60 -22,-60 -21,-52'), ['#4d5a6b', '#212a36'], { warm: 0.6 });
    layer.fill(P.polygon('-49,-52 -22,-52 -23,-48 -48,-48'), '#0d1017');
    layer.fill(
        P.ellipse(-41, -50, 3.4, 1.8) + P.ellipse(-34, -50.6, 3.4, 1.8) + P.ellipse(-28, -49.8, 3, 1.7), '#e0a84f'
    );
    const chest = P.polygon('-50,-50 -21,-50 -22,-37 -49,-37');
    solid(layer, chest, ['#627388', '#27313f'], { warm: 0.8 });
    layer.fill(P.box(-45, -50, 2.6, 13) + P.box(-28.6, -50, 2.6, 13), '#1b222d')
        .fill(P.box(-38, -47, 5, 5), '#dca552')
        .fill(P.box(-36, -45.4, 1.2, 2.6), '#1b1518');
    // ink, quill, a candle end
    solid(layer, P.smooth('-3,-37! -4,-43 -1.6,-45! 4,-45! 6.4,-43 5.4,-37!'), ['#3c4a5c', '#151c27'], { warm: 0.7 });
    layer.fill(P.smooth('1,-44! 5,-54 13,-62! 12,-53 5,-46!'), '#c9cfc9').fill(B.beam(1, -43, 12, -61, 0.7), '#7d8a94');
    layer.glow(48, -46, 20, 20, '#ff9c3f', 0.55);
    solid(layer, P.box(45, -43, 5.6, 6), ['#e8d6ac', '#a08a63'], { cool: 0 });
    return layer.fill(P.smooth('48,-51.6! 50,-46.6 47.8,-43.4 45.8,-46.4'), '#ffe9b8');
}

// Forty such posts, and one lamp. A spider has moved into those that wait for it.
function lampPost(burns) {
    const layer = burns
        ? thing('lamp-post-lit', 70, 176, 171, 'the one street lamp that burns')
        : thing('lamp-post', 40, 170, 165, 'a street lamp post whose lamp is missing');
    if (burns) layer.glow(13, -137, 34, 34, '#ff9c3f', 0.7).glow(4, 0, 31, 5, '#f0a050', 0.45);
    shadow(layer, 0, 1, 16, 3);
    const foot = P.polygon('-10,2 -10,-6 -7,-9 -6,-20 6,-20 7,-9 10,-6 10,2');
    solid(layer, foot, ['#66727f', '#27323f'], { warm: 0.7 });
    const post = P.join(
        P.polygon('-3.4,-20 -2.2,-150 2.2,-150 3.4,-20'),
        P.box(-5, -46, 10, 3),
        P.box(-4.4, -120, 8.8, 3),
        N.tapered('0,-140 1,-155 7,-161 14,-159 17,-153 15,-149 12.6,-151', 3.8, 3.4, 3, 2.6, 2.2, 1.4),
        P.polygon('-3.4,-149 0,-162 3.4,-149'),
        P.box(-9, -106, 18, 2.4), // where the ladder leans
    );
    solid(layer, post, ['#56657a', '#1c2532'], { warm: 0.85 });
    // scratched rings: how often he has been here
    layer.fill([-62, -66, -70, -74, -78].map(y => P.box(-2.8, y, 5.6, 1)).join(''), '#10161f', 0.8);
    if (burns) {
        const at = path => P.shift(path, 12.6, -151);
        layer.fill(at(P.polygon('-4.8,9 4.8,9 3.8,19 -3.8,19')), '#ffdf9a')
            .fill(at(P.smooth('0,11 2.2,15.4 0,18.6 -2.2,15.4')), '#fffdf4')
            .fill(
                at(P.join(P.box(-0.8, 0, 1.6, 5), P.polygon('-6.4,9 -1.8,4 1.8,4 6.4,9'), P.box(-5, 18.8, 10, 2.6))),
                '#33261f'
            );
        return grass(layer, [[-11, 4, 9], [12, 4, 8]]);
    }
    const web = [[2.4, -139], [8, -142], [13.4, -150]];
    const threads = web.map(([x, y]) => B.beam(4, -157, x, y, 0.5));
    const rounds = [0.45, 0.7, 0.95].flatMap(share => {
        const at = web.map(([x, y]) => [4 + (x - 4) * share, -157 + (y + 157) * share]);
        return [B.beam(...at[0], ...at[1], 0.45), B.beam(...at[1], ...at[2], 0.45)];
    });
    layer.fill(threads.join('') + rounds.join(''), '#a9bccf', 0.6);
    return grass(layer, [[-11, 4, 9], [12, 4, 8]]);
}

// Burnt, and not yet cold after six winters. Somebody very small keeps the record on its leg.
function throne() {
    const layer = thing('throne', 110, 170, 164, 'a burnt throne whose edges still glow');
    layer.glow(4, 0, 52, 9, EMBER, 0.5);
    shadow(layer, 0, 1, 50, 4);
    layer.glow(2, -84, 54, 84, EMBER, 0.22);
    const dais = P.polygon('-50,4 -50,-6 -44,-6 -44,-13 46,-13 46,-6 52,-6 52,4');
    solid(layer, dais, ['#47505c', '#1c2530'], { warm: 0.5 });
    const back = P.polygon(
        `
            -30,-20 -33,-132 -36,-134 -36,-142 -28,-147 -25,-138 -19,-148 -13,-140 -7,-158 0,-143 4,-164
            11,-145 15,-149 17,-139 24,-143 22,-130 29,-122 25,-112 29,-104 27,-20
        `
    );
    const hole =
        P.transform(P.smooth('0,-20! 5.5,-9 9.5,1 8,9 0,13.5 -8,9 -9.5,1 -5.5,-9'), [1.1, 0, 0, 1.1, -3, -112]);
    const frame = P.cut(back, hole);
    layer.fill(frame, layer.along(30, -150, -36, -20, '#352a2b', '#12131a'));
    const panel = P.cut(P.polygon('-23,-62 -24,-130 18,-130 18,-62'), P.shift(hole, 0, 0));
    layer.fill(panel, '#241a1e')
        .fill(
            [-14, -4, 6].map(
                            (x, i) => N.tapered([[x, -62], [x + 3, -78 - i * 4], [x - 1, -96 + i * 3]], 1.6, 1.2, 0.3)
            ).join(''),
            EMBER,
            0.55
        );
    const seat = P.polygon('-38,-52 38,-52 44,-44 44,-38 -40,-38');
    const legs = P.join(
        P.polygon('-38,-40 -28,-40 -29,-13 -38,-13'),
        P.polygon('32,-40 42,-40 42,-13 33,-13'),
        P.polygon('-30,-38 34,-38 32,-26 22,-31 2,-28 -18,-31 -28,-26')
    );
    layer.fill(legs, layer.along(42, 0, -38, 0, '#3a2d2c', '#14141b'));
    solid(layer, seat, ['#4a3733', '#17161d'], { warm: 0.6 });
    layer.fill(
             P.smooth('-25,-51! -22,-57 -8,-59 12,-58 24,-56 28,-51!'), '#5c2730'
    ).fill(P.smooth('-22,-56! -8,-59 12,-58 24,-56! 10,-56.4 -8,-57'), '#a8505a', 0.8);
    // arms: the left one has burnt away
    const arm = P.join(P.polygon('30,-84 44,-84 47,-78 44,-74 32,-74'), P.polygon('36,-76 43,-76 42,-50 35,-50'));
    const stump = P.polygon('-40,-50 -41,-66 -37,-71 -35,-64 -32,-69 -31,-50');
    const arms = P.join(arm, stump);
    solid(layer, arms, ['#4a3733', '#16161d'], { warm: 0 });
    // what still glows: the upper edges
    const whole = P.join(frame, arms);
    const edge = P.cut(whole, P.shift(whole, -0.6, 2.1));
    const hot = P.cut(whole, P.shift(whole, -0.3, 1));
    layer.fill(edge, '#d9602a').fill(hot, '#ffc863');
    const chips = [[-18, -30], [12, -33], [38, -24], [-34, -22], [20, -100], [-28, -90], [24, -68]].map(
        ([x, y]) => P.ellipse(x, y, 1.2, 0.8)
    );
    layer.fill(chips.join(''), '#ff9c3f');
    layer.fill(
        [0, 1, 2, 3, 4, 5, 6]
            .map(i => B.beam(-36 + i * 2.4 + (i > 4 ? 1 : 0), -9, -36.6 + i * 2.4 + (i > 4 ? 1 : 0), -2, 0.9))
            .join(''),
        '#a9b7c4',
        0.75
    );
    return layer.fill(P.ellipse(-12, -153, 1) + P.ellipse(20, -158, 0.9) + P.ellipse(6, -167 + 6, 0.8), '#ffcf7d');
}

// The slab stays blank: nobody has told the mason what to write. Somebody has already made the bed.
function tomb() {
    const layer = thing('tomb', 120, 90, 84, 'an open stone tomb with a blank slab');
    shadow(layer, 0, 1, 56, 4);
    // the stone behind it, on which nothing stands
    const slab = P.smooth('-30,-30! -31,-70! -22,-82 -4,-83.4 14,-82 23,-70! 22,-30!');
    solid(layer, slab, ['#7b8996', '#2d3a49'], { warm: 0.7 });
    const field = P.smooth('-24,-34! -25,-68! -17,-76 -4,-77 9,-76 17,-68! 16,-34!');
    layer.fill(field, '#3a4858', 0.55).fill(P.facing(field, -0.8, -1), '#1b2532', 0.6);
    layer.fill(B.flameSign(-4, -66, 0.3), '#9fb0bf', 0.8);
    const rim = P.polygon('-50,-31 -42,-39 46,-39 54,-31');
    const inside = P.polygon('-42,-32.4 -36,-37 40,-37 46,-32.4');
    solid(layer, rim, ['#8694a1', '#445364'], { warm: 0.5 });
    layer.fill(inside, '#0a0e15');
    // pillow and the corner of a blanket
    layer.fill(
             P.smooth('-37,-33! -36,-40 -27,-42 -20,-39 -19,-33!'), '#b9b4a2'
    ).fill(P.smooth('-36,-39! -27,-42 -20,-39! -27,-40'), '#e0d8c0');
    const chest = P.polygon('-50,-32 54,-32 51,-4 54,2 -52,2 -48,-4');
    solid(layer, chest, ['#6b7886', '#263240'], { warm: 0.6 });
    const blanket = P.smooth('-14,-35! 12,-35! 13,-24 9,-15! 4,-18 -2,-15 -8,-19 -13,-16!');
    solid(layer, blanket, ['#7a4148', '#3a2430'], { warm: 0.6, cool: 0 });
    layer.fill(P.clip(P.box(-16, -27, 32, 1.8) + P.box(-16, -22, 32, 1.8), blanket), '#b98a54', 0.7);
    const panels = [-42, 17].map(x => P.box(x, -25, 27, 16));
    layer.fill(panels.join(''), '#1d2836', 0.5).fill(panels.map(p => P.facing(p, -0.9, -0.9)).join(''), '#0f1620', 0.7);
    // the lid leans at its side, mallet and chisel on top
    const lid = P.polygon('44,2 58,-44 63,-42 52,2');
    solid(layer, lid, ['#8f9daa', '#4a5969'], { warm: 0.9 });
    layer.fill(B.beam(28, -39.6, 41, -41.6, 1.6), '#7a5a40').fill(P.turn(P.box(24, -44, 6, 7), -8, 27, -41), '#8b98a5');
    layer.fill(B.beam(14, -39, 24, -40, 1.4), '#9fb0bf');
    return grass(layer, [[-54, 4, 10], [-40, 5, 8], [36, 5, 9], [56, 4, 8]]);
}
module.exports = [coat(), table(), lampPost(false), lampPost(true), throne(), tomb()];
