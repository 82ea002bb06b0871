import { readFile } from 'node:fs/promises';
import { ASK_AGAIN, type FileAnswer, fileAnswer, sendFile, typeOfFile } from '../base/files';
import type { Source } from '../base/page';

/** The picture editor that the photo review opens in a frame: one page with its script and styles. */
const FILES: Readonly<Record<string, string>> = {
  '/editor': 'editor.html',
  '/editor/editor.js': 'editor.js',
  '/editor/editor.css': 'editor.css',
};

const read = async (name: string): Promise<FileAnswer> => {
  const bytes = await readFile(new URL(`editor/${name}`, import.meta.url));
  return fileAnswer(bytes, typeOfFile(name), ASK_AGAIN);
};

export const editorPage: Source = async request => {
  const name = FILES[new URL(request.url).pathname];
  return name ? sendFile(request, await read(name)) : null;
};
