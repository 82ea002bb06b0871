import { videoSite, videoWatchUrl } from '../../providers/videoSite';

/** How the site answers for a video that it shows nowhere else. */
const REFUSALS: readonly number[] = [401, 403, 404];

/** Asks the video site whether a video may play inside other pages. Without an answer it may. */
export const checkEmbeddable = async (id: string, signal?: AbortSignal): Promise<boolean> => {
  const query = new URLSearchParams({ url: videoWatchUrl(id), format: 'json' });
  try {
    const { status } = await fetch(`${videoSite.pages}/oembed?${query}`, { signal });
    return !REFUSALS.includes(status);
  } catch {
    return true;
  }
};
