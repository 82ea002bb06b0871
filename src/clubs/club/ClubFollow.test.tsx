// @vitest-environment happy-dom
import { render } from 'preact';
import { act } from 'preact/test-utils';
import { afterEach, expect, test, vi } from 'vitest';
import { ClubFollow } from './ClubFollow';

const ALL = { goals: true, trovalo: true, fulltime: true };
const setFollow = vi.fn();

const show = (follows: object = {}, teamId: number | string = 57) =>
  act(() =>
    render(
      <ClubFollow repo={{ setFollow }} name="Ann" user={{ follows } as never} teamId={teamId} />,
      document.body,
    ),
  );
const main = () => document.querySelector('button')!;
const press = () => act(async () => main().click());
/** Lets an answer arrive and be drawn. */
const after = (answer: () => void) =>
  act(async () => {
    answer();
    await new Promise(done => setTimeout(done));
  });
/** Answers the writes by hand, in any order. */
const answers = () => {
  const writes: { done(): void; refuse(reason?: string): void }[] = [];
  setFollow.mockImplementation(
    () =>
      new Promise<void>((done, fail) =>
        writes.push({ done, refuse: reason => fail(new Error(reason)) }),
      ),
  );
  return writes;
};

afterEach(() => {
  act(() => render(null, document.body));
  setFollow.mockReset();
});

test('an older press that is refused late takes nothing back', async () => {
  const writes = answers();
  show();
  await press();
  await press();
  await press();
  expect(setFollow.mock.calls).toEqual([
    ['Ann', 57, ALL],
    ['Ann', 57, null],
    ['Ann', 57, ALL],
  ]);
  await after(() => writes[1]!.refuse());
  expect([main().textContent, document.querySelector('[role=alert]')]).toEqual([
    'Following ✓',
    null,
  ]);

  await after(() => writes[2]!.refuse());
  expect(main().textContent).toBe('Follow');
  expect(document.querySelector('[role=alert]')?.textContent).toBe(
    'Could not save. Check your connection.',
  );
});

test('a club whose id can’t be stored can’t be followed', () => {
  show({}, 'a.b');
  expect(document.body.textContent).toBe('');
});
