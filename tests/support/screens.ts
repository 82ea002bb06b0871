import type { BrowserContextOptions, Page } from 'playwright-core';
import { wavOf } from './recordings';

/**
 * Every page, and everything that opens over one. A new row gets its pictures (`npm run shots`) and is
 * checked for everybody's use (`reach.journey.ts`).
 */
export interface Screen {
  name: string;
  /** Address behind the origin. */
  at: string;
  /** Who is signed in; nobody when missing. */
  as?: string;
  /** What a person does to get there. */
  open?(page: Page): Promise<unknown>;
  options?: BrowserContextOptions;
}

/** For the start of a season: a Saturday afternoon. */
export const MATCH_DAY = Date.parse('2027-02-06T15:00:00Z');

const DOMINOES = '/#/games/domino';

const IPHONE =
  'Mozilla/5.0 (iPhone; CPU iPhone OS 18_0 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko) Version/18.0 Mobile/15E148 Safari/604.1';

const press =
  (...names: (string | RegExp)[]) =>
  async (page: Page): Promise<void> => {
    for (const name of names) await page.getByRole('button', { name }).first().click();
  };

const pressTabs =
  (...names: string[]) =>
  async (page: Page): Promise<void> => {
    for (const name of names) await page.getByRole('tab', { name, exact: true }).click();
  };

/** What opens by itself is put off for all screens; here it comes back. */
const afterForgetting =
  (key: string, shows: string) =>
  async (page: Page): Promise<void> => {
    await page.evaluate(`localStorage.removeItem('${key}')`);
    await page.reload();
    await page.getByText(shows).first().waitFor();
  };

/** Pages of the navigation. They have a full, an empty and a failing face. */
export const PAGES: readonly Screen[] = [
  'home',
  'predict',
  'rooms',
  'history',
  'leaderboard',
  'clubs',
  'my-players',
  'fixtures',
  'recap',
  'notifications',
  'keep-working',
  'profile',
  'settings',
].map(name => ({ name, at: `/#/${name}`, as: 'demo' }));

