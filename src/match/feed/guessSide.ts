/*
 * Finds the side a line of text is about by looking for both clubs' names in it, all folded in the
 * same way, and comparing where the first one occurs.
 */
import { foldTeamName } from '../../domain/match/foldTeamName';
import type { Match, Side, TeamRef } from '../../domain/match/match';
import { teamShortName } from '../../domain/match/teamShortName';

/**
 * Names are found anywhere in the text, even inside words, so very short ones would match by
 * chance, and an empty one at place 0 of every line.
 */
const SHORTEST_NAME = 3;

const namesOf = (team: TeamRef): string[] =>
  [team.name, team.short, teamShortName(team)]
    .map(foldTeamName)
    .filter(name => name.length >= SHORTEST_NAME);

/**
 * Infinity stands for "not named", so a club that is named beats one that isn't.
 */
const firstPlace = (text: string, names: readonly string[]): number =>
  Math.min(...names.map(name => text.indexOf(name)).filter(place => place >= 0), Infinity);

/** Which side a line is about: the one whose club is named first. */
export const sideGuesser = (match: Pick<Match, 'homeTeam' | 'awayTeam'>) => {
  // The names are folded once per match, and the returned function can then be used for many
  // lines.
  const home = namesOf(match.homeTeam);
  const away = namesOf(match.awayTeam);
  return (text: string, team?: string | null): Side | null => {
    // The source's own team goes in front, so it wins over clubs named in the text.
    const folded = foldTeamName(`${team ?? ''} ${text}`);
    const homePlace = firstPlace(folded, home);
    const awayPlace = firstPlace(folded, away);
    // Equal places mean that neither club is named, or that both share the name found there.
    if (homePlace === awayPlace) return null;
    return homePlace < awayPlace ? 'home' : 'away';
  };
};

export const guessSide = (
  text: string,
  match: Pick<Match, 'homeTeam' | 'awayTeam'>,
  team?: string | null,
): Side | null => sideGuesser(match)(text, team);
