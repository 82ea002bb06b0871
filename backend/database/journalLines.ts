import { copyFile, type FileHandle, open } from 'node:fs/promises';
import { putNode, type TreeNode, toNode } from '../../src/domain/base/jsonTree';
import { nodeText } from './nodes';

/** A new value at one place of the tree. */
export interface Put {
  steps: readonly string[];
  node: TreeNode | null;
}

const LINE_END = 10;
/** Bytes that are read at once. */
const PIECE = 1024 * 1024;
/** In the name of a copy with lines that could not be read. */
export const DAMAGED = '.damaged-';
/** A fresh copy holds one line for each node this deep: small lines, quickly read. */
const SNAPSHOT_DEPTH = 3;

/** One line: path and value of each put. All of them count, or, torn in the middle, none. */
export const lineOf = (puts: readonly Put[]): string =>
  `[${puts.map(({ steps, node }) => `${JSON.stringify(steps.join('/'))},${nodeText(node)}`).join(',')}]\n`;

/** Earlier versions took this key from anybody. It goes, and what stands around it stays. */
const NO_KEY = 'hasOwnProperty';

const readLine = (line: string): Put[] => {
  const isClean = !line.includes(NO_KEY);
  const fields: unknown[] = isClean
    ? JSON.parse(line)
    : JSON.parse(line, (key, value) => (key === NO_KEY ? undefined : value));
  const puts: Put[] = [];
  for (let place = 0; place < fields.length; place += 2) {
    const steps = String(fields[place]).split('/').filter(Boolean);
    if (isClean || !steps.includes(NO_KEY)) puts.push({ steps, node: toNode(fields[place + 1]) });
  }
  return puts;
};

export function* snapshotLines(
  node: TreeNode | null,
  steps: readonly string[] = [],
): Generator<string> {
  if (node instanceof Map && steps.length < SNAPSHOT_DEPTH) {
    for (const [key, child] of [...node]) yield* snapshotLines(child, [...steps, key]);
  } else if (node !== null) {
    yield lineOf([{ steps, node }]);
  }
}

/** The lines of a file, which may be longer than anything that fits into memory. What stands after the last is left out. */
async function* readLines(file: FileHandle): AsyncGenerator<Buffer> {
  let pieces: Buffer[] = [];
  for await (const piece of file.createReadStream({ autoClose: false, highWaterMark: PIECE })) {
    let start = 0;
    for (let end = piece.indexOf(LINE_END); end >= 0; end = piece.indexOf(LINE_END, start)) {
      yield Buffer.concat([...pieces, piece.subarray(start, end)]);
      pieces = [];
      start = end + 1;
    }
    pieces.push(piece.subarray(start));
  }
}

/** Reads the tree back. What a crash left half written at the end is cut off. */
export const loadJournal = async (
  path: string,
): Promise<{ root: TreeNode | null; isDamaged: boolean }> => {
  const file = await open(path, 'r+');
  let root: TreeNode | null = null;
  let whole = 0;
  let unreadable = 0;
  try {
    for await (const line of readLines(file)) {
      try {
        for (const { steps, node } of readLine(line.toString())) root = putNode(root, steps, node);
      } catch {
        unreadable += 1;
      }
      whole += line.length + 1;
    }
    if (unreadable) {
      const copy = `${path}${DAMAGED}${Date.now()}`;
      await copyFile(path, copy);
      console.warn(
        `${unreadable} damaged lines were skipped; the file as found is kept as ${copy}`,
      );
    }
    if (whole < (await file.stat()).size) await file.truncate(whole);
  } finally {
    await file.close();
  }
  return { root, isDamaged: unreadable > 0 };
};
