/*
 * Finds pictures of players in two places and brings both answers into one shape, `FoundPicture`.
 * `searchPictures` picks the way: football sources are asked through the app's own server with the
 * user's sign-in, the free library directly from the browser. Replies are read as unknown data,
 * and an item that lacks a secure link is dropped without failing the rest. Errors are passed up
 * to the caller, which shows their message.
 */
import { LOCAL_BACKEND_ORIGIN } from '../../../core/database/backendConfig';
import { askServer, failureOf, type ServerAnswer } from '../../../core/session/server';
import { isRecord } from '../../../domain/base/isRecord';
import { isSecureLink } from '../../../domain/base/links';

/** Where editors look for pictures outside the app's own data. On one machine, the backend stands in for it. */
const LIBRARY =
  import.meta.env.VITE_MEDIA_LIBRARY_URL || LOCAL_BACKEND_ORIGIN || 'https://commons.wikimedia.org';
const IMAGE_SEARCH = import.meta.env.VITE_IMAGE_SEARCH_URL || 'https://www.google.com/search';

export const PICTURE_SOURCES = [
  ['football', '⚽ Football sources'],
  ['commons', '🆓 Free (Wikimedia)'],
] as const;
export type PictureSource = (typeof PICTURE_SOURCES)[number][0];

export interface FoundPicture {
  title: string;
  /** Shown in the list. */
  thumb: string;
  /** Stored when the picture is used. */
  url: string;
  /**
   * For pictures from the app's server this holds the name of the source, not a licence.
   */
  license: string;
  author?: string;
  /**
   * This and the fields below are filled for library pictures only; those from the app's server
   * come without them.
   */
  full?: string;
  w?: number;
  h?: number;
  page?: string;
}

const MOST = 12;
const MAX_TEXT = 80;
const THUMB_PX = 400;

/** Licences under which a picture may be shown here. */
export const FREE_LICENCE_RE = /^(?:CC0|CC[ -]BY|Public domain|PD|Attribution)/i;
const BITMAP_TITLE = /\.(?:jpe?g|png|webp)$/i;

/**
 * Quotes and colons are among the characters turned into spaces, so typed text cannot add a search
 * keyword like the `filetype:` that is appended here. Letters of every script stay, with their
 * accents, as do digits, dots, apostrophes and hyphens.
 */
