// Those who stand by the road.
'use strict';
const {curve, polygon, ellipse, box, band, join, cut} = require('../../figures/geometry');
const {Human} = require('../../figures/human');
const {fading} = require('../../figures/paint');
const W = require('../../figures/wardrobe');
const {shadow, chest, coatTail} = require('./still');
const C = W.COLOUR;

const steam = (x, y, height, strong = 0.5) => fading(
  curve(`${x - 1.6},${y} ${x - 3.6},${y - height * 0.3} ${x},${y - height * 0.62} ${x - 2},${y - height}! ` +
    `${x + 3.4},${y - height * 0.62} ${x + 0.4},${y - height * 0.3} ${x + 2},${y}`), y - height, y,
  [[0, '#c3ccd2', 0], [0.5, '#c3ccd2', strong], [1, '#c3ccd2', strong * 0.4]]);

const legs = ({hose, hoseFar, boot, bootFar, width = 1}) => ({
  'leg-far-upper': W.thigh(hoseFar, width), 'leg-far-lower': [W.shin(bootFar, bootFar, width)[0]],
    'foot-far': W.foot(bootFar, width),
  'leg-near-upper': W.thigh(hose, width), 'leg-near-lower': W.shin(boot, boot, width), 'foot-near': W.foot(boot, width)});

// An upper arm without an edge where it leaves the chest.
const joined = pieces => pieces.map(piece => ({...piece, quiet: [...piece.quiet, [-0.6, -5, 6.4]]}));
const arms = (sleeve, sleeveFar, width = 1) => ({
  'arm-far-upper': W.upperArm(sleeveFar, width), 'arm-far-lower': W.foreArm(sleeveFar, C.skinDark, width),
  'arm-near-upper': joined(W.upperArm(sleeve, width)), 'arm-near-lower': W.foreArm(sleeve, C.skin, width)});

const BOOTS = {hose: '#3b3a3c', hoseFar: '#26272d', boot: '#4f3d32', bootFar: '#2e282b'};
const WHITE = '#c3c2b8';

// ---------------------------------------------------------------- the old man: cap, stick, collar turned up, an onion

const flatCap = (cloth, dark) => [
  {fill: WHITE, light: 0, shade: 0.3, shape: curve('-9.6,-17! 1,-18! 1,-11 -1,-6! -4,-7! -6,-3! -8,-6! -10.6,-5! -11,-11')},
  W.face({brow: 0.5}),
  {fill: WHITE, light: 0.14, shade: 0.24,
    shape: curve('-1.6,-9! 3,-6.6 8,-7! 12.6,-6 16,-2! 12,-2 10.6,3.4 6,6! 1,3 -2,-2')},
  {fill: cloth, shade: 0.34, light: 0.22,
    shape: curve('-12.6,-15! -14.6,-21 -9,-27.4 0,-28.6 8.6,-25 12,-19! 18.4,-16.6 19,-13.6! 10,-15.4 0,-14.6'),
    marks: [[band('-14,-17! 0,-20.4 11,-20!', 1.2), dark], [ellipse(-1, -28, 2, 1.2), dark]]}];

const stick = () => [{fill: '#7d6043', light: 0, shade: 0.3, rim: 0.9,
  shape: join(band('0,39.6! 0,0 1,-5 5,-7 8,-4!', 2.8))}];

const oldMan = {
  size: 0.89, under: [shadow(27)],
  pose: {hips: [-2, 41.4], lean: 9, look: 0, footNear: [-7, 0, 0], footFar: [6, 0, 0], handNear: [18, 39], weapon: 91,
    handFar: [13, 47]},
  slots: new Human().slots({near: [{slot: 'stick'}], front: [{slot: 'collar'}]}),
  parts: {...legs(BOOTS), ...arms('#6b5b4d', '#3f3939'), stick: stick(), head: flatCap('#75664f', '#4c4338'),
    torso: [chest('#6b5b4d', [[band('6,-34! 8.6,-17 6,2!', 1.3), '#473c36'],
      ...[-22, -14, -6].map(y => [ellipse(9.2, y, 1.1), C.brass])])],
    collar: [{fill: '#7d6b59', shade: 0.3, light: 0.16,
      shape: curve('-13,-25! -12.6,-34 -8.6,-39! -3,-35.6 3,-33.4 9,-35! 11.6,-30 11,-25! 3,-24 -6,-22.6')}],
    skirt: [...coatTail('#6b5b4d', 21, [[band('5,-4! 6,10 5,26!', 1.3), '#473c36'], [box(-9, 5, 9, 1.6), '#473c36']]),
      {fill: '#c9975a', light: 0, rim: 0.8, edge: 0,
        shape: curve('-7.6,5! -7.8,1.6 -4.6,-0.4 -4.4,-4! -3.4,-0.4 -0.8,1.6 -1.2,5!')}]},
};

