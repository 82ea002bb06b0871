import type { TeamRecord } from '../../../domain/footballRecords';
import { isNationalTeam, tagSquad } from '../../../domain/taggedSquad';
import { toList } from '../../../domain/toList';

export const readTeam = (team: Record<string, unknown>): TeamRecord => {
  const stored = { ...team, squad: toList(team.squad), leagueIds: toList(team.leagueIds) };
  return {
    ...stored,
    national: isNationalTeam(team),
    squad: tagSquad(stored),
  } as unknown as TeamRecord;
};
