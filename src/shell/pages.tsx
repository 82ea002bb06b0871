import type { ComponentType } from 'preact';
import type { PageProps } from '../core/pageProps';
import { lazyPage, type Preloadable } from '../core/staleGuard';
import { Skeleton } from '../core/ui/Skeleton';
import { FEATURES, WARM } from '../domain/pages';
import { HomePage } from '../home/HomePage';

export type Page = ComponentType<PageProps> & Preloadable;

export const PAGE_SKELETON = <Skeleton blocks={[120, 220]} label="Loading page" />;

const page = (load: () => Promise<{ default: ComponentType<PageProps> }>): Page =>
  lazyPage(load, PAGE_SKELETON);

/** What draws each page, by its id. */
export const PAGES: Readonly<Record<string, Page>> = {
  home: HomePage,
  predict: page(() => import('../predict/PredictPage')),
  rooms: page(() => import('../match/rooms/RoomsPage')),
  room: page(() => import('../match/room/MatchRoom')),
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
  'admin-hub': page(() => import('../admin/hub/AdminHub')),
  'admin-users': page(() => import('../admin/users/AdminUsers')),
  'admin-reports': page(() => import('../admin/reports/AdminReports')),
  'admin-controls': page(() => import('../admin/controls/AdminControls')),
  'admin-rooms': page(() => import('../admin/rooms/AdminRooms')),
  'admin-notify': page(() => import('../admin/notify/AdminNotify')),
  'admin-stars': page(() => import('../admin/photos/AdminPhotoDesk')),
  'admin-sounds': page(() => import('../admin/sounds/AdminSounds')),
  'admin-cardstudio': page(() => import('../admin/cards/AdminCardStudio')),
  'admin-cards': page(() => import('../admin/cards/AdminCards')),
  'admin-cardlab': page(() => import('../admin/cards/AdminCardLab')),
  'admin-clubs': page(() => import('../admin/clubs/AdminClubs')),
  'admin-brand': page(() => import('../admin/brand/AdminBrand')),
  'admin-celebrations': page(() => import('../admin/celebrations/AdminCelebrations')),
  'admin-rivalries': page(() => import('../admin/rivalries/AdminRivalries')),
  'admin-today': page(() => import('../health/today/AdminToday')),
  'admin-health': page(() => import('../health/data/DataHealth')),
  'admin-api': page(() => import('../health/api/ApiHealth')),
  'admin-errors': page(() => import('../health/errors/ErrorLog')),
  'admin-tech': page(() => import('../health/tech/AdminTech')),
  'admin-check': page(() => import('../health/check/SystemCheck')),
};

/** Pages to load while the browser has nothing else to do. */
export const warmPages = (): Page[] => WARM.flatMap(id => PAGES[id] ?? []);

export const featuresModule = { FEATURES, WARM, warmPages };
