import {
  aliasToken,
  foldAccents,
  isSameTeam,
  type NamedTeam,
  othersAreGeneric,
  shortOf,
  teamTokens,
  tokensMatch,
} from './text';
import { CITY_WORDS, GENERIC_CLUB_WORDS } from './words.data';

/** The universe when none is given: one list, so that its profiles are remembered. */
export const NO_TEAMS: readonly NamedTeam[] = [];

/** One form of a team's name, the full or the short one, as titles are searched for it. */
export interface TitleForm {
  mine: string[];
  /** Words that name this team alone: of five letters or more, and of exactly four. */
  solo5: string[];
  solo4: string[];
  /** Sporting of Lisbon: other clubs share every word of its name. */
  sporting: boolean;
  /** For each team with a longer name that holds this one: its further words. */
  longer: string[][];
  /** The name is one word that many clubs share. */
  oneGeneric: boolean;
}

export interface TitleProfile {
  forms: TitleForm[];
  rivalSet: ReadonlySet<string>;
  aliasText: string;
}

/** What titles are searched for, by universe and team; a dropped universe takes its profiles along. */
const TITLE_PROFILE_CACHE = new WeakMap<readonly NamedTeam[], Map<string, TitleProfile>>();

const matchesAny = (tokens: readonly string[], token: string): boolean =>
  tokens.some(other => tokensMatch(other, token));

const buildProfile = (team: NamedTeam, universe: readonly NamedTeam[]): TitleProfile => {
  const rivals = universe
    .filter(other => other && !isSameTeam(other, team))
    .map(other => teamTokens(other.name || shortOf(other)));
  const rivalTokens = [...new Set(rivals.flat())];
  const isDistinctive = (token: string): boolean =>
    !GENERIC_CLUB_WORDS.has(token) && !CITY_WORDS.has(token) && !matchesAny(rivalTokens, token);

  const toForm = (mine: string[]): TitleForm => {
    const distinctive = mine.filter(isDistinctive);
    return {
      mine,
      solo5: distinctive.filter(token => token.length >= 5),
      solo4: distinctive.filter(token => token.length === 4 && othersAreGeneric(mine, token)),
      sporting: mine.includes('sporting') && mine.includes('portugal'),
      longer: rivals
        .filter(
          rival => rival.length > mine.length && mine.every(token => matchesAny(rival, token)),
        )
        .map(rival => rival.filter(token => !matchesAny(mine, token))),
      oneGeneric: mine.length === 1 && GENERIC_CLUB_WORDS.has(mine[0]!),
    };
  };

  const name = team.name?.trim() ? team.name : '';
  const short = shortOf(team).trim() && shortOf(team) !== name ? shortOf(team) : '';
  // "United" as a short name says nothing; "Inter" does where no other team is called so.
  const saysEnough = ([token, ...others]: string[]): boolean =>
    others.length > 0 ||
    !GENERIC_CLUB_WORDS.has(token!) ||
    (token === 'inter' && !matchesAny(rivalTokens, token));
  const ofName = teamTokens(name);
  const ofShort = teamTokens(short);
  return {
    forms: [
      ...(ofName.length ? [toForm(ofName)] : []),
      ...(ofShort.length && saysEnough(ofShort) ? [toForm(ofShort)] : []),
    ],
    rivalSet: new Set(rivalTokens.map(aliasToken)),
    aliasText: foldAccents([team.name, shortOf(team)].filter(Boolean).join(' ')),
  };
};

/** How titles name a team, told apart from the other teams that they could mean. */
export const teamTitleProfile = (
  team: NamedTeam,
  universe: readonly NamedTeam[] = NO_TEAMS,
): TitleProfile => {
  let profiles = TITLE_PROFILE_CACHE.get(universe);
  if (!profiles) {
    profiles = new Map();
    TITLE_PROFILE_CACHE.set(universe, profiles);
  }
  const key = `${team.id ?? ''}|${team.name ?? ''}|${shortOf(team)}`;
  let profile = profiles.get(key);
  if (!profile) {
    profile = buildProfile(team, universe);
    profiles.set(key, profile);
  }
  return profile;
};
