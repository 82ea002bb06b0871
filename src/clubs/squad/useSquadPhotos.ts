import { useMemo } from 'preact/hooks';
import type { Services } from '../../core/services';
import { useLoaded } from '../../core/useLoaded';
import type { FplStats } from '../../domain/footballRecords';
import { choosePlayerPhoto, findPhotoEntry, resolvePlayerPhoto } from '../../domain/playerPhotos';
import type { SquadPlayer } from '../../domain/squads';

type PhotoStore = Pick<Services['playerPhotos'], 'fetchIndex' | 'fetchBlobs'>;

/** What the photo desk decided about this squad, and only the pictures that it needs. */
const readDecisions = async (store: PhotoStore, squad: readonly SquadPlayer[]) => {
  const index = await store.fetchIndex();
  const keys = squad.flatMap(player => {
    const entry = findPhotoEntry(player, index);
    return entry?.p.blob ? [entry.key] : [];
  });
  return { index, blobs: await store.fetchBlobs(keys, index) };
};

/** The squad with the pictures that may be shown now. */
export const useSquadPhotos = (
  store: PhotoStore | null,
  squad: readonly SquadPlayer[],
  fpl: Readonly<Record<string, FplStats>> | null,
): { players: SquadPlayer[]; reload(): void } => {
  const { value: decided, reload } = useLoaded(store && (() => readDecisions(store, squad)), [
    store,
    squad,
  ]);
  const players = useMemo(
    () =>
      squad.map(player => {
        const own = fpl ? { ...player, photo: choosePlayerPhoto(player, fpl) } : player;
        return decided
          ? { ...own, photo: resolvePlayerPhoto(own, decided.index, decided.blobs) }
          : own;
      }),
    [squad, fpl, decided],
  );
  return { players, reload };
};
