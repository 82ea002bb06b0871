/*
 * Picks a result for a fixture either way: the right one is read from the end of the match's
 * script, and the wrong one is drawn from what is left.
 */
import { scoreOutcome } from '../../src/domain/match/matchStates';
import type { Choice } from '../../src/domain/people/user';
import type { Fixture } from '../football/fixture';
import type { Football } from '../football/football';
import { type Random, shuffled } from '../football/random';
import { scoreAt } from '../football/script';

const CHOICES: readonly Choice[] = ['W', 'D', 'L'];

/** The choice that turns out right, since the season knows how its matches end. */
export const rightChoice = (football: Football, fixture: Fixture): Choice => {
  const script = football.script(fixture);
  const { home, away } = scoreAt(script.plays, script.length);
  return scoreOutcome({ h: home, a: away });
};

/**
 * Taking out the right choice leaves two, so the first of the shuffled rest exists.
 */
export const wrongChoice = (football: Football, fixture: Fixture, random: Random): Choice =>
  shuffled(
    random,
    CHOICES.filter(choice => choice !== rightChoice(football, fixture)),
  )[0]!;
