import { afterAnswers } from '../core/line/line';
import { loadExtra } from '../core/loading/loadExtra';
import { tellTourReady } from './tourReady';

/**
 * For somebody who is typing in a new account: the tour then opens with the first page, and not seconds later over
 * whatever they have begun there. That page itself is loaded first.
 */
export const prepareTour = async (): Promise<void> => {
  const loaded = await loadExtra(async () => {
    await import('./signedInApp');
    await afterAnswers();
    return Promise.all([import('./PopUps'), import('../you/tour/Tour')]);
  });
  if (loaded) tellTourReady();
};
