import { createHmac, timingSafeEqual } from 'node:crypto';
import { teamLabel } from '../../src/domain/liveEvents';
import type { Match } from '../../src/domain/match';
import { matchTime } from '../../src/domain/matchStates';
import type { QuickPredictOffer } from '../../src/domain/pushPayload';

/** Signed offers: the button of a notification locks a pick with nobody signed in. */
export interface Offers {
  make(name: string, match: Match): QuickPredictOffer;
  /** Whether this server made the offer, for this very choice. */
  isReal(offer: OfferedPick): boolean;
}

/** As the notification sends it back; anybody could have made it up. */
export interface OfferedPick {
  name: unknown;
  matchId: unknown;
  leagueId: unknown;
  exp: unknown;
  choice: unknown;
  sig: unknown;
}

export const createOffers = (key: Uint8Array): Offers => {
  const sign = ({ name, matchId, leagueId, exp, choice }: Omit<OfferedPick, 'sig'>): Buffer =>
    createHmac('sha256', key)
      .update(JSON.stringify([name, String(matchId), String(leagueId), exp, choice]))
      .digest();

  return {
    make: (name, match) => {
      const { id: matchId, leagueId } = match;
      const exp = matchTime(match);
      const signature = (choice: string): string =>
        sign({ name, matchId, leagueId, exp, choice }).toString('base64url');
      return {
        name,
        matchId,
        leagueId,
        exp,
        sigs: { W: signature('W'), D: signature('D'), L: signature('L') },
        labels: { W: teamLabel(match.homeTeam), L: teamLabel(match.awayTeam) },
      };
    },
    isReal: ({ sig, ...pick }) => {
      const given = Buffer.from(typeof sig === 'string' ? sig : '', 'base64url');
      const right = sign(pick);
      return given.length === right.length && timingSafeEqual(given, right);
    },
  };
};
