import {times} from './plane.mjs';
import {boxAt, nameBox, overlap, signAt} from './room.mjs';
import * as sizes from './sizes.mjs';

// How signs, cities and pieces are seen: upright, by a tilted camera. The values are those of a phone at the greatest
// distance that the game uses there, since things cover most of the board then.
const tilt = 0.55;
const height = 46;
const scale = 1.1;
/**
 * So much of the board is seen around the middle of the screen: [left, below, right, above]. Panels hide some of it.
 */
const seen = [11, 8, 24, 14];
/**
 * A sign is looked at near the left end of the screen, in the middle and near the right end, and rather high: there,
 * things stand closest together.
 */
const across = [0.2, 0.5, 0.8];
const high = 0.7;

/** All that a sign must not hide, as {of, at, box}. Colonists seldom wait everywhere: where they would is `spare`. */
export function standingOn({provinces, seaStarts, posts, coins, lines}) {
  const cities = provinces.flatMap((province) => province.cities);
  const hasCapital = cities.some(({type}) => type === 'Capital');
  const partsOf = (city) => {
    const {name, type, at} = city;
    const [start, , end] = nameBox(city);
    const [bottom, top] = sizes.name;
    const pieces = type === 'Capital' ? sizes.capital : [sizes.houses, sizes.price];
    const boxes = [sizes.disc, [start, bottom, end, top], ...pieces];
    const parts = boxes.map((box) => ({of: name, at, box}));
    const spare = hasCapital ? [] : sizes.waiting;
    return [...parts, ...spare.map((box) => ({of: name, at, box, spare: true}))];
  };
  return [
    ...cities.flatMap(partsOf), ...[...seaStarts, ...posts].map(({name, at}) => ({of: name, at, box: sizes.atSea})),
    ...coins.map(({at}) => ({of: 'the bonus coins', at, box: sizes.bonusCoins})),
    ...lines.filter(({virtual}) => !virtual).map(({stand}) => ({of: 'a line', at: stand, box: sizes.steps}))
  ];
}

/** Where partners start, their ships wait. Nobody starts beside a capital. */
export function waitingShips({provinces, lines}) {
  const cities = provinces.flatMap((province) => province.cities);
  const sea = lines.filter(({kind}) => kind === 'sea');
  const meets = (city, {from, to}) => [from, to].includes(city);
  const isBesideCapital = (city) =>
      lines.some((line) => meets(city, line) && [line.from, line.to].some(({type}) => type === 'Capital'));
  return cities.filter((city) => sea.some((line) => meets(city, line)) && !isBesideCapital(city))
      .map(({name, at}) => ({of: name, at, box: sizes.waiting[1], spare: true}));
}

export const standingSign = (province, at) =>
    ({of: province.name, at, box: signAt(province, [0, 0]), isSign: true});

/** How much whoever stands on a line at the spot and another thing cover of each other, wherever one looks at them. */
export function coveredBy({at, box}, spot, size) {
  const shares =
      looksAt(at, size).map((look) => overlap(box, seenFrom(at, {at: spot, box: sizes.colonist}, look)));
  return Math.max(...shares);
}

/** How far a spot is from the middle of the screen while it is looked at, on a board of that size. */
export function looksAt(spot, size) {
  const placeAt = (part, axis) => {
    const [low, top] = [seen[axis], seen[axis + 2]];
    const least = Math.max(-low, spot[axis] - Math.max(size[axis] / 2 - top, 0));
    const most = Math.min(top, spot[axis] + Math.max(size[axis] / 2 - low, 0));
    return least + (most - least) * part;
  };
  return across.map((part) => [placeAt(part, 0), placeAt(high, 1)]);
}

/** The box of a thing, seen from the middle of what stands at the spot, as if both were equally far away. */
export function seenFrom([x, y], {at, box}, [aside, up]) {
  const [right, above] = [at[0] - x, at[1] - y];
  const size = 1 / (1 + above * Math.sin(tilt) / (height / Math.cos(tilt) + up * Math.sin(tilt)));
  const middle = [size * (right + aside) - aside, Math.cos(tilt) * (size * (above + up) - up)];
  return boxAt(box.map((edge) => edge * size), times(middle, 1 / scale));
}
