import { useEffect, useState } from 'preact/hooks';

/** What fills the screen doesn't wait for the rest of a long list: that follows once the first entries are painted. */
export const useFirstOnes = <T>(list: readonly T[], count: number): readonly T[] => {
  const [isBegun, setBegun] = useState(false);
  const hasBegun = list.length > 0;
  useEffect(() => setBegun(begun => begun || hasBegun), [hasBegun]);
  return isBegun ? list : list.slice(0, count);
};
