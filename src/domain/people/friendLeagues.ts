import { isRecord } from '../base/isRecord';

/** Without I, O, 0 and 1, which look alike. */
export const LEAGUE_CODE_ALPHABET = 'ABCDEFGHJKLMNPQRSTUVWXYZ23456789';
export const LEAGUE_CODE_LENGTH = 6;
export const MAX_LEAGUE_NAME = 30;
export const MAX_LEAGUES_PER_USER = 10;
export const MAX_LEAGUE_MEMBERS = 30;

const FIELDS: readonly string[] = ['name', 'owner', 'created', 'members'];

export const isLeagueCode = (code: string): boolean =>
  code.length === LEAGUE_CODE_LENGTH &&
  [...code].every(character => LEAGUE_CODE_ALPHABET.includes(character));

/** A league as its owner starts it: with nobody else in it, and nothing else about it. */
export const isNewLeague = (league: unknown, owner: string): boolean => {
  if (!isRecord(league) || !isRecord(league.members)) return false;
  const { name, created, members } = league;
  return (
    Object.keys(league).every(field => FIELDS.includes(field)) &&
    typeof name === 'string' &&
    name !== '' &&
    name.length <= MAX_LEAGUE_NAME &&
    league.owner === owner &&
    typeof created === 'number' &&
    Object.keys(members).length === 1 &&
    typeof members[owner] === 'number'
  );
};
