import { useEffect, useMemo, useState } from 'preact/hooks';
import { pageNow } from '../../core/page/pageClock';
import type { Services } from '../../core/services';
import { recallMatch } from '../../core/stores/matchMemo';
import { sameJson } from '../../domain/base/sameJson';
import type { Match } from '../../domain/match/match';
import { normalizeMatch } from '../../domain/match/normalizeMatch';
import { isOldMemory, roomMatch } from './roomMatch';

/** So long the live list may take to bring the match, before a whole league is read for it. */
const PATIENCE_MS = 700;

type Matches = Pick<Services['matches'], 'subscribeLive' | 'fetchFixtures'>;

interface RoomMatch {
  match: Match | null;
  /** Nobody knows it, or nobody answers. */
  isMissing: boolean;
  retry(): void;
  /** The match in the live list, by which a goal shows. */
  live?: Match;
}

/** The match of a room: at once where this device remembers it. Another room needs a new component. */
export const useRoomMatch = (matches: Matches, leagueId: string, matchId: string): RoomMatch => {
  const remembered = useMemo(() => normalizeMatch(recallMatch(matchId)), []);
  const [live, setLive] = useState<Match>();
  const [fixture, setFixture] = useState<Match>();
  const [tries, setTries] = useState(0);
  const [isMissing, setMissing] = useState(false);

  useEffect(
    () =>
      matches.subscribeLive(list => {
        const entry = list.find(({ id }) => String(id) === matchId);
        if (entry) setLive(old => (sameJson(old, entry) ? old : entry));
      }),
    [matches],
  );

  const isOld = isOldMemory(remembered, pageNow());
  const isFound = Boolean(remembered || live || fixture);
  const isWanted = !isFound || isOld || tries > 0;
  useEffect(() => {
    if (!isWanted) return;
    let isCurrent = true;
    const load = async (): Promise<void> => {
      const league = await matches.fetchFixtures(leagueId).catch(() => null);
      if (!isCurrent) return;
      const found = league?.matches.find(({ id }) => String(id) === matchId);
      if (found) setFixture(found);
      else setMissing(true);
    };
    const timer = setTimeout(load, PATIENCE_MS);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [matches, isWanted, tries]);

  const match = useMemo(
    () => roomMatch(leagueId, { remembered, fixture, live }),
    [remembered, fixture, live],
  );
  const retry = (): void => {
    setMissing(false);
    setTries(count => count + 1);
  };
  return { match, isMissing: isMissing && !match, retry, live };
};
