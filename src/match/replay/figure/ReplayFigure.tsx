import { useMemo } from 'preact/hooks';
import { PlayerPhoto } from '../../../core/ui/PlayerPhoto';
import { clamp } from '../../../domain/base/clamp';
import type { ReplayKit } from '../kits';
import type { Figure } from './figures';
import { BODY_UNIT, HEAD } from './measures';
import styles from './ReplayFigure.module.css';
import { ANKLE_Y, type Joint, MIDDLE, type Skeleton } from './skeleton';

const NO_KIT: ReplayKit = { shirt: '#888', shorts: '#eee', sock: '#888' };

const round = (value: number): number => Math.round(value * 10) / 10;
const line = (joints: readonly Joint[]): string =>
  `M${joints.map(([x, y]) => `${round(x)} ${round(y)}`).join('L')}`;

/** The boot points forward, and down as far as the shin swings back. */
const bootOf = ([, knee, ankle]: readonly [Joint, Joint, Joint]): string => {
  const slope = clamp((knee[0] - ankle[0]) / 6, -0.9, 0.9);
  const [x, y] = [ankle[0] - 0.6, ankle[1] + 0.9];
  return line([
    [x, y],
    [x + 3.4, y + 2.6 * Math.max(0, slope) * (ankle[1] < ANKLE_Y - 1.5 ? 1 : 0)],
  ]);
};

interface BodyProps {
  bones: Skeleton;
  gloves: boolean;
}

function Body({ bones, gloves }: BodyProps) {
  const { leg, farLeg, arm, farArm, chest } = bones;
  const [near, far, nearArm, otherArm] = [line(leg), line(farLeg), line(arm), line(farArm)];
  const boots = bootOf(farLeg) + bootOf(leg);
  const { x, half } = chest;
  const torso = { x: round(x - half), y: 6.5, width: round(2 * half), height: 17, rx: 5 };
  const hips = Math.abs(leg[0][0] - farLeg[0][0]) / 2 + 3.2;
  const shorts = { x: round(MIDDLE - hips), y: 21, width: round(2 * hips), height: 8, rx: 3 };
  const glove = ([, , [gx, gy]]: Skeleton['arm']) => (
    <circle cx={round(gx)} cy={round(gy)} r="2.7" fill="#fff" />
  );
  return (
    <>
      {/* A light edge all around sets every kit off from the grass, even a green one. */}
      <g class={styles.edge}>
        <path d={near + far + nearArm + otherArm} />
        <path d={boots} class={styles.boot} />
        <rect {...torso} />
      </g>
      <g class={styles.limbs}>
        <path d={far} class={styles.farSock} />
        <path d={otherArm} class={styles.farSleeve} />
        {gloves && glove(farArm)}
        <rect {...torso} class={styles.shirt} />
        <path d={near} class={styles.sock} />
        <path d={boots} class={styles.boot} />
        <rect {...shorts} class={styles.shorts} />
        <path d={nearArm} class={styles.sleeve} />
        {gloves && glove(arm)}
      </g>
    </>
  );
}

/** It isn't known who the referee is: there is a head, but no face. */
function RefereeHead() {
  return (
    <g class={styles.referee}>
      <circle cx="16" cy="-3" r="8.6" />
      <path d="M7.6 -4.4A8.6 8.6 0 0 1 24.4 -4.4Q20 -7.4 16 -7.4T7.6 -4.4Z" />
    </g>
  );
}

interface Props {
  actor: Figure;
  /** Moves the spot between the feet to its place on the stage. */
  transform: string;
  /** Lower on the pitch is further in front. */
  depth: number;
  scale?: number;
  /** Colour of the ring around the feet and the face. */
  ring?: string | null;
}

/** A drawn player with a real face. */
export function ReplayFigure({ actor, transform, depth, scale = 1, ring }: Props) {
  const { role, name, img, kit = NO_KIT, face, bones, fall, nod, sink } = actor;
  const unit = BODY_UNIT * scale;
  const isReferee = role === 'ref';
  const size = Math.round(HEAD * scale);
  const photo = useMemo(() => <PlayerPhoto src={img} name={name} size={size} />, [img, name, size]);
  const leans = (bones.chest.x - MIDDLE) * face * 1.5 * unit;
  return (
    <div
      class={styles.figure}
      style={{
        '--u': `${scale}px`,
        '--shirt': kit.shirt,
        '--shorts': kit.shorts,
        '--sock': kit.sock,
        ...(ring && { '--mark': ring }),
        transform,
        zIndex: depth,
      }}
    >
      <i class={styles.shadow} />
      {ring && <i class={styles.ring} />}
      <div
        class={styles.body}
        style={{
          transform: `translateY(${round(-bones.lift * unit)}px) rotate(${round(fall)}deg)`,
        }}
      >
        <svg viewBox="0 0 32 40" aria-hidden="true">
          <g transform={face === -1 ? 'matrix(-1 0 0 1 32 0)' : undefined}>
            {isReferee && <RefereeHead />}
            <Body bones={bones} gloves={role === 'keeper'} />
          </g>
        </svg>
        {!isReferee && (
          <span
            class={styles.head}
            style={{
              transform: `translate(${round(leans)}px, ${round(sink * unit)}px) rotate(${round(nod)}deg)`,
            }}
          >
            {photo}
          </span>
        )}
      </div>
    </div>
  );
}
