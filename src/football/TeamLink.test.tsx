// @vitest-environment happy-dom
import { render } from 'preact';
import { expect, test, vi } from 'vitest';
import { TeamLink } from './TeamLink';

test.each([
  [86, '#/clubs/86'],
  [0, '#/clubs/0'],
  ['al ahly/2', '#/clubs/al%20ahly%2F2'],
  ['', null],
  [undefined, null],
])('a team with the id %s leads to %s', (id, address) => {
  render(<TeamLink id={id}>Crest</TeamLink>, document.body);
  expect(document.body.textContent).toBe('Crest');
  expect(document.querySelector('a')?.getAttribute('href') ?? null).toBe(address);
});

test('a press stays with the link, and tells the dialog around it', () => {
  const [onGo, onRow] = [vi.fn(), vi.fn()];
  render(
    // biome-ignore lint/a11y: what a row does around a link is the point here.
    <div onClick={onRow}>
      <TeamLink id={86} name="Real Madrid" onGo={onGo}>
        Real
      </TeamLink>
    </div>,
    document.body,
  );
  document.querySelector<HTMLElement>('[aria-label="Open Real Madrid club page"]')!.click();
  expect(onGo).toHaveBeenCalledOnce();
  expect(onRow).not.toHaveBeenCalled();
});
