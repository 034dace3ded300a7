import {add, distance, minus, within} from './plane.mjs';

const radius = 1;
const parts = [[0, 0], [-1.2, 0], [1.2, 0], [0, 1], [0, -1.4]];  // that should lie in the province

/** The name and the price below a mark, seen from its middle. Long names have smaller letters. */
export function nameBox({length}) {
  const half = Math.max(Math.min(0.285 * length, 3), 0.215 * length) + 0.15;
  return [-half, -2.7, half, -0.9];
}

/** How much room a province's token with its name takes, from its middle. */
export const headerBox = (name) => [-plate(name), -1.75, plate(name), 1];
const plate = (name) => Math.max(radius, 0.23 * name.length + 0.2);

/** Whether a colonist stands on a box around a place. */
export function covers([left, bottom, right, top], at, colonist) {
  const [x, y] = minus(colonist, at);
  const room = 0.25;
  return x > left - room && x < right + room && y > bottom - room && y < top + room;
}

/**
 * Finds the best spot for each header that the gazetteer has not pinned: within the province, clear of cities, their
 * names, lines, colonists and other headers.
 */
export function placeHeaders(provinces, obstacles, paths, colonists, [width, height]) {
  const taken = [...obstacles];
  for (const province of provinces.filter(({pinned}) => pinned.length)) {
    province.header = province.pinned[0].at;
    taken.push({at: province.header, radius, box: headerBox(province.name)});
  }
  const trodden = paths.flat();
  for (const province of provinces) {
    if (province.pinned.length) continue;
    let best = Infinity;
    const box = headerBox(province.name);
    const cities = province.cities.map((city) => city.at);
    const middle = cities.reduce(([x, y], at) => [x + at[0] / cities.length, y + at[1] / cities.length], [0, 0]);
    for (let x = -width / 2 + box[2] + 0.6; x <= width / 2 - box[2] - 0.6; x += 0.4) {
      for (let y = -height / 2 + 2.4; y <= height / 2 - 1.6; y += 0.4) {
        const spot = [x, y];
        const off = Math.min(...cities.map((at) => distance(at, spot)));
        if (off > 9) continue;
        let price = off * 0.25 + distance(spot, middle) * 0.15;
        for (const part of parts.map((part) => add(spot, part))) {
          if (!within(province.area, part)) price += provinces.some(({area}) => within(area, part)) ? 3 : 1.2;
        }
        for (const thing of taken) {
          price += 20 * overlap(spot, box, thing);
          price += Math.max(0, 3 - distance(spot, thing.at)) * 4;
        }
        for (const colonist of colonists) price += covers(box, spot, colonist) ? 25 : 0;
        if (price >= best) continue;
        const corners = [[0, 0], ...[-0.9, -0.45, 0, 0.45, 0.9].map((part) => [part * box[2], -1.3])].map(
            (corner) => add(spot, corner));
        const near = Math.min(...trodden.map((point) => Math.min(...corners.map((corner) => distance(corner, point)))));
        price += Math.max(0, 0.95 - near) * 11;
        if (price < best) [best, province.header] = [price, spot];
      }
    }
    taken.push({at: province.header, radius, box});
  }
}

function overlap(spot, box, {at, radius: top, box: other}) {
  const [dx, dy] = minus(at, spot);
  const wide = Math.min(box[2], other[2] + dx) - Math.max(box[0], other[0] + dx) + 0.3;
  const high = Math.min(box[3], top + dy) - Math.max(box[1], other[1] + dy) + 0.2;
  return wide > 0 && high > 0 ? Math.min(wide, 1) * Math.min(high, 1) : 0;
}
