import {flatten, standingPoint} from './curves.mjs';
import {covers, headerBox, nameBox} from './headers.mjs';
import {distance, pointAt} from './plane.mjs';

const clear = 1.95;  // what a colonist on a line keeps from cities and from colonists on other lines
// Nearer to a city, a line seems to end there. The lines around a place at sea can be reached from it.
const passing = 2.1;
const passingAtSea = 1.3;

/** Says what a player would stumble over, so that the gazetteer can be mended. */
export function judge({provinces, seaStarts, posts}) {
  const complaints = [];
  const cities = provinces.flatMap((province) => province.cities);
  const marks = [...cities, ...seaStarts, ...posts];
  const lines =
      provinces.flatMap((province) => province.lines)
          .map((line) => {
            const path = flatten(line.points);
            // Where the middle is taken, colonists stand a little beside it.
            const room = [0.25, 0.35, 0.5, 0.65, 0.75].map((share) => pointAt(path, share));
            return {name: `${line.start}-${line.end}`, path, spot: standingPoint(line), room};
          });
  const tooClose = (a, b, what, wanted = clear) => {
    const gap = distance(a, b);
    if (gap < wanted) complaints.push(`${what}: only ${gap.toFixed(2)} apart`);
  };
  lines.forEach((line, i) => {
    for (const mark of marks) tooClose(line.spot, mark.at, `colonist on ${line.name} and ${mark.name}`);
    for (const {name, header} of provinces) {
      if (covers(headerBox(name), header, line.spot))
        complaints.push(`colonist on ${line.name} stands on the header of ${name}`);
    }
    for (const {name, at} of cities) {
      if (line.room.every((spot) => covers(nameBox(name), at, spot)))
        complaints.push(`colonist on ${line.name} stands on the name of ${name}`);
    }
    for (const other of lines.slice(i + 1)) {
      tooClose(line.spot, other.spot, `colonists on ${line.name} and ${other.name}`);
      if (cross(line.path, other.path)) complaints.push(`${line.name} crosses ${other.name}`);
    }
    for (const mark of marks) {
      if (line.name.split('-').includes(mark.name)) continue;
      const gap = Math.min(...line.path.map((point) => distance(point, mark.at)));
      const least = seaStarts.includes(mark) ? passingAtSea : passing;
      if (gap < least) complaints.push(`${line.name} seems to reach ${mark.name}: only ${gap.toFixed(2)} apart`);
    }
  });
  return complaints;
}

function cross(one, other) {
  const side = (a, b, c) => (b[0] - a[0]) * (c[1] - a[1]) - (b[1] - a[1]) * (c[0] - a[0]);
  return one.slice(1).some((b, i) => other.slice(1).some((d, k) => {
    const [a, c] = [one[i], other[k]];
    return side(a, b, c) * side(a, b, d) < 0 && side(c, d, a) * side(c, d, b) < 0;
  }));
}
