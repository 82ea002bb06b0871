/*
 * Finds who assisted a goal. The goal's own record wins, then the list of goals, then the
 * commentary; entries of the last two count if their minute is close and they name the scorer.
 */
import { lastWord } from '../../domain/base/lastWord';
import { foldTeamName } from '../../domain/match/foldTeamName';

interface Goal {
  who?: string | null;
  min: number;
  assist?: string | null;
}
/** One entry of what the data source says about a match; minutes come as numbers or as texts such as 45+2'. */
interface Told {
  min?: number | string;
  assist?: string | null;
}
export type ToldGoal = Told & { who?: string };
export type ToldPlay = Told & { text?: string };

/**
 * Takes as little as possible up to a joining word or mark: "Assisted by Bukayo Saka with a cross"
 * gives "Bukayo Saka". A joining word has to stand alone, so the "On" in "Onana" doesn't end a
 * name.
 */
const ASSISTED_BY =
  /assisted by\s+([^.,;()]+?)(?=\s+(?:with|following|after|from|on)(?![a-z0-9_])|[.,;()]|$)/i;

export const assistFromText = (text: string | null | undefined): string | null =>
  ASSISTED_BY.exec(text ?? '')?.[1]?.trim() || null;

/**
 * parseInt reads 45+2' as 45, and one minute either way is accepted. A missing minute becomes NaN,
 * which fails the comparison.
 */
const sameMinute = (told: Told, goal: Goal): boolean =>
  Math.abs(Number.parseInt(String(told.min ?? ''), 10) - goal.min) <= 1;

const names = (text: string | undefined, surname: string): boolean =>
  foldTeamName(text).split(' ').includes(surname);

export const assistFromCommentary = (
  commentary: readonly ToldPlay[] | null | undefined,
  goal: Goal,
): string | null => {
  const scorer = lastWord(foldTeamName(goal.who));
  if (!scorer) return null;
  for (const play of commentary ?? []) {
    if (!sameMinute(play, goal) || !names(play.text, scorer)) continue;
    const assist = play.assist || assistFromText(play.text);
    // An entry without an assist doesn't end the search; a later one may have it.
    if (assist) return assist;
  }
  return null;
};

/** Who gave the last pass, if that is on record. */
export const findAssist = (
  goal: Goal,
  goals: readonly ToldGoal[] | null | undefined,
  commentary: readonly ToldPlay[] | null | undefined,
): string | null => {
  const scorer = lastWord(foldTeamName(goal.who));
  const listed = (goals ?? []).find(
    told => told.assist && scorer && sameMinute(told, goal) && names(told.who, scorer),
  );
  return goal.assist || listed?.assist || assistFromCommentary(commentary, goal);
};
