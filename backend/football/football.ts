import { type Club, clubById } from './clubs';
import type { Fixture } from './fixture';
import { makeScript, type Script } from './script';
import { type Footballer, makeSquads, type Squads } from './squads';

/** The players of a season, and what happens in its matches. */
export interface Football {
  seed: number;
  squads: Squads;
  club(id: number): Club;
  squad(clubId: number): readonly Footballer[];
  script(fixture: Fixture): Script;
}

export const createFootball = (seed: number): Football => {
  const squads = makeSquads(seed);
  const scripts = new Map<number, Script>();

  const club = (id: number): Club => {
    const found = clubById(id);
    if (!found) throw new Error(`There is no club ${id}`);
    return found;
  };
  const squad = (clubId: number): readonly Footballer[] => squads.get(clubId) ?? [];
  const side = (id: number) => ({ id, strength: club(id).strength, squad: squad(id) });

  return {
    seed,
    squads,
    club,
    squad,
    script: ({ id, plan, home, away }) => {
      const script =
        scripts.get(id) ?? makeScript(seed, id, plan, { home: side(home), away: side(away) });
      scripts.set(id, script);
      return script;
    },
  };
};
