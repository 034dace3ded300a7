import {deserts, forests} from '../nature/grounds.mjs';
import smallRivers from '../nature/rivers.mjs';
import summits from '../nature/summits.mjs';
import {lakes, straits} from '../nature/waters.mjs';

import {crop, landOf, projectionOf} from './coast.mjs';
import {greatRivers, heightAt} from './earth.mjs';
import {readGazetteer} from './gazetteer.mjs';
import {distance, round, simplify} from './plane.mjs';
import {stretch} from './stretch.mjs';

/**
 * The width of the neighbouring land that is shown on each side of a board, in board units, because screens are wider
 * than boards. If you change it, change game/cartography/Landscape.cpp, too.
 */
const beside = 9;
/** How far the land continues beyond the edge of the shown map, in board units. */
export const margin = 4;
/** The distance between neighbouring points of the stored ground, in board units. */
export const spacing = 0.25;

const meshSpacing = 0.5;
const meshMargin = 10;  // beyond the map, since stretching pulls land in
const kilometres = 6371 * Math.PI / 180;
const [lowest, steepest] =
    [200, 620];  // bounds for the relief that is drawn highest, in metres
const finest = [[50, 0.6], [22, 0.45], [0, 0]];  // above each scale, the least width of a river that is shown

/** The landscape of a board: its coasts and other waters, and the ground as {width, height, bytes}. */
export function makeLandscape(gazetteer) {
  const size = gazetteer.size ?? [62, 42];
  const map = [size[0] + 2 * beside, size[1]];
  const {view: {scale}} = gazetteer;
  const projection = projectionOf(gazetteer.view);
  const places = readGazetteer(gazetteer, projection.toBoard);

  const mesh = meshAround(map, (at) => natureAt(projection.toEarth(at), scale));
  raiseMountains(mesh);
  const least = finest.find(([from]) => scale > from)[1];
  const rivers = [
    ...greatRivers().filter((line) => !isCanal(line)).map((line) => ({width: 1, line})),
    ...Object.values(smallRivers).filter(([width]) => width >= least).map(widthAndLine),
  ].flatMap((water) => onBoard(water, projection, map));
  const lakesHere = Object.values(lakes).map(widthAndLine).flatMap((water) => onBoard(water, projection, map));
  const straitsHere = Object.values(straits)
                          .map((line) => ({width: 0, line: pairs(line)}))
                          .flatMap((water) => onBoard(water, projection, map));

  const companions = [...mesh.points, ...[...rivers, ...lakesHere, ...straitsHere].flatMap(({points}) => points)];
  const land = stretch(
      places, [...places.followers, ...companions], landOf(projection, map), size, gazetteer.apart ?? 5.4);
  const sheet = map.map((length) => length + 2 * margin);
  const drawn = ({width, points}) => ({width, points: simplify(points.map(({at}) => at), 0.03).map(round)});
  return {
    waters: {
      coast: crop(land, sheet, 0.04, 0.025).map((ring) => ring.map(round)),
      rivers: rivers.map(drawn),
      lakes: lakesHere.map(drawn).map(({width, points}) => ({width: Math.max(0.35, width / scale), points})),
      straits: straitsHere.map(drawn).map(({points}) => points),
    },
    ground: groundOf(mesh, sheet),
  };
}

const pairs = (numbers) => Array.from({length: numbers.length / 2}, (_, i) => numbers.slice(2 * i, 2 * i + 2));
const widthAndLine = ([width, ...line]) => ({width, line: pairs(line)});
const isCanal = (line) => line.every(([lon, lat]) => lon > 31.9 && lon < 33 && lat > 29.8 && lat < 31.5);

/** The pieces of a line that lie on the sheet, with points that the stretching can move. */
function onBoard({width, line}, projection, [boardWidth, boardHeight]) {
  const pieces = [];
  let piece = null;
  const isNear = ([x, y]) => Math.abs(x) < boardWidth / 2 + meshMargin && Math.abs(y) < boardHeight / 2 + meshMargin;
  for (const place of finely(line)) {
    const at = projection.toBoard(place);
    if (!isNear(at))
      piece = null;
    else if (piece)
      piece.push({at});
    else
      pieces.push(piece = [{at}]);
  }
  return pieces.filter((points) => points.length > 1).map((points) => ({width, points}));
}

/** Puts many points on a smooth curve through the points of a line. */
function finely(line) {
  const at = (i) => line[Math.min(line.length - 1, Math.max(0, i))];
  const points = [];
  for (let i = 0; i + 1 < line.length; ++i) {
    const parts = Math.ceil(distance(line[i], line[i + 1]) / 0.04);
    for (let k = 0; k < parts; ++k) points.push(spline([at(i - 1), at(i), at(i + 1), at(i + 2)], k / parts));
  }
  return [...points, line.at(-1)];
}

