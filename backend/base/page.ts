import { join, normalize, sep } from 'node:path';
import { appPageHeaders } from './contentPolicy';
import { ASK_AGAIN, createFileCache, type FileAnswer, FOR_EVER, sendFile } from './files';

/** Answers a request for something that is neither API nor database, or null when it has no answer. */
export type Source = (request: Request) => Promise<Response | null> | Response | null;

/** Built assets carry a hash of their content in their name; everything else is asked for again. */
const HASHED = '/assets/';
const KEPT_BYTES = 256 * 1024 * 1024;

const HTML = 'text/html';

export const withHeaders = (answer: Response, headers: Headers): Response => {
  for (const [name, value] of headers) answer.headers.set(name, value);
  return answer;
};

export const isPage = (answer: Response): boolean =>
  answer.headers.get('Content-Type')?.startsWith(HTML) ?? false;

/** The built page. `own` is the address of this server. */
export const createPageSource = (folder: string, own: string): Source => {
  const files = createFileCache(KEPT_BYTES, { isPacked: true });

  const load = async (path: string): Promise<FileAnswer | null> => {
    const location = normalize(join(folder, path));
    if (!location.startsWith(folder + sep) || path.includes('\0')) return null;
    const isHashed = location.startsWith(join(folder, HASHED));
    return files(location, isHashed ? FOR_EVER : ASK_AGAIN);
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
    return answer && isPage(answer)
      ? withHeaders(answer, appPageHeaders(own, String(file.bytes)))
      : answer;
  };
};
