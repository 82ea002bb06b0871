import type { Source } from '../base/page';

const ADDRESS = /^\/news\/[\w-]{1,60}$/;

const PAGE = `<!doctype html><html lang="en"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>Trovalo news</title>
<style>body{margin:0;min-height:100vh;display:grid;place-items:center;background:#060b1c;color:#f0f4ff;font:18px/1.5 system-ui,sans-serif;text-align:center}p{max-width:30ch;padding:24px}</style>
<p>This story is as invented as the season it is about.</p></html>`;

/** Where the headlines and the clubs' links lead. */
export const newsPages: Source = request =>
  ADDRESS.test(new URL(request.url).pathname)
    ? new Response(PAGE, { headers: { 'Content-Type': 'text/html; charset=utf-8' } })
    : null;
