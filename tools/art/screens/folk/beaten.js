// Two lords after their last fight, on the ground: the champion with a bowl, and the mistress of the knives.
'use strict';
const {curve, ellipse, box, band, join, common, shift, turn, times} = require('../../figures/geometry');
const {Human} = require('../../figures/human');
const {fading} = require('../../figures/paint');
const {tapered} = require('../../figures/families/bosses/shapes');
const crown = require('../../figures/families/bosses/kingdom-parts');
const knives = require('../../figures/families/bosses/assassin-parts');
const W = require('../../figures/wardrobe');
const {steam} = require('./people');
const {shadow} = require('./still');
const C = W.COLOUR;

// ---------------------------------------------------------------- the champion: younger than his armour, and somebody has tied a napkin round his neck

const HAIR = '#8a5f35', HAIR_DARK = '#5f4027', LINEN = '#cdbf9f';

const boy = () => [
  {fill: HAIR_DARK, light: 0, shape: curve('-8,-20! 2,-21! 1,-10 -1,-4! -6,-3! -10,-8 -10.6,-15')},
  {...W.face({brow: 0.1, skin: '#d2a07a'}), marks: [[ellipse(7, -10.4, 1.3, 2), C.eye], [band('4.4,-14.6! 9.8,-14.4!', 1.2), HAIR_DARK],
    [ellipse(5, -5, 3.4, 2.7), '#dc8a66', 0.75], [band('7.6,-3.2! 11.4,-3.6!', 1), '#7a4a3e']]},
  {fill: C.skin, light: 0, rim: 0.6, edge: 0, shape: ellipse(0.4, -9, 2, 2.8)},
  {fill: HAIR, shade: 0.34, light: 0.24,
    shape: curve('10.6,-15! 12.8,-20 10,-25.6! 8,-24! 6.4,-29.4! 2,-26.6! -2,-31! -5,-27! -11,-27.4! -10.6,-22 -12.6,-16 -10.6,-8! ' +
      '-7,-6.6! -4.4,-11! -1.4,-10! 0,-15.6 4,-17.6'),
    marks: [[band('-3,-28! -7,-20 -8,-9!', 1.1), HAIR_DARK], [band('5,-27! 1,-21 -3,-16!', 1.1), HAIR_DARK]]}];

const napkin = () => [{fill: LINEN, light: 0.12, shade: 0.24, rim: 1,
  shape: curve('-9,-33! 0,-29.6 11,-33! 14.6,-27 15,-19! 11,-10 7,-5! 2,-12 -3,-21! -8,-27'),
  marks: [[5, -25], [10, -20], [2, -19], [8, -13], [11.4, -27], [-2, -26]].map(([x, y]) => [ellipse(x, y, 1.3), C.wine])},
{fill: LINEN, light: 0, rim: 0.9, shape: curve('-8,-32! -16,-37 -18,-31! -12,-29! -17,-25 -12,-23! -7,-29!')}];

const bowl = () => W.changed([steam(-3, -7, 17, 0.5), steam(4, -7, 13, 0.45),
  {...W.FLAT, fill: '#2a211f', shape: ellipse(0, -6, 11, 2.8)}, {...W.FLAT, fill: '#c98a4a', shape: ellipse(0.6, -5.6, 8.6, 1.8)},
  {fill: '#8d6a45', light: 0.16, shade: 0.34, rim: 0.9, shape: curve('-11,-6! 0,-3.4 11,-6! 9,0.4 4.4,3.6! -4.4,3.6! -9,0.4')}],
[1, 0, 0, 1, 6, -2]);
const spoon = () => [{fill: '#b08a58', light: 0, shade: 0.2, rim: 0.9, edge: 0, shape: join(band('0,8! 0,-13!', 2.2), ellipse(0, -16, 3.4, 4.8))}];

// His helm stands beside him.
const helm = () => W.changed([...crown.parts.head], [0.98, -0.1, 0.1, 0.98, -41, -5]);

// Shoulder plates and gauntlets are off; it is easier to eat like that.
const SLEEVE = '#6d6658';
const sleeve = () => [{fill: SLEEVE, light: 0, quiet: [[0, 18, 5]], shape: curve('-7,-3 -0.6,-8 7,-4 7.6,3 6,11 5.4,18 0,20.4 -5.4,18 -7.6,7'),
  marks: [[band('-9,7! 0,9 9,7!', 1.2), '#4a463f']]}];

const champion = {
  size: 1.14, under: [shadow(42, 4), ...helm()],
  rig: new Human({hips: 43, thigh: 21.5, shin: 18.9, ball: 15, hipNear: [-4, -1], hipFar: [4.6, -0.5], neck: [3, 34],
    shoulderNear: [-5, 29.5], shoulderFar: [9, 30], upperArm: 17.5, foreArm: 18.5}),
  pose: {hips: [-10, 12], lean: 8, look: -8, footNear: [13, 0, 0], footFar: [28, 0, 12], handNear: [15, 33], weapon: 90,
    handFar: [30, 44], shield: 158},
  slots: new Human().slots({near: [{slot: 'bowl'}], far: [{slot: 'spoon'}], front: [{slot: 'napkin'}]}),
  parts: {...crown.parts, 'arm-near-upper': sleeve(), 'arm-near-lower': W.foreArm(SLEEVE, C.skin, 1.1),
    'arm-far-lower': W.foreArm('#46433f', C.skinDark, 1.1), head: boy(), napkin: napkin(), bowl: bowl(), spoon: spoon(),
    skirt: [{fill: '#1c222e', light: 0, rim: 0.6, shape: curve('-13,-6! 10,-6! 15,1 12,9! -2,12 -15,11!')}]},
};

// ---------------------------------------------------------------- the mistress of the knives gets her breath back

// What is left of her sash lies on the ground like smoke that has gone to sleep.
const sash = () => [fading(tapered('-6,-6,9 -17,-2.6,8 -29,-3,7 -40,-5,4 -50,-3,0'), -8, 0, [[0, '#8460a5', 0.95], [1, '#57497c', 0.9]])];
const ABOVE = box(-200, -200, 400, 200);
const planted = () => W.changed(knives.parts.knife, times(shift(43, -26), turn(188))).map(piece => ({...piece, shape: common(piece.shape, ABOVE)}));

const mistress = {
  size: 1.16, under: [shadow(38, 4), ...sash(), ...planted()],
  rig: new Human({hips: 46, thigh: 23.5, shin: 21, ball: 14, hipNear: [-2.6, -1], hipFar: [3, -0.5], neck: [2.5, 27],
    shoulderNear: [-3, 24], shoulderFar: [6, 24.5], upperArm: 16.5, foreArm: 18.5}),
  pose: {hips: [-8, 9], lean: -14, look: 16, footNear: [30, 0, 6], footFar: [14, 0, 0], handNear: [-16, 8], weapon: -60,
    handFar: [19, 33], shield: -60},
  slots: new Human().slots(),
  parts: {...knives.parts, ...knives.wounded, torso: knives.parts.torso,
    skirt: [{fill: '#312c42', light: 0, shade: 0.2, shape: curve('-8,-6! 7.4,-5! 12,2 8,8! -4,8 -16,9!  -13,1')}]},
};

module.exports = {champion, mistress};