// ---------------------------------------------------------------- the woman: shawl, basket, a paper in her hand

const shawlHead = (cloth, fold) => [
  {...W.FLAT, fill: '#231d24', shape: ellipse(0.6, -11.5, 9.4, 11.6)},
  W.fineFace(),
  {fill: '#5b3f30', light: 0, edge: 0, shape: curve('9.6,-17! 5.4,-22 0,-21 -2.4,-13 -1.6,-8! 1.4,-14 5,-16.4')},
  {fill: cloth, shade: 0.34, light: 0.18,
    shape: curve('10.4,-18.6! 6.4,-25.6 -1,-28.4 -8.4,-26 -12.6,-18.6 -12.6,-8 -14,4! -2,9 9,4! 3,0 -1.6,-6.6 -0.6,-13.6 ' +
      '4.6,-18!'),
    marks: [[curve('10.4,-18.6! 4.6,-18! -0.6,-13.6 -1.6,-6.6 3,0 9,4! 6,5! 0,0.6 -4.4,-6.6 -3.2,-15 3.6,-20.6!'), fold],
      [band('-3,-27! -8,-16 -7,4!', 1.1), fold, 0.6]]}];

const gown = (fill, fold) => [{fill, light: 0.14, shade: 0.26, quiet: [[0, -5, 10]],
  shape: curve('-10,-5! 9.6,-5! 12,6 15,20 17,33.4! 9,35.6 1,33.6! -7,35.8 -17,33! -14.6,18 -12,6'),
  marks: [[band('-2,4! -4,18 -5,38!', 1.6), fold], [band('5,2! 8,18 9,38!', 1.4), fold]]}];

const basket = () => [
  {...W.FLAT, fill: '#cfd6d6', rim: 0.8, shape: join(band('5,19! 11,7!', 1.9), ellipse(12.4, 4, 2.9, 4))},
  {...W.FLAT, fill: '#e3d6b0', rim: 0.8, shape: join(box(-9, 7, 2.8, 12), box(-5.2, 4.6, 2.8, 14), box(-1.4, 7.6, 2.8, 12))},
  {...W.FLAT, fill: '#8d6a3f', rim: 0.9, shape: band('-12,16! -10,4 0,-0.6 10,4 12,16!', 2.2)},
  {fill: '#a27c4a', light: 0.16, shade: 0.34, shape: curve('-14,14! 0,16 14,14! 12.6,25 9,28! 0,29 -9,28! -12.6,25'),
    marks: [[band('-15,18.6! 0,20.8 15,18.6!', 1.2), '#6b4f30'], [band('-15,23! 0,25.2 15,23!', 1.2), '#6b4f30'],
      ...[-7, 0, 7].map(x => [band(`${x},13! ${x * 0.8},30!`, 1), '#6b4f30', 0.8])]}];

const LINES = [[-14.4, 5.4], [-11.4, 5.4], [-8.4, 5.4], [-5.4, 2]];      // height, end
const paper = () => [{fill: '#dccfa8', light: 0, shade: 0.2, rim: 0.9, edge: 0, shape: polygon('-5,-17 7,-18.6 8,-2 -4,0'),
  marks: LINES.map(([y, end]) => [polygon(`-2.6,${y} ${end},${y - 1} ${end},${y} -2.6,${y + 1}`), '#74674e'])}];

