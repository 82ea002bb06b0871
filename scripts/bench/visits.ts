import type { Match } from '../../src/domain/match/match';
import { isLive, matchTime } from '../../src/domain/match/matchStates';
import { type Figures, median } from '../figures';
import { firstVisit } from './page/firstVisit';
import { inLab, type Lab } from './page/lab';
import type { Visit } from './page/phone';

/** When pages are opened, in ms after the start: while the app still fetches what it may need, and later. */
const MOMENTS = [4000, 8000];
const AT_ONCE = 3;
/** A busy machine only makes a page slower, so one that is too slow gets another chance. */
const TRIES = 3;
const MOST = 3;

const EVERYBODY =
  'predict rooms history leaderboard clubs my-players fixtures recap notifications keep-working profile settings clubs/5111 players/5111/511109';
const PLAYERS = 'games games/domino';
const OWNER =
  'admin-hub admin-users admin-reports admin-controls admin-rooms admin-notify admin-stars admin-sounds admin-cardstudio admin-cards admin-cardlab admin-clubs admin-brand admin-celebrations admin-rivalries admin-today admin-health admin-api admin-errors admin-tech admin-check';

/** Of a match that is on, where there is one at this hour; else of the one that began last. */
const roomOf = ({ app }: Lab): string => {
  const { matches } = app.game.database.read('cache_v2/live') as unknown as { matches: object };
  const now = app.game.clock();
  const begun = (Object.values(matches) as Match[])
    .filter(match => matchTime(match) < now)
    .sort((one, other) => matchTime(other) - matchTime(one));
  const { leagueId, id } = begun.find(match => isLive(match, now)) ?? begun[0]!;
  return `room/${leagueId}/${id}`;
};

/** How long each page takes when it is opened for the first time, against a page that only loads one file. */
export default async function visits(): Promise<Figures> {
  return inLab(['demo', 'Farah', 'Ostrand'], async lab => {
    const { app, browser, devices } = lab;
    const address = `${app.game.origin}/`;
    const until = '#page :is(h1, h2)';
    const waiting = [
      ...[...EVERYBODY.split(' '), roomOf(lab)].map(route => ({ route, name: 'demo' })),
      ...PLAYERS.split(' ').map(route => ({ route, name: 'Farah' })),
      ...OWNER.split(' ').map(route => ({ route, name: 'Ostrand' })),
    ];
    const bare: number[] = [];
    const found = new Map<string, number>();
    const work = async (): Promise<void> => {
      const line = await lab.openLine();
      for (let next = waiting.shift(); next; next = waiting.shift()) {
        const { route, name } = next;
        const start: Visit = { address, until, storageState: devices[name], line };
        const barePage: Visit = { address: `${address}bare.html`, until: 'article', line };
        bare.push(await firstVisit(browser, barePage, 'more', 1000));
        const times: number[] = [];
        for (const moment of MOMENTS) {
          let best = Number.POSITIVE_INFINITY;
          for (let tries = 0; tries < TRIES && best > MOST * median(bare); tries += 1) {
            best = Math.min(best, await firstVisit(browser, start, route, moment));
          }
          times.push(best);
        }
        found.set(route, Math.max(...times));
      }
    };
    await Promise.all(Array.from({ length: AT_ONCE }, work));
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
