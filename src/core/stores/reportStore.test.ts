import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { createReportStore } from './reportStore';

const COMMENT = {
  type: 'comment',
  parts: ['7001', 'c1'],
  owner: 'Bruno',
  text: 'So <bad>',
} as const;
const KEY = 'comment:7001:c1';

test('three different people hide an item, until the owner decides', async () => {
  const db = createMemoryAdapter();
  const reports = createReportStore(db);
  for (const name of ['Anna', 'Anna', 'Anna', 'Ben']) await reports.submit(name, COMMENT, 'spam');
  expect(await reports.fetchHidden([KEY])).toEqual(new Set());
  await reports.submit('Carl', { ...COMMENT, text: 'Other words' }, 'because');
  expect(await reports.fetchHidden([KEY, KEY, 'bio:Dora', 'a/b'])).toEqual(new Set([KEY]));

  await reports.decide(KEY, 'cleared', 'Ostrand');
  expect(await reports.fetchHidden([KEY])).toEqual(new Set());
  expect(await reports.fetchAll()).toMatchObject([
    {
      key: KEY,
      type: 'comment',
      meta: { owner: 'Bruno', text: 'So bad' },
      count: 3,
      reporters: ['Anna', 'Ben', 'Carl'],
      reasons: { spam: 2, other: 1 },
      status: 'cleared',
      hidden: false,
    },
  ]);

  await reports.dismiss(KEY);
  expect(db.dump()).toBeNull();
});

test('reports of one bio or photo don’t hide the next one', async () => {
  const db = createMemoryAdapter({
    app_data: {
      profiles: { Zed: { bio: 'Buy tips', avatar: { type: 'photo' } } },
      profileblobs: { Zed: 'data:image/png;base64,AAAA' },
    },
  });
  const reports = createReportStore(db);
  const report = async (type: 'bio' | 'avatar', text = '') => {
    for (const name of ['Anna', 'Ben', 'Carl']) {
      await reports.submit(name, { type, parts: ['Zed'], owner: 'Zed', text }, 'spam');
    }
  };
  const hidden = async () => [...(await reports.fetchHidden(['bio:Zed', 'avatar:Zed']))];
  await report('bio', 'Buy tips');
  await report('avatar');
  expect(await hidden()).toEqual(['bio:Zed', 'avatar:Zed']);

  await db.set('app_data/profiles/Zed/bio', 'I like football');
  await db.set('app_data/profileblobs/Zed', 'data:image/png;base64,AAAB');
  expect(await hidden()).toEqual([]);
  const listed = await reports.fetchAll();
  expect(listed.map(report => report.hidden)).toEqual([false, false]);
  const bio = listed.find(({ type }) => type === 'bio');
  await reports.decide(bio!.key, 'cleared', 'Ostrand', bio);

  await db.set('app_data/profiles/Zed/bio', 'I hate you all');
  await report('bio', 'I hate you all');
  expect(await hidden()).toEqual(['bio:Zed']);
  expect(await reports.fetchAll()).toContainEqual(
    expect.objectContaining({
      key: 'bio:Zed',
      status: null,
      count: 3,
      meta: expect.objectContaining({ text: 'I hate you all' }),
    }),
  );
});

test('if somebody else has reported the same thing since the list was read, the report has changed', async () => {
  const reports = createReportStore(createMemoryAdapter());
  await reports.submit('Anna', COMMENT, 'spam');
  const [listed] = await reports.fetchAll();
  expect(await reports.isAsListed(listed!)).toBe(true);
  await reports.submit('Ben', COMMENT, 'spam');
  expect(await reports.isAsListed(listed!)).toBe(false);
});

test('what most people have reported comes first, and the app’s own tests are left out', async () => {
  const vote = (ts: number) => ({ reason: 'spam', ts });
  const reports = createReportStore(
    createMemoryAdapter({
      app_data: {
        reports: {
          'bio:Anna': { by: { Ben: vote(5) } },
          'bio:Ben': { by: { Anna: vote(9) } },
          'user:Carl': { by: { Anna: vote(1), Ben: vote(2) } },
          'comment:__check:1': { by: { Anna: vote(1) } },
        },
      },
    }),
  );
  const listed = (await reports.fetchAll()).map(({ key }) => key);
  expect(listed).toEqual(['user:Carl', 'bio:Ben', 'bio:Anna']);
});

test('refusals leave nothing behind', async () => {
  const db = createMemoryAdapter();
  const reports = createReportStore(db);
  const submit = (name: string, target: object) =>
    reports.submit(name, { ...COMMENT, ...target }, 'spam');
  await expect(submit('a/b', {})).rejects.toThrow('Invalid username');
  await expect(submit('Anna', { type: 'bio', parts: ['a:b'] })).rejects.toThrow(
    'Invalid report target',
  );
  await expect(submit('Bruno', {})).rejects.toThrow('You cannot report yourself');
  await expect(reports.decide('bio:a:b', 'hidden', 'Ostrand')).rejects.toThrow('Invalid report');
  await expect(reports.dismiss('')).rejects.toThrow('Invalid report target');
  expect(db.writes).toEqual([]);
});
