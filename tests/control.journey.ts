import type { Locator, Page, Route, WebSocketRoute } from 'playwright-core';
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest';
import type { Match } from '../src/domain/match/match';
import { startApp, type TestApp } from './support/app';
import { MATCH_DAY } from './support/screens';
import { takeSockets } from './support/takeSockets';
import { tapTwice } from './support/tapTwice';

let app: TestApp;
beforeAll(async () => {
  app = await startApp({ startAt: MATCH_DAY, speed: 0 });
});
afterAll(() => app.end());

/** A button that isn't busy with an earlier press: until then, it would ignore the next one. */
const button = (page: Page, name: string | RegExp) =>
  page.locator('#page').getByRole('button', { name }).and(page.locator(':not([aria-busy=true])'));
const goTo = (page: Page, route: string) => page.goto(`${app.game.origin}/#/${route}`);

test('somebody who has lost the password asks for help, and gets back in with a link', async () => {
  const owner = await app.openAs('Ostrand', 'admin-users');
  await owner.getByText('71 registered').waitFor();

  const player = await app.open();
  await player.getByRole('button', { name: 'Forgot password?' }).click();
  await player.getByRole('button', { name: /Ask Ostrand to help$/ }).click();
  await player.getByLabel('Your user name').fill('Omar');
  await player.getByRole('button', { name: 'Ask Ostrand to help', exact: true }).click();
  await player.getByText('Ostrand was asked to help').waitFor();

  await goTo(owner, 'notifications');
  await owner.getByText(/^Omar cannot get back/).click();
  const panel = owner.getByRole('group', { name: 'Manage Omar' });
  await panel.getByRole('button', { name: 'Send reset link' }).click();
  await owner.getByText('Omar has no phone with notifications on').waitFor();
  const link = await owner.getByLabel('One-time link').inputValue();

  // The next notification is tapped while the page is open; one with a broken name leads only to the page.
  for (const name of ['%E0%A4%A', 'Yara']) await goTo(owner, `admin-users?manage=${name}`);
  await owner.getByRole('group', { name: 'Manage Yara' }).waitFor();
  expect(await owner.getByLabel('One-time link').count()).toBe(0);

  await player.goto(link);
  await player.getByLabel('New password').fill('back-again');
  await player.getByRole('button', { name: 'Save new password' }).click();
  await player.getByText('Password changed for Omar.').waitFor();
  await player.getByLabel('Password').fill('back-again');
  await player.locator('form').getByRole('button', { name: 'Sign in' }).click();
  await player.locator('#page').waitFor();
});

test('a reported message is deleted for good, in the room itself', async () => {
  const { matches } = app.game.database.read('cache_v2/live') as unknown as { matches: Match[] };
  const { leagueId, id } = matches.find(({ status }) => status === 'PAUSED')!;
  const reader = await app.openAs('demo', `room/${leagueId}/${id}`);
  const writer = await app.openAs('Lina', `room/${leagueId}/${id}`);
  for (const page of [reader, writer]) await page.getByRole('tab', { name: 'Chat' }).click();
  await writer.getByLabel('Write a message').fill('You are all blind');
  await writer.getByLabel('Write a message').press('Enter');
  const line = reader.getByRole('log').getByRole('listitem').filter({ hasText: 'all blind' });
  await line.getByRole('button', { name: 'Options for this message' }).last().click();
  await line.getByRole('button', { name: 'Report' }).click();
  await line.getByRole('button', { name: 'Bullying or harassment' }).click();
  await line.getByText('Reported, thank you').waitFor();

  const owner = await app.openAs('Ostrand', 'admin-hub');
  await owner.getByRole('link', { name: /Reports.*7/ }).click();
  const report = owner.getByRole('listitem').filter({ hasText: 'You are all blind' });
  await report.getByRole('button', { name: 'Delete the content' }).click();
  const question = report.getByRole('group', { name: "Delete Lina's room message for good?" });
  await question.getByRole('button', { name: 'Delete the content' }).click();
  await owner.getByText('Deleted.').waitFor();
  await report.waitFor({ state: 'detached' });
  await line.waitFor({ state: 'detached' });
});

