import { useCallback, useLayoutEffect, useState } from 'preact/hooks';

/** The route in an address's hash, without what follows "?". */
export const routeOf = (hash: string, home = 'home'): string =>
  hash.replace(/^#\/?/, '').split('?', 1)[0] || home;

/** The route in the page's address, and the way to go to another. */
export const useHashRoute = (home = 'home'): [route: string, go: (route: string) => void] => {
  const [route, follow] = useState(() => routeOf(location.hash, home));
  useLayoutEffect(() => {
    const update = (): void => follow(routeOf(location.hash, home));
    update();
    window.addEventListener('hashchange', update);
    return () => window.removeEventListener('hashchange', update);
  }, [home]);
  const go = useCallback((next: string) => {
    location.hash = `#/${next}`;
  }, []);
  return [route, go];
};
