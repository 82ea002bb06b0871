/*
 * Shapes untyped stored records for the health cards. Each reader takes one kind of record and
 * passes its fields through the converters of `reading`, so the cards can rely on fixed names and
 * types. The readers are independent and keep nothing between calls.
 */
import type { ClubPair, IdentityReport } from '../../domain/health/identityReport';
import { countOf, partOf, partsOf, type Stored, textOf, textsOf } from '../reading';

/** What the server records about its own checks, in the form in which the cards read it. */

const readSource = (value: unknown) => {
  // `tried` needs a stored `true`, not just a truthy value. Of the errors only the first is kept,
  // or an empty text if there are none.
  const source = partOf(value);
  return {
    tried: source.tried === true,
    sample: textOf(source.sample),
    error: textsOf(source.errors)[0] ?? '',
    // `count` and `text` look a field up when asked, so a card can read fields that aren't listed
    // here.
    count: (name: string): number => countOf(source[name]),
    text: (name: string): string => textOf(source[name]),
  };
};

export const readEgyptProbe = (stored: Stored) => ({
  ts: countOf(stored.ts),
  verdict: textOf(stored.verdict),
  sap: readSource(stored.sap),
  af: readSource(stored.af),
  sdb: readSource(stored.sdb),
});

/**
 * One is added to `way`, so a stored 0 is shown as 1.
 */
export const readEspnSelf = (stored: Stored) => ({
  ts: countOf(stored.ts),
  level: textOf(stored.level),
  text: textOf(stored.text),
  rows: partsOf(stored.rows).map(({ code, way, status }) => ({
    code: textOf(code),
    way: countOf(way) + 1,
    status: textOf(status) || 'no answer',
  })),
});

/**
 * LiveUpdaterCard derives its TickRun type from this result, so a field renamed here has to be
 * renamed there.
 */
export const readTickRun = (stored: Stored) => ({
  ts: countOf(stored.ts),
  active: countOf(stored.active),
  linked: countOf(stored.linked),
  sent: countOf(stored.sent),
  failed: countOf(stored.failed),
  muted: countOf(stored.muted),
  silent: textsOf(stored.silent),
  errors: textsOf(stored.errors),
});

/**
 * LiveUpdaterCard picks a line's level from `why` by the words SENT and FAILED, so a change in
 * that wording changes the colouring.
 */
export const readAlert = (stored: Stored) => ({
  ts: countOf(stored.ts),
  type: textOf(stored.type),
  match: textOf(stored.match),
  who: textOf(stored.who),
  why: textOf(stored.why),
  via: textOf(stored.via),
});

const readPairs = (value: unknown): ClubPair[] =>
  partsOf(value).map(({ a, an, b, bn, m, r, why }) => ({
    a: textOf(a),
    an: textOf(an),
    b: textOf(b),
    bn: textOf(bn),
    m: countOf(m),
    r: countOf(r),
    why: textOf(why),
  }));

type Counts = Readonly<Record<string, number | undefined>>;

export const readIdentity = (stored: Stored) => {
  // Keeps whatever keys the record has and converts only the values.
  const counts = (value: unknown): Counts =>
    Object.fromEntries(Object.entries(partOf(value)).map(([key, count]) => [key, countOf(count)]));
  // Two names differ from the stored ones: `bySource` comes from `byNs`, and `playersPercent` from
  // `pct` inside `players`.
  return {
    ts: countOf(stored.ts),
    teams: countOf(stored.teams),
    clubs: countOf(stored.clubs),
    linkedClubs: countOf(stored.linkedClubs),
    bySource: counts(stored.byNs),
    counts: counts(stored.counts),
    playersPercent: countOf(partOf(stored.players).pct),
    conflict: readPairs(stored.conflict),
    review: readPairs(stored.review),
    dupes: readPairs(stored.dupes),
    links: readPairs(stored.links),
    multi: partsOf(stored.multi).map(({ ids, names }) => ({
      ids: textsOf(ids),
      names: textsOf(names),
    })) satisfies IdentityReport['multi'],
  };
};
