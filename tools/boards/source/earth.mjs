import {readFileSync} from 'node:fs';

// Heights and rivers of the earth, from Debian's packages ferret-datasets and marble-qt-data.

const heightFile = '/usr/share/ferret-vis/data/etopo5.cdf';
const riverFile = '/usr/share/marble/data/naturalearth/ne_50m_rivers_lake_centerlines.pn2';

/** Heights in metres, one for each twelfth of a degree. Rows begin at the south pole, and columns at Greenwich. */
const heights = {
  bytes: readFileSync(heightFile),
  start: 0xcd48,
  columns: 4320,
  rows: 2161,
};

function heightAtCell(column, row) {
  const {bytes, start, columns, rows} = heights;
  const index = Math.min(rows - 1, Math.max(0, row)) * columns + ((column % columns) + columns) % columns;
  return bytes.readFloatBE(start + index * 4);
}

/** The height of a place in metres above the sea, interpolated between the measured heights. */
export function heightAt([lon, lat]) {
  const [x, y] = [lon * 12, (lat + 90) * 12];
  const [column, row] = [Math.floor(x), Math.floor(y)];
  const weights = (t) =>
      [(1 - t) ** 3 / 6, (3 * t ** 3 - 6 * t ** 2 + 4) / 6, (-3 * t ** 3 + 3 * t ** 2 + 3 * t + 1) / 6, t ** 3 / 6];
  const [across, up] = [weights(x - column), weights(y - row)];
  let sum = 0;
  for (let i = 0; i < 4; ++i) {
    for (let j = 0; j < 4; ++j) sum += across[i] * up[j] * Math.max(0, heightAtCell(column + i - 1, row + j - 1));
  }
  return sum;
}

/** The great rivers as lines of longitudes and latitudes. */
export function greatRivers() {
  const bytes = readFileSync(riverFile);
  const unit = 120;  // units in a degree
  const rivers = [];
  let at = 6;
  const word = () => bytes.readInt16BE((at += 2) - 2);
  while (at < bytes.length) {
    const isGroup = bytes[at] === 4;
    at += 5;
    if (isGroup) {
      at += 1;
      continue;
    }
    const parts = bytes.readUInt32BE((at += 4) - 4);
    const line = [];
    for (let i = 0; i < parts; ++i) {
      const [lat, lon, followers] = [word(), word(), word()];
      line.push([lon / unit, lat / unit]);
      for (let k = 0; k < followers; ++k, at += 2) {
        line.push([(lon + bytes.readInt8(at + 1)) / unit, (lat + bytes.readInt8(at)) / unit]);
      }
    }
    rivers.push(line);
  }
  return rivers;
}
