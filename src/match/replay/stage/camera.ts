import { clamp } from '../../../domain/base/clamp';
import { BODY } from '../figure/measures';
import { type ActorRole, actorAt, ballAt, type ReplayActor, type ReplayScene } from '../scene';
import type { Spot } from '../spots';
import { captionSpan } from './captionSpan';

/** The pitch drawing in its own units, and the field between the lines in it. */
export const DRAWING = { width: 111, height: 72 };
const FIELD = { left: 4, top: 3, width: 103, height: 66 };

export interface Size {
  width: number;
  height: number;
}

export interface View {
  /** Where the pitch drawing's top left corner lies on the stage, and the px of one of its units. */
  left: number;
  top: number;
  unit: number;
  /** How large a figure is: it grows as the camera comes nearer, but less than the pitch, so faces come apart. */
  figure: number;
}

export const toStage = ({ left, top, unit }: Omit<View, 'figure'>, { x, y }: Spot): Spot => ({
  x: left + (FIELD.left + (x / 100) * FIELD.width) * unit,
  y: top + (FIELD.top + (y / 100) * FIELD.height) * unit,
});

/** How many px one percent of the pitch's length is. */
export const pxAlong = ({ unit }: View): number => (FIELD.width / 100) * unit;

const wholeUnit = ({ width, height }: Size): number =>
  Math.min(width / DRAWING.width, height / DRAWING.height);

/** A figure has its own size when the camera is this near; the whole pitch counts as 1. */
const TRUE_SIZE_AT = 1.5;
const GROWS = 0.6;

const figureSize = (unit: number, stage: Size, scale: number): number =>
  scale * (unit / wholeUnit(stage) / TRUE_SIZE_AT) ** GROWS;

const wholeView = (stage: Size, scale: number): View => {
  const unit = wholeUnit(stage);
  return {
    left: (stage.width - DRAWING.width * unit) / 2,
    top: (stage.height - DRAWING.height * unit) / 2,
    unit,
    figure: figureSize(unit, stage, scale),
  };
};

/** What stays free around the spots where people are: px at scale 1 for a figure, px for the caption. */
interface Room {
  above: number;
  caption: number;
}
const SIDE = 26;
const BELOW = 28;
/** Once the scene has ended, the caption has a second line. */
export const CAPTION_HEIGHT = { playing: 50, ended: 74 };
const ROOM = {
  play: { above: 62, caption: CAPTION_HEIGHT.playing },
  joy: { above: 62, caption: CAPTION_HEIGHT.ended },
  /** A card is held up higher than any head. */
  card: { above: 88, caption: CAPTION_HEIGHT.playing },
} satisfies Record<string, Room>;
const CLOSEST = 3;

const extent = (values: number[]): [least: number, most: number] => [
  Math.min(...values),
  Math.max(...values),
];

/** Keeps the drawing's edges out of the picture, except for what may show `before` and `after` it. */
const within = (start: number, stage: number, drawing: number, before = 0, after = 0): number =>
  drawing > stage ? clamp(start, stage - drawing - after, before) : (stage - drawing) / 2;

/** As near as these spots allow. */
const nearTo = (spots: readonly Spot[], stage: Size, scale: number, room: Room): View => {
  const [west, east] = extent(spots.map(({ x }) => x));
  const [north, south] = extent(spots.map(({ y }) => y));
  const across = ((east - west) / 100) * FIELD.width;
  const down = ((south - north) / 100) * FIELD.height;
  const whole = wholeUnit(stage);

  const roomAt = (figure: number) => ({
    width: stage.width - 2 * SIDE * figure,
    height: stage.height - (room.above + BELOW) * figure - room.caption,
  });
  let unit = whole * TRUE_SIZE_AT;
  // Nearer means larger figures, which need more room: this settles quickly.
  for (let pass = 0; pass < 4; pass++) {
    const { width, height } = roomAt(figureSize(unit, stage, scale));
    unit = clamp(Math.min(width / across, height / down), whole, whole * CLOSEST);
  }
  const figure = figureSize(unit, stage, scale);
  const middle = toStage(
    { left: 0, top: 0, unit },
    { x: (west + east) / 2, y: (north + south) / 2 },
  );
  const centre = room.above * figure + roomAt(figure).height / 2;
  return {
    left: within(stage.width / 2 - middle.x, stage.width, DRAWING.width * unit),
    // Heads may rise above the pitch, and the caption may reach below it.
    top: within(
      centre - middle.y,
      stage.height,
      DRAWING.height * unit,
      room.above * figure,
      room.caption,
    ),
    unit,
    figure,
  };
};

