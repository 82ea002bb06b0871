import { expect, test } from 'vitest';
import { type Situation, type Turns, whoseTurn } from './turns';

const NOTHING: Turns = { over: null, strip: null };
const CALM: Situation = { due: [], open: NOTHING, isScreenFilled: false, isQuiet: true };
const over = (turn: Turns['over']): Turns => ({ ...NOTHING, over: turn });
const strip = (turn: Turns['strip']): Turns => ({ ...NOTHING, strip: turn });

test.each<[string, Partial<Situation>, Turns]>([
  ['nothing is due', {}, NOTHING],
  ['a new offer waits for a window', { due: ['install', 'results', 'news'] }, over('news')],
  [
    'an offer stands, and matches are about to start',
    { due: ['install', 'quick'], open: strip('install') },
    strip('quick'),
  ],
  [
    'matches are about to start, and the results wait for somebody who is busy',
    { due: ['results', 'quick'], isQuiet: false },
    strip('quick'),
  ],
  [
    'quick predict stands, and alerts have stopped',
    { due: ['pushStopped', 'quick'], open: strip('quick') },
    strip('quick'),
  ],
  [
    'an offer stands, and the news is on its way',
    { due: ['install', 'alerts', 'news'], open: strip('install') },
    { over: 'news', strip: 'install' },
  ],
  ['the open strip is done', { due: ['install'], open: strip('quick') }, strip('install')],
  [
    'results come over an open strip',
    { due: ['results', 'quick'], open: strip('quick') },
    { over: 'results', strip: 'quick' },
  ],
  ['a game is open', { due: ['results', 'install'], isScreenFilled: true }, NOTHING],
  ['somebody is busy', { due: ['results'], isQuiet: false }, NOTHING],
  [
    'somebody touches the page before the results open',
    { due: ['results'], open: over('results'), isQuiet: false },
    NOTHING,
  ],
  [
    'somebody reads the news',
    { due: ['results', 'news'], open: over('news'), isQuiet: false },
    over('news'),
  ],
  ['a newcomer has touched the page', { due: ['tour'], isQuiet: false }, over('tour')],
])('%s', (_, situation, turns) => {
  expect(whoseTurn({ ...CALM, ...situation })).toEqual(turns);
});
