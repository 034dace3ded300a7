import {geoArea, geoAzimuthalEqualArea, geoPath} from 'd3-geo';
import {readFileSync} from 'node:fs';
import {createRequire} from 'node:module';
import clipping from 'polygon-clipping';
import {feature} from 'topojson-client';

import {distance, mix, ringArea, simplifyRing} from './plane.mjs';

const earthRadius = 6371;
const around = 14;  // board units beyond the frame, from which stretching may pull land in

const atlas = JSON.parse(readFileSync(createRequire(import.meta.url).resolve('world-atlas/land-10m.json')));
// A few tiny islands of the atlas have points in the wrong order, so that they would cover the whole earth except the
// island.
const world = feature(atlas, atlas.objects.land)
                  .features.flatMap(({geometry}) => geometry.coordinates)
                  .map((coordinates) => ({type: 'Polygon', coordinates}))
                  .filter((polygon) => geoArea(polygon) < 2 * Math.PI);

/** Turns longitude and latitude into board units, with the view's centre at the origin unless it is shifted. */
export function projectionOf({center: [lon, lat], scale, tilt = 0, shift = [0, 0]}) {
  const project = geoAzimuthalEqualArea().rotate([-lon, -lat, tilt]).scale(earthRadius / scale).translate(shift);
  return {
    project,
    toBoard: (place) => {
      const [x, y] = project(place);
      return [x, -y];
    },
    toEarth: ([x, y]) => project.invert([x, -y]),
  };
}

/** The land around a view, as rings whose points lie close enough to each other to be bent. */
export function landOf(projection, [width, height]) {
  const rings = [];
  projection.project.clipExtent(
      [[-width / 2 - around, -height / 2 - around], [width / 2 + around, height / 2 + around]]);
  const pen = {
    moveTo: (x, y) => rings.push([[x, -y]]),
    lineTo: (x, y) => rings.at(-1).push([x, -y]),
    closePath: () => {},
  };
  geoPath(projection.project, pen)({type: 'GeometryCollection', geometries: world});
  projection.project.clipExtent(null);
  return rings.filter((ring) => Math.abs(ringArea(ring)) > 0.03).map((ring) => divide(simplifyRing(ring, 0.03), 0.7));
}

function divide(ring, longest) {
  return ring.flatMap((point, i) => {
    const next = ring[(i + 1) % ring.length];
    const parts = Math.ceil(distance(point, next) / longest);
    return Array.from({length: Math.max(1, parts)}, (_, k) => mix(point, next, k / parts));
  });
}

/** Cuts off what lies outside of the frame of the board. */
export function crop(rings, [width, height], speck, tolerance) {
  const [x, y] = [width / 2, height / 2];
  return outlines(clipping.intersection(evenOdd(rings), [[[-x, -y], [x, -y], [x, y], [-x, y]]]), speck, tolerance);
}

/** Converts rings to polygons of the clipping library. A ring within another one becomes a hole. */
export const evenOdd = (rings) => clipping.xor(...rings.map((ring) => [ring]));

/** Converts polygons of the clipping library to rings, and leaves out those whose area is at most `speck`. */
export function outlines(polygons, speck = 0.1, tolerance = 0.06) {
  return polygons.flat()
      .map((ring) => simplifyRing(ring.slice(0, -1), tolerance))
      .filter((ring) => ring.length > 2 && Math.abs(ringArea(ring)) > speck);
}
