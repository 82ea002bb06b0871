import { useMemo } from 'preact/hooks';
import { useLine } from '../../core/line/line';
import { useDelay } from '../../core/page/useDelay';
import { useLoaded } from '../../core/page/useLoaded';
import { useWatched } from '../../core/page/useWatched';
import type { Services } from '../../core/services';
import type { MatchDetail, MatchShot } from '../../domain/clubs/footballRecords';
import type { Match, MatchMark } from '../../domain/match/match';
import { isFinished } from '../../domain/match/matchStates';
import { incidentsToCommentary } from '../feed/incidentsToCommentary';
import { useLineupPhotos } from '../lineups/useLineupPhotos';

/** After this long on a good line, a match whose details haven't come is taken to have none. */
const PATIENCE_MS = 6000;

const NO_MARKS: readonly MatchMark[] = [];

export interface RoomDetail {
  timeline?: readonly MatchMark[];
  /** As the live source has it; undefined until it is known, null when there is none. */
  raw?: MatchDetail | null;
  /** The same with the players' pictures, and with what the figures tell where there is no commentary. */
  merged?: MatchDetail | null;
  /** Of a finished match. */
  shots?: readonly MatchShot[];
}

/** All that the tabs of a room tell of its match. Before it opens there is nothing to tell. */
export const useRoomDetail = (match: Match, services: Services, isWanted: boolean): RoomDetail => {
  const { matches, playerPhotos } = services;
  const { id } = match;
  const marks = useWatched<MatchMark[]>(
    isWanted && ((...on) => matches.subscribeTimeline(id, ...on)),
    [matches, id],
  );
  const timeline = marks.value ?? (marks.hasFailed ? NO_MARKS : undefined);
  const live = useWatched<MatchDetail | null>(
    isWanted && ((...on) => matches.subscribeDetail(id, ...on)),
    [matches, id],
  );
  const { trouble } = useLine();
  const isLate = useDelay(PATIENCE_MS, isWanted && !trouble);
  const raw = live.value ?? (live.value === null || live.hasFailed || isLate ? null : undefined);
  const { value: after } = useLoaded(isFinished(match) && (() => matches.fetchSDetail(id)), [id]);

  const lineups = useLineupPhotos(raw?.lineups, match, matches, playerPhotos);
  const incidents = after?.inc;
  const merged = useMemo(() => {
    const detail = raw && lineups ? { ...raw, lineups } : raw;
    if (detail === undefined || detail?.commentary || !incidents?.length) return detail;
    return { ...detail, commentary: incidentsToCommentary(incidents, match) };
  }, [raw, lineups, incidents]);
  return { timeline, raw, merged, shots: after?.shots };
};
