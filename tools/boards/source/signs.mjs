import {add, randomFrom, within} from './plane.mjs';
import {overlap, signAt} from './room.mjs';
import {coveredBy, looksAt, seenFrom, standingSign} from './sight.mjs';

/** How far from the middle of its province a sign may stand, and the steps in which a place is looked for. */
const reach = 16;
const step = 0.3;
/** Things at a greater distance than this never touch a sign. */
const farAway = 12;
/** The width of the squares in which the land of a province is counted. */
const square = 0.25;

// The costs of a bad place for a sign. The first ones are for what it touches. Areas are in square units of the board.
const touching = 30;
const over = 60;
const tooNear = 3;
const overColonist = 16;
const overSpare = 2;
const overWay = 1.4;
const offTheBoard = 200;
// The costs of a place at which a sign seems to belong to another province, or to none.
const away = 0.5;
const onAnother = 30;
const onAnotherOnly = 100;
const besideItsLand = 12;
const gapToItsCity = 1;
const asNearToAnotherCity = 6;
/** By how much the cities of another province must be farther away, so that nobody takes the sign for its sign. */
const plainlyNearer = 1.5;
/** The most that a sign's place may cost more than its best place, so that other signs have room. */
const bearable = 60;
/** How many orders are tried in which the signs are placed, and how often each sign is placed in one of them. */
const trials = 60;
const rounds = 3;

const steps = [];
for (let x = -reach; x <= reach; x += step) {
  for (let y = -reach; y <= reach; y += step) steps.push([x, y]);
}

/**
 * Finds the best places for the signs of all provinces: near their cities, on their land, and beside all things,
 * colonists and other signs.
 */
export function placeSigns(provinces, things, stands, ways, size) {
  const lands = provinces.map((province) => landCounter(province.area, size));
  const choices = provinces.map((own) => choicesFor(own, provinces, lands, things, stands, ways, size));
  const random = randomFrom(provinces[0].name);
  let best = {price: Infinity};
  for (let trial = 0; trial < trials; ++trial) {
    const order = provinces.map((_, i) => ({i, rank: random()})).sort((one, other) => one.rank - other.rank);
    const found = arrange(provinces, choices, order.map(({i}) => i), size);
    if (found.price < best.price) best = found;
  }
  return best.spots;
}

/** Places the signs in this order, each beside those that have a place already. In later rounds, these make room. */
function arrange(provinces, choices, order, size) {
  const signs = provinces.map(() => null);
  let price = 0;
  for (let round = 0; round < rounds; ++round) {
    price = 0;
    for (const i of order) {
      const others = signs.filter((sign, k) => sign && k !== i);
      let best = {price: Infinity};
      for (const {price: alone, spot} of choices[i]) {
        if (alone >= best.price) break;
        const sign = standingSign(provinces[i], spot);
        const price = alone + priceOfRoom(sign, others, size, best.price - alone);
        if (price < best.price) best = {price, sign};
      }
      signs[i] = best.sign;
      price += best.price;
    }
  }
  return {price, spots: signs.map(({at}) => at)};
}

export function middleOf({cities}) {
  return cities.reduce(([x, y], {at}) => [x + at[0] / cities.length, y + at[1] / cities.length], [0, 0]);
}

/** The places for a sign that come into question, each with its cost without other signs. The best one is the first. */
function choicesFor(own, provinces, lands, things, stands, ways, size) {
  if (own.sign) return [{price: 0, spot: own.sign}];
  const middle = middleOf(own);
  const board = [-size[0] / 2, -size[1] / 2, size[0] / 2, size[1] / 2];
  const spots = steps.map((way) => {
    const spot = add(middle, way);
    const sign = signAt(own, spot);
    const outside = areaOf(sign) - overlap(sign, board);
    return {
      spot,
      price: offTheBoard * outside + away * Math.hypot(...way) + priceOfMeaning(sign, own, provinces, lands)
    };
  });
  spots.sort((one, other) => one.price - other.price);
  let most = Infinity;
  const choices = [];
  for (const {spot, price: meaning} of spots) {
    if (meaning >= most) break;
    const sign = standingSign(own, spot);
    let price = meaning + priceOfPaths(signAt(own, spot), ways) + overColonist * covered(sign, stands, size);
    if (price < most) price += priceOfRoom(sign, things, size, most - price);
    if (price >= most) continue;
    choices.push({spot, price});
    most = Math.min(most, price + bearable);
  }
  return choices.sort((one, other) => one.price - other.price);
}

