import { useEffect, useState } from 'preact/hooks';

const STEP = 4;

/** How many entries of a list are drawn so far: a long one comes in steps, and the page responds in between. */
export const useGrowing = (total: number): number => {
  const [count, setCount] = useState(STEP);
  const isGrowing = count < total;
  useEffect(() => {
    if (!isGrowing) return;
    const timer = setTimeout(() => setCount(count + STEP));
    return () => clearTimeout(timer);
  }, [count, isGrowing]);
  return count;
};
