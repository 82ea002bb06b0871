import { useLayoutEffect, useRef } from 'preact/hooks';
import { countUp } from '../../motion/countUp';

/** A number that runs up to its value when it comes into view. */
export function CountUp({ to }: { to: number }) {
  const number = useRef<HTMLSpanElement>(null);
  useLayoutEffect(() => countUp(number.current!, to), [to]);
  return <span ref={number} />;
}
