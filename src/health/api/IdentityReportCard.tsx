/*
 * Shows the stored result of matching club records across sources. `readIdentity` splits the
 * report into totals, counts and lists. The counts fill the sentences and decide the heading,
 * while the lists fill the folds below, where `PairFold` serves the three kinds of doubtful pairs.
 * Undefined means the report is still being read, and null that there is none.
 */
import { pageNow } from '../../core/page/pageClock';
import type { Level } from '../../core/ui/Level';
import type { ClubPair } from '../../domain/health/identityReport';
import { timeAgo } from '../../domain/match/matchTimes';
import type { Stored } from '../reading';
import { HealthCard } from '../ui/HealthCard';
import { Fold } from './Fold';
import { readIdentity } from './records';

/**
 * Limits the pairs in a `PairFold` and the clubs with two ids. The list of links isn't cut, since
 * its title asks for all of them to be read.
 */
const MOST_SHOWN = 25;

/** Which team records of several sources name one club. */
export function IdentityReportCard({ report }: { report: Stored | null | undefined }) {
  const card = {
    title: 'Club identity report (dry run)',
    label: 'Club identity report',
    isLoading: report === undefined,
  };
  if (!report) {
    return (
      <HealthCard {...card} word="No report yet">
        <p class="muted">
          Made once a week. No report yet. It only reads: nothing is linked or changed.
        </p>
      </HealthCard>
    );
  }
  // `rest` stays whole because its lists `conflict`, `review` and `dupes` share their names with
  // the counts taken out below. In its links, `r` is a fraction: 0.756 is shown as 76%.
  const { ts, teams, clubs, linkedClubs, bySource, counts, ...rest } = readIdentity(report);
  // A source or a kind that the report doesn't mention counts as 0. Without the defaults, the sum
  // below would be NaN.
  const { fd = 0, es = 0, sf = 0 } = bySource;
  const { link = 0, review = 0, conflict = 0, dupes = 0 } = counts;
  // Links are left out, as they don't call for a decision. With 1 clash, 2 to review and 3
  // duplicates the heading says '6 to look at' in amber; with none it says 'Clear'.
  const open = conflict + review + dupes;
  return (
    <HealthCard {...card} level={open ? 'warn' : 'ok'} word={open ? `${open} to look at` : 'Clear'}>
      <p>
        Made {timeAgo(ts, pageNow())}. {teams} team records ({fd} football-data, {es} ESPN, {sf}{' '}
        Sofascore) make {clubs} clubs. <b>{linkedClubs}</b> clubs were found under more than one id.
      </p>
      <p>
        Safe links: <b>{link}</b> · to review: <b>{review}</b> · clashes: <b>{conflict}</b> ·
        duplicates inside one source: <b>{dupes}</b>. Players matched inside linked clubs:{' '}
        {rest.playersPercent}%.
      </p>
      <div>
        <PairFold title="Clashes (same name, different squad)" level="bad" pairs={rest.conflict} />
        <PairFold title="To review" level="warn" pairs={rest.review} />
        <PairFold title="Duplicates inside one source" level="warn" pairs={rest.dupes} />
        {rest.links.length > 0 && (
          <Fold
            level="ok"
            title={`Safe links (${rest.links.length}): read these, then tell me if any is wrong`}
          >
            {rest.links.map(({ a, an, b, bn, m, r }) => (
              <li key={a + b}>
                {an} <Id id={a} /> = {bn} <Id id={b} /> · {m} shared players ({Math.round(r * 100)}
                %)
              </li>
            ))}
          </Fold>
        )}
        {rest.multi.length > 0 && (
          <Fold
            level="warn"
            title={`One club with two ids in the same source (${rest.multi.length})`}
          >
            {rest.multi.slice(0, MOST_SHOWN).map(({ names, ids }) => (
              <li key={ids.join()}>
                {names.join(' = ')} <Id id={ids.join(', ')} />
              </li>
            ))}
          </Fold>
        )}
      </div>
    </HealthCard>
  );
}

/**
 * Sets an id in muted brackets behind a name, so that records with the same name can be told
 * apart.
 */
const Id = ({ id }: { id: string }) => <span class="muted">({id})</span>;

interface PairFoldProps {
  title: string;
  level: Level;
  pairs: readonly ClubPair[];
}

/**
 * An empty list gives no fold at all, so the callers needn't check. Both ids together form the
 * key, since one club may appear in several pairs.
 */
function PairFold({ title, level, pairs }: PairFoldProps) {
  if (!pairs.length) return null;
  return (
    <Fold level={level} title={`${title} (${pairs.length} shown)`}>
      {pairs.slice(0, MOST_SHOWN).map(({ a, an, b, bn, why }) => (
        <li key={a + b}>
          {an} <Id id={a} /> ↔ {bn} <Id id={b} /> · {why}
        </li>
      ))}
    </Fold>
  );
}
