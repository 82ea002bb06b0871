import type { ComponentType } from 'preact';
import type { PageProps } from '../core/pageProps';
import { lazyPage, type Preloadable } from '../core/staleGuard';
import type { Role } from '../core/stores/roleStore';
import { announcePages } from '../core/ui/PageLink';
import { Skeleton } from '../core/ui/Skeleton';
import { type AppControls, isPageOff } from '../domain/appControls';
import { hasVisibleGames, type Viewer } from '../games/registry';
import { HomePage } from '../home/HomePage';

export type Page = ComponentType<PageProps> & Preloadable;

export interface Feature {
  /** The first step of its route. */
  id: string;
  label: string;
  icon: string;
  section: 'PLAY' | 'ADMIN' | 'YOU';
  component: Page;
  /** Only for the owner, and for helpers with one of its roles. */
  adminOnly?: true;
  role?: readonly Role[];
  /** The Control room itself: the one admin page that the navigation lists. */
  hub?: true;
  /** Opened through a route only. */
  hidden?: true;
  show?(viewer: Viewer): boolean;
  /** Under which heading the Control room lists it. */
  group?: string;
  /** Reached from another tool, so the Control room has no tile for it. */
  merged?: true;
}

const page = (load: () => Promise<{ default: ComponentType<PageProps> }>): Page =>
  lazyPage(load, <Skeleton blocks={[120, 220]} label="Loading page" />);

/** A row without a page waits for it to be built: `component: page(() => import('…'))`. */
type PlannedFeature = Omit<Feature, 'component'> & { component: Page | null };

const PLAY = { section: 'PLAY' } as const;
const YOU = { section: 'YOU' } as const;
const ADMIN = { section: 'ADMIN', adminOnly: true } as const;
const PEOPLE = { ...ADMIN, group: 'People & safety' } as const;
const HEALTH = { ...ADMIN, group: 'Health & checks' } as const;
const PICTURES = { ...ADMIN, group: 'Pictures & data' } as const;
const COMMUNITY = { ...ADMIN, group: 'Community' } as const;
const LOOK = { ...ADMIN, group: 'Look & sound' } as const;

