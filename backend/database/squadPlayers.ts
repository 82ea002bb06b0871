import type { TreeStore } from './treeStore';

/** Tells whether somebody of this id stands in a stored squad. */
export const createSquadPlayers = ({
  node,
  watch,
}: Pick<TreeStore, 'node' | 'watch'>): ((id: string) => boolean) => {
  const TEAMS = ['cache_v2', 'teams'];
  let known: Set<string> | null = null;
  watch({
    steps: TEAMS,
    changed: () => {
      known = null;
    },
  });

  const readAll = (): Set<string> => {
    const ids = new Set<string>();
    const teams = node(TEAMS);
    for (const team of teams instanceof Map ? teams.values() : []) {
      const squad = team instanceof Map ? team.get('squad') : null;
      for (const player of squad instanceof Map ? squad.values() : []) {
        if (player instanceof Map) ids.add(String(player.get('id')));
      }
    }
    return ids;
  };

  return id => {
    known ??= readAll();
    return known.has(id);
  };
};
