// Those who sit: the old man on his stool, the beggar; and the ferryman, who leans.
'use strict';
const {curve, polygon, ellipse, box, band, join, shift, scale, times} = require('../../figures/geometry');
const {Human} = require('../../figures/human');
const {halo, AMBER} = require('../../figures/paint');
const W = require('../../figures/wardrobe');
const {shadow, chest, coatTail} = require('./still');
const {legs, arms, WHITE} = require('./people');
const C = W.COLOUR;

// ---------------------------------------------------------------- old man on a stool with one leg, a slate on his knees

const woolCap = () => [
  {fill: WHITE, light: 0, shade: 0.3, shape: curve('-9,-17! 0,-18! 0,-10 -1,-4! -5,-1! -9,-4! -10.6,-10')},
  W.face({brow: 0.3}),
  {fill: WHITE, light: 0.16, shade: 0.26,
    shape: curve('-3,-11! 0,-6.6 6,-7! 11,-6.6 15,-3! 12,-1 13,6 9,16 4,21! 0,13 -4,4'),
    marks: [[band('6,-3.4! 10,-3 13,-3.6!', 1), '#7d766c'], [band('5,1! 8,8 5,19!', 1), '#94908a']]},
  {fill: '#6f8173', shade: 0.34, light: 0.2,
    shape: curve('10.6,-18.6! 8,-25 1,-28.8 -8,-28.4 -16,-24 -21,-16 -22,-8! -17.6,-12 -13,-16!'),
    marks: [[band('3,-30! -6,-25 -10,-16!', 1.2), '#4b5c52'], [band('-7,-30! -15,-22 -19,-10!', 1.2), '#4b5c52']]},
  {fill: '#84968a', light: 0.16, shade: 0.3,
    shape: curve('-12.6,-13.6 -13.4,-18 -8,-20.6 3,-21.6 11.4,-20.6 12.6,-16.6 9,-15 -2,-15')}];

const slate = () => [
  {fill: '#8a6744', light: 0, shade: 0.2, rim: 0.9, shape: polygon('-13,-9 12,-14 15,6 -10,11')},
  {...W.FLAT, fill: '#232b35', shape: polygon('-10.6,-7 10.2,-11.2 12.4,3.8 -8,8.2')},
  {...W.FLAT, fill: '#cfd4d2', shape: join(band('-7,-4.4! -6.2,1.2!', 1), band('-4.2,-4.9! -3.4,0.7!', 1),
    band('-1.4,-5.4! -0.6,0.2!', 1), band('1.4,-5.9! 2.2,-0.3!', 1), band('-8.6,0! 3.4,-5.6!', 1), band('6,-7! 7,-1!', 1),
    band('-5.6,5! 4,3!', 0.9))}];

const sitting = {
  size: 0.87, under: [shadow(31, 2), {fill: '#6a4f3c', light: 0, rim: 0.9, shape: polygon('-11,-15 -7,-15 -7.4,0 -10,0')},
    {fill: '#85653f', light: 0, rim: 0.9, shape: box(-21, -18.4, 24, 4.4, 1)}],
  pose: {hips: [-8, 25], lean: 12, look: -12, footNear: [10, 0, 0], footFar: [17, 0, 0], handNear: [11, 36], weapon: 90,
    handFar: [28, 38], shield: 92},
  slots: new Human().slots({far: [{slot: 'slate'}], near: [{slot: 'chalk'}]}),
  parts: {...legs({hose: '#565049', hoseFar: '#34323a', boot: '#4f3d32', bootFar: '#2e282b'}), ...arms('#a39679', '#5f594f'),
    head: woolCap(), slate: slate(), chalk: [{...W.FLAT, fill: '#e6e4da', shape: polygon('4,-3 9,-7 10.4,-5.4 5.4,-1.4')}],
    torso: [chest('#a39679', [[curve('-20,-40! 1,-40! 5,-24 3.4,4! -20,4!'), '#6a5040'],
      [curve('20,-30! 11.6,-30! 8.6,-18 10,4! 20,4!'), '#6a5040']])],
    skirt: [{fill: '#6a5040', light: 0, quiet: [[0, -5, 9]], shape: curve('-10.4,-5! 10,-5! 12,2 8,6! -2,5 -12,8! -12.4,2')}]},
};

// ---------------------------------------------------------------- beggar: a hood, knees, and a bowl with nothing in it but light

