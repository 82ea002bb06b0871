import type { Page } from 'playwright-core';
import { afterAll, beforeAll, expect, test } from 'vitest';
import type { Match } from '../src/domain/match/match';
import { startApp, type TestApp } from './support/app';

let app: TestApp;
let matches: Match[];
beforeAll(async () => {
  app = await startApp();
  ({ matches } = app.game.database.read('cache_v2/live') as unknown as { matches: Match[] });
});
afterAll(() => app.end());

const addressOf = ({ leagueId, id }: Match): string => `room/${leagueId}/${id}`;

const enter = async (name: string, match: Match): Promise<Page> => {
  const page = await app.open(addressOf(match), { storageState: await app.deviceOf(name) });
  await page.getByRole('tab', { name: 'Chat' }).click();
  return page;
};
const box = (page: Page) => page.getByLabel('Write a message');
const chat = (page: Page) => page.getByRole('log', { name: 'Chat messages' });
const say = async (page: Page, text: string): Promise<void> => {
  await box(page).fill(text);
  await box(page).press('Enter');
};

test('two people and a moderator: nothing typed is lost, and the moderator’s decisions work at once', async () => {
  const match = matches.find(({ status }) => status === 'IN_PLAY')!;
  const [fan, other, moderator] = await Promise.all(
    ['demo', 'Lina', 'Salma'].map(name => enter(name, match)),
  );

  await box(fan!).fill('Greetings from row 12');
  await box(fan!).press('Enter');
  await box(fan!).press('Enter');
  await chat(other!).getByText('Greetings from row 12').waitFor();
  // Others may see it before its author knows that it was sent.
  await expect.poll(() => box(fan!).inputValue()).toBe('');
  expect(await chat(fan!).getByText('Greetings from row 12').count()).toBe(1);

  const tools = moderator!.getByLabel('Moderator controls');
  await tools.getByText('Moderator').click();
  await tools.getByRole('button', { name: '1 min' }).click();
  await fan!.getByText('one message every 60 s.').waitFor();
  await say(fan!, 'And another one');
  await fan!.getByText('Slow mode is on: one message every 60 seconds.').waitFor();

  const muted = moderator!.getByRole('listitem').filter({ hasText: 'Greetings from row 12' });
  await muted.getByRole('button', { name: 'Options for this message' }).last().click();
  await muted.getByRole('button', { name: 'Mute demo for 1 hour' }).click();
  await fan!.getByText('You are muted until').waitFor();
  expect(await box(fan!).isVisible()).toBe(false);
  await tools.getByRole('button', { name: 'Unmute demo' }).click();
  await box(fan!).waitFor();

  await tools.getByRole('button', { name: 'Close the room' }).click();
  await fan!.getByText('A moderator closed this room.').waitFor();
  expect(await box(fan!).isVisible()).toBe(false);
  await tools.getByRole('button', { name: 'Reopen the room' }).click();
  await box(fan!).waitFor();
  expect(await box(fan!).inputValue()).toBe('And another one');
});

test('the third report hides a message from all but its author and the moderators', async () => {
  const match = matches.find(({ status }) => status === 'PAUSED')!;
  const [author, reader, moderator] = await Promise.all(
    ['demo', 'Lina', 'Salma'].map(name => enter(name, match)),
  );
  await say(author!, 'Go home, referee');
  const message = chat(reader!).getByRole('listitem').filter({ hasText: 'Go home, referee' });
  await message.waitFor();
  const room = `app_data/matchchat/${match.id}`;
  const [key] = Object.entries(
    app.game.database.read(room) as Record<string, { text: string }>,
  ).find(([, { text }]) => text === 'Go home, referee')!;
  await app.game.database.writeAll({ [`${room}/${key}/rep`]: { Nour: true, Adel: true } });

  await message.getByRole('button', { name: 'Options for this message' }).last().click();
  await message.getByRole('button', { name: 'Report' }).click();
  await message.getByRole('button', { name: 'Bullying or harassment' }).click();
  await message.waitFor({ state: 'detached' });
  for (const page of [author!, moderator!]) {
    await chat(page).getByText('Hidden after reports. Go home, referee').waitFor();
  }
});

test('another room keeps nothing of the first, and an address without a match says so', async () => {
  const [first, second] = matches.filter(
    ({ status }) => status === 'IN_PLAY' || status === 'PAUSED',
  );
  const page = await enter('demo', first!);
  await box(page).fill('For the first room');
  await page.evaluate(`location.hash = '#/${addressOf(second!)}'`);
  const head = page.getByLabel('Match header');
  await head.getByText(second!.homeTeam.short!).first().waitFor();
  expect(await head.getByText(first!.homeTeam.short!).count()).toBe(0);
  await page.getByRole('tab', { name: 'Chat' }).click();
  expect(await box(page).inputValue()).toBe('');
  await page.goBack();
  await expect.poll(() => box(page).inputValue()).toBe('For the first room');
  // Phones do this to whoever has looked at another app.
  await page.reload();
  await expect.poll(() => box(page).inputValue()).toBe('For the first room');

  await page.evaluate(`location.hash = '#/room/2021'`);
  await page.getByText('We could not load this match yet.').waitFor();
});

test('the line for a message stays in view: by keyboard, in a room that closes and opens, on a phone on its side', async () => {
  const match = matches.find(({ status }) => status === 'IN_PLAY')!;
  const page = await enter('Farah', match);
  await say(page, 'Here we go');
  await chat(page).getByText('Here we go', { exact: true }).waitFor();
  const line = box(page);
  const isFree = () =>
    line.evaluate(input => {
      const { left, top, height } = input.getBoundingClientRect();
      return document.elementFromPoint(left + 30, top + height - 1) === input;
    });
  // The page ends below the conversation.
  await page.mouse.wheel(0, 5000);
  await page.evaluate('scrollTo(0, 5000)');
  expect(await isFree()).toBe(true);

  await line.blur();
  await page.evaluate('scrollTo(0, 0)');
  await line.focus();
  expect(await isFree()).toBe(true);

  const control = `app_data/roomcontrol/${match.id}`;
  await app.game.database.writeAll({ [control]: { closed: true } });
  await line.waitFor({ state: 'hidden' });
  await app.game.database.writeAll({ [control]: null });
  await line.waitFor();
  await expect.poll(isFree).toBe(true);

  await page.setViewportSize({ width: 844, height: 390 });
  await expect.poll(isFree).toBe(true);
  await page.context().close();
});

test('a room where nobody has talked says so, in view', async () => {
  const { id, ...match } = matches.find(({ status }) => status === 'PAUSED')!;
  await app.game.database.writeAll({
    [`app_data/roomcontrol/${id}`]: { closed: true },
    [`app_data/matchchat/${id}`]: null,
  });
  const page = await enter('demo', { id, ...match });
  const distance = chat(page)
    .getByText('No messages yet. Say hello! 👋')
    .evaluate(text => {
      const log = text.closest('[role=log]')!;
      return text.getBoundingClientRect().top - log.getBoundingClientRect().top;
    });
  expect(await distance).toBeGreaterThan(0);
});
