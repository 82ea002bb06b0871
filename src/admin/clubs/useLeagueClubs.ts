import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { type ClubRow, clubRows, readLeagueClubs } from './leagueClubs';

interface LeagueClubs {
  /** Undefined until they have loaded. */
  rows: ClubRow[] | undefined;
  hasFailed: boolean;
  /** The typed facts couldn't be read: whoever saves now could overwrite them. */
  areFactsUnknown: boolean;
  retry(): void;
}

/** A league's clubs, with what feeds and helpers know about them. */
export const useLeagueClubs = (
  { matches, clubFacts }: Pick<Services, 'matches' | 'clubFacts'>,
  league: number,
): LeagueClubs => {
  const clubs = useLoaded(() => readLeagueClubs(matches, league), [league]);
  const facts = useLoaded(clubFacts.fetchAll, [league]);
  const areFactsUnknown = Boolean(facts.error);
  const isReady = clubs.value && (facts.value || areFactsUnknown);
  return {
    rows: isReady ? clubRows(clubs.value!, facts.value ?? {}) : undefined,
    hasFailed: Boolean(clubs.error) && !clubs.value,
    areFactsUnknown,
    retry: () => {
      if (clubs.error) clubs.reload();
      facts.reload();
    },
  };
};
