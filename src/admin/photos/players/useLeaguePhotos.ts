import { useLoaded } from '../../../core/page/useLoaded';
import type { OpenPhotoReport } from '../../../core/stores/photoReportStore';
import { type PlayerPhotoIndex, uploadedPhotoKeys } from '../../../domain/clubs/playerPhotos';
import { POSITION_GROUPS, positionGroup } from '../../../domain/clubs/squads';
import { FPL_LEAGUE_ID } from '../../../domain/match/leagues';
import { shortName } from '../../../domain/match/shortName';
import { teamsIn } from '../../../domain/match/teamsIn';
import type { DeskPlayer } from './deskPlayer';
import {
  needsWork,
  PLAYER_STATES,
  type PlayerPhotoState,
  playerState,
  type Reports,
  reportsById,
  shownPhoto,
} from './playerState';
import type { DeskServices } from './settleReports';

export interface StatedPlayer {
  player: DeskPlayer;
  state: PlayerPhotoState;
}

export interface LeagueClub {
  id: string;
  name: string;
  crest?: string;
  players: StatedPlayer[];
  /** How many pictures need work. */
  work: number;
}

const LINES = POSITION_GROUPS.map(([line]) => line).filter(line => line !== 'OTH');

/** Players whose picture was changed here, each with the state that it was in before. */
export type Touched = ReadonlyMap<string, PlayerPhotoState>;

/**
 * The clubs with the most to do come first, and within each the players who need a picture most, from the keeper
 * to the forwards. Players whose picture was changed keep their place: nothing moves away from under the thumb.
 */
export const inOrder = (clubs: readonly LeagueClub[], touched: Touched): LeagueClub[] => {
  const stateOf = ({ player, state }: StatedPlayer): PlayerPhotoState =>
    touched.get(String(player.id)) ?? state;
  const placeOf = (one: StatedPlayer): number =>
    PLAYER_STATES.indexOf(stateOf(one)) * 10 +
    LINES.indexOf(positionGroup(one.player.position) as 'GK');
  const workOf = ({ players }: LeagueClub): number =>
    players.filter(one => needsWork(stateOf(one))).length;
  return clubs
    .map(club => ({
      ...club,
      players: [...club.players].sort((a, b) => placeOf(a) - placeOf(b)),
    }))
    .sort((a, b) => workOf(b) - workOf(a) || a.name.localeCompare(b.name));
};

const loadLeague = async (
  { matches, playerPhotos, photoFlags }: DeskServices,
  leagueId: number,
): Promise<{ clubs: LeagueClub[]; reports: Reports }> => {
  const [fixtures, open, index, overrides] = await Promise.all([
    matches.fetchFixtures(leagueId),
    photoFlags.listOpen().catch((): OpenPhotoReport[] => []),
    playerPhotos.fetchIndex().catch((): PlayerPhotoIndex => ({})),
    leagueId === FPL_LEAGUE_ID ? matches.fetchFplStats().catch(() => null) : null,
  ]);
  const reports = reportsById(open);
  const teams = await Promise.all(
    teamsIn(fixtures.matches).map(async team => {
      const record = await matches.fetchTeam(team.id).catch(() => null);
      return { team, squad: record?.squad ?? [] };
    }),
  );
  const everybody = teams.flatMap(({ squad }) => squad);
  const blobs = await playerPhotos.fetchBlobs(uploadedPhotoKeys(everybody, index), index);
  const clubs = teams.map(({ team, squad }): LeagueClub => {
    const id = String(team.id);
    const name = shortName(team.name, team.short);
    const players = squad.map((player): StatedPlayer => {
      const photo = shownPhoto(player, index, blobs, overrides);
      return {
        player: { ...player, photo, teamId: id, clubName: name, crest: team.crest },
        state: playerState(player, { reports, index, photo }),
      };
    });
    const work = players.filter(({ state }) => needsWork(state)).length;
    return { id, name, crest: team.crest, players, work };
  });
  return { clubs, reports };
};

/** The clubs of a league with the pictures of their players. */
export const useLeaguePhotos = (services: DeskServices, leagueId: number) =>
  useLoaded(() => loadLeague(services, leagueId), [leagueId]);
