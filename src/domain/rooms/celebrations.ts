import { childrenOf } from '../base/childrenOf';
import { isRecord } from '../base/isRecord';
import { nameKey } from '../base/nameKey';

export const MAX_CELEBRATION_PICS = 6;

const MAX_PICTURE_CHARS = 180_000;
const PICTURE_DATA = /^data:image\/(?:png|webp|jpeg);base64,[A-Za-z0-9+/=]+$/;
const PLAYER_KEY = /^[a-z]{1,40}$/;
const PICTURE_ID = /^[A-Za-z0-9_-]{1,20}$/;

/** The celebration pictures of one player; `v` changes when a picture is replaced. */
export interface CelebrationEntry {
  name: string;
  pics: { id: string; v: number }[];
}
export type CelebrationIndex = Record<string, CelebrationEntry>;

/** Under which key a player's pictures are stored. */
export const celebrationKey = (player: string): string => nameKey(player).slice(0, 40);

export const isCelebrationPicture = (value: unknown): value is string =>
  typeof value === 'string' && value.length <= MAX_PICTURE_CHARS && PICTURE_DATA.test(value);

const storedPictures = (raw: unknown): CelebrationEntry['pics'] =>
  childrenOf(raw)
    .flatMap(([id, picture]) =>
      PICTURE_ID.test(id) && isRecord(picture) ? [{ id, v: Number(picture.v) || 1 }] : [],
    )
    .slice(0, MAX_CELEBRATION_PICS);

/** The stored index without anything unusable; players without a picture are left out. */
export const normalizeCelebrationIndex = (raw: unknown): CelebrationIndex => {
  const index: CelebrationIndex = {};
  for (const [key, entry] of Object.entries(isRecord(raw) ? raw : {})) {
    if (!PLAYER_KEY.test(key) || !isRecord(entry)) continue;
    const pics = storedPictures(entry.pics);
    if (!pics.length) continue;
    const name = String(entry.name ?? '').replace(/[<>]/g, '');
    index[key] = { name: name.slice(0, 60), pics };
  }
  return index;
};

/** One of the player's pictures, by chance; null when there is none. */
export const pickCelebrationPic = (
  index: CelebrationIndex | null | undefined,
  player: string,
  random: () => number = Math.random,
): { key: string; id: string; v: number } | null => {
  const key = celebrationKey(player);
  const pics = (index && Object.hasOwn(index, key) && index[key]?.pics) || [];
  const pic = pics[Math.min(pics.length - 1, Math.floor(random() * pics.length))];
  return pic ? { key, ...pic } : null;
};
