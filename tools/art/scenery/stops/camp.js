// Where somebody rests, or has rested: the fire, the old embers, the wayside shrine.
const P = require('../lib/paths.js');
const N = require('../lib/nature.js');
const B = require('../lib/buildings.js');
const C = require('../lib/colours.js');
const { thing, lit, shadow, grass, WARM } = require('../lib/roadside.js');

const stones = list => {
    const all = list.map(([x, y, w, h]) => N.boulder(x, y, w, h));
    return { whole: all.map(s => s.whole).join(''), top: all.map(s => s.top).join('') };
};

// The fire itself is laid over it; stones and logs are lit from within. Somebody toasts bread.
function campfire() {
    const layer = thing('campfire', 96, 36, 30, 'ring of stones with three logs; its flames are pictures of their own');
    const back = stones([
        [-29, -5, 15, 8],
        [-15, -8, 14, 8],
        [-1, -9, 14, 7],
        [14, -8, 15, 8],
        [28, -5, 15, 8],
    ]);
    shadow(layer, 0, 1, 47, 5).fill(back.whole, '#5a3a2b').fill(back.top, '#2a323d');
    layer.fill(N.patch(0, -1, 33, 6), '#2b2627').fill(N.patch(-2, -2, 21, 3.6), '#a34f28');
    const logs = [B.beam(-27, 1, 9, -21, 6), B.beam(28, 2, -8, -20, 6.4), B.beam(6, 4, -2, -23, 6)];
    layer.fill(logs[0], '#3b2720').fill(P.facing(logs[0], 0.6, 1.8), '#d77a38', 0.8);
    layer.fill(logs[1], '#4a3024').fill(P.facing(logs[1], -0.6, 1.8), '#d77a38', 0.8);
    layer.fill(logs[2], '#31211d').fill(P.facing(logs[2], 1.4, 0), '#e08a45', 0.7);
    layer
        .fill(N.tapered('45,3 32,-12 17,-23', 2, 1.7, 1.3), '#6e4d35')
        .fill(
            P.smooth('24,-17! 20,-24 12,-29 5,-29! 7,-22 14,-17 24,-17!') + P.polygon('23,-18 30,-20 27,-12'),
            '#8f9aa0',
        )
        .fill(P.smooth('24,-17! 14,-20 5,-29! 7,-22 14,-17'), '#e8b06a');
    const front = stones([
        [-38, 3, 17, 11],
        [-23, 5, 18, 10],
        [-6, 6, 18, 10],
        [11, 6, 17, 9],
        [26, 5, 17, 11],
        [39, 2, 15, 9],
    ]);
    return layer.fill(front.whole, '#1d2631').fill(front.top, '#8a5d3d').fill(P.facing(front.top, 0, -1.1), '#f0b36c');
}

// Cold, nearly: soup in the pot, a spoon in the soup, a pair of boots and nobody in them.
function embers() {
    const layer = thing('embers', 170, 70, 64, 'cold ash, a log to sit on, a kettle with soup in it');
    shadow(layer, 10, 2, 74, 4.5);
    const log = P.smooth('10,-2! 12,-20! 40,-23 70,-21! 76,-11 71,1! 40,3');
    lit(layer, log, layer.down(-22, 2, '#4b3c35', '#2a2527', '#17171c'), { warm: 0, cool: 0.6 });
    layer.fill(
        N.tapered('14,-12 34,-14 58,-12', 0.6, 1.6, 0.4) + N.tapered('22,-6 44,-7 62,-5', 0.4, 1.5, 0.4),
        '#14151b',
    );
    layer
        .fill(P.ellipse(72, -10, 6.4, 11), '#8a6647')
        .fill(P.cut(P.ellipse(72, -10, 4.2, 7.6), P.ellipse(72, -10, 3, 5.8)), '#5d4331');
    layer.fill(P.ellipse(72, -10, 1.2, 2.2), '#5d4331').fill(N.tapered('34,-21 36,-31 42,-36', 4, 2.6, 0), '#3a3030');
    boots(layer, -3, 4);
    // the hook, planted in the ground
    const hook = N.tapered('-76,4 -75,-34 -70,-56 -54,-61 -42,-56 -41,-46', 3.6, 3, 2.8, 2.4, 1.8);
    lit(layer, hook, '#27313d', { warm: 0.7, cool: 0, width: 0.9 });
    const ring = stones([
        [-64, 3, 15, 8],
        [-50, 5, 15, 8],
        [-34, 5, 17, 8],
        [-19, 3, 14, 9],
    ]);
    layer.fill(N.patch(-41, -1, 27, 6), '#59595f').fill(N.patch(-45, -3, 17, 3.4), '#75757a');
    layer.glow(-38, -2, 20, 9, C.ember, 0.5);
    layer.fill(P.ellipse(-48, -2, 1.7, 1.1) + P.ellipse(-37, -1, 2.2, 1.3) + P.ellipse(-30, -3, 1.4, 1), '#ff9a4a');
    kettle(layer, -41, -17);
    return grass(layer.fill(ring.whole, '#18212c').fill(ring.top, '#35414e'), [
        [80, 4, 11],
        [-80, 5, 9],
    ]);
}
function boots(layer, x, y) {
    const boot = dx =>
        P.smooth('-4,-17! 3,-18! 3,-7 5,-5 11,-3 12,0! -4,0!', x + dx, y);
    lit(layer, boot(-7), '#3a2c27', { warm: 0.4, cool: 0 });
    lit(layer, boot(3), '#5b4334', { warm: 0.8, cool: 0.4 });
    layer.fill(P.polygon('-4.6,-18 3.6,-19 3.8,-15.6 -4.4,-14.6', x + 3, y), '#7b5f49');
}
function kettle(layer, x, y) {
    layer.fill(
        P.cut(P.ellipse(x, y - 13, 13, 17), P.ellipse(x, y - 13, 11.4, 15.4), P.box(x - 20, y - 12, 40, 40)),
        '#5a6875',
    );
    layer.fill(
        N.tapered([[x + 5, y - 12], [x + 11, y - 28]], 1.6, 1.9) + P.ellipse(x + 11.6, y - 29, 2, 1.6),
        '#8b6a4a',
    );
    const body = P.smooth('-16,-12! 16,-12! 18,-3 11,7 0,9.6 -11,7 -18,-3', x, y);
    lit(layer, body, layer.along(x - 16, 0, x + 16, 0, '#121820', '#222c38', '#3d4754'), { warm: 0.8, cool: 0.5 });
    layer.fill(P.ellipse(x, y - 12, 17.4, 2.8), '#46515e').fill(P.ellipse(x, y - 11.8, 14, 1.9), '#a8743f');
}

