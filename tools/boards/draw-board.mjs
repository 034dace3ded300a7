// Draws boards as a printed map: node tools/boards/draw-board.mjs [MAP...] writes docs/boards/MAP.png.
// Needs rsvg-convert (librsvg2-bin) and pngquant.
import {execFileSync} from 'node:child_process';
import {mkdirSync, readdirSync, readFileSync, writeFileSync} from 'node:fs';

import {boardToSvg} from './source/picture.mjs';

const boards = new URL('../../assets/boards/', import.meta.url);
const pictures = new URL('../../docs/boards/', import.meta.url);
mkdirSync(pictures, {recursive: true});
const named = process.argv.slice(2);
for (const map of named.length ? named : readdirSync(boards).map((file) => file.replace('.json', ''))) {
  const svg = boardToSvg(JSON.parse(readFileSync(new URL(`${map}.json`, boards))));
  const png = execFileSync('rsvg-convert', ['--width', '1240'], {input: svg, maxBuffer: 1 << 26});
  writeFileSync(
      new URL(`${map}.png`, pictures),
      execFileSync('pngquant', ['--speed', '1', '64', '-'], {input: png, maxBuffer: 1 << 26}));
}
