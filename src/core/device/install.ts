import { useLayoutEffect, useState } from 'preact/hooks';
import { installOffer, tellInstallWatchers } from './installPrompt';
import { nativeApp } from './nativeBridge';
import { isAndroid, isIos, isStandalone } from './phone';
import { createSnooze, isSnoozed } from './snooze';

type InstallState = 'installed' | 'prompt' | 'ios' | 'none';

/** Shows the kept prompt. The browser allows that once. */
export const runInstallPrompt = async (): Promise<'accepted' | 'dismissed' | 'none'> => {
  const prompt = installOffer.kept;
  if (!prompt) return 'none';
  installOffer.kept = null;
  tellInstallWatchers();
  try {
    await prompt.prompt();
    const { outcome } = await prompt.userChoice;
    return outcome === 'accepted' ? 'accepted' : 'dismissed';
  } catch {
    return 'dismissed';
  }
};

export const installState = (
  userAgent: string,
  standalone: boolean,
  hasPrompt: boolean,
  touchPoints: number,
): InstallState => {
  if (standalone) return 'installed';
  if (hasPrompt) return 'prompt';
  return isIos(userAgent, touchPoints) ? 'ios' : 'none';
};

const stateNow = (): InstallState =>
  nativeApp()
    ? 'installed'
    : installState(
        navigator.userAgent,
        installOffer.installedNow || isStandalone(),
        installOffer.kept !== null,
        navigator.maxTouchPoints,
      );

/** Whether and how the app can be installed here; follows the browser's offer. */
export const useInstall = () => {
  const [state, show] = useState(stateNow);
  useLayoutEffect(() => {
    const refresh = (): void => show(stateNow());
    installOffer.watchers.add(refresh);
    refresh();
    return () => {
      installOffer.watchers.delete(refresh);
    };
  }, []);
  return { state, phone: isIos() || isAndroid(), install: runInstallPrompt };
};

export const { read: installSnooze, add: snoozeInstall } = createSnooze('trovalo_install', 7);

/** Which banner a phone shows: with the browser's prompt, or with written steps. */
export const installDecision = (
  state: InstallState,
  phone: boolean,
  snoozedUntil: number,
  snoozes: number,
  now: number,
): 'install' | 'ios' | null => {
  if (!phone || isSnoozed({ until: snoozedUntil, count: snoozes }, now)) return null;
  if (state === 'ios') return 'ios';
  return state === 'prompt' ? 'install' : null;
};
