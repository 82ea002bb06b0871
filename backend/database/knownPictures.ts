import type { TreeNode } from '../../src/domain/base/jsonTree';
import type { TreeStore } from './treeStore';

/** The pictures that the app shows by itself. */
export interface KnownPictures {
  /** Those that the stored squads have of a player; null for an id that stands in none of them. */
  photosOf(id: string): readonly unknown[] | null;
  /** Whether the server or an editor has stored this very link. */
  isKnown(link: string): boolean;
}

const TEAMS = 'cache_v2/teams';
const PLACES = [TEAMS, 'cache_v2/fplstats', 'app_data/playerphotos'];
const FIELDS = ['crest', 'photo', 'url'];

const childrenOf = (node: TreeNode | null | undefined): Iterable<[string, TreeNode]> =>
  node instanceof Map ? node : [];

const playersIn = (teams: TreeNode | null): Map<string, unknown[]> => {
  const players = new Map<string, unknown[]>();
  for (const [, team] of childrenOf(teams)) {
    for (const [, player] of childrenOf(team instanceof Map ? team.get('squad') : null)) {
      if (!(player instanceof Map)) continue;
      const id = String(player.get('id'));
      players.set(id, [...(players.get(id) ?? []), player.get('photo')]);
    }
  }
  return players;
};

export const createKnownPictures = (tree: Pick<TreeStore, 'node' | 'watch'>): KnownPictures => {
  let players: Map<string, unknown[]> | null = null;
  /** What has made way for another one stays known: an open page may still show it. */
  const links = new Set<string>();

  const learn = (key: string | undefined, node: TreeNode | null): void => {
    if (typeof node === 'string' && FIELDS.includes(key ?? '')) links.add(node);
    for (const [name, child] of childrenOf(node)) learn(name, child);
  };

  for (const place of PLACES) {
    const steps = place.split('/');
    learn(undefined, tree.node(steps));
    tree.watch({
      steps,
      changed: ({ steps: changed, after }) => {
        learn(changed.at(-1), after);
        if (place === TEAMS) players = null;
      },
    });
  }

  return {
    photosOf: id => {
      players ??= playersIn(tree.node(TEAMS.split('/')));
      return players.get(id) ?? null;
    },
    isKnown: link => links.has(link),
  };
};
