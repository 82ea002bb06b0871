import { useRef } from 'preact/hooks';
import type { UserRecord } from '../../domain/user';

const STEPS = ['Choose your leagues', 'Pick a result', 'Lock it in'] as const;

interface Props {
  player: UserRecord;
  hasLeagues: boolean;
}

const stepsDone = ({ player, hasLeagues }: Props): number => {
  const picks = Object.values(player.predictions ?? {});
  if (picks.some(pick => pick.confirmed)) return 3;
  if (!hasLeagues) return 0;
  return picks.some(pick => pick.choice) ? 2 : 1;
};

/** Leads a new player to the first locked pick. Whoever has one already never sees it. */
export function FirstSteps(props: Props) {
  const done = stepsDone(props);
  const isNew = useRef(done < STEPS.length);
  if (!isNew.current) return null;
  return (
    <section class="first-steps" aria-label="Your first prediction">
      <ol>
        {STEPS.map((step, place) => (
          <li
            key={step}
            class={place < done ? 'done' : ''}
            aria-current={place === done ? 'step' : undefined}
          >
            {step}
          </li>
        ))}
      </ol>
      {done === STEPS.length && (
        <p role="status">That was your first one! The points come when the match is over.</p>
      )}
    </section>
  );
}
