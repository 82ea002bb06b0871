/*
 * Turns the incidents of a match into lines shaped like commentary, so that they can go through
 * the same feed. Each incident becomes one line with a minute mark or is dropped, and the order
 * stays as given.
 */
import { counted } from '../../domain/base/counted';
import type { CommentaryLine, MatchIncident } from '../../domain/clubs/footballRecords';
import type { Match } from '../../domain/match/match';
import { minuteMark } from '../timeline';

/** "goalAwarded" as people write it. */
const inWords = (decision: string): string =>
  decision.replace(/[A-Z]/g, ' $&').trim().toLowerCase();

/**
 * Any other code adds no words.
 */
const VERDICTS: Readonly<Record<number, string>> = { 1: ', confirmed', 0: ', overturned' };

/**
 * Absent parts are filtered out: `goalAwarded` with `c` 1 and no `a` gives "VAR decision: goal
 * awarded, confirmed."
 */
const videoText = ({ t, a, c }: MatchIncident): string =>
  ['VAR decision', t && `: ${inWords(t)}`, a && ` (${a})`, c !== undefined && VERDICTS[c], '.']
    .filter(Boolean)
    .join('');

/**
 * The wording matters: `classifyCommentary` knows a substitution by "Substitution" or "replaces",
 * and `mergeFeed` reads both players from around "replaces", up to the full stop.
 */
const lineOf = (incident: MatchIncident, team: string): Omit<CommentaryLine, 'min'> | null => {
  const { k, a, b, n } = incident;
  switch (k) {
    case 'sub':
      return { team, text: `Substitution, ${team}. ${a} replaces ${b}.` };
    case 'var':
      return { team, text: videoText(incident) };
    case 'inj':
      return { team: '', text: `${counted(n ?? 0, 'minute')} of added time.` };
    default:
      return null;
  }
};

/** What the figures of a finished match tell of its course, for one without commentary. */
export const incidentsToCommentary = (
  incidents: readonly MatchIncident[] | null | undefined,
  match: Pick<Match, 'homeTeam' | 'awayTeam'>,
): CommentaryLine[] => {
  // `s` is an index into this pair, 0 for home and 1 for away. Without it the index is -1, which
  // finds nothing, and the team becomes an empty string.
  const teams = [match.homeTeam?.name, match.awayTeam?.name];
  return (incidents ?? []).flatMap(incident => {
    const { m, x, s } = incident;
    const line = lineOf(incident, teams[s ?? -1] ?? '');
    return line ? [{ ...line, min: minuteMark({ min: m, extra: x }) }] : [];
  });
};
