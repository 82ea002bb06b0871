/*
 * Makes up a coach for a club from a seed and the club's id, and stores nothing. The nationality
 * is settled first, because it decides which lists of first and last names the coach's name is
 * then drawn from.
 */
import type { Club } from './clubs';
import { LEAGUE_ORIGINS, ORIGINS } from './names.data';
import { pick, randomFor } from './random';

/**
 * A coach as coachOf returns it, with no id and no link back to the club, so the caller has to
 * remember whose coach it is.
 */
export interface Coach {
  /**
   * First and last name joined by one space; the last name may itself contain spaces.
   */
  name: string;
  /**
   * A key of ORIGINS; for a national side it is the same text as the club's name.
   */
  nationality: string;
}

/**
 * Needs a club whose own league is listed in LEAGUE_ORIGINS, unless it is a national side, which
 * never looks there.
 */
export const coachOf = (seed: number, club: Club): Coach => {
  // All the draws below share this one generator, so their order matters: an extra draw put before
  // the others would shift the values they get and change the coaches.
  const random = randomFor(seed, 'coach', club.id);
  // A national side is coached by a compatriot: Egypt gives 'Egypt' without a draw, so its name
  // must be spelled exactly like a key of ORIGINS. Other clubs draw from the list of their own
  // league, which clubOf puts first: Arsenal has 2021 before the guest competition 2001, so 2021
  // decides. The list is split at commas without trimming, so a space after a comma would become
  // part of the key.
  const nationality = club.national
    ? club.name
    : pick(random, LEAGUE_ORIGINS[club.leagueIds[0]!]!.split(','));
  // The exclamation mark only quiets the type checker. A nationality with no entry in ORIGINS
  // makes this destructuring throw, so a new country in the club list or in LEAGUE_ORIGINS needs
  // its names added as well.
  const { first, last } = ORIGINS[nationality]!;
  // First names are separated by spaces and last names by commas, so a last name can have several
  // words but a first name cannot. The first name is drawn before the last one.
  return {
    name: `${pick(random, first.split(' '))} ${pick(random, last.split(','))}`,
    nationality,
  };
};
