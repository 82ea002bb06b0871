import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';
import { createReadStream, createWriteStream } from 'node:fs';
import { mkdir, open, readdir, rename, rm } from 'node:fs/promises';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import { pipeline } from 'node:stream/promises';
import { StringDecoder } from 'node:string_decoder';
import { createGunzip, createGzip } from 'node:zlib';
import { isRecord } from '../../src/domain/base/isRecord';
import type { Json } from '../../src/domain/base/jsonTree';
import { type BackupProofResult, proveBackup } from '../../src/domain/health/backupProof';
import { loadSigningKey } from '../accounts/signingKey';
import { breathe } from '../base/breathe';
import type { Database } from '../database/database';
import { smallPlaces } from '../database/smallPlaces';
import { dayOf } from './counts';

/**
 * A backup is a packed text with a line of JSON for each record: where it belongs, and what it is. The file begins
 * with the number that its encryption used once, and ends with the seal.
 */
type Line = readonly [path: string, value: Json];

export interface Backups {
  /** Makes and proves one, and keeps it only when it is good. */
  make(now: number): Promise<BackupProofResult>;
  /** Whether the newest one is there, and opens with the key. */
  hasNewest(): Promise<boolean>;
  /** Everything in a stored backup. Throws when somebody has changed the file. */
  read(name: string): AsyncIterable<Line>;
}

const ROOT = 'app_data';
const KEPT = 7;
const CIPHER = 'aes-256-gcm';
const NUMBER_BYTES = 12;
const SEAL_BYTES = 16;
const ENDING = '.backup';

/** Accounts with as many picks are one and the same to the proof, which only counts them. */
const createOutline = () => {
  const users = new Map<string, object>();
  const push = new Map<string, true>();
  const alike = new Map<number, object>();
  const withPicks = (count: number): object => {
    const picks = Array.from({ length: count }, (_, place) => [`pick${place}`, true]);
    const user = alike.get(count) ?? { predictions: Object.fromEntries(picks) };
    alike.set(count, user);
    return user;
  };
  return {
    add: ([path, value]: Line): void => {
      const [, area, name = ''] = path.split('/');
      if (area === 'push') push.set(name, true);
      if (area !== 'users' || !isRecord(value)) return;
      const picks = isRecord(value.predictions) ? value.predictions : {};
      users.set(name, withPicks(Object.keys(picks).length));
    },
    snapshot: () => ({
      [ROOT]: { users: Object.fromEntries(users), push: Object.fromEntries(push) },
    }),
  };
};

async function* linesOf(chunks: AsyncIterable<Buffer>): AsyncGenerator<string> {
  const decoder = new StringDecoder('utf8');
  let rest = '';
  for await (const chunk of chunks) {
    const lines = (rest + decoder.write(chunk)).split('\n');
    rest = lines.pop()!;
    yield* lines;
  }
}

export const openBackups = async (
  dataDir: string,
  database: Pick<Database, 'keys' | 'read'>,
): Promise<Backups> => {
  const folder = join(dataDir, 'backups');
  const makeFolder = () => mkdir(folder, { recursive: true, mode: 0o700 });
  await makeFolder();
  const key = await loadSigningKey(dataDir, 'backup.key');

  const store = async (path: string, lines: AsyncIterable<Line>): Promise<void> => {
    const number = randomBytes(NUMBER_BYTES);
    const cipher = createCipheriv(CIPHER, key, number);
    await pipeline(
      Readable.from(lines),
      async function* (lines: AsyncIterable<Line>) {
        for await (const line of lines) yield `${JSON.stringify(line)}\n`;
      },
      createGzip(),
      cipher,
      async function* (chunks: AsyncIterable<Buffer>) {
        yield number;
        yield* chunks;
        yield cipher.getAuthTag();
      },
      createWriteStream(path, { mode: 0o600 }),
    );
  };

  const readFile = async function* (path: string): AsyncGenerator<Line> {
    const file = await open(path);
    const { size } = await file.stat();
    const number = Buffer.alloc(NUMBER_BYTES);
    const seal = Buffer.alloc(SEAL_BYTES);
    await file.read(number, 0, NUMBER_BYTES, 0);
    await file.read(seal, 0, SEAL_BYTES, size - SEAL_BYTES);
    await file.close();
    const end = size - SEAL_BYTES - 1;
    const decipher = createDecipheriv(CIPHER, key, number).setAuthTag(seal);
    const unpacked = createGunzip();
    const done = pipeline(createReadStream(path, { start: NUMBER_BYTES, end }), decipher, unpacked);
    // The reader below hears of it, too; here it must not end the server.
    done.catch(() => {});
    for await (const line of linesOf(unpacked)) yield JSON.parse(line);
    await done;
  };

  const names = async (): Promise<string[]> =>
    (await readdir(folder)).filter(name => name.endsWith(ENDING)).sort();

  const forgetOld = async (): Promise<void> => {
    const old = (await names()).slice(0, -KEPT);
    await Promise.all(old.map(name => rm(join(folder, name))));
  };

  const hasNewest = async (): Promise<boolean> => {
    const newest = (await names()).at(-1);
    if (!newest) return false;
    // With another key, the first line is no text.
    for await (const _ of readFile(join(folder, newest))) return true;
    return false;
  };

  return {
    hasNewest: () => hasNewest().catch(() => false),
    read: name => readFile(join(folder, name)),
    make: async now => {
      await makeFolder();
      const path = join(folder, dayOf(now) + ENDING);
      const draft = `${path}.new`;
      const [taken, stored] = [createOutline(), createOutline()];
      const lines = async function* (): AsyncGenerator<Line> {
        for (const path of smallPlaces(database, ROOT)) {
          await breathe();
          const line: Line = [path, database.read(path)];
          taken.add(line);
          yield line;
        }
      };
      try {
        await store(draft, lines());
        for await (const line of readFile(draft)) {
          await breathe();
          stored.add(line);
        }
        const names = database.keys(`${ROOT}/users`);
        const proof = proveBackup(taken.snapshot(), stored.snapshot(), names);
        if (proof.ok) {
          await rename(draft, path);
          await forgetOld();
        }
        return proof;
      } finally {
        await rm(draft, { force: true });
      }
    },
  };
};
