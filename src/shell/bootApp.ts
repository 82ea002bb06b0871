import { h, render } from 'preact';
import { savedUserName } from '../core/device/currentUser';
import { captureInstallPrompt } from '../core/device/installPrompt';
import { nativeApp } from '../core/device/nativeBridge';
import { withDeadline } from '../core/line/withDeadline';
import { afterFirstPicture, quietMoment } from '../core/loading/firstPicture';
import { loadExtra } from '../core/loading/loadExtra';
import { installStaleGuard } from '../core/loading/staleGuard';
import { installBugTrail } from '../core/reports/bugTrail';
import { installErrorHooks } from '../core/reports/errorHooks';
import '../core/ui/moves';
import { initGraphics } from '../effects/graphics';
import { AppRoot, prepareRoot } from './AppRoot';
import { loadServices } from './loadServices';

/** How long the logo is alone on the screen while the app's files arrive, ms. */
const AT_HAND_MS = 400;

/** Fetches something that the first seconds can do without. If it doesn't load, the app works all the same. */
const whenQuiet = async <T>(
  load: () => Promise<T>,
  start: (module: T) => unknown,
): Promise<void> => {
  await quietMoment();
  const module = await loadExtra(load);
  if (module) start(module);
};

const registerWorker = (): void => {
  window.addEventListener('load', async () => {
    await afterFirstPicture();
    navigator.serviceWorker?.register('/sw.js').catch(() => {});
  });
};

/** Runs once, when the page's main module loads. The services are loaded when they are first asked for. */
export const bootApp = (): void => {
  initGraphics();
  void whenQuiet(
    () => import('../card/effects/cardShine'),
    shine => shine.installCardShine(),
  );
  void whenQuiet(
    () => import('../card/effects/calmWhileScrolling'),
    scrolling => scrolling.calmWhileScrolling(),
  );
  void whenQuiet(
    () => import('../card/effects/restUnderFinger'),
    touches => touches.restUnderFinger(),
  );
  void whenQuiet(
    () => import('./sounds'),
    sounds => sounds.installClickSounds(),
  );
  captureInstallPrompt();
  registerWorker();
  installErrorHooks(window, () => savedUserName() || null);
  // Fetched in advance, for a failure may come when the server has newer files.
  void whenQuiet(
    () => import('../core/reports/errorReports'),
    () => {},
  );
  installBugTrail();
  installStaleGuard();
  void whenQuiet(
    () => import('../core/page/fileDrop'),
    files => files.installFileDropPaste(),
  );
  if (nativeApp()) {
    // Android repeats the tap that opened the app only for somebody who listens early.
    void import('../core/push/notificationTaps').then(taps => taps.initNative());
    void whenQuiet(
      () => import('../core/device/appLinks'),
      links => links.startAppLinks(),
    );
  }
  const draw = (): void => {
    const root = document.getElementById('root')!;
    root.replaceChildren();
    render(h(AppRoot, { services: loadServices }), root);
  };
  // From the browser's cache the files are here in a moment: drawing the app's shape first would only cause delay.
  withDeadline(prepareRoot(loadServices), AT_HAND_MS).then(draw, draw);
};
