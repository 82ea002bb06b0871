import { normalizeArabic } from '../../domain/clubs/names/arabicText';
import { aliasesForTeam, arabicMentionsTeam } from '../../domain/clubs/names/lookups';
import {
  foldAccents,
  type NamedTeam,
  shortOf,
  teamTokens,
  titleTokens,
  tokensMatch,
} from '../../domain/clubs/names/text';
import { titleMentionsTeam } from '../../domain/clubs/names/titles';
import { SPECIAL_TEAM_RULES } from '../../domain/clubs/names/words.data';
import type { Match } from '../../domain/match/match';

/** The clubs that a title could mean, and which of them it does. */
export interface TeamUniverse {
  mentions(title: string, team: NamedTeam | null | undefined): boolean;
  /** How many of the clubs a title names. */
  countNamed(title: string): number;
  /** Reads titles ahead, in pieces of a millisecond or two: whoever runs it may pause between them. */
  read(titles: Iterable<string>): Generator<void, void>;
}

type Pairing = Pick<Match, 'homeTeam' | 'awayTeam'>;

const MOST_TEAMS = 300;
/** Titles whose clubs are remembered for one universe, and universes that are. */
const MOST_TITLES = 4000;
const MOST_UNIVERSES = 24;
/** Words that match begin or end with the same letters; see `tokensMatch`. */
const STEM = 3;

const keyOf = (team: NamedTeam): unknown => team.id ?? team.name;
const spellingOf = (team: NamedTeam): string =>
  `${team.id ?? ''}|${team.name ?? ''}|${shortOf(team)}`;
const isNamed = (team: NamedTeam | null | undefined): team is NamedTeam =>
  Boolean(team?.name || (team && shortOf(team)));

const stemsOf = (word: string): string[] => [`${word.slice(0, STEM)}-`, `-${word.slice(-STEM)}`];

/** Every word by which a title in Latin letters could name the team. */
const latinWords = (team: NamedTeam): Set<string> => {
  const names = foldAccents(`${team.name ?? ''} ${shortOf(team)}`);
  const nicknames = SPECIAL_TEAM_RULES.filter(([club]) => club.test(names));
  return new Set([
    ...teamTokens(team.name),
    ...teamTokens(shortOf(team)),
    ...nicknames.map(([, word]) => word),
  ]);
};

/** What an Arabic title contains when it names the team; the article may have changed. */
const arabicParts = (team: NamedTeam): string[] =>
  aliasesForTeam(team.name || shortOf(team)).flatMap(([, aliases]) =>
    aliases.map(alias => alias.replace(/^ال/, '')),
  );

/** Finds the few teams that share a word with a title, since only they are worth the full test. */
const createTeamIndex = (teams: readonly NamedTeam[]) => {
  const byStem = new Map<string, { word: string; place: number }[]>();
  const arabic: string[][] = [];

  const addNext = (): void => {
    const place = arabic.length;
    const team = teams[place]!;
    for (const word of latinWords(team)) {
      for (const stem of stemsOf(word)) {
        const entries = byStem.get(stem);
        if (entries) entries.push({ word, place });
        else byStem.set(stem, [{ word, place }]);
      }
    }
    arabic.push(arabicParts(team));
  };
  const isComplete = (): boolean => arabic.length === teams.length;

  return {
    addNext,
    isComplete,
    likelyIn: (title: string): { latin: Set<number>; arabic: number[] } => {
      while (!isComplete()) addNext();
      const latin = new Set<number>();
      for (const word of titleTokens(title)) {
        for (const stem of stemsOf(word)) {
          for (const entry of byStem.get(stem) ?? []) {
            if (tokensMatch(word, entry.word)) latin.add(entry.place);
          }
        }
      }
      const text = normalizeArabic(title);
      const named = (parts: string[]): boolean => parts.some(part => text.includes(part));
      return {
        latin,
        arabic: text ? teams.flatMap((_, at) => (named(arabic[at]!) ? [at] : [])) : [],
      };
    },
  };
};

const createUniverse = (teams: readonly NamedTeam[]): TeamUniverse => {
  const spellings = new Map(teams.map((team, place) => [spellingOf(team), place]));
  const index = createTeamIndex(teams);
  const titles = new Map<string, ReadonlySet<number>>();

  const readTitle = (title: string): ReadonlySet<number> => {
    const { latin, arabic } = index.likelyIn(title);
    const named = new Set([...latin].filter(at => titleMentionsTeam(title, teams[at], teams)));
    for (const at of arabic) {
      if (arabicMentionsTeam(title, teams[at])) named.add(at);
    }
    if (titles.size >= MOST_TITLES) titles.clear();
    titles.set(title, named);
    return named;
  };
  const namedIn = (title: string): ReadonlySet<number> => titles.get(title) ?? readTitle(title);

  return {
    mentions: (title, team) => {
      if (!team) return false;
      const place = spellings.get(spellingOf(team));
      // One beyond the limit, or one that other matches spell differently.
      return place === undefined
        ? titleMentionsTeam(title, team, teams)
        : namedIn(title).has(place);
    },
    countNamed: title => namedIn(title).size,
    *read(wanted) {
      while (!index.isComplete()) {
        index.addNext();
        yield;
      }
      for (const title of wanted) {
        if (titles.has(title)) continue;
        readTitle(title);
        yield;
      }
    },
  };
};

/** By the clubs and not by the list: a goal brings a new list of matches, but hardly ever a new club. */
const universes = new Map<string, TeamUniverse>();

const universeOf = (teams: readonly NamedTeam[]): TeamUniverse => {
  const clubs = teams.map(spellingOf).join('\n');
  const universe = universes.get(clubs) ?? createUniverse(teams);
  // The one that was asked for longest ago goes first.
  universes.delete(clubs);
  universes.set(clubs, universe);
  if (universes.size > MOST_UNIVERSES) universes.delete([...universes.keys()][0]!);
  return universe;
};

interface League {
  keys: ReadonlySet<unknown>;
  teams: readonly NamedTeam[];
  universe: TeamUniverse;
}

const byKey = (teams: Iterable<NamedTeam>): Map<unknown, NamedTeam> => {
  const first = new Map<unknown, NamedTeam>();
  for (const team of teams) {
    if (!first.has(keyOf(team))) first.set(keyOf(team), team);
  }
  return first;
};

/** The clubs that play in these matches, each once. */
export const teamsOf = (matches: readonly Pairing[]): NamedTeam[] => [
  ...byKey(
    matches.flatMap(({ homeTeam, awayTeam }) => [homeTeam, awayTeam]).filter(isNamed),
  ).values(),
];

const leagues = new WeakMap<readonly Pairing[], League>();

const leagueOf = (matches: readonly Pairing[]): League => {
  const known = leagues.get(matches);
  if (known) return known;
  const found = teamsOf(matches);
  const teams = found.slice(0, MOST_TEAMS);
  const league = { keys: new Set(found.map(keyOf)), teams, universe: universeOf(teams) };
  leagues.set(matches, league);
  return league;
};

/** The clubs of all these matches, and the match's own even where the list lacks them. */
export const universeFor = (match: Pairing, matches: readonly Pairing[]): TeamUniverse => {
  const league = leagueOf(matches);
  const own = teamsOf([match]);
  if (own.every(team => league.keys.has(keyOf(team)))) return league.universe;
  return universeOf([...byKey([...own, ...league.teams]).values()].slice(0, MOST_TEAMS));
};
