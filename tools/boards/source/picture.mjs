
const ink = '#4a3826';
const parchment = '#efe4c8';
const lineStyles = {
  Land: {stroke: '#7a3f1d', 'stroke-width': 0.26, 'stroke-dasharray': '0.42 0.16'},
  Crossing: {stroke: '#7a3f1d', 'stroke-width': 0.24, 'stroke-dasharray': '0.01 0.42', 'stroke-linecap': 'round'},
  Sea: {stroke: '#1f5673', 'stroke-width': 0.2, 'stroke-dasharray': '0.5 0.22 0.02 0.22', 'stroke-linecap': 'round'},
  River: {stroke: '#1f5673', 'stroke-width': 0.2, 'stroke-dasharray': '0.5 0.22 0.02 0.22', 'stroke-linecap': 'round'},
};

const attributes = (values) => Object.entries(values).map(([name, value]) => ` ${name}="${value}"`).join('');
const tag = (name, values, content = '') => `<${name}${attributes(values)}>${content}</${name}>`;
const at = ([x, y]) => `${x.toFixed(2)},${(-y).toFixed(2)}`;
const closed = (rings) => rings.map((ring) => `M${ring.map(at).join('L')}Z`).join('');
const circle = ([x, y], r, values) => tag('circle', {cx: x, cy: -y, r, ...values});
const font = {
  'text-anchor': 'middle',
  'font-family': 'DejaVu Serif Condensed, serif',
  'font-weight': 'bold'
};

function text([x, y], size, fill, content) {
  return tag('text', {x, y: size * 0.36 - y, 'font-size': size, fill, ...font}, content);
}

export function boardToSvg(board) {
  const {size: [width, height], provinces, posts, seaStarts, bonusCoins, coast} = board;
  const lines = provinces.flatMap((province) => province.lines);
  const layers = [
    tag('rect', {x: -width / 2, y: -height / 2, width, height, fill: '#b9cfcd'}),
    ...waters(coast),
    tag('path', {d: closed(coast), fill: parchment, 'fill-rule': 'evenodd'}),
    ...provinces.map(provinceArea),
    tag('path', {d: closed(coast), fill: 'none', stroke: ink, 'stroke-width': 0.07}),
    tag('clipPath', {id: 'land'}, tag('path', {d: closed(coast), 'clip-rule': 'evenodd'})),
    tag('g', {'clip-path': 'url(#land)'}, lines.filter(({kind}) => kind === 'sea').map(bed).join('')),
    ...seaStarts.flatMap((place) => place.lines.map((index) => link(place.at, lines[index].stand))),
    ...lines.map(lineMark),
    ...provinces.flatMap((province) => province.cities.map((city) => cityMark(city, province, board.starts))),
    ...posts.map(({name, type, at}) => placeMark(at, name, type === 'Gold' ? '#d8b13c' : '#c9c2b4', '7')),
    ...seaStarts.map(({name, at}) => placeMark(at, name, '#7fb0c0', '⚓')),
    ...provinces.map(headerMark),
    ...(bonusCoins ? [placeMark(bonusCoins, '', '#d8b13c', '+2')] : []),
    frame(width, height, 0.25, 0.18),
    frame(width, height, 0.55, 0.06),
  ];
  const viewBox = [-width / 2, -height / 2, width, height].join(' ');
  return tag('svg', {xmlns: 'http://www.w3.org/2000/svg', viewBox}, layers.join('\n'));
}

function frame(width, height, inset, thickness) {
  const place = {x: inset - width / 2, y: inset - height / 2, width: width - 2 * inset, height: height - 2 * inset};
  return tag('rect', {...place, fill: 'none', stroke: ink, 'stroke-width': thickness});
}

function provinceArea({area, colors: [light, dark]}) {
  const fill = {fill: light, 'fill-opacity': 0.42, 'fill-rule': 'evenodd'};
  return tag('path', {d: closed(area), ...fill, stroke: dark, 'stroke-width': 0.12, 'stroke-opacity': 0.7});
}

