import type { Choice } from '../../../src/domain/match/match';
import { scoreOutcome } from '../../../src/domain/match/matchStates';
import type { Fixture } from '../fixture';
import type { Football } from '../football';
import { type Random, shuffled } from '../random';

const CHOICES: readonly Choice[] = ['W', 'D', 'L'];

/** The choice that turns out right, since the season knows how its matches end. */
export const rightChoice = (football: Football, fixture: Fixture): Choice => {
  const { home, away } = football.result(fixture).fullTime;
  return scoreOutcome({ h: home, a: away });
};

export const wrongChoice = (football: Football, fixture: Fixture, random: Random): Choice =>
  shuffled(
    random,
    CHOICES.filter(choice => choice !== rightChoice(football, fixture)),
  )[0]!;
