import { T } from '../../timings';
import type { CommandResult, PlayerCommand } from '../../types';
import type { TableDesk } from '../tableState';
import { showTalkEvent } from './talkEvent';

/** At a lively table, another friend may be quicker each time. */
const MOST_TRIES = 4;
/** So that the two seconds are over for the referee as well. */
const SLACK_MS = 100;

type Reaction = Extract<PlayerCommand, { type: 'emote' }>;

const nextChance = ({ state, serverNow }: TableDesk): number => {
  const rest = (state.room!.emote?.at ?? 0) + T.emote - serverNow();
  return SLACK_MS + Math.max(0, Math.min(T.emote, rest));
};

/**
 * The table takes one reaction in two seconds, whoever sends it. Players are only held up by their own: after a
 * friend's, theirs is seen here at once, and by the others as soon as the table takes it.
 */
export const react = async (desk: TableDesk, command: Reaction): Promise<CommandResult> => {
  const { state, ctx } = desk;
  const { id } = command;
  const isHasty = Date.now() - state.reactedAt < T.emote;
  Object.assign(state, { reactedAt: Date.now(), shownAhead: null });
  for (let tries = 1; ; tries++) {
    const answer = await ctx.send(command);
    const isTaken = !answer.ok && answer.error === 'too_fast';
    if (!isTaken || isHasty || tries === MOST_TRIES) return answer;
    if (state.shownAhead === null) {
      state.shownAhead = id;
      showTalkEvent(desk, { n: state.room!.seq, k: 'emote', seat: state.mySeat, id });
    }
    await new Promise<void>(go => desk.later(nextChance(desk), go));
  }
};
