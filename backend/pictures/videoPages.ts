import { join } from 'node:path';
import { ASK_AGAIN, createFileCache, SHOW_AND_ASK, sendFile } from '../base/files';
import type { Source } from '../base/page';
import type { VideoSite } from '../football/videos/videoSite';
import type { ShownVideo } from '../football/videos/videos';
import { drawBanner } from './art';
import { createKeptPictures } from './keptPictures';
import { paint, typeFor } from './paint';
import { drawRivalry } from './rivalry';

/** The code with which an embedded player says that the channel or the country does not allow it. */
const NOT_HERE = 150;
const CLIP = '/pictures/clips/2.mp4';

/** Of the player's script and styles, packed. */
const MOST_BYTES = 1024 * 1024;

/** File name of a thumbnail -> its width. */
const THUMBS: Readonly<Record<string, number>> = { hqdefault: 480, mqdefault: 320 };

const drawThumb = ({ club, rival, score }: ShownVideo): string =>
  rival ? drawRivalry(club, rival, { score }) : drawBanner(club);

const escaped = (text: string): string =>
  text.replaceAll('&', '&amp;').replaceAll('<', '&lt;').replaceAll('"', '&quot;');

const pageOf = (title: string, body: string, error = 0): Response =>
  new Response(
    `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${escaped(title)}</title><link rel="stylesheet" href="/embed/player.css"><body data-error="${error}">${body}<script type="module" src="/embed/player.js"></script></body></html>`,
    {
      headers: {
        'Content-Type': 'text/html; charset=utf-8',
        'Cache-Control': ASK_AGAIN,
      },
    },
  );

const playerPage = (id: string, video: ShownVideo | null, isOwnPage: boolean, plays: boolean) => {
  const still = `/vi/${id}/hqdefault.jpg`;
  if (!video) {
    return pageOf('Video', '<p class="refusal">This video isn’t available any more.</p>', 100);
  }
  const title = `<p class="title" dir="auto">${escaped(video.title)}</p>`;
  if (video.refused && !isOwnPage) {
    const text = 'This video can only be watched on the video site itself.';
    const picture = `<img class="still" src="${still}" alt="">`;
    return pageOf(video.title, `${picture}${title}<p class="refusal">${text}</p>`, NOT_HERE);
  }
  const start = plays ? ' autoplay' : '';
  return pageOf(
    video.title,
    `<video src="${CLIP}" poster="${still}" controls muted playsinline${start}></video>${title}`,
  );
};

/** The season's video site: pictures, embedded player, watch pages, and whether a video may be embedded. */
export const createVideoPages = (site: () => VideoSite): Source => {
  const thumbs = createKeptPictures();
  const files = createFileCache(MOST_BYTES);
  return async (request, device) => {
    const { pathname, search, searchParams } = new URL(request.url);
    const [, folder, id = '', file = ''] =
      /^\/(vi|embed)\/([\w.-]+)(?:\/(\w+)\.jpg)?$/.exec(pathname) ?? [];

    if (folder === 'vi') {
      const video = site().find(id);
      const width = THUMBS[file];
      if (!video || !width) return null;
      const type = typeFor(request);
      const make = () => paint(drawThumb(video), { width }, type, SHOW_AND_ASK);
      const thumb = await thumbs.takeInTurn([type, pathname].join(' '), make, device);
      if (!thumb) return null;
      const answer = await sendFile(request, thumb);
      answer.headers.append('Vary', 'Accept');
      return answer;
    }
    if (folder === 'embed' && /^player\.(js|css)$/.test(id)) {
      const file = await files(join(import.meta.dirname, 'player', id), ASK_AGAIN);
      return file && sendFile(request, file);
    }
    if (folder === 'embed') {
      return playerPage(id, site().find(id), false, searchParams.get('autoplay') === '1');
    }
    if (pathname === '/watch') {
      const shown = searchParams.get('v') ?? '';
      return playerPage(shown, site().find(shown), true, true);
    }
    if (pathname !== '/oembed') return null;
    return site()
      .read(pathname + search)
      .then(
        text => new Response(text, { headers: { 'Content-Type': 'application/json' } }),
        (error: Error) => new Response(null, { status: Number(error.message.slice(-3)) }),
      );
  };
};
