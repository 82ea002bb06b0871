import { useState } from 'preact/hooks';
import { setBrand } from '../../core/look/brandDisplay';
import { whyNotSaved } from '../../core/session/whyNotSaved';
import type { Brand } from '../../domain/app/brand';
import type { Say } from '../ui/useAnswer';

interface BrandChange {
  isBusy: boolean;
  /** Runs `store`, shows the new parts that it returns, and returns whether that went well. */
  change(store: () => Promise<Partial<Brand>>, done: string): Promise<boolean>;
}

/** Changes the app's looks here as soon as they are stored, and tells what became of it. */
export const useBrandChange = (brand: Brand, say: Say): BrandChange => {
  const [isBusy, setBusy] = useState(false);

  const change: BrandChange['change'] = async (store, done) => {
    setBusy(true);
    say('');
    try {
      setBrand({ ...brand, ...(await store()) });
    } catch (error) {
      // The database's client shows a change before it is stored.
      setBrand(brand);
      say(`Not saved: ${await whyNotSaved(error)}`, 'bad', error);
      return false;
    } finally {
      setBusy(false);
    }
    say(done);
    return true;
  };
  return { isBusy, change };
};
