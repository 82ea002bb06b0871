/*
 * Shows the roadmap as a list of foldable phases, each with its state, its count of finished items
 * and the items themselves. The content comes from ROADMAP, and the counts are worked out from it
 * at each render.
 */
import './BuildProgress.css';
import { ROADMAP, type RoadmapPhase, roadmapProgress } from './roadmap';

const STATE_LABELS = { done: 'Ready', now: 'In progress', later: 'Planned' } as const;

function Phase({ phase }: { phase: RoadmapPhase }) {
  // A phase whose `n` is 0 is headed by its title alone, without "Phase".
  const { n, title, state, items } = phase;
  const { done, total } = roadmapProgress(phase);
  return (
    <details open={state === 'now'} data-state={state}>
      <summary>
        <b>{n ? `Phase ${n}: ${title}` : title}</b>
        <span class="pill">{STATE_LABELS[state]}</span>
        <span class="numbers">{`${done}/${total}`}</span>
      </summary>
      <ul>
        {items.map(([text, isDone]) => (
          <li key={text} class={isDone ? 'done' : ''}>
            <span>{isDone ? '✓' : '·'}</span> {text}
          </li>
        ))}
      </ul>
    </details>
  );
}

/** How far the app has come; for its owner. */
export function BuildProgress() {
  // The phases are keyed by `n`, so no two of them may share one.
  return (
    <section class="card build-progress" aria-label="Build progress">
      <h2>
        Build progress <small>(only you see this)</small>
      </h2>
      {ROADMAP.map(phase => (
        <Phase key={phase.n} phase={phase} />
      ))}
    </section>
  );
}
