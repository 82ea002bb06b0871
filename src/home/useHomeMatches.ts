import { useMemo } from 'preact/hooks';
import { useMyFixtures } from '../clubs/useMyFixtures';
import type { Services } from '../core/services';
import { myLeagues } from '../domain/match/leagues';
import type { Match } from '../domain/match/match';
import { matchLeagueId } from '../domain/match/matchStates';
import { fanFilter } from '../domain/people/follows';
import type { UserRecord } from '../domain/people/user';

/**
 * The person's matches in the order of their leagues, at first as this device remembers them. Undefined until
 * there is something to show.
 */
export const useHomeMatches = (
  football: Services['matches'],
  user: UserRecord,
): Match[] | undefined => {
  const leagues = myLeagues(user);
  const { status, matches } = useMyFixtures(football, leagues);
  const { myTeams } = user;
  const own = useMemo(() => {
    const place = (match: Match): number => leagues.indexOf(matchLeagueId(match));
    return matches
      .filter(match => fanFilter({ myTeams }, match))
      .sort((a, b) => place(a) - place(b));
  }, [matches, myTeams, leagues.join()]);
  // What could not be read may be full of matches.
  return status === 'ready' ? own : undefined;
};
