/*
 * Lists first the heartbeat of the live updater, then a row for each league that is in its window,
 * in the order given. The caller supplies `now`, so all ages in one list share the same moment.
 */
import type { Freshness } from '../../core/stores/matches/serverRecords';
import type { Level } from '../../core/ui/Level';
import { HOUR_MS, MINUTE_MS } from '../../domain/base/time';
import { type League, leagueInWindow } from '../../domain/match/leagues';
import { spanText } from './spans';

/** How old the stored fixtures are, and whether the live updater still runs. */

const HEARTBEAT_LOST_MS = 25 * MINUTE_MS;

/** Age of a league's fixtures -> level; the highest step comes first. */
const STEPS = [
  [72 * HOUR_MS, 'bad'],
  [36 * HOUR_MS, 'warn'],
] as const;

export interface FreshnessRow {
  id: number | 'tick';
  name: string;
  level: Level;
  text: string;
}

/**
 * A tick that was never recorded only warns, while one older than 25 minutes is "bad". At 30
 * minutes the text starts "last heartbeat 30 min ago"; at exactly 25 it is still "ok".
 */
const heartbeat = (tick: number | null, now: number): Pick<FreshnessRow, 'level' | 'text'> => {
  if (tick === null) return { level: 'warn', text: 'no heartbeat recorded yet' };
  const span = spanText(now - tick);
  return now - tick > HEARTBEAT_LOST_MS
    ? {
        level: 'bad',
        text: `last heartbeat ${span} ago: the every-minute job may have stopped`,
      }
    : { level: 'ok', text: `heartbeat ${span} ago` };
};

const fixturesAge = (ts: number | null | undefined, now: number) => {
  // Covers both a stored null and a league whose id is absent from the reading.
  if (typeof ts !== 'number') return { level: 'warn', text: 'no fixtures stored yet' } as const;
  const age = now - ts;
  // The search stops at the first step exceeded, so 73 hours gives "bad" although it exceeds 36 as
  // well. If no step is exceeded, the level is "ok".
  const level: Level = STEPS.find(([from]) => age > from)?.[1] ?? 'ok';
  return { level, text: `fixtures updated ${spanText(age)} ago` };
};

export const dataFreshness = (
  leagues: readonly League[],
  reading: Pick<Freshness, 'tick' | 'fixtures'>,
  now: number,
): FreshnessRow[] => [
  { id: 'tick', name: 'Live updater (cron service → Railway)', ...heartbeat(reading.tick, now) },
  ...leagues
    .filter(league => leagueInWindow(league, now))
    .map(({ id, name }) => ({ id, name, ...fixturesAge(reading.fixtures[id], now) })),
];
