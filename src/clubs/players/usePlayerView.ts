import { useLoaded } from '../../core/page/useLoaded';
import type { SquadPlayer } from '../../domain/clubs/squads';
import {
  loadPlayerView,
  type PlayerServices,
  type PlayerViewData,
  playerOf,
  shownPhoto,
} from './loadPlayerView';

interface ReadyView extends PlayerViewData {
  status: 'ready';
  player: SquadPlayer;
  /** Name and face are known; the season and the national side are still on their way. */
  isGathering: boolean;
  /** Undefined while it is not known which picture everybody sees. */
  face: string | null | undefined;
}

type PlayerView = (ReadyView | { status: 'loading' | 'missing' | 'error' }) & {
  reload(): void;
};

/** Begins with what the club's record tells, so that nobody has to wait for all teams to see one face. */
export const usePlayerView = (
  services: PlayerServices,
  clubId: string,
  playerId: string,
): PlayerView => {
  const keys = [services, clubId, playerId];
  const isNamed = Boolean(clubId && playerId);
  const record = useLoaded(isNamed && (() => services.matches.fetchTeam(clubId)), keys);
  const whole = useLoaded(isNamed && (() => loadPlayerView(services, clubId, playerId)), keys);
  // A national side's record doesn't name the player's club.
  const club = record.value?.national ? null : (record.value ?? null);
  const early = playerOf(club, playerId);
  const earlyFace = useLoaded(early && (() => shownPhoto(services, early)), [...keys, early]);
  const { reload, isPartial } = whole;

  if (whole.value) {
    const { player, fpl, stats } = whole.value;
    // The player may be in a squad that could not be read.
    if (!player) return { status: isPartial ? 'error' : 'missing', reload };
    const face = whole.isLoading ? undefined : player.photo;
    const isGathering = isPartial && !fpl && !stats;
    return { ...whole.value, status: 'ready', player, face, isGathering, reload };
  }
  if (early) {
    return {
      status: 'ready',
      club,
      national: null,
      player: early,
      fpl: null,
      face: earlyFace.value,
      isGathering: whole.isLoading,
      reload,
    };
  }
  if (!isNamed) return { status: 'missing', reload };
  return { status: whole.isLoading ? 'loading' : 'error', reload };
};
