import { creditedSide, type MatchMark, type Side } from '../domain/match/match';
import { surnameOf } from '../domain/match/rivalries';
import { isGoalKind, minuteMark } from './timeline';

export interface ScorerLine {
  name: string;
  /** These are own goals. */
  og: boolean;
  marks: string[];
}

/** Who scored for each side, and when: one line for each player, own goals separately. */
export const scorersBySide = (
  events: readonly MatchMark[] | null | undefined,
): Record<Side, ScorerLine[]> => {
  const lines = { home: new Map<string, ScorerLine>(), away: new Map<string, ScorerLine>() };
  for (const event of events ?? []) {
    const { kind, name } = event;
    const side = lines[creditedSide(event)];
    if (!isGoalKind(kind) || !name || !side) continue;
    const og = kind === 'og';
    const key = `${og}:${name}`;
    const line = side.get(key) ?? { name: surnameOf(name), og, marks: [] };
    line.marks.push(`${minuteMark(event)}${kind === 'pen' ? ' (p)' : ''}`);
    side.set(key, line);
  }
  return { home: [...lines.home.values()], away: [...lines.away.values()] };
};
