// Children: shorter limbs, a large head.
'use strict';
const {curve, polygon, ellipse, band, join} = require('../../figures/geometry');
const {Human} = require('../../figures/human');
const {halo, AMBER} = require('../../figures/paint');
const W = require('../../figures/wardrobe');
const {shadow, CHEST} = require('./still');
const C = W.COLOUR;

const MEASURES = {hips: 29, thigh: 13, shin: 11.6, ankle: 6.4, hipNear: [-2.2, -1], hipFar: [2.8, -0.5], neck: [1, 20.6],
  shoulderNear: [-1.8, 17.4], shoulderFar: [4.4, 17.6], upperArm: 10.6, foreArm: 12};
const rig = () => new Human(MEASURES);
const small = pieces => W.stretched(pieces, 0.84, 0.68), hand = pieces => W.stretched(pieces, 0.8, 0.69);

const body = ({hose, hoseFar, boot, bootFar, sleeve, sleeveFar}) => ({
  'leg-far-upper': small(W.thigh(hoseFar)), 'leg-far-lower': small([W.shin(hoseFar, hoseFar)[0]]),
    'foot-far': W.stretched(W.foot(bootFar), 0.86, 0.88),
  'leg-near-upper': small(W.thigh(hose)), 'leg-near-lower': small([W.shin(hose, hose)[0]]),
    'foot-near': W.stretched(W.foot(boot), 0.86, 0.88),
  'arm-far-upper': hand(W.upperArm(sleeveFar)), 'arm-far-lower': hand(W.foreArm(sleeveFar, C.skinDark)),
  'arm-near-upper': hand(W.upperArm(sleeve)), 'arm-near-lower': hand(W.foreArm(sleeve, C.skin))});

const childFace = (brow = 0.2) => ({fill: C.skin, shade: 0.24, light: 0.18, quiet: [[2.5, -16, 4]],
  shape: curve('-3,-18! 8.6,-18! 9.8,-11.6 12.4,-8.6 10.4,-6.4 10.4,-3 7,1.2 2,1.6 -3,-2.6'),
  marks: [[polygon('-4,-21 16,-21 16,-14 -4,-12.6'), '#33252a', brow], [ellipse(7, -9.4, 1.4, 2.3), C.eye],
    [ellipse(4.6, -4.6, 2.4, 1.7), '#d98a62', 0.7], [band('7.6,-2.6! 10.2,-3!', 0.9), '#8d4f45']]});

// ---------------------------------------------------------------- the girl: three pairs of trousers, a lamp in a walnut

const girlHead = () => [
  {fill: '#8a4a32', light: 0, shape: curve('-7,-18! -14,-17 -18,-10 -17,-3 -21,5! -15,4.6 -11,-2 -8,-9!'),
    marks: [[band('-20,-2! -10,0!', 2), '#c9975a'], [band('-16,-16! -12,-8 -17,3!', 1), '#5f3122']]},
  childFace(),
  {fill: '#a35a3a', shade: 0.3, light: 0.2,
    shape: curve('11.4,-13! 10.6,-22 4,-27.4 -4,-27.4 -10.6,-23 -12.4,-15 -11.4,-7 -8,-3! -5,-5 -4.6,-9! -2.6,-8 -1.6,-11! ' +
      '1,-14 3.4,-17! 5,-14.6 8,-16.6! 9,-14'),
    marks: [[band('3.4,-28! 2,-22 3.4,-16!', 1), '#713b28'], [band('-1,-28! -6,-20 -8,-2!', 1.1), '#713b28']]},
  {...W.FLAT, fill: C.skinDark, shape: ellipse(-2.6, -8.4, 2, 2.6)}];

const walnut = () => [halo(0, -10, 15, 15, AMBER(0.75)),
  {...W.FLAT, fill: '#ff9a3c', shape: curve('0.6,-18! 3,-12 3,-9 0,-7 -3,-9 -3,-12')},
  {...W.FLAT, fill: '#fff0c4', shape: curve('0.4,-14! 1.6,-10.6 0,-8 -1.6,-10.6')},
  {fill: '#9a7244', light: 0, shade: 0.3, rim: 0.9, shape: curve('-5,-7.6! 0,-6.8 5,-7.6! 4.6,-3.6 0,-1 -4.6,-3.6'),
    marks: [[band('0,-8! 0.6,0!', 0.9), '#66472a']]}];

