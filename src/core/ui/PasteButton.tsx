import { useEffect, useRef, useState } from 'preact/hooks';
import { findFileInput, putFilesIntoInput } from '../page/fileDrop';

const NOTE_MS = 3500;
const PASTABLE = /^(?:image|audio|video)\//;

/** For types whose second half isn't the usual file extension. */
const EXTENSIONS: Readonly<Record<string, string>> = {
  'image/jpeg': 'jpg',
  'audio/mpeg': 'mp3',
};

const NOTES = {
  noInput: 'Nothing to paste into here.',
  unable: 'This browser cannot read the clipboard: click the upload area and press Ctrl+V.',
  empty: 'Copy a picture or a file first, then press Paste.',
  done: 'Pasted ✓',
  refused: 'That kind of file is not accepted here.',
  denied: 'Allow clipboard access when the browser asks, or press Ctrl+V.',
  failed: 'Could not read the clipboard: click the upload area and press Ctrl+V.',
} as const;

type ReadClipboard = () => Promise<readonly Pick<ClipboardItem, 'types' | 'getType'>[]>;

const pageClipboard = (): ReadClipboard | undefined => {
  const clipboard = globalThis.navigator?.clipboard;
  return clipboard?.read && (() => clipboard.read());
};

const fileFrom = async (item: Pick<ClipboardItem, 'types' | 'getType'>): Promise<File[]> => {
  const type = item.types.find(candidate => PASTABLE.test(candidate));
  if (!type) return [];
  const extension = EXTENSIONS[type] ?? type.split('/')[1] ?? 'bin';
  return [new File([await item.getType(type)], `pasted.${extension}`, { type })];
};

const pasteNear = async (
  button: Element | null,
  read: ReadClipboard | undefined,
): Promise<keyof typeof NOTES> => {
  const input = findFileInput(button);
  if (!input) return 'noInput';
  if (!read) return 'unable';
  try {
    const files = (await Promise.all((await read()).map(fileFrom))).flat();
    if (!files.length) return 'empty';
    return putFilesIntoInput(input, files) ? 'done' : 'refused';
  } catch (error) {
    const { name, message } = (error ?? {}) as Partial<Error>;
    return /denied|notallowed/i.test(`${name} ${message}`) ? 'denied' : 'failed';
  }
};

interface Props {
  label?: string;
  read?: ReadClipboard;
}

/** Puts a copied picture, sound or video into the nearest file input. */
export function PasteButton({ label = '📋 Paste', read = pageClipboard() }: Props) {
  const button = useRef<HTMLButtonElement>(null);
  const [note, show] = useState<{ text: string }>();
  useEffect(() => {
    if (!note) return;
    const timer = setTimeout(() => show(undefined), NOTE_MS);
    return () => clearTimeout(timer);
  }, [note]);

  return (
    <>
      <button
        ref={button}
        type="button"
        class="btn small"
        onClick={async () => show({ text: NOTES[await pasteNear(button.current, read)] })}
      >
        {label}
      </button>
      <span class="small muted" role="status">
        {note?.text}
      </span>
    </>
  );
}
