/*
 * Builds the searchable list of admin tools. The candidates are fixed when the module loads, while
 * visiblePages narrows them to the given viewer at each search. What remains is matched against
 * the typed text and gathered by group, with descriptions looked up by page id.
 */
import { FEATURES, type Feature, type Viewer, visiblePages } from '../../domain/app/pages';

/** What each tool is for, by its page. */
const HUB_DESCRIPTIONS: Readonly<Record<string, string>> = {
  'admin-cards':
    'Design cards, test them on a live card with sample matches, and set rivalry pictures',
  'admin-users': 'Accounts, roles and helpers',
  'admin-reports': 'Things people reported',
  'admin-today': 'Is everything fine today? Lights for the server, scores, jobs, errors and limits',
  'admin-health': 'Is the data complete and fresh?',
  'admin-tech': 'Free-plan usage: database, workflows, hosting',
  'admin-check': 'Run every check at once',
  'admin-stars': 'Player photos and match-card stars',
  'admin-clubs': 'Fill missing club facts',
  'admin-celebrations': 'Goal-alert pictures for famous players',
  'admin-rooms': 'Switch match rooms on or off per league',
  'admin-notify': 'Send a notification with a picture, or a sample prediction alert',
  'admin-brand': 'App name, logo and phone icons',
  'admin-sounds': 'Goal, whistle and other sounds',
};

/**
 * Hub pages and merged features are dropped here for everybody. Who may open the rest is decided
 * later, per viewer.
 */
const TOOLS = FEATURES.filter(({ adminOnly, hub, merged }) => adminOnly && !hub && !merged);

export interface Tool extends Pick<Feature, 'id' | 'label' | 'icon'> {
  description: string;
}

/** The tools that the search finds among those that this person may open, by group. */
export const findTools = (viewer: Viewer, typed: string): Map<string, Tool[]> => {
  const query = typed.trim().toLowerCase();
  const groups = new Map<string, Tool[]>();
  for (const { id, label, icon, group = 'More' } of visiblePages(viewer, null, TOOLS)) {
    const description = HUB_DESCRIPTIONS[id] ?? '';
    // The query must occur as one unbroken piece: "whistle" finds admin-sounds through its
    // description alone. An empty query is part of any text, so it finds every visible tool.
    const isFound = `${label} ${description} ${group}`.toLowerCase().includes(query);
    if (!isFound) continue;
    groups.set(group, [...(groups.get(group) ?? []), { id, label, icon, description }]);
  }
  return groups;
};
