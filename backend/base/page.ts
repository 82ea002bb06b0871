import { join, normalize, sep } from 'node:path';
import { readBuild } from './build';
import { appPageHeaders } from './contentPolicy';
import {
  ASK_AGAIN,
  createFileCache,
  type FileAnswer,
  FOR_EVER,
  SHOW_AND_ASK,
  sendFile,
  typeOfFile,
} from './files';

/**
 * Answers requests that are neither for the API nor for the database; null when there is no answer. `device` is the
 * network address of whoever asks.
 */
export type Source = (
  request: Request,
  device?: string,
) => Promise<Response | null> | Response | null;

/** Built assets carry a hash of their content in their name. */
const HASHED = '/assets/';
/** The app's logo, its effects and their sounds. Text files say what the app is, and are asked for again. */
const HARDLY_CHANGES = /^(?:image|video|audio)\//;
const KEPT_BYTES = 256 * 1024 * 1024;

const HTML = 'text/html';

export const withHeaders = (answer: Response, headers: Headers): Response => {
  for (const [name, value] of headers) answer.headers.set(name, value);
  return answer;
};

export const isPage = (answer: Response): boolean =>
  answer.headers.get('Content-Type')?.startsWith(HTML) ?? false;

const notForHere = (database: string): string =>
  `This page was built for ${database}, and nobody could sign in with it here.\nStop the server and start it again with "npm start": that builds the right one.\n`;

/** The built page. `own` is the address of this server. */
export const createPageSource = (folder: string, own: string): Source => {
  const files = createFileCache(KEPT_BYTES, { isPacked: true });

  const load = async (path: string): Promise<FileAnswer | null> => {
    const location = normalize(join(folder, path));
    if (!location.startsWith(folder + sep) || path.includes('\0')) return null;
    if (location.startsWith(join(folder, HASHED))) return files(location, FOR_EVER);
    return files(location, HARDLY_CHANGES.test(typeOfFile(path)) ? SHOW_AND_ASK : ASK_AGAIN);
  };

  return async request => {
    let path: string;
    try {
      path = decodeURIComponent(new URL(request.url).pathname);
    } catch {
      return null;
    }
    const file = await load(path === '/' ? '/index.html' : path);
    const answer = file && (await sendFile(request, file));
    if (!answer || !isPage(answer)) return answer;
    const { database } = (await readBuild(folder)) ?? {};
    return database
      ? new Response(notForHere(database), {
          status: 503,
          headers: { 'Content-Type': 'text/plain; charset=utf-8', 'Cache-Control': ASK_AGAIN },
        })
      : withHeaders(answer, appPageHeaders(own, String(file.bytes)));
  };
};
