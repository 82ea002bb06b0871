import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { fail } from './answers';
import type { CheckAnswer, CheckContext } from './check';

/** Values that a check writes and takes away again. */

export const testText = (): string => `check ${Date.now()}`;

/** What an earlier run, or somebody else's, has left behind is nothing that anybody wants back. */
const isLeftover = (value: unknown): boolean =>
  typeof value === 'string' && /^check \d+$/.test(value);

interface TestValue {
  path: string;
  value: unknown;
  /** What stood there; nothing when missing. */
  before?: unknown;
}

type Services = CheckContext['services'];
type Probe = Pick<Services['probe'], 'set'> & Partial<Pick<Services['probe'], 'leave'>>;
type Outcome = PromiseSettledResult<unknown>;

/** The database answers with a code. Without one nobody knows: the write may still arrive. */
const wasRefused = (outcome: Outcome): boolean =>
  outcome.status === 'rejected' && Boolean((outcome.reason as { code?: unknown } | null)?.code);

const throwFailure = (outcomes: readonly Outcome[]): void => {
  const failure = outcomes.find(({ status }) => status === 'rejected');
  if (failure) throw (failure as PromiseRejectedResult).reason;
};

const notTakenBack = (path: string): CheckAnswer =>
  fail(
    `${path}: the test value could not be taken back`,
    'Send me this report: that place has to be put right by hand.',
  );

/**
 * Writes the values, looks at them, and leaves the places as they were, whatever happens in between, also when the
 * page is closed. The line keeps the order of what is sent: `look` may ask at once, or wait until all is saved.
 */
export const withTestValues = async (
  probe: Probe,
  values: readonly TestValue[],
  look: (saved: Promise<unknown>) => Promise<CheckAnswer>,
): Promise<CheckAnswer> => {
  const writes = values.map(({ path, value }) => probe.set(path, value));
  const left = values.map(({ path, before = null }) => probe.leave?.(path, before));
  const saved = Promise.all(writes);
  saved.catch(() => {});
  const [[seen], written] = await Promise.all([
    Promise.allSettled([look(saved)]),
    Promise.allSettled(writes),
  ]);
  const there = values.filter((_, at) => !wasRefused(written[at]!));
  const restoring = there.map(({ path, before = null }) => probe.set(path, before));
  for (const takeBack of left) takeBack?.();
  const restored = await Promise.allSettled(restoring);
  const stuck = there.find((_, at) => wasRefused(restored[at]!));
  if (stuck) return notTakenBack(stuck.path);
  throwFailure([...written, seen, ...restored]);
  return (seen as PromiseFulfilledResult<CheckAnswer>).value;
};

/** What stands where `probeWrite` writes. Who may not even read it hears so when he writes. */
export const readTestPlace = async (
  { services: { probe } }: CheckContext,
  place: string,
): Promise<unknown> => {
  try {
    const stored = await probe.get(`${place}/__check`);
    return isLeftover(stored) ? null : stored;
  } catch (error) {
    if (isPermissionDenied(error)) return null;
    throw error;
  }
};

/**
 * Whether the person may write at this place. The old value leaves together with the test value, so that this one never
 * stays alone. Fails only when it stays all the same; a refusal throws.
 */
export const probeWrite = async (
  ctx: CheckContext,
  place: string,
  quiet = false,
  stored: unknown = readTestPlace(ctx, place),
): Promise<CheckAnswer> => {
  const { probe } = ctx.services;
  const path = `${place}/__check`;
  const before = await stored;
  const [tried, restored] = await Promise.allSettled([
    probe.set(path, testText(), { quiet }),
    probe.set(path, before, { quiet }),
  ]);
  if (tried.status === 'fulfilled' && wasRefused(restored)) return notTakenBack(path);
  throwFailure([tried, restored]);
  return { status: 'pass' };
};
