/*
 * Turns a typed line into one tone with a confidence, using a word list and simple rules for
 * negation. analyze normalises the line and splits it into words, lets countWords and then
 * countEmoji add hits and scores to one shared reading, corrects the score for "not bad", and
 * picks the highest. Both counters share the set of taken words, so the order of the two calls
 * matters. replyId works apart from this and hashes the normalised text into the id of a chip.
 */
import { CHIP_VARIANTS } from './counts';
import { EMOJI_TONES, type Script, TONE, type ToneName } from './lexiconEntries';
import { LEX, lexEntries, lexIndex } from './toneLexicon';
import { arabicIn, norm, stemVariants, wordMatches } from './toneText';

/** Reads the tone of a typed line. The words stay on the device: only the tone is sent. */

export interface TalkHit {
  /**
   * The lexicon's spelling, not the typed one: "lol" is reported as "lool". For an emoji it is the
   * emoji itself.
   */
  w: string;
  intent: ToneName;
  script: Script | 'emoji';
  /** The place of its first word. */
  at: number;
  /**
   * Set when a negator stands in the two words before, even if the tone does not flip.
   */
  neg: boolean;
}

export interface TalkReading {
  text: string;
  tone: string;
  intent: ToneName | '';
  /** From 0 to 1. */
  confidence: number;
  hits: TalkHit[];
  /**
   * A tone can be present with 0 points, as insult is after "not so bad".
   */
  scores: Partial<Record<ToneName, number>>;
  script: 'ar' | 'mix' | 'franco' | 'en';
  /** Somebody's family is named. */
  family: boolean;
  negated: boolean;
  /** Nothing was typed but spaces and punctuation. */
  empty: boolean;
}

/** Of two tones that score the same, the earlier one wins. */
const ORDER: readonly ToneName[] = [
  ...(['bet', 'cheat', 'insult', 'taunt', 'luck'] as const),
  ...(['brag', 'respect', 'friendly', 'laugh', 'calm'] as const),
];

const wordSet = (words: string): ReadonlySet<string> => new Set(words.split(' '));

const NEGATORS = wordSet(
  'مش ما مو لا مفيش msh mesh mish ma la not no never dont isnt aint cant wasnt didnt nothing nobody',
);
/** "Not good" is an insult. */
const NEGATION_FLIPS: ReadonlySet<ToneName> = new Set(['friendly', 'respect', 'brag']);
const NOT_BAD = /(?:^| )(?:not|ma|msh|mesh|مش|ما) (?:(?:so |too )?bad|سيء|وحش|وحشه)(?= |$)/;

/**
 * The backslashes join the lines of the template, because wordSet splits at spaces only; a real
 * line break would glue two words together.
 */
const FAMILY_WORDS = wordSet(
  `امك ام امي امه ابوك ابو ابويا اخوك اختك اهلك اهل عيلتك جدك جدتك مراتك بنتك ابنك \
ommak omak omk abook abouk okhtak ahlak \
mother mom mum father dad sister brother family wife daughter`,
);
const FAMILY_PHRASES = ['your mama', 'your mother', 'your mom', 'ur mom', 'ur mother', 'yo mama'];

/** Emoji written together become words of their own. */
const spaceEmoji = (text: string): string =>
  text.replace(/\uFE0F/g, '').replace(/[\u{1F300}-\u{1FAFF}\u2600-\u27BF]/gu, ' $& ');

const count = (reading: TalkReading, hit: TalkHit, weight: number): void => {
  // Only kind tones and bragging turn into an insult. The hit is stored with the tone it was
  // counted for, so hits and scores agree.
  const flips = hit.neg && NEGATION_FLIPS.has(hit.intent);
  const intent = flips ? 'insult' : hit.intent;
  reading.negated ||= flips;
  reading.scores[intent] = (reading.scores[intent] ?? 0) + weight;
  reading.hits.push({ ...hit, intent });
};

