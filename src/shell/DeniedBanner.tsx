import { useEffect, useState } from 'preact/hooks';
import { savedUserName } from '../core/device/currentUser';
import { raiseRequest } from '../core/page/requests';
import { autoBug, sendBug } from '../core/reports/bugReports';
import { isChecking } from '../core/reports/checking';
import { OPEN_CHECK_EVENT } from '../domain/app/appEvents';
import './DeniedBanner.css';

const SHOWN_MS = 5000;

/** Says so when the database has refused a change, and tells the team by itself. */
export function DeniedBanner() {
  /** Grows with every refusal, so that the time starts again; 0 hides the banner. */
  const [refusals, count] = useState(0);
  const hide = (): void => count(0);

  useEffect(() => {
    const onDenied = (event: Event): void => {
      if (isChecking()) return;
      count(before => before + 1);
      const { path = '' } = (event as CustomEvent<{ path?: string } | null>).detail ?? {};
      autoBug('refused-save', { user: savedUserName(), key: path }).catch(() => {});
    };
    window.addEventListener('trovalo:denied', onDenied);
    return () => window.removeEventListener('trovalo:denied', onDenied);
  }, []);

  useEffect(() => {
    if (!refusals) return;
    const timer = setTimeout(hide, SHOWN_MS);
    return () => clearTimeout(timer);
  }, [refusals]);

  const openCheck = (): void => {
    hide();
    raiseRequest(OPEN_CHECK_EVENT);
  };
  const report = (): void => {
    hide();
    sendBug({
      reason: 'report-button',
      note: 'Reported from the red banner',
      user: savedUserName(),
    }).catch(() => {});
  };

  if (!refusals) return null;
  return (
    <div class="denied" role="alert">
      <p>
        Your last change was not saved: the database refused it. This was sent to the team
        automatically. Logging out and in again often fixes it.
      </p>
      <div class="denied-actions">
        <button type="button" class="link-btn" onClick={openCheck}>
          Run the system check
        </button>
        <button type="button" class="link-btn" onClick={report}>
          Report it
        </button>
        <button type="button" class="link-btn" aria-label="Dismiss" onClick={hide}>
          ✕
        </button>
      </div>
    </div>
  );
}