/**
 * The cost of all that a sign hides or touches. Of the checked places on the screen, the worst one counts. Stops as
 * soon as the cost reaches `most`.
 */
function priceOfRoom(sign, things, size, most) {
  const roomy = widened(sign.box, 0.3, 0.2);
  const looks = looksAt(sign.at, size);
  let price = 0;
  for (const thing of things) {
    if (price >= most) return price;
    if (Math.abs(thing.at[0] - sign.at[0]) > farAway || Math.abs(thing.at[1] - sign.at[1]) > farAway) continue;
    price += Math.max(...looks.map((look) => {
      const box = seenFrom(sign.at, thing, look);
      const shared = overlap(sign.box, box);
      return thing.spare ? overSpare * shared : (shared && touching + over * shared) + tooNear * overlap(roomy, box);
    }));
  }
  return price;
}

const priceOfPaths = ([left, bottom, right, top], ways) =>
    overWay * ways.filter(([x, y]) => x > left && x < right && y > bottom && y < top).length;

/** The area of colonists that a sign hides. */
function covered(sign, stands, size) {
  const near =
      stands.filter(({at: [x, y]}) => Math.abs(x - sign.at[0]) < farAway && Math.abs(y - sign.at[1]) < farAway);
  return near.reduce((sum, stand) => sum + coveredBy(sign, stand, size), 0);
}

/** The cost of a place at which a sign seems to belong to another province, or to none. */
function priceOfMeaning(sign, own, provinces, lands) {
  const gapTo = ({cities}) => Math.min(...cities.map(({at}) => gapBetween(sign, at)));
  const gap = gapTo(own);
  const others = Math.min(...provinces.filter((province) => province !== own).map(gapTo));
  const shares = lands.map((land) => land(sign) / areaOf(sign));
  const share = shares[provinces.indexOf(own)];
  const foreign = shares.reduce((sum, part) => sum + part, -share);
  return gapToItsCity * gap ** 2 + asNearToAnotherCity * Math.max(gap + plainlyNearer - others, 0) +
      (share > 0 ? onAnother : onAnotherOnly) * foreign + besideItsLand * (1 - share);
}

const areaOf = ([left, bottom, right, top]) => (right - left) * (top - bottom);
const widened = ([left, bottom, right, top], aside, up) => [left - aside, bottom - up, right + aside, top + up];
const gapBetween = ([left, bottom, right, top], [x, y]) =>
    Math.hypot(Math.max(left - x, x - right, 0), Math.max(bottom - y, y - top, 0));

/** Returns a function that returns how much of this land lies in a box. */
function landCounter(area, [width, height]) {
  const [columns, rows] = [width, height].map((length) => Math.ceil(length / square));
  const sums = Array.from({length: rows + 1}, () => new Float64Array(columns + 1));
  for (let row = 0; row < rows; ++row) {
    for (let column = 0; column < columns; ++column) {
      const spot = [(column + 0.5) * square - width / 2, (row + 0.5) * square - height / 2];
      const here = within(area, spot) ? square * square : 0;
      sums[row + 1][column + 1] = here + sums[row][column + 1] + sums[row + 1][column] - sums[row][column];
    }
  }
  const index = (at, length, most) => Math.min(Math.max(Math.round((at + length / 2) / square), 0), most);
  return ([left, bottom, right, top]) => {
    const [start, end] = [left, right].map((x) => index(x, width, columns));
    const [low, high] = [bottom, top].map((y) => index(y, height, rows));
    return sums[high][end] - sums[low][end] - sums[high][start] + sums[low][start];
  };
}
