import type { Role } from '../people/roles';
import { type AppControls, isPageOff } from './appControls';

/** Who looks at the app: rights that only decide what is offered. The server grants the real ones. */
export interface Viewer {
  isOwner: boolean;
  roles: readonly string[];
  /** Whether a game is open to this person. */
  seesGames?: boolean;
}

/** The facts about a page. What draws it is in the shell's table of pages. */
export interface Feature {
  /** The first step of its route. */
  id: string;
  label: string;
  icon: string;
  section: 'PLAY' | 'ADMIN' | 'YOU';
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

const PLAY = { section: 'PLAY' } as const;
const YOU = { section: 'YOU' } as const;
const ADMIN = { section: 'ADMIN', adminOnly: true } as const;
const PEOPLE = { ...ADMIN, group: 'People & safety' } as const;
const HEALTH = { ...ADMIN, group: 'Health & checks' } as const;
const PICTURES = { ...ADMIN, group: 'Pictures & data' } as const;
const COMMUNITY = { ...ADMIN, group: 'Community' } as const;
const LOOK = { ...ADMIN, group: 'Look & sound' } as const;

const ROWS = [
  { id: 'home', label: 'Home', icon: '🏠', ...PLAY },
  {
    id: 'predict',
    label: 'Predict',
    icon: '🎯',
    ...PLAY,
  },
  { id: 'rooms', label: 'Match rooms', icon: '💬', ...PLAY },
  {
    id: 'history',
    label: 'My history',
    icon: '📜',
    ...PLAY,
  },
  {
    id: 'leaderboard',
    label: 'Leaderboard',
    icon: '🏆',
    ...PLAY,
  },
  { id: 'my-players', label: 'My players', icon: '⭐', ...PLAY },
  { id: 'players', label: 'Player', icon: '🧑', ...PLAY, hidden: true },
  { id: 'room', label: 'Match room', icon: '💬', ...PLAY, hidden: true },
  { id: 'fixtures', label: 'Fixtures', icon: '📅', ...PLAY },
  { id: 'recap', label: 'Match recaps', icon: '🎬', ...PLAY },
  { id: 'clubs', label: 'Clubs', icon: '🏟️', ...PLAY },
  { id: 'games', label: 'Games', icon: '🎲', ...PLAY, show: ({ seesGames = false }) => seesGames },
  {
    id: 'admin-hub',
    label: 'Control room',
    icon: '🎛️',
    ...ADMIN,
    hub: true,
    role: ['photo', 'rivalry'],
  },
  { id: 'admin-users', label: 'Users', icon: '👥', ...PEOPLE },
  { id: 'admin-today', label: 'Today', icon: '🌅', ...HEALTH },
  { id: 'admin-health', label: 'Data health', icon: '🩺', ...HEALTH },
  { id: 'admin-api', label: 'API health', icon: '🔋', ...HEALTH },
  { id: 'admin-errors', label: 'Error log', icon: '🐞', ...HEALTH },
  { id: 'admin-tech', label: 'Tech health', icon: '📊', ...HEALTH },
  {
    id: 'admin-stars',
    label: 'Photo desk',
    icon: '🖼️',
    ...PICTURES,
    role: ['photo'],
  },
  { id: 'admin-controls', label: 'App controls', icon: '🎚️', ...COMMUNITY },
  { id: 'admin-rooms', label: 'Room settings', icon: '💬', ...COMMUNITY },
  { id: 'admin-notify', label: 'Notifications', icon: '🔔', ...COMMUNITY },
  {
    id: 'admin-clubs',
    label: 'Club desk',
    icon: '🏟️',
    ...PICTURES,
    role: ['photo'],
  },
  { id: 'admin-reports', label: 'Reports', icon: '🚩', ...PEOPLE },
  {
    id: 'admin-cardstudio',
    label: 'Card studio',
    icon: '🎬',
    ...PICTURES,
    role: ['photo'],
    merged: true,
  },
  {
    id: 'admin-cards',
    label: 'Cards',
    icon: '🃏',
    ...ADMIN,
    group: 'Cards',
    role: ['photo', 'rivalry'],
  },
  {
    id: 'admin-celebrations',
    label: 'Celebration desk',
    icon: '🎉',
    ...PICTURES,
    role: ['photo'],
  },
  { id: 'admin-brand', label: 'Brand studio', icon: '🎨', ...LOOK },
  {
    id: 'admin-cardlab',
    label: 'Card lab',
    icon: '🧪',
    ...LOOK,
    role: ['photo'],
    merged: true,
  },
  { id: 'admin-sounds', label: 'Sound studio', icon: '🔊', ...LOOK },
  {
    id: 'admin-check',
    label: 'System check',
    icon: '✅',
    ...HEALTH,
    role: ['photo', 'rivalry'],
  },
  {
    id: 'admin-rivalries',
    label: 'Rivalry studio',
    icon: '⚔️',
    ...PICTURES,
    role: ['rivalry'],
    merged: true,
  },
  { id: 'profile', label: 'My profile', icon: '🙂', ...YOU },
  {
    id: 'notifications',
    label: 'Notifications',
    icon: '🔔',
    ...YOU,
    hidden: true,
  },
  {
    id: 'keep-working',
    label: 'Keep Trovalo working',
    icon: '🛠️',
    ...YOU,
    hidden: true,
  },
  {
    id: 'settings',
    label: 'Settings',
    icon: '⚙️',
    ...YOU,
  },
] as const satisfies readonly Feature[];

/** The ids of the pages, so that none is left without what draws it. */
export type ToolPageId = Extract<(typeof ROWS)[number], typeof ADMIN>['id'];
export type MainPageId = Exclude<(typeof ROWS)[number]['id'], ToolPageId>;

/** Every page that a route can name. */
export const FEATURES: readonly Feature[] = ROWS;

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
