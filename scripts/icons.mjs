import { readFileSync, writeFileSync } from 'node:fs';
import { Resvg } from '@resvg/resvg-js';

/** Draws the app's icons from the logo: `node scripts/icons.mjs`, after the logo has changed. */
const folder = new URL('../public/', import.meta.url);
const logo = readFileSync(new URL('logo.svg', folder), 'utf8');

/** A maskable icon fills the square, and keeps its sign within the middle 80 %. */
const maskable = logo
  .replace('rx="27"', '')
  .replace(/<rect x="1.5"[^>]*>/, '')
  .replace('<path ', '<path transform="translate(11.5 11.5) scale(.76)" ');

const ICONS = [
  ['i32', logo, 32],
  ['i96', logo, 96],
  ['i180', maskable, 180],
  ['i192', logo, 192],
  ['i512', logo, 512],
  ['m512', maskable, 512],
];

for (const [name, svg, size] of ICONS) {
  const picture = new Resvg(svg, { fitTo: { mode: 'width', value: size } }).render();
  writeFileSync(new URL(`icons/${name}.png`, folder), picture.asPng());
}