test('what was decided about one bio says nothing about the next', async () => {
  const bio = 'app_data/profiles/TopBins/bio';
  const reader = await app.openAs('demo', 'profile/TopBins');
  const report = async (text: string): Promise<void> => {
    await app.game.database.write(bio, text);
    await reader.reload();
    await reader.getByText(text).waitFor();
    await button(reader, 'bio').click();
    await button(reader, 'Spam or links').click();
    await reader.getByText('Reported, thank you').waitFor();
  };
  await report('I like big hats');
  const owner = await app.openAs('Ostrand', 'admin-reports');
  const about = (text: string) => owner.getByRole('listitem').filter({ hasText: text });
  await button(owner, 'Restore / it is fine').first().waitFor();
  await about('big hats').getByRole('button', { name: 'Restore / it is fine' }).click();
  await owner.getByText('Marked as fine.').waitFor();

  await report('You are all blind');
  await owner.reload();
  await about('all blind').getByRole('button', { name: 'Keep hidden' }).click();
  await owner.getByText('Stays hidden.').waitFor();
  await reader.reload();
  await reader.getByText('Hidden after reports.').waitFor();

  await app.game.database.write(bio, 'Sorry for that');
  await reader.reload();
  await reader.getByText('Sorry for that').waitFor();
  await about('all blind').getByRole('button', { name: 'Delete the content' }).click();
  const question = owner.getByRole('group', { name: "Delete TopBins's profile bio for good?" });
  await question.getByRole('button', { name: 'Delete the content' }).click();
  await owner.getByText('They have changed it already').waitFor();
  expect(app.game.database.read(bio)).toBe('Sorry for that');
  for (const page of [reader, owner]) await page.context().close();
});

test('a room message that three people have hidden comes back', async () => {
  const owner = await app.openAs('Ostrand', 'admin-reports');
  const report = owner.getByRole('listitem').filter({ hasText: 'CHEAP TICKETS' });
  const isRoomReport = (key: string): boolean => key.startsWith('comment:m');
  const [, room] = app.game.database.keys('app_data/reports').find(isRoomReport)!.split(':m');
  const [roomId, message] = room!.split(':');
  const { matches } = app.game.database.read('cache_v2/live') as unknown as { matches: Match[] };
  const { leagueId } = matches.find(({ id }) => String(id) === roomId)!;
  const reader = await app.openAs('demo', `room/${leagueId}/${roomId}`);
  await reader.getByRole('tab', { name: 'Chat' }).click();
  const line = reader.getByRole('log').getByText('CHEAP TICKETS');
  expect(app.game.database.read(`app_data/matchchat/${roomId}/${message}/rep`)).not.toBeNull();
  await report.getByRole('button', { name: 'Restore / it is fine' }).click();
  await owner.getByText('It shows again.').waitFor();
  await line.waitFor();
  for (const page of [reader, owner]) await page.context().close();
});

test('a banner, and Predict off and on again, reach an open page at once', async () => {
  const [player, owner] = await Promise.all([
    app.openAs('demo', 'predict'),
    app.openAs('Ostrand', 'admin-controls'),
  ]);
  await button(owner, 'Turn off Predict').click();
  await player.getByText('Switched off for now').waitFor();
  await button(owner, 'Turn on Predict').click();
  await player.getByText('Switched off for now').waitFor({ state: 'detached' });

  const words = 'Cup final tonight, lock early';
  await owner.getByLabel('Message (max 200').fill(words);
  await button(owner, 'Publish').click();
  await player.getByText(words).waitFor();
  await button(owner, 'Remove banner').click();
  await player.getByText(words).waitFor({ state: 'detached' });
});

test('the second half of a double tap does nothing: no message to everybody, no second channel gone', async () => {
  const page = await app.openAs('Ostrand', 'admin-notify', { hasTouch: true });
  /** Where the question has its "Yes". */
  const part = 0.75;
  await page.getByLabel('Title').fill('Only a draft');
  await button(page, 'Everybody').click();
  await tapTwice(button(page, 'Send notification'), { part });
  await button(page, 'Cancel').click();

  const channels = () => app.game.database.keys('app_data/branding/videosources').length;
  await goTo(page, 'admin-controls');
  await button(page, 'Remove LaLiga').waitFor();
  const before = channels();
  await tapTwice(button(page, 'Remove LaLiga'), { part });
  await page.getByText('Removed.').waitFor();
  expect(channels()).toBe(before - 1);

  await tapTwice(button(page, 'Turn off Games'), { part });
  await button(page, 'Turn on Games').click();
  await button(page, 'Turn off Games').waitFor();
  await page.context().close();
});

test('an answer that goes moves no switch, even at the end of the list', async () => {
  const page = await app.openAs('Ostrand', 'admin-rooms');
  const last = page.getByRole('list', { name: 'Leagues' }).getByRole('button').last();
  await last.click();
  const answer = page.getByText(/: rooms off\.$/);
  await answer.waitFor();
  await page.evaluate(() => scrollTo(0, document.body.scrollHeight));
  const before = await last.boundingBox();
  await page.clock.fastForward(5000);
  await answer.waitFor({ state: 'detached' });
  expect(await last.boundingBox()).toEqual(before);
  await page.context().close();
});