const beggar = feet => W.changed([
  shadow(31, 1),
  {fill: '#4a4450', light: 0.1, shade: 0.3, shape: curve('-25,0! -25,-12 -20,-27 -10,-36 3,-37 13,-31! 15,-22 20,-11 19,0!'),
    marks: [[band('-15,-30! -19,-14 -17,2!', 1.6), '#322f3d'], [polygon('-13,-14 -5,-15 -4,-7 -12,-6'), '#6a5a4c']]},
  {fill: '#5a4a40', light: 0.14, shade: 0.3, shape: curve('-3,0! 1,-12 8,-20 15,-19.6 18.6,-13 18,-4 20,0!'),
    marks: [[band('9,-19! 11,-10 8,2!', 1.2), '#3d322e']]},
  {fill: C.leatherDark, light: 0, rim: 0.8, shape: curve('11,0! 12,-4.4 17,-4.6 21,-2.4 23,0!')},
  {...W.FLAT, fill: '#1b1a24', shape: ellipse(6, -38, 8, 10)},
  ...W.changed([W.face({brow: 0.5, beard: '#8d8a86'})], times(shift(5.4, -28.6), scale(0.84))),
  {fill: '#5d5562', shade: 0.34, light: 0.18,
    shape: curve('15.4,-44! 11,-51 4,-54 -4,-52 -11,-47 -19,-46! -13,-39 -12,-31 -14,-24! -2,-20 11,-23! 7,-28 3.4,-34 5,-41 ' +
      '11,-43.6!'),
    marks: [[band('0,-53! -6,-42 -5,-22!', 1.1), '#3f3a48'],
      [curve('15.4,-44! 11,-43.6! 5,-41 3.4,-34 7,-28 11,-23! 8,-22 3,-27 0,-34 2,-42 9,-47!'), '#3f3a48']]},
  {fill: '#5d5562', light: 0, shade: 0.3, shape: curve('-6,-24! 1,-27 8,-22 16,-16.6! 14,-10.4! 4,-12 -5,-16')},
  {fill: C.skin, light: 0.2, shape: curve('13,-17! 18,-19 23,-17.6 24.6,-14 21,-11 15,-10.4!')},
  halo(23, -8, 9, 8, AMBER(0.5)),
  {...W.FLAT, fill: '#2a211f', shape: ellipse(23, -7, 7.8, 2.4)},
  {...W.FLAT, fill: '#ffcf7d', shape: ellipse(24, -6.6, 5.2, 1.3)},
  {fill: '#8d6a45', light: 0.16, shade: 0.34, rim: 0.9,
    shape: curve('15.2,-7! 23,-4.6 30.8,-7! 29.4,-2 26,0.6! 20,0.6! 16.6,-2')}],
times(shift(...feet), scale(0.98)));

// ---------------------------------------------------------------- ferryman: hat, cloak, pole

const wideHat = () => [
  {fill: '#3a3434', light: 0, shape: curve('-8.6,-16! 2,-17! 1,-8 3,0! -4,4! -11,1! -10,-8')},
  W.face({brow: 0.8, beard: '#5f5a58'}),
  {fill: '#564c44', shade: 0.36, light: 0.2, shape: curve('-11.4,-15! -10,-24 -5,-28.6 3,-28 8.6,-23 11,-16!'),
    marks: [[polygon('-20,-19 20,-21.4 20,-17 -20,-14.6'), '#2f2a2b']]},
  {fill: '#67594c', light: 0, shade: 0.3,
    shape: curve('-25,-5! -16,-14.6 -4,-18 9,-18.4 20,-16 27,-10.4! 17,-12.4 4,-12.8 -10,-11.4')},
  ...[[3.6, -18.4], [8.6, -18]].map(([x, y]) => ({fill: C.gold, light: 0, edge: 0, shade: 0.3, shape: ellipse(x, y, 2)}))];

const pole = () => [{fill: '#7d6043', light: 0, shade: 0.3, rim: 0.9, shape: polygon('-2,-85 2,-85 2.4,56 -2.4,56'),
  marks: [[box(-4, 24, 8, 40), '#33343c'], [box(-4, -85, 8, 5), '#4f6175']]}];

const ferryman = {
  size: 0.92, under: [shadow(27)],
  pose: {hips: [-3, 43], lean: 10, look: -2, footNear: [-8, 0, 0], footFar: [4, 0, 0], handNear: [20, 53], weapon: 87,
    handFar: [22, 72], shield: 90},
  slots: new Human().slots({near: [{slot: 'pole'}], front: [{slot: 'cape', bone: 'cape'}]}),
  bones: [{name: 'cape', parent: 'torso', at: [0, 0], hang: {rest: 1}}],
  parts: {...legs({hose: '#353b44', hoseFar: '#22262e', boot: '#4a4038', bootFar: '#2b272b'}), ...arms('#5d6670', '#363e4a'),
    head: wideHat(), pole: pole(), torso: [chest('#5d6670')],
    cape: [{fill: '#3f5566', shade: 0.3, light: 0.1,
      shape: curve('-8,-32! 0,-35 9,-32! 14,-25 14,-18! 7,-15 3,-4 1,12 0,29! -6,26 -12,32! -17,27 ' +
        '-23,28! -20,8 -16,-10 -14,-24'),
      marks: [[band('-6,-31! -11,-8 -15,33!', 1.5), '#2a3c4b'], [band('3,-33! -2,-14 -5,33!', 1.4), '#2a3c4b']]}],
    skirt: coatTail('#5d6670', 18, [[band('5,-4! 6,10 5,26!', 1.3), '#3f4853']])},
};

module.exports = {sitting, beggar, ferryman};
