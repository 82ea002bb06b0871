import { describe, expect, test } from 'vitest';
import { type Audience, filterChangelog, NEWEST_CHANGE_ID, whatsNewState } from './audience';
import { CHANGELOG, type ChangelogEntry } from './changelog';

const entry = (id: number, ...added: string[]): ChangelogEntry => ({
  id,
  date: '2027-01-01',
  title: `Build ${id}`,
  added,
  changed: [],
  fixed: [],
});

test.each<[Audience, string[]]>([
  ['all', ['New cards', 'A [admin] in the middle']],
  ['helper', ['New cards', 'A [admin] in the middle', 'Photo desk', 'Old tool']],
  ['admin', ['Keys', 'New cards', 'A [admin] in the middle', 'Photo desk', 'Old tool']],
])('%s reads %j', (level, lines) => {
  const entries = filterChangelog(level, [
    entry(203, '[admin] Keys'),
    entry(202, 'New cards', 'A [admin] in the middle'),
    entry(201, '[helper] Photo desk'),
    entry(100, 'Old tool'),
  ]);
  expect(entries.flatMap(({ added }) => added)).toEqual(lines);
  expect(entries.every(({ added }) => added.length)).toBe(true);
});

const newest = NEWEST_CHANGE_ID;

test.each([
  ['a new device starts up to date', null, { seen: newest, save: true, popup: false }],
  ['so does one with rubbish stored', 'abc', { seen: newest, save: true, popup: false }],
  ['nothing is new', String(newest), { seen: newest, save: false, popup: false }],
  ['news has come', '150', { seen: 150, save: false, popup: true }],
])('%s', (_, stored, state) => {
  expect(whatsNewState(stored)).toEqual(state);
});

describe('the release notes', () => {
  test('ids fall and dates never rise', () => {
    for (const [place, older] of CHANGELOG.slice(1).entries()) {
      const newer = CHANGELOG[place]!;
      expect(newer.id).toBeGreaterThan(older.id);
      expect(newer.date >= older.date).toBe(true);
    }
  });

  test('a line about the owner’s tools carries a tag', () => {
    const lines = CHANGELOG.flatMap(({ added, changed, fixed }) => [
      ...added,
      ...changed,
      ...fixed,
    ]);
    const ownersTools = lines.filter(line => /Control room >|API health/.test(line));
    expect(ownersTools.filter(line => !/^\[(admin|helper)\]/.test(line))).toEqual([]);
  });
});
