import { askOpenly, failureOf } from '../core/line/serverCall';
import { MINUTE_MS } from '../domain/base/time';

/** The store for files that are too big for the database. Its address is a deployment setting. */
const STORE = import.meta.env.VITE_BLOB_STORE_URL || '/blob';

/** A big file takes its time on a slow connection. */
const UPLOAD_MS = 5 * MINUTE_MS;

/** Nobody can store files at the moment. */
export class StorageNotReady extends Error {}

/** Gets permission for one upload. */
const requestToken = async (pathname: string, clientPayload: string): Promise<string> => {
  const payload = { pathname, clientPayload, multipart: false };
  const answer = await askOpenly('/api/upload', {
    body: { type: 'blob.generate-client-token', payload },
  });
  const { status, ok, body } = answer;
  if (ok && typeof body?.clientToken === 'string') return body.clientToken;
  // If the connection, the session or the role is missing, the error says so.
  const isRefusal = status >= 400 && status < 500 && body?.error;
  throw !status || isRefusal ? new Error(failureOf(answer)) : new StorageNotReady();
};

/** Stores the file for everybody and returns its link. */
export const putBlob = async (
  pathname: string,
  file: Blob,
  clientPayload: string,
): Promise<string> => {
  const token = await requestToken(pathname, clientPayload);
  const answer = await askOpenly(`${STORE}/${pathname}`, {
    timeoutMs: UPLOAD_MS,
    request: (url, { signal }) =>
      fetch(url, {
        method: 'PUT',
        headers: { Authorization: `Bearer ${token}`, 'Content-Type': file.type },
        body: file,
        signal,
      }),
  });
  if (answer.ok && typeof answer.body?.url === 'string') return answer.body.url;
  throw new Error(failureOf(answer));
};
