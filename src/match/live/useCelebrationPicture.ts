/*
 * Looks up a picture for the player of the latest goal or penalty: the index is fetched first, one
 * entry is picked from it, and then that picture is fetched.
 */
import { useLoaded } from '../../core/page/useLoaded';
import type { Services } from '../../core/services';
import { pickCelebrationPic } from '../../domain/rooms/celebrations';
import type { TimelineItem } from '../timeline';

export type Celebrations = Pick<Services['celebrations'], 'fetchIndex' | 'fetchPicture'>;

const loadPicture = async (store: Celebrations, player: string): Promise<string | null> => {
  const pic = pickCelebrationPic(await store.fetchIndex(), player);
  return pic && store.fetchPicture(pic);
};

/** A picture of the last scorer celebrating, once it is loaded; null when there is none. */
export const useCelebrationPicture = (
  store: Celebrations | null | undefined,
  last: TimelineItem | null,
): string | null => {
  const player = last?.kind === 'goal' || last?.kind === 'pen' ? last.who : null;
  const load = store && player && (() => loadPicture(store, player));
  // The entry's key stands in the dependencies, not the entry, because a rebuilt timeline may hold
  // a new object for the same goal.
  return useLoaded(load, [store, last?.key]).value ?? null;
};
