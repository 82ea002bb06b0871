import { loadExtra } from '../core/loading/loadExtra';
import type { Services } from '../core/services';
import { recallMatch } from '../core/stores/matchMemo';
import { routeOf } from '../core/ui/useHashRoute';
import type { Viewer } from '../domain/app/pages';
import type { Stop } from '../domain/base/dbAdapter';
import { isId } from '../domain/base/idRules';
import { canOpenGame, findGame } from '../games/registry';

/** For how long a watch stays open for the page that will take it over, ms. */
const OPEN_MS = 5000;

const read = (...answers: (Promise<unknown> | undefined)[]): void => {
  for (const answer of answers) answer?.catch(() => {});
};
const watch = (...stops: Stop[]): void => {
  for (const stop of stops) setTimeout(stop, OPEN_MS);
};
const unheard = (): void => {};

type Clubs = Record<'homeTeam' | 'awayTeam', { id?: number | string }>;

/** What a page asks first, by its id and by whatever follows that in the address. */
const QUESTIONS: Readonly<
  Record<string, (services: Services, viewer: Viewer, ...place: string[]) => void>
> = {
  room: ({ matches, room }, _, _league, match = '') => {
    if (!isId(match)) return;
    // The feed waits for the clubs' videos, which stand above it.
    const askForVideos = (clubs?: Clubs | null): void => {
      for (const team of [clubs?.homeTeam, clubs?.awayTeam]) {
        if (team?.id) read(matches.fetchVideos(team.id));
      }
    };
    askForVideos(recallMatch(match));
    watch(
      matches.subscribeLive(list => askForVideos(list.find(({ id }) => String(id) === match))),
      matches.subscribeTimeline(match, unheard),
      matches.subscribeDetail(match, unheard),
      room.subscribe(match, unheard),
    );
    read(matches.fetchMatchVideos(match));
  },

  // Everything else waits for the record, which names the club's leagues: nothing big may come before it.
  clubs: ({ matches }, _, club) => {
    if (!club) return;
    read(matches.fetchTeam(club), matches.fetchTeamArt(club));
    read(matches.fetchNews(club), matches.fetchVideos(club));
  },

  leaderboard: ({ board }) => void board.askForBoard(),

  games: ({ domino }, viewer, id) => {
    const game = findGame(id);
    if (!canOpenGame(game, viewer)) return;
    read(game?.load?.());
    if (game?.rules) read(domino.askForTable());
  },

  'admin-today': ({ matches }) => read(matches.askForPulse()),
};

/**
 * People who open a page wait for its files and for its data. Both are asked for at the tap: when the page asks for
 * the same a moment later, it shares the answers.
 */
export const askAhead = (services: Services, viewer: Viewer): Stop => {
  // A store's first question waits for its module, and so for whatever the page draws at the tap.
  for (const store of [services.board, services.room, services.domino]) void store.preload?.();
  // The tools' table comes before any of their pages, and is small.
  if (viewer.isOwner || viewer.roles.length) void loadExtra(() => import('./toolPages'));
  let asked = '';
  const ask = (hash: string): void => {
    if (hash === asked) return;
    asked = hash;
    const [page = '', ...place] = routeOf(hash).split('/');
    QUESTIONS[page]?.(services, viewer, ...place);
  };
  // The tap is heard before the frame around the pages is drawn again, which takes a slow phone a while.
  const onTap = ({ target }: Event): void => {
    const link = target instanceof Element && target.closest<HTMLAnchorElement>('a[href^="#/"]');
    if (link) ask(link.hash);
  };
  const onMove = (): void => {
    ask(location.hash);
    asked = '';
  };
  addEventListener('click', onTap, true);
  addEventListener('hashchange', onMove, true);
  return () => {
    removeEventListener('click', onTap, true);
    removeEventListener('hashchange', onMove, true);
  };
};
