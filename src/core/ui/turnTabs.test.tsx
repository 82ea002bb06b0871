// @vitest-environment happy-dom
import { render } from 'preact';
import { afterEach, expect, test } from 'vitest';
import { turnTabs } from './turnTabs';

afterEach(() => render(null, document.body));

test.each([
  ['ArrowRight', 'b', 'c'],
  ['ArrowRight', 'c', 'a'],
  ['ArrowLeft', 'a', 'c'],
  ['Home', 'c', 'a'],
  ['End', 'a', 'c'],
  ['Enter', 'b', null],
  ['Alt+ArrowLeft', 'b', null],
])('%s on tab %s opens %s', (keys, from, to) => {
  const [key, held] = keys.split('+').reverse();
  let opened: string | null = null;
  render(
    <div role="tablist" onKeyDown={turnTabs}>
      {['a', 'b', 'c'].map(id => (
        <button key={id} id={id} type="button" role="tab" onClick={() => (opened = id)} />
      ))}
    </div>,
    document.body,
  );
  const tab = document.getElementById(from)!;
  tab.focus();
  tab.dispatchEvent(
    new KeyboardEvent('keydown', { key, altKey: held === 'Alt', bubbles: true, cancelable: true }),
  );
  expect([opened, document.activeElement?.id]).toEqual([to, to ?? from]);
});
