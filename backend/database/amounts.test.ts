import { expect, test } from 'vitest';
import { nodeAt, putNode, type TreeNode, toJson, toNode } from '../../src/domain/base/jsonTree';
import { createAmounts } from './amounts';

const START = Date.parse('2027-03-06T15:00:00Z');
const SLOW = { app_data: { roomcontrol: { 502: { slow: 30 } } } };

const said = { user: 'Ben', text: 'Hi', ts: START };
const comment = (player: number | string, n: number) => `social/players/${player}/comments/c${n}`;
const message = (room: number) => (n: number) => `matchchat/${room}/m${n}`;

test.each<[string, (n: number) => string, unknown, number, number, number]>([
  ['followed clubs', n => `users/Ben/follows/c${n}`, { goals: true }, 600, 0, 500],
  ['fan marks, each on another player', n => `playerfans/p${n}/Ben`, true, 600, 0, 500],
  ['friends’ leagues', n => `friendleagues/L${n}/members/Ben`, 1, 12, 0, 10],
  ['comments on many players', n => comment(n, n), said, 1100, 0, 1000],
  ['comments on one player', n => comment('p', n), said, 110, 3000, 100],
  ['comments in a hurry', n => comment('p', n), said, 12, 500, 2],
  ['messages as the page sends them', message(501), said, 50, 3000, 50],
  ['messages in a hurry', message(501), said, 40, 100, 2],
  ['messages in slow mode', message(502), said, 20, 3000, 2],
  ['messages of a whole evening', message(501), said, 700, 3000, 600],
  ['first words of reports', n => `reports/user:p${n}/meta`, { type: 'user' }, 60, 0, 50],
])('%s', (_, placeOf, value, tries, everyMs, most) => {
  let root: TreeNode | null = toNode(SLOW);
  let now = START;
  const read = (path: string) => toJson(nodeAt(root, path.split('/')));
  const amounts = createAmounts({ node: steps => nodeAt(root, steps) }, { read }, () => now);
  let taken = 0;
  for (let n = 0; n < tries; n++) {
    const put = { steps: `app_data/${placeOf(n)}`.split('/'), node: toNode(value) };
    if (amounts.takes('Ben', put)) {
      root = putNode(root, put.steps, put.node);
      taken += 1;
    }
    now += everyMs;
  }
  expect(taken).toBe(most);
});
