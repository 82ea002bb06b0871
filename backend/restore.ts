import { readdir, stat } from 'node:fs/promises';
import { join } from 'node:path';
import { isFullDisk } from '../src/domain/base/fullDisk';
import { BACKUPS, ENDING } from './jobs/backups';
import { restoreBackup } from './jobs/restore';

/** `npm run restore -- <file>`: brings a backup back into the data folder. The server must not be running. */
const DATA = 'data';

/** The command to type for each backup in a folder. */
const choices = async (folder: string): Promise<string> => {
  const names = (await readdir(folder).catch(() => [])).filter(name => name.endsWith(ENDING));
  const list = names.sort().map(name => `\n  ${join(folder, name)}`);
  return list.length
    ? `Say which backup: npm run restore -- <file>. The names tell the time in UTC.${list.join('')}`
    : `Say which backup: npm run restore -- <file>. There is none in ${folder}.`;
};

const main = async (file?: string): Promise<void> => {
  if (!file) return console.log(await choices(join(DATA, BACKUPS)));
  if ((await stat(file).catch(() => null))?.isDirectory()) {
    throw new Error(`${file} is a folder. ${await choices(file)}`);
  }
  const { accounts, uploads, replaced } = await restoreBackup(file, DATA);
  console.log(`Accounts: ${accounts}. Uploaded files: ${uploads}.`);
  console.log('Everything is as it was then, passwords too.');
  if (replaced) console.log(`What was there before lies in ${replaced}.`);
  console.log('Start the server again with: npm start');
};

main(process.argv[2]).catch((error: Error) => {
  console.error(isFullDisk(error) ? 'The disk is full. Nothing was changed.' : error.message);
  process.exit(1);
});
