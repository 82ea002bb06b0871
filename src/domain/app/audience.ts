import { CHANGELOG, type ChangelogEntry } from './changelog';

/** Who reads the release notes; a higher level also reads all that the lower ones do. */
export const AUDIENCE_LEVELS = { all: 0, helper: 1, admin: 2 } as const;
export type Audience = keyof typeof AUDIENCE_LEVELS;

/** Before this entry, a line without a tag was meant for helpers. */
export const HELPER_DEFAULT_BEFORE = 112;

export const NEWEST_CHANGE_ID = CHANGELOG[0]?.id ?? 0;

/** Where the device remembers the newest entry that this person has seen. */
export const whatsNewKey = (name: string): string => `trovalo:whatsnew:${name}`;

const AUDIENCE_TAG = /^\[(admin|helper)\]\s*/;

export const audienceLevel = (isOwner: boolean, roles: readonly string[] = []): Audience => {
  if (isOwner) return 'admin';
  return roles.length ? 'helper' : 'all';
};

export const lineAudience = (line: string, entryId: number): Audience => {
  const tag = AUDIENCE_TAG.exec(line)?.[1] as Audience | undefined;
  return tag ?? (entryId < HELPER_DEFAULT_BEFORE ? 'helper' : 'all');
};

export const stripAudienceTag = (line: string): string => line.replace(AUDIENCE_TAG, '');

/** The entries with only the lines that this level may read, and without those left empty. */
export const filterChangelog = (
  level: Audience = 'admin',
  entries: readonly ChangelogEntry[] = CHANGELOG,
): ChangelogEntry[] => {
  const rank = AUDIENCE_LEVELS[level] ?? AUDIENCE_LEVELS.all;
  return entries
    .map(entry => {
      const readable = (lines: readonly string[]): string[] =>
        lines
          .filter(line => AUDIENCE_LEVELS[lineAudience(line, entry.id)] <= rank)
          .map(stripAudienceTag);
      return {
        ...entry,
        added: readable(entry.added),
        changed: readable(entry.changed),
        fixed: readable(entry.fixed),
      };
    })
    .filter(({ added, changed, fixed }) => added.length + changed.length + fixed.length > 0);
};

export const newChangesSince = (level: Audience, seenId: unknown): ChangelogEntry[] => {
  const seen = Number(seenId) || 0;
  return filterChangelog(level).filter(({ id }) => id > seen);
};

/**
 * What to do with the stored id at sign-in. A device with nothing stored starts up to date: `save`
 * tells the caller to store `seen`, and nobody is met by the whole history.
 */
export const whatsNewState = (
  stored: unknown,
  level: Audience = 'all',
): { seen: number; save: boolean; popup: boolean } => {
  const known = Number(stored) || 0;
  const seen = known || NEWEST_CHANGE_ID;
  return {
    seen,
    save: known === 0,
    popup: seen < NEWEST_CHANGE_ID && newChangesSince(level, seen).length > 0,
  };
};
