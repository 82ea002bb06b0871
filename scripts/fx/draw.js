/**
 * Draws the pictures of `public/fx/` in a browser page, with the lock-in scene's own lightning. All of them
 * are light on black: the app lays them over a card so that the black disappears.
 */

import { seededRandom } from '/src/domain/base/seededRandom.ts';
import { strokeBolt } from '/src/effects/scene/drawBolts.ts';
import { boltBetween } from '/src/effects/scene/lightning.ts';
import { displaceMidpoints } from '/src/effects/scene/seam.ts';
import { context2d, makeCanvas, valueNoise } from '/src/effects/scene/textures.ts';

const createCanvas = (width, height) => {
  const canvas = makeCanvas(width, height);
  const context = context2d(canvas);
  context.lineCap = 'round';
  context.lineJoin = 'round';
  return { canvas, context };
};

/** Adds what `draw` paints, sharp and with two halos round it. */
const withHalo = (target, draw, halos) => {
  const { width, height } = target.canvas;
  // The strokes are painted once on a transparent layer, then laid over the target once per halo.
  // As draw runs only once, it may use up random numbers or add to a sum.
  const layer = createCanvas(width, height);
  layer.context.globalCompositeOperation = 'lighter';
  draw(layer.context);
  target.globalCompositeOperation = 'lighter';
  for (const [blur, strength] of halos) {
    target.filter = blur ? `blur(${blur}px)` : 'none';
    target.globalAlpha = strength;
    target.drawImage(layer.canvas, 0, 0);
  }
  // The filter and the strength are reset, but the target stays in 'lighter': what a caller paints
  // next is added to the light, unless it sets another mode.
  target.filter = 'none';
  target.globalAlpha = 1;
};

const black = context => {
  context.globalCompositeOperation = 'source-over';
  context.fillStyle = '#000';
  context.fillRect(0, 0, context.canvas.width, context.canvas.height);
};

/* ---- The lightning over a card that locks ---- */

export const FOOTAGE = { width: 480, height: 384, fps: 30, seconds: 2 };

const VIOLET = [150, 130, 255];
const BLUE = [110, 170, 255];
const WHITE = [225, 235, 255];

/** Start in seconds, life in seconds, where from and to (share of the frame), colour, size. */
const STRIKES = [
  {
    at: 0.13,
    life: 0.5,
    from: [0.56, -0.05],
    to: [0.47, 1.05],
    color: WHITE,
    size: 1.25,
    forks: 9,
  },
  { at: 0.2, life: 0.42, from: [0.1, -0.05], to: [0.36, 0.75], color: BLUE, size: 0.8, forks: 7 },
  {
    at: 0.23,
    life: 0.45,
    from: [0.92, -0.05],
    to: [0.62, 0.8],
    color: VIOLET,
    size: 0.8,
    forks: 7,
  },
  { at: 0.43, life: 0.22, from: [0.74, -0.05], to: [0.97, 0.62], color: BLUE, size: 0.5, forks: 5 },
  { at: 0.5, life: 0.24, from: [0.22, 1.05], to: [0.03, 0.3], color: VIOLET, size: 0.5, forks: 5 },
  { at: 0.8, life: 0.2, from: [-0.02, 0.2], to: [0.3, 0.02], color: BLUE, size: 0.42, forks: 4 },
  {
    at: 0.98,
    life: 0.22,
    from: [1.02, 0.55],
    to: [0.76, 0.98],
    color: VIOLET,
    size: 0.42,
    forks: 4,
  },
  { at: 1.16, life: 0.2, from: [-0.02, 0.8], to: [0.26, 1.02], color: BLUE, size: 0.42, forks: 4 },
  { at: 1.39, life: 0.4, from: [0.2, -0.05], to: [0.47, 0.52], color: BLUE, size: 0.8, forks: 6 },
  {
    at: 1.41,
    life: 0.4,
    from: [0.84, -0.05],
    to: [0.53, 0.52],
    color: VIOLET,
    size: 0.8,
    forks: 6,
  },
  {
    at: 1.48,
    life: 0.42,
    from: [0.54, -0.05],
    to: [0.46, 1.05],
    color: WHITE,
    size: 1.1,
    forks: 8,
  },
];

/**
 * Brightness per step of 1/24 s, repeated after eight steps, a third of a second.
 */
const FLICKER = [1, 0.5, 0.95, 0.35, 0.7, 0.25, 0.45, 0.2];

/**
 * Paints one strike as it looks at second t and returns how much light it gives, or 0 outside its
 * life. The first strike at frame 10: t is 0.333, age 0.203, step 4, flicker 0.7, fade 1 - 0.407²
 * = 0.835. That makes a strength of 0.58 and, times its size of 1.25, a light of 0.73.
 */
