import {
  type CardStyle,
  type CardStyleConfig,
  normalizeCardStyle,
  normalizeCardStyles,
} from '../../domain/app/cardStyles';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { requireId } from '../../domain/base/idRules';
import { isRecord } from '../../domain/base/isRecord';
import { sameJson } from '../../domain/base/sameJson';
import { isYounger, MINUTE_MS } from '../../domain/base/time';
import {
  deviceStorage,
  type KeyValueStore,
  readRecord,
  removeText,
  writeText,
} from '../device/deviceStorage';
import { stamp } from './stamp';

export const CARD_STYLES_CACHE_KEY = 'zq_cardstyles_v1';
const STYLES = 'app_data/cardstyles';
/** Every match list needs the styles, so a copy is used for a while. */
const TRUST_MS = 10 * MINUTE_MS;

const SCOPES = ['default', 'special', 'leagues', 'matches'] as const;
export type CardScope = (typeof SCOPES)[number];

interface Copy {
  /** Time of the read, ms. */
  at: number;
  doc: CardStyleConfig;
}

interface Options {
  storage?: KeyValueStore | null;
  now?(): number;
}

const stylePath = (scope: CardScope, key: unknown): string => {
  if (!SCOPES.includes(scope)) throw new Error('Bad scope');
  const path = `${STYLES}/${scope}`;
  return scope === 'leagues' || scope === 'matches' ? `${path}/${requireId(key, 'Bad key')}` : path;
};

/** How the match cards look, by kind of match, league and single match. */
export const createCardStyleStore = (
  db: DbAdapter,
  { storage = deviceStorage(), now = Date.now }: Options = {},
) => {
  let copy: Copy | null = null;

  const storedCopy = (): Copy | null => {
    const { at, doc } = readRecord(CARD_STYLES_CACHE_KEY, storage) ?? {};
    return Number(at) ? { at: Number(at), doc: normalizeCardStyles(doc) } : null;
  };

  const keep = (next: Copy): void => {
    copy = next;
    writeText(CARD_STYLES_CACHE_KEY, JSON.stringify(next), storage);
  };

  const forget = (): void => {
    copy = null;
    removeText(CARD_STYLES_CACHE_KEY, storage);
  };

  return {
    fetch: async ({ fresh = false }: { fresh?: boolean } = {}): Promise<CardStyleConfig> => {
      copy ??= storedCopy();
      const older = copy;
      if (older && !fresh && isYounger(older.at, TRUST_MS, now())) return older.doc;
      try {
        const doc = normalizeCardStyles(await db.get(STYLES));
        keep({ at: now(), doc });
        return doc;
      } catch (error) {
        if (older) return older.doc;
        throw error;
      }
    },

    /**
     * `key` is the league's or the match's id; a style of null removes the stored one. `seen` is the style that the
     * editor has seen there: if another one has been saved since, it stays, and this returns false.
     */
    set: async (
      scope: CardScope,
      key: number | string | null,
      style: CardStyle | null,
      by = '',
      seen?: CardStyle | null,
    ): Promise<boolean> => {
      const next = style && { ...normalizeCardStyle(style), ...stamp(by, now()) };
      const { committed } = await db.transact(stylePath(scope, key), stored => {
        const there = isRecord(stored) ? normalizeCardStyle(stored) : null;
        return seen === undefined || sameJson(there, seen) ? next : undefined;
      });
      forget();
      return committed;
    },
  };
};
