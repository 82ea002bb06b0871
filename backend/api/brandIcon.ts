import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { BRAND_ICON_SIZES, isLogoDataUrl } from '../../src/domain/brand';
import { ASK_AGAIN, FOR_EVER } from '../files';
import { type MakeEndpoints, refuse } from './endpoint';

/** The brand's icon in one of its sizes, or the one that the app comes with. */
export const brandIconEndpoints: MakeEndpoints = ({ database, pageFolder }) => {
  const builtIn = async (size: string): Promise<Buffer | null> => {
    // The page's sources have it too, for a page that was never built.
    for (const folder of [pageFolder, 'public']) {
      const icon = await readFile(join(folder, 'icons', `${size}.png`)).catch(() => null);
      if (icon) return icon;
    }
    return null;
  };
  return [
    {
      method: 'GET',
      path: '/api/brand-icon',
      answer: async ({ query }) => {
        const size = BRAND_ICON_SIZES.find(known => known === query.get('k'));
        if (!size) return refuse(400, 'There is no icon of that size.');
        const stored = database.read(`app_data/brandicons/${size}`);
        const icon = isLogoDataUrl(stored)
          ? Buffer.from(stored.slice(stored.indexOf(',') + 1), 'base64')
          : await builtIn(size);
        if (!icon) return refuse(404, 'There is no icon yet.');
        return new Response(new Uint8Array(icon), {
          headers: {
            'Content-Type': 'image/png',
            'Cache-Control': query.has('v') ? FOR_EVER : ASK_AGAIN,
            'X-Content-Type-Options': 'nosniff',
          },
        });
      },
    },
  ];
};
