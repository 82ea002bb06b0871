/*
 * Checks how timeline and commentary become one feed, from short strings that are turned into
 * marks and lines. Most cases run `mergeFeed` and compare a few fields of the result; the last
 * ones test the classifying of lines and the wording of incidents by themselves.
 */
import { expect, test } from 'vitest';
import { arsenalChelsea, marksOf } from '../match.fixture';
import { classifyCommentary } from './commentaryKinds';
import { incidentsToCommentary } from './incidentsToCommentary';
import { mergeFeed } from './mergeFeed';

/** "12' Corner, Arsenal." as lines of commentary; "-" stands for no minute. */
const linesOf = (...lines: string[]) =>
  lines.map(line => {
    // Only the first space separates the minute from the text; the other words are joined again.
    const [min, ...text] = line.split(' ');
    return { min: min === '-' ? undefined : min, text: text.join(' ') };
  });

const feedOf = (events: string[], lines: string[], match = arsenalChelsea()) =>
  mergeFeed(match, marksOf(...events), linesOf(...lines));

/**
 * Empty parts are left out, so an entry without minute and player is just its title.
 */
const brief = (events: string[], lines: string[]) =>
  feedOf(events, lines).map(({ minText, title, who }) =>
    [minText, title, who].filter(Boolean).join(' '),
  );

test('the commentary tells only what the timeline does not', () => {
  // The goal is told at 13' in the commentary but at 12' in the timeline: one minute apart still
  // counts as the same event. The card at 33' is three minutes from the one at 30', so it stays,
  // as plain "Play".
  const events = ['goal home 12 Bukayo Saka', 'yellow away 30 Reece James'];
  // The two lines without a minute take their place from the line before. The line-ups are a phase
  // and go; the fans come right after kick-off. The repeated substitution has the same minute and
  // text, hence the same key, and appears once.
  const lines = [
    "1' First Half begins.",
    '- Lineups are announced and players are warming up.',
    '- The fans are singing.',
    "13' Goal! Bukayo Saka (Arsenal) heads it in.",
    "30' Reece James (Chelsea) is shown the yellow card.",
    "33' Reece James (Chelsea) is shown the yellow card again.",
    "35' Substitution, Chelsea. Noni replaces Cole Palmer because of an injury.",
    "35' Substitution, Chelsea. Noni replaces Cole Palmer because of an injury.",
  ];
  expect(brief(events, lines)).toEqual([
    "35' Substitution Noni",
    "33' Play",
    "30' Yellow card Reece James",
    "12' GOAL! Bukayo Saka",
    'Play',
    "0' Kick-off",
  ]);
});

// Each row has a name, the events, the lines and the assist expected for each scorer. In the
// second, Palmer's goal is nearer to 13', but the words before "Assisted by" name Saka. In the
// third, Saka already has an assist, and the second one must not move on to Palmer, though his
// goal is within a minute.
test.each<[string, string[], string[], Record<string, string | undefined>]>([
  [
    'stops before how it came',
    ['goal home 12 Saka'],
    ["12' Goal! Saka. Assisted by Right Wing with a cross."],
    { Saka: 'Right Wing' },
  ],
  [
    'goes to the scorer whom the line names',
    ['goal home 12 Saka', 'goal away 13 Palmer'],
    ["13' Goal! Saka. Assisted by Palmer.", "13' Goal! Palmer. Assisted by Noni."],
    { Saka: 'Palmer', Palmer: 'Noni' },
  ],
  [
    'is not given twice',
    ['goal home 12 Saka', 'goal away 13 Palmer'],
    ["12' Goal! Saka. Assisted by Rice.", "12' That was Saka, assisted by White."],
    { Saka: 'Rice', Palmer: undefined },
  ],
  [
    'never leads to an own goal',
    ['og home 12 White'],
    ["12' Goal! Assisted by Rice."],
    { White: undefined },
  ],
])('an assist %s', (_, events, lines, assists) => {
  // Only entries of the timeline have `raw`, so lines of commentary can't get in here.
  const goals = feedOf(events, lines).filter(({ raw }) => raw?.score);
  // `toEqual` takes an undefined value and a missing one as equal, so undefined here demands that
  // no assist was given.
  expect(Object.fromEntries(goals.map(({ who, assist }) => [who, assist]))).toEqual(assists);
});

test('two events of one minute keep the order in which they happened', () => {
  const events = ['yellow home 12 First', 'goal away 12 Second'];
  expect(brief(events, [])).toEqual(["12' GOAL! Second", "12' Yellow card First", "0' Kick-off"]);
});

test('nothing before kick-off, whatever is told', () => {
  // The kick-off lies so far ahead that the match hasn't begun, whatever the clock says. The
  // timeline is then empty, and the commentary is ignored.
  const match = arsenalChelsea({ status: 'TIMED', utcDate: '2999-01-01T12:00:00Z' });
  expect(feedOf([], ["1' Corner, Arsenal."], match)).toEqual([]);
});

// Both clubs occur in the first line, and Chelsea, the away side, is named first.
test.each([
  ["1' Offside, Chelsea. Arsenal win the ball.", 'away'],
  ["1' Corner.", null],
])('%s is about %s', (line, side) => {
  // The newest entry comes first, so the line at 1' stands before the kick-off.
  expect(feedOf([], [line])[0]?.side).toBe(side);
});

// Several lines fit more than one row of the table, and the earlier row must win: save before
// shot, injury before delay, VAR before foul. Without a type the tested text starts with a space,
// so "Corner conceded" misses the pattern that wants "corner" at the very start.
test.each([
  ['Attempt saved. A shot to the corner is saved', undefined, 'save'],
  ['Delay in match because of an injury', undefined, 'injury'],
  ['Corner, Arsenal. Conceded by James', undefined, 'corner'],
  ['Corner conceded', 'corner', 'corner'],
  ['Corner conceded', undefined, 'info'],
  ['Goal disallowed for a handball', undefined, 'var'],
  ['He varies his runs', undefined, 'info'],
])('%j of type %j is %s', (text, type, kind) => {
  expect(classifyCommentary(text, type).kind).toBe(kind);
});

test('incidents read like commentary', () => {
  // One incident of each kind that gets a line: `s` 1 names the away club, `x` 2 becomes the "+2"
  // after 45, and `n` 1 asks for the singular "minute".
  const lines = incidentsToCommentary(
    [
      { k: 'sub', m: 60, s: 1, a: 'Noni', b: 'Palmer' },
      { k: 'var', m: 45, x: 2, s: 0, t: 'goalAwarded', c: 1 },
      { k: 'inj', m: 90, n: 1 },
    ],
    arsenalChelsea(),
  );
  expect(lines.map(({ min, text }) => `${min} ${text}`)).toEqual([
    "60' Substitution, Chelsea FC. Noni replaces Palmer.",
    "45+2' VAR decision: goal awarded, confirmed.",
    "90' 1 minute of added time.",
  ]);
});
