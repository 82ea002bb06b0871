import { toList } from '../../../domain/base/toList';
import type { TeamRecord } from '../../../domain/clubs/footballRecords';
import { isNationalTeam, tagSquad } from '../../../domain/clubs/taggedSquad';

export const readTeam = (team: Record<string, unknown>): TeamRecord => {
  const stored = { ...team, squad: toList(team.squad), leagueIds: toList(team.leagueIds) };
  return {
    ...stored,
    national: isNationalTeam(team),
    squad: tagSquad(stored),
  } as unknown as TeamRecord;
};
