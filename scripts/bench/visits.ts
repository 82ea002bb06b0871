import { type Figures, median } from '../figures';
import { firstVisit } from './page/firstVisit';
import { inLab } from './page/lab';
import type { Visit } from './page/phone';
import { roomOf } from './page/roomOf';

/** When pages are opened, in ms after the start: while the app still fetches what it may need, and later. */
const MOMENTS = [4000, 8000];
/** A busy machine makes some slower: the one in the middle counts, whether the goal is met or not. */
const TRIES = 3;
const MOST = 3;

/** By the person who opens them. From home, `demo` has nearly all of that club already, and Farah nothing. */
const PAGES = {
  demo: 'predict rooms clubs players/5111/511109 recap history leaderboard profile',
  Farah: 'clubs/5111 games/domino',
  Ostrand: 'admin-hub admin-today',
};
const OTHERS = {
  demo: 'my-players fixtures notifications keep-working settings',
  Farah: 'games',
  Ostrand:
    'admin-users admin-reports admin-controls admin-rooms admin-notify admin-stars admin-sounds admin-cardstudio admin-cards admin-cardlab admin-clubs admin-brand admin-celebrations admin-rivalries admin-health admin-api admin-errors admin-tech admin-check',
};

const visitsOf = (pages: Readonly<Record<string, string>>) =>
  Object.entries(pages).flatMap(([name, routes]) =>
    routes.split(' ').map(route => ({ route, name })),
  );

/**
 * How long a page takes when it is opened for the first time, against a page that only loads one file.
 * `BENCH_FULL=1` adds the pages that few people open, some minutes more.
 */
export default async function visits(): Promise<Figures> {
  return inLab(Object.keys(PAGES), async lab => {
    const { app, browser, devices } = lab;
    const address = `${app.game.origin}/`;
    const until = '#page :is(h1, h2)';
    const waiting = [
      { route: roomOf(app), name: 'demo' },
      ...visitsOf(PAGES),
      ...(process.env.BENCH_FULL ? visitsOf(OTHERS) : []),
    ];
    const bare: number[] = [];
    const found = new Map<string, number>();
    const line = await lab.openLine();
    // One after another: two phones at once need more than this machine, and both seem slow.
    for (const { route, name } of waiting) {
      const start: Visit = { address, until, storageState: devices[name], line };
      const barePage: Visit = { address: `${address}bare.html`, until: 'article', line };
      bare.push(await firstVisit(browser, barePage, 'more', 1000));
      const times: number[] = [];
      for (const moment of MOMENTS) {
        const tries: number[] = [];
        while (tries.length < TRIES) tries.push(await firstVisit(browser, start, route, moment));
        times.push(median(tries));
      }
      found.set(route, Math.max(...times));
    }
    return {
      'a bare page, ms': median(bare),
      ...Object.fromEntries(
        [...found].map(([route, ms]) => [
          `${route}, times a bare page`,
          { is: ms / median(bare), most: MOST },
        ]),
      ),
    };
  });
}
