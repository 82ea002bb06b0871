import type { Page, WebSocketRoute } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Match } from '../src/domain/match/match';
import { startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';
import { takeSockets } from './support/takeSockets';

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const ALL = { goals: true, trovalo: true, fulltime: true };

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

/** A match of the day and how it goes, by its home side. */
const matchOf = (club: string) => {
  const { fixtures, football } = app.game.season;
  const fixture = fixtures.find(
    ({ home, kickOff }) =>
      football.club(home).short === club && Math.abs(kickOff - MATCH_DAY) < 90 * MINUTE,
  )!;
  return { ...fixture, script: football.script(fixture) };
};

/** The page's clock goes first, so that whatever arrives then shows for its full time. */
const playUntil = async (page: Page, time: number): Promise<void> => {
  await page.context().clock.fastForward(time - app.game.clock());
  await app.game.setNow(time);
};

test('a message that could not be sent stays in the box, and is never sent twice', async () => {
  const { leagueId, id } = matchOf('Newcastle');
  const page = await app.openAs('Lina', '/terms.html');
  let isCut = false;
  const sockets: WebSocketRoute[] = [];
  await takeSockets(page, async socket => {
    if (isCut) return socket.close();
    socket.connectToServer();
    sockets.push(socket);
  });
  await page.goto(`${app.game.origin}/#/room/${leagueId}/${id}`);
  await page.getByRole('tab', { name: 'Chat' }).click();
  const said = page.getByRole('log').getByRole('listitem').filter({ hasText: 'Still here?' });

  isCut = true;
  await Promise.all(sockets.map(socket => socket.close()));
  await page.getByLabel('Write a message').fill('Still here?');
  await page.keyboard.press('Enter');
  const noLine = page.getByRole('alert').getByText('No connection right now');
  await expect
    .poll(
      async () => {
        await page.clock.fastForward(SECOND);
        return noLine.count();
      },
      { timeout: 20_000 },
    )
    .toBe(1);

  isCut = false;
  await page.clock.fastForward(20 * SECOND);
  await page.getByLabel('Write a message').press('Enter');
  await said.waitFor();
  expect(await page.getByRole('alert').count()).toBe(0);
  // The page shows it a moment before the server has it.
  await expect
    .poll(() => {
      const stored = app.game.database.read(`app_data/matchchat/${id}`) as Record<string, object>;
      return Object.values(stored).filter(message => 'user' in message && message.user === 'Lina');
    })
    .toMatchObject([{ text: 'Still here?' }]);
  await page.context().close();
});

test('an abandoned match keeps its score and its feed; a cancelled one counts down to nothing', async () => {
  const live = app.game.database.read('cache_v2/live') as unknown as { matches: Match[] };
  const [abandoned, cancelled] = ['Newcastle', 'Real Madrid'].map(
    club => live.matches.find(({ homeTeam }) => homeTeam.short === club)!,
  );
  const off = { [abandoned!.id]: 'SUSPENDED', [cancelled!.id]: 'CANCELLED' };
  const matches = live.matches.map(match => ({ ...match, status: off[match.id] ?? match.status }));
  await app.game.database.writeAll({ 'cache_v2/live': { matches, ts: app.game.clock() } });

  const open = ({ leagueId, id }: Match): string => `room/${leagueId}/${id}`;
  const page = await app.open(open(abandoned!), { storageState: await app.deviceOf('Lina') });
  const head = page.getByLabel('Match header');
  await head.getByLabel('Score 1 to 1').waitFor();
  await head.getByText('Suspended').first().waitFor();
  const feed = page.getByRole('list', { name: 'Live feed' }).getByRole('listitem');
  await expect.poll(() => feed.count()).toBeGreaterThan(20);
  await page
    .getByRole('button', { name: /^Replay \d/ })
    .first()
    .click();
  await page.getByRole('region', { name: 'Event replay' }).waitFor();

  await page.evaluate(`location.hash = '#/${open(cancelled!)}'`);
  await page.getByText('This match was cancelled, so its room stays closed.').waitFor();
  expect(await page.getByText('The room opens in').count()).toBe(0);
  expect(await page.getByRole('button', { name: 'Alert me about this match' }).count()).toBe(0);
  await page.context().close();
});

test('an evening with two matches: reminder, talk, a goal taken back, goals, a replay, the figures', async () => {
  const ours = matchOf('Arsenal');
  const other = matchOf('Liverpool');
  await app.game.database.writeAll({
    'app_data/users/demo/follows': { [ours.home]: ALL, [other.home]: ALL },
  });
  const page = await app.openAs('demo', 'home');
  await page.evaluate(`localStorage.removeItem('zq_room_reminders')`);
  await page.reload();
  const tab = (name: string) => page.getByRole('tab', { name });
  const alerts = page.getByRole('region', { name: 'Live match alerts' });
  const reminder = page.getByRole('region', { name: 'Match room reminders' });
  await reminder.getByText(/^Match room opens in 0[45]:\d\d$/).waitFor();
  await playUntil(page, ours.kickOff - 29 * MINUTE);
  await reminder.getByRole('link', { name: /Match room is open.*Arsenal v Chelsea/ }).click();
  await expect.poll(() => tab('Chat').getAttribute('aria-selected')).toBe('true');

  // The other match goes on meanwhile, and people who are typing are not disturbed.
  const check = other.script.plays.find(({ kind }) => kind === 'annulled')!;
  await playUntil(page, other.kickOff + check.at - MINUTE);
  const box = page.getByLabel('Write a message');
  await box.pressSequentially('Come on');
  await playUntil(page, other.kickOff + check.at);
  await alerts.getByText('Man United score').waitFor();
  await playUntil(page, other.kickOff + check.at + 100 * SECOND);
  await alerts.getByText('Score corrected').waitFor();
  await page.keyboard.type(' Arsenal');
  expect(await box.inputValue()).toBe('Come on Arsenal');

  await playUntil(page, ours.kickOff + 20 * SECOND);
  expect(await tab('Chat').getAttribute('aria-selected')).toBe('true');
  await tab('Live').click();
  const goal = ours.script.plays.find(({ kind }) => ['goal', 'pen', 'og'].includes(kind))!;
  await playUntil(page, ours.kickOff + goal.at);
  await alerts.getByText(/^(?:Arsenal|Chelsea) score/).waitFor();
  await playUntil(page, ours.kickOff + goal.at + 6 * SECOND);
  await page.getByRole('button', { name: `Goal! ${goal.who.name}. Tap to close` }).click();
  const entry = page.getByRole('list', { name: 'Live feed' }).getByRole('listitem');
  await entry
    .filter({ hasText: goal.who.name })
    .getByRole('button', { name: /^Replay/ })
    .click();
  const replay = page.getByRole('region', { name: 'Event replay' });
  await replay.getByLabel('Play again').waitFor();
  // All of it lies below the room's head.
  await expect.poll(() => replay.evaluate(e => e.getBoundingClientRect().top)).toBeGreaterThan(100);
  await replay.getByRole('button', { name: '✕ Close' }).click();

  // An open dialog covers no alert.
  await page.evaluate(`location.hash = '#/predict'`);
  await page.getByText('Rivalry & details').first().click();
  await playUntil(page, ours.kickOff + ours.script.length + MINUTE);
  await alerts.getByRole('button', { name: /^🏁 Full time · .*Arsenal/ }).click();
  await page.getByRole('button', { name: 'Close', exact: true }).click();
  // The closed window steps back in the history: no person is quick enough to get in its way, but a test is.
  await expect.poll(() => page.evaluate(() => history.state?.level?.windows ?? 0)).toBe(0);
  await page.evaluate(`location.hash = '#/room/${ours.leagueId}/${ours.id}'`);
  await tab('Insights').click();
  await page.getByRole('region', { name: 'Shot map' }).waitFor();
  await page.context().close();
});
