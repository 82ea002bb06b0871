import { useMemo } from 'preact/hooks';
import { cardLayout } from '../core/device/deviceSwitches';
import type { Services } from '../core/services';
import { type CardStyleConfig, resolveCardStyle } from '../domain/app/cardStyles';
import { rivalryMediaSource } from '../domain/app/rivalryMedia';
import type { Match } from '../domain/match/match';
import { findDerby } from '../domain/match/rivalries';
import { useCardStyles } from './effects/useCardStyles';
import type { MatchCardProps } from './MatchCard';
import { type PosterMedia, type PosterServices, usePosterMedia } from './usePosterMedia';

/** Everything that the cards of a page may wear. */
export interface Wardrobe {
  styles: CardStyleConfig;
  isPoster: boolean;
  media: Pick<
    PosterMedia,
    'shownStars' | 'artMap' | 'caBlobs' | 'rvIndex' | 'rvBlobs' | 'picks' | 'reloadPicks'
  >;
}

/** Loads what these matches need. The same object until something new has arrived. */
export const useWardrobe = (
  services: PosterServices & Pick<Services, 'cardStyles'>,
  matches: readonly Match[],
): Wardrobe => {
  const [styles] = useCardStyles(services);
  const isPoster = cardLayout() === 'poster';
  // The matches themselves come first: everything shares one line.
  const media = usePosterMedia(services, matches, isPoster && matches.length > 0);
  const { shownStars, artMap, caBlobs, rvIndex, rvBlobs, picks } = media;
  return useMemo(
    () => ({ styles, isPoster, media }),
    [styles, isPoster, shownStars, artMap, caBlobs, rvIndex, rvBlobs, picks],
  );
};

type CardDress = Pick<MatchCardProps, 'fx' | 'art' | 'stars' | 'rivalMedia'>;

export const dressOf = ({ styles, isPoster, media }: Wardrobe, match: Match): CardDress => {
  const { shownStars, artMap, caBlobs, rvIndex, rvBlobs } = media;
  const derby = findDerby(match);
  const ofBoth = <T>(find: (teamId: string) => T | undefined) => ({
    home: find(String(match.homeTeam.id)) ?? null,
    away: find(String(match.awayTeam.id)) ?? null,
  });
  return {
    fx: resolveCardStyle(styles, match).style,
    rivalMedia: derby && rivalryMediaSource(derby.key, rvIndex, rvBlobs),
    art: isPoster ? ofBoth(id => caBlobs[id] ?? artMap[id]) : null,
    stars: isPoster ? ofBoth(id => shownStars[id]) : null,
  };
};
