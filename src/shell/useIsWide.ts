import { useLayoutEffect, useState } from 'preact/hooks';
import { wideScreen } from './wideScreen';

export const useIsWide = (): boolean => {
  const [isWide, show] = useState(() => wideScreen().matches);
  useLayoutEffect(() => {
    const screen = wideScreen();
    const follow = (): void => show(screen.matches);
    screen.addEventListener('change', follow);
    return () => screen.removeEventListener('change', follow);
  }, []);
  return isWide;
};