export const OTHER_SCREENS: readonly Screen[] = [
  { name: 'sign in', at: '/' },
  {
    name: 'sign in, refused',
    at: '/',
    open: page => page.locator('form button[type=submit]').click(),
  },
  { name: 'create account', at: '/', open: press('Create account') },
  { name: 'forgot password', at: '/', open: press('Forgot password?', /Ask .* to help/) },
  { name: 'new password', at: '/?reset=abc' },
  { name: 'terms', at: '/terms.html' },
  { name: 'privacy', at: '/privacy.html' },
  { name: 'league picker', at: '/#/predict', as: 'demo', open: press('Change my leagues') },
  { name: 'earned points', at: '/#/history', as: 'demo', open: press('How you earned it') },
  { name: 'friends leagues', at: '/#/leaderboard', as: 'demo', open: press(/Friends leagues/) },
  {
    name: 'a friends league',
    at: '/#/leaderboard',
    as: 'demo',
    open: press(/Friends leagues/, /Thursday five-a-side/),
  },
  {
    name: 'match room',
    at: '/#/rooms',
    as: 'demo',
    open: page => page.getByRole('link', { name: /LIVE/ }).first().click(),
  },
  {
    name: 'match room, chat',
    at: '/#/rooms',
    as: 'Salma',
    open: async page => {
      await page.getByRole('link', { name: /LIVE/ }).first().click();
      await page.getByRole('tab', { name: 'Chat' }).click();
      await page.getByText('🛡️ Moderator').click();
      await page
        .getByRole('button', { name: /Options for this message/ })
        .last()
        .click();
    },
  },
  { name: 'a league', at: '/#/fixtures', as: 'demo', open: pressTabs('Fixtures') },
  { name: 'a table', at: '/#/fixtures', as: 'demo', open: pressTabs('Table') },
  { name: 'top scorers', at: '/#/fixtures', as: 'demo', open: pressTabs('Top scorers') },
  { name: 'a club', at: '/#/clubs/5111', as: 'demo' },
  { name: 'a squad', at: '/#/clubs/5119', as: 'demo', open: pressTabs('Squad') },
  { name: 'a key eleven', at: '/#/clubs/5111', as: 'demo', open: pressTabs('Squad', 'Pitch') },
  { name: 'a player', at: '/#/players/5111/511109', as: 'demo' },
  {
    name: 'a player’s fans',
    at: '/#/players/5111/511109',
    as: 'demo',
    open: pressTabs('💬 Fans'),
  },
  {
    name: 'a player’s photo editor',
    at: '/#/players/5111/511109',
    as: 'Lina',
    open: pressTabs('🖼️ Photo'),
  },
  { name: 'edit my profile', at: '/#/profile', as: 'demo', open: press('Edit profile') },
  {
    name: 'somebody’s profile',
    at: '/#/profile/Salma',
    as: 'demo',
    open: press('person'),
  },
  {
    name: 'deleting an account',
    at: '/#/settings',
    as: 'demo',
    open: press('Delete my account…'),
  },
  { name: 'welcome tour', at: '/#/settings', as: 'fresh', open: press('Replay welcome tour') },
  {
    name: 'welcome tour, favourites',
    at: '/#/settings',
    as: 'fresh',
    open: press('Replay welcome tour', 'Next', 'Liverpool'),
  },
  {
    name: 'welcome tour, interests',
    at: '/#/settings',
    as: 'fresh',
    open: press('Replay welcome tour', 'Next', 'Next', /^Derbies/),
  },
  { name: 'what’s new', at: '/#/settings', as: 'demo', open: press(/^🆕 What's new/) },
  {
    name: 'quick predict',
    at: '/',
    as: 'demo',
    open: afterForgetting('zq_quick_snooze', 'Not now'),
  },
  {
    name: 'new results',
    at: '/',
    as: 'demo',
    open: afterForgetting('zq_results_popup', 'PP earned'),
  },
  {
    name: 'install banner',
    at: '/',
    as: 'demo',
    options: { userAgent: IPHONE },
    open: press('Show me how'),
  },
  {
    name: 'sound studio',
    at: '/#/admin-sounds',
    as: 'Ostrand',
    open: async page => {
      const file = { name: 'stadium.wav', mimeType: 'audio/wav', buffer: wavOf(9) };
      await page.getByLabel('Upload Goal sound').setInputFiles(file);
      await page.getByRole('group', { name: 'Sound editor' }).waitFor();
    },
  },
  {
    name: 'card studio',
    at: '/#/admin-cardstudio',
    as: 'Ostrand',
    open: press(/Storm/),
  },
  { name: 'card lab', at: '/#/admin-cardlab', as: 'Ostrand' },
  {
    name: 'effects library',
    at: '/#/admin-cards',
    as: 'Ostrand',
    open: pressTabs('🧰 Effects library'),
  },
  {
    name: 'celebration desk',
    at: '/#/admin-celebrations',
    as: 'Ostrand',
    open: async page => {
      for (const label of ['Club:', 'Player:']) {
        await page.getByRole('button', { name: label }).click();
        await page.getByRole('option').first().click();
      }
    },
  },
  {
    name: 'photo desk',
    at: '/#/admin-stars',
    as: 'Lina',
    open: press(/need work/, /^Fix [A-Z]/, 'Find his other photos', 'Search'),
  },
  {
    name: 'photo desk, stars',
    at: '/#/admin-stars',
    as: 'Lina',
    open: async page => {
      await press('Match-card stars', /^To review/)(page);
      await page.getByLabel('Search clubs').fill('sociedad');
      await page.getByText('Use my own picture').click();
    },
  },
  {
    name: 'a star’s photo',
    at: '/#/predict',
    as: 'Lina',
    open: press('Edit the home star photo'),
  },
  { name: 'games', at: '/#/games', as: 'Farah' },
  { name: 'a game of the developers', at: '/#/games/demo', as: 'Ostrand' },
  { name: 'dominoes', at: DOMINOES, as: 'Farah' },
  { name: 'dominoes, how to play', at: DOMINOES, as: 'Farah', open: press('Play vs Bots') },
  {
    name: 'dominoes, a new table',
    at: DOMINOES,
    as: 'Farah',
    open: press('Play vs Bots', /^Skip$/, 'Solo', 'Savage'),
  },
  {
    name: 'dominoes, at the table',
    at: DOMINOES,
    as: 'Farah',
    open: press('Play vs Bots', /^Skip$/, 'Start game'),
  },
  {
    name: 'dominoes, hidden tiles',
    at: DOMINOES,
    as: 'Farah',
    open: press('Play vs Bots', /^Skip$/, 'Start game', 'Tile tracker'),
  },
  {
    name: 'dominoes, names of the numbers',
    at: DOMINOES,
    as: 'Farah',
    open: press('Play vs Bots', /^Skip$/, 'Start game', /Names of the numbers/),
  },
  {
    name: 'dominoes, emotes',
    at: DOMINOES,
    as: 'Farah',
    open: press('Play vs Bots', /^Skip$/, 'Start game', 'Emotes'),
  },
  {
    name: 'dominoes, saying something',
    at: DOMINOES,
    as: 'Farah',
    open: press('Play vs Bots', /^Skip$/, 'Savage', 'Start game', 'Say something', 'Brag'),
  },
  { name: 'dominoes, online', at: DOMINOES, as: 'Farah', open: press('Play Online') },
  {
    // An open table is what its player sees first from then on: nobody else's screens.
    name: 'dominoes, lobby',
    at: DOMINOES,
    as: 'Omar',
    open: async page => {
      const code = page.locator('.dm-code');
      await page.locator('[data-act=online]').or(code).waitFor();
      if (await code.isHidden()) await press('Play Online', 'Create room', 'Create room')(page);
      await code.waitFor();
    },
  },
  { name: 'dominoes, settings', at: DOMINOES, as: 'Farah', open: press('Settings') },
  { name: 'dominoes, stats', at: DOMINOES, as: 'Farah', open: press('Stats') },
  { name: 'dominoes, daily challenge', at: DOMINOES, as: 'Farah', open: press('Daily challenge') },
  { name: 'rivalry studio', at: '/#/admin-rivalries', as: 'Ostrand' },
  {
    name: 'system check',
    at: '/#/admin-check',
    as: 'Ostrand',
    open: async page => {
      await press('Run all checks')(page);
      await page.getByRole('status', { name: 'Result' }).waitFor();
    },
  },
  {
    name: 'system check of a player',
    at: '/#/settings',
    as: 'demo',
    open: async page => {
      await press('Run the system check', 'Run all checks')(page);
      await page.getByRole('status', { name: 'Result' }).waitFor();
    },
  },
  { name: 'control room', at: '/#/admin-hub', as: 'Ostrand' },
  { name: 'health, today', at: '/#/admin-today', as: 'Ostrand' },
  { name: 'health, data', at: '/#/admin-health', as: 'Ostrand' },
  { name: 'health, outside sources', at: '/#/admin-api', as: 'Ostrand' },
  { name: 'health, error log', at: '/#/admin-errors', as: 'Ostrand' },
  { name: 'health, free plans', at: '/#/admin-tech', as: 'Ostrand' },
  {
    name: 'control room of a helper',
    at: '/#/admin-hub',
    as: 'Lina',
    // Until the roles are read, home is shown instead.
    open: page => page.getByText('Showing what your role allows').waitFor(),
  },
  {
    name: 'users',
    at: '/#/admin-users?manage=Hassan99',
    as: 'Ostrand',
    open: press(/Send reset link/),
  },
  { name: 'reports', at: '/#/admin-reports', as: 'Ostrand', open: press('Delete the content') },
  { name: 'app controls', at: '/#/admin-controls', as: 'Ostrand' },
  { name: 'room settings', at: '/#/admin-rooms', as: 'Ostrand' },
  {
    name: 'sending notifications',
    at: '/#/admin-notify',
    as: 'Ostrand',
    open: async page => {
      await page.getByRole('button', { name: 'One person' }).click();
      await page.getByRole('combobox', { name: 'Search people' }).fill('yara');
      await page.getByRole('option', { name: /Yara/ }).waitFor();
    },
  },
  {
    name: 'club desk',
    at: '/#/admin-clubs',
    as: 'Lina',
    open: press('Egyptian Premier League', /^ZED/),
  },
  {
    name: 'brand studio',
    at: '/#/admin-brand',
    as: 'Ostrand',
    open: async page => {
      await page.getByLabel('Logo picture').setInputFiles('public/icons/i512.png');
      await press('Use as logo')(page);
      await page.getByRole('region', { name: 'Logo preview' }).waitFor();
    },
  },
];
