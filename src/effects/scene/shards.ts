import { type Point, type Polyline, type Random, type SideSign, seamXAt } from './seam';

/** A splinter of the card: px and px a second, radians, seconds. */
export interface Shard {
  x: number;
  y: number;
  vx: number;
  vy: number;
  rot: number;
  vr: number;
  /** Phase of its tumbling, and the speed of that. */
  flip: number;
  vf: number;
  readonly size: number;
  readonly poly: Polyline;
  readonly side: SideSign;
  readonly life: number;
  readonly delay: number;
}

const TURN = Math.PI * 2;

export const shardPolygon = (random: Random, size: number): Polyline => {
  const corners = 3 + Math.floor(random() * 3);
  return Array.from({ length: corners }, (_, corner) => {
    return ((corner + (random() - 0.5) * 0.6) / corners) * TURN;
  })
    .sort((a, b) => a - b)
    .map((angle): Point => {
      const radius = size * (0.55 + random() * 0.6);
      return [Math.cos(angle) * radius * (0.8 + random() * 0.5), Math.sin(angle) * radius];
    });
};

export const spawnShards = (
  random: Random,
  seam: Polyline,
  h: number,
  side: SideSign,
  count: number,
  scale: number,
  speed = 1,
): Shard[] =>
  Array.from({ length: count }, () => {
    const y = random() * h;
    const size = (3 + random() * random() * 17) * scale;
    return {
      x: seamXAt(seam, y),
      y,
      vx: side * (120 + random() * 520) * scale * speed,
      vy: -(60 + random() * 420) * scale * speed + (random() - 0.5) * 220,
      rot: random() * TURN,
      vr: (random() - 0.5) * 14,
      flip: random() * TURN,
      vf: 3 + random() * 9,
      size,
      poly: shardPolygon(random, size),
      side,
      life: 0.9 + random() * 0.9,
      delay: random() * 0.05,
    };
  });
