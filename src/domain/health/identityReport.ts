/*
 * Works out which team records belong to one club. Named records become identities, shared players
 * or like names pick the pairs worth judging, and each verdict of `link` joins two groups; the
 * groups left at the end are the clubs. Pairs inside one source are listed apart from the links
 * between sources, yet their links join groups as well. The counts are taken from the full lists
 * before these are cut.
 */
import { isRecord } from '../base/isRecord';
import {
  type ClubPairVerdict,
  haveLikeNames,
  judgeClubPair,
  playerKeys,
  type TeamIdentity,
  type TeamSource,
  teamIdentity,
} from '../clubs/clubIdentity';

/** Two records by id and name, and what makes them one club or not. */
export interface ClubPair extends Pick<ClubPairVerdict, 'm' | 'r'> {
  /**
   * `a` and `b` hold the ids, `an` and `bn` the names that go with them.
   */
  a: string;
  an: string;
  b: string;
  bn: string;
  why?: string;
  viaSquad?: boolean;
  /**
   * Filled for dupes only, since their list mixes links and reviews; the other lists hold one kind
   * each.
   */
  kind?: ClubPairVerdict['kind'];
}

type PerSource = Record<TeamSource, number>;

/** Which team records name the same club. Nothing is linked or changed by it. */
export interface IdentityReport {
  ts: number;
  /**
   * Records with a name or a short name; others are left out of all numbers.
   */
  teams: number;
  byNs: PerSource;
  /**
   * Records in clubs of more than one record, including clubs made of twins from a single source.
   */
  linkedByNs: PerSource;
  clubs: number;
  /** Clubs with more than one record. */
  linkedClubs: number;
  linkPairs: number;
  /** The full numbers; the lists below are cut. */
  counts: { link: number; review: number; conflict: number; dupes: number; multi: number };
  links: ClubPair[];
  viaSquad: ClubPair[];
  /**
   * Summed over the links between sources, so a squad that is in two links counts twice.
   */
  players: { matched: number; ofSmaller: number; pct: number };
  review: ClubPair[];
  conflict: ClubPair[];
  /** Pairs inside one source. */
  dupes: ClubPair[];
  /** Clubs with several records of one source. */
  multi: { ids: string[]; names: string[] }[];
  weak: ClubPair[];
  /** Names of records that found no partner. */
  unlinked: Record<Exclude<TeamSource, 'other'>, string[]>;
}

export const IDENTITY_CAPS = {
  links: 80,
  viaSquad: 20,
  review: 80,
  conflict: 60,
  dupes: 40,
  multi: 40,
  weak: 15,
  unlinked: 40,
} as const;

const SOURCES = ['fd', 'es', 'sf'] as const;
/** A player key that more clubs than this have says nothing. */
const MOST_SHARING = 8;
/** This many shared player keys make two clubs worth a look, whatever they are called. */
const MIN_SHARED_KEYS = 3;

type Pair = readonly [TeamIdentity, TeamIdentity];

/**
 * The smaller id goes first, so a pair gets the same key from either side. The key is split at the
 * tab later, so no id may contain one.
 */
const pairKey = (a: string, b: string): string => (a < b ? `${a}\t${b}` : `${b}\t${a}`);

/**
 * Each pair comes once, in list order: [1, 2, 3] gives 1-2, 1-3 and 2-3.
 */
const pairsOf = <T>(list: readonly T[]): [T, T][] =>
  list.flatMap((one, place) => list.slice(place + 1).map((other): [T, T] => [one, other]));

/** Pairs with common players, then those with like names. */
const candidatePairs = (teams: readonly TeamIdentity[]): Pair[] => {
  const byId = new Map(teams.map(team => [team.id, team]));
  // Player key -> ids of the teams that have it. Being a set, it counts a team once even if its
  // squad yields the key twice.
  const holders = new Map<string, Set<string>>();
  for (const { id, squad } of teams) {
    for (const key of squad.flatMap(playerKeys)) {
      const ids = holders.get(key) ?? new Set();
      holders.set(key, ids.add(id));
    }
  }
  const shared = new Map<string, number>();
  for (const ids of holders.values()) {
    // One holder makes no pair. The upper limit also bounds the work: eight holders give at most
    // 28 pairs for a key.
    if (ids.size < 2 || ids.size > MOST_SHARING) continue;
    for (const [a, b] of pairsOf([...ids])) {
      const key = pairKey(a, b);
      shared.set(key, (shared.get(key) ?? 0) + 1);
    }
  }
  const keys = new Set([...shared].flatMap(([key, n]) => (n >= MIN_SHARED_KEYS ? [key] : [])));
  // Looks at every two teams, so the work grows with the square of their number. A pair already
  // found through its players is not added again.
  for (const [place, a] of teams.entries()) {
    for (let at = place + 1; at < teams.length; at++) {
      const b = teams[at]!;
      if (haveLikeNames(a, b)) keys.add(pairKey(a.id, b.id));
    }
  }
  return [...keys].map(key => {
    const [a, b] = key.split('\t');
    return [byId.get(a!)!, byId.get(b!)!];
  });
};

/** Puts things into groups that can be joined. */
const createGroups = (ids: readonly string[]) => {
  // Each id starts as its own parent; an id that is its own parent is the root of its group.
  const parent = new Map(ids.map(id => [id, id]));
  const rootOf = (id: string): string => {
    let at = id;
    while (parent.get(at) !== at) {
      // Shortens the path on the way up by pointing at the grandparent: with a -> b -> c, asking
      // for a sets a -> c, and the next call needs one step less.
      const next = parent.get(parent.get(at)!)!;
      parent.set(at, next);
      at = next;
    }
    return at;
  };
  return {
    join: (a: string, b: string): void => {
      // Hangs root under root, so whole groups merge; moving only `a` would leave the rest of its
      // group behind. Joining two of one group changes nothing.
      parent.set(rootOf(a), rootOf(b));
    },
    all: (): string[][] => {
      const groups = new Map<string, string[]>();
      // Goes by `ids` and not by the roots, so groups and their members keep the order of the
      // input.
      for (const id of ids) {
        const root = rootOf(id);
        const group = groups.get(root);
        if (group) group.push(id);
        else groups.set(root, [id]);
      }
      return [...groups.values()];
    },
  };
};