const woman = {
  size: 0.89, under: [shadow(27)], rig: new Human({shoulderNear: [-1.6, 25], shoulderFar: [4.6, 25.4]}),
  pose: {hips: [-1, 42], lean: 3, look: -3, footNear: [-4, 0, 0], footFar: [6, 0, 0], handNear: [5, 40], weapon: 90,
    handFar: [27, 60], shield: 92},
  bones: [{name: 'basket', parent: 'hand-near', at: [0, 0], hang: {}}],
  slots: new Human().slots({far: [{slot: 'paper'}], near: [{slot: 'basket', bone: 'basket'}], front: [{slot: 'shawl'}]}),
  parts: {...legs({...BOOTS, width: 0.92}), ...arms('#59647a', '#374154', 0.88), paper: paper(), basket: basket(),
    head: shawlHead('#8a5a6e', '#5d3c4f'), torso: [chest('#59647a')], skirt: gown('#59647a', '#3d475b'),
    shawl: [{fill: '#8a5a6e', shade: 0.32, light: 0.16, marks: [[band('-17,-12.6! 0,-15 7,-12 15,-17!', 2.6), '#d3bd97', 0.75]],
      shape: curve('-11,-30! 0,-34.6 9.6,-31! 13.6,-24 14.6,-17! 9,-13 5,-9! -3,-13 -16,-12! -15,-23')}]},
};

// ---------------------------------------------------------------- the old woman: bent over her pot, in a soldier's boots

const kerchief = () => [
  {fill: C.skin, shade: 0.26, light: 0.18, quiet: [[2.5, -16, 4]],
    shape: curve('-3,-18! 8.4,-18! 9.4,-12.4 13.2,-7.6 10.6,-5.4 10,-3.4 10.4,-0.4 6,2 1,1.6 -3,-2.6'),
    marks: [[ellipse(6.8, -10.4, 1.2, 1.6), C.eye], [band('4.4,-13.6! 9.6,-13.4!', 1), WHITE],
      [band('6,-3.8! 8,-2.6 10.6,-3.4!', 0.9), '#7a4a3e'], [ellipse(6, -5.6, 2, 1.5), '#d98a62', 0.6],
      [band('3.4,-7.4! 5.4,-5 4.6,-1.6!', 0.8), C.skinDark]]},
  {fill: WHITE, light: 0, edge: 0, shape: curve('8.6,-16.4! 3,-20.4 -1,-16 -2,-9! 1.6,-12.6 5,-15')},
  {fill: '#a89a7c', shade: 0.32, light: 0.18,
    shape: curve('9.8,-17.4! 7.4,-24 0,-27.6 -8,-25.6 -12.4,-18.6 -11.6,-9 -15,-1 -19,2.6! -12,3.6 -5,2 3,4.4! 1.6,0.6 ' +
      '-2.4,-6 -1.4,-13 4,-17!'),
    marks: [[-7, -21], [-1, -23.6], [-8, -13.4], [4.6, -20.4], [-9, -5]].map(([x, y]) => [ellipse(x, y, 1.2), '#8d3c42'])}];

const pot = () => W.changed([
  steam(-4, -8, 20), steam(5, -9, 26), steam(0.6, -8, 15, 0.4),
  {...W.FLAT, fill: '#1b1d24', rim: 0.9, shape: ellipse(0, -7.6, 12, 3)},
  {...W.FLAT, fill: '#c98a4a', shape: ellipse(0.4, -7.2, 9.8, 1.9)},
  {...W.FLAT, fill: '#8d6a45', rim: 0.8, shape: band('4,-7! 12,-19!', 2)},
  {fill: '#4a4f5b', light: 0.2, shade: 0.36, shape: curve('-12,-7.4! 0,-4.4 12,-7.4! 13.6,0 10,8! 0,10.4 -10,8! -13.6,0'),
    marks: [[band('-14,-2.4! 0,0.6 14,-2.4!', 1), '#2c313c']]}], [0.94, 0, 0, 0.94, 9.6, -1]);

