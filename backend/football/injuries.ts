import { WEEK_MS } from '../../src/domain/base/time';
import type { Club } from './clubs';
import type { Football } from './football';
import { pick, randomFor } from './random';
import { type Footballer, MATCH_SQUAD } from './squads';

export interface Injury {
  player: Footballer;
  /** Such as "Knee injury - expected back 12 Jan". */
  note: string;
  /** When it became known, in ms. */
  since: number;
}

const FIRST_ELEVEN = 11;
/** How long a player is out, before it is another one's turn. */
const ABSENCE_WEEKS = 4;
/** How often nobody can say when a player will be back. */
const UNSURE_CHANCE = 0.15;
/** How often one of the first eleven carries a knock, but plays all the same. */
const KNOCK_CHANCE = 0.45;

const INJURIES = ['Knee', 'Hamstring', 'Ankle', 'Groin', 'Calf', 'Shoulder', 'Thigh'];
const KNOCKS = ['Knock', 'Illness', 'Tight hamstring', 'Bruised foot'];

const DAY = new Intl.DateTimeFormat('en-GB', { day: 'numeric', month: 'short', timeZone: 'UTC' });

const absenceOf = ({ seed, squad }: Football, { id }: Club, week: number): Injury => {
  // The clubs take turns, or all of them would have bad news on the same day.
  const turn = Math.floor((week + id) / ABSENCE_WEEKS);
  const since = (turn * ABSENCE_WEEKS - id) * WEEK_MS;
  const random = randomFor(seed, 'absence', id, turn);
  const player = pick(random, squad(id).slice(MATCH_SQUAD));
  const back =
    random() < UNSURE_CHANCE
      ? 'unknown return date'
      : `expected back ${DAY.format(since + ABSENCE_WEEKS * WEEK_MS)}`;
  return { player, note: `${pick(random, INJURIES)} injury - ${back}`, since };
};

/** Who is injured this week. Only players who are never in a line-up miss matches. */
export const injuriesOf = (football: Football, club: Club, now: number): Injury[] => {
  const week = Math.floor(now / WEEK_MS);
  const random = randomFor(football.seed, 'injuries', club.id, week);
  const injuries = [absenceOf(football, club, week)];
  if (random() < KNOCK_CHANCE) {
    const player = pick(random, football.squad(club.id).slice(1, FIRST_ELEVEN));
    const note = `${pick(random, KNOCKS)} - 75% chance of playing`;
    injuries.push({ player, note, since: week * WEEK_MS });
  }
  return injuries;
};
