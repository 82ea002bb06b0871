/*
 * Looks up a team's row with isSameId; null rows or no match give null.
 */
import { isSameId } from '../base/idRules';
import type { StandingRow } from './footballRecords';

export const standingsRowOf = <R extends { team: Pick<StandingRow['team'], 'id'> }>(
  rows: readonly R[] | null | undefined,
  teamId: number | string | null | undefined,
): R | null => rows?.find(row => isSameId(row.team?.id, teamId)) ?? null;
