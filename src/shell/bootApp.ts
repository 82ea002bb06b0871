import { h, render } from 'preact';
import { installBugTrail } from '../core/bugTrail';
import { installErrorHooks } from '../core/errorReports';
import { captureInstallPrompt } from '../core/install';
import { nativeApp } from '../core/nativeBridge';
import { savedUserName } from '../core/session/currentUser';
import { installStaleGuard, loadExtra } from '../core/staleGuard';
import { installUiSounds, type UiSound } from '../core/uiSounds';
import { initGraphics } from '../effects/graphics';
import { AppRoot } from './AppRoot';
import { loadServices } from './loadServices';

/** Until then, quiet moments belong to the first picture, which may still wait for its files. */
const FIRST_PICTURE_MS = 1500;
/** Longest wait for a quiet moment after that. */
const IDLE_LIMIT_MS = 2000;

/** Fetches what the first picture can do without, once that stands. Without it, the app works on. */
const whenIdle = <T>(load: () => Promise<T>, start: (module: T) => unknown): void => {
  const fetchModule = (): void => {
    loadExtra(load)
      .then(module => module && start(module))
      .catch(() => {});
  };
  setTimeout(() => {
    if ('requestIdleCallback' in window) {
      requestIdleCallback(fetchModule, { timeout: IDLE_LIMIT_MS });
    } else fetchModule();
  }, FIRST_PICTURE_MS);
};

const installClickSounds = (): void => {
  let play: (sound: UiSound) => unknown = () => {};
  installUiSounds(document, sound => play(sound));
  whenIdle(
    () => import('./sounds'),
    async sounds => {
      play = sounds.playUiSound;
      sounds.syncCustomSounds((await loadServices()).sounds);
    },
  );
};

const registerWorker = (): void => {
  window.addEventListener('load', () => {
    navigator.serviceWorker?.register('/sw.js').catch(() => {});
  });
};

/** Runs once, when the page's main module loads. The services follow with the first who asks for them. */
export const bootApp = (): void => {
  initGraphics();
  whenIdle(
    () => import('../card/effects/cardShine'),
    shine => {
      shine.installCardShine();
      shine.calmWhileScrolling();
    },
  );
  installClickSounds();
  captureInstallPrompt();
  registerWorker();
  installErrorHooks(window, () => savedUserName() || null);
  installBugTrail();
  installStaleGuard();
  whenIdle(
    () => import('../core/fileDrop'),
    files => files.installFileDropPaste(),
  );
  if (nativeApp()) {
    // Android repeats the tap that opened the app only to whoever listens soon.
    void import('../core/push/notificationTaps').then(taps => taps.initNative());
    whenIdle(
      () => import('../core/appLinks'),
      links => links.startAppLinks(),
    );
  }
  const root = document.getElementById('root')!;
  root.replaceChildren();
  render(h(AppRoot, { services: loadServices }), root);
};
