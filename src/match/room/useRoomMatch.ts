import { useEffect, useMemo, useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import { useDelay } from '../../core/page/useDelay';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { recallMatch } from '../../core/stores/matchMemo';
import { sameJson } from '../../domain/base/sameJson';
import type { Match } from '../../domain/match/match';
import { normalizeMatch } from '../../domain/match/normalizeMatch';
import { isOldMemory, roomMatch } from './roomMatch';

/** How long the live list may take to bring the match before a whole league is read for it. */
const PATIENCE_MS = 700;

type Matches = Pick<Services['matches'], 'subscribeLive' | 'fetchFixtures'>;

interface RoomMatch {
  match: Match | null;
  /** The match isn't known, or nothing answers. */
  isMissing: boolean;
  retry(): void;
  /** The match in the live list, by which a goal shows. */
  live?: Match;
}

/** The match of a room: at once where this device remembers it. Another room needs a new component. */
export const useRoomMatch = (matches: Matches, leagueId: string, matchId: string): RoomMatch => {
  const remembered = useMemo(() => normalizeMatch(recallMatch(matchId)), []);
  const [live, setLive] = useState<Match>();
  useEffect(
    () =>
      matches.subscribeLive(list => {
        const entry = list.find(({ id }) => String(id) === matchId);
        if (entry) setLive(old => (sameJson(old, entry) ? old : entry));
      }),
    [matches],
  );

  const isOld = isOldMemory(remembered, pageNow());
  const isWanted = useDelay(PATIENCE_MS) && (isOld || !(remembered || live));
  const league = useLoaded(isWanted && (() => matches.fetchFixtures(leagueId)), [matches]);
  const fixture = league.value?.matches.find(({ id }) => String(id) === matchId);

  const match = useMemo(
    () => roomMatch(leagueId, { remembered, fixture, live }),
    [remembered, fixture, live],
  );
  const isAnswered = league.value !== undefined || league.error !== undefined;
  const isMissing = !match && isAnswered && !league.isLoading;
  return { match, isMissing, retry: league.reload, live };
};
