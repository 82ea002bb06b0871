import { BUILD_ID } from './buildId';

/** Whether the server serves a different build from the one that is running here. */
export const isNewBuild = (servedId: unknown, runningId: string = BUILD_ID): boolean =>
  Boolean(servedId) && runningId !== 'dev' && String(servedId) !== runningId;

/** The build now served; null if it can't be found out. */
export const fetchServedBuild = async (now = Date.now()): Promise<string | null> => {
  try {
    const reply = await fetch(`/version.json?t=${now}`, { cache: 'no-store' });
    const served = reply.ok ? ((await reply.json()) as { id?: unknown } | null) : null;
    return typeof served?.id === 'string' ? served.id : null;
  } catch {
    return null;
  }
};

/** The file was replaced by a newer build: only an update helps, not another attempt. */
export class UpdateNeeded extends Error {}

/** Reloads into the new build, with the background worker renewed first. */
export const openNewBuild = async (): Promise<void> => {
  try {
    const workers = (await navigator.serviceWorker?.getRegistrations()) ?? [];
    await Promise.allSettled(workers.map(worker => worker.update()));
  } catch {}
  location.reload();
};
