/*
 * Shows each side's score with its progress towards the target, and below them the numbers of the
 * game, target and round. ScorePlaque chooses which session to show, keeping the earlier one while
 * the end of a round is held back, and hands that same session to each Side. A Side adds Wins only
 * when the session is two-sided.
 */
import { useRef } from 'preact/hooks';
import { mySideOf, seatColor } from '../../seatPlaces';
import type { SessionState } from '../../types';
import { Icon } from '../Icon';
import type { TableDesk } from '../tableState';
import { t } from '../texts/i18n';
import { isEndHeld } from './covered';
import { roundFrom, sideName } from './people';

interface WinsProps {
  won: number;
  needed: number;
  tickets: number;
}

/** How many of the games it needs a side has won, and what earlier matches have brought it. */
function Wins({ won, needed, tickets }: WinsProps) {
  // With needed 3 and won 2 there are three marks, and the first two are 'on'.
  return (
    <span class="wins">
      {Array.from({ length: tickets }, (_, ticket) => (
        <Icon key={ticket} name="ticket" />
      ))}
      {Array.from({ length: needed }, (_, game) => (
        <i key={game} class={game < won ? 'on' : undefined} />
      ))}
    </span>
  );
}

interface SideProps {
  desk: TableDesk;
  /**
   * Passed down rather than read from the desk, since it may be older than the one in the room.
   */
  session: SessionState;
  side: number;
}

function Side({ desk, session, side }: SideProps) {
  const { room, viewSeat } = desk.state;
  const score = session.scores[side]!;
  // The bar stops at full: 75 of 150 gives 50%, and 160 of 150 gives 100%.
  const look = {
    '--col': seatColor(room!, side, viewSeat),
    '--part': `${Math.min(100, (score / session.target) * 100)}%`,
  };
  return (
    <li class="dm-side" style={look}>
      <span class="name">{sideName(desk, side)}</span>
      <b class="score">{score}</b>
      <span class="run">
        <i />
      </span>
      {session.twoSided && (
        <Wins
          won={session.wins[side]!}
          needed={session.cfg.matchWins}
          tickets={session.ticketsOn ? session.tickets[side]! : 0}
        />
      )}
    </li>
  );
}

/** The score: the player's own side first. */
export function ScorePlaque({ desk }: { desk: TableDesk }) {
  const { room, viewSeat } = desk.state;
  // What a round was worth isn't given away before it is counted.
  const shown = useRef(room?.session);
  // While the end is held the ref keeps the session of an earlier draw, and the first draw after
  // that takes the new one. The ref holds the object itself, not a copy, so this relies on updates
  // bringing a new session object.
  if (!isEndHeld(desk)) shown.current = room?.session;
  const session = shown.current;
  if (!room || !session) return <div />;
  // Going round from the player's own side: side 1 of 4 gives 1, 2, 3, 0.
  const sides = roundFrom(mySideOf(room, viewSeat), session.sides);
  return (
    <div class={session.sides > 2 ? 'dm-plaque many' : 'dm-plaque'}>
      <ul>
        {sides.map(side => (
          <Side key={side} desk={desk} session={session} side={side} />
        ))}
      </ul>
      <p class="dm-meta">
        <span>
          {t('game')} <b>{session.gameNo}</b>
        </span>
        <span>
          {t('target')} <b>{session.target}</b>
        </span>
        <span>
          {t('round')} <b>{room.round!.round}</b>
        </span>
        {session.isGiga && <b class="giga">{t('giga')}</b>}
      </p>
    </div>
  );
}
