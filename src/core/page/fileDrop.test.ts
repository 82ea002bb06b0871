// @vitest-environment happy-dom
import { expect, test } from 'vitest';
import { acceptsFile, findDropTarget, installFileDropPaste } from './fileDrop';

const HEIC = { name: 'a.heic', type: 'image/heic' };
const PNG = { name: 'CREST.PNG', type: '' };

test.each([
  ['image/*', HEIC, true],
  ['.png, .jpg', PNG, true],
  ['audio/mpeg', HEIC, false],
  ['', HEIC, true],
  ['image/png', {}, true], // its type isn't known yet
])('an input for "%s" takes %o: %s', (accept, file, taken) => {
  expect(acceptsFile(accept, file)).toBe(taken);
});

const targetFrom = (html: string): string | undefined => {
  document.body.innerHTML = html;
  return findDropTarget(document.querySelector('i'), [HEIC])?.input.id;
};

test.each([
  [
    'the first that takes it',
    '<p><i></i><input type=file accept=audio/*><input type=file id=b></p>',
    'b',
  ],
  [
    'none beyond a level that refuses',
    '<div><p><i></i><input type=file accept=audio/*></p><input type=file id=b></div>',
    undefined,
  ],
  [
    'one past a disabled level',
    '<div><p><i></i><input type=file disabled></p><input type=file id=b></div>',
    'b',
  ],
  [
    'one past a card that the search hides',
    '<div><i></i><p hidden><input type=file id=a hidden></p><p><input type=file id=b hidden></p></div>',
    'b',
  ],
  [
    'none behind an open dialog',
    '<div><input type=file id=b><dialog class=dialog open><i></i></dialog></div>',
    undefined,
  ],
  [
    'none outside the main area',
    '<div><input type=file id=b><main><i></i></main></div>',
    undefined,
  ],
])('finds %s', (_, html, id) => {
  expect(targetFrom(html)).toBe(id);
});

test.each([
  ['a copied picture', ['text/html', 'Files'], 1],
  ['table cells with their picture', ['text/plain', 'text/html', 'Files'], 0],
])('pasting %s into a text field', (_, types, taken) => {
  document.body.innerHTML = '<p><textarea></textarea><input type=file></p>';
  const stop = installFileDropPaste();
  const clipboardData = { types, files: [new File([], 'a.png', { type: 'image/png' })] };
  const event = Object.assign(new Event('paste', { bubbles: true }), { clipboardData });
  document.querySelector('textarea')!.dispatchEvent(event);
  stop();
  expect(document.querySelector('input')!.files).toHaveLength(taken);
});
