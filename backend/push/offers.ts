import { createHmac, timingSafeEqual } from 'node:crypto';
import type { PushPayload, QuickPredictOffer } from '../../src/domain/alerts/pushPayload';
import { isId } from '../../src/domain/base/idRules';
import { teamLabel } from '../../src/domain/match/liveEvents';
import type { Match } from '../../src/domain/match/match';
import { matchTime } from '../../src/domain/match/matchStates';
import { minutesToStart } from '../../src/domain/picks/quickPredict';

/** Signed offers: the button of a notification locks a pick with nobody signed in. */
export interface Offers {
  make(name: string, match: Match): QuickPredictOffer;
  /** Whether this server made the offer, for this very choice. */
  isReal(offer: OfferedPick): boolean;
}

/** As the notification sends it back; anybody could have made it up. */
interface OfferedPick {
  name: unknown;
  matchId: unknown;
  leagueId: unknown;
  exp: unknown;
  choice: unknown;
  sig: unknown;
}

const LONGEST_IN_MINUTES = 120;

const timeToStart = (match: Match, now: number): string => {
  const minutes = minutesToStart(match, now);
  return minutes <= LONGEST_IN_MINUTES ? `${minutes} min` : `${Math.round(minutes / 60)} h`;
};

/** The alert that an offer comes with. */
export const offerAlert = (match: Match, now: number): PushPayload => ({
  title: `${teamLabel(match.homeTeam)} v ${teamLabel(match.awayTeam)}`,
  body: `Kick-off in ${timeToStart(match, now)}. Lock your pick right here.`,
  tag: `qp:${match.id}`,
  url: `/#/predict?m=${match.id}`,
});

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
      if (!isId(pick.matchId) || !isId(pick.leagueId)) return false;
      const given = Buffer.from(typeof sig === 'string' ? sig : '', 'base64url');
      const right = sign(pick);
      return given.length === right.length && timingSafeEqual(given, right);
    },
  };
};
