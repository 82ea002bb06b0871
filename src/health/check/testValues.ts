import { isPermissionDenied } from '../../domain/base/isPermissionDenied';
import { fail } from './answers';
import type { CheckAnswer, CheckContext } from './check';

/** Values that a check writes and then removes. */

export const testText = (): string => `check ${Date.now()}`;

/** Left behind by an earlier run, or by somebody else's: not worth restoring. */
const isLeftover = (value: unknown): boolean =>
  typeof value === 'string' && /^check \d+$/.test(value);

/** The check tries the database itself, not what makes saving sure: that would first compare what is stored. */
const PLAIN = { plain: true } as const;

export interface TestValue {
  path: string;
  value: unknown;
  /** What was stored there before, if anything. */
  before?: unknown;
}

type Services = CheckContext['services'];
type Probe = Pick<Services['probe'], 'set'> & Partial<Pick<Services['probe'], 'leave'>>;
type Outcome = PromiseSettledResult<unknown>;

/** When the database refuses, it gives a code. Without one, the write may still arrive. */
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
 * Writes the values, looks at them, and restores what was there, whatever happens in between, even if the page is
 * closed. Requests arrive in order, so `look` may read at once, or wait until everything is saved. If it reads at
 * once, `isSwift` sends what was there right behind.
 */
export const withTestValues = async (
  probe: Probe,
  values: readonly TestValue[],
  look: (saved: Promise<unknown>) => Promise<CheckAnswer>,
  isSwift = false,
): Promise<CheckAnswer> => {
  const writes = values.map(({ path, value }) => probe.set(path, value, PLAIN));
  const left = values.map(({ path, before = null }) => probe.leave?.(path, before));
  const saved = Promise.all(writes);
  saved.catch(() => {});
  const looking = Promise.allSettled([look(saved), ...writes]);
  // By the next task, the reads are on their way.
  await (isSwift ? new Promise(resolve => setTimeout(resolve)) : looking);
  const restoring = values.map(({ path, before = null }) => probe.set(path, before, PLAIN));
  for (const takeBack of left) takeBack?.();
  const restored = await Promise.allSettled(restoring);
  const [seen, ...written] = await looking;
  const stuck = values.find((_, at) => !wasRefused(written[at]!) && wasRefused(restored[at]!));
  if (stuck) return notTakenBack(stuck.path);
  throwFailure([...written, seen, ...restored]);
  return (seen as PromiseFulfilledResult<CheckAnswer>).value;
};

/** What is stored where `probeWrite` writes. Null for people who may not read it: writing will tell them so. */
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
 * Whether the person may write at this place. The old value is sent right behind the test value, so that the test
 * value never stays. If it stays after all, the answer is a failure; a refusal throws.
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
    probe.set(path, testText(), { ...PLAIN, quiet }),
    probe.set(path, before, { ...PLAIN, quiet }),
  ]);
  if (tried.status === 'fulfilled' && wasRefused(restored)) return notTakenBack(path);
  throwFailure([tried, restored]);
  return { status: 'pass' };
};