export const commonsQueryUrl = (text: string, n = MOST): string => {
  const words = text
    .replace(/[^\p{L}\p{M}\p{N} .'-]/gu, ' ')
    .replace(/\s+/g, ' ')
    .trim()
    .slice(0, MAX_TEXT);
  // `origin: '*'` asks MediaWiki for an answer that a page on another site may read without a
  // login, and namespace 6 holds the files.
  const query = new URLSearchParams({
    action: 'query',
    format: 'json',
    origin: '*',
    generator: 'search',
    gsrnamespace: '6',
    // Half of the results may be under another licence.
    gsrlimit: String(2 * n),
    gsrsearch: `${words} filetype:bitmap`,
    prop: 'imageinfo',
    iiprop: 'url|extmetadata|size',
    iiurlwidth: String(THUMB_PX),
  });
  return `${LIBRARY}/w/api.php?${query}`;
};

/**
 * Turns a piece of HTML into one short line: `<a href="x">Ann &amp; Bo</a>` becomes `Ann & Bo`.
 * Tags go first, and `&amp;` is the only entity that is decoded.
 */
const plainText = (value: unknown): string =>
  String(value ?? '')
    .replace(/<[^>]*>/g, '')
    .replace(/&amp;/g, '&')
    .replace(/\s+/g, ' ')
    .trim()
    .slice(0, MAX_TEXT);

/**
 * Gives undefined for anything that is not a record, so calls can be nested along a path without
 * checking each level.
 */
const child = (value: unknown, key: string): unknown => (isRecord(value) ? value[key] : undefined);

/**
 * Returns a list of one or none, so that `flatMap` leaves out unusable pages.
 */
const readPage = (page: unknown): FoundPicture[] => {
  const title = String(child(page, 'title') ?? '');
  const infos = child(page, 'imageinfo');
  const info: unknown = Array.isArray(infos) ? infos[0] : null;
  if (!isRecord(info) || !isSecureLink(info.thumburl) || !BITMAP_TITLE.test(title)) return [];
  const detail = (name: string): string => plainText(child(child(info.extmetadata, name), 'value'));
  const license = detail('LicenseShortName');
  // A page without a licence text fails this test as well, so an unknown licence counts as not
  // free.
  if (!FREE_LICENCE_RE.test(license)) return [];
  return [
    {
      title: plainText(title).replace(/^File:/, ''),
      thumb: info.thumburl,
      url: info.thumburl,
      full: String(info.url ?? ''),
      w: Number(info.thumbwidth ?? info.width),
      h: Number(info.thumbheight ?? info.height),
      license,
      author: detail('Artist'),
      page: String(info.descriptionurl ?? ''),
    },
  ];
};

/** The freely licensed pictures of the library's answer, the best hit first. */
export const parseCommonsReply = (reply: unknown, n = MOST): FoundPicture[] => {
  const pages = child(child(reply, 'query'), 'pages');
  const placeOf = (page: unknown): number => Number(child(page, 'index') ?? 0);
  // The pages come as an object whose own order says nothing about rank, so they are sorted by
  // `index`. The cut comes last: unusable pages do not use up places, and 24 requested results can
  // still fill the 12.
  return Object.values(isRecord(pages) ? pages : {})
    .sort((a, b) => placeOf(a) - placeOf(b))
    .flatMap(readPage)
    .slice(0, n);
};

/** Pages where people can search for themselves, copy a picture, and paste it here. */
export const pictureSearchLinks = (
  name: string,
  club: string,
): readonly (readonly [label: string, address: string])[] => {
  // The club and the word "football" narrow the web search only; the library is searched by the
  // name alone.
  const words = `${name} ${club} football`.replace(/\s+/g, ' ').trim();
  return [
    ['Google Images', `${IMAGE_SEARCH}?${new URLSearchParams({ tbm: 'isch', q: words })}`],
    [
      'Wikimedia Commons',
      `${LIBRARY}/w/index.php?${new URLSearchParams({ search: name, ns6: '1' })}`,
    ],
  ];
};

/** Asks the app's server and leaves the answer to the caller. Without one, it throws the platform's own error. */
export const fetchWithIdToken = async (address: string): Promise<ServerAnswer> => {
  // Keeps the error of the request itself, so that it can be thrown below when the answer has no
  // status.
  let failure: Error | undefined;
  const answer = await askServer(address, {
    request: (url, init) =>
      fetch(url, init).catch(error => {
        failure = error;
        throw error;
      }),
  });
  // Only a 401 without a body gets this hint. One with a body goes back to the caller, which takes
  // the reason from the answer.
  if (answer.status === 401 && !answer.body) {
    throw new Error('Press "Sign in securely" in Settings first.');
  }
  // No status means that no response came. `fetch` reports a network failure as a TypeError, which
  // is passed on unchanged; in other cases the words come from `failureOf`.
  if (!answer.status) throw failure instanceof TypeError ? failure : new Error(failureOf(answer));
  return answer;
};

interface Found {
  list: FoundPicture[];
  note: string;
}

/**
 * The link to store is required, the small picture is not: without a secure `thumb` the list shows
 * the full link instead.
 */
const readServerPicture = (item: unknown): FoundPicture[] => {
  if (!isRecord(item) || !isSecureLink(item.url)) return [];
  const { url, thumb, title, source, author } = item;
  return [
    {
      url,
      thumb: isSecureLink(thumb) ? thumb : url,
      title: String(title ?? ''),
      license: String(source ?? ''),
      ...(author ? { author: String(author) } : {}),
    },
  ];
};

const searchServer = async (text: string, club: string): Promise<Found> => {
  const query = `src=football&q=${encodeURIComponent(text)}&club=${encodeURIComponent(club)}`;
  const answer = await fetchWithIdToken(`/api/image-search?${query}`);
  const { ok, body } = answer;
  // Both the HTTP status and the `ok` in the body must agree, because a delivered answer can still
  // report a failed search.
  if (!ok || body?.ok !== true) throw new Error(failureOf(answer));
  const list = Array.isArray(body.list) ? body.list.flatMap(readServerPicture) : [];
  return { list, note: String(body.note ?? '') };
};

export type FetchJson = (address: string) => Promise<unknown>;

/**
 * Goes without cookies, as browsers refuse an answer open to all origins when the request carried
 * credentials.
 */
const fetchOpenly: FetchJson = async address =>
  (await fetch(address, { credentials: 'omit' })).json();

/** If it fails, the error has the words for the screen. */
export const searchPictures = async (
  source: PictureSource,
  text: string,
  club: string,
  fetchJson: FetchJson = fetchOpenly,
): Promise<Found> =>
  source === 'football'
    ? searchServer(text, club)
    : { list: parseCommonsReply(await fetchJson(commonsQueryUrl(text))), note: '' };
