import { randomBytes } from 'node:crypto';
import { join } from 'node:path';
import { isFullDisk } from '../../src/domain/base/fullDisk';
import { isRecord } from '../../src/domain/base/isRecord';
import { MINUTE_MS } from '../../src/domain/base/time';
import { SUSPENDED } from '../../src/domain/people/owner';
import { createFileCache, FOR_EVER, sendFile } from '../base/files';
import { type Caller, holdsRole, isBanned } from '../database/caller';
import { bearerToken, type MakeEndpoints, refuse, reply } from './endpoint';

const MAX_BYTES = 8 * 1024 * 1024;
const KEPT_BYTES = 8 * MAX_BYTES;
const TOKEN_MS = 5 * MINUTE_MS;
const TOKEN_REQUEST = 'blob.generate-client-token';
const STORED_NAME = /^\/blob\/([0-9a-f-]{36}\.[a-z0-9]{3,4})$/;

/** How a file of each kind begins, whatever it is called. */
const BEGINNINGS: readonly [ending: string, at: number, text: string][] = [
  ['png', 0, '\x89PNG'],
  ['jpg', 0, '\xff\xd8\xff'],
  ['gif', 0, 'GIF8'],
  ['webp', 8, 'WEBP'],
  ['mp4', 4, 'ftyp'],
  ['webm', 0, '\x1a\x45\xdf\xa3'],
];

const endingOf = (bytes: Buffer): string | undefined =>
  BEGINNINGS.find(([, at, text]) => bytes.toString('latin1', at, at + text.length) === text)?.[0];

const payloadOf = (payload: unknown): Record<string, unknown> => {
  const text = isRecord(payload) ? payload.clientPayload : null;
  try {
    const given: unknown = JSON.parse(String(text));
    return isRecord(given) ? given : {};
  } catch {
    return {};
  }
};

const NOT_ALLOWED = 'You are not allowed to do this.';
const TOO_LATE = 'This upload was not allowed, or came too late.';
const FULL = "The server's disk is almost full. Make room there before you upload anything.";

/** Permission for one upload. */
interface Leave {
  caller: Caller;
  kind: 'photo' | 'rivalry';
  until: number;
}

/** Big files of the editors: the permission for an upload, the upload itself, and the stored files. */
export const uploadEndpoints: MakeEndpoints = ({ database, accounts, clock, origin, blobs }) => {
  const open = new Map<string, Leave>();
  const files = createFileCache(KEPT_BYTES);

  /** Asked again whenever something arrives: roles can be taken away. */
  const refusalFor = ({ caller, kind }: Omit<Leave, 'until'>): Response | null => {
    if (!accounts.isCurrent(caller)) return refuse(401, 'Sign in first.');
    if (isBanned(database, caller.name)) return refuse(403, SUSPENDED);
    return holdsRole(database, caller, kind) ? null : refuse(403, NOT_ALLOWED);
  };

  return [
    {
      method: 'POST',
      path: '/api/upload',
      answer: async ({ body }) => {
        if (body.type !== TOKEN_REQUEST) return refuse(400, 'Unknown request.');
        const { token, kind } = payloadOf(body.payload);
        const caller = await accounts.callerOf(token);
        if (!caller) return refuse(401, 'Sign in first.');
        if (kind !== 'photo' && kind !== 'rivalry') return refuse(403, NOT_ALLOWED);
        const refusal = refusalFor({ caller, kind });
        if (refusal) return refusal;
        for (const [old, { until }] of open) if (until <= clock()) open.delete(old);
        const clientToken = randomBytes(32).toString('base64url');
        open.set(clientToken, { caller, kind, until: clock() + TOKEN_MS });
        return reply({ clientToken });
      },
    },
    {
      method: 'PUT',
      path: '/blob/*',
      maxBytes: MAX_BYTES,
      refuseFile: async request => {
        const leave = open.get(bearerToken(request) ?? '');
        if (!leave || leave.until <= clock()) return refuse(401, TOO_LATE);
        return refusalFor(leave) ?? ((await blobs.hasRoom()) ? null : refuse(507, FULL));
      },
      answer: async ({ request }) => {
        const token = bearerToken(request) ?? '';
        const leave = open.get(token);
        // A token is good for one file, even if two arrive at the same time.
        if (!leave || !open.delete(token)) return refuse(401, TOO_LATE);
        const bytes = Buffer.from(await request.arrayBuffer());
        const refusal = refusalFor(leave);
        if (refusal) return refusal;
        const ending = endingOf(bytes);
        if (!ending) return refuse(400, 'Use a GIF, PNG, WebP, JPEG, MP4 or WebM file.');
        // The name is ours: theirs could lead anywhere.
        const name = await blobs.store(bytes, ending).catch(error => {
          if (!isFullDisk(error)) throw error;
        });
        return name ? reply({ url: `${origin}/blob/${name}` }) : refuse(507, FULL);
      },
    },
    {
      method: 'GET',
      path: '/blob/*',
      answer: async ({ request }) => {
        const [, name] = STORED_NAME.exec(new URL(request.url).pathname) ?? [];
        const file = name ? await files(join(blobs.folder, name), FOR_EVER) : null;
        if (!file) return refuse(404, 'There is no such file.');
        const answer = await sendFile(request, file);
        answer.headers.set('Access-Control-Allow-Origin', '*');
        return answer;
      },
    },
  ];
};
