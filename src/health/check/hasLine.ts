import type { CheckContext } from './check';

/** On a very slow connection, the first answer takes four round trips. */
const ANSWER_MS = 8000;

const answers = async ({ fetch }: Pick<CheckContext, 'fetch'>): Promise<boolean> => {
  try {
    const signal = AbortSignal.timeout(ANSWER_MS);
    return (await fetch('/version.json', { cache: 'no-store', priority: 'high', signal })).ok;
  } catch {
    return false;
  }
};

/** Whether the app's server can be reached at all. It is tried twice, as a single request may get lost. */
export const hasLine = async (ctx: Pick<CheckContext, 'fetch'>): Promise<boolean> =>
  (await answers(ctx)) || answers(ctx);

const LOOK_AGAIN_MS = 1000;

/** Waits for files that are on their way, but not without a connection. */
export const whenArrived = async (
  ctx: Pick<CheckContext, 'fetch'>,
  files: Promise<unknown>,
): Promise<void> => {
  let isHere = false;
  const arrival = files.then(() => {
    isHere = true;
  });
  const looking = async (): Promise<void> => {
    do await new Promise(resolve => setTimeout(resolve, LOOK_AGAIN_MS));
    while (!isHere && (await hasLine(ctx)));
  };
  await Promise.race([arrival, looking()]);
};
