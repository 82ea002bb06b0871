import { useEffect, useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { keepSame } from '../../domain/base/keepSame';
import { sameJson } from '../../domain/base/sameJson';
import { HOUR_MS } from '../../domain/base/time';
import { isFinished } from '../../domain/match/matchStates';
import { buildRecapsStepwise, feedFingerprint, type RecapRow } from '../../providers/recap';
import type { SourceVideo } from '../../providers/sourceFeeds';
import type { FixturesState } from '../useMyFixtures';

/** What was built last, for the next visit of the page. */
let recapCache: { sig: string; rows: RecapRow[] } | null = null;

/** When it changes, there may be other recaps; the hour lets the week move on. */
const signatureOf = (
  { status, ts, matches }: FixturesState,
  items: readonly SourceVideo[],
  now: number,
): string => {
  const finished = matches.filter(isFinished).map(match => match.id);
  return [
    status,
    ts,
    matches.length,
    finished.join(),
    feedFingerprint(items),
    Math.floor(now / HOUR_MS),
  ].join('|');
};

/** A row that says the same stays the same object, so that its card is not drawn again. */
const keepRows = (before: readonly RecapRow[], now: readonly RecapRow[]): RecapRow[] =>
  keepSame(
    before,
    now,
    ({ match }) => match.id,
    (old, row) => old.match === row.match && sameJson(old.videos, row.videos),
  );

/** The recaps of these fixtures, built in small steps whenever matches or videos have changed. */
export const useRecaps = (
  fixtures: FixturesState,
  items: readonly SourceVideo[] | null,
  now: number,
): {
  rows: RecapRow[];
  /** More of them may follow. */
  isBuilding: boolean;
  /** There is nothing to show yet. */
  isLoading: boolean;
} => {
  const [rows, setRows] = useState<RecapRow[]>(() => recapCache?.rows ?? []);
  const [isBuilding, setBuilding] = useState(true);
  const isKnown = items !== null && fixtures.status !== 'loading';
  const sig = isKnown ? signatureOf(fixtures, items, now) : '';

  useEffect(() => {
    if (!sig) return;
    if (recapCache?.sig === sig) {
      setRows(recapCache.rows);
      setBuilding(false);
      return;
    }
    let isCurrent = true;
    setBuilding(true);
    buildRecapsStepwise(
      fixtures.matches,
      items,
      { now: pageNow() },
      {
        cancelled: () => !isCurrent,
        // A list on the screen is not replaced by a shorter one.
        onPartial: rows.length ? undefined : found => isCurrent && setRows(found),
      },
    )
      .then(
        built => {
          if (!built || !isCurrent) return;
          const kept = keepRows(rows, built);
          recapCache = { sig, rows: kept };
          setRows(kept);
        },
        () => {},
      )
      .finally(() => isCurrent && setBuilding(false));
    return () => {
      isCurrent = false;
    };
  }, [sig]);

  return {
    rows,
    isBuilding: !isKnown || isBuilding,
    isLoading: !isKnown || (isBuilding && !rows.length),
  };
};
