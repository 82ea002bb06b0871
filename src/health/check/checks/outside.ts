/*
 * Tests whether the cut-out files and the online picture editor can be reached from this device.
 * Both checks go through reach, with addresses taken from the app's settings, so a changed setting
 * changes what is tested.
 */
import { CUTOUT_MODEL_SETTINGS } from '../../../photos/cutout/settings';
import { PICTURE_EDITOR } from '../../../photos/review/pictureEditor';
import { pass } from '../answers';
import type { CheckAnswer, CheckContext, SystemCheckDef } from '../check';
import { askingOutside } from '../early';

const OUTSIDE = { group: 'Outside tools' } as const;

const { runtime, runtimeFiles, hub, model, modelFile } = CUTOUT_MODEL_SETTINGS;
const CUTOUT_FILES = [
  ...Object.keys(runtimeFiles).map(name => `${runtime}/${name}`),
  `${hub}/${model}/resolve/main/${modelFile}`,
];

/** Any answer will do; if there is none, it throws. */
const reach = async (
  { fetch }: CheckContext,
  addresses: readonly string[],
): Promise<CheckAnswer> => {
  // In no-cors mode the status cannot be read, so even an error page counts as reached; only a
  // failed request rejects. One rejection fails the whole group, and no-store keeps a cached copy
  // from hiding a lost connection.
  await Promise.all(
    addresses.map(address =>
      fetch(address, { method: 'HEAD', mode: 'no-cors', cache: 'no-store' }),
    ),
  );
  return pass('reachable');
};

export default [
  {
    ...OUTSIDE,
    id: 'aiLib',
    label: 'AI cut-out library reachable',
    fix: 'Needs internet. The studio still works with the plain Remove background and the brush.',
    ...askingOutside(ctx => reach(ctx, CUTOUT_FILES)),
  },
  {
    ...OUTSIDE,
    id: 'photopea',
    label: 'Photopea reachable',
    fix: 'Needs internet. Photopea is optional.',
    ...askingOutside(async ctx =>
      PICTURE_EDITOR
        ? reach(ctx, [PICTURE_EDITOR.address])
        : pass('this app is set up without an online picture editor'),
    ),
  },
] satisfies SystemCheckDef[];
