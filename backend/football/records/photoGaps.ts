import { clubOfCode } from '../clubs';
import type { Football } from '../football';
import type { Footballer } from '../squads';

/** What outside sources of pictures get wrong, so that the photo editors have something to do. */

/** Nobody has found a picture of these clubs' cover players. */
export const STARLESS: readonly string[] = ['BOU', 'GHZ'];

/** Their cover players were photographed in front of a full stand. */
export const IN_ACTION: readonly string[] = ['BRE', 'RSO'];

/** Club and place in its squad: this player's picture there comes from another source. */
const BORROWED = ['TOT', 5] as const;

/** A player on loan, whom both clubs list, each with a picture in its own shirt. */
const LOAN = { from: 'RMA', place: 20, to: 'RSO' } as const;

export const isBorrowed = ({ id }: Footballer): boolean =>
  id === clubOfCode(BORROWED[0]).id * 100 + BORROWED[1];

export const loanedTo = (football: Football, tla: string): Footballer[] =>
  tla === LOAN.to ? [football.squad(clubOfCode(LOAN.from).id)[LOAN.place]!] : [];

export const LOAN_CLUB = LOAN.to;
