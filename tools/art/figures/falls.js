// How fighters die and how they are hit. Each family file says in its own words how its people fall:
//   Fall: F.fall(GUARD, [[0.07, F.jolted(GUARD)], [0.23, F.KNEELING], [0.43, F.FACE]], {loose: {'held-near': {...}}})
//   Hurt: F.hurt()
'use strict';
const {MEASURES, rotate, add, sub} = require('./human');
const {vary, freed} = require('./moves');

// ---------------------------------------------------------------- bodies on the ground

// A foot whose ankle is at x, y. With the toes stretched back (roll -150) the shin lies on the ground.
function sole(x, y, roll, {ankle, heel, ball} = MEASURES) {
  const pivot = [roll < 0 ? ball : heel, 0];
  return [...sub([x, y], add(pivot, rotate(sub([0, ankle], pivot), roll))), roll];
}

// On one knee; the other foot still stands.
const KNEELING = {hips: [-6, 24], lean: 14, look: -20, footNear: sole(-24, 6, -120), footFar: [12, 0, 0],
  handNear: [4, 26], weapon: -40, handFar: [18, 28], shield: 60};
// On both knees, sitting on the heels.
const SAT = {...KNEELING, hips: [-9, 18], lean: 12, look: -34, footNear: sole(-22, 5, -140), footFar: sole(-17, 6, -130),
  handNear: [6, 14], handFar: [14, 16]};
// On the face, knees drawn under, arms along the ground.
const FACE = {hips: [-16, 16], tilt: -50, lean: 99, look: -80, footNear: sole(-30, 5, -150), footFar: sole(-24, 6, -150),
  handNear: [-14, 3], weapon: 180, handFar: [34, 4], shield: 0};
// On the back, one knee up, the head away from the enemy.
const BACK = {hips: [12, 11], tilt: 60, lean: -86, look: 80, footNear: [32, 0, 0], footFar: sole(42, 6, 60),
  handNear: [10, 4], weapon: 0, handFar: [-30, 6], shield: 180};
// Fallen backwards over the own heels.
const ARCHED = {hips: [6, 15], tilt: 40, lean: -80, look: 90, footNear: sole(-8, 5, -160), footFar: sole(-2, 6, -160),
  handNear: [-8, 5], weapon: 0, handFar: [-36, 7], shield: 180};
// Sitting, bent over the own legs.
const FOLDED = {hips: [-14, 11], tilt: 10, lean: 68, look: -74, footNear: sole(16, 6, 40), footFar: sole(20, 6, 50),
  handNear: [14, 5], weapon: -10, handFar: [26, 6], shield: 0};

const free = pose => (pose.grip === undefined || pose.grip === null ? pose : freed(pose));

// The blow that ends it: the body gives way backwards before anything falls.
const jolted = (guard, change = {}) => vary(free(guard),
  {hips: [-3, -1], lean: -18, look: 16, handNear: [-4, 6], handFar: [0, 6], ...change});

// ---------------------------------------------------------------- the fall

// From the stance through some poses to the last one, which bounces a little and then holds.
//   loose: what leaves the hands, see animation.js; hop: how far the body bounces; thin: it lies a little towards us
function fall(guard, keys, {length, hop = 2.5, thin = 0.2, late, ...rest} = {}) {
  const [landed, pose, ease = 'fall'] = keys[keys.length - 1], end = {...pose, also: {lies: 1, thin, ...pose.also}};
  const up = vary(end, {hips: [0, hop], lean: -hop, look: hop * 2, handNear: [0, hop * 1.5], handFar: [0, hop * 1.5]});
  return {length: length || Math.min(0.6, Math.round((landed + 0.17) * 100) / 100),
    late: {shoulder: 0.03, elbow: 0.04, look: 0.02, ...late},
    keys: [[0, free(guard)], ...keys.slice(0, -1).map(([time, to, way = 'fall'], i) => [time, to, i ? way : 'land']),
      [landed, end, ease], [landed + 0.05, up, 'land'], [landed + 0.1, end, 'fall']],
    loose: {}, ...rest};
}

// A shield that lies before its owner, though it was behind him: it changes places with its twin on the way.
const shieldOver = time => ({shield: [[0, 1], [time, 1], [time + 0.02, 0]], 'shield-front': [[0, 0], [time, 0],
  [time + 0.02, 1]]});

// ---------------------------------------------------------------- hits

// A jolt on top of whatever the figure is doing: all turns and moves begin and end at nothing and are added to its pose.
//   turn, move: how far each bone goes at the worst; it swings back past its place
function hurt(turn = {torso: 10, head: -12}, {move = {}, length = 0.15} = {}) {
  const short = value => Math.round(value * 1000) / 1000, times = [0, short(length * 0.25), short(length * 0.65), length];
  const swing = amounts => [1, -0.3].map(share => amounts.map(amount => Math.round(amount * share * 10) / 10));
  const track = amounts => [amounts.map(() => 0), ...swing(amounts), amounts.map(() => 0)].map((values, i) => [times[i],
    ...values]);
  const all = table => Object.fromEntries(Object.entries(table).map(([bone, amount]) => [bone, track([amount].flat())]));
  return {length, groups: ['upper'], tracks: {turn: all(turn), ...(Object.keys(move).length && {move: all(move)})}};
}

module.exports = {sole, KNEELING, SAT, FACE, BACK, ARCHED, FOLDED, free, jolted, fall, shieldOver, hurt};
