import { expect, test } from 'vitest';
import type { Match } from '../../domain/match/match';
import { arsenalChelsea } from '../match.fixture';
import { listRooms } from './listRooms';

const NOW = Date.now();

/** "7 IN_PLAY -1" kicked off an hour ago. */
const read = (line: string): Match => {
  const [id, status, hours] = line.split(' ');
  const utcDate = new Date(NOW + Number(hours) * 3_600_000).toISOString();
  return arsenalChelsea({ id: id!, status: status as Match['status'], utcDate });
};
const ids = (matches: string[], switches = {}) => {
  const { open, early, closed } = listRooms(matches.map(read), switches, NOW);
  return [open, early, closed].map(rooms => rooms.map(({ match }) => match.id).join(''));
};

test('live rooms come first; then what opens next, and what closed last', () => {
  const lines = [
    'a FINISHED -1.95',
    'b TIMED 0.4',
    'c IN_PLAY -1',
    'd TIMED 23',
    'e TIMED 5',
    'f TIMED 25',
    'g FINISHED -11',
    'h FINISHED -13',
    'i FINISHED -3',
  ];
  expect(ids(lines)).toEqual(['cab', 'ed', 'ig']);
});

test('a called-off match never opens: it is closed from the time it would have', () => {
  expect(ids(['a CANCELLED 0.4', 'b POSTPONED 2'])).toEqual(['', 'b', 'a']);
});

test('a league without rooms has none in any list', () => {
  expect(ids(['a IN_PLAY -1', 'b TIMED 5'], { 2021: { off: true } })).toEqual(['', '', '']);
});