const countBySource = (teams: readonly TeamIdentity[]): PerSource => {
  const counts = { fd: 0, es: 0, sf: 0, other: 0 };
  for (const { ns } of teams) counts[ns] += 1;
  return counts;
};

/**
 * Records of source `other` never count as twins, because `SOURCES` leaves it out.
 */
const hasTwins = (group: readonly TeamIdentity[]): boolean =>
  SOURCES.some(source => group.filter(({ ns }) => ns === source).length > 1);

/**
 * The long list of links goes without reasons; `viaSquad` and `weak` keep them.
 */
const withoutReason = ({ a, an, b, bn, m, r }: ClubPair): ClubPair => ({ a, an, b, bn, m, r });

export const buildIdentityReport = (teams: unknown, now = Date.now()): IdentityReport => {
  // Anything that is not a record gives an empty report instead of an error.
  const identities = Object.entries(isRecord(teams) ? teams : {}).flatMap(([id, team]) =>
    isRecord(team) && (team.name || team.shortName) ? [teamIdentity(id, team)] : [],
  );
  const byId = new Map(identities.map(team => [team.id, team]));
  const groups = createGroups(identities.map(({ id }) => id));
  const links: ClubPair[] = [];
  const review: ClubPair[] = [];
  const conflict: ClubPair[] = [];
  const dupes: ClubPair[] = [];
  let ofSmaller = 0;

  for (const [a, b] of candidatePairs(identities)) {
    const verdict = judgeClubPair(a, b);
    if (!verdict) continue;
    const { kind, why, m, r, viaSquad = false } = verdict;
    const pair: ClubPair = { a: a.id, an: a.name, b: b.id, bn: b.name, why, m, r };
    const isTwin = a.ns === b.ns;
    // Comes before the twin checks so that twins join too. Groups grow through links: 1-sf2 and
    // 7-sf2 put 1 and 7 into one club whatever the verdict on 1-7.
    if (kind === 'link') groups.join(a.id, b.id);
    if (isTwin && kind !== 'conflict') dupes.push({ ...pair, kind });
    // Keeps twins out of the lists and sums below; a conflict between twins is therefore listed
    // nowhere.
    if (isTwin) continue;
    if (kind === 'review') review.push(pair);
    if (kind === 'conflict') conflict.push(pair);
    if (kind !== 'link') continue;
    links.push({ ...pair, viaSquad });
    // The smaller squad is the most that two teams can have in common: squads of 25 and 18 add 18.
    ofSmaller += Math.min(a.squad.length, b.squad.length);
  }

  // Needs all joins done, so it has to stay after the loop.
  const clubs = groups.all().map(ids => ids.map(id => byId.get(id)!));
  const linked = clubs.filter(club => club.length > 1);
  const linkedTeams = linked.flat();
  const linkedIds = new Set(linkedTeams.map(({ id }) => id));
  const multi = linked
    .filter(hasTwins)
    .map(club => ({ ids: club.map(({ id }) => id), names: club.map(({ name }) => name) }));
  // What may still find its club comes first.
  const known = ({ a, b }: ClubPair): number => [a, b].filter(id => linkedIds.has(id)).length;
  // Pairs with no linked record lead, then those with one, then two; within each, the larger `m`
  // goes first. Sorting before the cut decides which pairs stay in the report.
  review.sort((one, other) => known(one) - known(other) || other.m - one.m);
  conflict.sort((one, other) => known(one) - known(other));
  const alone = clubs.filter(club => club.length === 1).flat();
  const unlinkedOf = (source: TeamSource): string[] =>
    alone
      .filter(({ ns }) => ns === source)
      .slice(0, IDENTITY_CAPS.unlinked)
      .map(({ name }) => name);
  const matched = links.reduce((sum, { m }) => sum + m, 0);

  return {
    ts: now,
    teams: identities.length,
    byNs: countBySource(identities),
    linkedByNs: countBySource(linkedTeams),
    clubs: clubs.length,
    linkedClubs: linked.length,
    linkPairs: links.length,
    counts: {
      link: links.length,
      review: review.length,
      conflict: conflict.length,
      dupes: dupes.length,
      multi: multi.length,
    },
    links: links.slice(0, IDENTITY_CAPS.links).map(withoutReason),
    viaSquad: links.filter(({ viaSquad }) => viaSquad).slice(0, IDENTITY_CAPS.viaSquad),
    players: {
      matched,
      ofSmaller,
      pct: ofSmaller ? Math.round((matched / ofSmaller) * 100) : 0,
    },
    review: review.slice(0, IDENTITY_CAPS.review),
    conflict: conflict.slice(0, IDENTITY_CAPS.conflict),
    dupes: dupes.slice(0, IDENTITY_CAPS.dupes),
    multi: multi.slice(0, IDENTITY_CAPS.multi),
    weak: links
      .filter(({ r }) => r > 0)
      .sort((one, other) => one.r - other.r)
      .slice(0, IDENTITY_CAPS.weak),
    unlinked: { fd: unlinkedOf('fd'), es: unlinkedOf('es'), sf: unlinkedOf('sf') },
  };
};
