import { expect, test } from 'vitest';
import type { Match } from '../../domain/match/match';
import type { PredictionRecord } from '../../domain/people/user';
import { cardState, footText } from './cardState';

const match = (status: Match['status'], home: number | null = null, away: number | null = null) =>
  ({ status, score: { fullTime: { home, away } } }) as Match;
const locked: PredictionRecord = { choice: 'W', confirmed: true };

test.each<[Match, PredictionRecord | null, boolean, string, string]>([
  [match('TIMED'), null, true, 'open', 'Pick a result, then lock it in.'],
  [match('TIMED'), { choice: 'W' }, true, 'chosen', 'Lock prediction (+2 PP)'],
  [match('TIMED'), { choice: 'W' }, false, 'closed', 'Predictions closed'],
  // The match kicks off while the lock is on its way: the server decides.
  [match('TIMED'), { choice: 'W', isSending: true }, false, 'sending', 'Sending your pick…'],
  [match('TIMED'), locked, false, 'locked', '🔒 Locked in'],
  [match('IN_PLAY', 1, 0), locked, false, 'locked', '🔒 Locked in'],
  [match('IN_PLAY', 1, 0), { choice: 'W' }, false, 'closed', 'Predictions closed'],
  [match('FINISHED', 1, 0), { ...locked, ppEarned: 3.8 }, false, 'right', '✓ Correct · +3.8 PP'],
  [match('FINISHED', 1, 0), locked, false, 'right', '✓ Correct'],
  [match('FINISHED', 1, 1), locked, false, 'wrong', '✗ Wrong · 0 PP'],
  [match('FINISHED', 1, 1), { ...locked, fan: true }, false, 'wrong', '✗ Wrong'],
  // Right, but never locked.
  [match('FINISHED', 1, 0), { choice: 'W' }, false, 'missed', 'No locked prediction'],
  [match('FINISHED'), locked, false, 'locked', '🔒 Locked in · waiting for the score'],
])('%#: a card tells how things stand with the pick', (shown, pred, canPick, state, text) => {
  expect(cardState(shown, pred, canPick)).toBe(state);
  const facts = { match: shown, pred, ppPreview: 2 };
  expect(footText(cardState(shown, pred, canPick), facts)).toBe(text);
});

test('a fan pick is locked without a promise', () => {
  const facts = { match: match('TIMED'), fan: true, ppPreview: 2 };
  expect(footText('chosen', facts)).toBe('Lock prediction (my team · no PP)');
});
