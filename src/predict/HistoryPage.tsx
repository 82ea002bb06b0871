import { useEffect, useMemo, useRef, useState } from 'preact/hooks';
import type { PageProps } from '../core/pageProps';
import { Notice } from '../core/ui/Notice';
import { useVisitState } from '../core/ui/useVisitState';
import { filterResults, RESULT_FILTERS, type ResultFilter } from '../domain/picks/history';
import './HistoryPage.css';
import { HistoryRow } from './history/HistoryRow';
import { RecordCard } from './history/RecordCard';
import { useFilledRows, useHistory } from './history/useHistory';
import { watchNear } from './matches/nearScreen';

const NO_PICKS = 'No locked predictions yet. Lock a pick on the Predict page and it shows up here.';

/** How many rows are drawn at a time. */
const SCREENFUL = 24;

/** Calls for more rows when the end of the drawn ones comes near. */
function ListEnd({ onNear }: { onNear(): void }) {
  const end = useRef<HTMLDivElement>(null);
  useEffect(() => watchNear(end.current!, isNear => isNear && onNear()), []);
  return <div ref={end} />;
}

/** Every pick that the person locked, with what came of it. */
export default function HistoryPage({ user, services }: Pick<PageProps, 'user' | 'services'>) {
  const { rows, stats, isLoading } = useHistory(services.matches, user);
  const [filter, setFilter] = useVisitState<ResultFilter>('filter', 'all');
  const [limit, setLimit] = useState(SCREENFUL);
  const [openId, setOpenId] = useVisitState<string | undefined>('openRow', undefined);
  const chosen = useMemo(() => filterResults(rows, filter), [rows, filter]);
  const drawn = useMemo(() => chosen.slice(0, limit), [chosen, limit]);
  const shown = useFilledRows(services.matches, drawn, isLoading);

  return (
    <>
      <header class="page-head">
        <h1>📜 My history</h1>
        <p>Every prediction you locked, the real result, and the points it earned.</p>
      </header>
      <RecordCard stats={stats} />
      <fieldset class="tabs history-filters" aria-label="Show">
        {RESULT_FILTERS.map(({ id, label }) => (
          <button
            key={id}
            type="button"
            class="tab"
            aria-pressed={id === filter}
            onClick={() => {
              setFilter(id);
              setLimit(SCREENFUL);
            }}
          >
            {label}
          </button>
        ))}
      </fieldset>
      {!shown.length && (
        <Notice icon="🔒" text={rows.length ? 'Nothing in this filter.' : NO_PICKS} />
      )}
      {shown.length > 0 && (
        <ul class="history" aria-label="Predictions">
          {shown.map(row => (
            <HistoryRow
              key={row.id}
              row={row}
              isLoading={isLoading}
              isOpen={row.id === openId}
              onToggle={() => setOpenId(row.id === openId ? undefined : row.id)}
            />
          ))}
        </ul>
      )}
      {chosen.length > limit && <ListEnd key={limit} onNear={() => setLimit(limit + SCREENFUL)} />}
      {isLoading && (
        <p class="muted" role="status">
          Loading match details…
        </p>
      )}
    </>
  );
}
