import { expect, test } from 'vitest';
import { assistFromText, findAssist } from './assist';
import { goalItem, LINEUPS, ownGoal, penalty, yellow } from './replay.fixture';
import { buildReplayFrames, type ReplayStoryboard, replayBallSpot } from './storyboard';

/** One frame a line: who stands where, and the ball. */
const told = (story: ReplayStoryboard | null) =>
  story?.frames.map(({ caption, ball, players }) =>
    [
      caption,
      ...players.map(({ role, x, y }) => `${role} ${x},${y}`),
      `ball ${ball ? `${ball.x},${Math.round(ball.y)}` : '-'}`,
    ].join(' | '),
  );

const passed = goalItem({ assist: 'Home Half' });

test.each([
  [
    'a goal after a pass',
    buildReplayFrames(passed, LINEUPS),
    [
      'Home Half on the ball | assist 61,40 | scorer 84,33 | ball 61,40',
      'Pass from Home Half | assist 62,44 | scorer 84,33 | ball 84,33',
      'Home Nine shoots | assist 62,44 | scorer 88,44.9 | ball 99,46',
    ],
  ],
  [
    'the place of the shot on record',
    buildReplayFrames(goalItem(), LINEUPS, null, [
      { k: 'save', s: 0, m: 51, x: 30, y: 10 },
      { k: 'goal', s: 0, m: 52, x: 12, y: 55 },
    ]),
    [
      'Home Nine with the ball | scorer 81,55 | ball 81,55',
      'Home Nine shoots from 13 m | scorer 88,55 | ball 99,46',
    ],
  ],
  [
    'nobody knows the line-ups',
    buildReplayFrames(goalItem({ side: 'away', scoringSide: 'away' }), null),
    [
      'Home Nine with the ball | scorer 32,50 | ball 32,50',
      'Home Nine shoots | scorer 16,50 | ball 1,46',
    ],
  ],
  [
    'an own goal',
    buildReplayFrames(ownGoal, LINEUPS),
    ['Own goal | scorer 14,45 | ball 30,62', 'Own goal | scorer 14,45 | ball 1,50'],
  ],
  [
    'a penalty',
    buildReplayFrames(penalty, LINEUPS, null, [{ k: 'goal', s: 1, m: 51, x: 12, y: 55 }]),
    ['Penalty | scorer 20,50 | ball 12,50', 'Penalty scored! | scorer 14,50 | ball 1,47'],
  ],
  [
    'a card for a substitute',
    buildReplayFrames(yellow, LINEUPS),
    ["🟨 Away Bench · 45+2' | card 55,60 | ball -"],
  ],
])('the story of %s', (_, story, frames) => {
  expect(told(story)).toEqual(frames);
});

test.each([{ kind: 'sub' }, { side: null }])('%o has no replay', over => {
  expect(buildReplayFrames(goalItem(over), LINEUPS)).toBeNull();
});

test('a still shows the ball on the pitch, and whether somebody has it', () => {
  const spots = buildReplayFrames(passed, LINEUPS)?.frames.map(replayBallSpot);
  expect(spots?.map(spot => [spot?.x, spot?.atFeet])).toEqual([
    [61, true],
    [84, true],
    [96.5, false],
  ]);
});

test.each([
  ['Goal! Striker Nine shot. Assisted by Right Wing with a cross.', 'Right Wing'],
  ['Assisted by Jón Öster-Lund following a corner', 'Jón Öster-Lund'],
  ['assisted by Onana (header)', 'Onana'],
  ['A shot from far out.', null],
])('%s', (text, name) => expect(assistFromText(text)).toBe(name));

test.each([
  ['a list', [{ min: 52, who: 'H. Nine', assist: 'Listed' }], 'Listed'],
  ['a list, too late', [{ min: 53, who: 'H. Nine', assist: 'Listed' }], 'Told'],
  ['a list, somebody else', [{ min: 51, who: 'Ninety', assist: 'Listed' }], 'Told'],
])('the assist from %s', (_, goals, assist) => {
  const commentary = [
    { min: "51'", text: 'Goal! Home Ten. Assisted by Nobody.' },
    { min: "50'", text: 'Goal! Home Nine shot. Assisted by Told.' },
  ];
  expect(findAssist(goalItem(), goals, commentary)).toBe(assist);
});
