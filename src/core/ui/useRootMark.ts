import { useLayoutEffect } from 'preact/hooks';

/** Lets all styles know something about the open page, as `data-<name>` on the root element. */
export const useRootMark = (name: string, value: string | false): void => {
  useLayoutEffect(() => {
    if (!value) return;
    const { dataset } = document.documentElement;
    dataset[name] = value;
    return () => {
      delete dataset[name];
    };
  }, [name, value]);
};
