import type { StandingRow } from './footballRecords';

export const standingsRowOf = <R extends { team: Pick<StandingRow['team'], 'id'> }>(
  rows: readonly R[] | null | undefined,
  teamId: number | string | null | undefined,
): R | null => rows?.find(row => String(row.team?.id) === String(teamId)) ?? null;
