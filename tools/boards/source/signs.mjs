import {add, distance, within} from './plane.mjs';
import {overlap, signAt} from './room.mjs';
import {coveredBy, looksAt, seenFrom, standingSign} from './sight.mjs';

/** How far from the middle of its province a sign may stand, and the steps in which a place is looked for. */
const reach = 16;
const step = 0.3;
/** How far a sign may be moved to make room for colonists. */
const aside = 2.5;
/** How often each sign is placed. In the second round, the first signs make room for the last ones. */
const rounds = 2;

// The costs of a bad place for a sign. A unit of distance from its province costs 1.
const touching = 30;
const over = 60;
/** Things at a greater distance than this never touch a sign. */
const farAway = 12;
const tooNear = 3;
const overColonist = 16;
const overSpare = 2;
const overWay = 0.35;
const offTheBoard = 200;
/** By how much the other signs must raise the cost of a sign so that another order is tried. */
const loss = 15;
const nearAnother = 0.5;
const away = 15;
const nearerToAnother = 150;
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
 * and other signs.
 */
export function placeSigns(provinces, things, stands, ways, size) {
  const board = boardOf(size);
  const lands = provinces.map((province) => ({...province, middle: middleOf(province), bounds: boundsOf(province)}));
  const place = (own, signs) => {
    if (own.sign) return {price: 0, spot: own.sign};
    const all = [...things, ...signs];
    let best = {price: Infinity};
    for (const way of steps) {
      if (Math.hypot(...way) >= best.price) break;
      const spot = add(own.middle, way);
      const sign = signAt(own, spot);
      const standing = standingSign(own, spot);
      let price = offTheBoard * outside(sign, board);
      if (price < best.price) price += priceOfRoom(standing, all, size, best.price - price);
      if (price < best.price) price += priceOfPaths(sign, ways) + overColonist * covered(standing, stands, size);
      if (price < best.price) price += priceOfMeaning(spot, sign, own, lands, best.price - price);
      if (price < best.price) best = {price, spot};
    }
    return best;
  };
  const alone = new Map(lands.map((own) => [own, place(own, []).price]));
  const arrange = (order) => {
    const found = new Map();
    for (let round = 0; round < rounds; ++round) {
      for (const own of order) {
        found.delete(own);
        found.set(own, place(own, [...found].map(([land, {spot}]) => standingSign(land, spot))));
      }
    }
    return {found, price: [...found.values()].reduce((sum, {price}) => sum + price, 0)};
  };
  // Signs without any good place are placed first. Then other orders are tried, which begin with a sign that has lost
  // much.
  const order = [...lands].sort((one, other) => alone.get(other) - alone.get(one));
  let best = arrange(order);
  for (const loser of order.filter((own) => best.found.get(own).price > alone.get(own) + loss)) {
    const other = arrange([loser, ...order.filter((own) => own !== loser)]);
    if (other.price < best.price) best = other;
  }
  return lands.map((own) => best.found.get(own).spot);
}

export function middleOf({cities}) {
  return cities.reduce(([x, y], {at}) => [x + at[0] / cities.length, y + at[1] / cities.length], [0, 0]);
}

/** The cost of all that a sign hides or touches. Stops as soon as the cost reaches `most`. */
function priceOfRoom(sign, things, size, most) {
  const roomy = boxAround(sign.box);
  const looks = looksAt(sign.at, size);
  let price = 0;
  for (const thing of things) {
    if (price >= most) return price;
    if (Math.abs(thing.at[0] - sign.at[0]) > farAway || Math.abs(thing.at[1] - sign.at[1]) > farAway) continue;
    for (const look of looks) {
      const box = seenFrom(sign.at, thing, look);
      const shared = overlap(sign.box, box);
      const bad = thing.spare ? overSpare * shared :
                                (shared && touching + over * shared) + tooNear * overlap(roomy, box);
      price += bad / looks.length;
    }
  }
  return price;
}

function priceOfPaths(sign, ways) {
  return overWay * ways.filter(([x, y]) => x > sign[0] && x < sign[2] && y > sign[1] && y < sign[3]).length;
}

/** The area of colonists that a sign hides. */
function covered(sign, stands, size) {
  const near = stands.filter(([x, y]) => Math.abs(x - sign.at[0]) < farAway && Math.abs(y - sign.at[1]) < farAway);
  return near.reduce((sum, stand) => sum + coveredBy(sign, stand, size), 0);
}

/**
 * The cost of a place at which a sign seems to belong to another province, or to none. Stops as soon as the cost
 * reaches `most`.
 */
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

/** The box around a sign in which nothing else should be. */
const boxAround = ([left, bottom, right, top]) => [left - 0.3, bottom - 0.2, right + 0.3, top + 0.2];
const boardOf = ([width, height]) => [-width / 2, -height / 2, width / 2, height / 2];
const outside = (box, board) => areaOf(box) - overlap(box, board);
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

/**
 * Moves the signs of provinces a little where they cover colonists or waiting ships, but never farther onto a
 * neighbour's land.
 */
export function leaveColonists(provinces, things, stands, size) {
  const lands = provinces.map((province) => ({...province, bounds: boundsOf(province)}));
  const nearby = steps.filter((way) => Math.hypot(...way) < aside);
  const board = boardOf(size);
  for (const own of provinces) {
    const present = standingSign(own, own.header);
    const ships = things.filter(({spare}) => spare);
    if (covered(present, stands, size) === 0 && priceOfRoom(present, ships, size, Infinity) === 0) continue;
    const others = provinces.filter((other) => other !== own).map((other) => standingSign(other, other.header));
    const neighbours = lands.filter(({name}) => name !== own.name);
    const abroad = (spot) =>
        partsOf(signAt(own, spot)).filter((part) => neighbours.some((land) => holds(land, part))).length;
    const bearable = abroad(own.header);
    let best = {price: Infinity};
    for (const way of nearby) {
      const spot = add(own.header, way);
      if (abroad(spot) > bearable) continue;
      const sign = standingSign(own, spot);
      const hidden = covered(sign, stands, size);
      let price = Math.hypot(...way) + (hidden && touching + over * hidden);
      price += offTheBoard * outside(signAt(own, spot), board);
      if (price < best.price) price += priceOfRoom(sign, [...things, ...others], size, best.price - price);
      if (price < best.price) best = {price, spot};
    }
    own.header = best.spot;
  }
}
