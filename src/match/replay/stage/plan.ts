import { clamp } from '../../../domain/base/clamp';
import { lastWord } from '../../../domain/base/lastWord';
import { type Mover, moversOf } from '../figure/movers';
import type { ActorRole, ReplayScene } from '../scene';
import { REFERENCE_STAGE } from '../spots';
import { type CameraStop, planCamera, type Size } from './camera';
import { captionSpan } from './captionSpan';
import { type LabelWay, planLabels } from './labels';

/** All that can be known of a scene beforehand; a frame only looks it up. */
export interface StagePlan {
  movers: Mover[];
  camera: CameraStop[];
  /** The view that everything is laid out for: other views draw it smaller, so it is always sharp. */
  nearest: { unit: number; figure: number };
  names: Map<string, string>;
  labels: Map<string, LabelWay>;
  /** When the ball turns. */
  rolls: { from: number; to: number };
}

const SCALES = { least: 0.8, most: 1.5 };

const LABELS: { readonly [role in ActorRole]?: (name: string | null) => string } = {
  scorer: lastWord,
  card: lastWord,
  assist: name => `🅰 ${lastWord(name)}`,
};

const namesOf = ({ actors }: ReplayScene): Map<string, string> =>
  new Map(
    actors.flatMap(({ id, role, name }) => {
      const label = LABELS[role]?.(name);
      return label ? [[id, label] as const] : [];
    }),
  );

/** A penalty lies still until it is taken; in the net every ball comes to rest. */
const rollingTime = ({ pen, net, events }: ReplayScene): StagePlan['rolls'] => ({
  from: (pen && events.find(({ type }) => type === 'shot')?.t) || 0,
  to: net ?? 0,
});

export const planStage = (scene: ReplayScene, size: Size, calm: boolean): StagePlan => {
  const scale = clamp(size.width / REFERENCE_STAGE.width, SCALES.least, SCALES.most);
  const movers = moversOf(scene);
  const camera = planCamera(scene, size, scale);
  const names = namesOf(scene);
  const { duration } = scene;
  const caption = (t: number) => captionSpan(scene, size, t);
  return {
    movers,
    camera,
    nearest: {
      unit: Math.max(...camera.map(({ view }) => view.unit)),
      figure: Math.max(...camera.map(({ view }) => view.figure)),
    },
    names,
    labels: planLabels(movers, names, { size, caption, duration, camera, cuts: calm }),
    rolls: rollingTime(scene),
  };
};
