/**
 * Draws the hand that slams the winning domino: once carrying the tile, once pressing it down. The two
 * pictures are committed: run this only after changing the drawing.
 *
 *   node scripts/hand.mjs
 */
import { mkdirSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { chromium } from 'playwright-core';
import { ensureChromium } from './chromium.mjs';

const TARGET = fileURLToPath(new URL('../src/games/domino/table/motion/hand/', import.meta.url));
/** Twice as big as they are shown. */
const [WIDTH, HEIGHT] = [494, 808];
/** The drawing's own units, in which the tile lies under x 95 to 151 and y 7 to 115. */
const VIEW = '0 0 246.7 404';
const QUALITY = 0.6;

const INK = '#2b1207';
const LINE = 7;

/**
 * A finger from its knuckle to its tip, as a thick bent line: knuckle, two points it bends towards, tip.
 * `nail` is left out where it can't be seen.
 */
const POSES = {
  carry: {
    behind: [
      { way: [204, 268, 224, 246, 226, 214, 208, 190], wide: 31 },
      { way: [186, 250, 222, 216, 222, 172, 194, 142], wide: 36 },
      { way: [156, 238, 206, 196, 212, 140, 172, 104], wide: 38 },
      { way: [112, 246, 140, 204, 194, 130, 160, 58], wide: 39, nail: true },
    ],
    thumb: { way: [76, 312, 34, 268, 36, 176, 86, 94], wide: 43, nail: true },
  },
  press: {
    behind: [
      { way: [212, 268, 220, 232, 223, 200, 221, 168], wide: 31, nail: true },
      { way: [184, 248, 190, 200, 190, 156, 186, 116], wide: 36, nail: true },
      { way: [104, 248, 98, 190, 102, 140, 106, 88], wide: 38, nail: true },
      { way: [144, 240, 146, 180, 146, 130, 145, 76], wide: 39, nail: true },
    ],
    thumb: { way: [78, 316, 46, 290, 28, 252, 26, 208], wide: 42, nail: true },
  },
};

const pathOf = ([x, y, ...bends]) => `M${x} ${y}C${bends.join(' ')}`;

const finger = ({ way, wide, nail }) => {
  const path = pathOf(way);
  const [fromX, fromY, tipX, tipY] = way.slice(4);
  const turn = (Math.atan2(tipY - fromY, tipX - fromX) * 180) / Math.PI + 90;
  const onFinger = `translate(${tipX} ${tipY}) rotate(${turn})`;
  return `
    <path d="${path}" stroke="${INK}" stroke-width="${wide + LINE * 2}"/>
    <path d="${path}" stroke="url(#skin)" stroke-width="${wide}"/>
    <path d="${path}" stroke="#f4c08a" stroke-opacity=".55" stroke-width="${wide * 0.26}"
      transform="translate(${-wide * 0.2} ${wide * 0.05})"/>
    <g transform="${onFinger}">
      ${nail ? `<rect x="${-wide * 0.25}" y="${-wide * 0.38}" width="${wide * 0.5}" height="${wide * 0.56}" rx="${wide * 0.22}" fill="#ffdcb4" stroke="#8a4a22" stroke-width="2.4"/>` : ''}
      <path d="M${-wide * 0.24} ${wide * 0.82}q${wide * 0.24} 5 ${wide * 0.48} 0" stroke="#8a4a22" stroke-width="3"/>
    </g>`;
};

const BACK =
  'M82 262C84 226 112 214 146 214C184 214 222 232 230 268C234 302 208 326 194 372L92 372C84 344 58 330 62 300C64 284 80 280 82 262Z';

const knuckle = (x, y) =>
  `<path d="M${x - 11} ${y}q11 -9 22 0" stroke="#8a4a22" stroke-width="3.4"/>`;

/** A sleeve with a brass hem: somebody dressed up for this evening. The style sheet continues it. */
const SLEEVE = `
  <path d="M70 352L218 352L225 424L63 424Z" fill="url(#cloth)" stroke="${INK}" stroke-width="${LINE}"/>
  <path d="M98 378l-3 40M128 378l-1 40M160 378l1 40M190 378l3 40" stroke="#0b3d3a" stroke-width="5"/>
  <path d="M70 340H218a8 8 0 0 1 8 8v10a8 8 0 0 1-8 8H70a8 8 0 0 1-8-8v-10a8 8 0 0 1 8-8Z"
    fill="url(#brass)" stroke="${INK}" stroke-width="${LINE}"/>`;

const GRADIENTS = {
  // The lamp hangs over the table: what is nearer to it is lighter.
  skin: ['#e2a46c', '#b06d3c'],
  cloth: ['#1d7f76', '#0f5450'],
  brass: ['#fbe3ac', '#b97f35'],
};

const drawing = ({ behind, thumb }) => `
  <svg xmlns="http://www.w3.org/2000/svg" viewBox="${VIEW}" width="${WIDTH}" height="${HEIGHT}">
    <defs>${Object.entries(GRADIENTS)
      .map(
        ([id, [from, to]]) => `
      <linearGradient id="${id}" gradientUnits="userSpaceOnUse" x1="60" y1="40" x2="170" y2="400">
        <stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/>
      </linearGradient>`,
      )
      .join('')}</defs>
    <g fill="none" stroke-linecap="round" stroke-linejoin="round">
      <path d="${BACK}" fill="url(#skin)" stroke="${INK}" stroke-width="${LINE * 2}"/>
      ${behind.map(finger).join('')}
      <path d="${BACK}" fill="url(#skin)"/>
      ${finger(thumb)}
      ${[
        [108, 250],
        [145, 240],
        [182, 250],
        [210, 272],
      ]
        .map(([x, y]) => knuckle(x, y))
        .join('')}
      <path d="M112 268q8 36 6 62M146 262v62M180 270q-10 30 -10 56" stroke="#8a4a22" stroke-opacity=".35" stroke-width="4"/>
      ${SLEEVE}
    </g>
  </svg>`;

mkdirSync(TARGET, { recursive: true });
const browser = await chromium.launch({ executablePath: ensureChromium(), args: ['--no-sandbox'] });
try {
  const page = await browser.newPage();
  for (const [name, pose] of Object.entries(POSES)) {
    const data = await page.evaluate(
      async ([svg, width, height, quality]) => {
        const image = new Image();
        image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
        await image.decode();
        const canvas = Object.assign(document.createElement('canvas'), { width, height });
        canvas.getContext('2d').drawImage(image, 0, 0, width, height);
        return canvas.toDataURL('image/webp', quality);
      },
      [drawing(pose), WIDTH, HEIGHT, QUALITY],
    );
    const bytes = Buffer.from(data.split(',')[1], 'base64');
    writeFileSync(`${TARGET}${name}.webp`, bytes);
    console.log(`${name}.webp  ${(bytes.length / 1024).toFixed(1)} KB`);
  }
} finally {
  await browser.close();
}
