import { expect, test } from 'vitest';
import { type Situation, type Turn, whoseTurn } from './turns';

const CALM: Situation = { due: [], open: null, isScreenFilled: false, isInUse: false };

test.each<[string, Partial<Situation>, Turn | null]>([
  ['nothing is due', {}, null],
  ['several are due: the most important', { due: ['install', 'results', 'news'] }, 'news'],
  ['a more important one comes later', { due: ['tour', 'quick'], open: 'quick' }, 'quick'],
  ['the open one is done', { due: ['install'], open: 'quick' }, 'install'],
  ['a game is open', { due: ['results', 'install'], isScreenFilled: true }, null],
  ['results arrive over a page in use', { due: ['results', 'install'], isInUse: true }, 'install'],
  [
    'results wait when the page is touched',
    { due: ['results'], open: 'results', isInUse: true },
    null,
  ],
  ['a newcomer has touched the page', { due: ['tour'], isInUse: true }, 'tour'],
])('%s', (_, situation, turn) => {
  expect(whoseTurn({ ...CALM, ...situation })).toBe(turn);
});
