import { useEffect, useRef } from 'preact/hooks';
import { isHuman } from '../../roomSeats';
import type { Seat } from '../../types';
import { DominoAudio } from '../sound/audio';

/** A friend who sits down is heard. Those who were there before are not. */
export const useArrivals = (seats: readonly Seat[], uid: string): void => {
  const known = useRef<readonly string[] | null>(null);
  const friends = seats
    .filter(isHuman)
    .map(seat => seat.uid)
    .filter(name => name !== uid);
  useEffect(() => {
    if (friends.some(name => known.current?.includes(name) === false)) DominoAudio.play('emote');
    known.current = friends;
  }, [friends.join('/')]);
};
