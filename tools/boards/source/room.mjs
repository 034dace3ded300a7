// What takes room on a board. A box is [left, bottom, right, top]: as much of the board as a thing hides under a tilted
// camera that sees it from afar.

const colonist = [-1, -1.3, 1, 1.3];
/** Wooden ones are taller. */
const woodenColonist = [-1, -1.3, 1, 2.3];
const houses = [-1.8, -1.4, 1.8, 2.6];
const price = [-1.6, -3.8, 1.6, -2.3];
/** Colonists wait above a capital, ships below its name. */
const capital = [[-2.5, -1.4, 2.5, 3.6], [-2.5, -4.6, 2.5, -2.3]];
/** Without a capital, they wait in every city. */
const waiting = [[-0.95, 2.4, 0.95, 4.8], [-0.95, -5.6, 0.95, -3.2]];
const atSea = [-2, -3.6, 2, 1.5];
const bonusCoins = [-2, -1, 2, 1];
/** What hangs below a place far from the middle of the board hides more on the side of the middle. */
const slant = 0.01;

/** The name and the price below a mark, seen from its middle. Long names have smaller letters. */
export function nameBox({length}) {
  const half = Math.max(Math.min(0.285 * length, 3), 0.215 * length) + 0.15;
  return [-half, -2.7, half, -0.9];
}

export const boxAt = ([left, bottom, right, top], [x, y]) => [x + left, y + bottom, x + right, y + top];
export const colonistAt = (spot) => boxAt(colonist, spot);
export const woodenColonistAt = (spot) => boxAt(woodenColonist, spot);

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
    const boxes = [[left, -2.35, right, -1.3], ...(type === 'Capital' ? capital : [houses, price])];
    const things = boxes.map((box) => ({of: name, box: leaning(box, at)}));
    return hasCapital ? things : [...things, ...waiting.map((box) => ({of: name, box: leaning(box, at), spare: true}))];
  };
  return [
    ...cities.flatMap(thingsAt), ...[...seaStarts, ...posts].map(({name, at}) => ({of: name, box: leaning(atSea, at)})),
    ...coins.map(({at}) => ({of: 'the bonus coins', box: boxAt(bonusCoins, at)}))
  ];
}

function leaning([left, bottom, right, top], at) {
  const shift = (at[0] * slant * (bottom + top)) / 2;
  return boxAt([left + Math.min(shift, 0), bottom, right + Math.max(shift, 0), top], at);
}
