import * as sizes from './sizes.mjs';

// What takes room on a board: as much of it as a thing hides under a tilted camera that sees it from afar.

/** What hangs below a place far from the middle of the board hides more on the side of the middle. */
const slant = 0.01;

/** The name and the price below a mark, seen from its middle. Long names have smaller letters. */
export function nameBox({length}) {
  const half = Math.max(Math.min(0.285 * length, 3), 0.215 * length) + 0.15;
  return [-half, -2.7, half, -0.9];
}

export const boxAt = ([left, bottom, right, top], [x, y]) => [x + left, y + bottom, x + right, y + top];
export const colonistAt = (spot) => boxAt(sizes.colonist.hides, spot);
export const woodenColonistAt = (spot) => boxAt(sizes.woodenColonist.hides, spot);

/** The sign of a province. */
export function signAt({name, bonusFood}, spot) {
  const half = (2 + 0.425 * name.length + (bonusFood < 0 ? 0 : 1.25)) / 2;
  return boxAt([-half, -0.85, half, 0.85], spot);
}

/** How much of the board two boxes share. */
export function overlap(one, other) {
  const wide = Math.min(one[2], other[2]) - Math.max(one[0], other[0]);
  const high = Math.min(one[3], other[3]) - Math.max(one[1], other[1]);
  return wide > 0 && high > 0 ? wide * high : 0;
}

/**
 * All that stands at the places of a board, as {of, box}. Colonists seldom wait everywhere: where they would is
 * `spare`.
 */
export function thingsOn({provinces, seaStarts, posts, coins}) {
  const cities = provinces.flatMap((province) => province.cities);
  const hasCapital = cities.some(({type}) => type === 'Capital');
  const thingsAt = ({name, type, at}) => {
    const [left, , right] = nameBox(name);
    const [bottom, top] = sizes.name.hides;
    const pieces = type === 'Capital' ? sizes.capital.hides : [sizes.houses.hides, sizes.price.hides];
    const boxes = [[left, bottom, right, top], ...pieces];
    const things = boxes.map((box) => ({of: name, box: leaning(box, at)}));
    const spare = hasCapital ? [] : sizes.waiting.hides;
    return [...things, ...spare.map((box) => ({of: name, box: leaning(box, at), spare: true}))];
  };
  return [
    ...cities.flatMap(thingsAt), ...[...seaStarts, ...posts].map(({name, at}) => ({of: name, box: leaning(sizes.atSea.hides, at)})),
    ...coins.map(({at}) => ({of: 'the bonus coins', box: boxAt(sizes.bonusCoins.hides, at)}))
  ];
}

function leaning([left, bottom, right, top], at) {
  const shift = (at[0] * slant * (bottom + top)) / 2;
  return boxAt([left + Math.min(shift, 0), bottom, right + Math.max(shift, 0), top], at);
}
