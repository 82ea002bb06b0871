import { type Brand, normalizeBrand } from '../../domain/app/brand';
import type { DbAdapter, OnError, Stop } from '../../domain/base/dbAdapter';

export const BRANDING = 'app_data/branding';
const FIELDS: readonly (keyof Brand)[] = ['name', 'color', 'hasLogo', 'v'];

/** What every phone reads about the brand. */
export const createBrandReads = (db: DbAdapter) => ({
  fetch: async (): Promise<Brand> => normalizeBrand(await db.get(BRANDING)),

  /** Field by field, as the same node holds the videos of every match. */
  subscribe: (onBrand: (brand: Brand) => void, onError?: OnError): Stop => {
    const stored = new Map<string, unknown>();
    const stops = FIELDS.map(field =>
      db.subscribe(
        `${BRANDING}/${field}`,
        value => {
          stored.set(field, value);
          if (stored.size === FIELDS.length) onBrand(normalizeBrand(Object.fromEntries(stored)));
        },
        onError,
      ),
    );
    return () => {
      for (const stop of stops) stop();
    };
  },
});
