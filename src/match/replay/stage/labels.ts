import { BODY_UNIT, FACE } from '../figure/measures';
import { rigAt, spotOf } from '../figure/movement';
import type { Mover } from '../figure/movers';
import type { Spot } from '../spots';
import { type CameraStop, type Size, toStage, viewAt } from './camera';
import { boxOf, costOf, type Obstacles, placesFor } from './labelPlaces';

/**
 * Names go under their players, unless a face or another name is in the way. A name keeps its place as long as no
 * other one is much better, so it doesn't jump about.
 */

const STEP_MS = 100;
/** What a change of place costs, in covered faces. */
const CHANGE = 1.2;
/** And what any place costs over the one before it: the usual place comes first. */
const UNUSUAL = 0.012;

const cheapest = (costs: readonly number[]): number => costs.indexOf(Math.min(...costs));

/** The cheapest way through all steps, from place to place; `costs` has a row for each step. */
const cheapestWay = (costs: readonly (readonly number[])[]): number[] => {
  /** For each later step and each place there: the place before it. */
  const before: number[][] = [];
  let sums = [...costs[0]!];
  for (const row of costs.slice(1)) {
    const best = cheapest(sums);
    const from = sums.map((sum, place) => (sum <= sums[best]! + CHANGE ? place : best));
    sums = row.map((cost, place) => {
      const came = from[place]!;
      return cost + sums[came]! + (came === place ? 0 : CHANGE);
    });
    before.push(from);
  }
  const way = [cheapest(sums)];
  for (const from of before.reverse()) way.unshift(from[way[0]!]!);
  return way;
};

interface Stage {
  caption(t: number): Obstacles['caption'];
  size: Size;
  duration: number;
  camera: readonly CameraStop[];
  cuts: boolean;
}

type Moment = Obstacles & { feet: Spot[] };

const momentAt = (movers: readonly Mover[], stage: Stage, t: number): Moment => {
  const view = viewAt(stage.camera, t, stage.cuts);
  const feet = movers.map(mover => toStage(view, spotOf(mover, t)));
  const faces = movers.map((mover, who) => {
    const { fall, lift } = rigAt(mover, t, stage.duration);
    const falls = (fall * Math.PI) / 180;
    const tall = FACE * view.figure;
    const up = lift * BODY_UNIT * view.figure;
    const { x, y } = feet[who]!;
    return { x: x + tall * Math.sin(falls), y: y - up - tall * Math.cos(falls) };
  });
  const caption = stage.caption(t);
  return { stage: stage.size, caption, figure: view.figure, feet, faces, names: [] };
};

/** From the spot between a player's feet to the middle of the name, in px. */
export type LabelWay = (t: number, figure: number) => Spot;

export const planLabels = (
  movers: readonly Mover[],
  names: ReadonlyMap<string, string>,
  stage: Stage,
): Map<string, LabelWay> => {
  const steps = Math.ceil(stage.duration / STEP_MS) + 1;
  const moments = Array.from({ length: steps }, (_, step) =>
    momentAt(movers, stage, Math.min(stage.duration, step * STEP_MS)),
  );
  const plans = new Map<string, LabelWay>();
  for (const [who, { actor }] of movers.entries()) {
    const name = names.get(actor.id);
    if (!name) continue;
    const size = boxOf(name);
    const boxesAt = ({ feet, figure }: Moment) =>
      placesFor(size, figure).map(({ x, y }) => ({
        x: feet[who]!.x + x,
        y: feet[who]!.y + y,
        ...size,
      }));
    const way = cheapestWay(
      moments.map(moment =>
        boxesAt(moment).map((box, place) => costOf(box, moment) + place * UNUSUAL),
      ),
    );
    for (const [step, moment] of moments.entries()) moment.names.push(boxesAt(moment)[way[step]!]!);

    plans.set(actor.id, (t, figure) => {
      const places = placesFor(size, figure);
      const step = Math.min(way.length - 1, t / STEP_MS);
      const [from, to] = [places[way[Math.floor(step)]!]!, places[way[Math.ceil(step)]!]!];
      const part = step % 1;
      return { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part };
    });
  }
  return plans;
};
