import { useMemo } from 'preact/hooks';
import type { Services } from '../../core/services';
import { useLoaded } from '../../core/useLoaded';
import { type Lineups, withLineupPhotos } from '../../domain/lineups';
import type { Match, Player } from '../../domain/match';
import { findPhotoEntry, resolvePlayerPhoto } from '../../domain/playerPhotos';
import type { SquadPlayer } from '../../domain/squads';

type Matches = Pick<Services['matches'], 'fetchTeam'>;
type PlayerPhotos = Pick<Services['playerPhotos'], 'fetchIndex' | 'fetchBlobs'>;

interface Squads {
  home: Player[];
  away: Player[];
}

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

/** The photo desk's decisions on these players' pictures; none where it can't be read. */
const loadDecisions = async (store: PlayerPhotos, players: readonly SquadPlayer[]) => {
  const index = await store.fetchIndex();
  const found = players
    .map(player => findPhotoEntry(player, index))
    .filter(entry => entry !== null);
  const keys = found.filter(({ p }) => p.blob).map(({ key }) => key);
  const pictures = keys.length ? await store.fetchBlobs(keys, index) : {};
  return (player: SquadPlayer): SquadPlayer => ({
    ...player,
    photo: resolvePlayerPhoto(player, index, pictures),
  });
};

const loadSquads = async (
  match: Match,
  matches: Matches,
  playerPhotos: PlayerPhotos | null | undefined,
): Promise<Squads> => {
  const [home, away] = await Promise.all([
    loadSquad(matches, match.homeTeam?.id),
    loadSquad(matches, match.awayTeam?.id),
  ]);
  const decide = playerPhotos
    ? await loadDecisions(playerPhotos, [...home, ...away]).catch(() => null)
    : null;
  return (decide ? { home: home.map(decide), away: away.map(decide) } : { home, away }) as Squads;
};

/** The line-ups with each player's picture, as the clubs' squads and the photo desk have it. */
export const useLineupPhotos = (
  lineups: Lineups | null | undefined,
  match: Match,
  matches: Matches | null | undefined,
  playerPhotos?: PlayerPhotos | null,
): Lineups | null | undefined => {
  const { value: squads } = useLoaded(
    lineups && matches && (() => loadSquads(match, matches, playerPhotos)),
    [match.homeTeam?.id, match.awayTeam?.id, matches, playerPhotos],
  );
  return useMemo(() => (squads ? withLineupPhotos(lineups, squads) : lineups), [lineups, squads]);
};
