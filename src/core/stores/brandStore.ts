import {
  BRAND_ICON_SIZES,
  type Brand,
  type BrandIconSize,
  brandColor,
  cleanBrandName,
  DEFAULT_BRAND,
  isLogoDataUrl,
} from '../../domain/app/brand';
import type { DbAdapter } from '../../domain/base/dbAdapter';
import { isRecord } from '../../domain/base/isRecord';
import { BRANDING, createBrandReads } from './brandReads';
import { stamp } from './stamp';

const iconPath = (size: BrandIconSize): string => `app_data/brandicons/${size}`;

/** The app's name, colour and logo. */
export const createBrandStore = (db: DbAdapter) => {
  /** The node also holds the app controls and the video lists, which others may be changing. */
  const change = async (fields: Partial<Brand> & ReturnType<typeof stamp>): Promise<void> => {
    await db.transact(BRANDING, stored => ({ ...(isRecord(stored) ? stored : {}), ...fields }));
  };

  return {
    ...createBrandReads(db),

    /** Returns the name as it was stored. */
    saveName: async (typed: string, by: string): Promise<string> => {
      const name = cleanBrandName(typed);
      if (!name) throw new Error('Type a name first');
      await change({ name, ...stamp(by) });
      return name;
    },

    /** The record comes last: it sends every device to the new icons. Returns the logo's version. */
    saveLogo: async (
      icons: { readonly [size in BrandIconSize]?: string },
      color: string,
      by: string,
    ): Promise<number> => {
      const unusable = BRAND_ICON_SIZES.find(size => !isLogoDataUrl(icons[size]));
      if (unusable) {
        throw new Error(`The ${unusable} icon is missing or too big. Try a simpler logo.`);
      }
      await Promise.all(BRAND_ICON_SIZES.map(size => db.set(iconPath(size), icons[size])));
      const v = Date.now();
      await change({ hasLogo: true, color: brandColor(color), v, ...stamp(by, v) });
      return v;
    },

    resetLogo: async (by: string): Promise<void> => {
      const v = Date.now();
      // The colour was chosen for the logo that is being removed.
      await change({ hasLogo: false, color: DEFAULT_BRAND.color, v, ...stamp(by, v) });
      await Promise.all(BRAND_ICON_SIZES.map(size => db.set(iconPath(size), null)));
    },
  };
};
