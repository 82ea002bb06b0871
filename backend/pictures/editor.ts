import { join } from 'node:path';
import { ASK_AGAIN, createFileCache, sendFile } from '../base/files';
import type { Source } from '../base/page';

/** The picture editor that the photo review opens in a frame: one page with its script and styles. */
const FILES: Readonly<Record<string, string>> = {
  '/editor': 'editor.html',
  '/editor/editor.js': 'editor.js',
  '/editor/editor.css': 'editor.css',
};

const MOST_BYTES = 1024 * 1024;
/** Packed once, and not for each of the hundreds that anybody can ask for. */
const files = createFileCache(MOST_BYTES);

export const editorPage: Source = async request => {
  const name = FILES[new URL(request.url).pathname];
  const file = name && (await files(join(import.meta.dirname, 'editor', name), ASK_AGAIN));
  return file ? sendFile(request, file) : null;
};
