import { useEffect, useState } from 'preact/hooks';
import { installDecision, installSnooze, snoozeInstall, useInstall } from '../core/device/install';
import { IosInstallSteps } from '../core/ui/IosInstallSteps';
import './InstallBanner.css';

const TEXTS = {
  ios: '📲 On iPhone, goal alerts only work once Trovalo is on your Home Screen.',
  install: '📲 Install Trovalo as an app: it opens faster and works like any other app.',
} as const;

const DELAY_MS = 6000;

/** The offer to install the app, for phones and three times at most; null while there is none. */
export const useInstallOffer = () => {
  const { state, phone, install } = useInstall();
  const [isDue, setDue] = useState(false);
  const [snooze, setSnooze] = useState(installSnooze);
  useEffect(() => {
    const timer = setTimeout(() => setDue(true), DELAY_MS);
    return () => clearTimeout(timer);
  }, []);
  const way = installDecision(state, phone, snooze.until, snooze.count, Date.now());
  return isDue && way ? { way, install, putOff: () => setSnooze(snoozeInstall()) } : null;
};

interface Props {
  offer: NonNullable<ReturnType<typeof useInstallOffer>>;
}

export function InstallBanner({ offer: { way, install, putOff } }: Props) {
  const [showsSteps, setShowsSteps] = useState(false);
  return (
    <section class="install-banner" aria-label="Install Trovalo">
      <p>{TEXTS[way]}</p>
      {way === 'ios' ? (
        <button
          type="button"
          class="btn small primary"
          aria-expanded={showsSteps}
          onClick={() => setShowsSteps(!showsSteps)}
        >
          Show me how
        </button>
      ) : (
        <button type="button" class="btn small primary" onClick={install}>
          Install
        </button>
      )}
      <button type="button" class="btn small quiet" onClick={putOff}>
        Not now
      </button>
      {showsSteps && <IosInstallSteps />}
    </section>
  );
}
