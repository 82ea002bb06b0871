import { readFile, stat } from 'node:fs/promises';
import { join, normalize, sep } from 'node:path';
import { ASK_AGAIN, type FileAnswer, FOR_EVER, fileAnswer, sendFile, typeOfFile } from './files';

/** Answers a request for something that is neither API nor database, or null when it has no answer. */
export type Source = (request: Request) => Promise<Response | null> | Response | null;

/** Built assets carry a hash of their content in their name; everything else is asked for again. */
const HASHED = '/assets/';

/** The built page. */
export const createPageSource = (folder: string): Source => {
  const files = new Map<string, { changed: number; file: FileAnswer }>();

  const load = async (path: string): Promise<FileAnswer | null> => {
    const location = normalize(join(folder, path));
    if (!location.startsWith(folder + sep) || path.includes('\0')) return null;
    const found = await stat(location).catch(() => null);
    if (!found?.isFile()) return null;
    const known = files.get(path);
    if (known?.changed === found.mtimeMs) return known.file;
    const cacheControl = path.startsWith(HASHED) ? FOR_EVER : ASK_AGAIN;
    const file = fileAnswer(await readFile(location), typeOfFile(path), cacheControl);
    files.set(path, { changed: found.mtimeMs, file });
    return file;
  };

  return async request => {
    let path: string;
    try {
      path = decodeURIComponent(new URL(request.url).pathname);
    } catch {
      return null;
    }
    const file = await load(path === '/' ? '/index.html' : path);
    return file && sendFile(request, file);
  };
};
