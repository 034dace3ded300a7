// Makes the world behind the main menu: node tools/boards/make-world.mjs writes assets/landscapes/World.json and .png.
// Needs Debian's ferret-datasets and marble-qt-data.
import {writeFileSync} from 'node:fs';

import {areasOf} from './source/areas.mjs';
import {crop, landOf, projectionOf} from './source/coast.mjs';
import {makeLandscape, margin} from './source/landscape.mjs';
import {round} from './source/plane.mjs';
import {pngOf} from './source/png.mjs';
import world from './world.mjs';

const {size, view, nobody, names} = world;
const projection = projectionOf(view);
const pairs = (numbers) => Array.from({length: numbers.length / 2}, (_, i) => numbers.slice(2 * i, 2 * i + 2));

const {waters, ground} = makeLandscape({size, view, provinces: {}, lines: {}});
const sites = [
  ...Object.entries(world.provinces)
      .flatMap(([province, {places}]) => pairs(places).map((place) => ({province, at: projection.toBoard(place)}))),
  ...pairs(nobody).map((place) => ({at: projection.toBoard(place)})),
];
const areas = areasOf(Object.keys(world.provinces), sites, crop(landOf(projection, size), size), size);
const provinces =
    Object.values(world.provinces).map(({color}, i) => ({color, area: areas[i].map((ring) => ring.map(round))}));
const lettering = names.map(([text, kind, letters, spacing, lon, lat, turn, bend]) => {
  return {text, kind, letters, spacing, at: round(projection.toBoard([lon, lat])), turn, bend};
});

const target = new URL('../../assets/landscapes/', import.meta.url);
writeFileSync(
    new URL('World.json', target), JSON.stringify({size, margin, ...waters, provinces, names: lettering}) + '\n');
writeFileSync(new URL('World.png', target), pngOf(ground.width, ground.height, ground.bytes));
