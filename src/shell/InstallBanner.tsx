import { useEffect, useState } from 'preact/hooks';
import { installDecision, installSnooze, snoozeInstall, useInstall } from '../core/install';
import { IosInstallSteps } from './IosInstallSteps';

const TEXTS = {
  ios: '📲 On iPhone, goal alerts only work once Trovalo is on your Home Screen.',
  install: '📲 Install Trovalo as an app: it opens faster and works like any other app.',
} as const;

interface Props {
  hidden?: boolean;
  delayMs?: number;
}

/** Offers phones to install the app, three times at most. */
export function InstallBanner({ hidden, delayMs = 6000 }: Props) {
  const { state, phone, install } = useInstall();
  const [isDue, setDue] = useState(delayMs <= 0);
  const [snooze, setSnooze] = useState(installSnooze);
  const [showsSteps, setShowsSteps] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setDue(true), delayMs);
    return () => clearTimeout(timer);
  }, []);

  const decision = installDecision(state, phone, snooze.until, snooze.count, Date.now());
  if (!decision || !isDue || hidden) return null;
  return (
    <section class="install-banner" aria-label="Install Trovalo">
      <p>{TEXTS[decision]}</p>
      {decision === 'ios' ? (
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
      <button type="button" class="btn small quiet" onClick={() => setSnooze(snoozeInstall())}>
        Not now
      </button>
      {showsSteps && <IosInstallSteps />}
    </section>
  );
}
