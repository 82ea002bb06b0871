import type { TreeNode } from '../../src/domain/base/jsonTree';
import type { TreeStore } from './treeStore';

/** The pictures that the app shows by itself. */
export interface KnownPictures {
  /** Those that the stored squads have of a player; null for an id that stands in none of them. */
  photosOf(id: string): readonly unknown[] | null;
  /** Whether some of them come from there, too. */
  isHostKnown(link: string): boolean;
}

const TEAMS = 'cache_v2/teams';
const PLACES = [TEAMS, 'cache_v2/fplstats', 'app_data/playerphotos'];
const FIELDS = ['crest', 'photo', 'url'];

const hostOf = (link: string): string => (URL.canParse(link) ? new URL(link).host : '');

const childrenOf = (node: TreeNode | null | undefined): Iterable<[string, TreeNode]> =>
  node instanceof Map ? node : [];

/** Reads a place again after a change, once somebody asks. */
const remembered = <T>(
  { node, watch }: Pick<TreeStore, 'node' | 'watch'>,
  place: string,
  readAll: (node: TreeNode | null) => T,
): (() => T) => {
  const steps = place.split('/');
  let known: { value: T } | null = null;
  watch({
    steps,
    changed: () => {
      known = null;
    },
  });
  return () => {
    known ??= { value: readAll(node(steps)) };
    return known.value;
  };
};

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

const hostsIn = (node: TreeNode | null, hosts = new Set<string>()): ReadonlySet<string> => {
  for (const [key, child] of childrenOf(node)) {
    if (child instanceof Map) hostsIn(child, hosts);
    else if (FIELDS.includes(key)) hosts.add(hostOf(String(child)));
  }
  return hosts;
};

export const createKnownPictures = (tree: Pick<TreeStore, 'node' | 'watch'>): KnownPictures => {
  const players = remembered(tree, TEAMS, playersIn);
  const hosts = PLACES.map(place => remembered(tree, place, node => hostsIn(node)));
  return {
    photosOf: id => players().get(id) ?? null,
    isHostKnown: link => {
      const host = hostOf(link);
      return host !== '' && hosts.some(known => known().has(host));
    },
  };
};
