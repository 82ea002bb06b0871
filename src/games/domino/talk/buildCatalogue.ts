/*
 * Stacks the base tables and the voice packs into the tables that the catalogue serves. Fresh text
 * and chip tables are layered first, then the packs replace, reword or append lines, while `NARR`
 * and `BACK` are changed where they are. Arabic lists are swapped whole; English ones are patched
 * line by line and then extended.
 */
import type { DominoBanter2 } from './banter2';
import {
  CHIPS_BASE,
  CHIPS_EXTRA,
  FLAV_BASE,
  type Flavours,
  TEXT_CORE,
  TEXT_EXTRA,
  TEXT_GIFTS_AND_REPLIES,
  TEXT_HABITS,
  TEXT_NEW_ROUND,
  TEXT_ROUND_EVENTS,
  VOC_BASE,
} from './baseTables';
import { type TalkTier, TIERS } from './counts';
import { byLang, byTier, LANGS, type Lists, type TextTable } from './layers';
import type { FamilyOverlay, VoicePack, VoicePacks } from './voicePacks';

/** Puts the layers on top of each other. A line's id is its place in its list, so their order counts. */

const appendLists = (lists: Lists, more: Lists = {}): void => {
  for (const [category, lines] of Object.entries(more)) {
    // Makes a new array instead of pushing, so an array shared with another table does not grow.
    lists[category] = [...(lists[category] ?? []), ...lines];
  }
};

const replaceLists = (lists: Lists, others: Lists = {}): void => {
  for (const [category, lines] of Object.entries(others)) lists[category] = [...lines];
};

/**
 * Places count from 1, so place 12 is index 11. Place 0 or one past the end is not in the list and
 * is ignored, which keeps a fix from lengthening it.
 */
const reword = (lines: string[] | undefined, place: string, line: string): void => {
  const index = Number(place) - 1;
  if (lines && index in lines) lines[index] = line;
};

/**
 * Fixes run before additions, so they reach only lines that the base already has; the other order
 * would shift what a place past the base means.
 */
const addVoice = (text: TextTable, tier: TalkTier, { ar, en }: VoicePack): void => {
  replaceLists(text.ar[tier], ar);
  for (const [id, line] of Object.entries(en?.fix ?? {})) {
    const [, category, place] = /^[fsx]([a-z0-9])(\d+)$/.exec(id) ?? [];
    if (category && place) reword(text.en[tier][category], place, line);
  }
  appendLists(text.en[tier], en?.add);
};

/**
 * One overlay serves the three tiers, so the tier is read from the id here.
 */
const addOverlay = (table: TextTable, { ar, en }: FamilyOverlay = {}): void => {
  for (const tier of TIERS) replaceLists(table.ar[tier], ar?.[tier]);
  for (const [id, line] of Object.entries(en?.fix ?? {})) {
    const [, tier, category, place] = /^[nt]([fsx])([a-o])(\d+)$/.exec(id) ?? [];
    if (tier && category && place) reword(table.en[tier as TalkTier][category], place, line);
  }
  for (const tier of TIERS) appendLists(table.en[tier], en?.add?.[tier]);
};

/**
 * Among `tables` a later list replaces an earlier one of the same category; only `appended`
 * extends it. Fun `b` gets 8 lines from `TEXT_CORE` and 4 from `TEXT_EXTRA`, 12 in all.
 */
const layered = (tables: TextTable[], appended: TextTable): TextTable =>
  byLang(lang =>
    byTier(tier => {
      const lists: Lists = {};
      for (const table of tables) replaceLists(lists, table[lang][tier]);
      appendLists(lists, appended[lang][tier]);
      return lists;
    }),
  );

const BASE = [TEXT_CORE, TEXT_HABITS, TEXT_ROUND_EVENTS, TEXT_NEW_ROUND, TEXT_GIFTS_AND_REPLIES];

/** Completes the tables of `banter2` in place, so they can be built upon only once. */
export const buildCatalogue = (
  { NARR, BACK, CHIPS_IJ }: typeof DominoBanter2,
  voice: VoicePacks,
) => {
  const TEXT = layered(BASE, TEXT_EXTRA);
  const CHIPS = layered([CHIPS_BASE, CHIPS_IJ], CHIPS_EXTRA);
  for (const tier of TIERS) addVoice(TEXT, tier, voice[tier] ?? {});

  const { vocative, flav, chips, narr, back } = voice.n ?? {};
  for (const lang of LANGS) {
    for (const tier of TIERS) replaceLists(CHIPS[lang][tier], chips?.[lang]?.[tier]);
  }
  addOverlay(NARR, narr);
  addOverlay(BACK, back);
  const FLAV = byLang(lang =>
    byTier((tier): Flavours => {
      // Prefixes and suffixes are taken as a pair from the pack or from the base, and copied so
      // that the source lists stay separate.
      const { p, s } = flav?.[lang]?.[tier] ?? FLAV_BASE[lang][tier];
      return { p: [...p], s: [...s] };
    }),
  );
  const VOC = byLang(lang => [...(vocative?.[lang] ?? VOC_BASE[lang])]);
  return { TEXT, CHIPS, FLAV, VOC, NARR, BACK };
};
