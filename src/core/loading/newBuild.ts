import { BUILD_ID } from './buildId';

/** Whether the server serves another build than the one that runs here. */
export const isNewBuild = (servedId: unknown, runningId: string = BUILD_ID): boolean =>
  Boolean(servedId) && runningId !== 'dev' && String(servedId) !== runningId;

/** The build now served; null when that can't be learned. */
export const fetchServedBuild = async (now = Date.now()): Promise<string | null> => {
  try {
    const reply = await fetch(`/version.json?t=${now}`, { cache: 'no-store' });
    const served = reply.ok ? ((await reply.json()) as { id?: unknown } | null) : null;
    return typeof served?.id === 'string' ? served.id : null;
  } catch {
    return null;
  }
};

/** What is asked for was replaced by a newer build: trying again can't bring it, updating can. */
export class UpdateNeeded extends Error {}

/** Reloads into the new build, with the background worker renewed first. */
export const openNewBuild = async (): Promise<void> => {
  try {
    const workers = (await navigator.serviceWorker?.getRegistrations()) ?? [];
    await Promise.allSettled(workers.map(worker => worker.update()));
  } catch {}
  location.reload();
};
