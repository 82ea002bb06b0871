import { clamp } from '../../domain/base/clamp';
import type { RulesConfig, TableWishes } from './types';
import { wholeNumber } from './values';

export const DEFAULTS: RulesConfig = {
  seats: 4,
  mode: 'teams',
  handSize: 7,
  targets: { game: 250, decider: 350, giga: [350, 500] },
  matchWins: 2,
};

type RulesWishes = Pick<TableWishes, keyof RulesConfig>;

/** The settings with all that the rules need. What else they hold is carried along. */
export const withDefaults = <Cfg extends RulesWishes>(
  cfg?: Cfg,
): Omit<Cfg, keyof RulesConfig> & RulesConfig => {
  const full = { ...DEFAULTS, ...cfg, targets: { ...DEFAULTS.targets, ...cfg?.targets } };
  const seats = full.mode === 'teams' ? 4 : wholeNumber(full.seats);
  return { ...(full as typeof full & Cfg), seats: clamp(seats, 2, 4) };
};

export const isTeams = (cfg: Pick<RulesConfig, 'mode' | 'seats'>): boolean =>
  cfg.mode === 'teams' && cfg.seats === 4;

/** Seat to side: partners sit opposite each other. */
export const teamMap = (cfg: Pick<RulesConfig, 'mode' | 'seats'>): number[] =>
  isTeams(cfg) ? [0, 1, 0, 1] : Array.from({ length: cfg.seats }, (_, seat) => seat);
