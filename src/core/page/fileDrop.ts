/** Dropped and pasted files go into the nearest file input, as if they had been chosen there. */

/** What is known about a file; while it is being dragged, that is its type at best. */
interface FileHint {
  name?: string;
  type?: string;
}

interface DropTarget {
  container: Element;
  input: HTMLInputElement;
}

const SEARCH_LEVELS = 6;
const SEARCH_ENDS = 'html, body, main, #root';
const FILE_INPUT = 'input[type="file"]:not(:disabled)';
const TEXT_FIELD = 'textarea, input:not([type=file])';
const DIALOG = 'dialog.dialog[open]';
const READY_CLASS = 'drop-ready';
const FLASH_MS = 700;

const fits = (entry: string, name: string, type: string): boolean => {
  if (entry.startsWith('.')) return name.endsWith(entry);
  if (entry.endsWith('/*')) return type.startsWith(entry.slice(0, -1));
  return type === entry;
};

export const acceptsFile = (accept: string, { name = '', type = '' }: FileHint): boolean => {
  const entries = accept
    .split(',')
    .map(entry => entry.trim().toLowerCase())
    .filter(Boolean);
  if (!entries.length || (!name && !type)) return true;
  return entries.some(entry => fits(entry, name.toLowerCase(), type.toLowerCase()));
};

const acceptsSome = (input: HTMLInputElement, files: readonly FileHint[]): boolean =>
  files.some(file => acceptsFile(input.accept, file));

/** Returns whether the input took any of the files. */
export const putFilesIntoInput = (input: HTMLInputElement, files: readonly File[]): boolean => {
  const taken = files.filter(file => acceptsFile(input.accept, file));
  if (!taken.length) return false;
  const list = new DataTransfer();
  for (const file of input.multiple ? taken : taken.slice(0, 1)) list.items.add(file);
  input.files = list.files;
  input.dispatchEvent(new Event('change', { bubbles: true }));
  return true;
};

/** The inputs themselves are often hidden behind their buttons, so this looks at what is around them. */
const isInSight = (input: Element): boolean => !input.parentElement?.closest('[hidden]');

/** Inputs behind an open dialog are left out: a file there would replace the work in the dialog. */
const fileInputs = (level: ParentNode): HTMLInputElement[] => {
  const dialog = [...document.querySelectorAll(DIALOG)].at(-1);
  const inputs = [...level.querySelectorAll<HTMLInputElement>(FILE_INPUT)].filter(isInSight);
  return dialog ? inputs.filter(input => dialog.contains(input)) : inputs;
};

/** The levels around a node, from the inside out, with the file inputs in each. */
function* levelsAround(
  start: unknown,
): Generator<{ container: Element; inputs: HTMLInputElement[] }> {
  let level = start instanceof Element ? start : start instanceof Node ? start.parentElement : null;
  for (let step = 0; level && step < SEARCH_LEVELS; step += 1) {
    if (level.matches(SEARCH_ENDS)) return;
    const inputs = level.matches(FILE_INPUT) ? [level as HTMLInputElement] : fileInputs(level);
    if (inputs.length) yield { container: level, inputs };
    level = level.parentElement;
  }
}

export const findFileInput = (element: unknown): HTMLInputElement | null => {
  for (const { inputs } of levelsAround(element)) return inputs[0] ?? null;
  return null;
};

/** The nearest level with file inputs decides: if none of them takes the files, nothing does. */
export const findDropTarget = (element: unknown, files: readonly FileHint[]): DropTarget | null => {
  for (const { container, inputs } of levelsAround(element)) {
    const input = inputs.find(candidate => acceptsSome(candidate, files));
    return input ? { container, input } : null;
  }
  return null;
};

const carriesFiles = (data: DataTransfer | null): data is DataTransfer =>
  data?.types.includes('Files') ?? false;

const draggedFiles = (data: DataTransfer): FileHint[] => {
  const items = [...data.items].filter(item => item.kind === 'file');
  return items.length ? items.map(({ type }) => ({ type })) : [{}];
};

const pastedFiles = (data: DataTransfer | null): File[] => {
  if (!data) return [];
  if (data.files.length) return [...data.files];
  return [...data.items].flatMap(item => (item.kind === 'file' && item.getAsFile()) || []);
};

/** Copied table cells come with a picture of themselves. A copied picture or file never has both kinds of text. */
const isMeantAsText = ({ target, clipboardData }: ClipboardEvent): boolean =>
  target instanceof Element &&
  target.matches(TEXT_FIELD) &&
  ['text/plain', 'text/html'].every(type => clipboardData?.types.includes(type));

const onlyTargetOf = (doc: Document, files: readonly FileHint[]): DropTarget | null => {
  const [input, ...others] = fileInputs(doc).filter(candidate => acceptsSome(candidate, files));
  const container = input?.parentElement;
  return input && container && !others.length ? { container, input } : null;
};

/** Returns the way to stop. */
export const installFileDropPaste = (win: Window = window): (() => void) => {
  const doc = win.document;
  let lastTouched: EventTarget | null = null;
  let highlighted: Element | null = null;
  let flash: ReturnType<typeof setTimeout> | undefined;

  const highlight = (container: Element | null): void => {
    clearTimeout(flash);
    if (container === highlighted) return;
    highlighted?.classList.remove(READY_CLASS);
    container?.classList.add(READY_CLASS);
    highlighted = container;
  };

  const touch = ({ target }: Event): void => {
    lastTouched = target;
  };

  const dragOver = (event: DragEvent): void => {
    const data = event.dataTransfer;
    if (!carriesFiles(data)) return;
    event.preventDefault();
    const target = findDropTarget(event.target, draggedFiles(data));
    data.dropEffect = target ? 'copy' : 'none';
    highlight(target?.container ?? null);
  };

  const dragLeave = ({ relatedTarget }: DragEvent): void => {
    if (!relatedTarget) highlight(null);
  };

  const drop = (event: DragEvent): void => {
    const data = event.dataTransfer;
    if (!carriesFiles(data)) return;
    event.preventDefault();
    highlight(null);
    const files = [...data.files];
    const target = findDropTarget(event.target, files);
    if (target) putFilesIntoInput(target.input, files);
  };

  const paste = (event: ClipboardEvent): void => {
    const files = pastedFiles(event.clipboardData);
    if (!files.length || isMeantAsText(event)) return;
    const near = lastTouched instanceof Node && lastTouched.isConnected ? lastTouched : null;
    const target = findDropTarget(near, files) ?? onlyTargetOf(doc, files);
    if (!target || !putFilesIntoInput(target.input, files)) return;
    event.preventDefault();
    highlight(target.container);
    flash = setTimeout(() => highlight(null), FLASH_MS);
  };

  const listeners: [string, (event: never) => void, boolean?][] = [
    ['pointerdown', touch, true],
    ['focusin', touch, true],
    ['dragover', dragOver],
    ['dragleave', dragLeave],
    ['drop', drop],
    ['paste', paste],
  ];
  for (const [event, listener, capture] of listeners) {
    win.addEventListener(event, listener as EventListener, capture);
  }
  return () => {
    for (const [event, listener, capture] of listeners) {
      win.removeEventListener(event, listener as EventListener, capture);
    }
    highlight(null);
  };
};
