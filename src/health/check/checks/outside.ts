import { CUTOUT_MODEL_SETTINGS } from '../../../photos/cutout/settings';
import { PICTURE_EDITOR } from '../../../photos/review/pictureEditor';
import { pass } from '../answers';
import type { CheckContext, SystemCheckDef } from '../check';

const OUTSIDE = { group: 'Outside tools' } as const;

const { runtime, runtimeFiles, hub, model, modelFile } = CUTOUT_MODEL_SETTINGS;
const CUTOUT_FILES = [
  ...Object.keys(runtimeFiles).map(name => `${runtime}/${name}`),
  `${hub}/${model}/resolve/main/${modelFile}`,
];

/** Any answer will do; without one it throws. */
const reach = async ({ fetch }: CheckContext, addresses: readonly string[]): Promise<void> => {
  await Promise.all(
    addresses.map(address =>
      fetch(address, { method: 'HEAD', mode: 'no-cors', cache: 'no-store' }),
    ),
  );
};

export default [
  {
    ...OUTSIDE,
    id: 'aiLib',
    label: 'AI cut-out library reachable',
    fix: 'Needs internet. The studio still works with the plain Remove background and the brush.',
    run: async ctx => {
      await reach(ctx, CUTOUT_FILES);
      return pass('reachable');
    },
  },
  {
    ...OUTSIDE,
    id: 'photopea',
    label: 'Photopea reachable',
    fix: 'Needs internet. Photopea is optional.',
    run: async ctx => {
      if (!PICTURE_EDITOR) return pass('this app is set up without an online picture editor');
      await reach(ctx, [PICTURE_EDITOR.address]);
      return pass('reachable');
    },
  },
] satisfies SystemCheckDef[];