const drawStrike = (context, strike, index, t) => {
  const age = t - strike.at;
  if (age < 0 || age > strike.life) return 0;
  const step = Math.floor(age * 24);
  const { width, height } = context.canvas;
  // Every other flicker takes a new way down.
  const random = seededRandom(900 + index * 37 + Math.floor(step / 2));
  // Shares outside 0 to 1 lie beyond the picture, so bolts come in from outside: [0.56, -0.05] is
  // 269 px across and 19 px above the top.
  const place = ([x, y]) => [x * width, y * height];
  const bolt = boltBetween(random, place(strike.from), place(strike.to), {
    rough: 0.24,
    depth: 7,
    forks: strike.forks,
  });
  const strength = FLICKER[step % FLICKER.length] * (1 - (age / strike.life) ** 2);
  strokeBolt(context, bolt, strike.color, strike.size * 0.8, strength);
  return strength * strike.size;
};

/**
 * Every frame is drawn from its number alone, without the one before; the seeds keep a bolt's path
 * the same from frame to frame. Frame 3 (0.1 s) is still black, frame 4 (0.133 s) shows the first
 * strike.
 */
export const drawFootage = frame => {
  const { width, height, fps } = FOOTAGE;
  const { canvas, context } = createCanvas(width, height);
  black(context);
  const t = frame / fps;
  let power = 0;
  withHalo(
    context,
    layer => {
      STRIKES.forEach((strike, index) => {
        power += drawStrike(layer, strike, index, t);
      });
    },
    [
      [0, 1],
      [7, 0.9],
      [26, 0.9],
    ],
  );
  // The sky above lights up with the bolts.
  const sky = context.createRadialGradient(width / 2, -60, 0, width / 2, -60, height * 0.95);
  sky.addColorStop(0, `rgba(120,140,255,${Math.min(0.6, 0.2 * power)})`);
  sky.addColorStop(1, 'rgba(60,60,180,0)');
  context.fillStyle = sky;
  context.fillRect(0, 0, width, height);
  // The halves of the card move beneath, so the light must not end in a line.
  const sides = context.createLinearGradient(0, 0, width, 0);
  for (const [place, grey] of [
    [0, 0],
    [0.1, 255],
    [0.9, 255],
    [1, 0],
  ]) {
    sides.addColorStop(place, `rgb(${grey},${grey},${grey})`);
  }
  // Multiplying by white changes nothing and by black leaves black, so the light fades over the
  // outer 48 px on the left and right. This has to come last, or later light would reach the edge
  // again.
  context.globalCompositeOperation = 'multiply';
  context.fillStyle = sides;
  context.fillRect(0, 0, width, height);
  return canvas.toDataURL('image/png');
};

/* ---- The crackling frame of a charged card ---- */

/** The frame reaches 5 % and 11 % beyond the card on each side. */
const FRAME = { width: 660, height: 588, insetX: 0.05 / 1.1, insetY: 0.11 / 1.22, corner: 38 };

const framePath = () => {
  const { width, height, insetX, insetY, corner } = FRAME;
  // The insets are shares of the whole picture: 660 × 0.05 / 1.1 = 30 px at the sides and about 53
  // px above and below, which leaves a card of 600 × 482.
  const [left, top] = [width * insetX, height * insetY];
  const [right, bottom] = [width - left, height - top];
  const points = [];
  // Five points on a quarter circle, clockwise on the screen because y grows downwards. The
  // straight sides come about by themselves, from the end of one corner to the start of the next.
  const arc = (x, y, from) => {
    for (let step = 0; step <= 4; step++) {
      const angle = from + (step / 4) * (Math.PI / 2);
      points.push([x + Math.cos(angle) * corner, y + Math.sin(angle) * corner]);
    }
  };
  arc(left + corner, top + corner, Math.PI);
  arc(right - corner, top + corner, Math.PI * 1.5);
  arc(right - corner, bottom - corner, 0);
  arc(left + corner, bottom - corner, Math.PI / 2);
  return [...points, points[0]];
};

/** Cuts the long sides into pieces, so that a jagged line stays near the border. */
const pieces = path =>
  path.flatMap((to, place) => {
    const from = path[place - 1];
    if (!from) return [to];
    // Pieces of about 60 px: the top side of 524 px is cut into nine. The steps in a corner are
    // about 15 px, which rounds to 0, so the minimum of one keeps them.
    const count = Math.max(1, Math.round(Math.hypot(to[0] - from[0], to[1] - from[1]) / 60));
    return Array.from({ length: count }, (_, piece) => {
      const part = (piece + 1) / count;
      return [from[0] + (to[0] - from[0]) * part, from[1] + (to[1] - from[1]) * part];
    });
  });

const crackle = (random, path, reach) =>
  pieces(path).flatMap((to, place, all) => {
    const from = all[place - 1];
    // The first point of a piece is the last of the piece before, so it is dropped.
    return from ? displaceMidpoints(random, from, to, reach, 4).slice(1) : [to];
  });

