/*
 * Asks the device itself what it can do: keep pictures, write WebP, play sounds, run as an
 * installed app and show phone alerts. The checks try the real ability where they can, such as a
 * round trip through the cache or an encoded canvas, and otherwise look for a browser feature.
 * Heavier helpers sit behind lazy imports and are loaded when a check reaches the point of needing
 * them.
 */
import { nativeApp } from '../../../core/device/nativeBridge';
import { isStandalone } from '../../../core/device/phone';
import { blobCache } from '../../../core/pictures/blobCache';
import { fail, pass, warn } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { tool } from '../tool';

const phone = tool(() => import('../../../core/push/nativePhone'));
const webp = tool(() => import('../../../photos/webp'));

const DEVICE = { group: 'This device' } as const;

/**
 * The cache can be handed in through the context; without one, the app's own picture cache is
 * tried. Reading back under the same key and version is what counts, since a put that resolves
 * does not prove that the entry was kept.
 */
const keepPicture = async ({ cache = blobCache }: CheckContext): Promise<CheckAnswer> => {
  // A new version for each run: on a full phone, the last run's entry would still be there.
  const version = String(Date.now());
  await cache.put('__check', version, 'x');
  const kept = await cache.get('__check', version);
  return kept === 'x' ? pass('works') : warn('this browser does not keep them');
};

const writeWebp = async ({ document }: CheckContext): Promise<CheckAnswer> => {
  const canvas = document.createElement('canvas');
  // Both sides must be above zero, because an empty canvas encodes to no picture in any format.
  canvas.width = 2;
  canvas.height = 2;
  // A browser that can't write WebP raises no error here: toDataURL quietly returns a PNG, so the
  // start of the text has to be looked at.
  if (canvas.toDataURL('image/webp', 0.8).startsWith('data:image/webp')) return pass('yes');
  const { toWebp } = await webp();
  // A conversion that rejects is caught here, while a failed download of the encoder still rejects
  // the whole check.
  const text = await toWebp(canvas, 0.8).catch(() => '');
  return text.startsWith('data:image/webp')
    ? pass('yes, with an encoder that the app brings along')
    : fail('this browser makes PNG instead');
};

/**
 * Ready answers by permission state. A state without an entry here gets the "not allowed yet"
 * warning from the check below.
 */
const PERMISSIONS: Readonly<Record<string, CheckAnswer>> = {
  granted: pass('Android allows Trovalo to send notifications'),
  unsupported: warn('this app version has no notification support: install the newest app'),
  denied: warn('blocked by Android: use Open notification settings in Me > Phone notifications'),
};

export default [
  {
    ...DEVICE,
    id: 'deviceCache',
    label: 'Device keeps downloaded pictures',
    fix: 'Not fatal: pictures just download every time. Private windows often block this.',
    run: keepPicture,
  },
  {
    ...DEVICE,
    id: 'webp',
    label: 'Can save pictures as WebP',
    fix: 'Update the browser. iPhone needs iOS 17 or newer for WebP saving; otherwise upload from a computer.',
    run: writeWebp,
  },
  {
    ...DEVICE,
    id: 'audio',
    label: 'Can decode sounds',
    fix: 'Update the browser.',
    // The prefixed name covers older Safari versions, which have no plain AudioContext.
    run: ({ window }) =>
      window.AudioContext || 'webkitAudioContext' in window
        ? pass('yes')
        : fail('no audio support'),
  },
  {
    ...DEVICE,
    id: 'install',
    label: 'Installed as an app',
    run: ({ window }) =>
      isStandalone(window)
        ? pass('yes')
        : warn('running in the browser', 'Optional. Use Install in the menu.'),
  },
  {
    ...DEVICE,
    id: 'phoneAlerts',
    label: 'Phone alerts are allowed (Android app)',
    fix: 'Tap Turn on in the banner, or Me > Phone notifications > Turn on for this device. If it says blocked, tap Open notification settings there and switch Allow notifications on, then come back.',
    run: async () => {
      // Comes before the import, so an ordinary browser passes without loading the native phone
      // code.
      if (!nativeApp()) return pass('not the Android app: nothing to check here');
      const { nativePermission } = await phone();
      return PERMISSIONS[await nativePermission()] ?? warn('not allowed yet: tap Turn on');
    },
  },
] satisfies SystemCheckDef[];