const oldWoman = {
  size: 0.87, under: [shadow(29)],
  rig: new Human({shoulderNear: [-1.6, 25], shoulderFar: [4.6, 25.4], neck: [4, 29]}),
  pose: {hips: [-6, 39], lean: 30, look: -4, footNear: [-9, 0, 0], footFar: [6, 0, 0], handNear: [14, 38], weapon: 90,
    handFar: [37, 39]},
  bones: [{name: 'pot', parent: 'hand-near', at: [0, 0], hang: {}}],
  slots: new Human().slots({near: [{slot: 'pot', bone: 'pot'}]}),
  parts: {...legs({hose: '#4c4a43', hoseFar: '#2f3032', boot: C.leatherDark, bootFar: C.leatherFar, width: 1.1}),
    ...arms('#7a6a72', '#4a424c', 0.88), pot: pot(), head: kerchief(),
    torso: [chest('#7a6a72'), {fill: '#a8997c', light: 0, shade: 0.3, shape: curve('4,-27! 10,-28! 13,-17 10.6,1! 0,1! 3,-14')}],
    skirt: [{fill: '#7a6a72', light: 0.12, shade: 0.28, quiet: [[0, -5, 10]],
      shape: curve('-10.6,-6! 10,-5! 13,6 15,17 16,26.4! 8,28.6 0,26.6! -8,29 -18,26! -15,14 -12.4,4'),
      marks: [[band('-6,0! -8,14 -9,32!', 1.4), '#53474f']]},
      {fill: '#a8997c', light: 0, shade: 0.24, rim: 0.8, shape: curve('0,-5! 10.4,-5! 13,6 14.4,20! 7,22 0.4,20! 0,8'),
        marks: [[polygon('4,8 10,7 10.6,13 4.4,14'), '#6d7f52']]}]},
};

// ---------------------------------------------------------------- the man in grey: hat, coat buttoned to the chin, a cup of tea

const greyHead = () => [
  {fill: '#565d66', light: 0, shape: curve('-8.6,-16! 2,-17! 0.6,-8 -1,-2! -7.4,-2!')},
  W.face({brow: 0.75, skin: '#b8937a'}),
  {fill: '#7b838c', shade: 0.36, light: 0.2, shape: curve('-11.6,-14.6! -12.4,-22 -7,-27 0,-28 7,-26 11,-21 11,-15.6!')},
  {fill: '#8a929b', light: 0, shade: 0.2,
    shape: curve('-13,-11.6 -13.6,-15.4 -10,-17.4 0,-18.4 11,-18.4 13.6,-16 12.6,-13 8,-13.6 0,-13 -9,-11')}];

const cup = () => W.changed([steam(1, -10, 15, 0.55),
  {...W.FLAT, fill: '#d8dcd8', rim: 0.9, shape: cut(ellipse(6, -6, 3.2), ellipse(6, -6, 1.7))},
  {fill: '#d8dcd8', light: 0, shade: 0.34, rim: 0.9, edge: 0, shape: curve('-5.4,-10! 5.4,-10! 4.8,-4 2,-1.4! -2,-1.4! -4.8,-4'),
    marks: [[polygon('-8,-8 8,-8 8,-6.6 -8,-6.6'), '#59647a']]}], [-1, 0, 0, 1, 7, -1.6]);
const saucer = () => [{fill: '#c3c9c6', light: 0, shade: 0.2, rim: 0.9, edge: 0,
  shape: curve('-9,-2.6! 0,-3.4 9,-2.6! 4,0.6 -4,0.6')}];

const greyMan = {
  size: 0.9, under: [shadow(26)],
  pose: {hips: [0, 43.6], lean: 0, look: -6, footNear: [-4, 0, 0], footFar: [5, 0, 0], handNear: [12, 59], weapon: 90,
    handFar: [20, 50], shield: 90},
  slots: [...new Human().slots({far: [{slot: 'saucer'}], front: [{slot: 'collar'}]}), {image: 'cup', bone: 'hand-near'}],
  parts: {...legs({hose: '#4a5058', hoseFar: '#2c3138', boot: '#3a3d44', bootFar: '#23262c', width: 0.94}),
    ...arms('#757d86', '#444b55', 0.94), cup: cup(), saucer: saucer(), head: greyHead(),
    torso: [chest('#757d86', [[band('5,-34! 8,-17 5.6,2!', 1.2), '#4d545d'],
      ...[-24, -17.4, -10.8, -4.2].map(y => [ellipse(9, y, 1.1), '#b5bcc2'])])],
    collar: [{fill: '#5f6771', shade: 0.3, light: 0,
      shape: curve('-10.6,-30 -7,-36 4,-36.4 11,-33 12,-28 6,-24.6 -4,-24.6 -10,-26')},
      {fill: '#5f6771', light: 0, shade: 0.3, shape: curve('-9,-28! -3,-26.6! -6,-16 -5,-8! -11,-10! -12,-19')}],
    skirt: coatTail('#757d86', 24, [[band('5,-4! 6,10 5,30!', 1.2), '#4d545d']])},
};

module.exports = {oldMan, woman, oldWoman, greyMan, steam, legs, arms, WHITE};
