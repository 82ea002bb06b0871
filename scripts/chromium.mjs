/*
 * Finds a Chromium or Chrome for the scripts that drive a browser, and returns its path. The
 * search goes from the CHROMIUM setting over the PATH to the usual places. If it finds nothing, a
 * root user gets the package installed and the search runs again; anybody else gets a message, and
 * the process ends with 1. So callers need no check for null.
 */
import { spawnSync } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { delimiter, join } from 'node:path';

const NAMES = ['chromium', 'chromium-browser', 'google-chrome-stable', 'google-chrome', 'chrome'];
const APPS = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
];

const INSTALLERS = [
  ['apt-get', 'apt-get update -qq && apt-get install -y -qq chromium fonts-noto-color-emoji'],
  ['dnf', 'dnf install -y -q chromium google-noto-color-emoji-fonts'],
  ['apk', 'apk add --quiet chromium font-noto-emoji'],
  ['pacman', 'pacman -S --noconfirm --quiet chromium noto-fonts-emoji'],
];

const runs = path => {
  try {
    accessSync(path, constants.X_OK);
    return true;
  } catch {
    return false;
  }
};

/**
 * The names come before the folders: chromium in the last folder of the PATH wins over chrome in
 * the first.
 */
const onPath = names =>
  names
    .flatMap(name => (process.env.PATH ?? '').split(delimiter).map(folder => join(folder, name)))
    .find(runs);

/** The browser for the journeys: the setting CHROMIUM, one on the path, or one at its usual place. */
const findChromium = () => process.env.CHROMIUM || onPath(NAMES) || APPS.find(runs) || null;

/** Finds the browser, or installs it where this user may; otherwise says what to do and ends. */
export const ensureChromium = () => {
  const found = findChromium();
  if (found) return found;
  const installer = INSTALLERS.find(([manager]) => onPath([manager]));
  // Windows has no getuid, so the optional call gives undefined there and nothing is installed.
  if (installer && process.getuid?.() === 0) {
    console.log('Installing Chromium for the browser tests …');
    spawnSync('sh', ['-c', installer[1]], {
      stdio: ['ignore', 'ignore', 'inherit'],
      env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
    });
    // The result of the shell isn't looked at: whether the browser can be found now is what
    // counts.
    const installed = findChromium();
    if (installed) return installed;
  }
  console.error(
    'The browser tests need Chromium or Chrome. Install it, or name it: CHROMIUM=/path/to/chrome npm test',
  );
  process.exit(1);
};
