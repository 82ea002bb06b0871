import type { ComponentType } from 'preact';
import type { PageProps } from '../core/pageProps';
import type { MainPageId } from '../domain/app/pages';

type Load = () => Promise<{ default: ComponentType<PageProps> }>;

/** What draws the pages that everybody has, except for home. */
export const MAIN_PAGES: Readonly<Record<string, Load>> = {
  predict: () => import('../predict/PredictPage'),
  rooms: () => import('../match/rooms/RoomsPage'),
  room: () => import('../match/room/MatchRoom'),
  history: () => import('../predict/HistoryPage'),
  leaderboard: () => import('../predict/LeaderboardPage'),
  clubs: () => import('../clubs/ClubsPage'),
  players: () => import('../clubs/players/PlayerPage'),
  'my-players': () => import('../clubs/players/FollowedPlayers'),
  fixtures: () => import('../clubs/FixturesPage'),
  recap: () => import('../clubs/RecapPage'),
  games: () => import('../games/GamesPage'),
  notifications: () => import('../you/notifications/NotificationsPage'),
  'keep-working': () => import('../you/checklist/KeepWorking'),
  profile: () => import('../you/profile/ProfilePage'),
  settings: () => import('../you/settings/Settings'),
} satisfies Record<Exclude<MainPageId, 'home'>, Load>;
