import type { Source } from '../base/page';
import type { FindPictures } from './foundPictures';

const SIZE = 360;
const LICENCES = ['CC BY-SA 4.0', 'CC0', 'CC BY 2.0'];

const value = (text: string) => ({ value: text });

/** A public library of free pictures: its search for programs, and the page that people search on. */
export const createMediaLibrary =
  (search: FindPictures): Source =>
  request => {
    const { pathname, searchParams } = new URL(request.url);
    if (pathname === '/w/index.php') {
      const found = search(searchParams.get('search') ?? '');
      const pictures = found.map(
        ({ url, title }) =>
          `<figure><img src="${url}" width="180" alt=""><figcaption>${title}</figcaption></figure>`,
      );
      return new Response(
        `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Media library</title>
<style>body{margin:24px;font:16px/1.4 system-ui,sans-serif}main{display:flex;flex-wrap:wrap;gap:16px}figure{margin:0;width:180px}</style>
<h1>Media library</h1><main>${pictures.join('') || 'Nothing found.'}</main></html>`,
        { headers: { 'Content-Type': 'text/html; charset=utf-8' } },
      );
    }
    if (pathname !== '/w/api.php') return null;
    const text = (searchParams.get('gsrsearch') ?? '').replace(/\bfiletype:\w+/g, '');
    const most = Number(searchParams.get('gsrlimit')) || 10;
    const pages = search(text)
      .slice(0, most)
      .map(({ url, title }, place) => ({
        pageid: 7000 + place,
        index: place + 1,
        title: `File:${title}.png`,
        imageinfo: [
          {
            url,
            thumburl: url,
            thumbwidth: SIZE,
            thumbheight: SIZE,
            width: SIZE,
            height: SIZE,
            descriptionurl: url,
            extmetadata: {
              LicenseShortName: value(LICENCES[place % LICENCES.length]!),
              Artist: value('<a href="#">The season’s draughtsman</a>'),
            },
          },
        ],
      }));
    const body = pages.length
      ? { query: { pages: Object.fromEntries(pages.map(page => [page.pageid, page])) } }
      : { batchcomplete: '' };
    return Response.json(body, { headers: { 'Access-Control-Allow-Origin': '*' } });
  };
