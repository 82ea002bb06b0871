import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';

export type ClubArtStore = Services['clubArt'];

const readBanner = async (
  store: Pick<ClubArtStore, 'fetchIndex' | 'fetchBlobs'>,
  id: string,
): Promise<string | null> => {
  const index = await store.fetchIndex();
  if (!index[id]?.blob) return null;
  return (await store.fetchBlobs([id], index))[id] ?? null;
};

/** The cover that an editor uploaded for a club, if any. */
export const useClubBanner = (
  store: ClubArtStore | null,
  teamId: number | string,
): { banner: string | null; isKnown: boolean; reload(): void } => {
  const { value, error, reload } = useLoaded(store && (() => readBanner(store, String(teamId))), [
    store,
    teamId,
  ]);
  return {
    banner: value ?? null,
    isKnown: !store || value !== undefined || error !== undefined,
    reload,
  };
};
