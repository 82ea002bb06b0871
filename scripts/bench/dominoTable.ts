/*
 * Plays dominoes against bots in a real browser, in two separate apps. The first is slowed down
 * and watched in real time for one round, to see how evenly frames come. The second has its page
 * clock pushed on by hand, so that many rounds pass quickly, and elements and listeners are
 * counted before the table opens, early, late and after leaving. The counts are compared with each
 * other, so their order matters.
 */
import { type CDPSession, chromium, type Page } from 'playwright-core';
import { startApp } from '../../tests/support/app';
import { ensureChromium } from '../chromium.mjs';
import type { Figures } from '../figures';
import { type Frames, watchFrames } from '../frames';
import { builtPages } from './page/lab';

/** As slow as a cheap phone. */
const SLOWDOWN = 4;
const FIRST_ROUNDS = 2;
const ROUNDS = 20;
const STEP_MS = 700;
const LOOK_MS = 200;
/** No movement takes longer. */
const REST_MS = 4_000;

/** Sits down at a quiet table. */
const sitDown = async (page: Page): Promise<void> => {
  for (const act of ['bots', 'go']) await page.locator(`[data-act=${act}]`).click();
  await page.locator('.dm-hand').waitFor();
};

/** A short question: a locator would search the page, which would stand still meanwhile. */
const MOMENT = `document.querySelector('.dm-overlay [data-act=continue]') ? 'over'
  : document.querySelector('.dm-hand.myturn .ok') ? 'turn' : ''`;

/** From the deal to the end of the first round's count. */
const watchRound = async (page: Page, devTools: CDPSession): Promise<Frames> => {
  // A rate of 4 makes the processor four times slower. It is set only once the table stands, so
  // that loading the page isn't part of what is slowed, and it goes back to 1 after the round.
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const frames = await watchFrames(page, async () => {
    // Asks every 200 ms what the table waits for, and plays by keyboard when it is the player's
    // turn. It ends only when the button to continue shows, so a round that gets stuck keeps it
    // looping.
    for (let moment = ''; moment !== 'over'; moment = String(await page.evaluate(MOMENT))) {
      if (moment === 'turn')
        for (const key of ['ArrowRight', 'Enter']) await page.keyboard.press(key);
      await page.waitForTimeout(LOOK_MS);
    }
  });
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  return frames;
};

/** Elements and listeners that are alive once everything rests. */
const countLeft = async (page: Page, devTools: CDPSession) => {
  // First the page's own timers run out, then the same time passes for real, for what doesn't
  // follow that clock, such as CSS animations.
  await page.clock.runFor(REST_MS);
  await page.waitForTimeout(REST_MS);
  // Removed elements that merely haven't been collected yet would otherwise count as left behind.
  await devTools.send('HeapProfiler.collectGarbage');
  const { nodes, jsEventListeners } = await devTools.send('Memory.getDOMCounters');
  return { nodes, listeners: jsEventListeners };
};

/** Plays until the results of this many more rounds or games have been seen, and stays at the last. */
const playRounds = async (page: Page, rounds: number): Promise<void> => {
  const goOn = page.locator('.dm-overlay [data-act=continue]');
  for (let seen = 0; seen < rounds; ) {
    // The result is looked for first, since it has to be dismissed before play can go on. The last
    // one is not clicked away, so the table is still open when the caller counts.
    if (await goOn.isVisible()) {
      seen += 1;
      if (seen < rounds) await goOn.click();
    } else if (await page.locator('.dm-hand.myturn .ok').count()) {
      await page.keyboard.press('ArrowRight');
      await page.keyboard.press('Enter');
    }
    // Fires the timers of the next 700 ms without waiting that long, which carries the bots' turns
    // and the pauses forward.
    if (seen < rounds) await page.clock.runFor(STEP_MS);
  }
};

/** How smoothly a dominoes table against bots moves, and what it leaves behind. */
export default async function dominoTable(): Promise<Figures> {
  // A path that is already set wins; otherwise the one that `ensureChromium` answers, and failing
  // that, Playwright's own.
  process.env.CHROMIUM ||= ensureChromium() ?? chromium.executablePath();
  const pageFolder = await builtPages();
  const open = async (startAt?: number) => {
    const app = await startApp({ pageFolder, startAt, speed: 0 });
    // A copy, because the settings below are pushed into it and shouldn't end up in the device
    // that the app handed out. They have to be in the storage before the page opens.
    const storageState = structuredClone(await app.deviceOf('Farah'));
    const settings = { 'domino.tut': '1', 'domino.gfx': 'medium', 'domino.pace': 'fast' };
    for (const [name, value] of Object.entries(settings)) {
      storageState.origins[0]!.localStorage.push({ name, value });
    }
    const page = await app.open('games', { storageState, reducedMotion: 'no-preference' });
    await page.locator('[data-game=domino] a').waitFor();
    await page.waitForLoadState('networkidle');
    return { app, page, devTools: await page.context().newCDPSession(page) };
  };

  const slow = await open();
  await slow.page.locator('[data-game=domino] a').click();
  await sitDown(slow.page);
  const frames = await watchRound(slow.page, slow.devTools);
  await slow.app.end();

  const { app, page, devTools } = await open(Date.UTC(2027, 0, 4, 19));
  const before = await countLeft(page, devTools);
  await page.locator('[data-game=domino] a').click();
  await sitDown(page);
  await playRounds(page, FIRST_ROUNDS);
  // The yardstick for growth is a table already in play, not the menu: its own elements are there
  // by now, so what is added later comes from further rounds. With 2,000 elements here, 2,200
  // later are just within the goal of 1.1.
  const early = await countLeft(page, devTools);
  await playRounds(page, ROUNDS - FIRST_ROUNDS);
  const late = await countLeft(page, devTools);
  // A change of address during a game brings up a question first; the list of games returns only
  // after the yes.
  await page.evaluate("location.hash = '#/games'");
  await page.locator('[data-act=leave_yes]').click();
  await page.locator('[data-game=domino] a').waitFor();
  const after = await countLeft(page, devTools);
  await app.end();

  return {
    'longest gap in the first round on a slow phone, ms': { is: frames.longestGap, most: 50 },
    'first round on a slow phone: frames a second': frames.perSecond,
    'elements after 20 rounds, times those after 2': { is: late.nodes / early.nodes, most: 1.1 },
    'listeners after 20 rounds, times those after 2': {
      is: late.listeners / early.listeners,
      most: 1.1,
    },
    'elements left after leaving': after.nodes - before.nodes,
    'listeners left after leaving': after.listeners - before.listeners,
  };
}
