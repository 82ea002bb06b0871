import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { type BrowserContextOptions, chromium, type Page } from 'playwright-core';
import { createGame, type Game, type GameOptions } from '../../backend/game';

/**
 * The built app with a season and a browser of its own. `CHROMIUM` names the browser, and `PAGE_FOLDER`
 * another build than `dist`.
 */
export interface TestApp {
  game: Game;
  /** A page that remembers nothing and knows nobody. */
  open(route?: string, options?: BrowserContextOptions): Promise<Page>;
  /** Signs in through the form. Who isn't one of the season's people gets a new account. */
  signIn(page: Page, name: string): Promise<void>;
  /** Lets time pass in the season and in every page. Needs `startAt`. */
  advance(ms: number): Promise<void>;
  /** Ends everything. Fails when a page had an error that nobody caught. */
  end(): Promise<void>;
}

export const PASSWORD = 'right-password';

const CONTEXT: BrowserContextOptions = {
  viewport: { width: 390, height: 844 },
  // Without movement, nothing has to be waited for.
  reducedMotion: 'reduce',
};

export const startApp = async (options: Partial<GameOptions> = {}): Promise<TestApp> => {
  const dataDir = await mkdtemp(join(tmpdir(), 'trovalo-journey-'));
  const pageFolder = process.env.PAGE_FOLDER || 'dist';
  const [game, browser] = await Promise.all([
    createGame({ dataDir, pageFolder, seed: 1, ...options }),
    chromium.launch({ executablePath: process.env.CHROMIUM, args: ['--no-sandbox'] }),
  ]);
  const hasOwnTime = options.startAt !== undefined;
  const errors: string[] = [];

  const passwordOf = async (name: string): Promise<string> => {
    const known = game.people.find(person => person.name === name);
    if (!known) await game.accounts.ensure(name, { password: PASSWORD });
    return known?.password ?? PASSWORD;
  };

  return {
    game,
    open: async (route = '', contextOptions) => {
      const context = await browser.newContext({ ...CONTEXT, ...contextOptions });
      if (hasOwnTime) await context.clock.install({ time: game.clock() });
      const page = await context.newPage();
      page.on('pageerror', error => errors.push(String(error.stack)));
      await page.goto(game.origin + (route && `/#/${route}`));
      return page;
    },
    signIn: async (page, name) => {
      const password = await passwordOf(name);
      await page.getByLabel('Username').fill(name);
      await page.getByLabel('Password').fill(password);
      await page.locator('form').getByRole('button', { name: 'Sign in' }).click();
      await page.locator('#page').waitFor();
    },
    advance: async ms => {
      await game.advance(ms);
      await Promise.all(browser.contexts().map(context => context.clock.fastForward(ms)));
    },
    end: async () => {
      await browser.close();
      await game.stop();
      await rm(dataDir, { recursive: true, force: true });
      if (errors.length) throw new Error(`Uncaught in a page:\n${errors.join('\n')}`);
    },
  };
};
