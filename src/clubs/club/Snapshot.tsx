import { useMemo } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { ordinal } from '../../domain/clubs/clubs';
import type { StandingRow } from '../../domain/clubs/footballRecords';
import { standingsRowOf } from '../../domain/clubs/standingsRowOf';
import { leagueById } from '../../domain/match/leagues';
import type { Match } from '../../domain/match/match';
import { formSummary, teamForm } from '../../domain/match/teamForm';
import styles from './Snapshot.module.css';

interface Props {
  teamId: number | string;
  matches: readonly Match[];
  table: { leagueId: number; rows: readonly StandingRow[] } | null;
}

/** Where the club stands, and how its last matches went. */
export function Snapshot({ teamId, matches, table }: Props) {
  const row = standingsRowOf(table?.rows, teamId);
  const form = useMemo(() => teamForm(matches, teamId, { before: pageNow() }), [matches, teamId]);
  if (!row && !form.length) return null;
  const { w, d, l } = formSummary(form);
  return (
    <section class={styles.snapshot} aria-label="Club snapshot">
      {row && (
        <>
          <p class={styles.place}>
            <b>{ordinal(row.position)}</b>
            <span>{leagueById(table!.leagueId)?.name ?? 'League'}</span>
          </p>
          <p>
            <b>{row.points}</b>
            <span>Points</span>
          </p>
        </>
      )}
      {form.length > 0 && (
        <>
          <p>
            <b>{`${w}-${d}-${l}`}</b>
            <span>{`Last ${form.length}`}</span>
          </p>
          <ul class={styles.form} aria-label="Recent form">
            {[...form].reverse().map(({ date, result }, place) => (
              <li key={date} data-result={result} style={{ '--place': place }}>
                {result}
              </li>
            ))}
          </ul>
        </>
      )}
    </section>
  );
}
