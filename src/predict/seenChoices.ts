import type { Choice, Match } from '../domain/match/match';
import type { PredictionRecord } from '../domain/people/user';

/** What may be stored of each pick, the oldest first: a choice takes its time to arrive, and a lock may overtake it. */
const possible = new Map<string, readonly PredictionRecord[]>();

const keyOf = (name: string, id: Match['id']): string => `${name}/${id}`;

/** For a lock: if anything else is stored, it was chosen elsewhere, and nobody here has seen it. */
export const seenChoices = (
  name: string,
  id: Match['id'],
  stored: PredictionRecord = {},
): Choice[] =>
  [...(possible.get(keyOf(name, id)) ?? []), stored].flatMap(({ choice }) => choice ?? []);

/** Notes a choice that is on its way, and what is stored until then. */
export const noteChoice = (
  name: string,
  id: Match['id'],
  stored: PredictionRecord = {},
  made: PredictionRecord,
): void => {
  const key = keyOf(name, id);
  possible.set(key, [...(possible.get(key) ?? []), stored, made]);
};

/** Notes that it is stored: whatever was there before is gone. */
export const noteArrival = (name: string, id: Match['id'], made: PredictionRecord): void => {
  const key = keyOf(name, id);
  const all = possible.get(key) ?? [];
  possible.set(key, all.slice(all.indexOf(made)));
};
