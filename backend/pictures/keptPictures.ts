import { createFairQueue } from '../base/fairQueue';
import type { FileAnswer } from '../base/files';

const MOST = 400;
/** As many as can be painted at the same time. */
const AT_ONCE = 3;

type Picture = Promise<FileAnswer | null>;

/**
 * Pictures that are made the first time that somebody asks for them. What takes long is made in turns: `device` is the
 * address of whoever asks, and one that asks for hundreds keeps no other waiting.
 */
export const createKeptPictures = () => {
  const kept = new Map<string, Picture>();

  const take = (key: string, make: () => Picture): Picture => {
    const picture = kept.get(key) ?? make();
    picture.catch(() => kept.delete(key));
    // The one that was asked for longest ago goes first.
    kept.delete(key);
    kept.set(key, picture);
    if (kept.size > MOST) kept.delete([...kept.keys()][0]!);
    return picture;
  };

  const turns = createFairQueue(AT_ONCE);
  return {
    take,
    takeInTurn: (key: string, make: () => Picture, device = ''): Picture =>
      kept.has(key) ? take(key, make) : turns.take([device], () => take(key, make)),
  };
};