/** Milliseconds after the start; the second pair after the ball is in the net. */
const NEAR_MS = 600;
const JOY_MS = { from: 250, to: 1050 };
const CHEERING: readonly ActorRole[] = ['scorer', 'assist'];

/** Where these people are between two times, and the goal. */
const spotsOf = (
  { goal }: ReplayScene,
  actors: readonly ReplayActor[],
  from: number,
  to: number,
): Spot[] => {
  const spots: Spot[] = goal ? [goal] : [];
  for (let t = from; t <= to; t += 100) spots.push(...actors.map(actor => actorAt(actor, t)));
  return spots;
};

/** Those who celebrate. The picture ends with the pitch, unless the caption would then cover somebody. */
const joyView = (
  scene: ReplayScene,
  cheering: readonly ReplayActor[],
  stage: Size,
  scale: number,
): View => {
  const joy = spotsOf(scene, cheering, scene.net! + JOY_MS.to, scene.duration);
  const view = nearTo(joy, stage, scale, ROOM.joy);
  const lowest = stage.height - DRAWING.height * view.unit;
  if (view.top >= lowest) return view;
  const lowered = { ...view, top: lowest };
  const [from, to] = captionSpan(scene, stage, scene.duration);
  const half = (BODY.width / 2) * view.figure;
  const isCovered = cheering.some(({ keys }) => {
    const { x, y } = toStage(lowered, keys.at(-1)!);
    return y > stage.height - ROOM.joy.caption && x > from - half && x < to + half;
  });
  return isCovered ? view : lowered;
};

/** Where the camera is at a time; in between it moves. */
export interface CameraStop {
  t: number;
  view: View;
}

/** The whole pitch at first, then the move from close by, then the celebration. */
export const planCamera = (scene: ReplayScene, stage: Size, scale: number): CameraStop[] => {
  const { actors, net, duration, own } = scene;
  const ball = ballAt(scene, NEAR_MS);
  const moves = spotsOf(scene, actors, NEAR_MS, net ?? duration);
  const near = nearTo(
    ball ? [...moves, ball] : moves,
    stage,
    scale,
    ROOM[scene.goal ? 'play' : 'card'],
  );
  const stops = [
    { t: 0, view: wholeView(stage, scale) },
    { t: NEAR_MS, view: near },
  ];
  if (net === null || own) return stops;
  const cheering = actors.filter(({ role }) => CHEERING.includes(role));
  return [
    ...stops,
    { t: net + JOY_MS.from, view: near },
    { t: net + JOY_MS.to, view: joyView(scene, cheering, stage, scale) },
  ];
};

/** `cuts`: instead of moving, the picture changes at once, and starts from close by. */
export const viewAt = (stops: readonly CameraStop[], t: number, cuts = false): View => {
  const next = stops.findIndex(stop => stop.t > t);
  if (next <= 0) return stops.at(next)!.view;
  const [from, to] = [stops[next - 1]!, stops[next]!];
  if (cuts) return (from.t === 0 ? to : from).view;
  const part = (t - from.t) / (to.t - from.t);
  const eased = part * part * (3 - 2 * part);
  const mix = (side: keyof View) => from.view[side] + (to.view[side] - from.view[side]) * eased;
  return { left: mix('left'), top: mix('top'), unit: mix('unit'), figure: mix('figure') };
};
