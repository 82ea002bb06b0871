import { useRef, useState } from 'preact/hooks';

/** One request at a time: while it runs, the button waits and a second submit does nothing. */
export const useRequest = () => {
  const [isBusy, show] = useState(false);
  const running = useRef(false);
  const run = async (request: () => Promise<void>): Promise<void> => {
    if (running.current) return;
    running.current = true;
    show(true);
    try {
      await request();
    } finally {
      running.current = false;
      show(false);
    }
  };
  return { isBusy, run };
};
