// Makes boards from their gazetteers: node tools/boards/make-boards.mjs [MAP...]
import {mkdirSync, readdirSync, writeFileSync} from 'node:fs';

import {makeBoard} from './source/board.mjs';

const here = new URL('.', import.meta.url);
const target = new URL('../../assets/boards/', here);
const known = readdirSync(new URL('gazetteer', here)).map((file) => file.replace('.mjs', ''));
mkdirSync(target, {recursive: true});
for (const map of process.argv.length > 2 ? process.argv.slice(2) : known) {
  const {default: gazetteer} = await import(`./gazetteer/${map}.mjs`);
  const {board, complaints} = makeBoard(map, gazetteer);
  writeFileSync(new URL(`${map}.json`, target), textOf(board));
  console.log(`${map}: ${complaints.length ? complaints.join('\n  ') : 'fine'}`);
}

/** Writes JSON with one place in each row, so that changes of a board are easy to read. */
function textOf(value, depth = 0) {
  const holdsPlaces = value?.provinces || value?.cities;
  const listsPlaces = Array.isArray(value) && value[0] instanceof Object && typeof value[0][0] !== 'number';
  if (!holdsPlaces && !listsPlaces) return JSON.stringify(value);
  const rows = Object.entries(value).map(([key, part]) => (listsPlaces ? '' : `"${key}": `) + textOf(part, depth + 1));
  const indent = '\n' +
      '  '.repeat(depth);
  const [open, close] = listsPlaces ? '[]' : '{}';
  return open + rows.map((row) => `${indent}  ${row}`).join(',') + indent + close;
}