test('what the owner is writing waits for them, and is gone once it is sent', async () => {
  const page = await app.openAs('Ostrand', 'admin-hub');
  const title = page.getByLabel('Title');
  const banner = page.getByLabel('Message (max 200 characters)');
  const pause = page.getByLabel('Message', { exact: true });
  await goTo(page, 'admin-notify');
  await title.fill('Half-time quiz');
  await goTo(page, 'admin-controls');
  await banner.fill('Back at nine');
  await pause.fill('New goals');
  await page.goBack();
  expect(await title.inputValue()).toBe('Half-time quiz');
  await page.goForward();
  await page.reload();
  expect([await banner.inputValue(), await pause.inputValue()]).toEqual([
    'Back at nine',
    'New goals',
  ]);
  await button(page, 'Publish').click();
  // The banner shows a moment before it is stored.
  await expect.poll(() => banner.inputValue()).toBe('');
  await button(page, 'Remove banner').click();
  await expect.poll(() => app.game.database.read('app_data/branding/control/banner')).toBeNull();
  await page.reload();
  expect(await banner.inputValue()).toBe('');
  await page.context().close();
});

test('a ban is lifted', async () => {
  const player = await app.open();
  const signIn = app.signIn(player, 'Bruno');
  await player.getByText('Account suspended').waitFor();
  const owner = await app.openAs('Ostrand', 'admin-users');
  await button(owner, /^Banned/).click();
  await button(owner, 'Manage Bruno').click();
  await button(owner, 'Unban').click();
  await expect.poll(() => app.game.database.read('app_data/banned')).toBeNull();
  await player.locator('form').getByRole('button', { name: 'Sign in' }).click();
  await signIn;
});

/** What becomes of the page's writes to the database. */
type Fate = 'stored' | 'refused' | 'lost';

interface Frame {
  t?: string;
  d?: { r?: number; a?: string; b?: { p?: string } };
}

