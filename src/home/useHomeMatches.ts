import { useMemo } from 'preact/hooks';
import { useMyFixtures } from '../clubs/useMyFixtures';
import type { Services } from '../core/services';
import { myLeagues } from '../domain/match/leagues';
import type { Match } from '../domain/match/match';
import { fanFilter } from '../domain/people/follows';
import type { UserRecord } from '../domain/people/user';

/** The person's matches, at first as this device remembers them. Undefined until there is something to show. */
export const useHomeMatches = (
  football: Services['matches'],
  user: UserRecord,
): Match[] | undefined => {
  const { status, matches } = useMyFixtures(football, myLeagues(user));
  const { myTeams } = user;
  const own = useMemo(
    () => matches.filter(match => fanFilter({ myTeams }, match)),
    [matches, myTeams],
  );
  // What could not be read may be full of matches.
  return status === 'ready' ? own : undefined;
};
