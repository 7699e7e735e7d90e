// The king's courier on his packhorse. He brings the money, and never reads to the end.
'use strict';
const {curve, polygon, ellipse, box, band, join, shift, scale, times} = require('../../figures/geometry');
const {Human} = require('../../figures/human');
const W = require('../../figures/wardrobe');
const {still, shadow, chest} = require('./still');
const {legs, arms} = require('./people');
const C = W.COLOUR;

const HIDE = '#6d5443', HIDE_FAR = '#3a302f', DARK = '#33292a', PALE = '#a58c70', BLUE = '#56718f', BLUE_DARK = '#3a4d66';

const foreLeg = x => curve(`${x - 8},-52! ${x + 8},-52! ${x + 6},-36 ${x + 3.4},-26 ${x + 4},-20 ${x + 2.6},-9! ${x + 7.6},0! ` +
  `${x - 3.6},0! ${x - 3},-10 ${x - 3.4},-20 ${x - 3.6},-26 ${x - 6},-36`);
const hindLeg = x => curve(`${x - 9},-60! ${x + 14},-52! ${x + 5},-40 ${x - 2},-29 ${x - 2.4},-22 ${x - 2},-9! ${x + 3},0! ${x - 8.6},0! ` +
  `${x - 8},-10 ${x - 9},-22 ${x - 9.4},-29 ${x - 10},-42`);
const hoofs = [[box(-60, -4.4, 120, 6), '#221d20']];

const horse = () => [
  {fill: HIDE_FAR, light: 0, shade: 0.2, rim: 0.5, marks: hoofs, shape: join(foreLeg(31), hindLeg(-20))},
  {fill: DARK, light: 0, shade: 0.2, shape: curve('-38,-72! -47,-68 -51,-52 -50,-36 -53,-22! -46,-27 -42,-40 -37,-56!')},
  {fill: HIDE, light: 0, shade: 0.2, rim: 0.8, marks: hoofs, shape: join(foreLeg(24), hindLeg(-31))},
  {fill: HIDE, shade: 0.3, light: 0.1, rim: 0.9,
    shape: curve('-41,-58 -38,-71 -28,-77 -12,-75 2,-74 14,-78! 25,-88 33,-99 39,-107! 41,-114! 45,-108! 53,-104 60,-94 66,-86! ' +
      '67,-80 62,-76.6! 55,-79 49,-83! 44,-80 40,-70 37,-58! 34,-47 24,-42 6,-38 -12,-39 -26,-45 -37,-49'),
    marks: [[curve('58,-92! 70,-88! 70,-74! 56,-74! 55,-81'), PALE, 0.7], [curve('47,-107! 53,-104 59,-94! 55,-94 49,-101!'), '#d5c8b0', 0.9],
      [ellipse(50.6, -98, 1.5, 1.9), '#15110f'], [ellipse(63.8, -84, 1.1, 0.9), '#2a1f1e'], [band('58,-79! 63,-80.6!', 0.9), '#2a1f1e']]},
  {fill: DARK, light: 0, shade: 0.2, rim: 0.8,
    shape: curve('44,-108! 46,-102 42,-103! 40,-98! 36,-97! 34,-90! 29,-89! 26,-82! 15,-77! 20,-86 29,-98 36,-108 40,-112!')},
  {...W.FLAT, fill: '#8a6a45', rim: 0.8, shape: join(band('46,-106! 48,-82!', 1.7), band('54.6,-101! 52,-81!', 1.7), band('41,-90! 24,-84 10,-86!', 1.4))}];

