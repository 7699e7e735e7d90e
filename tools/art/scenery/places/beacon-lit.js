// The same place after the last battle: the fire burns, and down to the horizon every lamp answers.
const layers = require('../lib/beacon.js');
module.exports = {
    frame: require('../lib/battle.js').frame,
    use: 'the end of the game: the last beacon burns over the road and its lights',
    layers: () => layers(true),
};
