import { isRecord } from '../src/domain/base/isRecord';

/** A phone with a bad connection would wait for ever, and the person with it. */
const PATIENCE_MS = 20_000;

/** What the server answered; `ok` only when it means it. Rejects when there was no answer. */
export const postJson = async (
  address: string,
  body: object,
  /** For a request that is sent again if the answer gets lost: it is answered like the first. */
  key = crypto.randomUUID(),
): Promise<Record<string, unknown>> => {
  const reply = await fetch(address, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', 'Idempotency-Key': key },
    body: JSON.stringify(body),
    signal: AbortSignal.timeout(PATIENCE_MS),
  });
  const answer: unknown = await reply.json().catch(() => null);
  const fields = isRecord(answer) ? answer : {};
  return { ...fields, ok: reply.ok && fields.ok };
};
