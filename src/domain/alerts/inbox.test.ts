import { expect, test } from 'vitest';
import { type DeviceInboxEntry, mergeInbox } from './inbox';
import { inboxEntry } from './pushPayload';

const entry = (id: string, tag: string, ts: number): DeviceInboxEntry => ({
  id,
  tag,
  ts,
  title: id,
  body: '',
  url: '/',
});
const NOW = 100;
const offer = (id: string, until: number) => ({ ...entry(id, `qp:${id}`, 20), until });
const copy = (tag: string, ts: number, title = 'copy') => ({ [`key ${tag}`]: { title, tag, ts } });

test.each<[string, DeviceInboxEntry[], unknown, string[]]>([
  ['newest first', [entry('a', 'x', 20)], copy('y', 30), ['s:y', 'a']],
  ['the newer of two is kept', [entry('a', 'ev:7', 20)], copy('ev:7', 30), ['s:ev:7']],
  ['on equal times the device’s own', [entry('a', 'ev:7', 20)], copy('ev:7', 20), ['a']],
  ['a tag as the database writes it', [entry('a', 'rem/7', 20)], copy('rem_7', 20), ['a']],
  ['alerts without a tag all count', [entry('a', '', 20), entry('b', '', 20)], null, ['a', 'b']],
  ['a copy without a title is no alert', [], copy('y', 30, ''), []],
  ['an offer goes with the kick-off', [offer('a', NOW), offer('b', NOW + 1)], null, ['b']],
  ['the server’s copy of it, too', [], { a: offer('a', NOW), b: offer('b', NOW + 1) }, ['s:qp:b']],
  ['what was cleared stays away', [entry('a', 'x', 10)], copy('y', 10), []],
])('%s', (_, device, server, ids) => {
  expect(mergeInbox(device, server, 10, NOW).map(({ id }) => id)).toEqual(ids);
});

test('what announces a match goes with it, news stays', () => {
  const kept = ['rem:7', 'room:7', 'ev:7:goal', 'miss:7'].map(tag =>
    inboxEntry({ title: tag, body: '', url: '/', tag }, NOW),
  );
  const tagsAfter = (hours: number): string[] =>
    mergeInbox([], { ...kept }, 0, NOW + hours * 3_600_000).map(({ tag }) => tag);
  expect(tagsAfter(0.9)).toHaveLength(4);
  expect(tagsAfter(2)).toEqual(['room:7', 'ev:7:goal', 'miss:7']);
  expect(tagsAfter(3)).toEqual(['ev:7:goal', 'miss:7']);
});