const girl = {
  rig: rig(), size: 0.87, under: [shadow(20)],
  pose: {hips: [0, 30.6], lean: 2, look: -2, footNear: [-3, 0, 0], footFar: [6, 0, 0], handNear: [19, 42], weapon: 90,
    handFar: [14, 33]},
  slots: rig().slots({near: [{slot: 'lamp'}]}),
  parts: {...body({hose: '#7a5148', hoseFar: '#44343a', boot: '#4f3d32', bootFar: '#2e282b',
    sleeve: '#8f9a72', sleeveFar: '#525c4c'}), head: girlHead(), lamp: walnut(),
    torso: W.stretched([{fill: '#8f9a72', quiet: [[0, 2, 8]], light: 0.16, shape: curve(CHEST),
      marks: [[band('5,-34! 8,-17 5,2!', 1.3), '#5f6b4f']]},
      {fill: '#c9975a', light: 0, shade: 0.26,
        shape: curve('-9,-29.6! -2,-35.6 7,-35 12.6,-28.6! 9.6,-22 5,-19.6! 4.6,-23 -5,-24')}], 0.9, 0.68),
    skirt: W.stretched([{fill: '#8f9a72', light: 0.14, shade: 0.3, quiet: [[0, -5, 9]],
      shape: curve('-10.4,-6! 10.4,-6! 13,4 15,13! 7,15.6 0,13.4! -7,16 -15,13! -12.6,4')}], 0.92, 0.86)},
};
girl.parts['leg-near-lower'] = [...girl.parts['leg-near-lower'],
  {fill: '#6d8798', light: 0, shade: 0.2, rim: 0.7, shape: polygon('-5.4,-4 5.4,-4 5.8,6.4 -5.6,7.4')},
  {fill: '#b0a184', light: 0, shade: 0.2, rim: 0.7, shape: polygon('-5.8,-4 5.8,-4 6.4,2.2 -6,3.2')}];

// ---------------------------------------------------------------- the boy: his father's cap, a catapult in his pocket

const bigCap = () => [
  {fill: '#54382a', light: 0, shape: curve('-9.6,-17! 1,-18! 0,-10 -2,-5! -6,-2! -10,-6 -11,-12')},
  childFace(0.55),
  {...W.FLAT, fill: C.skinDark, shape: ellipse(-3.4, -9.4, 2.6, 3.2)},
  {fill: '#8a7050', shade: 0.32, light: 0.2,
    shape: curve('11.4,-17! 12.6,-23 6,-28.6 -4,-29 -14,-26 -20,-18 -19,-11! -13,-8.6 -6,-13 2,-15.4'),
    marks: [[band('-1,-31! -9,-22 -15,-8!', 1.1), '#5d4b36'], [ellipse(0, -29, 2.2, 1.3), '#5d4b36'],
      [band('0,-31! 3,-23 2,-13!', 1.1), '#5d4b36']]},
  {fill: '#75603f', light: 0, shade: 0.2, shape: curve('0,-16.6! 11.4,-18.4! 18,-15.4 21,-10.6! 13,-12 5,-11.6 -1,-12.6!')}];

const catapult = () => [{fill: '#8d6a45', light: 0, shade: 0.2, rim: 0.8, shape: join(band('0,6! 0,0!', 2),
  band('-3.6,-7! -3,-2.4 0,0 3,-2.4 3.6,-7!', 1.8))},
  {...W.FLAT, fill: C.rust, shape: band('-3.6,-6! -5,2 -3,6!', 1)}];

const boy = {
  rig: rig(), size: 0.87, under: [shadow(20)],
  pose: {hips: [0, 30.6], lean: -4, look: 8, footNear: [-4, 0, 0], footFar: [5, 0, 0], handNear: [3, 28], weapon: 90,
    handFar: [25, 54], shield: 90},
  slots: rig().slots({back: [{slot: 'catapult', bone: 'hips'}]}),
  parts: {...body({hose: '#5f5448', hoseFar: '#38332f', boot: '#4f3d32', bootFar: '#2e282b',
    sleeve: '#b0a184', sleeveFar: '#6b6456'}), head: bigCap(), catapult: W.changed(catapult(), [1, -0.1, 0.1, 1, -8, -1]),
    torso: W.stretched([{fill: '#b0a184', quiet: [[0, 2, 8]], light: 0.16, shape: curve(CHEST),
      marks: [[band('-9,-32! -2,-14 -3,2!', 2.4), '#54382a'], [band('8,-32! 10,-14 8,2!', 2.4), '#54382a']]}], 0.9, 0.68),
    skirt: W.stretched([{fill: '#5f5448', light: 0, shade: 0.3, quiet: [[0, -5, 9]],
      shape: curve('-10.4,-6! 10.4,-6! 11,2 9,9! 0,7 -10,10! -11.6,2'),
      marks: [[polygon('-8,0 -1,-0.6 -1,6 -7,6.6'), '#8d3c42']]}], 0.92, 0.86)},
};

module.exports = {girl, boy};
