import { useEffect, useState } from 'preact/hooks';
import type { TableDesk } from '../../tableState';

interface Props {
  desk: TableDesk;
  /** By the referee's clock. */
  until: number;
  /** The sentence for this many seconds. */
  say(seconds: number): string;
}

/** Only its own text changes as time passes. */
export function Countdown({ desk, until, say }: Props) {
  const left = () => Math.max(0, Math.ceil((until - desk.serverNow()) / 1000));
  const [seconds, setSeconds] = useState(left);
  useEffect(() => {
    setSeconds(left());
    const clock = setInterval(() => setSeconds(left()), 250);
    return () => clearInterval(clock);
  }, [until]);
  return (
    <p class="dm-note" role="timer">
      {say(seconds)}
    </p>
  );
}
