import { toJson } from '../../src/domain/base/jsonTree';
import type { Match } from '../../src/domain/match/match';
import { normalizeMatch } from '../../src/domain/match/normalizeMatch';
import type { TreeStore } from './treeStore';

/** Looks a match up by its id, in whichever league it is played. */
export const findMatch = (tree: Pick<TreeStore, 'node'>, id: string): Match | null => {
  const leagues = tree.node(['cache_v2', 'fixtures']);
  if (!(leagues instanceof Map)) return null;
  for (const [leagueId, fixtures] of leagues) {
    const matches = fixtures instanceof Map ? fixtures.get('data') : null;
    if (!(matches instanceof Map)) continue;
    for (const match of matches.values()) {
      if (!(match instanceof Map) || String(match.get('id')) !== id) continue;
      const found = normalizeMatch(toJson(match));
      return found && { ...found, leagueId: Number(leagueId) };
    }
  }
  return null;
};
