import type { CSSProperties } from 'preact';
import { useRest } from '../../../../core/ui/useRest';
import { isHuman, seatOf } from '../../roomSeats';
import { isTeamTable, seatOffset } from '../../seatPlaces';
import type { PublicRoom, Seat } from '../../types';
import { Avatar } from '../players/Avatar';
import { t } from '../texts/i18n';
import { Button } from './Button';
import { useArrivals } from './useArrivals';

interface Props {
  pub: PublicRoom;
  uid: string;
  canShare: boolean;
  /** The connection is lost, so nothing new can arrive for now. */
  isLost?: boolean;
}

const isGone = (seat: Seat): boolean => isHuman(seat) && !seat.connected;

const isWaitedFor = (seat: Seat): boolean => isHuman(seat) && !seat.ready;

/** Before a game with friends: how they get in, who is here, and who isn't ready. */
export function Lobby({ pub, uid, canShare, isLost }: Props) {
  const { code, seats, hostUid } = pub;
  useArrivals(seats, uid);
  const isTeams = isTeamTable(pub);
  const mySeat = seatOf(seats, uid);
  const me = seats[mySeat];
  const isHost = hostUid === uid;
  const canStart = !seats.some(isWaitedFor);
  /** Only the one thing to do next is brass. */
  const isInviteNext =
    seats.some(seat => !seat.uid) && me?.ready !== false && !(isHost && canStart);

  return (
    <div class="dm-screen">
      {isLost && (
        <p class="dm-banner" role="status">
          {t('reconnecting')}
        </p>
      )}
      <div class="dm-wrap">
        <p class="dm-sub">{t('room_code')}</p>
        <div class="dm-code" role="img" aria-label={code}>
          {[...code].map((letter, place) => (
            <span key={place} aria-hidden="true">
              {letter}
            </span>
          ))}
        </div>
        <div class="dm-row">
          <Button act="copy" look={isInviteNext ? 'primary' : undefined}>
            {t('copy_link')}
          </Button>
          {canShare && <Button act="share">{t('share')}</Button>}
        </div>
        <Facts {...pub} />
        <ul class="dm-seats">
          {seats.map((seat, index) => (
            <Place
              // Somebody who sits down gets a new row, which slides in.
              key={`${index} ${seat.uid}`}
              seat={seat}
              index={index}
              side={isTeams ? index % 2 : index}
              tag={
                index === mySeat
                  ? t('you')
                  : isTeams && me && seatOffset(4, index, mySeat) === 2
                    ? t('teammate')
                    : ''
              }
              isSeated={me !== undefined}
              isHost={isHost}
              isHostSeat={isHuman(seat) && seat.uid === hostUid}
            />
          ))}
        </ul>
        {isTeams && <p class="dm-note">{t('tickets_note')}</p>}
        <div class="dm-stack end">
          {me && (
            <Button act="ready" look={me.ready ? undefined : 'primary'}>
              {t(me.ready ? 'not_ready' : 'ready')}
            </Button>
          )}
          {isHost ? (
            <Button act="start" look="primary" isDisabled={!canStart}>
              {t('start')}
            </Button>
          ) : (
            <p class="dm-note" role="status">
              {t('waiting')}
            </p>
          )}
          <Button act="leave" look="ghost">
            {t('leave')}
          </Button>
        </div>
      </div>
    </div>
  );
}

function Facts({ cfg, seats }: PublicRoom) {
  const { mode, botLevel, turnSeconds, direction, banter, pace } = cfg;
  return (
    <>
      <ul class="dm-facts">
        <li>{mode === 'teams' ? t('mode_teams') : `${t('mode_solo')} ${seats.length}`}</li>
        <li>
          {t('bot_level')} <b>{t(botLevel)}</b>
        </li>
        <li>
          {turnSeconds} {t('seconds')}
        </li>
        <li>{t(direction === 'ccw' ? 'dir_ccw' : 'dir_cw')}</li>
        {(banter === 'fun' || banter === 'spicy') && (
          <li>
            {t('banter')} <b>{t(`banter_${banter}`)}</b>
          </li>
        )}
        <li>
          {t('game_speed')} {t(`pace_${pace}`)}
        </li>
      </ul>
      {banter === 'savage' && <p class="dm-note">{t('banter_savage_hint')}</p>}
    </>
  );
}

/** How the seat's row is marked: one glance shows whom the others are waiting for. */
const moodOf = (seat: Seat): string => {
  if (isGone(seat)) return 'gone';
  return isWaitedFor(seat) ? 'awaited' : '';
};

interface PlaceProps {
  seat: Seat;
  index: number;
  side: number;
  tag: string;
  /** The viewer has a seat. */
  isSeated: boolean;
  isHost: boolean;
  isHostSeat: boolean;
}

function Place({ seat, index, side, tag, isSeated, isHost, isHostSeat }: PlaceProps) {
  const color = `var(--c${side})`;
  const style = { '--col': color } as CSSProperties;
  // Somebody may sit down just then, and "Remove" takes the place of "Add bot".
  const row = useRest<HTMLLIElement>();
  if (!seat.uid) {
    return (
      <li ref={row} class="dm-place empty" data-side={side} style={style}>
        <i class="dm-chair" />
        <span class="who">{t('empty_seat')}</span>
        {isSeated && (
          <Button act="sit" look="ghost small" seat={index}>
            {t('sit')}
          </Button>
        )}
        {isHost && (
          <Button act="addbot" look="ghost small" seat={index}>
            {t('add_bot')}
          </Button>
        )}
      </li>
    );
  }
  return (
    <li ref={row} class={`dm-place ${moodOf(seat)}`} data-side={side} style={style}>
      <Avatar seat={seat} color={color} />
      <span class="who">
        <bdi>{seat.name}</bdi> {tag && <small>({tag})</small>}
        {isHostSeat && <span class="star"> ★</span>}
      </span>
      <span class="about">
        <Status {...seat} />
        {isHost && tag !== t('you') && (
          <Button
            act={seat.bot ? 'rmbot' : 'kick'}
            look="ghost small dm-x"
            seat={index}
            label={t('remove')}
          >
            ✕
          </Button>
        )}
      </span>
    </li>
  );
}

function Status(seat: Seat) {
  const { bot, level, ready } = seat;
  if (bot) {
    return (
      <span class="state bot">
        {t('you_bot')} · {t(level ?? 'hard')}
      </span>
    );
  }
  if (isGone(seat)) return <span class="state wait">{t('reconnecting')}</span>;
  return (
    <span class={ready ? 'state is-ready' : 'state wait'}>{t(ready ? 'ready' : 'not_ready')}</span>
  );
}
