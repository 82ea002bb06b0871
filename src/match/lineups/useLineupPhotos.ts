/*
 * Puts the pictures from the clubs' squads into the line-ups. The hook loads both squads side by
 * side, lets the photo decisions replace their pictures when those can be read, and merges the
 * result in a memo. Until the squads are there, the line-ups are returned as they came, so a
 * caller can draw them at once.
 */
import { useMemo } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { type Lineups, withLineupPhotos } from '../../domain/clubs/lineups';
import type { SquadPlayer } from '../../domain/clubs/squads';
import type { Match, Player } from '../../domain/match/match';
import { type PhotoStore, readPhotoDecisions } from '../../football/photoDecisions';

type Matches = Pick<Services['matches'], 'fetchTeam'>;

interface Squads {
  home: Player[];
  away: Player[];
}

/**
 * A missing team id, a failed fetch and a team without a squad all end as an empty list. Otherwise
 * one club's failure would reject the whole Promise.all and cost the other club its pictures.
 */
const loadSquad = (
  matches: Matches,
  teamId: number | string | undefined,
): Promise<SquadPlayer[]> =>
  teamId
    ? matches.fetchTeam(teamId).then(
        team => team?.squad ?? [],
        () => [],
      )
    : Promise.resolve([]);

const loadSquads = async (
  match: Match,
  matches: Matches,
  playerPhotos: PhotoStore | null | undefined,
): Promise<Squads> => {
  const [home, away] = await Promise.all([
    loadSquad(matches, match.homeTeam?.id),
    loadSquad(matches, match.awayTeam?.id),
  ]);
  // When the photo desk can't be read, the squads' own pictures show.
  const photoOf =
    playerPhotos &&
    (await readPhotoDecisions(playerPhotos, [...home, ...away]).catch(() => undefined));
  const decided = (squad: readonly SquadPlayer[]) =>
    squad.map(player => (photoOf ? { ...player, photo: photoOf(player) } : player)) as Player[];
  return { home: decided(home), away: decided(away) };
};

/** The line-ups with each player's picture, as the clubs' squads and the photo desk have it. */
export const useLineupPhotos = (
  lineups: Lineups | null | undefined,
  match: Match,
  matches: Matches | null | undefined,
  playerPhotos?: PhotoStore | null,
): Lineups | null | undefined => {
  // The list names the team ids and not the match, so a refreshed match object with the same clubs
  // is no change.
  const { value: squads } = useLoaded(
    lineups && matches && (() => loadSquads(match, matches, playerPhotos)),
    [match.homeTeam?.id, match.awayTeam?.id, matches, playerPhotos],
  );
  return useMemo(() => (squads ? withLineupPhotos(lineups, squads) : lineups), [lineups, squads]);
};
