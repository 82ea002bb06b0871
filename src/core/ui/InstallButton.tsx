import { useState } from 'preact/hooks';
import { useInstall } from '../device/install';
import { IosInstallSteps } from './IosInstallSteps';

/** Offers to install the app; draws nothing if it is already installed, or can't be. */
export function InstallButton({ showSteps = false }: { showSteps?: boolean }) {
  const { state, install } = useInstall();
  const [isOpen, setOpen] = useState(showSteps);
  if (state === 'installed' || state === 'none') return null;
  const isIos = state === 'ios';
  return (
    <>
      <button
        type="button"
        class="btn small"
        aria-expanded={isIos ? isOpen : undefined}
        onClick={isIos ? () => setOpen(!isOpen) : install}
      >
        Install Trovalo
      </button>
      {isIos && isOpen && <IosInstallSteps />}
    </>
  );
}
