/*
 * Merges the talk topics of each language into one object, then turns every multi-line string into
 * an array of lines, which WORDS offers by language and list name. The work runs once, when the
 * module loads, and later lookups just read the finished arrays. A new topic needs both an import
 * and a spread in each language's object, because an import alone puts none of its lists into
 * WORDS.
 */
import type { Lang } from '../layers';
import type { Lines } from '../lineLists';
import { answers as answersAr } from './answers.ar';
import { answers as answersEn } from './answers.en';
import { backTalk as backTalkAr } from './backTalk.ar';
import { backTalk as backTalkEn } from './backTalk.en';
import { chips as chipsAr } from './chips.ar';
import { chips as chipsEn } from './chips.en';
import { explanations as explanationsAr } from './explanations.ar';
import { explanations as explanationsEn } from './explanations.en';
import { flavours as flavoursAr } from './flavours.ar';
import { flavours as flavoursEn } from './flavours.en';
import { gifts as giftsAr } from './gifts.ar';
import { gifts as giftsEn } from './gifts.en';
import { habits as habitsAr } from './habits.ar';
import { habits as habitsEn } from './habits.en';
import { openings as openingsAr } from './openings.ar';
import { openings as openingsEn } from './openings.en';
import { passes as passesAr } from './passes.ar';
import { passes as passesEn } from './passes.en';
import { plays as playsAr } from './plays.ar';
import { plays as playsEn } from './plays.en';
import { readings as readingsAr } from './readings.ar';
import { readings as readingsEn } from './readings.en';
import { roundEnds as roundEndsAr } from './roundEnds.ar';
import { roundEnds as roundEndsEn } from './roundEnds.en';
import { wins as winsAr } from './wins.ar';
import { wins as winsEn } from './wins.en';

/**
 * Spreading is shallow and the last one wins. If two topics shared a key, the later one's whole
 * string would replace the earlier one, and its lines would be lost rather than joined. List names
 * therefore have to be unique across all the topics of a language, not just within one.
 */
const en: Lines = {
  ...openingsEn,
  ...playsEn,
  ...passesEn,
  ...winsEn,
  ...explanationsEn,
  ...readingsEn,
  ...habitsEn,
  ...roundEndsEn,
  ...chipsEn,
  ...answersEn,
  ...backTalkEn,
  ...giftsEn,
  ...flavoursEn,
};

/**
 * List names have to be spelled as they are in the English object for one name to work in both
 * languages. The two tables are built separately, and nothing here falls back from one to the
 * other.
 */
const ar: Lines = {
  ...openingsAr,
  ...playsAr,
  ...passesAr,
  ...winsAr,
  ...explanationsAr,
  ...readingsAr,
  ...habitsAr,
  ...roundEndsAr,
  ...chipsAr,
  ...answersAr,
  ...backTalkAr,
  ...giftsAr,
  ...flavoursAr,
};

/**
 * Any string is accepted as a list name, so the type checker doesn't reject a misspelt one, and
 * the lookup gives undefined at run time. The readonly mark works only at compile time; the arrays
 * themselves are shared by everything that imports them.
 */
export type Words = Record<string, readonly string[]>;

/**
 * Each template starts with a newline and ends with indentation before its backtick, so split
 * leaves a blank row at both ends. Dropping those keeps the count of places starting at the first
 * real line: "\n    Ha!\n    Ahem.\n  " becomes ["Ha!", "Ahem."]. Trim has to run before filter,
 * because a row of spaces is still truthy. A template with nothing but blank rows keeps its key
 * and gets an empty array, so code that picks a line must allow for a length of zero.
 */
const readRows = (lines: Lines): Words =>
  Object.fromEntries(
    Object.entries(lines).map(([list, text]) => [
      list,
      text
        .split('\n')
        .map(row => row.trim())
        .filter(Boolean),
    ]),
  );

/** Every word at the table, by language and list. A line's place, from 1, is the end of its id. */
export const WORDS: Record<Lang, Words> = { en: readRows(en), ar: readRows(ar) };
