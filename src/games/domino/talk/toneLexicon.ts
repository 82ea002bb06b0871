import { baseLexicon } from './lexicon.base';
import { extraLexicon } from './lexicon.extra';
import {
  INSULT_EXCLUDES,
  SCRIPTS,
  type Script,
  STRONG_ENTRIES,
  TONE,
  type ToneEntries,
  type ToneName,
} from './lexiconEntries';
import { collapseRuns, norm } from './toneText';

/** The lexicon as the reader uses it: merged, and ordered so that the longest phrase comes first. */

const TONE_NAMES = Object.keys(TONE) as ToneName[];

const withMore = (tone: ToneName, script: Script): string[] => {
  const excluded = tone === 'insult' ? INSULT_EXCLUDES[script] : [];
  const base = (baseLexicon[tone]?.[script] ?? []).filter(entry => !excluded.includes(entry));
  const known = new Set(base.map(norm));
  const added = (extraLexicon[tone]?.[script] ?? []).filter(
    entry => !known.has(norm(entry)) && known.add(norm(entry)),
  );
  return [...base, ...added];
};

export const LEX = Object.fromEntries(
  TONE_NAMES.map(tone => [
    tone,
    Object.fromEntries(SCRIPTS.map(script => [script, withMore(tone, script)])),
  ]),
) as Record<ToneName, ToneEntries>;

export interface LexEntry {
  intent: ToneName;
  script: Script;
  w: string;
  weight: 1 | 2;
  len: number;
  parts: string[];
  /** The lower, the earlier it may claim its words. */
  idx: number;
}

/** Some chat words are in two lists: those count as English. */
const SCRIPT_RANK: Record<Script, number> = { en: 0, ar: 1, fr: 2 };

export const lexEntries: readonly LexEntry[] = TONE_NAMES.flatMap(intent =>
  SCRIPTS.flatMap(script =>
    LEX[intent][script].map(norm).map((w): Omit<LexEntry, 'idx'> => {
      const parts = w.split(' ');
      return { intent, script, w, weight: STRONG_ENTRIES.has(w) ? 2 : 1, len: parts.length, parts };
    }),
  ),
)
  .filter(({ w }) => w)
  .sort(
    (one, other) =>
      other.len - one.len ||
      other.w.length - one.w.length ||
      SCRIPT_RANK[one.script] - SCRIPT_RANK[other.script],
  )
  .map((entry, idx) => ({ ...entry, idx }));

/** By the first word, without doubled letters. */
export const lexIndex: ReadonlyMap<string, readonly LexEntry[]> = lexEntries.reduce(
  (index, entry) => {
    const key = collapseRuns(entry.parts[0]!);
    const sharing = index.get(key);
    if (sharing) sharing.push(entry);
    else index.set(key, [entry]);
    return index;
  },
  new Map<string, LexEntry[]>(),
);
