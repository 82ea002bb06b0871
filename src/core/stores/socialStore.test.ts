import { expect, test } from 'vitest';
import { createMemoryAdapter } from '../../domain/base/memoryAdapter';
import { cleanComment, createSocialStore } from './socialStore';

const comment = (user: string, ts: number, text = 'Fine player') => ({ user, text, ts });
const by = (...names: string[]) => Object.fromEntries(names.map(name => [name, true]));

test.each([
  ['Look https://spam.example/x here  <now>', 'Look here now'],
  ['Look htt<p://spam.example', 'Look'],
  [' www.spam.example ', ''],
  ['x'.repeat(300), 'x'.repeat(200)],
])('%s is stored as "%s"', (typed, stored) => {
  expect(cleanComment(typed)).toBe(stored);
});

test('a player’s page shows valid ratings, and comments that aren’t hidden, newest first', async () => {
  const social = createSocialStore(
    createMemoryAdapter({
      app_data: {
        social: {
          players: {
            7001: {
              ratings: { Anna: 5, Ben: 4, Carl: 4, Dora: 7, Eve: 2.5 },
              comments: {
                c1: comment('Anna', 1),
                c2: comment('Ben', 2),
                c3: comment('Carl', 3),
                c4: comment('Dora', 4, 'www.spam.example'),
                c5: { text: 'Nobody said this' },
              },
              reports: { c2: by('Anna', 'Carl', 'Dora'), c3: by('Anna', 'Ben', 'Dora') },
            },
          },
        },
        reportstate: { 'comment:7001:c3': { status: 'cleared' } },
      },
    }),
  );
  const page = await social.fetchPlayer(7001, 'Ben');
  expect(page).toMatchObject({ count: 3, avg: 4.3, mine: 4 });
  expect(page.comments.map(({ key }) => key)).toEqual(['c3', 'c1']);
  expect(await social.fetchReported(7001)).toEqual(['c2', 'c3']);
  expect(await social.fetchPlayer(7002)).toEqual({ count: 0, avg: null, mine: null, comments: [] });
});

test('following keeps only what can be shown safely, and counts the fan', async () => {
  const db = createMemoryAdapter();
  const social = createSocialStore(db);
  const player = { id: 7001, name: 'Tom <Arden>', photo: 'https://pics.example/7001.png' };
  await social.followPlayer('Anna', player, { id: 57, name: 'Arsenal' });
  await social.followPlayer('Anna', { id: 7002, name: 'Free', photo: 'http://pics.example/a.png' });
  await db.set('app_data/playerfollows/Anna/7001/ts', 1);
  expect(await social.fetchFollowedPlayers('Anna')).toEqual([
    { id: '7002', name: 'Free', club: '', clubId: null, photo: null, ts: expect.any(Number) },
    { id: '7001', name: 'Tom Arden', club: 'Arsenal', clubId: '57', photo: player.photo, ts: 1 },
  ]);
  expect([await social.fansCount(7001), await social.fansCount('../x')]).toEqual([1, 0]);
  await social.unfollowPlayer('Anna', 7001);
  await social.unfollowPlayer('Anna', 7002);
  expect(db.dump()).toBeNull();
});

test('a comment is only marked once its report has been accepted, and only if it still exists', async () => {
  const db = createMemoryAdapter();
  const social = createSocialStore(db);
  const report = () => social.report('Anna', 7001, 'c1', 'spam', 'Bad', 'Ben');
  await expect(report()).rejects.toThrow('This comment was deleted.');
  await db.set('app_data/social/players/7001/comments/c1', comment('Ben', 1));
  db.refuse(path => path.startsWith('app_data/reports/'));
  await expect(report()).rejects.toThrow('PERMISSION_DENIED');
  await expect(social.report('Ben', 7001, 'c1', 'spam', 'Bad', 'Ben')).rejects.toThrow('yourself');
  expect(await social.fetchReported(7001)).toEqual([]);
  db.refuse(() => false);
  await report();
  expect(await social.fetchReported(7001)).toEqual(['c1']);
});

test('refusals come before anything is written', async () => {
  const db = createMemoryAdapter();
  const social = createSocialStore(db);
  for (const rating of [0, 4.5, 6]) {
    await expect(social.rate('Anna', 7001, rating)).rejects.toThrow('Rating must be 1 to 5');
  }
  await expect(social.fetchPlayer('x'.repeat(41))).rejects.toThrow('Invalid player id');
  await expect(social.rate('a#b', 7001, 5)).rejects.toThrow('Invalid username');
  await expect(social.addComment('Anna', 7001, ' <> ')).rejects.toThrow('Write something first');
  // An empty key would delete all comments.
  await expect(social.deleteComment(7001, '')).rejects.toThrow('Invalid comment');
  expect([...db.reads, ...db.writes]).toEqual([]);
});