export const ALL_PAGES: readonly PlannedFeature[] = [
  { id: 'home', label: 'Home', icon: '🏠', ...PLAY, component: HomePage },
  {
    id: 'predict',
    label: 'Predict',
    icon: '🎯',
    ...PLAY,
    component: page(() => import('../predict/PredictPage')),
  },
  { id: 'rooms', label: 'Match rooms', icon: '💬', ...PLAY, component: null },
  {
    id: 'history',
    label: 'My history',
    icon: '📜',
    ...PLAY,
    component: page(() => import('../predict/HistoryPage')),
  },
  {
    id: 'leaderboard',
    label: 'Leaderboard',
    icon: '🏆',
    ...PLAY,
    component: page(() => import('../predict/LeaderboardPage')),
  },
  { id: 'my-players', label: 'My players', icon: '⭐', ...PLAY, component: null },
  { id: 'players', label: 'Player', icon: '🧑', ...PLAY, hidden: true, component: null },
  { id: 'room', label: 'Match room', icon: '💬', ...PLAY, hidden: true, component: null },
  { id: 'fixtures', label: 'Fixtures', icon: '📅', ...PLAY, component: null },
  { id: 'recap', label: 'Match recaps', icon: '🎬', ...PLAY, component: null },
  { id: 'clubs', label: 'Clubs', icon: '🏟️', ...PLAY, component: null },
  { id: 'games', label: 'Games', icon: '🎲', ...PLAY, show: hasVisibleGames, component: null },
  {
    id: 'admin-hub',
    label: 'Control room',
    icon: '🎛️',
    ...ADMIN,
    hub: true,
    role: ['photo', 'rivalry'],
    component: null,
  },
  { id: 'admin-users', label: 'Users', icon: '👥', ...PEOPLE, component: null },
  { id: 'admin-today', label: 'Today', icon: '🌅', ...HEALTH, component: null },
  { id: 'admin-health', label: 'Data health', icon: '🩺', ...HEALTH, component: null },
  { id: 'admin-api', label: 'API health', icon: '🔋', ...HEALTH, component: null },
  { id: 'admin-errors', label: 'Error log', icon: '🐞', ...HEALTH, component: null },
  { id: 'admin-tech', label: 'Tech health', icon: '📊', ...HEALTH, component: null },
  {
    id: 'admin-stars',
    label: 'Photo desk',
    icon: '🖼️',
    ...PICTURES,
    role: ['photo'],
    component: null,
  },
  { id: 'admin-controls', label: 'App controls', icon: '🎚️', ...COMMUNITY, component: null },
  { id: 'admin-rooms', label: 'Room settings', icon: '💬', ...COMMUNITY, component: null },
  { id: 'admin-notify', label: 'Notifications', icon: '🔔', ...COMMUNITY, component: null },
  {
    id: 'admin-clubs',
    label: 'Club desk',
    icon: '🏟️',
    ...PICTURES,
    role: ['photo'],
    component: null,
  },
  { id: 'admin-reports', label: 'Reports', icon: '🚩', ...PEOPLE, component: null },
  {
    id: 'admin-cardstudio',
    label: 'Card studio',
    icon: '🎬',
    ...PICTURES,
    role: ['photo'],
    merged: true,
    component: null,
  },
  {
    id: 'admin-cards',
    label: 'Cards',
    icon: '🃏',
    ...ADMIN,
    group: 'Cards',
    role: ['photo', 'rivalry'],
    component: null,
  },
  {
    id: 'admin-celebrations',
    label: 'Celebration desk',
    icon: '🎉',
    ...PICTURES,
    role: ['photo'],
    component: null,
  },
  { id: 'admin-brand', label: 'Brand studio', icon: '🎨', ...LOOK, component: null },
  {
    id: 'admin-cardlab',
    label: 'Card lab',
    icon: '🧪',
    ...LOOK,
    role: ['photo'],
    merged: true,
    component: null,
  },
  { id: 'admin-sounds', label: 'Sound studio', icon: '🔊', ...LOOK, component: null },
  {
    id: 'admin-check',
    label: 'System check',
    icon: '✅',
    ...HEALTH,
    role: ['photo', 'rivalry'],
    component: null,
  },
  {
    id: 'admin-rivalries',
    label: 'Rivalry studio',
    icon: '⚔️',
    ...PICTURES,
    role: ['rivalry'],
    merged: true,
    component: null,
  },
  { id: 'profile', label: 'My profile', icon: '🙂', ...YOU, component: null },
  {
    id: 'notifications',
    label: 'Notifications',
    icon: '🔔',
    ...YOU,
    hidden: true,
    component: null,
  },
  {
    id: 'keep-working',
    label: 'Keep Trovalo working',
    icon: '🛠️',
    ...YOU,
    hidden: true,
    component: null,
  },
  {
    id: 'settings',
    label: 'Settings',
    icon: '⚙️',
    ...YOU,
    component: page(() => import('../alerts/settings/Settings')),
  },
];

const isBuilt = (row: PlannedFeature): row is Feature => row.component !== null;

/** Every page that a route can name. */
export const FEATURES: readonly Feature[] = ALL_PAGES.filter(isBuilt);
announcePages(FEATURES.map(({ id }) => id));

/** Pages to load while the browser has nothing else to do. */
export const WARM = [
  'predict',
  'fixtures',
  'rooms',
  'history',
  'clubs',
  'profile',
  'settings',
] as const;

export const warmPages = (): Page[] =>
  WARM.flatMap(id => FEATURES.find(row => row.id === id)?.component ?? []);

const mayOpen = ({ adminOnly, role }: Feature, { isOwner, roles }: Viewer): boolean =>
  !adminOnly || isOwner || (role?.some(id => roles.includes(id)) ?? false);

/** The owner's switches never stop the owner. A single match room goes with the rooms. */
export const pageSwitchedOff = (
  { isOwner }: Viewer,
  controls: AppControls | null | undefined,
  id: string,
): boolean =>
  !isOwner && (isPageOff(controls, id) || (id === 'room' && isPageOff(controls, 'rooms')));

/** The pages that exist for this viewer. A hidden one stays when it is switched off, and says so. */
export const visiblePages = (
  viewer: Viewer,
  controls: AppControls | null | undefined,
  features: readonly Feature[] = FEATURES,
): Feature[] =>
  features.filter(
    row =>
      mayOpen(row, viewer) &&
      (row.hidden || !pageSwitchedOff(viewer, controls, row.id)) &&
      (row.show?.(viewer) ?? true),
  );

export const navPages = (pages: readonly Feature[]): Feature[] =>
  pages.filter(({ hidden, adminOnly, hub }) => !hidden && (!adminOnly || hub));

export const featuresModule = { FEATURES, WARM, warmPages };
