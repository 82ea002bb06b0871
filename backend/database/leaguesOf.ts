import type { TreeStore } from './treeStore';

/** In how many friends' leagues somebody is, whatever his own list says. */
export const leaguesOf = (tree: Pick<TreeStore, 'node'>, name: string): number => {
  const leagues = tree.node(['app_data', 'friendleagues']);
  if (!(leagues instanceof Map)) return 0;
  let count = 0;
  for (const league of leagues.values()) {
    const members = league instanceof Map ? league.get('members') : null;
    if (members instanceof Map && members.has(name)) count += 1;
  }
  return count;
};
