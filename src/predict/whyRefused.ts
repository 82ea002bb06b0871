import { pageNow } from '../core/pageClock';
import { SIGN_IN_SECURELY } from '../core/serverCall';
import type { Services } from '../core/services';
import { idTokenOnDemand } from '../core/session/idToken';
import type { Match } from '../domain/match';
import { matchTime } from '../domain/matchStates';
import { SUSPENDED } from '../domain/owner';
import { PICKS_CLOSED } from './lockOpenPick';

interface Refused {
  repo: Pick<Services['repo'], 'fetchBanned'>;
  name: string;
  match: Match;
}

/** Why the database's rules refused a pick: they say no more than no. */
export const whyRefused = async (
  { repo, name, match }: Refused,
  otherwise: string,
): Promise<string> => {
  if (matchTime(match) <= pageNow()) return PICKS_CLOSED;
  if (!(await idTokenOnDemand())) return SIGN_IN_SECURELY;
  const banned = await repo.fetchBanned().catch((): string[] => []);
  return banned.includes(name) ? SUSPENDED : otherwise;
};
