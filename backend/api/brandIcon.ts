import { join } from 'node:path';
import { BRAND_ICON_SIZES, isLogoDataUrl } from '../../src/domain/app/brand';
import {
  ASK_AGAIN,
  createFileCache,
  type FileAnswer,
  FOR_EVER,
  fileAnswer,
  sendFile,
} from '../base/files';
import { type MakeEndpoints, refuse } from './endpoint';

const KEPT_BYTES = 4 * 1024 * 1024;

/** The brand's icon in one of its sizes, or the one that the app comes with. */
export const brandIconEndpoints: MakeEndpoints = ({ database, pageFolder }) => {
  const files = createFileCache(KEPT_BYTES);
  /** By size: the icon as it is stored, and as it is sent. */
  const own = new Map<string, { stored: string; file: FileAnswer }>();

  const ownIcon = (size: string): FileAnswer | null => {
    const stored = database.read(`app_data/brandicons/${size}`);
    if (!isLogoDataUrl(stored)) return null;
    const known = own.get(size);
    if (known?.stored === stored) return known.file;
    const bytes = Buffer.from(stored.slice(stored.indexOf(',') + 1), 'base64');
    const file = fileAnswer(bytes, 'image/png', ASK_AGAIN);
    own.set(size, { stored, file });
    return file;
  };

  const builtIn = async (size: string): Promise<FileAnswer | null> =>
    // The page's sources have it too, for a page that was never built.
    (await files(join(pageFolder, 'icons', `${size}.png`), ASK_AGAIN)) ??
    files(join('public', 'icons', `${size}.png`), ASK_AGAIN);

  return [
    {
      method: 'GET',
      path: '/api/brand-icon',
      answer: async ({ query, request }) => {
        const size = BRAND_ICON_SIZES.find(known => known === query.get('k'));
        if (!size) return refuse(400, 'There is no icon of that size.');
        const icon = ownIcon(size) ?? (await builtIn(size));
        if (!icon) return refuse(404, 'There is no icon yet.');
        const cacheControl = query.has('v') ? FOR_EVER : ASK_AGAIN;
        return sendFile(request, { ...icon, cacheControl });
      },
    },
  ];
};
