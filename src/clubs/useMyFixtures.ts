import { useEffect, useLayoutEffect, useMemo, useState } from 'preact/hooks';
import type { Services } from '../core/services';
import type { Stop } from '../domain/base/dbAdapter';
import { keepSame } from '../domain/base/keepSame';
import type { Match } from '../domain/match/match';
import { mergeLivePatches } from '../domain/match/matchStates';

type Football = Pick<Services['matches'], 'subscribeFixtures'> &
  Partial<Pick<Services['matches'], 'subscribeLive'>>;

export interface FixturesState {
  status: 'loading' | 'ready' | 'error';
  /** The matches of all leagues that have answered, with what the live list knows of them. */
  matches: Match[];
  /** When the server last wrote one of the leagues, ms; null when it never did. */
  ts: number | null;
}

const LOADING: FixturesState = { status: 'loading', matches: [], ts: null };
const NO_LEAGUES: FixturesState = { status: 'ready', matches: [], ts: null };
const FAILED: FixturesState = { status: 'error', matches: [], ts: null };

const stopAll = (stops: readonly Stop[]): void => {
  for (const stop of stops) {
    try {
      stop();
    } catch {}
  }
};

/** A goal has its whole league written again. Matches that it left alone stay the same objects. */
const keepMatches = (before: Match[], now: readonly Match[]): Match[] => {
  const kept = keepSame(before, now, ({ id }) => id);
  const isSame = kept.length === before.length && kept.every((match, at) => match === before[at]);
  return isSame ? before : kept;
};

/** Follows the fixtures of at least one league and tells the state of all of them together. */
const followFixtures = (
  football: Football,
  leagueIds: readonly number[],
  onState: (state: FixturesState) => void,
): Stop => {
  const answers = new Map<number, { matches: Match[]; ts: number | null }>();
  const failing = new Set<number>();
  let shown: Match[] = [];

  const evaluate = (): void => {
    if (answers.size + failing.size < leagueIds.length) return;
    if (failing.size === leagueIds.length) {
      onState(FAILED);
      return;
    }
    const leagues = [...answers].sort(([a], [b]) => a - b);
    const matches = leagues.flatMap(([leagueId, answer]) =>
      answer.matches.map(match => ({ ...match, leagueId: match.leagueId ?? leagueId })),
    );
    shown = keepMatches(shown, matches);
    const ts = Math.max(...leagues.map(([, answer]) => answer.ts ?? 0)) || null;
    onState({ status: 'ready', matches: shown, ts });
  };

  const stops = leagueIds.map(id =>
    football.subscribeFixtures(
      id,
      answer => {
        answers.set(id, answer);
        failing.delete(id);
        evaluate();
      },
      () => {
        failing.add(id);
        evaluate();
      },
    ),
  );
  return () => stopAll(stops);
};

const useLive = (football: Football, leagues: string): Match[] | null => {
  const [live, setLive] = useState<Match[] | null>(null);
  useEffect(() => {
    if (!leagues || !football.subscribeLive) return;
    const stop = football.subscribeLive(
      matches => setLive(Array.isArray(matches) ? matches : null),
      // After a failure, the fixtures keep what the live list last said.
      () => {},
    );
    return () => stopAll([stop]);
  }, [football, leagues]);
  return live;
};

/**
 * One list of the matches of several leagues, kept up to date. Where nothing changed, list and matches stay
 * the same objects. Another `reload` starts afresh.
 */
export const useMyFixtures = (
  football: Football,
  leagueIds: readonly number[],
  reload = 0,
): FixturesState => {
  const leagues = leagueIds.join();
  // What was known of other leagues, or before a retry, no longer counts, not even for one frame.
  const request = useMemo(() => ({ football, leagueIds }), [football, leagues, reload]);
  const [held, setHeld] = useState({ request, state: LOADING });
  // What this device remembers is there in the same frame.
  useLayoutEffect(() => {
    if (!request.leagueIds.length) return;
    return followFixtures(request.football, request.leagueIds, state =>
      setHeld({ request, state }),
    );
  }, [request]);

  const live = useLive(football, leagues);
  const answered = held.request === request ? held.state : LOADING;
  const state = leagues ? answered : NO_LEAGUES;
  const matches = useMemo(() => mergeLivePatches(state.matches, live), [state.matches, live]);
  return useMemo(
    () => (matches === state.matches ? state : { ...state, matches }),
    [matches, state],
  );
};
