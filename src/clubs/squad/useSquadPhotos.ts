import { useMemo } from 'preact/hooks';
import { useLoaded } from '../../core/page/useLoaded';
import type { FplStats } from '../../domain/clubs/footballRecords';
import { choosePlayerPhoto } from '../../domain/clubs/playerPhotos';
import type { SquadPlayer } from '../../domain/clubs/squads';
import { type PhotoStore, readPhotoDecisions } from '../../football/photoDecisions';

/** The squad with the pictures that may be shown now. */
export const useSquadPhotos = (
  store: PhotoStore | null,
  squad: readonly SquadPlayer[],
  fpl: Readonly<Record<string, FplStats>> | null,
): { players: SquadPlayer[]; reload(): void } => {
  const { value: photoOf, reload } = useLoaded(store && (() => readPhotoDecisions(store, squad)), [
    store,
    squad,
  ]);
  const players = useMemo(
    () =>
      squad.map(player => {
        const own = fpl ? { ...player, photo: choosePlayerPhoto(player, fpl) } : player;
        return photoOf ? { ...own, photo: photoOf(own) } : own;
      }),
    [squad, fpl, photoOf],
  );
  return { players, reload };
};
