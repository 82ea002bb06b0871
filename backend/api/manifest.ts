/*
 * Answers a GET for the web app manifest. The brand is read from the database and normalized, the
 * query may give another name and an icon version, and the finished object goes out with the
 * manifest's own content type. Nothing is stored, and no-cache makes a browser ask again before it
 * reuses a copy.
 */
import {
  BRAND_ICON_SIZES,
  type BrandIconSize,
  brandIconUrl,
  cleanBrandName,
  normalizeBrand,
} from '../../src/domain/app/brand';
import type { MakeEndpoints } from './endpoint';

const BACKGROUND = '#060b1c';
/** Of the asked name, in characters: a longer one takes too long to clean. */
const MAX_ASKED = 200;

const iconOf = (size: BrandIconSize, version: number) => {
  // The first character of a size is its kind, the rest its pixels: 'm512' would become 512x512
  // and maskable.
  const pixels = size.slice(1);
  return {
    src: brandIconUrl(size, version),
    sizes: `${pixels}x${pixels}`,
    type: 'image/png',
    purpose: size.startsWith('m') ? 'maskable' : 'any',
  };
};

/** How the app introduces itself to a phone, under the brand's name and with its icons. */
export const manifestEndpoints: MakeEndpoints = ({ database }) => [
  {
    method: 'GET',
    path: '/api/manifest',
    answer: ({ query }) => {
      const brand = normalizeBrand(database.read('app_data/branding'));
      // With || a name that cleaning leaves empty also falls back to the brand's name.
      const name = cleanBrandName(query.get('n')?.slice(0, MAX_ASKED)) || brand.name;
      const version = Number(query.get('v')) || 0;
      const manifest = {
        id: '/',
        name,
        short_name: name,
        description: 'Football predictions with your crew',
        start_url: '/',
        scope: '/',
        display: 'standalone',
        orientation: 'portrait',
        background_color: BACKGROUND,
        theme_color: brand.color,
        icons: BRAND_ICON_SIZES.filter(size => Number(size.slice(1)) >= 192).map(size =>
          iconOf(size, version),
        ),
        share_target: {
          action: '/share-target',
          method: 'POST',
          enctype: 'multipart/form-data',
          params: { files: [{ name: 'photo', accept: ['image/*'] }] },
        },
      };
      return Response.json(manifest, {
        headers: { 'Content-Type': 'application/manifest+json', 'Cache-Control': 'no-cache' },
      });
    },
  },
];
