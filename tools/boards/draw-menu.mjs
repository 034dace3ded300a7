// Draws the map behind the main menu from the largest board: node tools/boards/draw-menu.mjs writes
// assets/pictures/menu_map.svg.
import {readFileSync, writeFileSync} from 'node:fs';

const board = JSON.parse(readFileSync(new URL('../../assets/boards/DivoziduRevorav.json', import.meta.url)));
const [halfWidth, halfHeight] = board.size.map((length) => length / 2);
/** What is seen, in units of the board. The menu covers the left side, so the map goes on there. */
const view = {
  left: -45,
  top: -21.375,
  width: 76,
  height: 42.75
};
const ink = '#3a2a1c';

/** Land that ends at the edge of the board goes on to the edge of the picture. */
function beyond(value, half, margin) {
  return Math.abs(value) < half - 0.02 ? value : Math.sign(value) * (half + margin);
}
const at = ([x, y]) => `${x.toFixed(1)} ${(-y).toFixed(1)}`;
const stretched = ([x, y]) => at([beyond(x, halfWidth, 15), beyond(y, halfHeight, 2)]);
const closed = (rings) => rings.map((ring) => `M${ring.map(stretched).join('L')}Z`).join('');
const curve = (points) => `M${at(points[0])}C${points.slice(1).map(at).join(' ')}`;
const middle = (points) => points.length === 4 ?
    [0, 1].map((axis) => (points[0][axis] + 3 * points[1][axis] + 3 * points[2][axis] + points[3][axis]) / 8) :
    points[Math.floor(points.length / 6) * 3];

const lines = board.provinces.flatMap((province) => province.lines);
const cities = board.provinces.flatMap((province) => province.cities);
const isAtSea = (line) => line.draw === 'Sea' || line.draw === 'River';
const starts = new Set(board.starts.map((start) => start.at));

function route(line) {
  const look = isAtSea(line) ? 'stroke="#f3f7ee" stroke-opacity=".75" stroke-width=".13" stroke-dasharray=".1 .38"' :
                               'stroke="#9a4a2c" stroke-opacity=".8" stroke-width=".17" stroke-dasharray=".42 .2"';
  return `<path d="${curve(line.points)}" fill="none" stroke-linecap="round" ${look}/>`;
}

function stop(line) {
  const [x, y] = middle(line.points);
  return `<circle cx="${x.toFixed(1)}" cy="${(-y).toFixed(1)}" r=".2" fill="#f6ecd2" stroke="${
      isAtSea(line) ? '#2f6675' : '#9a4a2c'}" stroke-width=".09"/>`;
}

function city({name, at: [x, y]}) {
  const capital = starts.has(name);
  const disc = capital ?
      '<circle r=".72" fill="#b5482f" stroke="#f6ecd2" stroke-width=".16"/><circle r=".3" fill="#f2cf72"/>' :
      `<circle r=".42" fill="#f6ecd2" stroke="${ink}" stroke-width=".13"/>`;
  return `<g transform="translate(${x.toFixed(1)} ${(-y).toFixed(1)})">${disc}<text y="${
      capital ? 1.75 : 1.35}" class="city">${name}</text></g>`;
}

function province({name, header: [x, y], colors}) {
  return `<text x="${x.toFixed(1)}" y="${(-y).toFixed(1)}" class="province" fill="${colors[1]}">${name}</text>`;
}

function waters() {
  return [[2.3, '#588f9c'], [1.5, '#68a0aa'], [0.8, '#80b3b9'], [0.35, '#a0c8c8']].map(
      ([width, stroke]) =>
          `<use href="#coast" fill="none" stroke="${stroke}" stroke-width="${width}" stroke-linejoin="round"/>`);
}

const layers = [
  `<rect x="${view.left}" y="${view.top}" width="${view.width}" height="${view.height}" fill="url(#sea)"/>`,
  ...waters(),
  '<use href="#coast" fill="#eadcb8"/>',
  ...board.provinces.map(
      ({area, colors: [light, dark]}) => `<path d="${closed(area)}" fill="${
          light}" fill-opacity=".36" fill-rule="evenodd" stroke="${dark}" stroke-opacity=".45" stroke-width=".1"/>`),
  `<use href="#coast" fill="none" stroke="${ink}" stroke-width=".09" stroke-opacity=".8"/>`,
  ...board.provinces.map(province),
  ...lines.map(route),
  ...lines.map(stop),
  ...cities.map(city),
  `<rect x="${view.left}" y="${view.top}" width="${view.width}" height="${
      view.height}" filter="url(#grain)" opacity=".16"/>`,
  `<rect x="${view.left}" y="${view.top}" width="${view.width}" height="${view.height}" fill="url(#edge)"/>`,
];

writeFileSync(
    new URL('../../assets/pictures/menu_map.svg', import.meta.url),
    `<svg xmlns="http://www.w3.org/2000/svg" width="1920" height="1080" viewBox="${Object.values(view).join(' ')}">
<defs>
<linearGradient id="sea" x1="0" y1="0" x2=".3" y2="1"><stop stop-color="#6a9fa9"/><stop offset="1" stop-color="#427b8b"/></linearGradient>
<radialGradient id="edge" cx=".6" cy=".5" r=".75"><stop offset=".55" stop-color="#2a1c12" stop-opacity="0"/><stop offset="1" stop-color="#2a1c12" stop-opacity=".5"/></radialGradient>
<filter id="grain" x="0" y="0" width="1" height="1"><feTurbulence type="fractalNoise" baseFrequency=".035 .05" numOctaves="4" seed="7"/><feColorMatrix values="0 0 0 0 .25  0 0 0 0 .17  0 0 0 0 .1  0 0 0 2.2 -.8"/></filter>
<path id="coast" d="${closed(board.coast)}" fill-rule="evenodd"/>
</defs>
<style>text{text-anchor:middle;font-family:Quattrocento,serif;font-weight:bold}.city{font-size:.82px;fill:${
        ink};letter-spacing:.05px;paint-order:stroke;stroke:#f3e8cc;stroke-width:.2px;stroke-opacity:.7}.province{font-size:1.5px;letter-spacing:.35px;fill-opacity:.5}</style>
${layers.join('\n')}
</svg>
`);
