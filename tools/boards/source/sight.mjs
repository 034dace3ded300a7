import {minus, times} from './plane.mjs';
import {boxAt, nameBox, overlap, signAt} from './room.mjs';
import * as sizes from './sizes.mjs';

// How signs, cities and pieces are seen: upright, by a tilted camera, or from above. The values for the tilted camera
// are those of a large screen at the greatest distance that the game uses there, since things cover most of the board
// then.
const tilt = 0.524;
const height = 62;
const scale = 0.9;
const scaleFromAbove = 1.05;
/**
 * How far the board is visible from the middle of the screen, in board units: [left, below, right, above]. Panels hide
 * the rest.
 */
const seen = [19, 14, 41, 24];
/**
 * The places on the screen at which things are checked, from 0 to 1: near the left end, in the middle and near the
 * right end, and rather high, where things appear closest together.
 */
const across = [0.2, 0.5, 0.8];
const high = 0.7;

/**
 * All things that a sign must not hide, as {of, at, box}. Places where colonists wait only seldom are marked as
 * `spare`.
 */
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

/** The places of waiting ships, in all cities where partners may start. Nobody starts beside a capital. */
export function waitingShips({provinces, lines}) {
  const cities = provinces.flatMap((province) => province.cities);
  const sea = lines.filter(({kind}) => kind === 'sea');
  const meets = (city, {from, to}) => [from, to].includes(city);
  const isBesideCapital = (city) =>
      lines.some((line) => meets(city, line) && [line.from, line.to].some(({type}) => type === 'Capital'));
  return cities.filter((city) => sea.some((line) => meets(city, line)) && !isBesideCapital(city))
      .map(({name, at}) => ({of: name, at, box: sizes.waiting[1], spare: true}));
}

export const standingSign = (province, at) => ({of: province.name, at, box: signAt(province, [0, 0]), isSign: true});

/** What stands on a line, if its place is `at`: a colonist, or two ships on a line for several. */
export const standingOnLine = ({multiple}, at) => ({at, box: multiple ? sizes.twoShips : sizes.colonist});

/**
 * The area that a thing and a piece share on the screen. Of the checked places on the screen, the worst one counts.
 */
export function coveredBy({at, box}, piece, size) {
  const shares = looksAt(at, size).map((look) => overlap(box, seenFrom(at, piece, look)));
  return Math.max(...shares);
}

/**
 * The checked places on the screen for a spot on a board of this size, each as [x, y] from the middle of the screen.
 * The last one is null: it stands for the view from above, where all places are alike.
 */
export function looksAt(spot, size) {
  const placeAt = (part, axis) => {
    const [low, top] = [seen[axis], seen[axis + 2]];
    const least = Math.max(-low, spot[axis] - Math.max(size[axis] / 2 - top, 0));
    const most = Math.min(top, spot[axis] + Math.max(size[axis] / 2 - low, 0));
    return least + (most - least) * part;
  };
  return [...across.map((part) => [placeAt(part, 0), placeAt(high, 1)]), null];
}

/**
 * The box of a thing as the camera sees it, relative to the spot. `look` is the place of the spot on the screen, as
 * `looksAt` returns it.
 */
export function seenFrom(spot, {at, box}, look) {
  const [right, above] = minus(at, spot);
  if (!look) return boxAt(box, times([right, above], 1 / scaleFromAbove));
  const [aside, up] = look;
  const size = 1 / (1 + above * Math.sin(tilt) / (height / Math.cos(tilt) + up * Math.sin(tilt)));
  const middle = [size * (right + aside) - aside, Math.cos(tilt) * (size * (above + up) - up)];
  return boxAt(box.map((edge) => edge * size), times(middle, 1 / scale));
}
