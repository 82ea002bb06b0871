import { randomUUID } from 'node:crypto';
import { mkdir, readdir, rm, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { HOUR_MS } from '../../src/domain/base/time';

interface Letter {
  to: string;
  subject: string;
  text: string;
}

const KEPT_MS = HOUR_MS;

/** No letter leaves this machine: each becomes a file of its own, for an hour. */
export const createLetterBox = (folder: string) => {
  const dropOld = async (): Promise<void> => {
    for (const name of await readdir(folder).catch(() => [])) {
      const path = join(folder, name);
      const file = await stat(path).catch(() => null);
      if (file && Date.now() - file.mtimeMs >= KEPT_MS) await rm(path, { force: true });
    }
  };
  dropOld();

  return {
    send: async ({ to, subject, text }: Letter): Promise<void> => {
      await mkdir(folder, { recursive: true });
      const path = join(folder, `${randomUUID()}.txt`);
      await writeFile(path, `To: ${to}\nSubject: ${subject}\n\n${text}\n`, { mode: 0o600 });
      setTimeout(dropOld, KEPT_MS + 1000).unref();
      // Say where the letter is, but never what is in it: it holds a link that opens an account.
      console.log(`A letter was written to ${path}`);
    },
  };
};

export type LetterBox = ReturnType<typeof createLetterBox>;
