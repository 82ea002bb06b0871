import type { Side } from '../../domain/match/match';
import type { AttackPlan } from './attackPlans';
import type { Facing, PlannedKey } from './scene';
import { onPitch } from './spots';

/** The paths of those who can't stop a goal, and of a team-mate who comes to celebrate. */

/** The keeper dives to the ball's side and comes too late. */
export const keeperKeys = (plan: AttackPlan, scoring: Side, shotY: number): PlannedKey[] => {
  const x = scoring === 'home' ? 97.5 : 2.5;
  const lean: Facing = shotY <= 50 ? -1 : 1;
  const dive = { x, lean, pose: 'dive' as const };
  const lies = { x, y: 50 + 10 * lean, lean, pose: 'down' as const };
  return [
    { t: 0, x, y: 50, pose: 'idle' },
    { t: plan.shot, y: 50, ...dive },
    { t: plan.net, y: 50 + 9 * lean, ...dive },
    { t: plan.net + 250, ...lies },
    { t: plan.duration, ...lies },
  ];
};

/** Defenders close the scorer down, one from each side. */
export const defenderKeys = (plan: AttackPlan, ahead: Facing, place: number): PlannedKey[] => {
  const { shoot } = plan;
  const across = place === 0 ? -1 : 1;
  const from = onPitch({ x: shoot.x + ahead * (9 + 4 * place), y: shoot.y + across * 17 });
  const closes = onPitch({ x: shoot.x + ahead * (5 + 2.5 * place), y: shoot.y + across * 14 });
  return [
    { t: 0, ...from, pose: 'run' },
    { t: plan.shot, ...closes, pose: 'run' },
    { t: plan.shot + 250, ...closes, pose: 'idle' },
    { t: plan.net, ...closes, pose: 'sad' },
    { t: plan.duration, ...closes, pose: 'sad' },
  ];
};

/** A team-mate calls for the ball out wide, and joins in when it is in the net. */
export const mateKeys = (plan: AttackPlan, ahead: Facing): PlannedKey[] => {
  const { carry, shoot } = plan;
  const across = shoot.y < 50 ? 1 : -1;
  const from = onPitch({ x: carry.x - ahead * 16, y: shoot.y + across * 28 });
  const arrives = onPitch({ x: shoot.x - ahead * 8, y: shoot.y + across * 30 });
  const joins = onPitch({ x: arrives.x + ahead * 4, y: arrives.y });
  return [
    { t: 0, ...from, pose: 'run' },
    { t: plan.shot, ...arrives, pose: 'run' },
    { t: plan.net, ...arrives, pose: 'idle' },
    { t: plan.net + 900, ...joins, pose: 'run' },
    { t: plan.net + 1500, ...joins, pose: 'celebrate' },
    { t: plan.duration, ...joins, pose: 'celebrate' },
  ];
};
