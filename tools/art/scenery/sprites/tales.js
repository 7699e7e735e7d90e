// What the stories speak of, to stand beside the road.
module.exports = ['moor', 'pines', 'villages', 'wayside', 'tower-top', 'last-tower', 'ground', 'belongings', 'locks', 'chalk', 'hearth', 'candles'].flatMap(name => require(`../tales/${name}.js`));
