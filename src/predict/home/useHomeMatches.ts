import { useEffect, useMemo, useState } from 'preact/hooks';
import type { Services } from '../../core/services';
import { fanFilter } from '../../domain/follows';
import { myLeagues } from '../../domain/leagues';
import type { Match } from '../../domain/match';
import { mergeLivePatches } from '../../domain/matchStates';
import type { UserRecord } from '../../domain/user';

type Football = Pick<Services['matches'], 'fetchFixtures' | 'subscribeLive'>;

const fetchLeague = async (football: Football, leagueId: number): Promise<Match[]> => {
  try {
    const { matches } = await football.fetchFixtures(leagueId);
    return matches.map(match => ({ ...match, leagueId: match.leagueId ?? leagueId }));
  } catch {
    // The others are worth showing.
    return [];
  }
};

/** The matches of the person's leagues, with the live list over them. Undefined while they load. */
export const useHomeMatches = (football: Football, user: UserRecord): Match[] | undefined => {
  const leagues = myLeagues(user);
  const key = leagues.join();
  const [held, setHeld] = useState<{ key: string; matches: Match[] }>({ key: '', matches: [] });
  const [live, setLive] = useState<Match[] | null>(null);

  useEffect(() => {
    if (!key) return;
    let isCurrent = true;
    Promise.all(leagues.map(id => fetchLeague(football, id))).then(lists => {
      if (isCurrent) setHeld({ key, matches: lists.flat() });
    });
    const stop = football.subscribeLive(
      matches => setLive(Array.isArray(matches) ? matches : null),
      () => {},
    );
    return () => {
      isCurrent = false;
      try {
        stop();
      } catch {}
    };
  }, [football, key]);

  const { myTeams } = user;
  const matches = useMemo(
    () => mergeLivePatches(held.matches, live).filter(match => fanFilter({ myTeams }, match)),
    [held, live, myTeams],
  );
  if (!key) return [];
  return held.key === key ? matches : undefined;
};
