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

/** One place to a line, so that a change to a board can be read. */
function textOf(board) {
  const rows = (list, indent) => (list.length ? `[\n${list.map((row) => indent + row).join(',\n')}\n${indent.slice(2)}]` : '[]');
  const compact = (value) => JSON.stringify(value);
  const fields = (record, lists, indent) => Object.entries(record).map(([key, value]) =>
    `${indent}${compact(key)}: ${key in lists ? lists[key](value) : compact(value)}`).join(',\n');
  const each = (indent) => (list) => rows(list.map(compact), indent);
  const province = (record) =>
    `{\n${fields(record, {area: each('        '), cities: each('        '), lines: each('        ')}, '      ')}\n    }`;
  return `{\n${fields(board, {
    coast: each('    '), seaStarts: each('    '), posts: each('    '), starts: each('    '),
    provinces: (list) => rows(list.map(province), '    '),
  }, '  ')}\n}\n`;
}
