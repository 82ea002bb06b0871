import { clamp } from '../../domain/base/clamp';
import type { StandingRow } from '../../domain/clubs/footballRecords';
import { type FormEntry, formSummary } from '../../domain/match/teamForm';

type Row = Partial<Pick<StandingRow, 'position'>> | null | undefined;

/** Ten places in the table count as much as half a point a match. */
const PLACES = 10;
const MOST = 0.5;

const rateOf = (form: readonly FormEntry[]): number => formSummary(form).points / form.length;

/** How much is in the home side's favour, in percent: recent points a match, and the places between the two. */
export const formEdge = (
  home: readonly FormEntry[],
  away: readonly FormEntry[],
  homeRow?: Row,
  awayRow?: Row,
): number | null => {
  if (!home.length || !away.length) return null;
  const places = homeRow?.position && awayRow?.position ? awayRow.position - homeRow.position : 0;
  const shift = clamp(places / PLACES, -1, 1) * MOST;
  const homeRate = rateOf(home) + Math.max(0, shift);
  const total = homeRate + rateOf(away) + Math.max(0, -shift);
  return total ? Math.round((homeRate / total) * 100) : 50;
};
