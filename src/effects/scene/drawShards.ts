import { lighten, type Material, type Rgb, rgbaText, type SceneSide, WHITE } from './color';
import { type FlyingShard, heatAt, heatColor } from './particles';
import type { Surface } from './surface';
import { clamp01 } from './timeline';

type Stop = readonly [place: number, color: string];

/** From the upper left of a shard to its lower right. */
const FILLS: Record<Exclude<Material, 'plasma'>, (color: Rgb) => readonly Stop[]> = {
  ice: color => [
    [0, rgbaText(lighten(color, 0.85), 0.92)],
    [0.5, rgbaText(lighten(color, 0.35), 0.5)],
    [1, rgbaText(lighten(color, 0.7), 0.85)],
  ],
  fire: () => [
    [0, '#2d1a14'],
    [1, '#0b0605'],
  ],
  gold: () => [
    [0, '#fff4b8'],
    [0.45, '#e0a921'],
    [1, '#6e4a00'],
  ],
};

const createFill = (
  context: CanvasRenderingContext2D,
  { material, color }: SceneSide,
): CanvasGradient | null => {
  if (material === 'plasma') return null;
  const fill = context.createLinearGradient(-1.2, -1.2, 1.2, 1.2);
  for (const [place, stop] of FILLS[material](color)) fill.addColorStop(place, stop);
  return fill;
};

/** What lies over the fill: light that is added, and the line round the shard. */
interface Finish {
  light?: string;
  line: string;
  width: number;
}

const finishOf = ({ mat, col, age, rot, flip }: FlyingShard): Finish => {
  const glint = 0.5 + 0.5 * Math.sin(2 * rot + flip);
  switch (mat) {
    case 'ice':
      return { line: rgbaText(WHITE, 0.5 + 0.5 * glint), width: 1.1 };
    case 'gold':
      return { line: rgbaText([255, 250, 214], 0.45 + 0.55 * glint), width: 1.1 };
    case 'plasma':
      return { light: rgbaText(col, 0.55 + 0.3 * glint), line: rgbaText(WHITE, 0.7), width: 1.1 };
    case 'fire': {
      const heat = heatAt(age);
      const glow = heatColor(heat);
      return {
        light: rgbaText(glow, 0.5 * heat + 0.05),
        line: rgbaText(glow, 0.35 + 0.65 * heat),
        width: 1.6,
      };
    }
  }
};

/** Draws the shards of both sides; their fills are made once. */
export const createShardPainter = (
  surface: Surface,
  { home, away }: { readonly home: SceneSide; readonly away: SceneSide },
): ((shards: readonly FlyingShard[]) => void) => {
  const { context } = surface;
  context.lineJoin = 'miter';
  const fills = { [-1]: createFill(context, home), 1: createFill(context, away) };

  const paint = (shard: FlyingShard): void => {
    const { x, y, size, rot, flip, side } = shard;
    const alpha = clamp01((1 - shard.age / shard.life) / 0.28) * surface.fadeAt(x, y);
    if (alpha === 0) return;
    const { light, line, width } = finishOf(shard);
    // A plate that turns over in the air. In its own measures every shard has size 1.
    surface.place(x, y, rot, size, size * (0.22 + 0.78 * Math.abs(Math.cos(flip))));
    context.globalAlpha = alpha;
    context.beginPath();
    for (const [cornerX, cornerY] of shard.poly) context.lineTo(cornerX / size, cornerY / size);
    context.closePath();
    const fill = fills[side];
    if (fill) {
      context.fillStyle = fill;
      context.fill();
    }
    if (light) {
      context.globalCompositeOperation = 'lighter';
      context.fillStyle = light;
      context.fill();
      context.globalCompositeOperation = 'source-over';
    }
    context.strokeStyle = line;
    context.lineWidth = width / size;
    context.stroke();
  };

  return shards => {
    for (const shard of shards) if (shard.age >= 0) paint(shard);
    context.globalAlpha = 1;
    surface.home();
  };
};
