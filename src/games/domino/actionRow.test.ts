/*
 * Checks which row seat 0 gets, one case for each row and two for `wait`. Each position goes
 * through `publicView` first, so the rows rest on what that seat may see.
 */
import { expect, test } from 'vitest';
import { actionRow } from './actionRow';
import { legalFor } from './bots';
import { publicView } from './round';
import { position } from './testTable';
import type { Deadline } from './types';

/**
 * Seat 2 is the partner of seat 0 among four: (2 + 2) % 4 = 0.
 */
const bot = (offer?: true): Deadline => ({ kind: 'bot', seat: 2, at: 0, offer });
const auto: Deadline = { kind: 'auto', seat: 0, at: 0 };
/**
 * Seat 0 holds only sixes: `61` leaves a six open, `21` doesn't.
 */
const four = { hands: ['66 65', '11', '22', '33'] };

test.each([
  ['play', { ...four, chain: '61' }, null],
  ['wait', { ...four, chain: '61', turn: 1 }, null],
  ['pass', { ...four, chain: '21' }, null],
  ['autoPass', { ...four, chain: '21' }, auto],
  ['draw', { ...four, chain: '21', boneyard: '44' }, null],
  ['autoDraw', { ...four, chain: '21', boneyard: '44' }, auto],
  ['lead', { ...four, chooser: 0 }, null],
  ['offer', { ...four, turn: 2, chooser: 2 }, bot(true)],
  // The partner has made up its mind.
  ['wait', { ...four, turn: 2, chooser: 2 }, bot()],
] as const)('%s with %o', (row, at, deadline) => {
  const round = publicView(position(at as Parameters<typeof position>[0]), 0);
  const turn = { mySeat: 0, isMine: round.turn === 0, canPlay: legalFor(round).length > 0 };
  expect(actionRow({ round, deadline }, turn)).toBe(row);
});
