import { useEffect, useState } from 'preact/hooks';
import { fetchServedBuild, isNewBuild, openNewBuild } from '../core/loading/newBuild';
import { MINUTE_MS } from '../domain/base/time';
import './UpdateBanner.css';

const CHECK_MS = 5 * MINUTE_MS;

/** Whether the server has a newer build; asked again whenever somebody comes back to the page. */
export const useNewBuild = (): boolean => {
  const [isThere, setThere] = useState(false);
  useEffect(() => {
    const check = async (): Promise<void> => {
      if (isNewBuild(await fetchServedBuild())) setThere(true);
    };
    const checkWhenVisible = (): void => {
      if (!document.hidden) void check();
    };
    void check();
    const timer = setInterval(check, CHECK_MS);
    document.addEventListener('visibilitychange', checkWhenVisible);
    window.addEventListener('focus', check);
    return () => {
      clearInterval(timer);
      document.removeEventListener('visibilitychange', checkWhenVisible);
      window.removeEventListener('focus', check);
    };
  }, []);
  return isThere;
};

export function UpdateBanner() {
  const [isOpening, setOpening] = useState(false);
  return (
    <div class="strips">
      <div class="strip" role="status">
        <span>✨ A new version of Trovalo is ready.</span>
        <button
          type="button"
          class="btn small primary"
          disabled={isOpening}
          onClick={() => {
            setOpening(true);
            void openNewBuild();
          }}
        >
          Update now
        </button>
      </div>
    </div>
  );
}
