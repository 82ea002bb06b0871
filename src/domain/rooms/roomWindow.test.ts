/*
 * Covers a match room from its opening hours to its messages. Times are written as minutes from
 * one fixed kick-off, so no test depends on the real clock. The message tests share one small chat
 * and read it as different viewers, because what is shown depends on who looks.
 */
import { describe, expect, test } from 'vitest';
import {
  applyLeagueSwitch,
  applyModeratorClose,
  checkRoomMessage,
  formatCountdown,
  hiddenByUser,
  newMessageKey,
  roomCooldown,
  roomMessages,
  roomWindow,
} from './roomWindow';

const KICK_OFF = Date.parse('2026-03-14T20:00:00Z');
const utcDate = new Date(KICK_OFF).toISOString();
const at = (minutes: number) => KICK_OFF + minutes * 60_000;

// A finished match closes its room at 130, which is 115 minutes of play and 15 of grace; without
// word that it is over, 60 more make 190. A cancelled match still counts down before the opening,
// as that check comes first. At minute 241 `IN_PLAY` no longer counts as live, so the clock
// decides.
test.each([
  ['SCHEDULED', -31, 'early', null],
  ['SCHEDULED', -30, 'open', 190],
  ['SCHEDULED', 149, 'open', null], // taken as live
  ['SCHEDULED', 150, 'open', 190],
  ['SCHEDULED', 190, 'closed', 190],
  ['FINISHED', 129, 'open', 130],
  ['SUSPENDED', 130, 'closed', 130],
  ['IN_PLAY', 200, 'open', null],
  ['IN_PLAY', 241, 'closed', 190],
  ['CANCELLED', -31, 'early', null],
  ['POSTPONED', -30, 'closed', 0],
])('%s at minute %i: %s until %s', (status, minute, state, closes) => {
  const room = roomWindow({ utcDate, status }, at(minute));
  expect([room.state, room.closesAt]).toEqual([state, closes === null ? null : at(closes)]);
});

test('no kick-off, no room', () => {
  const room = roomWindow({ utcDate: 'soon', status: 'TIMED' }, 0);
  expect(room).toEqual({ state: 'closed', opensAt: null, closesAt: null });
});

test('moderators and league switches close an open room, not its countdown', () => {
  const early = roomWindow({ utcDate, status: 'TIMED' }, at(-40));
  const open = roomWindow({ utcDate, status: 'TIMED' }, at(-20));
  // `toBe` asks for the very same object: a window that needs no change is handed back, not
  // copied.
  expect(applyModeratorClose(early, { closed: true })).toBe(early);
  expect(applyModeratorClose(open, { closed: true })).toMatchObject({
    state: 'closed',
    byModerator: true,
  });
  expect(applyLeagueSwitch(early, { 2021: { off: true } }, 2021)).toBe(early);
  expect(applyLeagueSwitch(open, { 2021: { off: true } }, 2021).state).toBe('closed');
  expect(applyLeagueSwitch(open, { 2021: { off: true } }, 2014)).toBe(open);
});

describe('messages', () => {
  // Characters that look blank don't count as text, but the joiner inside an emoji must survive.
  // In the last row the text is cut to 200 characters before links are looked for, so the link is
  // already gone.
  test.each([
    ['  ', { ok: false, error: 'Write something first' }],
    ['\u200b \u2800\u3164', { ok: false, error: 'Write something first' }],
    ['👩\u200d🚀', { ok: true, text: '👩\u200d🚀' }],
    ['see  <b>you</b>', { ok: true, text: 'see byou/b' }],
    ['go to shop.COM now', { ok: false, error: 'Links are not allowed in the match room' }],
    ['www.x', { ok: false, error: 'Links are not allowed in the match room' }],
    ['2.1 at home.uk is fine. Come on', { ok: true, text: '2.1 at home.uk is fine. Come on' }],
    [`${'a'.repeat(200)} x.com`, { ok: true, text: 'a'.repeat(200) }],
  ])('%j', (text, answer) => {
    expect(checkRoomMessage(text)).toEqual(answer);
  });

  const rep = (count: number) =>
    Object.fromEntries(['Ada', 'Ben', 'Cyd'].slice(0, count).map(name => [name, true]));
  // `a` and `b` share a time, so the key decides their order. `d` has reports but no author or
  // text, and is never listed.
  const chat = {
    b: { user: 'Salma', text: 'two', ts: 5, rep: rep(2) },
    a: { user: 'Omar', text: 'one', ts: 5 },
    c: { user: 'Omar', text: 'rude', ts: 6, rep: rep(3) },
    d: { rep: rep(1) },
  };
  const texts = (viewer?: string, all?: boolean) =>
    roomMessages(chat, viewer, all).map(message => message.text);

  test('three reports hide a message from all but its author and the moderators', () => {
    expect(texts('Ben')).toEqual(['one', 'two']);
    expect(texts('Omar')).toEqual(['one', 'two', 'rude']);
    expect(texts(undefined, true)).toEqual(['one', 'two', 'rude']);
    expect(roomMessages(chat, 'Ben')[1]).toMatchObject({ reports: 2, reportedByMe: true });
  });

  // Message 61 is hidden first, and the last 60 of the other 61 are 1 to 60. Cutting first would
  // leave only 59.
  test('the last 60 of those that are shown', () => {
    const many = Object.fromEntries(
      Array.from({ length: 62 }, (_, place) => [
        `k${place}`,
        { user: 'Omar', text: `${place}`, ts: place, rep: place === 61 ? rep(3) : undefined },
      ]),
    );
    const shown = roomMessages(many, 'Ben');
    expect([shown.length, shown[0]!.text, shown.at(-1)!.text]).toEqual([60, '1', '60']);
  });

  test('moderators see who has hidden messages, until the mute', () => {
    // At time 11 a mute until 10 is over, so Omar is listed again; one until 12 still runs.
    expect(hiddenByUser(chat, { Omar: { until: 10 } }, 11)).toEqual([{ user: 'Omar', hidden: 1 }]);
    expect(hiddenByUser(chat, { Omar: { until: 12 } }, 11)).toEqual([]);
  });
});

test('small rules', () => {
  // The time in base 36 comes first, then three characters of chance: `i` is 18, half of 36.
  expect(newMessageKey(1_700_000_000_000, () => 0.5)).toBe('0loyw3v28i00');
  expect([roomCooldown(null), roomCooldown({ slow: 2 }), roomCooldown({ slow: 60 })]).toEqual([
    3000, 3000, 60_000,
  ]);
  expect([90_061_000, 3_725_000, 65_000, -1].map(formatCountdown)).toEqual([
    '1d 1h',
    '1h 2m',
    '01:05',
    '00:00',
  ]);
});
