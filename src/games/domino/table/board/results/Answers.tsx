import type { ComponentChildren } from 'preact';
import { Button } from '../../screens/Button';
import type { TableDesk } from '../../tableState';
import { t } from '../../texts/i18n';
import { Countdown } from './Countdown';

/** Whether the player is done with this pause. */
const hasContinued = ({ state: { room }, ctx }: TableDesk): boolean =>
  Object.hasOwn(room!.acks, ctx.user.uid);

export function Waiting() {
  return (
    <p class="dm-note" role="status">
      {t('waiting_votes')}
    </p>
  );
}

interface ContinueProps {
  desk: TableDesk;
  next: 'next_round' | 'next_game';
  children?: ComponentChildren;
}

/** The button that continues after a round or game, and when the game goes on by itself. */
export function Continue({ desk, next, children }: ContinueProps) {
  const { room, mySeat } = desk.state;
  const { deadline } = room!;
  return (
    <>
      {hasContinued(desk) && <Waiting />}
      {/* Nobody waits for those who only watch. */}
      {!hasContinued(desk) && mySeat >= 0 && (
        <Button act="continue" look="primary" isFirst>
          {t('continue')}
        </Button>
      )}
      {children}
      {deadline && <Countdown desk={desk} until={deadline.at} say={s => t(next, { s })} />}
    </>
  );
}
