import {flatten} from './curves.mjs';
import {cross, distance} from './plane.mjs';
import {overlap} from './room.mjs';
import {coveredBy, looksAt, seenFrom, standingOn, standingOnLine, standingSign} from './sight.mjs';

const bearable = 0.6;  // the largest area that two things may share
// The smallest distances between a line and a city through which it doesn't lead, in board units. A nearer line would
// seem to end there. Places at sea allow nearer lines, since these can be reached from them.
const passing = 2.1;
const passingAtSea = 1.3;

/** Returns texts about everything on a board that would disturb players, so that its gazetteer can be corrected. */
export function judge(board) {
  const {provinces, seaStarts, posts} = board;
  const lines = provinces.flatMap((province) => province.lines)
                    .map((line) => ({...line, name: `${line.start}-${line.end}`, path: flatten(line.points)}));
  const marks = [...provinces.flatMap((province) => province.cities), ...seaStarts, ...posts];
  return [
    ...neighbours(board),
    ...crowds(board, lines),
    ...hiddenBySigns(board, lines),
    ...lines.flatMap(
        (line, i) =>
            [...lines.slice(i + 1)
                 .filter(({path}) => cross(line.path, path))
                 .map(({name}) => `${line.name} crosses ${name}`),
             ...marks.flatMap((mark) => passes(line, mark, seaStarts.includes(mark) ? passingAtSea : passing)),
  ])
  ];
}

function thingsOn({provinces, seaStarts, posts, bonusCoins}, lines) {
  const coins = bonusCoins ? [{at: bonusCoins}] : [];
  return standingOn({provinces, seaStarts, posts, coins, lines}).filter(({spare}) => !spare);
}

/** Places whose names, prices or houses touch. */
function neighbours(board) {
  const parts = thingsOn(board, []);
  const touches = parts.flatMap((part, i) => parts.slice(i + 1).flatMap((other) => {
    const [, middle] = looksAt(part.at, board.size);
    const isClear = other.of === part.of || overlap(part.box, seenFrom(part.at, other, middle)) <= bearable;
    return isClear ? [] : `${part.of} and ${other.of} touch`;
  }));
  return [...new Set(touches)];
}

/** Colonists that hide something, or are hidden. */
function crowds(board, lines) {
  const things = thingsOn(board, []);
  const pieces = lines.filter(({virtual}) => !virtual)
                     .map((line) => ({of: `the colonist on ${line.name}`, ...standingOnLine(line, line.stand)}));
  return pieces.flatMap((piece, i) => [...things, ...pieces.slice(i + 1)].flatMap((other) => {
    const shared = coveredBy(other, piece, board.size);
    return shared > bearable ? `${piece.of} and ${other.of} share ${shared.toFixed(1)}` : [];
  }));
}

function hiddenBySigns(board, lines) {
  const {provinces, size} = board;
  const things = thingsOn(board, lines);
  const signs = provinces.map((province) => standingSign(province, province.header));
  const pieces = lines.filter(({virtual}) => !virtual);
  const covers = (sign) => pieces.filter((line) => coveredBy(sign, standingOnLine(line, line.stand), size) > 0)
                               .map(({name}) => `the sign of ${sign.of} covers the colonist on ${name}`);
  return signs.flatMap((sign, i) => {
    const [, middle] = looksAt(sign.at, size);
    return [...covers(sign), ...[...things, ...signs.slice(i + 1)].flatMap((other) => {
      const shared = overlap(sign.box, seenFrom(sign.at, other, middle));
      return shared > bearable ? `the sign of ${sign.of} hides ${shared.toFixed(1)} of ${other.of}` : [];
    })];
  });
}

function passes({name, start, end, path}, mark, least) {
  const gap = Math.min(...path.map((point) => distance(point, mark.at)));
  return gap < least && mark.name !== start && mark.name !== end ?
      [`${name} seems to reach ${mark.name}: only ${gap.toFixed(2)} apart`] :
      [];
}
