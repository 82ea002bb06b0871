import { DAY_MS } from '../../src/domain/base/time';
import { isTakenBack } from '../../src/domain/match/diffLiveMatches';
import type { Match } from '../../src/domain/match/match';
import type { Database } from '../database/database';

/** What was told, by tag. It outlives a restart, so that nobody hears anything twice. */
interface Told {
  /** Notes a tag, and answers whether it is a new one. */
  begin(tag: string, now: number): Promise<boolean>;
  /** A goal was taken back: the next one may bring the same score, and is news again. */
  forgetGoals(match: Match): Promise<void>;
}

const ROOT = 'server_private/alerts';
/** After this long, nothing comes up again. */
const KEPT_MS = DAY_MS;

const cleared = (tags: readonly string[]): Record<string, null> =>
  Object.fromEntries(tags.map(tag => [`${ROOT}/${tag}`, null]));

export const createTold = ({ read, keys, writeAll }: Database): Told => ({
  begin: async (tag, now) => {
    const told = Object.entries(read(ROOT) ?? {});
    if (told.some(([key]) => key === tag)) return false;
    const old = told.filter(([, ts]) => Number(ts) < now - KEPT_MS).map(([key]) => key);
    await writeAll({ ...cleared(old), [`${ROOT}/${tag}`]: now });
    return true;
  },

  forgetGoals: async match => {
    const gone = keys(ROOT).filter(tag => isTakenBack(tag.replace(/^ev:/, ''), match));
    await writeAll(cleared(gone));
  },
});
