import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import {
  type BrowserContext,
  type BrowserContextOptions,
  chromium,
  type Page,
  type WebSocketRoute,
} from 'playwright-core';
import { createGame, type Game, type GameOptions } from '../../backend/game';
import { tourKey } from '../../src/domain/app/tour';
import { toList } from '../../src/domain/base/toList';
import type { Match } from '../../src/domain/match/match';
import { snoozeMatches } from '../../src/domain/picks/quickPredict';
import { takeSockets } from './takeSockets';

/** For the option `storageState` of a page. */
export type Device = Awaited<ReturnType<BrowserContext['storageState']>>;

/**
 * The built app with a season and a browser of its own. `CHROMIUM` names the browser, and `PAGE_FOLDER`
 * another build than `dist`.
 */
export interface TestApp {
  game: Game;
  /** A page that remembers nothing and knows nobody. A route that starts with "/" is an address. */
  open(route?: string, options?: BrowserContextOptions): Promise<Page>;
  /** What a device holds after this person has signed in there and put off what opens by itself. */
  deviceOf(name: string): Promise<Device>;
  /** A page of such a device. */
  openAs(name: string, route?: string, options?: BrowserContextOptions): Promise<Page>;
  /** Signs in through the form. Anybody who isn't one of the season's people gets a new account. */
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

/** Opening the app costs seconds of a processor's time, of which a busy machine gives little. */
const STEP_MS = 120_000;

/** The page's files still arrive, but neither the database nor the server answers. */
export const cutOff = async (page: Page): Promise<void> => {
  await takeSockets(page, socket => socket.close());
  await page
    .context()
    .route(/\/(?:api|identitytoolkit|securetoken)[./]/, request => request.abort());
};

/** A line that a test can cut and mend, for the next pages of this one's context. */
export const breakableLine = async (page: Page) => {
  let isCut = false;
  const sockets = new Set<WebSocketRoute>();
  await takeSockets(page, socket => {
    if (isCut) return socket.close();
    socket.connectToServer();
    sockets.add(socket);
  });
  await page
    .context()
    .route(/\/(?:api|identitytoolkit|securetoken|version)[./]/, request =>
      isCut ? request.abort() : request.fallback(),
    );
  return {
    cut: async (): Promise<void> => {
      isCut = true;
      for (const socket of sockets) await socket.close();
      sockets.clear();
    },
    mend: (): void => {
      isCut = false;
    },
  };
};

/** Signs in through the form, with any backend. */
export const enterForm = async (page: Page, name: string, password: string): Promise<void> => {
  await page.getByLabel('Username').fill(name);
  await page.getByLabel('Password').fill(password);
  await page.locator('form').getByRole('button', { name: 'Sign in' }).click();
  await page.locator('#page').waitFor();
};

export const startApp = async (options: Partial<GameOptions> = {}): Promise<TestApp> => {
  const dataDir = await mkdtemp(join(tmpdir(), 'trovalo-journey-'));
  const pageFolder = process.env.PAGE_FOLDER || 'dist';
  const [game, browser] = await Promise.all([
    createGame({ dataDir, pageFolder, seed: 1, ...options }),
    chromium.launch({
      executablePath: process.env.CHROMIUM,
      args: ['--no-sandbox', '--disable-gpu'],
    }),
  ]);
  const hasOwnTime = options.startAt !== undefined;
  const errors: string[] = [];

  const passwordOf = async (name: string): Promise<string> => {
    const known = game.people.find(person => person.name === name);
    if (!known) await game.accounts.ensure(name, { password: PASSWORD });
    return known?.password ?? PASSWORD;
  };

  const open: TestApp['open'] = async (route = '', contextOptions) => {
    const context = await browser.newContext({ ...CONTEXT, ...contextOptions });
    context.setDefaultTimeout(STEP_MS);
    if (hasOwnTime) await context.clock.install({ time: game.clock() });
    const page = await context.newPage();
    // Without a graphics card, a dozen pages full of light would take all the processor's time.
    await page.addInitScript(`try { localStorage.zq_gfx ??= 'low' } catch {}`);
    page.on('pageerror', error => errors.push(String(error.stack)));
    await page.goto(game.origin + (/^\/|^$/.test(route) ? route : `/#/${route}`));
    return page;
  };

  const signIn: TestApp['signIn'] = async (page, name) => {
    const password = await passwordOf(name);
    // The welcome tour lies over everything that a newcomer would do.
    await page.evaluate(`try { localStorage.setItem('${tourKey(name)}', 'skipped') } catch {}`);
    await enterForm(page, name, password);
  };

  const devices = new Map<string, Promise<Device>>();
  const prepareDevice = async (name: string): Promise<Device> => {
    const page = await open();
    const matches = toList<Match>(game.database.read('cache_v2/live/matches'));
    const snoozes = JSON.stringify(snoozeMatches({}, matches, game.clock()));
    await page.evaluate(`localStorage.setItem('zq_results_popup', 'off');
      localStorage.setItem('zq_room_reminders', 'off');
      localStorage.setItem('zq_quick_snooze', '${snoozes}')`);
    await signIn(page, name);
    const device = await page.context().storageState({ indexedDB: true });
    await page.context().close();
    return device;
  };
  const deviceOf = (name: string): Promise<Device> => {
    const device = devices.get(name) ?? prepareDevice(name);
    devices.set(name, device);
    return device;
  };

  return {
    game,
    open,
    signIn,
    deviceOf,
    openAs: async (name, route, contextOptions) =>
      open(route, { storageState: await deviceOf(name), ...contextOptions }),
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
