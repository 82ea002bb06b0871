/** The browser's own offer to install the page, kept until the person asks for it. It comes early, or never. */
interface InstallPrompt extends Event {
  prompt(): Promise<unknown>;
  userChoice: Promise<{ outcome: 'accepted' | 'dismissed' }>;
}

export const installOffer = {
  kept: null as InstallPrompt | null,
  installedNow: false,
  watchers: new Set<() => void>(),
};
const capturing = new WeakSet<Window>();

export const tellInstallWatchers = (): void => {
  for (const watcher of [...installOffer.watchers]) watcher();
};

export const captureInstallPrompt = (win: Window = window): void => {
  if (capturing.has(win)) return;
  capturing.add(win);
  win.addEventListener('beforeinstallprompt', event => {
    event.preventDefault();
    installOffer.kept = event as InstallPrompt;
    tellInstallWatchers();
  });
  win.addEventListener('appinstalled', () => {
    installOffer.kept = null;
    installOffer.installedNow = true;
    tellInstallWatchers();
  });
};
