import { useEffect, useState } from 'preact/hooks';

/** Draws the first entries of a long list, which fill the screen, without waiting for the rest; that follows. */
export const useFirstOnes = <T>(list: readonly T[], count: number): readonly T[] => {
  const [isBegun, setBegun] = useState(false);
  const hasBegun = list.length > 0;
  useEffect(() => setBegun(begun => begun || hasBegun), [hasBegun]);
  return isBegun ? list : list.slice(0, count);
};
