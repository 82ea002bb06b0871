import { SIGN_IN_SECURELY } from '../core/line/serverCall';
import { pageNow } from '../core/page/pageClock';
import type { Services } from '../core/services';
import { idTokenOnDemand } from '../core/session/idToken';
import type { Match } from '../domain/match/match';
import { matchTime, PICKS_CLOSED } from '../domain/match/matchStates';
import { SUSPENDED } from '../domain/people/owner';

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
