/*
 * Shows one card for each source in `API_QUOTAS`, followed by a fixed card for the sources without
 * a limit. The stored usage is looked up by the source's id, and each record is handed on
 * unchecked. `summarizeApiQuota` then turns it into the figures and the status from which the card
 * takes its colour and word. Nothing is fetched here: the parent passes `usage` in, undefined
 * until it has been read.
 */
import { pageNow } from '../../core/page/pageClock';
import { ThinBar } from '../../core/ui/ThinBar';
import { isRecord } from '../../domain/base/isRecord';
import { timeAgo } from '../../domain/match/matchTimes';
import { countOf, type Stored } from '../reading';
import { HealthCard } from '../ui/HealthCard';
import { API_QUOTAS, isCounted, QUOTA_LEVELS, QUOTA_WORDS, summarizeApiQuota } from './apiQuota';

interface Props {
  usage: Stored | undefined;
}

/** What is left of each limited source. */
export function ApiQuotaCards({ usage }: Props) {
  // Without this return, sources would be shown as having no record while the records are still on
  // their way.
  if (!usage) {
    return (
      <p class="card muted" role="status">
        Loading…
      </p>
    );
  }
  return (
    <>
      {API_QUOTAS.map(api => (
        <ApiQuotaCard key={api.id} api={api} record={usage[api.id]} />
      ))}
      <HealthCard title="No limit to watch" level="ok" word="Free">
        <p class="muted">
          ESPN (scores, line-ups, statistics), FPL, Google News, TheSportsDB and Wikipedia have no
          key and no monthly quota. The live updater only calls ESPN while a match is on.
        </p>
      </HealthCard>
    </>
  );
}

/**
 * The record comes from the database in any shape. Whatever isn't a record is treated as an empty
 * one, so it has no `ts` and gets the sentence for a run that was never recorded. A run without a
 * call count shows '?'.
 */
const lastRun = (record: unknown): string => {
  const { ts, lastRunCalls } = isRecord(record) ? record : {};
  return ts
    ? `last run ${timeAgo(countOf(ts), pageNow())} used ${lastRunCalls ?? '?'} request(s)`
    : 'no run recorded yet (it fills in after the next data run)';
};

interface CardProps {
  /**
   * Taken from the table itself, so `id` keeps the types given there.
   */
  api: (typeof API_QUOTAS)[number];
  record: unknown;
}

/**
 * A `pct` of null means there is no share to draw, so the bar and its line are left out; 0 is a
 * real reading and still shows them. A key is called used up only if its flag is exactly true, not
 * merely truthy.
 */
function ApiQuotaCard({ api: { id, title, note }, record }: CardProps) {
  const { keys, remaining, limit, pct, status } = summarizeApiQuota(record);
  const level = QUOTA_LEVELS[status];
  return (
    <HealthCard title={title} level={level} word={QUOTA_WORDS[status]}>
      <p class="muted">
        {note} · {lastRun(record)}
      </p>
      {pct !== null && (
        <>
          <ThinBar percent={pct} level={level} />
          <p>
            <b>{remaining}</b> of {limit} left ({pct}%)
          </p>
        </>
      )}
      <ul class="muted numbers">
        {keys.map(key => (
          <li key={key.label}>
            {key.label}: {isCounted(key.remaining) ? `${key.remaining} left` : 'no reading'}
            {key.exhausted === true && ' · used up'}
          </li>
        ))}
      </ul>
      {id === 'sofascore' && status !== 'ok' && (
        <p>
          Add another key: GitHub &gt; Settings &gt; Secrets &gt; Actions &gt; RAPIDAPI_KEYS,
          several keys separated by commas. They are used in turn.
        </p>
      )}
    </HealthCard>
  );
}
