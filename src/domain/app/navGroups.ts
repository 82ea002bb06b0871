import type { Feature } from './pages';

/** Several pages behind one item of the bottom bar. */
export interface NavGroup {
  id: string;
  label: string;
  icon: string;
  /** Page ids, in the order of the tabs. */
  pages: readonly string[];
  /** Shorter names for the tabs. */
  tabs?: Readonly<Record<string, string>>;
  /** Pages that belong here without a tab, and the tab that counts as open meanwhile. */
  also?: Readonly<Record<string, string | null>>;
}

export const NAV_GROUPS: readonly NavGroup[] = [
  { id: 'home', label: 'Home', icon: '🏠', pages: ['home'] },
  {
    id: 'predict',
    label: 'Predict',
    icon: '🎯',
    pages: ['predict', 'history', 'leaderboard'],
    tabs: { predict: 'Picks', history: 'My history', leaderboard: 'Leaderboard' },
  },
  {
    id: 'matches',
    label: 'Matches',
    icon: '📅',
    pages: ['fixtures', 'recap', 'rooms'],
    tabs: { fixtures: 'Fixtures', recap: 'Recaps', rooms: 'Rooms' },
    also: { room: 'rooms' },
  },
  { id: 'games', label: 'Games', icon: '🎲', pages: ['games'] },
  {
    id: 'explore',
    label: 'Explore',
    icon: '🏟️',
    pages: ['clubs', 'my-players'],
    tabs: { clubs: 'Clubs', 'my-players': 'My players' },
    also: { players: null },
  },
  {
    id: 'me',
    label: 'Me',
    icon: '🙂',
    pages: ['profile', 'settings'],
    tabs: { profile: 'Profile', settings: 'Settings' },
    also: { notifications: null, 'keep-working': null },
  },
];

/** An item of the bottom bar. */
export interface NavEntry {
  /** Of the group, or of a page outside every group. */
  id: string;
  label: string;
  icon: string;
  /** The page that it opens. */
  target: string;
  active: boolean;
  group: boolean;
}

export interface SubTabStrip {
  id: string;
  label: string;
  tabs: { id: string; label: string; active: boolean }[];
}

/** Group id -> the page of it that was open last. */
export type LastPages = Readonly<Record<string, string>>;

type NavPage = Pick<Feature, 'id' | 'label' | 'icon'>;

/** What the bottom bar and the strip of tabs show while `current` is open. */
export const buildNav = (
  pages: readonly NavPage[],
  current: string,
  last: LastPages = {},
  groups: readonly NavGroup[] = NAV_GROUPS,
): { items: NavEntry[]; strip: SubTabStrip | null } => {
  const items: NavEntry[] = [];
  let strip: SubTabStrip | null = null;

  for (const { id, label, icon, pages: members, tabs = {}, also = {} } of groups) {
    const present = members.flatMap(member => pages.find(page => page.id === member) ?? []);
    const [first, second] = present;
    if (!first) continue;
    const isMember = present.some(page => page.id === current);
    const active = isMember || current in also;
    const remembered = active ? undefined : present.find(page => page.id === last[id]);
    items.push({
      id,
      label: second ? label : first.label,
      icon,
      target: (remembered ?? first).id,
      active,
      group: true,
    });
    if (!active || !second) continue;
    const openTab = isMember ? current : also[current];
    strip = {
      id,
      label,
      tabs: present.map(page => ({
        id: page.id,
        label: tabs[page.id] ?? page.label,
        active: page.id === openTab,
      })),
    };
  }

  const grouped = new Set(groups.flatMap(group => group.pages));
  for (const { id, label, icon } of pages) {
    if (grouped.has(id)) continue;
    items.push({ id, label, icon, target: id, active: id === current, group: false });
  }
  return { items, strip };
};