// Names on the stone, the last one cut not long ago. One of them has left his hat here.
function shrine() {
    const layer = thing('shrine', 110, 150, 146, 'a small roof over a stone with names, and a little light');
    shadow(layer, 0, 1, 54, 4);
    const posts = B.beam(-30, -12, -29, -96, 7) + B.beam(30, -12, 29, -96, 7);
    const stone = P.smooth('-19,-14! -20,-60 -12,-74 0,-78 13,-73 19,-60 20,-14!');
    lit(layer, stone, layer.down(-78, -14, '#33434f', '#4d5556', '#7a6749'), { warm: 0.6, cool: 0.5 });
    let names = '';
    for (const [y, ...words] of [
        [-64, -7, 9, 4, 6],
        [-57, -12, 7, -3, 13],
        [-50, -13, 12, 2, 8],
        [-43, -12, 8, -2, 12],
    ])
        for (let i = 0; i < words.length; i += 2) names += P.box(words[i], y, words[i + 1], 2.2);
    layer.fill(names, '#1b2732', 0.85).fill(P.box(-12, -36, 10, 2.4) + P.box(0, -36, 9, 2.4), '#f0d3a0', 0.9);
    layer.glow(2, -25, 34, 30, C.ember, 0.5);
    lit(layer, posts, '#2b2729', { warm: 0.7, cool: 0.5 });
    layer.fill(B.beam(-36, -93, 36, -93, 6) + B.beam(-30, -80, -19, -92, 4) + B.beam(30, -80, 19, -92, 4), '#1c1b20');
    const roof = P.smooth('-54,-90! -36,-99 -17,-116 0,-145! 17,-116 36,-99 54,-90! 47,-84! 0,-87 -47,-84!');
    layer.fill(roof, layer.along(-50, 0, 50, 0, '#1c2937', '#2b3d4f', '#46525d'));
    for (const [y, half] of [
        [-123, 10],
        [-110, 20],
        [-99, 33],
    ])
        layer.fill(N.tapered([[-half, y], [0, y + 4], [half, y]], 0.5, 1.7, 0.5), '#131d29', 0.8);
    layer.fill(P.facing(roof, -0.9, -0.9), '#6c8ba6', 0.6).fill(P.facing(roof, 1, 1.2), WARM, 0.65);
    const steps = P.polygon('-37,-15 37,-15 37,-8 47,-8 47,3 -47,3 -47,-8 -37,-8');
    layer.fill(steps, '#212c38').fill(P.box(-37, -15, 74, 2.2) + P.box(-47, -8, 94, 2), '#7b6249');
    // the light, in a dish
    layer
        .fill(P.smooth('-3.4,-19! -3.2,-23 0,-29! 3.4,-23 3.4,-19!', 3, 0), '#ffca7a')
        .fill(P.ellipse(3, -20.6, 1.5, 2.4), '#fff3d0');
    layer.fill(P.smooth('-7,-19.5! 7,-19.5! 4,-14.6! -4,-14.6!', 3, 0), '#5d4331');
    const hat = P.smooth(
        '-40,-8! -36,-11 -33.4,-13! -33,-19 -28,-24 -26,-25! -24,-24 -19,-19 -18.6,-13! -16,-11 -12,-8! -26,-5.6',
    );
    lit(layer, hat, '#566c80', { warm: 0.9, cool: 0.5 });
    layer
        .fill(P.smooth('-34,-13! -26,-11 -18,-13! -18.4,-10.6! -26,-8.6 -34,-10.6!'), '#2f4152')
        .fill(P.facing(P.polygon('-27,-25 -25,-25 -25,-12 -27,-12'), 1.2, 0), '#8ea3b4');
    return grass(layer, [
        [-50, 4, 11],
        [49, 4, 10],
    ]);
}

module.exports = [campfire(), embers(), shrine()];
