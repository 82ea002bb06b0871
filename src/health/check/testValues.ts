import type { WriteOptions } from '../../core/database/quietWrite';
import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { fail } from './answers';
import type { CheckAnswer, CheckContext } from './check';

/** Values that a check writes and takes away again. */

export const testText = (): string => `check ${Date.now()}`;

/** What an earlier run, or somebody else's, has left behind is nothing that anybody wants back. */
const isLeftover = (value: unknown): boolean =>
  typeof value === 'string' && /^check \d+$/.test(value);

export interface TestValue {
  path: string;
  value: unknown;
  /** What stood there; nothing when missing. */
  before?: unknown;
}

type Probe = Pick<CheckContext['services']['probe'], 'set'>;

/**
 * Writes the values, looks at them, and leaves the places as they were, whatever happens in between. A write
 * that nobody answered may still arrive, so it is taken back too.
 */
export const withTestValues = async (
  probe: Probe,
  values: readonly TestValue[],
  look: () => Promise<CheckAnswer>,
  options?: WriteOptions,
): Promise<CheckAnswer> => {
  const written: TestValue[] = [];
  const work = async (): Promise<CheckAnswer> => {
    for (const test of values) {
      written.push(test);
      try {
        await probe.set(test.path, test.value, options);
      } catch (error) {
        if (isPermissionDenied(error)) written.pop();
        throw error;
      }
    }
    return look();
  };
  const outcome = await work().then(
    answer => ({ answer }),
    (error: unknown) => ({ error }),
  );
  for (const { path, before = null } of written) {
    try {
      await probe.set(path, before, options);
    } catch {
      return fail(
        `${path}: the test value could not be taken back`,
        'Send me this report: that place has to be put right by hand.',
      );
    }
  }
  if ('error' in outcome) throw outcome.error;
  return outcome.answer;
};

/** Whether the person may write at this place. Fails only when the test value stays there; a refusal throws. */
export const probeWrite = async (
  { services: { probe } }: CheckContext,
  place: string,
  options?: WriteOptions,
): Promise<CheckAnswer> => {
  const path = `${place}/__check`;
  const stored = await probe.get(path);
  const before = isLeftover(stored) ? null : stored;
  return withTestValues(
    probe,
    [{ path, value: testText(), before }],
    async () => ({ status: 'pass' }),
    options,
  );
};
