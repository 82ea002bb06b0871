import type { VideoSrc } from '../../providers/matchVideos';

const HLS_TYPE = 'application/vnd.apple.mpegurl';

/** Lets a video element play a file or a stream. Answers a function that ends it. */
export const attachVideo = (
  element: HTMLVideoElement,
  { kind, url }: Exclude<VideoSrc, { kind: 'youtube' }>,
  onFail: () => void,
): (() => void) => {
  if (kind === 'file' || element.canPlayType(HLS_TYPE)) {
    element.src = url;
    return () => {
      // Otherwise the rest of the file would still be loaded.
      element.removeAttribute('src');
      element.load();
    };
  }
  let isWanted = true;
  let destroy = (): void => {};
  import('hls.js/light').then(
    ({ default: Hls }) => {
      if (!isWanted) return;
      if (!Hls.isSupported()) return onFail();
      // A worker would have to start from an address that the page's security rules refuse.
      const player = new Hls({ enableWorker: false });
      destroy = () => player.destroy();
      player.on(Hls.Events.ERROR, (_, { fatal }) => fatal && onFail());
      player.loadSource(url);
      player.attachMedia(element);
    },
    () => isWanted && onFail(),
  );
  return () => {
    isWanted = false;
    try {
      destroy();
    } catch {}
  };
};
