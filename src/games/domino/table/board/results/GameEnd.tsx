/*
 * Draws the panel for the end of a game or match: a title chosen by the session's phase, one score
 * row per side, and a note when a ticket was won. It reads all of this from the desk's state and
 * keeps none of its own. Sounds, confetti and records belong to useEndShow, so drawing this panel
 * again repeats none of them.
 */
import { mySideOf, seatColor } from '../../../seatPlaces';
import type { SessionState } from '../../../types';
import { Icon } from '../../Icon';
import { Panel } from '../../panels/Panel';
import { Button } from '../../screens/Button';
import type { TableDesk } from '../../tableState';
import { t } from '../../texts/i18n';
import { roundFrom, sideName } from '../people';
import { Continue } from './Answers';
import { hasNewTicket } from './showEnd';

/**
 * Phases other than gigaOver and gameOver, such as matchOver and gigaVote, share the match title.
 * winnerSide must be set, because its name is looked up before the phase is tested.
 */
const titleOf = (desk: TableDesk, { phase, winnerSide }: SessionState): string => {
  const values = { team: sideName(desk, winnerSide!) };
  if (phase === 'gigaOver') return t('giga_won', values);
  return t(phase === 'gameOver' ? 'game_won' : 'match_won', values);
};

/** Who won a game or match, and by how much. */
export function GameEnd({ desk }: { desk: TableDesk }) {
  // viewSeat still points to a seat that a bot has taken over, so that player keeps their own side
  // first and the leave button.
  const { room, viewSeat } = desk.state;
  const session = room!.session!;
  return (
    <Panel
      title={titleOf(desk, session)}
      look="result"
      foot={
        <Continue desk={desk} next="next_game">
          {viewSeat >= 0 && (
            <Button act="leave" look="ghost">
              {t('leave')}
            </Button>
          )}
        </Continue>
      }
    >
      {hasNewTicket(session) && (
        <p class="dm-won">
          <Icon name="ticket" /> {t('ticket_earned')}
        </p>
      )}
      <ul class="dm-results">
        {roundFrom(mySideOf(room!, viewSeat), session.sides).map(side => (
          <li
            key={side}
            class={side === session.winnerSide ? 'dm-hrow team win' : 'dm-hrow team'}
            style={{ '--col': seatColor(room!, side, viewSeat) }}
          >
            <span class="name">{sideName(desk, side)}</span>
            <b class="sum">{session.scores[side]}</b>
          </li>
        ))}
      </ul>
      {session.phase === 'gigaVote' && <p>{t('ticket_both')}</p>}
    </Panel>
  );
}
