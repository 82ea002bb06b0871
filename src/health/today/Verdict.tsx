import { pulseAge, pulseTimeAgo } from '../../domain/health/pulse';
import styles from './AdminToday.module.css';
import type { Report } from './pulseView';

const VERDICTS = { ok: ['✅', 'All good'], warn: ['⚠️', 'Worth a look'] } as const;
const NEEDS_YOU = ['🔴', 'Needs you'] as const;

/** Leads to the first light that the headline names. */
const showFirst = (level: string): void => {
  const light = document.querySelector<HTMLElement>(`#page [data-light="${level}"]`);
  light?.focus({ preventScroll: true });
  light?.scrollIntoView({ block: 'center' });
};

interface Props {
  report: Report;
  now: number;
  /** An old verdict may no longer be true, so it must not shine. */
  isOld: boolean;
}

/** The whole day in two words, to be read at arm's length. */
export function Verdict({ report, now, isOld }: Props) {
  const { level, headline } = report;
  const [icon, words] = level === 'ok' || level === 'warn' ? VERDICTS[level] : NEEDS_YOU;
  const age = pulseAge(report, now);
  return (
    <section
      class={`card ${isOld ? styles.old : styles.verdict}`}
      data-level={level === 'none' ? 'bad' : level}
    >
      <h2>
        <i>{icon}</i> {words}
      </h2>
      {age !== null && <span class="small">{pulseTimeAgo(age)}</span>}
      {level === 'ok' ? (
        <p>{headline}</p>
      ) : (
        <button type="button" onClick={() => showFirst(level)}>
          {headline}
        </button>
      )}
    </section>
  );
}
