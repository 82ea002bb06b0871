/*
 * Puts one sample on the screen: the camera's view of the pitch, the banner, the figures, their
 * names, the effects and the ball. What depends only on the scene, the box size and calm is
 * planned once; each new sample then asks the plan for the view and the figures at its time. All
 * layers go through the same place function, and figures and ball also share move, so they stay
 * together when the camera moves.
 */
import { useMemo, useRef } from 'preact/hooks';
import { figureAt } from '../figure/figures';
import { BODY_UNIT } from '../figure/measures';
import { ReplayFigure } from '../figure/ReplayFigure';
import { PitchHorizontal } from '../pitch/PitchHorizontal';
import type { ReplaySample } from '../sample';
import { type ActorRole, BALL_AHEAD, type ReplayScene } from '../scene';
import type { Spot } from '../spots';
import { BALL_SIZE, Ball } from './Ball';
import { Banner, type BannerWord } from './Banner';
import { DRAWING, pxAlong, toStage, viewAt } from './camera';
import { Effects } from './Effects';
import { planStage } from './plan';
import styles from './ReplayStage.module.css';
import { useSize } from './useSize';

/**
 * A role without an entry gets no ring.
 */
export const REPLAY_RING_COLORS: { readonly [role in ActorRole]?: string } = {
  scorer: '#00e676',
  assist: '#4fc3f7',
};

/** As in the style sheet; only figures at the lower touchline are in front of the ball. */
const BALL_DEPTH = 900;
const COVERS_BALL = 89;
const SHAKES = 1.6;

interface Props {
  /**
   * Pass the same object for as long as the replay runs: a new one makes the plan be worked out
   * again.
   */
  scene: ReplayScene;
  sample: ReplaySample;
  /** Painted on the grass once the ball is in. */
  word: BannerWord;
  /** The camera cuts instead of moving, and nothing shakes. */
  calm: boolean;
}

/** One picture of the replay: the pitch, the players, the ball and what happens around them. */
export function ReplayStage({ scene, sample, word, calm }: Props) {
  const box = useRef<HTMLDivElement>(null);
  const size = useSize(box);
  // The drawing never changes, and handing over the same element lets Preact skip it on each new
  // picture.
  const pitch = useMemo(() => <PitchHorizontal />, []);
  const plan = useMemo(() => planStage(scene, size, calm), [scene, size, calm]);

  const { t, shake } = sample;
  const { nearest, movers } = plan;
  const view = viewAt(plan.camera, t, calm);
  // Figures are laid out at the size of the nearest view and scaled from there: a view with
  // figures half as big gives 0.5.
  const grown = view.figure / nearest.figure;
  const place = (spot: Spot): Spot => toStage(view, spot);
  const move = (x: number, y: number, part = 1): string =>
    `translate(${x.toFixed(1)}px, ${y.toFixed(1)}px) scale(${(grown * part).toFixed(3)})`;

  // The px from a player's spot to the near edge of a ball at the feet, that is, to its centre
  // less its radius. Divided by bodyUnit below, it reaches figureAt as a measure of the body,
  // whatever the zoom.
  const ballGap = BALL_AHEAD * pxAlong(view) - (BALL_SIZE / 2) * view.figure;
  const bodyUnit = BODY_UNIT * view.figure;
  const figures = movers.map(mover => figureAt(mover, t, scene.duration, ballGap / bodyUnit));
  const shakes = calm ? 0 : SHAKES * view.figure;

  return (
    <div ref={box} class={`${styles.stage} ${sample.goal && word === 'GOAL!' ? styles.goal : ''}`}>
      <div
        class={styles.picture}
        style={{
          '--u': `${nearest.figure}px`,
          transform: `translate(${shake.dx * shakes}px, ${shake.dy * shakes}px)`,
        }}
      >
        <div
          class={styles.pitch}
          style={{
            width: `${DRAWING.width * nearest.unit}px`,
            height: `${DRAWING.height * nearest.unit}px`,
            transform: `translate(${view.left}px, ${view.top}px) scale(${view.unit / nearest.unit})`,
          }}
        >
          {pitch}
        </div>
        {sample.goal && <Banner word={word} since={t - scene.net!} />}
        {figures.map(figure => {
          // Depth is one more than the number of figures further up the screen, so the topmost has
          // 1 and a lower one covers those behind. Beyond y 89 another 900 is added.
          const { id, role, y } = figure;
          const feet = place(figure);
          const behind = figures.filter(other => other.y < y).length;
          return (
            <ReplayFigure
              key={id}
              actor={figure}
              transform={move(feet.x, feet.y)}
              depth={(y > COVERS_BALL ? BALL_DEPTH : 0) + behind + 1}
              scale={nearest.figure}
              ring={REPLAY_RING_COLORS[role] ?? null}
            />
          );
        })}
        {figures.map(figure => {
          const name = plan.names.get(figure.id);
          // The plan gives an offset from the feet for this time and figure size; without a name
          // or an offset there is no label.
          const way = plan.labels.get(figure.id)?.(t, view.figure);
          if (!name || !way) return null;
          const feet = place(figure);
          const middle = move(feet.x + way.x, feet.y + way.y);
          return (
            <span
              key={`${figure.id} name`}
              class={styles.name}
              style={{ transform: `${middle} translate(-50%, -50%)` }}
            >
              {name}
            </span>
          );
        })}
        <Effects sample={sample} place={place} scale={view.figure} />
        <Ball
          scene={scene}
          plan={plan}
          t={t}
          trail={sample.trail}
          figure={view.figure}
          place={place}
          move={move}
        />
      </div>
    </div>
  );
}
