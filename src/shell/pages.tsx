import type { ComponentType } from 'preact';
import type { PageProps } from '../core/pageProps';
import { lazyPage, loadExtra, type Preloadable } from '../core/staleGuard';
import { Skeleton } from '../core/ui/Skeleton';
import { FEATURES, WARM } from '../domain/pages';
import { HomePage } from '../home/HomePage';

export type Page = ComponentType<PageProps> & Preloadable;

export const PAGE_SKELETON = <Skeleton blocks={[120, 220]} label="Loading page" />;

const page = (load: () => Promise<{ default: ComponentType<PageProps> }>): Page =>
  lazyPage(load, PAGE_SKELETON);

const toolPage = (id: string): Page =>
  page(async () => (await import('./toolPages')).TOOL_PAGES[id]!());

const TOOLS = FEATURES.filter(({ adminOnly }) => adminOnly).map(({ id }) => [id, toolPage(id)]);

/** What draws each page, by its id. */
export const PAGES: Readonly<Record<string, Page>> = {
  ...Object.fromEntries(TOOLS),
  home: HomePage,
  predict: page(() => import('../predict/PredictPage')),
  rooms: page(() => import('../match/rooms/RoomsPage')),
  room: page(() => {
    // It asks for its messages as soon as it stands.
    void loadExtra(() => import('../core/stores/roomStore'));
    return import('../match/room/MatchRoom');
  }),
  history: page(() => import('../predict/HistoryPage')),
  leaderboard: page(() => import('../predict/LeaderboardPage')),
  clubs: page(() => import('../clubs/ClubsPage')),
  players: page(() => import('../clubs/players/PlayerPage')),
  'my-players': page(() => import('../clubs/players/FollowedPlayers')),
  fixtures: page(() => import('../clubs/FixturesPage')),
  recap: page(() => import('../clubs/RecapPage')),
  games: page(() => import('../games/GamesPage')),
  notifications: page(() => import('../alerts/notifications/NotificationsPage')),
  'keep-working': page(() => import('../alerts/checklist/KeepWorking')),
  profile: page(() => import('../alerts/profile/ProfilePage')),
  settings: page(() => import('../alerts/settings/Settings')),
};

/** Pages to load while the browser has nothing else to do. */
export const warmPages = (): Page[] => WARM.flatMap(id => PAGES[id] ?? []);

export const featuresModule = { FEATURES, WARM, warmPages };