/** The water below a line for ships, where the line leads through land. */
function bed({points}) {
  const stroke = {stroke: '#9fc0c4', 'stroke-width': 0.7, 'stroke-linecap': 'round'};
  return tag('path', {d: curve(points), fill: 'none', ...stroke});
}

/** The lines along the coasts, as in an engraving. */
function waters(coast) {
  return [[2.2, '#aac5c6'], [1.5, '#b9cfcd'], [1.35, '#9dbcbf'], [0.75, '#b3cbca'], [0.6, '#8fb0b5']].map(
      ([size, stroke]) =>
          tag('path', {d: closed(coast), fill: 'none', stroke, 'stroke-width': size, 'stroke-linejoin': 'round'}));
}

const link = (from, to) => tag('path', {
  d: `M${at(from)}L${at(to)}`,
  stroke: '#f4fbfa',
  'stroke-width': 0.16,
  'stroke-dasharray': '0.1 0.3',
  'stroke-linecap': 'round'
});

const curve = (points) => `M${at(points[0])}C${points.slice(1).map(at).join(' ')}`;

function lineMark(line) {
  const style = lineStyles[line.virtual ? 'Crossing' : line.draw];
  const path = {d: curve(line.points), fill: 'none'};
  const bed = tag('path', {...path, stroke: parchment, 'stroke-width': 0.46, 'stroke-opacity': 0.55});
  const ring = {fill: parchment, stroke: style.stroke, 'stroke-width': 0.1};
  const place = line.virtual ? '' : circle(line.stand, line.multiple ? 0.5 : 0.36, ring);
  return bed + tag('path', {...path, ...style}) + place;
}

function plate([x, y], name, fill, size) {
  const wide = name.length * size * 0.74 + size * 0.6;
  return tag('rect', {x: x - wide / 2, y: -y - size * 0.62, width: wide, height: size * 1.24, rx: size * 0.3, fill}) +
      text([x, y], size, '#fff8e6', name);
}

function cityMark(city, province, starts) {
  const {name, type, harbor, castle} = city;
  const start = starts.some((place) => place.at === name);
  const face = {fill: start ? '#e3c25a' : '#fbf5e4', stroke: ink, 'stroke-width': 0.12};
  const mark = castle ? tag('rect', {x: city.at[0] - 0.7, y: -city.at[1] - 0.7, width: 1.4, height: 1.4, ...face}) :
                        (start ? circle(city.at, 1.02, face) : '') + circle(city.at, 0.78, face);
  const sign = castle ? '♜' : type === 'Capital' ? '★' : type;
  return mark + text(city.at, 0.95, ink, sign) +
      (harbor ? text([city.at[0] + 1.05, city.at[1] + 0.5], 0.9, '#1f5673', '⚓') : '') +
      plate([city.at[0], city.at[1] - 1.25], name, province.colors[0], 0.56);
}

function placeMark(spot, name, fill, sign) {
  return circle(spot, 0.95, {fill, stroke: ink, 'stroke-width': 0.14}) + text(spot, 0.95, ink, sign) +
      (name ? plate([spot[0], spot[1] - 1.35], name, '#33474f', 0.52) : '');
}

function headerMark({name, header: [x, y], colors, post, bonusFood, freeChoice}) {
  const shield = `M${at([x - 0.8, y + 0.85])}L${at([x + 0.8, y + 0.85])}L${at([x + 0.8, y - 0.2])}` +
      `Q${at([x + 0.7, y - 0.8])} ${at([x, y - 1.05])}Q${at([x - 0.7, y - 0.8])} ${at([x - 0.8, y - 0.2])}Z`;
  const sign = bonusFood >= 0 ? String(bonusFood + 1) : freeChoice ? '?' : post !== 'NoType' ? '✦' : '';
  return tag('path', {d: shield, fill: colors[1], stroke: '#fff8e6', 'stroke-width': 0.1}) +
      text([x, y + 0.1], 0.9, '#fff8e6', sign) + plate([x, y - 1.3], name, colors[1], 0.6);
}
