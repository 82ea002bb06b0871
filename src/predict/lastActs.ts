import { removeText, writeText } from '../core/device/deviceStorage';
import type { Choice, Match } from '../domain/match/match';

interface Act {
  choice?: Choice | undefined;
}

/**
 * The last thing that was done with each pick, on whichever page, on a card or in "Don't miss out". Whatever was done
 * before it no longer counts, and no failure of it is of interest.
 */
const last = new Map<string, Act>();

const keyOf = (name: string, id: Match['id']): string => `${name}/${id}`;

/** By which the other tabs hear of it: a lock may still wait there for the line. */
const NEWS_KEY = 'trovalo:last-act';
globalThis.addEventListener?.('storage', ({ key, newValue }) => {
  if (key === NEWS_KEY && newValue) last.set(newValue, {});
});

export const noteAct = (name: string, id: Match['id'], act: Act): void => {
  const key = keyOf(name, id);
  last.set(key, act);
  writeText(NEWS_KEY, key);
  removeText(NEWS_KEY);
};

export const isLastAct = (name: string, id: Match['id'], act: Act): boolean =>
  last.get(keyOf(name, id)) === act;

export const isLastChoice = (name: string, id: Match['id'], choice: Choice): boolean =>
  last.get(keyOf(name, id))?.choice === choice;