/** A page whose writes meet the given fate. */
const openWithFate = async (route: string) => {
  const page = await app.openAs('Ostrand', '/version.json');
  let fate: Fate = 'stored';
  let line: WebSocketRoute | undefined;
  await takeSockets(page, socket => {
    const server = socket.connectToServer();
    line = socket;
    socket.onMessage(message => {
      const { d }: Frame = /^\{/.test(String(message)) ? JSON.parse(String(message)) : {};
      if (d?.a !== 'p' || fate === 'stored') return server.send(message);
      if (fate === 'lost') return;
      const answer = { r: d.r, b: { s: 'permission_denied', d: 'Permission denied' } };
      socket.send(JSON.stringify({ t: 'd', d: answer }));
    });
  });
  await goTo(page, route);
  await page.locator('#page h1').waitFor();
  return {
    page,
    meet: (next: Fate) => {
      fate = next;
    },
    /** The line breaks and comes back, and brings along everything that was still waiting. */
    renewLine: async () => {
      fate = 'stored';
      await line!.close();
      await page.clock.fastForward(20_000);
    },
  };
};

describe('refused or lost, the screen shows what is stored', () => {
  test.each([
    {
      desk: 'admin-users?manage=Yara',
      control: 'Photo editor',
      changed: '✓ Photo editor',
      failure: 'Could not update the role.',
    },
    {
      desk: 'admin-users?manage=Adel',
      control: 'Ban',
      changed: 'Unban',
      failure: 'Could not update the ban list.',
    },
    {
      desk: 'admin-controls',
      control: 'Turn off Games',
      changed: 'Turn on Games',
      failure: 'Could not save. Sign in securely (Settings) and try again.',
    },
    {
      desk: 'admin-rooms',
      control: 'Switch off rooms for La Liga',
      changed: 'Switch on rooms for La Liga',
      failure: 'Could not save. Sign in securely and try again.',
    },
  ])('$desk: $control', async ({ desk, control, changed, failure }) => {
    const { page, meet, renewLine } = await openWithFate(desk);
    const before = page.locator('#page').getByRole('button', { name: control, exact: true });
    const after = page.locator('#page').getByRole('button', { name: changed, exact: true });
    meet('refused');
    await before.click();
    await page.getByText(failure).waitFor();
    await before.waitFor();

    meet('lost');
    await before.click();
    await page.getByText(failure).waitFor({ state: 'detached' });
    await page.clock.fastForward(21_000);
    await page.getByText(failure).waitFor();
    await before.waitFor();
    expect(await after.count()).toBe(0);

    await renewLine();
    await before.waitFor();
    expect(await after.count()).toBe(0);
    await page.context().close();
  });

  test.each([
    {
      desk: 'admin-sounds',
      controls: ['Use the built-in sound', 'Delete it'],
      before: 'Now: your sound (The crowd erupts).',
    },
    {
      desk: 'admin-rivalries',
      controls: ['With picture', 'Remove', 'Delete it'],
      before: '2 of 32 done.',
    },
  ])('$desk: lost changes don’t arrive later', async ({ desk, controls, before }) => {
    const { page, meet, renewLine } = await openWithFate(desk);
    await page.getByText(before).waitFor();
    meet('lost');
    for (const name of controls) await button(page, name).first().click();
    await page.clock.fastForward(21_000);
    await page.getByText('Not saved: The database did not answer.').waitFor();
    expect(await page.getByText(before).isVisible()).toBe(true);
    await renewLine();
    await page.reload();
    await page.getByText(before).waitFor();
    await page.context().close();
  });

  test('in a tunnel the line is open but carries nothing: desks say so, and go on afterwards', async () => {
    const page = await app.openAs('Ostrand', '/version.json');
    let isDark = false;
    const held: (() => void)[] = [];
    const carry = (send: () => void): void => {
      if (isDark) held.push(send);
      else send();
    };
    await takeSockets(page, socket => {
      const server = socket.connectToServer();
      socket.onMessage(message => carry(() => server.send(message)));
      server.onMessage(message => carry(() => socket.send(message)));
    });
    await page.route('**/version.json', route => (isDark ? route.abort() : route.continue()));
    const passUntilShown = (shown: Locator) =>
      vi.waitFor(
        async () => {
          await page.clock.fastForward(3000);
          expect(await shown.isVisible()).toBe(true);
        },
        { timeout: 20_000, interval: 200 },
      );

    await goTo(page, 'admin-controls');
    await button(page, 'Turn off Clubs').click({ trial: true });
    isDark = true;
    await button(page, 'Turn off Clubs').click();
    await passUntilShown(page.getByText('Could not save.'));
    await button(page, 'Turn off Clubs').waitFor();
    isDark = false;
    for (const send of held.splice(0)) send();
    await page.clock.fastForward(3000);
    await button(page, 'Turn off Clubs').click();
    await passUntilShown(button(page, 'Turn on Clubs'));
    await page.getByText('Could not save.').waitFor({ state: 'detached' });

    isDark = true;
    await goTo(page, 'admin-rooms');
    await passUntilShown(page.getByText('Could not load.'));
    isDark = false;
    for (const send of held.splice(0)) send();
    await passUntilShown(button(page, 'Switch off rooms for Serie A'));
    await page.context().close();
  });

  test('a report stays until its decision is stored', async () => {
    const { page, meet } = await openWithFate('admin-reports');
    const report = page.getByRole('listitem').filter({ hasText: 'Match tips that never lose' });
    meet('refused');
    await report.getByRole('button', { name: 'Clear report' }).click();
    await page.getByText('You are not allowed to do this.').waitFor();
    meet('lost');
    await report.getByRole('button', { name: 'Clear report' }).click();
    await page.getByText('You are not allowed to do this.').waitFor({ state: 'detached' });
    await page.clock.fastForward(21_000);
    await page.getByText('The database did not answer.').waitFor();
    expect(await report.isVisible()).toBe(true);
    await page.context().close();
  });

  test('a message stays in its form until it is sent, and is never sent twice', async () => {
    const page = await app.openAs('Ostrand', 'admin-notify');
    await page.getByLabel('Title').fill('Half-time quiz');
    await button(page, 'One person').click();
    await page.getByRole('combobox', { name: 'Search people' }).fill('karim');
    await page.getByRole('option', { name: /Karim/ }).click();
    await button(page, 'Send notification').click({ trial: true });
    const inbox = () =>
      Object.values(
        (app.game.database.read('app_data/users/Karim/inbox') ?? {}) as Record<string, object>,
      ).filter(entry => 'title' in entry && entry.title === 'Half-time quiz');
    // The message arrives, but no answer comes back, not even when the page asks what became of it.
    const loseAnswer = async (route: Route): Promise<void> => {
      await route.fetch();
      await route.abort();
    };
    await page.route('**/api/{send-push,answer}', loseAnswer, { times: 4 });
    await button(page, 'Send notification').click();
    await page.getByText('may or may not have worked').waitFor();
    expect(await page.getByLabel('Title').inputValue()).toBe('Half-time quiz');
    await button(page, 'Send notification').click();
    await page.getByText('"Karim" has no working phone').waitFor();
    await vi.waitFor(() => expect(inbox()).toHaveLength(1));
  });
});
