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

/** The settings, complete with everything that the rules need. Whatever else they hold is kept. */
export const withDefaults = <Cfg extends RulesWishes>(
  cfg?: Cfg,
): Omit<Cfg, keyof RulesConfig> & RulesConfig => {
  const full = { ...DEFAULTS, ...cfg, targets: { ...DEFAULTS.targets, ...cfg?.targets } };
  const seats = full.mode === 'teams' ? 4 : wholeNumber(full.seats);
  return { ...(full as typeof full & Cfg), seats: clamp(seats, 2, 4) };
};

export const isTeams = (cfg: Pick<RulesConfig, 'mode' | 'seats'>): boolean =>
  cfg.mode === 'teams' && cfg.seats === 4;

/** The side of each seat: partners sit opposite each other. */
export const teamMap = (cfg: Pick<RulesConfig, 'mode' | 'seats'>): number[] =>
  isTeams(cfg) ? [0, 1, 0, 1] : Array.from({ length: cfg.seats }, (_, seat) => seat);