export const drawFrame = () => {
  const { width, height } = FRAME;
  const { canvas, context } = createCanvas(width, height);
  // With a fixed seed each run gives the same picture. The order of the random() calls is part of
  // it: one more call changes everything drawn after it.
  const random = seededRandom(77);
  black(context);
  withHalo(
    context,
    layer => {
      // The further a line strays from the border, the thinner and fainter it is.
      for (const [reach, size, strength, color] of [
        [9, 0.62, 0.9, BLUE],
        [20, 0.36, 0.7, VIOLET],
        [30, 0.24, 0.55, WHITE],
      ]) {
        const strokes = [{ pts: crackle(random, framePath(), reach), w: 1 }];
        strokeBolt(layer, strokes, color, size, strength);
      }
      // Small arcs leap off the border, most of them outwards.
      const path = pieces(framePath());
      for (let spark = 0; spark < 44; spark++) {
        const [x, y] = path[Math.floor(random() * path.length)];
        const out = random() < 0.7 ? 1 : -0.6;
        const length = 12 + random() * 26;
        const dx = (x - width / 2) / (width / 2);
        const dy = (y - height / 2) / (height / 2);
        // The larger share of the way from the centre tells which border the point is on. At (30,
        // 294) dx is -0.91 and dy 0: the left side, so an outward spark of 20 px ends at x 10, and
        // up to 30 px higher or lower.
        const isSide = Math.abs(dx) > Math.abs(dy);
        const end = [
          x + (isSide ? Math.sign(dx) * out * length : (random() - 0.5) * 60),
          y + (isSide ? (random() - 0.5) * 60 : Math.sign(dy) * out * length),
        ];
        const bolt = boltBetween(random, [x, y], end, { rough: 0.5, depth: 4, forks: 1 });
        strokeBolt(layer, bolt, random() < 0.5 ? BLUE : VIOLET, 0.3, 0.8);
      }
    },
    [
      [0, 0.9],
      [5, 0.8],
      [16, 0.8],
    ],
  );
  return canvas.toDataURL('image/png');
};

/* ---- Gold foil ---- */

const GOLD_SIZE = 512;

/** Crumpled foil: every facet catches the light at a slope of its own. The picture repeats without a border. */
const facets = (random, count) => {
  const cells = Array.from({ length: count }, () => ({
    x: random() * GOLD_SIZE,
    y: random() * GOLD_SIZE,
    light: random(),
    slopeX: random() - 0.5,
    slopeY: random() - 0.5,
  }));
  // The shorter way round the repeating picture: a distance of 500 becomes -12. This makes the
  // facets go on across the edges.
  const wrap = distance => distance - GOLD_SIZE * Math.round(distance / GOLD_SIZE);
  // Roughly the distance between two cells: 75 px for 46 cells, 28 px for 330. Slopes and creases
  // are measured by it, so they fit large and small facets alike.
  const reach = GOLD_SIZE / Math.sqrt(count);
  return (x, y) => {
    let [nearest, next, shade] = [Number.POSITIVE_INFINITY, Number.POSITIVE_INFINITY, 0];
    for (const cell of cells) {
      const [dx, dy] = [wrap(x - cell.x), wrap(y - cell.y)];
      const away = Math.hypot(dx, dy);
      if (away < nearest) {
        // The former nearest cell moves to second place; the crease needs both distances.
        next = nearest;
        nearest = away;
        shade = cell.light + ((dx * cell.slopeX + dy * cell.slopeY) / reach) * 1.3;
      } else if (away < next) next = away;
    }
    // Where two cells are equally near, on the border between facets, the crease is 1. It falls to
    // 0 once they differ by 7 % of reach, about 5 px for the large folds.
    const crease = Math.max(0, 1 - (next - nearest) / (reach * 0.07));
    return { shade, crease };
  };
};

export const drawGold = () => {
  const { canvas, context } = createCanvas(GOLD_SIZE, GOLD_SIZE);
  const random = seededRandom(31);
  const folds = facets(random, 46);
  const wrinkles = facets(random, 330);
  const warp = valueNoise(GOLD_SIZE, 21, 4, 5);
  const image = context.createImageData(GOLD_SIZE, GOLD_SIZE);
  for (let place = 0; place < GOLD_SIZE * GOLD_SIZE; place++) {
    // Noise of 0.5 leaves a point in place, 0.6 moves it 7 px right and 7 px up. Folds and
    // wrinkles read the same moved point, so they bend together.
    const bend = (warp[place] - 0.5) * 70;
    const x = (place % GOLD_SIZE) + bend;
    const y = Math.floor(place / GOLD_SIZE) - bend;
    const fold = folds(x, y);
    const wrinkle = wrinkles(x, y);
    const light =
      0.62 * fold.shade + 0.36 * wrinkle.shade + 0.3 * fold.crease + 0.14 * wrinkle.crease;
    const lit = Math.min(1, Math.max(0, light));
    // The fourth power keeps the white glint to the brightest places: a light of 0.5 gives only
    // 0.06. In full light red adds up to 280, which the image data cuts to 255.
    const glint = lit ** 4;
    image.data.set(
      [64 + 176 * lit + 40 * glint, 36 + 158 * lit + 62 * glint, 4 + 62 * lit + 150 * glint, 255],
      place * 4,
    );
  }
  context.putImageData(image, 0, 0);
  return canvas.toDataURL('image/png');
};
