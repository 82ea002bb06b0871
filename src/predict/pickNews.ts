import type { PredictionRecord, Predictions } from '../domain/people/user';

/**
 * What a page knows about picks before the database tells it: match id -> fields that go over the stored ones. This
 * way a tap and a lock show at once, and are taken back when they are refused.
 */
export type PickNews = Readonly<Record<string, PredictionRecord>>;

/**
 * The server's result is the one that counts, not the page's own calculation. And once a lock is stored, it has not
 * failed, even if its answer never came, and no open choice counts any more.
 */
const relevantNews = (
  stored: PredictionRecord | undefined,
  news: PredictionRecord,
): PredictionRecord => {
  if (stored?.confirmed && news.choice && !news.confirmed) return {};
  if (!stored?.result) return news;
  const { result: _, score: __, ppEarned: ___, ...others } = news;
  return others;
};

export const withNews = (stored: Predictions | undefined, news: PickNews): Predictions => {
  const picks: Predictions = { ...stored };
  for (const [id, fields] of Object.entries(news)) {
    picks[id] = { ...picks[id], ...relevantNews(picks[id], fields) };
  }
  return picks;
};

type Field = keyof PredictionRecord;

/** A missing field equals null. */
const isStored = (stored: PredictionRecord | undefined, news: PredictionRecord): boolean =>
  Object.entries(relevantNews(stored, news)).every(
    ([field, value]) => (stored?.[field as Field] ?? null) === (value ?? null),
  );

/** Leaves out what is no longer news. The same object when everything still is. */
export const pruneNews = (news: PickNews, stored: Predictions | undefined): PickNews => {
  const entries = Object.entries(news);
  const open = entries.filter(([id, fields]) => !isStored(stored?.[id], fields));
  return open.length === entries.length ? news : Object.fromEntries(open);
};