/** The longest phrases claim their words first, over the whole line; a word counts once. */
const countWords = (reading: TalkReading, tokens: string[], taken: Set<number>): void => {
  const stems = tokens.map(stemVariants);
  const candidates = stems
    .flatMap((variants, at) =>
      variants.flatMap(stem => (lexIndex.get(stem) ?? []).map(entry => ({ entry, at }))),
    )
    .sort((one, other) => one.entry.idx - other.entry.idx || one.at - other.at);
  // One entry can come up twice at the same place, through two variants of a word; the second time
  // its words are taken and it is skipped.
  for (const { entry, at } of candidates) {
    const { parts, w, intent, script, weight } = entry;
    const fits = parts.every(
      (part, offset) =>
        at + offset < tokens.length &&
        !taken.has(at + offset) &&
        wordMatches(stems[at + offset]!, part),
    );
    if (!fits) continue;
    for (const offset of parts.keys()) taken.add(at + offset);
    const neg = tokens.slice(Math.max(0, at - 2), at).some(token => NEGATORS.has(token));
    count(reading, { w, intent, script, at, neg }, weight);
  }
};

const countEmoji = (reading: TalkReading, tokens: string[], taken: Set<number>): void => {
  for (const [at, w] of tokens.entries()) {
    const intent = EMOJI_TONES.get(w);
    if (intent && !taken.has(at)) count(reading, { w, intent, script: 'emoji', at, neg: false }, 1);
  }
};

const scriptOf = (text: string, hits: readonly TalkHit[]): TalkReading['script'] => {
  // Two Latin letters side by side are needed for a mix, so a stray single letter leaves the line
  // Arabic. Without Arabic, a tie between the scripts, as in "yalla gg", counts as English.
  if (arabicIn(text)) return /[A-Za-z]{2}/.test(text) ? 'mix' : 'ar';
  const hitsIn = (script: Script) => hits.filter(hit => hit.script === script).length;
  return hitsIn('fr') > hitsIn('en') ? 'franco' : 'en';
};

const analyze = (text = ''): TalkReading => {
  const reading: TalkReading = {
    ...{ text, tone: '', intent: '', confidence: 0, hits: [], scores: {}, script: 'en' },
    ...{ family: false, negated: false, empty: false },
  };
  const line = norm(spaceEmoji(text));
  if (!line) return { ...reading, empty: true };

  const tokens = line.split(' ');
  const taken = new Set<number>();
  reading.family =
    tokens.some(token => FAMILY_WORDS.has(token)) ||
    FAMILY_PHRASES.some(phrase => line.includes(phrase));
  countWords(reading, tokens, taken);
  countEmoji(reading, tokens, taken);
  const { scores, hits } = reading;
  if (NOT_BAD.test(line)) {
    scores.insult = Math.max(0, (scores.insult ?? 0) - 1);
    scores.respect = (scores.respect ?? 0) + 2;
    reading.negated = true;
  }
  reading.script = scriptOf(text, hits);

  const scoreOf = (tone?: ToneName): number => (tone && scores[tone]) ?? 0;
  // The sort is stable, so tones with equal scores keep the order of ORDER.
  const [best, second] = ORDER.filter(tone => scoreOf(tone) > 0).sort(
    (one, other) => scoreOf(other) - scoreOf(one),
  );
  if (!best) return reading;
  // The 0.6 keeps a weak reading from looking certain: a single point with no rival gives 1 / 1.6,
  // rounded to 0.63.
  const share = scoreOf(best) / (scoreOf(best) + scoreOf(second) + 0.6);
  const confidence = Math.round(share * 100) / 100;
  return { ...reading, intent: best, tone: TONE[best], confidence };
};

/** The chip that stands for a typed line: the same words always give the same one. */
const replyId = (tier: string, tone: string, text: string, n: number = CHIP_VARIANTS): string => {
  const line = norm(text);
  let hash = 7;
  for (let place = 0; place < line.length; place++) {
    // The unsigned shift keeps the hash from going negative, so the remainder is a valid index.
    // "abc" takes it from 7 to 314, 9832 and 304891; with 5 variants the remainder is 1, hence
    // chip 2.
    hash = (Math.imul(hash, 31) + line.charCodeAt(place)) >>> 0;
  }
  const variants = Number.isInteger(n) && n > 0 ? n : CHIP_VARIANTS;
  return `u${tier}${tone}${1 + (hash % variants)}`;
};

/** The tone reader as one object, for the page's globals. */
export const DominoTalk = Object.freeze({
  analyze,
  norm,
  replyId,
  LEX,
  TONE,
  ORDER,
  words: (): number => lexEntries.length,
});
