// Makes the landscapes on which boards are painted: node tools/boards/make-landscapes.mjs [MAP...] writes
// assets/landscapes/MAP.json with the waters and MAP.png with the ground: red are its mountains, green its woods and
// blue its sand. Needs Debian's ferret-datasets and marble-qt-data.
import {mkdirSync, readdirSync, writeFileSync} from 'node:fs';

import {makeLandscape, margin} from './source/landscape.mjs';
import {pngOf} from './source/png.mjs';

const here = new URL('.', import.meta.url);
const target = new URL('../../assets/landscapes/', here);
const known = readdirSync(new URL('gazetteer', here)).map((file) => file.replace('.mjs', ''));
mkdirSync(target, {recursive: true});
for (const map of process.argv.length > 2 ? process.argv.slice(2) : known) {
  const {default: gazetteer} = await import(`./gazetteer/${map}.mjs`);
  const {waters, ground} = makeLandscape(gazetteer);
  writeFileSync(new URL(`${map}.json`, target), JSON.stringify({margin, ...waters}) + '\n');
  writeFileSync(new URL(`${map}.png`, target), pngOf(ground.width, ground.height, ground.bytes));
}
