import type { Club } from '../football/clubs';
import type { Footballer } from '../football/squads';
import { drawStadium } from './art';
import { drawPlayer } from './portrait';

/** A player in front of a full house: without a white backdrop, nobody can be cut out of it. */
export const drawAction = (player: Footballer, club: Club): string => {
  const filling = 'width="240" height="240" preserveAspectRatio="xMidYMax slice"';
  const crowd = drawStadium(club).replace('<svg ', `<svg ${filling} `);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 240">${crowd}${drawPlayer(player, club)}</svg>`;
};

/** The same player in the shirt of a season ago. */
export const drawOldKit = (player: Footballer, club: Club): string => {
  const [first, second] = club.colors;
  const pattern = club.pattern === 'sash' ? 'band' : 'sash';
  return drawPlayer(player, { ...club, colors: [second, first], pattern });
};