// The chest sits where his dinner should; a carrot hangs out of the saddlebag, and the horse knows it.
const load = () => [
  {fill: BLUE_DARK, light: 0, shade: 0.28, rim: 0.9, shape: curve('-31,-77! -12,-77 8,-77! 11,-66 10,-55! -10,-52 -32,-56!'),
    marks: [[band('-34,-58.4! -10,-55 12,-58!', 1.6), C.gold, 0.8]]},
  {fill: '#7b5a3e', light: 0.12, shade: 0.28, rim: 1, shape: polygon('-35,-78 -12,-77 -12,-92 -35,-93'),
    marks: [[join(box(-31.6, -96, 2.6, 22), box(-18, -96, 2.6, 22)), '#3c434f']]},
  {fill: '#8d6949', light: 0, shade: 0.2, rim: 1, shape: curve('-36,-92! -35,-99 -30,-101.6 -17,-100.8 -12,-98 -11,-91!'),
    marks: [[join(box(-31.6, -104, 2.6, 14), box(-18, -104, 2.6, 14)), '#3c434f']]},
  {fill: C.wine, light: 0, edge: 0, rim: 0.8, shape: ellipse(-23.6, -90.4, 4.4),
    marks: [[polygon('-26,-88.6 -26.4,-92.4 -24.8,-91 -23.6,-93.6 -22.4,-91 -20.8,-92.4 -21.2,-88.6'), '#e8b878']]},
  {...W.FLAT, fill: '#66804a', shape: polygon('-26,-69 -31,-75 -26.6,-73 -25.4,-78 -23.6,-73 -19,-74 -22,-69')},
  {...W.FLAT, fill: '#d9803c', rim: 0.8, shape: curve('-27.4,-64! -27,-69.6 -24,-71.4 -21,-69.6 -20.6,-64!')},
  {fill: C.leather, light: 0.1, shade: 0.3, rim: 0.9, shape: curve('-32,-67! -18,-66! -17,-56 -19,-53! -30,-54! -33,-57')}];

const cap = () => [
  {fill: '#5b3f30', light: 0, shape: curve('-9,-17! 1,-18! 0,-8 -2,-3! -8,-4! -10.6,-10')},
  W.face({brow: 0.4, beard: null}),
  {fill: '#5b3f30', light: 0, edge: 0, shape: curve('5,-4.8! 9.6,-6 14,-4! 10,-3.4 7,-2.6!')},
  {fill: BLUE, shade: 0.34, light: 0.2, shape: curve('-13,-14.6! -15,-22 -9,-28 1,-28.4 9,-24.4 12,-18.6! 17,-16 18,-13.4! 8,-15.4 -2,-14.6'),
    marks: [[band('-14,-16.6! 0,-19.6 12,-18.8!', 1.6), BLUE_DARK]]},
  {fill: '#d9d3c3', light: 0, shade: 0.2, rim: 0.9, shape: curve('-4,-22! -12,-30 -20,-32 -29,-28! -20,-25 -12,-21!')}];

const purse = () => W.changed([
  {fill: '#a57f50', light: 0.18, shade: 0.34, rim: 1, shape: curve('-3,2! 3,2! 9,9 9.4,17 5,21.4 -5,21.4 -9.4,17 -9,9'),
    marks: [[polygon('-3.6,16 -4,11 -1.8,13 0,9.6 1.8,13 4,11 3.6,16'), '#5f2a2e']]},
  {...W.FLAT, fill: C.wine, shape: box(-3.6, 1, 7.2, 2.6)},
  {fill: '#a57f50', light: 0, rim: 0.9, shape: polygon('-3,1.4 -5,-3.4 0,-1.6 5,-3.4 3,1.4')}], scale(1.05));

const courier = {
  size: 0.87,
  pose: {hips: [0, 42], lean: 5, look: -8, footNear: [9, 9, 6], footFar: [9, 9, 0], handNear: [12, 52], weapon: 90,
    handFar: [37, 64], shield: 90},
  bones: [{name: 'purse', parent: 'hand-far', at: [0, 0], hang: {}}],
  slots: new Human().slots({far: [{slot: 'purse', bone: 'purse'}]}).filter(({slot}) => !/^(leg|foot)-far/.test(slot)),
  parts: {...legs({hose: '#4a4a52', hoseFar: '#26272d', boot: '#5a4334', bootFar: '#2e282b'}), ...arms('#8d8574', '#5a5650'), head: cap(),
    purse: purse(), torso: [chest('#8d8574', [[curve('-7,6! -8,-12 -5,-36! 9,-36! 12,-18 9,6!'), BLUE],
      [polygon('-1,-13 -1.8,-21 1.4,-18 4.4,-23 7.2,-18 10.4,-21 9.6,-13'), '#c9cabb']])],
    skirt: [{fill: BLUE, light: 0.1, quiet: [[0, -5, 9]], shape: curve('-10.4,-5! 10,-5! 13,3 14,11! 4,13 -6,12 -13,9! -12.4,2')}]},
};

const packhorse = feet => [...W.changed([shadow(52, 2), ...horse(), ...load()], times(shift(...feet), scale(1))),
  ...still(courier, [feet[0] + 2, feet[1] - 76 + 42 * 0.87 - 3])];

module.exports = {packhorse};
