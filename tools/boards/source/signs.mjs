import {add, distance, within} from './plane.mjs';
import {overlap, signAt, woodenColonistAt} from './room.mjs';

/** How far from the middle of its province a sign may stand, and the steps in which a place is looked for. */
const reach = 11;
const step = 0.3;
/** In the second one, the first signs make room for the last ones. */
const rounds = 2;

// What is bad about a place, against a unit of distance.
const touching = 30;
const over = 60;
const tooNear = 3;
const overColonist = 16;
const overSpare = 2;
const touchingOnPhones = 12;
const overOnPhones = 15;
const overWay = 0.35;
const offTheBoard = 200;
const nearAnother = 0.5;
const away = 15;
const nearerToAnother = 60;
const nearerToAnotherCity = 20;
const inAnother = 12;
const inNone = 0.7;

const steps = [];
for (let x = -reach; x <= reach; x += step) {
  for (let y = -reach; y <= reach; y += step) steps.push([x, y]);
}
steps.sort((one, other) => Math.hypot(...one) - Math.hypot(...other));

/**
 * Finds the best place for the sign of each province: near its cities and on its land, and beside all things, colonists
 * and other signs. The larger things are those on phones, where signs are larger by the same scale.
 */
export function placeSigns(provinces, things, stands, ways, size, larger = [], scale = 1) {
  const board = [-size[0] / 2, -size[1] / 2, size[0] / 2, size[1] / 2];
  const lands = provinces.map((province) => ({...province, middle: middleOf(province), bounds: boundsOf(province)}));
  const spots = lands.map(() => null);
  for (let round = 0; round < rounds; ++round) {
    lands.forEach((own, i) => {
      const signs = spots.flatMap((spot, k) => (spot && k !== i ? [{box: signAt(lands[k], spot)}] : []));
      const all = [...things, ...signs];
      let best = Infinity;
      for (const way of steps) {
        if (Math.hypot(...way) >= best) break;
        const spot = add(own.middle, way);
        const sign = signAt(own, spot);
        let price = priceOfRoom(sign, all, board, best);
        if (price < best) price += priceOnPhones(signAt(own, spot, scale), larger);
        if (price < best) price += priceOfPaths(sign, stands, ways);
        if (price < best) price += priceOfMeaning(spot, sign, own, lands, best - price);
        if (price < best) [best, spots[i]] = [price, spot];
      }
    });
  }
  return spots;
}

export function middleOf({cities}) {
  return cities.reduce(([x, y], {at}) => [x + at[0] / cities.length, y + at[1] / cities.length], [0, 0]);
}

/** What a sign hides, and what it touches. Gives up where that is too much already. */
function priceOfRoom(sign, things, board, most) {
  const roomy = boxAround(sign);
  let price = offTheBoard * (areaOf(sign) - overlap(sign, board));
  for (const {box, spare} of things) {
    if (price >= most) return price;
    const shared = overlap(sign, box);
    if (spare)
      price += overSpare * shared;
    else
      price += (shared ? touching + over * shared : 0) + tooNear * overlap(roomy, box);
  }
  return price;
}

function priceOnPhones(sign, things) {
  return things.reduce((sum, {box, spare}) => {
    const shared = spare ? 0 : overlap(sign, box);
    return sum + (shared && touchingOnPhones + overOnPhones * shared);
  }, 0);
}

function priceOfPaths(sign, stands, ways) {
  const hides = ([x, y]) => x > sign[0] && x < sign[2] && y > sign[1] && y < sign[3];
  return stands.reduce((sum, stand) => sum + overColonist * overlap(sign, woodenColonistAt(stand)), 0) +
      overWay * ways.filter(hides).length;
}

/** How far a sign leads away from its province. Gives up where that is too much already. */
function priceOfMeaning(spot, sign, own, lands, most) {
  const far = distance(spot, own.middle);
  const gap = gapTo(own, sign);
  let price = far + away * gap;
  for (const {middle} of lands) price += nearAnother * Math.max(far - distance(spot, middle), 0);
  if (!holds(own, spot)) {
    const toCity = distanceToCity(own, spot);
    for (const land of lands) price += nearerToAnotherCity * Math.max(toCity - distanceToCity(land, spot), 0);
  }
  for (const part of partsOf(sign)) {
    if (price >= most) return price;
    if (!holds(own, part)) price += lands.some((land) => holds(land, part)) ? inAnother : inNone;
  }
  return gap > 0 && lands.some((land) => isNearer(land, sign, gap)) ? price + nearerToAnother : price;
}

/** What a sign had better leave free. Under a tilted camera, what stands above and below it comes closer. */
const boxAround = ([left, bottom, right, top]) => [left - 0.6, bottom - 0.5, right + 0.6, top + 0.5];
const areaOf = ([left, bottom, right, top]) => (right - left) * (top - bottom);

function partsOf([left, bottom, right, top]) {
  const [x, y] = [(left + right) / 2, (bottom + top) / 2];
  return [[left, bottom], [x, bottom], [right, bottom], [left, top], [x, top], [right, top], [x, y]];
}

function boundsOf({area}) {
  const [xs, ys] = [0, 1].map((axis) => area.flat().map((point) => point[axis]));
  return [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)];
}

const holds = ({area, bounds}, [x, y]) =>
    x >= bounds[0] && x <= bounds[2] && y >= bounds[1] && y <= bounds[3] && within(area, [x, y]);

const distanceToCity = ({cities}, spot) => Math.min(...cities.map(({at}) => distance(at, spot)));

function gapTo(land, sign) {
  if (holds(land, partsOf(sign).at(-1))) return 0;
  let least = Infinity;
  for (const ring of land.area) {
    for (const point of ring) least = Math.min(least, gapFrom(point, sign));
  }
  return least;
}

const gapFrom = ([x, y], [left, bottom, right, top]) =>
    Math.hypot(x - Math.min(Math.max(x, left), right), y - Math.min(Math.max(y, bottom), top));

function isNearer(land, sign, gap) {
  const {bounds: [left, bottom, right, top]} = land;
  const far = Math.hypot(Math.max(left - sign[2], sign[0] - right, 0), Math.max(bottom - sign[3], sign[1] - top, 0));
  return far < gap && gapTo(land, sign) < gap;
}
