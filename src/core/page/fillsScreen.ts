import { useEffect, useState } from 'preact/hooks';

/** Something that a person opened fills the screen, such as a game: nothing else may open by itself then. */

let busy = 0;
const listeners = new Set<(isScreenFilled: boolean) => void>();

const change = (by: 1 | -1): void => {
  busy += by;
  for (const listener of listeners) listener(busy > 0);
};

/** For as long as the component is shown. */
export const useFillsScreen = (): void => {
  useEffect(() => {
    change(1);
    return () => change(-1);
  }, []);
};

export const useIsScreenFilled = (): boolean => {
  const [isScreenFilled, set] = useState(busy > 0);
  useEffect(() => {
    listeners.add(set);
    set(busy > 0);
    return () => void listeners.delete(set);
  }, []);
  return isScreenFilled;
};