function spline([a, b, c, d], t) {
  return [0, 1].map(
      (i) => b[i] + t * (c[i] - a[i]) / 2 + t * t * (a[i] - 2.5 * b[i] + 2 * c[i] - d[i] / 2) +
          t ** 3 * (-a[i] + 3 * b[i] - 3 * c[i] + d[i]) / 2);
}

/** The ground at a place on earth: the relief in metres, and how wooded and how dry it is, from 0 to 1. */
function natureAt(place, scale) { return [reliefAt(place, scale), growthAt(forests, place), growthAt(deserts, place)]; }

/** How much the heights around a place differ, in metres. So a high plain has no relief. */
function reliefAt([lon, lat], scale) {
  const step = Math.min(15, Math.max(2.5, scale * 0.6)) / kilometres;
  const around = [];
  for (let dx = -2; dx <= 2; ++dx) {
    for (let dy = -2; dy <= 2; ++dy) {
      around.push(summitAt([lon + dx * step / Math.cos(lat * Math.PI / 180), lat + dy * step]));
    }
  }
  const mean = around.reduce((sum, height) => sum + height, 0) / around.length;
  return Math.sqrt(around.reduce((sum, height) => sum + (height - mean) ** 2, 0) / around.length);
}

function summitAt(place) {
  return summits.reduce(
      (height, [top, radius, lon, lat]) =>
          Math.max(height, top * Math.exp(-((kilometresBetween(place, [lon, lat]) / radius) ** 2))),
      heightAt(place));
}

function kilometresBetween([lon, lat], [x, y]) {
  return Math.hypot((lon - x) * Math.cos(lat * Math.PI / 180), lat - y) * kilometres;
}

/**
 * Converts the relief of all points to values from 0 to 1. The highest mountains of each board get 1, unless they are
 * very low.
 */
function raiseMountains({points}) {
  const reliefs = points.map(({values}) => values[0]).filter((relief) => relief > 5).sort((a, b) => a - b);
  const top = Math.min(steepest, Math.max(lowest, reliefs[Math.floor(reliefs.length * 0.95)]));
  for (const {values} of points) values[0] = Math.min(1, values[0] / top) ** 0.7;
}

/** How wooded or dry a place is, from 0 to 1. `grounds` are the forests or the deserts. */
function growthAt(grounds, place) {
  const bare = grounds.reduce(
      (bare, [strength, radius, lon, lat]) =>
          bare * (1 - strength * Math.exp(-((kilometresBetween(place, [lon, lat]) / radius) ** 2))),
      1);
  return 1 - bare;
}

function meshAround([width, height], valuesAt) {
  const [columns, rows] = [width, height].map((length) => Math.round((length + 2 * meshMargin) / meshSpacing) + 1);
  const corner = [-width / 2 - meshMargin, -height / 2 - meshMargin];
  const points = [];
  for (let row = 0; row < rows; ++row) {
    for (let column = 0; column < columns; ++column) {
      const at = [corner[0] + column * meshSpacing, corner[1] + row * meshSpacing];
      points.push({at, values: valuesAt(at)});
    }
  }
  return {columns, rows, points};
}

/** Draws the stretched mesh into an image, triangle by triangle. */
function groundOf({columns, rows, points}, sheet) {
  const [width, height] = sheet.map((length) => Math.round(length / spacing) + 1);
  const bytes = new Uint8Array(width * height * 3);
  const cellOf = ([x, y]) => [(x + sheet[0] / 2) / spacing, (sheet[1] / 2 - y) / spacing];
  const draw = (corners) => {
    const [a, b, c] = corners.map(({at}) => cellOf(at));
    const whole = (b[0] - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (b[1] - a[1]);
    const [left, right] =
        [Math.max(0, Math.ceil(Math.min(a[0], b[0], c[0]))), Math.min(width - 1, Math.max(a[0], b[0], c[0]))];
    const [top, bottom] =
        [Math.max(0, Math.ceil(Math.min(a[1], b[1], c[1]))), Math.min(height - 1, Math.max(a[1], b[1], c[1]))];
    for (let y = top; y <= bottom; ++y) {
      for (let x = left; x <= right; ++x) {
        const v = ((x - a[0]) * (c[1] - a[1]) - (c[0] - a[0]) * (y - a[1])) / whole;
        const w = ((b[0] - a[0]) * (y - a[1]) - (x - a[0]) * (b[1] - a[1])) / whole;
        if (v < -1e-6 || w < -1e-6 || v + w > 1 + 1e-6) continue;
        for (let i = 0; i < 3; ++i) {
          const value = corners[0].values[i] * (1 - v - w) + corners[1].values[i] * v + corners[2].values[i] * w;
          bytes[(y * width + x) * 3 + i] = Math.round(255 * value);
        }
      }
    }
  };
  for (let row = 0; row + 1 < rows; ++row) {
    for (let column = 0; column + 1 < columns; ++column) {
      const i = row * columns + column;
      draw([points[i], points[i + 1], points[i + columns]]);
      draw([points[i + 1], points[i + columns + 1], points[i + columns]]);
    }
  }
  return {width, height, bytes};
}
