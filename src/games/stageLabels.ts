import type { GameStage } from './registry';

/** What the list of games says about each stage. */
export const STAGE_LABELS: Readonly<Record<GameStage, string>> = {
  soon: 'In preparation',
  dev: 'Developer preview (only you)',
  beta: 'Testing (you and the team)',
  live: '',
};
