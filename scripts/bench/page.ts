import type { Browser } from 'playwright-core';
import { type Figures, median } from '../figures';
import { picturesOfCards } from './page/cardPictures';
import { bytesOfGoals } from './page/goalNews';
import { inLab } from './page/lab';
import { memoryOfLiveMatch } from './page/liveMatch';
import { dailyStart, firstStart, neededScript, type Visit, wholeScript } from './page/phone';

/** All are measured in turns, so that a busy moment of this machine counts for each. */
const RUNS = 7;
const KB = 1024;

interface Visits {
  bare: Visit;
  signIn: Visit;
  home: Visit;
}

const times = (own: readonly number[], bare: readonly number[]): number =>
  median(own) / median(bare);

const measureStarts = async (
  browser: Browser,
  { bare, signIn, home }: Visits,
): Promise<Figures> => {
  const bareScript = await wholeScript(browser, bare);
  const homeScript = await wholeScript(browser, home);
  const before = await firstStart(browser, home);

  const runs = { bare: [] as number[], home: [] as number[], signIn: [] as number[] };
  const daily = { bare: [] as number[], home: [] as number[] };
  for (let run = 0; run < RUNS; run += 1) {
    runs.bare.push((await firstStart(browser, bare)).ms);
    runs.home.push((await firstStart(browser, home)).ms);
    runs.signIn.push((await firstStart(browser, signIn)).ms);
    daily.bare.push((await dailyStart(browser, bare)).ms);
    daily.home.push((await dailyStart(browser, home)).ms);
  }
  return {
    'first card, empty cache, times the bare page': {
      is: times(runs.home, runs.bare),
      most: 1.5,
    },
    'first card, full cache, times the bare page': {
      is: times(daily.home, daily.bare),
      most: 1.7,
    },
    'before the first card, KB': { is: before.bytes / KB, most: 75 },
    'before the first card, files': before.files,
    "all of home's script, times the bare page": { is: homeScript / bareScript, most: 2.2 },
    "all of home's script, KB": homeScript / KB,
    'sign-in: script until it can be used, KB': (await neededScript(browser, signIn)) / KB,
    'bare page, empty cache, ms': median(runs.bare),
    'bare page, full cache, ms': median(daily.bare),
    'name can be typed, empty cache, ms': median(runs.signIn),
  };
};

/**
 * The app's weight and speed on a slow phone against a bare page with the same three libraries.
 * `BENCH_FULL=1` adds its memory over ten minutes of live matches.
 */
export default async function page(): Promise<Figures> {
  return inLab(['demo'], async ({ app, browser, pageFolder, devices, openLine }) => {
    const line = await openLine();
    const { origin } = app.game;
    const signIn: Visit = { address: `${origin}/`, until: 'form input', line };
    const home: Visit = { ...signIn, until: '#page .mcard', storageState: devices.demo };
    const bare: Visit = { address: `${origin}/bare.html`, until: 'article', line };
    const starts = await measureStarts(browser, { bare, signIn, home });
    const predict: Visit = { ...home, address: `${origin}/#/predict`, line: undefined };
    const [, ...goals] = await bytesOfGoals(app, browser, predict, 4);
    const cards = await picturesOfCards(browser, predict);
    return {
      ...starts,
      "one card's pictures, KB": { is: Math.max(...cards) / KB, most: 25 },
      'a goal brings to each open page, bytes': { is: median(goals), most: 250 },
      ...(process.env.BENCH_FULL ? await memoryOfLiveMatch(pageFolder) : {}),
    };
  });
}
