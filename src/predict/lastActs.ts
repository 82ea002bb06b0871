import type { Match } from '../domain/match/match';

/**
 * The last thing that was done with each pick, on whichever page, on a card or in "Don't miss out". Whatever was done
 * before it no longer counts, and no failure of it is of interest.
 */
const last = new Map<string, object>();

const keyOf = (name: string, id: Match['id']): string => `${name}/${id}`;

export const noteAct = (name: string, id: Match['id'], act: object): void =>
  void last.set(keyOf(name, id), act);

export const isLastAct = (name: string, id: Match['id'], act: object): boolean =>
  last.get(keyOf(name, id)) === act;
