/*
 * Pins down what the reader makes of typed lines, how the lexicon is made up, and which chip a
 * text leads to. The checks go through the DominoTalk object, so they see what the page sees.
 */
import { expect, test } from 'vitest';
import { INSULT_EXCLUDES, SCRIPTS, type ToneName } from './lexiconEntries';
import { DominoTalk } from './reader';
import { lexEntries } from './toneLexicon';

const { analyze, replyId, LEX, words } = DominoTalk;

test.each<[string, string, number, string]>([
  // line, tone, confidence, script
  ['GG!!!', 'friendly', 0.77, 'en'],
  ['good game', 'friendly', 0.77, 'en'],
  ['Good  Luck!!', 'friendly', 0.63, 'en'], // the phrase takes "luck"
  ['niiiice', 'friendly', 0.63, 'en'],
  ['la3abt 7elw', 'respect', 0.63, 'franco'],
  ['not good', 'insult', 0.63, 'en'],
  ["isn't good", 'friendly', 0.63, 'en'], // the apostrophe splits the word that would negate it
  ['not bad', 'respect', 0.83, 'en'],
  ['not so bad', 'respect', 0.77, 'en'],
  ['مش وحش', 'respect', 0.83, 'ar'],
  ['yalla', 'calm', 0.63, 'franco'],
  ['yalla gg', 'friendly', 0.56, 'en'],
  ['شـــكرًا', 'friendly', 0.63, 'ar'],
  ['شكرا gg', 'friendly', 0.83, 'mix'],
  ['والحظ', 'luck', 0.63, 'ar'],
  ['ok؟', '', 0, 'mix'],
  ['your mom', '', 0, 'en'],
  ['i have the double six', '', 0, 'en'],
  ['\u{1F602}\u{1F602}\u{1F602}', 'laugh', 0.83, 'en'],
  ['\u2764\uFE0F\u2764\uFE0F', 'friendly', 0.77, 'en'],
  ['\u{1F44D}\u{1F3FD}', 'respect', 0.63, 'en'], // with a skin tone
  ['\u23F3', 'calm', 0.63, 'en'],
  ['wait\u23F3', '', 0, 'en'], // the hourglass sticks to the word
  ['\u{1F3B2}\u{1F340}', 'bet', 0.38, 'en'],
  ['rematch?\u{1F3B2}', 'bet', 0.83, 'en'],
  ['the bots are so lucky today', 'luck', 0.63, 'en'],
  ['الخسران يدفع الشاي', 'bet', 0.63, 'ar'],
  ['ya 3am enta ma7zoz', 'luck', 0.77, 'franco'],
  ['hurry up, we are waiting', 'calm', 0.77, 'en'],
])('reads "%s" as "%s"', (line, intent, confidence, script) => {
  expect(analyze(line)).toMatchObject({ text: line, intent, confidence, script, empty: false });
});

test('says what it found, and what it did not', () => {
  expect(analyze('lol').hits).toEqual([
    { w: 'lool', intent: 'laugh', script: 'en', at: 0, neg: false },
  ]);
  // "bad" still counts as a negated insult hit; the "not bad" pattern then takes its point away
  // and gives respect 2.
  expect(analyze('not so bad')).toMatchObject({
    ...{ scores: { insult: 0, respect: 2 }, negated: true, tone: 'f' },
    hits: [{ w: 'bad', intent: 'insult', at: 2, neg: true }],
  });
  expect(analyze('your mom')).toMatchObject({ family: true, tone: '' });
  for (const nothing of [undefined, '   ', '!!!']) {
    expect(analyze(nothing)).toMatchObject({ empty: true, tone: '', script: 'en' });
  }
});

test('a text belongs to one tone, and each tone knows enough of them', () => {
  const sizes = Object.entries(LEX).map(
    ([tone, lists]) => `${tone} ${SCRIPTS.map(script => lists[script].length).join(' ')}`,
  );
  // The thirty sizes add up to the 1707 below, so a word added to the lexicon changes both.
  expect(sizes).toEqual([
    ...['brag 53 50 67', 'insult 77 69 79', 'friendly 79 66 85', 'taunt 58 51 61'],
    ...['laugh 31 34 56', 'respect 55 48 83', 'bet 54 50 59', 'calm 61 53 69'],
    ...['cheat 47 30 57', 'luck 37 33 55'],
  ]);
  expect(words()).toBe(1707);
  const toneOf = new Map<string, ToneName>();
  for (const { w, intent } of lexEntries) {
    // A word seen for the first time is compared with its own tone and passes; one listed again
    // under another tone fails, with the word as the message.
    expect(toneOf.get(w) ?? intent, w).toBe(intent);
    toneOf.set(w, intent);
  }
  for (const word of SCRIPTS.flatMap(script => INSULT_EXCLUDES[script])) {
    expect(toneOf.get(word)).toBe('cheat');
  }
});

// An empty text leaves the hash at its start, 7, so 7 % 5 + 1 gives chip 3. A count of 0 or none
// at all falls back to the default.
test.each([
  ['abc', 5, 'ufa2'],
  ['abcdefgh', 5, 'ufa5'],
  ['', 5, 'ufa3'],
  ['ABC!', undefined, 'ufa2'],
  ['abc', 0, 'ufa2'],
])('"%s" among %s chips is %s', (text, variants, id) => {
  expect(replyId('f', 'a', text, variants)).toBe(id);
});
