import type { StandingRow } from './footballRecords';
import { isSameId } from './idRules';

export const standingsRowOf = <R extends { team: Pick<StandingRow['team'], 'id'> }>(
  rows: readonly R[] | null | undefined,
  teamId: number | string | null | undefined,
): R | null => rows?.find(row => isSameId(row.team?.id, teamId)) ?? null;
