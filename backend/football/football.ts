import { createHmac } from 'node:crypto';
import type { Side } from '../../src/domain/match/match';
import { type Club, clubById } from './clubs';
import type { Fixture } from './fixture';
import { PLANS, type Plan } from './plans';
import { randomFor } from './random';
import { halfTimeOf, makeScript, type Score, type Script, scoreAt, type Team } from './script';
import { type Footballer, makeSquads, type Squads } from './squads';
import { teamSheet } from './teamSheet';

/** What is kept of a match once nobody asks for more. */
export interface Result {
  halfTime: Score;
  fullTime: Score;
  /** From kick-off to the last whistle, in ms. */
  length: number;
}

/** A match that has no id yet. */
export type Draft = Omit<Fixture, 'id'>;

/** Decides the results together with the seed. Without it, anybody who has this program knows them all in advance. */
export interface Secret {
  key: string;
  /** The first season for which it counts. */
  from: number;
}

/** The players of a season, and what happens in its matches. */
export interface Football {
  seed: number;
  squads: Squads;
  club(id: number): Club;
  squad(clubId: number): readonly Footballer[];
  script(fixture: Fixture): Script;
  /** The same without the plays that nobody asks for a week later. It takes a third of the time. */
  briefScript(fixture: Fixture): Script;
  result(fixture: Draft): Result;
}

const RED_CARD_CHANCE = 0.05;
/** Whole scripts are large: those that were asked for last are kept. */
const SCRIPTS_KEPT = 300;

/** A match goes the same way on whichever day it is played, unless only the day tells it from others. */
const wordsOf = ({ season, leagueId, home, away, stage, round, kickOff }: Draft): string =>
  [season, leagueId, home, away, stage ?? round ?? kickOff].join();

/** The match that each side of a match had before it in the same competition. */
const matchesBefore = (fixtures: readonly Fixture[]): Map<number, Fixture[]> => {
  const last = new Map<string, Fixture>();
  const before = new Map<number, Fixture[]>();
  for (const fixture of fixtures.toSorted((a, b) => a.kickOff - b.kickOff)) {
    const keys = [fixture.home, fixture.away].map(club => `${fixture.leagueId} ${club}`);
    before.set(
      fixture.id,
      keys.flatMap(key => last.get(key) ?? []),
    );
    for (const key of keys) last.set(key, fixture);
  }
  return before;
};

/**
 * `fixtures` may grow; without them, nobody misses a match for a red card in the one before. In seasons before
 * `staysOnFrom`, a substitute could be taken off again, and matches that have been told stay as they were.
 */
export const createFootball = (
  seed: number,
  fixtures: readonly Fixture[] = [],
  secret?: Secret,
  staysOnFrom = 0,
): Football => {
  const squads = makeSquads(seed);
  const scripts = new Map<number, Script>();
  const results = new Map<string, Result>();
  let before = new Map<number, Fixture[]>();

  const club = (id: number): Club => {
    const found = clubById(id);
    if (!found) throw new Error(`There is no club ${id}`);
    return found;
  };
  const squad = (clubId: number): readonly Footballer[] => squads.get(clubId) ?? [];

  /** Identifies the match wherever chance decides something in it. */
  const purposeOf = (fixture: Draft): string => {
    const words = wordsOf(fixture);
    return secret && fixture.season >= secret.from
      ? createHmac('sha256', secret.key).update(words).digest('hex')
      : words;
  };

  const isReduced = (fixture: Draft, side: Side): boolean => {
    const { moments = [] }: Plan = fixture.plan ? PLANS[fixture.plan] : {};
    return (
      moments.some(moment => moment.kind === 'red' && moment.side === side) ||
      randomFor(seed, 'red', purposeOf(fixture), side)() < RED_CARD_CHANCE
    );
  };

  /** The players who were sent off in the match before. */
  const missing = (fixture: Fixture, clubId: number): Footballer[] => {
    if (before.size !== fixtures.length) before = matchesBefore(fixtures);
    const last = before.get(fixture.id)?.find(({ home, away }) => [home, away].includes(clubId));
    const side = last?.home === clubId ? 'home' : 'away';
    if (!last || !isReduced(last, side)) return [];
    return briefScript(last)
      .plays.filter(play => play.kind === 'red' && play.side === side)
      .map(({ who }) => who);
  };

  const make = (
    fixture: Draft,
    missingOf: (clubId: number) => Footballer[],
    isBrief = false,
  ): Script => {
    const purpose = purposeOf(fixture);
    const team = (side: Side): Team => {
      const id = fixture[side];
      const random = randomFor(seed, 'sheet', purpose, side);
      return {
        id,
        strength: club(id).strength,
        sheet: teamSheet(random, squad(id), missingOf(id)),
        isReduced: isReduced(fixture, side),
      };
    };
    const sides = { home: team('home'), away: team('away') };
    const staysOn = fixture.season >= staysOnFrom;
    const script = makeScript(seed, purpose, { ...fixture, isBrief, staysOn }, sides);
    results.set(wordsOf(fixture), {
      halfTime: scoreAt(script.plays, halfTimeOf(script)),
      fullTime: scoreAt(script.plays, script.length),
      length: script.length,
    });
    return script;
  };

  const briefScript = (fixture: Fixture): Script =>
    scripts.get(fixture.id) ?? make(fixture, clubId => missing(fixture, clubId), true);

  const script = (fixture: Fixture): Script => {
    const known = scripts.get(fixture.id);
    const made = known ?? make(fixture, clubId => missing(fixture, clubId));
    // The one that was asked for last goes to the end.
    scripts.delete(fixture.id);
    scripts.set(fixture.id, made);
    if (scripts.size > SCRIPTS_KEPT) scripts.delete(scripts.keys().next().value!);
    return made;
  };

  return {
    seed,
    squads,
    club,
    squad,
    script,
    briefScript,
    result: fixture => {
      const words = wordsOf(fixture);
      // The number of goals doesn't depend on who plays.
      if (!results.has(words)) make(fixture, () => [], true);
      return results.get(words)!;
    },
  };
};
