import { useEffect, useState } from 'preact/hooks';

/** Something that some components put on the screen, and that others have to consider. */
const createPresence = () => {
  let count = 0;
  const listeners = new Set<(isThere: boolean) => void>();
  const change = (by: 1 | -1): void => {
    count += by;
    for (const listener of listeners) listener(count > 0);
  };
  return {
    /** It counts for as long as the component is shown and `has` is true. */
    useHas: (has = true): void => {
      useEffect(() => {
        if (!has) return;
        change(1);
        return () => change(-1);
      }, [has]);
    },
    useIsThere: (): boolean => {
      const [isThere, set] = useState(count > 0);
      useEffect(() => {
        listeners.add(set);
        set(count > 0);
        return () => void listeners.delete(set);
      }, []);
      return isThere;
    },
  };
};

/** Something that a person opened fills the screen, such as a game: meanwhile, nothing else may open by itself. */
export const { useHas: useFillsScreen, useIsThere: useIsScreenFilled } = createPresence();

/** Somebody has made a choice and is about to lock or save it: meanwhile, offers wait. */
export const { useHas: useHasSaveButton, useIsThere: useIsAboutToSave } = createPresence();
