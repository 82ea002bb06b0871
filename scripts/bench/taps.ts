import { type Figures, median } from '../figures';
import { inLab } from './page/lab';
import type { Visit } from './page/phone';
import { roomOf } from './page/roomOf';
import { publishFixtures, scrollThrough, tapTime } from './page/touch';

/** Measured in turns, so that a busy moment of this machine counts for each. */
const RUNS = 5;
const MOST_MS = 40;

/** How soon a slow phone answers a finger, with the effects that people have. */
export default async function taps(): Promise<Figures> {
  return inLab(['demo'], async ({ app, browser, devices }) => {
    const { origin } = app.game;
    const bare: Visit = { address: `${origin}/bare.html`, until: 'article' };
    const predict: Visit = {
      address: `${origin}/#/predict`,
      until: '#page .mcard',
      storageState: devices.demo,
    };
    const room: Visit = { ...predict, address: `${origin}/#/${roomOf(app)}`, until: '[role=tab]' };
    const found = {
      bare: [] as number[],
      auto: [] as number[],
      medium: [] as number[],
      tab: [] as number[],
    };
    for (let run = 0; run < RUNS; run += 1) {
      found.bare.push(await tapTime(browser, bare, 'button'));
      found.auto.push(await tapTime(browser, predict, '.pick:enabled', 'auto'));
      found.medium.push(await tapTime(browser, predict, '.pick:enabled', 'medium'));
      found.tab.push(await tapTime(browser, room, '[role=tab]', 'auto'));
    }
    await publishFixtures(app);
    const scrolled = await scrollThrough(browser, predict);
    return {
      'a bare button answers, ms': median(found.bare),
      'a pick answers, effects "auto", ms': { is: median(found.auto), most: MOST_MS },
      'a pick answers, effects "medium", ms': { is: median(found.medium), most: MOST_MS },
      'a tab of a match room answers, ms': { is: median(found.tab), most: MOST_MS },
      '500 fixtures with all effects, scrolled: frames a second': {
        is: scrolled.perSecond,
        least: 58,
      },
      '500 fixtures with all effects, scrolled: longest gap, ms': scrolled.longestGap,
    };
  });
}
