// One figure in one held pose, as finished pieces: the parts are put on their bones first, and only then the light falls on
// them. So a whole person is one small picture, and is lit from the front whatever the pose.
'use strict';
const {curve, shift, scale, turn, times} = require('../../figures/geometry');
const {Human} = require('../../figures/human');
const {where} = require('../../figures/animation');
const {halo} = require('../../figures/paint');
const {changed} = require('../../figures/wardrobe');

const SHADOW = [[0, '#05080e', 0.62], [0.6, '#05080e', 0.4], [1, '#05080e', 0]];

// A soft shadow under the feet, a little to the back: the light comes from the front.
const shadow = (width, x = -2) => halo(x, 0.6, width, width * 0.15, SHADOW);

// `feet`: where 0, 0 of the figure lies in the picture. The rest is as in a family of figures, with one pose for all.
function still({rig = new Human(), size = 1, pose, bones = [], slots, parts, under = [], over = []}, feet) {
  const skeleton = Object.fromEntries([...rig.bones(), ...bones].map(bone => [bone.name, bone]));
  const placed = rig.place(rig.numbers(pose)), base = times(shift(...feet), scale(size));
  for (const {name, parent, hang} of bones) {
    if (!hang) continue;
    const {turn: held} = where(skeleton, placed, parent), {rest = 0, follow = 0} = hang;
    placed.turn[name] = rest + (follow - 1) * held;
  }
  const body = slots.filter(({image}) => parts[image]).flatMap(({image, bone}) => {
    const {at: [x, y], turn: angle} = where(skeleton, placed, bone);
    return changed(parts[image], times(times(base, shift(x, -y)), turn(-angle)));
  });
  return [...changed(under, base), ...body, ...changed(over, base)];
}

// ---------------------------------------------------------------- clothes of people who never fight

const CHEST = '-10,1! 10,1! 10.6,-8 12.8,-17 11,-27 4.6,-32.6 -5.6,-32.6 -11.8,-27.6 -13.4,-17 -10.8,-7';
const chest = (fill, marks = []) => ({fill, quiet: [[0, 2, 8]], light: 0.16, shape: curve(CHEST), marks});

// From the hips down: `length` units long.
const coatTail = (fill, length, marks = []) => [{fill, light: 0.14, quiet: [[0, -5, 9]], marks,
  shape: curve(`-10.4,-5! 10.4,-5! 12,4 13.6,${length * 0.6} 14.6,${length}! 7,${length + 2.4} 0.6,${length}! ` +
    `-6,${length + 2.6} -15,${length - 0.4}! -13.8,${length * 0.6} -12.2,4`)}];

module.exports = {still, shadow, CHEST, chest, coatTail};
