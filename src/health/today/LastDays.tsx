/*
 * Draws one tile for each day it is given, in the order given, with a mark, a bar height and the
 * weekday. The days come ready sorted and cut from lastDays in pulseView.
 */
import styles from './AdminToday.module.css';
import { type Day, weekday } from './pulseView';

/** More issues than this don't make a day any taller. */
const TALLEST = 5;

/**
 * A good day gets the tick even if it has issues. Otherwise the count is shown, or '!' when the
 * count is 0: 'warn' with 2 gives '2', 'bad' with 0 gives '!'.
 */
const markOf = ({ level, issues }: Day): string => (level === 'ok' ? '✓' : String(issues || '!'));

function DayTile({ day }: { day: Day }) {
  const { key, word, issues, level } = day;
  const things = issues > 0 ? `${issues} thing(s) to look at` : '';
  // With no issues the second part is `false`, which the filter drops before joining, so no stray
  // comma is read out.
  const spoken = [`${key}: ${word ?? 'no reading'}`, issues > 0 && `${issues} things to look at`];
  return (
    <li title={[`${key}: ${word ?? '?'}`, things].filter(Boolean).join(', ')}>
      <b
        role="img"
        aria-label={spoken.filter(Boolean).join(', ')}
        data-level={level}
        style={{ '--issues': level === 'ok' ? 0 : Math.min(issues, TALLEST) }}
      >
        {markOf(day)}
      </b>
      {weekday(key)}
    </li>
  );
}

export function LastDays({ days }: { days: readonly Day[] }) {
  return (
    <section class={`card ${styles.week}`}>
      <h2>Last days</h2>
      <ol>
        {days.map(day => (
          <DayTile key={day.key} day={day} />
        ))}
      </ol>
      <p class="small muted">
        The number is how many things were not fine at the worst moment of that day.
      </p>
    </section>
  );
}
