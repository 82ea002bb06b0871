/*
 * Draws the players' plates: SeatPlate for another player, with a fan of tile backs, and OwnPlate
 * for the player's own seat, without one. Both enter their element in desk.nodes.seats under the
 * seat number, where the clock finds it and fills its ring. Backs first drawn during the deal get
 * a delay from useDealDelay, while seatLook works out the classes of a seat anew at each draw.
 */
import { useState } from 'preact/hooks';
import { isPartner, type SeatPlace, seatColor } from '../../seatPlaces';
import { T } from '../../timings';
import type { Seat, SeatIndex } from '../../types';
import { dealtTileLandsAt } from '../motion/dealTimes';
import { Avatar } from '../players/Avatar';
import type { TableDesk } from '../tableState';
import { t } from '../texts/i18n';
import { enter } from './enter';
import { nameOf } from './people';
import { isDealing, turnSeat } from './turns';

/**
 * Only the drawing is limited: with 18 tiles there are 14 backs, and the number beside them still
 * says 18.
 */
const MOST_BACKS = 14;

/** How long from now until a dealt tile comes into view. Fixed when the tile is first drawn. */
export const useDealDelay = (desk: TableDesk, place: number, seat: SeatIndex): string | undefined =>
  useState(() => {
    // A back first drawn after the deal has no delay, and later draws don't give it one.
    if (!isDealing(desk)) return undefined;
    // The lock ends when the deal does, so taking off the length of the deal gives its start, in
    // server time like serverNow.
    const began = desk.state.dealLockUntil - T.deal;
    // Tiles are dealt round the seats, counted from 0: with 4 seats, the tile at place 2 of seat 1
    // is number 2 * 4 + 1 = 9.
    const lands = dealtTileLandsAt(place * desk.state.room!.seats.length + seat);
    // Below zero once the moment has passed: began 1000, lands 300 and now 1500 give -200ms.
    return `${began + lands - desk.serverNow()}ms`;
  })[0];

interface BackProps {
  desk: TableDesk;
  place: number;
  seat: SeatIndex;
}

function Back({ desk, place, seat }: BackProps) {
  const delay = useDealDelay(desk, place, seat);
  // The delay is a string, so even "0ms" counts as being dealt in.
  return <i class={delay ? 'dm-back dealin' : 'dm-back'} style={{ '--dl': delay }} />;
}

/** The more tiles, the closer they lie. */
const overlapOf = (tiles: number): number => {
  // 11 tiles or more overlap by 0.7, 8 to 10 by 0.5, and 7 or fewer by 0.3.
  if (tiles > 10) return 0.7;
  return tiles > 7 ? 0.5 : 0.3;
};

/** The seat's player is gone, or a bot plays for them. */
const isAway = (player: Seat): boolean => !player.bot && (!player.connected || player.away);

/** Classes for what is true of the seat at the moment. */
const seatLook = (desk: TableDesk, seat: SeatIndex, ...first: string[]): string => {
  const { room } = desk.state;
  const states = {
    turn: turnSeat(desk) === seat,
    away: isAway(room!.seats[seat]!),
    last: room!.round!.status === 'playing' && room!.round!.handCounts[seat] === 1,
  };
  const names = Object.entries(states).filter(([, isSo]) => isSo);
  // The fixed classes come first, as in "dm-seat left turn away".
  return [...first, ...names.map(([name]) => name)].join(' ');
};

const subLine = ({ state: { room, viewSeat } }: TableDesk, seat: SeatIndex): string | null => {
  // Being a partner comes before being a bot: a partner played by a bot is shown as the teammate.
  if (isPartner(room!, seat, viewSeat)) return t('teammate');
  const { bot, level } = room!.seats[seat]!;
  return bot ? `${t('you_bot')} ${t(level ?? 'hard')}` : null;
};

interface Props {
  desk: TableDesk;
  seat: SeatIndex;
  place: SeatPlace;
}

/** Another player: their picture in the ring of their turn, and the backs of their tiles. */
export function SeatPlate({ desk, seat, place }: Props) {
  const { room, viewSeat } = desk.state;
  // The round's number is the key of the fan, so a new round mounts new backs and each works out
  // its delay afresh. Without that key, backs left from the last round would keep their old
  // delays.
  const round = room!.round!;
  const count = round.handCounts[seat]!;
  const color = seatColor(room!, seat, viewSeat);
  const below = subLine(desk, seat);
  return (
    <div
      ref={enter(desk.nodes.seats, seat)}
      class={seatLook(desk, seat, 'dm-seat', place)}
      style={{ '--col': color }}
    >
      <span class="dm-ring">
        <Avatar seat={room!.seats[seat]!} color={color} />
      </span>
      <span class="label">
        {nameOf(desk, seat)}
        {below && <small>{below}</small>}
      </span>
      <span key={round.round} class="dm-fan" style={{ '--ov': overlapOf(count) }}>
        {Array.from({ length: Math.min(count, MOST_BACKS) }, (_, tile) => (
          <Back key={tile} desk={desk} place={tile} seat={seat} />
        ))}
        {count > 0 && <b>{count}</b>}
      </span>
    </div>
  );
}

/** The player's own picture, beside their hand. */
export function OwnPlate({ desk }: { desk: TableDesk }) {
  const { room, mySeat } = desk.state;
  const player = room!.seats[mySeat];
  // Somebody who only watches has no seat of their own, and so no plate.
  if (!player) return null;
  const color = seatColor(room!, mySeat, mySeat);
  return (
    <div
      ref={enter(desk.nodes.seats, mySeat)}
      class={seatLook(desk, mySeat, 'dm-me')}
      style={{ '--col': color }}
    >
      <span class="dm-ring">
        <Avatar seat={player} color={color} />
      </span>
      <span class="label">{nameOf(desk, mySeat)}</span>
    </div>
  );
}
